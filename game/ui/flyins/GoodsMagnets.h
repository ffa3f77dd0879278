#pragma once

#include "game/ui/flyins/Magnet.h"
#include "schema/design/Forward.h"

namespace engine {
class AudioClip;
}

// Goods that fly into one of the player's storages, with their number. Rare or special goods sparkle before they fly.
class GoodsMagnet : public Magnet {
 public:
  std::int64_t value = 0;     // number of pieces
  bool rewardEffect = false;  // makes clothes, furniture and decorations sparkle

 protected:
  // Hides the whole effect, because its number and its glow may be switched on already.
  void HideForDelay() override;
  void WriteCount();
  void SetSparklingTexture(std::shared_ptr<engine::Texture> texture);
  // Shows the icon with the glow of a reward or the normal one. Returns how the effect pauses.
  Hold AppearAs(bool isReward, decltype(Hold::when) when);
};

// Crops and other goods for the silo and the barn.
class MagnetItem final : public GoodsMagnet {
 public:
  // On the guild's land, the label shows what the crop with this id yields for the guild.
  void SetItemTexture(std::shared_ptr<engine::Texture> texture, Kivra::Blueprint::StuffType type,
                      Kivra::Blueprint::StuffRare rare, std::int32_t cropID);
  // Plays the sound of a star seed or star. Most goods have none.
  void PlaySound(std::int32_t stuffID) const;

  Kivra::Blueprint::StuffType stuffType{};
  Kivra::Blueprint::StuffRare stuffRare{};
  std::shared_ptr<engine::AudioClip> starSeedClip, goldCropClip, silverCropClip, copperCropClip;

 private:
  void Prepare() override;
  void AimAt(MainHUDWidget& hud) override;
  Hold Appear() override;
  void HideForDelay() override;
  bool Aim() override;
};

// Goods that a master has gathered. They fly into the masters' bag.
class MasterMagnetItem final : public GoodsMagnet {
 public:
  void SetItemTexture(std::shared_ptr<engine::Texture> texture, Kivra::Blueprint::StuffType type,
                      Kivra::Blueprint::StuffRare rare);

  Kivra::Blueprint::StuffType stuffType{};
  Kivra::Blueprint::StuffRare stuffRare{};

 private:
  void Prepare() override;
  void AimAt(MainHUDWidget& hud) override;
  Hold Appear() override;
  void HideForDelay() override;
};

class MagnetEquipment final : public GoodsMagnet {
 public:
  void SetEquipmentTexture(std::shared_ptr<engine::Texture> texture, int /*grade*/) {
    SetSparklingTexture(std::move(texture));
  }

  void GoToStorage();

  engine::Ref<engine::SceneObject> TarEquip;  // the destination; nullptr: the bag for clothes

 private:
  void Prepare() override;
  void AimAt(MainHUDWidget& hud) override;
  Hold Appear() override;
};

// Decorations and specialties.
class MagnetFieldDeco final : public GoodsMagnet {
 public:
  void SetFieldDecoTexture(std::shared_ptr<engine::Texture> texture) { SetSparklingTexture(std::move(texture)); }

  bool piece = false;  // only a part of a decoration, which goes to the storage

 private:
  void Prepare() override;
  void AimAt(MainHUDWidget& hud) override;
  Hold Appear() override;
};

// Furniture flies to the house if the player is outdoors in their own town, to the HUD's button for furnishing if they
// are in their house, and elsewhere to the storage.
class MagnetFurniture final : public GoodsMagnet {
 public:
  static bool IsInMyHouse();

  void SetFurnitureTexture(std::shared_ptr<engine::Texture> texture) { SetSparklingTexture(std::move(texture)); }

 private:
  void Prepare() override;
  void AimAt(MainHUDWidget& hud) override;
  Hold Appear() override;
  bool TakeOff() override;

  bool isInMyHouse = false, isMyTownOutdoor = false;
};

class MagnetTicket final : public GoodsMagnet {
 public:
  void SetItemTexture(std::shared_ptr<engine::Texture> texture, Kivra::Blueprint::TicketType type);

  Kivra::Blueprint::TicketType ticketType{};

 private:
  void Prepare() override;
  void AimAt(MainHUDWidget& hud) override;
  Hold Appear() override;
  bool TakeOff() override;

  bool isSpecial_ = false;  // a ticket of type Dweller outdoors, which is shown but does not fly
};
