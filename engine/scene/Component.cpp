/*
 * Attaches components to nodes, finds them, switches them on and off and starts their routines,
 * while Activation decides whether a change calls their hooks.
 */
#include "Component.h"

#include "Activation.h"
#include "engine/core/Log.h"

using namespace std;

namespace Engine {
void Component::SetEnabled(bool on)
{
	if(enabled == on)
		return;
	// Changed before the hooks run, because Activation::Activate reads it, and a hook may call
	// SetEnabled again.
	enabled = on;
	if(on)
		Activation::Activate(*this);
	else
		Activation::Deactivate(*this);
}

int Component::RunRoutine(Routine routine, AnyMethod method)
{
	if(!IsDestroyed() && node->IsLive())
		return Routines::Run(this, std::move(routine), method);
	Log::Error("a routine cannot run on a node that is not live");
	return 0;
}

Ref<Component> FindComponent(const Node &node, const Class &type)
{
	for(Ref<Component> found : node.GetAll<Component>()) {
		if(found->Kind().IsA(type))
			return found;
	}
	return nullptr;
}

// Node.cpp cannot include Component.h, which includes Node.h.
Component *Node::AddNew(Component *component)
{
	// Node, kind and list entry are set first, since Activate may run OnCreate and OnEnable before
	// it returns.
	component->node = this;
	component->kind = &Class::Of(*component);
	component->hooks = component->kind->Traits();
	components.push_back(component);
	Activation::Activate(*component);
	return component;
}

Ref<Component> Node::Add(const Class &c)
{
	const Obj<Shared> created = c.Create();
	auto *component = dynamic_cast<Component *>(created.Get());
	if(!component)
		throw CastError(c.Name() + " is no component");
	component->Hold();
	return AddNew(component);
}
}
