#include "obstacles/boxes/EleMacaronBox.h"

#include <algorithm>

#include "board/Level.h"
#include "engine/World.h"
#include "engine/base/Random.h"
#include "obstacles/Kinds.h"
#include "obstacles/Tinted.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"
#include "state/config/ConfigurePaths.h"

using engine::Motion;

void EleMacaronBox::SetHitLevel(int hitLevel) {
  HitLevel = hitLevel == 0 ? 1 : 0;
  ChouDai->Object().SetActive(HitLevel == 0);
  Recovery();
}

std::string EleMacaronBox::GetNextColor() const {
  std::vector<std::string> others = GameManager::current->level->Colors;
  std::erase(others, LastColor);
  return others.empty() ? LastColor
                        : others[engine::random().board.Range(0, static_cast<int>(others.size()))];
}

void EleMacaronBox::OnMove(MoveStep& step) {
  WhenSettled(step, [this] { Recovery(); });
}

void EleMacaronBox::Recovery() {
  LastColor = GetNextColor();
  for (int macaron = std::max(HitLevel, kOpen); macaron < kEmpty; ++macaron)
    MacaronItems[macaron - kOpen]->SetColor(LastColor);
  if (HitLevel >= kOpen) BianSe->Play();
}

bool EleMacaronBox::Takes(const Hit& hit) {
  return HitLevel < kOpen || IsEffectHit(hit) || (hit.jewel && hit.jewel->Object().tag == LastColor);
}

void EleMacaronBox::Strike(const Hit&) {
  const int stage = HitLevel++;
  Jolt("MacaronBox_Hit0", stage < kOpen ? HitSound : HitSound2);
  if (stage < kOpen) {
    (stage == 0 ? ChouDai : GaiZi)->Play();
    return;
  }
  Release(MacaronItems[stage - kOpen]->Object(), "Macaron");
  if (HitLevel == kEmpty) Break();
}

namespace {

void BuildMacaronBox(SceneObject& object) {
  static const engine::ClipTable boxClips = {clips::Hit("MacaronBox_Hit0"), clips::Touch(), clips::Break()};
  static const engine::ClipTable trayClips = {
      {.name = "BianSe", .motion = {Motion::Pop(1.07f), Motion::Glow(0.7f)}}};
  EleMacaronBox& box = object.Add<EleMacaronBox>();
  box.StartTime = 0.5f;
  SceneObject& body = BuildStaged(box, {.pictures = {"obstacles/macaron_box"},
                                        .clips = boxClips,
                                        .debris = {engine::Emitter::Shards, engine::Color::Rgb(0xffb0dc)},
                                        .hitSound = "PaperSound"});
  box.HitSound2 = "SweetSound";
  SceneObject& tray = body.AddChild("Macarons");
  box.BianSe = tray.Add<Animator>().Use(trayClips);
  for (const float y : {122.f, 252.f}) {
    for (const float x : {88.f, 192.f, 296.f})
      box.MacaronItems.emplace_back(
          AddTinted(tray, {"obstacles/macaron", Drawn(x, y, 3), 0.8f}, {Drawn(96, 100), 0.42f}));
  }
  box.GaiZi = AddLid(body, {.picture = "obstacles/macaron_lid", .order = 5});
  box.ChouDai = AddLid(body, {.picture = "obstacles/macaron_ribbon", .order = 6});
}

}  // namespace

void AddMacaronBoxes(Kinds& kinds) {
  kinds.templates.Add(std::string(ConfigurePaths::MacaronBox()), BuildMacaronBox);
  kinds.objectives.Add({.name = "Macaron", .icon = "ui/objective_macaron", .aim = Aim::Block});
  for (const int ribbons : {0, 1}) {
    kinds.items.Add({.name = ribbons == 0 ? "MacaronBox" : "MacaronBox1",
                     .source = ConfigurePaths::MacaronBox(),
                     .size = {3, 3},
                     .code = 54,
                     .objective = {.name = "Macaron", .all = 6, .countedByKind = true},
                     .setUp = [ribbons](EleMacaronBox& box) { box.SetHitLevel(ribbons); }});
  }
}
