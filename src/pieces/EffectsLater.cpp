#include "pieces/JewelBombForwardShakeControl.h"
#include "pieces/JewelForwardShakeControl.h"
#include "pieces/JewelMagicTipsControl.h"
#include "pieces/JewelScore.h"
#include "pieces/MessageFeedback.h"
#include "pieces/RocketColor.h"
#include "pieces/ShatterEffectOrbControl.h"
#include "pieces/TimeBonusControl.h"
#include "pieces/TimeBonusFlyEffectControl.h"

void JewelForwardShakeControl::Init(const Special&, const Special&) {}
void JewelBombForwardShakeControl::Init(std::string_view) {}
void JewelMagicTipsControl::SetJewelTipsBg(std::string_view, int, bool) {}
void JewelScore::setScore(int, std::string_view) {}
void MessageFeedback::ShowMessage(int) {}
void TimeBonusControl::PlayDisapear() {}
void TimeBonusFlyEffectControl::FlyToTitle(int) {}
void RocketColor::SetColor(std::string_view) {}
void ShatterEffectOrbControl::SetShow(int) {}
