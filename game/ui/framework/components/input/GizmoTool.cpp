/*
 * Stores lines together with the real time at which they end, and draws those that have not ended.
 * A line added at 10 seconds for 2 seconds is drawn up to 12.
 */
#include "game/ui/framework/components/input/GizmoTool.h"

#include "engine/platform/time/Clock.h"
#include "engine/render/renderers/Gizmos.h"
#include "engine/scene/Declare.h"

static const engine::Declares<GizmoTool> declaredGizmoTool("GizmoTool");

void GizmoTool::LineDrawing::Draw() const { engine::Gizmos::DrawLine(start, end, {1, 1, 1, 1}); }

void GizmoTool::DrawLine(const engine::Vector3& from, const engine::Vector3& to, float time) {
  draws.push_back(std::make_unique<LineDrawing>(from, to, engine::Clock::RealTime() + time));
}

void GizmoTool::DrawGizmos() const {
  for (auto& drawing : draws) {
    if (drawing->endTime >= engine::Clock::RealTime()) drawing->Draw();
  }
}
