#pragma once

// How often a test that looks for rare trouble tries: less in a quick build, which is slow.
constexpr int Soak(int times)
{
#ifdef QUICK
	return times / 10;
#else
	return times;
#endif
}
