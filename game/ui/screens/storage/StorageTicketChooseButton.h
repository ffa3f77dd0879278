#pragma once

#include "game/ui/screens/storage/ItemChooseButton.h"

// The button of a ticket that feeds a pet. Its tooltip appears after it has been pressed for a moment.
class StorageTicketChooseButton final : public ItemChooseButton {
 public:
  void Update() override;

  // SetupStuffItem() shows how many tickets the player has, SetupQty1() shows `qty`.
  void SetupStuffItem(const Kivra::Blueprint::Ticket& ticketRef);
  void SetupQty1(const Kivra::Blueprint::Ticket& ticketRef, std::int32_t qty);
  void UpdateQty1InProgress(std::int32_t ticketID);
  void SetStorageCount(std::int32_t ticketID);
  void UpdateButtonFrame() override;

  void OnItemPress() override;
  void OnItemRelease() override;
  void ShowToolTip();
  void HideToolTip();

  std::int32_t ticketRefID = 0;

 private:
  bool isPressed = false, isShowTooltip = false;
  float timeDelta = 0;  // how long the button has been pressed, in seconds
};
