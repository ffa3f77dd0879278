/*
 * Fills the card of a fish. ShowFish and ShowHabitat work on any object with the card's layout, so
 * the list and the release view share them. UpdateSlot adds what a list entry needs: frames that
 * drag the list's scroll view and a click that reports the slot. It does not set the habitat, so
 * its caller has to call ShowHabitat too.
 */
#include "game/ui/screens/aquarium/AquariumSlot.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/controls/Button.h"
#include "engine/widgets/scroll/DragScrollView.h"
#include "engine/widgets/scroll/ScrollView.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/components/buttons/TDoubleClickButton.h"
#include "game/ui/screens/fishing/FishingResultWidget.h"
#include "schema/design/Fish.h"
#include "schema/text/Item.h"
#include "schema/wire/Fish.h"

#include <fmt/format.h>

static const engine::Declares<AquariumSlot> declaredAquariumSlot("AquariumSlot");

void AquariumSlot::UpdateSlot(const Kivra::Fish& fish, engine::ScrollView* scrollView,
                              Core::Action<engine::SceneObject*> onClick) {
  for (const char* frame : {"River/Frame", "Sea/Frame"})
    object->At<engine::DragScrollView>(frame)->scrollView = scrollView;
  ShowFish(*object, fish);
  auto* button = object->At<engine::Button>("Button");
  // Starts with an empty event, so that a second UpdateSlot replaces the handler instead of adding
  // another.
  button->onClick = engine::Event();
  button->onClick.Add([slot = engine::Ref(object), onClick] {
    if (slot) onClick(slot.Get());
  });
  TDoubleClickButton::CheckUpdate(button->object);
}

void AquariumSlot::ShowFish(engine::SceneObject& card, const Kivra::Fish& fish) {
  auto write = [&card](const char* path, std::string text) { card.At<engine::Label>(path)->text = std::move(text); };
  auto kind = Designs().Fish->Item(fish.FishRef());
  // A fish without a design gets no icon and an empty name and rarity, while its size and fee are
  // still written.
  card.At<engine::TextureWidget>("Icon")->texture = kind ? ResourceHelper::GetFishIconTexture(kind->Name()) : nullptr;
  write("Name", kind ? BlueprintExtensions::L10N(kind)->ExtName() : "");
  write("Dividend/Value", kind ? StringUtil::GetUIString(fmt::format("FGB_Rarity{}", kind->FishRarity())) : "");

  constexpr int kStars = 3;
  // A grade from 1 to 3 lights that many stars: grade 2 turns stars 0 and 1 on and star 2 off.
  // Another grade leaves the stars untouched.
  for (int star = 0; star < kStars && fish.Grade() >= 1 && fish.Grade() <= kStars; star++)
    card.At(fmt::format("Rate/{}", star))->SetActive(star < fish.Grade());
  card.At<engine::Grid>("Rate")->Reposition();

  // The size is made a float before the division, so 1500 becomes 1.5 and not 1.
  write("Size", StringUtil::GetWeight(static_cast<float>(fish.FishSize()) / 1000));
  write("Fee", FishingResultWidget::DescribeFee(fish.FishRef(), fish.Grade()));
}

void AquariumSlot::ShowHabitat(engine::SceneObject& card, Kivra::Blueprint::FishHabitat habitat) {
  card.At("Sea")->SetActive(habitat == Kivra::Blueprint::FishHabitat::Sea);
  card.At("River")->SetActive(habitat == Kivra::Blueprint::FishHabitat::River);
}
