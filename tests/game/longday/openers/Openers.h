#pragma once

#include "game/data/DataManager.h"
#include "game/data/people/MasterData.h"
#include "game/data/pets/ElfPetData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/world/helpers/Identity.h"
#include "game/world/rooms/ShopDisplay.h"
#include "tests/game/longday/ScreenOpeners.h"
#include "tests/support/AllActive.h"

#include <cstdint>
#include <memory>
#include <string_view>

// The usual ways to open a screen, for the tables beside this file. Most folders of game/ui/screens have a table of the
// same name:
//
//   const ScreenOpener kShop[] = {
//       {"Gift Widget", AsView},
//       {"Price Widget", PopUpWith<PriceWidget>([](auto& prices) { prices.goods = 52001; })},
//   };
//   const ScreenOpeners kShopScreens(OpenedIn::Village, kShop);
using Opener = decltype(ScreenOpener::Open);

inline UIManager& Interface() { return UIManager::Instance(); }
inline std::shared_ptr<MasterInfo> Marigold() { return Me().MasterData->Find(2); }
inline std::shared_ptr<ElfPetData> Ember() { return *Me().ElfPetDic.Find(1); }

// AsView opens a screen that takes the player's whole attention, AsPopUp one that lies over everything else.
inline void AsView(std::string_view id) { Interface().ChangeToGUIView(id, GUIViewOption::Default); }
inline void AsPopUp(std::string_view id) { WidgetManager::Instance().Show(id); }

template <class T>
Opener ViewWith(void (*fill)(T&)) {
  return [fill](std::string_view id) { Interface().ChangeToGUIView<T>(id, GUIViewOption::Default, fill); };
}

template <class T>
Opener PopUpWith(void (*fill)(T&)) {
  return [fill](std::string_view id) { WidgetManager::Instance().Show<T>(id, [fill](T* shown) { fill(*shown); }); };
}

// Opens a screen that belongs to a state of the interface.
template <class State, class... Arguments>
Opener InState(Arguments... arguments) {
  return [=](std::string_view) { Interface().ChangeState(std::make_shared<State>(arguments...)); };
}

// Opens a screen that belongs to a shop's display of these goods.
template <class State>
Opener AtADisplay(StorageType wanted) {
  return [wanted](std::string_view) {
    for (auto* display : AllActive<ShopDisplay>()) {
      if (display->storageType == wanted && display->refId != 0) {
        return Interface().ChangeState(std::make_shared<State>(display));
      }
    }
  };
}

// Opens a screen by touching a thing of the town. Without a number, any thing of this kind will do.
Opener ByTouching(IdentifierType kind, std::int64_t number = 0);
