#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/Stamp.h"
#include "game/foundation/LockableBase.h"
#include "game/foundation/grid/GridPos.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <vector>

class FactoryProductData;
class FactorySkillData;

// Which step of a factory's construction is shown. COMPLETEAUTO: the construction time is over. COMPLETECLICKED: the
// player has tapped the finished factory. COMPLETENOW: the player has paid to finish it at once.
enum class FactoryBuildState { NONE, FIRSTPLACE, CONSTRUCTSTART, COMPLETEAUTO, COMPLETECLICKED, COMPLETENOW };

// A factory of the town. It makes the products in its queue one after the other, and finished products stay in the
// queue until they are collected.
class FactoryData final : public LockableBase {
 public:
  using Products = std::vector<std::shared_ptr<Kivra::FactoryProduct>>;

  void Set(std::int64_t factoryID, std::int32_t factoryRefID, std::int32_t townRefID);
  void SetPos(const Kivra::GrPos& pos, Kivra::Blueprint::Direction direction);
  void SetState(Kivra::FactoryState state, engine::DateTime buildAt);
  void SetTownRefID(std::int32_t townRefID) { TownRefID = townRefID; }
  void SetCapacity(std::int16_t grade) { Capacity = grade; }
  void SetElement(std::int32_t element) { Element = element; }

  // IsWaitForBuild() is true during the construction, IsWaitForBuildComplete() after it until the player completes the
  // factory.
  bool IsWaitForBuild() const;
  bool IsWaitForBuildComplete() const;

  void SetProductList(Products products);
  void AddProductItem(std::int64_t productId, std::int32_t productRef, engine::DateTime finishAt,
                      Kivra::FactoryProductState state);
  // Called when the servers have shortened the production. Marks the product `productId` as finished and adds
  // `deltaTime`, which is negative, to the finish times of the other unfinished products.
  void ProductFinishNow(std::int64_t productId, engine::TimeSpan deltaTime);
  // Whether a product is being made.
  bool IsProcessing() const;
  // Whether there are products that can be collected, and which.
  bool HasCompleteProduct() const;
  Products GetCompleteProductList() const;

  // Sets ActiveSkinRef to the skin that the player has applied, or else to the default one.
  void FindActiveSkin();
  // Adds the player's running skills for this factory to ActiveSkills. The GetActiveSkill functions skip those that
  // have ended.
  void FindActiveSkill();
  std::shared_ptr<FactorySkillData> GetActiveSkill(std::int32_t skillRefID) const;
  std::shared_ptr<FactorySkillData> GetActiveSkillByType(Kivra::Blueprint::FactorySkillType type) const;

  std::int64_t FactoryID = 0;
  std::shared_ptr<Kivra::Blueprint::Factory> FactoryRef;
  std::shared_ptr<Kivra::Blueprint::FactorySkin> ActiveSkinRef;
  std::int32_t TownRefID = 0;
  ::GridPos GridPos;
  Kivra::Blueprint::Direction Direction{};
  engine::DateTime BuildAt;
  std::int16_t Capacity = 0;  // places in the queue
  engine::Stamp ProductsChangedAt;
  Kivra::FactoryState FactoryState{};
  FactoryBuildState BuildState = FactoryBuildState::NONE;
  std::int32_t Element = 0;
  std::vector<std::shared_ptr<FactorySkillData>> ActiveSkills;

 private:
  // The queue is stored in the DataManager. If there is none yet, FindQueue() returns nullptr and GetOrAddQueue()
  // creates it.
  std::shared_ptr<FactoryProductData> FindQueue() const;
  FactoryProductData& GetOrAddQueue() const;
};
