/*
 * Shows the pictures of a group one at a time. UpdateView collects and sorts them, and SetLayout
 * requests the one at currentIndex; the arrows change that index and call SetLayout again. Answers
 * may come late, so each is compared with the current picture before it is shown.
 * PreDownloadImages requests the pictures through the same downloader, but with an answer that
 * shows nothing.
 */
#include "game/ui/screens/help/InfoImageWidget.h"

#include "engine/render/materials/Texture.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/GameManager.h"
#include "game/core/InGameTools.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/services/ImageDownloader.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/views/TWaitPanel.h"
#include "schema/design/Guide.h"
#include "schema/text/Interface.h"

#include <algorithm>

static const engine::Declares<InfoImageWidget, WidgetBaseEx> declaredInfoImageWidget("InfoImageWidget", [](auto& type) {
  type.Field("leftButton", &InfoImageWidget::leftButton);
  type.Field("rightButton", &InfoImageWidget::rightButton);
  type.Operation("OnClickLeft", &InfoImageWidget::OnClickLeft);
  type.Operation("OnClickRight", &InfoImageWidget::OnClickRight);
  type.Operation("OnClickClose", &InfoImageWidget::OnClickClose);
  type.Operation("OnNavigateBack", &InfoImageWidget::OnClickClose);
});

void InfoImageWidget::Awake() { uiTexture = object->At("Child/Panel/Image")->GetComponent<engine::TextureWidget>(); }

void InfoImageWidget::Start() { SetupViewTransform(object->Find("Child")); }

void InfoImageWidget::UpdateView(int groupID) {
  images.clear();
  for (auto& [id, image] : Designs().GameInfoImage->Records()) {
    if (image->GroupID() == groupID) images.push_back(image);
  }
  // Pictures with the same Slot keep the order of their records.
  std::ranges::stable_sort(images, {}, [](auto& image) { return image->Slot(); });
  currentIndex = 0;
  // SetLayout reads images[currentIndex] without a check, so an empty group must close the screen
  // instead.
  images.empty() ? OnClickClose() : SetLayout();
}

void InfoImageWidget::SetLayout() {
  // With three pictures, the left button is off at index 0 and the right one at index 2, where 2 +
  // 1 < 3 fails.
  leftButton->enableButton = currentIndex > 0;
  rightButton->enableButton = currentIndex + 1 < static_cast<int>(images.size());
  object->At<TWaitPanel>("Child/WaitPanel")->Play();
  auto image = images[static_cast<std::size_t>(currentIndex)];
  auto show = [this, image](const std::shared_ptr<engine::Texture>& texture) {
    // The player may have gone on to another picture.
    if (images.empty() || images[static_cast<std::size_t>(currentIndex)] != image) return;
    // Without a texture the former picture stays, but the wait panel still stops. An answer for a
    // picture already left returns earlier and lets the panel run on for the current one.
    if (texture) uiTexture->texture = texture;
    object->At<TWaitPanel>("Child/WaitPanel")->Stop();
  };
  auto answer = ImageDownloader::Answer::New(object)->OnLive(show);
  GameManager::Tools->imageDownloader->Download(BlueprintExtensions::L10N(image)->ImageUrl(), answer, false, true);
}

void InfoImageWidget::OnClickLeft() {
  // Together with the check in OnClickRight, this keeps currentIndex within the list, whatever
  // state the buttons are in.
  if (currentIndex <= 0) return;
  currentIndex--;
  SetLayout();
}

void InfoImageWidget::OnClickRight() {
  if (currentIndex + 1 >= static_cast<int>(images.size())) return;
  currentIndex++;
  SetLayout();
}

void InfoImageWidget::OnClickClose() { UIManager::Instance().ChangeToBasicState(); }

void InfoImageWidget::PreDownloadImages() {
  // A waiting download is dropped when the object that its answer belongs to is destroyed, so the answer is given an
  // object that stays.
  auto nobody = ImageDownloader::Answer::New(GameManager::Tools->object);
  for (auto& [id, image] : Designs().L10N.GameInfoImage->Records()) {
    if (image->ImageUrl().empty()) continue;
    GameManager::Tools->imageDownloader->Download(image->ImageUrl(), nobody, false, true);
  }
}
