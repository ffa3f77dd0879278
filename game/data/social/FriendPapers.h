#pragma once

#include "engine/thrift/OrderedMap.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>

// Lists of players, which the server sends in pages. Each page has a time at which it expires. It can still be read
// after that.
using FriendPapers = engine::OrderedMap<std::int16_t, std::shared_ptr<Kivra::FriendPaper>>;
using FriendNeedHelpPapers = engine::OrderedMap<std::int16_t, std::shared_ptr<Kivra::FriendNeedHelpPaper>>;

// Whether the page is missing or has expired, so that it has to be requested.
bool IsPaperExpired(const FriendPapers& papers, std::int32_t pageNo);
bool IsPaperExpired(const FriendNeedHelpPapers& papers, std::int32_t pageNo);
// Replaces the page with the same number.
void StorePaper(FriendPapers& papers, const std::shared_ptr<Kivra::FriendPaper>& page);
void StorePaper(FriendNeedHelpPapers& papers, const std::shared_ptr<Kivra::FriendNeedHelpPaper>& page);

// Returns the first entry of this player, or nullptr.
std::shared_ptr<Kivra::FriendPaperItem> FindInPapers(const FriendPapers& papers, std::int64_t avatarId);
