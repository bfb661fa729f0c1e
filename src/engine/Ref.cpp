#include "engine/Ref.h"

#include <cxxabi.h>

#include <cstdlib>
#include <string>

namespace engine {

void ThrowGone(const std::type_info& type) {
  int status = 0;
  char* name = abi::__cxa_demangle(type.name(), nullptr, nullptr, &status);
  const std::string readable = status == 0 ? name : type.name();
  std::free(name);
  throw GoneError("there is no " + readable + " here any more");
}

Referable::~Referable() {
  Retire();
  if (_token && --_token->references == 0) delete _token;
}

Referable::Token* Referable::GetToken() const {
  if (!_token) _token = new Token{.references = 1, .stands = _stands};
  return _token;
}

void Referable::Retire() {
  _stands = false;
  if (_token) _token->stands = false;
}

}  // namespace engine
