/*
 * Lets feathers hop to a neighbouring plain jewel after a move, and leaves a jewel behind when
 * they are cleared. The feather and the jewel under it are one piece: featherColor and a picture
 * stand for the jewel, and a real one from the pool is put down only when the feather goes. OnMove
 * waits for a quiet board, pins both pieces, moves the plumes and lets Settle trade the places.
 */
#include "obstacles/throwers/Feather.h"

#include "board/Level.h"
#include "board/PathDataManager.h"
#include "board/PoolManager.h"
#include "engine/draw/Sprite.h"
#include "engine/motion/Tween.h"
#include "factory/PlacePiece.h"
#include "hud/bar/FlyTargetControl.h"
#include "obstacles/BoardHold.h"
#include "obstacles/BuildCrate.h"
#include "obstacles/Kinds.h"
#include "obstacles/throwers/ThrownPiece.h"
#include "pieces/Jewel.h"
#include "pieces/JewelColors.h"
#include "play/GameManager.h"

namespace {

bool IsQuiet() {
  const GameManager& game = *GameManager::current;
  return game.IsLanded && game.AllowMove && !game.JewelTogether && !game.IsFly && game.IsButterflyFly == 0 &&
         !game.IsEffectBombTime && game.isSpecialEffectPlaying == 0;
}

// A pinned piece has IsButterflyAttack set and fails this test, so two feathers can't claim the
// same jewel.
bool IsPerch(const Jewel& piece) {
  return piece.PowerUp == Jewel::kPlain && !piece.IsFruit && !piece.IsDirt && !piece.IsLilipad &&
         !piece.IsBomb && !piece.IsRandom && !piece.IsButterfly && !piece.IsMerger &&
         !piece.IsButterflyAttack && !piece.IsLocked();
}

// Asked again after a wait, since the piece may have been cleared in the meantime.
bool Stays(const Ref<Jewel>& piece) { return piece && piece->IsActive && !piece->IsDestroyed; }

void Pin(const Ref<Jewel>& piece, bool pinned) {
  if (!Stays(piece)) return;
  piece->IsButterflyAttack = piece->IsSwipe = pinned;
  piece->AllowMove = !pinned;
}

void LeaveJewel(std::string_view color, Cell cell) {
  if (const Ref<Jewel> jewel = PoolManager::current->GetPooledJewel(color)) PutPiece(*jewel, cell);
}

}  // namespace

// One that a level places or drops has no colour yet.
void Feather::Started() {
  if (featherColor.empty())
    UpdateColor(PoolManager::current->GetRandomColor({}, GameManager::current->level->JewelTypes, false));
}

void Feather::UpdateColor(std::string_view color) {
  featherColor = color;
  pooledJewel2->picture = JewelPicture(color);
}

// The piece goes at once, so that it never shares its cell with the jewel that it leaves.
void Feather::OnHit(int hp) {
  if (hp != 0) return;
  Jewel& piece = *Get<Jewel>();
  // Read before Destroy, as LeaveJewel needs the place afterwards.
  const Cell cell{piece.column, piece.row};
  const BoardHold hold;
  piece.AddShatterEffect();
  piece.Destroy();
  LeaveJewel(featherColor, cell);
}

// --- After a move ---

Ref<Jewel> Feather::ClaimNeighbor() const {
  const Jewel& own = *Get<Jewel>();
  if (own.IsLocked()) return nullptr;
  // The first fit wins, so the order matters: from column 3, row 4 it tries (3, 3), (3, 5), (4, 4)
  // and (2, 4).
  for (const Cell way : {Cell{0, -1}, {0, 1}, {1, 0}, {-1, 0}}) {
    const Cell cell{own.column + way.Column, own.row + way.Row};
    Ref<Jewel> piece = GameManager::current->level->GetJewel(cell.Column, cell.Row);
    if (piece && IsPerch(*piece) && PathDataManager::Instance()->IsFeatherCanMove(cell)) return piece;
  }
  return nullptr;
}

Steps Feather::OnMove() {
  const TurnHold turn;
  const Ref<Jewel> own = Get<Jewel>();
  co_await NextFrame();
  co_await Until(IsQuiet);
  const Ref<Jewel> target = Stays(own) ? ClaimNeighbor() : nullptr;
  if (!target) co_return;
  // Nothing is awaited between the claim and these pins, so a feather that looks next already
  // finds both pieces taken.
  Pin(own, true);
  Pin(target, true);
  const engine::Vec3 way = target->Object().Position() - Object().Position();
  rootAnim->Play("Feather_1");
  engine::Tween hop = engine::Tween::MoveLocal(MyfeatherObj, way, jumpTime).Ease(engine::Ease::OutCubic);
  co_await NextFrame();  // all feathers set off from the same quiet board
  const BoardHold hold;
  co_await hop;
  Pin(own, false);
  Pin(target, false);
  if (!Stays(own)) co_return;
  // The hop moved only the plumes. They return to their own piece, which PutPiece then moves as a
  // whole; if the target is gone, the feather stays in its old cell.
  MyfeatherObj->SetLocalPosition({});
  if (Stays(target)) Settle(*target);
}

// A feather on red at (3, 4) that hops to blue at (4, 4) turns blue and moves there, the blue
// jewel goes, and a pooled red one fills (3, 4). The cells, the old colour and the target's tag
// are read before the steps that change them.
void Feather::Settle(Jewel& target) {
  Jewel& own = *Get<Jewel>();
  const Cell from{own.column, own.row}, to{target.column, target.row};
  const std::string left = featherColor;
  UpdateColor(target.Object().tag);
  target.HideTipes();
  target.DestroySelf();
  PutPiece(own, to);
  LeaveJewel(left, from);
}

namespace {

void BuildFeather(SceneObject& object) {
  // The clip lasts as long as the default jumpTime, so the rocking ends with the hop.
  static const engine::ClipTable hopClips = {
      {.name = "Feather_1",
       .length = 0.35,
       .motion = {engine::Motion::Pop(1.25f), engine::Motion::Rock(14)}}};
  Jewel& piece = BuildThrownPiece(object, "Feather", "Effects/FeatherBreak");
  Feather& feather = object.Add<Feather>();
  feather.pooledJewel2 = AddLayer(piece, "");
  feather.pooledJewel2->size = {0.86f, 0.86f};
  // The plumes are apart from the layer that shows the jewel, so that it stays put while they hop.
  // The second feather is their child and goes along.
  SceneObject& plumes = piece.JewelPic->Object().AddChild("Feathers");
  AddPicture(plumes, "obstacles/feather_1", 2);
  piece.LilipadFlower = AddPicture(plumes.AddChild("broken1"), "obstacles/feather_2", 2).Object();
  feather.MyfeatherObj = plumes;
  feather.rootAnim = plumes.Add<Animator>().Use(hopClips);
}

}  // namespace

void AddFeathers(Kinds& kinds) {
  kinds.templates.Add("Pieces/Feather", BuildFeather);
  AddCrumbs(kinds.templates, "Effects/FeatherBreak", {engine::Emitter::Feathers});
  kinds.templates.Add("Effects/FeatherEffect", [](SceneObject& object) {
    BuildOwnToken(object, "obstacles/feather", "Feather_fiy", 0.2);
  });
  kinds.objectives.Add({.name = "Feather",
                        .icon = "obstacles/feather",
                        .aim = Aim::Block,
                        .token = {.clip = "Feather_fiy", .wait = 0.2f, .effect = "FeatherEffect"}});
  kinds.items.Add({.name = "Feather"});
}
