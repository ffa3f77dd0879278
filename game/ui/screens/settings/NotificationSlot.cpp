/*
 * Fills one row of the notification settings and passes the player's clicks on to SettingWidget.
 * The three Update methods note which kind of notification the row stands for, and then share
 * ShowName() and ShowBox() to draw it. OnClickCheckBox() later reads that note to pick the
 * matching handler, so a row has to be filled before its clicks have any effect. The row itself
 * saves nothing.
 */
#include "game/ui/screens/settings/NotificationSlot.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/controls/Toggle.h"
#include "game/core/config/GameConfig.h"
#include "game/data/DataManager.h"
#include "game/data/local/PlayerLocalData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/content/TLocalizedString.h"
#include "game/ui/screens/settings/SettingSupport.h"
#include "game/ui/screens/settings/SettingWidget.h"
#include "schema/design/Avatar.h"
#include "schema/design/Guide.h"

static const engine::Declares<NotificationSlot> declaredNotificationSlot("NotificationSlot", [](auto& type) {
  type.Operation("OnClickCheckBox", &NotificationSlot::OnClickCheckBox);
});

void NotificationSlot::UpdateLocalPushSlot(const Kivra::Blueprint::LocalPush& push, bool allAllowed) {
  pushtype = PushType::LOCAL;
  localPushID = push.ID();
  ShowName(push.Name());
  // A local notification that was never set counts as allowed. The name is also the key under
  // which SettingWidget::OnClickToggleLocal() saves the choice.
  ShowBox(DataManager::Instance().Local->Get(push.Name(), true), allAllowed);
}

void NotificationSlot::UpdateServerPushSlot(Kivra::Blueprint::AvatarPreferenceType type, bool allAllowed) {
  pushtype = PushType::SERVER;
  serverType = type;
  ShowName(NameOf(type));
  // Unlike a local notification, a preference that is missing here counts as off.
  const bool* saved = Me().AvatarPreferences.Find(type);
  ShowBox(saved && *saved, allAllowed);
}

void NotificationSlot::UpdateSystemPushSlot() {
  pushtype = PushType::SYSTEM;
  ShowName(std::to_string(GameConfig::CurrentSetting::SystemNoti));
  ShowBox(true, true);
}

void NotificationSlot::ShowName(std::string_view name) {
  auto* label = object->At<TLocalizedString>("Label");
  label->stringID = "Setting_Noti_" + std::string(name);
  label->UpdateString();
}

void NotificationSlot::ShowBox(bool value, bool allAllowed) {
  // The tick is set even when `allAllowed` is false and the box is hidden behind "Disable".
  SettingSupport::Tick(*object->At<engine::Toggle>("Box"), value);
  object->At<engine::Sprite>("Box")->color = allAllowed ? engine::Color(1, 1, 1, 1) : engine::Color(0, 0, 0, 1);
  object->At("Box")->SetActive(allAllowed);
  object->At("Check")->SetActive(allAllowed);
  object->At("Disable")->SetActive(!allAllowed);
}

void NotificationSlot::OnClickCheckBox() {
  bool value = object->At<engine::Toggle>("Box")->Value();
  WidgetManager::Instance().TryWith<SettingWidget>([&](SettingWidget* settings) {
    // A row that is still NONE matches no branch, so its click is dropped.
    if (pushtype == PushType::LOCAL) settings->OnClickToggleLocal(localPushID, value);
    if (pushtype == PushType::SERVER) settings->OnClickToggleServer(serverType, value);
    if (pushtype == PushType::SYSTEM) settings->OnClickToggleSystem(value);
  });
}
