#pragma once

#include <string_view>

#include "core/bus/Subscriber.h"
#include "engine/Engine.h"

struct SideButton;
namespace engine {
class Templates;
class Text;
}  // namespace engine

// The bank's window, with three offers for what is in it.
class GoldenPigControl : public Subscriber<> {
 public:
  GoldenPigControl();

  Look<Animator> WinAni;

  void BuyClick(std::string_view product);
  void HelpClick();
  void EventProcess(std::string_view cmd, const Value& p) override;

 protected:
  void Started() override;
};

// The bank's button on the map: how full it is, and for how long it stays.
class GoldenPigBtnControl : public Component {
 public:
  Look<engine::Text> GoldenPigCoinNum, TimeText;
  Look<SceneObject> GoldenPigCoinFull, TimeObj;

 protected:
  void Started() override { UpdateInit(); }
  void Activated() override;

 private:
  void UpdateInit();
};

void AddGoldenPigBtn(const SideButton& button);
void AddPiggyTemplates(engine::Templates& templates);
