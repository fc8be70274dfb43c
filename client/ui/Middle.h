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

	static int GetChildrenCount() { return inst->node->ChildCount(); }
	void OnCreate() override { inst = this; }

	static inline Ref<Middle> inst;

private:
	static bool hasChild(const Text &name) { return bool(inst->node->Find(name)); }
};
}
