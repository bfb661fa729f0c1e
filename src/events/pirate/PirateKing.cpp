#include "events/pirate/PirateKing.h"

#include <fmt/format.h>

#include "board/LevelFactory.h"
#include "core/sound/SoundManager.h"
#include "core/text/Label.h"
#include "core/widgets/AnimatedButton.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/Popup.h"
#include "core/windows/PopupOpener.h"
#include "core/windows/WindowFrame.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Templates.h"
#include "events/RaceStage.h"
#include "events/Scenery.h"
#include "events/pirate/PirateKingAward.h"
#include "events/pirate/PirateLadder.h"
#include "events/volcano/VolcanHeads.h"
#include "map/entry/ObjectivesNewControl.h"
#include "map/hard/HardLevel.h"
#include "map/road/MapScene.h"
#include "shop/lives/Lives.h"
#include "state/ChosenLevel.h"
#include "state/cloud/CloudMarks.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace ui = engine::ui;
using engine::Motion;
using engine::Tween;
using engine::Vec2;

namespace {

constexpr int kLastStep = PirateStep::kInARung - 1;
constexpr Vec2 kSteps[] = {{-350, -520}, {0, -520}, {350, -520}};

engine::Vec3 MarkerAt(int step) { return {kSteps[step].x, kSteps[step].y + 210}; }

float MissingShare(int pirates) {
  const auto [reached, next] = GameData::GetPiratekingNeedNum(pirates);
  return next > reached ? static_cast<float>(next - pirates) / static_cast<float>(next - reached) : 0;
}

}  // namespace

void PiratekingLevelBtn::Init(int num, int pro) {
  if (ID >= pro && !HatPic->ActiveSelf()) {  // the next voyage
    HatPic->SetActive(true);
    HatPic->SetLocalScale(0);
    Tween::Scale(HatPic, 1, 0.3).Ease(engine::Ease::OutBack);
  } else if (ID < pro) {
    HatPic->SetActive(false);
  }
  ground->color = engine::Color::Rgb(ID > pro ? 0x9aa4c8 : 0xffffff);
  GetNumText->text = fmt::format("+{}", num);
}

void PirateKing::Activated() { ChooseLevel({.kind = LevelKind::Pirate}); }

void PirateKing::Started() {
  GameData& player = *GameData::instance();
  if (player.piratekingLevel < 1) {
    const CloudMarks::ByItself quiet;
    player.SavePiratekingLevel(1);
  }
  if (player.piratekingPro < 0 || player.piratekingPro > kLastStep) player.SavePiratekingPro(0);
  Init();
  Tick();
  Every(1, [this] { Tick(); });
}

void PirateKing::Tick() {
  constexpr int kFarAway = 99 * 86400;
  const int timeLeft = GameData::GetPiratekingTimeLife();
  TimeText->text = GameData::ChangeTimeToString(timeLeft);
  TimeText->Object().Parent()->SetActive(timeLeft < kFarAway);
  AwardDot->SetActive(std::ranges::any_of(PirateRank::All(), &PirateRank::IsDue));
}

// As it was before the last win.
void PirateKing::Init() {
  const GameData& player = *GameData::instance();
  const int gain = player.piratekingNumAdd, before = player.piratekingNum - gain;
  const bool IsMax = gain > 0 && player.piratekingPro == 0;
  const int index = IsMax ? kLastStep : player.piratekingPro - (gain > 0);
  ShowRung(player.piratekingLevel - IsMax, index);
  ShowRank();
  ShowCrew(before);
  const auto [reached, next] = GameData::GetPiratekingNeedNum(player.piratekingNum);
  const bool isNewRank = GameData::GetPiratekingNeedNum(before)[0] != reached;
  Bar->filled = isNewRank ? 1 : MissingShare(before);
  if (isNewRank)
    MissingNum->text = std::to_string(std::max(0, next - reached));  // as its name and its bar say
  if (gain > 0) Start(BarDuring(index, IsMax), "BarDuring");
}

void PirateKing::ShowRung(int rung, int step) {
  CueLevelText->Say("IDS_PIRATE_VOYAGE", rung);
  HeadPic->SetLocalPosition(MarkerAt(step));
  for (int i = 0; const Look<engine::Image>& road : RoadPic) road->filled = step > i++ ? 1 : 0;
  for (const Ref<PiratekingLevelBtn>& button : LevelBtn)
    button->Init(PirateStep::Of(rung, button->ID).pirates, step);
}

void PirateKing::ShowCrew(int pirates) {
  const int next = GameData::GetPiratekingNeedNum(pirates)[1];
  PiratekingNum->text = std::to_string(pirates);
  MissingNum->text = std::to_string(std::max(0, next - pirates));
}

void PirateKing::ShowRank() {
  const GameData& player = *GameData::instance();
  const std::vector<PirateRank> ranks = PirateRank::All();
  const bool hasAll = !ranks.empty() && player.piratekingNum >= ranks.back().need;
  const int rank = hasAll ? ranks.back().id : player.GetPiratekinAwardLevel();
  CurNameText->text = PirateRank::TitleOf(rank);
  BarImage->sprite = PirateRank::PictureOf(rank);
}

void PirateKing::PlayAddPirateEffect() {
  PiratekingAddNum->text = fmt::format("+{}", GameData::instance()->piratekingNumAdd);
  AddPirate->Object().SetActive(true);
}

void PirateKing::BarAni() {
  constexpr float kDropASecond = 0.12f;
  const float missing = MissingShare(GameData::instance()->piratekingNum);
  Tween::Fill(Bar, missing, std::max(0.f, Bar->filled - missing) / kDropASecond).Ease(engine::Ease::Linear);
}

Steps PirateKing::BarDuring(int index, bool IsMax) {
  GameData& player = *GameData::instance();
  PirateHit->Play("shouji");
  PlayAddPirateEffect();
  const Look<SceneObject> aboard = LevelBtn.at(static_cast<std::size_t>(index))->HatPic;
  Tween::Scale(aboard, 0, 0.3).Ease(engine::Ease::InBack).OnDone([aboard] { aboard->SetActive(false); });
  BarAni();
  co_await Seconds(1);

  ShowCrew(player.piratekingNum);
  CueLevelText->Say("IDS_PIRATE_VOYAGE", player.piratekingLevel);
  if (!IsMax) Tween::Fill(RoadPic.at(static_cast<std::size_t>(index)), 1, 1);
  co_await Tween::MoveLocal(HeadPic, MarkerAt(player.piratekingPro), 1);
  ShowRung(player.piratekingLevel, player.piratekingPro);
  player.piratekingNumAdd = 0;
}

void PirateKing::ClickLevel() {
  if (ObjectivesNewControl::IsOpen()) return;
  SoundManager::current()->MenuOpenClickAudio();
  if (!Lives::CanPlay()) {
    OpenWindow(Configure::ShopLifeWin(), "CanvasH");
    return;
  }
  GameData& player = *GameData::instance();
  player.piratekingNumAdd = 0;  // or a loss would show the last win again
  ChooseLevel({.kind = LevelKind::Pirate,
               .number = PirateStep::Of(player.piratekingLevel, player.piratekingPro).level,
               .name = fmt::format("{}-{}", player.piratekingLevel, player.piratekingPro + 1),
               .chapter = std::make_shared<HardLevel>()});
  MapScene::instance->ObjectivesButtonClick(1);
}

void PirateKing::AwardWin() { OpenWindow(Configure::PirateKingAward(), "CanvasH"); }
void PirateKing::HelpWin() { OpenWindow(Configure::PirateKingHelp(), "CanvasH"); }

void PirateKing::CloseWin() {
  ChooseLevel({});
  GameData::instance()->piratekingNumAdd = 0;  // or the next map would open with this show
  Get<Popup>()->Close();
}

// --- Its parts ---

namespace {

void AddShip(SceneObject& window, PirateKing& bay) {
  static const engine::ClipTable rolls = {
      {.name = "Roll", .length = 3.4, .loop = true, .motion = {Motion::Float(9)}},
      {.name = "shouji", .length = 0.9, .motion = {Motion::Rock(7), Motion::Glow()}, .next = "Roll"}};
  static const engine::ClipTable flies = {
      {.name = "AddPirate",
       .length = 1,
       .tracks = {engine::Track::Place("", {{0, {0, 100}}, {0.5, {0, 220}}, {1, {-340, 720}}}),
                  engine::Track::Scale("", {{0, 0}, {0.25, 1}, {1, 0.5f}})},
       .end = engine::AtEnd::Hide}};
  engine::Image& ship = AddPicture(window, "Ship", {.at = {0, 130}, .size = {800, 720}}, "pirate/ship");
  bay.PirateHit = ship.Object().Add<Animator>().Use(rolls, "Roll");
  engine::Image& hat = AddPicture(window, "Gain", {.size = {240, 170}}, "pirate/hat");
  bay.PiratekingAddNum = AddFigure(hat, "Count", {.at = {0, -110}, .size = {240, 100}}, 84);
  bay.AddPirate = Hidden(hat).Add<Animator>().Use(flies, "AddPirate");
}

void AddSteps(SceneObject& window, PirateKing& bay) {
  for (const float x : {-175.f, 175.f}) {
    const ui::Place place{.at = {x, kSteps[0].y}, .size = {170, 70}};
    AddPicture(window, "Way", place, "pirate/planks").color.a = 0.3f;
    bay.RoadPic.emplace_back(AddPicture(window, "Road", place, "pirate/planks"));
  }
  for (int id = 0; const Vec2 at : kSteps) {
    engine::Image& islet =
        ui::AddImage(window, fmt::format("Step{}", id + 1), {.at = at, .size = {270, 190}}, "pirate/islet");
    PiratekingLevelBtn& step = islet.Object().Add<PiratekingLevelBtn>();
    step.ID = id++;
    step.ground = islet;
    AddPicture(islet, "Passed", {.at = {0, 40}, .size = {70, 70}}, "ui/check");
    step.HatPic = AddPicture(islet, "Hat", {.at = {0, 55}, .size = {190, 134}}, "pirate/hat").Object();
    step.GetNumText = AddFigure(islet, "Pirates", {.at = {0, -44}, .size = {180, 70}}, 54);
    auto& button = islet.Object().Add<engine::Button>();
    button.quiet = true;
    button.onClick.Add(&bay, [&bay, &step] {
      if (step.ID == GameData::instance()->piratekingPro) bay.ClickLevel();
    });
    bay.LevelBtn.emplace_back(step);
  }
  HeadControl& marker = AddHead(window, {}, 120, true);
  LetFloat(marker, 8);
  bay.HeadPic = marker.Object();
}

void AddStanding(SceneObject& signs, PirateKing& bay) {
  bay.PiratekingNum =
      AddCounter(signs, "Pirates", {.anchor = ui::kTop, .at = {-370, -240}, .size = {290, 84}}, "pirate/hat");
  bay.TimeText =
      AddCounter(signs, "Time", {.anchor = ui::kTop, .at = {0, -240}, .size = {320, 84}}, "ui/clock");
  engine::Image& well = AddWell(signs, "Rank", {.anchor = ui::kTop, .at = {-20, -410}, .size = {620, 80}});
  bay.Bar =
      AddPlate(well, "Bar", {.anchor = ui::kAll, .at = {-55, 0}, .size = {-230, -24}}, "ui/progress_fill");
  bay.CurNameText = AddFigure(well, "Name", {.at = {0, 68}, .size = {480, 60}}, 46);
  bay.MissingNum =
      AddCounter(well, "Missing", {.anchor = ui::kRight, .at = {-60, 0}, .size = {200, 80}}, "pirate/hat");
  bay.BarImage = AddPicture(well, "Badge", {.anchor = ui::kLeft, .size = {140, 140}}, "pirate/rank_1");

  engine::Button& awards =
      ui::AddButton(signs, "AwardsBtn", {.anchor = ui::kTop, .at = {440, -300}, .size = {160, 160}},
                    {.sprite = "ui/button_round"});
  awards.onClick.Add(&bay, &PirateKing::AwardWin);
  AddPicture(awards, "Chest", ui::Filling(22), "shop/chest_1");
  engine::Image& dot = AddPicture(awards, "Dot", {.at = {56, 56}, .size = {58, 58}}, "ui/badge");
  AddFigure(dot, "Text", ui::Filling(8), 36).text = "!";
  bay.AwardDot = dot.Object();
}

void BuildBay(SceneObject& window) {
  BuildSceneryWindow(window, "pirate/bay");
  PirateKing& bay = window.Add<PirateKing>();
  AddShip(window, bay);
  AddSteps(window, bay);
  SceneObject& signs = AddSigns(window);
  AddStanding(signs, bay);
  bay.CueLevelText =
      AddLabel(signs, "Rung", {.at = {0, -680}, .size = {600, 80}}, "", {.size = 56, .outlineWidth = 6});
  AddGoldButton(signs, "PiratePlayBtn", {.anchor = ui::kBottom, .at = {0, 130}, .size = {520, 150}},
                "IDS_PLAY")
      .onClick.Add(&bay, &PirateKing::ClickLevel);
  AddRaceTitle(window, "IDS_COMMON_PIRATEKING_WIN_1", [&bay] { bay.CloseWin(); });
  AddHelpButton(window).onClick.Add(&bay, &PirateKing::HelpWin);
}

void BuildRules(SceneObject& window) {
  const Scenery scenery = BuildHelp(window, {"IDS_COMMON_PIRATEKING_WIN_1", "pirate/cove"},
                                    {{"pirate/hat", "IDS_PIRATE_HELP_1"},
                                     {"ui/pirate_flag", "IDS_PIRATE_HELP_2"},
                                     {"shop/chest_1", "IDS_PIRATE_HELP_3"}});
  AddPicture(scenery.picture, "Ship", {.at = {-30, -24}, .size = {390, 351}}, "pirate/ship");
}

}  // namespace

void AddPirateTemplates(engine::Templates& templates) {
  templates.Add(std::string(Configure::PirateKing()), BuildBay);
  templates.Add(std::string(Configure::PirateKingHelp()), BuildRules);
  templates.Add(std::string(Configure::PirateKingAward()), BuildPirateAwards);
}
