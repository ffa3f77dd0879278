/*
 * Fills one row of the mailbox list and handles its touches. The list reuses rows, so UpdateData()
 * may give the same object another piece of mail and has to set again whatever the last one
 * changed. The rewards are drawn first, and then the sender's face or an envelope may take the
 * place of their mark. A touch opens the message popup, opens the popup for several rewards, or
 * takes the reward directly.
 */
#include "game/ui/screens/post/MailBoxSlot.h"

#include "engine/platform/time/Clock.h"
#include "engine/render/materials/Texture.h"
#include "engine/scene/Declare.h"
#include "engine/scene/Resources.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/foundation/ServerTime.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/views/items/StoreRoom.h"
#include "game/ui/screens/post/MailBoxMessageWidget.h"
#include "game/ui/screens/post/MailBoxMultiWidget.h"
#include "game/ui/screens/post/MailSlotData.h"
#include "game/ui/screens/post/PostRewards.h"
#include "game/ui/screens/shared/ProfilePicture.h"
#include "game/ui/screens/shared/TouchedLink.h"

#include <algorithm>
#include <iterator>
#include <string>

static const engine::Declares<MailBoxSlot> declaredMailBoxSlot("MailBoxSlot", [](auto& type) {
  type.Field("timeText", &MailBoxSlot::timeText);
  type.Operation("OnClickGetItem", &MailBoxSlot::OnClickGetItem);
  type.Operation("OnClickFollower", &MailBoxSlot::OnClickFollower);
  type.Operation("OnClcikURL", &MailBoxSlot::OnClcikURL);
});

namespace {

// The picture for a kind of reward, and the part of the row that shows it. The first entry also stands for several
// rewards. Otherwise the row shows the reward whose kind comes last in this list.
struct KindMark {
  TItemType type;
  const char *part, *picture;
};
// Named because ShowReward() and the table share such pictures: this one marks mixed mail as well
// as money and frames.
constexpr const char* kManyThings = "ActivityGiftPackTab_02";
constexpr const char* kSeeds = "PackagingFactoryTab_04";
constexpr KindMark kMarks[] = {
    {TItemType::Coin, "Icon", kManyThings},
    {TItemType::Crystal, "Icon", kManyThings},
    {TItemType::Heart, "Icon", kManyThings},
    {TItemType::ElfToken, "Icon", kManyThings},
    {TItemType::LvFrome, "Icon", kManyThings},
    {TItemType::HonorFrome, "Icon", kManyThings},
    {TItemType::Stuff, "Texture", "PackagingFactoryTab_02"},
    {TItemType::Equipment, "Texture", "InShop_Ic01All"},
    {TItemType::EquipmentFragment, "Texture", "InShop_Ic01All"},
    {TItemType::Furniture, "Texture", "Tag_Collect_Top"},
    {TItemType::Artifact, "Texture", "Tag_Workshop_Skin"},
    {TItemType::Specialty, "Texture", "Tag_Workshop_Skin"},
    {TItemType::Ticket, "Icon", "Tag_Master_Attribute"},
};

// Precondition: the item's type has an entry in kMarks. For any other type the search ends past
// the last entry.
const KindMark& MarkOf(const TItem& item) { return *std::ranges::find(kMarks, item.type, &KindMark::type); }

std::shared_ptr<engine::Texture> TabPicture(std::string_view name) {
  return engine::Resources::Load<engine::Texture>("Textures/Tab/" + std::string(name));
}

}  // namespace

void MailBoxSlot::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  auto mail = std::dynamic_pointer_cast<MailSlotData>(cellData);
  // Cell data of another kind leaves the row as it was.
  if (!mail) return;
  itemData = mail;
  // Without this, a reused row could ignore touches because its previous mail was touched a moment
  // ago.
  sleepsUntil_ = 0;
  object->At<engine::Label>("Child/Text")->text = mail->Title();
  // Must come before ShowSender(), which hides the mark that is shown here.
  ShowRewards();
  ShowSender();
  ShowTime();
  // Mail from the game with one reward and no text of its own shows "Collect". With two rewards,
  // or from a player, it shows "View".
  bool isTakenHere = mail->SenderID == 0 && mail->MultiItemCount() <= 1 && !mail->IsMessage();
  object->At("Child/Collect")->SetActive(isTakenHere);
  object->At("Child/View")->SetActive(!isTakenHere);
}

void MailBoxSlot::ShowTime() {
  if (!itemData) return;
  // The mail may expire while its row is visible, so the time stops at zero.
  engine::TimeSpan left = std::max(itemData->ExpireAt - ServerNow(), engine::TimeSpan());
  timeText->text = StringUtil::GetShortTimeSpanString(left);
}

void MailBoxSlot::ShowRewards() {
  for (const char* part : {"Child/Icon", "Child/Texture"}) object->At(part)->SetActive(false);
  object->At("Child/Item")->SetActive(itemData->MultiItemCount() > 0);
  // Compares the addresses of entries in kMarks, so a later entry wins: a ticket at index 12 beats
  // stuff at index 6. For two rewards of the same kind, the first one is kept. Without rewards
  // this yields the end, and the row falls through to the default picture.
  auto last = std::ranges::max_element(itemData->Rewards(), {}, [](const TItem& item) { return &MarkOf(item); });
  if (last != itemData->Rewards().end()) return ShowReward(*last, itemData->MultiItemCount() > 1);
  object->At("Child/Icon")->SetActive(true);
  object->At<engine::TextureWidget>("Child/Icon")->texture = ResourceHelper::GetAchievementTexture("Achie_Ic23");
}

void MailBoxSlot::ShowReward(const TItem& item, bool isOneOfMany) {
  const KindMark& mark = isOneOfMany ? kMarks[0] : MarkOf(item);
  std::string part = std::string("Child/") + mark.part;
  object->At(part)->SetActive(true);
  // Seeds have the type Stuff like the goods of the barn, so the table cannot tell them apart. The
  // silo check does so here.
  object->At<engine::TextureWidget>(part)->texture =
      TabPicture(!isOneOfMany && StoreRoom::GoesIntoSilo(item) ? kSeeds : mark.picture);
  auto pictures = item.type == TItemType::Ticket ? TItem::Pictures::Plain : TItem::Pictures::Splendid;
  object->At<engine::TextureWidget>("Child/Item")->texture =
      isOneOfMany ? ResourceHelper::GetItemIconTextureByName("MultiMailBox") : item.Picture(pictures);
  std::string count = item.type == TItemType::Stuff ? std::to_string(item.count) : ToNumberString(item.count);
  // One number cannot speak for several different rewards, so mixed mail shows none.
  object->At<engine::Label>("Child/Item/Count")->text = isOneOfMany ? "" : count;
}

// For mail from a player, shows the sender's face in place of the rewards. For a text from the game, shows an envelope
// there.
void MailBoxSlot::ShowSender() {
  // A sender of 0 means the game itself. The two flags exclude each other, and if neither is set,
  // the mark of the rewards stays.
  bool isFromPlayer = itemData->SenderID != 0, isText = !isFromPlayer && itemData->RefID == 0;
  object->At("Child/Follower")->SetActive(isFromPlayer);
  object->At("Child/IconE")->SetActive(isText);
  ShowProfilePicture(object->At<engine::TextureWidget>("Child/Follower/Texture"), itemData->SenderID);
  if (!isFromPlayer && !isText) return;
  for (const char* part : {"Child/Icon", "Child/Texture"}) object->At(part)->SetActive(false);
}

void MailBoxSlot::OnClickGetItem() {
  constexpr double kSleep = 0.8;
  if (!itemData || engine::Clock::RealTime() < sleepsUntil_) return;
  // Set before anything opens, so that a second quick touch finds it. After a touch at 10.0
  // seconds, touches are ignored until 10.8.
  sleepsUntil_ = engine::Clock::RealTime() + kSleep;
  // Checked before the number of rewards, so mail with both a text and several rewards opens with
  // its text.
  if (itemData->IsMessage()) return MailBoxMessageWidget::Open(itemData);
  if (itemData->MultiItemCount() > 1) return MailBoxMultiWidget::Open(itemData);
  // At most one reward is left at this point, so the same button serves whatever index is asked
  // for.
  PostRewards::Take(*itemData, [button = object->At("Child/Collect")](std::size_t) { return button; });
}

void MailBoxSlot::OnClickFollower() {
  // Mail from the game has no player to show.
  if (itemData && itemData->SenderID != 0) WidgetManager::Instance().ShowAvatarInfo(itemData->SenderID, false, true);
}

void MailBoxSlot::OnClcikURL() { OpenTouchedLink(*object->At<engine::Label>("Child/Text")); }
