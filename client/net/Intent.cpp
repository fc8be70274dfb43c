#include "Intent.h"

#include "CurrentMessage.h"
#include "engine/scene/Time.h"

using namespace std;

namespace Rivu {
Intent Intent::Begin()
{
	if(CurrentMessage::IsTooLate())
		return {};
	++latest;
	return Latest();
}

Intent Intent::Latest()
{
	Intent intent;
	intent.number = latest;
	intent.startTime = Time::Now();
	intent.viewsAtTap = OpenViews();
	return intent;
}

// Closing the window of the tap does not end the intent, nor does a window that the tap itself has opened.
bool Intent::IsCurrent() const
{
	constexpr double TAP_SECONDS = 0.3;
	if(number != latest)
		return false;
	auto wasOpen = [this](Ref<Node> view) { return ranges::count(viewsAtTap, view) > 0; };
	return Time::Now() - startTime <= Time::Micros(TAP_SECONDS) || ranges::all_of(OpenViews(), wasOpen);
}
}
