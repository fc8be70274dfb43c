#pragma once

#include "Component.h"

namespace Rivu {
// On whatever darkens the water, or lights up all of it. Buttons shine on: what can be tapped never looks switched off.
class TableDimmer : public Component {};
}
