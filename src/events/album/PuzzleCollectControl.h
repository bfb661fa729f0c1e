#pragma once

#include <vector>

#include "core/bus/Subscriber.h"
#include "core/widgets/RecyclingList.h"
#include "engine/Engine.h"

class LocalizationText;
namespace engine {
class Image;
class Slider;
class Text;
}  // namespace engine

// The head of the album: points for doubles, and the universal cards that they make.
class PuzzleCollectControl : public Subscriber<> {
 public:
  PuzzleCollectControl();

  Look<engine::Text> UniversalCardNum;

  void InfoBtnClick();
  void IntegralClick();
  void CardInfoClick();
  void EventProcess(std::string_view, const Value&) override { ShowCards(); }

 protected:
  void Started() override;

 private:
  void ShowCards();
  Steps CloseWin();
};

// The album's pages, one for each set.
class PuzzleCollectList : public RecyclingList {
 public:
  void ProvideData(SceneObject& cell, int index) override;

 protected:
  void Started() override;

 private:
  std::vector<int> _sets;
};

// A page: the set's picture, how much of it is there, and its award.
class PuzzleCollectItem : public Subscriber<> {
 public:
  PuzzleCollectItem();

  Look<SceneObject> OpenObj, LockObj, PuzzleObj, AwardObj, BarObj, CompleteObj;
  Look<LocalizationText> TitleText, LevelText, LockText;
  Look<engine::Image> CardBg, AwardIcon;
  Look<engine::Slider> CollectBar;
  Look<engine::Text> CollectNum, AwardNum;

  void Show(int setId);
  void ShowTipsClick();  // takes the award of a full set; else lists it
  void EventProcess(std::string_view, const Value&) override { UpdateBar(); }

 private:
  void UpdateBar();

  int _id = 0;
  Ref<SceneObject> PuzzleTypeCur;
};

// The dot on the album's button counts the awards that wait.
class PuzzleCollectRed : public Subscriber<> {
 public:
  PuzzleCollectRed();

  Look<SceneObject> RedDot;
  Look<engine::Text> RedNum;

  void EventProcess(std::string_view, const Value&) override { UpdateRed(); }

 protected:
  void Started() override { UpdateRed(); }

 private:
  void UpdateRed();
};

// For a time, levels and daily tasks give extra cards to those who lack some. Its button is there for as
// long.
class PuzzleActivityControl : public Component {
 public:
  Look<SceneObject> PuzzlePic;
  std::string StartTime = "2026/01/01 00:00:00", EndTime = "2037/12/31 23:59:59";

  int SecondsLeft() const;

 protected:
  void Started() override;
};

// A small button in that row tells of extra cards, while there are some.
void AddAlbumButtons(SceneObject& tab, engine::Text& badge, SceneObject& row);
void AddAlbumTemplates(engine::Templates& templates);
