#pragma once

#include "game/ui/screens/storage/ItemChooseButton.h"

// A ticket: the food of a pet. Its tooltip comes when it has been held for a moment.
class StorageTicketChooseButton final : public ItemChooseButton {
 public:
  void Update() override;

  // With as many as the player has; or as the caller says.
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
  float timeDelta = 0;  // for how long it has been held
};
