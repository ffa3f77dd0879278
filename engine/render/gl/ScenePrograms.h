#pragma once

#include "engine/math/Matrix.h"
#include "engine/render/gl/Context.h"
#include "engine/render/light/LampMap.h"
#include "engine/render/light/Surroundings.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

namespace engine {
struct RenderState;
}

namespace engine::gl {

// The values that are the same for everything that one camera draws.
struct ViewUniforms {
  struct Daylight {
    Vector3 sunDirection{0, -1, 0};
    Color sun = Color::Black();
    Surroundings around;
  };

  Matrix toClip;
  Vector3 eye, forward;
  // `previews` is the light for things that are shown on a screen of the interface, whatever the hour and the weather
  // in the town.
  Daylight town, previews;
  bool isPreview = false;            // everything in this picture gets the light of previews
  std::vector<LampMap::Lamp> lamps;  // lamps whose light the camera sees
  Matrix toShadow;
  GLuint shadow = 0;  // the sun's shadow map; 0 without shadows
};

// The shader programs that draw surfaces, each created when first needed. They are lost when the context is closed.
class ScenePrograms {
 public:
  // Returns the #define lines that choose the parts of the surface shader that this render state needs.
  static std::string Defines(const RenderState& state, const ViewUniforms& uniforms);

  // Called when a camera begins to draw. Each program gets the uniforms at its first use after this call.
  void Begin(const ViewUniforms& uniforms);
  void Use(const RenderState& state);
  // Draws shapes in one colour from now on, without materials.
  void UseFlat(const Matrix& toClip, const Color& color);

 private:
  struct One {
    std::unique_ptr<Program> program;
    int served = 0;  // value of `cameras_` when the program last got the uniforms
  };
  One& Get(std::uint32_t parts);
  void SetViewUniforms(const Program& program, const ViewUniforms::Daylight& light, const Color& tint);
  void TellLamps(const Program& program);
  void BindTextures(const RenderState& state);

  std::map<std::uint32_t, One> programs_;
  std::unique_ptr<Program> flat_;
  ViewUniforms uniforms_;
  LampMap lamps_;
  int cameras_ = 0;
  double time_ = 0, trembling_ = 0;  // game time of the latest Begin, and phase of the leaves' trembling
};

}  // namespace engine::gl
