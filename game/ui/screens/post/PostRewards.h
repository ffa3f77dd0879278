#pragma once

#include "game/net/requests/Context.h"

#include <functional>

namespace engine {
class SceneObject;
}
class AssetArgs;
struct MailSlotData;
struct TItem;

// Takes the rewards of mail.
namespace PostRewards {

// Lets an item fly from a part of the screen to its counter. The counter waits for the item if `effects` is passed to
// the request. Items that have no counter do not fly.
void LetFly(const TItem& item, const engine::SceneObject* from, AssetArgs& effects);

// Returns the part of the screen from which a reward of the mail flies.
using Place = std::function<const engine::SceneObject*(std::size_t reward)>;
// Sends the request that takes all rewards of the mail. Returns nullptr while the mailbox waits for another answer. If
// there is no room for the rewards, tells the player and returns nullptr.
NetworkHelper::Context Take(const MailSlotData& mail, const Place& from);

}  // namespace PostRewards
