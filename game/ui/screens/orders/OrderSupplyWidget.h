#pragma once

#include "game/services/quests/TimedOrder.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <optional>

namespace engine {
class Label;
}

class TTimer;

// The boxes of an order, which the player fills one by one before the time is up. With the last one the reward comes.
class OrderSupplyWidget : public PopupBaseType1 {
 public:
  void Start() override;
  void OnUpdateView() override { UpdateView(); }
  void UpdateView();

  // Each is handed the cell of a box, which is named by its number.
  void OnClickBox(engine::SceneObject* cell);
  void OnClickSupply(engine::SceneObject* cell);
  void OnClickNotEnough(engine::SceneObject* cell);
  void OnClickShortCut(engine::SceneObject* cell);
  void OnClickTooltip();
  void OnClickClose();
  void OnNavigateBack() { OnClickClose(); }

  engine::Ref<engine::SceneObject> actions, reward, tooltip, npcView;
  engine::Ref<TTimer> timer;
  engine::Ref<engine::Label> title;
  engine::Vector2 tooltipOffset;  // from its box

 protected:
  // The base class is never in a template itself.
  virtual TimedOrder Current() const { return {}; }

 private:
  void ShowBox(engine::SceneObject* cell, const TimedOrder::Box& box);
  // Nothing for a box that is filled, and while a request is on its way.
  std::optional<TimedOrder::Box> FindBoxToFill(const engine::SceneObject* cell) const;
  // Follows the answer: draws the screen anew if that is still there.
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
