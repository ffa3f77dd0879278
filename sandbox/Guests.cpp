#include "sandbox/Guests.h"

#include "engine/thrift/RecordType.h"
#include "sandbox/Operators.h"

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
  for (const Step& step : steps) {
    servers_.Agenda.After(step.After, [=, this, number = visit.Number] { Take(townId, number, step); });
  }
}

bool Guests::IsThere(std::int64_t townId, std::int64_t guest) const {
  auto visit = visits_.find(townId);
  return visit != visits_.end() && visit->second.Present.contains(guest);
}

void Guests::Take(std::int64_t townId, int number, const Step& step) {
  Visit& visit = visits_[townId];
  if (visit.Number != number) return;
  if (!servers_.Sessions.IsWatched(townId)) {
    visit.Number++;
    return visit.Present.clear();
  }
  if (IsInNameOfPlayed(step.Fields)) return;
  Remember(visit, step);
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
    spawn.update({{"CurPos", fields["TarPos"]}, {"CurAngle", fields["TarAngle"]}, {"SyncId", fields["SyncId"]}});
  } else if (deed.starts_with("Un")) {
    spawn.erase("Action");
  } else if (std::ranges::any_of(TypeNamed("SpawnAction").fields, [&](auto& field) { return field.name == deed; })) {
    spawn["Action"] = {{deed, fields}};
  }
}

// Nobody speaks for one of the two players while a person plays them.
bool Guests::IsInNameOfPlayed(const Json& fields) const {
  if (!fields.is_structured()) return false;
  if (fields.is_object() && fields.contains("SenderId")) {
    const Player* speaker = servers_.World.FindPlayer(fields["SenderId"]);
    if (speaker && servers_.Sessions.IsOnline(*speaker)) return true;
  }
  return std::ranges::any_of(fields, [this](const Json& part) { return IsInNameOfPlayed(part); });
}

}  // namespace sandbox
