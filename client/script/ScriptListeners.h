#pragma once

#include "ScriptPages.h"

namespace Rivu {
// Functions of scripts, by the names of what they listen to.
class ScriptListeners {
public:
	using Page = ScriptPages::Page;
	using Outcome = ScriptPages::Outcome;

	// Adds each function only once.
	void Add(const Text &name, Obj<LuaRef> callback);
	// Without a function removes all listeners, for a page its own ones. True when none is left.
	bool Remove(const Text &name, Obj<LuaRef> callback);
	void RemoveAllOf(const Page &page);
	std::vector<Text> Names() const;
	// Returns the worst outcome, and removes listeners whose outcome is worse than `tolerated`.
	Outcome Deliver(const Text &name, const Variant &arg, Outcome tolerated = ScriptPages::FAILED);

private:
	struct Listener {
		Obj<LuaRef> callback;
		// The page that the listener goes with.
		Page owner;
		bool operator==(const Listener &) const = default;
	};

	ScriptPages &pages = Service<ScriptPages>();
	std::map<Text, std::vector<Listener>> byName;
};
}
