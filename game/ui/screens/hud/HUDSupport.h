#pragma once

#include "game/ui/framework/UIManager.h"
#include "schema/design/Forward.h"

#include <functional>
#include <string_view>

// What the HUD and its parts all ask, and how they open screens.
namespace HUDSupport {

// The player and a town are known. Nothing is drawn before, and nothing after the game has let go of them.
bool HasData();
bool IsInNpcTown();
// The player has the level for it.
bool IsPermitted(Kivra::Blueprint::PermitActionType action);
// Says so, when something can be done in the player's own town only.
bool RefuseAwayFromHome();
// Shows or hides the red mark of a button.
bool Mark(engine::SceneObject* button, bool isNew);
void PlayMenuSound(bool opens);

// As a view that takes the screen.
void OpenView(std::string_view widgetID, GUIViewOption options = GUIViewOption::Default);
template <class T>
void OpenView(std::string_view widgetID, const std::function<void(T&)>& initializer) {
  UIManager::Instance().ChangeToGUIView<T>(widgetID, GUIViewOption::Default, initializer);
}
// Over whatever the player is doing.
WidgetBase* ShowWidget(std::string_view widgetID);

}  // namespace HUDSupport
