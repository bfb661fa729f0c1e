#pragma once

#include <string_view>

#include "engine/Engine.h"
#include "state/EnumAll.h"

// The window that shows a reward with a button to take it.
class NewGiftControl : public Component {
 public:
  void SetCommonInfo(std::string_view itemList, EnumAll::OutputType outPutType);
};
