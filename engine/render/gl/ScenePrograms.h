#pragma once

#include "engine/math/Matrix.h"
#include "engine/render/Surroundings.h"
#include "engine/render/gl/Card.h"

#include <map>
#include <memory>
#include <vector>

namespace engine {
struct Look;
}

namespace engine::gl {

// What is the same for everything that one camera draws.
struct Scenery {
  static constexpr std::size_t kMostLamps = 8;
  struct Lamp {
    Vector3 position;
    Color color;
    float range = 0;
  };

  Matrix toClip;
  Vector3 eye, forward;
  Vector3 sunDirection{0, -1, 0};
  Color sun = Color::Black();
  std::vector<Lamp> lamps;
  Surroundings around;
  Matrix toShadow;
  GLuint shadow = 0;  // the picture of what the sun sees; 0 without shadows
};

// The programs that draw surfaces, each made when it is first needed.
class ScenePrograms {
 public:
  // A new camera: its scenery goes to each program once.
  void Begin(const Scenery& scenery);
  void Use(const Look& look);
  // The shape alone, in one colour.
  void UseFlat(const Matrix& toClip, const Color& color);

 private:
  struct One {
    std::unique_ptr<Program> program;
    int served = 0;  // for which camera it has its scenery
  };
  One& Get(std::uint32_t parts);
  void TellScenery(const Program& program);

  std::map<std::uint32_t, One> programs_;
  std::unique_ptr<Program> flat_;
  Scenery scenery_;
  int cameras_ = 0;
  int card_ = 0;
};

}  // namespace engine::gl
