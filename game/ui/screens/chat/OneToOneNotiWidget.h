#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/ui/framework/layouts/PopupBaseTooltip.h"

#include <cstdint>
#include <string>

// Tells that another player proposes a private chat. Closes by itself when the proposal expires.
class OneToOneNotiWidget final : public PopupBaseTooltip {
 public:
  static constexpr std::string_view kID = "OneToOneNoti Widget";

  void SetSenderInfo(std::string newNickName, engine::DateTime newExpireAt, std::int64_t newSenderId);
  void OnClickAccept();
  void OnClickDeny();

  void Start() override;
  void OnUpdateView() override;

  std::string nickName;
  engine::DateTime expireAt;
  std::int64_t senderId = 0;
};
