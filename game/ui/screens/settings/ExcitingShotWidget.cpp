/*
 * Fills a card about a special moment and turns the framed part of the screen into a picture to
 * share. Open() passes the type and size to the widget, and OnUpdateView() uses them to choose the
 * card and background and to fill in the texts. OnStartCaptureAndShare() works out the pixels of
 * the frame and hands them to the camera, whose answer stores the path and leads to Share(). Once
 * saveFilePath is set, later clicks share the same file.
 */
#include "game/ui/screens/settings/ExcitingShotWidget.h"

#include "engine/platform/device/Screen.h"
#include "engine/render/materials/Texture.h"
#include "engine/scene/Declare.h"
#include "engine/scene/Resources.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/GameManager.h"
#include "game/core/InGameTools.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/AccountInfo.h"
#include "game/data/DataHelper.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintStorage.h"
#include "game/services/native/ScreenCapture.h"
#include "game/services/native/TNativeCalls.h"
#include "game/text/Locale.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/shared/ProfilePicture.h"
#include "schema/design/Building.h"

#include <fmt/format.h>

static const engine::Declares<ExcitingShotWidget, PopupBaseType1> declaredExcitingShotWidget(
    "ExcitingShotWidget", [](auto& type) {
      type.Operation("OnStartCaptureAndShare", &ExcitingShotWidget::OnStartCaptureAndShare);
      type.Operation("OnClickClose", &ExcitingShotWidget::OnClickClose);
      type.Operation("OnNavigateBack", &ExcitingShotWidget::OnClickClose);
    });

// Indexed by ExcitingShotType.
static constexpr struct {
  // `card` names a child of the view, `background` a texture. The granary and the barn share a
  // card and differ only in the background. A new type needs its row at the position of its value,
  // as BarnUpgrade, with value 3, has the fourth.
  const char *card, *background;
} kMoments[] = {{"PondFishing", "PondFishingShot"},
                {"HouseUpgrade", "Master_RoomExhibition"},
                {"StuffUpgrade", "GranaryUpgrade"},
                {"StuffUpgrade", "BarnUpgrade"}};

void ExcitingShotWidget::Open(ExcitingShotType type, std::int32_t upgradeSize) {
  UIManager::Instance().ChangeToGUIView<ExcitingShotWidget>([=](auto& shot) {
    shot.excitingType = type;
    shot.upgradeSize = upgradeSize;
  });
}

void ExcitingShotWidget::Start() { SetupViewTransform(object->At("Child")); }

void ExcitingShotWidget::OnUpdateView() {
  myAvatarData = DataManager::Instance().MyAvatar;
  UpdateBG();
  // With the type None, UpdateBG() chooses no card, so targetView is empty unless an earlier
  // update set it.
  if (!targetView) return;
  targetView->SetActive(true);
  targetView->At<engine::Label>("ID")->text =
      fmt::format("ID : {0}", DataHelper::ChangeLongToBase32(GameManager::Account->UserID()));
  targetView->At<engine::Label>("Name")->text = myAvatarData->Nickname.Value();
  ShowMoment();
  ShowProfilePicture(targetView->At<engine::TextureWidget>("Icon"), myAvatarData->ID);
  auto logo = engine::Resources::Load<engine::Texture>(fmt::format("Textures/{0}/SubTitle", Locale::Current().Lang()));
  // A language without a logo of its own gets the English one.
  if (!logo) logo = engine::Resources::Load<engine::Texture>("Textures/en/SubTitle");
  targetView->At<engine::TextureWidget>("Logo")->texture = logo;
}

void ExcitingShotWidget::UpdateBG() {
  // None is -1, which would lie outside kMoments once cast to an index.
  if (excitingType == ExcitingShotType::None) return;
  const auto& moment = kMoments[static_cast<std::size_t>(excitingType)];
  targetView = viewTransform->At(moment.card);
  viewTransform->At<engine::TextureWidget>("BG")->texture = ResourceHelper::GetExcitingShotTexture(moment.background);
}

void ExcitingShotWidget::ShowMoment() {
  if (excitingType == ExcitingShotType::PondFishing) {
    targetView->At<engine::Label>("Lv/Value")->text = StringUtil::GetUIString("PondFishing_Rank", "1");
  } else if (excitingType == ExcitingShotType::HouseUpgrade) {
    constexpr std::string_view kPrefix = "Room_Interior_";
    auto house = Designs().House->Item(myAvatarData->HouseInteriorRef);
    // Without a design for the player's interior, the label keeps its present text.
    if (!house) return;
    std::string name = house->InteriorName();
    // Only the prefix is cut out, so "Room_Interior_Oak" becomes "Oak". A name without it is shown
    // whole.
    if (auto place = name.find(kPrefix); place != std::string::npos) name.erase(place, kPrefix.size());
    targetView->At<engine::Label>("Size/Label")->text = name;
  } else {
    targetView->At<engine::Label>("Size/Label")->text =
        fmt::format("{0}:{1}", StringUtil::GetUIString("Storage_Size"), upgradeSize);
  }
}

// Takes a picture of what is within the frame, without the town around it, and shares it.
void ExcitingShotWidget::OnStartCaptureAndShare() {
  if (!IsExpanded()) return;
  if (!saveFilePath.empty()) return Share();  // a second picture would also show the message about the first
  const WidgetManager& widgets = WidgetManager::Instance();
  auto* frame = viewTransform->At<engine::Widget>("BG");
  int screenWidth = engine::Screen::Width(), screenHeight = engine::Screen::Height();
  // Converts the frame from interface units to pixels. On a screen 1920 pixels wide with an
  // interface width of 1280, a frame of 640 gives 1920 * 640 / 1280 = 960. Dividing first in whole
  // numbers would cut 1920 / 1280 to 1 and give 640.
  int width = screenWidth * static_cast<int>(frame->Width()) / widgets.GetWidth();
  int height = screenHeight * static_cast<int>(frame->Height()) / widgets.GetHeight();
  int up = static_cast<int>(frame->object->LocalPosition().y) * screenHeight / widgets.GetHeight();
  // The frame is centred across the screen, and only its vertical offset is added. With a width of
  // 960 on 1920 pixels, the left edge is 960 - 480 = 480.
  engine::Rect pixels{static_cast<float>(screenWidth / 2 - width / 2),
                      static_cast<float>(screenHeight / 2 - height / 2 + up), static_cast<float>(width),
                      static_cast<float>(height)};
  auto keep = [this](const std::string& path, const std::shared_ptr<engine::Texture>&) {
    // An empty path means that the capture failed. saveFilePath stays empty, so the next click
    // tries a new capture.
    if (path.empty()) return WidgetManager::Instance().Alert(AlertMessageType::Prohibition, "Alert_TryAgain");
    saveFilePath = path;
    ScreenCapture::RefreshGallery(path);
    Share();
  };
  ScreenCapture* camera = GameManager::Tools ? GameManager::Tools->screenCapture.Get() : nullptr;
  // Without a camera, or if the capture is refused, the popup gives way to the basic state.
  if (!camera || !camera->CaptureScreen(pixels, ScreenCapture::Handler::New(object)->OnLive(keep))) {
    UIManager::Instance().ChangeToBasicState();
  }
}

// Needs a path in saveFilePath. Both callers see to that: one tests it, the other sets it just
// before.
void ExcitingShotWidget::Share() {
  WidgetManager::Instance().AlertWithString(AlertMessageType::Info, ScreenCapture::TellPlace(saveFilePath));
  TNativeCalls::SharePhoto(saveFilePath, "");
}
