#pragma once

#include "game/ui/framework/lists/UIReuseScrollViewCell.h"

#include <memory>

namespace engine {
class Label;
}
struct MailSlotData;
struct TItem;

// A piece of mail in the mailbox. What gives a single thing is taken here; anything else opens.
class MailBoxSlot final : public UIReuseScrollViewCell {
 public:
  void Start() override;
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
  void ShowTime();

  void OnClickGetItem();
  void OnClickFollower();
  void OnClcikURL();

  engine::Ref<engine::Label> timeText;

 private:
  void ShowSender();
  void ShowName() const;
  void ShowRewards();
  void ShowReward(const TItem& item, bool isOneOfMany);

  std::shared_ptr<MailSlotData> itemData;
  double sleepsUntil_ = 0;  // in real time: a second touch would open it twice
};
