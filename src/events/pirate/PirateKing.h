#pragma once

#include "engine/Engine.h"
#include "engine/ui/Build.h"

class LocalizationText;

namespace engine {
class Templates;
}

// One of the three islets on the way to the ship.
class PiratekingLevelBtn : public Component {
 public:
  Look<SceneObject> HatPic;  // until it is passed
  Look<engine::Image> ground;
  Look<engine::Text> GetNumText;
  int ID = 0;

  void Init(int num, int pro);
};

// The pirate king's bay: three levels in a row win a rung, and every level wins pirates over from his ship.
class PirateKing : public Component {
 public:
  std::vector<Look<engine::Image>> RoadPic;
  std::vector<Ref<PiratekingLevelBtn>> LevelBtn;
  Look<SceneObject> HeadPic, AwardDot;
  Look<LocalizationText> CueLevelText;
  Look<engine::Text> TimeText, CurNameText, PiratekingNum, PiratekingAddNum;
  Look<Animator> PirateHit, AddPirate;
  Look<engine::Image> Bar, BarImage;  // what is missing to the next rank, and its badge
  Look<engine::Text> MissingNum;

  void ClickLevel();
  void AwardWin();
  void HelpWin();
  void CloseWin();

 protected:
  void Activated() override;
  void Started() override;

 private:
  void Init();
  void ShowRung(int rung, int step);
  void ShowCrew(int pirates);
  void ShowRank();
  void Tick();
  void PlayAddPirateEffect();
  void BarAni();
  Steps BarDuring(int index, bool IsMax);
};

void AddPirateTemplates(engine::Templates& templates);
