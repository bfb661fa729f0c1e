#include "hud/bar/HeaderScore.h"

#include <algorithm>

#include "board/Level.h"
#include "board/PoolManager.h"
#include "core/windows/PopupManager.h"
#include "engine/base/Text.h"
#include "engine/motion/Collider.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "hud/bar/StarFlyControl.h"
#include "pieces/feedback/JewelScore.h"
#include "play/GameManager.h"
#include "state/ChosenLevel.h"
#include "state/save/GameData.h"

namespace {

constexpr int kFixedPoints = 500;  // what brings exactly so many gets no bonus

// How far between two scores. An empty band counts as passed.
float ShareOfBand(int score, int from, int to) {
  return to > from ? static_cast<float>(score - from) / static_cast<float>(to - from) : 1;
}

}  // namespace

void HeaderScore::Created() {
  current = this;
  if (!GameManager::current || !GameManager::current->level) return;
  const Level& level = *GameManager::current->level;
  star1 = level.TargetScore != 0 ? level.TargetScore : level.Score2Star / 2;
  star2 = level.Score2Star;
  star3 = level.Score3Star;
  ScoreText1->text = std::to_string(star1);
  ScoreText2->text = std::to_string(star2);
  ScoreText3->text = std::to_string(star3);
}

void HeaderScore::Activated() { CurStarNum = displayScore = score = 0; }

void HeaderScore::Started() {
  ShowScore(0);
  SetSliderValue(0);
}

void HeaderScore::AddScore(const Points& points) {
  if (points.IsProcessMatchBomb) return;
  int addition = points.addition;
  if (addition != kFixedPoints && !points.hidden)
    addition = std::clamp(addition + 10 * GameManager::current->ComboCount, 10, 100);
  score += addition;
  if (!points.hidden) JewelScore::Show(addition, points.color, points.location);
  UpdateProgressBar(score, points.location);
}

void HeaderScore::AddScoreEnd(int addition) { score += addition; }

void HeaderScore::ShowScore(int newScore) { ScoreNumber->text = engine::Grouped(newScore); }

// --- The bar and its stars ---

float HeaderScore::ShareOfBar(int points) const {
  if (points < star1) return ShareOfBand(points, 0, star1) * progress1;
  if (points < star2) return progress1 + ShareOfBand(points, star1, star2) * (progress2 - progress1);
  if (points < star3) return progress2 + ShareOfBand(points, star2, star3) * (progress3 - progress2);
  return progress3 + 2 * ShareOfBand(points - star3, 0, star1) * (1 - progress3);
}

int HeaderScore::StarsFor(int points) const {
  return points >= star3 ? 3 : points >= star2 ? 2 : points >= star1 ? 1 : 0;
}

// A won level has one star at least.
HeaderScore::Result HeaderScore::Final() {
  constexpr int kMost = 999999;
  if (!current) return {};
  const int score = std::clamp(current->score, 0, kMost);
  return {.score = score, .stars = std::max(1, current->StarsFor(score))};
}

void HeaderScore::UpdateProgressBar(int points, engine::Vec3 location) {
  if (!IsActive()) return;
  progress = ShareOfBar(points);
  while (CurStarNum < StarsFor(points)) FlyStar(++CurStarNum, location);
  StartUpdateProgress();
}

void HeaderScore::StartUpdateProgress() {
  _filling.Kill();
  _filling = engine::Tween::Value(progess, progess->Value(), progress, duration, [this](float value) {
               SetSliderValue(value);
             }).Ease(engine::Ease::Linear);
}

void HeaderScore::FlyStar(int number, engine::Vec3 from) {
  const Look<SceneObject>& star = Stars.at(number - 1);
  const PoolManager::Effect token = PoolManager::current->GetStarFlyEffect();
  if (!token) return star->SetActive(true);
  token->SetPosition(from);
  token->Get<StarFlyControl>()->Init(number, star);
}

void HeaderScore::SetSliderValue(float starValue) {
  if (starValue < progessInitial) {
    progess->SetValue(progessInitial);
  } else if (KindOfLevel() != LevelKind::Silver) {
    progess->SetValue(starValue);
  }
}

void HeaderScore::ShowStarScore(int star) {
  const Look<SceneObject> bubbles[] = {ScoreObj1, ScoreObj2, ScoreObj3};
  const Look<Animator> animators[] = {Start1Ani, Start2Ani, Start3Ani};
  for (const Look<SceneObject>& bubble : bubbles) bubble->SetActive(false);  // there is room for one
  bubbles[star - 1]->SetActive(true);
  animators[star - 1]->Play("ShowScoreStar");
}

void HeaderScore::Update() {
  if (displayScore < score) {
    displayScore = std::min(score, displayScore + (score - displayScore) / 20 + 1);
    ShowScore(displayScore);
  }
  const Ref<engine::Collider> tapped = PopupManager::Instance()->PressedCollider();
  if (!tapped) return;
  constexpr std::string_view kStars[] = {"Star1bg", "Star2bg", "Star3bg"};
  const auto* const star = std::ranges::find(kStars, tapped->Object().Name());
  if (star != std::end(kStars)) ShowStarScore(static_cast<int>(star - kStars) + 1);
}
