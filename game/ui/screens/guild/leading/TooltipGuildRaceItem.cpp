/*
 * Shows a guild's name level with its mark and hides it again after about two seconds.
 */
#include "game/ui/screens/guild/leading/TooltipGuildRaceItem.h"

#include "engine/routine/Routine.h"
#include "engine/scene/Declare.h"

static const engine::Declares<TooltipGuildRaceItem, PopupBaseTooltip> declaredTooltipGuildRaceItem(
    "TooltipGuildRaceItem");

void TooltipGuildRaceItem::UpdateView(std::int64_t guildID, const std::string& guildName, engine::SceneObject* mark) {
  GuildID = guildID;
  title_ = guildName;
  // Stops the earlier timer, which would hide the new name too soon.
  StopAllRoutines();
  Open(mark);
}

void TooltipGuildRaceItem::OnUpdateView() {
  Write("BG/Title", title_);
  engine::SceneObject* frame = viewTransform->At("BG");
  // Follows only the height of the mark; the frame keeps its own x.
  if (target) frame->SetPosition({frame->Position().x, target->Position().y, 0});
  StartRoutine(SetHideTimer());
}

engine::Routine TooltipGuildRaceItem::SetHideTimer() {
  constexpr float kStep = 0.3f, kSeconds = 2;
  // Waits at 0.3, 0.6 and so on to 1.8: six waits, about 1.8 seconds.
  for (float passed = kStep; passed < kSeconds; passed += kStep) co_yield engine::WaitForSeconds(kStep);
  Hide();
}
