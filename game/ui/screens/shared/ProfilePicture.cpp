/*
 * Resets an icon to the blank face, drops its earlier download and starts a new one whose callback
 * sets the texture.
 */
#include "game/ui/screens/shared/ProfilePicture.h"

#include "engine/scene/SceneObject.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/GameManager.h"
#include "game/core/InGameTools.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/services/ImageDownloader.h"

void ShowProfilePicture(engine::TextureWidget* icon, std::int64_t avatarID) {
  using Picture = std::shared_ptr<engine::Texture>;
  icon->texture = ResourceHelper::GetMiscTexture("BlankProfile");
  if (!GameManager::Tools || !GameManager::Tools->profileDownloader) return;
  // Comes before the test for 0, so that a row reused for nobody also drops its old request.
  GameManager::Tools->profileDownloader->Cancel(icon->object);
  if (avatarID == 0) return;
  auto show = [icon = engine::Ref(icon)](Picture picture) {
    // The icon may be gone by the time the picture comes, so the reference is tested; without a
    // picture the blank face stays.
    if (picture && icon) icon->texture = std::move(picture);
  };
  GameManager::Tools->DownloadProfileThumbnail(avatarID, GOAction<Picture>::New(icon->object)->OnLive(show));
}
