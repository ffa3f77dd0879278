/*
 * Both ways of loading record what was asked for, raise the request number and then change the
 * texture and the waiting mark together. A download's callback keeps the number it was started
 * with, so an answer that a later call has overtaken changes nothing. Without a texture widget,
 * neither way does anything.
 */
#include "game/ui/framework/components/content/URLTexture.h"

#include "engine/render/materials/Texture.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/GameManager.h"
#include "game/core/InGameTools.h"
#include "game/services/ImageDownloader.h"

#include <utility>

static const engine::Declares<URLTexture> declaredURLTexture("URLTexture", [](auto& type) {
  type.Field("waitShow", &URLTexture::waitShow);
  type.Field("source", &URLTexture::source);
});

bool URLTexture::FindSource() {
  if (!source) source = GetComponent<engine::TextureWidget>();
  return static_cast<bool>(source);
}

void URLTexture::Show(std::shared_ptr<engine::Texture> texture, bool isWaiting) {
  source->texture = std::move(texture);
  if (waitShow) waitShow->SetActive(isWaiting);
}

void URLTexture::Load(std::string_view address, std::string_view id, bool isCache, bool isOverride) {
  if (!FindSource() || (address == url && !isOverride)) return;
  url = address;
  sid = id;
  Show(nullptr, true);
  auto answered = [this, number = ++request](std::shared_ptr<engine::Texture> texture) {
    if (number != request || !source) return;
    if (!texture) url.clear();  // otherwise this address could not be requested again
    // After a failed download the widget stays empty and the waiting mark stays on.
    Show(texture, !texture);
  };
  auto answer = ImageDownloader::Answer::New(object)->OnLive(answered);
  GameManager::Tools->imageDownloader->Download(url, answer, false, isCache);
}

void URLTexture::Load(std::shared_ptr<engine::Texture> texture) {
  if (!FindSource() || !texture) return;
  // The new number makes a download still under way outdated, so it cannot replace this texture.
  request++;
  url.clear();
  sid.clear();
  Show(std::move(texture), false);
}
