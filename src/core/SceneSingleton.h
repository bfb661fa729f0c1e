#pragma once

#include <string>

#include "engine/Engine.h"

namespace QVTripleEngine {

// A service that needs frames or steps: one component, on an object of its own that outlives scene changes.
template <class T>
class SceneSingleton : public Component {
 public:
  static Ref<T> Instance() {
    if (_instance) {
      _instance->Init();
      return _instance;
    }
    Ref<T> instance = SceneObject::FindFirst<T>();
    if (!instance) instance = SceneObject::Make("Singleton of" + ShortName()).template Add<T>();
    _instance = instance.get();
    return instance;
  }

  virtual void Init() {}  // when made, and at every later read of Instance

 protected:
  void Created() override {
    Object().KeepAcrossScenes();
    Init();
  }

 private:
  static inline const Current<T> _instance;

  static std::string ShortName() {
    const std::string name = engine::TypeName(typeid(T));
    return name.substr(name.rfind(':') + 1);
  }
};

}  // namespace QVTripleEngine

using QVTripleEngine::SceneSingleton;
