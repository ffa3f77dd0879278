#pragma once

#include "game/npc/behaviortree/ScriptVariables.h"

#include <algorithm>

// The kinds of the game's variables; they follow those of the plain values.
// clang-format off
enum class BComplexType {
  StringDictionary = 9, Tuple, Logic, Math, DateTime, Pos, Grid, InstanceID, GameObject, WorldScene, Town, AvatarData,
  Character, NpcRef, NpcData, NpcManager, BuildingRef, InteriorData, Trigger, SpeakMessageEvent, Perception, Prop,
  AgentState, ActionButton
};
// clang-format on
ENUM_NAMES(BComplexType, StringDictionary, Tuple, Logic, Math, DateTime, Pos, Grid, InstanceID, GameObject, WorldScene,
           Town, AvatarData, Character, NpcRef, NpcData, NpcManager, BuildingRef, InteriorData, Trigger,
           SpeakMessageEvent, Perception, Prop, AgentState, ActionButton)

// The names under which scripts find them.
namespace BVariableName {
inline constexpr std::string_view Unnamed = "Unnamed", NpcRef = "NpcRef", BuildingRef = "BuildingRef",
                                  GameConfig = "GameConfig", String = "String", Logic = "Logic", Math = "Math",
                                  DateTime = "DateTime", World = "World", Town = "Town", Player = "Player",
                                  MyAvatar = "MyAvatar", Speaker = "Speaker", Trigger = "Trigger", Event = "Event",
                                  Target = "Target", Perception = "Perception", NpcMgr = "NpcMgr", Prop = "Prop",
                                  Agent = "Agent", State = "State";
}

// Something of the game that expressions can ask for properties and methods by name, and never write to.
class BlackboardVariableBase : public BehaviorTree::ObjectVariable {
 public:
  using BType = BehaviorTree::BType;
  using MethodResult = BehaviorTree::MethodResult;
  using Parameters = BehaviorTree::Parameters;
  using ValuePtr = BehaviorTree::ValuePtr;

  explicit BlackboardVariableBase(BComplexType varType) : varType_(varType) {}

  BType GetTypeID() const override { return static_cast<BType>(varType_); }
  std::string ToString() const override;
  ValuePtr ConvertTo(BType kind) override;
  ValuePtr GetProperty(std::string_view) override { return BehaviorTree::Const::Null(); }
  ValuePtr SetProperty(std::string_view, ValuePtr) override { return BehaviorTree::Const::Null(); }
  MethodResult CallMethod(BehaviorTree::Blackboard&, std::string_view method, ValuePtr& result, Parameters) final;
  // Whether scripts can ask for a property or a method of that name, even when there is nothing to tell just now. For
  // whoever checks scripts; a variable that does not say knows everything.
  virtual bool Knows(std::string_view /*member*/) const { return true; }

  // A method's parameters as what it needs. When one is not, the call ends with InvalidParameter.
  static bool GetBool(const ValuePtr& parameter);
  static std::int32_t GetInt(const ValuePtr& parameter);
  static std::int64_t GetLong(const ValuePtr& parameter);
  static float GetFloat(const ValuePtr& parameter);
  [[noreturn]] static void RefuseParameters();

  // A row of a variable's table of methods: its name, how many parameters it takes, and what it does.
  template <class Variable>
  struct Method {
    std::string_view name;
    std::size_t least, most;
    ValuePtr (*call)(Variable&, Parameters);
  };
  static constexpr std::size_t kAny = 7;
  // And a row of its table of properties.
  template <class Variable>
  struct Property {
    std::string_view name;
    ValuePtr (*get)(Variable&);
  };

 protected:
  // Nothing when there is no such method.
  virtual ValuePtr Call(std::string_view /*method*/, Parameters) { return nullptr; }

  template <class Variable, std::size_t kCount>
  ValuePtr CallFrom(const Method<Variable> (&methods)[kCount], std::string_view name, Parameters parameters) {
    for (auto& method : methods) {
      if (method.name != name) continue;
      if (parameters.size() < method.least || parameters.size() > method.most) RefuseParameters();
      return method.call(static_cast<Variable&>(*this), parameters);
    }
    return nullptr;
  }

  template <class... Tables>
  static bool IsIn(std::string_view name, const Tables&... tables) {
    return (std::ranges::any_of(tables, [&](const auto& row) { return row.name == name; }) || ...);
  }

  template <class Variable, std::size_t kCount>
  ValuePtr GetFrom(const Property<Variable> (&properties)[kCount], std::string_view name) {
    for (auto& property : properties) {
      if (property.name == name) return property.get(static_cast<Variable&>(*this));
    }
    return BehaviorTree::Const::Null();
  }

 private:
  const BComplexType varType_;
};
