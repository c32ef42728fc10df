import type {diagnose as vi} from '../vi/diagnose'

export const diagnose: Record<keyof typeof vi, string> = {
  'obd.dtc_list_hint': 'Tap a code to see its meaning, severity, and estimated repair cost.',
  'obd.dtc_list_empty': 'No active fault codes, and nothing else to warn of right now.',
  'obd.dtc_list_unknown': 'No detailed description yet for this code.',
  'obd.dtc_live_badge': 'active on vehicle',
  'obd.dtc_gone': 'The vehicle no longer reports it',
  'obd.log_repair': 'Log the repair',
  'obd.dtc_card_title': 'Current diagnostic codes',
  'obd.dtc_confirmed': 'Confirmed',
  'obd.dtc_pending': 'Pending',
  'obd.dtc_permanent': 'Permanent codes',
  'obd.dtc_permanent_note':
    "Can't be cleared with the button below — clears automatically after several clean drive cycles.",
  'obd.dtc_none': 'No diagnostic codes.',
  'obd.dtc_unread': "The vehicle hasn't said yet whether it has fault codes.",
  'obd.dtc_unread_rest': "The vehicle hasn't told all its fault codes yet. There may be others.",
  'obd.dtc_unread_permanent':
    "The vehicle reports no fault codes, but its permanent codes couldn't be read yet.",
  'obd.dtc_read_at': 'As told by the vehicle on {{moment}}',
  'obd.dtc_reading': 'Reading the fault codes again...',
  'obd.dtc_returned':
    'The vehicle reports {{codes}} again right after clearing: the cause is still there.',
  'obd.dtc_clear_btn': 'Clear codes',
  'obd.dtc_clear_confirm_title': 'Clear diagnostic codes?',
  'obd.dtc_clear_confirm_body':
    "This turns off the check engine light but does NOT fix the underlying cause. The light may come back after a few drive cycles. The readings stored with the codes are lost and all emissions monitors are reset to not ready, so don't go for an emissions inspection right after clearing.",
  'obd.dtc_clear_confirm_body_electric':
    'This turns off the warning light but does NOT fix the cause. The light may come back. The readings stored with the codes are lost.',
  'obd.dtc_clear_confirm_cta': 'Clear',
  'obd.dtc_clear_success': 'Diagnostic codes cleared.',
  'obd.dtc_clear_fail': "Couldn't clear codes.",
  'obd.dtc_clear_fail_engine_running':
    'The vehicle refused because the engine is running. Turn the engine off (ignition ON only, engine not running) and try clearing again.',
  'obd.dtc_clear_fail_not_supported':
    "This vehicle/ECU doesn't support clearing codes via generic OBD2. A brand-specific diagnostic tool is needed.",
  'obd.dtc_clear_fail_no_response':
    'No response from the vehicle. Check the OBD2 connection and try again.',
  'obd.dtc_clear_fail_other_car':
    'The connection was lost meanwhile, and the adapter may be in another car. Nothing was cleared: look at the codes again first.',
  'obd.dtc_clear_fail_unknown':
    'The vehicle refused the clear-codes request. Try turning the engine off and clearing again; a brand-specific diagnostic tool may be needed otherwise.',
  'obd.dtc_clear_fail_electric':
    'The vehicle refused to clear its codes. Switch it on without making it ready to drive, then try again. If it still refuses, a brand-specific diagnostic tool may be needed.',
  'obd.dtc_view_detail': 'View details',
  'obd.freeze_frame_title': 'Readings when the code occurred',
  'obd.freeze_frame_empty': "The car didn't return any readings for this code.",
  'obd.sys_health_title': 'Health by system',
  'obd.sys_health_subtitle': 'Technical readings by vehicle system, updated in real time.',
  'obd.sys_overall': 'Overall',
  'obd.sys_drive': 'Drive and battery',
  'obd.sys_engine': 'Engine',
  'obd.sys_cooling': 'Cooling',
  'obd.sys_electrical': 'Electrical',
  'obd.sys_fuel': 'Fuel',
  'obd.sys_status_critical': 'Needs attention',
  'obd.sys_status_warn': 'Keep an eye on it',
  'obd.sys_status_ok': 'Normal',
  'obd.sys_status_na': 'No data yet',
  'obd.sys_reading_rpm': 'RPM',
  'obd.sys_reading_coolant': 'Coolant',
  'obd.sys_reading_voltage': 'Voltage',
  'obd.sys_reading_load': 'Engine load',
  'obd.sys_reading_throttle': 'Throttle',
  'obd.sys_reading_fuel': 'Fuel level',
  'obd.sys_not_connected': 'Connect to OBD2 to view health by system.',
  'obd.sys_disclaimer':
    'Based on OBD2 readings captured right now — for reference only, not a substitute for a workshop diagnosis.',
  'obd.warning_light': 'Warning light',
  'obd.warning_light_on': 'The warning light is ON',
  'obd.warning_light_off': 'The warning light is OFF',
  'obd.readiness_title': 'Check Engine & Emissions Monitors',
  'obd.readiness_mil_on': 'Check engine light is ON',
  'obd.readiness_mil_off': 'Check engine light is OFF',
  'obd.readiness_dtc_count': '{{n}} stored code(s)',
  'obd.readiness_disclaimer':
    'For reference only, based on current ECU data — not a substitute for an actual inspection result.',
  'obd.readiness_not_available': 'Vehicle did not respond with readiness status.',
  'obd.readiness_status_ready': 'Ready',
  'obd.readiness_status_not_ready': 'Not ready',
  'obd.readiness_status_na': 'Not equipped on this vehicle',
  'obd.readiness_monitor_misfire': 'Misfire',
  'obd.readiness_monitor_fuelSystem': 'Fuel system',
  'obd.readiness_monitor_components': 'Components',
  'obd.readiness_monitor_catalyst': 'Catalyst',
  'obd.readiness_monitor_heatedCatalyst': 'Heated catalyst',
  'obd.readiness_monitor_evapSystem': 'Evaporative system',
  'obd.readiness_monitor_secondaryAirSystem': 'Secondary air system',
  'obd.readiness_monitor_o2Sensor': 'O2 sensor',
  'obd.readiness_monitor_o2SensorHeater': 'O2 sensor heater',
  'obd.readiness_monitor_egrSystem': 'EGR system',
  'obd.readiness_monitor_nmhcCatalyst': 'NMHC catalyst',
  'obd.readiness_monitor_noxScr': 'NOx/SCR system',
  'obd.readiness_monitor_boostPressure': 'Boost pressure',
  'obd.readiness_monitor_exhaustGasSensor': 'Exhaust gas sensor',
  'obd.readiness_monitor_pmFilter': 'PM filter',
  'obd.readiness_monitor_egrVvtSystem': 'EGR/VVT system',
  'obd.readiness_monitor_desc_misfire':
    'Watches for cylinders that fail to fire while the engine runs.',
  'obd.readiness_monitor_desc_fuelSystem':
    'Checks that the engine keeps the right mix of fuel and air.',
  'obd.readiness_monitor_desc_components':
    'Checks the sensors, valves and wiring that the ECU uses to run the engine.',
  'obd.readiness_monitor_desc_catalyst':
    'Checks that the catalytic converter still cleans the exhaust.',
  'obd.readiness_monitor_desc_heatedCatalyst':
    'Checks the heater that warms the catalytic converter quickly after a start.',
  'obd.readiness_monitor_desc_evapSystem':
    'Checks for fuel vapor leaking from the tank, hoses or fuel cap.',
  'obd.readiness_monitor_desc_secondaryAirSystem':
    'Checks the pump that blows extra air into the exhaust to cut emissions while the engine is cold.',
  'obd.readiness_monitor_desc_o2Sensor':
    'Checks that the oxygen sensors in the exhaust read correctly and react quickly enough.',
  'obd.readiness_monitor_desc_o2SensorHeater':
    'Checks the heater that lets the oxygen sensors read accurately soon after a start.',
  'obd.readiness_monitor_desc_egrSystem':
    'Checks the valve that feeds some exhaust back into the engine to cut NOx.',
  'obd.readiness_monitor_desc_nmhcCatalyst':
    'Checks that the diesel catalyst burns off the fuel left in the exhaust.',
  'obd.readiness_monitor_desc_noxScr': 'Checks the system that removes NOx from diesel exhaust.',
  'obd.readiness_monitor_desc_boostPressure': 'Checks that the turbo delivers the right pressure.',
  'obd.readiness_monitor_desc_exhaustGasSensor': 'Checks the sensors that measure diesel exhaust.',
  'obd.readiness_monitor_desc_pmFilter': 'Checks the filter that traps soot from diesel exhaust.',
  'obd.readiness_monitor_desc_egrVvtSystem':
    'Checks exhaust gas recirculation (EGR) and variable valve timing (VVT).',
  'obd.summary_advice_ok':
    'No issues detected in this scan. Scan again periodically to catch problems early.',
  'obd.summary_advice_dtc_only':
    "Trouble codes were recorded but severity isn't determined yet - check each code below or have a garage inspect the car.",
  'obd.summary_advice_lamp_electric':
    "The warning light is on, and the vehicle hasn't said why. Drive gently and have it checked soon.",
  'obd.summary_advice_lamp':
    "The check engine light is on, and the vehicle hasn't said why. Drive gently and have it checked soon. If the light flashes, don't drive on.",
  'obd.summary_advice_cleared': "Not repaired yet? Then don't drive on",
  'obd.summary_advice_repaired': 'If it has been repaired, log the repair to end this reminder',
  'obd.summary_advice_permanent':
    'A permanent code is left from an earlier fault. It clears by itself after several clean drives. If the check engine light comes on again, have the vehicle checked.',
  'obd.summary_advice_untested':
    "No codes so far, but the vehicle hasn't tested itself since its codes were cleared or its battery was disconnected. If it drives normally and no warning light is on, drive for a few days, then scan again.",
  'obd.summary_no_warnings': 'No warnings',
  'obd.summary_advice_reading':
    'No codes and no warnings, but one of the live readings needs an eye on it.',
  'obd.summary_counts': '{{dtc}} current codes · {{warn}} warnings from this scan',
  'obd.profile_score_title': 'Vehicle profile health score',
  'obd.share_result_btn': 'Share result',
  'obd.share_unknown_car': 'unknown vehicle',
  'obd.share_footer':
    'Exported from the Tarquel app - for reference only, not a substitute for a professional inspection.',
  'dtc.lookup_title': 'DTC code lookup',
  'dtc.lookup_hint':
    'Enter a fault code from a scanner or one your garage read out, to see its meaning, severity and estimated repair cost.',
  'dtc.input_placeholder': 'P0420',
  'dtc.invalid_format': 'Invalid format - 1 letter (P/C/B/U) + 4 characters, e.g. P0420.',
  'dtc.unknown_code':
    'Code {{code}} is not in the Tarquel dictionary yet. We are adding rarer codes over time.',
  'dtc.severity_critical': 'Critical',
  'dtc.severity_warn': 'Attention',
  'dtc.severity_info': 'Minor',
  'dtc.can_drive_yes': 'Safe to keep driving, repair when convenient',
  'dtc.can_drive_caution': 'Drivable with care, repair soon',
  'dtc.can_drive_stop': "Don't drive on - get it checked now",
  'dtc.warning_highVoltage':
    "High voltage may have reached the body. Pull over somewhere safe and switch the car off. Don't open the hood, touch orange cables or wash the car. Call a tow truck.",
  'dtc.warning_driveBattery':
    "The car may lose power and stop: keep off highways and go straight to a garage. Don't touch orange cables or open the battery or inverter: the voltage can kill.",
  'dtc.warning_stuckThrottle':
    "The car may surge by itself. Press the brake hard and hold it, don't pump. Shift to N, pull over, and only then turn the engine off. Call a tow truck.",
  'dtc.warning_shutdown':
    'The engine may cut out as you drive, and steering and brakes then turn heavy. Pull over somewhere safe, switch on the hazard lights and call a tow truck.',
  'dtc.warning_weakBrakes':
    "The brakes may be much weaker: slow down early, pull over, switch the car off and on again. If the red brake light stays on or the pedal feels wrong, don't try it out: call a tow truck.",
  'dtc.warning_overheated':
    "The engine is too hot: pull over, turn it off and wait at least 30 minutes. Don't open the radiator cap while it's hot: boiling coolant can burn you badly.",
  'dtc.warning_noOil':
    "The engine has almost no lubrication: pull over and turn it off at once. Check the dipstick after 10 minutes and top up if it's low. If the red oil light still comes on, call a tow truck.",
  'dtc.warning_fuelLeak':
    "Leaking fuel can catch fire: pull over in the open, turn the engine off, don't smoke and don't start it again. Call a tow truck.",
  'dtc.warning_hotGearbox':
    'The gearbox is too hot: stop somewhere safe, shift to P and let the engine idle for 10 to 15 minutes to cool it. Then drive gently to a garage.',
  'dtc.warning_tow':
    "Pull over somewhere safe, turn the engine off and don't start it again. Have the car carried to a garage on a flatbed.",
  'dtc.warning_misfire':
    'If the check engine light flashes, ease off, pull over and call a garage.',
  'dtc.warning_oil':
    'Check the oil on the dipstick before you drive. If the red oil light comes on while the engine runs, turn the engine off at once.',
  'dtc.warning_hotOil':
    'The oil is too hot: ease off and drive gently until it has cooled. If the red oil light comes on while the engine runs, turn the engine off at once.',
  'dtc.warning_heat':
    'If the temperature gauge nears red or you see steam, pull over and turn the engine off.',
  'dtc.warning_brakes':
    "If the brake pedal is hard or sinks while the engine runs, the red brake light stays on or the car drags, don't drive: call for help.",
  'dtc.warning_steering':
    'The steering may suddenly turn heavy: hold the wheel with both hands and drive slowly.',
  'dtc.warning_fuel':
    "If you smell fuel or see it leak, turn the engine off, keep flames away and don't start it again.",
  'dtc.warning_stalling':
    'The car may lose power or stall without warning: keep off highways and go straight to a garage.',
  'dtc.warning_turbo': 'If you hear a howl or see blue smoke, pull over and turn the engine off.',
  'dtc.warning_unjudged':
    'If a red warning light is on, the check engine light flashes, or the brakes or steering feel wrong, pull over somewhere safe and call for help.',
  'dtc.warning_battery':
    'If you smell rotten eggs, pull over, turn the engine off and keep flames away from the battery.',
  'dtc.action_title': 'What to do',
  'dtc.title_unavailable': 'Diagnostic trouble code',
  'dtc.title_english_note': 'This is the standard English description for this DTC.',
  'dtc.instructions_unavailable':
    'Detailed repair instructions for this code are currently available only in Vietnamese.',
  'dtc.generic_source_caveat':
    "This code isn't in Tarquel's curated dictionary yet - shown as community reference info (English), not independently reviewed. The severity/drivability shown is a cautious default, not a specific assessment of this code.",
  'dtc.common_causes_title': 'Common causes',
  'dtc.common_codes_title': 'Common error codes',
  'dtc.symptoms_title': 'Symptoms',
  'dtc.self_fix_title': 'Self-check at home',
  'dtc.self_fix_caveat':
    "For reference only, not a substitute for professional diagnosis. Stop and see a garage if unsure or symptoms don't improve.",
  'dtc.cost_estimate': 'Estimated cost',
  'dtc.disclaimer': 'Costs are Vietnam reference estimates and vary by model and garage.',
  'dtc.related_blog': 'Read more: What does the Check Engine light mean?',
  'dtc.offline_note': 'Result from on-device offline data (no connection).',
  'obd_coverage.title': 'Manufacturer-specific PID coverage',
  'obd_coverage.entry_desc':
    'Check whether your car supports manufacturer-specific signals (ODO, EV battery...)',
  'obd_coverage.hint':
    'On OBD2 connect, Tarquel also reads manufacturer-specific signals beyond standard OBD-II, sourced from the OBDb community.',
  'obd_coverage.disclaimer':
    'Lookup by vehicle name, not an official Tarquel support list. Some models belong to other markets and may not be sold in Vietnam.',
  'obd_coverage.search_placeholder': 'Search by vehicle name (e.g. Honda City)',
  'obd_coverage.stat_total': '{{n}} models',
  'obd_coverage.stat_odometer': '{{n}} read ODO',
  'obd_coverage.stat_experimental': '{{n}} experimental',
  'obd_coverage.signal_count': '{{n}} signals',
  'obd_coverage.odometer_yes': 'Yes',
  'obd_coverage.odometer_experimental': 'Experimental',
  'obd_coverage.odometer_experimental_note':
    'Not yet confirmed on a real vehicle, may read incorrectly',
  'obd_coverage.odometer_no': 'No',
  'obd_coverage.empty': 'No matching vehicle found.',
  'obd_coverage.load_error': "Couldn't load the list, check your connection and try again.",
  'obd_coverage.retry': 'Retry',
  'obd_coverage.view_specs': 'View vehicle specs on Tarquel',
}
