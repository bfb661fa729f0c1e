#pragma once

#include <string_view>

#include "core/SceneSingleton.h"

namespace engine {
class Json;
}
struct CloudCopy;

// The player logs in, so that other devices continue the same game: first at the social network, then at the
// cloud, and then the save and its copy there are made one. A cover keeps fingers away meanwhile.
class Account : public SceneSingleton<Account> {
 public:
  static constexpr std::string_view kWindow = "UI/LevelMap/Setting/Social";
  static constexpr std::string_view kSuccessWindow = "UI/Login/FbLogin";
  static constexpr std::string_view kFailureWindow = "UI/Login/FbLoginFail";

  int ReconnectTimes = 0;  // sign-ins that failed in a row

  static bool IsLoggedIn();  // in this run, and the copy follows the save
  void SocialLoginButtonClick();
  void CloudLogin();  // for a player whom the social network knows already
  void CallSocialLogout();
  void SocialLoginFailWinOpen();  // gives up, and says so

 protected:
  void Created() override;
  void Resumed() override;

 private:
  Steps SignIn();
  Steps SetUsersInfo();
  bool Settle(const engine::Json& record, const CloudCopy& copy);
  static void SetUsersNameInfo();
  Steps SaveDataToCloud();
  void SaveCloudToLocal(const CloudCopy& copy);
  Steps AskBack();
  void End(std::string_view window);
  Steps ShowResult(std::string_view window);

  bool _asksNetwork = false;
  bool _saveHasChanged = false;  // the map shows another one
  Running _signIn;
};
