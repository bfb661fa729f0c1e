#include "shop/videos/GoldCoinTips.h"

#include <fmt/format.h>

#include <algorithm>

#include "board/LevelFactory.h"
#include "core/sound/SoundManager.h"
#include "core/util/TimeStamp.h"
#include "core/util/TimeUtil.h"
#include "core/widgets/AnimatedButton.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/Popup.h"
#include "core/windows/SceneTransition.h"
#include "core/windows/WindowFrame.h"
#include "engine/World.h"
#include "engine/device/Device.h"
#include "engine/scene/WorldValue.h"
#include "services/adverts/Videos.h"
#include "shop/rewards/OwedRewards.h"
#include "shop/videos/VideoOfferButton.h"
#include "state/ChosenLevel.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace ui = engine::ui;
using engine::Motion;

namespace {

constexpr int kAfterLastLevel = 40004;

int SecondsToWait() {
  constexpr double kWait = 300;
  if (!Configure::instance()->goldcoin_is_complete) return 0;
  return static_cast<int>(TimeStamp(Configure::string_goldcoin_last_complete_time).Left(kWait));
}

bool IsFirstOfTheDay() {
  const Configure& settings = *Configure::instance();
  return settings.goldcoin_current_progress >= settings.goldcoin_total_progress;
}

engine::WorldValue<int> lastPay;  // of a coin level, in coins

}  // namespace

void FinishCoinLevel() {
  Configure& settings = *Configure::instance();
  settings.goldcoin_current_progress = std::max(0, settings.goldcoin_current_progress - 1);
  settings.goldcoin_is_complete = true;
  TimeStamp(Configure::string_goldcoin_last_complete_time).SetNow();
  settings.goldcoin_last_complete_day = TimeUtil::GetDayIndexUtc();
  settings.SaveLifeInfo();
  lastPay = std::exchange(GameData::instance()->silverCoinCount, 0);
  if (lastPay > 0) OwedRewards::Add("9#" + std::to_string(lastPay), EnumAll::OutputType::none);
}

// --- Before ---

GoldCoinTip::GoldCoinTip() : Subscriber({EventNameConfig::EVENT_COMMON_BYVIDEO}, Hears::SinceCreated) {}

void GoldCoinTip::LateUpdate() {
  const Configure& settings = *Configure::instance();
  progresstxt->text =
      fmt::format("{}/{}", settings.goldcoin_current_progress, settings.goldcoin_total_progress);
  if (const int wait = SecondsToWait(); wait > 0)
    return startButton->ShowWait(fmt::format("{}:{:02}", wait / 60, wait % 60));
  IsFirstOfTheDay() ? startButton->ShowFree() : startButton->ShowVideo();
}

void GoldCoinTip::OnGamePlayButtonClick() {
  Configure& settings = *Configure::instance();
  if (settings.goldcoin_current_progress < 1 || GameData::instance()->IsLoadingShow) return;
  const int first = kAfterLastLevel - settings.goldcoin_total_progress;
  if (LevelFactory::CurrentLevel < first) settings.originallevel = LevelFactory::CurrentLevel;
  ChooseLevel({.kind = LevelKind::Coin,
               .number = std::max(first, kAfterLastLevel - settings.goldcoin_current_progress)});
  transition->SetMapName("PlayNew");
  transition->PerformTransition();
}

void GoldCoinTip::OnAbsGamePlayOnClick() {
  if (!_asking) _asking = Start(RequestAndPlayVideoThenStartLevel(), "RequestAndPlayVideoThenStartLevel");
}

Steps GoldCoinTip::RequestAndPlayVideoThenStartLevel() {
  constexpr int kLooks = 15;
  if (!engine::device().IsOnline() || Configure::instance()->goldcoin_current_progress < 1) co_return;
  if (!Videos::IsReady()) Videos::Request();
  for (int look = 0; look < kLooks && !Videos::IsReady(); ++look) co_await Seconds(0.2);
  if (!Get<Popup>()->IsClosing()) Videos::Show(VideoRequestType_GoldCoinPlay);
}

void GoldCoinTip::EventProcess(std::string_view, const Value& p) {
  if (p.Text() == VideoRequestType_GoldCoinPlay) OnGamePlayButtonClick();
}

void BuildGoldCoinTip(SceneObject& window) {
  GoldCoinTip& tip = window.Add<GoldCoinTip>();
  tip.transition = window.Add<SceneTransition>();
  engine::Image& panel = BuildWindow(window, {.title = "IDS_COIN_LEVEL_TITLE", .size = {880, 1140}});
  engine::Image& well = AddWell(panel, "Showcase", {.at = {0, 240}, .size = {750, 430}});
  AddRays(well, {160, 0}, 420);
  AddPicture(well, "Exchange", {.size = {690, 345}}, "wheel/silver_to_gold");
  AddWords(panel, "Words", {.at = {0, -80}, .size = {740, 170}}, "IDS_COIN_LEVEL_ABOUT", 46);
  engine::Image& left = AddWell(panel, "Left", {.at = {0, -235}, .size = {640, 100}});
  AddWords(left, "Words", {.at = {-75, 0}, .size = {430, 80}}, "IDS_COIN_LEVEL_LEFT", 42);
  tip.progresstxt = AddFigure(left, "Progress", {.at = {225, 0}, .size = {150, 84}}, 58);
  tip.progresstxt->color = engine::Color::Rgb(0xffe27a);
  tip.startButton =
      AddVideoOfferButton(panel, "CoinLevelBtn", {.anchor = ui::kBottom, .at = {0, 155}, .size = {560, 170}},
                          {"IDS_PLAY", "IDS_PLAY"});
  tip.startButton->onUse = [&tip] {
    IsFirstOfTheDay() ? tip.OnGamePlayButtonClick() : tip.OnAbsGamePlayOnClick();
  };
  tip.startButton->onLoading = [&tip] { tip.OnAbsGamePlayOnClick(); };
}

// --- After ---

void ShowSilver(SceneObject& panel) {
  engine::Image& well = AddWell(panel, "Silver", {.at = {0, -95}, .size = {440, 160}});
  AddPicture(well, "Coin", {.at = {-110, 0}, .size = {130, 130}}, "obstacles/silver_coin");
  AddFigure(well, "Count", {.at = {70, 0}, .size = {220, 110}}, 84).text = std::to_string(lastPay);
}

void GoldCoinEndTip::Started() {
  coinAnimation->Play("LevelEndWindow_Coin15");
  After(0.1, [this] {
    SoundManager::current()->CoinAddAudio();
    coinText->text = std::to_string(lastPay);
    coinTextAnimation->Play("LevelEndWindow_CoinText");
  });
}

void GoldCoinEndTip::OnPlayBtnClick() {
  if (Get<Popup>()->IsClosing()) return;
  const GameData& player = *GameData::instance();
  toMap->SetMapName(player.GetLevelMapName(player.ChooseMap));
  toMap->PerformTransition();
  Get<Popup>()->Close();
}

bool GoldCoinEndTip::OnBack() {
  Get<Popup>()->MenuCloseClickAudio();
  OnPlayBtnClick();
  return true;
}

void BuildGoldCoinEndTip(SceneObject& window) {
  static const engine::ClipTable clips = {
      {.name = "LevelEndWindow_Coin15", .length = 0.5, .motion = {Motion::ScaleIn()}},
      {.name = "LevelEndWindow_CoinText", .length = 0.6, .motion = {Motion::Pop(1.4f)}}};
  GoldCoinEndTip& tip = window.Add<GoldCoinEndTip>();
  tip.toMap = window.Add<SceneTransition>();
  ui::AddImage(window, "Dim", {.size = {8000, 8000}}, {}, engine::Color::Rgb(0x0a0a0a, 0.6f));
  engine::Image& panel = BuildWindow(
      window, {.title = "IDS_COIN_LEVEL_TITLE", .size = {880, 1100}, .hasCross = false, .backCloses = false});
  engine::Image& well = AddWell(panel, "Showcase", {.at = {0, 155}, .size = {750, 560}});
  AddRays(well, {}, 560);
  tip.coinAnimation = AddPicture(well, "Coins", {.at = {0, 70}, .size = {380, 380}}, "shop/coins_3")
                          .Object()
                          .Add<Animator>()
                          .Use(clips);
  tip.coinText = AddFigure(well, "Count", {.at = {0, -185}, .size = {400, 130}}, 110);
  tip.coinText->color = engine::Color::Rgb(0xffe27a);
  tip.coinTextAnimation = tip.coinText->Object().Add<Animator>().Use(clips);
  AddWords(panel, "Words", {.at = {0, -215}, .size = {740, 140}}, "IDS_COIN_LEVEL_DONE", 50);
  AddGoldButton(panel, "ToMapBtn", {.anchor = ui::kBottom, .at = {0, 155}, .size = {560, 170}},
                "IDS_REWARD_TAKE")
      .onClick.Add(&tip, &GoldCoinEndTip::OnPlayBtnClick);
}
