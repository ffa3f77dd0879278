#pragma once

#include "engine/platform/DateTime.h"
#include "engine/platform/Log.h"
#include "game/ui/framework/layouts/PopupBaseTooltip.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <string>

// The screens of a talk between two players. (The beginning of it.)

// The player has asked somebody, and waits.
class OneToOneWaitWidget final : public PopupBaseTooltip {
 public:
  static constexpr std::string_view kID = "OneToOneWait Widget";

  void SetProposeResult(bool /*isBlock*/, engine::DateTime /*expireAt*/) {
    engine::Pending("OneToOneWaitWidget.SetProposeResult");
  }
};

// Somebody asks the player.
class OneToOneNotiWidget final : public PopupBaseTooltip {
 public:
  static constexpr std::string_view kID = "OneToOneNoti Widget";

  void SetSenderInfo(const std::string& /*nickName*/, engine::DateTime /*expireAt*/, std::int64_t /*senderId*/) {
    engine::Pending("OneToOneNotiWidget.SetSenderInfo");
  }
};

class OneToOneChatWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "OneToOneChat Widget";

  void AddNewMessage(std::shared_ptr<Kivra::OneToOneChatMessage>) {
    engine::Pending("OneToOneChatWidget.AddNewMessage");
  }
  void CloseOneToOneChat(std::int64_t /*avatarId*/) { engine::Pending("OneToOneChatWidget.CloseOneToOneChat"); }
};
