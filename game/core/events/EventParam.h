#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace BehaviorTree {
class Blackboard;
class IBValue;
}  // namespace BehaviorTree

// The parameters of a console command or of a script's event. They are expressions, which are evaluated when they are
// read. A missing parameter reads as false, 0 or an empty string. Reading a number or a boolean throws if the parameter
// is something else.
class EventParam {
 public:
  // Splits the text at commas and blanks, except within double quotes.
  EventParam(std::string_view expression, BehaviorTree::Blackboard& blackboard);
  EventParam(std::vector<std::string> parameters, BehaviorTree::Blackboard& blackboard);

  int Count() const { return static_cast<int>(rawParameters_.size()); }
  std::string GetString(int index) const;
  bool GetBool(int index) const;
  std::int32_t GetInt(int index) const;
  std::int64_t GetLong(int index) const;
  float GetFloat(int index) const;
  std::shared_ptr<BehaviorTree::IBValue> GetValue(int index) const;

 private:
  bool Has(int index) const { return index >= 0 && index < Count(); }

  BehaviorTree::Blackboard& blackboard_;
  std::vector<std::string> rawParameters_;
};
