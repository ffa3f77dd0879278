#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/foundation/grid/InstanceID.h"
#include "game/ui/framework/layouts/PopupBaseType0.h"

#include <memory>

class Identity;
class LockableBase;
class TButtonEnabler;
namespace engine {
class Label;
}

// Shows how long a building is still under construction, and the price in crystals for finishing it now.
class UnderconstructionWidget final : public PopupBaseType0 {
 public:
  static constexpr std::string_view kID = "UnderConstruction Widget";

  void SetBuildTimeData(Identity* building, engine::DateTime endAt);
  // Returns the data of a house, shop, aquarium, craft shop, ranch, factory or facility, which is locked during a
  // request. nullptr for anything else.
  static std::shared_ptr<LockableBase> GetLockable(const InstanceID& id);

  void OnClickFinishNow();
  void OnNavigateBack();

  void Start() override;
  void OnUpdateView() override;

  engine::Ref<engine::Label> timeView, crystalCount;
  engine::Ref<TButtonEnabler> tButtonEnabler;

 private:
  // Call this after locking `data`. The answer unlocks it.
  void SendFinishNow(const std::shared_ptr<LockableBase>& data) const;

  InstanceID id_;
  std::int32_t refID_ = 0;
  engine::DateTime buildAt;
};
