#pragma once

#include <cstddef>
#include <memory>
#include <utility>

namespace engine {

namespace detail {
std::size_t NewWorldSlot();
std::shared_ptr<void>& WorldSlot(std::size_t slot);
void ForgetWorldValues();  // called when a world ends
}  // namespace detail

// A value for which there is one in the program, but which every world begins anew:
// `static inline engine::WorldValue<int> CurrentLevel{1};`
template <class T>
class WorldValue {
 public:
  explicit WorldValue(T first = {}) : _first(std::move(first)), _slot(detail::NewWorldSlot()) {}
  WorldValue(const WorldValue&) = delete;

  T& get() const {
    std::shared_ptr<void>& held = detail::WorldSlot(_slot);
    if (!held) held = std::make_shared<T>(_first);
    return *static_cast<T*>(held.get());
  }
  operator const T&() const { return get(); }  // NOLINT
  const WorldValue& operator=(T value) const {
    get() = std::move(value);
    return *this;
  }
  T* operator->() const { return &get(); }

 private:
  T _first;
  std::size_t _slot;
};

}  // namespace engine
