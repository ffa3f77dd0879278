#pragma once

#include "engine/math/Vector.h"
#include "engine/reactive/ReactiveValue.h"
#include "engine/scene/Component.h"
#include "game/foundation/grid/InstanceID.h"
#include "game/foundation/scene/Discard.h"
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

// Something that every town has, such as the order board, the delivery pot or a statue. It can be touched. It shows a
// mark while something there waits for the player, and a padlock while the player's level is too low for it.
//
// All towns with the same map share one ground, so whatever depends on the town belongs into OnTownLoaded.
class FixedProp : public engine::Component {
 public:
  static constexpr std::string_view kPadlock = "ICON_3D_LockA01_Big01", kSmallPadlock = "ICON_3D_LockA01";

  // Gives the object the identity that all props of this type have.
  static void SetIdentity(engine::SceneObject* object, IdentifierType type);

  virtual void UpdateLevelLock();
  void DestroyLevelLock();
  // Updates the prop's mark. Watch() has this called once a frame at most, however often the data change.
  virtual void CheckActionMark() {}

  void Start() override;
  void OnEnable() override;
  void OnDisable() override;
  void OnDestroy() override { DestroyLevelLock(); }

  engine::ReactiveValue<bool> ViewIsDirty;
  engine::Ref<engine::SceneObject> levLock;  // the padlock; touching it is the same as touching the prop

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
  // Called when the town is loaded, and when the prop is switched on in a town that is loaded.
  virtual void OnTownLoaded() { UpdateLevelLock(); }
  virtual void OnLevelUp() { UpdateLevelLock(); }
  virtual bool IsLocked() const;

  // Calls CheckActionMark() for the present value and after each change, until the prop is switched off or the next
  // town is loaded.
  template <class T>
  void Watch(const engine::Observable<T>& value) {
    value.Subscribe([this] { ViewIsDirty = true; }).EndWith(whileInTown_);
  }
  void WatchStorages();

  void PlacePadlock(std::string_view name, const engine::Vector3& offset);
  void UpdateTipIcon(TipIconType type, bool show);
  // Sends the bird away if `show` is false. Never brings a bird.
  void UpdateBird(bool show);
  // Shows a widget that floats over the prop. Without a `height`, the widget keeps the height of its template.
  void ShowFollowWidget(engine::Ref<engine::SceneObject>& widget, std::string_view name, std::optional<float> height);

  static bool IsInMyTown();
  static bool IsResidentBelow(Permit permit);
  // Returns the level of the town's owner, which is the player's own level at home.
  static int GetResidentLevel();
  // Returns whether the town belongs to the townsfolk and has no owner.
  static bool IsInNpcTown();
  static bool BarnHolds(const std::vector<std::shared_ptr<Kivra::MaterialItem>>& materials);

  engine::Ref<CueBirdNest> birdNest;
  engine::SubscriptionSet whileInTown_;

 private:
  void Listen();

  Kind kind_;
  bool isRunning_ = false;
};
