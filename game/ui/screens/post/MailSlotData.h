#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/views/items/TItem.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

// A letter whose writer has translated it.
struct MailMessageItem {
  std::string Language, From, Title, Content;

  // From a list of such texts, the one in the player's language, or else the first. Empty for what is no such list.
  static MailMessageItem Choose(std::string_view json, std::string_view language);
};

// A piece of mail, from the game or from another player: what it says and what it gives. The mailbox lists them.
struct MailSlotData final : IReuseCellData {
  // The design whose mail is there in several languages. Mail of design 0 is a text without a design.
  static constexpr std::int32_t SpecificID = 1;

  explicit MailSlotData(std::shared_ptr<Kivra::Mail> mail);
  explicit MailSlotData(std::shared_ptr<Kivra::SocialMail> mail);

  bool IsOf(const std::shared_ptr<Kivra::Mail>& mail) const { return Mail == mail; }
  bool IsOf(const std::shared_ptr<Kivra::SocialMail>& mail) const { return SocialMail == mail; }

  std::string Title() const;
  std::string Text() const;
  // It has a text of its own, which is to be read before anything is taken.
  bool IsMessage() const;
  // In the order in which they are shown.
  const std::vector<TItem>& Rewards() const;
  // Without marks and parts of clothes.
  int MultiItemCount() const;

  std::shared_ptr<Kivra::Mail> Mail;
  std::shared_ptr<Kivra::SocialMail> SocialMail;  // one of the two
  std::int32_t Number = 0, RefID = 0;
  engine::DateTime ExpireAt;
  std::int64_t SenderID = 0;  // none for the game's own

 private:
  const MailMessageItem& Translated() const;

  // Read when it is seen for the first time: a mailbox can hold a thousand.
  mutable std::optional<std::vector<TItem>> rewards_;
  mutable std::optional<MailMessageItem> translated_;
};
