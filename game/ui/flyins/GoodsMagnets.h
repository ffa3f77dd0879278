#pragma once

#include "game/ui/flyins/Magnet.h"
#include "schema/design/Forward.h"

namespace engine {
class AudioClip;
}

// Goods on their way into one of the player's storages, with their number. What is rare or special sparkles in its
// place first, and the button that it flies to comes up to meet it.
class GoodsMagnet : public Magnet {
 public:
  std::int64_t value = 0;     // how many
  bool rewardEffect = false;  // sparkles, for the kinds that leave that to the spawner

 protected:
  void HideForDelay() override { ShowChild("Icon", false); }
  void WriteCount();
  void SetSparklingTexture(std::shared_ptr<engine::Texture> texture);
  // Shows the icon with one of its two glows, and tells how a reward pauses.
  Hold AppearAs(bool isReward, decltype(Hold::when) when);
};

// Crops and stuff.
class MagnetItem final : public GoodsMagnet {
 public:
  // On the guild's land the label tells what the crop of that id yields for the guild.
  void SetItemTexture(std::shared_ptr<engine::Texture> texture, Kivra::Blueprint::StuffType type,
                      Kivra::Blueprint::StuffRare rare, std::int32_t cropID);
  // The most precious crops have a sound of their own.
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

// What a master has gathered, on its way into the masters' bag.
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

  engine::Ref<engine::SceneObject> TarEquip;  // a slot in place of the cloth bag's

 private:
  void Prepare() override;
  void AimAt(MainHUDWidget& hud) override;
  Hold Appear() override;
};

// Decorations and specialties.
class MagnetFieldDeco final : public GoodsMagnet {
 public:
  void SetFieldDecoTexture(std::shared_ptr<engine::Texture> texture) { SetSparklingTexture(std::move(texture)); }

  bool piece = false;  // only a part of one, which goes to the storage

 private:
  void Prepare() override;
  void AimAt(MainHUDWidget& hud) override;
  Hold Appear() override;
};

// At home it goes to the house, or inside that to the button for furnishing.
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
  void HideForDelay() override;
  bool TakeOff() override;

  bool isSpecial_ = false;  // a dweller's, out of doors: it is only shown
};
