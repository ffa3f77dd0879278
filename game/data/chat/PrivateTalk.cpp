/*
 * Holds the state of one private chat at a time, and touches ChangedAt only after a change is
 * complete.
 */
#include "game/data/chat/PrivateTalk.h"

#include "schema/wire/Chat.h"

#include <utility>

PrivateTalk& PrivateTalk::Instance() {
  static PrivateTalk talk;
  return talk;
}

void PrivateTalk::Begin(std::int64_t partnerID) {
  PartnerID = partnerID;
  Lines.clear();
  IsOver = false;
  ChangedAt.Touch();
}

void PrivateTalk::Add(Line line) {
  if (IsOver || !line) return;
  Lines.push_back(std::move(line));
  ChangedAt.Touch();
}

void PrivateTalk::End() {
  // The lines stay readable until the next Begin().
  IsOver = true;
  ChangedAt.Touch();
}
