#include "hud/bar/FlyTargetControl.h"

#include <map>
#include <optional>

#include "board/PoolManager.h"
#include "engine/draw/Sprite.h"
#include "engine/motion/Animator.h"
#include "state/config/Configure.h"

namespace {

// How a token behaves before it sets off. Without a wait it keeps the one that it had.
struct Departure {
  std::string_view clip;
  std::optional<float> wait{};
  std::string_view star{};
};

const std::map<std::string, Departure, std::less<>> kDepartures = {
    {"Flower", {"flyTarget_Flower", {}, "Flower_star"}},
    {"Lawn", {"flyTarget_IceDragon"}},
    {"Icicle", {"flyTarget_1_A2", 0.5f, "flyTarget_1_A2"}},
    {"Thicket", {"FT_Fly", 0.5f}},
    {"SilverCoin", {"SilverCoin"}},
    {"CurFe", {"FlyCurFe"}},
    {"GiftBox", {"flyTarget_Scale"}},
    {"Pumpkin", {"flyTarget_Scale2"}},
    {"Tile", {"flyTarget_Scale2"}},
    {"Golf", {"flyTarget_Position", 0.5f}},
    {"Macaron", {"flyTarget_Scale3", 0.2f}},
    {"Glowworm", {"Glowworm_Fly", 0.2f}},
    {"Feather", {"Feather_fiy", 0.2f}},
    {"Drinks", {"flyTarget_Position", 0.5f}},
};

bool HasOwnPicture(std::string_view name) {
  return name == "Lawn" || name == "Glowworm" || name == "Parrot" || name == "Feather" ||
         name == "SilverCoin";
}

}  // namespace

Ref<SceneObject> FlyTargetControl::Take(std::string_view objective, engine::Vec3 place) {
  const PoolManager::Effect token = PoolManager::current->GetFlyTargetEffect(objective);
  if (!token) return nullptr;
  if (const Ref<FlyTargetControl> control = token->Get<FlyTargetControl>()) control->SetTargetPic(objective);
  token->SetPosition(place);
  token->SetActive(true);
  return token;
}

void FlyTargetControl::SetTargetPic(std::string_view Pic, std::string_view sprite) {
  Object().SetActive(true);
  targetName = Pic;
  if (!HasOwnPicture(Pic))
    targetPic->picture = sprite.empty() ? Configure::instance()->GetTargetRes(Pic) : std::string(sprite);
  if (Pic == "SilverCoin") animator->Play("SilverCoin");
  if (!FlyAni) return;
  FlyAni->Stop();
  const auto known = kDepartures.find(Pic);
  const Departure departure = known == kDepartures.end() ? Departure{"flyTarget_A", 0.f} : known->second;
  if (departure.wait) waitTime = *departure.wait;
  if (!departure.star.empty()) {
    ShowStarAni->SetActive(true);
    if (const Ref<Animator> star = ShowStarAni->Get<Animator>()) star->Play(departure.star);
  }
  FlyAni->Play(departure.clip);
}
