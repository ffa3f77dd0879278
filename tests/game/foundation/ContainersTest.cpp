/*
 * Checks the small containers and the lookup helpers that work on them: order, limits, and what an
 * empty or missing entry gives. A lookup of a missing key yields an empty value, while an index
 * out of range in a list throws. The typed tests run the same helpers on lists and maps, so they
 * assert only what holds for each of those containers.
 */
#include "engine/thrift/OrderedMap.h"
#include "game/foundation/containers/ConsoleBuffer.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/foundation/containers/KVList.h"
#include "game/foundation/containers/TimerQueue.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <unordered_map>

namespace {

using testing::ElementsAre;
using testing::Pair;
using List = KVList<int, std::string>;

std::vector<std::pair<int, std::string>> Pairs(const List& list) {
  std::vector<std::pair<int, std::string>> pairs;
  for (auto& pair : list) pairs.push_back(pair);
  return pairs;
}

TEST(KVList, KeepsTheOrderOfArrival) {
  List list(3);
  list.Add(3, "c");
  list.Add(1, "a");
  list.Add(2, "b");
  // Setting a known key keeps its place, and setting an unknown one adds it at the end.
  list.Set(1, "A");
  list.Set(9, "i");
  EXPECT_THAT(Pairs(list), ElementsAre(Pair(3, "c"), Pair(1, "A"), Pair(2, "b"), Pair(9, "i")));
  EXPECT_TRUE(list.Remove(3));
  EXPECT_FALSE(list.Remove(3));
  // After 3 is gone, index 1 is key 2. That leaves 1 and 9, and SetAt then replaces both the key
  // and the value of the 9.
  list.RemoveAt(1);
  EXPECT_EQ(list.FindIndex(8), -1);
  list.SetAt(1, 8, "h");
  EXPECT_EQ(list.FindIndex(8), 1);
  EXPECT_THAT(Pairs(list), ElementsAre(Pair(1, "A"), Pair(8, "h")));
  EXPECT_EQ(list[1].second, "h");
  EXPECT_THROW(list[2], std::out_of_range);
  EXPECT_THROW(list[-1], std::out_of_range);
  EXPECT_THROW(list.RemoveAt(2), std::out_of_range);
  EXPECT_THROW(list.SetAt(-1, 0, ""), std::out_of_range);
  list.Clear();
  EXPECT_EQ(list.Count(), 0);
  EXPECT_THROW(list[0], std::out_of_range);
}

TEST(KVList, FindsTheFirstOfEqualKeys) {
  List list;
  EXPECT_EQ(list.Find(1), "");
  EXPECT_EQ(list.FindIndex(1), -1);
  list.Add(1, "first");
  list.Add(1, "second");
  std::string value;
  EXPECT_TRUE(list.TryGetValue(1, value));
  EXPECT_EQ(value, "first");
  // Only the first of the equal keys goes, which uncovers the second.
  list.Remove(1);
  EXPECT_EQ(list.Find(1), "second");
  EXPECT_FALSE(list.TryGetValue(2, value));
  // A failed search also empties the output, so no old value stays in it.
  EXPECT_EQ(value, "");
}

TEST(KVList, CanBeChangedWhileItIsWalked) {
  KVList<int, std::shared_ptr<std::string>> list;
  for (int i = 0; i < 4; ++i) list.Add(i, std::make_shared<std::string>(std::to_string(i)));
  std::string seen;
  for (auto& [key, value] : list) {
    if (key == 1) list.Remove(1);  // 2 moves to the place of 1, which the loop has passed already
    if (key == 3) {
      for (int i = 4; i < 20; ++i) list.Add(i, std::make_shared<std::string>("+"));
    }
    if (key == 10) list.Clear();
    // The value is read after its entry may have been removed, so the walk has to keep the current
    // entry alive. Keys 0, 1 and 3 are seen, then 4 to 10 give seven plus signs, and the Clear at
    // 10 ends the loop.
    seen += *value;
  }
  EXPECT_EQ(seen, "013+++++++");
  EXPECT_EQ(list.Count(), 0);
}

TEST(KVList, LetsGoOfWhatIsRemoved) {
  KVList<int, std::shared_ptr<int>> list;
  auto value = std::make_shared<int>();
  for (int i = 0; i < 3; ++i) list.Add(i, value);
  auto copy = list;
  list.Remove(0);
  EXPECT_EQ(copy.Count(), 3);
  // One pointer here, two left in the list and three in the copy make six. Clearing the copy and
  // removing one more leaves two.
  EXPECT_EQ(value.use_count(), 6);
  copy.Clear();
  list.RemoveAt(1);
  EXPECT_EQ(value.use_count(), 2);
}

// The same helper functions work with lists and maps.
template <class T>
class Lookup : public testing::Test {};
using Maps = testing::Types<KVList<int, std::string>, std::unordered_map<int, std::string>, std::map<int, std::string>,
                            engine::OrderedMap<int, std::string>>;
TYPED_TEST_SUITE(Lookup, Maps);

TYPED_TEST(Lookup, MakesWhatIsMissing) {
  TypeParam map;
  int made = 0;
  auto create = [&](int key) { return ++made, "made " + std::to_string(key); };
  EXPECT_EQ(GetOrNull(map, 5), "");
  EXPECT_EQ(GetOrAdd(map, 5, create), "made 5");
  EXPECT_EQ(GetOrAdd(map, 5, create), "made 5");
  // AddOrNull gives an empty value for a key that exists and does not call the creator, so the
  // count stays at one.
  EXPECT_EQ(AddOrNull(map, 5, create), "");
  EXPECT_EQ(made, 1);
  EXPECT_EQ(AddOrNull(map, 6, create), "made 6");
  EXPECT_EQ(GetOrNull(map, 6), "made 6");
  // When the creator throws, no entry for 7 may remain. The walk below finds just two keys.
  EXPECT_THROW(GetOrAdd(map, 7, [](int) -> std::string { throw std::runtime_error("no"); }), std::runtime_error);

  std::string seen;
  ForEach(map, [&](const auto& pair) { seen += std::to_string(pair.first); });
  // Only the length is checked, because an unordered map may give 5 and 6 in either order. The
  // indexes do have a fixed order.
  EXPECT_EQ(seen.size(), 2u);
  ForEach(map, [&](const auto&, int index) { seen += std::to_string(index); });
  EXPECT_EQ(seen.substr(2), "01");
}

TEST(Dictionary, MustNotChangeWhileItIsWalked) {
  std::unordered_map<int, int> map{{1, 1}, {2, 2}};
  // The first callback erases its entry before the change is noticed, so one of the two entries is
  // lost all the same.
  EXPECT_THROW(ForEach(map, [&](auto& pair) { map.erase(pair.first); }), std::logic_error);
  EXPECT_EQ(map.size(), 1u);
}

TEST(ConsoleBuffer, KeepsTheNewestEntries) {
  ConsoleBuffer<char> ring(3, '-');
  EXPECT_EQ(ring.Pop(), '-');
  for (char c : {'a', 'b', 'c', 'd'}) ring.Add(c);
  EXPECT_EQ(ring.GetCount(), 3);
  // Index 0 is the newest entry. The fourth letter has pushed out the a, and an index outside the
  // ring gives the filler.
  EXPECT_EQ(std::string({ring.Peek(0), ring.Peek(1), ring.Peek(2), ring.Peek(3), ring.Peek(-1)}), "dcb--");
  EXPECT_EQ(ring.Pop(), 'd');
  EXPECT_EQ(ring.Peek(), 'c');
  ring.Add('e');
  ring.Add('f');
  // Pop took the newest entry, d, which left c and b. Then e fills the free place and f pushes out
  // b.
  EXPECT_EQ(std::string({ring.Peek(0), ring.Peek(1), ring.Peek(2)}), "fec");
  ring.Clear();
  EXPECT_EQ(ring.GetCount(), 0);
  EXPECT_EQ(ring.Peek(), '-');
}

TEST(PriorityQueue, ServesBySmallestPriorityThenByArrival) {
  PriorityQueue<float, char> queue;
  EXPECT_THROW(queue.Dequeue(), std::out_of_range);
  queue.Enqueue(2, 'a');
  queue.Enqueue(1, 'b');
  queue.Enqueue(2, 'c');
  queue.Enqueue(1, 'd');
  // Braces evaluate from left to right, so Peek shows the b that Dequeue then removes. That is why
  // it appears twice. The e arrives later but still comes before a and c, as its priority is
  // smaller.
  std::string served{queue.Peek(), queue.Dequeue()};
  queue.Enqueue(1, 'e');
  while (!queue.IsEmpty()) served += queue.Dequeue();
  EXPECT_EQ(served, "bbdeac");
  queue.Enqueue(0, 'x');
  queue.Clear();
  EXPECT_THROW(queue.Peek(), std::out_of_range);
}

TEST(TimerQueue, ShowsOnlyWhatIsDue) {
  TimerQueue<std::string> queue;
  engine::DateTime due(2026, 5, 1);
  EXPECT_THROW(queue.PeekIfTimeOut(due), std::out_of_range);
  // The later entry is added first, so the order must come from the due time and not from arrival.
  queue.Enqueue(due.AddDays(1), "later");
  queue.Enqueue(due, "now");
  // An entry that is not yet due gives an empty value, whereas an empty queue throws.
  EXPECT_EQ(queue.PeekIfTimeOut(due - engine::TimeSpan{1}), "");
  EXPECT_EQ(queue.PeekIfTimeOut(due), "now");
  EXPECT_EQ(queue.Dequeue(), "now");
}

}  // namespace
