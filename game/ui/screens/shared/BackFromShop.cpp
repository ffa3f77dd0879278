/*
 * Takes the StillHere check before the shop opens, but asks it only when PushTown runs the
 * callback, right before reopening.
 */
#include "game/ui/screens/shared/BackFromShop.h"

#include "game/core/jobs/JobHelper.h"
#include "game/ui/framework/UIManager.h"

#include <utility>

GOAction<>::Pointer BackFromShop(Core::Action<> reopen) {
  auto comeBack = [reopen = std::move(reopen), isStillHere = UIManager::Instance().StillHere()] {
    if (isStillHere()) reopen();
  };
  return GOAction<>::New()->OnAlways([comeBack] { JobHelper::PushTown(comeBack); });
}
