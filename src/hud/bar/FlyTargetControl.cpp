#include "hud/bar/FlyTargetControl.h"

#include "board/ObjectiveKinds.h"
#include "board/PoolManager.h"
#include "engine/base/Errors.h"
#include "engine/draw/Sprite.h"
#include "engine/motion/Animator.h"
#include "pieces/looks/ab_s5_jewel.h"
#include "state/config/Configure.h"

Ref<SceneObject> FlyTargetControl::Take(std::string_view objective, engine::Vec3 place,
                                        std::string_view sprite) {
  const PoolManager::Effect token = PoolManager::current->GetFlyTargetEffect(objective);
  if (!token) return nullptr;
  token->SetPosition(place);
  token->SetActive(true);
  if (const Ref<FlyTargetControl> control = token->Get<FlyTargetControl>())
    engine::Guarded(std::string(objective), "SetTargetPic",
                    [&] { control->SetTargetPic(objective, sprite); });
  return token;
}

void FlyTargetControl::SetTargetPic(std::string_view Pic, std::string_view sprite) {
  const TokenLooks& looks = ObjectiveKinds::Of(Pic).token;
  Object().SetActive(true);
  targetName = Pic;
  waitTime = looks.wait;
  if (sprite.empty()) sprite = looks.picture;
  if (!keepsPicture)
    targetPic->picture = sprite.empty() ? ab_s5_jewel::Plain(Pic, Configure::instance()->GetTargetRes(Pic))
                                        : std::string(sprite);
  if (animator) animator->Play(looks.clip);
  if (!FlyAni) return;
  FlyAni->Stop();
  FlyAni->Play(FlyAni->Has(looks.clip) ? looks.clip : TokenLooks().clip);
  if (looks.star.empty()) return;
  ShowStarAni->SetActive(true);
  if (const Ref<Animator> star = ShowStarAni->Get<Animator>()) star->Play(looks.star);
}
