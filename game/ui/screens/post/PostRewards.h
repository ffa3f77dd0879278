#pragma once

#include "game/net/requests/Context.h"

#include <functional>

namespace engine {
class SceneObject;
}
class AssetArgs;
struct MailSlotData;
struct TItem;

// Taking what mail brings.
namespace PostRewards {

// From a part of the screen to the counter of such things, which waits for it when the request gets the effects. What
// is counted nowhere does not fly.
void LetFly(const TItem& item, const engine::SceneObject* from, AssetArgs& effects);

// Where each of a mail's rewards flies from.
using Place = std::function<const engine::SceneObject*(std::size_t reward)>;
// Sends for all that the mail gives. Nothing while its mailbox waits for another answer, and when there is no room for
// it, of which the player is told.
NetworkHelper::Context Take(const MailSlotData& mail, const Place& from);

}  // namespace PostRewards
