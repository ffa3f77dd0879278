/*
 * Runs a piece of script up to its end and shows the line found there in a bubble over the
 * speaker. OnUpdate drives the script through ScriptDialog, which calls OnFinish, and that calls
 * ShowBubble. From then on isRunning is false and the dialogue waits for the bubble's callback, or
 * ends early when the player selects the talker.
 */
#include "game/npc/dialog/kinds/BubbleTalkDialog.h"

#include "engine/physics/ColliderBase.h"
#include "engine/scene/Guarded.h"
#include "engine/widgets/Pivot.h"
#include "game/core/config/GameConfig.h"
#include "game/npc/dialog/DialogText.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/world/helpers/Identity.h"
#include "game/world/objects/PhysicalObject.h"

BubbleTalkDialog::BubbleTalkDialog(Talk& talk, PhysicalObject* speaker, Trigger triggerStatus, Blackboard blackboard,
                                   Context run)
    : ScriptDialog(talk, std::move(triggerStatus), std::move(blackboard)), speaker(speaker) {
  Adopt(std::move(run));
}

void BubbleTalkDialog::OnUpdate() {
  if (IsTalkerSelected()) return End();
  ScriptDialog::OnUpdate();
  // The script has ended, and there is no bubble to wait for.
  if (!isRunning && !widgetObject) Quit();
}

bool BubbleTalkDialog::IsTalkerSelected() const {
  const engine::SceneObject* target = UIManager::Instance().GetSelectedTarget();
  const Identity* selected = target ? target->GetComponent<Identity>() : nullptr;
  // Compares the NPC's number and not the object, so another object with the same refID counts as
  // the talker too.
  return selected && selected->ID().Type() == IdentifierType::Npc && talk && talk->identity &&
         selected->refID == talk->identity->refID;
}

void BubbleTalkDialog::OnFinish(BehaviorTree::Node* pending) {
  isRunning = false;
  // Read before JumpTo below, which replaces `context` and with it the StartNode.
  auto* block = dynamic_cast<Verbosa::BubbleTalkNode*>(context->StartNode.get());
  float timeout = block ? block->Timeout : GameConfig::Dialog::BubbleTalkTime;
  if (auto* line = dynamic_cast<Verbosa::SpeakNode*>(pending)) {
    ShowBubble(line->Text, timeout);
  } else if (auto* waiting = dynamic_cast<Verbosa::SpeakAndWaitNode*>(pending)) {
    // The jump comes first because ShowBubble makes the bubble touchable only if it succeeded.
    // `waiting` outlives the change of context, since ScriptDialog::OnUpdate holds the old run.
    isWaitingSpeak = JumpTo(waiting->RefID);
    ShowBubble(waiting->Text, timeout);
  }
}

void BubbleTalkDialog::ShowBubble(const std::string& text, float timeout) {
  if (!speaker) return;
  // The message may contain what a player has written. So it is only evaluated a second time if it is the key of a line
  // in the table.
  std::string message = blackboard->GetStringFromExpr(text);
  if (auto line = DialogText::Find(message)) message = blackboard->GetStringFromExpr(*line);
  // OnUpdate does not quit while widgetObject is set, so this callback ends the dialogue. If no
  // bubble is returned, the check in OnUpdate ends it.
  widgetObject = WidgetManager::Instance().SayBubble(
      speaker->object, message, engine::Pivot::Bottom, {}, timeout, GameConfig::Dialog::BubbleTalkTintColor, nullptr,
      GOAction<>::New()->OnAlways(engine::Guarded(this, [this] { Quit(); })));
  if (auto* collider = widgetObject ? widgetObject->GetComponent<engine::ColliderBase>() : nullptr) {
    collider->SetEnabled(isWaitingSpeak);
  }
}

void BubbleTalkDialog::OnStop() {
  NoteTalkTime();
  if (widgetObject && widgetObject->IsActiveSelf()) WidgetManager::Instance().Destroy(widgetObject.Get());
}
