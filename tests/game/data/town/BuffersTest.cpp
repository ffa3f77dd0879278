/*
 * Checks how skill effects add up to the rate by which work is shortened. Effects reach the sum
 * from the town-wide buffer, from workers at their place and from elves that follow a worker or
 * the player. The tests give each source a different size, so the sum shows which of them took
 * part. Use must come before a rate is asked for, as it installs the buffers and workers on the
 * avatar.
 */
#include "game/data/people/MasterData.h"
#include "game/data/pets/ElfPetData.h"
#include "game/data/town/BufferController.h"
#include "game/data/town/BufferData.h"
#include "schema/design/Skill.h"
#include "schema/wire/Elf.h"
#include "schema/wire/Master.h"
#include "schema/wire/Skill.h"
#include "tests/game/data/town/TownTest.h"

namespace {

namespace buffers {

using BufferController::GetShortenTimeRate;
using enum Kivra::Blueprint::SkillEffectObject;

constexpr int kHere = 1;  // the first land of the town

// Effect 1 shortens the time of everything, 2 of farms, 3 of factories, 4 of two crops, and 5 of the player's own work
// on farms.
class BuffersTest : public TownTest {
 protected:
  using Effects = std::vector<std::shared_ptr<Kivra::SkillEffect>>;

  // The effects end a minute from now, so they all run until a test changes their end.
  Effects Read(std::string_view json) const {
    auto effects = RecordsOf<Kivra::SkillEffect>(json);
    for (auto& effect : effects) effect->SetEndTime(Now().AddMinutes(1));
    return effects;
  }
  // The neighbouring place gets an empty entry, so the effects are found only if the worker's
  // entry is looked up by place and not simply taken from the front.
  std::shared_ptr<Kivra::MasterInfo> Worker(int number, int level, int place, std::string_view effects) const {
    auto worker = std::make_shared<Kivra::MasterInfo>();
    worker->SetMasterId(number);
    worker->SetLevel(level);
    auto works = std::make_shared<Kivra::SkillEffectInfo>();
    works->SetSkillEffectList(Read(effects));
    worker->SetWorkingSkillEffects({{place - 1, std::make_shared<Kivra::SkillEffectInfo>()}, {place, works}});
    return worker;
  }
  // An elf brings 1 from its effect, and skill 9 adds 50 for each level above the first: 1 at
  // level 1, 51 at level 2.
  void AddElf(int number, std::string_view json) {
    auto elf = RecordOf<Kivra::Elf>(json);
    elf->SetSkillEffectList(Read(R"([{"ID": 1, "EffectValue": 1, "SkillId": 9}])"));
    data.MyAvatar->ElfPetDic[number] = std::make_shared<ElfPetData>(elf);
  }
  // Replaces buffers and workers as a whole, so nothing from an earlier call is left. The same
  // workers go to both objects.
  void Use(const Effects& effects, const std::vector<std::shared_ptr<Kivra::MasterInfo>>& workers = {}) {
    data.MyAvatar->BufferData = std::make_shared<BufferData>(effects, workers);
    data.MyAvatar->MasterData = std::make_shared<MasterData>(workers);
  }

  DesignTables tables{
      {"SkillV2Effect", R"({"1": {"EffectObject": "All", "EffectType": "ShortenTimeRate", "EffectObjectId": [0]},
                                            "2": {"EffectObject": "Farm", "EffectType": "ShortenTimeRate", "EffectObjectId": [0]},
                                            "3": {"EffectObject": "Factory", "EffectType": "ShortenTimeRate", "EffectObjectId": [0]},
                                            "4": {"EffectObject": "Farm", "EffectType": "ShortenTimeRate", "EffectObjectId": [101, 102]},
                                            "5": {"EffectObject": "Farm", "EffectType": "PlayerShortenTimeRate"}})"},
      {"SkillV2", R"({"9": {"LevelValue": 50}})"}};
};

TEST_F(BuffersTest, WorkOnWhatTheyAreFor) {
  // Each value is a power of ten, so a digit of the sum stands for one effect. Crop 102 gets 1 +
  // 10 + 1000 = 1011, and crop 103 misses the 1000 meant for two other crops. The last effect
  // holds in towns 3 and 4 alone and makes 100011 there. Effect 99 has no row, so its 7 never
  // shows.
  Use(Read(R"([{"ID": 1, "EffectValue": 1}, {"ID": 2, "EffectValue": 10}, {"ID": 3, "EffectValue": 100},
               {"ID": 4, "EffectValue": 1000}, {"ID": 5, "EffectValue": 10000}, {"ID": 99, "EffectValue": 7},
               {"ID": 2, "EffectValue": 100000, "TownRefList": [3, 4]}])"));
  struct {
    Kivra::Blueprint::SkillEffectObject object;
    int id, town, rate;
  } cases[] = {{Farm, 102, kHere, 1011},   {Farm, 103, kHere, 11}, {Farm, 0, kHere, 1011},
               {Factory, 101, kHere, 101}, {Tree, 101, kHere, 1},  {Farm, 103, 4, 100011}};
  for (auto& c : cases) EXPECT_EQ(GetShortenTimeRate(c.object, c.id, 0, c.town), c.rate) << c.id << " in " << c.town;
  // The player's own effect is kept out of the common rate above and is answered only here, for
  // number 0 and not for a particular crop.
  EXPECT_EQ(BufferController::GetPlayerShortenTimeRate(Farm, 0, 0, kHere), 10000);
  EXPECT_EQ(BufferController::GetPlayerShortenTimeRate(Farm, 1, 0, kHere), 0) << "it is meant for nothing of its own";

  // An effect that ends at this very moment is already over. The first buffer is the one that
  // trees had.
  data.MyAvatar->BufferData->buffers[0].endTime = Now();
  EXPECT_EQ(GetShortenTimeRate(Tree, 0, 0, kHere), 0) << "it is over";
}

TEST_F(BuffersTest, WorkersHelpWhereTheyWork) {
  Use(Read(R"([{"ID": 1, "EffectValue": 10000}])"),
      {Worker(1, 3, 5, R"([{"ID": 1, "EffectValue": 1000, "SkillId": 9}])"),
       Worker(2, 1, 7, R"([{"ID": 1, "EffectValue": 500, "SkillId": 9}])")});
  AddElf(1, R"({"FollowLead": true, "Level": 1})");
  AddElf(2, R"({"MasterId": 1, "Level": 2})");
  // The worker gives 1000 and, at level 3, two steps of 50; the elf of level 2 gives 1 and one
  // step of 50. Together with the town's 10000 this makes 11151. The player's own elf adds nothing
  // where a worker stands.
  EXPECT_EQ(GetShortenTimeRate(Farm, 0, 5, kHere), 10000 + 1000 + 2 * 50 + 1 + 50)
      << "with the elf that follows the worker";
  EXPECT_EQ(GetShortenTimeRate(Farm, 0, 6, kHere), 10000 + 1) << "with the player's own elf";
  EXPECT_EQ(GetShortenTimeRate(Farm, 0, 7, kHere), 10000 + 500) << "levels add nothing at first";

  // The record passed in is a new one, so the worker is found by number and not by identity.
  // Worker 4 has no buffers and changes nothing. Place 5 then counts as empty, and the player's
  // own elf helps there again.
  data.MyAvatar->BufferData->RemoveMasterBufferData(*Worker(1, 3, 5, "[]"));
  data.MyAvatar->BufferData->RemoveMasterBufferData(*Worker(4, 3, 5, "[]"));
  EXPECT_EQ(GetShortenTimeRate(Farm, 0, 5, kHere), 10000 + 1);
}

}  // namespace buffers
}  // namespace
