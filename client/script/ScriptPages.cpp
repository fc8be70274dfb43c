/*
 * Runs steps of scripts under the budget of the page that owns them, and keeps account of the
 * memory each page takes. Run may be nested: it puts the caller's budget and page back before it
 * ends a page that went over a limit. Ending a page takes it off its nodes, tells onEnd and
 * releases its Lua objects.
 */
#include "ScriptPages.h"

#include "engine/core/Limits.h"
#include "engine/core/RunGuarded.h"

using namespace std;

namespace Rivu {
ScriptPages::Outcome ScriptPages::Run(const Page &owner, FunctionRef step)
{
	// The copy keeps the page alive if the step destroys what the reference points to.
	const Page page = owner, callingPage = SwitchTo(page);
	Obj<CpuBudget> callingBudget = exchange(state->budget, page->budget);

	Outcome outcome = GOOD;
	bool isFull = false;
	RunGuarded("lua", [&] {
		try {
			step();
		}
		catch(const exception &e) {
			outcome = dynamic_cast<const LimitError *>(&e) ? OVER_LIMIT : FAILED;
			isFull = dynamic_cast<const MemoryError *>(&e);
			throw;
		}
	});

	state->budget = callingBudget;
	SwitchTo(callingPage);

	// Comes after SwitchTo, so the memory of this step is already charged when Largest compares.
	// With full memory the page ended may be another than the one that ran.
	if(outcome == OVER_LIMIT)
		End(isFull ? Largest() : page);
	return outcome;
}

void ScriptPages::Add(Ref<Node> node, const Page &page)
{
	// Forgets nodes that were destroyed without a call of Remove.
	for(auto [known, pages] : byNode) {
		if(!known)
			byNode.Remove(known);
	}
	if(!byNode.Has(node))
		byNode.Add(node, {});
	byNode.At(node).Add(page);
}

void ScriptPages::Remove(Ref<Node> node, const Text &tablePath)
{
	if(!byNode.Has(node))
		return;
	SharedList<Page> pages = byNode.At(node);
	for(int i = 0; i < pages.Size(); ++i) {
		if(pages.At(i)->tablePath == tablePath) {
			pages.RemoveAt(i);
			break;
		}
	}
	if(pages.IsEmpty())
		byNode.Remove(node);
}

ScriptPages::Page ScriptPages::Find(const Text &tablePath) const
{
	for(const auto &[node, pages] : byNode) {
		for(const Page &page : pages) {
			if(page->tablePath == tablePath)
				return page;
		}
	}
	return nullptr;
}

bool ScriptPages::IsOwner(const Page &page) const
{
	const CpuBudget *caller = CpuBudget::RunningBudget();
	// No running budget means that the game itself calls, not a script.
	return !caller || caller == shared->budget.Get() || caller == page->budget.Get();
}

ScriptPages::Page ScriptPages::Largest() const
{
	Page largest = running;
	for(const auto &[node, pages] : byNode) {
		for(const Page &page : pages) {
			if(page->memory > largest->memory)
				largest = page;
		}
	}
	return largest;
}

ScriptPages::Page ScriptPages::SwitchTo(const Page &next)
{
	const auto nowUsed = int64_t(state->UsedBytes());
	const int64_t taken = nowUsed - exchange(usedBytes, nowUsed);
	Page last = exchange(running, next);
	// If usage went from 1000 to 1400 bytes, the page that ran is charged 400. The difference is
	// negative when memory was freed, perhaps memory that other pages had taken, so the sum is
	// held at 0.
	last->memory = max<int64_t>(last->memory + taken, 0);
	return last;
}

void ScriptPages::End(const Page &page)
{
	if(page == shared)
		return;

	Log::Error("lua: " + page->tablePath + " is ended");

	for(auto [node, pages] : byNode) {
		if(pages.Has(page))
			Remove(node, page->tablePath);
	}
	// Called while the page still has its names and table, which are released just after.
	if(onEnd)
		onEnd(page);
	page->names = nullptr;
	page->table = {};
	state->End(page->budget);
}
}
