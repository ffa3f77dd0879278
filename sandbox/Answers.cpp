/*
 * Maps each type of request to the code that answers it. On wraps the work of a feature in a
 * function that builds an Act for the caller's player and town, runs it and then calls Announce.
 * Put stores that function under the address of the request's type, which is also what Find looks
 * up. Deeds have a map of their own, by name.
 */
#include "sandbox/Answers.h"

#include "sandbox/Caller.h"
#include "sandbox/Servers.h"
#include "schema/Registry.h"

#include <stdexcept>

namespace sandbox {

void Answers::On(const std::string& request, Act::Work work) {
  const auto& type = TypeNamed(request);
  // The answer's type is looked up once, when the request is registered. The function needs a
  // player and a town in the session, hence Stage::InTown below.
  auto make = [work, &answerType = AnswerTypeOf(type)](const Record& asked, Caller& caller) {
    Act act(caller.Servers, *caller.Player, caller.Session().Town.value());
    act.Request = FieldsOf(asked);
    auto answer = act.Run(work, &answerType);
    act.Announce();
    return answer;
  };
  Put(type, {make, Stage::InTown, work});
}

void Answers::On(const std::string& request, const std::string& otherwise, Act::Work work) {
  On(request, [=](Act& act) {
    try {
      work(act);
    } catch (Refusal& refusal) {
      // The refusal is caught by reference, so the rethrown one carries the added result after its
      // own.
      refusal.Results += " " + otherwise;
      throw;
    }
  });
}

void Answers::Later(const std::string& deed, Act::Work work) {
  if (!deeds_.emplace(deed, std::move(work)).second) throw std::logic_error(deed + " is done twice");
}

void Answers::Put(const engine::thrift::RecordType& request, Answer answer) {
  if (!answers_.emplace(&request, std::move(answer)).second) {
    throw std::logic_error(std::string(request.name) + " is answered twice");
  }
}

const Answers::Answer* Answers::Find(const engine::thrift::RecordType& request) const {
  auto answer = answers_.find(&request);
  return answer == answers_.end() ? nullptr : &answer->second;
}

const engine::thrift::RecordType& AnswerTypeOf(const engine::thrift::RecordType& request) {
  std::string name(request.ShortName());
  if (name == "DailyMissionStepRewardCollectReq") return TypeNamed("DailyMissionStepCollectAck");
  if (name == "RouletteStatusCheckReq") return TypeNamed("GachaNewRenewAck");
  if (name == "OutfitOriginReplaceReq2") return TypeNamed("OutfitOriginReplaceAck2");
  // Cuts the name at its last "Req". A name that starts with "Association" keeps its own Ack if
  // such a record exists, and otherwise shares AssociationAck.
  name = name.substr(0, name.rfind("Req")) + "Ack";
  bool isCommon = name.starts_with("Association") && !Kivra::FindRecordType("Kivra." + name);
  return TypeNamed(isCommon ? "AssociationAck" : name);
}

}  // namespace sandbox
