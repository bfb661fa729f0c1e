#include "tutorial/guide/HintHand.h"

#include "pieces/Jewel.h"
#include "pieces/PieceClips.h"

void HintHand::Created() { current = this; }

// The piece that gives way is part of the picture only if there are no others.
void HintHand::ShowHint(const Match& hint, bool AutoHide, bool HideHand, bool loop) {
  constexpr double kShown = 2.5;
  for (int i = 0; i < hint.length(); ++i) {
    if ((i == 1 && hint.length() != 2) || !hint.jewels[i]) continue;
    hint.jewels[i]->SetJewelTipsAni();
    _shown.push_back(hint.jewels[i]);
  }
  if (hint.length() > 1 && hint.jewels[0] && hint.jewels[1]) NudgeTowards(*hint.jewels[0], *hint.jewels[1]);
  if (AutoHide)
    After(
        kShown, [this] { Object().SetActive(false); }, "Destroy");
}

// With a swap it goes, and so does all that it has made pulse.
void HintHand::Deactivated() {
  for (const Ref<Jewel>& jewel : _shown) {
    if (!jewel) continue;
    jewel->HideTipes();
    EndNudge(*jewel);
  }
  _shown.clear();
}
