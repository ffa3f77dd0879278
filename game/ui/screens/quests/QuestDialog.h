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

// The part of the dialogue box that makes a talk a step of a quest: it is offered, reported on, or its goods are
// handed over.
class QuestDialog final : public engine::Component {
 public:
  void Awake() override;

  void SetQuestData(std::shared_ptr<QuestData> quest);
  // An offer that asks for goods shows them, and what they bring.
  bool HasCustomView() const;
  void UpdateQuestButton(QuestTalkState talkState, std::string_view itemName, std::int32_t count);
  void OnClickQuest();
  // Where there is nothing to choose, a touch on the box will do.
  void OnTouchForOneButton();

  std::shared_ptr<engine::Template> questRewardSlot;
  std::shared_ptr<QuestData> questData;

 private:
  void ShowOffer(std::int32_t stuffID, std::string_view itemName, std::int32_t count);
  void FinishSupply(bool wasSent);

  engine::Ref<DialogWidget> dialogWidget;
  engine::Ref<engine::SceneObject> questView, supplyButton, questButton;
};
