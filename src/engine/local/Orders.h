#pragma once

#include <deque>
#include <filesystem>
#include <memory>
#include <string>

#include "engine/base/Json.h"
#include "engine/outside/Answer.h"
#include "engine/outside/ServicePanels.h"

namespace engine {

// How the stand-ins behave. Tests and developers change it at any time. They are offline when the device is.
struct LocalOrders {
  float delay = 0.1f;  // seconds before an answer
  struct {
    int adverts = 0, consent = 0, social = 0, cloud = 0, purchases = 0;
  } failNext;                             // so many of the next questions get an error
  std::unique_ptr<ServicePanels> panels;  // none: everything follows the scripts
};

// The last things that a stand-in was told, for tests and developers to look at.
template <class T, std::size_t Most = 100>
struct Recent : std::deque<T> {
  void Add(T entry) {
    this->push_back(std::move(entry));
    if (this->size() > Most) this->pop_front();
  }
};

// What a stand-in stands on: a place to keep things, a way to answer later, and its orders.
struct LocalGround {
  std::filesystem::path folder;
  AnswerQueue& answers;
  LocalOrders& orders;
  int& failNext;

  enum class Needs { Network, Nothing };
  // Why the question that is being asked fails; empty when it does not.
  std::string TakeError(Needs needs = Needs::Network) const;
  // The text, or an error if one was ordered.
  Answer<Reply> Later(std::string text = {}, Needs needs = Needs::Network) const;
  Answer<Reply> Refuse(std::string why) const;

  // A JSON file of the private folder. One that cannot be read is as good as none, and is logged.
  Json Load(const char* name) const;
  void Save(const char* name, const Json& json) const;
};

std::string RandomId();  // 32 hexadecimal digits, for ids and tokens that nobody can guess

}  // namespace engine
