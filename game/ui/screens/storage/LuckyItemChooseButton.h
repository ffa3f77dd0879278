#pragma once

#include "game/ui/screens/storage/ItemChooseButton.h"

// A lucky powder, to be strewn over what grows.
class LuckyItemChooseButton final : public ItemChooseButton {
 public:
  void SetItemView(std::int32_t powderID);
  void UpdataQty(std::int64_t count);
  // Of the copy under the finger: what is left after the stroke so far.
  void UpdateQty1InProgress(std::int32_t powderID);
  void OnClick() override {}

  std::int32_t ticketId = 0;

 protected:
  bool CanBeLocked() const override { return false; }
};
