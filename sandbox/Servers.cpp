/*
 * Turns a client's message into a reply, and runs work that is planned for later. The message's
 * number picks a record type, the bytes are read into a record of that type, and the record then
 * goes one of two ways. A route is passed on to the others in the sender's town, while a request
 * is answered by ordered mischief, by code or by the world's stored results. Planned work waits in
 * the agenda and looks at the clock again when it runs, so it plans itself anew if the clock was
 * put back.
 */
#include "sandbox/Servers.h"

#include "engine/thrift/Protocol.h"
#include "sandbox/Caller.h"
#include "sandbox/rules/Contests.h"
#include "schema/Registry.h"
#include "schema/wire/Login.h"

#include <fmt/format.h>

#include <stdexcept>
#include <unordered_map>

using engine::thrift::Record;
using engine::thrift::RecordType;
using engine::thrift::Role;

namespace sandbox {
namespace {

// Returns the type of a record that clients send, by its number, or nullptr.
const RecordType* FindSent(std::int32_t id) {
  // Built at the first call and then kept. Answers and notifications are left out, so their
  // numbers count as unknown when a client sends them.
  static const auto types = [] {
    std::unordered_map<std::int32_t, const RecordType*> types;
    for (const RecordType* type : Kivra::AllRecordTypes()) {
      if (type->role == Role::Request || type->role == Role::Route) types[type->messageId] = type;
    }
    return types;
  }();
  auto type = types.find(id);
  return type == types.end() ? nullptr : type->second;
}

// The message goes to the caller's complaints as well as into the record. The request's name in it
// is empty while the number is still unknown.
std::shared_ptr<const Record> Error(Kivra::ErrorCode code, Caller& caller, const std::string& message) {
  caller.Complain(message);
  auto error = std::make_shared<Kivra::ErrorAck>();
  error->SetCode(code);
  error->SetRequestType(std::string(caller.Request));
  error->SetMessage(message);
  return error;
}

}  // namespace

Servers::Servers(const sandbox::World::Sources& world) : World(world), Archives(world.Archives) {
  AddEntryPointAnswers(EntryPoint);
  AddDispatchAnswers(Dispatch);
  AddArrivalAnswers(Town);
  AddFeatureAnswers(Town);
  // Debts lie in the world's state but the jobs that pay them do not, so the debts found there get
  // new jobs here.
  for (const Json& debt : World.State["Debts"]) Remember(debt);
  PlanContest(*this);
  PlanMatch(*this);
}

void Servers::CatchUp() {
  Agenda.CatchUp();
  World.KeepTheRest(false);
}

void Servers::Remember(const Json& debt) {
  // The job keeps the debt's number and not the reference, which may be gone by then. Pay looks
  // the entry up again.
  Agenda.At(Date(debt, "At"), [this, number = Number(debt, "No")] { Pay(number); });
}

void Servers::Pay(int number) {
  Json& debts = World.State["Debts"];
  // A copy, because the entry is erased below while its creditor, town, fields and deed are still
  // needed.
  const Json debt = *Find(debts, "No", number);
  if (Date(debt, "At") > Now()) return Remember(debt);  // the clock was put back
  // Erased before the creditor is looked up, so a debt to an unknown player is dropped and does
  // not come back.
  Erase(debts, "No", number);
  Player* creditor = World.FindPlayer(debt.at("Creditor"));
  if (!creditor) return;
  Act act(*this, *creditor, debt.at("TownId"));
  act.Request = debt.at("Fields");
  act.Run(Town.DeedNamed(debt.at("Deed")));
  act.Announce();
}

void Servers::Plan(engine::DateTime date, const Act::Work& work) {
  // The date and the work are captured by value, since the job runs after the references given to
  // Plan may have ended.
  Agenda.At(date, [this, date, work] {
    if (date > Now()) return Plan(date, work);  // the clock was put back
    Player& first = World.Players[0];
    Act act(*this, first, first.Id());
    act.Run(work);
    act.Announce();
  });
}

Reply Servers::Answer(const Answers& answers, std::int32_t id, std::string_view bytes, Caller& caller) {
  // Cleared first, so that the error for an unknown number does not carry the name of an earlier
  // request.
  caller.Request = {};
  const RecordType* type = FindSent(id);
  if (!type) {
    return {Error(Kivra::ErrorCode::UnknownMessage, caller, fmt::format("No request has the number {}", id)), {}};
  }
  caller.Request = type->ShortName();
  std::shared_ptr<Record> request = type->Make();
  try {
    engine::thrift::Reader reader(bytes);
    request->Read(reader);
    // Extra bytes are noted but the request is still answered. A record that cannot be read ends
    // in an error instead.
    if (reader.Position() != bytes.size()) caller.Complain("more bytes follow the record");
  } catch (const std::exception& error) {
    return {Error(Kivra::ErrorCode::DeserialzationFailed, caller, error.what()), {}};
  }
  Journal.Count(caller.Request, request);
  // Routes are counted in the journal but return before mischief is taken, so they use up none of
  // the ordered times.
  if (type->role == Role::Route) return PassOn(*request, caller), Reply{};

  // Mischief ordered for this request goes before the mood. Without a mood, TakeMischief is asked
  // in either case and gives an empty one if nothing was ordered.
  bool isUpToMood = Mood && !mischief_.contains(caller.Request);
  Reply reply{nullptr, isUpToMood ? Mood(AnswerTypeOf(*type)) : TakeMischief(caller.Request)};
  const Mischief& mischief = reply.Mischief;
  // With an ordered Result, the code for the request does not run, so the request changes nothing
  // in the world.
  if (mischief.Result) {
    reply.Answer = MakeRecord(AnswerTypeOf(*type), {{"Result", *mischief.Result}});
  } else {
    reply.Answer = Make(answers, *request, caller);
  }
  // Unlike a Result, this swaps the answer after Make has run, so what the request did to the
  // world stays done.
  if (mischief.Instead) reply.Answer = mischief.Instead;
  return reply;
}

// Sends a message on to the others in the sender's town.
void Servers::PassOn(const Record& route, Caller& caller) {
  if (caller.Progress != Stage::InTown || !caller.Session().Town) return;
  std::int64_t self = caller.Player->Id();
  // A route without an ActorId counts as the sender's own, because the sender's number is the
  // default.
  if (FieldsOf(route).value("ActorId", self) != self) return caller.Complain("speaks for somebody else");
  Sessions.SendToOthers(*caller.Player, *caller.Session().Town, route);
  if (route.GetRecordType().ShortName() == "PositionSpawnRoute") Guests.StayPut(*caller.Player, *caller.Session().Town);
}

std::shared_ptr<const Record> Servers::Make(const Answers& answers, const Record& request, Caller& caller) {
  const Answers::Answer* answer = answers.Find(request.GetRecordType());
  // A request that no code answers needs the last stage named here, InTown. The others state their
  // own first stage.
  if (caller.Progress < (answer ? answer->From : Stage::InTown)) {
    bool isStranger = caller.Progress == Stage::Stranger;
    return Error(isStranger ? Kivra::ErrorCode::NotAuthenticated : Kivra::ErrorCode::NotLoggedin, caller,
                 isStranger ? "comes before the client has signed in" : "comes before the town was entered");
  }
  try {
    if (answer) return answer->Make(request, caller);
    // The stored result is asked for after the code, so code wins when both know the request.
    if (auto fixed = FixedAnswerTo(request.GetRecordType())) return fixed;
    return Error(Kivra::ErrorCode::UnknownMessage, caller, "has no place in sandbox/answers/ yet");
  } catch (const std::exception& error) {
    return Error(Kivra::ErrorCode::HandlerException, caller, error.what());
  }
}

std::shared_ptr<const Record> Servers::FixedAnswerTo(const RecordType& request) const {
  std::string name(request.ShortName());
  const Json results = World.Read("answers/Results");
  return results.contains(name) ? MakeRecord(AnswerTypeOf(request), {{"Result", results[name]}}) : nullptr;
}

void Servers::Misbehave(const std::string& name, Mischief mischief, int times) {
  // Checks the arguments now, so that the test gets the error for a mistake in them, and not the client.
  if (name.ends_with("Req")) TypeNamed(name);
  if (mischief.Result) MakeRecord(AnswerTypeOf(TypeNamed(name)), {{"Result", *mischief.Result}});
  // Replaces an earlier order under the same name, together with what was left of its count.
  mischief_[name] = {std::move(mischief), times};
}

Mischief Servers::TakeMischief(std::string_view name) {
  auto found = mischief_.find(name);
  if (found == mischief_.end()) return {};
  Mischief mischief = found->second.first;
  // With times = 2, the first call lowers the count to 1 and the second to 0, which erases the
  // order. The copy above must come before that.
  if (--found->second.second <= 0) mischief_.erase(found);
  return mischief;
}

}  // namespace sandbox
