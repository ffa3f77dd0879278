#include "sandbox/Guests.h"

#include "engine/thrift/RecordType.h"
#include "sandbox/Servers.h"

#include <algorithm>

namespace sandbox {

bool Guests::Join(Act& act) {
  bool isFirst = !servers_.Sessions.IsWatched(act.TownId, &act.Me);
  servers_.Sessions.Of(act.Me).IsWatching = true;
  if (isFirst) return false;
  constexpr double kSecondsToAppear = 0.5;
  for (auto& [guest, spawn] : visits_[act.TownId].Present) {
    act.NotifyAfter(0, "TownRoomJoinNoti", {{"AvatarId", guest}});
    if (!spawn.empty()) act.NotifyAfter(kSecondsToAppear, "PositionSpawnRoute", spawn);
  }
  return true;
}

void Guests::Begin(std::int64_t townId, const std::vector<Step>& steps) {
  Visit& visit = visits_[townId];
  visit.Number++;
  visit.Present.clear();
  GoOn(townId, steps);
}

void Guests::GoOn(std::int64_t townId, const std::vector<Step>& steps) {
  for (const Step& step : steps) {
    After(townId, step.After, [=, this] { Take(townId, step); });
  }
}

// Always counts from now, even in late work: after a night in which the machine slept, the guests do not catch up on
// what they have missed.
void Guests::After(std::int64_t townId, double seconds, std::function<void()> work) {
  servers_.Agenda.At(Now().AddSeconds(seconds), [=, this, number = visits_[townId].Number] {
    Visit& visit = visits_[townId];
    if (visit.Number != number) return;
    if (servers_.Sessions.IsWatched(townId)) return work();
    visit.Number++;
    visit.Present.clear();
  });
}

bool Guests::IsThere(std::int64_t townId, std::int64_t guest) const {
  auto visit = visits_.find(townId);
  return visit != visits_.end() && visit->second.Present.contains(guest);
}

void Guests::StayPut(const Player& player, std::int64_t townId) {
  // Waits until the player's route has been handled. A route has no answer after which this could be sent.
  After(townId, 0, [=, this, &player] {
    for (auto [guest, spawn] : visits_[townId].Present) {
      if (!spawn.contains("Action")) continue;
      spawn["Broadcast"] = false;  // the client need not send its own place
      spawn.erase("PeerInfo");     // the client knows the guest already
      servers_.Sessions.Send(player, *MakeRecord(TypeNamed("PositionSpawnRoute"), spawn));
    }
  });
}

void Guests::Take(std::int64_t townId, const Step& step) {
  if (IsInNameOfPlayed(step.Fields)) return;
  Remember(visits_[townId], step);
  servers_.Sessions.SendToWatching(townId, *MakeRecord(TypeNamed(step.Send), step.Fields));
}

void Guests::Remember(Visit& visit, const Step& step) {
  const Json& fields = step.Fields;
  if (step.Send == "TownRoomJoinNoti") visit.Present[fields["AvatarId"]] = Json::object();
  if (step.Send == "TownRoomLeaveNoti") visit.Present.erase(fields["AvatarId"].get<std::int64_t>());
  auto guest = visit.Present.find(fields.value("ActorId", std::int64_t{0}));
  if (guest == visit.Present.end()) return;
  Json& spawn = guest->second;
  std::string deed = step.Send.substr(0, step.Send.rfind("Route"));
  if (deed == "PositionSpawn") {
    spawn.erase("Action");
    spawn.update(fields);
  } else if (deed == "PositionMove") {
    spawn.erase("Action");
    spawn.update(
        {{"CurPos", fields["TarPos"]}, {"CurAngle", fields["TarAngle"]}, {"SyncId", fields.value("SyncId", 0)}});
  } else if (deed.starts_with("Un")) {
    spawn.erase("Action");
  } else if (std::ranges::any_of(TypeNamed("SpawnAction").fields, [&](auto& field) { return field.name == deed; })) {
    spawn["Action"] = {{deed, fields}};
  }
}

// Whether the fields name a speaker who is a signed-in player. Guests must not speak for such a player.
bool Guests::IsInNameOfPlayed(const Json& fields) const {
  if (!fields.is_structured()) return false;
  if (fields.is_object() && fields.contains("SenderId")) {
    const Player* speaker = servers_.World.FindPlayer(fields["SenderId"]);
    if (speaker && servers_.Sessions.IsOnline(*speaker)) return true;
  }
  return std::ranges::any_of(fields, [this](const Json& part) { return IsInNameOfPlayed(part); });
}

}  // namespace sandbox
