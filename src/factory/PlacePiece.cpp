/*
 * Takes pieces out of the pools by their codes, puts them on cells and gives them their extras.
 * TakePiece settles pool, colour and hit points, PutPiece then places and shows the piece, and
 * RemovePiece hides it again. The pools and the running game's counters are shared, so some calls
 * change more than the piece they handle.
 */
#include "factory/PlacePiece.h"

#include <algorithm>
#include <array>
#include <cstdlib>
#include <string_view>

#include "board/Colors.h"
#include "board/Level.h"
#include "board/PoolManager.h"
#include "factory/MapCodes.h"
#include "obstacles/riders/Bomb.h"
#include "obstacles/riders/Butterfly.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"
#include "state/config/Configure.h"

namespace {

std::string ColorOf(const PieceOfCode& what, int code, const std::string& drawn) {
  return what.ownColor ? std::string(colors::OfCode(code)) : drawn;
}

Ref<Jewel> TakeJewel(PieceOfCode::Kind kind, const std::string& color) {
  PoolManager& pools = *PoolManager::current;
  if (kind == PieceOfCode::Orb) return pools.GetPooledJewel("orb");
  if (kind == PieceOfCode::Plain) return pools.GetPooledJewel(color);
  const Ref<Jewel> jewel = pools.GetPooledJewel("random");
  if (!jewel) return nullptr;
  jewel->column = jewel->row = -1;  // a cover over its last cell would keep its colour from it
  jewel->SetRandomColor(color, false);
  return jewel;
}

Ref<Jewel> TakeOther(const PieceOfCode& what, int type, const std::string& color) {
  PoolManager& pools = *PoolManager::current;
  switch (what.pool) {
    case Pieces::Dartses:
      return pools.GetPooledDarts(color);
    case Pieces::giftboxs:
      return pools.GetPooledGiftBox(type);
    case Pieces::feboxs:
      return pools.GetPooledFeBox(type);
    default:
      return pools.GetPooledPiece(what.pool);
  }
}

}  // namespace

Ref<Jewel> TakePiece(const PieceOfCode& what, int code, const std::string& drawnColor) {
  const std::string color = ColorOf(what, code, drawnColor);
  if (what.pool == Pieces::jewels) return TakeJewel(what.kind, color);
  // The type is the distance from the first code: in a range from 40 to 43, code 42 asks for type
  // 2.
  const Ref<Jewel> piece = TakeOther(what, code - what.codes.first, color);
  // The plain jewel leaves here, so it gets no hit points and BananaLeft stays as it is.
  if (!piece) return TakeJewel(PieceOfCode::Plain, color);

  if (what.pool == Pieces::bombs || what.pool == Pieces::Butterflys)
    piece->Object().tag = piece->color = color;
  // Counted when the fruit is taken, not when it is shown.
  if (what.pool == Pieces::fruits) --GameManager::current->level->BananaLeft;
  if (what.points == 0) return piece;
  if (what.pool == Pieces::lilipads) {
    piece->SetLilipadHitPoints(what.points);
  } else {
    piece->SetGiftboxHitPoints(what.points);
  }
  return piece;
}

void PutPiece(Jewel& piece, Cell cell) {
  piece.column = cell.Column;
  piece.row = cell.Row;
  piece.Object().SetPosition(engine::Vec3(static_cast<float>(cell.Column), static_cast<float>(cell.Row)));
  piece.Object().SetActive(true);
  if (piece.BombPref) piece.BombPref->SetColor(piece.color);
  if (piece.ButterflyPref) piece.ButterflyPref->SetColor(piece.color);
}

void RemovePiece(Jewel& piece) {
  // A random jewel wears the colour it drew; it goes back under the name that TakeJewel asks for.
  if (piece.IsRandom) piece.Object().tag = piece.color = "random";
  piece.OrbShooting = false;
  piece.Object().SetActive(false);
}

void GivePower(Jewel& piece, const PieceOfCode& what) {
  bool horizontal = what.power == PieceOfCode::LyingLine;
  // Turning lines alternate through a flag shared by the whole game: if it was false it becomes
  // true and this line is horizontal, and the next one is vertical.
  if (what.power == PieceOfCode::TurningLine) {
    bool& last = GameManager::current->LastSilverVertical;
    horizontal = last = !last;
  }
  const bool isBomb = what.power == PieceOfCode::Bomb;
  piece.SetPowerUp(
      {.powerup = isBomb ? Jewel::kBomb : Jewel::kLine, .horizontal = horizontal, .appearEffect = false});
}

void MayBringCollectItem(Jewel& piece) {
  const Ref<Configure> settings = Configure::instance();
  if (!settings || !settings->IsDropCollectLevel) return;
  GameManager& game = *GameManager::current;
  const CollectActivityData& rules = settings->DropCollectInfo;
  if (!settings->CollectCanDrop(game.level->DifficultyLevelGrade) ||
      PoolManager::current->GetActiveCollectCount() >= rules.ScreenMax)
    return;
  // The counter moves only for pieces that pass the checks above: with Interval 3, counts 3 and 6
  // bring an item. An Interval of 0 is taken as 1, which avoids a division by zero.
  if (++game.collectDropCounter % std::max(rules.Interval, 1) != 0) return;
  piece.AddCollectItem();
}
