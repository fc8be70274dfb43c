// Looks for template scripts that crash the client:  fuzz_scripts -max_len=500 -max_total_time=3600
#include "HostileScript.h"

extern "C" int LLVMFuzzerTestOneInput(const uint8_t *data, size_t size)
{
	Engine::CpuBudget::Grant(0.001);
	RunHostileScript({reinterpret_cast<const char *>(data), size});
	return 0;
}
