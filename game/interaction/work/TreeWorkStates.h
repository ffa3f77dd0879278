#pragma once

#include "game/characters/MoveOptions.h"
#include "game/interaction/work/WorkStateBase.h"
#include "game/jobs/Changes.h"

namespace engine {
class Slider;
}
class CharacterState;
class TreeController;

// The player drags a tool over trees, and one request is sent for all of them. After the answer the character goes from
// tree to tree, and each tree changes when the work on it is done. Trees that the character has not reached change when
// the state ends.
class TreeWorkState : public WorkStateBase {
 public:
  void Enter() override;
  void Leave() override;
  void Update() override;

 protected:
  using TreeChanges = Jobs::Changes<Kivra::TreeChangeBase>;

  TreeWorkState(UIState mode, engine::Ref<engine::SceneObject> first, ReleasePropOptions release);

  bool OnCheckTarget(engine::SceneObject* target) override;
  void OnAddTarget(const Selection& selection) override;
  void TryToNextTarget(const Selection& selection) override;
  virtual bool IsReady(const TreeController& tree) const = 0;
  virtual std::shared_ptr<CharacterState> MakeWork(std::weak_ptr<TreeController> tree, Core::Action<> done) const = 0;
  virtual void OnAnswer() {}

  std::vector<std::shared_ptr<TreeController>> SelectedTrees() const;
  // Returns whether the request has to be sent now. Ends the state if no tree is selected.
  bool BeginSending();
  // Returns the callback for the answer. It gets whether the request succeeded, and the changes to the trees. It also
  // works after this state has ended.
  Core::Action<bool, TreeChanges> AnswerHandler();

  int targetCount = 0;

 private:
  void Finish(const Selection& selection, std::int64_t treeNo, bool isWorked);
  void UpdateGauge();
  void ApplyData(std::int64_t treeNo);

  const ReleasePropOptions release_;
  const std::int64_t townID_;
  bool isSent_ = false;
  bool playerIdle = false;
  engine::Ref<engine::Slider> gaugeSlider;
  int workedCount = 0;
  TreeChanges unapplied_;
  float currentZoomRate = 0;
};

// The player shakes fruit from trees, until the silo is full.
class UIStateTreeHarvest final : public TreeWorkState {
 public:
  explicit UIStateTreeHarvest(engine::Ref<engine::SceneObject> first)
      : TreeWorkState(UIState::TreeHarvest, first, ReleasePropOptions::None) {}

  static std::int16_t GetReservedSiloStorage(const TreeController& tree);
  void TryAllTargets() override;
  void Leave() override;

 private:
  bool IsReady(const TreeController& tree) const override;
  bool OnCheckStorage(engine::SceneObject* target, Kivra::Blueprint::StuffType& storageType) override;
  void OnAddTarget(const Selection& selection) override;
  std::shared_ptr<CharacterState> MakeWork(std::weak_ptr<TreeController> tree, Core::Action<> done) const override;
  void OnAnswer() override;
};

// The player fells dead trees.
class UIStateTreeCut final : public TreeWorkState {
 public:
  explicit UIStateTreeCut(engine::Ref<engine::SceneObject> first)
      : TreeWorkState(UIState::TreeCut, first, ReleasePropOptions::MandatoryRelease) {}

  // Called when the finger has let go.
  void StartTagetAction();
  void Leave() override;

 private:
  bool IsReady(const TreeController& tree) const override;
  void TryToNextTarget(const Selection& selection) override;
  std::shared_ptr<CharacterState> MakeWork(std::weak_ptr<TreeController> tree, Core::Action<> done) const override;
};
