/*
 * Keeps the accompanying pet's design, experience and due times as copies, which the setters
 * replace and the queries compare with the server's clock.
 */
#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/foundation/grid/InstanceID.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>

// The pet that accompanies the player.
class MyPetData {
 public:
  MyPetData(std::int64_t avatarID, const std::shared_ptr<Kivra::MyPet>& myPet);

  void SetCollectAt(engine::DateTime willItemCollectAt) { WillItemCollectAt = willItemCollectAt; }
  void SetProductFinish(engine::DateTime willProductTimeSkipAt) { WillProductTimeSkipAt = willProductTimeSkipAt; }
  void SetFeedPut(std::int32_t exp, engine::DateTime willFeedPutAt);
  void SetLevelUp(std::int32_t exp, std::int32_t petRef);

  bool IsCollectPossible() const;
  bool IsProductTimeSkip() const;
  bool CanFeed() const;
  bool CanGrow() const;

  ::InstanceID InstanceID;
  // SetLevelUp replaces this with another design when the number changes, so a pointer taken
  // earlier may show the previous level.
  std::shared_ptr<Kivra::Blueprint::Pet> PetRef;
  std::int32_t Exp = 0;
  engine::DateTime WillFeedPutAt, WillItemCollectAt, WillProductTimeSkipAt;
};
