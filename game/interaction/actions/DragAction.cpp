/*
 * Forwards a drag to UIManager; DragStart() sets the work's state first, so that the drag begins
 * in that state.
 */
#include "game/interaction/actions/DragAction.h"

#include "game/ui/framework/UIManager.h"

void WorkStroke::DragStart() {
  UIManager::Instance().ChangeState(MakeWork());
  UIManager::Instance().ItemDragStart();
}

void WorkStroke::DragMove(engine::SceneObject* handle) { UIManager::Instance().ItemDragMove(handle, false); }

void WorkStroke::DragRelease(engine::SceneObject*) { UIManager::Instance().ItemDragRelease(); }
