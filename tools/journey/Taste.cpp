#include "journey/Taste.h"

#include <algorithm>

#include "journey/Diary.h"
#include "journey/Sight.h"
#include "map/road/MapScene.h"
#include "map/road/Pass.h"
#include "map/road/UILevel.h"
#include "play/GameManager.h"
#include "state/save/GameData.h"

namespace {

constexpr float kLeadsOn = 10, kLeadsBack = 2, kSeldom = 0.03f;

// The first whose text the target's name ends with.
constexpr std::pair<std::string_view, float> kRules[] = {
    {"/QuitBtn", 0.5f},       {"/SkipBtn", 0.5f},        {"/Pause", kSeldom},     {"/Shield", 0.001f},
    {"/ServiceClose", 0.5f},  {"/ServiceNo", kLeadsOn},  {"/VideoPlayBtn", 1},    {"PlayBtn", kLeadsOn},
    {"NextBtn", kLeadsOn},    {"/AgainBtn", kLeadsOn},   {"/GetBtn", kLeadsOn},   {"/OkBtn", kLeadsOn},
    {"/QuickEnd", kLeadsOn},  {"Map/Person", kLeadsOn},  {"/StayBtn", kLeadsOn},  {"/GiveUpBtn", kLeadsOn},
    {"CloseBtn", kLeadsBack}, {"Map/FrontMapBtn", 0.1f}, {"/FoundTargetBtn", 30},
};

float OfNode(const UILevel& node) {
  if (node.level == GameData::instance()->openedLevel) return kLeadsOn;
  return kSeldom;
}

// The first purchase ends the adverts, so a newcomer makes none.
float OfAgreeing(const Mood& mood, const Diary& diary) {
  constexpr int kNewcomer = 45;
  if (IsStuckAtLevel(diary)) return 3 * kLeadsOn;
  return mood.generous && diary.won > kNewcomer ? kLeadsOn : 0;
}

}  // namespace

bool IsStuckAtLevel(const Diary& diary) {
  constexpr int kPatience = 3;
  return diary.tries > kPatience;
}

float Appeal(const Target& target, const Mood& mood, const Diary& diary) {
  const std::string name = target.Name();
  if (name.find("/Language ") != name.npos) return 0;  // the plan has chosen it
  if (const Ref<UILevel> node = target.object->Get<UILevel>()) return OfNode(*node);
  if (name.ends_with("/ServiceYes")) return OfAgreeing(mood, diary);
  if (name.ends_with("/Button_Continue")) return mood.careless ? 0.5f : IsStuckAtLevel(diary) ? 100 : 4;
  if (name.ends_with("/QuitBtn") && mood.careless && GameManager::current) return kLeadsOn;
  if (name == "Map/NextMapBtn") {
    const GameData& player = *GameData::instance();
    return player.ChooseMap < MapScene::ChapterOf(player.openedLevel) ? 3 * kLeadsOn : kSeldom;
  }
  for (const auto& [ending, appeal] : kRules) {
    if (name.ends_with(ending)) return appeal;
  }
  if (mood.impatient && Pass::IsUnderWay()) return kLeadsOn;
  constexpr float kNovelty = 12;
  const auto known = static_cast<float>(diary.CountOf("tap", name));
  return mood.curiosity * ((target.window ? 1 : 0.3f) + kNovelty / ((1 + known) * (1 + known)));
}
