/*
 * Answers whether an advert can be watched by combining two records found under the same number:
 * its design, which holds the limits, and the player's last showing of it. Both are looked up on
 * each call, so the answers follow new data from the servers. The stored count is used only if the
 * last showing was today.
 */
#include "game/ui/screens/shared/AdvertOffer.h"

#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/containers/FindBy.h"
#include "game/text/StringUtil.h"
#include "game/ui/screens/shared/Countdown.h"
#include "schema/design/Advert.h"
#include "schema/wire/Advert.h"

#include <fmt/format.h>

AdvertOffer AdvertOffer::ForCardBag(std::int32_t cardBagId) {
  for (const auto& [id, advert] : Designs().Advert->Records()) {
    // A bag numbered 0 never matches, even if an advert's own bag number is 0.
    if (cardBagId != 0 && advert->CardBagID() == cardBagId) return AdvertOffer(id);
  }
  return AdvertOffer(0);
}

std::shared_ptr<Kivra::Blueprint::Advert> AdvertOffer::Design() const { return Designs().Advert->Item(advertId_); }

std::shared_ptr<Kivra::Advert> AdvertOffer::LastShowing() const {
  const auto& me = DataManager::Instance().MyAvatar;
  return me ? FindBy(me->LastAdverts, &Kivra::Advert::AdvertRef, advertId_) : nullptr;
}

engine::DateTime AdvertOffer::ReadyAt() const {
  auto last = LastShowing();
  // An advert without a showing gets the earliest time there is, so it counts as cooled down.
  return last ? last->WillAdvertRewardAt() : engine::DateTime::MinValue();
}

bool AdvertOffer::HasCooledDown() const { return ReadyAt() <= ServerNow(); }

// The count starts again each day, but the servers only send the new one after the advert was watched again.
bool AdvertOffer::IsCountOfToday() const {
  auto last = LastShowing();
  auto design = Design();
  // The time of the showing is the ready time minus the cool-down. With a CoolTime of 30, an
  // advert ready at 00:10 was watched at 23:40 the day before, so its count no longer applies.
  return last && design && last->WillAdvertRewardAt().AddMinutes(-design->CoolTime()).Date() == ServerNow().Date();
}

bool AdvertOffer::IsAllowedToday() const {
  // IsCountOfToday() is true only if both records exist, which makes the two dereferences valid.
  // An advert without a design counts as allowed.
  return !IsCountOfToday() || LastShowing()->Frequency() < Design()->Frequency();
}

std::string AdvertOffer::CountText() const {
  auto design = Design();
  if (!design) return "";
  return fmt::format("{} {}/{}", StringUtil::GetUIString("OrderBoard_PlayAD"),
                     IsCountOfToday() ? LastShowing()->Frequency() : 0, design->Frequency());
}

engine::Subscription AdvertOffer::CountDown(std::function<void(engine::TimeSpan)> onTick,
                                            std::function<void()> onReady) const {
  if (!IsCoolingDown()) return {};
  // The copied offer lets the countdown outlive this object, and each tick reads the ready time
  // again.
  return Countdown([offer = *this] { return offer.ReadyAt(); }, 1, std::move(onTick), std::move(onReady));
}
