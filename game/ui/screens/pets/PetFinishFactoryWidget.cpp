#include "game/ui/screens/pets/PetFinishFactoryWidget.h"

#include "engine/scene/Declare.h"
#include "engine/scene/Guarded.h"
#include "engine/widgets/Label.h"
#include "game/data/DataManager.h"
#include "game/data/TabConversions.h"
#include "game/data/pets/FieldPetData.h"
#include "game/data/pets/MyPetData.h"
#include "game/design/BlueprintStorage.h"
#include "game/net/requests/PetRequests.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "schema/design/Constant.h"
#include "schema/design/Pet.h"

static const engine::Declares<PetFinishFactoryWidget, PopupBaseType1> declaredPetFinishFactoryWidget(
    "PetFinishFactoryWidget", [](auto& type) {
      type.Operation("OnClickOk", &PetFinishFactoryWidget::OnClickOk);
      type.Operation("OnClose", &PetFinishFactoryWidget::OnClose);
      type.Operation("OnNavigateBack", &PetFinishFactoryWidget::OnClose);
    });

void PetFinishFactoryWidget::OnUpdateView() {
  viewTransform->At<TButtonEnabler>("Yes")->enableButton = true;
  DataManager& game = DataManager::Instance();
  std::shared_ptr<Kivra::Blueprint::Pet> design;
  if (IsMyPet && game.MyPet) design = game.MyPet->PetRef;
  if (auto* pet = IsMyPet ? nullptr : game.FieldPets.Find(FieldPetNo)) design = (*pet)->PetRef;
  if (!design || design->ProductTimeSkipFactory() == 0) return UIManager::Instance().ChangeToBasicState();
  std::int32_t minutes = ConstantOf(Kivra::Blueprint::ConstantType::PetFactoryProductTimeSkipMinute);
  viewTransform->At<engine::Label>("Text1")->text = StringUtil::GetUIString(
      "Pet_ProductFinish_Des", DataHelper::ConvertFactoryNameByRefID(design->ProductTimeSkipFactory()),
      NumberExtensions::ToNumberString(minutes));
}

void PetFinishFactoryWidget::OnClickOk() {
  if (!std::exchange(viewTransform->At<TButtonEnabler>("Yes")->enableButton, false)) return;
  auto request = IsMyPet ? NetworkHelper::SendMyPetFactoryProductTimeSkip({})
                         : NetworkHelper::SendFieldPetFactoryProductTimeSkip(FieldPetNo, {});
  request->Releasing(NetworkHelper::Guard(engine::Guarded(this, [] { UIManager::Instance().ChangeToBasicState(); })));
}
