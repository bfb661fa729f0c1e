#pragma once

namespace engine {

class Advertising;
class Cloud;
class Consent;
class LocalServices;
class Purchases;
class Social;

// The outside services of this run, chosen at its start. Any of them may be none.
struct Services {
  Advertising* advertising = nullptr;
  Consent* consent = nullptr;
  Social* social = nullptr;
  Cloud* cloud = nullptr;
  Purchases* purchases = nullptr;

  LocalServices* local = nullptr;  // all the stand-ins, also those that serve no more
};

}  // namespace engine
