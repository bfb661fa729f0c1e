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
  // Of the settings it reads "local", and "local_prices" for its shop.
  LocalServices(const std::filesystem::path& folder, AnswerQueue& answers, const Json& settings);

  LocalServices(const LocalServices&) = delete;
  LocalServices& operator=(const LocalServices&) = delete;

  LocalOrders orders;

 private:
  struct {
    LocalGround adverts, consent, social, cloud, purchases;
  } _grounds;
  LocalTokens _tokens;

 public:
  LocalAdvertising advertising;
  LocalConsent consent;
  LocalSocial social;
  LocalCloud cloud;
  LocalPurchases purchases;

  Services All();
};

}  // namespace engine
