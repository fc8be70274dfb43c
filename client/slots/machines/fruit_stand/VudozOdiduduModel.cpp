/*
 * Keeps the multiplier of the free games and tells from the board whether the stars can still win.
 */
#include "VudozOdiduduModel.h"

#include <ranges>

using namespace std;

namespace NS_SLOTS {
void VudozOdiduduModel::ParseTableCall(const Json &result)
{
	// Without this object both numbers stay as they are.
	if(const Json *info = JsonObj(result, "free_game_info")) {
		AddNumber = Int(*info, "add_mul");
		TotalNumber = Int(*info, "total_mul");
	}
}

bool VudozOdiduduModel::CheckFreeGame(optional<int> firstReels) const
{
	// An empty board still asks for one reel, so the answer is false; a test of no reels at all
	// would be true.
	const size_t count = firstReels ? size_t(*firstReels) : max<size_t>(Board().size(), 1);
	auto hasStar = [this](const vector<int> &column) { return ranges::count(column, ScatterCode()) > 0; };
	return Board().size() >= count && ranges::all_of(Board() | views::take(count), hasStar);
}

vector<float> VudozOdiduduModel::GetDelayStopTimeList() const
{
	constexpr float INTERVAL_SECONDS = 0.3f, LAST_STAR_SECONDS = 3.3f;
	if(!CheckFreeGame(VudozOdiduduDefine::kNearWinScatterCount))
		return {};
	// The first four reels stop at 0, 0.3, 0.6 and 0.9 seconds, the last at 0.9 + 3.3 = 4.2.
	return {0, INTERVAL_SECONDS, 2 * INTERVAL_SECONDS, 3 * INTERVAL_SECONDS, 3 * INTERVAL_SECONDS + LAST_STAR_SECONDS};
}
}
