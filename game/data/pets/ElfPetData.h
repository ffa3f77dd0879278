#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/Stamp.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

// Whom an elf follows. Master is one of the player's workers.
enum class ElfPetFollowTarget { None, Player, Master };

// An elf of the player or of a visitor. It follows its player or one of the workers, and helps them with its skills.
class ElfPetData {
 public:
  explicit ElfPetData(std::shared_ptr<Kivra::Elf> data);
  ElfPetData(std::shared_ptr<Kivra::Elf> data, std::int64_t otherPlayerID);

  // These return the present values of the server's record.
  std::int64_t ElfID() const;
  const std::string& Name() const;
  std::int32_t Level() const;
  std::int32_t Exp() const;
  const std::vector<std::int32_t>& Skills() const;
  engine::DateTime NextSeekAt() const;
  engine::DateTime NextFeedPutAt() const;
  std::int32_t Rarity() const;
  const std::string& Illustration() const;
  const std::string& NFTID() const;
  std::int64_t MasterId() const;
  const std::vector<std::shared_ptr<Kivra::SkillEffect>>& SkillEffectList() const;
  std::int32_t BundleNumber() const;
  const std::string& Head() const;
  const std::string& ResourceName() const;
  Kivra::MasterElementType Element() const;
  ElfPetFollowTarget followTarget() const;
  const std::shared_ptr<Kivra::Elf>& GetKivraData() const { return elf; }

  // Returns the experience that is needed to complete the level.
  static std::int32_t UpdateMaxExp(std::int32_t level);
  void SetLevel(std::int32_t level, std::int32_t exp);
  void SetFeedPut(std::int32_t exp, engine::DateTime willFeedPutAt);
  void SetCollectAt(engine::DateTime willItemCollectAt);
  void SetFollow(bool followLead, std::int64_t masterId);
  void SetSkillEffects(std::vector<std::shared_ptr<Kivra::SkillEffect>> skillEffectList);

  bool IsCollectPossible() const;
  bool CanFeed() const;
  bool CanGrow() const { return !FromOtherPlayer; }  // a visitor's elf is fed in the visitor's own town
  // Whether the elf follows this target: the player, or the worker `masterId`. Without parameters, whether it follows
  // anybody.
  bool IsFollowTarget(ElfPetFollowTarget target, std::int64_t masterId) const;
  bool IsFollowTarget() const { return followTarget() != ElfPetFollowTarget::None; }
  // Whether the elf is visible in the town.
  bool IsInScene() const;

  std::shared_ptr<Kivra::Elf> elf;
  std::int32_t MaxExp = 0;
  engine::Stamp ChangedAt;
  bool FromOtherPlayer = false;
  std::int64_t FromOtherPlayerID = 0;
};
