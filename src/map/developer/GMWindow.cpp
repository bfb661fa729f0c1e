/*
 * Builds the developer window: a row of tabs and four scrolling pages that share one place, of
 * which the tabs choose the one to show. A Page lays out controls and binds them to a GMControl on
 * the window; entries and ticks are assigned to its fields, where the actions find them. Switches
 * and tunings get their rows from tables instead. Pages are needed only while building, since the
 * controls keep the panel's address and not the page's.
 */
#include <functional>

#include "core/windows/Popup.h"
#include "core/windows/SceneTransition.h"
#include "core/windows/WindowFrame.h"
#include "engine/scene/Templates.h"
#include "map/Templates.h"
#include "map/developer/AI_UIControl.h"
#include "map/developer/Form.h"
#include "map/developer/GMControl.h"
#include "map/road/MapScene.h"
#include "state/config/Configure.h"

namespace ui = engine::ui;
using G = GMControl;

namespace {

// Hangs from the middle of its top edge, 230 below the panel's top, and ends at 1660 of the
// panel's 1720. The width of 960 makes a twelfth 80 wide.
constexpr ui::Place kPage{.anchor = ui::kTop, .at = {0, -230}, .size = {960, 1430}, .pivot = {0.5f, 1}};

// A page whose controls call the panel.
struct Page : Form {
  Page(engine::Image& panel, G& gm, std::string_view name) : Form(panel, name, kPage), gm(gm) {}

  // The bound action keeps a plain pointer to the panel, so the panel must live as long as the
  // button; both belong to the same window. Actions inherited from DeveloperControls fit as well,
  // because a pointer to a base's method converts to one of the derived class.
  engine::Button& Does(std::string_view name, std::string text, int width, void (G::*action)()) {
    return Button(name, std::move(text), width, std::bind_front(action, &gm));
  }
  engine::Toggle& Turns(std::string_view name, std::string text, int width, void (G::*action)(bool),
                        SceneObject* group = nullptr) {
    return Tick(name, std::move(text), width, std::bind_front(action, &gm), group);
  }

  G& gm;
};

// Widths are chosen to fill rows of twelve, so adding or resizing a control shifts those after it.
// The streak and the snail, for example, share a row as 2 + 4 + 2 + 4.
void AddGoods(Page& page, G& gm) {
  page.Heading("Goods");
  page.Does("AddMoney", "+50 000 coins", 4, &G::OnClick_AddMoney);
  page.Does("AddLife", "+10 lives", 4, &G::OnClick_AddLife);
  page.Does("AddStar", "All stars so far", 4, &G::OnClick_AddStar);
  page.Heading("Events");
  page.Does("AddPirate", "+10 pirate points", 4, &G::OnClick_AddPirate);
  page.Does("AddCollect", "+1000 festival", 4, &G::OnClick_AddCollect);
  page.Does("AddPig", "Fill piggy bank", 4, &G::AddPigCoinFull);
  page.Does("AddSeason", "+1 season point", 4, &G::AddSeasonItem);
  page.Does("FillSeason", "150 season points", 4, &G::AddSeasonItemFull);
  page.Does("AddAllTask", "Finish all tasks", 4, &G::AddAllTask);
  gm.TaskIdText = page.Entry("TaskIdText", 4, "task");
  gm.TaskAddNumText = page.Entry("TaskAddNumText", 4, "count");
  page.Does("AddTask", "Add to task", 4, &G::AddTask);
  gm.WinBuffText = page.Entry("WinBuffText", 2, "wins");
  page.Does("WinBuff", "Set streak", 4, &G::OnClick_Win_Buff);
  gm.DragonNumText = page.Entry("DragonNumText", 2, "steps");
  page.Does("DragonPass", "Move snail", 4, &G::DragonPassLevel);
}

void AddAlbum(Page& page, G& gm) {
  page.Heading("Album");
  gm.CollectIdText = page.Entry("CollectIdText", 2, "set");
  gm.CollectPosText = page.Entry("CollectPosText", 2, "card");
  gm.CollectAddNumText = page.Entry("CollectAddNumText", 2, "count");
  page.Does("AddCard", "Give card", 3, &G::AddPuzzleCollect);
  page.Does("AddAnyCard", "Any card", 3, &G::AddPuzzleCollectRandom);
  gm.CollecJFNumText = page.Entry("CollecJFNumText", 2, "points");
  page.Does("AddCardPoints", "Add points", 4, &G::AddPuzzleCollectJF);
  gm.UniversalCardNumText = page.Entry("UniversalCardNumText", 2, "count");
  page.Does("AddUniversal", "Universal cards", 4, &G::AddUniversalCard);
}

void AddSwitches(Page& page) {
  page.Heading("Switches");
  // Decided once, while the window is built: a panel built without a map has no cloud buttons. The
  // buttons keep a Ref of their own to the map.
  if (const Ref<MapScene> map = MapScene::instance) {
    page.Button("Fetch", "Fetch from the cloud", 6, [map] { map->A_FetchDataAsync(); });
    page.Button("ApplyRemote", "Apply the cloud's again", 6, [map] { map->A_AdsLTV_Top(); });
  }
  for (const G::Switch& each : G::Switches()) {
    page.Label(std::string(each.name), 7);
    // The star applies to the instance before the member pointer does, so this reads the switch's
    // field in Configure. Name, number, entry and button take 7 + 1 + 2 + 2, one full row for each
    // switch.
    engine::Text& display = page.Label(std::to_string(*Configure::instance().*each.value), 1, each.display);
    engine::TextInput& entry = page.Entry(each.entry, 2);
    // Capturing these references is sound after the loop's turn ends, as they lead to the table's
    // row and to the controls themselves, not to the loop's variables.
    page.Button(each.button, "Set", 2, [&each, &entry, &display] {
      G::Override(each, entry);
      // Read back from Configure rather than from the entry, so a blank entry leaves the old
      // number on show.
      display.text = std::to_string(*Configure::instance().*each.value);
    });
  }
}

// The page is taken by value, as it holds just the layout's cursor and references; the object
// returned belongs to the scene and outlives it.
SceneObject& AddCommon(Page page, G& gm) {
  AddGoods(page, gm);
  AddAlbum(page, gm);
  page.Heading("Clock and save");
  gm.m_TimestampToggle = page.Turns("TestClock", "Test clock", 4, &G::OnClick_TimestampToggle);
  // Keeps the text inside the button, since OnClick_TimestampToggle changes its words with the
  // tick. The words given here last until Started calls it.
  gm.m_TimestampText =
      page.Does("NextDay", "重置", 3, &G::DayTimestampBtnClick).Object().GetInChildren<engine::Text>(true);
  page.Does("CleanAll3", "Mark save as version 3", 5, &G::CleanAll3);
  AddSwitches(page);
  return page.Object();
}

SceneObject& AddScreen(Page page, G& gm) {
  page.Heading("Pictures a second");
  // The four rates share this group, so choosing one turns the others off. Saving power is left
  // out of it and can be on beside any rate.
  SceneObject* rates = &page.Group();
  gm.m_AutoAcceptToggle1 = page.Turns("Rate30", "30", 4, &G::OnClick_AutoAddToggle1, rates);
  gm.m_AutoAcceptToggle2 = page.Turns("Rate60", "60", 4, &G::OnClick_AutoAddToggle2, rates);
  gm.m_AutoAcceptToggle3 = page.Turns("RateAll", "No limit", 4, &G::OnClick_AutoAddToggle3, rates);
  gm.m_AutoAcceptToggle5 = page.Turns("RateCustom", "Other", 4, &G::OnClick_AutoAddToggle5, rates);
  gm.FrameCustomText = page.Entry("FrameCustomText", 4, "45");
  page.Does("SetFrameCustom", "Set", 4, &G::OnClick_SetFrameCustom);
  gm.m_AutoAcceptToggle4 = page.Turns("PowerSaving", "Save power", 12, &G::OnClick_AutoAddToggle4);
  page.Heading("Resolution");
  gm.ScreenWText = page.Entry("ScreenWText", 4, "width");
  gm.ScreenHText = page.Entry("ScreenHText", 4, "height");
  page.Does("SetResolution", "Full screen", 4, &G::OnSetResolutionClick);
  return page.Object();
}

SceneObject& AddLevels(Page page, G& gm) {
  page.Heading("Progress");
  gm.LevelText = page.Entry("LevelText", 6, "level");
  page.Does("GoToLevel", "Go there", 6, &G::OnClick_Level);
  page.Heading("The running level");
  page.Does("PassLevel", "Win", 4, &G::PassLevel);
  page.Does("FailLevel", "Lose", 4, &G::FailLevel);
  page.Does("PlayAgain", "Begin anew", 4, &G::PlayAgain);
  gm.m_LevelToolToggle = page.Turns("LevelTool", "Level tool", 6, &G::OnClick_LevelToolToggle);
  gm.m_AutoAcceptToggle6 = page.Turns("SelfRun", "Write down my results", 6, &G::OnClick_AutoAddToggle6);
  page.Heading("Automatic run (moves the progress)");
  gm.LevelStartText = page.Entry("LevelStartText", 3, "from 1");
  gm.LevelEndText = page.Entry("LevelEndText", 3, "to 10");
  gm.LoopText = page.Entry("LoopText", 3, "1 pass");
  gm.FailText = page.Entry("FailText", 3, "1 try");
  page.Does("AutoRun", "Run", 6, &G::OnClick_AutoRunLevel);
  page.Does("Bot", "Bot settings", 6, &G::OnClick_AI);
  page.Heading("Pass test: every level, with endless moves");
  gm.PassStartLevelText = page.Entry("PassStartLevelText", 6, "from 1");
  page.Does("TestPass", "Test", 6, &G::StartTestPass);
  // Asked once, while building: where mail cannot be sent, the page ends with the pass test.
  if (AI_UIControl::CanMail()) {
    page.Does("MailRuns", "Mail the runs' results", 6, &G::OnClick_OpenLevelFile);
    page.Does("MailOwn", "Mail my results", 6, &G::OnClick_OpenLevelFile2);
  }
  return page.Object();
}

SceneObject& AddJewels(Page page, G& gm) {
  page.Heading("How jewels fall");
  for (const G::Tuning& tuning : G::Tunings()) {
    page.Label(std::string(tuning.name), 6);
    // The row's member pointer says which field of the panel gets the entry, and Apply later finds
    // it there by the same row. The button refers to that row, so the table behind Tunings must
    // outlive the window.
    gm.*tuning.entry = page.Entry(tuning.name, 4);
    page.Button(tuning.button, "Set", 2, [&gm, &tuning] { gm.Apply(tuning); });
  }
  gm.DropContinuityToggle =
      page.Turns("DropContinuity", "drop_continuity", 12, &G::OnClick_DropContinuityToggle);
  return page.Object();
}

void AddTabs(engine::Image& panel, G& gm) {
  constexpr std::pair<const char*, void (G::*)()> kTabs[] = {{"Common", &G::OnCommonClick},
                                                             {"Screen", &G::OnFpsClick},
                                                             {"Levels", &G::OnLevelClick},
                                                             {"Jewels", &G::OnJewelClick}};
  // Four tabs of 240 fill the 960 exactly; a fifth would need narrower ones.
  engine::UiRect& row = ui::AddRect(panel, "Tabs", {.anchor = ui::kTop, .at = {0, -160}, .size = {960, 104}});
  row.Object().Add<engine::RowLayout>();
  row.Object().Add<engine::ToggleGroup>();
  for (const auto& each : kTabs) {
    engine::Toggle& tab = ui::AddToggle(row, each.first + std::string("Tab"), {.size = {240, 104}},
                                        {.sprite = "ui/button_violet", .mark = "ui/button_green"});
    AddWords(tab, "Text", ui::Filling(20), each.first, 38);
    // True for the first tab alone, whose address is that of the array. It is set before the
    // listener is added because the pages do not exist yet; Started shows the first page later.
    tab.Set(&each == kTabs);
    // The method is copied out of the pair, since the array of tabs is gone once this function
    // returns. A change of tab also reports the one going off, and only the one coming on may
    // choose the page.
    tab.onChanged.Add(&gm, [&gm, show = each.second](bool on) {
      if (on) (gm.*show)();
    });
  }
}

}  // namespace

// The panel component comes first, because the tabs and pages bind their actions to it. Each page
// object is then kept in the field that SetSceneObjectShow works with, so the tabs can be used
// only after the last of these lines.
void BuildDeveloperPanel(SceneObject& window) {
  auto& gm = window.Add<G>();
  engine::Image& panel = BuildWindow(window, {.title = "Developer", .size = {1040, 1720}});
  gm.CurPopup = window.Get<Popup>();
  gm.toMap = window.Add<SceneTransition>();
  AddTabs(panel, gm);
  gm.CommonObj = AddCommon({panel, gm, "CommonObj"}, gm);
  gm.FpsObj = AddScreen({panel, gm, "FpsObj"}, gm);
  gm.LevelObj = AddLevels({panel, gm, "LevelObj"}, gm);
  gm.JewelObj = AddJewels({panel, gm, "JewelObj"}, gm);
}

// Registers the builders under their paths, so a window is built when its template is asked for
// and not here.
void AddDeveloperTemplates(engine::Templates& templates) {
  templates.Add(std::string(Configure::GMProp()), BuildDeveloperPanel);
  templates.Add(std::string(AI_UIControl::kPath), BuildBotWindow);
}
