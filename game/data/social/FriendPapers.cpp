/*
 * Looks up, replaces and searches the numbered pages of player lists. One template decides for
 * both kinds of paper whether a page must be requested. Storing goes by the page's own number, so
 * a fresh page takes the place of the expired one.
 */
#include "game/data/social/FriendPapers.h"

#include "game/foundation/ServerTime.h"
#include "schema/wire/Friend.h"

template <class Papers>
static bool IsExpired(const Papers& papers, std::int32_t pageNo) {
  // Page numbers have 16 bits, so there is no page with a larger number.
  auto number = static_cast<std::int16_t>(pageNo);
  // For 65537 the cast gives 1, which differs from pageNo, so the page counts as missing instead
  // of page 1 being checked.
  auto* page = number == pageNo ? papers.Find(number) : nullptr;
  return !page || (*page)->ExpireAt() <= ServerNow();
}

bool IsPaperExpired(const FriendPapers& papers, std::int32_t pageNo) { return IsExpired(papers, pageNo); }
bool IsPaperExpired(const FriendNeedHelpPapers& papers, std::int32_t pageNo) { return IsExpired(papers, pageNo); }

void StorePaper(FriendPapers& papers, const std::shared_ptr<Kivra::FriendPaper>& page) {
  papers[page->PageNo()] = page;
}
void StorePaper(FriendNeedHelpPapers& papers, const std::shared_ptr<Kivra::FriendNeedHelpPaper>& page) {
  papers[page->PageNo()] = page;
}

std::shared_ptr<Kivra::FriendPaperItem> FindInPapers(const FriendPapers& papers, std::int64_t avatarId) {
  // Expired pages are searched too.
  for (const auto& [number, page] : papers) {
    for (const auto& item : page->ItemList()) {
      if (item->AvatarId() == avatarId) return item;
    }
  }
  return nullptr;
}
