#pragma once

#include "engine/outside/Answer.h"

namespace engine {

enum class ConsentStatus { Unknown, NotRequired, Required, Obtained };

// Whether the player allows adverts that know him, where the law wants him to be asked.
class Consent {
 public:
  virtual ~Consent() = default;
  virtual Answer<Reply> Update() = 0;
  virtual ConsentStatus Status() const = 0;
  virtual bool MayAskForAdverts() const = 0;
  virtual Answer<Reply> ShowFormIfRequired() = 0;  // comes when the form is closed, or at once without one
  virtual void Reset() = 0;
};

}  // namespace engine
