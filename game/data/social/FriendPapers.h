#pragma once

#include "engine/thrift/OrderedMap.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>

// The server tells of other players in pages. Each is good until a time of its own; afterwards it can still be read.
using FriendPapers = engine::OrderedMap<std::int16_t, std::shared_ptr<Kivra::FriendPaper>>;
using FriendNeedHelpPapers = engine::OrderedMap<std::int16_t, std::shared_ptr<Kivra::FriendNeedHelpPaper>>;

// Whether a page has to be asked for.
bool IsPaperExpired(const FriendPapers& papers, std::int32_t pageNo);
bool IsPaperExpired(const FriendNeedHelpPapers& papers, std::int32_t pageNo);
// In the place of the former one.
void StorePaper(FriendPapers& papers, const std::shared_ptr<Kivra::FriendPaper>& page);
void StorePaper(FriendNeedHelpPapers& papers, const std::shared_ptr<Kivra::FriendNeedHelpPaper>& page);

// The first who is listed; nothing when nobody of that number is.
std::shared_ptr<Kivra::FriendPaperItem> FindInPapers(const FriendPapers& papers, std::int64_t avatarId);
