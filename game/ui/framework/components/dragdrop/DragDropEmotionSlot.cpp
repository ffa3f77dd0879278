/*
 * Follows one drag of an emotion's icon and tells the interface manager about its start, its moves
 * and its release. The clone step comes first: it notes the original icon and its number, which
 * the release needs to show the icon again and to find the emotion. The emotion is played only if
 * the drag was not cancelled, the copy lies over the player's own avatar and the player can act.
 */
#include "game/ui/framework/components/dragdrop/DragDropEmotionSlot.h"

#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Declare.h"
#include "game/data/DataManager.h"
#include "game/design/BlueprintStorage.h"
#include "game/interaction/states/UIStateEmotion.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/world/helpers/Identity.h"
#include "schema/design/Avatar.h"

static const engine::Declares<DragDropEmotionSlot, TDragDropItem> declaredDragDropEmotionSlot("DragDropEmotionSlot");

constexpr float kFarAway = 100;  // length of the ray from the camera

void DragDropEmotionSlot::OnClone(engine::SceneObject* original) {
  TDragDropItem::OnClone(original);
  cloneObject = original;
  index = GUIUtil::NumberOf(*original);
  original->SetActive(false);
}

void DragDropEmotionSlot::OnDragDropStart() {
  TDragDropItem::OnDragDropStart();
  UIManager::Instance().DeselectObject();
  UIManager::Instance().ItemDragStart();
}

void DragDropEmotionSlot::OnDragDropMove(engine::Vector2 step) {
  TDragDropItem::OnDragDropMove(step);
  UIManager::Instance().ItemDragMove(object, false);
}

void DragDropEmotionSlot::OnDragDropRelease(engine::SceneObject* surface) {
  TDragDropItem::OnDragDropRelease(surface);
  // Comes before the checks, so the icon returns to the list whether or not the emotion is played.
  if (cloneObject) cloneObject->SetActive(true);
  UIManager::Instance().ItemDragRelease();
  if (!IsCancelled() && IsOverPlayer() && UIManager::Instance().IsPlayerActionable()) Play();
}

bool DragDropEmotionSlot::IsOverPlayer() const {
  // The ray starts from the place of the dragged copy.
  engine::Ray ray = GUIUtil::UIScreenPointToRay(WidgetManager::Instance().GetWidth(), object->LocalPosition().XY());
  engine::RayHit hit = engine::Physics::Raycast(ray, kFarAway);
  auto* identity = hit ? hit.collider->GetComponent<Identity>() : nullptr;
  return identity && identity->ID().Type() == IdentifierType::Avatar &&
         identity->ID().No() == DataManager::Instance().MyAvatarID;
}

void DragDropEmotionSlot::Play() const {
  std::shared_ptr<Kivra::Blueprint::Emotion> emotion;
  for (auto& [id, one] : Designs().Emotion->Records()) {
    // The loop runs on after a match, but the first record with this index is kept.
    if (!emotion && one->Index() == index) emotion = one;
  }
  UIStateEmotion::Play(emotion);
}
