/*
 * Declares a preset's fields by name and provides the two steps that build a complete setting from
 * several presets. CopyFrom() takes over the first preset, then InheritFrom() fills the gaps from
 * one parent after another.
 */
#include "game/characters/camera/CameraSetting.h"

#include "engine/scene/Declare.h"

namespace {

const engine::DeclaresRecord<CameraOptionTransform> declaredCameraOptionTransform("CameraOptionTransform", [](auto& d) {
  d.Field("enable", &CameraOptionTransform::enable);
  d.Field("value", &CameraOptionTransform::value);
});

// A new option needs a line here and, if presets are to inherit it, a place in InheritFrom() as
// well.
const engine::DeclaresRecord<CameraSetting> declaredCameraSetting("CameraSetting", [](auto& d) {
  using S = CameraSetting;
  d.Field("state", &S::state);
  d.Field("overrideFrom", &S::overrideFrom);
  d.Field("fovRange", &S::fovRange);
  d.Field("distanceRange", &S::distanceRange);
  d.Field("heightRange", &S::heightRange);
  d.Field("lookUp", &S::lookUp);
  d.Field("yawRange", &S::yawRange);
  d.Field("yaw", &S::yaw);
  d.Field("xawRange", &S::xawRange);
  d.Field("xaw", &S::xaw);
  d.Field("viewportOffset", &S::viewportOffset);
  d.Field("speed", &S::speed);
  d.Field("zoomRange", &S::zoomRange);
  d.Field("zoomRate", &S::zoomRate);
  d.Field("zoomEnabled", &S::zoomEnabled);
  d.Field("rotateDisable", &S::rotateDisable);
  d.Field("translateSpeed", &S::translateSpeed);
  d.Field("rangeX", &S::rangeX);
  d.Field("rangeY", &S::rangeY);
  d.Field("lookAtPlayer", &S::lookAtPlayer);
  d.Field("lookAtTransform", &S::lookAtTransform);
  d.Field("lookAtPos", &S::lookAtPos);
  d.Field("flush", &S::flush);
  d.Field("turnOffCamera", &S::turnOffCamera);
  d.Field("defaultZoomRate", &S::defaultZoomRate);
  d.Field("defaultYaw", &S::defaultYaw);
});

// Takes pointers to members, so one call handles options of different types.
template <class... Options>
void Inherit(CameraSetting& heir, const CameraSetting& parent, Options CameraSetting::*... options) {
  auto inherit = [](auto& own, const auto& other) {
    // The enable flag is copied along with the value, so a more distant parent cannot replace the
    // option later.
    if (!own.enable && other.enable) own = other;
  };
  (inherit(heir.*options, parent.*options), ...);
}

}  // namespace

// Works on a copy, in which the two fields that must survive are put back before it replaces this
// setting.
void CameraSetting::CopyFrom(const CameraSetting& setting) {
  CameraSetting copy = setting;
  copy.overrideFrom = overrideFrom;
  copy.rotateDisable = rotateDisable;
  *this = std::move(copy);
}

// Plain flags such as `flush` are left out, because they have no enable flag that would show
// whether the preset sets them.
void CameraSetting::InheritFrom(const CameraSetting& setting) {
  using S = CameraSetting;
  Inherit(*this, setting, &S::fovRange, &S::distanceRange, &S::heightRange, &S::lookUp, &S::yawRange, &S::yaw,
          &S::xawRange, &S::xaw, &S::viewportOffset, &S::speed, &S::zoomRange, &S::zoomRate, &S::translateSpeed,
          &S::rangeX, &S::rangeY);
}
