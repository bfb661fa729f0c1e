#include "obstacles/boxes/FeBox.h"

void FeBox::SetDropImage(bool, int) {}
