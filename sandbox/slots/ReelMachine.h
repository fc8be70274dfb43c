#pragma once

#include "GameKind.h"
#include "engine/core/Json.h"
#include "engine/core/Shared.h"

#include <random>

namespace Rivu {
// The reels of a slot machine: its symbols and strips, and what a board pays, on lines or on ways.
class ReelMachine : public Shared {
public:
	// Codes by column, from the top row down.
	using Cells = std::vector<std::vector<int>>;
	// 1 for each marked cell, 0 for all others: so messages write them.
	using Marks = Cells;
	using enum GameKind;

protected:
	struct Round {
		int64_t bet;
		GameKind game;
		Cells cells;
		// Marked cells count as wild, whatever their code.
		Marks wilds;
		int64_t win = 0;
		// Members that the machine adds to the answer.
		Json result = Json::Object();

		bool IsFree() const { return game == FREE; }
	};

	// What the lines or ways of a board pay.
	struct Wins {
		int64_t coins = 0;
		// One for each that wins, for the answer.
		Json lines = Json::Array();
	};

	ReelMachine(Json machineRules, unsigned seed);

	// The code for a letter of the rules.
	int Code(char letter) const { return int(rules.At("symbols").At(std::string_view(&letter, 1)).As<int64_t>()); }
	virtual int RowsOf(GameKind) const { return rows; }
	// Each reel stops at a random place of its strip.
	Cells SpinReels(GameKind game);
	// Fills in codes that strips and tours leave open.
	virtual void FillOpenCells(Cells &) {}
	Marks RandomCells(int count);
	// Any of the symbols that pay.
	int RandomSymbol();
	static int CountCode(const Cells &cells, int code);

	Wins JudgeWins(const Round &round) const { return lines.empty() ? JudgeWays(round) : JudgeLines(round); }
	// How often a cell counts in ways; 0 when it does not stand for that symbol.
	virtual int WaysOf(int code, int symbol, bool isWild) const { return code == symbol || code == wild || (isWild && code != scatter); }

	bool RollChance(double chance) { return std::uniform_real_distribution<>()(rng) < chance; }
	// A random index: each comes as often as its weight says.
	size_t PickIndex(const std::vector<double> &weights);

	// The machine's file. The constants after it are read from there.
	const Json rules;
	const int rows, wild;
	// 0 for a machine without scatters.
	const int scatter;
	// By the name of the game: "normal" or "free".
	const std::map<Text, Cells> strips;
	std::mt19937 rng;

private:
	// The row in which a payline crosses each reel.
	using Line = std::vector<size_t>;

	// Equal symbols at the beginning of a line.
	struct LineRun {
		int symbol;
		// How many wilds the line begins with.
		size_t wilds = 0;
		std::vector<int> cells{};
	};

	// The least number of equal symbols that win.
	static constexpr size_t MIN_RUN = 3;

	std::map<Text, Cells> ReadStrips() const;
	std::map<int, std::vector<int64_t>> ReadPayouts() const;
	std::vector<Line> ReadLines() const;
	Wins JudgeLines(const Round &round) const;
	LineRun FindRun(const Round &round, const Line &line) const;
	Wins JudgeWays(const Round &round) const;

	// What each symbol pays, from MIN_RUN of them on.
	const std::map<int, std::vector<int64_t>> payouts;
	// None for a machine that pays on ways.
	const std::vector<Line> lines;
	// The member in which clients read a line's number.
	const Text lineName;
};
}
