// How nodes and components wake, take their turns, and go. Hooks run inside the calls that cause
// them, and may do anything to the tree.
#pragma once

#include "Component.h"

namespace Engine {
class Lifecycle {
public:
	// A hook of all that take part and have started, in the order in which they became live.
	template <class F> static void Each(Component::Hook which, const char *hook, F step)
	{
		for(size_t i = 0, count = turns.size(); i < count; ++i) {
			if(!(turns[i].hooks & which))
				continue;
			Component *c = turns[i].component.Get();
			if(c && c->taking && c->started && c->turn == turns[i].number)
				Guarded(hook, [&] { step(*c); });
		}
	}
	static void Start();
	static void Layout();
	// Ends what is due.
	static void Sweep();
	static void Leave(const std::vector<Ref<Object>> &objects);
	static void ForgetTurns();

private:
	friend class Component;
	friend class Node;

	struct Turn {
		Ref<Component> component;
		uint32_t number;
		uint8_t hooks;
	};

	static void Wake(Node &node);
	static void Sleep(Node &node);
	static void Wake(Component &component);
	static void Sleep(Component &component);
	static void Listen(Component &component, bool on);
	static bool IsLeaving(const Component &component);
	static void Collect(Node &node, std::vector<Ref<Component>> &found);

	static inline std::vector<Turn> &turns = Service<std::vector<Turn>>();
	static inline uint32_t lastTurn = 0;
	// Those before it were asked whether they have to start.
	static inline size_t asked = 0;
	static inline bool haveLeft = false;
};
}
