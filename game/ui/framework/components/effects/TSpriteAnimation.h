#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace engine {
class Material;
class Texture;
}  // namespace engine

// Shows the pictures of a sheet one after the other on a mesh: a splash, a spark, a flame.
class TSpriteAnimation final : public engine::Component {
 public:
  enum class TilingDirection : std::int32_t { BottomToTop = 0, TopToBottom = 1 };
  enum class PlayMode : std::int32_t { Loop = 0, Once = 1 };
  enum class LoopMode : std::int32_t { Forward = 0, PingPong = 1 };

  std::shared_ptr<engine::Texture> spriteTexture;  // the sheet
  int tilingX = 1, tilingY = 1;                    // its columns and rows
  TilingDirection tilingDirection = TilingDirection::BottomToTop;
  bool ignoreMatTiling = false;   // the material shows one picture of it already
  std::vector<int> framesPerSet;  // the sheet holds several sets, one after the other
  int currentSet = 0;             // the one to be shown
  int fps = 10;
  float frameTime = 0;  // seconds for a picture; counts instead of the above when it is more than 0
  float delayTime = 0;  // before it plays for the first time
  PlayMode playMode = PlayMode::Loop;
  LoopMode loopMode = LoopMode::Forward;
  // Once it has played, the root is destroyed; this object when there is none.
  bool autoDestruct = false;
  engine::Ref<engine::SceneObject> root;
  std::shared_ptr<engine::Material> material;

  void SelectSet(int set);
  void Play();
  void SetTexture(std::shared_ptr<engine::Texture> texture) { spriteTexture = std::move(texture); }
  void Destroy();

  void Awake() override;
  void Start() override;
  void Update() override;

 private:
  engine::Routine PlayWhenReady();
  void NextFrame();
  void ShowFrame(int frame);

  // The set that plays, and what is shown of it.
  int startFrame = 0, endFrame = 0, currentFrame = 0, frameInc = 1;
  int playingSet = 0;
  bool playing = false, destroyOnNextFrame = false;
  float delta = 0;  // how long the frame has been there
};
