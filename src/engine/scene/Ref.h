#pragma once

#include <cstddef>
#include <cstdint>
#include <stdexcept>
#include <string>
#include <type_traits>
#include <typeinfo>
#include <utility>
#include <vector>

namespace engine {

// Thrown when a reference is used after its object has gone. The layer catches and logs it.
class GoneError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};
[[noreturn]] void ThrowGone(const std::type_info& type);
std::string TypeName(const std::type_info& type);  // "engine::Clock"

// What references can point at: scene objects, components, running step sequences.
class Referable {
 public:
  // What all references to one object share: whether it still stands.
  struct Token {
    std::uint32_t references = 1;  // the object's own is one of them
    bool stands = true;
  };

  Referable() = default;
  Referable(const Referable&) = delete;
  Referable& operator=(const Referable&) = delete;
  virtual ~Referable();

  Token* GetToken() const;
  bool Stands() const { return _stands; }

 protected:
  void Retire();  // from now on every reference reads as none

 private:
  mutable Token* _token = nullptr;
  bool _stands = true;
};

// A checked reference: it reads as none once its object has gone, and using it then throws.
// T may be a component, a scene object, or an interface that a component answers.
template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}                                               // NOLINT
  Ref(T* target) : Ref(target, target ? TokenOf(target) : nullptr) {}  // NOLINT
  Ref(T& target) : Ref(&target) {}                                     // NOLINT
  Ref(T* target, Referable::Token* token) : _target(target), _token(token) { Hold(); }
  Ref(const Ref& other) : _target(other._target), _token(other._token) { Hold(); }
  Ref(Ref&& other) noexcept
      : _target(std::exchange(other._target, nullptr)), _token(std::exchange(other._token, nullptr)) {}
  template <class U>
    requires std::is_convertible_v<U*, T*>
  Ref(const Ref<U>& other) : _target(other.get()), _token(_target ? other.token() : nullptr) {  // NOLINT
    Hold();
  }
  Ref& operator=(Ref other) noexcept {
    std::swap(_target, other._target);
    std::swap(_token, other._token);
    return *this;
  }
  ~Ref() {
    if (_token && --_token->references == 0) delete _token;
  }

  explicit operator bool() const { return get() != nullptr; }
  T* get() const { return _token && _token->stands ? _target : nullptr; }
  T& operator*() const { return *operator->(); }
  T* operator->() const {
    T* target = get();
    if (!target) ThrowGone(typeid(T));
    return target;
  }
  Referable::Token* token() const { return _token; }

  friend bool operator==(const Ref& a, const Ref& b) { return a.get() == b.get(); }
  friend bool operator==(const Ref& a, const T* b) { return a.get() == b; }
  friend bool operator==(const Ref& a, std::nullptr_t) { return a.get() == nullptr; }

 private:
  void Hold() {
    if (_token) ++_token->references;
  }
  static Referable::Token* TokenOf(T* target) {
    if constexpr (std::is_base_of_v<Referable, T>) {
      return target->GetToken();
    } else {
      auto* referable = dynamic_cast<Referable*>(target);
      return referable ? referable->GetToken() : nullptr;
    }
  }

  T* _target = nullptr;
  Referable::Token* _token = nullptr;
};

template <class T>
T* Nowhere();  // a T that shows nothing and is never active, in Component.h

[[gnu::cold, gnu::noinline, clang::nomerge]] void NoteUnsetLook(const std::type_info& type);

// A reference to a picture or an effect: calls do nothing when there is none. A call on one that was never
// set is noted as missing; one whose target has gone, or that was given nullptr on purpose, is not.
template <class T>
class Look {
 public:
  Look() = default;
  Look(std::nullptr_t) : _wanted(false) {}          // NOLINT
  Look(T* target) : _ref(target) {}                 // NOLINT
  Look(T& target) : _ref(target) {}                 // NOLINT
  Look(Ref<T> target) : _ref(std::move(target)) {}  // NOLINT

  explicit operator bool() const { return static_cast<bool>(_ref); }
  operator Ref<T>() const { return _ref; }  // NOLINT
  T* get() const { return _ref.get(); }
  [[gnu::always_inline, gnu::nodebug]] T* operator->() const {
    if (T* target = _ref.get()) return target;
    if (_wanted && !_ref.token()) NoteUnsetLook(typeid(T));
    return Nowhere<T>();
  }
  [[gnu::always_inline, gnu::nodebug]] T& operator*() const { return *operator->(); }

 private:
  Ref<T> _ref;
  bool _wanted = true;
};

// The one T of the running world, if there is one: `static inline Current<GameManager> current;`
// It holds nothing itself, so the next world starts without it.
template <class T>
class Current {
 public:
  void operator=(T* target) const {
    Set(Slot(), target, target ? Ref<T>(target).token() : nullptr);
  }  // NOLINT
  void operator=(std::nullptr_t) const { Set(Slot(), nullptr, nullptr); }  // NOLINT

  T* get() const;
  explicit operator bool() const { return get() != nullptr; }
  operator Ref<T>() const { return Ref<T>(get()); }  // NOLINT
  T* operator->() const {
    T* target = get();
    if (!target) ThrowGone(typeid(T));
    return target;
  }
  T& operator*() const { return *operator->(); }
  bool operator==(const T* other) const { return get() == other; }

 private:
  static int Slot();
  static void Set(int slot, void* target, Referable::Token* token);
};

namespace detail {
int NewCurrentSlot();
struct CurrentPlace {
  void* target = nullptr;
  Ref<Referable> life;
};
inline std::vector<CurrentPlace>* currents = nullptr;  // of the running world: one place a type

inline void* GetCurrent(int slot) {
  if (!currents || static_cast<std::size_t>(slot) >= currents->size()) return nullptr;
  const CurrentPlace& place = (*currents)[static_cast<std::size_t>(slot)];
  return place.life.token() && place.life.token()->stands ? place.target : nullptr;
}
void SetCurrent(int slot, void* target, Referable::Token* token);
template <class T>
inline const int current_slot = NewCurrentSlot();
}  // namespace detail

template <class T>
int Current<T>::Slot() {
  return detail::current_slot<T>;
}
template <class T>
T* Current<T>::get() const {
  return static_cast<T*>(detail::GetCurrent(Slot()));
}
template <class T>
void Current<T>::Set(int slot, void* target, Referable::Token* token) {
  detail::SetCurrent(slot, target, token);
}

}  // namespace engine
