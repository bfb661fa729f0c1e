#include <string>

#include "core/text/Label.h"
#include "engine/motion/Collider.h"
#include "engine/ui/Build.h"
#include "hud/LevelSwitches.h"
#include "hud/bar/Bars.h"
#include "hud/bar/Header.h"
#include "hud/bar/HeaderMoves.h"
#include "hud/bar/HeaderScore.h"
#include "hud/bar/HeaderTimer.h"
#include "hud/bar/ObjectiveSlots.h"
#include "pieces/feedback/GoesAtTouch.h"
#include "play/GameManager.h"

namespace ui = engine::ui;
using engine::Motion;

namespace {

constexpr engine::TextStyle kSmall{.size = 36, .outlineWidth = 4};
constexpr engine::TextStyle kLarge{.size = 100, .outlineWidth = 8};

// What is drawn around it belongs to all levels; only one of the three is shown.
Look<SceneObject> AddGround(engine::UiRect& top, std::string_view name, std::string picture, bool shown) {
  SceneObject& ground = ui::AddImage(top, name, ui::Filling(), std::move(picture)).Object();
  ground.SetActive(shown);
  return ground;
}

HeaderMoves& AddMoves(engine::UiRect& left) {
  static const engine::ClipTable clips = {
      {.name = "FiveMoveIdelAni", .length = 0.1},
      {.name = "FiveMoveAni", .length = 0.8, .loop = true, .motion = {Motion::Breathe(0.08f)}},
  };
  SceneObject& object = ui::AddRect(left, "HeaderMoves", ui::Filling()).Object();
  HeaderMoves& moves = object.Add<HeaderMoves>();
  object.Add<Animator>().Use(clips);
  AddLabel(moves, "Label", {.at = {0, 76}, .size = {220, 46}}, "IDS_LEVEL_MOVES", kSmall);
  moves.MovesNumber = ui::AddText(moves, "MovesNumber", {.at = {0, 4}, .size = {220, 124}}, "", kLarge);
  object.SetActive(false);
  return moves;
}

void AddShot(HeaderMoves& moves) {
  static const engine::ClipTable clips = {{.name = "Shot",
                                           .length = 0.3,
                                           .motion = {Motion::ScaleIn(), Motion::FadeOut()},
                                           .end = engine::AtEnd::Hide}};
  SceneObject& shot =
      ui::AddImage(moves, "ShootingEffect", {.size = {200, 200}}, "effects/star_burst").Object();
  shot.Add<Animator>().Use(clips, "Shot");
  shot.SetActive(false);
  moves.ShootingEffect = shot;
}

void AddVideoGift(HeaderMoves& moves) {
  static const engine::ClipTable clips = {
      {.name = "Come", .length = 0.3, .motion = {Motion::ScaleIn()}, .next = "Lure"},
      {.name = "Lure", .length = 1.6, .loop = true, .motion = {Motion::Rock(10)}},
      {.name = "Leave", .length = 0.2, .motion = {Motion::ScaleOut()}, .end = engine::AtEnd::Hide}};
  SceneObject& offer = ui::AddRect(moves, "AdGiftOffer", {}).Object();
  offer.Add<ab_s5_ab_level_adgift>().A_Version = offer;
  auto& gift = ui::AddButton(offer, "AdGift", {.size = {124, 124}}, {.sprite = "ui/gift_closed"});
  ui::AddImage(gift, "Video", {.at = {38, -34}, .size = {64, 64}}, "ui/video");
  gift.Object().Add<Animator>().Use(clips, "Come");
  gift.onClick.Add(&moves, &HeaderMoves::QuestAdGiftView);
  HangBesideMascot(gift.Object());
  gift.Object().SetActive(false);
  moves.AdGift = gift.Object();
}

HeaderTimer& AddTimer(engine::UiRect& left) {
  static const engine::ClipTable clips = {
      {.name = "Hurry", .length = 1, .loop = true, .motion = {Motion::Rock(12)}}};
  SceneObject& object = ui::AddRect(left, "HeaderTimer", ui::Filling()).Object();
  HeaderTimer& timer = object.Add<HeaderTimer>();
  engine::Image& clock = ui::AddImage(timer, "Clock", {.at = {0, 72}, .size = {56, 56}}, "ui/clock");
  timer._anim = clock.Object().Add<Animator>().Use(clips, "Hurry");
  timer.TimerNumber = ui::AddText(timer, "Time", {.size = {230, 130}}, "", {.size = 80, .outlineWidth = 8});
  object.SetActive(false);
  return timer;
}

struct Star {
  Look<SceneObject> mark, bubble;
  Look<engine::Text> points;
  Look<Animator> animator;
};

// It stands above the place on the bar that it marks; a tap tells how many points it takes.
Star AddStar(engine::Slider& bar, int number, float share) {
  static const engine::ClipTable lit = {{.name = "Lit", .length = 0.35, .motion = {Motion::Pop(1.5f)}}};
  static const engine::ClipTable shown = {
      {.name = "ShowScoreStar",
       .length = 1.6,
       .tracks = {engine::Track::Scale("", {{0, 0.f}, {0.2, 1.1f}, {0.3, 1.f}, {1.4, 1.f}, {1.6, 0.f}})},
       .end = engine::AtEnd::Hide}};
  const std::string name = "Star" + std::to_string(number) + "bg";
  engine::Image& empty = ui::AddImage(
      bar, name, {.anchor = engine::Vec2{share, 0.5f}, .at = {0, 50}, .size = {64, 64}}, "ui/star_empty");
  empty.Object().Add<engine::BoxCollider>();
  engine::Image& full = ui::AddImage(empty, "Full", ui::Filling(), "ui/star_full");
  full.Object().Add<Animator>().Use(lit, "Lit");
  full.Object().SetActive(false);

  engine::Image& bubble =
      ui::AddImage(empty, "Bubble", {.at = {0, -82}, .size = {140, 66}}, "ui/speech_bubble");
  engine::Text& points = ui::AddText(bubble, "Points", ui::Filling(10), "", {.size = 36});
  points.color = engine::Color::Rgb(0x3b2380);
  Animator& animator = bubble.Object().Add<Animator>().Use(shown);
  bubble.Object().SetActive(false);
  return {.mark = full.Object(), .bubble = bubble.Object(), .points = points, .animator = animator};
}

void AddScore(engine::UiRect& top) {
  SceneObject& object =
      ui::AddRect(top, "HeaderScore", {.anchor = ui::kRight, .at = {-146, 0}, .size = {220, 220}}).Object();
  HeaderScore& score = object.Add<HeaderScore>();
  score.ScoreNumber =
      ui::AddText(score, "Score", {.at = {0, 62}, .size = {220, 60}}, "", {.size = 52, .outlineWidth = 6});
  engine::Slider& bar = ui::AddSlider(score, "Progress", {.at = {0, -62}, .size = {206, 36}});
  const Star one = AddStar(bar, 1, score.progress1);
  const Star two = AddStar(bar, 2, score.progress2);
  const Star three = AddStar(bar, 3, score.progress3);
  score.progess = bar;
  score.progessInitial = 0;
  score.Stars = {one.mark, two.mark, three.mark};
  score.ScoreObj1 = one.bubble, score.ScoreText1 = one.points, score.Start1Ani = one.animator;
  score.ScoreObj2 = two.bubble, score.ScoreText2 = two.points, score.Start2Ani = two.animator;
  score.ScoreObj3 = three.bubble, score.ScoreText3 = three.points, score.Start3Ani = three.animator;
}

}  // namespace

void AddTopBar(Header& header, GameManager& game) {
  constexpr float kHeight = 246;
  engine::UiRect& top =
      ui::AddRect(header, "TopView",
                  {.anchor = ui::kTop, .at = {0, kHeight / 2 - kEndOfTopBar}, .size = {1044, kHeight}});
  header.TopView = top.Object();
  const Look<SceneObject> normal = AddGround(top, "Ground", "ui/window_panel", true);
  const Look<SceneObject> hard = AddGround(top, "HardGround", "ui/window_panel_hard", false);
  const Look<SceneObject> evil = AddGround(top, "EvilGround", "streak/boss_panel", false);

  engine::UiRect& left = ui::AddRect(top, "Left", {.anchor = ui::kLeft, .at = {140, 0}, .size = {220, 220}});
  HeaderMoves& moves = AddMoves(left);
  AddShot(moves);
  AddVideoGift(moves);
  moves.NormalBall = normal;
  moves.HardBall = hard;
  moves.EvilBall = evil;
  game.HeaderMovesObj = moves.Object();
  game.HeaderTimerObj = AddTimer(left).Object();
  engine::Text& number = ui::AddText(left, "Level", {.at = {0, -68}, .size = {196, 46}}, "", kSmall);
  number.color = engine::Color::Rgb(0xffe08a);
  header.LevelNumber = number;
  header.LevelNumberObj = number.Object();

  engine::Image& well = ui::AddImage(top, "Objectives", {.at = {0, 4}, .size = {500, 184}}, "ui/well");
  engine::UiRect& row = ui::AddRect(well, "Row", ui::Filling(10));
  row.Object().Add<ObjectiveRow>();
  AddObjectiveSlots(header, row);

  AddScore(top);

  engine::Image& boss =
      ui::AddImage(top, "WinBuffBossView", {.anchor = ui::kBottom, .size = {300, 52}}, "shop/tag_red");
  AddLabel(boss, "Text", {.size = {260, 44}}, "IDS_BOSS_LEVEL", {.size = 32, .outlineWidth = 4});
  boss.Object().SetActive(false);
  header.WinBuffBossView = boss.Object();
}

void AddObjectiveBanner(Header& header, engine::Canvas& canvas) {
  static const engine::ClipTable clips = {
      {.name = "Traget",
       .length = 1.6,
       .tracks = {engine::Track::Scale("Panel",
                                       {{0, 0.5f}, {0.2, 1.05f}, {0.3, 1.f}, {1.45, 1.f}, {1.6, 0.f}})},
       .end = engine::AtEnd::Hide}};
  engine::UiRect& banner = ui::AddRect(canvas, "Target", ui::Filling());
  engine::Image& panel = ui::AddImage(banner, "Panel", {.size = {860, 420}}, "ui/window_panel");
  engine::Image& plate =
      ui::AddImage(panel, "Plate", {.anchor = ui::kTop, .at = {0, -6}, .size = {700, 170}}, "ui/title_plate");
  MakeHeadline(
      AddLabel(plate, "Title", {.at = {0, 16}, .size = {450, 90}}, "IDS_LEVEL_CLEAR_THESE", {.size = 60}));
  engine::UiRect& list = ui::AddRect(panel, "List", {.at = {0, -36}, .size = {780, 250}});
  list.Object().Add<ObjectiveRow>().widest = 210;
  AddBannerSlots(header, list);
  banner.Object().Add<Animator>().Use(clips, "Traget");
  banner.Object().Add<GoesAtTouch>().stays = 0.8;  // until the level is ready
  banner.Object().SetActive(false);
  header.TargetObj = banner.Object();
  header.TargetListObj = list.Object();
  header.TargetShowWaitTime = 0.15f;
}
