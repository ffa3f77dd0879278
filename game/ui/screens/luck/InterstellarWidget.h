#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/Subscription.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>

namespace engine {
class Button;
class Label;
}  // namespace engine
class FarmData;
class UIReuseGrid;

// Shows the benefits of the player's VIP rank, and how long they last.
class InterstellarWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Interstellar/InterstellarWidget";

  void UpdateView();
  void SetSlot(std::int32_t equityID);
  void SetTime(engine::DateTime expireAt);
  void SetDesc(const Kivra::EquityChangeBase& equity);
  // If `idx` is 1, the screen leads back to the lucky points of the field `fdata`.
  void SetPanelTypeValue(int idx, std::shared_ptr<FarmData> fdata);

  void OnClickAll();
  void OnClickGo();
  void OnClickClose();
  void TopBack() {}

  void Start() override;
  void OnUpdateView() override;

  engine::Ref<UIReuseGrid> SlotGrid;
  engine::Ref<engine::SceneObject> ScrollView, UnContent, BtnGO;
  engine::Ref<engine::Label> CurrRanking, Time;
  int panelType = 0;
  std::shared_ptr<FarmData> selectFarmdata;

 private:
  engine::SubscriptionSet disposables;  // countdown to the end of the VIP rank
  engine::DateTime askedAfter_;         // end of the VIP rank after which the servers were last asked for the new rank
};

// Shows the benefits of all VIP ranks, two ranks a page.
class InterstellarPerveiwWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Interstellar/InterstellarPerveiwWidget";
  enum class Sequence { Left, Right };

  void UpdateView();
  void SetButtEnable();
  void SetRankingTip();
  void SetSlot(Sequence half);
  void OnClickLeft() { TurnTo(curr - 1); }
  void OnClickRight() { TurnTo(curr + 1); }
  void OnClickClose() { Hide(); }

  void Start() override;
  void OnUpdateView() override { UpdateView(); }

  engine::Ref<engine::Label> CurrRanking1, CurrRanking2;
  engine::Ref<UIReuseGrid> SlotGrid1, SlotGrid2;
  engine::Ref<engine::SceneObject> ScrollView1, ScrollView2, UnContent1, UnContent2;
  engine::Ref<engine::Button> Left, Right;
  int curr = 0;      // page, from 0
  int max_num = 10;  // number of VIP ranks

 private:
  int LastPage() const { return (max_num + 1) / 2 - 1; }
  void TurnTo(int page);
};
