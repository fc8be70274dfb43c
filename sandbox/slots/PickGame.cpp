/*
 * Runs a game whose result is settled in Begin: the signs wait in `hidden` in the order of their
 * finding, whichever cells the player picks. The game is open until that list is empty.
 */
#include "PickGame.h"

using namespace std;

namespace Rivu {
void PickGame::Begin(int jackpot, bool isOnTour, bool beginsInFreeGame, mt19937 &rng)
{
	const int prize = FIRST_SIGN + jackpot;
	isFromFree = beginsInFreeGame;
	turned.assign(COLUMNS, vector<int>(ROWS));
	hidden = {prize, prize};
	for(int sign = FIRST_SIGN; sign < FIRST_SIGN + KINDS; ++sign) {
		// At most two of each other sign, so none but the prize can reach three.
		if(sign != prize)
			hidden.insert(hidden.end(), isOnTour ? 2 : rng() % 3, sign);
	}
	ranges::shuffle(hidden, rng);
	// The third sign ends the game.
	hidden.push_back(prize);
}

optional<int> PickGame::TurnCell(optional<Cell> chosen, mt19937 &rng)
{
	if(!IsOpen())
		return {};

	const auto [column, row] = chosen ? *chosen : NextClosedCell();
	const bool isOnBoard = column >= 0 && column < COLUMNS && row >= 0 && row < ROWS;
	if(!isOnBoard || turned[column][row])
		return {};

	const int sign = turned[column][row] = hidden.front();
	hidden.erase(hidden.begin());
	if(!IsOpen())
		TurnRest(rng);
	return sign;
}

PickGame::Cell PickGame::NextClosedCell() const
{
	Cell cell{0, 0};
	// A 0 marks a closed cell. At most 9 signs are hidden for 12 cells, so one is found while the
	// game is open.
	while(turned.at(cell.column).at(cell.row)) {
		if(++cell.column == COLUMNS)
			cell = {0, cell.row + 1};
	}
	return cell;
}

void PickGame::TurnRest(mt19937 &rng)
{
	vector<int> rest;
	for(int code = FIRST_SIGN; code < FIRST_SIGN + KINDS; ++code) {
		ptrdiff_t found = 0;
		for(const vector<int> &cells : turned)
			found += ranges::count(cells, code);
		// A kind found once gets two more; four kinds of three fill all 12 cells.
		rest.insert(rest.end(), size_t(SIGNS_OF_KIND - found), code);
	}

	ranges::shuffle(rest, rng);
	for(vector<int> &cells : turned) {
		for(int &code : cells) {
			if(!code) {
				code = rest.back();
				rest.pop_back();
			}
		}
	}
}
}
