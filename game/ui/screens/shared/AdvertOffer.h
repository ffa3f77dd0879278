#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/Subscription.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

// An advert that the player can watch for a reward. It has to cool down after each time, and may be watched only so
// often a day. What is told here is true at the moment of asking; the offer itself remembers nothing but its number.
class AdvertOffer {
 public:
  explicit AdvertOffer(std::int32_t advertId) : advertId_(advertId) {}
  // The one that pays for a draw from that bag of cards; an empty one when there is none.
  static AdvertOffer ForCardBag(std::int32_t cardBagId);

  std::int32_t ID() const { return advertId_; }
  std::shared_ptr<Kivra::Blueprint::Advert> Design() const;
  bool HasCooledDown() const;
  bool IsAllowedToday() const;
  bool IsReady() const { return HasCooledDown() && IsAllowedToday(); }
  // It will be ready again today, at that time.
  bool IsCoolingDown() const { return IsAllowedToday() && !HasCooledDown(); }
  engine::DateTime ReadyAt() const;

  // "Watch 2/5": how often it has been watched today, and how often it may be. Empty for an unknown advert.
  std::string CountText() const;
  // While it cools down, what is left of that, each second; at the end the second handler. Otherwise nothing.
  engine::Subscription CountDown(std::function<void(engine::TimeSpan left)> onTick,
                                 std::function<void()> onReady) const;

 private:
  // What the servers know of the last time; nothing before the first.
  std::shared_ptr<Kivra::Advert> LastShowing() const;
  bool IsCountOfToday() const;

  std::int32_t advertId_;
};
