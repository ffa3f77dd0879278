/*
 * Checks the frame that all requests share: which handlers run after a success, a refusal, a wrong
 * answer or no answer, in what order, and what is released at the end. Most tests give Play a
 * table of cases, each with a name, an action that sends, the request expected, the answer to give
 * and the notes that must follow. Handlers leave these notes through Note, so their order is
 * checked as well as their presence. A null answer stands for a request that is dropped.
 */
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/foundation/LockableBase.h"
#include "game/net/requests/RequestFrame.h"
#include "game/net/requests/ShopRequests.h"
#include "game/net/requests/Unanswered.h"
#include "schema/wire/Common.h"
#include "schema/wire/Equipment.h"
#include "schema/wire/Mail.h"
#include "schema/wire/Money.h"
#include "schema/wire/Quest.h"
#include "schema/wire/Silo.h"
#include "tests/support/game/RequestTest.h"

#include <gmock/gmock.h>

namespace {

using namespace NetworkHelper;
using Bought = Kivra::SiloItemBuyNowAck;
using Kivra::SiloResult;

class RequestFrameTest : public RequestTest {
 protected:
  // The note is pushed as a job instead of being written at once, so it takes its place among the
  // other jobs and is lost when jobs are locked out.
  Context Buy() {
    return Ask<Bought>(New<Kivra::SiloItemBuyNowReq>(), [this](auto&) { JobHelper::Push(Note("done")); });
  }
  // Carries a result and no change lists, for tests where only the outcome matters.
  static std::shared_ptr<Bought> With(SiloResult result) {
    auto ack = New<Bought>();
    ack->SetResult(result);
    return ack;
  }
};

TEST_F(RequestFrameTest, APurchaseCountsOnlyWhenItHasSucceeded) {
  auto buy = [this] {
    SendSiloMaterialItemBuy(RecordsOf<Kivra::MaterialItem>(R"([{"ItemRef": 5, "Count": 2}])"), 3)
        ->OnSuccess(Note("bought"))
        ->OnUnderflowCrystal(Note("too poor"));
  };
  // The refusal carries the same changes as the success. The first case therefore proves that they
  // are ignored: the silo still counts 0 afterwards, and just the paid case brings it to 2 of item
  // 5.
  auto answer = [](SiloResult result) {
    auto ack = RecordOf<Bought>(R"({
      "MoneyChangeList": [{"AvatarMoneyChangeCrystal": {"NewCrystal": 7, "DeltaCrystal": -3}}],
      "SiloChangeList": [{"SiloItemChangeCount": {"SiloItemRef": 5, "NewItemCount": 2, "DeltaItemCount": 2, "NewTypeCount": 2}}]})");
    ack->SetResult(result);
    return ack;
  };
  auto request = RecordOf<Kivra::SiloItemBuyNowReq>(R"({"ItemList": [{"ItemRef": 5, "Count": 2}], "CostCrystal": 3})");
  Play({{"caught", buy, request, answer(SiloResult::UnderflowCrystal), {"too poor"}}});
  EXPECT_EQ(me->Seed->TotalCount(), 0);
  Play({{"paid", buy, request, answer(SiloResult::Success), {"log DiaChanged", "log SiloChanged", "bought"}}});
  EXPECT_EQ(me->Seed->FindItemByRefID(5), 2);
}

TEST_F(RequestFrameTest, AFailureThatNobodyCatchesIsToldOnceAndLast) {
  auto buy = [this] {
    return Buy()->OnCatch(SiloResult::BadSiloRef, Note("caught"))->OnFailure(Note("failed"))->Then(Note("next"));
  };
  // Unlike the function given to Ask, the one given to WithAnswer also runs when the result is a
  // failure.
  auto read = [this] {
    WithAnswer<Bought>(New<Kivra::SiloItemBuyNowReq>(), [this](auto&) { JobHelper::Push(Note("read")); });
  };
  // OnFailure and Then run whether or not the failure was caught; catching it just prevents the
  // alert, which otherwise comes after them. The third case adds its handler after buy has
  // returned, and that still counts as caught. When the request is dropped, none of these handlers
  // run.
  Play({{"success", buy, {}, With(SiloResult::Success), {"done", "next"}},
        {"caught", buy, {}, With(SiloResult::BadSiloRef), {"caught", "failed", "next"}},
        {"caught by the caller",
         [=, this] { buy()->OnUnderflowCrystal(Note("too poor")); },
         {},
         With(SiloResult::UnderflowCrystal),
         {"too poor", "failed", "next"}},
        {"not caught", buy, {}, With(SiloResult::UnderflowCrystal), {"failed", "next", "alert Alert_NotEnoughCrystal"}},
        {"not told", [=] { buy()->NoAutoWarning(); }, {}, With(SiloResult::UnderflowCrystal), {"failed", "next"}},
        {"read all the same", read, {}, With(SiloResult::UnderflowCrystal), {"read", "alert Alert_NotEnoughCrystal"}},
        {"dropped", buy, {}, nullptr, {}}});
}

TEST_F(RequestFrameTest, AGuardIsReleasedOnceWhateverBecomesOfTheRequest) {
  auto send = [this] { Buy()->Releasing(Guard(Note("free"))); };
  // Locks after sending, so the request still goes out but the job of its answer is not run. The
  // guard must be freed without it.
  auto sendWhileLocked = [&] {
    send();
    JobHelper::Lock();
  };
  Play({{"answered", send, {}, With(SiloResult::Success), {"done", "free"}},
        {"dropped", send, {}, nullptr, {"free"}},
        {"its jobs are dropped", sendWhileLocked, {}, With(SiloResult::Success), {"free"}}});
  // The lock is global and would also stop the jobs of the next case.
  JobHelper::Unlock();
  // An answer of another type is not applied. The guard is freed all the same, and one complaint
  // is left, which the next line takes.
  Play({{"another's answer", send, {}, New<Kivra::CoinBuyNowAck>(), {"free"}}});
  EXPECT_EQ(TakeComplaints().size(), 1u);
}

TEST_F(RequestFrameTest, WhoWaitsForAnAnswerGoesOnWithoutOne) {
  // An action given to Then is told true or false and hears even of a dropped request, where a
  // plain handler given to Then stays silent. WhenUnanswered is narrower: it runs when there is no
  // answer at all.
  auto tell = GOAction<bool>::New()->OnAlways([this](bool isThere) { Note(isThere ? "there" : "not there")(); });
  auto place = [&] { Buy()->NoAutoWarning()->Then(tell); };
  auto work = [this] { WhenUnanswered(Buy(), Note("let go")); };
  Play({{"placed", place, {}, With(SiloResult::Success), {"done", "there"}},
        {"refused", place, {}, With(SiloResult::BadSiloRef), {"not there"}},
        {"not heard", place, {}, nullptr, {"not there"}},
        {"worked", work, {}, With(SiloResult::Success), {"done"}},
        {"worked in vain", work, {}, nullptr, {"let go"}}});
}

TEST_F(RequestFrameTest, ItEndsForWhoeverWaitsAndTellsTheAskerWhatItBrings) {
  auto ask = [this] {
    Pay([] { return Ask<Bought>(New<Kivra::SiloItemBuyNowReq>(), [](auto&) {})->NoAutoWarning(); })
        ->Releasing(Guard(Note("free again")))
        ->OnSuccess<Bought>(widgets.GetAnchor(0, PanelType::Front, WidgetAnchor::Center),
                            [note = Note("told")](const Bought&) { note(); });
  };
  // The second payment starts while the first is open and must not be sent. Pay takes a function,
  // not a request, so it can decline before anything is created.
  auto payTwice = [ask] {
    ask();
    Pay([] { return Ask<Bought>(New<Kivra::SiloItemBuyNowReq>(), [](auto&) {}); });
  };
  // Each case can pay again only if the one before has ended, so the table also shows that a
  // refusal and a missing answer both end the payment.
  Play({{"success", payTwice, nullptr, With(SiloResult::Success), {"free again", "told"}},
        {"refusal", payTwice, nullptr, With(SiloResult::UnderflowCrystal), {"free again"}},
        {"no answer", payTwice, nullptr, nullptr, {"free again"}}});
  EXPECT_TRUE(waiting.empty()) << "the second payment was sent";
}

TEST_F(RequestFrameTest, AHandlerThatKeepsItsContextDoesNotKeepItForEver) {
  std::weak_ptr<NetMessageContext> watched;
  {
    Context context = SendSiloMaterialItemBuy({}, 0);
    // The handler holds the context that holds the handler, a cycle that reference counting cannot
    // free. The block drops the test's own pointer, so after the answer just this cycle could keep
    // the context alive.
    context->OnSuccess([context] {});
    watched = context;
  }
  Answer(With(SiloResult::Success));
  EXPECT_TRUE(watched.expired());
}

TEST_F(RequestFrameTest, AnAnswersListsAreSortedIntoItsSets) {
  // Two money changes but one quest change, so lists sorted into the wrong set would differ in
  // length too.
  auto ack = RecordOf<Kivra::MainQuestCloseAck>(R"({"MoneyChangeList": [{}, {}], "MainQuestChangeList": [{}]})");
  EXPECT_EQ(AssetsOf(*ack).Money, ack->MoneyChangeList());
  EXPECT_EQ(NonAssetsOf(*ack).MainQuest, ack->MainQuestChangeList());
  EXPECT_TRUE(AssetsOf(Kivra::MainQuestCloseAck()).IsEmpty());
}

}  // namespace
