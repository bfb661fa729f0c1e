#include <algorithm>
#include <cmath>

#include "board/Match.h"
#include "engine/draw/DarkSheet.h"
#include "engine/motion/Tween.h"
#include "obstacles/Crate.h"
#include "obstacles/groups/Puzzle.h"
#include "pieces/Jewel.h"
#include "tutorial/guide/CellBackgroundGuide.h"
#include "tutorial/guide/HintManager.h"

using engine::Tween;
using engine::Vec2;

namespace {

constexpr float kDarkness = 0.74f;

template <class Item>
Cell CellOf(const Item& item) {
  return {item.column, item.row};
}

Vec2 PlaceOf(Cell cell) { return {static_cast<float>(cell.Column), static_cast<float>(cell.Row)}; }

void LightUp(CellBackgroundGuide& highlight, Vec2 place) {
  highlight.cell = place;
  highlight.Object().SetPosition(place);
  highlight.CellScale_Effect();
}

bool Lies(const Ref<CellBackgroundGuide>& highlight, Vec2 place) {
  const engine::Vec3 at = highlight->Object().Position();
  return highlight->Object().ActiveSelf() && std::abs(at.x - place.x) < 0.01f &&
         std::abs(at.y - place.y) < 0.01f;
}

void HideAll(const HintManager::Highlights& highlights) {
  for (const Ref<CellBackgroundGuide>& highlight : highlights) highlight->Object().SetActive(false);
}

}  // namespace

// --- The dark ---

void HintManager::GrayAll() {
  if (IsClosing) return;
  SkipBtn->SetActive(true);
  ShowMask();
}

void HintManager::UnGrayAll() {
  SkipBtn->SetActive(false);
  HideMask();
  HideAll(cellOvergrounds);
  HideAll(cellOvergrounds1);
  UnGrayElf();
}

void HintManager::ShowMask() {
  _dark = true;
  MaskBg->Object().SetActive(true);
  Tween::KillAll(MaskBg);
  Tween::Fade(MaskBg, kDarkness, kFading);
}

void HintManager::HideMask() {
  _dark = false;
  Tween::KillAll(MaskBg);
  Tween::Fade(MaskBg, 0, kFading);
}

void HintManager::UnGrayElf() {
  for (const Look<SceneObject>& elf : elfs) elf->SetActive(false);
}

// A fading mask keeps its holes: what was lit doesn't flicker.
void HintManager::LateUpdate() {
  if (!_dark) return;
  const engine::Affine sheet = MaskBg->Object().World();
  MaskBg->holes.clear();
  for (const Highlights* list : {&cellOvergrounds, &cellOvergrounds1}) {
    for (const Ref<CellBackgroundGuide>& highlight : *list) {
      if (highlight->Object().ActiveSelf()) highlight->AddHoles(MaskBg->holes, sheet);
    }
  }
}

// --- What is lit ---

void HintManager::UnGray(const Match& hint) {
  int index = 0;
  const auto light = [&](const auto& items) {
    for (const auto& item : items) {
      if (item) LightUp(GetCell(index++), PlaceOf(CellOf(*item)));
    }
  };
  light(hint.jewels);
  light(hint.crates);
  light(hint.puzzles);
  JoinNeighbors();
}

void HintManager::UnGrayBlockByPos(std::span<const Cell> PosList) {
  int index = 0;
  for (const Cell cell : PosList) LightUp(GetCell1(index++), PlaceOf(cell));
  JoinNeighbors();
}

CellBackgroundGuide& HintManager::GetCell_Tips(bool isProp, engine::Vec3 position) {
  constexpr Vec2 kSlot{160, 186}, kCounter{150, 190};  // in units of the bars
  CellBackgroundGuide& tip = AddHighlight(cellOvergrounds);
  tip.size = isProp ? kSlot : kCounter;
  tip.Object().SetPosition(position.xy());
  tip.CellScale_Effect();
  return tip;
}

float HintManager::CellsPerUnit() const { return Object().World().Apply({1, 0}).x - Object().Position().x; }

bool HintManager::IsLit(Vec2 place) const {
  const auto liesThere = [place](const Ref<CellBackgroundGuide>& light) { return Lies(light, place); };
  return std::ranges::any_of(cellOvergrounds, liesThere) || std::ranges::any_of(cellOvergrounds1, liesThere);
}

bool HintManager::LetsTap(Cell cell) const { return waitNextTimeProgress >= 0 && IsLit(PlaceOf(cell)); }

bool HintManager::Check_NeighborCell(const CellBackgroundGuide& cell, float OffsetX, float OffsetY) const {
  return IsLit(cell.Object().Position().xy() + Vec2{OffsetX, OffsetY});
}

void HintManager::JoinNeighbors() {
  for (const Highlights* list : {&cellOvergrounds, &cellOvergrounds1}) {
    for (const Ref<CellBackgroundGuide>& cell : *list) {
      cell->joinsRight = Check_NeighborCell(*cell, 1, 0);
      cell->joinsUp = Check_NeighborCell(*cell, 0, 1);
    }
  }
}

CellBackgroundGuide& HintManager::Reuse(Highlights& list, int index) {
  CellBackgroundGuide& cell = index < std::ssize(list) ? *list[index] : AddHighlight(list);
  cell.Object().SetActive(true);
  cell.size = {1, 1};
  cell.joinsRight = cell.joinsUp = false;
  return cell;
}

CellBackgroundGuide& HintManager::AddHighlight(Highlights& list) {
  return *list.emplace_back(Object().AddChild("CellOverGround").Add<CellBackgroundGuide>());
}

// --- Neither the game nor a tool calls these ---

void HintManager::HideGrayBlockByPos() {
  HideAll(cellOvergrounds1);
  JoinNeighbors();
}

void HintManager::UnGrayByMap(int row, const Grid<int>& mapTop) {
  int index = 0;
  for (int i = 0; i < row; ++i) {
    for (int j = 0; j < row; ++j) {
      if (mapTop.Get(i, j) > 0) LightUp(GetCell(index++), PlaceOf({i, j}));
    }
  }
}

void HintManager::UnGrayPuzzle(const Match& hint) {
  for (const Ref<Puzzle>& puzzle : hint.puzzles) {
    for (const Ref<CellBackgroundGuide>& highlight : cellOvergrounds) {
      if (puzzle && Lies(highlight, PlaceOf(CellOf(*puzzle)))) highlight->Object().SetActive(false);
    }
  }
  JoinNeighbors();
}
