#pragma once

#include "engine/core/CpuBudget.h"
#include "engine/core/FunctionRef.h"
#include "engine/core/Map.h"
#include "engine/scene/Node.h"
#include "engine/script/LuaState.h"

namespace Rivu {
// A script that runs for a node, and what it has taken.
struct ScriptPage : Shared {
	Text filePath;
	// "FishLua.insts.table5"
	Text tablePath;
	Variant table;
	// The script's global names.
	Obj<LuaRef> names;
	// The processor time that the script may use.
	Obj<CpuBudget> budget = New<CpuBudget>();
	// The bytes that the script holds.
	int64_t memory = 0;
};

// Runs each script for its page. One that runs for too long or takes too much memory loses its page; all others go on.
class ScriptPages {
public:
	using Page = Obj<ScriptPage>;
	// OVER_LIMIT when the step took too long, or memory was full.
	enum Outcome { GOOD, FAILED, OVER_LIMIT };
	// When memory is full, the page that uses most of it is ended.
	Outcome Run(const Page &owner, FunctionRef step);

	void Add(Ref<Node> node, const Page &page);
	void Remove(Ref<Node> node, const Text &tablePath);
	SharedList<Page> PagesOf(Ref<Node> node) const { return byNode.Get(node, {}); }
	// Null when there is none.
	Page Find(const Text &tablePath) const;
	const Page &Running() const { return running; }
	// Whether the running script may take away what belongs to the page: the game and the scripts that all share may do anything, a page or
	// a template script has only what is its own.
	bool IsOwner(const Page &page) const;

	// None before the first lobby.
	Obj<LuaState> state;
	// Owns everything that belongs to no page.
	const Page shared = New<ScriptPage>();
	// Takes away the listeners of a page that is ended.
	std::function<void(const Page &)> onEnd;

private:
	Page Largest() const;
	// Charges the running page for what it has taken. Returns it.
	Page SwitchTo(const Page &next);
	void End(const Page &page);

	Map<Ref<Node>, SharedList<Page>> byNode;
	Page running = shared;
	// The bytes that all scripts held when this page began to run, or went on.
	int64_t usedBytes = 0;
};
}
