#include "obstacles/covers/Curtain.h"

#include "board/Colors.h"
#include "board/Covers.h"
#include "core/sound/SoundManager.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/WorldText.h"
#include "play/GameManager.h"
#include "state/config/Configure.h"

namespace {

std::string_view ChangeName(std::string_view name) {
  for (const std::string_view known : colors::kByCode) {
    if (name == known.substr(0, 1)) return known;
  }
  return name == "l" ? "lilipad" : name;
}

}  // namespace

void Curtain::SetInfo(std::string_view target, int count) {
  TargetName = ChangeName(target);
  TargetNum = ShowNum = count;
  CurtainPic->picture = Configure::instance()->GetTargetRes(TargetName);
  TargetText->text = std::to_string(count);
  Hang(CurtainWidth, CurtainHeight, Holds::Anchor,
       [](int below) { return cover::kCurtain + (cover::IsReinforcement(below) ? below : 0); });
}

void Curtain::UpdateShowNum() {
  TargetText->text = std::to_string(--ShowNum);
  plate->Play(ShowNum > 0 ? "SuoXiao" : "SuoXiao2");
  if (ShowNum == 0) Start(PlayFull(), "PlayFull");
}

void Curtain::OnTouchAni() {
  if (ShowNum > 0) plate->Play("SuoXiao0");
}

Steps Curtain::PlayFull() {
  Report("Curtain", {.from = CurtainPic->Object().Position()});
  co_await Open();
}

Steps Curtain::Open() {
  GameManager::current->SetIsFly(true, AniTime + 0.1f);  // what it hides may still save the last move
  SoundManager::current()->PlayOnAudioSource(HitSound);
  for (const Look<Animator>& part : Ani) part->Play("Full");
  co_await Seconds(AniTime);
  Uncover(CurtainHeight);
  Leave();
}
