#pragma once

#include "engine/scene/Node.h"

namespace Rivu {
// All that the nodes of a tree and their components hold. Two trees that look and act alike have the same description.
Text DescribeTree(Ref<Node> root);
}
