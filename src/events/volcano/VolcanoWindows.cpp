#include "events/volcano/VolcanoWindows.h"

#include <cmath>

#include "core/bus/EventNameConfig.h"
#include "core/bus/EventSystem.h"
#include "core/sound/SoundManager.h"
#include "core/text/Label.h"
#include "core/widgets/AnimatedButton.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/Popup.h"
#include "core/windows/WindowFrame.h"
#include "engine/base/Text.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Templates.h"
#include "events/RaceStage.h"
#include "events/volcano/VolcanHeads.h"
#include "events/volcano/VolcanoBack.h"
#include "events/volcano/VolcanoData.h"
#include "events/volcano/VolcanoPanel.h"
#include "hud/result/FlyGold.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace ui = engine::ui;
using engine::Vec2;
using engine::Vec3;

namespace {

constexpr int kFlyingCoins = 10;

}  // namespace

// --- The notice ---

void VolcanoTip::TimerText() {
  VolcanoData& race = *VolcanoData::Instance();
  race.SetLastTime();
  const bool isLate = race.ActivityState == VolcanoData::TimedOut, isOffered = !isLate && !race.IsCD;
  TimeOutObj->SetActive(isLate);
  CDtime->SetActive(!isLate && race.IsCD);
  PlayBtn->SetActive(isOffered);
  ActivityTime->SetActive(isOffered);
  CDtimeText->text = TimeText->text = race.LastTime();
}

void VolcanoTip::OnPlayBtn() {
  Get<Popup>()->Close();
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_VOLCANO_OPEN);
}

void VolcanoTip::Destroyed() {
  VolcanoData& race = *VolcanoData::Instance();
  if (race.ActivityState != VolcanoData::TimedOut) return;
  race.SetTimeOut(VolcanoData::Acknowledged);
  race.SetLastTime();
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_VOLCANO_TIP, false);
}

// --- The entry ---

void VolcanoMatching::Started() {
  VolcanoData::Instance()->Join();
  Start(PlayAni(), "PlayAni");
  CountUp(text, 0, VolcanoData::kPlayers, 1.54).OnDone(this, [] {
    SoundManager::current()->PlaySound("VolcanoMatchingEndSound");
  });
}

Steps VolcanoMatching::PlayAni() {
  co_await Seconds(0.5);
  SoundManager::current()->PlaySound("VolcanoHeadShowSound");
  for (const Look<SceneObject>& head : OthersHead) {
    head->SetActive(true);
    co_await Seconds(0.06);
  }
}

void VolcanoMatching::OnPlayBtn() {
  VolcanoData::Instance()->IsShowOpenLevelbtn = true;
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_VOLCANO_OPEN);
  Get<Popup>()->Close();
}

// --- The reward ---

Steps VolcanoClosing::PlayAni() {
  co_await Seconds(0.6);
  for (int arrived = 1; const Look<SceneObject>& head : OthersHead) {
    if (++arrived > VolcanoData::Instance()->EndPeople) break;
    head->SetActive(true);
    SoundManager::current()->PlaySound("VolcanoHeadClosSound");
    co_await Seconds(0.1);
  }
}

void VolcanoClosing::OnPlayBtn() {
  PlayButton->SetActive(false);
  Start(GoldFlyObjAnim(), "GoldFlyObjAnim");
}

Steps VolcanoClosing::GoldFlyObjAnim() {
  for (int i = 0; i < kFlyingCoins; ++i) {
    Start(GoldFlyFun(i, share.Share(kFlyingCoins - i)));
    co_await Seconds(0.1);
  }
}

Steps VolcanoClosing::GoldFlyFun(int coinGoldNum, Incoming coins) {
  constexpr float Controll_Goldparam_Y = 0.2f, Controll_Goldparam_X = -0.3f;
  constexpr double GoldFlyTimeMin = 0.5, GoldFlyTimeMax = 0.9;
  const Ref<SceneObject> coin =
      AddPicture(Object(), "Coin", {.at = {0, -40}, .size = {100, 100}}, "ui/coin").Object();
  coin->Add<FlyGold>();
  SoundManager::current()->CoinAddAudio();
  const Vec3 start = coin->Position(), end = TopsGold->Position();
  const Vec2 bow = GameData::GetBezierControllPoint({start.x, start.y}, {end.x, end.y}, Controll_Goldparam_Y,
                                                    Controll_Goldparam_X);
  const double way = std::min(1.f, std::hypot(end.x - start.x, end.y - start.y));
  const double seconds = std::lerp(GoldFlyTimeMin, GoldFlyTimeMax, way);
  co_await engine::Tween::Value(coin, 0, 1, seconds, [coin, start, bow, end](float t) {
    coin->SetPosition(GameData::GetBezierPoint(t, start, {bow.x, bow.y}, end));
  }).Ease(engine::Ease::Linear);
  coins.Land();
  coin->Destroy();
  if (coinGoldNum < kFlyingCoins - 1) co_return;
  co_await Seconds(0.5);
  Get<Popup>()->Close();
}

// --- Their parts ---

namespace {

constexpr ui::Place kFoot{.anchor = ui::kBottom, .at = {0, 140}, .size = {520, 150}};
constexpr ui::Place kWords{.at = {0, -190}, .size = {780, 150}};
constexpr ui::Place kBelowWords{.at = {0, -325}, .size = {340, 84}};

// A window with a view of the volcano in its upper half.
engine::Image& BuildView(SceneObject& window) {
  engine::Image& panel = BuildWindow(window, {.title = "IDS_VOLCANO_TITLE", .size = {920, 1240}});
  AddPicture(panel, "View", {.at = {0, 205}, .size = {820, 600}}, "volcano/view").Object().SetSiblingIndex(0);
  return panel;
}

SceneObject& AddLateHead(engine::Image& panel, Vec2 at) {
  SceneObject& head = Hidden(AddHead(panel, at, 110, false));
  head.Add<Animator>().Use({{.name = "Appear", .motion = {engine::Motion::ScaleIn()}}}, "Appear");
  return head;
}

void BuildTip(SceneObject& window) {
  engine::Image& panel = BuildView(window);
  VolcanoTip& tip = window.Add<VolcanoTip>();
  const auto page = [&panel](const char* name, const char* picture, const char* words) -> SceneObject& {
    SceneObject& object = ui::AddRect(panel, name, {}).Object();
    AddPicture(object, "Picture", {.at = {0, 150}, .size = {280, 280}}, picture);
    AddWords(object, "Words", kWords, words);
    return object;
  };
  tip.ActivityTime = page("Offer", "shop/coins_6", "IDS_VOLCANO_WIN_9");
  tip.CDtime = page("CoolDown", "ui/dragon_doze", "IDS_VOLCANO_WAIT");
  tip.TimeOutObj = page("TimeOut", "ui/dragon_slump", "IDS_VOLCANO_WIN_18");
  tip.TimeText = AddCounter(*tip.ActivityTime, "Time", kBelowWords, "ui/clock");
  tip.CDtimeText = AddCounter(*tip.CDtime, "Time", {.at = {0, -400}, .size = {480, 120}}, "ui/clock");
  AddGoldButton(*tip.TimeOutObj, "OkBtn", {.at = {0, -440}, .size = kFoot.size}, "IDS_COMMON_CONFIRM")
      .onClick.Add(window.Get<Popup>().get(), &Popup::Close);
  AnimatedButton& play = AddGoldButton(panel, "JoinBtn", kFoot, "IDS_VOLCANO_JOIN");
  play.onClick.Add(&tip, &VolcanoTip::OnPlayBtn);
  tip.PlayBtn = play.Object();
}

void BuildMatching(SceneObject& window) {
  engine::Image& panel = BuildView(window);
  VolcanoMatching& entry = window.Add<VolcanoMatching>();
  for (const Vec2 at : {Vec2{0, 240},
                        {-95, 225},
                        {95, 225},
                        {-185, 190},
                        {185, 190},
                        {-55, 165},
                        {55, 165},
                        {-235, 110},
                        {235, 110},
                        {-135, 95},
                        {135, 95}})
    entry.OthersHead.emplace_back(AddLateHead(panel, at));
  AddHead(panel, {0, 90}, 150, true);
  AddWords(panel, "Words", kWords, "IDS_VOLCANO_GATHER");
  entry.text = AddCounter(panel, "Players", kBelowWords, "profile/face_2");
  AddGoldButton(panel, "GoOnBtn", kFoot, "IDS_COMMON_CONTINUE")
      .onClick.Add(&entry, &VolcanoMatching::OnPlayBtn);
}

void BuildClosing(SceneObject& window) {
  const VolcanoData& race = *VolcanoData::Instance();
  engine::Image& panel = BuildView(window);
  VolcanoClosing& reward = window.Add<VolcanoClosing>();
  AddRays(panel, {0, 220}, 560);
  AddPicture(panel, "Pot", {.at = {0, 270}, .size = {300, 300}}, "shop/coins_6");
  for (const Vec2 at : {Vec2{-140, 90}, {140, 90}, {-240, 125}, {240, 125}, {-170, 190}})
    reward.OthersHead.emplace_back(AddLateHead(panel, at));
  AddHead(panel, {0, 90}, 150, true);
  AddWords(panel, "Words", kWords, "").Get<LocalizationText>()->Say("IDS_VOLCANO_WIN_8", race.PeopleNum);
  AddCounter(panel, "Share", {.at = {0, -320}, .size = {340, 110}}, "ui/coin").text =
      std::to_string(race.Share());
  AddPurse(panel, "Purse", {.anchor = ui::kBottom, .at = {0, -70}, .size = {320, 90}});
  reward.share = race.share;
  reward.TopsGold = panel.Object().Child("Purse/Coin");
  AnimatedButton& take = AddGoldButton(panel, "TakeShareBtn", kFoot, "IDS_REWARD_TAKE");
  take.onClick.Add(&reward, &VolcanoClosing::OnPlayBtn);
  reward.PlayButton = take.Object();
}

}  // namespace

void AddVolcanoTemplates(engine::Templates& templates) {
  templates.Add(std::string(Configure::VolcanoTip()), BuildTip);
  templates.Add(std::string(Configure::VolcanoMatching()), BuildMatching);
  templates.Add(std::string(Configure::VolcanoPanel()), BuildVolcanoPanel);
  templates.Add(std::string(Configure::VolcanoClosing()), BuildClosing);
  templates.Add(Configure::Background() + "Chapter1/game_8", BuildVolcanoBack);
}
