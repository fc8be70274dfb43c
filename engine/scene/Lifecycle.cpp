/*
 * Starts, lays out and destroys components, working from one shared list of live entries. An entry
 * counts only while its number equals the one in its component, so RemoveLive just clears that
 * number and RemoveStale drops the leftover entry later. Destruction marks the objects, calls
 * hooks until no component is left that needs one, and only then detaches and frees. Delayed
 * destruction waits in a separate list until DestroyDue hands it to the same path.
 */
#include "Lifecycle.h"

#include "Activation.h"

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
	// Counts anew each time, since an OnDestroy hook may add or remove children.
	while(node && node->ChildCount())
		DestroyNow(node->Child(node->ChildCount() - 1));
}

void Restart(Ref<Node> node)
{
	node->SetActive(false);
	node->SetActive(true);
}

void Lifecycle::NoteScene()
{
	scenesOwn.clear();
	for(Ref<Node> node : SceneRoots::Scene().Descendants())
		scenesOwn[node->GetHandle().slot] = node->GetHandle().generation;
}

bool Lifecycle::IsScenesOwn(const Node &node)
{
	// A later node can take over a slot, but then has another generation.
	auto own = scenesOwn.find(node.GetHandle().slot);
	return own != scenesOwn.end() && own->second == node.GetHandle().generation;
}

void Lifecycle::Start()
{
	while(live.startedCount < live.entries.size()) {
		// Takes a copy, and counts it before the hook: OnStart may add entries, which can move the
		// vector's storage. Those are started in this same loop, since it reads the size each
		// time.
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
	// Only collects here: hooks may call Destroy, which must not grow this list while erase_if
	// goes through it.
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
	// Marks the whole batch before the first hook runs. Whatever lies below a marked node needs no
	// mark, as IsBeingDestroyed climbs the parents.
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
	// Takes off the stale entries in front of the mark. With 3 of 5 started and one of those
	// stale, it drops to 2; left at 3, Start would skip an entry.
	live.startedCount -= size_t(count_if(live.entries.begin(), live.entries.begin() + long(live.startedCount), isStale));
	erase_if(live.entries, isStale);
}

void Lifecycle::AddLive(Component &component)
{
	// A fresh number each time keeps an older entry of the same component from matching again.
	component.entry = ++live.lastNumber;
	live.entries.push_back({&component, live.lastNumber, component.hooks});
}

void Lifecycle::RemoveLive(Component &component)
{
	// Leaves the entry in place, so that loops over the list keep their indices while hooks run.
	component.entry.reset();
	live.hasStale = true;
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

	// Checks again, as a hook may have moved or destroyed this one in the meantime.
	for(Ref<Component> c : all) {
		if(c && IsBeingDestroyed(*c) && c->lastHook != Component::LastHook::NONE) {
			// Set before the hook, so that a nested destruction does not call it twice, and the
			// next round in DestroyAll no longer finds this component.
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
	// References may outlive the node, and must not lead to a freed parent.
	node.parent = nullptr;
	node.Invalidate();
	node.Release();
}
}
