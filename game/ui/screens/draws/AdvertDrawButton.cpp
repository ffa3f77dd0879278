/*
 * Fills the button of an advert draw from the bag's offer and returns the offer's countdown, whose
 * callbacks keep the widgets up to date.
 */
#include "game/ui/screens/draws/AdvertDrawButton.h"

#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/controls/Button.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/foundation/Debug.h"
#include "game/text/StringUtil.h"
#include "game/ui/screens/shared/AdvertOffer.h"

engine::Subscription AdvertDrawButton::Show(std::int32_t cardID) const {
  AdvertOffer offer = AdvertOffer::ForCardBag(cardID);
  if (!offer.Design()) {
    // Without a design there is nothing to count down, so the caller gets an empty subscription.
    button->SetEnabled(false);
    DCon::LogError("AdvertRef is null for gachaId: {}", cardID);
    return {};
  }
  texture->texture = ResourceHelper::GetItemIconTextureByName("Notice_ads_Item");
  texture->color = engine::Color(1, 1, 1, 1);
  button->SetEnabled(offer.IsReady());
  label->text = offer.CountText();
  auto tell = [shown = label](engine::TimeSpan left) { shown->text = StringUtil::GetShortTimeSpanString(left); };
  // The callbacks can run after Show() has returned, so they hold copies of the references and the
  // offer, not a pointer to this struct.
  return offer.CountDown(tell, [parts = *this, offer] {
    parts.button->SetEnabled(offer.IsReady());
    parts.label->text = offer.CountText();
    parts.texture->color = offer.IsReady() ? engine::Color(1, 1, 1, 1) : engine::Color::Black();
  });
}
