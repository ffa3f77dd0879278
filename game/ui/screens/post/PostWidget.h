#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <cstdint>
#include <string>

// Base of the screens that show a letter, parcel or gift that a player has left in a town. Shows the sender, with
// buttons to their profile and their town.
class PostWidget : public PopupBaseType1 {
 public:
  void OnClickInfo();
  void OnClickVisit();
  void OnClickClose();

  void Start() override;

 protected:
  // Shows the sender's name and picture. The button to the sender's town is hidden if the player cannot visit it.
  void ShowSender(std::int64_t avatarID, const std::string& nickname);
  std::int64_t SenderID() const { return senderID_; }

 private:
  bool CanVisitSender() const;

  std::int64_t senderID_ = 0;
};
