#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <cstdint>
#include <string>

// What players leave for each other on the ground of a town, once it has been picked up: who it is from, and the way to
// them.
class PostWidget : public PopupBaseType1 {
 public:
  void OnClickInfo();
  void OnClickVisit();
  void OnClickClose();

  void Start() override;

 protected:
  // With their face. Somebody else can be visited, from some level on.
  void ShowSender(std::int64_t avatarID, const std::string& nickname);
  std::int64_t SenderID() const { return senderID_; }

 private:
  bool CanVisitSender() const;

  std::int64_t senderID_ = 0;
};
