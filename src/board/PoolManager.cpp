/*
 * Stocks the pieces and effects of a level and lends them out over and over. Created fills the
 * pools; later the getters search them with FindFree, and if nothing fits, some build another
 * through Make while others return null. No list of borrowed objects is kept: being shown is what
 * marks one as taken, and hiding it gives it back. A caller should therefore show what it got
 * before asking again, or it may receive the same object twice.
 */
#include "board/PoolManager.h"

#include <algorithm>

#include "board/Colors.h"
#include "board/ObjectiveKinds.h"
#include "engine/World.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/files/Store.h"
#include "engine/scene/Missing.h"
#include "engine/scene/Templates.h"
#include "pieces/Jewel.h"
#include "pieces/effects/JewelBombForwardShakeControl.h"
#include "pieces/feedback/JewelScore.h"
#include "state/ChosenLevel.h"
#include "state/config/Configure.h"
#include "state/config/ConfigureKeys.h"
#include "state/save/GameData.h"

// Pieces that have a template each. Jewels, darts and boxes have one for every colour or type.
struct PoolManager::PieceRow {
  Pieces pool;
  std::string_view name;  // of the template
};

constexpr PoolManager::PieceRow PoolManager::kPieces[] = {
    {.pool = Pieces::bombs, .name = "Bomb"},
    {.pool = Pieces::Butterflys, .name = "Butterfly"},
    {.pool = Pieces::fruits, .name = "Fruit"},
    {.pool = Pieces::lilipads, .name = "Lilipad"},
    {.pool = Pieces::lilipadsHard, .name = "LilipadHard"},
    {.pool = Pieces::lilipadStrongs, .name = "LilipadStrong"},
    {.pool = Pieces::Snowmans, .name = "Snowman"},
    {.pool = Pieces::Fossils, .name = "Fossil"},
    {.pool = Pieces::Feathers, .name = "Feather"},
    {.pool = Pieces::Parrots, .name = "Parrot"},
    {.pool = Pieces::SilverDolls, .name = "SilverDoll"},
    {.pool = Pieces::GoldenDolls, .name = "GoldenDoll"},
    {.pool = Pieces::ColdColas, .name = "ColdCola"},
    {.pool = Pieces::SilverCoinList, .name = "SilverCoin"},
    {.pool = Pieces::Pumpkins, .name = "Pumpkin"},
    {.pool = Pieces::dirts, .name = "Dirt"},
};

struct PoolManager::EffectRow {
  Effects pool;
  std::string_view name;  // of the template
  int stock = 0;          // made before the level begins
  // With isSpared as well, the pool stays empty while power is saved, and Take then has nothing to
  // give.
  bool isFixed = false;   // there are never more than that
  bool isSpared = false;  // no stock while the player saves power
  bool isInHand = false;  // in use until it is hidden itself; others are free as soon as nobody sees them
};

// In the order of the pools.
constexpr PoolManager::EffectRow PoolManager::kEffects[] = {
    {.pool = Effects::dustEffects, .name = "Dust", .stock = 10, .isFixed = true, .isSpared = true},
    {.pool = Effects::goldExplosionEffects,
     .name = "GoldExplosion",
     .stock = 12,
     .isFixed = true,
     .isSpared = true},
    {.pool = Effects::goldGlowEffects, .name = "GoldGlow", .isInHand = true},
    {.pool = Effects::silverEffects, .name = "SilverEffect", .stock = 30, .isFixed = true, .isInHand = true},
    {.pool = Effects::OrbShootingEffects, .name = "OrbShooting", .stock = 20, .isInHand = true},
    {.pool = Effects::silverExplosions, .name = "BarEffect", .stock = 20, .isSpared = true},
    {.pool = Effects::SilverExplosionsCellEffects,
     .name = "SilverExplosionsCell",
     .stock = 10,
     .isFixed = true},
    {.pool = Effects::BarEffectBoomEffects, .name = "BarEffectBoom"},
    {.pool = Effects::thunderbolts, .name = "Thunderbolt", .stock = 1},
    {.pool = Effects::rocketEffects, .name = "RocketEffect"},
    {.pool = Effects::LilipadHardStop, .name = "LilipadHardStop"},
    {.pool = Effects::CloudsBreak1Effects, .name = "CloudsBreak1"},
    {.pool = Effects::CloudsBreak2Effects, .name = "CloudsBreak2"},
    {.pool = Effects::CloudsBreak3Effects, .name = "CloudsBreak3"},
    {.pool = Effects::CloudsIdleEffects, .name = "CloudsIdle"},
    {.pool = Effects::ArrowTowerHitEffects, .name = "ArrowTowerHitEffect"},
    {.pool = Effects::Fort1Effects, .name = "Fort1Effect"},
    {.pool = Effects::Fort4Effects, .name = "Fort4Effect"},
    {.pool = Effects::JewelForwardShakeEffects, .name = "JewelForwardShake", .stock = 1},
    {.pool = Effects::JewelBarEffectBoomEffects, .name = "JewelBarEffectBoom", .stock = 1, .isInHand = true},
    {.pool = Effects::JewelForwardOrbShakeEffects, .name = "JewelForwardOrbShake", .stock = 1},
    {.pool = Effects::JewelForwardOrb2ShakeEffects, .name = "JewelForwardOrb2Shake"},
    {.pool = Effects::JewelFireEffects, .name = "JewelFire", .stock = 20, .isInHand = true},
    {.pool = Effects::JewelSilvers, .name = "JewelSilver", .stock = 20, .isInHand = true},
    {.pool = Effects::JewelTipsBlues, .name = "JewelTipsBlue", .stock = 6, .isInHand = true},
    {.pool = Effects::CellHighlight, .name = "CellHighlight", .stock = 40},
    {.pool = Effects::starSpawnEffects, .name = "StarSpawnEffect", .stock = 10, .isSpared = true},
    {.pool = Effects::ArrowEffects, .name = "ArrowEffect", .stock = 9},
    {.pool = Effects::timeBonuses, .name = "TimeBonus", .stock = 10},
    {.pool = Effects::timeBonuses3, .name = "TimeBonus3", .stock = 10},
    {.pool = Effects::collectItem, .name = "CollectItem", .stock = 10},
    {.pool = Effects::ButterflyHitEffects, .name = "ButterflyHitEffect"},
    {.pool = Effects::DartsFlyEffects, .name = "DartsFlyEffect"},
    {.pool = Effects::DartsHitEffects, .name = "DartsHitEffect"},
    {.pool = Effects::DartsSelected, .name = "DartsSelected"},
    {.pool = Effects::RGFlyEffects, .name = "RGFly"},
    {.pool = Effects::RGCEffects, .name = "RGC"},
    {.pool = Effects::BirdBlueCollectEffectEffects, .name = "BirdBlueCollectEffect"},
    {.pool = Effects::BirdBlueLineEffectEffects, .name = "BirdBlueLineEffect"},
    {.pool = Effects::TrophyJewelEffects, .name = "TrophyJewel", .stock = 4},
    {.pool = Effects::TrophyButterflyFlyEffects, .name = "TrophyButterflyFly"},
    {.pool = Effects::TrophyDartsFlyEffects, .name = "TrophyDartsFly"},
    {.pool = Effects::TrophyPufferfishFlyEffects, .name = "TrophyPufferfishFly"},
    {.pool = Effects::FlyFlowerEffects, .name = "FlyFlowerEffect"},
    {.pool = Effects::FlyLawnEffects, .name = "FlyLawnEffect"},
    {.pool = Effects::GlowwormEffects, .name = "GlowwormEffect", .stock = 10},
    {.pool = Effects::ParrotEffects, .name = "ParrotEffect"},
    {.pool = Effects::SilverCoinEffects, .name = "SilverCoinEffect"},
    {.pool = Effects::FeatherEffects, .name = "FeatherEffect"},
    {.pool = Effects::FlyTarget2Effects, .name = "FlyTarget2Effect", .stock = 5},
    {.pool = Effects::FlyTarget3Effects, .name = "FlyTarget3Effect", .stock = 5},
    {.pool = Effects::timeBonusFlyEffect, .name = "TimeBonusFly", .stock = 2},
    {.pool = Effects::EndShootingEffects, .name = "EndShootingEffect", .stock = 10},
    {.pool = Effects::StarFlyEffects, .name = "StarFly", .stock = 3},
    {.pool = Effects::laserEnergys, .name = "LaserEnergy"},
    {.pool = Effects::Prop4Effects, .name = "Prop4Effect"},
    {.pool = Effects::FlyTargetEffects, .name = "FlyTargetEffect", .stock = 20},
    {.pool = Effects::JewelBombForwardShakeEffects, .name = "JewelBombForwardShake", .stock = 1},
};

namespace {

// Each level's pools start with so many.
constexpr int kJewelsOfAColor = 20, kOrbs = 4;
// GetPooledJewelShatter makes no more of these, so this is also how many of one colour can be seen
// at once.
constexpr int kShattersOfAColor = 20, kOrbShatters = 6;
constexpr int kScores = 50;

std::string PiecePath(std::string_view name) { return "Pieces/" + std::string(name); }
std::string EffectPath(std::string_view name) { return "Effects/" + std::string(name); }

// Things with wings come in the colours that are dealt. Who asks for another one, or for none, gets blue.
std::string_view WithWings(std::string_view color) {
  // Returns the table's own entry instead of the argument, so the view does not hang on the
  // caller's string.
  const auto* known = std::ranges::find(colors::kDealt, color);
  return known == colors::kDealt.end() ? colors::kDealt.front() : *known;
}

// Being hidden is not enough: a piece that is still clearing or leaving has not finished its last
// use. Null entries are not spare either, which lets FindFree pass the piece to `fits` without a
// test.
bool IsSpare(const Ref<Jewel>& jewel) {
  return jewel && !jewel->Object().ActiveInScene() && !jewel->IsClearing && !jewel->IsLeaving();
}
bool IsSpare(const Ref<SceneObject>& effect) {
  return effect && !effect->ActiveInScene() && !effect->IsLeaving();
}

// The first that is free and fits.
template <class T, class Fits>
Ref<T> FindFree(const std::vector<Ref<T>>& pool, const Fits& fits) {
  for (const Ref<T>& one : pool) {
    if (IsSpare(one) && fits(*one)) return one;
  }
  return nullptr;
}
constexpr auto kAny = [](const auto&) { return true; };

// Hiding is all it takes to return effects to their pool; the pool itself keeps its size.
void HideAll(const std::vector<Ref<SceneObject>>& effects) {
  for (const Ref<SceneObject>& effect : effects) {
    if (effect) effect->SetActive(false);
  }
}

}  // namespace

PoolManager::PoolManager() = default;
PoolManager::~PoolManager() = default;

void PoolManager::Created() {
  // Set before the pools are filled, so that whatever is built in CreatePool can already find the
  // manager.
  current = this;
  CreatePool();
}

void PoolManager::CreatePool() {
  // Colours are made in turns, so the pool mixes them, and a search for one colour has to skip the
  // others. Orbs are left out here and get their own smaller number below.
  for (int i = 0; i < kJewelsOfAColor; ++i) {
    for (const std::string_view color : Colors) {
      if (color != "orb") Make(Pieces::jewels, PiecePath(color));
    }
  }
  for (int i = 0; i < kOrbs; ++i) Make(Pieces::jewels, PiecePath("orb"));

  const Ref<Configure> settings = Configure::instance();
  // Without a Configure there is nowhere to keep the choice, and the full stock is made.
  if (settings)
    settings->powersavingmode = engine::store().GetInt(ConfigureKeys::string_powersavingmode) == 1;
  CreateEffects(settings && settings->powersavingmode);
}

void PoolManager::CreateEffects(bool savesPower) {
  for (const EffectRow& row : kEffects) {
    // Only the stock is skipped. A pool that is not fixed can still grow later, when Take finds it
    // empty.
    if (savesPower && row.isSpared) continue;
    for (int i = 0; i < row.stock; ++i) Make(row.pool, EffectPath(row.name));
  }
  // These three exist once each and stay outside the pools. They are made even while power is
  // saved, hence their place before the return below.
  _selectJewels = New(EffectPath("SelectJewel"));
  _changeJewels = New(EffectPath("ChangeJewel"));
  _laserAddMaxEffect = New(EffectPath("LaserAddMaxEffect"));
  for (const Ref<SceneObject>& single : {_selectJewels, _changeJewels, _laserAddMaxEffect}) {
    if (single) single->SetActive(false);
  }
  // From here on come shatters and scores. While power is saved there are none, and their getters
  // answer with nothing.
  if (savesPower) return;

  for (const std::string_view color : Colors) {
    if (color == "random") continue;  // it has a colour by the time it breaks
    for (int i = 0; i < (color == "orb" ? kOrbShatters : kShattersOfAColor); ++i)
      Make(Effects::shatterEffects, EffectPath("ShatterEffect_") + std::string(color));
  }
  if (KindOfLevel() == LevelKind::Silver) return;  // it counts no points
  for (int i = 0; i < kScores; ++i) {
    const Ref<SceneObject> score = New(EffectPath("JewelScore"));
    // A missing template would be missing the next time too, so the loop ends instead of trying
    // all 50.
    if (!score) break;
    score->SetActive(false);
    _jewelScores.push_back(score->Get<JewelScore>());
  }
}

// The object is named after the last part of the path: "Effects/JewelScore" gives "JewelScore". A
// path without a slash is used whole, because npos + 1 is 0. If there is no template, that is
// noted and the result is null.
Ref<SceneObject> PoolManager::New(const std::string& path) {
  if (const engine::Templates::Builder* builder = engine::templates().Find(path))
    return engine::Instantiate(path.substr(path.rfind('/') + 1), *builder);
  engine::Missing::Note(engine::Missing::Kind::Template, path);
  return nullptr;
}

Ref<Jewel> PoolManager::Make(Pieces kind, const std::string& path) {
  const Ref<SceneObject> object = New(path);
  const Ref<Jewel> jewel = object ? object->Get<Jewel>() : nullptr;
  if (!jewel) {
    // insert tells whether the path is new, so each missing piece is reported once, however often
    // it is asked for.
    if (_missing.insert(path).second) engine::Log::Warning("there is no piece {}", path);
    return nullptr;
  }
  jewel->pool = kind;
  // Must be read before push_back: with 12 pieces in the pool the new one gets slot 12, which is
  // its index. Taking a piece out of the middle of a pool would make the slots after it wrong.
  jewel->poolSlot = static_cast<int>(PoolOf(kind).size());
  PoolOf(kind).push_back(jewel);
  // A new object starts hidden, which makes it spare until somebody shows it.
  object->SetActive(false);
  return jewel;
}

// Unlike a piece, an effect gets no slot number, and its pool holds the plain scene object.
Ref<SceneObject> PoolManager::Make(Effects kind, const std::string& path) {
  const Ref<SceneObject> effect = New(path);
  if (!effect) return nullptr;
  effect->SetActive(false);
  return PoolOf(kind).emplace_back(effect);
}

// --- Pieces ---

Ref<Jewel> PoolManager::GetPooledJewel(std::string_view color) {
  const auto find = [&](std::string_view wanted) {
    return FindFree(GetJewels(), [&](const Jewel& jewel) {
      // A random piece answers to "random" only, whatever colour it carries at the moment.
      return (jewel.IsRandom ? std::string_view("random") : jewel.color) == wanted;
    });
  };
  if (Ref<Jewel> jewel = find(color)) return jewel;
  // A name that is not in Colors falls back to the first colour there, but only after the pool was
  // searched for the name itself. Colors must not be empty, as front() is evaluated for unknown
  // names.
  const std::string_view known = std::ranges::count(Colors, color) > 0 ? color : Colors.front();
  if (known != color) {
    if (Ref<Jewel> jewel = find(known)) return jewel;
  }
  return Make(Pieces::jewels, PiecePath(known));
}

Ref<Jewel> PoolManager::Take(Pieces kind) {
  if (Ref<Jewel> piece = FindFree(GetPieces(kind), kAny)) return piece;
  // The row is used without a test, so each kind passed here needs an entry in kPieces. The order
  // of that table does not matter.
  return Make(kind, PiecePath(std::ranges::find(kPieces, kind, &PieceRow::pool)->name));
}

Ref<Jewel> PoolManager::GetPooledDarts(std::string_view color) {
  const std::string_view known = WithWings(color);
  // The tag of a darts template has to be the plain colour name. With another tag the search would
  // pass over the darts already made, and each call would add one more.
  const auto fits = [&](const Jewel& jewel) { return jewel.Object().tag == known; };
  if (Ref<Jewel> darts = FindFree(GetPieces(Pieces::Dartses), fits)) return darts;
  return Make(Pieces::Dartses, PiecePath("Darts_") + std::string(known));
}

// The type is both the test for a spare box and the end of the template's name: type 3 of
// "GiftBox_" is built from "Pieces/GiftBox_3". Iron boxes and gift boxes share the GiftboxType
// field but not the pool.
Ref<Jewel> PoolManager::TakeBox(Pieces kind, std::string_view name, int type) {
  const auto fits = [&](const Jewel& jewel) { return jewel.GiftboxType == type; };
  if (Ref<Jewel> box = FindFree(GetPieces(kind), fits)) return box;
  return Make(kind, PiecePath(name) + std::to_string(type));
}
Ref<Jewel> PoolManager::GetPooledGiftBox(int type) { return TakeBox(Pieces::giftboxs, "GiftBox_", type); }
Ref<Jewel> PoolManager::GetPooledFeBox(int type) { return TakeBox(Pieces::feboxs, "FeBox_", type); }

// --- Effects ---

PoolManager::Effect PoolManager::Take(Effects kind) {
  // Checked while compiling: row i of kEffects must describe the pool whose enum value is i. A row
  // added in the wrong place stops the build instead of handing out the wrong effect.
  constexpr bool isInOrder = [] {
    for (int i = 0; i < static_cast<int>(std::size(kEffects)); ++i) {
      if (kEffects[i].pool != static_cast<Effects>(i)) return false;
    }
    return true;
  }();
  static_assert(isInOrder);
  // Direct indexing works because of that check. Shatters and flying butterflies have no row, so
  // their kinds must not be passed here; they have getters of their own.
  const EffectRow& row = kEffects[static_cast<int>(kind)];
  // ActiveSelf stays true when only a parent is hidden. An effect in hand is thus kept for its
  // holder although nobody sees it, while others are free in that state.
  const auto fits = [&](const SceneObject& effect) { return !row.isInHand || !effect.ActiveSelf(); };
  if (Ref<SceneObject> effect = FindFree(PoolOf(kind), fits)) return effect;
  // All of a fixed stock in use gives null, so a caller must be ready to go without the effect.
  if (row.isFixed) return nullptr;
  return Make(kind, EffectPath(row.name));
}

PoolManager::Effect PoolManager::GetEffect(std::string_view name) {
  const EffectRow* row = std::ranges::find(kEffects, name, &EffectRow::name);
  if (row != std::end(kEffects)) return Take(row->pool);
  // Names outside the table get a pool of their own on first request. These pools have no stock
  // and no limit, and each grows by one whenever all its effects are in use.
  std::vector<Ref<SceneObject>>& pool = _namedEffects[std::string(name)];
  if (Ref<SceneObject> effect = FindFree(pool, kAny)) return effect;
  const Ref<SceneObject> effect = New(EffectPath(name));
  if (!effect) return nullptr;
  effect->SetActive(false);
  return pool.emplace_back(effect);
}

PoolManager::Effect PoolManager::ShowEffect(std::string_view name, engine::Vec3 place) {
  const Effect effect = GetEffect(name);
  // Placed before it is shown, or a reused effect would become active at its last position.
  effect->SetPosition(place);
  effect->SetActive(true);
  return effect;
}

PoolManager::Effect PoolManager::GetPooledButterflyFly(std::string_view color) {
  const std::string_view known = WithWings(color);
  // As with darts, the template's tag must equal the colour for a butterfly to be found again.
  const auto fits = [&](const SceneObject& effect) { return effect.tag == known; };
  if (Ref<SceneObject> butterfly = FindFree(PoolOf(Effects::ButterflyFlyEffects), fits)) return butterfly;
  return Make(Effects::ButterflyFlyEffects, EffectPath("ButterflyFly_") + std::string(known));
}

PoolManager::Effect PoolManager::GetPooledJewelShatter(std::string_view color) {
  const Ref<SceneObject> shatter = FindFree(PoolOf(Effects::shatterEffects),
                                            [&](const SceneObject& effect) { return effect.tag == color; });
  if (!shatter) return nullptr;  // all are in use
  // Comes back already shown, so a second call cannot return the same one; most effects from Take
  // are still hidden.
  shatter->SetActive(true);
  return shatter;
}

PoolManager::Effect PoolManager::GetJewelBombForwardShakeEffect(std::string_view color) {
  const Effect shake = Take(Effects::JewelBombForwardShakeEffects);
  // Runs on each call, as a reused shake may still be set up for the colour of its last use.
  if (const Ref<JewelBombForwardShakeControl> control = shake->Get<JewelBombForwardShakeControl>())
    control->Init(color);
  return shake;
}

PoolManager::Effect PoolManager::GetFlyTargetEffect(std::string_view objName) {
  const std::string& own = ObjectiveKinds::Of(objName).token.effect;
  // An objective may name an effect of its own. If it names none, or that effect cannot be had,
  // the common token is used instead.
  if (const Effect token = own.empty() ? Effect() : GetEffect(own)) return token;
  return Take(Effects::FlyTargetEffects);
}

// Nothing is made here. The answer is empty when all scores are active, and also when
// CreateEffects made none, as on silver levels or while power is saved.
Look<JewelScore> PoolManager::GetPooledScore() {
  for (const Ref<JewelScore>& score : _jewelScores) {
    if (score && !score->Object().ActiveSelf()) return score;
  }
  return {};
}

void PoolManager::SelectJewelHide() {
  // Tested because New returns null when the template is missing.
  if (_selectJewels) _selectJewels->SetActive(false);
}
void PoolManager::HideStarFlyEffect() { HideAll(PoolOf(Effects::StarFlyEffects)); }

// Looks at three pools only. A token that GetFlyTargetEffect took from an objective's own effect
// counts just when that effect belongs to one of them.
bool PoolManager::IsHaveShowFlyTarget() const {
  for (const Effects kind :
       {Effects::FlyTargetEffects, Effects::FlyTarget2Effects, Effects::FlyTarget3Effects}) {
    for (const Ref<SceneObject>& token : PoolOf(kind)) {
      if (token && token->ActiveInScene()) return true;
    }
  }
  return false;
}

// --- Neither the game nor a tool calls these ---

PoolManager::Effect PoolManager::GetPooledGoldGlowEffect() {
  // The size before and after Take tells a reused glow from a new one: 3 and 3 means reused, 3 and
  // 4 means just built. Only a reused one has its scale set; a new one keeps that of its template.
  const std::size_t made = PoolOf(Effects::goldGlowEffects).size();
  const Effect glow = Take(Effects::goldGlowEffects);
  const bool isReused = PoolOf(Effects::goldGlowEffects).size() == made;
  if (isReused) glow->SetLocalScale({1.2f, 1.2f, 1});
  return glow;
}

// The level keeps the beams of weeders in a list of its own.
PoolManager::Effect PoolManager::GetPooledSilverExplosion2() {
  // Built from the template that the silverExplosions pool uses, but put in no pool: each call
  // makes a new beam, and this class keeps no reference to it.
  const Ref<SceneObject> beam = New(EffectPath("BarEffect"));
  if (beam) beam->SetActive(false);
  return beam;
}

Ref<Jewel> PoolManager::GetRandomJewel() {
  return GetPooledJewel(Colors[engine::random().board.Range(0, static_cast<int>(Colors.size()) - 1)]);
}

// These effects count as in hand until they are hidden themselves, so this call is what frees
// them.
void PoolManager::HideOrbShootingEffect() { HideAll(PoolOf(Effects::OrbShootingEffects)); }

// The stock is fixed at 30. Effects left active stay taken, and once all are, Take returns null
// until some are hidden.
void PoolManager::HidePooledSilverEffect() { HideAll(PoolOf(Effects::silverEffects)); }
