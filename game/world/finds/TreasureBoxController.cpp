/*
 * Links the data of a treasure box to its scene object, and marks the box with a glow and a tip
 * icon if the player can open it. Whether it can be opened comes from the player's own record in
 * Me().TreasureBox, not from Data. While the box is not loaded, opening and glow do nothing, but a
 * pick-up still removes it.
 */
#include "game/world/finds/TreasureBoxController.h"

#include "game/core/GameManager.h"
#include "game/core/pools/PooledObjects.h"
#include "game/data/DataManager.h"
#include "game/data/grid/Grid.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/TreasureBoxData.h"
#include "game/foundation/ServerTime.h"
#include "game/services/TipIconManager.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/finds/TreasureBoxManager.h"
#include "game/world/helpers/GOHelper.h"
#include "schema/design/RandomBox.h"
#include "schema/wire/TreasureBox.h"

TreasureBoxController::TreasureBoxController(std::shared_ptr<TreasureBoxData> data)
    : FindController(data->InstanceID, data->GridPos, GridOccupants::Relic), Data(std::move(data)) {}

void TreasureBoxController::OnLoad() {
  const auto& design = Data->TreasureBoxRef;
  auto* made =
      design ? ResourceHelper::CreateTreasureBox(-1, design->Name(), GameManager::Scene->WildGroup.Get()) : nullptr;
  if (!made) return;
  Object = GOHelper::GetOrAddComponent<TreasureBoxObject>(made);
  Show(design->ID());
}

void TreasureBoxController::OnPlace() {
  FindController::OnPlace();
  const auto& box = Me().TreasureBox;
  // The time must lie in the future: a box that expires at this very moment is no longer marked.
  if (!Object || !box || box->ExpirationAt() <= ServerNow()) return;
  // A box opened 2 times out of 3 is marked if it is Closed; at 3 out of 3 it is not.
  if (box->OpenNumber() >= box->MaxOpenNumber() || box->State() != Kivra::TreasureBoxNewState::Closed) return;
  TipIconManager::Instance().Show(TipIconType::TreasureBox, Object->object);
  ShowEffect();
}

void TreasureBoxController::OnPickUpTreasure() {
  // A box that is missing or switched off cannot run the fade, so it is removed at once. OnLoad()
  // sets Object only if there is a design, which is why the name can be read here.
  if (Object && Object->object->IsActive()) return Object->PickUpTreasure(Data->TreasureBoxRef->Name());
  TreasureBoxManager::Instance().Despawn(ID());
}

void TreasureBoxController::OpenBox() {
  if (Object) Object->OpenTreasureBox();
}

void TreasureBoxController::ShowEffect() {
  if (Object) Object->ShowEffect();
}

void TreasureBoxController::HidEffect() {
  if (Object) Object->DesEffect();
}
