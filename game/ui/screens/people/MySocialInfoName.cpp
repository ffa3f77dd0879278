// The parts of the player's own profile that change their name and their picture.

#include "engine/platform/device/Native.h"
#include "engine/render/materials/Texture.h"
#include "engine/scene/Guarded.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/GameManager.h"
#include "game/core/InGameTools.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/core/events/WorldEventManager.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/chat/NameRules.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/social/SocialData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/scene/WidgetExtensions.h"
#include "game/net/requests/AccountRequests.h"
#include "game/net/requests/Guard.h"
#include "game/services/ImageDownloader.h"
#include "game/services/ImageUploader.h"
#include "game/services/native/PhotoSelector.h"
#include "game/services/native/TNativeCalls.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/dialogs/AskPlayer.h"
#include "game/ui/screens/people/MySocialInfoWidget.h"
#include "game/ui/screens/shared/TypedLine.h"
#include "schema/design/Constant.h"
#include "schema/wire/Avatar.h"

using Kivra::Blueprint::ConstantType;
using Picture = std::shared_ptr<engine::Texture>;

namespace {

// The price applies from the third change on: counts of 0 and 1 are free, a count of 2 is not.
constexpr int kFreeChanges = 2;
// Goes to both the upload and the deletion of the large picture. The two must agree, or the
// deletion would not concern the picture that was uploaded.
constexpr const char* kLarge = "postfix=h";

int PriceOfName() {
  if (Me().NicknameChangeCount < kFreeChanges) return 0;
  return ConstantOf(ConstantType::NicknameChangeCrystal);
}

// A free change has the price 0, so it also passes without any crystals.
bool CanPayForName() { return Me().Money->Crystal() >= PriceOfName(); }

}  // namespace

// ---- The name

void MySocialInfoWidget::OnClickEditName() {
  // Only the player's own name can be edited, and only once the profile data is there.
  if (avatarID != DataManager::Instance().MyAvatarID || !socialData) return;
  _editNameUi.Open();
  OnChangeNickname();
  ShowName();
}

void MySocialInfoWidget::ShowName() const {
  for (auto* label : {socialInfoView->At<engine::Label>("Name"), editNameTooltip->At<engine::Label>("Current")})
    label->text = Me().Nickname.Value();
  auto* price = editNameTooltip->At<engine::Label>("Price");
  price->text = PriceOfName() == 0 ? StringUtil::GetUIString("Free") : ToNumberString(PriceOfName());
  WidgetExtensions::SetFulfilled(price, CanPayForName());
  editNameTooltip->At("Crystal")->SetActive(PriceOfName() != 0);
}

void MySocialInfoWidget::OnChangeNickname() {
  if (!IsExpanded()) return;
  // Shortens the input to one line before its length is shown, so that the count matches the text
  // that is kept.
  KeepToOneLine(*nickname);
  nickname->object->At<engine::Label>("Count")->text = LengthOfText(*nickname);
}

void MySocialInfoWidget::OnClickNameChange() {
  if (!socialData) return;
  // The checks and the request use this cleaned name, not the raw input.
  std::string name = DataHelper::ReadName(nickname->text);
  auto fault = DataHelper::FaultOfName(name, Me().Nickname.Value(), DataHelper::Blanks::None);
  if (!fault.empty()) return WidgetManager::Instance().Alert(AlertMessageType::Prohibition, fault);
  if (!CanPayForName()) return UIManager::Instance().ChangeToBasicState();
  // Disabled before the question appears, so that a second click cannot ask again. Answering no
  // updates the button at once, and after a yes SendName() does so when the request is released.
  _editNameUi._confirmButtonEnabler->enableButton = false;
  AskPlayer::YesOrNo(StringUtil::GetUIString("Question_NameSubmit", name),
                     engine::Guarded(this, [this, name] { SendName(name); }),
                     engine::Guarded(this, [this] { _editNameUi.UpdateConfirmButton(); }));
}

void MySocialInfoWidget::SendName(const std::string& name) {
  // The input can be emptied here because the request captures its own copy of `name`.
  nickname->text = "";
  auto onAnswer = GOAction<Kivra::NicknameResult>::New(object)->OnLive([this](Kivra::NicknameResult result) {
    // On any other result the editor stays open, so the player can try another name.
    if (result != Kivra::NicknameResult::Success) return;
    _editNameUi.Close();
    WidgetManager::Instance().Alert(AlertMessageType::Info, "Alert_NickNameChanged");
  });
  NetworkHelper::Pay([=] {
    return NetworkHelper::SendAvatarNicknameChange(name, onAnswer);
  })->Releasing(NetworkHelper::Guard(engine::Guarded(this, [this] { _editNameUi.UpdateConfirmButton(); })));
}

// ---- The picture

engine::SceneObject* MySocialInfoWidget::GetProfileImageTarget() const {
  return viewTransform->At("BaseInfo/User/Icon/Frame");
}

void MySocialInfoWidget::EnablePictureButtons(bool enable) const {
  viewPictureEnabler->enableButton = removePictureEnabler->enableButton = enable;
}

void MySocialInfoWidget::ShowPicture() {
  // The buttons stay disabled and the blank picture stays visible if no picture arrives, because
  // then there is nothing to view or remove.
  EnablePictureButtons(false);
  auto* icon = socialInfoView->At<engine::TextureWidget>("User/Icon");
  icon->texture = ResourceHelper::GetMiscTexture("BlankProfile");
  auto show = [this, icon](const Picture& picture) {
    if (!picture) return;
    icon->texture = picture;
    EnablePictureButtons(true);
  };
  GameManager::Tools->DownloadProfileThumbnail(avatarID, GOAction<Picture>::New(object)->OnLive(show));
}

void MySocialInfoWidget::OnClickPictureFrame() {
  const DataManager& data = DataManager::Instance();
  if (data.IsInMyTown() && !data.IsInAllianceTown()) pictureTooltip->SetActive(true);
}

void MySocialInfoWidget::OnClickCamera() { TakePhoto(false); }
void MySocialInfoWidget::OnClickAlbum() { TakePhoto(true); }

void MySocialInfoWidget::TakePhoto(bool fromAlbum) {
  pictureTooltip->SetActive(false);
  // The player may take long to choose, and the widget may be gone by then, so the callback is
  // guarded.
  auto upload = engine::Guarded(this, [this](const Picture& photo) { OnLoadPicture(photo); });
  if (fromAlbum) return GameManager::Tools->photoSelector->StartAlbum(upload);
  JobHelper::Push([upload] {
    TNativeCalls::CheckCameraPermission("", "");
    GameManager::Tools->photoSelector->StartCamera(upload);
  });
}

void MySocialInfoWidget::OnLoadPicture(const Picture& photo) {
  if (!photo) {
    // No message on a phone, because there the player has cancelled the camera or the album.
    bool isOnComputer = engine::Native::GetSystem() == engine::Native::System::Computer;
    if (isOnComputer) WidgetManager::Instance().Alert(AlertMessageType::Prohibition, "Profile_NoPhoto");
    return;
  }
  // Both sizes are cut from the photo before anything is sent. The small one is uploaded first,
  // and the large one follows only if that succeeded.
  constexpr int kSmallSide = 128, kLargeSide = 512;
  Picture small = GUIUtil::ResizeAndCrop(*photo, kSmallSide, kSmallSide);
  Picture large = GUIUtil::ResizeAndCrop(*photo, kLargeSide, kLargeSide);
  // Copied into the callbacks, so that updating the caches does not depend on the widget.
  std::int64_t key = DataManager::Instance().MyAvatarID;

  // What touches the widget goes into OnLive(), and what concerns the caches and services goes
  // into OnAlways(). The buttons are enabled only once the large picture is there too.
  auto onLarge = ImageUploader::Answer::New(object)->OnLive([this](bool isThere) { EnablePictureButtons(isThere); });
  onLarge->OnAlways([=](bool isThere) {
    if (isThere) GameManager::Tools->profileHQDownloader->UpdateCache(key, large);
  });
  auto onSmall = ImageUploader::Answer::New(object)->OnLive([this, small](bool isThere) {
    if (isThere) socialInfoView->At<engine::TextureWidget>("User/Icon")->texture = small;
  });
  onSmall->OnAlways([=](bool isThere) {
    if (!isThere) return WidgetManager::Instance().Alert(AlertMessageType::Prohibition, "Alert_TryAgain");
    GameManager::Tools->profileDownloader->UpdateCache(key, small);
    GameManager::Tools->profileHQUploader->Upload(key, *large, onLarge, kLarge);
    // Sent as soon as the small picture is uploaded, without waiting for the large one.
    WorldEventManager::Instance().SendEvent(E_WORLD_EVENT::UI_MY_PROFILE_PICTURE_UPLOADED);
  });
  GameManager::Tools->profileUploader->Upload(key, *small, onSmall);
}

void MySocialInfoWidget::OnClickViewPicture() {
  if (!viewPictureEnabler->enableButton) return;
  pictureTooltip->SetActive(false);
  pictureViewer->SetActive(true);
  auto* image = pictureViewer->At<engine::TextureWidget>("Image");
  // Cleared first, so that the picture from an earlier view is not seen while this one loads.
  image->texture = nullptr;
  auto show = [this, image](const Picture& picture) {
    // Falls back to the small picture of the profile if there is no large one.
    image->texture = picture ? picture : socialInfoView->At<engine::TextureWidget>("User/Icon")->texture.Value();
  };
  GameManager::Tools->DownloadProfileHQ(avatarID, GOAction<Picture>::New(object)->OnLive(show));
}

void MySocialInfoWidget::OnClickClosePicture() { pictureViewer->SetActive(false); }

// The picture stays visible until the service has removed it, because others see it until then.
void MySocialInfoWidget::OnClickRemovePicture() {
  // Tested here as well, so a click that still arrives while a removal is running does not start a
  // second one.
  if (!removePictureEnabler->enableButton) return;
  pictureTooltip->SetActive(false);
  EnablePictureButtons(false);
  std::int64_t key = DataManager::Instance().MyAvatarID;
  // Shared by the steps below. The widget may have been destroyed in the meantime, so it is
  // tested, but the alert appears in either case.
  auto fail = [self = engine::Ref(this)] {
    if (self) self->EnablePictureButtons(true);
    WidgetManager::Instance().Alert(AlertMessageType::Prohibition, "Alert_TryAgain");
  };
  // Created without an owner, unlike the answers of the upload, so the removal is carried through
  // even if the profile is closed.
  auto onSmall = ImageUploader::Answer::New()->OnAlways([=, self = engine::Ref(this)](bool isGone) {
    if (!isGone) return fail();
    GameManager::Tools->profileDownloader->DeleteCache(key);
    if (self) self->ShowPicture();
  });
  auto removeSmall = [=] { GameManager::Tools->profileUploader->Delete(key, onSmall); };
  auto onLarge = ImageUploader::Answer::New()->OnAlways([=](bool isGone) {
    // Dropped even if the deletion failed, so that the check below does not find a copy that is
    // only cached.
    GameManager::Tools->profileHQDownloader->DeleteCache(key);
    if (isGone) return removeSmall();
    // Deleting also fails if there was no large picture, because its upload may have failed. So this checks whether
    // there is one.
    auto look = [=](const Picture& left) { left ? fail() : removeSmall(); };
    // Owned by the tools' object and not by this widget, so the check can finish after the widget
    // is gone.
    GameManager::Tools->DownloadProfileHQ(key, GOAction<Picture>::New(GameManager::Tools->object)->OnLive(look));
  });
  // Starts with the large picture. If it cannot be removed, the small one is left alone and the
  // profile looks as before.
  GameManager::Tools->profileHQUploader->Delete(key, onLarge, kLarge);
}
