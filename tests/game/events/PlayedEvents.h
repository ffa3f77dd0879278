#pragma once

#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/events/AvatarEventData.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "tests/game/fields/PlayedFields.h"

// A played town with the steps on the screens of the events.
class PlayedEvents : public PlayedFields {
 protected:
  static constexpr double kDay = 24 * 60 * 60;

  // These sign in twice, because there is no calendar of the month at a player's first sign-in.
  void Enter(const std::string& patch = "") {
    PlayedTown::Enter(patch);
    SignInAgain();
  }
  void EnterAt(engine::Vector2 place, const std::string& patch = "") {
    Enter(patch);
    WaitForAnswer("TownLoadFinishedReq");
    StandAt(place);
  }

  // Opens the events' screen with its button in the HUD.
  void Open() {
    Touch("LoginEvent");
    WaitForEvents();
  }
  // Waits until the events' screen is open. At the first sign-in of a day, it opens by itself.
  void WaitForEvents() {
    WaitFor("Login Event Widget/EventView");
    Pass(1);
  }
  void Show(const std::string& title) {
    for (engine::SceneObject* tab : Find("TabList/Tabs")->Children()) {
      if (tab->At<engine::Label>("Off/Label")->text != title) continue;
      if (!IsInView(*tab)) {
        auto seen = Find("TabList/Tabs")->Children();
        std::erase_if(seen, [](auto* each) { return !IsInView(*each); });
        bool isBelow = tab->SiblingIndex() > seen.back()->SiblingIndex();
        isBelow ? Drag(seen.back(), seen.front()) : Drag(seen.front(), seen.back());
      }
      Pass(1);
      return Touch("TabList/Tabs/" + tab->Name() + "/Off");
    }
    ADD_FAILURE() << "There is no tab " << title;
  }
  static bool IsInView(const engine::SceneObject& tab) {
    return Find("TabList")->GetComponent<engine::Panel>()->Shows(tab.Position());
  }
  // Titles() lists the titles of all tabs. Marked() returns the title of the open tab, or an empty string if that tab
  // is out of view.
  static std::vector<std::string> Titles() {
    std::vector<std::string> titles;
    for (engine::SceneObject* tab : Find("TabList/Tabs")->Children())
      titles.push_back(tab->At<engine::Label>("Off/Label")->text);
    return titles;
  }
  static std::string Marked() {
    for (engine::SceneObject* tab : Find("TabList/Tabs")->Children())
      if (tab->At("On")->IsActive() && IsInView(*tab)) return tab->At<engine::Label>("On/Label")->text;
    return "";
  }
  bool IsOn(const std::string& button) { return WaitFor(button)->GetComponent<TButtonEnabler>()->enableButton; }
};
