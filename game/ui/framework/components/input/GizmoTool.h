#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

#include <memory>
#include <vector>

// Lines that developers draw over the scene for a limited time.
class GizmoTool final : public engine::Component {
 public:
  struct Drawing {
    explicit Drawing(double endTime) : endTime(endTime) {}
    virtual ~Drawing() = default;
    virtual void Draw() const = 0;

    double endTime;  // by Clock::RealTime()
  };
  struct LineDrawing final : Drawing {
    LineDrawing(const engine::Vector3& start, const engine::Vector3& end, double endTime)
        : Drawing(endTime), start(start), end(end) {}
    void Draw() const override;

    engine::Vector3 start, end;
  };

  void DrawLine(const engine::Vector3& from, const engine::Vector3& to, float time);
  void Clear() { draws.clear(); }
  // Draws the lines in the view in which scenes are edited.
  void DrawGizmos() const;

  std::vector<std::unique_ptr<Drawing>> draws;
};
