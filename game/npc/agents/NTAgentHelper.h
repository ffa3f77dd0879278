#pragma once

#include "engine/math/Vector.h"
#include "engine/routine/Routine.h"
#include "game/characters/CharacterBase.h"
#include "game/npc/agents/AgentData.h"

#include <functional>

class NPC;
class Talk;
enum class ActionButtonID : std::int32_t;
namespace Reactive {
class TargetBase;
}

// Functions for writing the townsfolk's roles and the tutorials.
//
// A function that returns a RoutineHandle has already started its routine on the agents' runner, so a caller can wait
// for it: `co_yield WaitUntilArrive(agent, true)`. The functions in Routines return the routine without starting it.
namespace NTAgentHelper {

using Target = std::shared_ptr<Reactive::TargetBase>;
using Condition = std::function<bool()>;
using engine::RoutineHandle;

// GetAgent() returns nullptr if the NPC is no agent, GetNpc() if the NPC has no character in the scene.
std::shared_ptr<AgentData> GetAgent(std::int32_t npcRefID);
NPC* GetNpc(std::int32_t npcRefID);

// -- ChangeState() acts at once. Sequences and Despawn() are tasks for the agent's next frame.
void ChangeState(AgentData& agentData, std::string_view state);
void ChangeState(const InstanceID& agentID, std::string_view state);
void StartSequence(AgentData& agentData, engine::Routine routine, std::string name = {});
void StopAllSequence(AgentData& agentData);
void Despawn(AgentData& agentData);
void EnableLog(AgentData& agentData);
void Log(const AgentData& agentData, std::string_view msg);

// -- The agent appears at once, or when the player comes to that place. Its tasks are dropped.
void SpawnAtOutdoor(AgentData& agentData, Target target, bool immediatePartsLoading);
void SpawnAtIndoor(AgentData& agentData, const InstanceID& interiorID, Target target, bool immediatePartsLoading);
// Lets the agent's character, which must be in the scene, arrive by ferry.
void OffTrain(AgentData& agentData);

// -- Commands to the agent's character. All but the last three are repeated after a conversation.
void Stand(AgentData& agentData, bool lookAtPlayer, bool stepAwayFromPlayer, float range);
void MoveTo(AgentData& agentData, bool run, bool lookAtPlayer, Target target);
void MoveAlong(AgentData& agentData, CharacterBase::WaypointPlayMode playMode, bool connectStartPos, Target target);
void Follow(AgentData& agentData, bool run, Target target);
void LookAt(AgentData& agentData, bool step, Target target);
void ChangeCharacterState(AgentData& agentData, std::function<std::shared_ptr<CharacterState>()> state);
template <class State, class... Arguments>
void ChangeCharacterState(AgentData& agentData, Arguments... arguments) {
  ChangeCharacterState(agentData, [=] { return std::make_shared<State>(arguments...); });
}
void SetPosition(AgentData& agentData, engine::Vector2 pos);
void ResetOutfit(AgentData& agentData);
void EquipEquipment(AgentData& agentData, std::int32_t equipmentRefID);

// -- Talking. `tag` is the key of a line in the table Dialog, or a tag that the trigger of a script waits for.
void Speak(AgentData& agentData, std::string tag);
RoutineHandle SpeakAndWait(AgentData& agentData, std::string tag = {});
// If `move` is true, the camera shows both speakers. TalkAndWait() lets the player walk up to the agent before that.
RoutineHandle TalkAndWait(AgentData& agentData, std::string tag, bool move = true, bool hideArrow = true);
RoutineHandle TalkAndWaitTalker(Talk* talker, std::string tag, bool move = true, bool hideArrow = true);
RoutineHandle PhoneAndWait(AgentData& agentData, std::string tag);
void TalkCallback(AgentData& agentData, const std::string& tag, bool move);
void TalkCallbackTalker(Talk& talker, const std::string& tag, bool move);

// -- Waiting.
RoutineHandle WaitUntil(Condition cond);
// Calls `action` every frame until `cond` returns true.
RoutineHandle DoUntil(std::function<void()> action, Condition cond);
RoutineHandle WaitUntilBasicUIState();
// The next two functions also stop waiting if the character is gone.
RoutineHandle WaitUntilArrive(AgentData& agentData, bool tolerent);
RoutineHandle WaitUntilCharacterIdle(CharacterBase* character);
RoutineHandle WaitUntilActionButtonClick(engine::SceneObject* target, ActionButtonID buttonID);
// Points the camera and an arrow at `obj`, and lets the player touch nothing else until `cond` returns true.
RoutineHandle ShowArrowBackAndWait(engine::SceneObject* obj, Condition cond, float height = 0, float waitTime = 1);
RoutineHandle PlayAndWait(engine::Routine animFunc);
void StopRoutine(RoutineHandle handle);

// Returns a free cell (x, y) about `distance` away from the player, or the player's own cell if there is none.
engine::Vector3 GetPosNearPlayer(float distance);

namespace Routines {

using engine::Ref;
using engine::Routine;

Routine SpeakAndWait(Ref<AgentData> agentData, std::string tag);
// Ends when the next speech bubble closes.
Routine WaitForSpeech();
// Opens the talk when the player has arrived and `mayOpen` returns true. Until then, `mayOpen` is called every frame.
Routine TalkAndWait(Ref<AgentData> agentData, std::string tag, bool move, bool hideArrow, Condition mayOpen = {});
Routine TalkAndWaitTalker(Ref<Talk> talker, std::string tag, bool move, bool hideArrow);
Routine PhoneAndWait(Ref<AgentData> agentData, std::string tag);
Routine WaitUntil(Condition cond);
Routine DoUntil(std::function<void()> action, Condition cond);
Routine WaitUntilBasicUIState();
Routine WaitUntilArrive(Ref<AgentData> agentData, bool tolerent);
Routine WaitUntilCharacterIdle(Ref<CharacterBase> character);
Routine WaitUntilActionButtonClick(Ref<engine::SceneObject> target, ActionButtonID buttonID);
Routine ShowArrowBackAndWait(Ref<engine::SceneObject> obj, Condition cond, float height, float waitTime);

}  // namespace Routines
}  // namespace NTAgentHelper
