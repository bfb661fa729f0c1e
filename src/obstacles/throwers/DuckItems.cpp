#include "obstacles/throwers/DuckItems.h"

#include <cstdlib>
#include <string>

#include "board/Colors.h"
#include "engine/World.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/draw/Visual.h"
#include "engine/scene/Templates.h"
#include "factory/MapCodes.h"
#include "obstacles/BuildStaged.h"
#include "pieces/Jewel.h"
#include "pieces/JewelColors.h"
#include "state/config/ConfigurePaths.h"

namespace {

const PieceOfCode* PieceOf(int code) {
  const PieceOfCode* thrown = FindPieceOfThrow(code);
  return thrown ? thrown : FindPieceOfCode(code);
}

// What gets its colour only when it lands shows any until then.
std::string JewelOf(const PieceOfCode& what, int code) {
  const std::string_view color = what.ownColor                     ? colors::OfCode(code)
                                 : what.power == PieceOfCode::Bomb ? "red"
                                                                   : "blue";
  if (what.kind == PieceOfCode::Orb) return "jewels/orb";
  if (what.kind == PieceOfCode::Random) return "jewels/shifting_" + std::string(color);
  if (what.power == PieceOfCode::None) return JewelPicture(color);
  return SpecialPicture(color, what.power == PieceOfCode::Bomb ? Jewel::kBomb : Jewel::kLine,
                        what.power != PieceOfCode::StandingLine);
}

std::string PictureOf(int code) {
  constexpr std::pair<Pieces, const char*> kPictures[] = {{Pieces::fruits, "jewels/fruit"},
                                                          {Pieces::bombs, "jewels/countdown_red"},
                                                          {Pieces::lilipads, "jewels/lily_pad"},
                                                          {Pieces::lilipadsHard, "obstacles/lily_pad_hard_1"},
                                                          {Pieces::Butterflys, "ui/objective_butterfly"},
                                                          {Pieces::Dartses, "ui/objective_dart"},
                                                          {Pieces::SilverDolls, "obstacles/doll_silver"},
                                                          {Pieces::GoldenDolls, "obstacles/doll_gold"},
                                                          {Pieces::ColdColas, "obstacles/cola_cold"}};
  const PieceOfCode* what = PieceOf(code);
  if (what && what->pool == Pieces::jewels) return JewelOf(*what, code);
  for (const auto& [pool, picture] : kPictures) {
    if (what && what->pool == pool) return picture;
  }
  return "obstacles/mystery";
}

}  // namespace

Ref<DuckItems> DuckItems::Make(int code, SceneObject& parent) {
  static const engine::ClipTable itemClips = {
      {.name = "LotteryMachine_DuckItems",
       .length = 1.5,
       .motion = {engine::Motion::Spin(3), engine::Motion::Pop(1.3f)}},
      {.name = "LotteryMachine_DuckShine", .length = 0.25, .loop = true, .motion = {engine::Motion::Glow()}},
      {.name = "Fly", .length = 0.7, .motion = {engine::Motion::Pop(1.35f), engine::Motion::Spin()}}};
  const auto build = [code](SceneObject& object) {
    object.Add<DuckItems>().type = code;
    object.Add<Animator>().Use(itemClips);
    AddPart(object, {PictureOf(code)});
  };
  return engine::Instantiate(ConfigurePaths::DuckItems(code), build, {.parent = &parent})->Get<DuckItems>();
}

std::vector<int> DuckItems::Draw(std::string_view setting) {
  std::vector<int> codes;
  if (setting.empty()) return codes;
  for (const std::string& group : engine::Split(setting, ':')) {
    std::vector<int> choices;
    for (const std::string& word : engine::Split(group, ',')) {
      const int code = engine::ToInt(word);
      if (PieceOf(code) || FindItemOfCode(code)) {
        choices.push_back(code);
      } else {
        engine::Log::Warning("\"{}\" in \"{}\" is nothing that can be thrown", word, setting);
      }
    }
    if (!choices.empty())
      codes.push_back(choices[engine::random().board.Range(0, static_cast<int>(choices.size()))]);
  }
  return codes;
}

void DuckItems::UpdateSortingLayer() { engine::SetSorting(Object(), engine::SortingLayer::Effect); }

std::string_view DuckItems::Color() const { return type >= -8 && type <= -3 ? colors::OfCode(type) : ""; }
