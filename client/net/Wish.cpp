#include "Wish.h"

#include "Time.h"

using namespace std;

namespace Rivu {
static vector<Ref<Node>> Here() { return Wish::place ? Wish::place() : vector<Ref<Node>>(); }

Wish Wish::Take()
{
	if(isTooLate)
		return {};
	++newest;
	return Newest();
}

Wish Wish::Newest()
{
	Wish wish;
	wish.number = newest;
	wish.since = Time::Now();
	wish.from = Here();
	return wish;
}

// Closing the window of the tap does not end the wish, nor does a window that the tap itself has opened.
bool Wish::Holds() const
{
	constexpr double TAP_SECONDS = 0.3;
	auto isKnown = [this](Ref<Node> part) { return ranges::count(from, part) > 0; };
	return number == newest && (Time::Now() - since <= Time::Micros(TAP_SECONDS) || ranges::all_of(Here(), isKnown));
}
}
