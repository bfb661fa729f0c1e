#include "obstacles/throwers/RubberDuck.h"

#include <utility>

#include "board/Level.h"
#include "engine/World.h"
#include "engine/base/Random.h"
#include "obstacles/BuildStaged.h"
#include "obstacles/Kinds.h"
#include "obstacles/Outline.h"
#include "obstacles/throwers/DuckItems.h"
#include "obstacles/throwers/Ejection.h"
#include "play/GameManager.h"
#include "state/config/ConfigurePaths.h"

using engine::Motion;

namespace {

bool Draws(int upTo) { return engine::random().board.Range(0, 100) <= upTo; }

}  // namespace

void RubberDuck::Init(std::string_view obj) {
  DuckType = obj;
  if (MaySurface(true)) return Surface("Swimmingring_idle");
  anim->Object().SetActive(false);
}

// --- Up and down ---

bool RubberDuck::MaySurface(bool init) const {
  const GameManager& game = *GameManager::current;
  return game.getDuckNum() < game.getDuckMaxNum(init) && Draws(OngroundPre);
}

void RubberDuck::Surface(std::string_view clip) {
  CurType = 0;
  GameManager::current->UpdateDuckNum(1);
  anim->Object().SetActive(true);
  anim->Play(clip);
  ShowItem();
}

void RubberDuck::Dive(std::string_view clip) {
  CurType = 1;
  GameManager::current->UpdateDuckNum(-1);
  anim->Play(clip);
  RainEffect->Play();
}

void RubberDuck::ShowItem() {
  constexpr std::size_t kMost = 2;
  while (DuckList->ChildCount() > 0) DuckList->Child(0).DestroyNow();
  _items.clear();
  DuckList->SetActive(true);
  std::vector<int> codes = DuckItems::Draw(DuckType);
  if (codes.size() > kMost) {
    engine::random().board.Shuffle(codes);
    codes.resize(kMost);
  }
  for (const int code : codes) {
    SceneObject& plate =
        AddPart(*DuckList, {"obstacles/badge", Drawn(28, _items.empty() ? 30 : 78), 0.48f}).Object();
    _items.push_back(DuckItems::Make(code, plate));
    _items.back()->Object().SetLocalScale({0.86f, 0.86f, 1});
  }
}

void RubberDuck::OnMove(MoveStep& step) {
  WhenSettled(step, [this] { MoveSpread(); });
}

void RubberDuck::MoveSpread() {
  GameManager& game = *GameManager::current;
  if (CurType == 0) {
    if (!Draws(UndergroundPre) || game.getDuckInNum() >= DuckInMaxNum) return;
    game.addDuckInNum(1);
    return Dive("Swimmingring_in");
  }
  if (IsHit && CurType <= UndergroundMax) {
    ++CurType;
    return;
  }
  IsHit = false;
  if (!MaySurface(false)) return;
  Surface("Swimmingring_up");
  RainEffect->Play();
}

void RubberDuck::Strike(const Hit&) {
  GameManager::current->DuckTotalNumReduce();
  Eject(std::exchange(_items, {}), Targets::Spread);
  DuckList->SetActive(false);
  Report("RubberDuck");
  IsHit = true;
  Jolt("Swimmingring_hit", HitSound);
  Dive("Swimmingring_hit");
}

// --- The water ---

void RubberDuck::OnTouchAni() {
  RainEffect->Play();
  if (CurType == 0) Staged::OnTouchAni();
}

Steps RubberDuck::UpdateRain() {
  while (true) {
    co_await Seconds(engine::random().show.Range(4.f, 7.f));
    if (CurType != 0 && engine::random().show.Chance(0.5f)) RainEffect->Play();
  }
}

namespace {

constexpr int kPond = 601;

void BuildDuck(SceneObject& object) {
  static const engine::ClipTable duckClips = {
      {.name = "Swimmingring_idle", .length = 0.1},
      {.name = "Swimmingring_up", .length = 0.4, .motion = {Motion::ScaleIn(), Motion::SlideIn({0, -0.3f})}},
      {.name = "Swimmingring_in",
       .length = 0.4,
       .motion = {Motion::ScaleOut(), Motion::SlideOut({0, -0.2f})},
       .end = engine::AtEnd::Hide},
      {.name = "Swimmingring_hit",
       .length = 0.35,
       .motion = {Motion::ScaleOut(), Motion::Spin()},
       .end = engine::AtEnd::Hide},
      clips::Touch()};
  static const engine::ClipTable bobbing = {
      {.name = "Bob", .length = 2, .loop = true, .motion = {Motion::Float(0.025f)}}};
  static const engine::ClipTable waterClips = {
      {.name = "Swimmingring_water", .length = 0.7, .motion = {Motion::Pop(1.4f)}}};
  RubberDuck& duck = object.Add<RubberDuck>();
  duck.HitTime = 0;
  AddOutline(object, "pond", kBlockOrder - 1, Outline::ByCode({kPond}));
  duck.RainEffect = AddPart(object, {.picture = "obstacles/duck_ripples", .order = -1})
                        .Object()
                        .Add<Animator>()
                        .Use(waterClips);
  SceneObject& body = BuildStaged(duck, {.pictures = {"obstacles/duck"},
                                         .clips = duckClips,
                                         .debris = {engine::Emitter::Drops, engine::Color::Rgb(0xa8ecff)},
                                         .hitSound = "SqueakSound"});
  body.Add<Animator>().Use(bobbing, "Bob");
  duck.DuckList = body.AddChild("DuckList");
}

}  // namespace

void AddDucks(Kinds& kinds) {
  kinds.templates.Add(std::string(ConfigurePaths::RubberDuck()), BuildDuck);
  kinds.objectives.Add({.name = "RubberDuck",
                        .icon = "obstacles/duck",
                        .aim = Aim::Block,
                        .token = {.curved = true, .inFlight = &Level::RubberDuckFly}});
  kinds.items.Add({.name = "RubberDuck",
                   .source = ConfigurePaths::RubberDuck(),
                   .code = kPond,
                   .objective = {.name = "RubberDuck", .countedByKind = true},
                   .unbreakable = true,
                   .setUp = [](RubberDuck& duck) { duck.Init(GameManager::current->level->DuckType); }});
}
