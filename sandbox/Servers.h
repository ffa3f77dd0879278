#pragma once

#include "sandbox/Agenda.h"
#include "sandbox/Answers.h"
#include "sandbox/Archives.h"
#include "sandbox/Guests.h"
#include "sandbox/Journal.h"
#include "sandbox/Mischief.h"
#include "sandbox/Sessions.h"
#include "sandbox/World.h"

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <string_view>

namespace sandbox {

class Caller;

struct Reply {
  // nullptr for routes, which clients send to each other.
  std::shared_ptr<const engine::thrift::Record> Answer;
  sandbox::Mischief Mischief;
};

// What all the servers share: the world, the answers, and the players who have signed in.
class Servers {
 public:
  explicit Servers(const sandbox::World::Sources& world);

  // Answers the record that came under the number `id`. Whatever is wrong with the record is noted in the journal.
  Reply Answer(const Answers& answers, std::int32_t id, std::string_view bytes, Caller& caller);

  // Does all planned work that is due.
  void CatchUp();
  // Plans to pay a debt of the world's State["Debts"] when it is due.
  void Remember(const Json& debt);
  // Plans work that changes the world at this date, whoever is signed in. It runs as an act of the first player.
  void Plan(engine::DateTime date, const Act::Work& work);

  // Returns the answer that the world's answers/Results.json has for a request that no code answers. nullptr if it has
  // none.
  std::shared_ptr<const engine::thrift::Record> FixedAnswerTo(const engine::thrift::RecordType& request) const;

  // Makes the next `times` answers to this request or file go wrong.
  void Misbehave(const std::string& name, Mischief mischief, int times);
  Mischief TakeMischief(std::string_view name);

  sandbox::World World;
  sandbox::Archives Archives;
  sandbox::Journal Journal;
  sandbox::Sessions Sessions;
  sandbox::Agenda Agenda;
  sandbox::Guests Guests{*this};
  sandbox::Mood Mood;
  // The requests that each server can answer.
  Answers EntryPoint, Dispatch, Town;
  std::uint16_t WebPort = 0, DispatchPort = 0, TownPort = 0;
  bool IsForOneDevice = false;

  // The nonces that a wallet may still sign, each with its token.
  std::map<std::string, std::string> Nonces;

 private:
  using Record = engine::thrift::Record;

  void Pay(int debt);
  void PassOn(const Record& route, Caller& caller);
  std::shared_ptr<const Record> Make(const Answers& answers, const Record& request, Caller& caller);

  std::map<std::string, std::pair<Mischief, int>, std::less<>> mischief_;
};

}  // namespace sandbox
