/*
 * Here ShowOpenBtn has an empty body and ignores its type.
 */
#include "events/season/SeasonBuyControl.h"

void SeasonBuyControl::ShowOpenBtn(int) {}
