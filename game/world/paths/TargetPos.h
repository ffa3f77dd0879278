/*
 * Holds a ground point, given either as numbers or as an expression that ExprToValue() has to
 * evaluate first.
 */
#pragma once

#include "game/world/paths/TargetBase.h"

namespace Reactive {

// A point of the ground.
class TargetPos final : public TargetBase {
 public:
  explicit TargetPos(std::string valueExpr) : TargetBase(Targets::Pos), valueExpr(std::move(valueExpr)) {}
  TargetPos(float x, float y) : TargetBase(Targets::Pos), x(x), y(y) {}
  std::string ToString() const override;
  void ExprToValue(BehaviorTree::Blackboard& blackboard) override;
  // Only the expression is handed over, so x and y start at 0 in the copy.
  std::shared_ptr<TargetBase> Clone() const override { return std::make_shared<TargetPos>(valueExpr); }

  float x = 0, y = 0;
  std::string valueExpr;  // "x,y"
};

}  // namespace Reactive
