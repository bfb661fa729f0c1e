#pragma once

#include <vector>

#include "core/bus/Subscriber.h"
#include "core/windows/ParticleLights.h"
#include "shop/endless/EndlessCard.h"
#include "shop/rewards/Rewards.h"

// What both layouts of the endless treasure share. EndlessOffers gives the goods and moves the chain on at
// the tap; the cards follow one step at a time, and take no tap until they have caught up.
class EndlessWindow : public Subscriber<>, public ParticleLights {
 public:
  Look<engine::Text> TimeText;

  void Choose(EndlessCard& card);
  void NoShowParticleLight() override;
  void EventProcess(std::string_view cmd, const Value& p) override;

 protected:
  EndlessWindow();
  void Started() override;
  void Update() override;

  virtual void InitItem() = 0;
  virtual Steps Advance() = 0;  // `currentProgress` has grown by one
  virtual bool GivesVideoOfferWithoutAdverts() const { return false; }

  std::vector<Ref<EndlessCard>> Cards() const;
  Ref<EndlessCard> CardOf(int index) const;  // none if it isn't shown

  int currentProgress = 0;  // the offer that the cards show as the current one

 private:
  void Lock(EndlessCard& card);
  void ClaimFree(int index);
  void ShowClaim(int index, const Goods& given);
  void UpdateTimeText();

  Running _advance;
  Ref<SceneObject> NotEnoughObj;
};

// A wall with the treasure's picture, its title, its time and a cross. Gives the room that is left below.
SceneObject& BuildEndlessWindow(EndlessWindow& window);
