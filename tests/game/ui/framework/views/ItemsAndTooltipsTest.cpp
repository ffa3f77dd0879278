/*
 * Checks what items and rewards are called, how slots show them, whether they fit into the stores,
 * and how tooltips open, place themselves and close. The fixture fills the design tables and makes
 * small one-coloured icons in memory, so names, limits and texts in the tests can be traced back
 * to its constructor. Tests then build slots from templates, touch them with Fingers or open
 * tooltips through the widget manager, let time pass with Scenes::Run and read the labels by path.
 * Tables and icons must be in place before a slot or tooltip looks them up.
 */
#include "engine/render/materials/Texture.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/people/MasterData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/jobs/AssetJobs.h"
#include "game/ui/framework/views/items/StoreRoom.h"
#include "game/ui/framework/views/items/TItemGrid.h"
#include "game/ui/framework/views/items/TItemTooltip.h"
#include "game/ui/framework/views/items/TRewardItemTooltip.h"
#include "game/ui/framework/views/tooltips/TooltipMessage.h"
#include "game/ui/framework/views/tooltips/TooltipRewardItem.h"
#include "game/ui/framework/views/tooltips/TooltipRewardPreview.h"
#include "game/ui/framework/views/tooltips/TooltipShowMe.h"
#include "game/ui/framework/views/tooltips/TooltipStorageItem.h"
#include "game/ui/screens/collections/TooltipCollection.h"
#include "game/ui/screens/shared/RewardItemData.h"
#include "schema/design/Event.h"
#include "schema/wire/ActivityBuilding.h"
#include "schema/wire/Barn.h"
#include "schema/wire/Common.h"
#include "schema/wire/Mail.h"
#include "tests/support/Fingers.h"
#include "tests/support/game/Records.h"
#include "tests/support/game/WidgetTest.h"

#include <gmock/gmock.h>

using engine::SceneObject;
using engine::Vector2;
using engine::Vector3;
using Reward = std::shared_ptr<Kivra::RewardItem>;

namespace {

// These are the keys of the tables below, where they are written out as text, so both places must
// change together.
constexpr int kCarrot = 50001, kBread = 60001, kBed = 40001;

class ItemsAndTooltipsTest : public WidgetTest {
 protected:
  engine::Camera* townCamera = ShowTown();
  MyAvatarData& player = NewPlayer();

  ItemsAndTooltipsTest() {
    // Type decides the store: carrots go to the silo, bread to the barn. LevLimit is compared with
    // the player's level of 5 set below, so carrots are open to the player and bread, at 9, is
    // locked.
    tables.Set("Stuff", R"({"50001": {"Name": "Carrot", "Type": "Silo", "LevLimit": 1},
                            "60001": {"Name": "Bread", "Type": "Barn", "LevLimit": 9, "EatVit": 12, "EatEnergy": 3,
                                      "ExpireTime": 7}})");
    tables.Set("L10N.Stuff", R"({"50001": {"ExtName": "Carrot", "Desc": "Orange, sweet and in a hurry."},
                                 "60001": {"ExtName": "Bread with seven kinds of seeds from the other shore",
                                           "Desc": "Baked before anybody is awake, and gone before anybody is late."}})");
    // Both have an InteriorPoint of 3, but only the lamp also has a cost. The tooltip test relies
    // on this difference.
    tables.Set("Furniture", R"({"40001": {"Name": "Bed", "InteriorPoint": 3, "LevLimit": 1},
                                "40002": {"Name": "Lamp", "InteriorPoint": 3, "CostInteriorPoint": 5, "LevLimit": 1}})");
    tables.Set("L10N.Furniture", R"({"40001": {"ExtName": "Bed"}, "40002": {"ExtName": "Lamp"}})");
    // One piece and one complete artifact, so that the mark for pieces can be seen both on and
    // off.
    tables.Set("Artifact", R"({"1": {"AssemblyType": "Piece"}, "2": {"AssemblyType": "Complete"}})");
    tables.Set("L10N.Artifact", R"({"1": {"ExtName": "Half a gate"}, "2": {"ExtName": "Gate"}})");
    // Serves only as a container: every icon the tests see is put in by the loop below. Artifacts
    // have none, which leads to complaints that some tests count or take away.
    icons = engine::AssetSource::OpenFolder("nowhere");
    for (auto [name, color] :
         {std::pair("Coin", 0xFFC93C), std::pair("Heart", 0xEE3E63), std::pair("Crystal", 0xB44FE0),
          std::pair("Carrot", 0xFF8F2E), std::pair("Bread", 0xB4763A), std::pair("Bonus_Icon", 0x66BB38)}) {
      auto texture = std::make_shared<engine::Texture>(8, 8);
      engine::Image image{8, 8, {}};
      for (int i = 0; i < 64; i++) {
        // Takes the colour apart into red, green and blue, highest byte first: 0xFFC93C gives 255,
        // 201, 60. With the alpha value after them that makes 4 bytes for each of the 64 pixels.
        for (int shift : {16, 8, 0}) image.Pixels.push_back(static_cast<std::uint8_t>(color >> shift));
        image.Pixels.push_back(255);
      }
      texture->SetPicture(std::move(image));
      icons->Put<engine::Texture>(name, texture);
    }
    ResourceHelper::SetArchive(E_BUNDLE_TYPE::GUITexItem, -1, icons);
    player.Level = 5;
    player.MasterData = std::make_shared<MasterData>(std::vector<std::shared_ptr<Kivra::MasterInfo>>());
  }
  ~ItemsAndTooltipsTest() override {
    TakeComplaints();  // about icons that these tests do not have
    ResourceHelper::SetArchive(E_BUNDLE_TYPE::GUITexItem, -1, nullptr);
  }
  // Places the slot first and then lets a moment pass, so that its components are running before a
  // test fills or touches it.
  TItemView* MakeSlot(Vector2 place = {}) {
    SceneObject* slot = MakeFrom("<object template=\"UI/Slots/ItemSlot\" name=\"Slot\"/>");
    slot->SetLocalPosition(Vector3(place));
    engine::Scenes::Run(0.05);
    return slot->GetComponent<TItemView>();
  }
  static Reward MakeReward(int ref, int count) {
    auto reward = std::make_shared<Kivra::RewardItem>();
    reward->SetItemRef(ref);
    reward->SetCount(count);
    return reward;
  }
  // Returns an empty string if the label is hidden.
  static std::string TextOf(const SceneObject* root, std::string_view path) {
    // Hides the base class's function of the same name, hence the qualified call. Without the
    // check a hidden label would still give its old text, and a test could not tell that the
    // player does not see it. The path must exist, as the found object is used at once.
    return root->Find(path)->IsActive() ? WidgetTest::TextOf(root, path) : "";
  }

  std::shared_ptr<engine::AssetSource> icons;
};

TEST_F(ItemsAndTooltipsTest, ARecordTellsWhatItGives) {
  Kivra::Mail mail;
  mail.SetMailNo(7);
  mail.SetHeart(5);
  // A gift of zero is left out of the list, and the mail's own number is no gift at all.
  mail.SetCrystal(0);
  mail.SetStuff({MakeReward(kCarrot, 3), MakeReward(kBread, 2)});
  mail.SetEquipmentFragment({MakeReward(31, 1)});
  // A flag has no amount, so it becomes one item with a count of 1.
  mail.SetHonor(true);
  // Crystals from another payment end up as ordinary Crystal items, here the 9 at the end.
  mail.SetOtherPaymentCrystal(9);
  // Tuples can be compared and printed by the matcher. ElementsAre also checks the order, and that
  // a list such as the stuff gives one item for each entry.
  std::vector<std::tuple<TItemType, int, int>> given;
  for (const TItem& item : TItem::ListOf(mail)) given.emplace_back(item.type, item.itemRef, item.count);
  EXPECT_THAT(given, testing::ElementsAre(
                         std::tuple(TItemType::Heart, 0, 5), std::tuple(TItemType::Stuff, kCarrot, 3),
                         std::tuple(TItemType::Stuff, kBread, 2), std::tuple(TItemType::EquipmentFragment, 31, 1),
                         std::tuple(TItemType::HonorFrome, 0, 1), std::tuple(TItemType::Crystal, 0, 9)));
  // The enum type of the first argument chooses the overload, so each of these three lines takes a
  // different way to a TItem.
  EXPECT_EQ(TItem::Of(Kivra::RewardType::Icon, 0, 1).type, TItemType::LvFrome);
  EXPECT_EQ(TItem::Of(Kivra::Blueprint::ContentType::Artifact, 2, 1).Name(), "Gate");
  EXPECT_EQ(TItem::Of(RewardCategory::Stuff, kCarrot, 1).Description(), "Orange, sweet and in a hurry.");
}

TEST_F(ItemsAndTooltipsTest, GoodsNeedRoomInTheirOwnStore) {
  player.Seed = std::make_shared<StorageStuffData>();
  player.Stuff = std::make_shared<StorageStuffData>();
  // Room for 10 in the silo and 3 in the barn. The first list needs 5 + 5 = 10 carrots and 2
  // bread, which just fits; the second needs only 5 carrots but 2 + 2 = 4 bread, one too many.
  player.Seed->SetCapacity(10);
  player.Stuff->SetCapacity(3);
  TItem coins{TItemType::Coin, 0, 1000}, carrots{TItemType::Stuff, kCarrot, 5}, bread{TItemType::Stuff, kBread, 2};
  StoreRoom fits(std::vector{coins, carrots, carrots, bread});
  EXPECT_EQ(fits.Fault(), "");
  StoreRoom full(std::vector{coins, carrots, bread, bread});
  EXPECT_EQ(full.Fault(), "Alert_StorageFull");
  // Fits tells the goods apart: one full store does not hold back what goes into the other, and
  // coins need no store.
  EXPECT_TRUE(full.Fits(carrots) && full.Fits(coins));
  EXPECT_FALSE(full.Fits(bread));
}

TEST_F(ItemsAndTooltipsTest, ShowsEveryKindOfItem) {
  TItemView* view = MakeSlot();
  // Gives the view a label for the name, which the loop below reads.
  view->uiLabel = Make<engine::Label>("Name");
  // A count of 0 or 1 is not written out; from 2 on it is, with separators for thousands. Stuff 99
  // is in no table: it has no name and no icon, but its count still shows.
  struct {
    TItemType type;
    int ref, count;
    const char *icon, *name, *text;
    bool isPiece, hasBonus;
  } cases[] = {{TItemType::Coin, 0, 1234, "Coin", "Coins", "1,234", false, false},
               {TItemType::Crystal, 0, 1, "Crystal", "Bought crystals", "", false, false},
               {TItemType::FreeCrystal, 0, 2, "Crystal", "Gift crystals", "2", false, true},
               {TItemType::Stuff, kCarrot, 0, "Carrot", "Carrot", "", false, false},
               {TItemType::Stuff, 99, 3, "", "", "3", false, false},
               {TItemType::Artifact, 1, 1, "", "Half a gate", "", true, false},
               {TItemType::Artifact, 2, 1, "", "Gate", "", false, false},
               {TItemType::RaftPoint, 0, 1, "", "", "", false, false}};
  for (auto& c : cases) {
    // The same view is used for all cases, so each call must also clear what the one before left
    // behind, such as the bonus mark of the gift crystals or the piece mark of the first gate.
    view->SetItem(c.type, c.ref, c.count, false);
    // An empty icon name in the table means that the view must have no texture.
    EXPECT_EQ(view->uiTexture->texture, *c.icon ? icons->Load<engine::Texture>(c.icon) : nullptr) << c.name;
    EXPECT_EQ(view->uiLabel->text, c.name);
    EXPECT_EQ(view->uiCount->text, c.text) << c.name;
    EXPECT_EQ(view->uiPiece->object->IsActiveSelf(), c.isPiece) << c.name;
    EXPECT_EQ(view->bonusTexture->object->IsActiveSelf(), c.hasBonus) << c.name;
  }
  // Exactly two: neither the unknown stuff nor the raft points may complain about a missing icon.
  EXPECT_EQ(TakeComplaints().size(), 2u);  // the gates have no icons in this test
}

TEST_F(ItemsAndTooltipsTest, ShowsTheFirstOfSeveralRewards) {
  TItemView* view = MakeSlot();
  Reward stuff = MakeReward(kCarrot, 4), artifact = MakeReward(2, 1), ticket = MakeReward(3, 1);
  // A coin amount goes before a stuff reward. In the next call there are no coins, and the
  // artifact goes before the ticket.
  view->SetItem(5, 0, 0, stuff, {}, {}, {}, {}, {}, 0);
  EXPECT_EQ(view->ItemType, TItemType::Coin);
  view->SetItem(0, 0, 0, {}, {}, {}, artifact, ticket, {}, 0);
  EXPECT_EQ(view->ItemType, TItemType::Artifact);
  EXPECT_EQ(view->ItemRefID, 2);
  // With nothing to show, the view keeps the item it had.
  view->SetItem(0, 0, 0, {}, {}, {}, {}, {}, {}, 0);
  EXPECT_EQ(view->ItemType, TItemType::Artifact);
  TakeComplaints();  // the artifact has no icon in this test
}

TEST_F(ItemsAndTooltipsTest, FillsARowWithAsManySlotsAsItNeeds) {
  // The row starts with two slots of its own, so the loop makes it grow to five, shrink to one and
  // grow again to six.
  auto* grid =
      MakeFrom(
          "<object name=\"Row\"><Grid cellWidth=\"116\" pivot=\"Center\"/><TItemGrid slotPrefab=\"UI/Slots/ItemSlot\"/>"
          "<object template=\"UI/Slots/ItemSlot\"/><object template=\"UI/Slots/ItemSlot\"/></object>")
          ->GetComponent<TItemGrid>();
  for (int count : {5, 1, 1500}) {
    grid->items.clear();
    grid->AddItem(TItemType::Coin, 0, count);
    // Starts at 1 because the coins already take a slot, and stops at six items: 5 gives a coin
    // and four carrots, 1500 a coin and five. Each reward lives only until the end of this
    // statement, so AddItem must take what it needs from it during the call.
    for (int i = 1; i < std::min(count, 6); i++) grid->AddItem(TItemType::Stuff, *MakeReward(kCarrot, i));
    grid->UpdateView();
    EXPECT_EQ(grid->object->GetComponentsInChildren<TItemView>().size(), grid->items.size());
  }
}

TEST_F(ItemsAndTooltipsTest, ExplainsAnItemWhileAFingerLiesOnIt) {
  TItemView* view = MakeSlot({-300, 0});
  view->SetItem(TItemType::Coin, 0, 10, false);
  Fingers::Press(view);
  // The finger has to rest for a while before anything opens; the tooltip goes again soon after it
  // lifts.
  engine::Scenes::Run(0.4);
  auto* message = widgets.Get<TooltipMessage>("Tooltip Message");
  ASSERT_TRUE(message);
  EXPECT_EQ(TextOf(message->object, "Child/Message"), "Coins");
  EXPECT_GT(message->object->LocalPosition().y, 55);
  Fingers::Release();
  engine::Scenes::Run(0.1);
  EXPECT_FALSE(widgets.Find("Tooltip Message"));

  // Coins were explained by a plain message. Stuff opens the storage tooltip instead, which has
  // more to tell.
  view->SetItem(TItemType::Stuff, kCarrot, 10, false);
  // Has 3 where 10 are needed, so the 3 is written in colour. The line for the amount owned is
  // then hidden, and TextOf gives an empty string for it.
  view->GetComponent<TItemTooltip>()->SetCountAtTop(3, 10);
  Fingers::Press(view);
  engine::Scenes::Run(0.4);
  auto* stored = widgets.Get<TooltipStorageItem>("Tooltip Storage Item");
  ASSERT_TRUE(stored);
  EXPECT_EQ(TextOf(stored->object, "Child/layout/body/name"), "Carrot");
  EXPECT_EQ(TextOf(stored->object, "Child/layout/top"), "[FC321D]3[-]/10");
  EXPECT_EQ(TextOf(stored->object, "Child/layout/tail/have"), "");
  Fingers::Release();
  engine::Scenes::Run(0.1);
  EXPECT_FALSE(widgets.Find("Tooltip Storage Item"));
}

TEST_F(ItemsAndTooltipsTest, TellsOfWhatIsStored) {
  TItemView* view = MakeSlot({200, -150});
  // Shows the one storage tooltip again for another item, then waits until it has settled before
  // the caller reads it. The objects returned by several calls are therefore not independent
  // tooltips to be read side by side.
  auto open = [&](int ref, StorageType type) {
    auto* tooltip = widgets.Show<TooltipStorageItem>("Tooltip Storage Item");
    tooltip->UpdateView(ref, view->object, type, false);
    engine::Scenes::Run(0.5);
    return tooltip->object;
  };
  SceneObject* bed = open(kBed, StorageType::Furniture);
  EXPECT_EQ(TextOf(bed, "Child/layout/body/prosperity_point/label"), "+3");
  EXPECT_EQ(TextOf(bed, "Child/layout/body/interior_cost/label"), "");
  EXPECT_EQ(TextOf(bed, "Child/layout/tail/have"), "0");
  SceneObject* lamp = open(40002, StorageType::Furniture);
  // The lamp has 3 points as well, but its cost takes their place: only the "+5" is shown.
  EXPECT_EQ(TextOf(lamp, "Child/layout/body/prosperity_point/label"), "");
  EXPECT_EQ(TextOf(lamp, "Child/layout/body/interior_cost/label"), "+5");
  SceneObject* bread = open(kBread, StorageType::Stuff);
  // Bread needs level 9 and the player has 5, so the lock names the level.
  EXPECT_EQ(TextOf(bread, "Child/layout/tail/locked/value"), "Level 9");
  // The tooltip's time begins anew each time that it is shown.
  engine::Scenes::Run(1.2);
  // The bread was shown 1.7 seconds ago, 0.5 in open and 1.2 here. At 1.9 the tooltip is gone.
  EXPECT_TRUE(widgets.Find("Tooltip Storage Item"));
  engine::Scenes::Run(0.2);
  EXPECT_FALSE(widgets.Find("Tooltip Storage Item"));

  SceneObject* moved = open(kCarrot, StorageType::Crop);
  EXPECT_TRUE(moved);
  // The slot moves by 15 units while the tooltip still has most of its time left, so only the
  // movement can have closed it.
  view->object->SetLocalPosition({200, -135});
  engine::Scenes::Run(0.1);
  EXPECT_FALSE(widgets.Find("Tooltip Storage Item"));
}

TEST_F(ItemsAndTooltipsTest, TellsTheStoreKeeperWhenBreadGoesBadAndWhoEatsIt) {
  // A plain back screen takes the storage screen's name here. It is active before the tooltip
  // opens.
  widgets.Create("Storage Widget", "Backscreen")->SetActive(true);
  TItemView* view = MakeSlot({-250, -100});
  auto* tooltip = widgets.Show<TooltipStorageItem>("Tooltip Storage Item");
  // Set before UpdateView, which fills the tooltip with these settings.
  tooltip->isShowDetail = true;
  tooltip->UpdateView(kBread, view->object, StorageType::Stuff, false);
  engine::Scenes::Run(0.3);
  // Day counts from today: 3 means good for three more days, 0 only today, and -2 spoiled two days
  // ago. The lines keep the order of the records.
  tooltip->SetBarnDetailList(RecordsOf<Kivra::BarnDetailItem>(
      R"([{"Day": 3, "BarnItemCount": 20}, {"Day": 0, "BarnItemCount": 4}, {"Day": -2, "BarnItemCount": 1}])"));
  // A late answer, about the item that was touched before, changes nothing.
  JobHelper::Run(Jobs::ApplyBarnItemDetailGetSync(kCarrot, {}));
  engine::Scenes::Run(5);  // the tooltip stays open while it shows these details
  ASSERT_TRUE(widgets.Find("Tooltip Storage Item"));
  auto* lines = tooltip->object->Find("Child/DetailedList/BG/List/View/Rows");
  EXPECT_EQ(TextOf(lines->Child(0), "Child/Desc"), "20 good for 3 days");
  EXPECT_EQ(TextOf(lines->Child(1), "Child/Desc"), "4 good only today");
  EXPECT_EQ(TextOf(lines->Child(2), "Child/Desc"), "1 spoiled 2 days ago");
  EXPECT_TRUE(tooltip->BtnAdd2MasterAutoSupply->IsActive());
  EXPECT_FALSE(tooltip->BtnRemove2MasterAutoSupply->IsActive());
  Fingers::Click(tooltip->BtnAdd2MasterAutoSupply.Get());
  // An empty answer hides the list and also ends the reason to stay open, so the usual closing
  // time applies again. Before, the tooltip had outlasted five seconds.
  tooltip->SetBarnDetailList({});
  EXPECT_FALSE(tooltip->object->Find("Child/DetailedList")->IsActive())
      << "nothing goes bad, so there is no empty frame";
  engine::Scenes::Run(2.5);
  EXPECT_FALSE(widgets.Find("Tooltip Storage Item")) << "and nothing to stay for";
}

TEST_F(ItemsAndTooltipsTest, PointsAtARewardFromWhereThereIsRoom) {
  // The way is where the tooltip's content should lie as seen from the reward. In the middle it
  // goes above. Near the top there is no room, so it goes to the left, or to the right if the
  // reward is also at the left edge. The last reward is at the left edge but not at the top, so
  // the content still goes above. The arrow turns to match.
  struct {
    Vector2 reward;
    Vector2 way;
    float angle;
  } cases[] = {{{0, 0}, {0, 1}, 0}, {{0, 300}, {-1, 0}, 90}, {{-560, 300}, {1, 0}, 270}, {{-600, 0}, {0, 1}, 0}};
  for (auto& c : cases) {
    TItemView* view = MakeSlot(c.reward);
    // The slot template brings its own tooltip, which would answer the same press. It is removed
    // so that only the trigger added below responds.
    SceneObject::DestroyNow(view->GetComponent<TItemTooltip>());
    view->SetItem(TItemType::Stuff, kBread, 12, false);
    auto* trigger = view->object->AddComponent<TRewardItemTooltip>();
    trigger->itemView = view;
    trigger->target = view->GetComponent<engine::Sprite>();
    Fingers::Press(view);
    engine::Scenes::Run(0.4);
    auto* tooltip = widgets.Get<TooltipRewardItem>("Tooltip Reward Item");
    ASSERT_TRUE(tooltip);
    Vector3 content = tooltip->uiContent->LocalPosition();
    // For directions of length 1 the product is the cosine of the angle between them, so 0.7
    // allows about 45 degrees to either side. The content may be pushed sideways to stay on the
    // screen.
    EXPECT_GT(Dot(content.XY().Normalized(), c.way), 0.7f) << content.x << ' ' << content.y;
    EXPECT_NEAR(tooltip->uiArrow->LocalAngles().z, c.angle, 0.1);
    // The left edge of the frame must not pass -640, half the width of the screen; the 0.1 leaves
    // room for rounding. For the reward at -600, any frame wider than 80 has to be moved to the
    // right.
    EXPECT_GE(c.reward.x + content.x - tooltip->uiFrame->Width() / 2, -640.1f);
    EXPECT_EQ(tooltip->uiCount->text, "You get 12");
    Fingers::Release();
    engine::Scenes::Run(0.1);
    EXPECT_FALSE(widgets.Find("Tooltip Reward Item"));
    // Removes this round's slot, so that the next press meets only the new one.
    view->object->DestroyNow();
  }
}

TEST_F(ItemsAndTooltipsTest, ShowsWhatIsInAGift) {
  TItemView* view = MakeSlot({0, -200});
  // Coins and hearts take a cell each beside the carrots. One carrot makes 3 cells and a frame of
  // 3 * 120 + 20 = 380; three make 5 cells and 620, and then the tooltip also moves 55 to the
  // left.
  for (int things : {1, 3}) {
    auto* tooltip = widgets.Show<TooltipRewardPreview>("Tooltip Reward Preview");
    tooltip->Coin = 1500;
    tooltip->Heart = 20;
    for (int i = 0; i < things; i++) tooltip->StuffReward.push_back(MakeReward(kCarrot, i + 1));
    tooltip->UpdateView(view->object);
    engine::Scenes::Run(0.4);
    // In the second round this is 5, not 6, so the carrot of the first round must not be carried
    // over.
    EXPECT_EQ(tooltip->object->Find("Child/Reward/Grid")->ChildCount(), 2 + things);
    EXPECT_EQ(tooltip->object->Find("Child/Frame")->GetComponent<engine::Sprite>()->Width(), (2 + things) * 120 + 20);
    EXPECT_EQ(tooltip->object->LocalPosition().x, things == 1 ? 0 : -55);
  }
  // A tooltip does not outlive the object it belongs to.
  view->object->DestroyNow();
  engine::Scenes::Run(0.1);
  EXPECT_FALSE(widgets.Find("Tooltip Reward Preview"));
}

TEST_F(ItemsAndTooltipsTest, AMessageEndsWithItsTimeAndCountsOn) {
  TItemView* view = MakeSlot();
  auto* message = widgets.Show<TooltipMessage>("Tooltip Message");
  int left = 30;
  // The function is asked again about once a second: the calls give 30, 29 and 28, and 28 stands
  // there after 2.5 seconds. It changes left by reference, so it must not be called after this
  // test has ended.
  message->UpdateView("collection_undone", "", view->object, 0, [&] { return fmt::format("{} left", left--); });
  engine::Scenes::Run(2.5);
  EXPECT_EQ(TextOf(message->object, "Child/SubMessage"), "28 left");
  message = widgets.Show<TooltipMessage>("Tooltip Message");
  // The same widget is shown again with a time of 2 seconds: it is there at 1.9 and gone at 2.1.
  // The countdown of the first message must not show through.
  message->UpdateViewByText(
      "A very long sentence about the ferryman, his boat, the weather, and all of his seven aunts.", view->object, 2);
  engine::Scenes::Run(1.9);
  ASSERT_TRUE(widgets.Find("Tooltip Message"));
  EXPECT_EQ(TextOf(message->object, "Child/SubMessage"), "");
  engine::Scenes::Run(0.2);
  EXPECT_FALSE(widgets.Find("Tooltip Message"));

  auto* collection = widgets.Show<TooltipCollection>("Tooltip Collection");
  collection->UpdateView(view->object, "Everything that has ever swum in the lake", false);
  engine::Scenes::Run(0.4);
  EXPECT_EQ(TextOf(collection->object, "Child/State"), "Incomplete");
}

TEST_F(ItemsAndTooltipsTest, AHintLeadsOn) {
  auto* hint = MakeFrom("<object name=\"Hint\" template=\"UI/TooltipShowMe\"/>")->GetComponent<TooltipShowMe>();
  int ways = 0;
  // The second round uses the hint that the first one closed. The count must equal the round, so a
  // click calls the function once and the one given earlier is not called along with it.
  for (int time = 1; time < 3; time++) {
    hint->UpdateView("The lemurs are back on the raft, and they have brought their drums.", nullptr, [&] { ways++; });
    engine::Scenes::Run(0.5);
    Fingers::Click(hint->object->Find("Child/ShortCut"));
    engine::Scenes::Run(0.1);
    EXPECT_EQ(ways, time);
    // Only the inner view is hidden. The hint itself remains, which is why it can be filled again.
    EXPECT_FALSE(hint->viewTransform->IsActive());
  }
  // Going back when the hint is already closed must do no harm.
  hint->OnNavigateBack();
}

TEST_F(ItemsAndTooltipsTest, LookRightOnEveryScreen) {
  // One slot on either side, so that the pictures show tooltips opening towards both edges of the
  // screen.
  TItemView* left = MakeSlot({-330, -60});
  TItemView* right = MakeSlot({330, -60});
  left->SetItem(TItemType::Stuff, kBread, 12, true);
  right->SetItem(TItemType::FreeCrystal, 0, 12345, false);
  auto* hint = MakeFrom("<object name=\"Hint\" template=\"UI/TooltipShowMe\"/>")->GetComponent<TooltipShowMe>();
  auto store = [&](TItemView* view, int ref, StorageType type) {
    auto* tooltip = widgets.Show<TooltipStorageItem>("Tooltip Storage Item");
    // Only bread has dates to show in detail. The flag is set before UpdateView, as in the test
    // above.
    tooltip->isShowDetail = ref == kBread;
    tooltip->UpdateView(ref, view->object, type, false);
    return tooltip;
  };
  LookAt("tooltip-storage", [&] { store(left, kCarrot, StorageType::Stuff); });
  LookAt("tooltip-storage-furniture", [&] { store(right, kBed, StorageType::Furniture); });
  widgets.Create("Storage Widget", "Backscreen")->SetActive(true);
  for (TItemView* view : {left, right}) {
    LookAt(view == left ? "tooltip-storage-left" : "tooltip-storage-right", [&] {
      auto* tooltip = store(view, kBread, StorageType::Stuff);
      // The details arrive a moment after the tooltip has opened, in the same order as in the test
      // above.
      engine::Scenes::Run(0.1);
      tooltip->SetBarnDetailList(RecordsOf<Kivra::BarnDetailItem>(
          R"([{"Day": 3, "BarnItemCount": 20}, {"Day": 0, "BarnItemCount": 4}, {"Day": -2, "BarnItemCount": 1}])"));
    });
  }
  // Clears the screen, so that the next pictures show the message and the hint alone.
  widgets.Hide("Tooltip Storage Item");
  widgets.Destroy("Storage Widget");
  LookAt("tooltip-message", [&] {
    widgets.Show<TooltipMessage>("Tooltip Message")->UpdateViewByText("Coins", left->object, 2);
    hint->UpdateView("The lemurs are back on the raft, and they have brought their drums.", nullptr, {});
  });
  hint->OnClickClose();
  LookAt("tooltip-message-two", [&] {
    // Gives a fixed text instead of a real countdown, so the picture does not depend on when it is
    // taken.
    widgets.Show<TooltipMessage>("Tooltip Message")->UpdateView("collection_undone", "", left->object, 0, [] {
      return "29 min 12 s";
    });
  });
  LookAt("tooltip-message-long", [&] {
    widgets.Show<TooltipMessage>("Tooltip Message")
        ->UpdateViewByText("A very long sentence about the ferryman, his boat, the weather, and all his seven aunts.",
                           right->object, 0);
    widgets.Show<TooltipCollection>("Tooltip Collection")
        ->UpdateView(left->object, "Everything that has ever swum in the lake", false);
  });
  widgets.Hide("Tooltip Message");
  widgets.Hide("Tooltip Collection");
  LookAt("tooltip-reward", [&] {
    widgets.Show<TooltipRewardItem>("Tooltip Reward Item")->UpdateView(left->object, 50, TItemType::Stuff, kBread, 12);
  });
  // Moves the slot up to where nothing fits above it, so that this time the tooltip opens to the
  // left.
  right->object->SetLocalPosition({330, 290});
  LookAt("tooltip-reward-left", [&] {
    widgets.Show<TooltipRewardItem>("Tooltip Reward Item")->UpdateView(right->object, 50, TItemType::Coin, 0, 12000);
  });
  widgets.Hide("Tooltip Reward Item");
  LookAt("tooltip-preview", [&] {
    auto* tooltip = widgets.Show<TooltipRewardPreview>("Tooltip Reward Preview");
    tooltip->Coin = 1500;
    tooltip->Crystal = 20;
    // With the coins and crystals this makes five cells, the wider of the two frames measured
    // above.
    for (int count : {1, 2, 3}) tooltip->StuffReward.push_back(MakeReward(kCarrot, count));
    tooltip->UpdateView(left->object);
  });
}

}  // namespace
