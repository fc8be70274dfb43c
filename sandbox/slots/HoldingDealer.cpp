/*
 * Runs respins in which coins stay on the board, and pays them after the last one. CoinDealer
 * draws coins for the blank cells and begins the respins in BeginFeature once enough coins lie
 * there; from then on DealSpin plays respins in place of normal spins until `respinsLeft` is 0.
 * HoldingDealer keeps the counters, the saved state and the answers around them.
 */
#include "HoldingDealer.h"

using namespace std;

namespace Rivu {
Json HoldingDealer::TableInfo() const
{
	Json info = Dealer::TableInfo();
	if(respinsLeft)
		info.Set("bonus_game_info", FullRespinInfo());
	return info;
}

void HoldingDealer::Serialize(Archive &archive)
{
	Dealer::Serialize(archive);
	archive("board", board);
	// Saved state is found again by these names, which differ from those of the members, so a
	// renamed member must keep its old name here.
	archive("fresh", newPositions);
	archive("heldLeft", respinsLeft);
	archive("heldTotal", respinsTotal);
	archive("isHeldFromFree", areRespinsFromFree);
}

void HoldingDealer::BeginRespins(int spins, bool isFromFree)
{
	++totals.features;
	newPositions.clear();
	respinsLeft = respinsTotal = spins;
	areRespinsFromFree = isFromFree;
	// The tour's list is fetched anew and played from its first entry each time respins begin.
	tourSpins = TourValue("Held");
	nextTourSpin = 0;
}

Json HoldingDealer::RespinInfo() const
{
	return {
		{"count", respinsLeft},
		{"fg_count_total", areRespinsFromFree ? freeGames.total : respinsTotal},
		{"prev_game_type", int(areRespinsFromFree)},
		{"user_bet", lastBet},
		{"diff_symbol_list", Json(newPositions)},
	};
}

Json HoldingDealer::FullRespinInfo() const
{
	Json info = RespinInfo();
	info.Set("init_symbols", Json(board));
	return info;
}

Json HoldingDealer::EndRespin(int64_t win)
{
	lastBoard = board;
	Json result = PayFeature(board, win, areRespinsFromFree);
	result.Set("bonus_game_info", RespinInfo());
	return result;
}

CoinDealer::CoinDealer(Json machineRules, Account &account, unsigned seed) : HoldingDealer(std::move(machineRules), account, seed)
{
	ReadMember(rules, "held", respinRules);
	// The order of "worths" matters: DrawCoin uses the index it picks from the weights as an index
	// into `coins`.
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
	if(coinCount < respinRules.coinsToBegin)
		return;
	board = round.cells;
	BeginRespins(respinRules.spins, round.isFree);
	round.result.Set("bonus_game_info", FullRespinInfo());
}

Json CoinDealer::DealSpin(int64_t bet)
{
	if(!respinsLeft)
		return Dealer::DealSpin(bet);

	// Must be emptied before anything lands: whether it is still empty afterwards decides if the
	// respins are renewed.
	newPositions.clear();
	SpinOpenCells();
	if(tourSpins)
		LandTourCoins();

	const bool isFull = IsBoardFull();
	// New coins bring all respins again.
	respinsLeft = newPositions.empty() ? respinsLeft - 1 : respinRules.spins;
	// The coin that fills the board has just renewed the respins, so they are ended here, after
	// that step.
	if(isFull)
		respinsLeft = 0;
	if(respinsLeft)
		return EndRespin(0);

	// PayCoins also wins the jackpots, so it runs just once, at the end. Coins worth 2, 5 and 10
	// at a bet of 100 pay 1700; a full board adds the multiple of "grand" before the bet is
	// applied.
	const int64_t multiple = PayCoins();
	return EndRespin(lastBet * (isFull ? multiple + WinJackpot("grand") : multiple));
}

void CoinDealer::SpinOpenCells()
{
	const Cells passing = SpinReels();
	for(size_t column = 0; column < board.size(); ++column) {
		for(size_t row = 0; row < board[column].size(); ++row) {
			if(IsCoin(board[column][row]) || !CountsAsCell(column, row))
				continue;

			// A coin on the passing strip does not count as landed: a random symbol from `payouts`
			// is shown in its place.
			const int symbol = passing[column][row];
			if(!tourSpins && RollChance(respinRules.coinChance))
				LandCoin(column, row, DrawCoin());
			else
				board[column][row] = IsCoin(symbol) ? next(payouts.begin(), int(rng() % payouts.size()))->first : symbol;
		}
	}
}

void CoinDealer::LandTourCoins()
{
	// Each entry lists the coins of one respin as column, row and symbol, and the index moves on
	// for the next respin.
	for(const Json &coin : tourSpins.At(nextTourSpin++).Items())
		LandCoin(coin.At(0).As<size_t>(), coin.At(1).As<size_t>(), Code(coin.At(2).ToText()[0]));
}

void CoinDealer::LandCoin(size_t column, size_t row, int code)
{
	board[column][row] = code;
	newPositions.push_back({int(column), int(row)});
}

bool CoinDealer::IsBoardFull() const
{
	auto isCoin = [&](int code) { return IsCoin(code); };
	return ranges::all_of(board, [&](const vector<int> &column) { return ranges::all_of(column, isCoin); });
}

int64_t CoinDealer::PayCoins()
{
	int64_t multiple = 0;
	for(size_t column = 0; column < board.size(); ++column) {
		for(size_t row = 0; row < board[column].size(); ++row) {
			// Codes from FIRST_JACKPOT on stand for jackpots: 1511 is JACKPOTS[0], 1513 is
			// JACKPOTS[2]. They need an entry in "worths" as well, because IsCoin looks there, but
			// its value is not paid.
			if(int code = board[column][row]; IsCoin(code) && CountsAsCell(column, row))
				multiple += code < FIRST_JACKPOT ? coinMultiples.at(code) : WinJackpot(JACKPOTS[code - FIRST_JACKPOT]);
		}
	}
	return multiple;
}
}
