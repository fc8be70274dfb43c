#include "Lifecycle.h"

#include "Activation.h"
#include "engine/core/Log.h"

#include <boost/container/small_vector.hpp>

using namespace std;

namespace Engine {
namespace {
	struct PendingDestroy {
		Ref<Object> object;
		Time::Moment dueTime;
	};

	struct PendingDestroys {
		vector<PendingDestroy> all;
	};

	vector<PendingDestroy> &pendingDestroys = Service<PendingDestroys>().all;
}

void Destroy(Ref<Object> object, float delay)
{
	if(object)
		pendingDestroys.push_back({object, Time::Now() + Time::Micros(double(delay))});
}

void DestroyNow(Ref<Object> object)
{
	if(object)
		Lifecycle::DestroyAll({object});
}

void DestroyChildren(Ref<Node> node)
{
	while(node && node->ChildCount())
		DestroyNow(node->Child(node->ChildCount() - 1));
}

void Restart(Ref<Node> node)
{
	node->SetActive(false);
	node->SetActive(true);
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

void Lifecycle::Start()
{
	while(live.startedCount < live.entries.size()) {
		Entry entry = live.entries[live.startedCount++];
		Component *component = entry.component.Get();
		if(component && component->entry == entry.number && component->lastHook == Component::LastHook::ON_CREATE) {
			component->lastHook = Component::LastHook::ON_START;
			live.starting = component;
			RunGuarded("OnStart", [&] { RunAs(component, [&] { component->OnStart(); }); });
			live.starting = nullptr;
		}
	}
}

bool Lifecycle::IsStartingIn(const Node &node)
{
	const Component *starting = live.starting;
	const Node *above = starting && !starting->IsDestroyed() ? starting->node.Get() : nullptr;
	while(above && above != &node)
		above = above->Parent().Get();
	return above;
}

// Goes through the list backwards: children, which became live after their parents, get their layout first.
void Lifecycle::Layout()
{
	for(size_t i = live.entries.size(); i-- > 0;) {
		if(!(live.entries[i].hooks & Component::Hook::LAYOUT))
			continue;
		auto *component = static_cast<Component *>(live.entries[i].component.Get());
		if(component && component->entry == live.entries[i].number)
			RunGuarded("layout", [&] { component->OnLayout(); });
	}
}

void Lifecycle::DestroyDue()
{
	vector<Ref<Object>> due;
	erase_if(pendingDestroys, [&](const PendingDestroy &e) {
		const bool isDue = e.dueTime <= Time::Now() + Time::TOLERANCE;
		if(isDue && e.object)
			due.push_back(e.object);
		return isDue || !e.object;
	});
	DestroyAll(due);
}

void Lifecycle::DestroyAll(const vector<Ref<Object>> &objects)
{
	for(Ref<Object> object : objects) {
		if(auto *n = dynamic_cast<Node *>(object.Get()))
			n->isBeingDestroyed = true;
		else if(auto *c = dynamic_cast<Component *>(object.Get()))
			c->isBeingDestroyed = true;
	}

	// The hooks may move more nodes into the destroyed tree; these are destroyed with it.
	while(CallDestroyHooks(objects)) {}

	for(Ref<Object> object : objects) {
		if(auto *n = dynamic_cast<Node *>(object.Get())) {
			n->RemoveFromParent();
			Free(*n);
		}
		else if(auto *c = dynamic_cast<Component *>(object.Get())) {
			erase(c->node->components, c);
			Free(*c);
		}
	}
}

void Lifecycle::RemoveStale()
{
	if(!exchange(live.hasStale, false))
		return;
	auto isStale = [](const Entry &e) { return !e.component || e.component->entry != e.number; };
	live.startedCount -= size_t(count_if(live.entries.begin(), live.entries.begin() + long(live.startedCount), isStale));
	erase_if(live.entries, isStale);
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
	if(isCreated && component.enabled && !component.IsActive() && component.node->IsLive()) {
		component.entry = ++Lifecycle::live.lastNumber;
		Lifecycle::live.entries.push_back({&component, *component.entry, component.hooks});
		Lifecycle::Listen(component, true);

		// A component that switches its own node off and on there would never come to an end.
		constexpr int MAX_NESTED = 5;
		static vector<const Component *> enabling;
		if(ranges::count(enabling, &component) >= MAX_NESTED)
			return Log::Error(component.kind->Name() + " enables itself again and again");
		enabling.push_back(&component);
		RunGuarded("OnEnable", [&] { RunAs(&component, [&] { component.OnEnable(); }); });
		enabling.pop_back();
	}
}

void Activation::Deactivate(Component &component)
{
	if(!component.IsActive())
		return;
	component.entry.reset();
	Lifecycle::live.hasStale = true;
	RunGuarded("OnDisable", [&] { component.OnDisable(); });
	// OnDisable may have switched the component on again.
	if(!component.IsActive())
		Lifecycle::Listen(component, false);
}

void Lifecycle::Listen(Component &component, bool on)
{
	if(Component::listen) {
		for(const EventBinding &binding : component.Kind().EventBindings())
			Component::listen(binding.event, {&component, binding.method}, on);
	}
}

bool Lifecycle::IsBeingDestroyed(const Component &component)
{
	const Node *node = &*component.node;
	while(node && !node->isBeingDestroyed)
		node = node->parent;
	return component.isBeingDestroyed || node;
}

void Lifecycle::Collect(Node &node, vector<Ref<Component>> &found)
{
	found.insert(found.end(), node.components.begin(), node.components.end());
	for(Node *child : node.children)
		Collect(*child, found);
}

// Calls OnDisable and OnDestroy of all components that are to go. Returns whether there were any.
bool Lifecycle::CallDestroyHooks(const vector<Ref<Object>> &objects)
{
	vector<Ref<Component>> all;
	for(Ref<Object> object : objects) {
		if(auto *n = dynamic_cast<Node *>(object.Get()))
			Collect(*n, all);
		else if(auto *c = dynamic_cast<Component *>(object.Get()))
			all.push_back(c);
	}
	erase_if(all, [](Ref<Component> c) { return c->lastHook == Component::LastHook::NONE; });

	// A hook may have moved a node out of the tree, which saves it.
	for(Ref<Component> c : all) {
		if(c && IsBeingDestroyed(*c)) {
			c->StopAll();
			Activation::Deactivate(*c);
		}
	}

	for(Ref<Component> c : all) {
		if(c && IsBeingDestroyed(*c) && c->lastHook != Component::LastHook::NONE) {
			c->lastHook = Component::LastHook::NONE;
			RunGuarded("OnDestroy", [&] { c->OnDestroy(); });
		}
	}
	return !all.empty();
}

void Lifecycle::Free(Component &component)
{
	component.StopAll();
	component.CancelAll();
	// Clears the component's listeners: one that refers back to the component would keep it alive for ever.
	for(const Field *event : component.Kind().Events())
		event->kind->clear(component, event->field);
	component.Invalidate();
	component.Release();
}

void Lifecycle::Free(Node &node)
{
	for(Component *component : exchange(node.components, {}))
		Free(*component);
	for(Node *child : exchange(node.children, {}))
		Free(*child);
	node.parent = nullptr;
	node.Invalidate();
	node.Release();
}
}
