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

// What the player's own profile and that of others have in common. Somebody is looked up, in what is known already or
// at the servers, and then they stand there, with what they wear beside them and their elf.
//
// WidgetManager::ShowAvatarInfo and UIManager::ShowAvatarInfo open the right one.
class ProfileWidget : public AvatarScreen {
 public:
  // Looks the avatar up anew.
  void ResetLayOut();
  // Something has been learnt of an avatar. It is shown when it is the one that is waited for.
  void FetchData(std::int64_t fetchedAvatarID);
  void OnClickClose();

  void Start() override;
  void OnSetupView() override;
  void OnEndExpand() override;
  void OnBeginShrink() override;

  engine::Ref<engine::SceneObject> socialInfoView, ZhuangBeiRoot, elfPetNone;
  engine::Ref<engine::Label> level, Prosperity;
  engine::Ref<ElfPetLookView> petLookView;
  std::shared_ptr<SocialData> socialData;  // none while it is waited for, and of somebody unknown

 protected:
  // Draws socialData; and what is left without it.
  virtual void ShowData() = 0;
  virtual void ShowNothing() = 0;
  // Who follows them, if anybody.
  virtual std::shared_ptr<ElfPetData> FindElf() const = 0;
  virtual void OnClosed() {}

  using Worn = std::vector<std::shared_ptr<EquipmentData>>;
  std::vector<EquipmentSlot*> ShowWorn(const Worn& worn) const;
  // The clothes by their looks alone: none of them can be taken off.
  static Worn ClothesOf(const std::shared_ptr<Kivra::AvatarOutfit>& outfit);
  bool IsOfResident() const;

 private:
  void ShowFound(std::shared_ptr<SocialData> data);
  void Ask();
  void ShowAlive();

  engine::Ref<AvatarLookView> avatarLookView_;
  std::shared_ptr<SocialData> expired_;  // what was known before the servers were asked
};
