/*
 * Shows the buttons for a piece of furniture in a room and passes their clicks to the current
 * placement state. SetPlaceModeTarget() picks the buttons that suit the piece, and
 * EnableOKButton() then shows one of the two place buttons and lays out the row. The click
 * handlers all go through Forward(), which gets the state's method and whether the bar closes.
 */
#include "game/ui/screens/placing/MoveIndoorWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Grid.h"
#include "game/interaction/placement/UIStatePlaceBase.h"
#include "game/ui/framework/UIManager.h"

static const engine::Declares<MoveIndoorWidget, PopupBaseTooltip> declaredMoveIndoorWidget(
    "MoveIndoorWidget", [](auto& type) {
      type.Field("placeButton", &MoveIndoorWidget::placeButton);
      type.Field("placeOffButton", &MoveIndoorWidget::placeOffButton);
      type.Field("roateButton", &MoveIndoorWidget::roateButton);
      type.Field("moveUpButton", &MoveIndoorWidget::moveUpButton);
      type.Field("moveDownButton", &MoveIndoorWidget::moveDownButton);
      type.Field("fillLinoleumButton", &MoveIndoorWidget::fillLinoleumButton);
      type.Field("fillWallPaperButton", &MoveIndoorWidget::fillWallPaperButton);
      type.Field("retrievalButton", &MoveIndoorWidget::retrievalButton);
      type.Field("retrievalAllButton", &MoveIndoorWidget::retrievalAllButton);
      type.Field("cancelButton", &MoveIndoorWidget::cancelButton);
      type.Field("buttonGrid", &MoveIndoorWidget::buttonGrid);
      type.Operation("OnClickPlace", &MoveIndoorWidget::OnClickPlace);
      type.Operation("OnClickCancel", &MoveIndoorWidget::OnClickCancel);
      type.Operation("OnNavigateBack", &MoveIndoorWidget::OnClickCancel);
      type.Operation("OnClickRotate", &MoveIndoorWidget::OnClickRotate);
      type.Operation("OnClickFillLinoleum", &MoveIndoorWidget::OnClickFillLinoleum);
      type.Operation("OnClickFillWallPaper", &MoveIndoorWidget::OnClickFillWallPaper);
      type.Operation("OnClickMoveUp", &MoveIndoorWidget::OnClickMoveUp);
      type.Operation("OnClickMoveDown", &MoveIndoorWidget::OnClickMoveDown);
      type.Operation("OnClickRetrieval", &MoveIndoorWidget::OnClickRetrieval);
      type.Operation("OnClickRetrievalAll", &MoveIndoorWidget::OnClickRetrievalAll);
    });

void MoveIndoorWidget::Awake() { SetupViewTransform(object->At("Child")); }

void MoveIndoorWidget::SetPlaceModeTarget(std::int64_t targetId, bool rotate, bool hangalbe, bool isStackObj,
                                          bool isLinoleum, bool isWallPaper, bool isPartition, bool isPlaceMode) {
  // This doesn't lay out the row. In this class only EnableOKButton() does, so call it afterwards.
  roateButton->SetActive(rotate);
  moveUpButton->SetActive(hangalbe);
  moveDownButton->SetActive(hangalbe);
  // Filling and retrieving everything exclude each other: linoleum gets the fill button while
  // isPlaceMode is false and the retrieve-all button while it is true. A partition has no fill
  // button in either case.
  fillLinoleumButton->SetActive(isLinoleum && !isPlaceMode);
  fillWallPaperButton->SetActive(isWallPaper && !isPlaceMode);
  retrievalAllButton->SetActive(isPlaceMode && (isLinoleum || isWallPaper || isPartition));
  cancelButton->SetActive(true);
  // A new piece has the id 0 and can't be taken back, because it isn't in the room yet.
  retrievalButton->SetActive(targetId != 0 && !isStackObj);
}

void MoveIndoorWidget::EnableOKButton(bool enable) {
  placeButton->SetActive(enable);
  placeOffButton->SetActive(!enable);
  buttonGrid->Reposition();
}

void MoveIndoorWidget::Forward(void (UIStatePlaceBase::*action)(), Bar bar) {
  // Clicks count only while the bar is expanded, so one that arrives while it is closed does
  // nothing.
  if (!IsExpanded()) return;
  // The bar closes before the action runs, and also if the checks below drop the action.
  if (bar == Bar::Closes) Shrink();
  UIManager& ui = UIManager::Instance();
  if (ui.GetCurrentState() != UIState::PlaceIndoor && ui.GetCurrentState() != UIState::PlaceIndoorSelect) return;
  // The cast gives nullptr if the state is of another type, and the click then has no further
  // effect.
  if (auto state = std::dynamic_pointer_cast<UIStatePlaceBase>(ui.GetUIStateBase())) ((*state).*action)();
}

void MoveIndoorWidget::OnClickPlace() { Forward(&UIStatePlaceBase::OkPlace, Bar::Closes); }
void MoveIndoorWidget::OnClickCancel() { Forward(&UIStatePlaceBase::CancelPlace, Bar::Closes); }
// Turning a piece and moving it up or down leave the bar open, so that the player can repeat them
// before placing the piece.
void MoveIndoorWidget::OnClickRotate() { Forward(&UIStatePlaceBase::UpdateDir, Bar::Stays); }
void MoveIndoorWidget::OnClickFillLinoleum() { Forward(&UIStatePlaceBase::FillLinoleum, Bar::Closes); }
void MoveIndoorWidget::OnClickFillWallPaper() { Forward(&UIStatePlaceBase::FillWallPaper, Bar::Closes); }
void MoveIndoorWidget::OnClickMoveUp() { Forward(&UIStatePlaceBase::MoveUp, Bar::Stays); }
void MoveIndoorWidget::OnClickMoveDown() { Forward(&UIStatePlaceBase::MoveDown, Bar::Stays); }
void MoveIndoorWidget::OnClickRetrieval() { Forward(&UIStatePlaceBase::RetrievalProp, Bar::Closes); }
void MoveIndoorWidget::OnClickRetrievalAll() { Forward(&UIStatePlaceBase::RetrievalAllProp, Bar::Closes); }
