#pragma once

#include "game/ui/screens/people/EditNameUi.h"
#include "game/ui/screens/people/ProfileWidget.h"

#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace engine {
class InputField;
class Texture;
}  // namespace engine
class TButtonEnabler;

// The player's own profile. Here they change their name, greeting, picture and clothes, and the elf that follows them.
// Also shows how much of each daily allowance is left.
class MySocialInfoWidget final : public ProfileWidget {
 public:
  static constexpr std::string_view kID = "MySocialInfoWidget";

  // Returns the frame of the player's picture.
  engine::SceneObject* GetProfileImageTarget() const;
  ::EditNameUi& EditNameUi() { return _editNameUi; }

  void OnClickPictureFrame();
  void OnClickCamera();
  void OnClickAlbum();
  void OnClickViewPicture();
  void OnClickClosePicture();
  void OnClickRemovePicture();
  void OnClickEditName();
  void OnClickNameChange();
  void OnClickBackground();
  void OnClickClanIcon();
  void OnClickSelectElfPet();
  void OnChangeGreeting();
  void OnChangeNickname();
  // Nothing to do here: the guild has a screen of its own.
  void OnClickGuildInfo() {}
  void UpdateGuildInfo() {}

  // Sends the greeting if it has changed. Called when the screen closes; call it before leaving the town without
  // closing the screen.
  void SubmitGreeting();

  void OnSetupView() override;
  void OnUpdateState() override;
  void OnEndShrink() override;

  // The menu of the picture, the panel for the name, and the picture at full size.
  engine::Ref<engine::SceneObject> pictureTooltip, editNameTooltip, pictureViewer;
  engine::Ref<TButtonEnabler> removePictureEnabler, viewPictureEnabler;
  engine::Ref<engine::InputField> userGreeting, nickname;
  ::EditNameUi _editNameUi;
  std::optional<std::string> lastGreeting;  // text typed since the screen was opened

 private:
  void ShowData() override;
  void ShowNothing() override;
  std::shared_ptr<ElfPetData> FindElf() const override;
  void OnClosed() override;

  void ShowBaseInfo();
  void ShowGuild() const;
  void ShowCounters() const;
  void ShowPet() const;
  void ShowPicture();
  void ShowEquipment();
  void ShowName() const;
  void CountGreeting() const;
  void SendName(const std::string& name);
  void TakePhoto(bool fromAlbum);
  void OnLoadPicture(const std::shared_ptr<engine::Texture>& photo);
  void EnablePictureButtons(bool enable) const;

  bool isOutdated_ = false;  // the clothes have changed in this frame
};
