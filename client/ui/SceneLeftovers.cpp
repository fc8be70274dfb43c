// Empty components that scene files may contain.
#include "Component.h"
#include "Reflect.h"

namespace Rivu {
class Test : public Component {};
class Mlgb : public Component {};
REFLECT(Test, Component) {}
REFLECT(Mlgb, Component) {}
}

class GameLauncher : public Component {};
REFLECT(GameLauncher, Component) {}
