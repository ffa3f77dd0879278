#pragma once

#include "game/ui/framework/lists/UIReuseScrollViewCell.h"

#include <memory>

namespace engine {
class Label;
}
struct MailSlotData;
struct TItem;

// A piece of mail in the mailbox. Its button opens mail that has a text of its own or several rewards, and takes the
// reward of any other.
class MailBoxSlot final : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
  void ShowTime();

  void OnClickGetItem();
  void OnClickFollower();
  void OnClcikURL();

  engine::Ref<engine::Label> timeText;

 private:
  void ShowSender();
  void ShowRewards();
  void ShowReward(const TItem& item, bool isOneOfMany);

  std::shared_ptr<MailSlotData> itemData;
  double sleepsUntil_ = 0;  // real time until which touches are ignored: a second one would open the mail twice
};
