#pragma once

#include "game/services/quests/TimedOrder.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <optional>

namespace engine {
class Label;
}

class TTimer;

// Shows the boxes of an order, which the player fills one by one before the time is up. The last box brings the reward.
class OrderSupplyWidget : public PopupBaseType1 {
 public:
  void Start() override;
  void OnUpdateView() override { UpdateView(); }
  void UpdateView();

  // `cell` is the cell of a box. Its name is the box's number.
  void OnClickBox(engine::SceneObject* cell);
  void OnClickSupply(engine::SceneObject* cell);
  void OnClickNotEnough(engine::SceneObject* cell);
  void OnClickShortCut(engine::SceneObject* cell);
  void OnClickTooltip();
  void OnClickClose() { CloseView(); }
  void OnNavigateBack() { OnClickClose(); }

  engine::Ref<engine::SceneObject> actions, reward, tooltip, npcView;
  engine::Ref<TTimer> timer;
  engine::Ref<engine::Label> title;
  engine::Vector2 tooltipOffset;  // offset from the box

 protected:
  // Overridden by both subclasses. Templates never contain the base class itself.
  virtual TimedOrder Current() const { return {}; }

 private:
  void ShowBox(engine::SceneObject* cell, const TimedOrder::Box& box);
  // Returns the box in this cell, or an empty optional if it cannot be filled now.
  std::optional<TimedOrder::Box> FindBoxToFill(const engine::SceneObject* cell) const;
  // Returns a function that fills the box. After the answer it redraws this screen if that is still open.
  Core::Action<> SupplyOf(std::int16_t boxNo);
};

class TimeOrderSupplyWidget final : public OrderSupplyWidget {
 public:
  static constexpr std::string_view kID = "TimeOrder Supply Widget";

  void OnClickTimeOrderAvandon();

 private:
  TimedOrder Current() const override;
};

class WillowOrderSupplyWidget final : public OrderSupplyWidget {
  TimedOrder Current() const override;
};
