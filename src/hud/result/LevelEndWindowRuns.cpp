#include <fmt/format.h>

#include "board/Level.h"
#include "board/LevelFactory.h"
#include "core/windows/Popup.h"
#include "core/windows/PopupOpener.h"
#include "engine/World.h"
#include "engine/files/DataFolder.h"
#include "hud/result/LevelEndWindow.h"
#include "map/developer/AutoRun.h"
#include "play/GameManager.h"
#include "state/ChosenLevel.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

// For developers: levels play themselves one after the other, and their results are written down.

namespace {

constexpr std::string_view kRunLog = "levelLoop.txt";
constexpr std::string_view kOwnLog = "levelLoopSelf.txt";

const Level& Played() { return *GameManager::current->level; }

// What was still to collect.
std::string Left() {
  const Level& level = Played();
  return fmt::format("1:{}\t2:{}\t3:{}\t4:{}", level.ObstacleNum, level.ObstacleNum2, level.ObstacleNum3,
                     level.ObstacleNum4);
}

void Save_Level_Text(std::string_view line) { engine::dataFolder().AppendLine(kRunLog, line); }

void Save_Level_Text2(std::string_view line) {
  engine::DataFolder& folder = engine::dataFolder();
  if (!folder.Exists(kOwnLog)) {
    folder.AppendLine(kOwnLog, "关卡序号\t关卡步数\t剩余步数\t获得分数\t获得星级\t重玩次数(0)");
  }
  folder.AppendLine(kOwnLog, line);
}

}  // namespace

void LevelEndWindow::LogWin(const Win& win) {
  const Configure& settings = *Configure::instance();
  if (!settings.selfrunlevel) return;
  Save_Level_Text2(fmt::format("{}  :   {}  :   {}  :   {}  :   {}  :   {}  :   {}", win.level,
                               Played().MaxMoves, Played().MovesLeft, win.stars, win.score,
                               settings.LevelFailCur, settings.BuyMoveTimesCur));
}

// A test run writes down only levels that took more than one attempt.
void LevelEndWindow::LogRunWin(const Win& win) {
  Configure& settings = *Configure::instance();
  if (win.level == settings.LevelStart) {
    Save_Level_Text("关卡序号\t关卡步数\t剩余步数\t获得分数\t获得星级    购买步数");
  }
  if (settings.AutoRunLevel || settings.LevelFailCur >= 1) {
    Save_Level_Text(fmt::format("{}  :   {}  :   {}  :   {}  :   {}  :   {}", win.level, Played().MaxMoves,
                                Played().MovesLeft, win.score, win.stars, settings.BuyMoveTimesCur));
  }
  settings.LevelFailCur = 0;
}

bool LevelEndWindow::GoOnRunning() {
  Configure& settings = *Configure::instance();
  const int next = AutoRun::FirstPlayable(LevelFactory::CurrentLevel + 1, settings.LevelEnd);
  ChooseLevel({.number = next});
  if (next <= settings.LevelEnd) return true;
  if (++settings.LevelLoopCur >= settings.LevelLoop) {
    AutoRun::End();
    ChooseLevel({});
    return false;
  }
  ChooseLevel({.number = settings.LevelStart});
  return true;
}

Steps LevelEndWindow::FailRunning() {
  Configure& settings = *Configure::instance();
  const int level = LevelFactory::CurrentLevel;
  if (settings.selfrunlevel) Save_Level_Text2(fmt::format("{}\t-1\t-1\t-1\t-1\t-1\t{}", level, Left()));
  co_await Seconds(0.5);
  if (!AutoRun::PlaysItself()) co_return;
  if (++settings.LevelFailCur < settings.LevelFail) {
    Get<Popup>()->Close();
    OpenWindow(Configure::ObjectivesNew());
    co_return;
  }

  GameData& player = *GameData::instance();
  player.SaveOpendedLevel(player.openedLevel + 1);
  if (level == settings.LevelStart) {
    Save_Level_Text(fmt::format("关卡序号\t关卡步数\t剩余步数\t获得分数\t获得星级\t重玩次数({})  购买步数",
                                settings.LevelLoop));
  }
  Save_Level_Text(fmt::format("{}\t{}\t-1\t-1\t-1\t-1\t{}", level, Played().MaxMoves, Left()));
  settings.LevelFailCur = 0;
  LevelEndWindowClickMap();
}
