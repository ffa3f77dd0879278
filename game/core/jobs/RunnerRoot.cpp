/*
 * Marks the object as soon as the component awakes.
 */
#include "game/core/jobs/RunnerRoot.h"

#include "engine/scene/SceneObject.h"

void RunnerRoot::Awake() { object->KeepAcrossScenes(); }
