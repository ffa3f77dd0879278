#pragma once

#include "engine/scene/Component.h"
#include "schema/design/Forward.h"

#include <cstdint>
#include <string_view>

// One kind of notification in the settings, with the box that allows it.
class NotificationSlot final : public engine::Component {
 public:
  // Who sends the notification: the device itself, the servers, or the operators.
  enum class PushType : std::int32_t { NONE = 0, LOCAL = 1, SERVER = 2, SYSTEM = 3 };

  void UpdateLocalPushSlot(const Kivra::Blueprint::LocalPush& push, bool allAllowed);
  void UpdateServerPushSlot(Kivra::Blueprint::AvatarPreferenceType type, bool allAllowed);
  void UpdateSystemPushSlot();
  // Called when the player turns the switch for all notifications.
  void FollowAll(bool allAllowed) { ShowBox(allAllowed, allAllowed); }
  void OnClickCheckBox();

  PushType pushtype = PushType::NONE;
  std::int32_t localPushID = 0;
  Kivra::Blueprint::AvatarPreferenceType serverType{};

 private:
  void ShowName(std::string_view name);
  void ShowBox(bool value, bool allAllowed);
};
