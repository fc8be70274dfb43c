/*
 * Adds the same callback again after half its time and counts its ticks until it is removed.
 */
#include "engine/scene/Timers.h"
#include "engine/scene/App.h"

using namespace std;

TEST(Timers, OneWithoutAnOwnerStartsAnew)
{
	int ticks = 0;
	const Callback<void()> tick([&] { ++ticks; });
	Timers::AddWithoutOwner(tick, 0.1f);
	App::Run(0.05f);

	Timers::AddWithoutOwner(tick, 0.1f);
	App::Run(0.1f);
	// Counted from the second Add, 0.1 seconds give one tick. A timer left over from the first
	// would add another.
	EXPECT_EQ(ticks, 1);
	App::Run(0.2f);
	EXPECT_EQ(ticks, 3);

	Timers::Remove(tick);
	App::Run(1);
	EXPECT_EQ(ticks, 3);
}
