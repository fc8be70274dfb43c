#pragma once

#include "engine/system/Files.h"

// The bytes that the program has allocated, to find leaks.
#if __has_feature(address_sanitizer)
#include <sanitizer/allocator_interface.h>
inline size_t MemoryInUse() { return __sanitizer_get_current_allocated_bytes(); }
#else
#include <malloc.h>
inline size_t MemoryInUse() { return mallinfo2().uordblks; }
#endif

// The megabytes that the system gives to this process.
inline int ResidentMegabytes()
{
	constexpr int PAGES_IN_MEGABYTE = 256;
	std::istringstream sizes(Files::ReadText("/proc/self/statm"));
	int all = 0, resident = 0;
	sizes >> all >> resident;
	return resident / PAGES_IN_MEGABYTE;
}
