/*
 * Shows either a translated message or the collected errors, hiding the other; SetTips writes to
 * ErrorText, a different field from errorText.
 */
#include "shop/ErrorShowControl.h"

#include "core/Localization.h"
#include "engine/ui/Text.h"

void ErrorShowControl::SetTips(std::string_view key) { ErrorText->text = Localization::Get(key); }

void ErrorShowControl::SetErrorStr(std::string_view error) {
  CommonObj->SetActive(false);
  LogErrorObj->SetActive(true);
  // Errors add up: "a", then "b", reads "a b".
  if (!errorText->text.empty()) errorText->text += ' ';
  errorText->text += error;
}

void ErrorShowControl::SetCommonStr(std::string_view key) {
  CommonObj->SetActive(true);
  LogErrorObj->SetActive(false);
  CommonText->text = Localization::Get(key);
}
