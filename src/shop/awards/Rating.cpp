#include "shop/awards/Rating.h"

#include "core/sound/SoundManager.h"
#include "core/util/URLManager.h"
#include "core/widgets/AnimatedButton.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/Popup.h"
#include "core/windows/PopupOpener.h"
#include "core/windows/WindowFrame.h"
#include "engine/device/Device.h"
#include "engine/files/Store.h"
#include "engine/outside/Links.h"
#include "map/road/MapScene.h"
#include "shop/awards/Notices.h"
#include "state/config/Configure.h"
#include "state/reports/UserData.h"
#include "state/save/GameData.h"

namespace ui = engine::ui;

namespace {

enum Action { kOpened = 1, kClosed = 2, kRated = 4, kNotSent = 5, kSent = 6 };

// Each window gives way to the next.
void GoOn(const Component& from, const std::string& name) {
  from.Get<Popup>()->Close();
  if (!SceneObject::Find(name + "(Clone)")) OpenWindow("UI/Appraise/" + name);
}

void SendOpinion(Action action, const std::string& choice, std::string_view flag, int stars) {
  UserOpinionData record(choice, flag);
  GameData::instance()->SendUserOpinionDataToWeb(record);
  GameData::instance()->CommentEvent(action, std::to_string(stars),
                                     action == kSent && !choice.empty() ? choice : "0");
}

void NeverAskAgain() {
  Configure::instance()->HateGame = 1;
  engine::store().SetInt(Configure::hate_game, 1);
  engine::store().SetInt(Configure::is_pingfen_ok, 1);
  engine::store().Flush();
  if (MapScene::instance) MapScene::instance->SetPraiseBtnEnable();
}

// The cross does what the back key does.
template <class Control>
void WireCross(engine::Image& panel, Control& control) {
  engine::Button& cross = *panel.Object().Child("CloseBtn")->Get<engine::Button>();
  cross.onClick.Clear();
  cross.onClick.Add(&control, [&control] { control.OnBack(); });
}

constexpr ui::Place kBelow{.anchor = ui::kBottom, .at = {0, 150}, .size = {520, 160}};

}  // namespace

// --- Stars ---

void pingjia_1Control::Started() {
  SoundManager::current()->PingJiaClickAudio();
  UserOpinionOpenData record;
  GameData::instance()->SendUserOpinionOpenDataToWeb(record);
  GameData::instance()->CommentEvent(kOpened, "0", "0");
}

void pingjia_1Control::StarClick(int number) {
  Configure::instance()->StarLevel = starNumber = number;
  DescribeObj->SetActive(false);
  PingFenBtn->SetActive(true);
  for (int i = 0; i < 5; ++i) {
    StarObj.at(i)->SetActive(i < number);
    StarDecObj.at(i)->SetActive(i + 1 == number);
  }
  SoundManager::current()->PingJiaClickAudio();
}

// Without a store to rate us in, five stars are thanked for at once.
void pingjia_1Control::PingFenClick() {
  if (starNumber < 5) return GoOn(*this, "pingjia_2");
  if (!URLManager::GooglePlusURL().empty()) return GoOn(*this, "pingjia_4");
  SendOpinion(kRated, "", "4", starNumber);
  GoOn(*this, "pingjia_3");
}

void pingjia_1Control::PingFenClose() {
  if (Get<Popup>()->IsClosing()) return;
  UserOpinionCancelData record;
  GameData::instance()->SendUserOpinionCancelDataToWeb(record);
  GameData::instance()->CommentEvent(kClosed, "0", "0");
  Get<Popup>()->Close();
}

bool pingjia_1Control::OnBack() {
  Get<Popup>()->MenuCloseClickAudio();
  PingFenClose();
  return true;
}

void BuildRatingStars(SceneObject& window) {
  static const engine::ClipTable clips = {
      {.name = "Light", .length = 0.25, .motion = {engine::Motion::ScaleIn()}}};
  pingjia_1Control& rating = window.Add<pingjia_1Control>();
  engine::Image& panel =
      BuildWindow(window, {.title = "IDS_RATE_TITLE", .size = {900, 1000}, .backCloses = false});
  WireCross(panel, rating);
  AddPicture(panel, "Dragon", {.at = {0, 235}, .size = {320, 320}}, "ui/dragon_idle");
  const ui::Place line{.at = {0, -175}, .size = {760, 110}};
  rating.DescribeObj = AddWords(panel, "Describe", line, "IDS_RATE_ASK", 50).Object();
  for (int i = 0; i < 5; ++i) {
    const std::string number = std::to_string(i + 1);
    engine::Button& star = ui::AddButton(panel, "RateStar" + number,
                                         {.at = {156.f * static_cast<float>(i - 2), -25}, .size = {150, 150}},
                                         {.sprite = "ui/star_empty"});
    star.onClick.Add(&rating, [&rating, i] { rating.StarClick(i + 1); });
    rating.StarObj.at(i) = Hidden(AddPicture(star, "Lit", ui::Filling(), "ui/star_full"));
    rating.StarObj.at(i)->Add<Animator>().Use(clips, "Light");
    rating.StarDecObj.at(i) = Hidden(AddWords(panel, "Caption", line, "IDS_RATE_STARS_" + number, 54));
  }
  AnimatedButton& send = AddGoldButton(panel, "PingFenBtn", kBelow, "IDS_RATE_SEND");
  send.onClick.Add(&rating, &pingjia_1Control::PingFenClick);
  rating.PingFenBtn = Hidden(send);
}

// --- Reasons ---

void pingjia_2Control::ToggleClick(bool) { SubmissionBtn->SetActive(!GetChoice().empty()); }

std::string pingjia_2Control::GetChoice() const {
  std::string choice;
  for (std::size_t i = 0; i < toggles.size(); ++i) {
    if (toggles[i]->IsOn()) choice += std::to_string(i + 1) + (i < 5 ? "," : "");
  }
  return choice;
}

void pingjia_2Control::SubmissionClick() {
  SendOpinion(kSent, GetChoice(), "2", Configure::instance()->StarLevel);
  GoOn(*this, "pingjia_3");
}

void pingjia_2Control::SubmissionClose() {
  if (Get<Popup>()->IsClosing()) return;
  SendOpinion(kNotSent, GetChoice(), "1", Configure::instance()->StarLevel);
  Get<Popup>()->Close();
}

void pingjia_2Control::SubmissionOkClick() {
  NeverAskAgain();
  Get<Popup>()->Close();
}

bool pingjia_2Control::OnBack() {
  Get<Popup>()->MenuCloseClickAudio();
  toggles.empty() ? SubmissionOkClick() : SubmissionClose();
  return true;
}

void BuildRatingReasons(SceneObject& window) {
  pingjia_2Control& reasons = window.Add<pingjia_2Control>();
  engine::Image& panel =
      BuildWindow(window, {.title = "IDS_RATE_WHY", .size = {900, 1180}, .backCloses = false});
  WireCross(panel, reasons);
  for (int i = 1; i <= 6; ++i) {
    const std::string number = std::to_string(i);
    engine::Image& row =
        AddWell(panel, "Toggle" + number,
                {.anchor = ui::kTop, .at = {0, -60 - 130.f * static_cast<float>(i)}, .size = {780, 116}});
    engine::Image& box =
        ui::AddImage(row, "Box", {.anchor = ui::kLeft, .at = {66, 0}, .size = {88, 88}}, "ui/booster_slot");
    engine::Toggle& toggle = row.Object().Add<engine::Toggle>();
    toggle.mark = AddPicture(box, "Mark", ui::Filling(-4), "ui/check").Object();
    toggle.onChanged.Add(&reasons, &pingjia_2Control::ToggleClick);
    reasons.toggles.emplace_back(toggle);
    AddWords(row, "Words", {.at = {56, 0}, .size = {620, 100}}, "IDS_RATE_REASON_" + number, 46).style.align =
        engine::Align::Left;
  }
  AnimatedButton& send = AddGoldButton(panel, "SubmissionBtn", kBelow, "IDS_RATE_SEND");
  send.onClick.Add(&reasons, &pingjia_2Control::SubmissionClick);
  reasons.SubmissionBtn = Hidden(send);
}

void BuildRatingThanks(SceneObject& window) {
  pingjia_2Control& thanks = window.Add<pingjia_2Control>();
  BuildNotice(window,
              {"IDS_UPDATE_GIFT_TITLE", "ui/dragon_cheer", "IDS_RATE_THANKS", "IDS_COMMON_CONFIRM", false})
      .onClick.Add(&thanks, &pingjia_2Control::SubmissionOkClick);
}

// --- The store, and mail ---

void PingfenControl::OnGooglePlusClick() {
  SendOpinion(kRated, "", "4", 5);
  NeverAskAgain();
  Get<Popup>()->Close();
  engine::links().Open(URLManager::GooglePlusURL());
}

void BuildRatingStore(SceneObject& window) {
  PingfenControl& rating = window.Add<PingfenControl>();
  BuildNotice(window, {"IDS_UPDATE_GIFT_TITLE", "ui/dragon_cheer", "IDS_RATE_STORE", "IDS_RATE_GO"})
      .onClick.Add(&rating, &PingfenControl::OnGooglePlusClick);
}

// --- Neither the game nor a tool calls these ---

void PingfenControl::SendEmail() {
  Get<Popup>()->Close();
  if (URLManager::Email().empty()) return;
  const std::string body = std::string(URLManager::EmailBody) + "version=" + engine::device().version;
  engine::links().Open("mailto:" + URLManager::Email() +
                       "?subject=" + engine::Links::Encode(URLManager::EmailSubject, true) +
                       "&body=" + engine::Links::Encode(body, true));
}
