/*
 * Turns the rules into tables of codes at construction. SpinReels cuts a board out of the strips,
 * and JudgeWins hands it to JudgeLines when the rules hold paylines, otherwise to JudgeWays.
 * Judging is const and draws nothing, while spinning and the random helpers share one generator,
 * so with the same seed the order of their calls decides what comes out.
 */
#include "ReelMachine.h"

using namespace std;

namespace Rivu {
// Members are set in the order of their declaration, so rules must stay first: Code and the Read
// methods take everything from it.
ReelMachine::ReelMachine(Json machineRules, unsigned seed)
	: rules(std::move(machineRules)), rows(rules.At("rows").As<int>()), wild(Code('W')),
	  scatter(rules.At("symbols").Has("S") ? Code('S') : 0), strips(ReadStrips()), rng(seed), payouts(ReadPayouts()), lines(ReadLines()),
	  lineName(rules.Has("lineName") ? rules.At("lineName").ToText() : "line_id")
{}

ReelMachine::Cells ReelMachine::SpinReels(GameKind game)
{
	Cells cells;
	for(const vector<int> &strip : strips.at(game == FREE ? "free" : "normal")) {
		const size_t from = rng() % strip.size();
		vector<int> &column = cells.emplace_back();
		// The strip is a ring: from index 29 of 30, three rows show indexes 29, 0 and 1.
		for(size_t i = 0; i < size_t(RowsOf(game)); ++i)
			column.push_back(strip[(from + i) % strip.size()]);
	}
	FillOpenCells(cells);
	return cells;
}

ReelMachine::Marks ReelMachine::RandomCells(int count)
{
	Marks marks(strips.at("normal").size(), vector<int>(size_t(rows)));
	while(count) {
		vector<int> &column = marks[rng() % marks.size()];
		// exchange returns the old mark, so a cell drawn twice does not lower the count. The loop
		// ends only at exactly 0, so count must lie between 0 and the number of cells.
		count -= !exchange(column[rng() % column.size()], 1);
	}
	return marks;
}

int ReelMachine::RandomSymbol() { return next(payouts.begin(), int(rng() % payouts.size()))->first; }

int ReelMachine::CountCode(const Cells &cells, int code)
{
	return accumulate(cells.begin(), cells.end(), 0,
		[code](int sum, const vector<int> &column) { return sum + int(ranges::count(column, code)); });
}

// Weights need no fixed sum: 1 and 3 give index 1 in three of four draws.
size_t ReelMachine::PickIndex(const vector<double> &weights) { return discrete_distribution<size_t>(weights.begin(), weights.end())(rng); }

map<Text, ReelMachine::Cells> ReelMachine::ReadStrips() const
{
	map<Text, Cells> read;
	for(const auto &[game, columns] : rules.At("strips").Members()) {
		for(const Json &letters : columns.Items()) {
			vector<int> &strip = read[game].emplace_back();
			for(char letter : letters.ToText())
				strip.push_back(Code(letter));
		}
	}
	return read;
}

map<int, vector<int64_t>> ReelMachine::ReadPayouts() const
{
	map<int, vector<int64_t>> read;
	for(const auto &[letter, multiples] : rules.At("pays").Members())
		read[Code(letter[0])] = multiples.As<vector<int64_t>>();
	return read;
}

// The rules write a line as a digit for each reel.
vector<ReelMachine::Line> ReelMachine::ReadLines() const
{
	vector<Line> read;
	if(!rules.Has("lines"))
		return read;
	for(const Json &digits : rules.At("lines").Items()) {
		Line &line = read.emplace_back();
		for(char row : digits.ToText())
			line.push_back(size_t(row - '0'));
	}
	return read;
}

ReelMachine::Wins ReelMachine::JudgeLines(const Round &round) const
{
	Wins wins;
	// Wilds by themselves pay as much as the best symbol. A line that begins with wilds pays whichever is more.
	const vector<int64_t> &bestMultiples = ranges::max_element(payouts, {}, [](const auto &payout) {
		return payout.second.back();
	})->second;
	// Index 0 holds the pay for three symbols, so a run of four reads multiples[1]. Each list
	// needs an entry for every length up to the number of reels.
	auto payFor = [](const vector<int64_t> &multiples, size_t count) { return count < MIN_RUN ? 0 : multiples[count - MIN_RUN]; };

	for(size_t i = 0; i < lines.size(); ++i) {
		LineRun run = FindRun(round, lines[i]);
		if(run.cells.size() < MIN_RUN)
			continue;

		int64_t pay = run.symbol == wild ? 0 : payFor(payouts.at(run.symbol), run.cells.size());
		// Take three wilds and two A: if five A pay 50 and three of the best symbol 100, the line
		// pays 100 and shows three cells. On a tie the longer run stays.
		if(int64_t payForWilds = payFor(bestMultiples, run.wilds); payForWilds > pay) {
			pay = payForWilds;
			run.cells.resize(run.wilds);
		}
		// Dividing last loses less: a pay of 5 at a bet of 30 on 20 lines gives 150 / 20 = 7.
		wins.coins += pay * round.bet / int64_t(lines.size());
		wins.lines.Append({{lineName, i + 1}, {"index_list", Json(run.cells)}});
	}
	return wins;
}

// Counts equal symbols from the left; a wild stands for any of them.
ReelMachine::LineRun ReelMachine::FindRun(const Round &round, const Line &line) const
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
		// Only wilds before the first other symbol count here; later ones just lengthen the run.
		if(run.symbol == wild)
			++run.wilds;
		// Cells are numbered from 1, row by row: with five reels, row 1 and column 2 give 1 * 5 +
		// 2 + 1 = 8.
		run.cells.push_back(int(row * round.cells.size() + column) + 1);
	}

	return run;
}

// Finds symbols on three or more reels from the left. Each way through their cells pays hundredths of the bet. The first reel has no wilds,
// so no way consists of wilds alone.
ReelMachine::Wins ReelMachine::JudgeWays(const Round &round) const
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
		// Reels with 2, 1 and 3 ways make 6; at a pay of 50 that is 50 * 6 / 100 = 3 bets.
		wins.coins += pay[reels - MIN_RUN] * allWays * round.bet / 100;
		wins.lines.Append({{"symbol_item", symbol}, {"symbol_index", std::move(cellsOfWays)}});
	}
	return wins;
}
}
