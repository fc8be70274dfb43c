#include "HoldingDealer.h"

using namespace std;

namespace Rivu {
Json HoldingDealer::TableInfo() const
{
	Json info = Dealer::TableInfo();
	if(heldSpinsLeft)
		info.Set("bonus_game_info", WholeHeldInfo());
	return info;
}

void HoldingDealer::Serialize(Archive &archive)
{
	Dealer::Serialize(archive);
	archive("board", board)("fresh", newPositions)("heldLeft", heldSpinsLeft)("heldTotal", heldSpinsTotal)("isHeldFromFree",
		isHeldFromFree);
}

void HoldingDealer::BeginHeld(int spins, bool isFromFree)
{
	++totals.features;
	newPositions.clear();
	heldSpinsLeft = heldSpinsTotal = spins;
	isHeldFromFree = isFromFree;
	tourSpins = TourValue("Held");
	nextTourSpin = 0;
}

Json HoldingDealer::HeldInfo() const
{
	return {
		{"count", heldSpinsLeft},
		{"fg_count_total", isHeldFromFree ? freeGames.total : heldSpinsTotal},
		{"prev_game_type", int(isHeldFromFree)},
		{"user_bet", lastBet},
		{"diff_symbol_list", Json(newPositions)},
	};
}

Json HoldingDealer::WholeHeldInfo() const
{
	Json info = HeldInfo();
	info.Set("init_symbols", Json(board));
	return info;
}

Json HoldingDealer::EndHeldSpin(int64_t win)
{
	dealtPicture = board;
	Json result = PayFeature(board, win, isHeldFromFree);
	result.Set("bonus_game_info", HeldInfo());
	return result;
}

CoinDealer::CoinDealer(Json machineRules, Account &account, unsigned seed) : HoldingDealer(std::move(machineRules), account, seed)
{
	ReadMember(rules, "held", held);
	for(const auto &[code, multiple] : rules.At("held").At("worths").Members()) {
		coins.push_back(stoi(code));
		coinMultiples[coins.back()] = multiple.As<int64_t>();
	}
}

void CoinDealer::FillOpenCells(Cells &cells)
{
	const int blank = Code('C');
	for(vector<int> &column : cells) {
		for(int &code : column) {
			if(code == blank)
				code = DrawCoin();
		}
	}
}

void CoinDealer::BeginFeature(Round &round)
{
	int coinCount = 0;
	for(const vector<int> &column : round.cells)
		coinCount += int(ranges::count_if(column, [&](int code) { return IsCoin(code); }));
	if(coinCount < held.coinsToBegin)
		return;
	board = round.cells;
	BeginHeld(held.spins, round.isFree);
	round.result.Set("bonus_game_info", WholeHeldInfo());
}

Json CoinDealer::DealSpin(int64_t bet)
{
	if(!heldSpinsLeft)
		return Dealer::DealSpin(bet);

	const Cells passing = SpinReels();
	newPositions.clear();
	auto land = [&](size_t column, size_t row, int code) {
		board[column][row] = code;
		newPositions.push_back({int(column), int(row)});
	};

	for(size_t column = 0; column < board.size(); ++column) {
		for(size_t row = 0; row < board[column].size(); ++row) {
			if(IsCoin(board[column][row]) || !CountsAsCell(column, row))
				continue;
			if(!tourSpins && RollChance(held.coinChance))
				land(column, row, DrawCoin());
			else {
				board[column][row] = IsCoin(passing[column][row])
					? next(payouts.begin(), int(rng() % payouts.size()))->first
					: passing[column][row];
			}
		}
	}

	if(tourSpins) {
		for(const Json &coin : tourSpins.At(nextTourSpin++).Items())
			land(coin.At(0).As<size_t>(), coin.At(1).As<size_t>(), Code(coin.At(2).ToText()[0]));
	}

	const bool isFull = ranges::all_of(board,
		[&](const vector<int> &column) { return ranges::all_of(column, [&](int code) { return IsCoin(code); }); });
	// New coins bring all spins again.
	heldSpinsLeft = newPositions.empty() ? heldSpinsLeft - 1 : held.spins;
	if(isFull)
		heldSpinsLeft = 0;
	if(heldSpinsLeft)
		return EndHeldSpin(0);

	const int64_t multiple = PayCoins();
	return EndHeldSpin(lastBet * (isFull ? multiple + WinJackpot("grand") : multiple));
}

int64_t CoinDealer::PayCoins()
{
	int64_t multiple = 0;
	for(size_t column = 0; column < board.size(); ++column) {
		for(size_t row = 0; row < board[column].size(); ++row) {
			if(int code = board[column][row]; IsCoin(code) && CountsAsCell(column, row))
				multiple += code < FIRST_JACKPOT ? coinMultiples.at(code) : WinJackpot(JACKPOTS[code - FIRST_JACKPOT]);
		}
	}
	return multiple;
}
}
