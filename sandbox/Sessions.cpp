/*
 * Keeps a session for each player that it is asked about, and tells players what happens to the
 * others in their town. Entering a town, leaving it and losing the connection all run through
 * LeaveTown, which ends a private talk, changes the visit number and tells those who stay. Sending
 * goes through the session's weak pointer, so a record for a player without a connection is
 * dropped silently.
 */
#include "sandbox/Sessions.h"

#include "sandbox/GameConnection.h"
#include "sandbox/World.h"

#include <algorithm>

namespace sandbox {
namespace {

std::shared_ptr<engine::thrift::Record> About(const Player& player, const char* notification) {
  return MakeRecord(TypeNamed(notification), {{"AvatarId", player.Id()}});
}

}  // namespace

bool Sessions::IsOnline(const Player& player) {
  auto connection = Of(player).Connection.lock();
  // The object can outlive its connection, so it must both still exist and be alive.
  return connection && connection->IsAlive();
}

void Sessions::Expect(const Player& player) {
  constexpr double kWaySeconds = 30;
  Of(player).ExpectedUntil = Now().AddSeconds(kWaySeconds);
}

bool Sessions::TakeOver(const Player& player, GameConnection& connection) {
  auto other = Of(player).Connection.lock();
  // Must be worked out before Leave, which resets the stored connection. The pointer `other` keeps
  // the old one in existence long enough to be told and finished.
  bool isElsewhere = other.get() != &connection && IsOnline(player);
  Leave(player);
  if (isElsewhere) {
    other->Send(*TypeNamed("TSAccountSessionDuplicateNoti").Make());
    other->Finish();
    // Leave has already cleared the session, so the player is now on neither connection and can
    // sign in again.
    return false;
  }
  Of(player).Connection = std::static_pointer_cast<GameConnection>(connection.shared_from_this());
  Of(player).ExpectedUntil = {};
  return true;
}

void Sessions::Enter(const Player& player, std::int64_t townId) {
  // Runs even if the player is in this very town already. The others then see them leave before
  // they join again.
  LeaveTown(player);
  Of(player).Town = townId;
  for (auto& [other, session] : sessions_) {
    // The newcomer and each player in the town are told of each other, so two players get one
    // notice each.
    if (other == &player || session.Town != townId) continue;
    Send(*other, *About(player, "TownRoomJoinNoti"));
    Send(player, *About(*other, "TownRoomJoinNoti"));
  }
}

void Sessions::Leave(const Player& player) {
  LeaveTown(player);
  Of(player).Connection.reset();
}

void Sessions::BeginTalk(const Player& player, const Player& partner) {
  Of(player).Partner = &partner;
  Of(partner).Partner = &player;
}

void Sessions::EndTalk(const Player& player) {
  // Emptied while it is read, so a second call finds no partner and sends nothing. LeaveTown
  // relies on this when nobody was talking.
  const Player* partner = std::exchange(Of(player).Partner, nullptr);
  if (!partner) return;
  Of(*partner).Partner = nullptr;
  Json end = {{"OneToOneChatChangeClose", {{"AvatarId", player.Id()}}}};
  Send(*partner, *MakeRecord(TypeNamed("OneToOneChatChangeNoti"), {{"OneToOneChatChangeList", Json::array({end})}}));
}

void Sessions::LeaveTown(const Player& player) {
  EndTalk(player);
  Of(player).Visit = ++visits_;
  Of(player).IsWatching = false;
  // The town is cleared before the notice goes out, and a player who was in no town causes none.
  if (auto town = std::exchange(Of(player).Town, std::nullopt)) {
    SendToOthers(player, *town, *About(player, "TownRoomLeaveNoti"));
  }
}

void Sessions::Send(const Player& player, const engine::thrift::Record& record) {
  if (auto connection = Of(player).Connection.lock()) connection->Notify(record);
}

void Sessions::SendToWatching(std::int64_t townId, const engine::thrift::Record& record) {
  for (auto& [player, session] : sessions_) {
    if (session.Town == townId && session.IsWatching) Send(*player, record);
  }
}

bool Sessions::IsWatched(std::int64_t townId, const Player* except) const {
  return std::ranges::any_of(sessions_, [&](auto& entry) {
    auto& [player, session] = entry;
    return player != except && session.Town == townId && session.IsWatching;
  });
}

void Sessions::SendToOthers(const Player& player, std::int64_t townId, const engine::thrift::Record& record) {
  for (auto& [other, session] : sessions_) {
    if (other != &player && session.Town == townId) Send(*other, record);
  }
}

}  // namespace sandbox
