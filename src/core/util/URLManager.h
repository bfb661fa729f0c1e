#pragma once

#include <string>
#include <string_view>

#include "engine/World.h"
#include "engine/base/Json.h"

// Where the game leads outside: addresses from "links" in assets/settings.json. An empty one opens nothing.
class URLManager {
 public:
  static std::string GooglePlusURL() { return Link("store"); }
  static std::string PrivacyURL() { return Link("privacy"); }
  static std::string ServiceURL() { return Link("terms"); }

  static std::string Email() { return Link("support_mail"); }
  static std::string EmailLevelTest() { return Link("level_test_mail"); }
  static constexpr std::string_view EmailSubject = "Subject";
  static constexpr std::string_view EmailBody = "BaseInfo:";
  static std::string SocialPageURL() { return Link("social"); }

 private:
  static std::string Link(std::string_view name) { return engine::settings()["links"][name].Text(); }

 public:
  // --- Neither the game nor a tool calls these ---
  static std::string SocialPageNativeURL() { return Link("social_app"); }
  static std::string IosPlusURL() { return Link("store_ios"); }
  static std::string TwitterURL() { return Link("messages"); }
  static std::string TwitterNativeURL() { return Link("messages_app"); }
  static std::string YouTubeURL() { return Link("videos"); }
};
