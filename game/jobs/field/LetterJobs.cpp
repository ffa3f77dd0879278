#include "game/jobs/field/LetterJobs.h"

#include "engine/platform/Log.h"
#include "game/data/social/LetterData.h"
#include "game/jobs/town/TownObjects.h"
#include "game/world/finds/LetterManager.h"
#include "schema/wire/Letter.h"

void Jobs::SetLetterData(const std::vector<std::shared_ptr<Kivra::Letter>>& letterList) {
  for (const auto& letter : letterList) {
    auto data = TownObjects::AddNew(DataManager::Instance().Letters, letter->LetterNo());
    if (!data) continue;
    data->Set(letter->LetterNo(), letter->TownRef(), letter->State(), letter->WillRemoveAt());
    data->SetPos(TownObjects::PlaceOf(*letter));
  }
}

void Jobs::ApplyLetter() {
  TownObjects::ForEachShown(DataManager::Instance().Letters,
                            [](const auto& letter) { LetterManager::Instance().Spawn(letter); });
}

engine::Routine Jobs::PlaceAdvertLetter() {
  engine::Pending("Jobs.PlaceAdvertLetter");
  co_return;
}

engine::Routine Jobs::ApplyLetterChange(Changes<Kivra::LetterChangeBase>) {
  engine::Pending("Jobs.ApplyLetterChange");
  co_return;
}
