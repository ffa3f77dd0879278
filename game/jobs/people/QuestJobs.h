#pragma once

#include "game/jobs/Changes.h"

// Jobs for the quests and orders that the townsfolk give.
namespace Jobs {

void ApplyQuestChanges(const Changes<Kivra::MainQuestChangeBase>& changes, bool callByDialog);
void ApplyQuestChanges(const Changes<Kivra::SideQuestChangeBase>& changes, bool callByDialog);
void ApplyQuestChanges(const Changes<Kivra::EventQuestChangeBase>& changes);
void ApplyTimeOrderChanges(const Changes<Kivra::TimeOrderChangeBase>& changes);
void ApplyWillowOrderChanges(const Changes<Kivra::WillowOrderChangeBase>& changes);

}  // namespace Jobs
