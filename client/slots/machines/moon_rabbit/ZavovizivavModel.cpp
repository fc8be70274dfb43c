/*
 * Keeps the rows of the free games, the jackpots' multiples and the count of collected wilds. The
 * count is a player setting and not a member, so it outlasts this object. The event that makes the
 * coins fly also adds the wilds on the board to it.
 */
#include "ZavovizivavModel.h"

#include "client/core/Listen.h"
#include "client/player/PlayerSetting.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	const PlayerSetting WILD_COUNT{"JuBaoPen"};
}

ZavovizivavModel::ZavovizivavModel()
{
	jackpotMultiples = {
		{Jackpot::MINI, ZavovizivavDefine::MINI},
		{Jackpot::MINOR, ZavovizivavDefine::MINOR},
		{Jackpot::MAJOR, ZavovizivavDefine::MAJOR},
		{Jackpot::GRAND, ZavovizivavDefine::GRAND},
	};
}

// Filled by the reply to the choice, and by the state during its free games.
void ZavovizivavModel::ParseTableCall(const Json &result)
{
	// A result without a type leaves the rows as they are.
	if(const Json *info = JsonObj(result, "free_game_info"); info && info->Has("type"))
		SetFreeGameParams(Int(*info, "type"));
}

int ZavovizivavModel::CheckTransToFree(int reels) const
{
	// The index of the first reel with neither symbol equals the number of reels before it. Moon,
	// wild, blank, moon gives 2, and a board without a gap gives its full width; `reels` then caps
	// the result.
	auto gap = ranges::find_if(Board(), [](const vector<int> &column) { return ranges::none_of(column, IsMoonOrWild); });
	return min(int(gap - Board().begin()), reels);
}

int ZavovizivavModel::WildCount() { return int(WILD_COUNT.GetInt()); }
void ZavovizivavModel::ClearWildCount() { WILD_COUNT.SetInt(0); }

// Each call adds the whole board again, so a spin may send its event only once.
void ZavovizivavModel::CountWilds() { WILD_COUNT.SetInt(WildCount() + CountSymbols(ZavovizivavDefine::SYMBOL_WILD)); }

// Types 1 to 3 have three rows to five.
void ZavovizivavModel::SetFreeGameParams(int freeType) { freeViewCount = freeType >= 1 && freeType <= 3 ? freeType + 2 : 3; }

LISTEN(ZAVOVIZIVAV_EVENT_TYPE::EVT_FORTUNE_FLY_COIN, Args) { ZavovizivavModel::Inst().CountWilds(); }
}
