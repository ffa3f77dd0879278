/*
 * Checks the bookkeeping for a list that is fetched page by page. Begin supplies a function that
 * requests a page and tells whether the request went out; Take and Fail then report how it ended.
 * The tests record the requested page numbers and compare them with what should have been asked.
 */
#include "game/ui/framework/lists/ListPages.h"

#include <gmock/gmock.h>

#include <vector>

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class ListPagesTest : public testing::Test {
 protected:
  void Begin(int size, int query = 0) {
    // Adding the query to the page tells requests apart: page 1 of query 200 is recorded as 201.
    // Offline, nothing is recorded and false is returned.
    pages.Begin(size, [this, query](int page) {
      if (isOnline) asked.push_back(query + page);
      return isOnline;
    });
  }
  // Empties the record too, so each check sees only the requests made since the last one.
  std::vector<int> Asked() { return std::exchange(asked, {}); }

  ListPages pages;
  std::vector<int> asked;
  bool isOnline = true;
};

TEST_F(ListPagesTest, EachPageIsAskedForOnceWhileThereAreMore) {
  // Begin asks for page 1 by itself, so the AskNext after it must not send a second request.
  Begin(50);
  pages.AskNext();
  EXPECT_THAT(Asked(), ElementsAre(1));
  // The argument is the number of pages there are. After page 2 has been taken as well, AskNext
  // has nothing left to ask for.
  EXPECT_TRUE(pages.Take(2));
  EXPECT_FALSE(pages.Take(2));  // no page has been asked for
  for (int i = 0; i < 3; i++) pages.AskNext();
  EXPECT_THAT(Asked(), ElementsAre(2));
  EXPECT_TRUE(pages.Take(2));
  pages.AskNext();
  EXPECT_THAT(Asked(), IsEmpty());
}

TEST_F(ListPagesTest, APageThatDidNotComeCanBeAskedForAgain) {
  Begin(50);
  pages.Take(3);
  isOnline = false;
  pages.AskNext();
  // A request that could not be sent does not count as pending, so page 2 can be tried again.
  EXPECT_FALSE(pages.IsAsking());
  isOnline = true;
  pages.AskNext();
  pages.Fail();
  pages.AskNext();
  EXPECT_THAT(Asked(), ElementsAre(1, 2, 2));
}

TEST_F(ListPagesTest, TheAnswerToAnOldQueryIsNotTakenForTheNewOne) {
  for (bool comes : {true, false}) {
    Begin(50, 100);
    Begin(50, 200);
    // The second query has to wait while the first is unanswered. Its page 1 goes out only once
    // the old answer has been turned away or has failed.
    EXPECT_THAT(Asked(), ElementsAre(101));
    if (comes) {
      EXPECT_FALSE(pages.Take(9));
    } else {
      pages.Fail();
    }
    EXPECT_THAT(Asked(), ElementsAre(201));
    EXPECT_TRUE(pages.Take(1));
  }
}

// There are nine applicants, four to a page. Each leaves the server's list when the player has decided on them.
TEST_F(ListPagesTest, NobodyIsSkippedWhenOthersLeaveTheList) {
  std::vector<int> server{1, 2, 3, 4, 5, 6, 7, 8, 9}, listed, decided;
  auto take = [&] {
    // Page 2 starts at index 4. If no page has been asked for, at(0) throws.
    auto from = static_cast<std::size_t>(Asked().at(0) - 1) * 4;
    for (std::size_t i = from; i < std::min(from + 4, server.size()); i++) {
      // A page that is asked for again overlaps with what is already listed, so known applicants
      // are left out.
      if (std::ranges::count(listed, server[i]) == 0) listed.push_back(server[i]);
    }
    // The number of pages, rounded up: 9 applicants make 3 pages, 8 make 2.
    EXPECT_TRUE(pages.Take((static_cast<int>(server.size()) + 3) / 4));
  };
  Begin(4);
  take();
  while (!listed.empty()) {
    decided.push_back(listed.front());
    std::erase(server, listed.front());
    listed.erase(listed.begin());
    // When 1 has left, the server's page 2 holds 6 to 9, and 5 has moved up to page 1. Without
    // Remove, the next request would skip 5.
    pages.Remove();
    if (listed.size() < 4) pages.AskNext();
    if (pages.IsAsking()) take();
  }
  EXPECT_THAT(decided, ElementsAre(1, 2, 3, 4, 5, 6, 7, 8, 9));
}

}  // namespace
