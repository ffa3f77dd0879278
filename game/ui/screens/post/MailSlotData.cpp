/*
 * Wraps a piece of mail from the game or from another player as one row of the mailbox, and works
 * out its title, text and rewards. The constructors set either Mail or SocialMail, and the methods
 * branch on which one it is. The design number RefID then decides whether a text comes from the
 * mail itself, from its list of languages or from the design tables. Translations and sorted
 * rewards are worked out on first use and kept for the life of the row.
 */
#include "game/ui/screens/post/MailSlotData.h"

#include "engine/platform/formats/Json.h"
#include "game/design/BlueprintStorage.h"
#include "game/text/Locale.h"
#include "schema/text/Event.h"
#include "schema/wire/Mail.h"

#include <nlohmann/json.hpp>

#include <algorithm>
#include <iterator>
#include <utility>

namespace {

// Rewards are shown in this order. A type that is not listed comes after all of these.
constexpr TItemType kOrder[] = {
    TItemType::ElfToken,  TItemType::LvFrome, TItemType::HonorFrome,       TItemType::Coin,      TItemType::Crystal,
    TItemType::Heart,     TItemType::Stuff,   TItemType::Equipment,        TItemType::Furniture, TItemType::Artifact,
    TItemType::Specialty, TItemType::Ticket,  TItemType::EquipmentFragment};
constexpr TItemType kUncounted[] = {TItemType::ElfToken, TItemType::LvFrome, TItemType::HonorFrome,
                                    TItemType::EquipmentFragment};

// A field that is absent or is not a string gives an empty text, so one bad field does not spoil
// the whole letter.
std::string TextIn(const nlohmann::json& item, const char* name) {
  auto found = item.find(name);
  return found != item.end() && found->is_string() ? found->get<std::string>() : "";
}

template <class Table>
std::string TitleIn(const Table& table, std::int32_t refID) {
  auto texts = table->Item(refID);
  return texts ? texts->Title() : "";
}

}  // namespace

MailMessageItem MailMessageItem::Choose(std::string_view json, std::string_view language) {
  nlohmann::json parsed = engine::Json::Parse(json);
  std::vector<MailMessageItem> items;
  // Anything but an array is replaced by an empty one, so the loop does not run and the result is
  // empty.
  for (const nlohmann::json& item : parsed.is_array() ? parsed : nlohmann::json::array()) {
    if (!item.is_object()) continue;
    items.push_back({TextIn(item, "Language"), TextIn(item, "From"), TextIn(item, "Title"), TextIn(item, "Content")});
  }
  if (items.empty()) return {};
  auto find = [&](std::string_view wanted) { return std::ranges::find(items, wanted, &MailMessageItem::Language); };
  auto found = find(language);
  // Players who read traditional Chinese can also read simplified Chinese.
  if (found == items.end() && language.find("zh_t") != std::string_view::npos) found = find("zh_s");
  // With texts in "en" and "zh_s", a language of "zh_tw" gets "zh_s" and "fr" gets "en", the
  // first.
  return found == items.end() ? items.front() : *found;
}

// The other fields are read from the member, because `mail` is empty after the move. This works as
// long as Mail is declared before them in the struct.
MailSlotData::MailSlotData(std::shared_ptr<Kivra::Mail> mail)
    : Mail(std::move(mail)), Number(Mail->MailNo()), RefID(Mail->MailRef()), ExpireAt(Mail->ExpireAt()) {}

MailSlotData::MailSlotData(std::shared_ptr<Kivra::SocialMail> mail)
    : SocialMail(std::move(mail)),
      Number(SocialMail->SocialMailNo()),
      RefID(SocialMail->SocialMailRef()),
      ExpireAt(SocialMail->ExpireAt()),
      SenderID(SocialMail->SenderId()) {}

// Reads Mail without a test, so callers must deal with SocialMail first. The language is the one
// in use at the first call, and a later change does not reach this row.
const MailMessageItem& MailSlotData::Translated() const {
  if (!translated_) translated_ = MailMessageItem::Choose(Mail->Message(), Locale::Current().Lang());
  return *translated_;
}

std::string MailSlotData::Title() const {
  const auto& texts = Designs().L10N;
  if (SocialMail) return TitleIn(texts.SocialMail, RefID);
  if (RefID == SpecificID) return Translated().Title;
  return RefID == 0 ? Mail->Title() : TitleIn(texts.Mail, RefID);
}

std::string MailSlotData::Text() const {
  if (SocialMail) return "";
  return RefID == SpecificID ? Translated().Content : Mail->Message();
}

// Looks at the raw message, not at the translated content. Mail of other designs does not count as
// a message, even if its Message is not empty.
bool MailSlotData::IsMessage() const { return Mail && (RefID == 0 || RefID == SpecificID) && !Mail->Message().empty(); }

// The list is sorted once and then stays as it is, so an index into it means the same reward for
// the slots and for PostRewards::Take.
const std::vector<TItem>& MailSlotData::Rewards() const {
  if (rewards_) return *rewards_;
  rewards_ = Mail ? TItem::ListOf(*Mail) : TItem::ListOf(*SocialMail);
  // Sorts by the position of the type in kOrder: Heart, Coin, Crystal have positions 5, 3, 4 and
  // become Coin, Crystal, Heart. Rewards of one type keep the order they have in the mail.
  std::ranges::stable_sort(*rewards_, {}, [](const TItem& item) { return std::ranges::find(kOrder, item.type); });
  return *rewards_;
}

int MailSlotData::MultiItemCount() const {
  // Counts entries, not amounts: 500 coins, 1 elf token and 2 hearts give 2.
  return static_cast<int>(std::ranges::count_if(
      Rewards(), [](const TItem& item) { return std::ranges::find(kUncounted, item.type) == std::end(kUncounted); }));
}
