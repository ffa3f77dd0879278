#pragma once

#include "game/ui/framework/layouts/AvatarScreen.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace engine {
class Label;
}
class AvatarLookView;
class ElfPetData;
class ElfPetLookView;
class EquipmentData;
class EquipmentSlot;
class SocialData;

// Base of the player's own profile and the profile of others. Looks up the avatar in the data that is known or at the
// servers, then shows it with its clothes and its elf.
//
// WidgetManager::ShowAvatarInfo and UIManager::ShowAvatarInfo choose between the two profiles.
class ProfileWidget : public AvatarScreen {
 public:
  // Looks up the avatar again and shows it.
  void ResetLayOut();
  // Called when data about an avatar has arrived. Shows the data if this screen waits for that avatar.
  void FetchData(std::int64_t fetchedAvatarID);
  void OnClickClose();

  void Start() override;
  void OnSetupView() override;
  void OnEndExpand() override;
  void OnBeginShrink() override;

  engine::Ref<engine::SceneObject> socialInfoView, ZhuangBeiRoot, elfPetNone;
  engine::Ref<engine::Label> level, Prosperity;
  engine::Ref<ElfPetLookView> petLookView;
  std::shared_ptr<SocialData> socialData;  // nullptr while the answer is awaited, and if the avatar is unknown

 protected:
  // ShowData() shows `socialData`. ShowNothing() is called if that is nullptr, and hides the parts that need it.
  virtual void ShowData() = 0;
  virtual void ShowNothing() = 0;
  // Returns the elf that follows the avatar, or nullptr.
  virtual std::shared_ptr<ElfPetData> FindElf() const = 0;
  virtual void OnClosed() {}

  using Worn = std::vector<std::shared_ptr<EquipmentData>>;
  std::vector<EquipmentSlot*> ShowWorn(const Worn& worn) const;
  // Returns the clothes of an outfit as equipment without IDs.
  static Worn ClothesOf(const std::shared_ptr<Kivra::AvatarOutfit>& outfit);
  bool IsOfResident() const;

 private:
  void ShowFound(std::shared_ptr<SocialData> data);
  void Ask();
  void ShowAlive();

  engine::Ref<AvatarLookView> avatarLookView_;
  std::shared_ptr<SocialData> expired_;  // the outdated data that was known before the servers were asked
};
