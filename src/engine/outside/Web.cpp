#include "engine/outside/Web.h"

#include <curl/curl.h>
#include <strings.h>

#include <atomic>
#include <map>
#include <mutex>
#include <stdexcept>
#include <thread>

#include "engine/base/Text.h"

namespace engine {
namespace {

constexpr std::size_t kRemembered = 100;

// A request on its way. Only the network's thread touches it between its start and its end.
struct Transfer {
  int number = 0;
  WebRequest request;
  WebPage page;
  std::string form;
  CURL* handle = curl_easy_init();

  Transfer(int n, WebRequest r) : number(n), request(std::move(r)) {}
  ~Transfer() { curl_easy_cleanup(handle); }
  Transfer(const Transfer&) = delete;
  Transfer& operator=(const Transfer&) = delete;
};

std::size_t TakeBody(char* bytes, std::size_t, std::size_t count, void* user) {
  auto& transfer = *static_cast<Transfer*>(user);
  if (transfer.page.body.size() + count > transfer.request.sizeLimit) return 0;  // ends the transfer
  transfer.page.body.append(bytes, count);
  return count;
}

std::size_t TakeHeader(char* bytes, std::size_t, std::size_t count, void* user) {
  WebFields& headers = static_cast<Transfer*>(user)->page.headers;
  const std::string_view line(bytes, count);
  const std::size_t colon = line.find(':');
  if (line.starts_with("HTTP/"))
    headers.clear();  // of several answers, after being sent on, the last one counts
  else if (colon != line.npos)
    headers.emplace_back(Trim(line.substr(0, colon)), Trim(line.substr(colon + 1)));
  return count;
}

std::string Encode(CURL* handle, const WebFields& form) {
  const auto escaped = [&](const std::string& text) {
    char* encoded = curl_easy_escape(handle, text.data(), static_cast<int>(text.size()));
    std::string copy = encoded ? encoded : "";
    curl_free(encoded);
    return copy;
  };
  std::string text;
  for (const auto& [name, value] : form)
    text += (text.empty() ? "" : "&") + escaped(name) + "=" + escaped(value);
  return text;
}

void Prepare(Transfer& transfer) {
  CURL* handle = transfer.handle;
  const WebRequest& request = transfer.request;
  const bool secure = request.address.starts_with("https:");
  curl_easy_setopt(handle, CURLOPT_URL, request.address.c_str());
  curl_easy_setopt(handle, CURLOPT_PROTOCOLS_STR, "http,https");
  curl_easy_setopt(handle, CURLOPT_REDIR_PROTOCOLS_STR, secure ? "https" : "http,https");
  curl_easy_setopt(handle, CURLOPT_FOLLOWLOCATION, 1L);
  curl_easy_setopt(handle, CURLOPT_MAXREDIRS, 5L);
  curl_easy_setopt(handle, CURLOPT_SSL_VERIFYPEER, 1L);
  curl_easy_setopt(handle, CURLOPT_SSL_VERIFYHOST, 2L);
  curl_easy_setopt(handle, CURLOPT_TIMEOUT_MS, static_cast<long>(request.timeLimit * 1000));
  curl_easy_setopt(handle, CURLOPT_NOSIGNAL, 1L);
  curl_easy_setopt(handle, CURLOPT_QUICK_EXIT, 1L);  // quitting does not wait for a name server
  curl_easy_setopt(handle, CURLOPT_WRITEFUNCTION, TakeBody);
  curl_easy_setopt(handle, CURLOPT_WRITEDATA, &transfer);
  curl_easy_setopt(handle, CURLOPT_HEADERFUNCTION, TakeHeader);
  curl_easy_setopt(handle, CURLOPT_HEADERDATA, &transfer);
  curl_easy_setopt(handle, CURLOPT_PRIVATE, &transfer);
  if (!request.post) return;
  transfer.form = Encode(handle, request.form);
  curl_easy_setopt(handle, CURLOPT_POSTFIELDSIZE, static_cast<long>(transfer.form.size()));
  curl_easy_setopt(handle, CURLOPT_POSTFIELDS, transfer.form.c_str());
}

WebPage NoConnection(std::string error) {
  WebPage page;
  page.networkError = true;
  page.error = std::move(error);
  return page;
}

}  // namespace

class Web::Network {
 public:
  Network() {
    static const CURLcode ready = curl_global_init(CURL_GLOBAL_DEFAULT);
    _transfers = ready == CURLE_OK ? curl_multi_init() : nullptr;
    if (!_transfers) throw std::runtime_error("the web library does not start");
    _thread = std::thread([this] { Run(); });
  }

  ~Network() {
    _quitting = true;
    curl_multi_wakeup(_transfers);
    _thread.join();
    curl_multi_cleanup(_transfers);
  }

  Answer<WebPage> Start(WebRequest request) {
    const int number = ++_lastNumber;
    {
      const std::lock_guard lock(_mutex);
      _fresh.push_back(std::make_unique<Transfer>(number, std::move(request)));
    }
    curl_multi_wakeup(_transfers);
    return _answers[number];
  }

  void Deliver() {
    std::vector<std::unique_ptr<Transfer>> finished;
    {
      const std::lock_guard lock(_mutex);
      finished.swap(_finished);
    }
    for (const auto& transfer : finished) {
      const Answer<WebPage> answer = _answers[transfer->number];
      _answers.erase(transfer->number);
      answer.Give(std::move(transfer->page));
    }
  }

 private:
  void Run() {
    std::map<Transfer*, std::unique_ptr<Transfer>> running;
    while (!_quitting) {
      std::vector<std::unique_ptr<Transfer>> fresh;
      {
        const std::lock_guard lock(_mutex);
        fresh.swap(_fresh);
      }
      for (auto& transfer : fresh) {
        Prepare(*transfer);
        curl_multi_add_handle(_transfers, transfer->handle);
        running[transfer.get()] = std::move(transfer);
      }
      int count = 0;
      curl_multi_perform(_transfers, &count);
      while (const CURLMsg* message = curl_multi_info_read(_transfers, &count)) {
        if (message->msg != CURLMSG_DONE) continue;
        Transfer* transfer = nullptr;
        curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
        End(*transfer, message->data.result);
        const std::lock_guard lock(_mutex);
        _finished.push_back(std::move(running[transfer]));
        running.erase(transfer);
      }
      curl_multi_poll(_transfers, nullptr, 0, 1000, nullptr);
    }
    for (const auto& [transfer, owner] : running) curl_multi_remove_handle(_transfers, transfer->handle);
  }

  void End(Transfer& transfer, CURLcode result) {
    long status = 0;
    curl_easy_getinfo(transfer.handle, CURLINFO_RESPONSE_CODE, &status);
    curl_multi_remove_handle(_transfers, transfer.handle);
    transfer.page.status = static_cast<int>(status);
    transfer.page.networkError = result != CURLE_OK;
    if (result != CURLE_OK) transfer.page.error = curl_easy_strerror(result);
    if (result == CURLE_WRITE_ERROR) transfer.page.error = "the page is longer than allowed";
  }

  int _lastNumber = 0;
  std::map<int, Answer<WebPage>> _answers;  // touched by the main thread only

  CURLM* _transfers = nullptr;
  std::atomic<bool> _quitting = false;
  std::mutex _mutex;  // guards the two lists
  std::vector<std::unique_ptr<Transfer>> _fresh;
  std::vector<std::unique_ptr<Transfer>> _finished;
  std::thread _thread;
};

std::string WebPage::Header(std::string_view name) const {
  for (const auto& [key, value] : headers)
    if (key.size() == name.size() && strncasecmp(key.data(), name.data(), name.size()) == 0) return value;
  return {};
}

std::optional<DateTime> WebPage::Date() const {
  constexpr std::int64_t kLast = 253402300799;  // the end of the year 9999
  const std::int64_t seconds = curl_getdate(Header("Date").c_str(), nullptr);
  if (seconds < 0 || seconds > kLast) return {};
  return DateTime::FromUnixMilliseconds(seconds * 1000);
}

Web::Web() = default;
Web::~Web() = default;

Answer<WebPage> Web::Get(std::string address, float timeLimit) {
  return Ask({.address = std::move(address), .timeLimit = timeLimit});
}

Answer<WebPage> Web::Post(std::string address, WebFields form, float timeLimit) {
  return Ask({.address = std::move(address), .post = true, .form = std::move(form), .timeLimit = timeLimit});
}

Answer<WebPage> Web::Ask(WebRequest request) {
  _asked.push_back(request);
  if (_asked.size() > kRemembered) _asked.pop_front();
  if (_useNetwork && !_script) {
    if (!_network) _network = std::make_unique<Network>();
    return _network->Start(std::move(request));
  }
  Answer<WebPage> answer;
  _scripted.emplace_back(answer, _script ? _script(request) : NoConnection("no network"));
  return answer;
}

void Web::Deliver() {
  for (auto& [answer, page] : std::exchange(_scripted, {})) answer.Give(std::move(page));
  if (_network) _network->Deliver();
}

}  // namespace engine
