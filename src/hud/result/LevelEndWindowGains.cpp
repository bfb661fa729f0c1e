#include <algorithm>
#include <array>

#include "board/Level.h"
#include "board/LevelFactory.h"
#include "core/util/TimeStamp.h"
#include "engine/World.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/files/Store.h"
#include "events/volcano/VolcanoData.h"
#include "hud/bar/HeaderScore.h"
#include "hud/result/LevelEndWindow.h"
#include "map/hard/HardLevel.h"
#include "map/rewards/LevelGifts.h"
#include "map/road/MapScene.h"
#include "play/GameManager.h"
#include "shop/rewards/Rewards.h"
#include "state/ChosenLevel.h"
#include "state/config/Configure.h"
#include "state/reports/UserData.h"
#include "state/save/GameData.h"
#include "state/save/RewardString.h"

using engine::store;
using EnumAll::ITEM_ID;
using EnumAll::OutputType;

namespace {

constexpr int kPiggyBankId = 34;  // as the log server knows it

void CountTowardsAdvert(int opened, float points) {
  GameData& player = *GameData::instance();
  if (opened >= player.AdOpenLevelIVedio) player.AdScore += points;
}

void StartLimitedTimeGift() {
  TimeStamp(Configure::string_start_limited_time_gift).SetNow();
  GameData::instance()->IsAutoShowedLTGift = false;
}

void GrowWinStreak() {
  GameData& player = *GameData::instance();
  if (!player.IsWinbuffCanAdd() || !player.IsActivityOpen("winbuff") || player.IsWinBuffNowifi()) return;
  player.SaveWinbuffCoin(player.winbuffCoin + 1);
  player.winbuffAdd = true;
}

bool PassVolcanoStage() {
  constexpr int kVolcano = 2002;
  VolcanoData& volcano = *VolcanoData::Instance();
  if (!volcano.IsRacing() || Configure::instance()->s5_ab_open_volcano != 1 ||
      !GameData::instance()->ActivityIsOpen(kVolcano))
    return false;
  volcano.SetISPlayEnd(true);
  volcano.SetPassLevel();
  return true;
}

std::shared_ptr<HardLevel> Chapter() {
  const GameData& player = *GameData::instance();
  if (KindOfLevel() != LevelKind::Hard || !player.CurHardLevelInfo) return nullptr;
  return player.HardLevelDict.at(static_cast<std::size_t>(player.CurHardLevelInfo->id));
}

// `first`: 0 won before, 2 won for the first time, 3 at the first attempt.
void ReportWin(int stars, int score, int first) {
  GameManager& game = *GameManager::current;
  game.UserLevelEnd->SetUserEndData("Win", std::to_string(game.UseStepNum), std::to_string(stars),
                                    std::to_string(score), std::array{0, 0, 0}, game.UseItemNum, first);
  GameData::instance()->SendUserEndDataToWeb(*game.UserLevelEnd);
  GameData::instance()->CheckIsWinBuffBossLevel(true);
}

}  // namespace

int LevelEndWindow::CheckStarAddBuff(int stars) {
  Configure& settings = *Configure::instance();
  if (stars > 2 || !settings.IsStarAddBuff) return stars;
  settings.IsStarAddBuff = false;
  return stars + 1;
}

// All of it is written at the end of this frame, so the save knows the whole win or nothing of it.
LevelEndWindow::Win LevelEndWindow::TakeWin() {
  GameData& player = *GameData::instance();
  Configure& settings = *Configure::instance();
  const int opened = player.openedLevel;
  const auto [score, stars] = HeaderScore::Final();
  Win win{.level = LevelFactory::CurrentLevel, .score = score, .stars = CheckStarAddBuff(stars)};
  player.UpdateStarAllNumber();  // before this win adds to it
  settings.OneLevelFailCur = 0;
  player.LevelEvent(9);
  if (win.level == opened) LevelFactory::UnlockLevelEffect = win.level;

  if (KindOfLevel() == LevelKind::Hard) {
    PassHardLevel(win);
  } else {
    win.oldStars = player.GetLevelStar(win.level);
    if (win.level != opened) {
      PassAgain(win);
    } else if (opened < settings.maxLevel) {
      PassFirstTime(win);
    } else if (player.GetLevelScore(opened) == 0) {
      player.updateDropItemNum(win.level, 1, GameManager::current->level->DifficultyLevelGrade, false);
      player.AddFestivalCollectByLevel();
    }
  }

  settings.curPassLevel = settings.lastPassLevelForMapVfx = win.level;
  store().SetInt(Configure::string_cur_pass_level, win.level);
  SaveResult(win);
  OpenChapterChest(win);
  OpenBossChest();
  store().Flush();
  return win;
}

void LevelEndWindow::EarnStarCoins(int coins) {
  GameData& player = *GameData::instance();
  GetGoldNum = player.LevelEndGetGold = player.LevelPassGoldNum = coins;
  player.EarnPlayerCoin(coins);
  _starCoins = Incoming(ITEM_ID::Gold, coins);
  _toArrive = coins;
}

void LevelEndWindow::PassAgain(const Win& win) {
  GameData& player = *GameData::instance();
  if (win.stars == 3 && win.oldStars != 3) {
    UpdateNextBtnByAB(3);
    EarnStarCoins(StarCoins(3));
    player.SendOutput(OutputType::level, ITEM_ID::Gold, 50, win.level);
  }
  store().SetInt(Configure::string_cur_pass_move_person, 0);
  CountTowardsAdvert(player.openedLevel, player.OldPass);
}

void LevelEndWindow::PassFirstTime(Win& win) {
  GameData& player = *GameData::instance();
  Configure& settings = *Configure::instance();
  win.firstPass = true;
  const int chapter =
      MapScene::ChapterOf(win.level);  // there the figure goes on, whatever land was looked at
  if (std::exchange(player.ChooseMap, chapter) != chapter) settings.ClearMapPersonPosCache();
  if (win.level <= NotReturnMapLevel) settings.OldPos = {592, 589.5f, 0};
  player.LevelUpEvent();
  if (win.level <= settings.LevelUpSend) player.JustEvent("level_up_" + std::to_string(win.level));

  const int opened = win.level + 1;
  settings.level = opened;
  player.SaveOpendedLevel(opened);
  player.ReturnSeason();  // its points are counted below
  if (opened >= 122) player.SeasonTimeOver = false;
  store().SetInt(Configure::string_cur_pass_move_person, 1);
  CountTowardsAdvert(opened, player.FirstPass);
  player.AddFestivalCollectByLevel();
  if (win.level == 1) {
    player.SaveFirstLoading(1);
    player.CloudFirstLogin();
  }
  if (win.level == settings.SuperValueOpenLevel && player.IsBuyLimitedTimeGift == 0) StartLimitedTimeGift();

  LevelGifts::Give(opened);
  UpdateNextBtnByAB(win.stars);
  EarnStarCoins(win.stars == 3 ? StarCoins(3) : 0);
  player.SendOutput(OutputType::level, ITEM_ID::Gold, 50, win.level);
  player.updateDropItemNum(win.level, 1, GameManager::current->level->DifficultyLevelGrade, false);
  if (win.level <= 199 && player.collect01 < win.level) {
    player.collect01 = win.level;
    store().SetInt(Configure::collect01, win.level);
  }
  FillPiggyBank(win);
  GrowWinStreak();
  win.volcano = PassVolcanoStage();
}

void LevelEndWindow::FillPiggyBank(Win& win) {
  GameData& player = *GameData::instance();
  const Configure& settings = *Configure::instance();
  if (!player.IsActivityOpen("pig")) return;
  const int full = settings.golden_pig_coin_list[2];
  const int coins = settings.golden_pig_coin_num[player.IsHardLevelType() ? 1 : 0] * win.stars;
  win.piggyCoins = std::clamp(full - player.goldenPigCoin, 0, coins);
  player.SaveGoldenPigCoin(std::min(player.goldenPigCoin + win.piggyCoins, full));
  if (win.piggyCoins > 0) player.SendOutput(OutputType::level, kPiggyBankId, win.piggyCoins, win.level);
}

// Better stars pay what they bring more than the old ones.
void LevelEndWindow::PassHardLevel(Win& win) {
  GameData& player = *GameData::instance();
  const std::shared_ptr<HardLevel> chapter = Chapter();
  if (!chapter) return engine::Log::Error("The hard level {} belongs to no chapter", player.HardLevelId);
  const std::size_t place = chapter->PlaceOf(player.HardLevelId);
  win.oldStars = chapter->star.at(place);
  win.firstPass = win.oldStars == 0;
  if (win.firstPass) {
    player.IsGoToHardLevel = 3;
    CountTowardsAdvert(player.openedLevel + 1, player.FirstPass);
    player.updateDropItemNum(win.level, 1, 2, false);
    player.AddFestivalCollectByLevel();
  } else {
    player.IsGoToHardLevel = 2;
    CountTowardsAdvert(player.openedLevel, player.OldPass);
  }
  if (win.stars <= win.oldStars) return;
  EarnStarCoins(StarCoins(win.stars) - StarCoins(win.oldStars));
  player.UpdateHardLevelData(chapter->id, static_cast<int>(place), win.stars);
}

void LevelEndWindow::SaveResult(Win& win) {
  constexpr int kLevelsWon = 9, kHardLevelsWon = 14;  // tasks
  GameData& player = *GameData::instance();
  const bool isHard = KindOfLevel() == LevelKind::Hard;
  if (isHard) {
    player.AddTasksNumList(kHardLevelsWon, 1);
    player.DropId = 0;
  } else {
    win.newRecord = win.firstPass || win.score > player.GetLevelScore(win.level);
    player.SaveLevelStatistics(win.level, win.score, win.stars, win.firstPass);
    player.SaveGameDataToCloud(Configure::game_info, player.GameInfoDataString());
    player.AddTasksNumList(kLevelsWon, 1);
  }

  const int more = std::max(0, win.stars - win.oldStars);
  player.PassLevelAddStarNum = player.PassLevelAddStarNum2 = more;
  player.StarAllNumber += more;
  if (isHard) player.StarHardlevelNumber += more;
  const bool firstAttempt = Configure::instance()->level_is_first_int;
  ReportWin(win.stars, win.score, !win.firstPass ? 0 : firstAttempt ? 3 : 2);
}

// Its third level opens the chest of a chapter.
void LevelEndWindow::OpenChapterChest(const Win& win) {
  GameData& player = *GameData::instance();
  const std::shared_ptr<HardLevel> chapter = Chapter();
  if (!chapter || player.IsGoToHardLevel != 3 || chapter->star[2] < 1 || chapter->isGet != 0) return;
  chapter->isGet = 1;
  chapter->paid = Rewards::Grant(chapter->award, OutputType::pirateLevel, win.level);
  player.SaveHardLevelData(true);
}

void LevelEndWindow::OpenBossChest() {
  GameData& player = *GameData::instance();
  if (KindOfLevel() != LevelKind::Boss) return;
  EvilTips->SetActive(true);
  for (const auto& [item, count] : RewardString::Read(player.WinBossAward)) {
    player.ItemsUpdate(item, OutputType::level, count, 0, 0, true);
    if (item != ITEM_ID::Gold) continue;
    _loot.Join(Incoming(item, count));
    _toArrive += count;
  }
}
