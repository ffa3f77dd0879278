#pragma once

#include "engine/math/Matrix.h"
#include "engine/render/gl/Context.h"
#include "engine/render/interface/IconAtlas.h"
#include "engine/render/interface/InterfaceBatch.h"

#include <array>
#include <map>
#include <memory>
#include <utility>
#include <vector>

namespace engine {

class Camera;

// Draws the interface's panels. The quads of each panel stay on the graphics card. A draw call has room for four
// textures, and all small icons share one (see IconAtlas).
class InterfacePainter {
 public:
  static InterfacePainter& The();

  void Add(InterfaceBatch& batch) { batches_.push_back(&batch); }
  void Remove(InterfaceBatch& batch);

  bool HasAny(const Camera& camera) const;
  // Begin collects the panels that the camera sees. DrawUpTo draws them in order, up to those with the render queue
  // `queue`, and returns the number of draw calls.
  void Begin(const Camera& camera, const Matrix& toClip);
  int DrawUpTo(int queue);
  bool HasAnyUpTo(int queue) const;
  // Returns the bytes of quads sent to the graphics card since the last call.
  int TakeSentBytes() { return std::exchange(sentBytes_, 0); }

 private:
  static constexpr int kTextures = 4;
  struct Call {
    std::array<const Texture*, kTextures> textures{};
    std::size_t firstQuad = 0, quads = 0;
  };
  struct Panel {
    std::uint64_t version = 0;
    gl::Object buffer = gl::Buffer(), array = gl::VertexArray();
    std::vector<Call> calls;
  };
  std::uint64_t VersionOf(const InterfaceBatch& batch) const;
  void Send(const InterfaceBatch& batch, Panel& panel);
  // Returns the texture's place in the latest draw call. If that call has no room, adds one that begins with `quad`.
  static std::uint8_t Number(const Texture& texture, Panel& panel, std::size_t quad);
  void BindQuadIndices(std::size_t quads);
  void Use(const InterfaceBatch& batch, const Panel& panel);
  int Draw(const InterfaceBatch& batch);

  std::vector<InterfaceBatch*> batches_;
  std::map<const InterfaceBatch*, Panel> panels_;
  IconAtlas icons_;
  gl::Object quadIndices_ = gl::Buffer();
  std::size_t indexedQuads_ = 0;
  // One program for each number of clips and of textures, so that no pixel costs more than necessary.
  std::map<std::pair<std::size_t, std::size_t>, gl::Program> programs_;
  int context_ = 0;
  std::vector<const InterfaceBatch*> waiting_;  // panels that the current camera sees
  std::size_t next_ = 0;
  Matrix toClip_;
  int sentBytes_ = 0;
};

}  // namespace engine
