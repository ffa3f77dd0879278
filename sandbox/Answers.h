#pragma once

#include "engine/thrift/RecordType.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <type_traits>
#include <unordered_map>

namespace sandbox {

class Caller;

// How far a client has come on its connection to a server.
enum class Stage { Stranger, SignedIn, InTown };

// What one of the servers can answer. Each request has its place in one of the files of answers/:
//
//   answers.Add<Kivra::FarmCropAddReq>([](auto& request, Caller& caller) {
//     Kivra::FarmCropAddAck ack;
//     ...
//     return ack;
//   });
class Answers {
 public:
  using Record = engine::thrift::Record;
  struct Answer {
    std::function<std::shared_ptr<Record>(const Record&, Caller&)> Make;
    const engine::thrift::RecordType* Type = nullptr;
    // Who has not come so far is turned away.
    Stage From = Stage::InTown;
  };

  template <class Request, class Function>
  void Add(Function function, Stage from = Stage::InTown) {
    using Ack = std::invoke_result_t<Function, const Request&, Caller&>;
    auto make = [function](const Record& request, Caller& caller) -> std::shared_ptr<Record> {
      return std::make_shared<Ack>(function(static_cast<const Request&>(request), caller));
    };
    answers_[&Request::kRecordType] = {make, &Ack::kRecordType, from};
  }

  const Answer* Find(const engine::thrift::RecordType& request) const {
    auto answer = answers_.find(&request);
    return answer == answers_.end() ? nullptr : &answer->second;
  }

 private:
  std::unordered_map<const engine::thrift::RecordType*, Answer> answers_;
};

// One function for each file of answers/.
void AddEntryPointAnswers(Answers& answers);
void AddDispatchAnswers(Answers& answers);
void AddTownAnswers(Answers& answers);
void AddRefreshAnswers(Answers& answers);

}  // namespace sandbox
