#pragma once

#include <string_view>

// The names under which the player's state is stored, and constants that belong to this build. Stored games
// and the cloud copy use these texts, so none may ever change. They are members of Configure:
// Configure::opened_level.
struct ConfigureKeys {
  static constexpr int cur_version_code = 161;  // this build
  static constexpr int debug_marker = 999;      // the third number in the version of a developers' build
  static constexpr int maxLifeAct = 3;          // lives of the snail race, before additions
  static constexpr int decay_type = 1;          // the rule by which new pieces begin to fall: the only one
  static constexpr int acticityid_pirateboss = 501;

  // Files of old saves.
  static constexpr std::string_view game_data = "cookie.dat";
  static constexpr std::string_view game_data_new = "gameinfo.dat";

  // Version and identity.
  static constexpr std::string_view old_version_code = "old_version_code";
  static constexpr std::string_view file_version = "file_version";
  static constexpr std::string_view game_info = "game_info";
  static constexpr std::string_view register_version = "register_version";
  static constexpr std::string_view user_id = "user_id";
  static constexpr std::string_view user_name = "user_name";
  static constexpr std::string_view first_pay = "first_pay";
  static constexpr std::string_view first_loading = "first_loading";
  static constexpr std::string_view fb_first_loading = "fb_first_loading";
  static constexpr std::string_view is_first_login = "is_first_login";
  static constexpr std::string_view register_date_time = "string_register_date_time";

  // Progress and results of levels.
  static constexpr std::string_view opened_level = "opened_level";
  static constexpr std::string_view string_cur_pass_level = "string_cur_pass_level";
  static constexpr std::string_view string_cur_pass_move_person = "string_cur_pass_move_person";
  static constexpr std::string_view level_statistics = "level_statistics";
  static constexpr std::string_view level_number = "level_number";
  static constexpr std::string_view level_score = "level_score";
  static constexpr std::string_view level_star = "level_star";
  static constexpr std::string_view gift_level_chest_claimed = "gift_level_chest_claimed";
  static constexpr std::string_view string_level_first_in = "string_level_first_in";
  static constexpr std::string_view string_video_goin_max_level = "string_video_goin_max_level";
  static constexpr std::string_view hardlevel_data = "hardlevel_data";
  static constexpr std::string_view string_challengeawardid = "string_challengeawardid";

  // Coins, items and boosters.
  static constexpr std::string_view player_coin = "player_coin";
  static constexpr std::string_view golden_pig_coin = "golden_pig_coin";
  static constexpr std::string_view winbuff_coin = "winbuff_coin";
  static constexpr std::string_view puzzle_integral = "puzzle_integral";
  static constexpr std::string_view universal_card = "universal_card";
  static constexpr std::string_view puzzle_collect = "puzzle_collect";
  static constexpr std::string_view single_breaker = "single_breaker";
  static constexpr std::string_view row_breaker = "row_breaker";
  static constexpr std::string_view column_breaker = "column_breaker";
  static constexpr std::string_view rainbow_breaker = "rainbow_breaker";
  static constexpr std::string_view oven_breaker = "oven_breaker";
  static constexpr std::string_view five_moves = "five_moves";
  static constexpr std::string_view begin_five_moves = "begin_five_moves";
  static constexpr std::string_view begin_rainbow = "begin_rainbow";
  static constexpr std::string_view begin_bomb_breaker = "begin_bomb_breaker";
  static constexpr std::string_view collect01 = "collect01";
  static constexpr std::string_view collect02 = "collect02";
  static constexpr std::string_view string_item_list = "string_item_list";

  // Activities and their schedule.
  static constexpr std::string_view pirateking_level = "pirateking_level";
  static constexpr std::string_view pirateking_pro = "pirateking_pro";
  static constexpr std::string_view pirateking_num = "pirateking_num";
  static constexpr std::string_view pirateking_getid = "pirateking_getid";
  static constexpr std::string_view dragonking_level = "dragonking_level";
  static constexpr std::string_view dragonking_pro = "dragonking_pro";
  static constexpr std::string_view festival_collect = "festival_collect";
  static constexpr std::string_view festival_collect_day = "festival_collect_day";
  static constexpr std::string_view festival_collect_id = "festival_collect_id";
  static constexpr std::string_view festival_collect_id_last = "festival_collect_id_last";
  static constexpr std::string_view endless_getid = "endless_getid";
  static constexpr std::string_view start_award_id = "start_award_id";
  static constexpr std::string_view activity_ids = "activity_ids";
  static constexpr std::string_view season_ids = "season_ids";
  static constexpr std::string_view is_curopen_season = "is_curopen_season";
  static constexpr std::string_view is_curopen_season_vip = "is_curopen_season_vip";
  static constexpr std::string_view is_curopen_dragon = "is_curopen_dragon";
  static constexpr std::string_view is_curopen_pirateking = "is_curopen_pirateking";
  static constexpr std::string_view is_curopen_endless = "is_curopen_endless";
  static constexpr std::string_view endless_last_monday = "endless_last_monday";
  static constexpr std::string_view endless_net_time_ticks = "endless_net_time_ticks";
  static constexpr std::string_view endless_net_fetch_local_ticks = "endless_net_fetch_local_ticks";
  static constexpr std::string_view exit_date_timeActivityWeek = "exit_date_timeActivityWeek";
  static constexpr std::string_view open_season_date_time = "open_season_date_time";
  static constexpr std::string_view open_pig_level = "open_pig_level";
  static constexpr std::string_view open_pig_date_time = "open_pig_date_time";
  static constexpr std::string_view open_pig_last_time = "open_pig_last_time";
  static constexpr std::string_view open_pig_duration = "open_pig_duration";
  static constexpr std::string_view open_winbuff_level = "open_winbuff_level";
  static constexpr std::string_view open_winbuff_date_time = "open_winbuff_date_time";
  static constexpr std::string_view open_winbuff_last_time = "open_winbuff_last_time";
  static constexpr std::string_view open_winbuff_duration = "open_winbuff_duration";
  static constexpr std::string_view start_pirateking_time = "start_pirateking_time";
  static constexpr std::string_view end_pirateking_time = "end_pirateking_time";
  static constexpr std::string_view open_starup_level = "open_starup_level";
  static constexpr std::string_view open_starup_date_time = "open_starup_date_time";
  static constexpr std::string_view open_starup_last_time = "open_starup_last_time";
  static constexpr std::string_view open_starup_duration = "open_starup_duration";
  static constexpr std::string_view string_snailracing_floorindex = "string_snailracing_floorindex";
  static constexpr std::string_view string_snailracing_floorprogress = "string_snailracing_floorprogress";
  static constexpr std::string_view string_snailracing_ballooncount = "string_snailracing_ballooncount";
  static constexpr std::string_view string_snailracing_awardlist = "string_snailracing_awardlist";
  static constexpr std::string_view string_goldcoin_current_progress = "string_goldcoin_current_progress";
  static constexpr std::string_view string_goldcoin_last_complete_time = "string_goldcoin_last_complete_time";
  static constexpr std::string_view string_goldcoin_last_complete_day = "string_goldcoin_last_complete_day";

  // Daily rewards, wheels and video counters.
  static constexpr std::string_view string_seven_day_num = "string_seven_day_num";
  static constexpr std::string_view string_seven_day_isget = "string_seven_day_isget";
  static constexpr std::string_view string_seven_day_date = "string_seven_day_date";
  static constexpr std::string_view string_daily_rewards_first_shown = "string_daily_rewards_first_shown";
  static constexpr std::string_view string_lucky_spin_isget = "string_lucky_spin_isget";
  static constexpr std::string_view string_lucky_spin_date = "string_lucky_spin_date";
  static constexpr std::string_view string_luckyspin2_today = "string_luckyspin2_today";
  static constexpr std::string_view string_luckyspin2_jackpot_isget = "string_luckyspin2_jackpot_isget";
  static constexpr std::string_view string_luckyspin2_jackpot_month = "string_luckyspin2_jackpot_month";
  static constexpr std::string_view string_shop_video_times = "string_shop_video_times";
  static constexpr std::string_view string_video_level_day_date = "string_video_level_day_date";
  static constexpr std::string_view string_video_times_level = "string_video_times_level";
  static constexpr std::string_view string_video_times_festival = "string_video_times_festival";
  static constexpr std::string_view string_another_day_date = "string_another_day_date";
  static constexpr std::string_view another_day_began = "another_day_began";
  static constexpr std::string_view string_another_day_update = "string_another_day_update";

  // Lives, timers and the return from the background.
  static constexpr std::string_view exit_date_time = "string_exit_date_time";
  static constexpr std::string_view stringLife = "string_life";
  static constexpr std::string_view stringTimer = "string_timer";
  static constexpr std::string_view exit_date_timeAct = "string_exit_date_timeAct";
  static constexpr std::string_view stringLifeAct = "string_lifeAct";
  static constexpr std::string_view stringTimerAct = "string_timerAct";
  static constexpr std::string_view stringTimerInfinite = "string_timerInfinite";
  static constexpr std::string_view exit_date_timeInfinite = "string_exit_date_timeInfinite";
  static constexpr std::string_view stringBeginOneInfinite = "string_beginoneInfinite";
  static constexpr std::string_view exit_date_beginOneInfinite = "exit_date_beginOneInfinite";
  static constexpr std::string_view stringBeginTwoInfinite = "string_begintwoInfinite";
  static constexpr std::string_view exit_date_beginTwoInfinite = "exit_date_beginTwoInfinite";
  static constexpr std::string_view stringBeginThreeInfinite = "string_beginthreeInfinite";
  static constexpr std::string_view exit_date_beginThreeInfinite = "exit_date_beginThreeInfinite";
  static constexpr std::string_view offline_data_time = "offline_data_time";
  static constexpr std::string_view offline_times = "offline_times";
  static constexpr std::string_view string_OneLevelFailCur = "string_OneLevelFailCur";
  static constexpr std::string_view string_OneLevelFailId = "string_OneLevelFailId";

  // Shop and one-time gifts.
  static constexpr std::string_view string_buy_gift_id = "string_buy_gift_id";
  static constexpr std::string_view string_isbuy_limited_time_gift = "string_isbuy_limited_time_gift";
  static constexpr std::string_view string_start_limited_time_gift = "string_start_limited_time_gift";
  static constexpr std::string_view string_limited_time_gift_cooldown_until =
      "string_limited_time_gift_cooldown_until";
  static constexpr std::string_view string_isbuy_thanks_giving_gift = "string_isbuy_thanks_giving_gift";
  static constexpr std::string_view string_isbuy_world_cup_gift = "string_isbuy_world_cup_gift";
  static constexpr std::string_view string_isbuy_version_gift = "string_isbuy_version_gift";
  static constexpr std::string_view string_isbuy_version_gift2 = "string_isbuy_version_gift2";

  // Advertising revenue.
  static constexpr std::string_view string_ad_revenue_total = "string_ad_revenue_total_001";
  static constexpr std::string_view string_ad_revenue_grand_total = "string_ad_revenue_grand_total_001";

  // The player's profile and opinion.
  static constexpr std::string_view string_name_ingame = "string_name_ingame";
  static constexpr std::string_view string_head_id = "string_head_id";
  static constexpr std::string_view string_head_side_id = "string_head_side_id";
  static constexpr std::string_view privocy_policy = "privocy_policy";
  static constexpr std::string_view is_pingfen_ok = "is_pingfen_ok";
  static constexpr std::string_view hate_game = "hate_game_1";

  // Device and developer settings.
  static constexpr std::string_view string_frameratemode = "string_frameratemode";
  static constexpr std::string_view string_powersavingmode = "string_powersavingmode";
  static constexpr std::string_view string_frame_custom = "string_frame_custom";
  static constexpr std::string_view string_selfrunlevel = "string_selfrunlevel";
  static constexpr std::string_view string_drop_continuity = "string_drop_continuity";
  static constexpr std::string_view string_use_custom_time = "string_use_custom_time";
  static constexpr std::string_view string_custom_time_offset = "string_custom_time_offset";
  static constexpr std::string_view string_leveltool = "string_leveltool";

  // Remote values of the last run.
  static constexpr std::string_view string_game_parameters = "string_game_parameters";
  static constexpr std::string_view string_s5_version_code = "string_s5_version_code";
  static constexpr std::string_view string_star3_gift = "string_star3_gift";
  static constexpr std::string_view string_ads_ivideo = "string_ads_ivideo";
  static constexpr std::string_view string_ads_appopen = "s5_ads_appopen";
  static constexpr std::string_view string_ads_appopentime = "string_ads_appopentime";
  static constexpr std::string_view string_s5_level_girl = "string_s5_level_girl";
  static constexpr std::string_view string_s5_level_playad = "string_s5_level_playad";
  static constexpr std::string_view string_s5_season_buyshow = "string_s5_season_buyshow";
  static constexpr std::string_view string_s5_ab_level = "string_s5_ab_level";
  static constexpr std::string_view string_s5_ab_gpshow = "string_s5_ab_gpshow";
  static constexpr std::string_view string_s5_ab_banner_quest = "string_s5_ab_banner_quest";
  static constexpr std::string_view string_s5_ab_dragon = "string_s5_ab_dragon";
  static constexpr std::string_view string_s5_ab_powerup_trigger = "string_s5_ab_powerup_trigger";
  static constexpr std::string_view string_s5_ab_GiftThird = "string_s5_ab_GiftThird";
  static constexpr std::string_view string_s5_ab_season = "string_s5_ab_season";
  static constexpr std::string_view string_s5_ab_maxlife = "string_s5_ab_maxlife";
  static constexpr std::string_view string_s5_ab_luckyspin = "string_s5_ab_luckyspin";
  static constexpr std::string_view string_s5_ab_luckyspinnew = "string_s5_ab_luckyspinnew";
  static constexpr std::string_view string_s5_ab_autoshow = "string_s5_ab_autoshow";
  static constexpr std::string_view string_s5_ab_winbuff_webcheck = "string_s5_ab_winbuff_webcheck";
  static constexpr std::string_view string_s5_ab_level_bg = "string_s5_ab_level_bg";
  static constexpr std::string_view string_s5_ab_luckyspin2 = "string_s5_ab_luckyspin2";
  static constexpr std::string_view string_s5_ab_level_adgift = "string_s5_ab_level_adgift";
  static constexpr std::string_view string_s5_ab_insert_buyremove = "string_s5_ab_insert_buyremove";
  static constexpr std::string_view string_s5_ab_insert_frequency = "string_s5_ab_insert_frequency";
  static constexpr std::string_view string_s5_ab_freegift_justgold = "string_s5_ab_freegift_justgold";
  static constexpr std::string_view string_s5_ab_open_banner = "string_s5_ab_open_banner";
  static constexpr std::string_view string_s5_ab_ads_endless = "string_s5_ab_ads_endless";
  static constexpr std::string_view string_s5_ab_goldcoin_level = "string_s5_ab_goldcoin_level";
  static constexpr std::string_view string_s5_ab_open_fishing2 = "string_s5_ab_open_fishing2";
  static constexpr std::string_view string_s5_ab_stargift_double = "string_s5_ab_stargift_double";
  static constexpr std::string_view string_s5_ab_double_coin = "string_s5_ab_double_coin";
  static constexpr std::string_view string_s5_ab_insert_video = "string_s5_ab_insert_video";
  static constexpr std::string_view string_s5_ab_insert_video_pro = "string_s5_ab_insert_video_pro";
  static constexpr std::string_view string_s5_ab_luckyspin_nofree = "string_s5_ab_luckyspin_nofree";
  static constexpr std::string_view string_s5_ab_winbuff_ten = "string_s5_ab_winbuff_ten";
  static constexpr std::string_view string_s5_ab_open_volcano = "string_s5_ab_open_volcano";
};
