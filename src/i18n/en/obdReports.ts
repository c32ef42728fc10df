import type {obdReports as vi} from '../vi/obdReports'

export const obdReports: Record<keyof typeof vi, string> = {
  'obd.finding_beta': 'diagnosis',
  'obd.finding_cost': 'Est. repair cost: {{range}}',
  'obd.total_engine_hours':
    'Total engine run time (from OBD): {{hours}} h - useful for hours-based maintenance (city driving).',
  'obd.report_title': 'OBD Data Analysis',
  'obd.report_empty': 'No data yet. Connect OBD2 once to generate your first report.',
  'obd.report_connect_cta': 'Connect OBD2',
  'obd.report_all_good': 'All vitals within normal range',
  'obd.report_coolant': 'Coolant (low-high)',
  'obd.report_voltage': 'Avg voltage',
  'obd.report_idle_rpm': 'Avg idle RPM',
  'obd.report_load': 'Avg engine load',
  'obd.report_top_speed': 'Top speed',
  'obd.report_dtc': 'Fault codes',
  'obd.dtc_list_hint': 'Tap a code to see its meaning, severity, and estimated repair cost.',
  'obd.dtc_list_empty':
    'No active fault codes. Your vehicle currently has no OBD2 warnings on record.',
  'obd.dtc_list_unknown': 'No detailed description yet for this code.',
  'obd.dtc_live_badge': 'active on vehicle',
  'obd.report_fuel_used': 'Fuel used (estimated)',
  'obd.report_mil': 'Check Engine light',
  'obd.report_mil_on': 'On',
  'obd.report_mil_off': 'Off',
  'obd.report_readiness': 'Inspection readiness',
  'obd.report_voltage_range': 'Voltage (low-high)',
  'obd.report_rpm_avg': 'Avg RPM (driving)',
  'obd.report_oil_temp': 'Oil temp (avg-high)',
  'obd.report_fuel_level': 'Avg fuel level',
  'obd.report_ambient_temp': 'Avg ambient temp',
  'obd.vital_section_engine': 'Engine',
  'obd.vital_section_electrical': 'Electrical',
  'obd.vital_section_fuel': 'Fuel',
  'obd.vital_section_performance': 'Performance',
  'obd.vital_section_safety': 'Driving safety',
  'obd.vital_section_diagnostics': 'Diagnostics',
  'obd.vital_section_ambient': 'Ambient',
  'obd.report_speed_avg': 'Average speed (while driving)',
  'obd.report_fuel_economy': 'Fuel consumption (this session)',
  'obd.fuel_economy_detail_title': 'Consumption: {{l100}} L/100km',
  'obd.fuel_economy_detail_basis': 'Measured over {{km}} km driven',
  'obd.fuel_economy_detail_note':
    'Estimated from OBD2 fuel flow or intake air data while the car was moving, not an actual fill-up measurement.',
  'obd.report_driving_score': 'Driving score (this session)',
  'obd.report_harsh_brake': 'Harsh braking',
  'obd.report_harsh_accel': 'Harsh acceleration',
  'obd.driving_score_detail_title': 'Driving score: {{score}}/100',
  'obd.driving_score_detail_perfect':
    'No points deducted - no harsh braking, harsh acceleration, night driving, or long idling.',
  'obd.driving_score_detail_perfect_partial':
    'No harsh braking or acceleration recorded this session.',
  'obd.driving_score_detail_night': 'Night driving (11pm-5am): -{{n}} points',
  'obd.driving_score_detail_idle': 'Idling (engine running, stationary) too long: -{{n}} points',
  'obd.driving_score_detail_note':
    "Points can also be deducted (up to 20) for night driving (11pm-5am) or long idling (traffic/red lights) - this session didn't save the detailed breakdown of those two, only the final score.",
  'obd.report_voltage_trend': 'Average voltage changed {{delta}}V vs previous session',
  'obd.report_background_gap':
    'Background monitoring was interrupted for about {{minutes}} min (screen locked while driving) - some figures may not fully reflect the whole trip',
  'obd.report_disclaimer':
    'This report uses beta rules against common technical thresholds - not a substitute for a garage diagnosis.',
  'obd.driving_score_title': 'Driving score (OBD)',
  'obd.driving_score_subtitle': 'Average of last {{n}} OBD2 sessions - measured via ECU speed',
  'obd.driving_score_trend_up': 'Improving vs before',
  'obd.driving_score_trend_down': 'Dropping vs before - drive a bit more carefully',
  'obd.driving_score_trend_stable': 'Stable vs before',
  'obd.driving_score_harsh_total': '{{n}} harsh brake/acceleration events',
  'obd.report_tab_latest': 'Latest session',
  'obd.report_tab_history': 'History',
  'obd.report_history_hint': '{{n}} recent connection sessions',
  'obd.report_history_duration': '{{min}} min',
  'obd.report_history_duration_day': '{{n}} sessions',
  'obd.session_engine_run': '{{hours}}h engine running',
  'obd.correlated_gps_trips': '{{n}} GPS trip(s) at the same time · {{km}} km',
  'obd.report_tab_trend': 'Trends',
  'obd.trend_days': 'Last {{days}} days',
  'obd.trend_voltage': 'Average voltage (V)',
  'obd.trend_coolant': 'Peak coolant temp (°C)',
  'obd.trend_driving_score': 'Driving score',
  'obd.trend_dtc': 'Fault codes',
  'obd.trend_engine_hours': 'Engine time per day',
  'obd.trend_fuel_used': 'Fuel used per day (estimated)',
  'obd.trend_empty': 'Not enough data for trends yet. Every OBD2 session adds a data point.',
  'obd.trend_tap_hint': 'Tap a bar to see the value for that day',
  'obd.trend_avg_label': 'Avg',
  'obd.trend_low_label': 'Low',
  'obd.trend_high_label': 'High',
  'obd.disconnect_title': 'Disconnect',
  'obd.disconnect_confirm': 'Disconnect from OBD2?',
  'obd.stat_speed': 'Speed',
  'obd.stat_fuel_trim': 'Short term fuel trim (B1)',
  'obd.tech_link': 'View all technical parameters',
  'obd.sys_health_title': 'Health by system',
  'obd.sys_health_subtitle': 'Technical readings by vehicle system, updated in real time.',
  'obd.sys_overall': 'Overall',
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
  'obd.dtc_card_title': 'Current diagnostic codes',
  'obd.dtc_confirmed': 'Confirmed',
  'obd.dtc_pending': 'Pending',
  'obd.dtc_permanent': 'Permanent codes',
  'obd.dtc_permanent_note':
    "Can't be cleared with the button below — clears automatically after several clean drive cycles.",
  'obd.dtc_none': 'No diagnostic codes.',
  'obd.dtc_unread': "The vehicle hasn't said yet whether it has fault codes.",
  'obd.dtc_returned':
    'The vehicle reports {{codes}} again right after clearing: the cause is still there.',
  'obd.dtc_clear_btn': 'Clear codes',
  'obd.dtc_clear_confirm_title': 'Clear diagnostic codes?',
  'obd.dtc_clear_confirm_body':
    "This turns off the check engine light but does NOT fix the underlying cause. The light may come back after a few drive cycles. All emissions monitors are also reset to not ready, so don't go for an emissions inspection right after clearing.",
  'obd.dtc_clear_confirm_cta': 'Clear',
  'obd.dtc_clear_success': 'Diagnostic codes cleared.',
  'obd.dtc_clear_fail': "Couldn't clear codes.",
  'obd.dtc_clear_fail_engine_running':
    'The vehicle refused because the engine is running. Turn the engine off (ignition ON only, engine not running) and try clearing again.',
  'obd.dtc_clear_fail_not_supported':
    "This vehicle/ECU doesn't support clearing codes via generic OBD2. A brand-specific diagnostic tool is needed.",
  'obd.dtc_clear_fail_no_response':
    'No response from the vehicle. Check the OBD2 connection and try again.',
  'obd.dtc_clear_fail_unknown':
    'The vehicle refused the clear-codes request. Try turning the engine off and clearing again; a brand-specific diagnostic tool may be needed otherwise.',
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
  'obd.dtc_view_detail': 'View details',
  'obd.range_coolant_ok': 'Normal',
  'obd.range_coolant_warn': 'A bit high, monitor it',
  'obd.range_coolant_critical': 'Overheating',
  'obd.range_coolant_warming': 'Still warming up',
  'obd.range_coolant_explain':
    'Below 70°C the engine is still warming up. From 100°C the coolant is high, from 105°C the engine is overheating.',
  'obd.range_voltage_ok': 'Charging normally',
  'obd.range_voltage_low': 'Weak charging',
  'obd.range_voltage_critical': 'Not charging',
  'obd.range_voltage_high': 'Overcharging',
  'obd.range_voltage_explain':
    'With the engine running, below 13.2V charging is weak, below 12.4V the battery barely charges, and above 15.0V the voltage is too high.',
  'obd.range_rpm_ok': 'Normal idle',
  'obd.range_rpm_high': 'Higher than normal',
  'obd.range_rpm_low': 'Abnormally low',
  'obd.range_rpm_warming': 'Still warming up',
  'obd.range_rpm_explain':
    'With a warm engine and the vehicle stopped, below 500 rpm is too low and above 1200 rpm is too high.',
  'obd.sentence_coolant_critical':
    'Coolant {{value}}°C — the engine is overheating. Stop somewhere safe and turn it off.',
  'obd.sentence_coolant_warn':
    'Coolant {{value}}°C — a bit high compared to the normal 82-100°C range, worth watching.',
  'obd.sentence_coolant_ok': 'Coolant {{value}}°C — within the normal range.',
  'obd.sentence_coolant_warming':
    'Coolant {{value}}°C — engine is still warming up, not yet assessable.',
  'obd.sentence_voltage_critical':
    'Charging voltage {{value}}V — the alternator is barely charging and the battery is draining. Get it checked now.',
  'obd.sentence_voltage_low':
    'Charging voltage {{value}}V — a bit low compared to the normal 13.2-15.0V range, the alternator may be undercharging.',
  'obd.sentence_voltage_ok': 'Charging voltage {{value}}V — within the normal range.',
  'obd.sentence_voltage_high':
    'Charging voltage {{value}}V — above 15.0V, which can damage the battery and electronics. Get it checked soon.',
  'obd.sentence_rpm_warming':
    'Idle {{value}} rpm — engine is still warming up, not yet assessable.',
  'obd.sentence_rpm_high':
    'Idle {{value}} rpm — higher than normal (500-1200 range), could be an intake air leak or a dirty idle valve.',
  'obd.sentence_rpm_low': 'Idle {{value}} rpm — abnormally low, risk of stalling while stopped.',
  'obd.sentence_rpm_ok': 'Idle {{value}} rpm — within the normal range.',
  'obd.summary_advice_ok':
    'No issues detected in this scan. Scan again periodically to catch problems early.',
  'obd.summary_advice_dtc_only':
    "Trouble codes were recorded but severity isn't determined yet - check each code below or have a garage inspect the car.",
  'obd.summary_counts': '{{dtc}} current codes · {{warn}} warnings from this scan',
  'obd.profile_score_title': 'Vehicle profile health score',
  'obd.freeze_frame_title': 'Readings when the code occurred',
  'obd.freeze_frame_empty': "The car didn't return any readings for this code.",
  'obd.share_result_btn': 'Share result',
  'obd.share_footer':
    'Exported from the Tarquel app - for reference only, not a substitute for a professional inspection.',
  'obd.rule.charging_voltage_low.title': 'Low charging voltage - weak alternator suspected',
  'obd.rule.charging_voltage_low.action':
    'The voltage is only 12.4-13.2V with the engine running: the alternator is charging weakly. Check the alternator, belt and battery terminals before the car leaves you stranded.',
  'obd.rule.charging_voltage_critical_low.title':
    'Very low charging voltage - alternator may not be charging',
  'obd.rule.charging_voltage_critical_low.action':
    'The voltage is below 12.4V with the engine running: the alternator is barely charging and the battery is draining. The engine may stall and NOT restart. Drive somewhere safe or call for a tow, and have the alternator and belt checked right away.',
  'obd.rule.charging_voltage_high.title': 'Charging voltage too high - regulator fault suspected',
  'obd.rule.charging_voltage_high.action':
    'The voltage is above 15.0V, which harms the battery and electronics. Have the regulator and alternator checked soon.',
  'obd.rule.engine_overheat.title': 'Engine overheating',
  'obd.rule.engine_overheat.action':
    'The coolant is above 105°C: stop somewhere safe and do NOT open the radiator cap while the engine is hot. Check the coolant, fan and thermostat.',
  'obd.rule.thermostat_stuck_open_suspect.title':
    'Engine warms up slowly - thermostat may be stuck open',
  'obd.rule.thermostat_stuck_open_suspect.action':
    'More than 10 minutes of driving and the coolant is still below 70°C: have the thermostat checked (a symptom of code P0128). Left alone, it wastes fuel and wears the engine faster.',
  'obd.rule.high_idle_warm.title': 'Unusually high warm idle speed',
  'obd.rule.high_idle_warm.action':
    'The engine is warm and the vehicle stopped, yet it idles above 1200 rpm: an air leak behind the throttle or a dirty idle valve is likely (a symptom of code P0507). Clean the throttle and check the vacuum hoses.',
  'obd.rule.engine_oil_overheat_suspect.title':
    'Unusually high engine oil temperature - rapid oil degradation suspected',
  'obd.rule.engine_oil_overheat_suspect.action':
    "The engine oil is above 120°C: it breaks down faster and protects the engine less. Check the oil level and the oil cooler (if fitted), and avoid heavy loads and long towing until then. It's less urgent than overheating coolant.",
  'obd.finding_generic_title': 'Diagnostic warning',
  'obd.finding_generic_action':
    'Review the warning details and have the vehicle inspected if needed.',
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
  'dtc.can_drive_stop': 'Limit driving - get it checked now',
  'dtc.action_title': 'What to do',
  'dtc.title_unavailable': 'Diagnostic trouble code',
  'dtc.title_english_note': 'This is the standard English description for this DTC.',
  'dtc.instructions_unavailable':
    'Detailed repair instructions for this code are currently available only in Vietnamese.',
  'dtc.generic_source_caveat':
    "This code isn't in Tarquel's curated dictionary yet - shown as community reference info (English), not independently reviewed. The severity/drivability shown is a cautious default, not a specific assessment of this code.",
  'dtc.common_causes_title': 'Common causes',
  'dtc.symptoms_title': 'Symptoms',
  'dtc.self_fix_title': 'Self-check at home',
  'dtc.self_fix_caveat':
    "For reference only, not a substitute for professional diagnosis. Stop and see a garage if unsure or symptoms don't improve.",
  'dtc.cost_estimate': 'Estimated cost',
  'dtc.disclaimer': 'Costs are Vietnam reference estimates and vary by model and garage.',
  'dtc.related_blog': 'Read more: What does the Check Engine light mean?',
  'dtc.offline_note': 'Result from on-device offline data (no connection).',
  'dtc.common_codes_title': 'Common error codes',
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
