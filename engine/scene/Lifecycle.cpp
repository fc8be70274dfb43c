#include "Lifecycle.h"

#include <boost/container/small_vector.hpp>

using namespace std;

namespace Engine {
namespace {
	struct PendingDestroy {
		Ref<Object> object;
		int64_t dueTime;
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

void Node::SetActive(bool on)
{
	if(active == on)
		return;
	bool wasLive = IsLive();
	active = on;
	if(on && IsLive())
		Lifecycle::Wake(*this);
	else if(wasLive)
		Lifecycle::Sleep(*this);
}

void Node::SetParent(Ref<Node> to, bool keepWorld)
{
	Node *target = to == nullptr ? scene : &*to;
	for(Node *n = target; n; n = n->parent) {
		if(n == this)
			throw RangeError(name + " cannot lie below itself");
	}

	bool wasLive = IsLive();
	const Transform world = keepWorld ? World() : Transform();
	const Transform oldParent = keepWorld && parent ? parent->World() : Transform();

	RemoveFromParent();
	parent = target;
	target->children.push_back(this);
	if(keepWorld) {
		// When both parents have the same rotation and scale, only the position changes, and the angles stay exact.
		const Transform newParent = target->World();
		if(newParent.x == oldParent.x && newParent.y == oldParent.y && newParent.z == oldParent.z)
			SetWorldPos(world.at);
		else
			PlaceAt(world.RelativeTo(newParent));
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
	Shared *made = c.Create();
	auto *component = dynamic_cast<Component *>(made);
	if(!component) {
		made->Release();
		throw CastError(c.Name() + " is no component");
	}
	return AddNew(component).component;
}

void Lifecycle::Wake(Node &node)
{
	// The hooks may add, move and remove.
	boost::container::small_vector<Ref<Component>, 8> components(node.components.begin(), node.components.end());
	for(Ref<Component> c : components) {
		if(c)
			Wake(*c);
	}
	boost::container::small_vector<Ref<Node>, 8> children(node.children.begin(), node.children.end());
	for(Ref<Node> child : children) {
		if(child && child->IsLive())
			Wake(*child);
	}
}

void Lifecycle::Sleep(Node &node)
{
	vector<Ref<Component>> all;
	Collect(node, all);
	for(Ref<Component> c : all) {
		if(c) {
			c->StopAll();
			Sleep(*c);
		}
	}
}

void StepOwner::AddTo(NoneError &error, Shared *owner)
{
	auto *component = dynamic_cast<Component *>(owner);
	if(!component || component->IsGone() || error.message != "reference is none")
		return;
	Text empty;
	for(const Field *field : component->Kind().Fields()) {
		if(field->kind->tag == ValueKind::REFERENCE && !field->Get(*component).As<Ref<Object>>())
			empty += (empty.empty() ? ", which has no " : ", ") + field->name;
	}
	error.message += " in " + component->Kind().Name() + " on " + component->node->name + empty;
}

void Lifecycle::Wake(Component &c)
{
	if(c.leaving)
		return;

	if(!c.created && c.node->IsLive()) {
		c.created = true;
		RunGuarded("OnCreate", [&] { StepOwner::Run(&c, [&] { c.OnCreate(); }); });
	}

	if(c.created && c.enabled && !c.isActive && !c.leaving && !c.IsGone() && c.node->IsLive()) {
		c.isActive = true;
		c.entry = ++lastEntry;
		entries.push_back({&c, c.entry, c.hooks});
		Listen(c, true);

		// A component that switches its own node off and on there would never come to an end.
		constexpr int MAX_NESTED = 5;
		static vector<const Component *> enabling;
		if(ranges::count(enabling, &c) >= MAX_NESTED)
			return Log::Error(c.kind->Name() + " enables itself again and again");
		enabling.push_back(&c);
		RunGuarded("OnEnable", [&] { StepOwner::Run(&c, [&] { c.OnEnable(); }); });
		enabling.pop_back();
	}
}

void Lifecycle::Sleep(Component &c)
{
	if(!c.isActive)
		return;
	c.isActive = false;
	hasStale = true;
	RunGuarded("OnDisable", [&] { c.OnDisable(); });
	Listen(c, false);
}

void Lifecycle::Listen(Component &c, bool on)
{
	if(Component::listen) {
		for(const EventBinding &binding : c.Kind().EventBindings())
			Component::listen(binding.event, {&c, binding.method}, on);
	}
}

bool Lifecycle::IsLeaving(const Component &c)
{
	const Node *node = &*c.node;
	while(node && !node->leaving)
		node = node->parent;
	return c.leaving || node;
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

void Lifecycle::Start()
{
	while(startedCount < entries.size()) {
		Entry entry = entries[startedCount++];
		Component *component = entry.component.Get();
		if(component && component->isActive && !component->started && component->entry == entry.number) {
			component->started = true;
			starting = component;
			RunGuarded("OnStart", [&] { StepOwner::Run(component, [&] { component->OnStart(); }); });
			starting = nullptr;
		}
	}
}

bool Lifecycle::IsStartingIn(const Node &node)
{
	const Node *above = starting && !starting->IsGone() ? starting->node.Get() : nullptr;
	while(above && above != &node)
		above = above->Parent().Get();
	return above;
}

// Goes through the list backwards: children, which became live after their parents, get their layout first.
void Lifecycle::Layout()
{
	for(size_t i = entries.size(); i-- > 0;) {
		if(!(entries[i].hooks & Component::Hook::LAYOUT))
			continue;
		auto *component = static_cast<Component *>(entries[i].component.Get());
		if(component && component->isActive && component->entry == entries[i].number)
			RunGuarded("layout", [&] { component->OnLayout(); });
	}
}

void Lifecycle::RemoveStale()
{
	if(!exchange(hasStale, false))
		return;
	auto isStale = [](const Entry &e) { return !e.component || !e.component->isActive || e.component->entry != e.number; };
	startedCount -= size_t(count_if(entries.begin(), entries.begin() + long(startedCount), isStale));
	erase_if(entries, isStale);
}

void Lifecycle::Collect(Node &node, vector<Ref<Component>> &found)
{
	found.insert(found.end(), node.components.begin(), node.components.end());
	for(Node *child : node.children)
		Collect(*child, found);
}

void Lifecycle::DestroyAll(const vector<Ref<Object>> &objects)
{
	for(Ref<Object> object : objects) {
		if(auto *n = dynamic_cast<Node *>(object.Get()))
			n->leaving = true;
		else if(auto *c = dynamic_cast<Component *>(object.Get()))
			c->leaving = true;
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
	erase_if(all, [](Ref<Component> c) { return !c->created; });

	// A hook may have moved a node out of the tree, which saves it.
	for(Ref<Component> c : all) {
		if(c && IsLeaving(*c)) {
			c->StopAll();
			Sleep(*c);
		}
	}
	for(Ref<Component> c : all) {
		if(c && IsLeaving(*c) && c->created) {
			c->created = false;
			RunGuarded("OnDestroy", [&] { c->OnDestroy(); });
		}
	}
	return !all.empty();
}

void Lifecycle::Free(Component &c)
{
	c.StopAll();
	c.CancelAll();
	// Clears the component's listeners: one that refers back to the component would keep it alive for ever.
	for(const Field *event : c.Kind().Events())
		event->kind->clear(c, event->field);
	c.Invalidate();
	c.Release();
}

void Lifecycle::Free(Node &n)
{
	for(Component *c : exchange(n.components, {}))
		Free(*c);
	for(Node *child : exchange(n.children, {}))
		Free(*child);
	n.parent = nullptr;
	n.Invalidate();
	n.Release();
}

void Lifecycle::DestroyDue()
{
	vector<Ref<Object>> due;
	erase_if(pendingDestroys, [&](const PendingDestroy &e) {
		bool isDue = e.dueTime <= Time::Now() + Time::TOLERANCE;
		if(isDue && e.object)
			due.push_back(e.object);
		return isDue || !e.object;
	});
	DestroyAll(due);
}
}
