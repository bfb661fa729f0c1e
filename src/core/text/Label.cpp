#include "core/text/Label.h"

#include "core/widgets/CircleOutline.h"
#include "core/widgets/GradientText.h"

using engine::Color;
using engine::Letters;

LocalizationText& AddLabel(const engine::ui::Parent& parent, std::string_view name,
                           const engine::ui::Place& place, std::string_view key,
                           const engine::TextStyle& style) {
  auto& label = engine::ui::AddRect(parent, name, place).Object().Add<LocalizationText>();
  label.style = style;
  label.color = std::exchange(label.style.color, Color{});

  label.CommonFont = Letters::Round;
  label.CustomFont = Letters::SimplifiedChinese;
  label.FanTiFont = Letters::TraditionalChinese;
  label.JapaneseFont = Letters::Japanese;
  label.KoreanFont = Letters::Korean;
  label.RussiaFont = label.ThaiFont = Letters::Plain;

  // Signs that fill their square look larger than letters do.
  const int size = engine::RoundToInt(style.size), square = engine::RoundToInt(style.size * 0.92f);
  label.FontSizeReal = size;
  label.FontSizeCN = label.FontSizeTCN = label.FontSizeJapanese = label.FontSizeKorean = square;
  label.text = key;
  label.IsOpenLocalize = key.starts_with("IDS_");
  if (label.IsOpenLocalize) label.Say(key);
  return label;
}

void MakeHeadline(engine::Text& text) {
  engine::SceneObject& object = text.Object();
  auto& gradient = object.Add<GradientText>();
  gradient.topColor = Color::Rgb(0xfffbe8);
  gradient.bottomColor = Color::Rgb(0xffc24a);

  const float thickness = text.style.size * 0.09f;
  auto& outline = object.Add<CircleOutline>();
  outline.circleCount = 1;  // a plain ring
  outline.upBoost = 1;
  outline.spreadMultiplier = 1;
  outline.effectDistance = {thickness / 2, thickness};
  outline.effectColor = Color::Rgb(0x3b1668);

  auto& shadow = object.Add<engine::Shadow>();
  shadow.effectDistance = {0, -thickness};
  shadow.effectColor = Color::Rgb(0x14082e);
}
