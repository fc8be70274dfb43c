/*
 * Turns the server's answers and the strips into what the machine shows and pays. ParseTableCall
 * fills m_winLines for the payout; NextSymbol and FinalSymbol give a big wild as one code with a
 * part, counted from 0 at the top. The rest derives spins, slides and prizes from the board and
 * the bet.
 */
#include "PiggybankModel.h"

using namespace std;

namespace NS_PIGGYBANK {
void PiggybankModel::ParseTableCall(const Json &result)
{
	// Other answers leave the payout of the last spin in place.
	if(AnswerOf(result) != Answer::SPIN)
		return;

	vector<WinLine> found;
	for(const Json &value : JArrayObj(result, "bonus_win_lines").Items()) {
		WinLine line{.bonus_index = Get<vector<ReelCell>>(value, "bonus_index"), .bonus_multiple = String(value, "bonus_multiple")};
		erase_if(line.bonus_index, [](ReelCell cell) { return !HasCell(cell); });
		ranges::sort(line.bonus_index, {}, [](ReelCell cell) { return pair(cell.RowIndex, cell.ColumnIndex); });

		// An entry may contain several single pigs, which are paid one by one.
		if(Int(value, "bonus_count") == 1) {
			for(ReelCell cell : line.bonus_index)
				found.push_back({.bonus_index = {cell}, .bonus_multiple = line.bonus_multiple});
		}
		else if(!line.bonus_index.empty())
			found.push_back(std::move(line));
	}

	// Stable, so entries of one size keep the order in which they were added.
	ranges::stable_sort(found, {}, [](const WinLine &line) { return line.bonus_index.size(); });
	m_winLines = std::move(found);
}

MachineModel::CellView PiggybankModel::NextSymbol(int column)
{
	CellView view = LineModel::NextSymbol(column);
	switch(view.code) {
		case SYMBOL_WILD_BIG_DOWN: return {SYMBOL_WILD_BIG, 0};
		case SYMBOL_NULL: return {SYMBOL_WILD_BIG, 1};
		case SYMBOL_WILD_BIG: return {SYMBOL_WILD_BIG, 2};
		default: return view;
	}
}

MachineModel::CellView PiggybankModel::FinalSymbol(int column, int row) const
{
	// The count runs from the first reel to the given one, so it grows at this column just when
	// the column itself holds a big wild.
	const bool isCovered = SlotsModel::Inst().GetGameType() == FREE_GAME &&
		CountSymbols(SYMBOL_WILD_BIG, column) > CountSymbols(SYMBOL_WILD_BIG, column - 1);
	return isCovered ? CellView{SYMBOL_WILD_BIG, row} : ResultSymbol(column, row);
}

int PiggybankModel::BigWildShift(int column) const
{
	const vector<int> &cells = Board().at(column);
	// With three rows, a wild only in the top one leaves 2 cells and gives 2, which is down; only
	// in the bottom one it gives -2, which is up. A reel without a wild, or one already covered,
	// gives 0.
	const int hidden = int(ranges::count_if(cells, [](int code) { return code != SYMBOL_WILD_BIG; }));
	if(!hidden)
		return 0;
	if(cells.front() == SYMBOL_WILD_BIG)
		return hidden;
	return cells.back() == SYMBOL_WILD_BIG ? -hidden : 0;
}

int PiggybankModel::getFreeGameCntByScatterCnt() const
{
	switch(CountScatters()) {
		case 3: return 10;
		case 4: return 15;
		case 5: return 25;
		default: return 0;
	}
}

int PiggybankModel::getBonusGameCntByScatterCnt() const
{
	switch(CountScatters()) {
		case 3: return 5;
		case 4: return 7;
		case 5: return 10;
		default: return 0;
	}
}

bool PiggybankModel::IsNearWin(int lastColumn) const
{
	// One pig fewer than needed already counts as near.
	return LineModel::IsNearWin(lastColumn) || CountSymbols(SYMBOL_BONUS, lastColumn) >= NEEDED_PIGS - 1;
}

bool PiggybankModel::CanHelpWin(int code, int column) const
{
	if(code == SYMBOL_BONUS)
		return CanReach(NEEDED_PIGS, CountSymbols(SYMBOL_BONUS, column), column);
	return LineModel::CanHelpWin(code, column);
}

int64_t PiggybankModel::GetPrize(const Text &multiple) const
{
	// Names of jackpots are tried first. Otherwise the text is read as a number: "25" at a bet
	// power of 100 gives 2500, and text that doesn't start with a number gives 0.
	const optional<Jackpot> jackpot = Jackpots::Find(multiple);
	return jackpot ? JackpotCoins(*jackpot) : SlotsModel::Inst().GetBetPower() * atoll(multiple.c_str());
}

MachineModel::Win PiggybankModel::ReadWin(const Json &value) const
{
	Win line = LineModel::ReadWin(value);
	line.id = Int(value, "line_is");
	return line;
}
}
