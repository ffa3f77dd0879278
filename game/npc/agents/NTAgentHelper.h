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

// The words in which the townsfolk's roles and the tutorials are written.
//
// What waits has already begun, on the agents' runner, when it returns: `co_yield WaitUntilArrive(agent, true)`. Each
// has a twin in Routines that has not.
namespace NTAgentHelper {

using Target = std::shared_ptr<Reactive::TargetBase>;
using Condition = std::function<bool()>;
using engine::RoutineHandle;

// Nothing for one who is no agent, or is not placed.
std::shared_ptr<AgentData> GetAgent(std::int32_t npcRefID);
NPC* GetNpc(std::int32_t npcRefID);

// -- States change at once; the others are tasks for the agent's next frame.
void ChangeState(AgentData& agentData, std::string_view state);
void ChangeState(const InstanceID& agentID, std::string_view state);
void StartSequence(AgentData& agentData, engine::Routine routine, std::string name = {});
void StopAllSequence(AgentData& agentData);
void Despawn(AgentData& agentData);
void EnableLog(AgentData& agentData);
void Log(const AgentData& agentData, std::string_view msg);

// -- It appears there: now when the player is there too, otherwise when the player comes. Its tasks are dropped.
void SpawnAtOutdoor(AgentData& agentData, Target target, bool immediatePartsLoading);
void SpawnAtIndoor(AgentData& agentData, const InstanceID& interiorID, Target target, bool immediatePartsLoading);
void OffTrain(AgentData& agentData);

// -- Commands to its character. They are given again after a conversation.
void Stand(AgentData& agentData, bool lookAtPlayer, bool stepAwayFromPlayer, float range);
// All the way.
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

// -- Talking. A tag is the key of a line in the table Dialog, or else what a script's trigger waits for.
void Speak(AgentData& agentData, std::string tag);
RoutineHandle SpeakAndWait(AgentData& agentData, std::string tag = {});
// With `move` the player walks up to the agent, and the camera shows the two.
RoutineHandle TalkAndWait(AgentData& agentData, std::string tag, bool move = true, bool hideArrow = true);
RoutineHandle TalkAndWaitTalker(Talk* talker, std::string tag, bool move = true, bool hideArrow = true);
RoutineHandle PhoneAndWait(AgentData& agentData, std::string tag);
void TalkCallback(AgentData& agentData, const std::string& tag, bool move);
void TalkCallbackTalker(Talk& talker, const std::string& tag, bool move);

// -- Waiting.
RoutineHandle WaitUntil(Condition cond);
// Once a frame, for as long as the condition does not hold.
RoutineHandle DoUntil(std::function<void()> action, Condition cond);
RoutineHandle WaitUntilBasicUIState();
// These two also end when the character has gone.
RoutineHandle WaitUntilArrive(AgentData& agentData, bool tolerent);
RoutineHandle WaitUntilCharacterIdle(CharacterBase* character);
RoutineHandle WaitUntilActionButtonClick(engine::SceneObject* target, ActionButtonID buttonID);
// The camera and an arrow point at it, and nothing else can be touched.
RoutineHandle ShowArrowBackAndWait(engine::SceneObject* obj, Condition cond, float height = 0, float waitTime = 1);
RoutineHandle PlayAndWait(engine::Routine animFunc);
void StopRoutine(RoutineHandle handle);

// A free place on the ground at about that distance from the player.
engine::Vector3 GetPosNearPlayer(float distance);

namespace Routines {

using engine::Ref;
using engine::Routine;

Routine SpeakAndWait(Ref<AgentData> agentData, std::string tag);
// Until the next bubble has gone.
Routine WaitForSpeech();
// The condition is asked in each frame until the talk opens, also on the way there.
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
