/*
 * Loads the model of a piece of equipment, at once or asynchronously, and hands it to the
 * character that wears it. Both ways end in SetupModelObject(), which first brings a reused model
 * back to its original look and then passes the part to CharacterBase::OnSetupPartResource().
 * Load() must come first, because the later steps read equipmentResource. OnFreeResource() gives
 * the model back and cancels a load that is still running.
 */
#include "game/characters/looks/CharacterPartProxy.h"

#include "engine/animation/Animation.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/scene/SceneObject.h"
#include "game/characters/CharacterBase.h"
#include "game/characters/looks/EquipmentResource.h"
#include "game/core/assets/AsyncLoaderManager.h"
#include "game/core/config/GameConfig.h"
#include "game/core/pools/PooledObjects.h"
#include "game/foundation/LayerDef.h"
#include "game/world/helpers/GOHelper.h"

#include <utility>

using engine::SceneObject;

namespace {

// Stays on a model that is used by one character after another, and remembers how the model looked when it was new.
class PartAsMade final : public engine::Component {
 public:
  // Appends to the list, so it runs once per model, before a character has changed anything.
  void Remember() {
    for (auto* renderer : object->GetComponentsInChildren<engine::Renderer>(true)) {
      pieces_.push_back({renderer, renderer->sharedMaterials, renderer->IsEnabled(), renderer->object->IsActiveSelf()});
    }
  }

  void Restore() const {
    for (const Piece& piece : pieces_) {
      if (!piece.renderer) continue;
      piece.renderer->sharedMaterials = piece.materials;
      piece.renderer->SetEnabled(piece.isEnabled);
      piece.renderer->object->SetActive(piece.isActive);
    }
    CharacterBase::SetAnimSpeed(object->GetComponentsInChildren<engine::Animation>(true), 1);
  }

 private:
  struct Piece {
    engine::Ref<engine::Renderer> renderer;
    std::vector<std::shared_ptr<engine::Material>> materials;
    bool isEnabled, isActive;
  };
  std::vector<Piece> pieces_;
};

}  // namespace

void CharacterPartProxy::Load(std::shared_ptr<EquipmentResource> resource, bool asyncLoad) {
  equipmentResource = std::move(resource);
  const std::string& name = equipmentResource->ModelName();
  if (!asyncLoad || !GameConfig::IsSupportedAsyncLoading()) {
    return SetupModelObject(ResourceHelper::CreateCharacterPart(*equipmentResource, name, object));
  }
  auto onLoaded = GOAction<SceneObject*>::New(object)->OnLive([self = engine::Ref(this)](SceneObject* model) {
    // The operation is over, so OnFreeResource() must not cancel it.
    self->asyncOpID = 0;
    self->SetupModelObject(model);
  });
  asyncOpID = ResourceHelper::CreateCharacterPartAsync(*equipmentResource, name, object, onLoaded);
}

void CharacterPartProxy::SetupModelObject(SceneObject* model) {
  modelObject = model;
  if (!model) return;
  // The component marks a model that has been used before. This must precede
  // OnSetupPartResource(), or changes made there for one character would be remembered as the
  // original look.
  if (auto* asMade = model->GetComponent<PartAsMade>()) {
    asMade->Restore();
  } else {
    model->AddComponent<PartAsMade>()->Remember();
  }
  if (auto* character = GetComponentInParent<CharacterBase>(true)) {
    GOHelper::SetLayerRecursively(object, LayerDef::character);
    character->OnSetupPartResource(*this, *equipmentResource);
  }
  // Applies Visible now instead of at the next frame, since it may have changed while the model
  // was loading.
  Update();
}

void CharacterPartProxy::Update() {
  if (modelObject && modelObject->IsActiveSelf() != Visible) modelObject->SetActive(Visible);
}

void CharacterPartProxy::OnFreeResource() {
  // Emptying modelObject first means that a second call cannot return the same model twice.
  if (auto model = std::exchange(modelObject, nullptr)) {
    ResourceHelper::DestroyCharacterPart(equipmentResource->ModelName(), model.Get());
  }
  if (asyncOpID != 0) AsyncLoaderManager::Instance().CancelAsyncOperation(asyncOpID);
  for (auto& bone : std::exchange(replaceBones, {})) {
    if (bone) bone->DestroyNow();
  }
}
