#include "map/developer/DeveloperControls.h"

#include <cmath>
#include <limits>

#include "board/LevelFactory.h"
#include "core/windows/Popup.h"
#include "core/windows/PopupOpener.h"
#include "core/windows/SceneTransition.h"
#include "engine/World.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/device/Screen.h"
#include "engine/device/WindowWishes.h"
#include "engine/files/Store.h"
#include "engine/scene/Templates.h"
#include "events/tasks/TaskManager.h"
#include "map/developer/AI_UIControl.h"
#include "map/developer/AutoRun.h"
#include "map/road/MapScene.h"
#include "map/road/UILevel.h"
#include "shop/lives/Lives.h"
#include "state/ChosenLevel.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

using engine::store;
using EnumAll::ITEM_ID;
using EnumAll::OutputType;

bool DeveloperControls::IsDeveloper() {
  return Configure::instance()->versionDebug == Configure::debug_marker;
}

void DeveloperControls::OpenPanel() {
  if (IsDeveloper() && !SceneObject::Find("GM(Clone)")) OpenWindow(Configure::GMProp(), "CanvasH");
}

std::optional<int> DeveloperControls::Number(const Entry& entry) {
  constexpr int kNone = std::numeric_limits<int>::min();
  const int number = engine::ToInt(entry->text, kNone);
  return number == kNone ? std::nullopt : std::optional(number);
}

void DeveloperControls::Remember(std::string_view key, int value) {
  store().SetInt(key, value);
  store().Flush();
}

void DeveloperControls::SetSceneObjectShow(int type) {
  int page = 0;
  for (const Look<SceneObject>& each : {CommonObj, FpsObj, LevelObj, JewelObj})
    each->SetActive(++page == type);
}

void DeveloperControls::ShowStored() {
  const int rate = store().GetInt(Configure::string_frameratemode, 60);
  const Tick& chosen = rate == 30   ? m_AutoAcceptToggle1
                       : rate == 60 ? m_AutoAcceptToggle2
                       : rate == -1 ? m_AutoAcceptToggle3
                                    : m_AutoAcceptToggle5;
  if (&chosen == &m_AutoAcceptToggle5) FrameCustomText->text = std::to_string(rate);
  chosen->Set(true);
  m_AutoAcceptToggle4->Set(store().GetInt(Configure::string_powersavingmode) == 1);
  m_AutoAcceptToggle6->Set(store().GetInt(Configure::string_selfrunlevel) == 1);
  Configure::instance()->selfrunlevel = m_AutoAcceptToggle6->IsOn();
  DropContinuityToggle->Set(store().GetInt(Configure::string_drop_continuity) == 1);
  LoadTuning();
  for (const Tuning& tuning : Tunings())
    (this->*tuning.entry)->text = engine::Format("{0}", tuning.value(*Configure::instance()));
  ScreenWText->text = engine::Format("{0}", engine::screen().width);
  ScreenHText->text = engine::Format("{0}", engine::screen().height);
}

// --- What the player has ---

void DeveloperControls::OnClick_AddMoney() {
  GameData::instance()->ItemsUpdate(ITEM_ID::Gold, OutputType::none, _coinsAtOnce);
}

void DeveloperControls::OnClick_AddLife() {
  GameData::instance()->ItemsUpdate(ITEM_ID::Life, OutputType::none, 10, 0, 0, true);
}

void DeveloperControls::OnClick_AddStar() {
  GameData& player = *GameData::instance();
  for (int level = 1; level <= player.GetLevelMapMax(player.ChooseMap); ++level)
    player.SaveLevelStatistics(level, 10000, 3, false);
}

void DeveloperControls::OnClick_Win_Buff() {
  const auto wins = Number(WinBuffText);
  if (!wins) return;
  GameData::instance()->SaveWinbuffCoin(*wins);
  CurPopup->Close();
}

void DeveloperControls::AddSeasonItem() { SetSeasonPoints(GameData::instance()->collect02 + 1); }
void DeveloperControls::AddSeasonItemFull() { SetSeasonPoints(150); }

void DeveloperControls::SetSeasonPoints(int points) {
  Remember(Configure::collect02, GameData::instance()->collect02 = std::max(0, points));
}

void DeveloperControls::AddTask() {
  const auto id = Number(TaskIdText), count = Number(TaskAddNumText);
  if (id && count) TaskManager::Instance()->UpdateTask(*id, *count, false);
}

void DeveloperControls::CleanAll3() { Remember(Configure::file_version, 3); }

// --- Levels ---

void DeveloperControls::OnClick_Level() {
  GameData& player = *GameData::instance();
  Configure& settings = *Configure::instance();
  CurPopup->Close();
  const int level = Number(LevelText).value_or(0);
  if (level < 1 || level > settings.maxLevel) return;
  player.SaveOpendedLevel(level);
  settings.ClearMapPersonPosCache();  // or the figure would never go back down the road
  const Ref<MapScene> map = MapScene::instance;
  if (map) {
    player.StarAllNumber = player.StarHardlevelNumber = 0;
    player.PassLevelAddStarNum = player.PassLevelAddStarNum2 = 0;
    map->updateStarAward();
    map->After(0, [map] { map->updateStarAward(); });
  }
  if (!Lives::CanPlay()) {
    OpenWindow(Configure::ShopLifeWin(), "CanvasH");
    return;
  }
  const Ref<UILevel> left = map && level != settings.level ? map->NodeOf(settings.level) : nullptr;
  if (left) left->status = MAP_LEVEL_STATUS::OPENED;
  ChooseLevel({.number = settings.level = level});
  OpenWindow(Configure::ObjectivesNew());
}

void DeveloperControls::OnClick_AutoRunLevel() {
  const auto plan = AutoRun::Read(LevelStartText->text, LevelEndText->text, LoopText->text, FailText->text);
  if (!plan) return engine::Log::Warning("These entries make no run");
  AutoRun::Begin(*plan);
  CurPopup->Close();
}

void DeveloperControls::StartTestPass() {
  const auto first = PassStartLevelText->text.empty() ? 1 : Number(PassStartLevelText);
  if (!first) return;
  GameData::instance()->Set_LevelInfo(0, 0, 0, "", "", 0);
  if (MapScene::instance) MapScene::instance->OnClick_AILevel_TestPass(*first);
}

void DeveloperControls::OnClick_OpenLevelFile() { AutoRun::MailResults("levelLoop.txt"); }
void DeveloperControls::OnClick_OpenLevelFile2() { AutoRun::MailResults("levelLoopSelf.txt"); }

void DeveloperControls::OnClick_AI() {
  engine::Instantiate(AI_UIControl::kPath, {.parent = SceneObject::Find("Canvas").get()});
  CurPopup->Close();
}

void DeveloperControls::OnClick_AutoAddToggle6(bool on) {
  Remember(Configure::string_selfrunlevel, Configure::instance()->selfrunlevel = on);
}

void DeveloperControls::PlayAgain() {
  toMap->scene = "PlayNew";
  toMap->PerformTransition();
}

// --- The screen ---

void DeveloperControls::ChooseRate(bool on, int rate) {
  if (!on) return;
  engine::windowWishes->picturesPerSecond = Configure::instance()->frame_number = rate;
  Remember(Configure::string_frameratemode, rate);
}

std::optional<int> DeveloperControls::CustomRate() {
  if (FrameCustomText->text.empty()) FrameCustomText->text = "45";
  return Number(FrameCustomText);
}

void DeveloperControls::OnClick_AutoAddToggle4(bool on) { Remember(Configure::string_powersavingmode, on); }

// The rates are one choice, so this one goes off only when another takes its place.
void DeveloperControls::OnClick_AutoAddToggle5(bool on) {
  if (on) return ChooseRate(true, CustomRate().value_or(60));
  if (!m_AutoAcceptToggle1->IsOn() && !m_AutoAcceptToggle3->IsOn()) m_AutoAcceptToggle2->Set(true);
}

void DeveloperControls::OnClick_SetFrameCustom() {
  const auto rate = CustomRate();
  if (!rate) return;
  Remember(Configure::string_frame_custom, *rate);
  ChooseRate(true, *rate);
  m_AutoAcceptToggle5->Set(true);
}

void DeveloperControls::OnSetResolutionClick() {
  const int width = Number(ScreenWText).value_or(0), height = Number(ScreenHText).value_or(0);
  if (width > 0 && height > 0)
    engine::windowWishes->fullScreen = engine::Vec2{static_cast<float>(width), static_cast<float>(height)};
}

// --- How jewels fall ---

namespace {

template <float Configure::* field>
float& Field(Configure& settings) {
  return settings.*field;
}

}  // namespace

std::span<const DeveloperControls::Tuning> DeveloperControls::Tunings() {
  using C = Configure;
  using D = DeveloperControls;
  static constexpr Tuning kRows[] = {
      {"OnClick_SetDropGravity", "drop_gravity", &D::DropGravityText, Field<&C::drop_gravity>},
      {"OnClick_SetGravityAdd", "gravity_add", &D::DropGravityAddText, Field<&C::gravity_add>},
      {"OnClick_SetGravityRegion", "gravity_region", &D::DropgravityRegionText, Field<&C::gravity_region>},
      {"OnClick_SetGravityAddNumMultiple", "gravity_decay", &D::GravityAddNumMultipleText,
       Field<&C::gravity_decay>},
      {"OnClick_SetBounceHeight", "bounce_height", &D::BounceHeightText, Field<&C::bounce_height>},
      {"OnClick_SetBounceTime", "bounce_time", &D::GravityMiddleRegionText, Field<&C::bounce_time>},
      {"OnClick_SetDropStopTime", "drop_stop_time", &D::DropStopTimeText, Field<&C::drop_stop_time>},
      {"OnClick_SetDropSpeed", "drop_speed", &D::DropSpeedText,
       [](C& c) -> float& { return c.drop_speed.y; }},
      {"OnClick_SetDropSpeedMax", "drop_speed_max", &D::DropSpeedMaxText, Field<&C::drop_speed_max>, false},
  };
  return kRows;
}

void DeveloperControls::LoadTuning() {
  for (const Tuning& tuning : Tunings()) {
    float& value = tuning.value(*Configure::instance());
    if (tuning.stored) value = store().GetFloat(tuning.name, value);
  }
}

void DeveloperControls::Apply(const Tuning& tuning) {
  const float value = engine::ToFloat((this->*tuning.entry)->text, NAN);
  if (!std::isfinite(value)) return;
  tuning.value(*Configure::instance()) = value;
  if (tuning.stored) store().SetFloat(tuning.name, value);
  store().Flush();
}

void DeveloperControls::OnClick_DropContinuityToggle(bool on) {
  Remember(Configure::string_drop_continuity, Configure::instance()->drop_continuity = on);
}
