/*
 * Copies the server's values for one field pet into plain members, so later changes reach the
 * object only through its setters. The design comes from the pet table, and the design's group
 * chooses the house that is created along with the pet. Position changes go through SetPosData,
 * which keeps the pet and its house together.
 */
#include "game/data/pets/FieldPetData.h"

#include "game/data/pets/PetDesign.h"
#include "game/data/pets/PetHouseData.h"
#include "game/foundation/ServerTime.h"
#include "schema/design/Pet.h"
#include "schema/wire/FieldPet.h"

FieldPetData::FieldPetData(const Kivra::FieldPet& fieldPet)
    : InstanceID{IdentifierType::FieldPet, fieldPet.FieldPetNo()},
      PetRef(DataHelper::GetPetDesign(fieldPet.PetRef())),
      Exp(fieldPet.Exp()),
      HelperId(fieldPet.HelperId()),
      TownRefID(fieldPet.TownRef()),
      WillFeedPutAt(fieldPet.WillFeedPutAt()),
      WillItemCollectAt(fieldPet.WillItemCollectAt()),
      WillProductTimeSkip(fieldPet.WillProductTimeSkip()),
      PetHouseData(std::make_shared<::PetHouseData>(fieldPet.FieldPetNo(), PetRef->Group())) {
  // Called in the body because it passes the position on to the house, which must exist by then.
  SetPosData(fieldPet.Pos(), fieldPet.Direction());
}

void FieldPetData::SetPosData(const std::shared_ptr<Kivra::GrPos>& grPos, Kivra::Blueprint::Direction dir) {
  GrPos = grPos;
  Dir = dir;
  PetHouseData->SetPosData(grPos, dir);
}

void FieldPetData::SetFeedPut(std::int32_t exp, engine::DateTime willFeedPutAt) {
  Exp = exp;
  WillFeedPutAt = willFeedPutAt;
}

void FieldPetData::SetLevelUp(std::int32_t exp, std::int32_t petRef) {
  Exp = exp;
  // The design is looked up again only if the number differs. The house keeps the design it got at
  // construction.
  if (petRef != PetRef->ID()) PetRef = DataHelper::GetPetDesign(petRef);
}

bool FieldPetData::IsCollectPossible() const { return WillItemCollectAt <= ServerNow(); }
bool FieldPetData::IsProductTimeSkip() const {
  return PetRef->ProductTimeSkipFactory() != 0 && WillProductTimeSkip <= ServerNow();
}
bool FieldPetData::CanFeed() const { return ServerNow() >= WillFeedPutAt; }
