/*
 * Plays a scene in which a crew of lemurs runs up to a stand of trees, digs in a cloud of dust and
 * runs off while the trees fade out. Play tests the conditions and hands over to Show, which moves
 * the wizard, the player and the camera before it awaits DoOpenSite. DoOpenSite spawns the lemurs
 * and gives each its own state routine, so they run and dig side by side while the scene keeps
 * time with plain waits. The lemurs and the dust are kept in fields, so that the cleanup can reach
 * them from whichever exit the scene takes.
 */
#include "engine/math/Random.h"
#include "engine/render/renderers/ParticleSystem.h"
#include "game/characters/camera/CameraController.h"
#include "game/characters/looks/CharacterFootDust.h"
#include "game/characters/looks/CharacterShadow.h"
#include "game/core/GameManager.h"
#include "game/foundation/scene/GetOrAddComponent.h"
#include "game/foundation/states/StateYieldInstruction.h"
#include "game/npc/agents/AgentData.h"
#include "game/services/SoundManager.h"
#include "game/tutorial/TutorialScripts.h"
#include "game/tutorial/scripts/Lesson.h"
#include "game/tutorial/scripts/LessonPlaces.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/animals/CreatureController.h"
#include "game/world/animals/CreatureManager.h"
#include "game/world/animals/CreatureObject.h"
#include "game/world/construction/Construction.h"
#include "game/world/construction/Workers.h"
#include "game/world/effects/SelectVFX.h"
#include "game/world/ground/Ground.h"
#include "game/world/ground/GroundDeco.h"
#include "game/world/ground/TrainStation.h"
#include "game/world/helpers/MathFunctions.h"
#include "schema/design/Level.h"

#include <algorithm>
#include <array>

namespace {

namespace Places = LessonPlaces;
using engine::Ref;
using engine::Vector3;
using engine::WaitForSeconds;

// Four lemurs clear the wood behind the railroad, which opens the crossing.
class T_RailroadCrossing final : public Lesson {
 public:
  T_RailroadCrossing() : Lesson(Vector2()) {}

  engine::Routine Play() override {
    Agent wizard = Take(NpcRefID_Wiz);
    Ground* ground = GameManager::Scene->GetGround();
    GroundDeco* deco = GameManager::Scene->GetGroundDeco();
    // Comes before the tests, so the railroad is brought up to date even when the scene is
    // skipped.
    if (ground) ground->UpdateRailroad();
    bool isDue = Ground::IsOpenToResident(Kivra::Blueprint::PermitActionType::RailroadCrossing);
    // If one of these is missing or the crossing is not open to the player, the lesson goes
    // straight on to sending the wizard home and closing.
    if (ground && ground->trainStation && deco && deco->uptownTrees && isDue) co_yield Show(wizard, ground, deco);
    SendHome(*wizard);
    co_yield Close();
  }

 private:
  using Lemur = std::shared_ptr<CreatureController>;
  static constexpr int MaxCreature = 4;

  engine::Routine Show(Agent wizard, Ref<Ground> ground, Ref<GroundDeco> deco) {
    // At the player's level these trees have already gone. They are shown again so that the lemurs can fell them.
    Undo clear([deco] { UpdateCover(deco); });
    // The undo above is set first, so the trees cannot stay on show if the scene ends early.
    deco->uptownTrees->SetActive(true);

    co_yield WaitUntilIdle();
    Send(*wizard, Places::kTeacherAtCrossing);
    Camera().SetZoomRate(1.6f);
    co_yield WaitForSeconds(1);
    // Places on the map have x and y, while the ground lies in x and z. The map's y therefore goes
    // into the third coordinate and the height is 0.
    Camera().SetLookAtGround({Places::kTeacherAtCrossing.x, 0, Places::kTeacherAtCrossing.y});
    co_yield WaitForSeconds(1);
    Camera().SetZoomRate(1.4f);
    co_yield WaitFor(wizard);
    co_yield GoTo(Places::kPupilAtCrossing);
    co_yield Talk(wizard, "new_site_open");
    Camera().SetZoomRate(1.8f);
    co_yield WaitForSeconds(1);
    Camera().SetLookAtGround({Places::kCape.x, 0, Places::kCape.y});
    if (ground) ground->trainStation->UpdateRailroad(true);
    if (deco) co_yield DoOpenSite(deco, deco->uptownTrees, 8, 8);
    co_yield Talk(wizard, "new_site_opened");
  }

  // Lets the decoration work out again what should stand there. A full scene calls this twice,
  // once after the fade and once when Show ends, so it has to bear repeating.
  static void UpdateCover(const Ref<GroundDeco>& deco) {
    if (!deco) return;
    deco->UpdateUptown();
    deco->UpdateLeftTown();
  }

  // Runs to a fixed timetable: 1 second of quiet, about 4 for the lemurs to come, 7 of digging, 1
  // for the fade, then the escape. The site is tested again before the sound, the dust and the
  // fade, because the scene may have lost it during the waits.
  engine::Routine DoOpenSite(Ref<GroundDeco> deco, Ref<SceneObject> site, int width, int height) {
    // Set before the first wait, so each early return below also removes the lemurs and the dust.
    Undo sendOff([this] { DestroyLemursAndSite(); });
    co_yield WaitForSeconds(1);
    if (!site) co_return;
    SoundManager::Instance().PlayGameObject(-1, "3D-Site-Open", 0.7f, false, site.Get());
    // For a site of 8 by 8 this gives 8 / 1.5, about 5.3. SpawnLemur then picks posts between 1
    // and about 4.3 from the centre.
    float radius = static_cast<float>(std::min(width, height)) / 1.5f;
    for (int side = 0; side < MaxCreature; side++) {
      // The remainder alternates the tools: sides 0 and 2 get the pickax, sides 1 and 3 the
      // shovel.
      lemurs[side] = SpawnLemur(site->Position(), radius, side % 2, side);
      // The first three follow each other at 0.3 seconds. The longer wait after the last one gives
      // them time to reach their posts before the dust rises.
      co_yield WaitForSeconds(side < MaxCreature - 1 ? 0.3f : 3);
    }
    if (!site) co_return;
    dustFX = Construction::SpawnEffect("FX_UnderConstruct_Soil_8b8_Doing", site->Position());
    co_yield WaitForSeconds(7);
    if (!site) co_return;

    SceneHelper::VFX::FadeOut(site.Get(), 1);
    co_yield WaitForSeconds(1);
    UpdateCover(deco);
    if (dustFX) {
      // Only stops new dust, so that what is in the air can settle. The effect itself is destroyed
      // in DestroyLemursAndSite.
      for (auto* dust : dustFX->GetComponentsInChildren<engine::ParticleSystem>()) dust->SetEmitting(false);
    }
    for (const Lemur& lemur : lemurs) {
      // SpawnLemur can return a lemur without an object, and such a lemur has nothing to run with.
      if (!lemur || !lemur->Object) continue;
      lemur->ChangeState(WorkerEscapesAndDisappear(site->Position(), lemur), 0);
      co_yield WaitForSeconds(0.3f);
    }
    co_yield WaitForSeconds(2);
  }

  void DestroyLemursAndSite() {
    // The exchange empties the field before the object is destroyed, so a second call finds
    // nothing left to do. The lemurs below are handled in the same way.
    if (auto dust = std::exchange(dustFX, nullptr)) dust->Destroy();
    for (Lemur& lemur : lemurs) {
      if (auto gone = std::exchange(lemur, nullptr)) CreatureManager::Instance().Destroy(gone->ID());
    }
  }

  // Creates a lemur that comes running out of the wood and digs on its side of the site.
  static Lemur SpawnLemur(const Vector3& site, float radius, int tool, int side) {
    Vector3 direction = Workers::Side(side);
    // With a radius of 5.3 the post is 1 to 4.3 from the centre and the start is 7 to 8 on the
    // same side. The lemur thus always runs inwards.
    Vector3 post = site + direction * engine::RandomRange(1.f, radius - 1);
    Vector3 from = site + direction * engine::RandomRange(7.f, 8.f);
    Lemur lemur = CreatureManager::Instance().New();
    lemur->Spawn(-1, "lemur01", "lemur", true, MathFunctions::GetLogicPosByPhysicPos(from));
    // The controller is returned even without an object, so that the caller can still destroy it
    // by its ID.
    if (!lemur->Object) return lemur;
    GOHelper::GetOrAddComponent<CharacterShadow>(lemur->Object->object)->InitShadow();
    lemur->ChangeState(WorkerOpenSite(lemur->Object, tool, post), 0);
    return lemur;
  }

  static void Step(CreatureObject& lemur, GridAttributes ground) {
    GOHelper::GetOrAddComponent<CharacterFootDust>(lemur.object)->Step(ground);
  }
  // Takes a place in the scene and converts it, because MoveTo is given map coordinates. Both
  // worker routines use it, one to come and one to leave.
  static void Run(CreatureObject& lemur, const Vector3& place) {
    Vector2 goal = MathFunctions::GetLogicPosByPhysicPos(place);
    lemur.SetAnimWalk("jump_walk01", 2);
    lemur.MoveTo(goal.x, goal.y, nullptr);
  }

  // The parameters are held by value, because the routine goes on running long after SpawnLemur
  // has returned.
  static Routine WorkerOpenSite(Ref<CreatureObject> lemur, int tool, Vector3 post) {
    constexpr struct {
      const char *item, *socket, *clip;
    } kTools[] = {{"tool_pickax", "L Hand", "pickax01"}, {"tool_shovel", "R Hand", "shovel01"}};
    Run(*lemur, post);
    // The lemur is already running during this wait. It starts to dig when both the run and the
    // wait are over, so the four do not swing their tools in step.
    co_yield StateWaitForSeconds(engine::RandomRange(0.f, 2.f));
    for (; lemur->DistanceToStop() > 0; co_yield nullptr) Step(*lemur, GridAttributes::MatGrass);
    Step(*lemur, GridAttributes::None);
    lemur->EquipSocketItem(kTools[tool].socket, -1, kTools[tool].item);
    lemur->PlayAnimation(kTools[tool].clip, 0);
  }

  static Routine WorkerEscapesAndDisappear(Vector3 site, Lemur worker) {
    Ref<CreatureObject> lemur = worker->Object;
    // Points from the site to where the lemur stands, so it flees outwards on its own side and
    // does not cross the site.
    Vector3 direction = (lemur->object->Position() - site).Normalized();
    lemur->UnequipSocketItem();
    Run(*lemur, site + direction * engine::RandomRange(10.f, 12.f));
    // Stops one unit short of the goal, so that the fade begins while the lemur is still running.
    // The second loop keeps the foot dust going for the rest of the way.
    for (; lemur->DistanceToStop() > 1; co_yield nullptr) Step(*lemur, GridAttributes::MatGrass);
    SceneHelper::VFX::FadeOut(lemur->object, 1);
    for (; lemur->DistanceToStop() > 0; co_yield nullptr) Step(*lemur, GridAttributes::MatGrass);
    Step(*lemur, GridAttributes::None);
    CreatureManager::Instance().Destroy(worker->ID());
  }

  // Entries stay null until their lemur is spawned, so code that walks the array has to test each
  // one.
  std::array<Lemur, MaxCreature> lemurs;
  Ref<SceneObject> dustFX;
};

const TutorialScripts::Declares<T_RailroadCrossing> declaredT_RailroadCrossing("T_RailroadCrossing");

}  // namespace
