// Components without a function, which templates of releases may still name: marks, and tools for the authors of templates.
#include "engine/core/Color.h"
#include "engine/reflect/Reflect.h"
#include "engine/scene/Component.h"

namespace Rivu {
class Test : public Component {};
class Mlgb : public Component {};
// Marks a camera.
class CameraEffect : public Component {};
REFLECT(Test, Component) {}
REFLECT(Mlgb, Component) {}
REFLECT(CameraEffect, Component) {}
}

class GameLauncher : public Component {};
REFLECT(GameLauncher, Component) {}

namespace AnimPreview {
class AnimPreview : public Component {};
REFLECT(AnimPreview, Component) {}
}

class UIDebugRaycastOutline : public Component {
public:
	Color ShowColor{1, 0, 0, 1};
};

REFLECT(UIDebugRaycastOutline, Component) { FIELDS(ShowColor); }
