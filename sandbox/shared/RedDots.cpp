/*
 * Collects named conditions for red dots and tells the client which of them hold. The client's
 * request records the present state in `told`, and Update then compares against it and sends the
 * differences.
 */
#include "RedDots.h"

#include "sandbox/calendar/Timetable.h"

using namespace std;

namespace Rivu {
namespace {
	map<Text, RedDots::IsDue> &Dots()
	{
		// Built at the first call, so dots can register during static initialization in any order.
		static map<Text, RedDots::IsDue> dots;
		return dots;
	}

	Json DotToJson(const Text &name, bool isShown) { return {{"name", name}, {"type", 0}, {"count", int(isShown)}, {"needReport", 0}}; }
}

bool RedDots::Register(const char *name, IsDue isDue) { return AddNamed(Dots(), name, isDue); }

bool RedDots::IsShown(const Text &name) const
{
	auto dot = Dots().find(name);
	return dot != Dots().end() && IsWaiting(name, dot->second);
}

Json RedDots::ToJson() const
{
	Json modules = Json::Array();
	for(const auto &[name, isDue] : Dots()) {
		// Dots that are gone are listed, too: a game that was left open overnight still shows yesterday's.
		modules.Append(DotToJson(name, IsWaiting(name, isDue)));
	}
	return modules;
}

void RedDots::BeginUpdates()
{
	for(const auto &[name, isDue] : Dots())
		told[name] = IsWaiting(name, isDue);
}

void RedDots::Update()
{
	constexpr double CHECK_SECONDS = 1;
	// `told` stays empty until BeginUpdates, so a client that never asked hears nothing.
	if(told.empty() || server.Now() < nextCheckTime)
		return;

	nextCheckTime = server.Now() + CHECK_SECONDS;
	Json modules = Json::Array();
	for(auto &[name, wasShown] : told) {
		const bool isShown = IsWaiting(name, Dots().at(name));
		if(isShown != wasShown)
			modules.Append(DotToJson(name, isShown));
		// Remembered so that each change is sent once.
		wasShown = isShown;
	}

	if(modules.Size())
		server.Send("module_tip", {{"action", "update"}, {"modules", modules}});
}

// A feature that is not open yet has no dot.
bool RedDots::IsWaiting(const Text &name, IsDue isDue) const
{
	// The dot's name is also the feature's name in the timetable.
	return Timetable::IsOpen(server.account, server.Now(), name) && isDue(server.account, server.Now());
}

ANSWER("module_tip_update")
{
	Feature<RedDots>().BeginUpdates();
	Reply({{"modules", Feature<RedDots>().ToJson()}});
}
}
