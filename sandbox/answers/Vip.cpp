#include "Vip.h"

using namespace std;

namespace Rivu {
void Vip::Pay(Sandbox &server, int64_t dollars)
{
	// What each level takes in all, from the second on.
	constexpr int64_t LEVELS[] = {100, 300, 600, 1000, 2000, 5000, 10'000, 20'000};
	Json &notes = server.books.notes;
	int64_t exp = 0;
	ReadMember(notes, false, "vipPoints", exp);
	notes.Set("vipPoints", exp += dollars);
	int above = int(ranges::upper_bound(LEVELS, exp) - begin(LEVELS));
	notes.Set("vipLevel", above + 1);
	notes.Set("vipInfo", {{"level", above + 1}, {"name", "VIP" + to_string(above + 1)}, {"exp", exp}, {"expCurrent", exp - (above ? LEVELS[above - 1] : 0)},
		{"expNext", LEVELS[min(above, int(size(LEVELS)) - 1)]}});
}
}
