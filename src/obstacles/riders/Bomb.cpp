#include "obstacles/riders/Bomb.h"

#include <algorithm>
#include <cctype>

#include "board/Level.h"
#include "board/ObstacleBuilder.h"
#include "board/PoolManager.h"
#include "core/sound/SoundManager.h"
#include "engine/draw/WorldText.h"
#include "obstacles/BoardHold.h"
#include "obstacles/BuildCrate.h"
#include "obstacles/BuildStaged.h"
#include "obstacles/Kinds.h"
#include "obstacles/Recounts.h"
#include "obstacles/effects/Burst.h"
#include "obstacles/riders/BuildRider.h"
#include "pieces/EffectBuild.h"
#include "pieces/JewelColors.h"
#include "pieces/PieceTemplates.h"
#include "play/GameManager.h"

using engine::Motion;

namespace {

constexpr int kUrgent = 3;  // moves left
constexpr engine::Color kInk = engine::Color::Rgb(0x1a1036), kAlarm = engine::Color::Rgb(0xe01030);

bool IsQuiet() {
  const GameManager& game = *GameManager::current;
  return game.IsLanded && !game.IsFly && game.IsButterflyFly == 0 && !game.IsRocketGunHit;
}

// A chain or a lock on the bomb's cell makes the crate stronger.
std::string CrateFor(std::string color, int code) {
  constexpr int kChained = 10, kLocked = 11;
  if (color == "white" || JewelPicture(color).empty()) return "ColorCrateLock";
  color[0] = static_cast<char>(std::toupper(color[0]));
  return color + "ColorCrate" + (code == kChained ? "2" : code == kLocked ? "3" : "");
}

}  // namespace

void Bomb::Activated() {
  explosionDelay = GameManager::current->level->BombPhase;
  count_down = 0;
  IsOnHit = false;
  Sparkle->SetActive(true);
  ShowTime(explosionDelay);
}

void Bomb::SetColor(std::string_view color) {
  if (!JewelPicture(color).empty()) spriteRenderer->picture = "jewels/countdown_" + std::string(color);
}

void Bomb::ShowTime(int moves) {
  TimeText->text = std::to_string(std::max(moves, 0));
  TimeText->style.color = moves <= kUrgent ? kAlarm : kInk;
}

// --- Its time runs out ---

Steps Bomb::CountDownWait() {
  const TurnHold turn;
  ShowTime(explosionDelay - 1);
  clips->Play(explosionDelay - 1 <= kUrgent ? "BombJewel_urgent" : "BombJewel_tick");
  co_await Until(IsQuiet);
  ShowTime(--explosionDelay);
  if (explosionDelay > 0 || count_down == kExploded || !GameManager::current->IsInPlay()) co_return;
  count_down = kExploded;
  co_await NextFrame();  // all bombs of a move see the same quiet board
  co_await Explode();
}

Steps Bomb::Explode() {
  const BoardHold hold;
  const Ref<Jewel> piece = Get<Jewel>();
  clips->Play("BombJewel_disappear");
  co_await Seconds(WaitBombTime);
  co_await Until([piece] { return piece->IsLanded && piece->AllowMove; });  // a parrot may have moved it
  if (piece->IsDestroyed) co_return;

  GameManager& game = *GameManager::current;
  const Cell cell{piece->column, piece->row};
  const std::string crate =
      CrateFor(piece->color, game.level->getLevelMapCodeAtLocation(cell.Column, cell.Row));
  if (const Ref<Block> chain = game.level->BlockMap.Get(cell.Column, cell.Row)) chain->Object().Destroy();
  PoolManager::current->ShowEffect("BombToCrate", Object().Position());
  SoundManager::current()->PlaySound("BombTimeUpSound");
  piece->IsDestroyed = true;
  game.AddItem({.name = crate, .position = cell, .playAdmissionAnimation = true});
  UpdateTragetNum("ColorCrate");
  Object().SetActive(false);
}

// --- It is cleared in time ---

void Bomb::OnHit() {
  if (std::exchange(IsOnHit, true)) return;
  Sparkle->SetActive(false);
  Start(OnHitWait(), "OnHitWait");
}

// The piece then goes like any other, and counts for its colour.
Steps Bomb::OnHitWait() {
  co_await NextFrame();
  PoolManager::current->ShowEffect("DartsHitEffect", Object().Position());
  SoundManager::current()->PlaySound("BombExplosionSound");
  EjectWithHit();
}

void Bomb::EjectWithHit() {
  GameManager& game = *GameManager::current;
  const int column = Get<Jewel>()->column, row = Get<Jewel>()->row;
  const bool spreads = game.level->GetLeavesSpreadAtLocation(column, row);
  for (const Cell cell : {Cell{column, row - 1}, {column, row + 1}, {column - 1, row}, {column + 1, row}}) {
    if (!game.level->Has(cell.Column, cell.Row)) continue;
    if (const Ref<Jewel> piece = PoolManager::current->GetJewelAtLocation(cell.Column, cell.Row)) {
      piece->OnHit({.IsLeavesSpread = spreads});
    } else {
      game.OnHit({.column = cell.Column, .row = cell.Row, .powerup = Hit::kLine, .is_effect_hit = true});
    }
  }
}

namespace {

engine::WorldText& AddDial(SceneObject& body) {
  engine::WorldText& dial = body.AddChild("TimeText").Add<engine::WorldText>();
  dial.Object().SetLocalPosition(Drawn(62, 71));
  dial.style = {.size = 0.4f, .outline = engine::Color::Rgb(0xffffff), .outlineWidth = 0.07f};
  dial.layer = engine::SortingLayer::GameBoard;
  dial.order = kCoverOrder - 1;  // a chain doesn't hide it
  return dial;
}

SceneObject& AddFuse(SceneObject& body) {
  SceneObject& tip = body.AddChild("Sparkle");
  tip.SetLocalPosition(Drawn(112, 14));
  tip.SetLocalScale(0.45f);
  engine::Particles& sparks = effects::AddSpray(tip, {.emitter = engine::Emitter::Sparks,
                                                      .count = 5,
                                                      .life = 0.5f,
                                                      .spread = 0.5f,
                                                      .color = effects::kGold,
                                                      .loops = true});
  sparks.layer = engine::SortingLayer::GameBoard;
  sparks.order = 3;
  return tip;
}

void BuildBomb(SceneObject& object) {
  static const engine::ClipTable bombClips = {
      {.name = "BombJewel_appear", .length = 0.25, .motion = {Motion::ScaleIn()}},
      {.name = "BombJewel_tick", .length = 0.25, .motion = {Motion::Pop(1.12f)}},
      {.name = "BombJewel_urgent",
       .length = 0.7,
       .loop = true,
       .motion = {Motion::Breathe(0.07f), Motion::Glow(0.3f)}},
      {.name = "BombJewel_disappear", .length = 0.2, .motion = {effects::Swell(1, 1.35f), Motion::Shake()}}};
  Jewel& piece = AddPiece(object, "blue");
  Bomb& bomb = object.Add<Bomb>();
  bomb.spriteRenderer = AddBody(piece, "jewels/countdown_blue");
  bomb.clips = AddBodyClips(piece, bombClips, "BombJewel_appear");
  bomb.TimeText = AddDial(piece.JewelPic->Object());
  bomb.Sparkle = AddFuse(piece.JewelPic->Object());
}

}  // namespace

void AddCountdownBombs(Kinds& kinds) {
  kinds.templates.Add("Pieces/Bomb", BuildBomb);
  AddBurst(kinds.templates, "BombToCrate", {.bits = "effects/puff", .color = 0xff8a2b});
}
