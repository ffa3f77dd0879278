/*
 * Implements the variables that scripts read, change and call. A plain variable passes method
 * calls on to the value it holds, while a dictionary is both variable and value and handles its
 * methods itself. Its entries sit in a vector that is searched from the front, which keeps the
 * order of adding but makes each lookup linear. Properties and methods work on the same entries.
 */
#include "game/npc/behaviortree/ScriptVariables.h"

#include "engine/math/Random.h"

#include <algorithm>
#include <stdexcept>

namespace BehaviorTree {

PrimitiveVariable::PrimitiveVariable(ValuePtr value) : value_(std::move(value)) {
  // A nullptr passes this check, which is why CallMethod() tests `value_`.
  if (IsRefValue(value_)) throw std::invalid_argument("PrimitiveVariable only hold value type.");
}

MethodResult PrimitiveVariable::CallMethod(Blackboard& blackboard, std::string_view method, ValuePtr& result,
                                           Parameters parameters) {
  if (value_) return value_->CallMethod(blackboard, method, result, parameters);
  result = Const::Null();
  return MethodResult::MethodNotFound;
}

ValuePtr DictionaryVariable::ConvertTo(BType kind) {
  return kind == BType::Reference || kind == BType::Dictionary ? shared_from_this() : Const::Null();
}

DictionaryVariable::Entries::iterator DictionaryVariable::Entry(std::string_view key) {
  return std::ranges::find(values_, key, &Entries::value_type::first);
}

ValuePtr DictionaryVariable::GetProperty(std::string_view name) {
  // This name wins over an entry with the key "Count", which ContainsKey and Find still see.
  if (name == "Count") return MakeInt(static_cast<std::int32_t>(values_.size()));
  auto entry = Entry(name);
  return entry == values_.end() ? Const::Null() : entry->second;
}

ValuePtr DictionaryVariable::SetProperty(std::string_view name, ValuePtr value) {
  // Missing values are never stored, so KeyOf() can call Equals() on each held value without a
  // null test.
  if (IsMissing(value)) {
    Remove(name);
  } else if (auto entry = Entry(name); entry != values_.end()) {
    entry->second = value;
  } else {
    values_.emplace_back(name, value);
  }
  return value;
}

bool DictionaryVariable::Remove(std::string_view key) {
  return std::erase_if(values_, [&](const auto& entry) { return entry.first == key; }) > 0;
}

ValuePtr DictionaryVariable::KeyOf(const ValuePtr& value) const {
  for (auto& [key, held] : values_) {
    if (held->Equals(value)) return MakeString(key);
  }
  return Const::Null();
}

ValuePtr DictionaryVariable::RandomKey() const {
  // Without this test, an empty dictionary would be indexed at a place that does not exist.
  if (values_.empty()) return Const::Null();
  return MakeString(values_[engine::RandomRange(0, static_cast<int>(values_.size()))].first);
}

MethodResult DictionaryVariable::CallMethod(Blackboard&, std::string_view method, ValuePtr& result,
                                            Parameters parameters) {
  // Set first, so that the failing returns below also leave the null value in `result`.
  result = Const::Null();
  if (method == "GetType") {
    result = MakeString("Dictionary");
  } else if (method == "RandomSelect") {
    result = RandomKey();
  } else if (method != "ContainsKey" && method != "Remove" && method != "Find") {
    return MethodResult::MethodNotFound;
  } else if (parameters.size() != 1) {
    return MethodResult::InvalidParameter;
  } else if (method == "Find") {
    result = KeyOf(parameters[0]);
  } else {
    std::string key = parameters[0]->ToString();
    result = MakeBool(method == "Remove" ? Remove(key) : Entry(key) != values_.end());
  }
  return MethodResult::OK;
}

}  // namespace BehaviorTree
