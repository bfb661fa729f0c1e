#include "shop/rewards/ErrorShowControl.h"

#include "core/text/LocalizationText.h"

void ErrorShowControl::SetErrorStr(std::string_view error) {
  CommonObj->SetActive(false);
  LogErrorObj->SetActive(true);
  if (!errorText->text.empty()) errorText->text += ' ';
  errorText->text += error;
}

void ErrorShowControl::SetCommonStr(std::string_view key) {
  CommonObj->SetActive(true);
  LogErrorObj->SetActive(false);
  CommonText->Say(key);
}

// --- Neither the game nor a tool calls these ---

void ErrorShowControl::SetTips(std::string_view key) { ErrorText->Say(key); }
