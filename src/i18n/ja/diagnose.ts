import type {diagnose as vi} from '../vi/diagnose'

export const diagnose: Record<keyof typeof vi, string> = {
  'obd.dtc_list_hint': 'コードをタップすると、意味、深刻度、修理費の目安がわかります。',
  'obd.dtc_list_empty': '故障コードはなく、今は警告もありません。',
  'obd.dtc_list_unknown': 'このコードの詳しい説明はまだありません。',
  'obd.dtc_live_badge': '現在検出中',
  'obd.dtc_gone': '現在、このコードは検出されていません',
  'obd.log_repair': '修理を記録',
  'obd.dtc_card_title': '現在の故障コード',
  'obd.dtc_confirmed': '確定',
  'obd.dtc_pending': '未確定',
  'obd.dtc_permanent': '永久故障コード',
  'obd.dtc_permanent_note':
    '下のボタンでは消去できません。正常な走行を何度か重ねると自動で消えます。',
  'obd.dtc_none': '故障コードはありません。',
  'obd.dtc_unread': '故障コードの有無について、車両からまだ回答がありません。',
  'obd.dtc_unread_rest':
    '車両からすべての故障コードを取得できていません。ほかにもある可能性があります。',
  'obd.dtc_unread_permanent':
    '故障コードは報告されていませんが、永久故障コードはまだ読み取れていません。',
  'obd.dtc_read_at': '車両からの読み取り：{{moment}}',
  'obd.dtc_reading': '故障コードを再読み取り中...',
  'obd.dtc_returned': '消去直後に{{codes}}が再び検出されました。原因はまだ残っています。',
  'obd.dtc_clear_btn': 'コードを消去',
  'obd.dtc_clear_confirm_title': '故障コードを消去しますか？',
  'obd.dtc_clear_confirm_body':
    'エンジン警告灯は消えますが、原因は直りません。何度か走行すると、また点灯することがあります。コードとともに記録されたデータも消え、排ガス自己診断もすべて未完了に戻るため、消去した直後に車検を受けるのは避けてください。',
  'obd.dtc_clear_confirm_body_electric':
    '警告灯は消えますが、原因は直りません。また点灯することがあります。コードとともに記録されたデータも消えます。',
  'obd.dtc_clear_confirm_cta': '消去',
  'obd.dtc_clear_success': '故障コードを消去しました。',
  'obd.dtc_clear_fail': '故障コードを消去できませんでした。',
  'obd.dtc_clear_fail_engine_running':
    'エンジンがかかっているため、消去できませんでした。エンジンを止め、キーだけをONにしてから、もう一度消去してください。',
  'obd.dtc_clear_fail_not_supported':
    'この車両 (ECU) は、汎用OBD2でのコード消去に対応していません。メーカー専用の診断機が必要です。',
  'obd.dtc_clear_fail_no_response':
    '車両から応答がありません。OBD2の接続を確認して、もう一度お試しください。',
  'obd.dtc_clear_fail_other_car':
    '待っている間に接続が切れました。アダプターは別の車に挿されているかもしれません。何も消去していません。故障コードをもう一度確認してください。',
  'obd.dtc_clear_fail_unknown':
    '車両がコードの消去を受け付けませんでした。エンジンを止めてもう一度お試しください。それでも消えないときは、メーカー専用の診断機が必要な場合があります。',
  'obd.dtc_clear_fail_electric':
    '車両がコードの消去を受け付けませんでした。走行可能な状態にせず電源だけを入れて、もう一度消去してください。それでも消去できない場合は、メーカー専用の診断機が必要なことがあります。',
  'obd.dtc_view_detail': '詳細を見る',
  'obd.freeze_frame_title': '故障発生時のデータ',
  'obd.freeze_frame_empty': 'このコードのデータは車両から取得できませんでした。',
  'obd.sys_health_title': 'システム別の状態',
  'obd.sys_health_subtitle': '車両のシステムごとのデータを、リアルタイムで表示します。',
  'obd.sys_overall': '総合',
  'obd.sys_drive': '駆動系・バッテリー',
  'obd.sys_engine': 'エンジン',
  'obd.sys_cooling': '冷却',
  'obd.sys_electrical': '電装',
  'obd.sys_fuel': '燃料',
  'obd.sys_status_critical': '要対応',
  'obd.sys_status_warn': '様子見',
  'obd.sys_status_ok': '正常',
  'obd.sys_status_na': 'データなし',
  'obd.sys_reading_rpm': '回転数',
  'obd.sys_reading_coolant': '冷却水',
  'obd.sys_reading_voltage': '電圧',
  'obd.sys_reading_load': 'エンジン負荷',
  'obd.sys_reading_throttle': 'スロットル',
  'obd.sys_reading_fuel': '燃料残量',
  'obd.sys_not_connected': 'OBD2に接続すると、システム別の状態を確認できます。',
  'obd.sys_disclaimer':
    'いま読み取ったOBD2データに基づく参考情報です。整備工場での診断に代わるものではありません。',
  'obd.warning_light': '警告灯',
  'obd.warning_light_on': '警告灯が点灯しています',
  'obd.warning_light_off': '警告灯は消えています',
  'obd.readiness_title': 'エンジン警告灯と排ガス自己診断',
  'obd.readiness_mil_on': 'エンジン警告灯が点灯しています',
  'obd.readiness_mil_off': 'エンジン警告灯は消えています',
  'obd.readiness_dtc_count': '保存された故障コード: {{n}}件',
  'obd.readiness_disclaimer':
    '現在のECUデータに基づく参考情報です。実際の車検の結果に代わるものではありません。',
  'obd.readiness_not_available': '車両から排ガス自己診断の状態を取得できませんでした。',
  'obd.readiness_status_ready': '完了',
  'obd.readiness_status_not_ready': '未完了',
  'obd.readiness_status_na': 'この車両には非搭載',
  'obd.readiness_monitor_misfire': '失火',
  'obd.readiness_monitor_fuelSystem': '燃料系統',
  'obd.readiness_monitor_components': '制御部品',
  'obd.readiness_monitor_catalyst': '触媒',
  'obd.readiness_monitor_heatedCatalyst': '加熱触媒',
  'obd.readiness_monitor_evapSystem': '燃料蒸発ガス',
  'obd.readiness_monitor_secondaryAirSystem': '二次空気',
  'obd.readiness_monitor_o2Sensor': 'O2センサー',
  'obd.readiness_monitor_o2SensorHeater': 'O2ヒーター',
  'obd.readiness_monitor_egrSystem': 'EGRシステム',
  'obd.readiness_monitor_nmhcCatalyst': 'NMHC触媒',
  'obd.readiness_monitor_noxScr': 'NOx/SCRシステム',
  'obd.readiness_monitor_boostPressure': '過給圧',
  'obd.readiness_monitor_exhaustGasSensor': '排気ガスセンサー',
  'obd.readiness_monitor_pmFilter': 'PMフィルター',
  'obd.readiness_monitor_egrVvtSystem': 'EGR/VVTシステム',
  'obd.readiness_monitor_desc_misfire': 'エンジン運転中に、点火しない気筒がないかを監視します。',
  'obd.readiness_monitor_desc_fuelSystem': '燃料と空気の割合が適正に保たれているかを確認します。',
  'obd.readiness_monitor_desc_components':
    'ECUがエンジンの制御に使うセンサー、バルブ、配線を確認します。',
  'obd.readiness_monitor_desc_catalyst': '触媒が排気ガスをきちんと浄化しているかを確認します。',
  'obd.readiness_monitor_desc_heatedCatalyst': '始動後に触媒を早く温めるヒーターを確認します。',
  'obd.readiness_monitor_desc_evapSystem':
    'タンク、配管、給油キャップから燃料の蒸気が漏れていないかを確認します。',
  'obd.readiness_monitor_desc_secondaryAirSystem':
    '冷間時の排ガスを減らすため、排気に空気を送るポンプを確認します。',
  'obd.readiness_monitor_desc_o2Sensor':
    '排気中の酸素センサーが正しく、十分な速さで反応しているかを確認します。',
  'obd.readiness_monitor_desc_o2SensorHeater':
    '始動後すぐに酸素センサーが正しく測れるよう温めるヒーターを確認します。',
  'obd.readiness_monitor_desc_egrSystem':
    'NOxを減らすため、排気ガスの一部をエンジンに戻すバルブを確認します。',
  'obd.readiness_monitor_desc_nmhcCatalyst':
    'ディーゼル車の触媒が、排気に残った燃料成分を処理できているかを確認します。',
  'obd.readiness_monitor_desc_noxScr': 'ディーゼル車の排気からNOxを取り除く装置を確認します。',
  'obd.readiness_monitor_desc_boostPressure':
    'ターボが適正な圧力で空気を送っているかを確認します。',
  'obd.readiness_monitor_desc_exhaustGasSensor': 'ディーゼル車の排気を測るセンサーを確認します。',
  'obd.readiness_monitor_desc_pmFilter': 'ディーゼル車の排気のすすを集めるフィルターを確認します。',
  'obd.readiness_monitor_desc_egrVvtSystem':
    '排気ガス再循環 (EGR) と可変バルブタイミング (VVT) を確認します。',
  'obd.summary_advice_ok':
    '今回の診断で問題は見つかりませんでした。定期的に診断すると、不調に早く気づけます。',
  'obd.summary_advice_dtc_only':
    '故障コードがありますが、深刻度はまだわかりません。下の各コードを確認するか、整備工場で点検を受けてください。',
  'obd.summary_advice_lamp_electric':
    '警告灯が点灯していますが、原因はまだわかりません。無理のない運転で、早めに点検を受けてください。',
  'obd.summary_advice_lamp':
    'エンジン警告灯が点灯していますが、原因はまだわかりません。無理のない運転で、早めに点検を受けてください。点滅したら、走行を続けないでください。',
  'obd.summary_advice_cleared': '修理前なら、走行を続けないでください',
  'obd.summary_advice_repaired': '修理済みなら、修理を記録するとこの表示は消えます',
  'obd.summary_advice_permanent':
    '以前の不具合の永久故障コードが残っています。正常な走行を何度か重ねると自動で消えます。エンジン警告灯が再び点灯したら、点検を受けてください。',
  'obd.summary_advice_untested':
    '故障コードは出ていませんが、コードの消去やバッテリーの取り外しのあと、車両の自己診断がまだ終わっていません。走りに異常がなく警告灯も消えていれば、数日走ってから、もう一度診断してください。',
  'obd.summary_no_warnings': '警告はありません',
  'obd.summary_advice_reading': '故障コードも警告もありませんが、注意が必要なライブ値があります。',
  'obd.summary_counts': '故障コード{{dtc}}件 · 今回の診断での警告{{warn}}件',
  'obd.profile_score_title': '記録に基づく健康スコア',
  'obd.share_result_btn': '結果を共有',
  'obd.share_unknown_car': '不明な車両',
  'obd.share_footer':
    'Tarquelアプリで作成した参考情報です。専門家による点検に代わるものではありません。',
  'dtc.lookup_title': '故障コード検索',
  'dtc.lookup_hint':
    '診断機や整備工場で確認した故障コードを入力すると、意味、深刻度、修理費の目安がわかります。',
  'dtc.input_placeholder': 'P0420',
  'dtc.invalid_format':
    '形式が正しくありません。英字1文字 (P/C/B/U) と4文字で入力してください (例: P0420)。',
  'dtc.unknown_code':
    'コード{{code}}はまだTarquelの辞書にありません。珍しいコードも順次追加しています。',
  'dtc.severity_critical': '重大',
  'dtc.severity_warn': '注意',
  'dtc.severity_info': '軽微',
  'dtc.can_drive_yes': '走行できます。都合のよいときに修理してください。',
  'dtc.can_drive_caution': '注意して走行できます。早めに修理してください。',
  'dtc.can_drive_stop': '走行を続けず、すぐに点検を受けてください。',
  'dtc.warning_highVoltage':
    '高電圧が車体に漏れているおそれがあります。安全な場所に停車し、電源を切ってください。ボンネットを開けたり、オレンジ色の配線に触れたり、洗車したりせずに、レッカー車を呼んでください。',
  'dtc.warning_driveBattery':
    '出力が落ち、走れなくなることがあります。高速道路を避け、すぐに整備工場へ向かってください。感電のおそれがあるため、オレンジ色の配線に触れたり、駆動用バッテリーやインバーターを開けたりしないでください。',
  'dtc.warning_stuckThrottle':
    'アクセルを戻しても加速することがあります。ブレーキを強く踏み続け (何度も踏み直さないでください)、Nに入れて安全な場所に停車してから、エンジンを止めてください。その後、レッカー車を呼んでください。',
  'dtc.warning_shutdown':
    '走行中にエンジンが止まり、ハンドルとブレーキが重くなることがあります。安全な場所に停車し、ハザードランプをつけてレッカー車を呼んでください。',
  'dtc.warning_weakBrakes':
    'ブレーキの効きが大きく落ちることがあります。早めに減速して安全な場所に停車し、車の電源を入れ直してください。赤いブレーキ警告灯が消えない、またはペダルに違和感がある場合は、走行せずにレッカー車を呼んでください。',
  'dtc.warning_overheated':
    'オーバーヒートしています。安全な場所に停車してエンジンを止め、30分以上待ってください。熱いうちにラジエーターキャップを開けると、熱湯が噴き出して大やけどをします。',
  'dtc.warning_noOil':
    'エンジンがほとんど潤滑されていません。安全な場所に停車し、すぐにエンジンを止めてください。10分後にオイルの量を確認し、少なければ補充してください。それでも赤い油圧警告灯がつく場合は、レッカー車を呼んでください。',
  'dtc.warning_fuelLeak':
    '漏れた燃料に火がつくおそれがあります。風通しのよい場所に停車してエンジンを止め、火気を避け、再始動せずにレッカー車を呼んでください。',
  'dtc.warning_hotGearbox':
    'トランスミッションが熱くなりすぎています。安全な場所に停車してPに入れ、エンジンをかけたまま10～15分冷ましてください。その後は穏やかに走り、整備工場へ向かってください。',
  'dtc.warning_tow':
    '安全な場所に停車してエンジンを止め、再始動しないでください。積載車で整備工場へ運んでもらってください。',
  'dtc.warning_misfire':
    'エンジン警告灯が点滅したら、アクセルを戻して安全な場所に停車し、整備工場に連絡してください。',
  'dtc.warning_oil':
    '走行前にオイルの量を確認してください。エンジンの回転中に赤い油圧警告灯が点灯したら、すぐにエンジンを止めてください。',
  'dtc.warning_hotOil':
    'オイルが熱くなりすぎています。アクセルを戻し、冷えるまで穏やかに走行してください。エンジンの回転中に赤い油圧警告灯が点灯したら、すぐにエンジンを止めてください。',
  'dtc.warning_heat':
    '水温計が赤い範囲に近づくか、湯気が見えたら、安全な場所に停車してエンジンを止めてください。',
  'dtc.warning_brakes':
    'エンジンの回転中にブレーキペダルが硬い、または深く沈む、赤いブレーキ警告灯が消えない、車が引きずられるように重い場合は、走行せずにロードサービスを呼んでください。',
  'dtc.warning_steering':
    'ハンドルが急に重くなることがあります。両手で握り、ゆっくり走行してください。',
  'dtc.warning_fuel':
    '燃料のにおいや漏れに気づいたら、エンジンを止めて火気を遠ざけ、再始動しないでください。',
  'dtc.warning_stalling':
    '急に加速しなくなったり、エンジンが止まったりすることがあります。高速道路を避け、すぐに整備工場へ向かってください。',
  'dtc.warning_turbo':
    '異音がしたり青い煙が出たりしたら、安全な場所に停車してエンジンを止めてください。',
  'dtc.warning_unjudged':
    '赤い警告灯が点灯した、エンジン警告灯が点滅した、またはブレーキやハンドルに異常を感じた場合は、安全な場所に停車してロードサービスを呼んでください。',
  'dtc.warning_battery':
    '腐った卵のようなにおいがしたら、安全な場所に停車してエンジンを止め、バッテリーに火気を近づけないでください。',
  'dtc.action_title': '対処方法',
  'dtc.title_unavailable': '故障コード',
  'dtc.title_english_note': 'この故障コードの標準的な英語の説明です。',
  'dtc.instructions_unavailable': 'このコードの詳しい修理方法は、現在ベトナム語のみです。',
  'dtc.generic_source_caveat':
    'このコードはTarquelが編集した辞書にまだないため、コミュニティの参考情報 (英語、未監修) を表示しています。深刻度と走行の可否は慎重な初期値で、このコードを個別に評価したものではありません。',
  'dtc.common_causes_title': 'よくある原因',
  'dtc.common_codes_title': 'よくある故障コード',
  'dtc.symptoms_title': '症状',
  'dtc.self_fix_title': '自分でできる点検',
  'dtc.self_fix_caveat':
    '参考情報であり、専門家の診断に代わるものではありません。不安なときや症状が改善しないときは作業をやめ、整備工場に相談してください。',
  'dtc.cost_estimate': '費用の目安',
  'dtc.disclaimer': '費用はベトナムでの参考額です。車種や整備工場によって異なります。',
  'dtc.related_blog': '関連記事: エンジン警告灯の意味とは？',
  'dtc.offline_note': '端末に保存されたデータの結果です (オフライン)。',
  'obd_coverage.title': 'メーカー独自PIDの対応車種',
  'obd_coverage.entry_desc':
    'メーカー独自のデータ (走行距離、EVバッテリーなど) に対応した車種か確認',
  'obd_coverage.hint':
    'OBD2に接続すると、Tarquelは標準のOBD-IIに加えて、OBDbコミュニティの情報をもとにメーカー独自のデータも読み取ります。',
  'obd_coverage.disclaimer':
    '車名による検索で、Tarquelの公式な対応リストではありません。ベトナムで販売されていない、ほかの地域の車種も含まれます。',
  'obd_coverage.search_placeholder': '車名で検索 (例: Honda City)',
  'obd_coverage.stat_total': '{{n}}車種',
  'obd_coverage.stat_odometer': 'ODO対応 {{n}}車種',
  'obd_coverage.stat_experimental': '試験対応 {{n}}車種',
  'obd_coverage.signal_count': '{{n}}項目',
  'obd_coverage.odometer_yes': '対応',
  'obd_coverage.odometer_experimental': '試験対応',
  'obd_coverage.odometer_experimental_note': '実車で未確認のため、正しく読み取れない場合があります',
  'obd_coverage.odometer_no': '非対応',
  'obd_coverage.empty': '該当する車種が見つかりません。',
  'obd_coverage.load_error':
    'リストを読み込めませんでした。通信状態を確認して、もう一度お試しください。',
  'obd_coverage.retry': '再試行',
  'obd_coverage.view_specs': 'Tarquelで車両の仕様を見る',
}
