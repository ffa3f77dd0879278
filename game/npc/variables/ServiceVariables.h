/*
 * Declares the objects through which scripts reach logic, arithmetic, texts, dates and settings.
 * Properties are read with GetProperty; methods arrive at the base's CallMethod, which hands them
 * to Call, while Knows answers by name alone and runs nothing.
 */
#pragma once

#include "game/npc/variables/BlackboardVariableBase.h"

// Variables that offer functions to scripts and texts. None of them has a state.

struct LogicVariable final : BlackboardVariableBase {
  LogicVariable() : BlackboardVariableBase(BComplexType::Logic) {}
  // Returns nullptr for an unknown method, which the base reports as MethodNotFound.
  ValuePtr Call(std::string_view method, Parameters parameters) override;
  bool Knows(std::string_view member) const override;
};

struct MathVariable final : BlackboardVariableBase {
  MathVariable() : BlackboardVariableBase(BComplexType::Math) {}
  ValuePtr Call(std::string_view method, Parameters parameters) override;
  bool Knows(std::string_view member) const override;
};

// Its properties are the texts of the interface, by their keys.
struct StringDictionaryVariable final : BlackboardVariableBase {
  StringDictionaryVariable() : BlackboardVariableBase(BComplexType::StringDictionary) {}
  ValuePtr GetProperty(std::string_view name) override;
  ValuePtr Call(std::string_view method, Parameters parameters) override;
  bool Knows(std::string_view member) const override;
};

struct DateTimeVariable final : BlackboardVariableBase {
  DateTimeVariable() : BlackboardVariableBase(BComplexType::DateTime) {}
  ValuePtr GetProperty(std::string_view name) override;
  ValuePtr Call(std::string_view method, Parameters parameters) override;
  // Has to cover the properties as well as the methods, since a script check asks for both with
  // one name.
  bool Knows(std::string_view member) const override;
};

struct GameConfigVariable final : BlackboardVariableBase {
  // Shares its type with the world's scene, so GetType does not tell it apart by a name of its
  // own.
  GameConfigVariable() : BlackboardVariableBase(BComplexType::WorldScene) {}
  ValuePtr Call(std::string_view method, Parameters parameters) override;
  bool Knows(std::string_view member) const override;
};
