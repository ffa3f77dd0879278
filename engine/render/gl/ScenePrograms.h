#pragma once

#include "engine/math/Matrix.h"
#include "engine/render/gl/Card.h"
#include "engine/render/light/LampMap.h"
#include "engine/render/light/Surroundings.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

namespace engine {
struct Look;
}

namespace engine::gl {

// What is the same for everything that one camera draws.
struct Scenery {
  struct Daylight {
    Vector3 sunDirection{0, -1, 0};
    Color sun = Color::Black();
    Surroundings around;
  };

  Matrix toClip;
  Vector3 eye, forward;
  // What is shown on a screen has a light of its own, whatever the hour and the weather in the town.
  Daylight town, previews;
  bool isPreview = false;            // all that the camera sees
  std::vector<LampMap::Lamp> lamps;  // those whose light is seen
  Matrix toShadow;
  GLuint shadow = 0;  // the picture of what the sun sees; 0 without shadows
};

// The programs that draw surfaces, each made when it is first needed. They do not outlive the card.
class ScenePrograms {
 public:
  // The lines that choose what a look needs from the surfaces' source.
  static std::string Defines(const Look& look, const Scenery& scenery);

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
  void TellScenery(const Program& program, const Scenery::Daylight& light, const Color& tint);
  void TellLamps(const Program& program);
  void BindTextures(const Look& look);

  std::map<std::uint32_t, One> programs_;
  std::unique_ptr<Program> flat_;
  Scenery scenery_;
  LampMap lamps_;
  int cameras_ = 0;
  double time_ = 0, trembling_ = 0;  // how far the leaves have come in their to and fro
};

}  // namespace engine::gl
