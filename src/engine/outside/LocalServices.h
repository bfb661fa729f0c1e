#pragma once

#include "engine/local/LocalAdvertising.h"
#include "engine/local/LocalCloud.h"
#include "engine/local/LocalPurchases.h"
#include "engine/local/LocalSocial.h"
#include "engine/local/Orders.h"
#include "engine/outside/Services.h"

namespace engine {

// Stands in for all outside services, without a network: the game's makers can follow every path, and a
// player without an account misses nothing. Tests give orders and look at what was asked.
class LocalServices {
 public:
  // `prices` is what the local shop shows: {"coins1000": "$1.99"}.
  LocalServices(std::filesystem::path folder, AnswerQueue& answers, Json prices = {});

  LocalServices(const LocalServices&) = delete;
  LocalServices& operator=(const LocalServices&) = delete;

  LocalOrders orders;

 private:
  LocalGround _ground;

 public:
  LocalAdvertising advertising;
  LocalConsent consent;
  LocalSocial social;
  LocalCloud cloud;
  LocalPurchases purchases;

  Services All();
};

}  // namespace engine
