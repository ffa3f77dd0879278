#pragma once

#include "engine/thrift/RecordType.h"
#include "sandbox/Act.h"

#include <functional>
#include <memory>
#include <string>
#include <type_traits>
#include <unordered_map>

namespace sandbox {

class Caller;

// How far a client has come on its connection to a server.
enum class Stage { Stranger, SignedIn, InTown };

// What one of the servers can answer. Each feature has a file in answers/, which the build finds: FarmAnswers.cpp
// defines AddFarmAnswers(Answers&). README.md shows one.
class Answers {
 public:
  using Record = engine::thrift::Record;
  struct Answer {
    std::function<std::shared_ptr<Record>(const Record&, Caller&)> Make;
    // Who has not come so far is turned away.
    Stage From = Stage::InTown;
    // Of what a player in a town asks.
    Act::Work Work = {};
  };

  // What a player in a town asks. Throws for a request that does not exist or has its answer already.
  void On(const std::string& request, Act::Work work);
  // With the result for the refusals that its answer has no word for.
  void On(const std::string& request, const std::string& otherwise, Act::Work work);

  // What somebody owes a player by then (Act::Owe), under the name of the deed.
  void Later(const std::string& deed, Act::Work work);
  // Throws for a deed that nobody knows.
  const Act::Work& DeedNamed(const std::string& deed) const { return deeds_.at(deed); }

  // The steps of signing in, which come before there is a player to act for.
  template <class Request, class Function>
  void Add(Function function, Stage from = Stage::InTown) {
    using Ack = std::invoke_result_t<Function, const Request&, Caller&>;
    auto make = [function](const Record& request, Caller& caller) -> std::shared_ptr<Record> {
      return std::make_shared<Ack>(function(static_cast<const Request&>(request), caller));
    };
    Put(Request::kRecordType, {make, from});
  }

  const Answer* Find(const engine::thrift::RecordType& request) const;

 private:
  void Put(const engine::thrift::RecordType& request, Answer answer);

  std::unordered_map<const engine::thrift::RecordType*, Answer> answers_;
  std::unordered_map<std::string, Act::Work> deeds_;
};

// FarmCropAddReq is answered with a FarmCropAddAck, most of a guild's requests with an AssociationAck.
const engine::thrift::RecordType& AnswerTypeOf(const engine::thrift::RecordType& request);

// The files of signin/.
void AddEntryPointAnswers(Answers& answers);
void AddDispatchAnswers(Answers& answers);
void AddArrivalAnswers(Answers& answers);
// Those of answers/.
void AddFeatureAnswers(Answers& answers);

}  // namespace sandbox
