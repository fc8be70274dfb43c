/*
 * Keeps script functions by event name, together with the page that was running when they were
 * added. Deliver runs them through ScriptPages as that page, so time and memory are charged to the
 * listener's owner and not to whoever raised the event. Lists emptied by RemoveAllOf or Deliver
 * stay in the map, and Names still returns them until Remove is called for that name.
 */
#include "ScriptListeners.h"

using namespace std;

namespace Rivu {
void ScriptListeners::Add(const Text &name, Obj<LuaRef> callback)
{
	vector<Listener> &listeners = byName[name];
	// A function added again keeps its first owner, even when another page is running now.
	if(callback && ranges::find(listeners, callback, &Listener::callback) == listeners.end())
		listeners.push_back({callback, pages.Running()});
}

bool ScriptListeners::Remove(const Text &name, Obj<LuaRef> callback)
{
	auto found = byName.find(name);
	// An unknown name gives false, so true comes only from the call that takes the name out of the
	// map.
	if(found == byName.end())
		return false;
	vector<Listener> &listeners = found->second;
	erase_if(listeners, [&](const Listener &listener) { return callback ? listener.callback == callback : pages.IsOwner(listener.owner); });
	if(!listeners.empty())
		return false;
	byName.erase(found);
	return true;
}

void ScriptListeners::RemoveAllOf(const Page &page)
{
	for(auto &[name, listeners] : byName)
		erase_if(listeners, [&](const Listener &listener) { return listener.owner == page; });
}

vector<Text> ScriptListeners::Names() const
{
	vector<Text> names;
	for(const auto &[name, listeners] : byName)
		names.push_back(name);
	return names;
}

ScriptListeners::Outcome ScriptListeners::Deliver(const Text &name, const Variant &arg, Outcome tolerated)
{
	auto found = byName.find(name);
	if(found == byName.end())
		return ScriptPages::GOOD;

	Args args;
	args.Add(arg);
	Outcome worst = ScriptPages::GOOD;

	// Walks a copy, because a listener may add or remove listeners of this name while it runs. One
	// added now waits for the next event; one removed now is still called this time.
	for(const Listener &listener : vector(found->second)) {
		// A listener that fails does not keep the others from the event.
		Outcome outcome = pages.Run(listener.owner, [&] { listener.callback->Call(args); });
		// Relies on the order GOOD, FAILED, OVER_LIMIT in the enum. With FAILED tolerated, a
		// listener that throws an ordinary error stays and one over its limit goes.
		worst = max(worst, outcome);
		if(outcome <= tolerated)
			continue;
		// The listener may have removed all others of that name.
		if(found = byName.find(name); found != byName.end())
			erase(found->second, listener);
	}
	return worst;
}
}
