#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/Engine.h"
#include "services/adverts/INetwork.h"

// Which networks the rotator asks for each format, in which order, and how often adverts may come. It is read
// from a text of words such as "refresh5 interval2".
class AdRotatorConfig : public Component {
 public:
  static inline Current<AdRotatorConfig> current;

  // Empty until the first load.
  std::vector<std::string> bannerNetworks, interstitialNetworks, videoNetworks;
  std::string configuration;
  std::string hashKey;
  int configLoadAttempt = 0;
  bool isInit = false;

  void LoadConfiguration();  // the built-in text, half a second from now
  void Apply(std::string text);
  bool HasProperty(std::string_view property) const {
    return configuration.find(property) != std::string::npos;
  }

  using Question = bool (INetwork::*)() const;
  static INetwork* GetNetworkByName(std::string_view name);
  static bool Says(std::string_view name, Question question);  // one that is not there says no
  static bool IsBannerNetworkEnabled(std::string_view name);
  static bool IsInterstitialNetworkEnabled(std::string_view name);
  static bool IsVideoNetworkEnabled(std::string_view name);
  // Enabled, and in the list of that format.
  bool IsInterstitialNetworkActive(std::string_view name) const;
  bool IsVideoNetworkActive(std::string_view name) const;

  // The first that is enabled after this one, or of all after the empty name. Empty: there is none.
  std::string getNextBannerNetwork(std::string_view currentNetwork) const;
  std::string getNextInterstitialNetwork(std::string_view currentNetwork) const;
  std::string getNextVideoNetwork(std::string_view currentNetwork) const;

 protected:
  void Created() override;

 private:
  Steps LoadConfig();
  void ReadSettings();
  void ReadTokens();

 public:
  // --- Neither the game nor a tool calls these ---
  static std::string_view getNetworkByCode(std::string_view code) {
    return code == "ad" ? AdNetworkName : "";
  }
  bool IsBannerNetworkActive(std::string_view name) const;
  static std::string GenerateUniqueId(int length);
};
