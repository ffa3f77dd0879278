#pragma once

#include "engine/scene/Component.h"

#include <cstdint>
#include <memory>
#include <string_view>

namespace engine {
class Template;
}

class DialogWidget;
class QuestData;
enum class QuestTalkState : std::int32_t;

// Adds a quest to the dialogue box: the player accepts the quest there, reports on it, or hands over its goods.
class QuestDialog final : public engine::Component {
 public:
  void Awake() override;

  void SetQuestData(std::shared_ptr<QuestData> quest);
  // Whether the box also shows goods and rewards. That is so when a quest that asks for goods is offered.
  bool HasCustomView() const;
  void UpdateQuestButton(QuestTalkState talkState, std::string_view itemName, std::int32_t count);
  void OnClickQuest();
  // Called when the box is touched. Presses the quest's button if there is no other.
  void OnTouchForOneButton();

  std::shared_ptr<engine::Template> questRewardSlot;
  std::shared_ptr<QuestData> questData;

 private:
  void ShowOffer(std::int32_t stuffID, std::string_view itemName, std::int32_t count);
  void FinishSupply(bool wasSent);

  engine::Ref<DialogWidget> dialogWidget;
  engine::Ref<engine::SceneObject> questView, supplyButton, questButton;
};
