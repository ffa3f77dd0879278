/*
 * Switches off the target, or its own object if there is none, on the message "OnNavigateBack",
 * which TBackNavigation sends by default.
 */
#include "game/ui/framework/THideOnBackNavigation.h"

#include "engine/scene/Declare.h"

static const engine::Declares<THideOnBackNavigation> declaredTHideOnBackNavigation(
    "THideOnBackNavigation", [](auto& type) {
      type.Field("target", &THideOnBackNavigation::target);
      type.Operation("OnNavigateBack", &THideOnBackNavigation::OnNavigateBack);
    });

void THideOnBackNavigation::OnNavigateBack() { (target ? target.Get() : object)->SetActive(false); }
