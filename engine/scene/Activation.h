#pragma once

#include "engine/core/Forward.h"

namespace Engine {
// Calls the hooks of components that have become live, or no longer are. In Hooks.cpp.
class Activation {
	friend class Component;
	friend class Lifecycle;
	friend class Node;

	static void Activate(Node &node);
	static void Deactivate(Node &node);
	static void Activate(Component &component);
	static void Enable(Component &component);
	static void Deactivate(Component &component);
};
}
