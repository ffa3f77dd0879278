/*
 * Sends requests about pets and elves, and turns the change lists of their answers into updates of
 * the local data. Handlers given to Ask() use the answer without looking at its result, while
 * those given to WithAnswer() test Result() before they apply anything. Where goods are spent or
 * won, the handler applies them and hands the outcome to the log. Values that the log needs from
 * before the change are captured by copy, since the handlers run after the sending function has
 * returned. The returned Context lets a function add what follows on success, on failure or on a
 * certain result.
 */
#include "game/net/requests/PetRequests.h"

#include "game/characters/pets/ElfPetController.h"
#include "game/characters/pets/PetManager.h"
#include "game/data/DataManager.h"
#include "game/data/pets/ElfPetData.h"
#include "game/data/pets/FieldPetData.h"
#include "game/data/pets/MyPetData.h"
#include "game/data/pets/PetItemData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/net/requests/RequestFrame.h"
#include "schema/design/Pet.h"
#include "schema/wire/Elf.h"
#include "schema/wire/FieldPet.h"
#include "schema/wire/Pet.h"

namespace NetworkHelper {
namespace {

// These return the design of a pet for the log, or 0 if there is no such pet. Called before the request is sent,
// because the answer may change the pet.
std::int32_t MyPetDesignID() {
  // MyPet is null while no pet is at the player's side. A pet that is there is expected to have a
  // PetRef.
  const auto& pet = DataManager::Instance().MyPet;
  return pet ? pet->PetRef->ID() : 0;
}

std::int32_t FieldPetDesignID(std::int32_t fieldPetNo) {
  // Find() gives a pointer to the entry, which itself points to the pet, hence the double
  // dereference. An unknown number gives null and so 0.
  auto* pet = DataManager::Instance().FieldPets.Find(fieldPetNo);
  return pet ? (*pet)->PetRef->ID() : 0;
}

// Returns the concrete request type rather than a base, so that callers can still set the food,
// item or place before they send it.
template <class Request>
std::shared_ptr<Request> AboutFieldPet(std::int32_t fieldPetNo) {
  auto request = New<Request>();
  request->SetFieldPetNo(fieldPetNo);
  return request;
}

// With no handler, the goods are applied here. With a handler whose target is alive, only Do() is
// called and the handler must apply them. With a handler whose target is gone, they are applied
// here and Do() is still called.
void HandOverPetGoods(AssetArgs goods, PetGoodsHandler nextFun) {
  // The target is tested when the job runs, not when the answer arrives, because it may disappear
  // in between. The copies of `goods` and `nextFun` keep both usable until then.
  JobHelper::Push([=] {
    if (!nextFun || !nextFun->target) ApplyAssets(goods);
    if (nextFun) nextFun->Do(goods);
  });
}

// Elf answers carry a single change instead of a list, so it is wrapped in a list of one for
// Apply(). A null change is skipped.
void ApplyOneElfChange(const std::shared_ptr<Kivra::ElfChangeBase>& change) {
  if (change) Apply(Changes<Kivra::ElfChangeBase>{change});
}

}  // namespace

Context SendPetItemRemove(std::int32_t petItemNo, engine::Vector2 pos) {
  // The lookup serves only the log. For an unknown number the logged design is 0, and the request
  // is sent all the same.
  auto* item = Me().PetItemList.Find(petItemNo);
  std::int32_t petRef = item ? (*item)->PetRef->ID() : 0;
  auto request = New<Kivra::PetItemRemoveReq>();
  request->SetPetItemNo(petItemNo);
  // Acquire() is an argument of Log(), so it is evaluated first: the goods are handed over at
  // `pos`, and the log gets its result.
  return Ask<Kivra::PetItemRemoveAck>(
      request, [=](auto& ack) { Log(&EventLogManager::OnPetItemRemove, petRef, Acquire(AssetsOf(ack), pos)); });
}

Context SendPetItemTransferFieldPet(std::int32_t petItemNo, std::shared_ptr<Kivra::GrPos> pos,
                                    Kivra::Blueprint::Direction dir) {
  auto request = New<Kivra::PetItemTransferFieldPetReq>();
  request->SetPetItemNo(petItemNo);
  SetPlace(*request, std::move(pos), dir);
  return Ask<Kivra::PetItemTransferFieldPetAck>(request, [](auto& ack) {
    // A pet that changes its place is reported in one list for each place. If only one were
    // applied, the local data would show the pet in both places or in neither.
    Apply(ack.PetItemChangeList());
    Apply(ack.FieldPetChangeList());
  });
}

Context SendPetItemTransferMyPet(std::int32_t petItemNo) {
  auto request = New<Kivra::PetItemTransferMyPetReq>();
  request->SetPetItemNo(petItemNo);
  return Ask<Kivra::PetItemTransferMyPetAck>(request,
                                             [](auto& ack) { Apply(ack.PetItemChangeList(), ack.MyPetChangeList()); });
}

Context SendFieldPetMove(std::int32_t fieldPetNo, std::shared_ptr<Kivra::GrPos> pos, Kivra::Blueprint::Direction dir) {
  auto request = AboutFieldPet<Kivra::FieldPetMoveReq>(fieldPetNo);
  SetPlace(*request, std::move(pos), dir);
  return Ask<Kivra::FieldPetMoveAck>(request, [](auto& ack) { Apply(ack.FieldPetChangeList()); });
}

Context SendFieldPetRemove(std::int32_t fieldPetNo) {
  return Ask<Kivra::FieldPetRemoveAck>(AboutFieldPet<Kivra::FieldPetRemoveReq>(fieldPetNo),
                                       [](auto& ack) { Apply(ack.FieldPetChangeList(), ack.PetItemChangeList()); });
}

Context SendFieldPetTransferMyPet(std::int32_t fieldPetNo) {
  // The bag's list is applied as well, although the move itself goes from the house to the
  // player's side.
  return Ask<Kivra::FieldPetTransferMyPetAck>(
      AboutFieldPet<Kivra::FieldPetTransferMyPetReq>(fieldPetNo),
      [](auto& ack) { Apply(ack.FieldPetChangeList(), ack.MyPetChangeList(), ack.PetItemChangeList()); });
}

Context SendMyPetRemove() {
  return Ask<Kivra::MyPetRemoveAck>(New<Kivra::MyPetRemoveReq>(),
                                    [](auto& ack) { Apply(ack.MyPetChangeList(), ack.PetItemChangeList()); });
}

Context SendMyPetLevelUp() {
  // The capture calls MyPetDesignID() when the lambda is created, not when it runs, so the value
  // dates from before the request.
  return Ask<Kivra::MyPetLevelUpAck>(New<Kivra::MyPetLevelUpReq>(), [petRef = MyPetDesignID()](auto& ack) {
    auto assets = ApplyAssets(AssetsOf(ack));
    Apply(ack.MyPetChangeList());
    Log(&EventLogManager::OnMyPetLevelUp, petRef, assets);
  });
}

Context SendFieldPetLevelUp(std::int32_t fieldPetNo) {
  std::int32_t petRef = FieldPetDesignID(fieldPetNo);
  return Ask<Kivra::FieldPetLevelUpAck>(AboutFieldPet<Kivra::FieldPetLevelUpReq>(fieldPetNo), [=](auto& ack) {
    // The result of ApplyAssets() is kept because the log is written last, after the pet has
    // changed too.
    auto assets = ApplyAssets(AssetsOf(ack));
    Apply(ack.FieldPetChangeList());
    Log(&EventLogManager::OnFieldPetLevelUp, petRef, assets);
  });
}

Context SendMyPetFeedPut(std::int32_t foodRef) {
  auto request = New<Kivra::MyPetFeedPutReq>();
  request->SetFoodRef(foodRef);
  return Ask<Kivra::MyPetFeedPutAck>(request, [foodRef, petRef = MyPetDesignID()](auto& ack) {
    auto assets = ApplyAssets(AssetsOf(ack));
    // The food goes along with the change list, so the update of the pet also knows what it was
    // fed.
    Apply(ack.MyPetChangeList(), foodRef);
    Log(&EventLogManager::OnMyPetFeedPut, petRef, assets);
  });
}

// No pet is named, since the capacity is not that of a single pet. The log gets the capacity that
// was asked for, not one read from the answer.
Context SendFieldPetCapacityExpand(std::int16_t newCapacity) {
  auto request = New<Kivra::FieldPetCapacityExpandReq>();
  request->SetNewCapacity(newCapacity);
  return Ask<Kivra::FieldPetCapacityExpandAck>(request, [=](auto& ack) {
    auto assets = ApplyAssets(AssetsOf(ack));
    Apply(ack.FieldPetChangeList());
    Log(&EventLogManager::OnFieldPetCapacityExpand, newCapacity, assets);
  });
}

Context SendFieldPetFeedPut(std::int32_t fieldPetNo, std::int32_t foodRef,
                            GOAction<Kivra::FieldPetResult>::Pointer ackHandler) {
  std::int32_t petRef = FieldPetDesignID(fieldPetNo);
  auto request = AboutFieldPet<Kivra::FieldPetFeedPutReq>(fieldPetNo);
  request->SetFoodRef(foodRef);
  auto onAnswer = [=](auto& ack) {
    // On any other result nothing is applied or logged here.
    if (ack.Result() == Kivra::FieldPetResult::Success) {
      auto assets = ApplyAssets(AssetsOf(ack));
      Apply(ack.FieldPetChangeList(), foodRef);
      Log(&EventLogManager::OnFieldPetFeedPut, petRef, assets);
    }
    // This stands outside the branch, so `ackHandler` learns of a refusal too. After a success it
    // comes behind the updates.
    Follow(ackHandler, ack.Result());
  };
  // UnderflowTicket is named without an action, because `ackHandler` deals with it.
  return WithAnswer<Kivra::FieldPetFeedPutAck>(request, onAnswer)->OnCatch(Kivra::FieldPetResult::UnderflowTicket);
}

Context SendFieldPetCare(engine::Vector3 pos, std::int32_t fieldPetNo,
                         Core::Action<std::shared_ptr<Kivra::FieldPetCareAck>> ackHandler) {
  std::int32_t petRef = FieldPetDesignID(fieldPetNo);
  // `kept` is the shared pointer to the same answer. It is passed on so that `ackHandler` can hold
  // the answer beyond this call.
  auto onAnswer = [=](auto& ack, auto kept) {
    if (ack.Result() == Kivra::FieldPetResult::Success) {
      auto assets = AcquireInField(AssetsOf(ack), pos, 0);
      Apply(ack.TokenChangeList(), ack.FieldPetChangeList());
      Log(&EventLogManager::OnFieldPetCare, petRef, ResidentID(), assets);
    }
    Follow(ackHandler, kept);
  };
  // The alert does not replace `ackHandler`, which receives the answer with this result as well.
  // Being called is therefore no sign of success, and it has to check Result().
  return WithAnswer<Kivra::FieldPetCareAck>(AboutFieldPet<Kivra::FieldPetCareReq>(fieldPetNo), onAnswer)
      ->OnCatch(Kivra::FieldPetResult::UnderflowToken, [] { Alert("Pet_Cannot_Care2"); });
}

Context SendFieldPetCareRewardCollect(engine::Vector3 pos, std::int32_t fieldPetNo, GOAction<>::Pointer resultFunc) {
  // The position is that of the moment of sending, so the reward appears there even if the pet has
  // moved since.
  auto onSuccess = [pos, petRef = FieldPetDesignID(fieldPetNo)](auto& ack) {
    auto assets = AcquireInField(AssetsOf(ack), pos, 0);
    Apply(ack.FieldPetChangeList());
    Log(&EventLogManager::OnFieldPetCareRewardCollect, petRef, assets);
  };
  return Ask<Kivra::FieldPetCareRewardCollectAck>(AboutFieldPet<Kivra::FieldPetCareRewardCollectReq>(fieldPetNo),
                                                  onSuccess)
      ->Then(resultFunc);
}

Context SendMyPetSelectItemCollect(std::int32_t itemRefID, PetGoodsHandler nextFun, GOAction<>::Pointer failFun) {
  auto request = New<Kivra::MyPetSelectItemCollectReq>();
  request->SetItemRef(itemRefID);
  auto onSuccess = [nextFun, petRef = MyPetDesignID()](auto& ack) {
    // The pet's change goes ahead of the goods, which HandOverPetGoods() only queues.
    Apply(ack.MyPetChangeList());
    HandOverPetGoods(AssetsOf(ack), nextFun);
    // The goods are read from the answer again, because HandOverPetGoods() returns nothing and it
    // is not yet settled who will apply them.
    Log(&EventLogManager::OnMyPetSelectItemCollect, petRef, AssetsOf(ack));
  };
  // `nextFun` is reached only through onSuccess, so `failFun` is where the caller undoes whatever
  // it began while waiting.
  return Ask<Kivra::MyPetSelectItemCollectAck>(request, onSuccess)->OnFailure(failFun);
}

Context SendFieldPetSelectItemCollect(std::int32_t fieldPetNo, std::int32_t itemRefID, PetGoodsHandler nextFun,
                                      GOAction<>::Pointer failFun) {
  auto request = AboutFieldPet<Kivra::FieldPetSelectItemCollectReq>(fieldPetNo);
  request->SetItemRef(itemRefID);
  auto onSuccess = [nextFun, petRef = FieldPetDesignID(fieldPetNo)](auto& ack) {
    Apply(ack.FieldPetChangeList());
    HandOverPetGoods(AssetsOf(ack), nextFun);
    Log(&EventLogManager::OnFieldPetSelectItemCollect, petRef, AssetsOf(ack));
  };
  return Ask<Kivra::FieldPetSelectItemCollectAck>(request, onSuccess)->OnFailure(failFun);
}

Context SendMyPetFactoryProductTimeSkip(GOAction<>::Pointer nextFun) {
  // Only the factory and the pet change here. No goods are applied, and the log gets just the
  // design.
  auto onSuccess = [petRef = MyPetDesignID()](auto& ack) {
    Apply(ack.FactoryChangeList(), ack.MyPetChangeList());
    Log(&EventLogManager::OnMyPetFactoryProductFinish, petRef);
  };
  return Ask<Kivra::MyPetFactoryProductTimeSkipAck>(New<Kivra::MyPetFactoryProductTimeSkipReq>(), onSuccess)
      ->Then(nextFun);
}

Context SendFieldPetFactoryProductTimeSkip(std::int32_t fieldPetNo, GOAction<>::Pointer nextFun) {
  auto onSuccess = [petRef = FieldPetDesignID(fieldPetNo)](auto& ack) {
    Apply(ack.FactoryChangeList(), ack.FieldPetChangeList());
    Log(&EventLogManager::OnFieldPetFactoryProductFinish, petRef);
  };
  return Ask<Kivra::FieldPetFactoryProductTimeSkipAck>(
             AboutFieldPet<Kivra::FieldPetFactoryProductTimeSkipReq>(fieldPetNo), onSuccess)
      ->Then(nextFun);
}

Context SendPetShopEventBuy(std::int32_t petShopEventRef) {
  auto request = New<Kivra::PetShopEventBuyReq>();
  request->SetPetShopEventRef(petShopEventRef);
  return Ask<Kivra::PetShopEventBuyAck>(request, [=](auto& ack) {
    auto assets = ApplyAssets(AssetsOf(ack));
    // This list is applied separately, after the assets, and does not go into the log entry.
    Apply(ack.MoneyAchieveEventChangeList());
    Log(&EventLogManager::OnPetShopEventBuy, petShopEventRef, assets);
  });
}

Context SendElfPetFollowReq(std::int64_t elfId, ElfPetFollowTarget followTarget, std::int64_t masterId) {
  auto request = New<Kivra::ElfFollowReq>();
  request->SetElfId(elfId);
  request->SetMasterId(masterId);
  // The target is sent as a flag: Player gives true, and every other value gives false. `masterId`
  // is sent in both cases.
  request->SetFollowLead(followTarget == ElfPetFollowTarget::Player);
  return Ask<Kivra::ElfFollowAck>(request, [](auto& ack) { Apply(ack.ElfChangeList()); });
}

Context SendElfSelectItemCollectReq(std::int64_t elfId, std::int32_t ItemRefId, PetGoodsHandler nextFun,
                                    GOAction<>::Pointer failFun) {
  auto request = New<Kivra::ElfSelectItemCollectReq>();
  request->SetElfId(elfId);
  request->SetItemRef(ItemRefId);
  auto onSuccess = [nextFun](auto& ack) {
    ApplyOneElfChange(ack.ElfChangeBase());
    // Unlike HandOverPetGoods(), this applies the goods at once, whatever the state of `nextFun`.
    // A handler that applied them again would count them twice.
    Follow(nextFun, ApplyAssets(AssetsOf(ack)));
  };
  return Ask<Kivra::ElfSelectItemCollectAck>(request, onSuccess)->OnFailure(failFun);
}

Context SendElfFeedPutReq(std::int64_t elfId, std::int32_t foodRefId) {
  auto request = New<Kivra::ElfFeedPutReq>();
  request->SetElfId(elfId);
  request->SetFoodRef(foodRefId);
  return Ask<Kivra::ElfFeedPutAck>(request, [=](auto& ack) {
    ApplyOneElfChange(ack.ElfChangeBase());
    ApplyAssets(AssetsOf(ack));
    // The elf is looked up by its ID when the job runs, since it may be gone by then. In that case
    // only the eating is left out, as the food and the elf's data are already updated.
    JobHelper::Push([=] {
      if (auto elf = PetManager::Instance().ElfPets.Find(elfId)) elf->SetStateEat(foodRefId);
    });
  });
}

}  // namespace NetworkHelper
