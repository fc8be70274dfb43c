/*
 * Reads `reward_desc` by position, coins before diamonds; a missing list leaves its amounts empty,
 * and further ones are ignored.
 */
#include "PushGiftMessages.h"

using namespace std;

namespace Rivu {
void PushGiftInfo::Read(const Json &in)
{
	array<vector<int64_t>, 2> amounts;
	const Json listed = in.At("res").At("reward_desc");
	for(int i = 0; i < min(listed.Size(), 2); ++i)
		ReadValue(listed.At(i), amounts[i]);
	coins = amounts[0];
	diamonds = amounts[1];
}
}
