#include "map/rewards/StarList.h"

#include "board/Level.h"
#include "board/LevelFactory.h"
#include "core/bus/EventNameConfig.h"
#include "core/text/LocalizationText.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/WindowFrame.h"
#include "engine/ui/Build.h"
#include "map/Templates.h"
#include "map/road/MapScene.h"
#include "services/adverts/MyAdRotator.h"
#include "shop/awards/Notices.h"
#include "shop/lives/Lives.h"
#include "state/ChosenLevel.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace ui = engine::ui;

// --- The list ---

namespace {

// Gives their number.
int ListLevels() {
  GameData& player = *GameData::instance();
  player.ClearStarListData();
  const int won = player.LevelsWon();
  for (int level = 1; level <= won; ++level) {
    if (const int stars = player.GetLevelStar(level); stars < 3) player.SetStarMoreList({level, stars});
  }
  return static_cast<int>(player.StarList.size());
}

}  // namespace

void MoreStarControl::Started() {
  showNum = ListLevels();
  emptyText->SetActive(showNum == 0);
  for (int idx = 0; idx < showNum; ++idx) {
    SceneObject& cell = LevelGrid->AddChild("LevelBtn(Clone)");
    LevelBtnTemplate(cell);
    cell.Get<MoreStarLevelBtnControl>()->ScrollCellIndex(idx);
  }
}

void StarList::Started() {
  Fill(ListLevels());
  emptyText->SetActive(totalCount == 0);
}

void StarList::ProvideData(SceneObject& cell, int idx) {
  cell.Get<MoreStarLevelBtnControl>()->ScrollCellIndex(idx);
}

// --- A level in it ---

void MoreStarLevelBtnControl::SetInfo(int star, int aLevel) {
  level = aLevel;
  Star1->SetActive(star > 0);
  Star2->SetActive(star > 1);
  LevelNum->text = std::to_string(level);
}

void MoreStarLevelBtnControl::ScrollCellIndex(int idx) {
  const StarListData entry = GameData::instance()->GetStarMoreList(idx);
  SetInfo(entry.star, entry.level);
}

void MoreStarLevelBtnControl::LevelBtnClick() {
  if (MapScene::instance->IsChangingScene()) return;
  if (!Lives::CanPlay()) return EventSystem::PushDelayEvent(EventNameConfig::EVENT_LIFEBUTTON_CLICK);
  if (MyAdRotator::current) MyAdRotator::current->HideBanner();
  ChooseLevel({.number = Configure::instance()->level = level, .forStars = true});
  MapScene::instance->ObjectivesButtonClick(LevelFactory::GetLevel(level)->DifficultyLevelGrade);
}

// --- Its window ---

namespace {

constexpr engine::Vec2 kCell{244, 216};
constexpr int kColumns = 3;

void BuildLevelButton(SceneObject& cell) {
  engine::UiRect::Ensure(cell).place = {.size = kCell};
  auto& control = cell.Add<MoreStarLevelBtnControl>();
  cell.Add<engine::Button>().onClick.Add(&control, &MoreStarLevelBtnControl::LevelBtnClick);
  engine::Image& node = AddPicture(cell, "Node", {.at = {0, 14}, .size = {200, 200}}, "map/node_open");
  control.LevelNum = AddFigure(node, "Number", {.size = {120, 90}}, 64);
  const auto star = [&node](engine::Vec2 at) {
    engine::Image& socket = AddPicture(node, "Socket", {.at = at, .size = {72, 72}}, "ui/star_empty");
    return &Hidden(AddPicture(socket, "Star", ui::Filling(), "ui/star_full"));
  };
  control.Star1 = star({-64, -72});
  control.Star2 = star({0, -88});
  star({64, -72});
}

void AddGrid(engine::ScrollView& list, SceneObject& empty) {
  auto& grid = list.content->Object().Add<engine::GridLayout>();
  grid.cell = kCell;
  grid.columns = kColumns;
  grid.growsTall = true;
  auto& control = list.Object().Add<MoreStarControl>();
  control.LevelGrid = grid.Object();
  control.LevelBtnTemplate = BuildLevelButton;
  control.emptyText = empty;
}

void AddRecyclingList(engine::ScrollView& list, SceneObject& empty) {
  auto& view = list.Object().Add<engine::ListView>();
  view.cell = kCell;
  view.lines = kColumns;
  auto& source = list.Object().Add<StarList>();
  source.item = BuildLevelButton;
  source.emptyText = empty;
}

}  // namespace

void BuildMoreStarsWindow(SceneObject& window) {
  engine::Image& panel = BuildWindow(window, {.title = "IDS_MORE_STARS_TITLE", .size = {900, 1300}});
  StarMoreControl& texts = window.Add<StarMoreControl>();
  texts.TitleText = panel.Object().Child("TitlePlate/Title")->Get<LocalizationText>();
  texts.TextualText = AddWords(panel, "Text", {.anchor = ui::kTop, .at = {0, -175}, .size = {760, 130}},
                               "IDS_MORE_STARS_TEXT", 44)
                          .Get<LocalizationText>();
  texts.TextualText->Object().SetActive(ListLevels() > 0);  // an empty list has its own words
  engine::Image& well = AddWell(panel, "Well", {.at = {0, -100}, .size = {790, 970}});
  engine::ScrollView& list = ui::AddScrollView(well, "List", {.size = {kColumns * kCell.x, 950}});
  SceneObject& empty = AddWords(well, "Empty", ui::Filling(60), "IDS_MORE_STARS_NONE", 52).Object();
  if (GameData::instance()->openedLevel <= MapScene::kLevels) return AddGrid(list, empty);
  AddRecyclingList(list, empty);
}
