/*
 * Gives the game's variables one common way to be called by scripts and to fail. CallMethod hands
 * the call to the subclass's Call, and a parameter that does not fit throws RefusedParameters from
 * however deep, which CallMethod turns into InvalidParameter.
 */
#include "game/npc/variables/BlackboardVariableBase.h"

#include "engine/scene/ComponentType.h"

namespace {

struct RefusedParameters {};

template <class Value>
auto ParameterAs(const BehaviorTree::ValuePtr& parameter, BehaviorTree::BType kind) {
  BehaviorTree::ValuePtr converted = parameter->ConvertTo(kind);
  if (BehaviorTree::IsMissing(converted)) throw RefusedParameters();
  return BehaviorTree::ValueOf<Value>(converted);
}

}  // namespace

std::string BlackboardVariableBase::ToString() const { return engine::ReadableName(typeid(*this)); }

// Only a Reference can be had. It is this very object, which must therefore be owned by a
// shared_ptr.
BehaviorTree::ValuePtr BlackboardVariableBase::ConvertTo(BType kind) {
  return kind == BType::Reference ? shared_from_this() : BehaviorTree::Const::Null();
}

BehaviorTree::MethodResult BlackboardVariableBase::CallMethod(BehaviorTree::Blackboard&, std::string_view method,
                                                              ValuePtr& result, Parameters parameters) {
  // Set first, so that a call that fails leaves the null value and not an older result.
  result = BehaviorTree::Const::Null();
  try {
    // GetType is answered before Call is asked, so a subclass cannot give it another meaning.
    ValuePtr answer = method == "GetType" ? BehaviorTree::MakeString(::ToString(varType_)) : Call(method, parameters);
    // nullptr stands for an unknown method; a method without a result has to return Const::Null()
    // instead.
    if (!answer) return MethodResult::MethodNotFound;
    result = std::move(answer);
    return MethodResult::OK;
  } catch (const RefusedParameters&) {
    return MethodResult::InvalidParameter;
  }
}

void BlackboardVariableBase::RefuseParameters() { throw RefusedParameters(); }

bool BlackboardVariableBase::GetBool(const ValuePtr& parameter) {
  return ParameterAs<BehaviorTree::BoolValue>(parameter, BType::Bool);
}

std::int32_t BlackboardVariableBase::GetInt(const ValuePtr& parameter) {
  return ParameterAs<BehaviorTree::IntValue>(parameter, BType::Int);
}

std::int64_t BlackboardVariableBase::GetLong(const ValuePtr& parameter) {
  return ParameterAs<BehaviorTree::LongValue>(parameter, BType::Long);
}

float BlackboardVariableBase::GetFloat(const ValuePtr& parameter) {
  return ParameterAs<BehaviorTree::FloatValue>(parameter, BType::Float);
}
