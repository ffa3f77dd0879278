#pragma once

#include "game/ui/framework/layouts/PopupBaseTooltip.h"

#include <cstdint>
#include <string_view>

class UIStatePlaceBase;
namespace engine {
class Grid;
}

// The buttons for a piece of furniture that the player is placing in a room. Each calls the current placement state.
class MoveIndoorWidget final : public PopupBaseTooltip {
 public:
  static constexpr std::string_view kID = "MoveIndoor Widget";

  // Shows the piece's buttons. `targetId` is 0 if the piece is new.
  void SetPlaceModeTarget(std::int64_t targetId, bool rotate, bool hangalbe, bool isStackObj, bool isLinoleum,
                          bool isWallPaper, bool isPartition, bool isPlaceMode);
  void EnableOKButton(bool enable);

  void OnClickPlace();
  void OnClickCancel();
  void OnClickRotate();
  void OnClickFillLinoleum();
  void OnClickFillWallPaper();
  void OnClickMoveUp();
  void OnClickMoveDown();
  void OnClickRetrieval();
  void OnClickRetrievalAll();

  void Awake() override;

  engine::Ref<engine::SceneObject> placeButton, placeOffButton, roateButton, moveUpButton, moveDownButton,
      fillLinoleumButton, fillWallPaperButton, retrievalButton, retrievalAllButton, cancelButton;
  engine::Ref<engine::Grid> buttonGrid;

 private:
  enum class Bar { Stays, Closes };
  void Forward(void (UIStatePlaceBase::*action)(), Bar bar);
};
