#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"
#include "game/npc/dialog/script/EventBits.h"

#include <memory>
#include <string>
#include <vector>

class DialogTriggerStatus;
class EventStorage;
class Identity;
class PhysicalObject;
namespace BehaviorTree {
class Blackboard;
class Node;
}  // namespace BehaviorTree
namespace Verbosa {
struct DialogResource;
struct InitializerNode;
}  // namespace Verbosa

// Lets its object speak, and be spoken to, while it is enabled. The scripts depend on whom the object represents.
// Scripts and variables are loaded again each time that the object comes back into the scene.
class Talk final : public engine::Component {
 public:
  using Trigger = std::shared_ptr<DialogTriggerStatus>;
  using Resources = std::vector<std::shared_ptr<Verbosa::DialogResource>>;

  Talk();

  void Start() override { Load(); }
  void OnEnable() override;
  void OnDisable() override;
  void OnDestroy() override;

  void AddDialogResource(const std::string& resourceName);
  // Resets all triggers, and includes those of scripts that were added since.
  void Refresh();
  const Resources& Scripts() const { return resources; }

  // Returns the node that a jump leads to. "#id" is searched for in the block around `currentRoot`, any other ID in all
  // scripts. Logs an error and returns nullptr if there is none.
  std::shared_ptr<BehaviorTree::Node> FindNode(std::shared_ptr<BehaviorTree::Node> currentRoot,
                                               const std::string& refID) const;
  // Appends the triggers that may run for these events. Returns false if there are none.
  bool HasChance(const EventStorage& triggeredEvents, bool onlyForcedTrigger, std::vector<Trigger>& matchedTriggers);

  // Keeps the talker from repeating this greeting until the player has gone away.
  void TrackPlayerInRange(Trigger triggerStatus);
  void DiscardInRange();

  engine::Ref<Identity> identity;
  engine::Ref<PhysicalObject> actor;  // nullptr for the system talker
  const std::shared_ptr<BehaviorTree::Blackboard> Blackboard;
  EventBits EventBitMask = EventBits::None;  // all kinds of events that the triggers wait for
  double LastTalkTime = 0;

 private:
  void Load();
  // Returns false if the design tables do not have the NPC.
  bool AddOwnScripts();
  void MakeTriggerStatusList();
  void SetStaticVariables();
  void ExecuteInitializerNode(std::shared_ptr<Verbosa::InitializerNode> node);
  engine::Routine TrackingPlayerInRange();

  Resources resources;
  std::vector<Trigger> dialogTriggers;  // the highest priority first
  bool isTrackingPlayer = false;
  engine::Ref<PhysicalObject> playerCharacter;
  Trigger lastInRangeBubbleTalk;
  bool loaded = false;
  bool resourceExpired = true;
};
