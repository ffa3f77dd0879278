#include "engine/platform/log/Log.h"
#include "engine/scene/Declare.h"
#include "game/foundation/containers/KVList.h"

#include <chrono>
#include <unordered_map>

namespace {

struct C1 {
  int numbers[2] = {1, 2};
};
struct C2 {
  int numbers[80] = {1, 2};
};

// Returns how many milliseconds `work` takes.
template <class Work>
double Measure(Work work) {
  auto start = std::chrono::steady_clock::now();
  work();
  return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
}

// Holds a million objects of one class in each kind of container.
template <class C>
class Containers {
 public:
  void Fill() {
    constexpr int count = 1'000'000;
    list_.reserve(count), dictionary_.reserve(count);
    for (int i = 0; i < count; ++i) {
      auto thing = std::make_shared<C>();
      list_.push_back(thing), dictionary_.emplace(i, thing), kvList_.Add(i, thing);
    }
  }

  double WalkList() {
    return Measure([this] {
      for (auto& thing : list_) Look(*thing);
    });
  }
  double IndexList() {
    return Measure([this] {
      for (std::size_t i = 0; i < list_.size(); ++i) Look(*list_[i]);
    });
  }
  double WalkDictionary() {
    return Measure([this] {
      for (auto& [key, thing] : dictionary_) Look(*thing);
    });
  }
  double WalkKVList() {
    return Measure([this] {
      for (auto& [key, thing] : kvList_) Look(*thing);
    });
  }
  double IndexKVList() {
    return Measure([this] {
      for (int i = 0; i < kvList_.Count(); ++i) Look(*kvList_[i].second);
    });
  }

 private:
  void Look(const C& thing) { seen_ = seen_ + thing.numbers[0]; }

  std::vector<std::shared_ptr<C>> list_;
  std::unordered_map<int, std::shared_ptr<C>> dictionary_;
  KVList<int, std::shared_ptr<C>> kvList_{1'000'000};
  volatile unsigned seen_ = 0;  // keeps the compiler from removing the loops
};

// For developers: when this component is on an object of the scene, every frame logs how long the containers take on
// this device.
class KVTest final : public engine::Component {
 public:
  void Start() override { small_.Fill(), large_.Fill(); }
  void Update() override {
    double l1 = small_.WalkList(), l2 = large_.WalkList(), l1i = small_.IndexList(), l2i = large_.IndexList();
    double d1 = small_.WalkDictionary(), d2 = large_.WalkDictionary(), kv1 = small_.WalkKVList(),
           kv2 = large_.WalkKVList(), kv1i = small_.IndexKVList(), kv2i = large_.IndexKVList();
    engine::Log("l1={0}, l2={1}, l1i={2}, l2i={3}, d1={4}, d2={5}, kv1={6}, kv2={7}, kv1i={8}, kv2i={9}", l1, l2, l1i,
                l2i, d1, d2, kv1, kv2, kv1i, kv2i);
  }

 private:
  Containers<C1> small_;
  Containers<C2> large_;
};

const engine::Declares<KVTest> declaredKVTest("KVTest", [](auto&) {});

}  // namespace
