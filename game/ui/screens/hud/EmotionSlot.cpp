/*
 * Shows one gesture of the list and passes a tap on it to the EmotionWidget above it. The slot
 * hands over itself, and the widget reads the gesture from the data that UpdateData stored.
 */
#include "game/ui/screens/hud/EmotionSlot.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/PlayerCharacter.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/design/BlueprintExtensions.h"
#include "game/ui/screens/hud/EmotionWidget.h"
#include "schema/design/Avatar.h"
#include "schema/text/Interface.h"

static const engine::Declares<EmotionSlot, UIReuseScrollViewCell> declaredEmotionSlot("EmotionSlot", [](auto& type) {
  type.Operation("OnClick", &EmotionSlot::OnClick);
});

void EmotionSlot::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  data = std::dynamic_pointer_cast<EmotionCellData>(cellData);
  // Cell data of another type leaves `data` null and the old icon and text in place. EmotionWidget
  // checks for null before it plays a gesture.
  if (!data) return;
  object->At<engine::TextureWidget>("Icon")->texture =
      ResourceHelper::GetEmotionSprite(std::to_string(data->Emotion->ID()));
  auto texts = BlueprintExtensions::L10N(data->Emotion);
  object->At<engine::Label>("Label")->text = texts ? texts->ExtName() : "";
}

void EmotionSlot::OnClick() {
  auto* player = AvatarManager::Instance().GetPlayerCharacter();
  // Taps are dropped until the character's emotion state is DEFAULT again.
  if (player && player->GetEmotionState() != E_EMOTION_STATE::DEFAULT) return;
  if (auto* panel = GetComponentInParent<EmotionWidget>()) panel->OnClickEmotion(*this);
}
