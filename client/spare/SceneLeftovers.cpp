// Components without a function.
#include "engine/reflect/Reflect.h"
#include "engine/scene/Component.h"

namespace Rivu {
class Test : public Component {};
class Mlgb : public Component {};
REFLECT(Test, Component) {}
REFLECT(Mlgb, Component) {}
}

class GameLauncher : public Component {};
REFLECT(GameLauncher, Component) {}
