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

// What the player tells others about themselves: their name, a greeting and a picture, their clothes and who follows
// them. And how much of what the day brings is left.
class MySocialInfoWidget final : public ProfileWidget {
 public:
  static constexpr std::string_view kID = "MySocialInfoWidget";

  // The frame of the picture.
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
  // The guild has a screen of its own.
  void OnClickGuildInfo() {}
  void UpdateGuildInfo() {}

  // When it has changed. Whoever leaves without closing the screen does it before that.
  void SubmitGreeting();

  void OnSetupView() override;
  void OnUpdateState() override;
  void OnEndShrink() override;

  // The menu of the picture, the panel for the name, and the picture at its full size.
  engine::Ref<engine::SceneObject> pictureTooltip, editNameTooltip, pictureViewer;
  engine::Ref<TButtonEnabler> removePictureEnabler, viewPictureEnabler;
  engine::Ref<engine::InputField> userGreeting, nickname;
  ::EditNameUi _editNameUi;
  std::optional<std::string> lastGreeting;  // as it was typed since the opening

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
