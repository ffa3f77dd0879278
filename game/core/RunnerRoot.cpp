/*
 * Keeps its object alive across scene changes, from Awake on.
 */
#include "game/core/RunnerRoot.h"

#include "engine/scene/SceneObject.h"

void RunnerRoot::Awake() { object->KeepAcrossScenes(); }
