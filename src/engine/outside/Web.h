#pragma once

#include <cstddef>
#include <deque>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/base/DateTime.h"
#include "engine/outside/Answer.h"

namespace engine {

using WebFields = std::vector<std::pair<std::string, std::string>>;

struct WebRequest {
  std::string address;
  bool post = false;
  WebFields form;        // sent with a post
  float timeLimit = 30;  // seconds
  std::size_t sizeLimit = 1 << 20;
};

struct WebPage {
  int status = 0;  // 200 when all went well; 0 without a connection
  bool networkError = false;
  std::string error;  // what went wrong on the way, for the log
  std::string body;
  WebFields headers;

  explicit operator bool() const { return !networkError && status < 400; }
  std::string Header(std::string_view name) const;  // capitals or not; empty when missing
  std::optional<DateTime> Date() const;             // by the server's clock, in UTC
};

// Asks web servers, on a thread of its own. Pages arrive at their place in a frame, in the order they came
// in. There is no network until UseNetwork(): without it, as in tests, every request fails.
class Web {
 public:
  Web();
  ~Web();  // drops what is under way, without waiting for it

  Answer<WebPage> Get(std::string address, float timeLimit = 30);
  Answer<WebPage> Post(std::string address, WebFields form, float timeLimit = 30);
  Answer<WebPage> Ask(WebRequest request);

  void UseNetwork() { _useNetwork = true; }

  // For tests: who answers instead, and what was asked last.
  using Script = std::function<WebPage(const WebRequest&)>;
  void AnswerWith(Script script) { _script = std::move(script); }
  const std::deque<WebRequest>& Asked() const { return _asked; }

  void Deliver();  // called by the world once a frame

 private:
  class Network;

  bool _useNetwork = false;
  std::unique_ptr<Network> _network;  // made for the first request
  Script _script;
  std::deque<WebRequest> _asked;
  std::vector<std::pair<Answer<WebPage>, WebPage>> _scripted;
};

}  // namespace engine
