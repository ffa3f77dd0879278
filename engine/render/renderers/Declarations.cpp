/*
 * Ties strings to members of the components, with one static object for each type. Its constructor
 * gets the type's name and a function that lists the fields, and runs during static
 * initialization, without a call from elsewhere. The strings are separate from the members:
 * renaming a member leaves its string as it was, and a new member needs a line of its own.
 */
#include "engine/render/camera/Camera.h"
#include "engine/render/light/Light.h"
#include "engine/render/materials/Material.h"
#include "engine/render/materials/Texture.h"
#include "engine/render/renderers/LineRenderer.h"
#include "engine/render/renderers/ParticleSystem.h"
#include "engine/render/renderers/SpriteRenderer.h"
#include "engine/render/shapes/Mesh.h"
#include "engine/render/shapes/MeshFilter.h"
#include "engine/render/text/TextMesh.h"
#include "engine/scene/Declare.h"

// The fields of cameras, lights and renderers that templates can set.
namespace engine {
namespace {

// Each renderer type below calls this first, so that the shared names are the same for all of
// them. The string "material" stands for the member sharedMaterials.
template <class T>
void DeclareRenderer(T& type) {
  type.Field("material", &Renderer::sharedMaterials);
  type.Field("sortingOrder", &Renderer::SortingOrder);
  type.Field("castsShadows", &Renderer::CastsShadows);
  type.Field("receivesShadows", &Renderer::ReceivesShadows);
}

}  // namespace

ENUM_NAMES(Camera::Clear, Sky, Color, Depth, Nothing)
ENUM_NAMES(Light::Kind, Sun, Lamp)
ENUM_NAMES(ParticleSystem::Shape, Point, Sphere, Box, Cone, Circle)
ENUM_NAMES(ParticleSystem::Facing, Camera, Ground, Stretched)

static const Declares<Camera> camera("Camera", [](auto& type) {
  // In degrees, over the height of the picture.
  type.Field("fieldOfView", &Camera::fieldOfView);
  type.Field("isOrthographic", &Camera::isOrthographic);
  type.Field("orthographicSize", &Camera::orthographicSize);
  type.Field("nearClip", &Camera::nearClip);
  type.Field("farClip", &Camera::farClip);
  type.Field("depth", &Camera::depth);
  type.Field("clear", &Camera::clear);
  type.Field("background", &Camera::background);
  type.Field("layers", &Camera::layers);
  type.Field("layerMask", &Camera::layerMask);
});
static const Declares<Light> light("Light", [](auto& type) {
  type.Field("kind", &Light::kind);
  type.Field("color", &Light::color);
  type.Field("intensity", &Light::intensity);
  type.Field("range", &Light::range);
  type.Field("castsShadows", &Light::castsShadows);
});
static const Declares<MeshFilter> meshFilter("MeshFilter", [](auto& type) { type.Field("mesh", &MeshFilter::mesh); });
static const Declares<MeshRenderer> meshRenderer("MeshRenderer", [](auto& type) { DeclareRenderer(type); });
static const Declares<SkinnedMeshRenderer> skinnedMeshRenderer("SkinnedMeshRenderer", [](auto& type) {
  DeclareRenderer(type);
  type.Field("mesh", &SkinnedMeshRenderer::mesh);
  type.Field("rootBone", &SkinnedMeshRenderer::rootBone);
  type.Field("bones", &SkinnedMeshRenderer::bones);
});
static const Declares<SpriteRenderer> spriteRenderer("SpriteRenderer", [](auto& type) {
  DeclareRenderer(type);
  type.Field("sprite", &SpriteRenderer::sprite);
  type.Field("color", &SpriteRenderer::color);
  type.Field("size", &SpriteRenderer::size);
  type.Field("pivot", &SpriteRenderer::pivot);
});
static const Declares<LineRenderer> lineRenderer("LineRenderer", [](auto& type) {
  DeclareRenderer(type);
  type.Field("points", &LineRenderer::points);
  type.Field("isInWorld", &LineRenderer::isInWorld);
  type.Field("startWidth", &LineRenderer::startWidth);
  type.Field("endWidth", &LineRenderer::endWidth);
  type.Field("startColor", &LineRenderer::startColor);
  type.Field("endColor", &LineRenderer::endColor);
});
static const Declares<TextMesh> textMesh("TextMesh", [](auto& type) {
  DeclareRenderer(type);
  type.Field("text", &TextMesh::text);
  type.Field("color", &TextMesh::color);
  type.Field("size", &TextMesh::size);
});
static const Declares<ParticleSystem> particleSystem("ParticleSystem", [](auto& type) {
  DeclareRenderer(type);
  type.Field("duration", &ParticleSystem::duration);
  type.Field("loop", &ParticleSystem::loop);
  // Acts whenever the object becomes active again, not only the first time. A system that was
  // disabled while its object stayed active just goes on.
  type.Field("playOnAwake", &ParticleSystem::playOnAwake);
  type.Field("startDelay", &ParticleSystem::startDelay);
  // The fields lifetime, speed, size, startAngle and spin are ranges: each particle draws its own
  // value between x and y.
  type.Field("lifetime", &ParticleSystem::lifetime);
  type.Field("speed", &ParticleSystem::speed);
  type.Field("size", &ParticleSystem::size);
  type.Field("startAngle", &ParticleSystem::startAngle);
  type.Field("spin", &ParticleSystem::spin);
  type.Field("color", &ParticleSystem::color);
  // A negative red means that there is no second colour. Otherwise each particle gets a random mix
  // of both, with the alpha of color.
  type.Field("otherColor", &ParticleSystem::otherColor);
  type.Field("pull", &ParticleSystem::pull);
  type.Field("drag", &ParticleSystem::drag);
  type.Field("rate", &ParticleSystem::rate);
  // With loop, the burst comes again after each duration: if that is 2, at 0, 2 and 4 seconds
  // after the start.
  type.Field("burst", &ParticleSystem::burst);
  type.Field("maxParticles", &ParticleSystem::maxParticles);
  type.Field("shape", &ParticleSystem::shape);
  type.Field("shapeSize", &ParticleSystem::shapeSize);
  type.Field("coneAngle", &ParticleSystem::coneAngle);
  type.Field("isLocal", &ParticleSystem::isLocal);
  type.Field("facing", &ParticleSystem::facing);
  type.Field("stretch", &ParticleSystem::stretch);
  type.Field("sizeOverLife", &ParticleSystem::sizeOverLife);
  type.Field("alphaOverLife", &ParticleSystem::alphaOverLife);
  // Columns and rows of the pictures that a particle goes through in its life. With 4 and 2, a
  // particle halfway through shows frame 4, the first in the second row.
  type.Field("frames", &ParticleSystem::frames);
  // These three reach the particle systems of child objects too. Play changes nothing while a
  // system is playing, Stop lets living particles finish, and Clear removes them without stopping
  // the system.
  type.Operation("Play", &ParticleSystem::Play);
  type.Operation("Stop", &ParticleSystem::Stop);
  type.Operation("Clear", &ParticleSystem::Clear);
});

}  // namespace engine
