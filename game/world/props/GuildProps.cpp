/*
 * Sets what the guild props show, from the level of the town's owner and the guild data. Loading a
 * town updates them all except the puzzle's bird, which UpdateNest() handles on its own.
 * GuildHouse and PuzzleBoard replace the usual lock rule, which holds only at home, with one that
 * also works for visitors.
 */
#include "game/world/props/GuildProps.h"

#include "engine/render/renderers/SpriteRenderer.h"
#include "engine/render/text/TextMesh.h"
#include "engine/scene/Declare.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/social/AssoicationData.h"
#include "game/design/BlueprintStorage.h"
#include "schema/design/Level.h"
#include "schema/wire/Association.h"
#include "schema/wire/GuildPuzzle.h"

static const engine::Declares<GuildHouse> declaredGuildHouse("GuildHouse", [](auto& type) {
  type.Field("broken", &GuildHouse::broken);
  type.Field("unbroken", &GuildHouse::unbroken);
});
static const engine::Declares<GuildBoard> declaredGuildBoard("GuildBoard", [](auto& type) {
  type.Field("clanIcon", &GuildBoard::clanIcon);
  type.Field("clanName", &GuildBoard::clanName);
});
static const engine::Declares<GuildRaceLandingPort> declaredLandingPort("GuildRaceLandingPort", [](auto& type) {
  type.Field("lockPort", &GuildRaceLandingPort::lockPort);
  type.Field("unlockPort", &GuildRaceLandingPort::unlockPort);
});
static const engine::Declares<PuzzleBoard> declaredPuzzleBoard("PuzzleBoard", [](auto& type) {
  type.Field("curtain", &PuzzleBoard::curtain);
});

static int GuildPuzzleLevel() {
  return BlueprintStorage::Instance().GetActionPermitLevel(Kivra::Blueprint::PermitActionType::GuildPuzzle);
}

GuildHouse::GuildHouse() : FixedProp({IdentifierType::GuildHouse, LevelLock{Permit::Guild, {0, 5.5f, 0}}}) {}

// The padlock belongs to the span between two permits: the owner may already use the railroad
// crossing but not yet the guild.
bool GuildHouse::IsLocked() const {
  return !IsInNpcTown() && !IsResidentBelow(Permit::RailroadCrossing) && IsResidentBelow(Permit::Guild);
}

void GuildHouse::UpdateLevelLock() {
  FixedProp::UpdateLevelLock();
  // The ruin covers a wider span than the padlock: before the crossing opens it stands without
  // one, then with one, and once both permits are reached both are gone.
  UpdateState(!IsInNpcTown() && (IsResidentBelow(Permit::RailroadCrossing) || IsResidentBelow(Permit::Guild)));
}

void GuildHouse::UpdateState(bool isBroken) {
  broken->SetActive(isBroken);
  unbroken->SetActive(!isBroken);
}

void GuildBoard::SetClanIconAndSign() {
  const auto& guild = DataManager::Instance().AssoicationData;
  std::string icon, sign;
  // At home, a player without a guild ends up with empty strings. AssociationBag is read only in
  // other towns.
  if (guild && IsInMyTown()) {
    if (guild->IsJoinAssoiac()) {
      icon = guild->GetClanIconName();
      sign = guild->GetClanSign();
    }
  } else if (guild && guild->AssociationBag && !guild->AssociationBag->SignIcon().empty()) {
    icon = guild->AssociationBag->SignIcon();
    sign = guild->AssociationBag->Sign();
  }
  // Assigned even when empty, since towns share the board and it would otherwise keep the previous
  // owner's guild.
  clanIcon->sprite = icon.empty() ? nullptr : ResourceHelper::GetSpriteTexture(icon);
  clanName->text = sign;
}

void GuildRaceLandingPort::UpdateState() {
  // A town of the townsfolk counts as locked, whatever level GetResidentLevel() returns.
  bool isLocked = IsInNpcTown() || GetResidentLevel() < GuildPuzzleLevel();
  lockPort->SetActive(isLocked);
  unlockPort->SetActive(!isLocked);
}

PuzzleBoard::PuzzleBoard()
    : FixedProp({IdentifierType::PuzzleBoard, LevelLock{Permit::GuildPuzzle, {0, 4.5f, -0.6f}}}) {}

bool PuzzleBoard::IsLocked() const {
  return !IsResidentBelow(Permit::RailroadCrossing) && IsResidentBelow(Permit::GuildPuzzle);
}

void PuzzleBoard::OnTownLoaded() {
  UpdateLevelLock();
  UpdateCurtain();
}

// Compares the levels itself instead of using IsLocked(), so the curtain can also hang before the
// crossing is open, when there is no padlock yet.
void PuzzleBoard::UpdateCurtain() { curtain->SetActive(GetResidentLevel() < GuildPuzzleLevel()); }

void PuzzleBoard::UpdateNest() {
  MyAvatarData& me = Me();
  const auto& puzzle = me.GuildPuzzle;
  // Reset wherever the player is, also when the bird is then sent away because this is not their
  // town.
  me.PuzzleBoardChanged = false;
  UpdateBird(IsInMyTown() && puzzle && !puzzle->BlockNoList().empty() &&
             puzzle->PuzzleState() == Kivra::GuildPuzzleState::Completed);
}
