// The two tabs of the settings on which the player chooses their notifications.

#include "engine/routine/Routine.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/controls/Toggle.h"
#include "game/core/config/GameConfig.h"
#include "game/data/DataManager.h"
#include "game/data/local/PlayerLocalData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/ParseNumber.h"
#include "game/foundation/scene/TransformExtensions.h"
#include "game/net/requests/AccountRequests.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/news/Notice2Widget.h"
#include "game/ui/screens/settings/NotificationSlot.h"
#include "game/ui/screens/settings/SettingSupport.h"
#include "game/ui/screens/settings/SettingWidget.h"
#include "schema/design/Avatar.h"
#include "schema/design/Guide.h"

#include <fmt/format.h>

using engine::SceneObject;
using engine::Toggle;

constexpr std::string_view kNotificationRows = "ScrollPanel/Grid", kAllowAllBox = "PushAllow/Box";

// Relies on the layout of a row: its second child holds the toggle.
static Toggle& BoxOfPushItem(const SceneObject& row) { return *row.Child(1)->GetComponent<Toggle>(); }

static void ShowMasterSwitch(SceneObject& masterSwitch, bool isOn) {
  // Which of the two children is active is also the state of the switch. OnCliclSetAllNoti() and
  // OnClikPushNotiSet() read it from there.
  masterSwitch.Child(0)->SetActive(isOn);
  masterSwitch.Child(1)->SetActive(!isOn);
}

void SettingWidget::FillNotifications() {
  // Set before the box is ticked, so that OnClickTogglePushAllow() sees no change if the tick
  // calls it.
  pushAllAllow = DataManager::Instance().Local->Get(PlayerLocalData::Key::Setting_AllPush, true);
  SettingSupport::Tick(*notiView->At<Toggle>(kAllowAllBox), pushAllAllow);
  SceneObject* list = notiView->At(kNotificationRows);
  TransformExtensions::RemoveChildren(list);
  auto addRow = [&](int number) {
    SceneObject* row = SceneObject::Instantiate(notiSlotPrefab->Root(), list);
    // The name is more than a label: OnClickTogglePushAllow() parses it to find the rows that
    // follow the main switch. Number 3 becomes "03".
    row->SetName(fmt::format("{:02}", number));
    return row->GetComponent<NotificationSlot>();
  };
  auto& tables = Designs();
  for (auto& [id, push] : tables.LocalPush->Records()) addRow(push->ID())->UpdateLocalPushSlot(*push, pushAllAllow);
  int number = GameConfig::CurrentSetting::StartServerPush;
  for (auto& [type, value] : SavedPreferences()) {
    auto design = tables.AvatarPreference->Item(type);
    // Only preferences that the design marks as notifications get a row. Skipped ones use up no
    // number.
    if (!design || !design->Push() || type == PreferenceType::OneToOneChatPropose) continue;
    addRow(number++)->UpdateServerPushSlot(type, pushAllAllow);
  }
  addRow(GameConfig::CurrentSetting::SystemNoti)->UpdateSystemPushSlot();
  list->GetComponent<engine::Grid>()->Reposition();
}

void SettingWidget::OnClickToggleLocal(std::int32_t localPushID, bool value) {
  if (localPushID == 0 || !IsExpanded()) return;
  // Saved at once on the device, unlike the servers' preferences below.
  if (auto push = Designs().LocalPush->Item(localPushID)) DataManager::Instance().Local->Set(push->Name(), value);
}

// Keeps the change until the screen closes. SendChoices() then leaves out preferences that are as before.
void SettingWidget::OnClickToggleServer(PreferenceType type, bool value) {
  if (type != PreferenceType::Undefined && IsExpanded()) changedPreferences[type] = value;
}

void SettingWidget::OnClickTogglePushAllow() {
  bool value = notiView->At<Toggle>(kAllowAllBox)->Value();
  // Stops here if the box shows what is already in force, so that filling the tab does not
  // overwrite the single choices.
  if (!IsExpanded() || value == pushAllAllow) return;
  pushAllAllow = value;
  PlayerLocalData& local = *DataManager::Instance().Local;
  for (auto& [id, push] : Designs().LocalPush->Records()) local.Set(push->Name(), value);
  for (auto& [type, saved] : SavedPreferences()) {
    if (type != PreferenceType::OneToOneChatPropose) changedPreferences[type] = value;
  }
  local.Set(PlayerLocalData::Key::Setting_AllPush, value);
  for (SceneObject* row : notiView->At(kNotificationRows)->Children()) {
    int number = 0;
    // A row named "03" follows the switch. One named "00", or with a name that is not a number,
    // stays as it is.
    if (TryParseNumber(row->Name(), number) && number >= 1) row->GetComponent<NotificationSlot>()->FollowAll(value);
  }
  if (!value) return;
  WidgetManager::Instance().Show<Notice2Widget>(
      [](Notice2Widget* notice) { notice->SetNoticeString(StringUtil::GetUIString("Setting_PushNotice")); });
  StartRoutine(HideNoticeLater());
}

engine::Routine SettingWidget::HideNoticeLater() {
  co_yield engine::WaitForSeconds(3);
  // The settings may have been closed during the three seconds. In that case the notice is left
  // alone.
  if (IsExpanded()) WidgetManager::Instance().Hide(Notice2Widget::kID);
}

// -- What the servers send to the phone.

void SettingWidget::SetAllPushItems(bool value) {
  // While this is true, OnClikPushNotiSet() does not save, so ticking the boxes from code sends no
  // requests.
  NofiTag = true;
  for (SceneObject* row : NotiLittleGrid->Children()) SettingSupport::Tick(BoxOfPushItem(*row), value);
}

void SettingWidget::SetUpPushItems() {
  SetAllPushItems(false);
  const auto& wanted = Me().PushItems;
  ShowMasterSwitch(*NotiMasterSwitch, !wanted.empty());
  for (Kivra::PushItemNotice item : wanted) {
    // The value of an item is also the position of its row. TickedPushItems() relies on the same
    // order when it goes the other way.
    int place = static_cast<int>(item);
    // A newer server may send items that this game does not know.
    if (place < 0 || place >= NotiLittleGrid->ChildCount()) continue;
    SettingSupport::Tick(BoxOfPushItem(*NotiLittleGrid->Child(place)), true);
  }
  // With nothing wanted, the main switch is off and clicks on the boxes are undone, so there is
  // nothing to listen for.
  if (!wanted.empty()) StartRoutine(HearPushItemsLater(TickedPushItems()));
}

// A ticked box also calls its listener when it is first shown, so these calls are ignored for a moment. After that,
// saves what the player has changed meanwhile.
engine::Routine SettingWidget::HearPushItemsLater(PushItems shown) {
  co_yield engine::WaitForSeconds(0.4);
  // If SavePushItems() has run meanwhile, the flag is already false and nothing is sent twice.
  if (std::exchange(NofiTag, false) && TickedPushItems() != shown) SavePushItems();
}

void SettingWidget::OnCliclSetAllNoti(engine::Ref<SceneObject> masterSwitch) {
  bool isOn = !masterSwitch->Child(0)->IsActiveSelf();
  ShowMasterSwitch(*masterSwitch, isOn);
  SetAllPushItems(isOn);
  // NofiTag stays true until the delayed save, so the changed boxes lead to one request instead of
  // one for each box.
  StartRoutine(SavePushItemsLater());
}

engine::Routine SettingWidget::SavePushItemsLater() {
  co_yield engine::WaitForSeconds(0.1);
  SavePushItems();
}

void SettingWidget::OnClikPushNotiSet(engine::Ref<SceneObject> row) {
  // The second child is active while the main switch is off. A single item cannot be turned on
  // then, so its tick is taken back.
  if (NotiMasterSwitch->Child(1)->IsActiveSelf()) {
    SettingSupport::Tick(BoxOfPushItem(*row), false);
  } else if (!NofiTag) {
    SavePushItems();
  }
}

SettingWidget::PushItems SettingWidget::TickedPushItems() const {
  PushItems ticked;
  for (SceneObject* row : NotiLittleGrid->Children()) {
    // With the first and third rows ticked, the result holds the values 0 and 2, in the order of
    // the rows.
    if (BoxOfPushItem(*row).Value()) ticked.push_back(static_cast<Kivra::PushItemNotice>(row->SiblingIndex()));
  }
  return ticked;
}

void SettingWidget::SavePushItems() {
  // Sends the whole selection and not only the change, so an empty list means that nothing is
  // wanted.
  NetworkHelper::SendFireNotiType(TickedPushItems());
  NofiTag = false;
}
