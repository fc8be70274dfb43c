/*
 * Settles the pick game as it opens: Begin queues the codes in the order in which they will
 * appear, TurnCell lays the next one on the chosen cell, and TurnRest fills the board after the
 * last. The choice of cells decides only where codes lie, not which jackpot is found three times.
 */
#include "FortuneBoard.h"

using namespace std;

namespace Rivu {
void FortuneBoard::Begin(const Opening &opening, mt19937 &rng)
{
	const int prize = CodeOf(opening.prize);
	from = opening.from;
	turned.assign(COLUMNS, vector<int>(ROWS));
	hidden = {prize, prize};
	for(Jackpot jackpot : Jackpots::ALL) {
		// At most two of each other jackpot, so that none completes three before the prize.
		if(jackpot != opening.prize)
			hidden.insert(hidden.end(), opening.isOnTour ? 2 : rng() % 3, CodeOf(jackpot));
	}
	ranges::shuffle(hidden, rng);
	// The third one ends the game.
	hidden.push_back(prize);
}

optional<Jackpot> FortuneBoard::TurnCell(optional<Cell> chosen, mt19937 &rng)
{
	if(!IsOpen())
		return {};

	const auto [column, row] = chosen ? *chosen : NextClosedCell();
	const bool isOnBoard = column >= 0 && column < COLUMNS && row >= 0 && row < ROWS;
	// 0 marks a closed cell. An impossible choice uses up no code.
	if(!isOnBoard || turned[column][row])
		return {};

	const int code = turned[column][row] = hidden.front();
	hidden.erase(hidden.begin());
	if(!IsOpen())
		TurnRest(rng);
	return Jackpot(code - FortuneGameRules::MINI_CODE);
}

FortuneBoard::Cell FortuneBoard::NextClosedCell() const
{
	Cell cell{0, 0};
	while(turned.at(cell.column).at(cell.row)) {
		if(++cell.column == COLUMNS)
			cell = {0, cell.row + 1};
	}
	return cell;
}

void FortuneBoard::TurnRest(mt19937 &rng)
{
	vector<int> rest;
	for(Jackpot jackpot : Jackpots::ALL) {
		ptrdiff_t found = 0;
		for(const vector<int> &codes : turned)
			found += ranges::count(codes, CodeOf(jackpot));
		// With two found, CELLS_OF_JACKPOT - 2 are added; finding more than CELLS_OF_JACKPOT would
		// wrap to a huge count.
		rest.insert(rest.end(), size_t(CELLS_OF_JACKPOT - found), CodeOf(jackpot));
	}
	ranges::shuffle(rest, rng);

	for(vector<int> &codes : turned) {
		for(int &code : codes) {
			if(!code) {
				code = rest.back();
				rest.pop_back();
			}
		}
	}
}
}
