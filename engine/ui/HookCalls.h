// Finds and asks the components that listen to fingers.
#pragma once

#include "TouchHooks.h"
#include "engine/core/RunGuarded.h"
#include "engine/scene/Component.h"

namespace Engine {
// Visits the enabled components on the node that have these hooks. One of them may destroy the node and the others.
template <class Hooks> void ForEachHook(Ref<Node> node, const std::function<void(Hooks &)> &visit)
{
	if(!node)
		return;
	for(Ref<Component> c : node->GetAll<Component>()) {
		if(auto *hooks = dynamic_cast<Hooks *>(c.Get()); hooks && c->IsEnabled())
			RunGuarded("finger", [&] { visit(*hooks); });
	}
}

// Asks all of them, and returns whether any said yes.
template <class Hooks> bool AnyHook(Ref<Node> node, const std::function<bool(Hooks &)> &ask)
{
	bool isAny = false;
	ForEachHook<Hooks>(node, [&](Hooks &hooks) { isAny |= ask(hooks); });
	return isAny;
}

// The nearest node with such hooks, from this one upwards.
template <class Hooks> Ref<Node> FindHooksAbove(Ref<Node> node)
{
	while(node && !AnyHook<Hooks>(node, [](Hooks &) { return true; }))
		node = node->Parent();
	return node;
}
}
