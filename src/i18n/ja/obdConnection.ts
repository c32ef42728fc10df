import type {obdConnection as vi} from '../vi/obdConnection'

export const obdConnection: Record<keyof typeof vi, string> = {
  'obd.setup_title': 'OBD2に接続',
  'obd.no_device_reassure':
    'アダプターがなくても、GPSの走行記録、故障コード検索、愛車の健康診断が使えます。',
  'obd.nfc_no_vehicle_title': '愛車が未登録です',
  'obd.nfc_no_vehicle_body':
    'このNFCタグやクイックリンクを使う前に、Tarquelに愛車を追加してください。',
  'obd.connecting': '接続中...',
  'obd.scanning': 'OBD2アダプターを検索中...',
  'obd.no_device_found': 'デバイスが見つかりません',
  'obd.devices_found': '{{n}}台のデバイスが見つかりました',
  'obd.show_all_devices': 'すべてのデバイスを表示',
  'obd.auto_connect_launch_title': '自動接続',
  'obd.auto_connect_launch_desc':
    'ペアリング済みのアダプターが近くにあると、カウントダウン後に自動で接続します。今は接続しない場合は閉じてください。',
  'obd.auto_connect_prompt_badge': '接続の提案',
  'obd.auto_connect_prompt_title': 'OBD2アダプターに接続できます',
  'obd.auto_connect_prompt_body':
    '{{seconds}}秒後に{{name}}へ自動で接続します。今は接続しない場合は閉じてください。',
  'obd.auto_connect_prompt_hint': '車両: {{vehicle}}',
  'obd.auto_connect_prompt_connect': '今すぐ接続',
  'obd.auto_connect_prompt_connecting_title': 'OBD2に接続中',
  'obd.auto_connect_prompt_connecting_body': '{{name}}に接続しています。少しお待ちください。',
  'obd.auto_connect_prompt_connecting_cta': 'お待ちください...',
  'obd.auto_connect_prompt_canceling_title': '接続をキャンセル中',
  'obd.auto_connect_prompt_canceling_body': '{{name}}への接続を停止しています...',
  'obd.auto_connect_prompt_canceling_cta': 'キャンセル中...',
  'obd.auto_connect_prompt_cancel': '接続をキャンセル',
  'obd.auto_connect_prompt_disable': '自動接続をオフ',
  'obd.auto_connect_connected_title': 'OBD2に接続しました',
  'obd.auto_connect_connected_body':
    'バックグラウンドで{{name}}に接続しました。準備ができたら「開く」をタップしてください。',
  'obd.auto_connect_connected_open': '開く',
  'obd.shared_device_warning':
    'この車両は{{name}}からも接続されています。端末によってデータが食い違うことがあります。',
  'obd.connect_mode_ble': 'Bluetooth LE',
  'obd.connect_mode_classic': 'Bluetooth Classic',
  'obd.classic_guide':
    'BLEを検索できないAndroid車載ディスプレイ向けです。先に本体のBluetooth設定でELM327アダプターをペアリングしてください。',
  'obd.classic_load_devices': 'ペアリング済みを表示',
  'obd.classic_no_devices': '本体のBluetooth設定でペアリングしたデバイスはまだありません。',
  'obd.classic_bonded_tag': 'ペアリング済み',
  'obd.export_log': 'ログを書き出す (デバッグ)',
  'obd.export_log_empty':
    '今回の接続にはまだデータがありません。車に接続してから、もう一度書き出してください。',
  'obd.refresh_capability': '車両データを再読み込み',
  'obd.refresh_capability_done': 'VINと対応センサーの一覧を車両から読み直しました。',
  'obd.guide_title': 'OBD2の接続方法',
  'obd.guide_img_pending': 'イラストは準備中です',
  'obd.guide_need_adapter': 'OBD2アダプター',
  'obd.guide_need_engine': 'エンジン始動',
  'obd.guide_need_bluetooth': 'Bluetoothオン',
  'obd.guide_s1_title': 'OBD2ポートに差し込む',
  'obd.guide_s1_desc':
    '16ピンのポートは、通常ハンドルの下の運転席側にあります。奥までしっかり差し込んでください。',
  'obd.guide_s2_title': 'ランプを確認',
  'obd.guide_s2_desc':
    'ランプが点いていれば通電しています。点かないときは ⏻ ボタンを押すか、差し直してください。',
  'obd.guide_s3_title': 'キーをONにするか、エンジンを始動',
  'obd.guide_s3_desc': 'キーをONの位置に回すか、エンジンをかけてください。',
  'obd.guide_s4_title': 'Bluetoothをオンにして接続',
  'obd.guide_s4_desc':
    'Bluetoothをオンにして「再検索」をタップし、KONNWEIまたはVgateを選んでください。',
  'obd.classic_guide_s2_title': 'Bluetooth設定を開く',
  'obd.classic_guide_s2_desc':
    'Bluetooth設定を開き、ELM327アダプターの名前を探してください (多くは「KONNWEI」、「Android-Vlink」/Vgate、「OBDII」です)。',
  'obd.classic_guide_s3_title': 'アダプターをペアリング',
  'obd.classic_guide_s3_desc':
    'PINを求められたら1234または0000を入力し、「ペア設定する」をタップしてください。KONNWEIのアダプターは通常PINなしでペアリングされます。',
  'obd.classic_guide_s4_title': 'Tarquelに戻る',
  'obd.classic_guide_s4_desc':
    'Tarquelをもう一度開き、「ペアリング済みを表示」をタップしてアダプターを選んでください。',
  'obd.guide_reco_title': 'おすすめのアダプター',
  'obd.guide_reco_body':
    'ELM327準拠のOBD2アダプター (Bluetooth 4.0以上/BLEまたはClassic)。KONNWEIとVgate iCar Proで動作を確認しています。',
  'obd.guide_reco_warn':
    'Wi-Fi式のOBD2アダプターや、自動車メーカー専用の診断機は使わないでください。',
  'obd.guide_buy_cta': 'アダプターをお持ちでない方は、通販サイトで正規品セットを購入できます:',
  'obd.guide_buy_kw905': 'KW905',
  'obd.guide_buy_kw906': 'KW906',
  'obd.guide_trouble_title': 'デバイスが見つからないときは',
  'obd.guide_trouble_1':
    '上の「すべてのデバイスを表示」をオンにしてください (名前が特殊なデバイスは、通常は表示されません)。',
  'obd.guide_trouble_2': '一度抜いて10秒待ち、差し直してから「再検索」をタップしてください。',
  'obd.guide_trouble_3':
    'ハンドルの近くで操作してください。Bluetoothと位置情報の許可 (Android) も必要です。',
  'obd.guide_trouble_4': 'ランプが点かないときは、前面の電源ボタンを押してください。',
  'obd.hw_banner_title': 'エンジンの不調をスマホでチェック',
  'obd.hw_banner_pitch': 'OBD2アダプターの正規品セットを通販サイトで購入できます',
  'obd.scan_retry': '再検索',
  'obd.scan_retry_cooldown': '再検索 ({{seconds}}秒)',
  'obd.auto_connect_hint': 'ペアリング済みのアダプターが見つかると自動で接続します',
  'obd.no_serial_channel':
    'このデバイスには通信チャンネルがありません (OBD2アダプターではない可能性があります)。再検索するか、別のデバイスを選んでください。',
  'obd.bt_enable': 'Bluetoothをオン',
  'obd.pair_switch_title': 'アダプターをこの車両に移しますか？',
  'obd.pair_switch_body':
    'このアダプターは{{old}}とペアリングされています。{{new}}に切り替えますか？',
  'obd.pair_switch_ok': '切り替える',
  'obd.pair_this_vehicle': 'この車両',
  'obd.forget_device_title': 'ペアリングを解除しますか？',
  'obd.forget_device_body':
    '{{vehicle}}のペアリングをこの端末から削除します。あとでもう一度検索してペアリングできます。',
  'obd.forget_device': 'ペアリングを解除',
  'obd.forget_device_done': 'この端末でのペアリングを解除しました。',
  'obd.banner_connected': 'OBD2 · {{name}}',
  'obd.banner_reconnecting': 'OBD2 · 再接続中...',
  'obd.permission_denied': 'Bluetoothが許可されていません。設定を開いて許可してください。',
  'obd.open_app_settings': 'アプリの設定を開く',
  'obd.location_services_off':
    'Bluetoothの検索には位置情報をオンにする必要があります。Androidの決まりで、アプリによる追跡のためではありません。',
  'obd.open_location_settings': '位置情報の設定を開く',
  'obd.connect_hw_timeout':
    '応答がないため接続できませんでした。この端末のBluetoothチップが原因かもしれません。再試行するか、車載ディスプレイを再起動してください。',
  'obd.scan_start_failed':
    'Bluetoothの検索を開始できませんでした。続けて何度も検索すると起こることがあります。1分ほど待って再試行するか、車載ディスプレイのBluetoothを一度オフにしてからオンにしてください。',
  'obd.restart_bt_cta': 'Bluetoothを再起動',
  'obd.restart_bt_confirm_title': 'Bluetoothを再起動しますか？',
  'obd.restart_bt_confirm_body':
    '車載ディスプレイのBluetoothをオフにしてからオンに戻します。使用中のほかの接続 (通話や音楽など) が一時的に切れることがあります。OBD2の検索に何度も失敗するときだけ使ってください。',
  'obd.restart_bt_confirm_cta': '再起動',
  'obd.connection_history_short': '接続履歴',
  'obd.demo_start': 'デモモード (画面を試す)',
  'obd.gps_only_entry': '運転画面を見る (OBD2不要)',
  'obd.gps_only_entry_desc': 'GPSの位置情報で速度と方位を表示します。センサーの接続は不要です。',
  'obd.demo_device_name': 'デモ',
  'obd.driving_score_band_good': '良好',
  'obd.driving_score_band_fair': 'まずまず',
  'obd.driving_score_band_poor': '要改善',
  'obd.toast_connected': 'OBD2に接続しました · {{name}}',
  'obd.toast_reconnected': 'OBD2に再接続しました',
  'obd.toast_disconnected': 'OBD2の接続が切れました',
  'obd.toast_session_saved': '走行データを保存しました ({{minutes}}分)',
  'obd.fg_notif_title': 'Tarquel - OBD2を監視中',
  'obd.fg_notif_body': '画面をロックしても接続を保ちます。タップするとアプリが開きます。',
  'obd.dtc_notif_title': '新しい故障コードを検出',
  'obd.dtc_notif_body_single':
    '故障コード{{code}}が新たに検出されました。タップして詳細を確認できます。',
  'obd.dtc_notif_body_multi': '新しい故障コードが{{count}}件検出されました: {{codes}}',
  'obd.bluetooth_unavailable': 'Bluetoothの準備ができていません。端末の設定を確認してください。',
  'obd.bluetooth_off': 'Bluetoothがオフです。OBD2に接続するにはオンにしてください。',
  'obd.bluetooth_unsupported':
    'この端末はBluetooth BLEに対応していないため、OBD2に接続できません。',
  'obd.not_connected': 'OBD2アダプターが接続されていません',
  'obd.connect_in_progress': '別のデバイスに接続しています。少しお待ちください。',
  'obd.init_failed': 'OBD2アダプター (ELM327) を初期化できませんでした。もう一度接続してください。',
  'nfc.setup_title': 'NFCタグの登録',
  'nfc.pair_link': 'NFCタグを登録して、かざすだけで接続',
  'nfc.setup_instruction':
    'スマホをNFCタグにかざしてください。次回からは、かざすだけで{{vehicleName}}のOBD2に接続できます。',
  'nfc.start_write': 'NFCタグにかざして登録',
  'nfc.write_again': '別のタグを登録',
  'nfc.writing': 'NFCタグに書き込み中...',
  'nfc.write_success': 'タグを登録しました。次回からは、かざすだけで接続できます。',
  'nfc.write_error': 'タグに書き込めませんでした。スマホをもっと近づけてください。',
  'nfc.guide_buy': '空のNFCタグ (NTAG213/215/216) を用意してください。通販サイトで安く買えます。',
  'nfc.guide_place':
    '乗ったときに手が届きやすい場所に貼ってください (OBD2ポートの近く、ダッシュボード、スマホホルダーなど)',
  'nfc.guide_tip': '厚いケースや金属製のケースは、先に外すと読み取りやすくなります',
  'nfc.unsupported': 'このスマホはNFCに対応していません。',
  'nfc.disabled': 'NFCがオフです。設定でオンにしてから、もう一度お試しください。',
}
