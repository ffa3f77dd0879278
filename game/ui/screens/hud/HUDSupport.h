#pragma once

#include "game/ui/framework/UIManager.h"
#include "schema/design/Forward.h"

#include <functional>
#include <string_view>

// Conditions that the parts of the HUD check, and functions that open screens.
namespace HUDSupport {

// Returns whether the player and a town are loaded. The HUD is not drawn without them.
bool HasData();
bool IsInNpcTown();
// Returns whether the player's level is high enough for the action.
bool IsPermitted(Kivra::Blueprint::PermitActionType action);
// Returns true and alerts the player if they are not in their own town.
bool RefuseAwayFromHome();
// Shows or hides the red mark of a button. Returns `isNew`.
bool Mark(engine::SceneObject* button, bool isNew);
void PlayMenuSound(bool opens);

// Opens a screen in place of what the player is doing.
void OpenView(std::string_view widgetID);
template <class T>
void OpenView(const std::function<void(T&)>& initializer) {
  UIManager::Instance().ChangeToGUIView<T>(initializer);
}
// Shows a widget over what the player is doing.
WidgetBase* ShowWidget(std::string_view widgetID);

}  // namespace HUDSupport
