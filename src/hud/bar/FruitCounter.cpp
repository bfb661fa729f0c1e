#include "hud/bar/FruitCounter.h"

#include <algorithm>

#include "board/Level.h"
#include "board/ObjectiveKinds.h"
#include "engine/motion/Animator.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "pieces/looks/ab_s5_jewel.h"
#include "play/GameManager.h"
#include "state/config/Configure.h"

namespace {

// As long as its source stands, or has burst and more is just coming, a 0 is not the end of it.
bool MayGrowAgain(std::string_view name) {
  const std::string& source = ObjectiveKinds::Of(name).grownBy;
  if (source.empty() || !GameManager::current) return false;
  const Level& level = *GameManager::current->level;
  return level.Left(source) >= 1 || level.Left(name) >= 1;
}

}  // namespace

void FruitCounter::SetObstacleName(std::string_view Pic) {
  ObstacleName = Pic;
  const std::string picture = ab_s5_jewel::Plain(Pic, Configure::instance()->GetTargetRes(Pic));
  if (TargetImage) {
    TargetImage->sprite = picture;
  } else if (const Ref<engine::Image> own = Get<engine::Image>()) {
    own->sprite = picture;
  }
}

void FruitCounter::SetCount(int count, bool wait) {
  Count = count;
  if (wait) {
    if (Object().ActiveInScene()) Start(ShowNum(), "ShowNum");
  } else if (!ShowCount()) {
    return;
  }
  TellLevel();
  if (Count <= 0 && Object().ActiveInScene()) Start(CheckLevelCompleted(), "CheckLevelCompleted");
}

// Answers false for silver coins at 0: they count up and are never done.
bool FruitCounter::ShowCount() {
  const std::string number = std::to_string(Count);
  TargetNumber->text = TargetOkNumber->text = number;
  bool done = Count < 1;
  if (ObstacleName == "LeavesSpread") {
    const int spread = GameManager::current->level->LeavesSpreadNum;
    done = spread >= Count;
    TargetNumber->text = std::to_string(Count - spread);
    TargetOkNumber->text = std::to_string(spread) + "/" + number;
  } else if (done && MayGrowAgain(ObstacleName)) {
    TargetNumber->text = "0";
    done = false;
  } else if (done && ObjectiveKinds::Of(ObstacleName).countsUp) {
    return false;
  }
  TargetOk->SetActive(done);
  if (done) TargetNumber->text.clear();
  return true;
}

void FruitCounter::TellLevel() {
  const Ref<GameManager> game = GameManager::current;
  if (!game || !game->level) return;
  Level& level = *game->level;
  if (ObstacleName == "Parrot") {
    level.ParrotFly = Count;
    game->SetBorders();
  }
  if (ObstacleName == "RubberDuck") level.RubberDuckLeft = Count;
  if (TargetType == "Blocks") level.BlocksLeft = Count;
  if (TargetType == "Banana") level.BananaLeftAll = Count;
  if (TargetType == "Puzzle") level.PuzzleLeft = Count;
}

Steps FruitCounter::ShowNum() {
  co_await Seconds(1.7);
  ShowDropEffect();
  co_await Seconds(0.1);
  TargetNumber->text = Count < 1 ? "" : std::to_string(Count);
  TargetOk->SetActive(Count < 1);
}

void FruitCounter::OnDrop() {
  if (Count > 0 && Object().ActiveInScene()) SetCount(Count - 1, true);
}

void FruitCounter::OnDrop2(int units) {
  SetCount(Count - units);
  PlayAddEffect->Play("TargetBigEffect");
  ShowDropEffect();
}

void FruitCounter::OnDrop2_Add(int units) { OnDrop2(-units); }

// For what is counted up: so many of so many.
void FruitCounter::OnDrop3(int curNum, int maxNum) {
  Count = curNum;
  PlayAddEffect->Play("TargetBigEffect");
  TargetNumber->text = curNum < maxNum ? std::to_string(maxNum - curNum) : "";
  if (curNum < maxNum) return;
  TargetOk->SetActive(true);
  Start(CheckLevelCompleted(), "CheckLevelCompleted");
}

void FruitCounter::ShowDropEffect() {
  (ObstacleName == "Penguin" ? DropEffect2 : DropEffect)->SetActive(true);
}

Steps FruitCounter::CheckLevelCompleted() {
  if (TargetType == "Banana") co_await Seconds(1);
  if (GameManager::current) GameManager::current->IsLevelCompleted(false);
}

// --- Neither the game nor a tool calls these ---

void FruitCounter::PlayAni() { PlayAddEffect->Play("TargetBigEffectWait"); }
