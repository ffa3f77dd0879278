/*
 * Checks in which order a request's context runs its handlers once the answer is there, and that
 * it gives back its locks however it ends. The fixture holds a lock from the start and notes the
 * steps in told, so that one list shows their order. Run hands the context an answer, whose
 * handler pushes a job, and two turns of the game then let the queued work finish.
 */
#include "engine/scene/SceneObject.h"
#include "game/core/jobs/JobHelper.h"
#include "game/core/jobs/JobRunner.h"
#include "game/foundation/LockableBase.h"
#include "game/net/NetMessageContext.h"
#include "game/net/requests/RequestFrame.h"
#include "schema/wire/Town.h"
#include "tests/support/game/GameTest.h"

#include <gmock/gmock.h>

#include <stdexcept>

namespace {

using Kivra::TownResult;
using Kivra::TownSelectAck;
using testing::ElementsAre;
using testing::IsEmpty;

class NetMessageContextTest : public GameTest {
 protected:
  NetMessageContextTest() {
    lock->TryLock();
    // Skip(1) leaves out the value that a new subscription is given at once, so told begins with
    // the first change after this line.
    lock->Lock.Skip(1).Subscribe([this](bool locked) { told.push_back(locked ? "locked" : "free"); }).EndWith(watching);
    Expect([this] { JobHelper::Push(Tell("answer's job")); });
  }

  void Expect(Core::Action<> onAnswer) {
    // The first function names the result that handlers such as Then are given. The second gets
    // null when the answer has another type, and then throws with the record that did come.
    context->Ack<TownSelectAck>([](const TownSelectAck* ack) { return ack ? NameText(ack->Result()) : ""; },
                                [onAnswer](const std::shared_ptr<TownSelectAck>& ack, auto& answered) {
                                  if (!ack) NetworkHelper::ThrowWrongAnswer(*answered);
                                  onAnswer();
                                });
  }

  Core::Action<> Tell(std::string text) {
    return [this, text] { told.push_back(text); };
  }
  Core::Action<std::string> TellWith(std::string text) {
    return [this, text](std::string result) { told.push_back(text + " " + result); };
  }
  void Run(TownResult result) {
    auto ack = std::make_shared<TownSelectAck>();
    ack->SetResult(result);
    context->Run(ack);
    RunGame();
    RunGame();
  }

  std::shared_ptr<NetMessageContext> context = std::make_shared<NetMessageContext>();
  std::shared_ptr<LockableBase> lock = std::make_shared<LockableBase>();
  engine::SubscriptionSet watching;
  std::vector<std::string> told;
};

TEST_F(NetMessageContextTest, RunsTheHandlersOfASuccess) {
  // The order of registration does not matter: Unlock comes last here but is done before the
  // handlers. OnCatch stays silent although it names the result, since a success is not caught.
  context->Then(TellWith("then"))
      ->OnFailure(TellWith("failure"))
      ->OnCatch("Success", Tell("catch"))
      ->OnSuccess(Tell("success"))
      ->Unlock(lock);
  Run(TownResult::Success);
  EXPECT_THAT(told, ElementsAre("answer's job", "free", "success", "then Success"));
  EXPECT_TRUE(context->IsDisposed());
}

TEST_F(NetMessageContextTest, RunsTheHandlersOfAFailure) {
  engine::SceneObject* shop = engine::SceneObject::New("shop");
  engine::SceneObject* ruin = engine::SceneObject::New("ruin");
  context->Then(TellWith("then"))
      ->OnSuccess(Tell("success"))
      ->OnFailure(TellWith("failure"))
      ->OnUnderflowMoney(Tell("no money"))
      ->OnUnderflowCrystal(Tell("no crystals"))
      ->OnUnderflowMoney(shop, Tell("shop"))
      ->OnUnderflowMoney(ruin, Tell("ruin"))
      ->Unlock(lock);
  // A handler tied to a scene object is dropped when that object is gone, so ruin is missing from
  // the list while shop is there. The handlers for the exact result run before OnFailure, and Then
  // comes last.
  ruin->DestroyNow();
  Run(TownResult::UnderflowMoney);
  EXPECT_THAT(told,
              ElementsAre("answer's job", "free", "no money", "shop", "failure UnderflowMoney", "then UnderflowMoney"));
}

TEST_F(NetMessageContextTest, KnowsAResultWithoutANameByItsNumber) {
  context->Then(TellWith("then"));
  Run(static_cast<TownResult>(999));
  EXPECT_THAT(told, ElementsAre("answer's job", "then 999"));
  EXPECT_EQ(TakeComplaints()[0], "999 {\"Result\":999} (@WarningMessage)");
}

TEST_F(NetMessageContextTest, AnAnswerWithoutAResultHasNoName) {
  NetMessageContext plain;
  auto other = std::make_shared<NetMessageContext>();
  other->Ack<TownSelectAck>([this](const auto&, auto&) { told.push_back("at once"); });
  // Without a function that names the result there is no success to tell of, so OnSuccess stays
  // silent and Then gets an empty text.
  other->OnSuccess(Tell("success"))->Then(TellWith("then"));
  other->Run(std::make_shared<TownSelectAck>());
  RunGame();
  RunGame();
  EXPECT_THAT(told, ElementsAre("at once", "then "));

  told.clear();
  auto job = std::make_shared<NetMessageContext>();
  job->AckAsJob([this](auto&, auto&) { told.push_back("as a job"); });
  job->Unlock(lock);
  job->Run(std::make_shared<TownSelectAck>());
  // Unlike Ack, AckAsJob only queues its handler, so nothing has happened yet when Run returns.
  EXPECT_THAT(told, IsEmpty());
  RunGame();
  RunGame();
  EXPECT_THAT(told, ElementsAre("as a job", "free"));
}

TEST_F(NetMessageContextTest, AlwaysReleasesItsLocks) {
  struct {
    const char* name;
    std::function<void()> end;
  } cases[] = {
      {"disposed of", [this] { context->Dispose(); }},
      {"disposed of before", [this] { context->Dispose(), lock->TryLock(), context->Unlock(lock); }},
      {"a wrong answer", [this] { context->Run(std::make_shared<Kivra::TownAddAck>()); }},
      {"a locked queue", [this] { JobHelper::Lock(), Run(TownResult::Success), JobHelper::Unlock(); }},
      {"a cleared queue",
       [this] {
         // An answer alone does not free the lock, as that waits for the queue. Clearing the queue
         // must free it although the queued work is never done.
         context->Run(std::make_shared<TownSelectAck>());
         EXPECT_TRUE(lock->IsLocked());
         JobHelper::Clear();
       }},
  };
  for (auto& c : cases) {
    context = std::make_shared<NetMessageContext>();
    Expect([] {});
    // The lock may be held already, from the constructor or the round before. It does not count
    // its holders, so a single release frees it.
    lock->TryLock();
    context->Unlock(lock);
    told.clear();
    c.end();
    EXPECT_FALSE(lock->IsLocked()) << c.name;
    // If somebody else has taken the lock meanwhile, the context must not release it a second time.
    lock->TryLock();
    context->Dispose();
    RunGame();
    RunGame();
    EXPECT_TRUE(lock->IsLocked()) << c.name;
  }
  EXPECT_THAT(TakeComplaints(),
              ElementsAre("[the answer Kivra.TownAddAck] An answer to another request: Kivra.TownAddAck"));
}

engine::Routine Wait(engine::Routine context, std::vector<std::string>* told) {
  // Goes on only when the context's routine has ended, so "over" marks the end of the wait.
  co_yield std::move(context);
  told->push_back("over");
}

TEST_F(NetMessageContextTest, CanBeWaitedFor) {
  auto* runner = engine::SceneObject::New("screen")->AddComponent<JobRunner>();
  context->OnSuccess(Tell("success"));
  runner->StartRoutine(Wait(context->ToCoroutine(), &told));
  RunGame();
  EXPECT_THAT(told, IsEmpty());
  Run(TownResult::Success);
  RunGame();
  RunGame();
  EXPECT_THAT(told, ElementsAre("answer's job", "success", "over"));
}

}  // namespace
