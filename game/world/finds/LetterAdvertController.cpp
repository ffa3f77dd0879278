/*
 * Shows the advert letter on a given cell. Its id comes from LetterAdvertRefID and not from the
 * cell, so spawning another one replaces the first, even on a different cell.
 */
#include "game/world/finds/LetterAdvertController.h"

#include "game/core/GameManager.h"
#include "game/core/pools/PooledObjects.h"
#include "game/data/grid/Grid.h"
#include "game/design/Contents.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/helpers/GOHelper.h"

LetterAdvertController::LetterAdvertController(GridPos cell)
    : FindController({IdentifierType::LetterAdvert, GameConfig::Contents::LetterAdvertRefID}, cell,
                     GridOccupants::Letter) {}

void LetterAdvertController::OnLoad() {
  auto* made = ResourceHelper::CreateLetter(GameConfig::Contents::LetterAdvertRefID, "MessageA02",
                                            GameManager::Scene->OutdoorPropGroup.Get());
  // Without an object Show() is not reached, so it does not set Loaded.
  if (!made) return;
  Object = GOHelper::GetOrAddComponent<LetterAdvertObject>(made);
  Show(0);
}
