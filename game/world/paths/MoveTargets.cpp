/*
 * Turns the expressions that describe a destination into the values that movement needs. A target
 * keeps its expressions as text; ExprToValue() evaluates them on a blackboard and stores the
 * results beside them, so the same target can be evaluated again when variables have changed.
 * Whole-number ids go through one check that throws on failure, and coordinate pairs share one
 * reader.
 */
#include "game/world/paths/MoveTargets.h"

#include "game/design/ParseNumber.h"
#include "game/npc/behaviortree/Blackboard.h"
#include "game/npc/variables/GameObjectVariable.h"

#include <fmt/format.h>

#include <stdexcept>

namespace Reactive {
namespace {

using BehaviorTree::Blackboard;

// Reads "x,y". Without a comma, `y` is not changed.
template <class T>
void ReadPair(std::string_view text, T& x, T& y) {
  // "3,5" gives x = 3 and y = 5. In "3,5,7" the second search for a comma cuts off the 7, and "4"
  // sets only x.
  std::size_t comma = text.find(',');
  x = ParseNumber<T>(text.substr(0, comma));
  if (comma == text.npos) return;
  text.remove_prefix(comma + 1);
  y = ParseNumber<T>(text.substr(0, text.find(',')));
}

// Without a result this throws and names the expression, so that a bad id does not pass as 0. The
// return type follows the value: IntOf() and LongOf() share this.
auto NumberOf(const auto& value, const std::string& expression) {
  if (!value) throw std::invalid_argument(fmt::format("'{}' is not a whole number", expression));
  return value->Value;
}
std::int32_t IntOf(Blackboard& blackboard, const std::string& expression) {
  return NumberOf(blackboard.GetIntFromExpr(expression), expression);
}
std::int64_t LongOf(Blackboard& blackboard, const std::string& expression) {
  return NumberOf(blackboard.GetLongFromExpr(expression), expression);
}

}  // namespace

// typeid of the object itself gives the derived class, so targets without their own ToString(),
// such as TargetDoor, still print their own name.
std::string TargetBase::ToString() const { return engine::ReadableName(typeid(*this)); }
std::string TargetPos::ToString() const { return fmt::format("({},{})", x, y); }
std::string TargetGrid::ToString() const { return fmt::format("({},{})", x, y); }
std::string TargetWaypoint::ToString() const { return fmt::format("({}:{})", group, id); }

void TargetDirection::ExprToValue(Blackboard& blackboard) { direction = blackboard.GetStringFromExpr(valueExpr); }
void TargetPos::ExprToValue(Blackboard& blackboard) { ReadPair(blackboard.GetStringFromExpr(valueExpr), x, y); }
void TargetGrid::ExprToValue(Blackboard& blackboard) { ReadPair(blackboard.GetStringFromExpr(valueExpr), x, y); }
void TargetSpawnPoint::ExprToValue(Blackboard& blackboard) { name = blackboard.GetStringFromExpr(nameExpr); }
void TargetNpc::ExprToValue(Blackboard& blackboard) { id = IntOf(blackboard, idExpr); }

void TargetWaypoint::ExprToValue(Blackboard& blackboard) {
  group = blackboard.GetStringFromExpr(groupExpr);
  // No id expression means id 0, which stands for any free path of the group.
  id = idExpr.empty() ? 0 : IntOf(blackboard, idExpr);
}

void TargetBuilding::ExprToValue(Blackboard& blackboard) {
  // Without an expression the id is kept, so a building given directly by its number survives this
  // call.
  if (!instanceIDExpr.empty()) instanceID = LongOf(blackboard, instanceIDExpr);
}

void TargetRoom::ExprToValue(Blackboard& blackboard) {
  if (!slotExpr.empty()) slot = IntOf(blackboard, slotExpr);
}

// Stores text only; instanceID and the offsets change at the next ExprToValue().
void TargetObject::SetInstanceID(std::string newInstanceIDExpr, std::string newOffsetExpr, float newDistance) {
  instanceIDExpr = std::move(newInstanceIDExpr);
  offsetExpr = std::move(newOffsetExpr);
  distance = newDistance;
}

void TargetObject::SetReference(std::string newValueExpr, std::string newOffsetExpr, float newDistance) {
  valueExpr = std::move(newValueExpr);
  offsetExpr = std::move(newOffsetExpr);
  distance = newDistance;
}

void TargetObject::ExprToValue(Blackboard& blackboard) {
  if (!instanceIDExpr.empty()) instanceID = LongOf(blackboard, instanceIDExpr);
  if (!valueExpr.empty()) {
    BehaviorTree::ValuePtr value = blackboard.GetValueFromExpr(valueExpr, BehaviorTree::BType::Reference);
    // The cast gives null if the variable is of another kind. A missing value, a missing reference
    // and a wrong kind thus all end with an empty objectRef, and an object found earlier is
    // dropped.
    auto variable = std::dynamic_pointer_cast<GameObjectVariable>(value ? value->GetReference() : nullptr);
    objectRef = variable ? variable->GameObject : nullptr;
  }
  // Without an offset expression the offsets keep their values, which are 0 at first.
  if (!offsetExpr.empty()) ReadPair(blackboard.GetStringFromExpr(offsetExpr), offsetX, offsetY);
}

// Copies the expressions and the distance, not the evaluated results, so the clone needs its own
// ExprToValue() before use.
std::shared_ptr<TargetBase> TargetObject::Clone() const {
  auto clone = std::make_shared<TargetObject>();
  valueExpr.empty() ? clone->SetInstanceID(instanceIDExpr, offsetExpr, distance)
                    : clone->SetReference(valueExpr, offsetExpr, distance);
  return clone;
}

}  // namespace Reactive
