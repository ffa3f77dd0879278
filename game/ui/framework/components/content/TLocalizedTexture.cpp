/*
 * Builds a resource name from folder, language and file name, loads that texture and puts it into
 * the texture widget on the same object. Awake has to find the widget before OnEnable, which loads
 * only if the widget has no texture yet. To show another picture later, change the fields and call
 * ApplyTexture.
 */
#include "game/ui/framework/components/content/TLocalizedTexture.h"

#include "engine/render/materials/Texture.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/foundation/Debug.h"
#include "game/text/Locale.h"

ENUM_NAMES(TLocalizedTexture::TextureSource, Internal, GUITex, GUITexItem, GUITexFullScreen)

static const engine::Declares<TLocalizedTexture> declaredTLocalizedTexture("TLocalizedTexture", [](auto& type) {
  type.Field("source", &TLocalizedTexture::source);
  type.Field("bundleNumber", &TLocalizedTexture::bundleNumber);
  type.Field("path", &TLocalizedTexture::path);
  type.Field("textureName", &TLocalizedTexture::textureName);
  type.Field("useLocale", &TLocalizedTexture::useLocale);
});

// Indexed by TextureSource. The first entry is not used, because the application's own resources are in no archive.
constexpr E_BUNDLE_TYPE kArchives[] = {E_BUNDLE_TYPE::Max, E_BUNDLE_TYPE::GUITex, E_BUNDLE_TYPE::GUITexItem,
                                       E_BUNDLE_TYPE::GUITexFullscreen};

void TLocalizedTexture::Awake() { uiTexture = GetComponent<engine::TextureWidget>(); }

void TLocalizedTexture::OnEnable() {
  if (uiTexture && !uiTexture->texture) ApplyTexture();
}

void TLocalizedTexture::ApplyTexture() {
  if (textureName.empty()) return;
  // Cuts off the extension, so "icon.png" becomes "icon". Without a dot, rfind returns npos, the
  // largest value, and the minimum is then the full length.
  textureName.resize(std::min(textureName.rfind('.'), textureName.size()));
  std::string name = path.empty() ? "" : path + "/";
  if (useLocale) name += Locale::Current().Lang() + "/";
  // With the folder "UI", the language "en" and the picture "icon", the name is "UI/en/icon".
  name += textureName;

  auto texture = source == TextureSource::Internal
                     ? engine::Resources::Load<engine::Texture>(name)
                     : ResourceHelper::Load<engine::Texture>(kArchives[static_cast<int>(source)], bundleNumber, name);
  // After a failed load, the widget keeps the texture it had.
  if (!texture) return DCon::LogWarning("Cannot load texture: {}", path);
  if (uiTexture) uiTexture->texture = texture;
}
