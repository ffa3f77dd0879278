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

// Shows the pictures of a sprite sheet one after the other on a mesh, for example a splash or a flame.
class TSpriteAnimation final : public engine::Component {
 public:
  enum class TilingDirection : std::int32_t { BottomToTop = 0, TopToBottom = 1 };
  enum class PlayMode : std::int32_t { Loop = 0, Once = 1 };
  enum class LoopMode : std::int32_t { Forward = 0, PingPong = 1 };

  std::shared_ptr<engine::Texture> spriteTexture;  // the sprite sheet
  int tilingX = 1, tilingY = 1;                    // number of columns and rows in the sheet
  TilingDirection tilingDirection = TilingDirection::BottomToTop;
  bool ignoreMatTiling = false;   // keeps the material's texture scale, which already fits one picture
  std::vector<int> framesPerSet;  // number of pictures in each set; the sets follow each other in the sheet
  int currentSet = 0;             // index of the set to play
  int fps = 10;
  float frameTime = 0;  // seconds for each picture; if 0, `fps` counts
  float delayTime = 0;  // seconds before the first play
  PlayMode playMode = PlayMode::Loop;
  LoopMode loopMode = LoopMode::Forward;
  // With PlayMode::Once, destroys `root` after the last picture, or this object if `root` is nullptr.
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

  // The set that is playing, and its current picture.
  int startFrame = 0, endFrame = 0, currentFrame = 0, frameInc = 1;
  int playingSet = 0;
  bool playing = false, destroyOnNextFrame = false;
  float delta = 0;  // seconds for which the current picture has been shown
};
