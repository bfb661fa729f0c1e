#include "core/Templates.h"
#include "core/text/Label.h"
#include "core/text/LanguageControl.h"
#include "core/text/UiLocalization.h"
#include "core/windows/WindowFrame.h"
#include "engine/scene/Templates.h"

using engine::Letters;
namespace ui = engine::ui;

namespace {

// Each language calls itself by its own name, in its own letters.
struct Choice {
  const char* name;
  void (UiLocalization::*change)();
  Letters letters = Letters::Round;
};
constexpr Choice kChoices[] = {
    {"English", &UiLocalization::ChangeEN},
    {"Русский", &UiLocalization::ChangeRussia, Letters::Plain},
    {"简体中文", &UiLocalization::ChangeCN, Letters::SimplifiedChinese},
    {"繁體中文", &UiLocalization::ChangeTCN, Letters::TraditionalChinese},
    {"Deutsch", &UiLocalization::ChangeGermany},
    {"Français", &UiLocalization::ChangeFrance},
    {"Italiano", &UiLocalization::ChangeItaly},
    {"Español", &UiLocalization::ChangeSpain},
    {"Português", &UiLocalization::ChangePortugal},
    {"Tiếng Việt", &UiLocalization::ChangeVietnamese},
    {"Polski", &UiLocalization::ChangePolish},
    {"日本語", &UiLocalization::ChangeJapanese, Letters::Japanese},
    {"한국어", &UiLocalization::ChangeKorean, Letters::Korean},
    {"Indonesia", &UiLocalization::ChangeIndonesian},
    {"Türkçe", &UiLocalization::ChangeTurkish},
    {"ไทย", &UiLocalization::ChangeThai, Letters::Plain},
    {"Українська", &UiLocalization::ChangeUkrainian, Letters::Plain},
    {"हिन्दी", &UiLocalization::ChangeHi},
};

constexpr engine::Vec2 kButton{400, 124};
constexpr int kRows = (std::ssize(kChoices) + 1) / 2;
constexpr float kFirstRow = 530, kHeight = 1260;  // of all rows

engine::Vec2 PlaceOf(int choice) {
  const int column = choice / kRows, row = choice % kRows;
  return {column == 0 ? -212.f : 212.f, kFirstRow - kHeight / kRows * static_cast<float>(row)};
}

void BuildLanguageWindow(SceneObject& window) {
  auto& control = window.Add<LanguageControl>();
  auto& choices = window.Add<UiLocalization>();
  engine::Image& panel = BuildWindow(window, {.title = "IDS_LANGUAGE", .size = {980, 1480}});
  control.TitleText = panel.Object().Child("TitlePlate/Title")->Get<LocalizationText>();
  control.ChoosePicRes = {"ui/button_violet", "ui/button_green"};
  int i = 0;
  for (const Choice& choice : kChoices) {
    engine::Button& button =
        ui::AddButton(panel, "Language " + std::to_string(i), {.at = PlaceOf(i), .size = kButton},
                      {.sprite = control.ChoosePicRes[0],
                       .text = choice.name,
                       .style = {.size = 48, .letters = choice.letters, .outlineWidth = 5}});
    button.onClick.Add(&choices, choice.change);
    control.ChooseBtn.push_back(button.Object());
    ++i;
  }
  engine::UiRect& mark = ui::AddRect(panel, "ChoosePic", {.size = kButton});
  ui::AddImage(mark, "Check", {.anchor = ui::kTopRight, .at = {-18, -18}, .size = {64, 64}}, "ui/check")
      .catchesTouches = false;
  control.ChoosePic = mark.Object();
}

}  // namespace

void AddLanguageTemplates(engine::Templates& templates) {
  templates.Add("UI/Language/Language", BuildLanguageWindow);
}
