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

// Who has only closed what he came from may still wait for it. What his tap itself has opened is no other place.
bool Wish::Holds() const
{
	constexpr double SOON = 0.3;
	auto isKnown = [this](Ref<Node> part) { return ranges::count(from, part) > 0; };
	return number == newest && (Time::Now() - since <= Time::Micros(SOON) || ranges::all_of(Here(), isKnown));
}
}
