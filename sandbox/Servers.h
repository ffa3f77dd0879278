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
  // None for what the clients tell each other.
  std::shared_ptr<const engine::thrift::Record> Answer;
  sandbox::Mischief Mischief;
};

// What all the servers share: the world, what they can answer, and who has signed in.
class Servers {
 public:
  explicit Servers(const sandbox::World::Sources& world);

  // What a server answers to the record that came under this number. Whatever is wrong with it stands in the journal.
  Reply Answer(const Answers& answers, std::int32_t id, std::string_view bytes, Caller& caller);

  // Does what is due.
  void CatchUp();
  // Has a debt of the world's State["Debts"] paid when its time has come.
  void Remember(const Json& debt);
  // What happens in the world at that time by itself, whoever is there. It is done for the first player.
  void Plan(engine::DateTime date, const Act::Work& work);

  // What the world's answers/ hold for a request that no code answers; nothing when they have none.
  std::shared_ptr<const engine::thrift::Record> FixedAnswerTo(const engine::thrift::RecordType& request) const;

  // Something goes wrong with the next answers to this request or file, so many times.
  void Misbehave(const std::string& name, Mischief mischief, int times);
  Mischief TakeMischief(std::string_view name);

  sandbox::World World;
  sandbox::Archives Archives;
  sandbox::Journal Journal;
  sandbox::Sessions Sessions;
  sandbox::Agenda Agenda;
  sandbox::Guests Guests{*this};
  sandbox::Mood Mood;
  // What each server can answer.
  Answers EntryPoint, Dispatch, Town;
  std::uint16_t WebPort = 0, DispatchPort = 0, TownPort = 0;
  bool IsForOneDevice = false;

  // The nonces that a wallet may still sign, with the tokens that belong to them.
  std::map<std::string, std::string> Nonces;

 private:
  using Record = engine::thrift::Record;

  void Pay(int debt);
  void PassOn(const Record& route, Caller& caller);
  std::shared_ptr<const Record> Make(const Answers& answers, const Record& request, Caller& caller);

  std::map<std::string, std::pair<Mischief, int>, std::less<>> mischief_;
};

}  // namespace sandbox
