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

// How long a building still takes, and for how many crystals it is done at once.
class UnderconstructionWidget final : public PopupBaseType0 {
 public:
  static constexpr std::string_view kID = "UnderConstruction Widget";

  void SetBuildTimeData(Identity* building, engine::DateTime endAt);
  // The data of something that is built, with the lock of its requests.
  static std::shared_ptr<LockableBase> GetLockable(const InstanceID& id);

  void OnClickFinishNow();
  void OnNavigateBack();

  void Start() override;
  void OnUpdateView() override;

  engine::Ref<engine::Label> timeView, crystalCount;
  engine::Ref<TButtonEnabler> tButtonEnabler;

 private:
  // The lock has been taken; the answer releases it.
  void SendFinishNow(const std::shared_ptr<LockableBase>& data) const;

  InstanceID id_;
  std::int32_t refID_ = 0;
  engine::DateTime buildAt;
};
