#include "MachineModel.h"

using namespace std;

namespace NS_SLOTS {
void MachineModel::ReadReply(const Json &result)
{
	if(AnswerOf(result) == Answer::SPIN)
		hasSeenJackpot = false;
	jackpotMultiples.Read(result);
	ParseTableCall(result);
}

void MachineModel::SetupResultData() { ParseWinLines(SlotsModel::Inst().lastResult().winLines); }

void MachineModel::GenerateNewSpinData()
{
	const SlotsState &state = SlotsModel::Inst().state();
	// A reel without a strip for this game uses that of the other game, or else the symbols that it shows.
	array sources{&state.roller_normal, &state.roller_free, &Board()};
	if(SlotsModel::Inst().GetGameType() == FREE_GAME)
		swap(sources[0], sources[1]);

	strips.resize(max({state.roller_normal.size(), state.roller_free.size(), Board().size()}));
	for(size_t i = 0; i < strips.size(); ++i) {
		for(const Cells *source : sources) {
			if(i < source->size() && !(*source)[i].empty()) {
				strips[i].GenerateNewSpinData((*source)[i]);
				break;
			}
		}
	}
}

// Reels turn downwards, so a tall symbol enters with its lowest part first.
MachineModel::CellView MachineModel::NextSymbol(int column)
{
	SlotsColumnData &strip = strips.at(column);
	const int code = strip.GetNextViewSymbolID();
	if(!code || code != TallCode())
		return {code};
	return {code, strip.CountRepeats(RowCount() - 1)};
}

MachineModel::CellView MachineModel::ResultSymbol(int column, int row) const
{
	static const vector<int> emptyReel;
	const vector<int> &cells = size_t(column) < Board().size() ? Board()[column] : emptyReel;
	const int count = int(cells.size());
	if(row >= 0 && row < count && cells[row] != TallCode())
		return {cells[row]};

	// A tall symbol may extend above or below the visible rows.
	auto isOther = [&](int code) { return code != TallCode(); };
	const int above = int(ranges::find_if(cells, isOther) - cells.begin());
	const int below = int(find_if(cells.rbegin(), cells.rend(), isOther) - cells.rbegin());
	if(above && row < above && row >= above - RowCount())
		return {TallCode(), RowCount() - above + row};
	if(below && row >= count - below && row < count - below + RowCount())
		return {TallCode(), row - (count - below)};
	return {CellView::UNKNOWN};
}

MachineModel::CellView MachineModel::StoppingSymbol(int column, int row)
{
	CellView view = ResultSymbol(column, row);
	if(view.code != CellView::UNKNOWN)
		return view;
	view = NextSymbol(column);
	for(int tries = 0; view.IsTall() && tries < MAX_TRIES; ++tries)
		view = NextSymbol(column);
	return view;
}

vector<float> MachineModel::GetDelayStopTimeList() const
{
	vector<float> delays;
	float delay = 0;
	bool hasNearWin = false;
	for(int column = 0; column < ReelCount(); ++column) {
		delays.push_back(delay);
		// No reel follows the last one, so it causes no wait.
		const bool waits = column > 0 && column + 1 < ReelCount() && IsNearWin(column);
		hasNearWin |= waits;
		delay += waits ? stopIntervals.nearWinSeconds : stopIntervals.usualSeconds;
	}
	return hasNearWin ? delays : vector<float>();
}

bool MachineModel::CanHelpWin(int code, int column) const
{
	return code != ScatterCode() || CountScatters(column) + ReelCount() - 1 - column >= NEEDED_SCATTERS;
}

// Not during automatic spins: the next one comes before a single win could be shown.
bool MachineModel::IsPlaySingleLineEffect() const
{
	const SlotsModel &model = SlotsModel::Inst();
	return model.GetGameType() == NORMAL_GAME && !model.IsAutoSpin() && wins.size() > 1;
}

MachineModel::Answer MachineModel::AnswerOf(const Json &result)
{
	const Text action = String(result, "action");
	if(action == "table_info")
		return Answer::STATE;
	if(action == "spin")
		return Answer::SPIN;
	return action == "bet_chg" ? Answer::BET_CHANGE : Answer::OTHER;
}

void MachineModel::ParseWonJackpot(const Json &paid)
{
	const optional<Jackpot> jackpot = Jackpots::Find(String(paid, "jackpot_type"));
	const int64_t coins = Long(paid, "jackpot_wins");
	wonJackpot = jackpot && coins > 0 && !hasSeenJackpot ? optional(WonJackpot{*jackpot, coins}) : nullopt;
}

// Cells outside the reels are dropped.
void MachineModel::ParseWinLines(const Json &lines)
{
	vector<Win> found;
	for(const Json &value : lines.Items()) {
		Win win = ReadWin(value);
		erase_if(win.cells, [](ReelCell cell) { return !HasCell(cell); });
		if(!win.cells.empty())
			found.push_back(std::move(win));
	}
	wins = std::move(found);
}
}
