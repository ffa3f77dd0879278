/*
 * Animates by shifting the texture offset of a material, so the mesh itself stays the same. The
 * start routine waits for a texture and for the delay, then calls Play, which works out the range
 * of pictures in the chosen set and shows the first one. Update counts the time and moves on by
 * one picture when it is due. A change of the current set is noticed there too and starts the new
 * set.
 */
#include "game/ui/framework/components/effects/TSpriteAnimation.h"

#include "engine/platform/time/Clock.h"
#include "engine/render/materials/Material.h"
#include "engine/render/materials/Texture.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/render/shapes/Mesh.h"
#include "engine/render/shapes/MeshFilter.h"
#include "engine/scene/Declare.h"
#include "engine/scene/Resources.h"
#include "game/foundation/scene/GetOrAddComponent.h"

#include <algorithm>
#include <numeric>

ENUM_NAMES(TSpriteAnimation::TilingDirection, BottomToTop, TopToBottom)
ENUM_NAMES(TSpriteAnimation::PlayMode, Loop, Once)
ENUM_NAMES(TSpriteAnimation::LoopMode, Forward, PingPong)

static const engine::Declares<TSpriteAnimation> declaredTSpriteAnimation("TSpriteAnimation", [](auto& type) {
  using Self = TSpriteAnimation;
  type.Field("spriteTexture", &Self::spriteTexture);
  type.Field("tilingX", &Self::tilingX);
  type.Field("tilingY", &Self::tilingY);
  type.Field("tilingDirection", &Self::tilingDirection);
  type.Field("ignoreMatTiling", &Self::ignoreMatTiling);
  type.Field("framesPerSet", &Self::framesPerSet);
  type.Field("currentSet", &Self::currentSet);
  type.Field("fps", &Self::fps);
  type.Field("frameTime", &Self::frameTime);
  type.Field("delayTime", &Self::delayTime);
  type.Field("playMode", &Self::playMode);
  type.Field("loopMode", &Self::loopMode);
  type.Field("autoDestruct", &Self::autoDestruct);
  type.Field("root", &Self::root);
  type.Field("material", &Self::material);
  type.Operation("Play", &Self::Play);
  type.Operation("Destroy", &Self::Destroy);
});

constexpr std::string_view kTexture = "_MainTex";

void TSpriteAnimation::Awake() {
  if (!material) material = engine::Resources::Load<engine::Material>("Materials/SpriteDefault");
  auto* filter = GOHelper::GetOrAddComponent<engine::MeshFilter>(object);
  if (!filter->mesh) filter->mesh = engine::Resources::Load<engine::Mesh>("Mesh/labelplane");
  auto* renderer = GOHelper::GetOrAddComponent<engine::MeshRenderer>(object);
  renderer->CastsShadows = renderer->ReceivesShadows = false;
  renderer->SetSharedMaterial(material);
  // From here on the field holds the material that the renderer hands back, and later changes of
  // scale and offset go to that one.
  material = renderer->Material();
  if (material) material->Set(kTexture, spriteTexture);
}

void TSpriteAnimation::Start() { StartRoutine(PlayWhenReady()); }

engine::Routine TSpriteAnimation::PlayWhenReady() {
  while (!spriteTexture) co_yield nullptr;
  if (delayTime > 0) co_yield engine::WaitForSeconds(delayTime);
  Play();
}

void TSpriteAnimation::SelectSet(int set) {
  currentSet = set;
  Play();
}

void TSpriteAnimation::Play() {
  // Set before the checks, because Update would otherwise call Play again in every frame for a set
  // that cannot be played.
  playingSet = currentSet;
  playing = false;
  if (!spriteTexture || !material || currentSet < 0 || currentSet >= static_cast<int>(framesPerSet.size())) return;
  if (!ignoreMatTiling) {
    material->SetTextureScale(kTexture, {1 / static_cast<float>(tilingX), 1 / static_cast<float>(tilingY)});
  }
  material->Set(kTexture, spriteTexture);
  auto set = framesPerSet.begin() + currentSet;
  // With sets of 4, 6 and 3 pictures, set 1 starts at 4 and ends before 10.
  startFrame = std::accumulate(framesPerSet.begin(), set, 0);
  endFrame = startFrame + *set;
  delta = 0;
  playing = true;
  destroyOnNextFrame = false;
  frameInc = 1;
  // NextFrame steps before it shows, so this makes it begin with startFrame.
  currentFrame = startFrame - 1;
  NextFrame();
}

void TSpriteAnimation::Update() {
  if (currentSet != playingSet) Play();
  if (!playing) return;
  delta += engine::Clock::DeltaTime();
  float length = frameTime > 0 ? frameTime : 1 / static_cast<float>(std::max(fps, 1));
  if (delta <= length) return;
  // Keeps the surplus: at 0.1 seconds a picture, a count of 0.13 leaves 0.03 for the next one.
  delta -= length;
  destroyOnNextFrame ? Destroy() : NextFrame();
}

void TSpriteAnimation::NextFrame() {
  currentFrame += frameInc;
  ShowFrame(currentFrame);
  bool isLast = currentFrame + 1 >= endFrame;
  if (playMode == PlayMode::Once) {
    if (!isLast) return;
    destroyOnNextFrame = autoDestruct;
    // With autoDestruct the clock runs on, so the last picture gets its full time before the
    // object is destroyed. Otherwise the animation stops here and the picture stays.
    playing = autoDestruct;
  } else if (loopMode == LoopMode::PingPong) {
    if (isLast) frameInc = -1;
    // Must follow the line above: in a set of one picture both conditions hold, and the step has
    // to end as 0. Three pictures run 0, 1, 2, 1, 0.
    if (currentFrame <= startFrame) frameInc = endFrame - startFrame > 1 ? 1 : 0;
  } else if (isLast) {
    currentFrame = startFrame - 1;
  }
}

void TSpriteAnimation::ShowFrame(int frame) {
  // In a sheet of 4 columns and 2 rows, picture 5 is in column 1, row 1, so its offset is (0.25,
  // 0.5). TopToBottom turns row 1 into row 0.
  int row = frame / tilingX;
  if (tilingDirection == TilingDirection::TopToBottom) row = tilingY - 1 - row;
  material->SetTextureOffset(kTexture, {static_cast<float>(frame % tilingX) / static_cast<float>(tilingX),
                                        static_cast<float>(row) / static_cast<float>(tilingY)});
}

void TSpriteAnimation::Destroy() {
  playing = false;
  (root ? root.Get() : object)->Destroy();
}
