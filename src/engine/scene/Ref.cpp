/*
 * Lets references outlast their target. The object and its references count one shared token, made
 * when first asked for, and the last to let go deletes it. Retire can switch references off long
 * before the memory is freed.
 */
#include "engine/scene/Ref.h"

#include <cxxabi.h>

#include <cstdlib>

namespace engine {

std::string TypeName(const std::type_info& type) {
  int status = 0;
  char* name = abi::__cxa_demangle(type.name(), nullptr, nullptr, &status);
  std::string readable = status == 0 ? name : type.name();
  std::free(name);
  return readable;
}

void ThrowGone(const std::type_info& type) {
  throw GoneError("there is no " + TypeName(type) + " here any more");
}

Referable::~Referable() {
  Retire();
  if (_token && --_token->references == 0) delete _token;
}

Referable::Token* Referable::GetToken() const {
  // A token first asked for after Retire starts out as gone.
  if (!_token) _token = new Token{.references = 1, .stands = _stands};
  return _token;
}

void Referable::Retire() {
  _stands = false;
  if (_token) _token->stands = false;
}

}  // namespace engine
