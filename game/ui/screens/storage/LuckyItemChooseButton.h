#pragma once

#include "game/ui/screens/storage/ItemChooseButton.h"

// The button of a lucky powder, which the player strews over growing crops.
class LuckyItemChooseButton final : public ItemChooseButton {
 public:
  void SetItemView(std::int32_t powderID);
  void UpdataQty(std::int64_t count);
  // Called on the copy that is dragged: shows how much powder is left after what the present drag has used.
  void UpdateQty1InProgress(std::int32_t powderID);
  void OnClick() override {}

  std::int32_t ticketId = 0;

 protected:
  bool CanBeLocked() const override { return false; }
};
