/*
 * Wraps the server's record of one elf, so nearly every getter reads the record at the moment of
 * the call and the setters write back into it. MaxExp is the value kept beside the record: it is
 * worked out from the design table at construction and again when SetLevel sees another level.
 * Time checks compare the record's dates with the server's clock. Whom the elf follows is not
 * stored as such but derived from two of the record's fields.
 */
#include "game/data/pets/ElfPetData.h"

#include "game/design/BlueprintStorage.h"
#include "game/foundation/SaturatedSum.h"
#include "game/foundation/ServerTime.h"
#include "schema/design/Elf.h"
#include "schema/wire/Elf.h"
#include "schema/wire/Master.h"

// The record is declared before MaxExp in the class and so is initialised first. MaxExp can
// therefore read the level from it although `data` has already been moved away.
ElfPetData::ElfPetData(std::shared_ptr<Kivra::Elf> data) : elf(std::move(data)), MaxExp(UpdateMaxExp(elf->Level())) {}

ElfPetData::ElfPetData(std::shared_ptr<Kivra::Elf> data, std::int64_t otherPlayerID) : ElfPetData(std::move(data)) {
  FromOtherPlayer = true;
  FromOtherPlayerID = otherPlayerID;
}

std::int64_t ElfPetData::ElfID() const { return elf->Id(); }
const std::string& ElfPetData::Name() const { return elf->Name(); }
std::int32_t ElfPetData::Level() const { return elf->Level(); }
std::int32_t ElfPetData::Exp() const { return elf->Exp(); }
const std::vector<std::int32_t>& ElfPetData::Skills() const { return elf->Skills(); }
engine::DateTime ElfPetData::NextSeekAt() const { return elf->NextSeekAt(); }
engine::DateTime ElfPetData::NextFeedPutAt() const { return elf->NextFeedPutAt(); }
std::int32_t ElfPetData::Rarity() const { return elf->Rarity(); }
const std::string& ElfPetData::Illustration() const { return elf->Illustration(); }
const std::string& ElfPetData::NFTID() const { return elf->NftId(); }
std::int64_t ElfPetData::MasterId() const { return elf->MasterId(); }
const std::vector<std::shared_ptr<Kivra::SkillEffect>>& ElfPetData::SkillEffectList() const {
  return elf->SkillEffectList();
}
std::int32_t ElfPetData::BundleNumber() const { return elf->BundleNumber(); }
const std::string& ElfPetData::Head() const { return elf->Head(); }
const std::string& ElfPetData::ResourceName() const { return elf->ActionModel(); }
Kivra::MasterElementType ElfPetData::Element() const { return Kivra::MasterElementType::None; }

ElfPetFollowTarget ElfPetData::followTarget() const {
  // The player takes precedence: while FollowLead is set, a worker's number in the record has no
  // effect here.
  if (elf->FollowLead()) return ElfPetFollowTarget::Player;
  return elf->MasterId() > 0 ? ElfPetFollowTarget::Master : ElfPetFollowTarget::None;
}

std::int32_t ElfPetData::UpdateMaxExp(std::int32_t level) {
  const auto& levels = *Designs().ElfLevel;
  // The experience to complete a level stands in the row of the next level, so level 5 reads row
  // 6. If the table ends at 5, row 5 is used, and 0 is returned if that is missing too.
  auto design = levels.Item(SaturatedSum(level, 1));
  if (!design) design = levels.Item(level);
  return design ? design->Exp() : 0;
}

void ElfPetData::SetLevel(std::int32_t level, std::int32_t exp) {
  // The comparison has to come before the record is written, or the levels would be equal and
  // MaxExp would keep the old level's value.
  if (level != elf->Level()) MaxExp = UpdateMaxExp(level);
  elf->SetLevel(level);
  elf->SetExp(exp);
}

void ElfPetData::SetFeedPut(std::int32_t exp, engine::DateTime willFeedPutAt) {
  elf->SetExp(exp);
  elf->SetNextFeedPutAt(willFeedPutAt);
}

void ElfPetData::SetCollectAt(engine::DateTime willItemCollectAt) { elf->SetNextSeekAt(willItemCollectAt); }

void ElfPetData::SetFollow(bool followLead, std::int64_t masterId) {
  elf->SetMasterId(masterId);
  elf->SetFollowLead(followLead);
}

void ElfPetData::SetSkillEffects(std::vector<std::shared_ptr<Kivra::SkillEffect>> skillEffectList) {
  elf->SetSkillEffectList(std::move(skillEffectList));
}

bool ElfPetData::IsCollectPossible() const { return NextSeekAt() <= ServerNow(); }
bool ElfPetData::CanFeed() const { return ServerNow() >= NextFeedPutAt(); }

bool ElfPetData::IsFollowTarget(ElfPetFollowTarget target, std::int64_t masterId) const {
  if (target != followTarget()) return false;
  // `masterId` only counts for a worker and is ignored for the player. Asking for None gives false
  // even when the elf follows nobody.
  return target == ElfPetFollowTarget::Player || (target == ElfPetFollowTarget::Master && masterId == MasterId());
}
