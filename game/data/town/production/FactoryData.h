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

// How far the show of a construction is.
enum class FactoryBuildState { NONE, FIRSTPLACE, CONSTRUCTSTART, COMPLETEAUTO, COMPLETECLICKED, COMPLETENOW };

// A factory of the town. It makes the products in its queue one after the other; they wait there to be collected.
class FactoryData final : public LockableBase {
 public:
  using Products = std::vector<std::shared_ptr<Kivra::FactoryProduct>>;

  void Set(std::int64_t factoryID, std::int32_t factoryRefID, std::int32_t townRefID);
  void SetPos(const Kivra::GrPos& pos, Kivra::Blueprint::Direction direction);
  void SetState(Kivra::FactoryState state, engine::DateTime buildAt);
  void SetTownRefID(std::int32_t townRefID) { TownRefID = townRefID; }
  void SetCapacity(std::int16_t grade) { Capacity = grade; }
  void SetElement(std::int32_t element) { Element = element; }

  // While it is built; and afterwards, until the player completes it.
  bool IsWaitForBuild() const;
  bool IsWaitForBuildComplete() const;

  void SetProductList(Products products);
  void AddProductItem(std::int64_t productId, std::int32_t productRef, engine::DateTime finishAt,
                      Kivra::FactoryProductState state);
  // The player has paid for a product: it is done, and those behind it are done by so much earlier (the time is
  // negative).
  void ProductFinishNow(std::int64_t productId, engine::TimeSpan deltaTime);
  // Whether a product is being made.
  bool IsProcessing() const;
  // Products that can be collected.
  bool HasCompleteProduct() const;
  Products GetCompleteProductList() const;

  // Chooses the look: the one that the player has applied, or else the plain one.
  void FindActiveSkin();
  // Takes note of the player's skills that work here now. Those that end are left out when they are asked for.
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
  std::int16_t Capacity = 0;  // of the queue
  engine::Stamp ProductsChangedAt;
  Kivra::FactoryState FactoryState{};
  FactoryBuildState BuildState = FactoryBuildState::NONE;
  std::int32_t Element = 0;
  std::vector<std::shared_ptr<FactorySkillData>> ActiveSkills;

 private:
  // The queue is kept by the data root, and made with its first product.
  std::shared_ptr<FactoryProductData> FindQueue() const;
  FactoryProductData& GetOrAddQueue() const;
};
