// Functions that dress characters, give them tools, and know what their costumes can do.

#include "engine/platform/log/Log.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/CharacterBase.h"
#include "game/characters/CharacterHelper.h"
#include "game/characters/looks/EquipmentResource.h"
#include "game/characters/looks/PartRules.h"
#include "game/data/avatar/AvatarAppearenceData.h"
#include "game/data/avatar/AvatarData.h"
#include "game/ui/framework/UIManager.h"
#include "schema/design/Clothing.h"

#include <algorithm>

namespace CharacterHelper {
namespace {

using Slot = EquipmentSocket;

// The monster costume comes in two colours. All pieces have to be of the same one.
constexpr struct {
  std::string_view hood, body;
} kMonsterCostumes[] = {{"CP_901_019_05_hat_00", "CP_901_019_01_body_00"},
                        {"CP_901_019_05_hat_20", "CP_901_019_01_body_20"}};
// The hood has to be found in both slots, so a hood worn over separate hair does not count.
constexpr Slot kMonsterHoodSlots[] = {Slot::Hair, Slot::HeadAcc};
constexpr Slot kMonsterBodySlots[] = {Slot::UpperBody, Slot::LowerBody, Slot::BodyAcc, Slot::Foot};
constexpr float kMonsterFireIdleTime = 5;

// The ninja costume comes in two colours, whose pieces can be mixed.
constexpr struct {
  Slot slot;
  std::string_view either, other;
} kNinjaPieces[] = {{Slot::HeadAcc, "CP_901_025_05_hat_00", "CP_901_026_05_hat_00"},
                    {Slot::UpperBody, "CP_901_025_01_upperbody_00", "CP_901_026_01_upperbody_00"},
                    {Slot::LowerBody, "CP_901_025_02_lowerbody_00", "CP_901_026_02_lowerbody_00"},
                    {Slot::Foot, "CP_901_025_06_shoes_00", "CP_901_026_06_shoes_00"},
                    {Slot::Weapon, "CP_901_025_08_weapon_00", "CP_901_026_08_weapon_00"}};

// Compares by substring, so a longer model name that contains `namePart` also matches. An empty
// slot gives false.
bool Wears(CharacterBase& character, Slot slot, std::string_view namePart, bool noScheduledLoading) {
  auto worn = character.GetEquipment(slot, noScheduledLoading);
  return worn && worn->ModelName().find(namePart) != std::string::npos;
}

// IDs below 1 mean "nothing" and are skipped silently, such as the 0 that DefaultPartID() returns
// for a slot without a default. A positive ID that the table lacks is logged.
void ChangeByID(CharacterBase* character, std::int32_t refID, bool equip, bool playAnim) {
  if (!character || refID < 1) return;
  auto equipment = PartRules::FindEquipment(refID);
  if (!equipment) return engine::LogWarning("Hair Item is null : itemRefID={}", refID);
  character->ChangeEquipment(equipment, equip, playAnim);
}

}  // namespace

// An NPC has to be idle by its state as well; for other characters idleTime alone decides. States
// other than MONSTER_FIRE give false.
bool IsChangeToSpecialActionState(CharacterBase& character, E_CHARACTER_SPECIAL_STATE state, float idleTime) {
  if (character.IsNPC() && character.GetCurrentCharacterState() != E_CHARACTER_STATE::IDLE) return false;
  return state == E_CHARACTER_SPECIAL_STATE::MONSTER_FIRE && CheckMonsterFire(character, idleTime);
}

// Each costume is tested as a whole: hat_00 with body_00 in all four body slots passes after 5
// seconds, but hat_00 with body_20 fails both rows. The time is compared first, which spares the
// look at six slots while the character has not been idle long enough.
bool CheckMonsterFire(CharacterBase& character, float idleTime) {
  auto wearsAll = [&](auto& slots, std::string_view name) {
    return std::ranges::all_of(slots, [&](Slot slot) { return Wears(character, slot, name, false); });
  };
  return idleTime >= kMonsterFireIdleTime && std::ranges::any_of(kMonsterCostumes, [&](auto& costume) {
           return wearsAll(kMonsterHoodSlots, costume.hood) && wearsAll(kMonsterBodySlots, costume.body);
         });
}

// One shared slot is enough, so a piece that covers several slots passes if any of them is among
// these.
bool CanNinjaRunSocket(const EquipmentResource& resource) {
  return Overlaps(resource.Socket, Slot::Body | Slot::HeadAcc | Slot::Weapon);
}

// Tells whether the costume is complete once `resource` is on. Its own slot counts as filled
// without a look at its name, and the other slots are read from the character. A hat of one colour
// with shoes of the other is accepted, because every slot is judged separately.
bool CanNinjaRun(CharacterBase& character, const EquipmentResource& resource) {
  return std::ranges::all_of(kNinjaPieces, [&](auto& piece) {
    // A head piece may take the hair slot too, so overlap is tested here; the other slots need an
    // exact match.
    bool isTheNewOne = piece.slot == Slot::HeadAcc ? Overlaps(resource.Socket, Slot::Hair | Slot::HeadAcc)
                                                   : resource.Socket == piece.slot;
    return isTheNewOne || Wears(character, piece.slot, piece.either, true) ||
           Wears(character, piece.slot, piece.other, true);
  });
}

// Replaces everything the character wears. The colours are set before the parts, so they are
// already known when the parts are put on. The animation is played for a piece whose slots equal
// playAnimSocket exactly; default parts never play it.
void ApplyOutfit(const CharacterAppearenceData& appearance, CharacterBase* character, EquipmentSocket playAnimSocket) {
  if (!character) return;
  character->SetHairColorRefID(appearance.HairColorRefID);
  character->SetSkinColorRefID(appearance.SkinColorRefID);
  character->ClearEquipments();
  // Walks a copy, so the loop stays valid even if equipping a piece changes the outfit it came
  // from.
  for (auto& equipment : std::vector(appearance.Outfit)) {
    EquipEquipment(character, equipment->ID(), EquipmentExtensionMethods::GetSocket(*equipment) == playAnimSocket);
  }
  for (Slot slot : PartRules::kDefaultSlots) {
    if (appearance.GetEquipmentBySocket(slot, true)) continue;
    EquipEquipment(character, PartRules::DefaultPartID(slot, appearance.Gender), false);
  }
}

void EquipEquipment(CharacterBase* character, std::int32_t refID, bool playAnim) {
  ChangeByID(character, refID, true, playAnim);
}

void UnequipEquipment(CharacterBase* character, std::int32_t refID, bool playAnim) {
  ChangeByID(character, refID, false, playAnim);
}

// A null row changes neither the appearance data nor the model.
void EquipEquipment(AvatarData& avatar, const EquipmentRow& equipment, bool playAnim) {
  if (equipment) EquipEquipment(avatar, equipment->ID(), playAnim);
}

// The appearance is updated first and does not depend on a model: while the avatar has no
// character in the scene, the second step does nothing.
void EquipEquipment(AvatarData& avatar, std::int32_t refID, bool playAnim) {
  avatar.Appearence->SetEquipment(refID);
  EquipEquipment(avatar.Character.Get(), refID, playAnim);
}

void UnequipEquipment(AvatarData& avatar, std::int32_t refID, bool playAnim) {
  avatar.Appearence->UnsetEquipment(refID);
  UnequipEquipment(avatar.Character.Get(), refID, playAnim);
}

// Tools go straight to the character and are not written to AvatarData, unlike the clothes above.
void EquipTool(CharacterBase* character, const EquipmentRow& tool, bool playAnim) {
  if (character) character->ChangeEquipment(tool, true, playAnim);
}

void UnequipTool(CharacterBase* character, bool playAnim) {
  if (!character) return;
  // The first tool of a hand may still wait for the loader, and would appear after it was taken off. It is loaded now,
  // or forgotten if the character has no parts at all yet.
  character->EnsurePartsLoaded();
  character->ForgetWaitingTools();
  // Asked for only now, since loading the waiting parts may have just put a tool in the hand.
  if (auto tool = character->GetEquippedTool()) character->ChangeEquipment(tool->EquipmentRef, false, playAnim);
}

// Leaves the hand alone if another tool has replaced this one in the meantime.
void PutAwayTool(CharacterBase* character, std::int32_t refID) {
  auto held = character ? character->GetEquippedTool() : nullptr;
  if (held && held->EquipmentRef->ID() == refID) UnequipTool(character, false);
}

// Returns false, and changes nothing, if there is no player, the ID is unknown, or a different
// tool is in hand. Holding the same tool is no obstacle: it is equipped again and the player still
// stops.
bool PlayActionTryEquipTool(std::int32_t refID) {
  CharacterBase* player = AvatarManager::Instance().GetPlayerCharacter();
  auto tool = PartRules::FindEquipment(refID);
  if (!player || !tool) return false;
  if (auto held = player->GetEquippedTool(); held && held->EquipmentRef->ID() != refID) return false;
  EquipTool(player, tool, true);
  player->StopMove(false);
  return true;
}

// Returns true even if there was no player or tool, and the UI goes back to its basic state in
// those cases too.
bool PlayerActionTryUnequipTool() {
  UnequipTool(AvatarManager::Instance().GetPlayerCharacter(), false);
  UIManager::Instance().ChangeToBasicState();
  return true;
}

}  // namespace CharacterHelper
