#pragma once

#include <array>
#include <string_view>

#include "engine/Engine.h"
#include "engine/base/Math.h"
#include "engine/motion/Tween.h"

namespace engine {
class Slider;
class Text;
}  // namespace engine

// What one hit brings.
struct Points {
  int addition = 0;
  engine::Vec3 location{};
  std::string_view color{};  // in which they are shown
  bool hidden = false;
  bool IsProcessMatchBomb = false;  // counted already
};

// The score in the top bar of a level, and the way to its three stars.
class HeaderScore : public Component {
 public:
  static inline Current<HeaderScore> current;

  int score = 0;
  int displayScore = 0;  // follows it
  void AddScore(const Points& points);
  void AddScoreEnd(int addition);
  void ShowScore(int newScore);

  struct Result {
    int score = 0, stars = 1;
  };
  static Result Final();  // what the level ends with, also one without a top bar

  int star1 = 0, star2 = 0, star3 = 0;  // the points they take
  int CurStarNum = 0;                   // have flown to the bar
  void UpdateProgressBar(int score, engine::Vec3 location);
  void SetSliderValue(float starValue);
  void ShowStarScore(int star);  // from 1

  float progessInitial = 0.2f;  // the bar never shows less
  float duration = 0.5f;
  float progress = 0;
  float progress1 = 0.2f, progress2 = 0.5f, progress3 = 0.88f;  // where the stars stand

  Look<engine::Text> ScoreNumber;
  Look<engine::Slider> progess;
  std::array<Look<SceneObject>, 3> Stars;             // shown once they are earned
  Look<SceneObject> ScoreObj1, ScoreObj2, ScoreObj3;  // bubbles that tell their points
  Look<engine::Text> ScoreText1, ScoreText2, ScoreText3;
  Look<Animator> Start1Ani, Start2Ani, Start3Ani;

 protected:
  void Created() override;
  void Activated() override;
  void Started() override;
  void Update() override;

 private:
  float ShareOfBar(int score) const;
  int StarsFor(int score) const;
  void StartUpdateProgress();
  void FlyStar(int number, engine::Vec3 from);

  engine::Tween _filling;

 public:
  // --- Neither the game nor a tool calls these ---
  int GetScore() const { return score; }
};
