#include "board/LevelData.h"
#include "pieces/Jewel.h"

void Jewel::Swipe(Ref<Jewel>) {}
void Jewel::Swipe2(Ref<Jewel>) {}
void Jewel::SwipeOne(DropLocation, bool) {}
Steps Jewel::SwipeJewel(Ref<Jewel>, bool) { co_return; }
Steps Jewel::SwipeJewel2(Ref<Jewel>, bool) { co_return; }
Steps Jewel::SwipeJewelOne(DropLocation, bool, bool) { co_return; }
