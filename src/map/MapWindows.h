#pragma once

#include <initializer_list>
#include <string_view>

#include "engine/Engine.h"

// The map waits for its windows by their names: one that never closes stops whatever comes after it.
namespace MapWindows {

// Templates that only the map opens.
inline constexpr std::string_view kObjectives = "UI/LevelMap/LevelStart/ObjectivesNew";
inline constexpr std::string_view kSystem = "UI/LevelMap/Setting/System";
inline constexpr std::string_view kFreeGift = "UI/LevelMap/AwardAd/FreeGift";
inline constexpr std::string_view kFuli3 = "UI/LevelMap/AwardAd/Fuli3";
inline constexpr std::string_view kLuckySpin = "UI/LevelMap/AwardAd/LuckySpinPopup";
inline constexpr std::string_view kLuckySpinNew = "UI/LevelMap/AwardAd/LuckySpinPopupNew";
inline constexpr std::string_view kDailyRewards = "UI/LevelMap/AwardDaily/DailyRewardsPopup";
inline constexpr std::string_view kCollect = "UI/LevelMap/AwardDaily/CollectPopup";
inline constexpr std::string_view kStarAward_1 = "UI/LevelMap/AwardStar/StarAward_1";
inline constexpr std::string_view kGoldCoinTip = "UI/Play/LevelEndWindow/GoldCoinTip";
inline constexpr std::string_view kGoldCoinEndTip = "UI/Play/LevelEndWindow/GoldCoinEndTip";

bool AnyOpen(std::initializer_list<std::string_view> names);
bool RewardInTheWay();  // or soon; not one that is taken: its last coins land while the map lies open
bool IsShown(const Ref<SceneObject>& object);
bool NoneOpen();  // the player looks at the map itself
bool MayCome();   // what opens by itself: over no window, behind no curtain and under no hand

// For steps; none waits for what isn't there.
engine::Wait Gone(Ref<SceneObject> window);
engine::Wait AllClosed();  // comes before every window that opens by itself

}  // namespace MapWindows
