#include "hud/Header.h"

Steps Header::ShowTarget() { co_return; }
void Header::UpdateTargetNumber(const Cleared&) {}
void Header::UpdateTargetNumber_Add(const Cleared&) {}
void Header::OnBananaDrop(const Ref<SceneObject>&) {}
int Header::GetTragetNumByname(std::string_view) const { return 0; }
bool Header::IsSpecialTarget(std::string_view) { return false; }
bool Header::IsNotFlyTarget(std::string_view) { return false; }
