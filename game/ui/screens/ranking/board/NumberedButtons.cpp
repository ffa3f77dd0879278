/*
 * Treats a button's name as its number to switch between its two looks; a `chosen` of -1 marks the
 * buttons whose names are no number.
 */
#include "game/ui/screens/ranking/board/NumberedButtons.h"

#include "engine/scene/SceneObject.h"
#include "game/design/ParseNumber.h"

int NumberNamed(const engine::SceneObject& button) {
  int number = 0;
  return TryParseNumber(button.Name(), number) ? number : -1;
}

void MarkButtons(const engine::SceneObject& buttons, int chosen) {
  for (engine::SceneObject* button : buttons.Children()) {
    bool isChosen = NumberNamed(*button) == chosen;
    button->At("On")->SetActive(isChosen);
    button->At("Off")->SetActive(!isChosen);
  }
}
