#include <fmt/format.h>

#include "core/text/Label.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/Popup.h"
#include "core/windows/PopupOpener.h"
#include "core/windows/WindowFrame.h"
#include "events/Scenery.h"
#include "events/album/PuzzleCollectControl.h"
#include "events/album/PuzzleType.h"
#include "events/pirate/PirateKingBtn.h"
#include "shop/windows/ShopParts.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace ui = engine::ui;
using engine::ClipTable;
using engine::Image;
using engine::Motion;

namespace {

constexpr engine::Vec2 kPage{900, 800};
constexpr const char *kTitle = "IDS_ALBUM_TITLE", *kUniversal = "IDS_ALBUM_UNIVERSAL";

void AddPoints(const ui::Parent& parent, const ui::Place& place) {
  const int points = GameData::instance()->puzzleIntegral;
  engine::Slider& bar = ui::AddSlider(parent, "IntegralBar", place);
  bar.SetValue(static_cast<float>(points) / GameData::puzzleIntegralFull);
  AddFigure(bar, "IntegralNum", ui::Filling(8), 40).text =
      fmt::format("{}/{}", points, GameData::puzzleIntegralFull);
  AddPicture(bar, "Points", {.anchor = ui::kLeft, .size = {96, 96}}, "ui/card_points");
}

// --- A page ---

void AddAward(SceneObject& open, PuzzleCollectItem& page) {
  static const ClipTable clips = {{.name = "PuzzleAwardIdel", .length = 0.1},
                                  {.name = "PuzzleAward",
                                   .length = 1,
                                   .loop = true,
                                   .motion = {Motion::Rock(14), Motion::Breathe(0.1f)}}};
  engine::Slider& bar = ui::AddSlider(open, "Bar", FromTop(-60, 718, {680, 60}));
  page.CollectBar = bar;
  page.BarObj = bar.Object();
  page.CollectNum = AddFigure(bar, "CollectNum", ui::Filling(6), 40);
  SceneObject& award = ui::AddRect(open, "Award", FromTop(345, 712, {124, 124})).Object();
  award.Add<engine::Button>().onClick.Add(&page, &PuzzleCollectItem::ShowTipsClick);
  page.AwardObj = award;
  page.AwardIcon = AddPicture(award, "Icon", ui::Filling(), "ui/gift_closed");
  page.AwardIcon->Object().Add<Animator>().Use(clips);
  page.AwardNum = AddFigure(award, "Num", {.at = {0, -46}, .size = {130, 44}}, 36);
  Image& check = AddPicture(open, "Complete", FromTop(-190, 718, {80, 80}), "ui/check");
  AddLabel(check, "Text", {.at = {250, 0}, .size = {380, 70}}, "IDS_ALBUM_COMPLETE",
           {.size = 50, .outlineWidth = 5, .align = engine::Align::Left});
  page.CompleteObj = Hidden(check);
}

void BuildPage(SceneObject& object) {
  static const ClipTable clips = {
      {.name = "Puzzle_ItemClose", .length = 0.2, .motion = {Motion::SlideOut({900, 0})}}};
  engine::UiRect::Ensure(object).place = {.size = kPage};
  object.Add<Animator>().Use(clips);
  PuzzleCollectItem& page = object.Add<PuzzleCollectItem>();
  page.CardBg = ui::AddImage(object, "Ground", ui::Filling(), kTealCard);
  page.TitleText = AddLabel(object, "Title", FromTop(-150, 60, {500, 70}), "",
                            {.size = 54, .outlineWidth = 6, .align = engine::Align::Left});
  page.LevelText = AddLabel(object, "Level", FromTop(260, 62, {280, 56}), "",
                            {.size = 38, .outlineWidth = 4, .align = engine::Align::Right});
  page.LevelText->color = engine::Color::Rgb(0xffe08a);
  Image& well = AddWell(object, "Well", FromTop(0, 378, PuzzleType::kSize + engine::Vec2{20, 20}));

  SceneObject& open = ui::AddRect(object, "Open", ui::Filling()).Object();
  page.OpenObj = open;
  page.PuzzleObj = ui::AddRect(open, "Puzzle", FromTop(0, 378, {})).Object();
  AddAward(open, page);

  Image& lock = AddPicture(well, "Lock", {.at = {0, 60}, .size = {200, 200}}, "ui/lock");
  page.LockText =
      AddLabel(lock, "LockText", {.at = {0, -180}, .size = {720, 90}}, "", {.size = 54, .outlineWidth = 5});
  page.LockObj = lock.Object();
}

// --- The windows ---

void BuildAlbum(SceneObject& window) {
  PuzzleCollectControl& album = window.Add<PuzzleCollectControl>();
  Image& panel = BuildWindow(window, {.title = kTitle, .size = {1020, 1640}});
  ui::AddButton(panel, "HelpBtn", FromTop(-420, 150, {96, 96}), {.sprite = "ui/button_round", .text = "?"})
      .onClick.Add(&album, &PuzzleCollectControl::InfoBtnClick);
  AddPoints(panel, FromTop(-50, 150, {490, 64}));
  ui::AddRect(panel, "IntegralBtn", FromTop(-70, 150, {540, 100}))
      .Object()
      .Add<engine::Button>()
      .onClick.Add(&album, &PuzzleCollectControl::IntegralClick);
  Image& cards = AddWell(panel, "CardInfoBtn", FromTop(350, 150, {200, 76}));
  cards.Object().Add<engine::Button>().onClick.Add(&album, &PuzzleCollectControl::CardInfoClick);
  AddPicture(cards, "Card", {.anchor = ui::kLeft, .at = {14, 2}, .size = {104, 104}}, "ui/card_any");
  album.UniversalCardNum = AddFigure(cards, "Count", {.at = {30, 0}, .size = {120, 60}}, 48);

  Image& well = AddWell(panel, "Pages", FromTop(0, 908, {940, 1376}));
  SceneObject& view = ui::AddScrollView(well, "Scroll View", ui::Filling(14)).Object();
  engine::ListView& list = view.Add<engine::ListView>();
  list.cell = kPage;
  list.spacing = {0, 14};
  view.Add<PuzzleCollectList>().item = BuildPage;
}

void BuildPoints(SceneObject& window) {
  Image& panel = BuildWindow(window, {.title = kUniversal, .size = {940, 1000}});
  AddRays(panel, {0, 220}, 440);
  LetFloat(AddPicture(panel, "Card", {.at = {0, 220}, .size = {280, 280}}, "ui/card_any"));
  AddPoints(panel, FromTop(14, 510, {680, 70}));
  AddWords(panel, "Words", FromTop(0, 660, {800, 170}), "IDS_ALBUM_HELP_POINTS");
  AddGoldButton(panel, "OkBtn", {.anchor = ui::kBottom, .at = {0, 140}, .size = {440, 150}},
                "IDS_COMMON_CONFIRM")
      .onClick.Add(window.Get<Popup>().get(), &Popup::Close);
}

void BuildActivation(SceneObject& window) {
  static const ClipTable clips = {
      {.name = "Placed", .length = 0.5, .motion = {Motion::Pop(1.2f), Motion::Glow()}}};
  constexpr ui::Place kBelow{.anchor = ui::kBottom, .at = {0, 140}, .size = {520, 160}};
  PuzzleCollectActivation& placing = window.Add<PuzzleCollectActivation>();
  Image& panel = BuildWindow(window, {.title = kUniversal, .size = {940, 1080}});
  Image& ground = ui::AddImage(panel, "Ground", FromTop(0, 370, {620, 480}), kTealCard);
  placing.puzzlebg1 = ground;
  placing.puzzleIcon = ui::AddRect(ground, "Card", {.at = {0, 44}}).Object();
  placing.puzzleIcon->Add<Animator>().Use(clips);
  placing.PuzzleName =
      AddLabel(ground, "Name", {.at = {0, -166}, .size = {540, 70}}, "", {.size = 52, .outlineWidth = 5});
  AddWords(panel, "Words", FromTop(0, 730, {800, 150}), "IDS_ALBUM_HELP_UNIVERSAL");
  AnimatedButton& confirm = AddGoldButton(panel, "PlaceBtn", kBelow, "IDS_ALBUM_PLACE");
  confirm.costs = true;
  AddPicture(confirm, "Card", {.anchor = ui::kLeft, .at = {0, 10}, .size = {150, 150}}, "ui/card_any");
  confirm.onClick.Add(&placing, &PuzzleCollectActivation::ChangePuzzle);
  placing.ConfirmBtn = confirm.Object();
  AnimatedButton& done = AddGoldButton(panel, "OkBtn", kBelow, "IDS_COMMON_CONFIRM");
  done.onClick.Add(window.Get<Popup>().get(), &Popup::Close);
  placing.DoneBtn = Hidden(done);
}

// The album's scene: three of its pictures, spread out like cards.
void BuildAlbumNotes(SceneObject& window, std::string title, std::initializer_list<HelpStep> steps) {
  Image& scene = BuildHelp(window, {std::move(title), ""}, steps).picture;
  scene.SetEnabled(false);
  for (const auto& [number, side] : {std::pair{2, -1.f}, {3, 1.f}, {1, 0.f}}) {
    Image& card = ui::AddImage(
        scene, "Card", {.at = {side * 240, -24 * std::abs(side) - 10}, .size = {420, 292}}, kTealCard);
    AddPicture(card, "Picture", ui::Filling(16), fmt::format("album/picture_{}", number));
    card.Object().SetLocalRotation(-10 * side);
  }
}

void BuildAlbumHelp(SceneObject& window) {
  BuildAlbumNotes(window, kTitle,
                  {{"ui/card", "IDS_ALBUM_HELP_CARDS"},
                   {"ui/card_points", "IDS_ALBUM_HELP_POINTS"},
                   {"ui/card_any", "IDS_ALBUM_HELP_UNIVERSAL"}});
}

void BuildCardInfo(SceneObject& window) {
  BuildAlbumNotes(window, kUniversal, {{"ui/card_any", "IDS_ALBUM_HELP_UNIVERSAL"}});
}

void BuildBonusHelp(SceneObject& window) {
  const HelpStep tasks{"ui/calendar", "IDS_ALBUM_BONUS_TASKS"};
  if (!PirateKingBtn::IsOpen()) return BuildAlbumNotes(window, "IDS_ALBUM_BONUS", {tasks});
  BuildAlbumNotes(window, "IDS_ALBUM_BONUS", {tasks, {"ui/pirate_flag", "IDS_ALBUM_BONUS_LEVELS"}});
}

}  // namespace

void AddAlbumButtons(SceneObject& tab, engine::Text& badge, SceneObject& row) {
  PuzzleCollectRed& red = tab.Add<PuzzleCollectRed>();
  red.RedNum = badge;
  red.RedDot = badge.Object().Parent();

  tab.Parent()->Add<PuzzleActivityControl>().PuzzlePic = AddSmallButton(
      row, "PuzzleBonusBtn", {}, "album/bonus", [] { OpenWindow(Configure::PuzzleBuffHelp(), "CanvasH"); });
}

void AddAlbumTemplates(engine::Templates& templates) {
  const std::pair<std::string_view, void (*)(SceneObject&)> windows[] = {
      {Configure::PuzzleCollectTemplate(), BuildAlbum},
      {Configure::PuzzleCollectIntegral(), BuildPoints},
      {Configure::PuzzleCollectActivationTemplate(), BuildActivation},
      {Configure::PuzzleCollectHelp(), BuildAlbumHelp},
      {Configure::PuzzleCollectCard(), BuildCardInfo},
      {Configure::PuzzleBuffHelp(), BuildBonusHelp}};
  for (const auto& [path, build] : windows) templates.Add(std::string(path), build);
}
