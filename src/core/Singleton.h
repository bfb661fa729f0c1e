#pragma once

#include <memory>

#include "engine/scene/WorldValue.h"

// A service that exists once: made at the first `Instance()`, gone with the running world.
template <class T>
class Singleton {
 public:
  static T* Instance() {
    std::shared_ptr<T>& only = _only.get();
    if (!only) only = std::make_shared<T>();
    return only.get();
  }

 private:
  static inline const engine::WorldValue<std::shared_ptr<T>> _only;
};

namespace QVTripleEngine {
template <class T>
using Singleton = ::Singleton<T>;
}
