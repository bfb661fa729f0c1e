#include <array>
#include <string>

#include "board/LevelFactory.h"
#include "core/sound/SoundManager.h"
#include "core/text/LocalizationText.h"
#include "core/widgets/AnimatedButton.h"
#include "core/windows/SceneTransition.h"
#include "core/windows/WindowFrame.h"
#include "engine/draw/Particles.h"
#include "engine/scene/Templates.h"
#include "engine/ui/Build.h"
#include "events/piggy/GoldenPigEffectControl.h"
#include "events/streak/StarUpActivityControl.h"
#include "hud/LevelSwitches.h"
#include "hud/LevelTitle.h"
#include "hud/Templates.h"
#include "hud/result/FlyGold.h"
#include "hud/result/LevelEndWindow.h"
#include "hud/result/LevelEndWindowAni.h"
#include "hud/result/LevelLost_1Control.h"
#include "hud/result/StarBox.h"
#include "pieces/feedback/GoesAtTouch.h"
#include "shop/rewards/StarAwardItemControl.h"
#include "state/ChosenLevel.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace ui = engine::ui;
using engine::Motion;
using engine::Track;

namespace {

constexpr const char* kGoldFly = "UI/Play/LevelEndWindow/GoldFlyEffect";
constexpr const char* kPiggyBank = "UI/Play/LevelEndWindow/GoldenPigEffect";
constexpr engine::Color kGold = engine::Color::Rgb(0xffe08a);

// --- Stars drop into their sockets ---

constexpr std::array<double, 3> kLands = {0.25, 0.45, 0.65};

// It falls towards the player's eye into its socket, which sends out a ring of light.
void AddDrop(engine::Clip& clip, int star) {
  const double lands = kLands.at(static_cast<std::size_t>(star));
  const std::string socket = "Star" + std::to_string(star + 1);
  using engine::Ease;
  clip.tracks.push_back(Track::Scale(socket + "/Full", {{0, 0.f},
                                                        {lands - 0.21, 0.f},
                                                        {lands - 0.2, 2.6f},
                                                        {lands, 0.9f, Ease::InQuad},
                                                        {lands + 0.1, 1.12f},
                                                        {lands + 0.22, 1.f}}));
  clip.tracks.push_back(Track::Alpha(socket + "/Full", {{0, 0.f}, {lands - 0.2, 0.f}, {lands - 0.05, 1.f}}));
  clip.tracks.push_back(
      Track::Scale(socket + "/Ring", {{0, 0.4f}, {lands, 0.4f}, {lands + 0.45, 1.9f, Ease::OutQuad}}));
  clip.tracks.push_back(
      Track::Alpha(socket + "/Ring", {{0, 0.f}, {lands - 0.01, 0.f}, {lands, 1.f}, {lands + 0.45, 0.f}}));
  clip.events.push_back({lands, [star, socket](SceneObject& panel) {
                           SoundManager::current()->PlayStarSound(star);
                           if (const Ref<SceneObject> sparks = panel.Child(socket + "/Sparks"))
                             sparks->SetActive(true);
                         }});
  clip.events.push_back({lands, engine::Call(&LevelEndWindowAni::PlayStarAniEnd)});
}

engine::Clip Drops(int stars) {
  engine::Clip clip{.name = "LevelWin_In" + std::to_string(stars), .length = 1.2};
  for (int star = 0; star < stars; ++star) AddDrop(clip, star);
  if (stars == 3) {
    clip.events.push_back({kLands[2], engine::ShowChild("Rays")});
    clip.events.push_back({kLands[2], engine::ShowChild("Star2/Confetti")});
  }
  return clip;
}

// Flies over the window once it is shown.
void AddBurst(engine::Image& parent, std::string_view name, engine::Emitter emitter, float spread = 1.5f) {
  constexpr float kCell = 135;  // particles measure themselves by the board's cells
  constexpr int kInFrontOfWindow = -29;
  SceneObject& object = ui::AddRect(parent, name, {}).Object();
  object.SetLocalScale(kCell);
  engine::Particles& burst = object.Add<engine::Particles>();
  burst.emitter = emitter;
  burst.spread = spread;
  burst.layer = engine::SortingLayer::UILayer;
  burst.order = kInFrontOfWindow;
  object.SetActive(false);
}

void AddSocket(engine::Image& panel, int number, engine::Vec2 at, float size, float turn) {
  const std::string name = "Star" + std::to_string(number);
  engine::Image& socket =
      ui::AddImage(panel, name, {.anchor = ui::kTop, .at = at, .size = {size, size}}, "ui/star_empty");
  socket.Object().SetLocalRotation(turn);
  engine::Image& ring = ui::AddImage(socket, "Ring", ui::Filling(), "effects/ring");
  ring.color.a = 0;
  ring.soft = true;
  SceneObject& full = ui::AddImage(socket, "Full", ui::Filling(-size * 0.02f), "ui/star_full").Object();
  full.SetLocalScale(0);
  AddBurst(socket, "Sparks", engine::Emitter::Stars);
}

void AddStars(engine::Image& panel, LevelEndWindow& result) {
  static const engine::ClipTable turning = {
      {.name = "Turn", .length = 24, .loop = true, .motion = {Motion::Spin(1)}}};
  static const engine::ClipTable drops = {Drops(1), Drops(2), Drops(3)};
  engine::Image& light =
      ui::AddImage(panel, "Rays", {.anchor = ui::kTop, .at = {0, 300}, .size = {1000, 1000}}, "effects/rays",
                   engine::Color{1, 0.9f, 0.6f, 0.5f});
  light.soft = true;
  SceneObject& rays = light.Object();
  rays.Add<Animator>().Use(turning, "Turn");
  rays.SetSiblingIndex(0);
  rays.SetActive(false);
  AddSocket(panel, 1, {-290, 190}, 250, 12);
  AddSocket(panel, 2, {0, 290}, 330, 0);
  AddSocket(panel, 3, {290, 190}, 250, -12);
  AddBurst(*panel.Object().Child("Star2")->Get<engine::Image>(), "Confetti", engine::Emitter::Confetti, 1.2f);
  panel.Object().Add<LevelEndWindowAni>();
  result.ShowAnimation = panel.Object().Add<Animator>().Use(drops);
}

// --- Score and coins ---

void AddScore(engine::Image& panel, LevelEndWindow& result) {
  static const engine::ClipTable arrives = {{.name = "Show", .length = 0.35, .motion = {Motion::ScaleIn()}}};
  AddWords(panel, "ScoreLabel", {.anchor = ui::kTop, .at = {0, -175}, .size = {600, 60}}, "IDS_LEVEL_SCORE",
           46)
      .color = kGold;
  result.LevelNumber =
      AddFigure(panel, "Score", {.anchor = ui::kTop, .at = {0, -275}, .size = {760, 150}}, 130);
  result.LevelNumber->text = "0";
  engine::Text& record =
      AddWords(panel, "NewRecord", {.anchor = ui::kTop, .at = {0, -388}, .size = {700, 70}},
               "IDS_LEVEL_NEW_RECORD", 54);
  record.color = kGold;
  record.Object().Add<Animator>().Use(arrives, "Show");
  record.Object().SetActive(false);
  result.NewRecord = record.Object();
}

// Three stars bring coins, once.
void AddStarGift(engine::Image& panel, LevelEndWindow& result) {
  static const engine::ClipTable bursts = {
      {.name = "LevelEndWindow_Coin15",
       .length = 0.5,
       .motion = {Motion::ScaleIn()},
       .events = {{0.1, engine::Call(&LevelEndWindowAni::PlayStarGoldGetMusic)}}},
      {.name = "LevelEndWindow_Dubble", .length = 0.5, .motion = {Motion::Pop(1.4f)}}};
  static const engine::ClipTable numbers = {
      {.name = "LevelEndWindow_CoinText2", .length = 0.3, .motion = {Motion::Pop(1.3f)}}};
  engine::Image& row = AddWell(panel, "Star3Gift", {.at = {0, -95}, .size = {720, 160}});
  for (std::size_t i = 0; i < result.GoldPic.size(); ++i) {
    const float x = -270 + 78 * static_cast<float>(i);
    result.GoldPic[i] =
        ui::AddImage(row, "GoldPic", {.at = {x, 4}, .size = {170, 170}}, "effects/glow", kGold).Object();
    result.GoldPic[i]->SetActive(false);
    ui::AddImage(row, "Star", {.at = {x, 4}, .size = {80, 80}}, "ui/star_full");
  }
  SceneObject& light = ui::AddImage(row, "CoinShow", {.at = {55, 0}, .size = {330, 330}}, "effects/glow",
                                    engine::Color::Rgb(0xffd060))
                           .Object();
  result.CoinShowAni = light.Add<Animator>().Use(bursts);
  light.SetActive(false);
  SceneObject& coins = ui::AddImage(row, "Coins", {.at = {55, 6}, .size = {130, 130}}, "ui/coins").Object();
  coins.Add<Animator>().Use(numbers);
  result.CoinNumberText1 = coins;
  result.CoinNumberText = AddFigure(row, "CoinNumber", {.at = {185, 0}, .size = {140, 100}}, 72);
  result.CoinNumberText->Object().Add<Animator>().Use(numbers);
  result.CoinNumberText->text = std::to_string(result.StarCoins(3));
  SceneObject& taken = ui::AddImage(row, "Taken", {.at = {300, 0}, .size = {76, 76}}, "ui/check").Object();
  taken.SetActive(false);
  result.Star3GiftTaken = taken;
  result.Star3Gift = row.Object();
}

void AddPurse(SceneObject& window, LevelEndWindow& result) {
  static const engine::ClipTable clips = {{.name = "Icon", .length = 0.3, .motion = {Motion::Pop(1.4f)}}};
  result.GoldText =
      ::AddPurse(window, "Purse", {.anchor = ui::kTopRight, .at = {-190, -90}, .size = {300, 92}});
  const Ref<SceneObject> coin = window.Child("Purse/Coin");
  coin->Add<Animator>().Use(clips);
  result.GoldIcon = coin;
}

// It looks over the lower edge of the screen.
void AddDragon(SceneObject& window, LevelEndWindow& result) {
  static const engine::ClipTable clips = {
      {.name = "Cheer", .length = 0.9, .loop = true, .motion = {Motion::Breathe(0.04f)}}};
  SceneObject& dragon =
      ui::AddRect(window, "Dragon", {.anchor = ui::kBottom, .size = {380, 380}, .pivot = {0.5f, 0.05f}})
          .Object();
  auto& who = dragon.Add<ab_s5_level_girl>();
  who.BaseVersion = ui::AddImage(dragon, "Base", ui::Filling(), "ui/dragon_cheer").Object();
  who.A_Version = ui::AddImage(dragon, "A", ui::Filling(), "profile/girl_cheer").Object();
  who.B_Version = ui::AddImage(dragon, "B", ui::Filling(), "profile/boy_cheer").Object();
  who.A_Version->SetActive(false);
  who.B_Version->SetActive(false);
  dragon.Add<Animator>().Use(clips, "Cheer");
  dragon.SetSiblingIndex(0);
  result.SucceedPic = dragon;
}

// A beaten boss leaves what he guarded.
void AddBoss(engine::Image& panel, LevelEndWindow& result) {
  engine::Image& loot =
      AddWell(panel, "EvilTips", {.anchor = ui::kBottom, .at = {-110, -80}, .size = {640, 170}});
  ui::AddImage(loot, "Boss", {.at = {-230, 0}, .size = {140, 140}}, "streak/boss")
      .Object()
      .SetLocalRotation(14);
  AddRewardRow(loot, "Items", {.at = {70, 0}, .size = {450, 150}})
      .Show(Rewards::Read(GameData::instance()->WinBossAward));
  loot.Object().SetActive(false);
  result.EvilTips = loot.Object();
}

// --- The way on ---

template <class Click>
Look<SceneObject> Hidden(AnimatedButton& button, LevelEndWindow& result, Click click) {
  button.onClick.Add(&result, click);
  button.Object().SetActive(false);
  return button.Object();
}

void AddWays(engine::Image& panel, LevelEndWindow& result) {
  constexpr ui::Place kWhole{.anchor = ui::kBottom, .at = {0, 150}, .size = {820, 170}};
  constexpr ui::Place kLeftPart{.anchor = ui::kBottom, .at = {-140, 150}, .size = {540, 170}};
  constexpr ui::Place kRightPart{.anchor = ui::kBottom, .at = {280, 150}, .size = {260, 150}};
  const auto next = [&result] { result.LevelEndWindowClickMap(); };
  result.button_next = Hidden(AddGoldButton(panel, "NextBtn", kWhole, "IDS_LEVEL_NEXT"), result, next);
  result.button_next->SetActive(true);
  result.button_jump = Hidden(AddGoldButton(panel, "JumpBtn", kWhole, "IDS_LEVEL_NEXT"), result,
                              [&result] { result.JumpOnClick(); });
  result.button_retry = Hidden(AddGoldButton(panel, "RetryBtn", kWhole, "IDS_LEVEL_TRY_AGAIN"), result,
                               [&result] { result.OpenObjectivesNew(); });
  AnimatedButton& twice = AddGoldButton(panel, "DoubleBtn", kLeftPart, "IDS_LEVEL_DOUBLE_COINS");
  ui::AddImage(twice, "Video", {.anchor = ui::kTopLeft, .at = {30, -20}, .size = {90, 90}}, "ui/video");
  result.button_ad = Hidden(twice, result, [&result] { result.ADBtnOnClick(); });
  result.button_ad_next =
      Hidden(AddVioletButton(panel, "SmallNextBtn", kRightPart, "IDS_LEVEL_NEXT"), result, next);
}

void BuildResult(SceneObject& window) {
  LevelEndWindow& result = window.Add<LevelEndWindow>();
  result.ScoreShowTime = 0;
  result.LevelNumberAttTime = 0.03f;
  result.NewRecordTime.fill(1);  // when the score has been counted up
  result.GoldFlyEffectTemplate = kGoldFly;
  result.GoldenPigEffect = kPiggyBank;
  result.toMap = window.Add<SceneTransition>();

  engine::Image& panel = BuildWindow(window, {.title = LevelTitle(LevelFactory::CurrentLevel),
                                              .size = {900, 900},
                                              .hasCross = false,
                                              .backCloses = false});
  engine::UiRect::Of(panel.Object())->place.at = {0, -130};
  result.Bg = panel;
  result.HardBg = kHardPanel;
  result.Bg1 = nullptr;  // the title is the same on hard levels
  AddScore(panel, result);
  AddStarGift(panel, result);
  AddWays(panel, result);
  AddStars(panel, result);
  AddBoss(panel, result);
  AddStarUpToResult(panel, {.at = {345, 200}, .size = {130, 130}});
  AddDragon(window, result);
  if (KindOfLevel() == LevelKind::Boss)
    engine::UiRect::Of(*result.SucceedPic)->place.at.x = 370;  // beside the loot
  AddPurse(window, result);
  AddStarBox(window, result);
}

// --- What flies and shows there ---

void BuildGoldFly(SceneObject& object) {
  static const engine::ClipTable clips = {{.name = "Turn", .length = 0.5, .motion = {Motion::ScaleIn()}}};
  engine::UiRect::Ensure(object).place = {.size = {90, 90}};
  engine::Image& coin = object.Add<engine::Image>();
  coin.sprite = "ui/coin";
  coin.catchesTouches = false;
  object.Add<FlyGold>().animator = object.Add<Animator>().Use(clips, "Turn");
}

void BuildPiggyBank(SceneObject& object) {
  constexpr double kEnd = 1.6;  // it fills for a second
  engine::UiRect::Ensure(object).place = ui::Filling();
  GoldenPigEffectControl& bank = object.Add<GoldenPigEffectControl>();
  engine::Image& panel = ui::AddImage(object, "Panel", {.size = {680, 640}}, "ui/window_panel");
  ui::AddImage(panel, "Pig", {.at = {0, 60}, .size = {420, 350}}, "piggy/pig");
  bank.AddCoinText = AddFigure(panel, "Added", {.at = {190, 230}, .size = {240, 120}}, 90);
  bank.AddCoinText->color = kGold;
  engine::Slider& bar = ui::AddSlider(panel, "Bar", {.at = {0, -190}, .size = {520, 76}});
  bank.Bar = bar;
  bank.BarText = AddFigure(bar, "Percent", ui::Filling(), 42);
  bank.AllCoinText = AddFigure(panel, "Capacity", {.at = {-34, 38}, .size = {190, 100}}, 64);
  bank.AllCoinText->wraps = true;
  object.Add<Animator>().Use(
      {{.name = "Show",
        .length = kEnd,
        .tracks = {Track::Scale("Panel",
                                {{0, 0.f}, {0.2, 1.06f}, {0.28, 1.f}, {kEnd - 0.15, 1.f}, {kEnd, 0.f}})},
        .end = engine::AtEnd::Destroy}},
      "Show");
  object.Add<GoesAtTouch>().stays = 0.5;
}

void BuildLost(SceneObject& window) {
  LevelLost_1Control& lost = window.Add<LevelLost_1Control>();
  lost.toMap = window.Add<SceneTransition>();
  lost.WinBuffRes = {"ui/streak_1", "ui/streak_2", "ui/streak_3"};
  lost.WinBuffPic2 = nullptr;
  engine::Image& panel = BuildWindow(
      window, {.title = "IDS_LEVEL_NUMBER", .size = {860, 980}, .hasCross = false, .backCloses = false});
  lost.LevelNumber = panel.Object().Child("TitlePlate/Title")->Get<LocalizationText>();

  // It looks over the edge of what it says.
  const ui::Place stake{.at = {0, 215}, .size = {360, 360}};
  lost.nowinbuffObj = ui::AddImage(panel, "Dragon", stake, "ui/dragon_slump").Object();
  engine::UiRect& streak = ui::AddRect(panel, "Streak", stake);
  lost.winbuffObj = streak.Object();
  lost.WinBuffPic = ui::AddImage(streak, "Gift", ui::Filling(), lost.WinBuffRes[0]);
  lost.InfiniteLifeObj =
      ui::AddImage(panel, "InfiniteLife", {.at = {250, 240}, .size = {120, 120}}, "ui/heart").Object();
  engine::Image& well = AddWell(panel, "Well", {.at = {0, -30}, .size = {740, 160}});
  AddWords(well, "Sentence", ui::Filling(24), "IDS_LEVEL_LOST");
  AddGoldButton(panel, "AgainBtn", {.anchor = ui::kBottom, .at = {0, 275}, .size = {700, 160}},
                "IDS_LEVEL_TRY_AGAIN")
      .onClick.Add(&lost, &LevelLost_1Control::PlayAgain);
  AddVioletButton(panel, "QuitBtn", {.anchor = ui::kBottom, .at = {0, 115}, .size = {400, 120}},
                  "IDS_LEVEL_TO_MAP")
      .onClick.Add(&lost, &LevelLost_1Control::GameQuit);
}

}  // namespace

void AddResultTemplates(engine::Templates& templates) {
  templates.Add("UI/Play/LevelEndWindow/LevelEndWindow", BuildResult);
  templates.Add(std::string(Configure::LevelLost()), BuildLost);
  templates.Add(kGoldFly, BuildGoldFly);
  templates.Add(kPiggyBank, BuildPiggyBank);
}
