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

// Lets its object speak, and be spoken to while it is enabled. Which scripts it talks from depends on who it is; they
// and its variables begin anew each time that it comes back into the scene.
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
  // All triggers begin anew, with those of scripts that were added.
  void Refresh();
  const Resources& Scripts() const { return resources; }

  // What a jump names: "#id" within the block that it stands in, any other id in all scripts. Logs when there is none.
  std::shared_ptr<BehaviorTree::Node> FindNode(std::shared_ptr<BehaviorTree::Node> currentRoot,
                                               const std::string& refID) const;
  // Appends the triggers that may run for these events.
  bool HasChance(const EventStorage& triggeredEvents, bool onlyForcedTrigger, std::vector<Trigger>& matchedTriggers);

  // That greeting is not said again until the player has been away.
  void TrackPlayerInRange(Trigger triggerStatus);
  void DiscardInRange();

  engine::Ref<Identity> identity;
  engine::Ref<PhysicalObject> actor;  // the system talker has none
  const std::shared_ptr<BehaviorTree::Blackboard> Blackboard;
  EventBits EventBitMask = EventBits::None;  // all that its triggers wait for
  double LastTalkTime = 0;

 private:
  void Load();
  // False when it is nobody that the designs know.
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
