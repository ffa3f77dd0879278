// Functions that dress and animate the figures in previews.

#include "game/characters/CharacterHelper.h"
#include "game/characters/looks/EquipParts.h"
#include "game/characters/looks/SetupAnimation.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/town/CharacterAppearenceData.h"
#include "schema/design/Clothing.h"
#include "schema/design/Npc.h"

namespace CharacterHelper {

// Sets equipment only; gender and colours stay as the default constructor leaves them.
CharacterAppearenceData GetMannequinAppearence(const std::vector<std::int32_t>& refIDs) {
  CharacterAppearenceData appearance;
  for (std::int32_t refID : refIDs) appearance.SetEquipment(refID);
  return appearance;
}

// Redresses a figure that may already wear something. The old models are destroyed first, because
// Load() forgets them. The loop merely gathers data; models appear in Load(), so the order of the
// pieces does not matter to it: a hat listed after the hair still sets linkedHairType in time.
void LoadEquip(EquipParts* parts, const CharacterAppearenceData& appearance, bool useGradeFx) {
  if (!parts) return;
  parts->UnLoad();
  // Removes the last outfit, and the type of hair that went with its hat.
  parts->datas.clear();
  parts->linkedHairType = 0;
  parts->prefabBone = ResourceHelper::LoadPrefab(E_BUNDLE_TYPE::CharacterAnimation, -1, "Bone_human");
  for (auto& equipment : appearance.GetVisibleEquipments()) {
    EquipmentSocket socket = EquipmentExtensionMethods::GetSocket(*equipment);
    if (socket == EquipmentSocket::Face) {
      parts->faceBundleNumber = equipment->BundleNumber();
    } else if (socket == EquipmentSocket::HeadAcc) {
      parts->linkedHairType = equipment->LinkedHairType();
    } else if (useGradeFx && Overlaps(socket, EquipmentSocket::Body)) {
      // With several body pieces, the last one decides both values.
      parts->clothGrade = equipment->Grade();
      parts->rarity = equipment->Rarity();
    }
    parts->SetData(*equipment);
  }
  parts->hairColorRefID = appearance.HairColorRefID;
  parts->skinColorRefID = appearance.SkinColorRefID;
  parts->gender = appearance.Gender;
  // If Start() runs after this call, it must not load the parts a second time.
  parts->loadOnStart = false;
  parts->Load();
}

void LoadEquipOnMannequin(EquipParts* parts, const std::vector<std::int32_t>& refIDs, bool useGradeFx) {
  LoadEquip(parts, GetMannequinAppearence(refIDs), useGradeFx);
}

// The leading :: is needed because inside this namespace the plain name means this function. Call
// it before the component prepares its clips, which happens shortly after Start(): animSet is read
// once there, so a later set would not be added. playClip is read again at each reset.
void SetupAnimation(::SetupAnimation* animation, int bundleNumber, std::string_view setName,
                    Kivra::Blueprint::Gender gender) {
  if (!animation) return;
  animation->animSet = ResourceHelper::LoadPrefab(E_BUNDLE_TYPE::CharacterAnimation, bundleNumber, setName);
  animation->playClip = gender == Kivra::Blueprint::Gender::Female ? "w_idle01" : "m_idle01";
}

}  // namespace CharacterHelper
