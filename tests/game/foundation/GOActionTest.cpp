/*
 * Checks an action that chooses between a live and a dead callback by asking whether its target
 * still exists, and then runs a third one in either case. The fixture's callbacks write to one
 * string, which shows both the choice and the order.
 */
#include "game/foundation/scene/GOAction.h"

#include "engine/scene/SceneObject.h"
#include "tests/support/EngineTest.h"

namespace {

using engine::SceneObject;

struct GOActionTest : engine::EngineTest {
  GOAction<int>::Pointer Make(SceneObject* target) {
    return GOAction<int>::New(target)
        ->OnLive([this](int n) { seen += "live" + std::to_string(n) + " "; })
        ->OnDead([this](int n) { seen += "dead" + std::to_string(n) + " "; })
        ->OnAlways([this](int n) { seen += "always" + std::to_string(n) + " "; });
  }
  std::string seen;
};

TEST_F(GOActionTest, AsksWhetherTheObjectIsStillThere) {
  auto* object = SceneObject::New();
  auto action = Make(object);
  action->Do(1);
  object->DestroyNow();
  action->Do(2);
  EXPECT_EQ(seen, "live1 always1 dead2 always2 ");
}

TEST_F(GOActionTest, LooksOnceForBothCallbacks) {
  auto* object = SceneObject::New();
  auto action = Make(object);
  // This replaces the live callback, destroys the target and drops the test's pointer to the
  // action while it runs. The dead callback must still stay silent, and the last one must still be
  // called.
  action->OnLive([&](int) { action->target->DestroyNow(), action.reset(); });
  action->Do(1);
  EXPECT_EQ(seen, "always1 ");
}

TEST_F(GOActionTest, SkipsWhatIsNotSet) {
  int live = 0, always = 0;
  // Without a target the live callback is skipped. In the third line the target lives, so the dead
  // callback is skipped, and an empty callback does no harm.
  GOAction<>::New()->OnLive([&] { ++live; })->Do();
  GOAction<>::New()->OnLive([&] { ++live; })->OnAlways([&] { ++always; })->Do();
  GOAction<>::New(SceneObject::New())->OnDead([&] { ++live; })->OnAlways({})->Do();
  EXPECT_EQ(live, 0);
  EXPECT_EQ(always, 1);

  std::string path;
  GOAction<bool, std::string>::New()
      ->OnAlways([&](bool ok, std::string text) { path = ok ? text : ""; })
      ->Do(true, "a");
  EXPECT_EQ(path, "a");
  Core::Func<int, bool, std::string> write = [](int n, bool yes) { return std::to_string(n + yes); };
  EXPECT_EQ(write(1, true), "2");
}

}  // namespace
