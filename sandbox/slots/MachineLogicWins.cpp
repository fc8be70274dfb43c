// What a board pays, a part of MachineLogic.
#include "MachineLogic.h"

using namespace std;

namespace Rivu {
MachineLogic::Wins MachineLogic::JudgeLines(const Round &round) const
{
	Wins wins;
	// Wilds by themselves pay as much as the best symbol. A line that begins with wilds pays whichever is more.
	const vector<int64_t> &bestMultiples = ranges::max_element(payouts, {}, [](const auto &payout) {
		return payout.second.back();
	})->second;
	auto payFor = [](const vector<int64_t> &multiples, size_t count) { return count < MIN_RUN ? 0 : multiples[count - MIN_RUN]; };

	for(size_t i = 0; i < lines.size(); ++i) {
		LineRun run = FindRun(round, lines[i]);
		if(run.cells.size() < MIN_RUN)
			continue;

		int64_t pay = run.symbol == wild ? 0 : payFor(payouts.at(run.symbol), run.cells.size());
		if(int64_t payForWilds = payFor(bestMultiples, run.wilds); payForWilds > pay) {
			pay = payForWilds;
			run.cells.resize(run.wilds);
		}
		wins.coins += pay * round.bet / int64_t(lines.size());
		wins.lines.Append({{Text(lineName), i + 1}, {"index_list", Json(run.cells)}});
	}
	return wins;
}

// Counts equal symbols from the left; a wild stands for any of them.
MachineLogic::LineRun MachineLogic::FindRun(const Round &round, const Line &line) const
{
	LineRun run{.symbol = wild};
	for(size_t column = 0; column < round.cells.size(); ++column) {
		const size_t row = line[column];
		int code = round.cells[column][row];
		if(round.wilds[column][row] && code != scatter)
			code = wild;

		if(code != wild) {
			const bool fits = run.symbol == wild || run.symbol == code;
			if(!fits || !payouts.contains(code))
				break;
			run.symbol = code;
		}
		if(run.symbol == wild)
			++run.wilds;
		run.cells.push_back(int(row * round.cells.size() + column) + 1);
	}

	return run;
}

// Finds symbols on three or more reels from the left. Each way through their cells pays hundredths of the bet. The first reel has no wilds,
// so no way consists of wilds alone.
MachineLogic::Wins MachineLogic::JudgeWays(const Round &round) const
{
	Wins wins;
	for(const auto &[symbol, pay] : payouts) {
		int64_t allWays = 1;
		size_t reels = 0;
		Json cellsOfWays = Json::Array();

		for(; reels < round.cells.size(); ++reels) {
			int waysHere = 0;
			for(size_t row = 0; row < round.cells[reels].size(); ++row) {
				if(const int ways = WaysOf(round.cells[reels][row], symbol, round.wilds[reels][row])) {
					waysHere += ways;
					cellsOfWays.Append(Json::Array({reels, row}));
				}
			}
			if(!waysHere)
				break;
			allWays *= waysHere;
		}

		if(reels < MIN_RUN)
			continue;
		wins.coins += pay[reels - MIN_RUN] * allWays * round.bet / 100;
		wins.lines.Append({{"symbol_item", symbol}, {"symbol_index", std::move(cellsOfWays)}});
	}
	return wins;
}
}
