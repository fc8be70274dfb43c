#pragma once

// How often a test for rare faults repeats: less in a quick build, whose programs are slow.
constexpr int SoakRuns(int times)
{
#ifdef QUICK
	return times / 10;
#else
	return times;
#endif
}
