#include "state/events/GameDataAlbum.h"

#include <algorithm>

#include "core/tables/JsonLoader.h"
#include "engine/World.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/files/Store.h"
#include "shop/rewards/RewardPopups.h"
#include "state/cloud/AlbumCopy.h"
#include "state/cloud/MergedCopy.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"
#include "state/save/SavedFields.h"

namespace {

std::string CardKey(int set, int position) {
  return "puz_" + std::to_string(set) + "_" + std::to_string(position);
}

}  // namespace

// --- Its copy in the cloud ---

std::string AlbumCopy::Text() {
  const auto& album = GameData::current->puzzleCollectDict;
  const auto hasCard = [](const auto& entry) { return std::ranges::count(entry.second.puz, 1) > 0; };
  if (std::ranges::none_of(album, hasCard)) return {};
  engine::Json sets = engine::Json::Object();
  for (const auto& [name, set] : album) {
    engine::Json& entry = sets.Edit(name);
    for (int i = 0; i <= set.cardType; ++i) entry.Set(CardKey(set.id, i), set.puz[i]);
    entry.Set("id", set.id).Set("openLev", set.openLev).Set("showId", set.showId);
    entry.Set("cardType", set.cardType).Set("cardLev", set.cardLev).Set("award", set.award);
  }
  return sets.Write();
}

// The cards stand in the store one by one. One that the player has is never taken away.
void AlbumCopy::Take(const engine::Json& save) {
  constexpr int kMostCards = 1000;
  const engine::Json& member = save[Configure::puzzle_collect];
  const engine::Json album = member.IsText() ? engine::Json::Parse(member.Text()) : member;
  for (const auto& [name, row] : JsonLoader::instance()->CollectDict) {
    const engine::Json& saved = album[name];
    if (saved.IsNull()) continue;
    const int cards = saved["cardType"].Int(-1);
    if (cards < 0 || cards > kMostCards) {
      engine::Log::Warning("The save has a set {} of {} cards", name, cards);
      continue;
    }
    GameDataAlbum::PuzzleSet& set = GameData::current->puzzleCollectDict[name];
    set.id = row[0].Int();
    set.cardType = std::max(set.cardType, cards);
    set.puz.clear();
    for (int card = 0; card <= set.cardType; ++card) {
      const std::string key = CardKey(set.id, card);
      set.puz.push_back(saved[key].Int() > 0 || engine::store().GetInt(key) > 0 ? 1 : 0);
      engine::store().SetInt(key, set.puz.back());
    }
  }
}

// --- The album ---

// A card travels as one number, 2000 + 10 * set + position.
void GameDataAlbum::InitPuzzleCollect() {
  if (std::exchange(IsInitPuzzleCollect, true)) return;
  for (const auto& [name, row] : JsonLoader::instance()->CollectDict) {
    PuzzleSet set{row[0].Int(), row[1].Int(), row[2].Int(), row[3].Int(), row[4].Int(), row[5].Text(), {}};
    if (set.id < 1 || set.id > 99 || set.cardType < 1 || set.cardType > 9) {
      engine::Log::Error("collectdb, \"{}\": sets are numbered 1 to 99 and have 1 to 9 cards", name);
      continue;
    }
    for (int i = 0; i <= set.cardType; ++i) set.puz.push_back(engine::store().GetInt(CardKey(set.id, i)));
    puzzleCollectDict[std::to_string(set.id)] = set;
  }
}

const GameDataAlbum::PuzzleSet* GameDataAlbum::GetPuzzleCollectDictById(int id) const {
  Configure::instance();  // builds the album
  const auto found = puzzleCollectDict.find(std::to_string(id));
  return found == puzzleCollectDict.end() ? nullptr : &found->second;
}

std::vector<int> GameDataAlbum::GetCollectOpenedIdList() const {
  std::vector<int> ids;
  for (const auto& [name, row] : JsonLoader::instance()->CollectDict) {
    const PuzzleSet* set = GetPuzzleCollectDictById(row[0].Int());
    if (set && set->openLev <= GameData::current->openedLevel) ids.push_back(set->id);
  }
  if (ids.empty() && GetPuzzleCollectDictById(1)) ids.push_back(1);
  return ids;
}

std::array<int, 3> GameDataAlbum::GetCollectRandomId() {
  const std::vector<int> ids = GetCollectOpenedIdList();
  if (ids.empty()) return {};
  engine::Random& dice = engine::random().rewards;
  const int id = ids[dice.Range(0, static_cast<int>(ids.size()))];
  return {id, dice.Range(1, GetPuzzleCollectDictById(id)->cardType + 1), 1};
}

int GameDataAlbum::GetPuzzleCollectByPos(int id, int pos) const {
  const PuzzleSet* set = GetPuzzleCollectDictById(id);
  return set && pos >= 0 && pos <= set->cardType ? set->puz[pos] : 0;
}

bool GameDataAlbum::GetPuzzleCollectAwardByPos(int id) const {
  const PuzzleSet* set = GetPuzzleCollectDictById(id);
  return !set || (set->puz[0] == 0 && std::ranges::count(set->puz, 1) == set->cardType);
}

bool GameDataAlbum::SetPuzzleCollectByPos(int id, int pos, int count) {
  const PuzzleSet* set = GetPuzzleCollectDictById(id);
  if (!set || pos < 0 || pos > set->cardType) return false;
  const bool isNew = std::exchange(puzzleCollectDict[std::to_string(id)].puz[pos], 1) == 0;
  const int repeats = isNew ? count - 1 : count;
  if (repeats > 0) PuzzleIntegralAdd(set->cardLev, repeats);
  engine::store().SetInt(CardKey(id, pos), 1);
  MergedCopy::Follow();
  if (pos != 0) GameData::current->PuzzleEvent(id);
  return isNew;
}

void GameDataAlbum::AddPuzzleCollectRandom(int addNum) {
  const Goods cards(static_cast<std::size_t>(std::max(0, addNum)), {EnumAll::ITEM_ID::puzzle_random, 1});
  RewardPopups::Show(Rewards::Grant(cards, EnumAll::OutputType::dailySign));
}

void GameDataAlbum::JustShowGift(std::string_view awardStr) { RewardPopups::Show(Rewards::Read(awardStr)); }

void GameDataAlbum::PuzzleIntegralAdd(int level, int num) {
  constexpr int kMost = 1'000'000;
  SavePuzzleIntegral(std::min(num, kMost) * (level == 2 ? 10 : level == 3 ? 25 : 5));
}

void GameDataAlbum::SavePuzzleIntegral(int num) {
  const int points = puzzleIntegral + num, cards = points / puzzleIntegralFull;
  Save(&GameData::puzzleIntegral, points % puzzleIntegralFull);
  if (cards < 1) return;
  SaveUniversalCard(cards);
  JustShowGift("18#" + std::to_string(cards));
}

void GameDataAlbum::SaveUniversalCard(int num) { Save(&GameData::universalCard, universalCard + num); }

// --- The festival ---

int GameDataAlbum::GetFestivalCollect() {
  if (festivalCollect < 0) SaveFestivalCollect(0);
  return festivalCollect;
}

void GameDataAlbum::SaveFestivalCollect(int number) { Save(&GameData::festivalCollect, number); }

bool GameDataAlbum::HaveFestivalAdsTimes() const {
  return Configure::instance()->FestivalAdsTimes < Configure::instance()->DropCollectInfo.AdsTimes;
}

bool GameDataAlbum::IsDropLevel(int star) const {
  return Configure::instance()->IsCollectActCommon && (star == 0 || GameData::current->PirateKingId > 0);
}

// --- Neither the game nor a tool calls these ---

const Row* GameDataAlbum::GetCollectInfo(std::string_view id) const {
  const NamedRows& sets = JsonLoader::instance()->CollectDict;
  const auto found = std::ranges::find(sets, id, &NamedRows::value_type::first);
  return found == sets.end() ? nullptr : &found->second;
}
