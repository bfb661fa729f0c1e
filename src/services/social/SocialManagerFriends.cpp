/*
 * Tells the network about the player's progress and takes in what a server text says about
 * friends, progress and time. PublishLevelCompleteAction posts stories and the score, comparing
 * the level reached with the friends list that the log-in filled and ParseUserData updates.
 * ParseUserData cuts its text into entries and hands each to the helper for its kind; progress and
 * time are used only if SignedText accepts the entry. Invitations go through Login first.
 */
#include <algorithm>

#include "board/LevelFactory.h"
#include "core/util/KXUtil.h"
#include "engine/World.h"
#include "engine/base/Codec.h"
#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "engine/draw/Bitmap.h"
#include "engine/draw/Renderer.h"
#include "engine/outside/Social.h"
#include "engine/scene/Clock.h"
#include "services/social/SocialManager.h"
#include "state/reports/SessionManager.h"
#include "state/save/ScoreManager.h"

using engine::ToInt;

namespace {

using Parts = std::vector<std::string>;

// The third part of a signed entry is the digest of the salt and of what the second holds.
std::optional<std::string> SignedText(const Parts& parts) {
  const std::string secret = engine::settings()["social_secret"].Text();
  // Without a configured secret no signed entry is accepted at all.
  if (parts.size() != 3 || secret.empty()) return {};
  const std::optional<std::string> text = engine::FromBase64(parts[1]);
  // The digest covers the decoded text, not the Base64 form that was sent.
  return text && parts[2] == KXUtil::MD5(secret + *text) ? text : std::nullopt;
}

void TakeScore(const Parts& parts, std::vector<SocialFriend>& friends) {
  // "friendscore-7-12-30-9000-2" gives six parts: friend 7 gets level 12, 30 stars, score 9000 and
  // 2 achievements. A negative number would add a part at its minus sign, and the entry would be
  // ignored.
  if (parts.size() != 6) return;
  for (SocialFriend& one : friends) {
    if (one.userid != parts[1]) continue;
    one.level = ToInt(parts[2]);
    one.stars = ToInt(parts[3]);
    one.score = ToInt(parts[4]);
    one.achievements = ToInt(parts[5]);
  }
}

void TakeProgress(std::string_view progress) {
  ScoreManager& results = *ScoreManager::instance();
  // Has to be read before the restore, which can move it. From level 5, a restore to 15 leaves the
  // spin timer alone and one to 16 resets it.
  const int before = results.GetLastUnlockedLevel();
  results.RestoreProgress(progress);
  if (results.GetLastUnlockedLevel() > before + 10) SessionManager::current()->ResetSpinTimer();
}

}  // namespace

// --- Neither the game nor a tool calls these ---

void SocialManager::Invite() {
  Login([](bool isConnected) {
    // A true answer comes only from a network that is there, so it needs no check.
    if (isConnected) engine::services().social->Invite("Invite Friends", "Come Play Tessmere with me!", 5);
  });
}

engine::Bitmap SocialManager::LoadSocialSprite(const engine::Bitmap& texture, bool isFriend) {
  const float radius = static_cast<float>(texture.width) / 2;
  return isFriend ? texture
                  : KXUtil::CalculateTexture(radius, radius, static_cast<float>(texture.height) / 2, texture);
}

void SocialManager::PublishLevelCompleteAction(int levelNumber) {
  constexpr double kBetweenStories = 600;
  if (!IsLoggedIn()) return;
  engine::Social& network = *engine::services().social;
  if (std::ranges::count(network.Permissions(), "publish_actions") == 0) return;

  const int reached = LevelFactory::UnlockLevelEffect;
  bool hasBeaten = false;
  for (const SocialFriend& one : friends) {
    // Friends on exactly the level reached count as beaten, and each gets a post. With 12 reached
    // and friends on 12 and 9, one post goes out, and the completion story below is dropped.
    if (one.level != reached || reached <= 1) continue;
    hasBeaten = true;
    network.Post("/me/tessmere:beat", {{"profile", one.userid}, {"ref", "levelbeat-story"}});
  }
  const double now = engine::clock().Now();
  // Only completion stories are spaced out, by more than 600 on the clock; 0 means that none has
  // been told yet.
  if (reached > 1 && !hasBeaten &&
      (LastStoryPublishTime == 0 || now - LastStoryPublishTime > kBetweenStories)) {
    LastStoryPublishTime = now;
    const std::string page = engine::settings()["links"]["level_page"].Text() + std::to_string(levelNumber);
    network.Post("/me/tessmere:complete",
                 {{"level", page + "&ref=complete-story"}, {"ref", "complete-story"}});
  }
  // The score sent is the level reached, not the points won, and it goes out whether or not a
  // story did.
  network.Post("/me/scores", {{"score", std::to_string(reached)}});
}

// "friendscore-7-12-30-9000-2!time-<seconds>-<digest>"; what is not understood is left out.
void SocialManager::ParseUserData(std::string_view friendsData) {
  for (const std::string& entry : engine::Split(friendsData, '!')) {
    const Parts parts = engine::Split(entry, '-');
    if (parts[0] == "friendscore") TakeScore(parts, friends);
    const std::optional<std::string> text = SignedText(parts);
    if (!text) continue;
    if (parts[0] == "progressdata") TakeProgress(*text);
    if (parts[0] == "time" && ToInt(*text) > 0) SessionManager::current()->SetServerTime(ToInt(*text));
  }
}

Steps SocialManager::TakeScreenshot(std::function<void(const engine::Bitmap&, std::string_view)> share) {
  co_await EndOfFrame();
  // The picture is handed over by reference, so share has to copy what it wants to keep after the
  // call.
  share(engine::Renderer().Draw(), "Look at my Tessmere score!");
}
