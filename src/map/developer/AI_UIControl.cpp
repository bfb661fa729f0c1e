#include "map/developer/AI_UIControl.h"

#include <functional>
#include <span>

#include "board/AiManager.h"
#include "core/util/URLManager.h"
#include "core/windows/Popup.h"
#include "core/windows/WindowFrame.h"
#include "engine/files/Store.h"
#include "map/developer/AutoRun.h"
#include "map/developer/Form.h"
#include "map/road/MapScene.h"

namespace ui = engine::ui;

namespace {

using Entries = std::span<const AI_UIControl::Entry>;
using Keys = std::span<const std::string_view>;

constexpr std::string_view kRun[] = {"level_start", "level_end", "level_looptimes", "level_failtimes",
                                     "level_Timetimes"};
constexpr std::string_view kRanks[] = {"line_5_priority",       "angle_5_priority",
                                       "line_4_priority",       "effect_neighbor_priority",
                                       "effect_alone_priority", "line_3_priority"};
constexpr std::string_view kChances[] = {"line_5_find",          "angle_5_find",      "line_4_find",
                                         "effect_neighbor_find", "effect_alone_find", "line_3_find"};
constexpr std::string_view kThresholds[] = {"thresholdN", "thresholdM", "thresholdFind"};

void Show(Keys keys, Entries entries) {
  for (std::size_t i = 0; i < keys.size(); ++i) entries[i]->text = AiManager::instance()->Setting(keys[i]);
}

void Save(std::string_view section, Keys keys, Entries entries) {
  for (std::size_t i = 0; i < keys.size(); ++i)
    AiManager::instance()->WriteString(section, keys[i], entries[i]->text);
  engine::store().Flush();
}

}  // namespace

bool AI_UIControl::CanMail() { return !URLManager::EmailLevelTest().empty(); }

std::array<AI_UIControl::Entry, 5> AI_UIControl::RunEntries() const {
  return {LevelStartText, LevelEndText, LevelLoopText, LevelFailText, LevelTimeText};
}

void AI_UIControl::Started() {
  Show(kRun, RunEntries());
  Show(kRanks, MatchTypeTextList);
  Show(kChances, MatchTypeFindText);
  Show(kThresholds, Threshold);
}

void AI_UIControl::Save_LevelBase() { Save("basepart", kRun, RunEntries()); }
void AI_UIControl::Save_MatchType() { Save("jewelstarpart", kRanks, MatchTypeTextList); }
void AI_UIControl::Save_MatchTypeFind() { Save("jewelstarpart", kChances, MatchTypeFindText); }
void AI_UIControl::Save_Threshold() { Save("jewelstarpart", kThresholds, Threshold); }
void AI_UIControl::GetTestData() { AutoRun::MailResults("levelLoop.txt"); }

void AI_UIControl::StartTest() {
  if (MapScene::instance) MapScene::instance->OnClick_AILevel();
  Close_Win();
}

bool AI_UIControl::OnBack() {
  HelpWin->ActiveSelf() ? Help_Win_Hide() : Close_Win();
  return true;
}

// --- Its window ---

namespace {

using Bot = AI_UIControl;

constexpr const char* kHelp =
    "The bot plays the levels from first to last, as many passes as it is told, and tries a lost level "
    "again. "
    "The run moves this save's progress.\n\n"
    "It goes through the kinds of move by rank, 1 first, and sees each with its chance in percent.\n\n"
    "Save before you start. Results go to levelLoop.txt in the data folder. To stop, quit a level from its "
    "pause window.";

void AddRun(Form& form, Bot& bot) {
  form.Heading("The run");
  for (const char* column : {"first", "last", "passes", "tries", "speed", ""})
    form.Label(column, 2).style.align = engine::Align::Center;
  std::size_t i = 0;
  for (Bot::Entry* entry :
       {&bot.LevelStartText, &bot.LevelEndText, &bot.LevelLoopText, &bot.LevelFailText, &bot.LevelTimeText})
    *entry = form.Entry(kRun[i++], 2);
  form.Button("SaveRun", "Save", 2, std::bind_front(&Bot::Save_LevelBase, &bot));
}

void AddMoves(Form& form, Bot& bot) {
  constexpr const char* kKinds[] = {"Line of five",          "Two lines that cross", "Line of four",
                                    "Specials side by side", "A special alone",      "Line of three"};
  form.Heading("Moves: rank and chance");
  for (std::size_t i = 0; i < std::size(kKinds); ++i) {
    form.Label(kKinds[i], 6);
    bot.MatchTypeTextList.at(i) = form.Entry(kRanks[i], 3);
    bot.MatchTypeFindText.at(i) = form.Entry(kChances[i], 3);
  }
  form.Label("", 6);
  form.Button("SaveRanks", "Save", 3, std::bind_front(&Bot::Save_MatchType, &bot));
  form.Button("SaveChances", "Save", 3, std::bind_front(&Bot::Save_MatchTypeFind, &bot));
  form.Heading("Thresholds: N, M and chance");
  for (std::size_t i = 0; i < bot.Threshold.size(); ++i) bot.Threshold.at(i) = form.Entry(kThresholds[i], 3);
  form.Button("SaveThresholds", "Save", 3, std::bind_front(&Bot::Save_Threshold, &bot));
}

void AddHelp(engine::Image& panel, Bot& bot) {
  engine::Button& help = ui::AddButton(panel, "HelpWin", ui::Filling(80), {.sprite = "ui/window_panel"});
  AddWords(help, "Text", ui::Filling(70), kHelp, 42);
  help.onClick.Add(&bot, &Bot::Help_Win_Hide);
  bot.HelpWin = help.Object();
  bot.Help_Win_Hide();
}

}  // namespace

void BuildBotWindow(SceneObject& window) {
  auto& bot = window.Add<Bot>();
  ui::AddImage(window, "PopupBackground", ui::Filling(), {}, Popup().backgroundColor);
  engine::Image& panel = BuildWindow(window, {.title = "Bot", .size = {1040, 1560}, .backCloses = false});
  panel.Object().Child("CloseBtn")->Get<engine::Button>()->onClick.Add(&bot, &Bot::Close_Win);
  Form form(panel, "Form", {.at = {0, -25}, .size = {960, 1400}});
  AddRun(form, bot);
  AddMoves(form, bot);
  form.Heading("");
  form.Button("Help", "Help", 4, std::bind_front(&Bot::Help_Win_Show, &bot));
  if (Bot::CanMail()) form.Button("MailRuns", "Mail results", 4, std::bind_front(&Bot::GetTestData, &bot));
  form.Button("StartTest", "Start", 4, std::bind_front(&Bot::StartTest, &bot)).Get<engine::Image>()->sprite =
      "ui/button_gold";
  AddHelp(panel, bot);
}
