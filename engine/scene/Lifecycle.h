#pragma once

#include "Component.h"
#include "RunAs.h"
#include "engine/core/RunGuarded.h"

namespace Engine {
// How nodes and components start, are updated, and are destroyed. Hooks run inside the calls that cause
// them, and may do anything to the tree.
class Lifecycle {
public:
	// Calls a hook of all components that are enabled and have started, in the order in which they became live.
	template <class F> static void Each(Component::Hook::Flags which, const char *hook, F step)
	{
		for(size_t i = 0, count = live.entries.size(); i < count; ++i) {
			if(!(live.entries[i].hooks & which))
				continue;
			Component *component = live.entries[i].component.Get();
			if(component && component->entry == live.entries[i].number && component->lastHook == Component::LastHook::ON_START)
				RunGuarded(hook, [&] { RunAs(component, [&] { step(*component); }); });
		}
	}

	// Calls OnStart of those that have become live.
	static void Start();
	// Notes which nodes have come with the scene itself. Scripts destroy none of these: nothing would bring them back.
	static void NoteScene();
	static bool IsScenesOwn(const Node &node);
	// Whether a component on or below that node is in its OnStart now: a copy of the node would start, and copy itself, without end.
	static bool IsStartingIn(const Node &node);
	static void Layout();
	// Destroys what Destroy has marked and is due.
	static void DestroyDue();
	static void DestroyAll(const std::vector<Ref<Object>> &objects);
	// Forgets the components that are no longer live.
	static void RemoveStale();

private:
	friend class Activation;

	struct Entry {
		Ref<Component> component;
		uint32_t number;
		uint8_t hooks;
	};

	struct LiveComponents {
		// In the order in which they became live.
		std::vector<Entry> entries;
		uint32_t lastNumber = 0;
		// How many entries were already checked for a pending OnStart.
		size_t startedCount = 0;
		// The component whose OnStart runs now.
		const Component *starting = nullptr;
		// Whether some entries are no longer live.
		bool hasStale = false;
	};

	static void AddLive(Component &component);
	static void RemoveLive(Component &component);
	static bool IsBeingDestroyed(const Component &component);
	// Adds all components on the node and below it to `found`.
	static void Collect(Node &node, std::vector<Ref<Component>> &found);
	static bool CallDestroyHooks(const std::vector<Ref<Object>> &objects);
	static void Free(Component &component);
	static void Free(Node &node);

	static inline LiveComponents &live = Service<LiveComponents>();
	// The generations of the scene's own nodes, by their slots.
	static inline std::map<uint32_t, uint32_t> scenesOwn;
};
}
