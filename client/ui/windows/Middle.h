#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// The layer for panels, between the scene's views and its windows.
class Middle : public Component {
public:
	// Null when a panel of that name is open already.
	static Ref<Node> Show(const Text &bundleName, const Text &templateName);

	template <class T> static Ref<T> Show(const Text &bundleName, const Text &templateName)
	{
		Ref<Node> panel = Show(bundleName, templateName);
		return panel ? panel->GetOrAdd<T>() : nullptr;
	}

	// The node that holds the panels; null in a scene without this layer.
	static Ref<Node> Root() { return inst ? inst->node : nullptr; }
	// The oldest first.
	static SharedList<Ref<Node>> Panels() { return inst ? inst->node->Children() : SharedList<Ref<Node>>(); }
	static int GetChildrenCount() { return Panels().Size(); }
	void OnCreate() override { inst = this; }

private:
	static bool hasChild(const Text &name) { return bool(inst->node->Find(name)); }

	static inline Ref<Middle> inst;
};
}
