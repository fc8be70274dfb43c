// The functions of Node and Component that wake components, or put them to sleep. Lifecycle.h includes both classes, so Node.cpp cannot
// include it.
#include "Lifecycle.h"

using namespace std;

namespace Engine {
void Node::SetActive(bool on)
{
	if(active == on)
		return;
	const bool wasLive = IsLive();
	active = on;
	if(on && IsLive())
		Lifecycle::Wake(*this);
	else if(wasLive)
		Lifecycle::Sleep(*this);
}

void Node::SetParent(Ref<Node> newParent, bool keepWorld)
{
	Node *target = newParent == nullptr ? scene : &*newParent;
	for(Node *n = target; n; n = n->parent) {
		if(n == this)
			throw RangeError(name + " cannot lie below itself");
	}

	const bool wasLive = IsLive();
	const Transform world = keepWorld ? World() : Transform();
	const Transform oldFrame = keepWorld && parent ? parent->World() : Transform();

	RemoveFromParent();
	parent = target;
	target->children.push_back(this);
	if(keepWorld) {
		// When both parents have the same rotation and scale, only the position changes, and the angles stay exact.
		const Transform newFrame = target->World();
		if(newFrame.x == oldFrame.x && newFrame.y == oldFrame.y && newFrame.z == oldFrame.z)
			SetWorldPos(world.at);
		else
			PlaceAt(world.RelativeTo(newFrame));
	}

	if(wasLive && !IsLive())
		Lifecycle::Sleep(*this);
	else if(!wasLive && IsLive())
		Lifecycle::Wake(*this);
}

Node::Added Node::AddNew(Component *component)
{
	component->node = this;
	component->kind = &Class::Of(*component);
	component->hooks = component->kind->Traits();
	components.push_back(component);
	Lifecycle::Wake(*component);
	return {component};
}

Ref<Component> Node::Add(const Class &c)
{
	Shared *created = c.Create();
	auto *component = dynamic_cast<Component *>(created);
	if(!component) {
		created->Release();
		throw CastError(c.Name() + " is no component");
	}
	return AddNew(component).component;
}

void Component::SetEnabled(bool on)
{
	if(enabled == on)
		return;
	enabled = on;
	if(on)
		Lifecycle::Wake(*this);
	else
		Lifecycle::Sleep(*this);
}

int Component::RunRoutine(Routine routine, AnyMethod method)
{
	if(!IsGone() && node->IsLive())
		return Routines::Run(this, std::move(routine), method);
	Log::Error("a routine cannot run on a node that is not live");
	return 0;
}
}
