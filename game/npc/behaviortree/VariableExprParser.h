#pragma once

#include "game/npc/behaviortree/Values.h"

#include <cstddef>
#include <vector>

namespace BehaviorTree {

enum class Token { Text, Name, Index, IndirectIndex, Property, Method, Param, IndirectParam, End };

// One step of what follows a variable's name.
struct TokenValue {
  Token type;
  ValuePtr value;
};

// Reads texts with references to variables in them:
//
//   Hello {$Player.Name}, you have $Math.Add($apples[$kind], 1) of them
//
// A dot or a comma right after a reference belongs to it, which is what the braces are for; "$$" is a dollar sign.
// A reference inside an index or a parameter is scanned one depth down and leaves an indirect token in its place.
class VariableExprParser {
 public:
  void Reset();
  // With escapeString, a backslash takes the meaning from the dollar sign or brace after it.
  void Parse(std::string_view text, bool escapeString);
  // The text is the one that was parsed.
  void ResolveVariableRef(Blackboard& blackboard, std::string_view text);
  // Both of the above.
  VariableExprParser& Resolve(Blackboard& blackboard, std::string_view text, bool escapeString);

  std::span<const ValuePtr> GetResolvedValues() const;
  ValuePtr GetResolvedValue() const;
  // A text is made of all values; any other kind of the first.
  ValuePtr GetResolvedValue(BType kind) const;
  // The variable and the indices at the start of the expression: where a value can be written.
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

  // By depth; the lists keep their room from one expression to the next.
  std::vector<std::vector<TokenData>> tokens_;
  std::vector<std::vector<ValuePtr>> values_;
};

}  // namespace BehaviorTree
