#include "game/interaction/UIStateBase.h"

InputResult UIStateBase::OnTouchBegin(engine::SceneObject*, const Ray&, const Vector3&) {
  return InputResult::Fallback;
}
InputResult UIStateBase::OnTouchMove(const Ray&, const Vector3&) { return InputResult::Fallback; }
InputResult UIStateBase::OnTouchEnd(const Ray&, const Vector3&) { return InputResult::Fallback; }
InputResult UIStateBase::OnZoom(float) { return InputResult::Fallback; }
InputResult UIStateBase::OnRotate(float) { return InputResult::Fallback; }
InputResult UIStateBase::OnTouchTwo(const Vector3&, const Vector3&, bool, bool, bool, bool) {
  return InputResult::Fallback;
}
bool UIStateBase::OnMessage(const std::shared_ptr<const EventBase>&) { return false; }
