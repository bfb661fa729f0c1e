#pragma once

#include <string>

#include "engine/Engine.h"
#include "engine/ui/Build.h"

// "29:59", from an hour on "01:00:00".
std::string CountdownText(float seconds);

// The lives bar, "LifeBar": how many lives there are and when the next one comes, or how long they are
// unlimited. The player's state counts them by the clock, in every scene; this shows it.
class Life : public Component {
 public:
  Look<engine::Text> lifeText, timerText;
  Look<SceneObject> fullText;
  Look<SceneObject> wuxianEffect;  // while lives are unlimited
  Look<engine::Image> lifeTypeIcon;

  void SetLife();

 protected:
  void Started() override;

 private:
  void TimeUpdate();

 public:
  // --- Neither the game nor a tool calls these ---
  void AddInfiniteTimer(int seconds);
  void AddLife(int count, float wait);  // the number follows after that wait; it was granted elsewhere
  Steps AddLifeWait(float wait);
  void ReduceLife(int count = 1);
};

// Tells the snail race's windows, once a second, that its lives are coming back.
class LifeAct : public Component {
 public:
  void SetLife();

 protected:
  void Started() override;

 private:
  int _told = -1;
};

// The bar is a button, too: add to `Get<engine::Button>()->onClick`. Its heart is as tall as the place and a
// third; 330 by 84 suits it.
Life& AddLifeBar(const engine::ui::Parent& parent, const engine::ui::Place& place);
