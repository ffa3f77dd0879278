#pragma once

#include "engine/reactive/Subscription.h"
#include "game/ui/framework/layouts/PopupBaseType0.h"

#include <memory>
#include <string_view>

namespace engine {
class Label;
}
class FarmController;

// Shows the crop on a plot of the guild and its remaining time.
class GuildCropInfoWidget final : public PopupBaseType0 {
 public:
  static constexpr std::string_view kID = "Association/GuildCrop Info Widget";

  void OnNavigateBack();

  void Awake() override;
  void OnUpdateView() override;

  engine::Ref<engine::Label> name, remainedTime;

 private:
  engine::SubscriptionSet disposables;
};
