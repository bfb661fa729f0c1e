#pragma once

#include <string>
#include <utility>
#include <vector>

#include "engine/outside/Answer.h"

namespace engine {

// The player's account at a social network.
class Social {
 public:
  virtual ~Social() = default;
  virtual Answer<Reply> Initialise() = 0;
  virtual void ReportActivation() = 0;

  virtual Answer<Reply> LogIn(
      std::vector<std::string> permissions) = 0;  // an error too if the player declines
  virtual void LogOut() = 0;
  virtual bool IsLoggedIn() const = 0;
  virtual std::string Token() const = 0;  // empty while logged out; never write it to a log
  virtual std::string UserId() const = 0;
  virtual std::vector<std::string> Permissions() const = 0;

  virtual Answer<Reply> Query(std::string path) = 0;  // "/me?fields=id,name"; the text is JSON
  virtual Answer<Reply> Post(std::string path, std::vector<std::pair<std::string, std::string>> fields) = 0;
  virtual Answer<Reply> Invite(std::string title, std::string message, int most) = 0;
};

}  // namespace engine
