/*
 * Runs the hold game of a coin machine. Enough coins on an ordinary board begin it; DealSpin then
 * spins the cells without a coin until no spins are left or the board is full, and pays all coins
 * at once. The board, the spins left and the new positions live in `hold`, which these steps
 * share.
 */
#include "CoinLogic.h"

using namespace std;

namespace Rivu {
CoinLogic::CoinLogic(Json machineRules, Account &account, unsigned seed) : HoldGameLogic(std::move(machineRules), account, seed)
{
	ReadMember(rules, "holdGame", holdRules);
	for(const auto &[code, multiple] : rules.At("holdGame").At("worths").Members())
		coins.push_back({.code = stoi(code), .multiple = multiple.As<int64_t>()});
	// DrawCoin uses the index of a weight as the index of a coin, so the weights in the rules must
	// follow this order: the worths, then the jackpots.
	for(Jackpot jackpot : Jackpots::ALL)
		coins.push_back({.code = FIRST_JACKPOT + int(jackpot), .jackpot = jackpot});
}

void CoinLogic::FillOpenCells(Cells &cells)
{
	const int blank = Code('C');
	for(vector<int> &column : cells) {
		for(int &code : column) {
			if(code == blank)
				code = DrawCoin();
		}
	}
}

void CoinLogic::BeginFeature(Round &round)
{
	int coinCount = 0;
	for(const vector<int> &column : round.cells)
		coinCount += int(ranges::count_if(column, [&](int code) { return IsCoin(code); }));
	// Too few coins leave the round as it is.
	if(coinCount < holdRules.coinsToBegin)
		return;
	hold.board = round.cells;
	BeginHoldGame(holdRules.spins, round.game);
	round.result.Set("bonus_game_info", FullHoldGameInfo());
}

Json CoinLogic::DealSpin(int64_t bet)
{
	if(!hold.spinsLeft)
		return MachineLogic::DealSpin(bet);

	hold.newPositions.clear();
	SpinOpenCells();
	if(hold.tourSpins)
		LandTourCoins();

	// With three spins by the rules, the count goes 3, 2, and back to 3 after a new coin. A full
	// board ends the game even if its last coin has just landed.
	const bool isFull = IsBoardFull();
	// New coins bring all spins again.
	hold.spinsLeft = hold.newPositions.empty() ? hold.spinsLeft - 1 : holdRules.spins;
	if(isFull)
		hold.spinsLeft = 0;
	if(hold.spinsLeft)
		return EndHoldSpin(0);

	const int64_t multiple = PayCoins();
	// The bet that began the game counts, not the one in the request. A full board adds the grand
	// jackpot to the coins.
	return EndHoldSpin(lastBet * (isFull ? multiple + WinJackpot(Jackpot::GRAND) : multiple));
}

void CoinLogic::SpinOpenCells()
{
	const Cells passing = SpinReels(hold.from);
	for(size_t column = 0; column < hold.board.size(); ++column) {
		for(size_t row = 0; row < hold.board[column].size(); ++row) {
			if(IsCoin(hold.board[column][row]) || !CountsAsCell(column, row))
				continue;

			const int symbol = passing[column][row];
			// A coin that merely passes on the reel is replaced, or it would be paid without
			// having landed. Tour coins are set after this, over the symbols.
			if(!hold.tourSpins && RollChance(holdRules.coinChance))
				LandCoin(column, row, DrawCoin());
			else
				hold.board[column][row] = IsCoin(symbol) ? RandomSymbol() : symbol;
		}
	}
}

void CoinLogic::LandTourCoins()
{
	// Each entry is a column, a row and the letter of the coin.
	for(const Json &coin : hold.tourSpins.Next().Items())
		LandCoin(coin.At(0).As<size_t>(), coin.At(1).As<size_t>(), Code(coin.At(2).ToText()[0]));
}

void CoinLogic::LandCoin(size_t column, size_t row, int code)
{
	hold.board[column][row] = code;
	hold.newPositions.push_back({int(column), int(row)});
}

bool CoinLogic::IsBoardFull() const
{
	auto isCoin = [&](int code) { return IsCoin(code); };
	// Looks at covered cells too, so they need a coin's code as well.
	return ranges::all_of(hold.board, [&](const vector<int> &column) { return ranges::all_of(column, isCoin); });
}

int64_t CoinLogic::PayCoins()
{
	int64_t multiple = 0;
	for(size_t column = 0; column < hold.board.size(); ++column) {
		for(size_t row = 0; row < hold.board[column].size(); ++row) {
			auto coin = ranges::find(coins, hold.board[column][row], &Coin::code);
			// A coin over several cells is paid once, at the cell that counts.
			if(coin != coins.end() && CountsAsCell(column, row))
				multiple += coin->jackpot ? WinJackpot(*coin->jackpot) : coin->multiple;
		}
	}
	return multiple;
}
}
