#pragma once

#include "Node.h"

namespace Engine {
// Copies what a tree looks like at this moment, without its behaviour: for effects on something that disappears.
// Stands in Template.cpp.
Ref<Node> SnapshotOf(Ref<Node> original, Ref<Node> parent);
}
