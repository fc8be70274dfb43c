#pragma once

#include "Node.h"

namespace Engine {
// A copy of what a tree looks like at this moment, without all that it does: for something that is going.
Ref<Node> SnapshotOf(Ref<Node> original, Ref<Node> parent);
}
