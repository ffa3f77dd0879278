/*
 * Keeps a list of the objects within a set distance of the player, rebuilt from the collections of
 * three other managers. Update() goes through ScanPeripheralObjects(), which holds the rebuild
 * back until an interval has passed, while ScanDynamicObjects() rebuilds at once. Start() has to
 * fetch the player first, or the list stays empty.
 */
#include "game/npc/PerceptionManager.h"

#include "engine/platform/time/Clock.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/PlayerCharacter.h"
#include "game/characters/pets/BrandPetController.h"
#include "game/characters/pets/PetManager.h"
#include "game/core/GameManager.h"
#include "game/core/config/GameConfig.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarData.h"
#include "game/npc/NPC.h"
#include "game/npc/NPCManager.h"

PerceptionManager::PerceptionManager() : scanInterval(GameConfig::Dialog::PeripheralScanInterval) {}

void PerceptionManager::Start() {
  playerCharacter = AvatarManager::Instance().GetPlayerCharacter();
  lastScanTime = 0;
}

void PerceptionManager::ScanPeripheralObjects() {
  if (!GameManager::IsTownActive() || !playerCharacter || playerCharacter->onRiding) return;
  if (playerCharacter->GetCurrentCharacterState() == E_CHARACTER_STATE::INVALID) return;
  // This check comes after the others, so updates spent riding or out of town do not restart the
  // interval.
  if (engine::Clock::Time() - lastScanTime < scanInterval) return;
  lastScanTime = engine::Clock::Time();
  ScanDynamicObjects();
}

void PerceptionManager::ScanDynamicObjects() {
  // Cleared before the check for a player, so that no old entries remain without one.
  periObjects.clear();
  if (!playerCharacter) return;
  GridPos here = playerCharacter->CurrentGridPos();
  bool isOutdoor = DataManager::Instance().IsOutdoor();
  auto notice = [&](PhysicalObject* other) {
    // Distances are compared just among objects on the same side, indoors or outdoors, as the
    // player's surroundings.
    if (!other || other == playerCharacter.Get() || other->isOutdoor != isOutdoor) return;
    if (here.Distance(other->CurrentGridPos()) > GameConfig::Dialog::PeripheralScanRangeCharacter) return;
    periObjects.push_back(other);
  };
  for (auto& [id, avatar] : AvatarManager::Instance().Avatars) notice(avatar->Character.Get());
  for (auto& npc : NPCManager::Instance().GetNPCList()) notice(npc.Get());
  for (auto& [id, pet] : PetManager::Instance().BrandPets) notice(pet->Object.Get());
}
