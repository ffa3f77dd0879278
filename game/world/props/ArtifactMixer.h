#pragma once

#include "game/world/props/FixedProp.h"

class ArtifactMixerData;

// The kettle in which decorations are mixed. It stirs while it works, calls its owner when it is done, and asks
// visitors for help.
class ArtifactMixer final : public FixedProp {
 public:
  ArtifactMixer() : FixedProp({IdentifierType::ArtifactMixer}) {}

  // The first one on the page that is shown.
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
  // Gives its length; 0 when there is no such clip.
  float PlayAnim(const char* clip);

  engine::Ref<engine::Animation> anim_;
  engine::RoutineHandle animChange_;
};
