#pragma once

#include "engine/World.h"
#include "journey/Books.h"
#include "journey/Layers.h"
#include "journey/Monkey.h"
#include "journey/Photographer.h"
#include "journey/Plan.h"
#include "journey/Player.h"
#include "journey/Progress.h"

// From one start of the game to its end, with the hours in which it lies minimised.
class Sitting {
 public:
  enum class End { Quit, Kill };

  Sitting(const Plan& plan, Diary& diary);
  End Play();

  static bool IsAllDone(const Plan& plan, const Diary& diary);
  static engine::TimeSpan TimeAway(Diary& diary);

 private:
  void Start();
  void LoseEverything();
  End PlayAWhile();
  void Watch();
  bool IsKillDue();
  void TellWindows();
  void TellFigures();
  void NoteMissing();

  const Plan& _plan;
  Diary& _diary;
  const long _firstFrame;
  Books _books;  // hears the world to its last breath
  engine::World _world;
  Progress _progress;
  Layers _layers;
  Photographer _photographer;
  Monkey _monkey;
  int _objects = 0;
  std::string _windows;  // as last told
  long _killFrame = 0;
  bool _killAwaitsGoods = false;
};
