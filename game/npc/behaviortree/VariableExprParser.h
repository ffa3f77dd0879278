#pragma once

#include "game/npc/behaviortree/Values.h"

#include <cstddef>
#include <vector>

namespace BehaviorTree {

enum class Token { Text, Name, Index, IndirectIndex, Property, Method, Param, IndirectParam, End };

// One step of the properties, indices and calls that follow a variable's name.
struct TokenValue {
  Token type;
  ValuePtr value;
};

// Reads texts with references to variables in them:
//
//   Hello {$Player.Name}, you have $Math.Add($apples[$kind], 1) of them
//
// A dot or a comma right after a reference is read as a part of it; braces around the reference prevent that. "$$" is a
// dollar sign. The tokens of a reference inside an index or a parameter are stored one depth further down, and an
// indirect token stands in its place.
class VariableExprParser {
 public:
  void Reset();
  // If `escapeString` is true, a dollar sign or brace after a backslash is plain text.
  void Parse(std::string_view text, bool escapeString);
  // `text` must be the text that Parse() was called with.
  void ResolveVariableRef(Blackboard& blackboard, std::string_view text);
  // Calls Parse() and ResolveVariableRef().
  VariableExprParser& Resolve(Blackboard& blackboard, std::string_view text, bool escapeString);

  std::span<const ValuePtr> GetResolvedValues() const;
  ValuePtr GetResolvedValue() const;
  // Returns all values joined if `kind` is String, otherwise the first value, converted.
  ValuePtr GetResolvedValue(BType kind) const;
  // Reads the name of the first variable in the expression and the indices right after it, so that a value can be
  // stored there. Returns false if the expression names no variable.
  bool GetResolvedVariableTokens(std::string_view text, std::string& name, std::vector<std::string>& properties) const;

 private:
  struct TokenData {
    Token token;
    std::size_t startIndex, endIndex;
    bool hasEntityChar;

    std::string_view In(std::string_view text) const { return text.substr(startIndex, endIndex - startIndex); }
  };
  class Scanner;

  ValuePtr NestedValue(std::size_t depth, std::size_t index) const;
  void ResolveDepth(Blackboard& blackboard, std::string_view text, std::size_t depth);

  // The tokens and the values of each depth. The lists keep their memory from one expression to the next.
  std::vector<std::vector<TokenData>> tokens_;
  std::vector<std::vector<ValuePtr>> values_;
};

}  // namespace BehaviorTree
