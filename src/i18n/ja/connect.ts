import type {connect as vi} from '../vi/connect'

export const connect: Record<keyof typeof vi, string> = {
  'obd.setup_title': 'OBD2に接続',
  'obd.no_device_reassure':
    'アダプターがなくても、GPSの走行記録、故障コード検索、愛車の健康診断が使えます。',
  'obd.no_device_found': 'デバイスが見つかりません',
  'obd.devices_found': '{{n}}台のデバイスが見つかりました',
  'obd.show_all_devices': 'すべてのデバイスを表示',
  'obd.scanning': 'OBD2アダプターを検索中...',
  'obd.scan_retry': '再検索',
  'obd.scan_retry_cooldown': '再検索 ({{seconds}}秒)',
  'obd.connecting': '接続中...',
  'obd.connect_mode_ble': 'Bluetooth LE',
  'obd.connect_mode_classic': 'Bluetooth Classic',
  'obd.auto_connect_launch_title': '自動接続',
  'obd.auto_connect_launch_desc':
    'ペアリング済みのアダプターが近くにあると、カウントダウン後に自動で接続します。今は接続しない場合は閉じてください。',
  'obd.auto_connect_hint': 'ペアリング済みのアダプターが見つかると自動で接続します',
  'obd.bt_enable': 'Bluetoothをオン',
  'obd.restart_bt_cta': 'Bluetoothを再起動',
  'obd.restart_bt_confirm_title': 'Bluetoothを再起動しますか？',
  'obd.restart_bt_confirm_body':
    '車載ディスプレイのBluetoothをオフにしてからオンに戻します。使用中のほかの接続 (通話や音楽など) が一時的に切れることがあります。OBD2の検索に何度も失敗するときだけ使ってください。',
  'obd.restart_bt_confirm_cta': '再起動',
  'obd.allow_location':
    '「権限」で「位置情報」を許可してください。このバージョンのAndroidでは、Bluetooth機器の検索に必要です。',
  'obd.open_app_settings': 'アプリの設定を開く',
  'obd.open_location_settings': '位置情報の設定を開く',
  'obd.classic_guide':
    'BLEを検索できないAndroid車載ディスプレイ向けです。先に本体のBluetooth設定でELM327アダプターをペアリングしてください。',
  'obd.classic_guide_s2_title': 'Bluetooth設定を開く',
  'obd.classic_guide_s2_desc':
    'Bluetooth設定を開き、ELM327アダプターの名前を探してください (多くは「KONNWEI」、「Android-Vlink」/Vgate、「OBDII」です)。',
  'obd.classic_guide_s3_title': 'アダプターをペアリング',
  'obd.classic_guide_s3_desc':
    'PINを求められたら1234または0000を入力し、「ペア設定する」をタップしてください。KONNWEIのアダプターは通常PINなしでペアリングされます。',
  'obd.classic_guide_s4_title': 'Tarquelに戻る',
  'obd.classic_guide_s4_desc':
    'Tarquelをもう一度開き、「ペアリング済みを表示」をタップしてアダプターを選んでください。',
  'obd.classic_load_devices': 'ペアリング済みを表示',
  'obd.classic_no_devices': '本体のBluetooth設定でペアリングしたデバイスはまだありません。',
  'obd.classic_bonded_tag': 'ペアリング済み',
  'obd.end_drive_title': '走行記録を終了しますか？',
  'obd.end_drive_body': '{{old}}の走行をまだ記録中です。終了して{{new}}に接続しますか？',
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
  'obd.export_log': 'ログを書き出す (デバッグ)',
  'obd.export_log_empty':
    '今回の接続にはまだデータがありません。車に接続してから、もう一度書き出してください。',
  'obd.guide_title': 'OBD2の接続方法',
  'obd.guide_need_adapter': 'OBD2アダプター',
  'obd.guide_need_power': '車の電源オン',
  'obd.guide_need_engine': 'エンジン始動',
  'obd.guide_need_bluetooth': 'Bluetoothオン',
  'obd.guide_s1_title': 'OBD2ポートに差し込む',
  'obd.guide_s1_desc':
    '16ピンのポートは、通常ハンドルの下の運転席側にあります。奥までしっかり差し込んでください。',
  'obd.guide_s2_title': 'ランプを確認',
  'obd.guide_s2_desc':
    'ランプが点いていれば通電しています。点かないときは ⏻ ボタンを押すか、差し直してください。',
  'obd.guide_s3_title_electric': '車の電源を入れる',
  'obd.guide_s3_desc_electric':
    'ブレーキを踏んで電源ボタンを押し、メーターがすべて点灯するまで待ちます。',
  'obd.guide_s3_title': 'キーをONにするか、エンジンを始動',
  'obd.guide_s3_desc': 'キーをONの位置に回すか、エンジンをかけてください。',
  'obd.guide_s4_title': 'Bluetoothをオンにして接続',
  'obd.guide_s4_desc':
    'Bluetoothをオンにして「再検索」をタップし、KONNWEIまたはVgateを選んでください。',
  'obd.guide_picture_port': 'ハンドルの下のポートにアダプターを差し込む図',
  'obd.guide_picture_light': 'アダプターのランプが点灯している図',
  'obd.guide_picture_key': 'キーをONに回す図',
  'obd.guide_picture_search': 'スマホがBluetoothでアダプターを見つける図',
  'obd.guide_picture_settings': 'スマホのBluetooth設定画面の図',
  'obd.guide_picture_pin': 'スマホがアダプターのPINを尋ねる図',
  'obd.guide_picture_pick': 'スマホの一覧からアダプターを選ぶ図',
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
  'obd.hw_banner_title': '車の不調をスマホでチェック',
  'obd.hw_banner_pitch': 'OBD2アダプターの正規品セットを通販サイトで購入できます',
  'obd.banner_reconnecting': 'OBD2 · 再接続中...',
  'obd.demo_start': 'デモモード (画面を試す)',
  'obd.demo_device_name': 'デモ',
  'obd.gps_only_entry': '運転画面を見る (OBD2不要)',
  'obd.gps_only_entry_desc': 'GPSの位置情報で速度と方位を表示します。センサーの接続は不要です。',
  'nfc.setup_title': 'NFCタグの登録',
  'nfc.setup_instruction':
    'スマホをNFCタグにかざしてください。次回からは、かざすだけで{{vehicleName}}のOBD2に接続できます。',
  'nfc.pair_link': 'NFCタグを登録して、かざすだけで接続',
  'nfc.start_write': 'NFCタグにかざして登録',
  'nfc.write_again': '別のタグを登録',
  'nfc.write_success': 'タグを登録しました。次回からは、かざすだけで接続できます。',
  'nfc.write_error': 'タグに書き込めませんでした。スマホをもっと近づけてください。',
  'nfc.writing': 'NFCタグに書き込み中...',
  'nfc.guide_buy': '空のNFCタグ (NTAG213/215/216) を用意してください。通販サイトで安く買えます。',
  'nfc.guide_place':
    '乗ったときに手が届きやすい場所に貼ってください (OBD2ポートの近く、ダッシュボード、スマホホルダーなど)',
  'nfc.guide_tip': '厚いケースや金属製のケースは、先に外すと読み取りやすくなります',
  'nfc.unsupported': 'このスマホはNFCに対応していません。',
  'nfc.disabled': 'NFCがオフです。設定でオンにしてから、もう一度お試しください。',
}
