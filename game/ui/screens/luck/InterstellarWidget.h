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

// What the player is entitled to as a very important one, and for how long.
class InterstellarWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Interstellar/InterstellarWidget";

  void UpdateView();
  void SetSlot(std::int32_t equityID);
  void SetTime(engine::DateTime expireAt);
  void SetDesc(const Kivra::EquityChangeBase& equity);
  // 1 for one that leads back to the lucky points of a field.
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
  engine::SubscriptionSet disposables;  // its countdown
  engine::DateTime askedAfter_;         // the end after which the servers were asked what holds now
};

// What each rank would bring, two at a time.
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
  int curr = 0;      // the page
  int max_num = 10;  // of equities

 private:
  int LastPage() const { return (max_num + 1) / 2 - 1; }
  void TurnTo(int page);
};
