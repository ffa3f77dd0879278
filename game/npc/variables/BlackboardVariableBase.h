#pragma once

#include "game/npc/behaviortree/ScriptVariables.h"

#include <algorithm>

// The types of the game's own variables. Their numbers follow those of BehaviorTree::BType.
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

// The names of the variables in scripts.
namespace BVariableName {
inline constexpr std::string_view Unnamed = "Unnamed", NpcRef = "NpcRef", BuildingRef = "BuildingRef",
                                  GameConfig = "GameConfig", String = "String", Logic = "Logic", Math = "Math",
                                  DateTime = "DateTime", World = "World", Town = "Town", Player = "Player",
                                  MyAvatar = "MyAvatar", Speaker = "Speaker", Trigger = "Trigger", Event = "Event",
                                  Target = "Target", Perception = "Perception", NpcMgr = "NpcMgr", Prop = "Prop",
                                  Agent = "Agent", State = "State";
}

// An object of the game. Expressions can use its properties and methods by name, but cannot set its properties.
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
  // Returns whether scripts can use a property or a method with this name, even if it has no value at the moment. Used
  // to check scripts. A variable that does not override this accepts every name.
  virtual bool Knows(std::string_view /*member*/) const { return true; }

  // The Get functions convert a method's parameter to the type that the method needs. If that is not possible, the call
  // ends with InvalidParameter.
  static bool GetBool(const ValuePtr& parameter);
  static std::int32_t GetInt(const ValuePtr& parameter);
  static std::int64_t GetLong(const ValuePtr& parameter);
  static float GetFloat(const ValuePtr& parameter);
  [[noreturn]] static void RefuseParameters();

  // A row of a variable's table of methods: the name, the least and the greatest number of parameters, and the
  // function.
  template <class Variable>
  struct Method {
    std::string_view name;
    std::size_t least, most;
    ValuePtr (*call)(Variable&, Parameters);
  };
  static constexpr std::size_t kAny = 7;
  // A row of a variable's table of properties.
  template <class Variable>
  struct Property {
    std::string_view name;
    ValuePtr (*get)(Variable&);
  };

 protected:
  // Returns nullptr if there is no such method.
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
