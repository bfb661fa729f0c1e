#include <fmt/format.h>
#include <fmt/ranges.h>

#include <algorithm>
#include <numeric>

#include "core/tables/JsonLoader.h"
#include "core/windows/PopupOpener.h"
#include "engine/World.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/files/Store.h"
#include "map/hard/HardLevel.h"
#include "map/hard/HardLevelBtnGhostControl.h"
#include "map/hard/HardLevelControl.h"
#include "map/road/MapScene.h"
#include "shop/rewards/GiftControl.h"
#include "state/cloud/CloudMarks.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"
#include "state/save/SavedFields.h"
#include "state/save/ScoreManager.h"

// --- Results ---

int GameData::GetLevelScore(int level) const { return ScoreManager::instance()->GetBestScore(level); }

// A passed level without a star can only have lost its result.
int GameData::GetLevelStar(int level) {
  const int stars = ScoreManager::instance()->GetLevelStars(level);
  if (stars != 0 || level >= openedLevel) return stars;
  SaveLevelStatistics(level, 10000, 1, false);
  return 1;
}

int GameData::LevelsWon() { return GetLevelStar(openedLevel) > 0 ? openedLevel : openedLevel - 1; }

std::array<int, 3> GameData::SaveLevelStatistics(int level, int score, int stars, bool firstPass) {
  ScoreManager& results = *ScoreManager::instance();
  const auto [entry, isNew] = levelStatistics.try_emplace(
      level, LevelStatistics{level, results.GetBestScore(level), results.GetLevelStars(level)});
  LevelStatistics& best = entry->second;
  std::array<int, 3> change = {score > best.level_score, best.level_star, stars};
  if (isNew) change = stars == 3 && !firstPass ? std::array{1, 1, 3} : std::array{0, 0, 0};
  best.level_score = std::max(best.level_score, score);
  best.level_star = std::max(best.level_star, stars);
  results.KeepBest(level, best.level_score, best.level_star);
  return change;
}

// --- Stars ---

void GameData::UpdateStarAllNumber() {
  if (StarAllNumber != 0) return;
  StarHardlevelNumber = 0;
  for (const int id : GetHardLevelShowId()) {
    const auto& stars = HardLevelDict.at(static_cast<std::size_t>(id))->star;
    StarHardlevelNumber += std::accumulate(stars.begin(), stars.end(), 0);
  }
  StarAllNumber = StarHardlevelNumber;
  for (int level = 1; level <= openedLevel; ++level) StarAllNumber += GetLevelStar(level);
}

const std::vector<StarListData>& GameData::SetStarMoreList(StarListData entry) {
  StarList.push_back(entry);
  return StarList;
}

namespace {

const Row* StarAwardWithId(int id) {
  const std::vector<Row>& rows = JsonLoader::instance()->StarAwardList;
  const auto found = std::ranges::find_if(rows, [id](const Row& row) { return row[0].Int() == id; });
  return found == rows.end() ? nullptr : &*found;
}

}  // namespace

const Row* GameData::GetStarAward() const { return StarAwardWithId(startAwardId + 1); }
const Row* GameData::GetStarAwardUp() const { return StarAwardWithId(startAwardId); }

int GameData::GetStarAwardNum(int held, int from) const {
  const auto between = [&](const Row& row) { return row[1].Int() >= from && row[1].Int() <= held; };
  return static_cast<int>(std::ranges::count_if(JsonLoader::instance()->StarAwardList, between));
}

// --- Hard levels ---

namespace {

// "3#2:1:0#0": a chapter's id, the stars of its levels, and whether its chest is taken.
bool TakeHardLevelResult(const std::vector<std::shared_ptr<HardLevel>>& chapters, const std::string& entry) {
  const std::vector<std::string> parts = engine::Split(entry, '#');
  const int id = engine::ToInt(parts[0]);
  const bool known = parts.size() >= 3 && id >= 1 && id < static_cast<int>(chapters.size());
  return known && chapters[static_cast<std::size_t>(id)] &&
         chapters[static_cast<std::size_t>(id)]->SetServerData(parts[1], parts[2]);
}

}  // namespace

void GameData::UpdateHardLevelData(std::string_view, bool notSet) {
  if (!notSet && MayWriteSave()) engine::store().SetText(Configure::hardlevel_data, hardLevelData);
  const std::map<int, Row>& table = JsonLoader::instance()->HardLevelDict;
  HardLevelDict.assign(table.size() + 1, nullptr);
  for (const auto& [id, row] : table) {
    auto chapter = std::make_shared<HardLevel>();
    chapter->SetLocalData(id, row[1].Int(), row[2].Text(), row[3].Text(), row[4].Text(), row[5].Text(),
                          row[6].Int());
    if (id >= 1 && id <= static_cast<int>(table.size()) && chapter->HasThreeLevels()) {
      HardLevelDict[static_cast<std::size_t>(id)] = std::move(chapter);
    } else {
      engine::Log::Warning("The table's hard chapter {} is left out: its id or its levels are wrong", id);
    }
  }
  for (const std::string& entry : engine::Split(hardLevelData, '&')) {
    if (entry.empty() || TakeHardLevelResult(HardLevelDict, entry)) continue;
    engine::Log::Warning("The save has a result that fits no hard level: \"{}\"", entry);
  }

  bool claimed = false;
  for (const auto& chapter : HardLevelDict) {
    if (!chapter || chapter->isGet != 0 || std::ranges::count(chapter->star, 0) > 0) continue;
    chapter->isGet = 1;
    claimed = true;
  }
  const CloudMarks::ByItself quiet;
  if (claimed) SaveHardLevelData(true);
}

void GameData::UpdateHardLevelData(int id, int starIndex, int stars) {
  HardLevelDict.at(static_cast<std::size_t>(id))->star.at(static_cast<std::size_t>(starIndex)) = stars;
  SaveHardLevelData(true);
}

void GameData::SaveHardLevelData(bool toCloud) {
  std::string text;
  for (const int id : GetHardLevelShowId()) {
    const HardLevel& chapter = *HardLevelDict.at(static_cast<std::size_t>(id));
    if (chapter.star[0] < 1) continue;
    text +=
        fmt::format("{}{}#{}#{}", text.empty() ? "" : "&", id, fmt::join(chapter.star, ":"), chapter.isGet);
  }
  if (toCloud) return Save(&GameData::hardLevelData, text);
  hardLevelData = text;
  if (MayWriteSave()) engine::store().SetText(Configure::hardlevel_data, text);
}

const std::vector<int>& GameData::GetHardLevelShowId() {
  hardLevelShowId.clear();
  for (const auto& chapter : HardLevelDict) {
    if (chapter) hardLevelShowId.push_back(chapter->id);
  }
  return hardLevelShowId;
}

std::string GameData::GetHardLevelPro() {
  int opened = 0;
  int claimed = 0;
  for (const auto& chapter : HardLevelDict) {
    if (!chapter || chapter->openlevel > openedLevel) continue;
    ++opened;
    if (chapter->isGet != 0) ++claimed;
  }
  HardLevelPassed = opened == claimed;
  return fmt::format("{}/{}", claimed, opened == 0 ? 0 : GetHardLevelShowId().size());
}

// The level's end has granted the reward already; the window only shows it.
void GameData::UpdateHardLevelIsGet(int id) {
  const std::shared_ptr<HardLevel> chapter = HardLevelDict.at(static_cast<std::size_t>(id));
  chapter->isGet = 1;
  SaveHardLevelData(true);
  if (const Ref<MapScene> map = MapScene::instance) {
    if (const auto button = map->HardLevelBtn->Get<HardLevelBtnGhostControl>()) button->Init(chapter);
    if (const auto page = map->HardLevelWin->Get<HardLevelControl>()) page->Init(chapter, false);
  }

  const Ref<SceneObject> window = OpenWindow(Configure::Gift(), "CanvasH");
  if (!window) return;
  const Ref<GiftControl> gift = window->Get<GiftControl>();
  gift->UpdateHardLevelPic(chapter->boxType);
  const Goods paid = std::exchange(chapter->paid, {});
  gift->Show(paid.empty() ? Rewards::Read(chapter->award) : paid,
             {.outPutType = EnumAll::OutputType::pirateGift});
  gift->PlayAni("Gift_chest_A");
}

// --- Neither the game nor a tool calls these ---

int GameData::GetLevelScorePrefs(int level) {
  return engine::store().GetInt(engine::Format("level{0}-score", level));
}
