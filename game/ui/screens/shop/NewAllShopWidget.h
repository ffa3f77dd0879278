#pragma once

#include "engine/platform/Log.h"
#include "engine/scene/SceneObject.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "game/ui/screens/events/NewLoginEventWidget.h"
#include "schema/design/Forward.h"

// Everything that is sold for money and crystals, on several pages. (The beginning of it.)
class NewAllShopWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "NewAllShop Widget";

  // Closing it may lead back into the town.
  void SetTapPage(int index, bool isTobase);
  // The page of the season's pass, when it is shown.
  engine::SceneObject* GetBattleTicke() const;
  // The first page, when it is shown.
  NewLoginEventWidget* GetEventPage() const { return GetComponentInChildren<NewLoginEventWidget>(true); }
  void SetTab(Kivra::Blueprint::MultiShopType shopType, Kivra::Blueprint::TicketShopType ticketShopType);

  // The mark on the tab of the adverts, and the wait for one of them.
  void SetAdsRedNode() { engine::Pending("NewAllShopWidget.SetAdsRedNode"); }
  void OpenAdsTimeCoroutine(std::int32_t /*advertId*/) { engine::Pending("NewAllShopWidget.OpenAdsTimeCoroutine"); }

  bool IsTOBase = false;
};
