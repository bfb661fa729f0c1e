#pragma once

#include <filesystem>
#include <memory>
#include <string>

#include "engine/base/Json.h"
#include "engine/outside/Answer.h"
#include "engine/outside/ServicePanels.h"

namespace engine {

// How the stand-ins behave. Tests and developers change it at any time.
struct LocalOrders {
  float delay = 0.1f;  // seconds before an answer
  bool offline = false;
  int failNext = 0;                       // so many of the next questions get an error
  std::unique_ptr<ServicePanels> panels;  // none: everything follows the scripts

  // Why the question that is being asked fails; empty when it does not.
  std::string TakeError();
};

// What the stand-ins share: a place to keep things, a way to answer later, and their orders.
struct LocalGround {
  std::filesystem::path folder;
  AnswerQueue& answers;
  LocalOrders& orders;

  Answer<Reply> Later(std::string text = {}) const;  // or an error, if one was ordered

  // A JSON file of the private folder. One that cannot be read is as good as none, and is logged.
  Json Load(const char* name) const;
  void Save(const char* name, const Json& json) const;
};

std::string RandomId();  // 32 hexadecimal digits, for ids and tokens that nobody can guess

}  // namespace engine
