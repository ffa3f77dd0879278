/*
 * Copies the server's values for the accompanying pet and answers from them what it can do now.
 * Feeding and levelling up overwrite the stored values with the results passed in, without
 * calculating anything here.
 */
#include "game/data/pets/MyPetData.h"

#include "game/data/pets/PetDesign.h"
#include "game/foundation/ServerTime.h"
#include "schema/design/Pet.h"
#include "schema/wire/Pet.h"

MyPetData::MyPetData(std::int64_t avatarID, const std::shared_ptr<Kivra::MyPet>& myPet)
    : InstanceID{IdentifierType::MyPet, avatarID},
      PetRef(DataHelper::GetPetDesign(myPet->PetRef())),
      Exp(myPet->Exp()),
      WillFeedPutAt(myPet->WillFeedPutAt()),
      WillItemCollectAt(myPet->WillItemCollectAt()),
      WillProductTimeSkipAt(myPet->WillProductTimeSkipAt()) {}

void MyPetData::SetFeedPut(std::int32_t exp, engine::DateTime willFeedPutAt) {
  Exp = exp;
  WillFeedPutAt = willFeedPutAt;
}

void MyPetData::SetLevelUp(std::int32_t exp, std::int32_t petRef) {
  Exp = exp;
  if (petRef != PetRef->ID()) PetRef = DataHelper::GetPetDesign(petRef);
}

bool MyPetData::IsCollectPossible() const { return WillItemCollectAt <= ServerNow(); }
bool MyPetData::IsProductTimeSkip() const {
  return PetRef->ProductTimeSkipFactory() != 0 && WillProductTimeSkipAt <= ServerNow();
}
bool MyPetData::CanFeed() const { return ServerNow() >= WillFeedPutAt; }
// Only a pet whose design has level 0 can be full: if its design's Exp is 100, it can grow at 99
// but not at 100.
bool MyPetData::CanGrow() const { return PetRef->Level() != 0 || Exp < PetRef->Exp(); }
