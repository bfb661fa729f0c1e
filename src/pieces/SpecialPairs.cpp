#include "pieces/SpecialPairs.h"

#include <array>
#include <string>
#include <utility>

#include "board/CellCodes.h"
#include "board/Level.h"
#include "board/ObstacleBuilder.h"
#include "board/PoolManager.h"
#include "core/sound/SoundManager.h"
#include "engine/World.h"
#include "engine/scene/Clock.h"
#include "obstacles/Block.h"
#include "pieces/BlastLock.h"
#include "pieces/Jewel.h"
#include "pieces/effects/Beams.h"
#include "pieces/effects/JewelForwardShakeControl.h"
#include "play/GameManager.h"
#include "play/ShakingBomb.h"
#include "play/SpecialEffect.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"
#include "tutorial/guide/HintManager.h"

namespace {

constexpr double kLongestShake = 3;  // seconds
constexpr int kLineReach = 9;        // cells, of a line with a bomb
constexpr double kPace = 0.04;       // seconds a cell

JewelForwardShakeControl::Special LookOf(const Jewel& jewel) {
  return {.PowerUp = jewel.PowerUp, .color = jewel.Object().tag, .Horizontal = jewel.Horizontal};
}

// They shake side by side; it ends by itself.
PoolManager::Effect ShowShake(const Jewel& dragged, const Jewel& other) {
  const PoolManager::Effect shake = PoolManager::current->GetJewelForwardShakeEffect();
  if (!shake) return shake;
  const int columns = other.column - dragged.column, rows = other.row - dragged.row;
  const engine::Vec3 half(0.5f * static_cast<float>(columns), 0.5f * static_cast<float>(rows));
  shake->SetPosition(dragged.Object().Position() + half);
  shake->SetActive(true);
  const bool isFirst = columns > 0 || rows > 0;
  if (const Ref<JewelForwardShakeControl> control = shake->Get<JewelForwardShakeControl>())
    control->Init(LookOf(isFirst ? dragged : other), LookOf(isFirst ? other : dragged));
  if (const Ref<Animator> animator = shake->Get<Animator>())
    animator->Play(columns == 0 ? "JewelForwardShake2_A" : "JewelForwardShake_A");
  return shake;
}

// A special that was made anew can't be hit at once.
bool IsNew(const Ref<Jewel>& jewel) { return jewel && !jewel->isCanHint; }

// They go off a frame before the picture of the two ends: the next frame shows the blast.
Steps WaitFor(PoolManager::Effect shake, Ref<Jewel> dragged, Ref<Jewel> other) {
  const ShakingBomb shaking(GameManager::current);
  const Ref<Animator> animator = shake ? shake->Get<Animator>() : nullptr;
  const double begun = engine::clock().Now(), last = begun + kLongestShake;
  const double met =
      animator ? begun + animator->Length() - engine::Clock::kFrame - engine::Clock::kTolerance : begun;
  co_await While([shake, dragged, other, met, last] {
    const double now = engine::clock().Now();
    return ((shake->ActiveInScene() && now < met) || IsNew(dragged) || IsNew(other)) && now < last;
  });
}

void HideMarks(const Jewel& jewel) {
  for (const Look<SceneObject>* mark : {&jewel.Gold, &jewel.HorizontalSilver, &jewel.VerticalSilver})
    (*mark)->SetActive(false);
}

// A daily task.
void CountPair() {
  if (const Ref<GameData> player = GameData::instance()) player->AddTasksNumList(11, 1);
}

// --- Two of a kind ---

void MakeLine(Jewel& jewel, bool horizontal) {
  jewel.SetPowerUp({.powerup = Jewel::kLine, .horizontal = horizontal});
}

// A cover that has come over it meanwhile took its hit: it is a special on its own cell again.
void RestoreIfUnharmed(const Ref<Jewel>& jewel, int power) {
  if (!jewel || jewel->IsDestroyed || !jewel->IsActive) return;
  jewel->SetPowerUp({.powerup = power, .horizontal = jewel->Horizontal, .appearEffect = false});
  jewel->StopBounce();
  GameManager::current->OnJewelLand(jewel);
}

// While the two shake a blaze may take the dragged one, and these steps end with it: then the other one stays
// what it was.
class Partner {
 public:
  explicit Partner(const Ref<Jewel>& jewel) : _jewel(jewel), _power(jewel->PowerUp) {}
  Partner(const Partner&) = delete;
  ~Partner() {
    if (!_goesOff && GameManager::current) RestoreIfUnharmed(_jewel, _power);
  }
  void GoesOff() { _goesOff = true; }

 private:
  Ref<Jewel> _jewel;
  int _power;
  bool _goesOff = false;
};

// Two lines cross where the dragged one has come to; two bombs are one big one.
Steps FireAlike(Ref<Jewel> dragged, Ref<Jewel> other) {
  const bool lines = dragged->PowerUp == Jewel::kLine;
  const PoolManager::Effect shake = ShowShake(*dragged, *other);
  if (lines) {
    const bool sideways = dragged->row == other->row;
    MakeLine(*other, sideways);
    MakeLine(*dragged, !sideways);
    other->Object().SetPosition(dragged->Object().Position());
  }
  GameManager::current->OnValidSwipe();
  Partner partner(other);
  HideMarks(*dragged);
  HideMarks(*other);
  co_await WaitFor(shake, dragged, other);
  partner.GoesOff();

  const Level& level = *GameManager::current->level;
  const int column = dragged->column, row = dragged->row;
  if (lines) {
    const bool leaves = level.GetLeavesSpreadAtLocation(column, row) ||
                        (other && level.GetLeavesSpreadAtLocation(other->column, other->row));
    dragged->OnHit({.target = other, .IsLeavesSpread = leaves});
    if (other) other->OnHit({.target = dragged, .usePos = true, .IsLeavesSpread = leaves});
  } else {
    dragged->PowerUp = Jewel::kBigBomb;
    if (other) other->PowerUp = Jewel::kPlain;  // the big one reaches it
    dragged->OnHit(
        {.target = other, .IsLeavesSpread = level.GetLeavesSpreadAtLocationBomb(column, row, true)});
  }
  if (lines || !dragged->IsDestroyed) RestoreIfUnharmed(other, lines ? Jewel::kLine : Jewel::kBomb);
  RestoreIfUnharmed(dragged, lines ? Jewel::kLine : Jewel::kBomb);
  GameManager::current->ShakeByTweenEffect(0.5f, 20);
  CountPair();
}

// --- A line and a bomb: three lines each way ---

class BombTime {
 public:
  BombTime() { GameManager::current->IsEffectBombTime = true; }
  BombTime(const BombTime&) = delete;
  ~BombTime() {
    if (GameManager::current) GameManager::current->IsEffectBombTime = false;
  }
};

// Three cells wide, in one direction.
struct Swath {
  std::string_view side;
  Cell step;
  Cell across;  // from one lane to the next
  std::array<bool, 3> carriesLeaves;
  std::array<bool, 3> isStopped{};

  Swath(std::string_view name, Cell forward, Cell sideward, bool leaves)
      : side(name), step(forward), across(sideward), carriesLeaves{leaves, leaves, leaves} {}

  Cell At(Cell centre, int lane, int distance) const {
    return {centre.Column + distance * step.Column + (lane - 1) * across.Column,
            centre.Row + distance * step.Row + (lane - 1) * across.Row};
  }
};

void HitCell(const Ref<Jewel>& dragged, const std::string& color2, Swath& swath, int lane, Cell cell,
             bool overGaps) {
  GameManager& game = *GameManager::current;
  const Level& level = *game.level;
  const int column = cell.Column, row = cell.Row;
  if (swath.isStopped[lane] || !level.Has(column, row)) return;
  bool& leaves = swath.carriesLeaves[lane];
  const bool takesLeaves = level.GetLeavesSpreadAtLocationOne(column, row);
  const Ref<Jewel> piece = level.GetJewel(column, row);
  if (piece && !level.GetGhostAtLocation(column, row)) {
    swath.isStopped[lane] =
        Configure::instance()->CheckLilipadHardStopEffect(piece, swath.side, piece->IsLilipadHard);
    leaves = !piece->IsLocked() && !piece->IsLilipad && (leaves || takesLeaves);
    piece->OnHit({.target = dragged,
                  .is_effect_hit = true,
                  .IsLeavesSpread = leaves,
                  .PlaySound = swath.step.Column == 0});
    return;
  }
  leaves = (leaves && takesLeaves) || (overGaps && level.IsID_Cell(cell::kNone, column, row));
  game.OnHit({.jewel = dragged,
              .column = column,
              .row = row,
              .powerup = Hit::kLine,
              .IsLeavesSpread = leaves,
              .color2 = color2});
}

void ShowBlast(const Ref<Jewel>& dragged, bool horizontal) {
  const engine::Vec3 place = dragged->Object().Position();
  ShowBombBlast(place, dragged->Object().tag);
  const engine::Vec3 aside = horizontal ? engine::Vec3(0, 1) : engine::Vec3(1, 0);
  for (const engine::Vec3 beam : {place, place - aside, place + aside})
    dragged->AddSilverBeams(beam, horizontal, false);
  SoundManager::current()->PlaySilverExplosionSound();
  GameManager::current->ShakeByTweenEffect(0.5f, 20);
}

// Leaves on one of the two cells come to the other one, and go along.
bool TakeLeaves(Cell a, Cell b) {
  const Level& level = *GameManager::current->level;
  if (!level.GetLeavesSpreadAtLocation(a.Column, a.Row) && !level.GetLeavesSpreadAtLocation(b.Column, b.Row))
    return false;
  for (const Cell cell : {a, b}) {
    if (!level.CanLeavesSpreadAtLocation(cell.Column, cell.Row))
      GameManager::current->AddItem({.name = "LeavesSpread", .position = cell});
  }
  return true;
}

// The centre is handed in: an orb that the sweep reaches takes the dragged piece's cell.
Steps SweepBothWays(Ref<Jewel> dragged, Cell centre, std::string color2, bool horizontal, bool leaves) {
  std::array<Swath, 2> ways =
      horizontal ? std::array{Swath("right", {1, 0}, {0, 1}, leaves), Swath("left", {-1, 0}, {0, 1}, leaves)}
                 : std::array{Swath("up", {0, 1}, {1, 0}, leaves), Swath("down", {0, -1}, {-1, 0}, leaves)};
  // The cells next to the centre are hit once: by the lying lines.
  for (int distance = horizontal ? 0 : 2; distance <= kLineReach; ++distance) {
    for (int lane = 0; lane < 3; ++lane) {
      for (Swath& way : ways)
        HitCell(dragged, color2, way, lane, way.At(centre, lane, distance), horizontal && distance <= 1);
    }
    co_await Seconds(kPace);
  }
}

Steps SweepBoard(Ref<Jewel> dragged, Ref<Jewel> other) {
  const SpecialEffect holdsMatches;
  const BombTime holdsThemToo;
  const BlastLock holdsPieces(dragged->id);
  GameManager& game = *GameManager::current;
  const Cell cell{dragged->column, dragged->row}, otherCell{other->column, other->row};
  const std::string color2 = other->color;

  const PoolManager::Effect shake = ShowShake(*dragged, *other);
  dragged->RedeemMarker();
  other->RedeemMarker();
  dragged->SetPowerUp({.powerup = Jewel::kPlain});
  other->SetPowerUp({.powerup = Jewel::kPlain});
  dragged->SetJewelPicVisiable(false);
  dragged->IsDestroyed = true;
  other->Destroy();
  co_await WaitFor(shake, dragged, nullptr);

  ShowBlast(dragged, true);
  game.OnValidSwipe();
  const bool leaves = TakeLeaves(cell, otherCell);
  if (leaves) co_await NextFrame();
  game.AddCellHighlights2(cell.Column, cell.Row);
  co_await SweepBothWays(dragged, cell, color2, true, leaves);
  ShowBlast(dragged, false);
  co_await SweepBothWays(dragged, cell, color2, false, leaves);
  game.OnHit(
      {.jewel = dragged, .column = cell.Column, .row = cell.Row, .powerup = Hit::kLine, .color2 = color2});
}

Steps FireLineWithBomb(Ref<Jewel> dragged, Ref<Jewel> other) {
  co_await SweepBoard(dragged, other);
  CountPair();
  dragged->Destroy();
}

}  // namespace

Steps FirePair(Ref<Jewel> dragged, Ref<Jewel> other) {
  EndExplosionPreview();
  if (dragged->PowerUp == other->PowerUp) return FireAlike(std::move(dragged), std::move(other));
  return FireLineWithBomb(std::move(dragged), std::move(other));
}

void EndExplosionPreview() {
  HintManager* lesson = HintManager::current.get();
  if (!lesson || lesson->explodePreview == -1) return;
  lesson->UnGrayAll();
  lesson->explodePreview = -1;
}
