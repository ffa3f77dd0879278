#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/Subscription.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

// An advert that the player can watch for a reward. It has to cool down after each time, and can be watched only a few
// times a day. The functions return the state at the time of the call; the object only stores the advert's number.
class AdvertOffer {
 public:
  explicit AdvertOffer(std::int32_t advertId) : advertId_(advertId) {}
  // Returns the advert that pays for a draw from that bag of cards. Its ID is 0 if there is none.
  static AdvertOffer ForCardBag(std::int32_t cardBagId);

  std::int32_t ID() const { return advertId_; }
  std::shared_ptr<Kivra::Blueprint::Advert> Design() const;
  bool HasCooledDown() const;
  bool IsAllowedToday() const;
  bool IsReady() const { return HasCooledDown() && IsAllowedToday(); }
  // Whether the advert only has to cool down before it can be watched again, at ReadyAt().
  bool IsCoolingDown() const { return IsAllowedToday() && !HasCooledDown(); }
  engine::DateTime ReadyAt() const;

  // Returns a text such as "Watch 2/5": how often the advert was watched today, and how often it can be. Empty for an
  // unknown advert.
  std::string CountText() const;
  // While the advert cools down, calls `onTick` each second with the time left, and `onReady` at the end. Does nothing
  // if it is not cooling down.
  engine::Subscription CountDown(std::function<void(engine::TimeSpan left)> onTick,
                                 std::function<void()> onReady) const;

 private:
  // Returns the servers' record of the last time that the player watched the advert, or nullptr if there is none.
  std::shared_ptr<Kivra::Advert> LastShowing() const;
  bool IsCountOfToday() const;

  std::int32_t advertId_;
};
