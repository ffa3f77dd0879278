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

// The text of a letter in one of its languages.
struct MailMessageItem {
  std::string Language, From, Title, Content;

  // `json` is a list of such texts. Returns the one in the given language, or else the first. Empty if `json` is no
  // such list.
  static MailMessageItem Choose(std::string_view json, std::string_view language);
};

// A row of the mailbox: a piece of mail from the game or from another player, with its text and its rewards.
struct MailSlotData final : IReuseCellData {
  // The design of mail whose text comes in several languages. Mail of design 0 has a text in one language.
  static constexpr std::int32_t SpecificID = 1;

  explicit MailSlotData(std::shared_ptr<Kivra::Mail> mail);
  explicit MailSlotData(std::shared_ptr<Kivra::SocialMail> mail);

  bool IsOf(const std::shared_ptr<Kivra::Mail>& mail) const { return Mail == mail; }
  bool IsOf(const std::shared_ptr<Kivra::SocialMail>& mail) const { return SocialMail == mail; }

  std::string Title() const;
  std::string Text() const;
  // Whether the mail has a text of its own, which the player has to read before they take the rewards.
  bool IsMessage() const;
  // Returns the rewards in the order in which they are shown.
  const std::vector<TItem>& Rewards() const;
  // Returns the number of rewards, not counting elf tokens, picture frames and parts of clothes.
  int MultiItemCount() const;

  std::shared_ptr<Kivra::Mail> Mail;
  std::shared_ptr<Kivra::SocialMail> SocialMail;  // nullptr if Mail is set, and the other way round
  std::int32_t Number = 0, RefID = 0;
  engine::DateTime ExpireAt;
  std::int64_t SenderID = 0;  // 0 for mail from the game

 private:
  const MailMessageItem& Translated() const;

  // Made when they are first needed, because a mailbox can hold a thousand pieces of mail.
  mutable std::optional<std::vector<TItem>> rewards_;
  mutable std::optional<MailMessageItem> translated_;
};
