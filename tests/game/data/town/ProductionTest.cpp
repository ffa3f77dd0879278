/*
 * Checks the data of what a town produces: factories, farms, trees, ranches, facilities, specialty
 * makers and the artifact mixer. Most tests set a finish time relative to Now() and ask what the
 * object reports just before, at and after it. The kinds differ at the exact moment: crops, fruit
 * and facilities are ready then, while factory products, animals' products and specialties are
 * not. Factories, ranches and facilities also read the shared data object, so tests fill that
 * before they ask.
 */
#include "engine/scene/Scene.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/town/production/ArtifactMixerData.h"
#include "game/data/town/production/FacilityData.h"
#include "game/data/town/production/FactoryData.h"
#include "game/data/town/production/FactoryProductData.h"
#include "game/data/town/production/FactorySkillData.h"
#include "game/data/town/production/FactorySkinData.h"
#include "game/data/town/production/FarmData.h"
#include "game/data/town/production/LivestockData.h"
#include "game/data/town/production/RanchData.h"
#include "game/data/town/production/SpecialtyMakerData.h"
#include "game/data/town/production/TreeData.h"
#include "schema/design/Artifact.h"
#include "schema/design/Factory.h"
#include "schema/wire/ArtifactMixer.h"
#include "schema/wire/Barn.h"
#include "schema/wire/Facility.h"
#include "schema/wire/Factory.h"
#include "schema/wire/FactoryProduct.h"
#include "schema/wire/Tree.h"
#include "tests/game/data/town/TownTest.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class ProductionTest : public TownTest {};

// -- Factories -----------------------------------------------------------------------------------

class FactoryTest : public ProductionTest {
 protected:
  // Number 5 is the key of this factory's queue in data.FactoryProducts, and 100 is its row in the
  // Factory table.
  FactoryTest() { factory.Set(5, 100, 1); }
  // Minutes count from now, so a negative value makes a product that has already finished.
  void Make(std::int64_t number, double minutes,
            Kivra::FactoryProductState state = Kivra::FactoryProductState::WaitOrComplete) {
    factory.AddProductItem(number, 50, Now().AddMinutes(minutes), state);
  }
  std::vector<std::int64_t> Complete() const {
    std::vector<std::int64_t> numbers;
    for (const auto& product : factory.GetCompleteProductList()) numbers.push_back(product->ProductNo());
    return numbers;
  }
  // Reads the queue from the shared data rather than through the factory, and so shows that both
  // see the same products.
  std::vector<double> MinutesLeft() {
    std::vector<double> minutes;
    for (const auto& product : data.FactoryProducts.Find(5)->Products) {
      // A product that was paid for gets the default DateTime as its end. It is shown as 0,
      // because the difference from now would be a huge negative number.
      bool isDone = product->FinishAt() == engine::DateTime();
      minutes.push_back(isDone ? 0 : (product->FinishAt() - Now()).TotalMinutes());
    }
    return minutes;
  }

  // Skin 4 and skill 2 belong to factory 200, so factory 100 has to pass them over.
  DesignTables tables{{"Factory", R"({"100": {}, "200": {}})"},
                      {"FactorySkin", R"({"1": {"Factory": 100, "Default": true}, "2": {"Factory": 100},
                                          "3": {"Factory": 100}, "4": {"Factory": 200}})"},
                      {"FactorySkill", R"({"1": {"Factory": 100, "Type": "ProductReorder"}, "2": {"Factory": 200}})"}};
  FactoryData factory;
};

TEST_F(FactoryTest, MakesOneProductAfterTheOther) {
  EXPECT_FALSE(factory.IsProcessing());
  EXPECT_FALSE(factory.HasCompleteProduct());
  Make(3, 2, Kivra::FactoryProductState::Hold);
  EXPECT_FALSE(factory.IsProcessing()) << "held back";
  // A product that ends exactly now is in between: no longer processing and not yet complete.
  Make(4, 0);
  EXPECT_FALSE(factory.IsProcessing() || factory.HasCompleteProduct()) << "at the very moment";
  // One product a minute past its end and one a minute before it make the factory complete and
  // processing at once.
  Make(1, -1);
  Make(2, 1);
  EXPECT_TRUE(factory.IsProcessing());
  EXPECT_TRUE(factory.HasCompleteProduct());
  EXPECT_THAT(Complete(), ElementsAre(1));
}

TEST_F(FactoryTest, PayingForAProductBringsTheNextOnesForward) {
  Make(1, -5), Make(2, 10), Make(3, 30), Make(4, 40, Kivra::FactoryProductState::Hold);
  // Product 2 is finished and the later ones move up by ten minutes: 30 becomes 20 and 40 becomes
  // 30, even though the last one is on hold. Product 1 lies before it and keeps its -5.
  factory.ProductFinishNow(2, engine::TimeSpan::FromMinutes(-10));
  EXPECT_THAT(MinutesLeft(), ElementsAre(-5, 0, 20, 30));
  EXPECT_THAT(Complete(), ElementsAre(1, 2));
}

TEST_F(FactoryTest, KnowsItsProductsByTheirWholeNumbers) {
  // The low 32 bits of this number are all zero, so code that cut it to an int would take it for
  // product 0.
  constexpr std::int64_t kBig = 1ll << 33;
  Make(0, 1), Make(kBig, 1);
  auto queue = data.FactoryProducts.Find(5);
  queue->ChangeProductState(kBig, Now(), Kivra::FactoryProductState::Hold, 7000, 2);
  EXPECT_EQ(queue->Products[1]->LuckyPowderCount(), 2);
  queue->Remove(kBig);
  // The second call finds nothing and must leave product 0 alone.
  queue->Remove(kBig);
  EXPECT_EQ(queue->Products.size(), 1u);
  // Product 0 never went on hold, so the change above reached only the big number.
  EXPECT_EQ(queue->Products[0]->State(), Kivra::FactoryProductState::WaitOrComplete);
  factory.SetProductList({});
  EXPECT_EQ(data.FactoryProducts.Find(5), queue) << "the queue stays when its products are told anew";
  EXPECT_THAT(queue->Products, IsEmpty());
}

TEST_F(FactoryTest, ShowsTheSkinThatWasAppliedLast) {
  // Gives the player a skin, applied or not, and returns the ID of the skin the factory then
  // shows, or 0 if there is none.
  auto own = [&](int skin, bool apply) {
    data.FactorySkins[skin] = std::make_shared<FactorySkinData>();
    data.FactorySkins[skin]->SetSkinData(skin, apply);
    factory.FindActiveSkin();
    return factory.ActiveSkinRef ? factory.ActiveSkinRef->ID() : 0;
  };
  EXPECT_EQ(own(4, true), 0) << "for other factories";
  // Owning a skin is not enough, it must be applied. Skin 1 below is shown without that because it
  // is the default one.
  EXPECT_EQ(own(2, false), 0);
  EXPECT_EQ(own(1, false), 1) << "the plain one";
  EXPECT_EQ(own(2, true), 2);
  // Nothing here takes skin 2 off again, so two applied skins compete and 3 has to win.
  EXPECT_EQ(own(3, true), 3);
}

TEST_F(FactoryTest, HasThePlayersSkillsWhileTheyLast) {
  auto add = [&](int skill, double minutes) {
    Kivra::FactorySkill record;
    record.SetSkillRef(skill);
    record.SetEndAt(Now().AddMinutes(minutes));
    data.MyAvatar->FactorySkills.push_back(std::make_shared<FactorySkillData>(record));
  };
  // In turn: one that ends right now, one for the other factory, and two of the same skill with 5
  // and 9 minutes left.
  add(1, 0), add(2, 5), add(1, 5), add(1, 9);
  factory.FindActiveSkill();
  // The second call must not add the skill again, so the list has to be rebuilt or checked for
  // duplicates.
  factory.FindActiveSkill();
  ASSERT_EQ(factory.ActiveSkills.size(), 1u);
  // Of the two that still run, the first in the player's list is taken, not the one that lasts
  // longest.
  EXPECT_EQ(factory.GetActiveSkill(1), data.MyAvatar->FactorySkills[2]);
  EXPECT_EQ(factory.GetActiveSkillByType(Kivra::Blueprint::FactorySkillType::ProductReorder),
            factory.GetActiveSkill(1));
  EXPECT_FALSE(factory.GetActiveSkill(2));

  // An end that equals the present moment counts as run out, though the entry is still in the
  // list.
  factory.ActiveSkills[0]->SetSkillTime(Now());
  EXPECT_FALSE(factory.GetActiveSkill(1));
  // The expired entry stays in front of the one with 9 minutes left, so the search by type has to
  // go on past it.
  factory.ActiveSkills.push_back(data.MyAvatar->FactorySkills[3]);
  EXPECT_TRUE(factory.GetActiveSkillByType(Kivra::Blueprint::FactorySkillType::ProductReorder))
      << "one that has run out does not hide the next";
}

// -- Farms and trees -----------------------------------------------------------------------------

TEST_F(ProductionTest, ACropIsRipeFromItsTimeOn) {
  DesignTables tables{{"Crop", R"({"50099": {}, "50100": {}, "50101": {}, "50102": {}, "50103": {}})"}};
  FarmData farm;
  // An empty field says it can be harvested, so a caller has to ask HasCrop as well.
  EXPECT_TRUE(farm.CanHarvest() && !farm.HasCrop()) << "nothing grows here";
  farm.SetCrop(50099, Now(), 0, 0);
  EXPECT_TRUE(farm.CanHarvest() && farm.HasCrop());
  // One millisecond before its time the crop is still unripe.
  farm.SetCrop(50099, Now().AddSeconds(0.001), 0, 0);
  EXPECT_FALSE(farm.CanHarvest());
  // 50100 and 50101 are star crops and 50102 is the golden seed. 50099 and 50103 check both edges
  // of that range, and 0 is an empty field.
  struct {
    int crop;
    bool isStar, isGolden;
  } cases[] = {{0, false, false},    {50099, false, false}, {50100, true, false},
               {50101, true, false}, {50102, false, true},  {50103, false, false}};
  for (auto& c : cases) {
    farm.SetCrop(c.crop, Now(), 0, 0);
    EXPECT_EQ(farm.IsZorvinStarCrop(), c.isStar) << c.crop;
    EXPECT_EQ(farm.IsGoldenSeed(), c.isGolden) << c.crop;
  }
}

TEST_F(ProductionTest, StardustIsStrewnOnceAndUnmixed) {
  // The first three numbers say how much of each stardust lies on the farm, and ticket is the one
  // to be used next. In both checks true means allowed. Ticket 7000 goes with lucky, 7001 with
  // special and 7002 with blue: with lucky 1, 7000 would be a repeat and 7001 a mixture. Ticket
  // 7005 belongs to none of them, so it may not repeat even on an untouched farm.
  struct {
    int lucky, special, blue, ticket;
    bool mayRepeat, mayMix;
  } cases[] = {
      {0, 0, 0, 7000, true, true},  {0, 0, 0, 7005, false, true}, {1, 0, 0, 7000, false, true},
      {1, 0, 0, 7001, true, false}, {0, 1, 0, 7001, false, true}, {0, 1, 0, 7002, true, false},
      {0, 0, 1, 7002, false, true}, {0, 0, 1, 7000, true, false}, {1, 0, 0, 7005, false, false},
  };
  FarmData farm;
  auto check = [&](bool allowed) {
    for (auto& c : cases) {
      farm.SetLuckyPowder(0, c.lucky, 0, c.special, c.blue);
      auto text = fmt::format("{} on {} {} {}", c.ticket, c.lucky, c.special, c.blue);
      EXPECT_EQ(farm.CheckDuplicateUsage(c.ticket), c.mayRepeat || allowed) << text;
      EXPECT_EQ(farm.CheckUsedOtherStardust(c.ticket), c.mayMix || allowed) << text;
    }
  };
  // Neither row sets the usage flags, so the strict rules apply; 7002 and 7005 have no row at all.
  DesignTables tables{{"LuckyPowder", R"({"1": {"TicketID": 7000}, "2": {"TicketID": 7001}})"}};
  check(false);
  std::string generous;
  // Now all four tickets allow both repeating and mixing, which has to override each refusal in
  // the cases, even for 7005.
  for (int ticket : {7000, 7001, 7002, 7005}) {
    generous += fmt::format(R"({}"{}": {{"TicketID": {}, "CombineUsage": true, "DuplicateUsage": true}})",
                            generous.empty() ? "" : ", ", ticket, ticket);
  }
  // The farm is not built anew, so its checks have to look at the table each time they are asked.
  tables.Set("LuckyPowder", "{" + generous + "}");
  check(true);
}

// The server only says Growing; whether there is fruit follows from the time that comes with it.
TEST_F(ProductionTest, ATreeBearsFruitUntilItIsDead) {
  using Server = Kivra::TreeState;
  using enum TreeData::TreeState;
  TreeData tree;
  tree.SetTreeState(Server::Growing, Now().AddSeconds(1), 3, 0);
  EXPECT_EQ(tree.State(), Growing);
  // The fruit is there at the very moment it is due.
  tree.SetTreeState(Server::Growing, Now(), 3, 0);
  EXPECT_EQ(tree.State(), HasFruit);
  tree.SetTreeState(Server::Dead, Now(), 0, 0);
  EXPECT_EQ(tree.State(), Dead);
  // The tree was dead before this call and has to stay so.
  tree.SetTreeState(static_cast<Server>(9), Now(), 0, 0);
  EXPECT_TRUE(tree.IsWilted()) << "an unknown state changes nothing";
}

// -- Ranches -------------------------------------------------------------------------------------

TEST_F(ProductionTest, AnAnimalIsFedAndThenGivesSomething) {
  LivestockData hen;
  struct {
    double seconds;  // until the product is ready; 0 if the animal is not producing
    // JustFed marks the step from hungry to producing, JustGathered the step from a finished
    // product to hungry. In the last step the animal turns hungry while its product was still a
    // minute away, so nothing was gathered.
    bool isHungry, hasProduct, justFed, justGathered;
  } steps[] = {{0, true, false, false, false}, {60, false, false, true, false}, {-1, false, true, false, false},
               {0, true, false, false, true},  {60, false, false, true, false}, {0, true, false, false, false}};
  for (auto& step : steps) {
    // The default DateTime means that nothing is being produced, which is what makes the animal
    // hungry.
    hen.SetProduceAt(step.seconds == 0 ? engine::DateTime() : Now().AddSeconds(step.seconds));
    EXPECT_EQ(hen.IsHungry(), step.isHungry) << step.seconds;
    EXPECT_EQ(hen.HasProduct(), step.hasProduct) << step.seconds;
    EXPECT_EQ(hen.JustFed, step.justFed) << step.seconds;
    EXPECT_EQ(hen.JustGathered, step.justGathered) << step.seconds;
  }
  hen.SetProduceAt(Now());
  EXPECT_FALSE(hen.HasProduct()) << "at the very moment";
}

TEST_F(ProductionTest, ARanchKnowsItsAnimals) {
  DesignTables tables{{"Ranch", R"({"1": {"Type": "Milk", "MaxLivestockQty": 3}})"},
                      {"Livestock", R"({"1": {"Type": "Egg", "Product": {"ItemRef": 8}},
                                        "2": {"Type": "Milk", "Product": {"ItemRef": 9}}})"}};
  RanchData ranch;
  ranch.Set(4, 1, 1);
  // The product comes from the Livestock row whose Type equals the ranch's: Milk leads to row 2
  // and item 9, not to the 8 of row 1.
  EXPECT_EQ(ranch.GetProduct(), 9);
  for (int number : {1, 2}) {
    data.Livestocks.push_back(std::make_shared<LivestockData>());
    // Animal 1 produces nothing and is hungry; animal 2 finished a second ago.
    data.Livestocks.back()->Set(static_cast<std::int16_t>(number), 2, 4,
                                number == 1 ? engine::DateTime() : Now().AddSeconds(-1), 1);
    ranch.AddLivestock(static_cast<std::int16_t>(number));
  }
  EXPECT_FALSE(ranch.IsFull());
  // Number 3 has no LivestockData. It still takes up a place, which makes three of MaxLivestockQty
  // 3, but the counts below have to skip it.
  ranch.AddLivestock(3);
  EXPECT_TRUE(ranch.IsFull());
  EXPECT_EQ(ranch.CalcHungryLivestockCount(), 1) << "the third is nowhere";
  EXPECT_EQ(ranch.CalcLivestockCountHasProduct(), 1);
  EXPECT_EQ(ranch.FindLivestock(&LivestockData::HasProduct), data.Livestocks[1]);
  // Animal 2 was the only one with a product, so the search then comes back empty.
  ranch.RemoveLivestock(2);
  EXPECT_FALSE(ranch.HasLivestock(2));
  EXPECT_FALSE(ranch.FindLivestock(&LivestockData::HasProduct));
}

// -- Others --------------------------------------------------------------------------------------

TEST_F(ProductionTest, AFacilityIsFinishedWithMaterials) {
  // Material2 is left out on purpose: the check has to pass over the gap and still ask for
  // Material3.
  DesignTables tables{
      {"Facility", R"({"1": {"Material1": {"ItemRef": 5, "Count": 2}, "Material3": {"ItemRef": 6, "Count": 1}},
                                       "2": {}})"},
      {"Stuff", R"({"5": {}, "6": {}})"}};
  FacilityData facility;
  facility.Set(1, 1, 1);
  // Replaces the player's whole storage before asking, so the cases do not add up.
  auto hold = [&](const char* items) {
    data.MyAvatar->Stuff = std::make_shared<StorageStuffData>(
        RecordOf<Kivra::BarnInfo>(fmt::format(R"({{"BarnItemList": {}}})", items)), false);
    return facility.CheckMatForComplete();
  };
  const char* enough = R"([{"BarnItemRef": 5, "BarnItemCount": 2}, {"BarnItemRef": 6, "BarnItemCount": 1}])";
  facility.SetState(Kivra::FacilityState::WaitForBuild, Now().AddSeconds(1));
  EXPECT_FALSE(hold(enough)) << "it takes time, too";
  // From its time on, exact moment included, only the materials decide.
  facility.SetState(Kivra::FacilityState::WaitForBuild, Now());
  EXPECT_TRUE(hold(enough));
  EXPECT_FALSE(hold(R"([{"BarnItemRef": 5, "BarnItemCount": 2}])"));
  // Row 2 asks for no materials, so an empty storage is enough.
  facility.Set(1, 2, 1);
  EXPECT_TRUE(hold("[]"));
}

TEST_F(ProductionTest, ASpecialtyIsThereAfterItsTime) {
  SpecialtyMakerData maker;
  // No finish time has been set, and the default one must not pass for a time in the past.
  EXPECT_FALSE(maker.HasProduct());
  maker.SetFinishAt(Now());
  EXPECT_FALSE(maker.HasProduct());
  maker.SetFinishAt(Now().AddSeconds(-1));
  EXPECT_TRUE(maker.HasProduct());
}

class MixerTest : public ProductionTest {
 protected:
  MixerTest() {
    mixer.Set(1, 1);
    mixer.SetMixerState(Kivra::ArtifactMixerState::Processing);
  }
  // Tells whoever watches UpdatedAt to look again. The tests call it after a setter, before they
  // read CanReward or CanHelp.
  void Change() { mixer.UpdatedAt.SetAndTell(Now()); }

  // The two counts differ so that reading row 0 instead of the mixer's row 1 would show: three
  // helpers would not fill nine places.
  DesignTables tables{{"ArtifactMixer", R"({"0": {"HelperCount": 9}, "1": {"HelperCount": 3}})"}};
  ArtifactMixerData mixer;
};

TEST_F(MixerTest, TellsWhenItIsDone) {
  mixer.SetFinishAt(Now().AddSeconds(2));
  mixer.Install(1);
  EXPECT_TRUE(mixer.IsProcessing.Value());
  EXPECT_FALSE(mixer.CanReward.Value());
  engine::Scenes::Run(1.5);
  EXPECT_FALSE(mixer.CanReward.Value());
  // Now 2.5 seconds have passed and the mixer was due after 2. It has to notice by itself, as
  // Change is not called here.
  engine::Scenes::Run(1);
  EXPECT_FALSE(mixer.IsProcessing.Value());
  EXPECT_TRUE(mixer.CanReward.Value());

  // The finish time is still past, so it is the state that takes the reward away.
  mixer.SetMixerState(Kivra::ArtifactMixerState::Idle);
  Change();
  EXPECT_FALSE(mixer.CanReward.Value());
  mixer.Uninstall();
  // Finished and Processing again, this would offer a reward if the mixer were still installed.
  mixer.SetMixerState(Kivra::ArtifactMixerState::Processing);
  Change();
  EXPECT_FALSE(mixer.CanReward.Value()) << "nobody looks any more";
}

TEST_F(MixerTest, IsHelpedOnceByEachVisitorUntilItIsEmptied) {
  Enter(kHome + 1);
  mixer.SetFinishAt(Now().AddSeconds(2));
  // Two of the three places are taken, so there is room for one more.
  mixer.SetHelperList({8, 9});
  mixer.Install(1);
  EXPECT_TRUE(mixer.CanHelp.Value());
  // The list now holds 8, 9 and 1, which also reaches the HelperCount of 3.
  mixer.AddHelperID(1);
  Change();
  EXPECT_FALSE(mixer.CanHelp.Value());
  mixer.SetHelperList({7, 8, 9});
  Change();
  EXPECT_FALSE(mixer.CanHelp.Value()) << "three have helped";
  // With an empty list, only time and state can still decide about helping.
  mixer.SetHelperList({});
  Change();
  engine::Scenes::Run(2.5);
  EXPECT_FALSE(mixer.IsProcessing.Value());
  EXPECT_TRUE(mixer.CanHelp.Value()) << "it waits for its owner";
  // Looking again after the end must give the same answer as the moment it finished.
  Change();
  EXPECT_TRUE(mixer.CanHelp.Value());
  // Only leaving the Processing state ends the helping, not the finish time.
  mixer.SetMixerState(Kivra::ArtifactMixerState::Idle);
  Change();
  EXPECT_FALSE(mixer.CanHelp.Value());
}

}  // namespace
