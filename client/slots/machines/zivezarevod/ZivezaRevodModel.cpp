/*
 * Keeps the firecracker game's state as the server sends it and answers the views' questions about
 * it. A table message clears the state and brings a new strip; later answers update the count, the
 * catches and the stop. From these it works out which reward lies in a cell and what it pays.
 */
#include "ZivezaRevodModel.h"

using namespace std;

namespace NS_DRAGON_DANCE {
void ZivezaRevodModel::ParseTableCall(const Json &result)
{
	if(Get<Text>(result, "action") == "table_info") {
		// Clears just the state of the firecracker game; the rest of the model stays. If the
		// message has no "bg_info", no spins are left and the game counts as over.
		static_cast<ZivezaRevodSpecial &>(*this) = {};
		specialReelData = Get<vector<int>>(result, "bonus_multiple_reel");
		reelDataIndex = 0;
	}
	ParseJackpots(result);
	if(const Json *info = JsonObj(result, "bg_info")) {
		specialLeftCount = Int(*info, "count");
		specialFirecrackersList = Get<vector<int>>(*info, "bg_firecrackers_list");
		specialReelStop = Int(*info, "bg_reel_stop");
		specialIsGotGrand = Int(*info, "is_got_grand") == 1;
		specialPrevGameType = Int(*info, "prev_gt") == 1 ? FREE_GAME : NORMAL_GAME;
	}
}

bool ZivezaRevodModel::CheckBonusFirecrackerColumnResult(int column) const
{
	return column >= 0 && column < int(specialFirecrackersList.size()) && specialFirecrackersList[size_t(column)] == 1;
}

int ZivezaRevodModel::GetBonusRewardViewSymbol()
{
	if(specialReelData.empty())
		return 0;
	reelDataIndex = (reelDataIndex + 1) % specialReelData.size();
	return specialReelData[reelDataIndex];
}

// Cells before and after the result show the rewards beside it on the strip.
int ZivezaRevodModel::GetBonusRewardResultSymbol(int cell) const
{
	int count = int(specialReelData.size());
	// The stop counts from 1. On a strip of 20, stop 20 and cell 3 give (19 + 3 + 20) % 20 = 2,
	// past the end and round again. Adding the length keeps cells before the first from going
	// negative.
	return count ? specialReelData[size_t((max(specialReelStop - 1, 0) % count + cell % count + count) % count)] : 0;
}

Text ZivezaRevodModel::JackpotOf(int reward)
{
	switch(reward) {
		case MINOR: return "minor";
		case MAJOR: return "major";
		case GRAND: return "grand";
		default: return "";
	}
}

int64_t ZivezaRevodModel::WinOf(int reward) const
{
	// Jackpots are negative and are looked up by name; other rewards are multiples themselves, so
	// 5 pays five times the bet power.
	return SlotsModel::Inst().GetBetPower() * (reward < 0 ? GetJackpotMultiple(JackpotOf(reward)) : reward);
}

// Three scatters that come at once are nothing to wait for.
bool ZivezaRevodModel::IsNearWin(int lastColumn) const
{
	// Each column is tested by itself, so a count that jumps past SCATTERS - 1 in one column does
	// not match, and one that stood there earlier still does.
	for(int column = 1; column <= lastColumn; ++column)
		if(CountScatters(column) == SCATTERS - 1)
			return true;
	return CountSymbols(ZivezaRevodDefine::SYMBOL_BONUS, lastColumn) >= BONUS_SYMBOLS - 2;
}

bool ZivezaRevodModel::CanHelpWin(int code, int column) const
{
	return code == ZivezaRevodDefine::SYMBOL_BONUS
		? CanReach(BONUS_SYMBOLS, CountSymbols(code, column), column)
		: LineModel::CanHelpWin(code, column);
}
}
