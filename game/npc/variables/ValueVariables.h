#pragma once

#include "game/foundation/grid/GridPos.h"
#include "game/foundation/grid/InstanceID.h"
#include "game/npc/variables/BlackboardVariableBase.h"

#include <array>

class DialogTriggerStatus;
enum class ActionButtonID : std::int32_t;

// Variables that only hold a value.

// A cell of the grid, with the properties "X" and "Y".
struct GridVariable final : BlackboardVariableBase {
  explicit GridVariable(GridPos grid) : BlackboardVariableBase(BComplexType::Grid), grid(grid) {}
  ValuePtr GetProperty(std::string_view name) override;
  const GridPos grid;
};

// An ID, with the properties "Type" and "ID".
struct InstanceIDVariable final : BlackboardVariableBase {
  explicit InstanceIDVariable(const ::InstanceID& id)
      : BlackboardVariableBase(BComplexType::InstanceID), InstanceID(id) {}
  ValuePtr GetProperty(std::string_view name) override;
  const ::InstanceID InstanceID;
};

// Up to five values, with the properties "Item1" to "Item5".
struct TupleVariable final : BlackboardVariableBase {
  TupleVariable(ValuePtr item1, ValuePtr item2, ValuePtr item3 = {}, ValuePtr item4 = {}, ValuePtr item5 = {})
      : BlackboardVariableBase(BComplexType::Tuple), Items{item1, item2, item3, item4, item5} {}
  ValuePtr GetProperty(std::string_view name) override;
  const std::array<ValuePtr, 5> Items;
};

// The trigger that has started a talk. Its property "TriggeredCount" is 1 the first time.
struct TriggerVariable final : BlackboardVariableBase {
  explicit TriggerVariable(std::shared_ptr<const DialogTriggerStatus> status)
      : BlackboardVariableBase(BComplexType::Trigger), triggerStatus(std::move(status)) {}
  ValuePtr GetProperty(std::string_view name) override;
  bool Knows(std::string_view member) const override;
  const std::shared_ptr<const DialogTriggerStatus> triggerStatus;
};

// A message that talkers can react to, with the property "MessageID".
struct SpeakMessageEventVariable final : BlackboardVariableBase {
  explicit SpeakMessageEventVariable(std::string id)
      : BlackboardVariableBase(BComplexType::SpeakMessageEvent), messageID(std::move(id)) {}
  ValuePtr GetProperty(std::string_view name) override;
  const std::string messageID;
};

// A button of an action menu, with the property "ButtonID".
struct ActionButtonVariable final : BlackboardVariableBase {
  explicit ActionButtonVariable(ActionButtonID id) : BlackboardVariableBase(BComplexType::ActionButton), buttonID(id) {}
  ValuePtr GetProperty(std::string_view name) override;
  const ActionButtonID buttonID;
};

// A room. Its only method, "CheckPartyGuests", changes nothing.
struct InteriorDataVariable final : BlackboardVariableBase {
  InteriorDataVariable() : BlackboardVariableBase(BComplexType::InteriorData) {}
  ValuePtr Call(std::string_view method, Parameters parameters) override;
};

struct PerceptionVariable final : BlackboardVariableBase {
  PerceptionVariable() : BlackboardVariableBase(BComplexType::Perception) {}
};
