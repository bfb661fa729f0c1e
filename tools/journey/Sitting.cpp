#include "journey/Sitting.h"

#include <fmt/format.h>
#include <malloc.h>

#include <filesystem>

#include "app/Rooms.h"
#include "core/windows/Popup.h"
#include "engine/base/Json.h"
#include "engine/device/Device.h"
#include "engine/device/WallClock.h"
#include "engine/outside/LocalServices.h"
#include "engine/outside/Web.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Missing.h"
#include "engine/scene/Objects.h"
#include "engine/scene/Scenes.h"
#include "map/road/MapScene.h"
#include "services/PracticePanels.h"
#include "shop/lives/Lives.h"
#include "shop/rewards/RewardPopups.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

using engine::TimeSpan;

namespace {

constexpr int kNewcomer = 20;  // levels

Mood DrawMood(engine::Random& dice) {
  constexpr float kCuriosity[] = {0.1f, 0.3f, 1, 3};
  return {.careless = dice.Chance(0.12f),
          .generous = dice.Chance(0.2f),
          .impatient = dice.Chance(0.3f),
          .curiosity = kCuriosity[dice.Range(0, 4)]};
}

bool IsOutOfLives() {
  const Configure& settings = *Configure::instance();
  return MapScene::instance && settings.life == 0 && settings.timerInfinite <= 0;
}

}  // namespace

Sitting::Sitting(const Plan& plan, Diary& diary)
    : _plan(plan),
      _diary(diary),
      _firstFrame(diary.frames),
      _books(diary),
      _world({.seed = static_cast<std::uint64_t>(diary.dice.Range(1, 1 << 30)),
              .dataFolder = plan.dataFolder,
              .templates = AddWholeGame}),
      _progress(diary),
      _layers(diary),
      _photographer(diary, plan.pictures),
      _monkey(diary) {}

bool Sitting::IsAllDone(const Plan& plan, const Diary& diary) {
  return diary.won >= plan.to && diary.kills >= plan.kills && diary.randomFrames >= plan.randomFrames;
}

TimeSpan Sitting::TimeAway(Diary& diary) {
  engine::Random& dice = diary.dice;
  const int lot = dice.Range(0, 100);
  const int most = lot < 25 ? 20 : lot < 60 ? 6 * 60 : lot < 97 ? 30 * 60 : 12 * 24 * 60;  // minutes
  return TimeSpan::Seconds(dice.Range(5, 60 * most));
}

Sitting::End Sitting::Play() {
  Start();
  End end = PlayAWhile();
  while (end == End::Quit && !_world.Quitting() && !_progress.IsAtDeadEnd() && !IsAllDone(_plan, _diary) &&
         (_plan.oneSitting || _diary.dice.Chance(0.3f))) {
    _diary.Whisper("minimised");
    _world.Pause();
    engine::wallClock().Pass(TimeAway(_diary));
    _world.Resume();
    _progress.Excuse();
    end = PlayAWhile();
  }
  if (end == End::Quit) {
    _world.Quit();  // which takes a win that was still being shown
    Watch();
  }
  NoteMissing();
  _progress.CheckResults();
  _books.Close();
  return end;
}

void Sitting::Start() {
  ++_diary.sittings;
  _diary.Whisper("the game starts");
  const int zone = _plan.travels ? _diary.dice.Range(-11, 15) : 0;  // hours
  engine::wallClock().Fix(_diary.now, TimeSpan::Seconds(zone * 3600));
  engine::device().languages = {_plan.language};
  engine::services().local->orders.panels = MakePracticePanels();
  engine::web().AnswerWith([this, heard = 0](const engine::WebRequest& request) mutable {
    if (request.post) _books.Hear(engine::Json::Parse(request.form.at(0).second));
    // The game leaves out a record that is the same as the last.
    if (Configure::current) Configure::current->DeviceId = std::to_string(++heard);
    return engine::WebPage{.status = 200};
  });
  if (_diary.sittings == 1 && _plan.from > 1) {
    GameData::instance()->SaveFirstLoading(1);
    GameData::instance()->SaveOpendedLevel(_plan.from);
  }
  engine::scenes().Load("Start");
  _world.Run(0.05);
  _diary.now = engine::wallClock().Utc();
  if (_diary.won > kNewcomer && _diary.dice.Chance(0.1f)) LoseEverything();
  _books.Open();
  if (_diary.kills >= _plan.kills) return;
  _killFrame = _diary.dice.Range(1, 15000);
  _killAwaitsGoods = _diary.dice.Chance(0.5f);
}

// Who has neither coins nor lives meets windows that others never see. The books begin anew.
void Sitting::LoseEverything() {
  GameData& player = *GameData::instance();
  player.SpendPlayerCoin(player.playerCoin);
  while (!Lives::IsUnlimited() && Lives::PayForLevel()) Lives::LevelOver();
  _diary.booksAreOpen = false;
  _diary.Whisper("has neither coins nor lives");
}

// Some levels, or until the lives have run out; the end comes at any frame.
Sitting::End Sitting::PlayAWhile() {
  engine::Random& dice = _diary.dice;
  Player player(_diary, _photographer, _books.prices, DrawMood(dice));
  const int lastLevel = _progress.LevelsBegun() + dice.Range(2, 20);
  while (!_world.Quitting() && !_progress.IsAtDeadEnd() && !IsAllDone(_plan, _diary)) {
    if (_monkey.Act(_diary.randomFrames < _plan.randomFrames)) {
      _progress.Excuse();
      _books.prices.Excuse();
    } else {
      player.Act();
    }
    Watch();
    if (IsKillDue()) return End::Kill;
    if ((_progress.LevelsBegun() >= lastLevel || IsOutOfLives()) && dice.Chance(1.f / 3000)) break;
  }
  return End::Quit;
}

void Sitting::Watch() {
  _diary.frames = _firstFrame + engine::clock().Frame();
  _diary.now = engine::wallClock().Utc();
  _books.Check();
  _progress.Check();
  _layers.Check();
  if (_diary.verbose) TellWindows();
  constexpr int kEvery = 100;
  if (MapScene::instance && _diary.won % kEvery == 0 && _diary.Count("told", std::to_string(_diary.won)) == 1)
    TellFigures();
}

// Every second kill waits until goods are claimed or change hands, and comes within a moment of it.
bool Sitting::IsKillDue() {
  const long frame = engine::clock().Frame();
  if (_killFrame == 0 || frame < _killFrame) return false;
  if (!_killAwaitsGoods) return true;
  if (!_books.HaveMoved() && !RewardPopups::IsBusy()) return false;
  _killAwaitsGoods = false;
  _killFrame = frame + (_diary.dice.Chance(0.5f) ? 0 : _diary.dice.Range(1, 120));
  return _killFrame == frame;
}

void Sitting::TellWindows() {
  if (std::exchange(_objects, engine::objects().Count()) == engine::objects().Count()) return;
  std::string windows = engine::scenes().Name();
  for (const SceneObject* root : engine::objects().Roots()) {
    for (const Ref<Popup>& popup : root->GetAllInChildren<Popup>())
      windows += ", " + Sight::NameOf(popup->Object());
  }
  if (std::exchange(_windows, windows) != windows) _diary.Tell("sees " + windows);
}

void Sitting::TellFigures() {
  _photographer.PutAway();
  malloc_trim(0);
  const std::filesystem::path save = std::filesystem::path(_plan.dataFolder) / "store";
  _diary.Tell(fmt::format("{} objects, {} MB, a save of {} kB", engine::objects().Count(),
                          engine::Device::UsedMemory() >> 20, std::filesystem::file_size(save) >> 10));
}

void Sitting::NoteMissing() {
  for (const auto& [kind, name] : engine::Missing::All())
    _diary.Count("missing", fmt::format("{}{}", static_cast<int>(kind), name));
}
