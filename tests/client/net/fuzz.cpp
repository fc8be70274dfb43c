// Looks for bytes that crash the client:  fuzz -max_len=2000 -max_total_time=3600
#include "Incoming.h"

extern "C" int LLVMFuzzerTestOneInput(const uint8_t *data, size_t size)
{
	Rivu::ReadIncoming({reinterpret_cast<const char *>(data), size});
	return 0;
}
