#include "map/settings/SystemHeadControl.h"

#include "core/text/LocalizationText.h"
#include "core/windows/Popup.h"
#include "engine/World.h"
#include "engine/files/Store.h"
#include "engine/ui/TextInput.h"
#include "engine/ui/Toggle.h"
#include "map/road/MapScene.h"
#include "map/settings/IconSideType.h"
#include "map/settings/TipBubble.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace {

// Letters of four bytes count twice.
int LengthOf(std::string_view name) {
  int units = 0;
  for (const unsigned char byte : name) units += ((byte & 0xc0) != 0x80) + (byte >= 0xf0);
  return units;
}

void Offer(const SceneObject& grid, int worn) {
  for (const Ref<HeadChoice>& cell : grid.GetAllInChildren<HeadChoice>(true)) {
    cell->LockType();
    cell->ToggleBtn->Set(cell->Id == worn);
  }
}

int Chosen(const SceneObject& grid, int worn) {
  for (const Ref<HeadChoice>& cell : grid.GetAllInChildren<HeadChoice>(true)) {
    if (cell->IsOpen && cell->ToggleBtn->IsOn()) return cell->Id;
  }
  return worn;
}

}  // namespace

void SystemHeadControl::Init() {
  Configure& settings = *Configure::instance();
  settings.ChooseIconIsLock = settings.ChooseSideIsLock = false;
  ToggleIcon();
  NameIsError();
  Offer(*IconList, settings.UserHeadId);
  Offer(*SideList, settings.UserHeadSideId);
  ShowOk();
}

void SystemHeadControl::ShowTab(bool faces) {
  IconObj->SetActive(faces);
  SideObj->SetActive(!faces);
}

void SystemHeadControl::Tell(std::string_view key) {
  NameTipsText->Say(key);
  PopUp(NameTips);
}

// --- Face and frame ---

void SystemHeadControl::AddIcon(int id) {
  IconSideType::Replace(CurIcon, Configure::PersonIcon(id), *CurIconObj);
}

void SystemHeadControl::AddSide(int id) {
  IconSideType::Replace(CurSide, Configure::PersonSide(id), *CurSideObj);
}

void SystemHeadControl::IconLockClick(int id) { Tell("IDS_COMMON_HEADE_ICON_TIPS_" + std::to_string(id)); }
void SystemHeadControl::SideLockClick(int id) {
  Tell(id == IconSideType::kPiggyFrame ? "IDS_COMMON_PIGGN_BANK_WIN_7"
                                       : "IDS_COMMON_HEADE_SIDE_TIPS_" + std::to_string(id));
}

void SystemHeadControl::ShowOk() {
  const Configure& settings = *Configure::instance();
  const bool locked = settings.ChooseIconIsLock || settings.ChooseSideIsLock;
  OkBtn->SetActive(!locked);
  OkGrayBtn->SetActive(locked);
}

void HeadChoice::LockType() {
  IsOpen = GameData::instance()->SeasonIconAndSideIsOpen(_kind, Id);
  LockObj->SetActive(!IsOpen);
}

void HeadChoice::OnClick_Toggle(bool isOn) {
  if (!isOn) return;
  Configure& settings = *Configure::instance();
  SystemHeadControl& editor = *Object().GetInParents<SystemHeadControl>();
  if (_kind == Face) {
    settings.ChooseIconIsLock = !IsOpen;
    editor.AddIcon(Id);
    if (!IsOpen) editor.IconLockClick(Id);
  } else {
    settings.ChooseSideIsLock = !IsOpen;
    editor.AddSide(Id);
    if (!IsOpen) editor.SideLockClick(Id);
  }
  editor.ShowOk();
}

// --- The name ---

bool SystemHeadControl::NameEditClick() {
  const std::string name(engine::Trim(NameEdit->text));
  if (LengthOf(name) > kLongestName) {  // it stays, so that its writer can shorten it
    Tell("IDS_COMMON_NAME_TIPS_1");
    NameEdit->Focus();
    return false;
  }
  if (name.empty()) {
    NameIsError();
    return false;
  }
  Configure::instance()->UserNameShow = NameEdit->text = name;
  engine::store().SetText(Configure::string_name_ingame, name);
  engine::store().Flush();
  return true;
}

void SystemHeadControl::NameIsError() {
  const std::string& name = Configure::instance()->UserNameShow;
  NameEdit->text = name.empty() ? "Jack" : name;
}

void SystemHeadControl::OkClick() {
  if (!NameEditClick()) return;
  Configure& settings = *Configure::instance();
  settings.UserHeadId = Chosen(*IconList, settings.UserHeadId);
  settings.UserHeadSideId = Chosen(*SideList, settings.UserHeadSideId);
  engine::store().SetInt(Configure::string_head_id, settings.UserHeadId);
  engine::store().SetInt(Configure::string_head_side_id, settings.UserHeadSideId);
  engine::store().Flush();
  if (MapScene::instance) MapScene::instance->UpdateHeadIconAndSide();
  Get<Popup>()->Close();
}
