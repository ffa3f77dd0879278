#pragma once

#include "engine/math/Vector.h"
#include "engine/reactive/ReactiveValue.h"
#include "engine/scene/Component.h"
#include "game/foundation/grid/InstanceID.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <optional>
#include <string_view>
#include <vector>

class CueBirdNest;
enum class TipIconType : std::int32_t;

namespace engine {
class Animation;
}

// Something that is always there in a town: the order board, the delivery pot, a statue. It can be found by a touch,
// shows a mark while something waits for the player at it, and a padlock while the player's level is too low for it.
//
// One ground serves for all towns of its map, so whatever depends on the town belongs into OnTownLoaded.
class FixedProp : public engine::Component {
 public:
  static constexpr std::string_view kPadlock = "ICON_3D_LockA01_Big01", kSmallPadlock = "ICON_3D_LockA01";

  // All props of a kind have the same identity.
  static void SetIdentity(engine::SceneObject* object, IdentifierType type);

  virtual void UpdateLevelLock();
  void DestroyLevelLock();
  // However often its data change within a frame, this is done once.
  virtual void CheckActionMark() {}

  void Start() override;
  void OnEnable() override;
  void OnDisable() override;
  void OnDestroy() override { DestroyLevelLock(); }

  engine::ReactiveValue<bool> ViewIsDirty;
  engine::Ref<engine::SceneObject> levLock;  // touched as the prop

 protected:
  using Permit = Kivra::Blueprint::PermitActionType;

  struct LevelLock {
    Permit permit;
    engine::Vector3 offset;
    std::string_view padlock = kPadlock;
  };
  struct Kind {
    IdentifierType identity = IdentifierType::Undefined;
    std::optional<LevelLock> lock;
    bool runsInMapTool = false;
  };

  explicit FixedProp(const Kind& kind) : kind_(kind) {}

  virtual void OnStart() {}
  // Also when the prop is switched on in a town that is loaded.
  virtual void OnTownLoaded() { UpdateLevelLock(); }
  virtual void OnLevelUp() { UpdateLevelLock(); }
  virtual bool IsLocked() const;

  // Until the prop is switched off or the next town is loaded, each value makes the view dirty; the present one too.
  template <class T>
  void Watch(const engine::Observable<T>& value) {
    value.Subscribe([this] { ViewIsDirty = true; }).EndWith(whileInTown_);
  }
  void WatchStorages();

  void PlacePadlock(std::string_view name, const engine::Vector3& offset);
  void UpdateTipIcon(TipIconType type, bool show);
  // Only ever sends a bird away.
  void UpdateBird(bool show);
  // A widget that floats over the prop; without a height, at that of its template.
  void ShowFollowWidget(engine::Ref<engine::SceneObject>& widget, std::string_view name, std::optional<float> height);

  static void Discard(engine::Ref<engine::SceneObject>& thing);
  static bool IsInMyTown();
  static bool IsResidentBelow(Permit permit);
  // At home it is the player's own level that counts.
  static int GetResidentLevel();
  // The townsfolk's, which has no owner.
  static bool IsInNpcTown();
  static bool BarnHolds(const std::vector<std::shared_ptr<Kivra::MaterialItem>>& materials);

  engine::Ref<CueBirdNest> birdNest;
  engine::SubscriptionSet whileInTown_;

 private:
  void Listen();

  Kind kind_;
  bool isRunning_ = false;
};
