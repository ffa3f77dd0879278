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

// How far a client has come in signing in.
enum class Stage { Stranger, SignedIn, InTown };

// The requests that one of the servers can answer. Each feature has a file in answers/, which the build finds:
// FarmAnswers.cpp defines AddFarmAnswers(Answers&). README.md shows one.
class Answers {
 public:
  using Record = engine::thrift::Record;
  struct Answer {
    std::function<std::shared_ptr<Record>(const Record&, Caller&)> Make;
    // How far a client must have come. Before that, the request is refused.
    Stage From = Stage::InTown;
    // Set only for the requests of a player in a town.
    Act::Work Work = {};
  };

  // Adds the answer to a request of a player in a town. Throws if there is no such request or it already has an answer.
  void On(const std::string& request, Act::Work work);
  // Like the above. `otherwise` is the result for refusals whose own results the answer does not know.
  void On(const std::string& request, const std::string& otherwise, Act::Work work);

  // Adds a deed that Act::Owe can plan.
  void Later(const std::string& deed, Act::Work work);
  // Throws if there is no such deed.
  const Act::Work& DeedNamed(const std::string& deed) const { return deeds_.at(deed); }

  // Adds an answer that `function` makes from the request and the caller, as for the steps of signing in.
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

// Returns the type of a request's answer: FarmCropAddAck for FarmCropAddReq, but AssociationAck for most requests of a
// guild.
const engine::thrift::RecordType& AnswerTypeOf(const engine::thrift::RecordType& request);

// Defined in signin/.
void AddEntryPointAnswers(Answers& answers);
void AddDispatchAnswers(Answers& answers);
void AddArrivalAnswers(Answers& answers);
// Adds the answers of all files in answers/.
void AddFeatureAnswers(Answers& answers);

}  // namespace sandbox
