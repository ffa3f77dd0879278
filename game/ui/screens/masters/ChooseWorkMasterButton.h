#pragma once

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "schema/wire/Forward.h"

#include <memory>

namespace engine {
class Label;
}
class GridObjectController;
class MasterInfo;
class MasterLookView;

// Shows the master who works at a plot, ranch, factory or tree. A touch lets the player choose a master for it.
class ChooseWorkMasterButton final : public engine::Component {
 public:
  void SetWorkContent(std::shared_ptr<GridObjectController> target);
  void OnUpdateView();
  void OnUpdateData();
  void SetWorkTime();
  void OnClickChooseWorkMaster();

  void Update() override;
  void OnDisable() override;

  engine::Ref<engine::SceneObject> addTag;
  engine::Ref<MasterLookView> lookView;
  engine::Ref<engine::Label> WorkTime;

 private:
  void FollowMaster();
  void CallMasterHere() const;

  Kivra::WorkKind workKind{};
  std::weak_ptr<GridObjectController> targetCtrl;
  std::shared_ptr<MasterInfo> master;  // nullptr if no master works at the target
  engine::SubscriptionSet subscribe;
  engine::Subscription listChanges_;
  double lastTime = 0;
};
