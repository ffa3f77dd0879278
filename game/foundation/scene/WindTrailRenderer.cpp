/*
 * Start() looks up the Animation and plays a clip; without an Animation nothing happens. The
 * clip's name is taken from Type(), so a class that is renamed here asks for another clip.
 */
#include "game/foundation/scene/WindTrailRenderer.h"

#include "engine/animation/Animation.h"
#include "engine/scene/Declare.h"

static const engine::Declares<WindTrailRendererA01> a01("WindTrailRendererA01", [](auto& type) {
  type.Field("gameObject1", &WindTrailRendererA01::gameObject1);
});
static const engine::Declares<WindTrailRendererB01> b01("WindTrailRendererB01");
static const engine::Declares<WindTrailRendererC01> c01("WindTrailRendererC01");

void WindTrailRenderer::Start() {
  anim = GetComponent<engine::Animation>();
  AniPlaymm();
}

void WindTrailRenderer::AniPlaymm() {
  if (anim) anim->Play(Type().Name());
}
