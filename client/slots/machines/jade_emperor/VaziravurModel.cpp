/*
 * Turns the result into what the reels show: coins get a kind and an amount, and wilds that win
 * above each other become smiles. SetupResultData finds the smiles once per result, and
 * FinalSymbol later reads them. Rolling and resulting cells both take their amount from
 * GetWinCoins, so it follows the bet at the time of the call. The remaining overrides let coins
 * count towards near wins.
 */
#include "VaziravurModel.h"

#include "engine/core/Random.h"

using namespace std;

namespace NS_VAZIRAVUR {
// The upper bound is left out, so the codes run from 1501 to 1513.
int VaziravurUtil::ProduceRandomCoinSymbol() { return Random::Range(int(VaziravurModel::FIRST_COIN), int(VaziravurModel::GRAND)); }

int VaziravurUtil::ProduceRandomUniversalSymbol()
{
	constexpr int FIRST_PLAIN_SYMBOL = 1001, LAST_PLAIN_SYMBOL = 1008;
	return Random::Range(FIRST_PLAIN_SYMBOL, LAST_PLAIN_SYMBOL + 1);
}

optional<Jackpot> VaziravurModel::JackpotOf(int code)
{
	const int coin = PictureCodeOf(code);
	// Coin 1531 of the second series becomes 1511 and gives jackpot 0. The values of Jackpot must
	// keep the order of the coins from MINI to GRAND.
	return coin >= MINI && coin <= GRAND ? optional(Jackpot(coin - MINI)) : nullopt;
}

int64_t VaziravurModel::GetWinCoins(int code) const
{
	// Jackpots come first, since their kinds, 10 to 13, lie beyond the tables below.
	if(const optional<Jackpot> jackpot = JackpotOf(code))
		return JackpotCoins(*jackpot);
	// The values of the other coins, in multiples of the bet.
	static constexpr int FIRST_MULTIPLES[]{1, 2, 3, 4, 5, 10, 15, 20, 50, 100};
	static constexpr int SECOND_MULTIPLES[]{1, 2, 4, 5, 10, 15, 20, 40, 50, 100};
	// Codes 1503 and 1523 are both kind 2, but the first pays 3 bets and the second 4.
	const int kind = PictureCodeOf(code) - FIRST_COIN;
	if(kind < 0 || kind >= ssize(FIRST_MULTIPLES))
		return 0;
	const int multiple = code >= SECOND_SERIES ? SECOND_MULTIPLES[kind] : FIRST_MULTIPLES[kind];
	return SlotsModel::Inst().GetBetPower() * multiple;
}

// If at least two paylines win, their wilds smile where these stand above each other.
void VaziravurModel::SetupResultData()
{
	LineModel::SetupResultData();
	// Cleared before the early return, so that no smile outlives its result.
	smiles.clear();
	if(wins().size() < 2 || SlotsModel::Inst().GetGameType() != NORMAL_GAME)
		return;

	Marks winningWilds(Board().size(), vector<int>(size_t(RowCount())));
	for(const Win &line : wins()) {
		for(ReelCell cell : line.cells) {
			const size_t column = size_t(cell.ColumnIndex);
			const size_t row = size_t(cell.RowIndex);
			winningWilds[column][row] = Board()[column][row] == SYMBOL_WILD;
		}
	}

	for(int column = 0; column < ssize(winningWilds); ++column) {
		for(int row = 0; row < RowCount(); ++row) {
			const int first = row;
			// With wilds in rows 1 and 2, first is 1 and row stops at 3, which gives a count of 2.
			// The outer loop then skips just the cell that ended the run.
			while(row < RowCount() && winningWilds[column][row])
				++row;
			if(row - first > 1)
				smiles.push_back({.column = column, .row = first, .count = row - first});
		}
	}
}

MachineModel::CellView VaziravurModel::NextSymbol(int column)
{
	CellView view = LineModel::NextSymbol(column);
	// The kind is drawn before the amount is set, because SYMBOL_COIN itself is worth 0.
	if(view.code == SYMBOL_COIN)
		view.code = VaziravurUtil::ProduceRandomCoinSymbol();
	view.number = GetWinCoins(view.code);
	return view;
}

MachineModel::CellView VaziravurModel::ResultSymbol(int column, int row) const
{
	// A cell of 0 is drawn anew on each call, so its symbol can differ between calls.
	CellView view = LineModel::ResultSymbol(column, row);
	// Cells without a coin may be 0 in the server's reply.
	if(!view.code)
		view = {VaziravurUtil::ProduceRandomUniversalSymbol()};
	view.number = GetWinCoins(view.code);
	return view;
}

MachineModel::CellView VaziravurModel::FinalSymbol(int column, int row) const
{
	for(const Smile &smile : smiles) {
		// The second value is the part of the picture: row 2 of a smile from row 1 is part 1.
		if(smile.column == column && row >= smile.row && row < smile.row + smile.count)
			return {SYMBOL_WILD, row - smile.row};
	}
	return ResultSymbol(column, row);
}

// In free games three reels are one, and no reel is worth waiting for.
vector<float> VaziravurModel::GetDelayStopTimeList() const
{
	return SlotsModel::Inst().GetGameType() == FREE_GAME ? vector<float>() : LineModel::GetDelayStopTimeList();
}

bool VaziravurModel::IsNearWin(int lastColumn) const
{
	// One coin fewer than needed is already a near win.
	return LineModel::IsNearWin(lastColumn) || CountCoins(lastColumn) >= NEEDED_COINS - 1;
}

bool VaziravurModel::CanHelpWin(int code, int column) const
{
	return IsCoin(code) ? CanReach(NEEDED_COINS, CountCoins(column), column) : LineModel::CanHelpWin(code, column);
}
}
