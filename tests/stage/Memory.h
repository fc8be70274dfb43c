// The memory in use, to find leaks.
#pragma once

#if __has_feature(address_sanitizer)
#include <sanitizer/allocator_interface.h>
inline size_t MemoryInUse() { return __sanitizer_get_current_allocated_bytes(); }
#else
#include <malloc.h>
inline size_t MemoryInUse() { return mallinfo2().uordblks; }
#endif
