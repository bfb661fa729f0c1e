#pragma once

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <atomic>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

#include "engine/base/Text.h"

// A log server on this machine. It has its port from the start, and refuses connections until it is up.
class LogServer {
 public:
  LogServer() : _socket(socket(AF_INET, SOCK_STREAM, 0)) {
    sockaddr_in place{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    socklen_t size = sizeof place;
    bind(_socket, reinterpret_cast<sockaddr*>(&place), size);
    getsockname(_socket, reinterpret_cast<sockaddr*>(&place), &size);
    address = engine::Format("http://127.0.0.1:{0}/log", ntohs(place.sin_port));
  }
  ~LogServer() {
    Answer(500);
    shutdown(_socket, SHUT_RDWR);
    if (_thread.joinable()) _thread.join();
    close(_socket);
  }

  void ComeUp() {
    listen(_socket, 64);
    _thread = std::thread([this] {
      for (int peer; (peer = accept(_socket, nullptr, nullptr)) >= 0; close(peer)) Serve(peer);
    });
  }
  // With 0 it keeps everybody waiting.
  void Answer(int status) {
    _status = status;
    _status.notify_all();
  }
  // The records that it has accepted since the last call.
  std::vector<std::string> Take() {
    const std::lock_guard lock(_mutex);
    return std::exchange(_records, {});
  }

  std::string address;

 private:
  static std::string Decoded(std::string_view form) {
    std::string text;
    for (std::size_t i = 0; i < form.size(); i += form[i] == '%' ? 3 : 1)
      text += form[i] == '%' ? static_cast<char>(std::stoi(std::string(form.substr(i + 1, 2)), nullptr, 16))
                             : form[i];
    return text;
  }

  void Serve(int peer) {
    constexpr std::string_view kBody = "\r\n\r\njson=", kEndOfRecord = "%22%7D";
    std::string asked;
    for (char bytes[4096]; !asked.ends_with(kEndOfRecord);) {
      const ssize_t got = read(peer, bytes, sizeof bytes);
      if (got <= 0) return;
      asked.append(bytes, static_cast<std::size_t>(got));
    }
    _status.wait(0);
    const int status = asked.starts_with("POST /log ") ? _status.load() : 404;
    if (status == 200) {
      const std::lock_guard lock(_mutex);
      _records.push_back(Decoded(asked.substr(asked.find(kBody) + kBody.size())));
    }
    const std::string answer =
        engine::Format("HTTP/1.1 {0} -\r\nConnection: close\r\nContent-Length: 0\r\n\r\n", status);
    send(peer, answer.data(), answer.size(), MSG_NOSIGNAL);
  }

  int _socket;
  std::atomic<int> _status = 200;
  std::mutex _mutex;
  std::vector<std::string> _records;
  std::thread _thread;
};
