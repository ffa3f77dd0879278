/*
 * Shows one grade of an aquarium's tanks at a time and picks a camera for a single tank. The table
 * kTanks ties each tank and its camera to a grade and a kind of water, and both the field
 * declarations and the two switching methods walk it. SetCurrentGrade() leaves the chosen pair in
 * currentSea and currentRiver. The getters read from that pair, so call it before them when the
 * grade changes.
 */
#include "game/world/rooms/IndoorAquarium.h"

#include "engine/animation/Animation.h"
#include "engine/physics/BoxCollider.h"
#include "engine/scene/Declare.h"
#include "game/world/props/SmallProps.h"
#include "schema/design/Fish.h"

namespace {

// Holds pointers to members rather than to objects, so one constant table serves any instance
// through this->*row.tank.
constexpr struct {
  int grade;
  bool isSea;
  const char *tankName, *cameraName;
  IndoorAquarium::Part IndoorAquarium::*tank, IndoorAquarium::*camera;
} kTanks[] = {
    {1, true, "seaTank_1", "seaCamera_1", &IndoorAquarium::seaTank_1, &IndoorAquarium::seaCamera_1},
    {2, true, "seaTank_2", "seaCamera_2", &IndoorAquarium::seaTank_2, &IndoorAquarium::seaCamera_2},
    {3, true, "seaTank_3", "seaCamera_3", &IndoorAquarium::seaTank_3, &IndoorAquarium::seaCamera_3},
    {1, false, "riverTank_1", "riverCamera_1", &IndoorAquarium::riverTank_1, &IndoorAquarium::riverCamera_1},
    {2, false, "riverTank_2", "riverCamera_2", &IndoorAquarium::riverTank_2, &IndoorAquarium::riverCamera_2},
    {3, false, "riverTank_3", "riverCamera_3", &IndoorAquarium::riverTank_3, &IndoorAquarium::riverCamera_3},
};

}  // namespace

static const engine::Declares<IndoorAquarium> declaredIndoorAquarium("IndoorAquarium", [](auto& type) {
  for (const auto& row : kTanks) {
    type.Field(row.tankName, row.tank);
    type.Field(row.cameraName, row.camera);
  }
  type.Field("currentSea", &IndoorAquarium::currentSea);
  type.Field("currentRiver", &IndoorAquarium::currentRiver);
});

void IndoorAquarium::SetCurrentGrade(int grade) {
  if (grade < 1 || grade > 3) return;
  for (const auto& row : kTanks) {
    const Part& tank = this->*row.tank;
    if (tank) tank->SetActive(row.grade == grade);
    // Stored even if the reference is empty, so the getters then return nullptr instead of parts
    // of a tank of the previous grade.
    if (row.grade == grade) (row.isSea ? currentSea : currentRiver) = tank;
  }
}

template <class T>
T* IndoorAquarium::OfCurrentTank(Habitat habitat) const {
  // A habitat other than River falls through to the sea tank.
  const Part& tank = habitat == Habitat::River ? currentRiver : currentSea;
  return tank ? tank->GetComponent<T>() : nullptr;
}

engine::BoxCollider* IndoorAquarium::GetCurrentCollider(Habitat habitat) const {
  return OfCurrentTank<engine::BoxCollider>(habitat);
}

engine::Animation* IndoorAquarium::GetCurrentAnim(Habitat habitat) const {
  auto* tank = OfCurrentTank<AquariumTank>(habitat);
  return tank ? tank->feedAnim.Get() : nullptr;
}

engine::SceneObject* IndoorAquarium::GetCurrentFeed(Habitat habitat) const {
  auto* tank = OfCurrentTank<AquariumTank>(habitat);
  return tank ? tank->feedObj.Get() : nullptr;
}

// The parent goes on first, then one camera at most stays on: River with grade 2 leaves just
// riverCamera_2 active. seaCamera_1 stands in for the whole group here, as the cameras share its
// parent.
void IndoorAquarium::ActiveCamera(Habitat habitat, int grade) {
  if (seaCamera_1) seaCamera_1->Parent()->SetActive(true);
  for (const auto& row : kTanks) {
    const Part& camera = this->*row.camera;
    if (camera) camera->SetActive(row.grade == grade && habitat == (row.isSea ? Habitat::Sea : Habitat::River));
  }
}

// Switching off the parent hides the cameras without touching their own flags, which
// ActiveCamera() sets anew.
void IndoorAquarium::DeactiveCamera() {
  if (seaCamera_1) seaCamera_1->Parent()->SetActive(false);
}
