#pragma once

#include <string>
#include <vector>

#include "core/bus/Subscriber.h"
#include "engine/Engine.h"
#include "engine/ui/Build.h"
#include "state/events/GameDataAlbum.h"

class LocalizationText;
using PuzzleSet = GameDataAlbum::PuzzleSet;

std::string NameKeyOf(const PuzzleSet& set);
const char* CardOf(const PuzzleSet& set);  // the ground of its level

// One card of a set, from 1, cut out of its picture. `whole` is the size that all of the picture would have.
engine::Image& AddPuzzleFrag(const engine::ui::Parent& parent, const PuzzleSet& set, int pos,
                             engine::Vec2 whole);

// The picture of a set, laid out in its cards. Those that are missing are grey, and a tap offers to place
// one.
class PuzzleType : public Subscriber<> {
 public:
  static constexpr engine::Vec2 kSize{810, 540};

  PuzzleType();

  void Init(const PuzzleSet& set);
  void PuzzleItemClick(int index);
  void EventProcess(std::string_view cmd, const Value& p) override;

 private:
  void ShowOwned();

  int ID = 0;
  std::vector<Ref<engine::Image>> PuzzleList;
};

// Asks whether a universal card is to become this one.
class PuzzleCollectActivation : public Component {
 public:
  Look<LocalizationText> PuzzleName;
  Look<SceneObject> puzzleIcon, ConfirmBtn, DoneBtn;
  Look<engine::Image> puzzlebg1;

  void SetInfo(int cardId, int position);
  void ChangePuzzle();

 private:
  int id = 0, pos = 0;
  Look<engine::Image> _card;
};
