/*
 * Fills the level guide page with its picture and requests the reward behind a tapped button.
 * Loading in advance and the page itself share one download helper, and a collected reward leads
 * back to the surrounding MissionCenterWidget, if there is one, which then redraws.
 */
#include "game/ui/screens/missions/LevelGuideView.h"

#include "engine/render/materials/Texture.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/GameManager.h"
#include "game/core/InGameTools.h"
#include "game/design/BlueprintStorage.h"
#include "game/net/requests/LevelRequests.h"
#include "game/services/ImageDownloader.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/WidgetBase.h"
#include "game/ui/screens/missions/MissionCenterWidget.h"
#include "game/ui/screens/shared/CoverScreen.h"
#include "schema/design/Guide.h"

#include <string>

static const engine::Declares<LevelGuideView> declaredLevelGuideView("LevelGuideView", [](auto& type) {
  type.Operation("OnClickButton", &LevelGuideView::OnClickButton);
});

static void DownloadLevelGuide(const ImageDownloader::Answer::Pointer& answer) {
  std::string address = BlueprintStorage::Instance().GetUrl(Kivra::Blueprint::UrlType::LevelContent);
  if (!address.empty()) GameManager::Tools->imageDownloader->Download(address, answer, false, true);
}

void LevelGuideView::PreDownloadImage() {
  // Tied to the tools' object, since no page needs to exist yet.
  DownloadLevelGuide(ImageDownloader::Answer::New(GameManager::Tools->object));
}

void LevelGuideView::SetupView() {
  auto* image = object->At<engine::TextureWidget>("Image");
  // A picture already in place is kept and not requested again.
  if (image->texture.Value()) return;
  auto show = [image = engine::Ref(image)](const std::shared_ptr<engine::Texture>& texture) {
    // The answer may come after the image has gone, or without a texture.
    if (image && texture) image->texture = texture;
  };
  DownloadLevelGuide(ImageDownloader::Answer::New(object)->OnLive(show));
}

void LevelGuideView::OnClickButton(engine::SceneObject* button) {
  auto* host = GetComponentInParent<WidgetBase>();
  NetworkHelper::SendLevelGuideRewardCollectAck(GUIUtil::NumberOf(*button))
      ->Releasing(CoverScreen(host ? host->ID : ""))
      ->OnSuccess(object, [this] {
        auto* center = GetComponentInParent<MissionCenterWidget>();
        // A screen that is not expanded, for example because it is closing, is not redrawn.
        if (center && center->IsExpanded()) center->UpdateLevelGuide();
      });
}
