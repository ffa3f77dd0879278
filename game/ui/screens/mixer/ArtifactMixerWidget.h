#pragma once

#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"
#include "game/ui/screens/mixer/ArtifactMixerScreen.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <map>
#include <string_view>

class UIReuseGrid;

// A kind of decoration in the player's storage that can be mixed.
struct ArtifactItemData final : IReuseCellData {
  ArtifactItemData(int index, std::shared_ptr<Kivra::Blueprint::Artifact> artifact, std::int32_t count, bool selected)
      : ArtifactRef(std::move(artifact)), Count(count), Selected(selected) {
    Index = index;
  }

  std::shared_ptr<Kivra::Blueprint::Artifact> ArtifactRef;
  std::int32_t Count;  // pieces that are not in the mixer's slots
  bool Selected;       // whether a piece is in a slot
};

// Shows the idle mixer. The player puts stored decorations into its slots and sees the chances for each result.
class ArtifactMixerWidget final : public ArtifactMixerScreen {
 public:
  static constexpr std::string_view kID = "ArtifactMixer Widget";

  void OnClickArtifact(std::shared_ptr<Kivra::Blueprint::Artifact> artifact);
  // The slot's name is its number.
  void OnClickSelectedSlot(engine::SceneObject* slot);
  void OnClickExpandSlot();
  void OnClickMixer();

  void OnSetupView() override;

  engine::Ref<UIReuseGrid> artifactGrid;

 private:
  void UpdateCurrentEvent();
  void ResetArtifactView();
  void UpdateSelectedItems();
  void UpdateRatioSlots();
  void UpdateEventEndAt(engine::SceneObject* timeView);
  // Adds `more` to the number of pieces of this decoration that can still be put into a slot.
  void ChangeFreeCount(std::int32_t artifactRefID, int more);

  std::map<int, std::shared_ptr<Kivra::Blueprint::Artifact>> selectedList;  // decorations by slot number
  std::shared_ptr<Kivra::ArtifactMixerEvent> currentEvent;
};

class ArtifactMixerSlot final : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
  void UpdateView();
  void OnClickSlot();

 private:
  std::shared_ptr<ArtifactItemData> itemData;
};
