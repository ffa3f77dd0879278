/*
 * Holds the state of a field pet together with its design and its house. The simple setters
 * replace one value each, while the three date members are compared with the server's clock to
 * tell what the pet is ready for.
 */
#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/foundation/grid/InstanceID.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>

class PetHouseData;

// A pet that lives in the field, next to its house.
class FieldPetData {
 public:
  explicit FieldPetData(const Kivra::FieldPet& fieldPet);

  void SetTownRefID(std::int32_t townRefID) { TownRefID = townRefID; }
  void SetHelperId(std::int64_t helperId) { HelperId = helperId; }
  void SetCollectAt(engine::DateTime willItemCollectAt) { WillItemCollectAt = willItemCollectAt; }
  void SetProductFinish(engine::DateTime willProductTimeSkipAt) { WillProductTimeSkip = willProductTimeSkipAt; }
  // SetPosData() also moves the pet's house.
  void SetPosData(const std::shared_ptr<Kivra::GrPos>& grPos, Kivra::Blueprint::Direction dir);
  void SetFeedPut(std::int32_t exp, engine::DateTime willFeedPutAt);
  void SetLevelUp(std::int32_t exp, std::int32_t petRef);

  bool IsCollectPossible() const;
  bool IsProductTimeSkip() const;
  bool CanFeed() const;
  bool CanGrow() const { return false; }

  ::InstanceID InstanceID;
  // Not null after construction, since the lookup returns a bare record with only the number when
  // the table has no such pet.
  std::shared_ptr<Kivra::Blueprint::Pet> PetRef;
  std::int32_t Exp = 0;
  std::int64_t HelperId = 0;
  std::int32_t TownRefID = 0;
  // The house points to the same position object, so a change made inside that object would show
  // in both.
  std::shared_ptr<Kivra::GrPos> GrPos;
  Kivra::Blueprint::Direction Dir{};
  engine::DateTime WillFeedPutAt, WillItemCollectAt, WillProductTimeSkip;
  // The member has the same name as its class, so the type needs the leading `::`.
  std::shared_ptr<::PetHouseData> PetHouseData;
};
