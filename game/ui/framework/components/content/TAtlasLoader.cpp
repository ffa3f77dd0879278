/*
 * Fetches the atlas called `atlasName` from the GUITex archives and hands it to the sprite on the
 * same object, once in Awake and again whenever Load is called.
 */
#include "game/ui/framework/components/content/TAtlasLoader.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Sprite.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/foundation/Debug.h"

static const engine::Declares<TAtlasLoader> declaredTAtlasLoader("TAtlasLoader", [](auto& type) {
  type.Field("atlasName", &TAtlasLoader::atlasName);
});

void TAtlasLoader::Load() {
  // Without a name, the sprite keeps the atlas it has.
  if (atlasName.empty()) return;
  auto* sprite = GetComponent<engine::Sprite>();
  if (!sprite) return DCon::LogWarning("{} has a TAtlasLoader and no sprite component.", object->Name());
  sprite->atlas = ResourceHelper::Load<engine::Atlas>(E_BUNDLE_TYPE::GUITex, 1, "Atlases/" + atlasName);
}
