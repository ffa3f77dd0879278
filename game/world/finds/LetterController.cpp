/*
 * Creates the scene object for a letter and hands it the state and removal time from the shared
 * LetterData, on loading and at each later UpdateLetterStatus().
 */
#include "game/world/finds/LetterController.h"

#include "game/core/GameManager.h"
#include "game/core/pools/PooledObjects.h"
#include "game/data/grid/Grid.h"
#include "game/data/social/LetterData.h"
#include "game/design/Contents.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/helpers/GOHelper.h"

LetterController::LetterController(std::shared_ptr<LetterData> data)
    : FindController({IdentifierType::Letter, data->LetterNo}, data->GridPos, GridOccupants::Letter),
      Data(std::move(data)) {}

void LetterController::OnLoad() {
  auto* made = ResourceHelper::CreateLetter(GameConfig::Contents::LetterRefID, "MessageA01",
                                            GameManager::Scene->OutdoorPropGroup.Get());
  if (!made) return;
  // Object must be set first: Show() reaches the scene object through Visual(), and
  // UpdateLetterStatus() does nothing without it.
  Object = GOHelper::GetOrAddComponent<LetterObject>(made);
  Show(0);
  UpdateLetterStatus();
}

void LetterController::UpdateLetterStatus() {
  if (Object) Object->SetLetterStatus(Data->State, Data->RemoveAt);
}
