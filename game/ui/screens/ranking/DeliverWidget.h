#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace IndividualRankingMatch {
class HeaderView;
}
namespace Kivra {
class IndividualRankingGetDeliverableAck;
}
class CommonItemIcon;
class LongKeyTarget;
class LongKeyTrigger;
class TButtonEnabler;
class UIReuseGrid;

// Lets the player choose goods to deliver in the contest, and how many.
class DeliverPresenter final : public engine::Component {
 public:
  // Can be called before the screen is set up, and again while it is shown.
  void SetResponseData(const Kivra::IndividualRankingGetDeliverableAck& answer);
  IndividualRankingMatch::HeaderView* GetHeaderView() const { return headerView.Get(); }

  void OnClickPlusButton();
  void OnClickMinusButton();
  void OnClickMax() { SetDeliverAmount(HaveCount()); }
  void OnClickMin() { SetDeliverAmount(0); }
  // Asks the player to confirm the delivery.
  void OnClickNext() const;

  void Start() override;

  engine::Ref<IndividualRankingMatch::HeaderView> headerView;
  engine::Ref<UIReuseGrid> slots;
  engine::Ref<CommonItemIcon> deliverItemIcon;
  engine::Ref<LongKeyTrigger> plusTrigger, minusTrigger;
  engine::Ref<LongKeyTarget> amountLabel;
  engine::Ref<TButtonEnabler> nextButton;

 private:
  void UpdateDeliverList();
  void SetSelectedDeliverItem(std::int32_t stuffRef);
  void SetDeliverAmount(std::int64_t amount);
  std::int64_t HaveCount() const;  // how many of the chosen goods the player has

  std::int64_t rankingId_ = 0, deliverAmount_ = 0;
  std::vector<std::shared_ptr<Kivra::IndividualRankingDetail>> deliverList_;
  std::int32_t selectedStuff_ = 0;
  bool isStarted_ = false;
};

// The screen on which the player delivers goods for points in the delivery contest.
class DeliverWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "IndividualRankingMatch/Deliver/DeliverWidget";

  // Asks the server which goods count. Opens the screen after the answer, unless the player has turned to something
  // else.
  static void Open();
  void SetResponseData(const std::shared_ptr<Kivra::IndividualRankingGetDeliverableAck>& answer);
  DeliverPresenter* GetDeliverPresenter() const { return presenter.Get(); }
  void OnClickClose() { CloseView(); }

  void Start() override { SetupViewTransform(childTransform.Get()); }

  engine::Ref<engine::SceneObject> childTransform;
  engine::Ref<DeliverPresenter> presenter;
};
