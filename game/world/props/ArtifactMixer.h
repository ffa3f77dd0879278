#pragma once

#include "game/world/props/FixedProp.h"

class ArtifactMixerData;

// The kettle in which decorations are mixed. It stirs while it works, tells its owner when it is done, and asks
// visitors for help.
class ArtifactMixer final : public FixedProp {
 public:
  ArtifactMixer() : FixedProp({IdentifierType::ArtifactMixer}) {}

  // Returns the first mixer of the shown land, or nullptr.
  static std::shared_ptr<ArtifactMixerData> FindData();

  void OnDisable() override;

  engine::Ref<engine::SceneObject> completeWidget, canHelp;

 private:
  void OnStart() override;
  void OnTownLoaded() override;

  void UpdateCompleteItem(bool canReward);
  void UpdateHelpState(bool isHelpWanted);
  void UpdateAnimation(bool isProcessing);
  engine::Routine ChangeAnim(const char* transition, const char* loop);
  // Returns the clip's length in seconds, or 0 if there is no such clip.
  float PlayAnim(const char* clip);

  engine::Ref<engine::Animation> anim_;
  engine::RoutineHandle animChange_;
};
