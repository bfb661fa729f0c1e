#pragma once

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <string>
#include <thread>

#include "engine/base/Text.h"

// Answers one request on this machine with the given text, or with silence. Remembers what it was asked.
class OneAnswer {
 public:
  explicit OneAnswer(std::string text) : _text(std::move(text)), _socket(socket(AF_INET, SOCK_STREAM, 0)) {
    sockaddr_in place{};
    place.sin_family = AF_INET;
    place.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof place;
    bind(_socket, reinterpret_cast<sockaddr*>(&place), size);
    listen(_socket, 1);
    getsockname(_socket, reinterpret_cast<sockaddr*>(&place), &size);
    address = engine::Format("http://127.0.0.1:{0}/", ntohs(place.sin_port));
    _thread = std::thread([this] { Serve(); });
  }
  ~OneAnswer() {
    shutdown(_socket, SHUT_RDWR);
    _thread.join();
    close(_socket);
  }

  std::string address;
  std::string asked;  // to be read once the answer has come

 private:
  void Serve() {
    const int peer = accept(_socket, nullptr, nullptr);
    char bytes[4096];
    while (!asked.ends_with("\r\n\r\n") && !asked.ends_with("end")) {
      const ssize_t got = read(peer, bytes, sizeof bytes);
      if (got <= 0) break;
      asked.append(bytes, static_cast<std::size_t>(got));
    }
    if (_text.empty()) (void)!read(peer, bytes, 1);  // until the other side gives up
    (void)!write(peer, _text.data(), _text.size());
    close(peer);
  }

  std::string _text;
  int _socket;
  std::thread _thread;
};
