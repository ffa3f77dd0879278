/*
 * Answers GetContractInfoReq with the address of the chain path on the local web port.
 */
#include "sandbox/Answers.h"
#include "sandbox/Operators.h"

#include <fmt/format.h>

namespace sandbox {

void AddChainAnswers(Answers& answers) {
  answers.On("GetContractInfoReq", [](Act& act) {
    act.Answer["SerratRPC"] = fmt::format("http://127.0.0.1:{}/chain", act.Servers.WebPort);
  });
}

}  // namespace sandbox
