/*
 * Opens the dialogue box for a talker, hands the camera to the talk state and puts things back at
 * the end. Enter() and Leave() mirror each other: the camera's yaw is saved and restored, pet
 * signs are hidden and shown, and the opening event is matched by a closing one.
 */
#include "game/interaction/states/UIStateDialog.h"

#include "game/characters/camera/CameraController.h"
#include "game/characters/camera/CameraStates.h"
#include "game/characters/camera/PlayerCamera.h"
#include "game/characters/pets/PetManager.h"
#include "game/core/GameManager.h"
#include "game/core/events/WorldEventManager.h"
#include "game/npc/dialog/DialogManager.h"
#include "game/npc/dialog/DialogWidget.h"
#include "game/npc/dialog/Talk.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/draws/LineNotiGachaWidget.h"
#include "game/ui/screens/news/LineNotiChatWidget.h"
#include "game/ui/screens/news/LineNotiPosyWidget.h"
#include "game/ui/screens/news/LineNotiSpecialtyWidget.h"
#include "game/ui/screens/news/LineSpecialNotiChatWidget.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/helpers/Identity.h"

// Lines that Enter() hides before the dialogue box appears. Another line that must not stay up
// during a talk has to be added here.
static constexpr std::string_view kNewsLines[] = {LineNotiChatWidget::kID, LineNotiGachaWidget::kID,
                                                  LineSpecialNotiChatWidget::kID, LineNotiPosyWidget::kID,
                                                  LineNotiSpecialtyWidget::kID};

UIStateDialog::UIStateDialog(Talk* talk, Identity* talkerIdentify, std::int32_t speakerId)
    : UIStateBase(UIState::Dialog), talk(talk), talkerIdentify(talkerIdentify), speakerId(speakerId) {}

void UIStateDialog::Enter() {
  UIStateBase::Enter();
  // Has to be read before the change to CameraStateTalk below, or the saved angle could already be
  // one chosen for the talk.
  if (auto& controller = GameManager::Scene->CameraController) cameraYaw = controller->currentSetting.yaw.value;
  ClearScreen();

  WidgetManager& widgets = WidgetManager::Instance();
  for (std::string_view line : kNewsLines) widgets.Hide(line);
  if (auto* box = widgets.Show<DialogWidget>()) {
    box->talker = talkerIdentify;
    box->speakerRefID = speakerId;
  }
  UIManager::Instance().DeselectObject();
  PetManager::Instance().ShowSigns(false);
  DialogManager::Instance().ResetRangeEvents();
  // Remembered apart from `talk`, because that reference can become empty before Leave() runs, and
  // the closing event must follow exactly when the opening one was sent.
  if ((hasTold_ = static_cast<bool>(talk))) {
    WorldEventManager::Instance().SendEvent(E_WIDGET_EVENT::NPC_DIALOG_OPEN, {talk});
  }
  if (PlayerCamera* camera = PlayerCamera::Find()) camera->ChangeState(std::make_shared<CameraStateTalk>());
}

void UIStateDialog::Leave() {
  if (auto& controller = GameManager::Scene->CameraController) controller->currentSetting.yaw.value = cameraYaw;
  WidgetManager::Instance().Hide(DialogWidget::kID);
  PetManager::Instance().ShowSigns(true);
  // Sent even if the talker has gone meanwhile, because the player still has to stop talking.
  if (hasTold_) WorldEventManager::Instance().SendEvent(E_WIDGET_EVENT::NPC_DIALOG_CLOSE, {talk});
  UIStateBase::Leave();
}
