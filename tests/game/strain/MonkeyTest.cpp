#include "tests/game/strain/Monkey.h"

#include "engine/thrift/RecordType.h"
#include "game/ui/framework/UIManager.h"

#include <gmock/gmock.h>

namespace {

// One of the answer's own results, other than success.
std::optional<int> AnyRefusal(const engine::thrift::RecordType& answer, Random& chance) {
  for (const engine::thrift::Field& field : answer.fields) {
    if (field.name != std::string_view("Result") || field.type.kind != engine::thrift::Kind::Enum) continue;
    auto results = field.type.Names().members;
    const auto& result = results[chance.Next(static_cast<int>(results.size()))];
    if (result.name != "Success") return result.value;
  }
  return std::nullopt;
}

// One request in ten goes wrong.
sandbox::Mood BadMood(int seed) {
  return [chance = std::make_shared<Random>(seed)](const engine::thrift::RecordType& answer) -> sandbox::Mischief {
    int draw = chance->Next(100);
    if (draw < 5) return {.Result = AnyRefusal(answer, *chance)};
    if (draw < 8) return {.Delay = static_cast<double>(chance->Next(1, 8))};
    return {.IsSilent = draw == 8, .IsCut = draw == 9};
  };
}

TEST_F(Monkey, BreaksNothingAndCanWalkAgain) {
  SCOPED_TRACE(fmt::format("seed {}", seed));
  Arrive();
  for (int step = 0; step < steps; step++) {
    Act();
    Pass(0.3);
    EXPECT_THAT(TakeComplaints(), testing::IsEmpty()) << "step " << step;
  }
  FindTheWayHome();
  ASSERT_TRUE(IsWalkingAtHome()) << "state " << static_cast<int>(UIManager::Instance().GetCurrentState());
  ExpectSameAfterSignIn();
}

TEST_F(Monkey, LosesNothingToABadServer) {
  SCOPED_TRACE(fmt::format("seed {}", seed));
  Arrive();
  servers->Misbehave(BadMood(seed));
  for (int step = 0; step < steps; step++) {
    Act();
    Pass(0.3);
  }
  servers->Misbehave(sandbox::Mood());
  Pass(40);  // what is not answered by now has been given up
  FindTheWayHome();
  ASSERT_TRUE(IsWalkingAtHome()) << "state " << static_cast<int>(UIManager::Instance().GetCurrentState());
  TakeComplaints();  // each failure is logged
  ExpectSameAfterSignIn();
}

}  // namespace
