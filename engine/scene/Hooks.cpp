// Calls the hooks of components, and names the component when one fails. Components themselves include the two headers, so that these have
// no sources of their own.
#include "Activation.h"
#include "Lifecycle.h"
#include "RunAs.h"
#include "engine/core/Log.h"

#include <boost/container/small_vector.hpp>

using namespace std;

namespace Engine {
namespace {
	void ListenToEvents(Component &component, bool on)
	{
		if(Component::listen) {
			for(const EventBinding &binding : component.Kind().EventBindings())
				Component::listen(binding.event, {&component, binding.method}, on);
		}
	}
}

void Activation::Activate(Node &node)
{
	// The hooks may add, move and remove.
	boost::container::small_vector<Ref<Component>, 8> components(node.components.begin(), node.components.end());
	for(Ref<Component> c : components) {
		if(c)
			Activate(*c);
	}
	boost::container::small_vector<Ref<Node>, 8> children(node.children.begin(), node.children.end());
	for(Ref<Node> child : children) {
		if(child && child->IsLive())
			Activate(*child);
	}
}

void Activation::Deactivate(Node &node)
{
	vector<Ref<Component>> all;
	Lifecycle::Collect(node, all);
	for(Ref<Component> c : all) {
		if(c) {
			c->StopAll();
			Deactivate(*c);
		}
	}
}

void Activation::Activate(Component &component)
{
	if(component.isBeingDestroyed)
		return;

	if(component.lastHook == Component::LastHook::NONE && component.node->IsLive()) {
		component.lastHook = Component::LastHook::ON_CREATE;
		RunGuarded("OnCreate", [&] { RunAs(&component, [&] { component.OnCreate(); }); });
	}

	// OnCreate may have destroyed the component.
	const bool isCreated = component.lastHook != Component::LastHook::NONE && !component.isBeingDestroyed && !component.IsDestroyed();
	if(isCreated && component.enabled && !component.IsActive() && component.node->IsLive())
		Enable(component);
}

void Activation::Enable(Component &component)
{
	Lifecycle::AddLive(component);
	ListenToEvents(component, true);

	// A component that switches its own node off and on in OnEnable would never come to an end.
	constexpr int MAX_NESTED = 5;
	static vector<const Component *> enabling;
	if(ranges::count(enabling, &component) >= MAX_NESTED)
		return Log::Error(component.kind->Name() + " enables itself again and again");
	enabling.push_back(&component);
	RunGuarded("OnEnable", [&] { RunAs(&component, [&] { component.OnEnable(); }); });
	enabling.pop_back();
}

void Activation::Deactivate(Component &component)
{
	if(!component.IsActive())
		return;
	Lifecycle::RemoveLive(component);
	RunGuarded("OnDisable", [&] { component.OnDisable(); });
	// OnDisable may have switched the component on again.
	if(!component.IsActive())
		ListenToEvents(component, false);
}

void AddOwner(EmptyReferenceError &error, Shared *owner)
{
	auto *component = dynamic_cast<Component *>(owner);
	if(!component || component->IsDestroyed() || error.hasOwner)
		return;
	error.hasOwner = true;
	Text empty;
	for(const Field *field : component->Kind().Fields()) {
		if(field->kind->tag == ValueKind::REFERENCE && !field->Get(*component).As<Ref<Object>>())
			empty += (empty.empty() ? ", which has no " : ", ") + field->name;
	}
	error.message += " in " + component->Kind().Name() + " on " + component->node->name + empty;
}
}
