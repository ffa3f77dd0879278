/*
 * Gives the roles their shared steps, from logging and design lookup to picking and walking to
 * nearby points. An event reaches OnCatchSpawned() only after OnCatch() has matched its type and
 * then the agent's ID.
 */
#include "game/npc/agents/roles/RoleState.h"

#include "engine/math/Random.h"
#include "game/design/BlueprintStorage.h"
#include "game/npc/EventParameters.h"
#include "game/npc/agents/NTAgentHelper.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/paths/TargetPos.h"
#include "schema/design/Npc.h"

void RoleState::OnEnter() {
  NTAgentHelper::EnableLog(*agentData);
  Log("Enter");
}

void RoleState::OnCatch(const EventBase& eventData) {
  if (!EventParameters::Is(eventData, E_WORLD_EVENT::CHARACTER_SPAWNED)) return;
  // Value 0 is read as an InstanceID only once the type is known; another character's spawn ends
  // here.
  if (EventParameters::ValueAt<InstanceID>(eventData, 0) != agentData->agentID) return;
  Log("Catch Spawned");
  OnCatchSpawned();
}

void RoleState::Log(std::string_view what) const { NTAgentHelper::Log(*agentData, ID().append(":").append(what)); }

std::shared_ptr<Kivra::Blueprint::Npc> RoleState::Design() const {
  auto design = Designs().Npc->Item(static_cast<std::int32_t>(agentData->agentID.No()));
  if (!design) throw std::out_of_range(agentData->agentID.ToString() + " has no design");
  return design;
}

CharacterBase* RoleState::ShownCharacter() const {
  CharacterBase* character = agentData->character.Get();
  return character && character->object->IsActive() ? character : nullptr;
}

// Makes a single draw without retrying, so the caller decides what to do after a failure. The
// character must exist. Draws of 0.9 and 0.5 give an offset of (0.4, 0), which kSpan stretches to
// (4, 0).
std::optional<engine::Vector2> RoleState::DrawPointAround(bool avoidOccupied) const {
  constexpr float kSpan = 10;
  const CharacterBase& character = *agentData->character;
  engine::Vector2 offset{engine::RandomValue() - 0.5f, engine::RandomValue() - 0.5f};
  engine::Vector2 point = character.currentPosition + offset * kSpan;
  const Grid* cell = GridSystem::Instance().GetGrid(character.isOutdoor, GridPos(point));
  if (!cell || !cell->IsWalkable() || (avoidOccupied && cell->HasOccupant())) return {};
  return point;
}

void RoleState::MoveTo(bool run, bool lookAtPlayer, engine::Vector2 point) const {
  NTAgentHelper::MoveTo(*agentData, run, lookAtPlayer, std::make_shared<Reactive::TargetPos>(point.x, point.y));
}
