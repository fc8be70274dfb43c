#include "PickGame.h"

using namespace std;

namespace Rivu {
void PickGame::Begin(int jackpot, bool isOnTour, bool fromFree, mt19937 &rng)
{
	const int prize = FIRST_SIGN + jackpot;
	isFromFree = fromFree;
	turned.assign(COLUMNS, vector<int>(ROWS));
	hidden = {prize, prize};
	for(int sign = FIRST_SIGN; sign < FIRST_SIGN + KINDS; ++sign) {
		if(sign != prize)
			hidden.insert(hidden.end(), isOnTour ? 2 : rng() % 3, sign);
	}
	ranges::shuffle(hidden, rng);
	// The third sign ends the game.
	hidden.push_back(prize);
}

optional<int> PickGame::TurnCell(int column, int row, mt19937 &rng)
{
	if(!IsOpen())
		return {};

	for(int cell = 0; column < 0; ++cell) {
		if(!turned.at(size_t(cell % COLUMNS)).at(size_t(cell / COLUMNS))) {
			column = cell % COLUMNS;
			row = cell / COLUMNS;
		}
	}
	if(column >= COLUMNS || row < 0 || row >= ROWS || turned[size_t(column)][size_t(row)])
		return {};

	const int sign = turned[size_t(column)][size_t(row)] = hidden.front();
	hidden.erase(hidden.begin());
	if(!IsOpen())
		TurnRest(rng);
	return sign;
}

void PickGame::TurnRest(mt19937 &rng)
{
	vector<int> rest;
	for(int code = FIRST_SIGN; code < FIRST_SIGN + KINDS; ++code) {
		ptrdiff_t found = 0;
		for(const vector<int> &cells : turned)
			found += ranges::count(cells, code);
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
