/*
 * Holds the firecracker game and its strip of rewards, and turns a reward into a jackpot or coins.
 * ParseTableCall fills both from an answer. While the strip runs, rewardIndex walks along it; once
 * it stops, cells are counted from rewardStop instead.
 */
#include "ZivezaRevodModel.h"

using namespace std;

namespace NS_DRAGON_DANCE {
void FirecrackerGame::Read(const Json &in)
{
	ReadMember(in, "count", spinsLeft);
	ReadMember(in, "bg_firecrackers_list", caughtFirecrackers);
	ReadMember(in, "bg_reel_stop", rewardStop);
	hasWonGrand = SlotsDataParser::Int(in, "is_got_grand") == 1;
	previousGameType = SlotsDataParser::Int(in, "prev_gt") == 1 ? FREE_GAME : NORMAL_GAME;
}

void ZivezaRevodModel::ParseTableCall(const Json &result)
{
	// The reset comes before bg_info is read, so a game that the same answer describes survives
	// it.
	if(AnswerOf(result) == Answer::STATE) {
		game = FirecrackerGame();
		rewardStrip = Get<vector<int>>(result, "bonus_multiple_reel");
		rewardIndex = 0;
	}

	if(const Json *info = JsonObj(result, "bg_info")) {
		FirecrackerGame read;
		read.Read(*info);
		game = std::move(read);
	}
}

bool ZivezaRevodModel::CheckBonusFirecrackerColumnResult(int column) const
{
	const vector<int> &caught = game().caughtFirecrackers;
	return column >= 0 && column < ssize(caught) && caught[column] == 1;
}

int ZivezaRevodModel::GetBonusRewardViewSymbol()
{
	if(rewardStrip.empty())
		return 0;
	// The index moves before the read, so after a reset the first reward shown is entry 1; entry 0
	// follows after the wrap.
	rewardIndex = (rewardIndex + 1) % rewardStrip.size();
	return rewardStrip[rewardIndex];
}

// Cells before and after the result show the rewards beside it on the strip.
int ZivezaRevodModel::GetBonusRewardResultSymbol(int cell) const
{
	const int count = int(rewardStrip.size());
	if(!count)
		return 0;
	// rewardStop counts from 1, and 0 is treated like 1. With 10 rewards and stop 3, first is 2,
	// and cell -3 gives (2 - 3 + 10) % 10 = 9.
	const int first = max(game().rewardStop - 1, 0) % count;
	// The cell may be negative.
	return rewardStrip[(first + cell % count + count) % count];
}

optional<Jackpot> ZivezaRevodModel::JackpotOf(int reward)
{
	switch(reward) {
		case MINOR: return Jackpot::MINOR;
		case MAJOR: return Jackpot::MAJOR;
		case GRAND: return Jackpot::GRAND;
		default: return nullopt;
	}
}

int64_t ZivezaRevodModel::WinOf(int reward) const
{
	const optional<Jackpot> jackpot = JackpotOf(reward);
	// A negative reward that is no jackpot pays 0.
	return jackpot ? JackpotCoins(*jackpot) : SlotsModel::Inst().GetBetPower() * max(reward, 0);
}

// Three scatters that come at once are nothing to wait for.
bool ZivezaRevodModel::IsNearWin(int lastColumn) const
{
	for(int column = 1; column <= lastColumn; ++column) {
		if(CountScatters(column) == NEEDED_SCATTERS - 1)
			return true;
	}
	// Firecrackers raise the tension from two short of the number needed.
	return CountSymbols(ZivezaRevodDefine::SYMBOL_BONUS, lastColumn) >= NEEDED_FIRECRACKERS - 2;
}

bool ZivezaRevodModel::CanHelpWin(int code, int column) const
{
	if(code != ZivezaRevodDefine::SYMBOL_BONUS)
		return LineModel::CanHelpWin(code, column);
	return CanReach(NEEDED_FIRECRACKERS, CountSymbols(code, column), column);
}
}
