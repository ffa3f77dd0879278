/*
 * Opens a small menu beside a row of the chat and passes the player's choice on to that row or to
 * the UIManager. It hides after about two seconds, or as soon as the row no longer belongs to the
 * remembered sender.
 */
#include "game/ui/screens/chat/TooltipChat.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Widget.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/screens/chat/ChatSlot.h"

static const engine::Declares<TooltipChat, PopupBaseTooltip> declaredTooltipChat("TooltipChat", [](auto& type) {
  type.Operation("OnClickInfo", &TooltipChat::OnClickInfo);
  type.Operation("OnClickTranslate", &TooltipChat::OnClickTranslate);
  type.Operation("OnClickVisitTown", &TooltipChat::OnClickVisitTown);
});

void TooltipChat::UpdateView(engine::SceneObject* row, std::int64_t senderID) {
  // Set before opening, because FindRow compares the row with it.
  avatarID = senderID;
  Open(row);
}

void TooltipChat::OnUpdateView() {
  engine::Vector2 size = viewTransform->At<engine::Widget>("Frame")->Size();
  if (target) PlaceBesideTarget(static_cast<int>(size.x), static_cast<int>(size.y));
  StartRoutine(HideTimer());
}

engine::Routine TooltipChat::HideTimer() {
  // The step is added before each wait. From 0 the loop waits at 0.3, 0.6 and so on up to 1.8, and
  // stops at 2.1: six waits, or 1.8 seconds.
  constexpr float kStep = 0.3f, kSeconds = 2;
  while ((deltaTimer += kStep) < kSeconds) co_yield engine::WaitForRealSeconds(kStep);
  Hide();
}

void TooltipChat::OnUpdateState() { FindRow() ? TargetTooltip::OnUpdateState() : Hide(); }

ChatSlot* TooltipChat::FindRow() const {
  auto* row = target ? target->GetComponent<ChatSlot>() : nullptr;
  return row && row->avatarID == avatarID ? row : nullptr;
}

void TooltipChat::OnClickInfo() {
  std::int64_t sender = avatarID;
  Hide();
  UIManager::Instance().ShowAvatarInfo(sender);
}

void TooltipChat::OnClickTranslate() {
  // The row is looked up before Hide, so that the lookup does not depend on what hiding does to
  // the target.
  ChatSlot* row = FindRow();
  Hide();
  if (row) row->OnClickTranslate();
}

void TooltipChat::OnClickVisitTown() {
  ChatSlot* row = FindRow();
  Hide();
  if (row) row->VisitTown();
}
