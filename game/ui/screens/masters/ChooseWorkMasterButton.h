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

// Shows who works on a plot, a ranch, a factory or a tree, and lets the player choose somebody.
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
  std::shared_ptr<MasterInfo> master;  // nobody when nobody works there
  engine::SubscriptionSet subscribe;
  engine::Subscription listChanges_;
  double lastTime = 0;
};
