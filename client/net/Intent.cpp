#include "Intent.h"

#include "Time.h"

using namespace std;

namespace Rivu {
static vector<Ref<Node>> Here() { return Intent::findOpenViews ? Intent::findOpenViews() : vector<Ref<Node>>(); }

Intent Intent::Begin()
{
	if(isTooLate)
		return {};
	++latest;
	return Latest();
}

Intent Intent::Latest()
{
	Intent intent;
	intent.number = latest;
	intent.since = Time::Now();
	intent.from = Here();
	return intent;
}

// Closing the window of the tap does not end the intent, nor does a window that the tap itself has opened.
bool Intent::IsCurrent() const
{
	constexpr double TAP_SECONDS = 0.3;
	auto isRegistered = [this](Ref<Node> part) { return ranges::count(from, part) > 0; };
	return number == latest && (Time::Now() - since <= Time::Micros(TAP_SECONDS) || ranges::all_of(Here(), isRegistered));
}
}
