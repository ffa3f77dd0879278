#pragma once

#include "game/ui/framework/layouts/PopupBaseSlideH.h"
#include "schema/design/Forward.h"

#include <memory>
#include <vector>

class EmotionSlot;
class UIReuseGrid;

// Shows the gestures that the player can make, at the edge of the screen.
class EmotionWidget final : public PopupBaseSlideH {
 public:
  static constexpr std::string_view kID = "Emotion Widget";

  void OnClickEmotion(const EmotionSlot& button);
  void OnClickChat();
  void OnClickScreenShot();
  void OnNavigateBack();

  void Start() override;
  void OnUpdateView() override;
  void OnBeginExpand() override;

  engine::Ref<UIReuseGrid> emotionGrid;
  std::vector<std::shared_ptr<Kivra::Blueprint::Emotion>> unlockedEmotions;

 private:
  void RunEmotion(const EmotionSlot& button) const;
};
