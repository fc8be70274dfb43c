// The bowl's machine. Its scatters carry numbers, in parts of the bet; the free games and the game that holds scatters collect them.
#include "Dealer.h"
#include "MachineRules.h"

using namespace std;

namespace Rivu {
struct FortuneBowl : Dealer {
	using Dealer::Dealer;

	enum { ADDED_SPIN = 1099, RED = 1501, GREEN, GOLDEN };
	static constexpr int PARTS = MachineRules::PURSE_OF_A_BET, SPINS = 3;

	// A green one in the free games is worth all those that have brought them.
	Cells NumbersFor(const Cells &cells)
	{
		Cells drawn;
		for(const vector<int> &column : cells)
			for(int code : (drawn.emplace_back(), column))
				drawn.back().push_back(code == RED ? odds.At("numbers").At(int(Pick(odds.At("numberWeights")))).As<int>() : code == GREEN ? basic : 0);
		return drawn;
	}

	int Sum(int code = 0) const
	{
		int sum = 0;
		for(size_t column = 0; column < numbers.size(); ++column)
			for(size_t row = 0; row < numbers[column].size(); ++row)
				sum += !code || board[column][row] == code ? numbers[column][row] : 0;
		return sum;
	}

	void Deal(Round &round) override
	{
		board = round.cells;
		numbers = NumbersFor(board);
	}

	// What the scatters have collected comes on top of what the free games have won.
	void Settle(Round &round) override
	{
		round.result.Set("scatter_multiple_hash", Json(numbers));
		if(!round.isFree)
			return;
		total += Sum();
		if(!freeLeft)
			Pay(lastBet * total / PARTS);
	}

	// Higher bets open higher jackpots, but the bowl bursts less often.
	static int Highest(const Round &round) { return int(ranges::upper_bound(MachineRules::BOWL_OPENS, round.bet) - MachineRules::BOWL_OPENS); }
	bool MayPick(const Round &round) override { return !round.isFree && Count(round.cells, wild) && Chance(odds.At("picks").At("shares").At(Highest(round)).As<double>()); }
	int DrawJackpot(const Round &round) override { return min(Dealer::DrawJackpot(round), Highest(round)); }

	Json FreeInfo() const override
	{
		Json info = Dealer::FreeInfo();
		info.Set("fg_basic_score", basic);
		info.Set("fg_total_score", total);
		return info;
	}

	Json HeldInfo() const override
	{
		return {{"count", heldLeft}, {"total_count", heldTotal}, {"fg_count_total", heldTotal}, {"prev_game_type", 0}, {"user_bet", lastBet}, {"diff_symbol_list", Json(fresh)}};
	}

	Json TableInfo() override
	{
		Json info = Dealer::TableInfo(), types = Json::Object();
		for(const Json &bet : odds.At("bets").Items())
			types.Set(bet.ToText(), odds.At("numbers"));
		info.Set("scatter_type_hash", types);
		info.Set("scatter_multiple_hash", Json(!numbers.empty() ? numbers : NumbersFor(info.At("slot_item_list").As<Cells>())));
		return info;
	}

	// The first one holds the scatters, the other one brings free games.
	Json DealChoice(const Json &params) override
	{
		int wanted = params.Has("fg_type") ? params.At("fg_type").As<int>() : 1 + int(dice() % 2);
		if(!choiceIsOpen || wanted != 1) {
			Json result = Dealer::DealChoice({{"fg_type", wanted}});
			if(!result.Has("code")) {
				basic = Sum();
				total = 0;
				result.Set("free_game_info", FreeInfo());
			}
			return result;
		}
		choiceIsOpen = false;
		++played.features;
		heldLeft = heldTotal = SPINS;
		fresh.clear();
		script = OnTour("Held");
		scripted = 0;
		Json info = HeldInfo();
		info.Set("init_symbols", Json(board));
		return {{"bonus_game_info", info}};
	}

	Json DealSpin(int64_t bet) override { return heldLeft ? SpinPurses() : Dealer::DealSpin(bet); }

	Json SpinPurses()
	{
		fresh.clear();
		--heldLeft;
		auto land = [&](size_t column, size_t row, int code) {
			board[column][row] = code;
			if(code == ADDED_SPIN) {
				++heldLeft;
				++heldTotal;
			}
			else if(code >= RED)
				fresh.push_back({int(column), int(row)});
		};
		constexpr int CATCHES[]{0, GREEN, GOLDEN, ADDED_SPIN}, FIRST = 1001, KINDS = 8;
		for(size_t column = 0; column < board.size(); ++column)
			for(size_t row = 0; row < board[column].size(); ++row)
				if(board[column][row] < RED) {
					int caught = script ? 0 : CATCHES[Pick(odds.At("catches"))];
					land(column, row, caught ? caught : FIRST + int(dice() % KINDS));
				}
		if(script)
			for(const Json &cell : script.At(scripted++).Items())
				land(cell.At(0).As<size_t>(), cell.At(1).As<size_t>(), Code(cell.At(2).ToText()[0]));
		// The green ones first, so that the golden ones collect from them, too.
		for(int code : {GREEN, GOLDEN})
			for(const vector<int> &cell : fresh)
				if(size_t column = size_t(cell[0]), row = size_t(cell[1]); board[column][row] == code)
					numbers[column][row] = code == GREEN ? Sum(RED) : Sum();
		if(ranges::none_of(board, [](const vector<int> &column) { return ranges::any_of(column, [](int code) { return code < RED; }); }))
			heldLeft = 0;
		dealt = board;
		int64_t win = heldLeft ? 0 : lastBet * Sum() / PARTS;
		Pay(win);
		Json result = Whole(board, win, win);
		result.Set("total_multiple", Sum());
		result.Set("scatter_multiple_hash", Json(numbers));
		result.Set("bonus_game_info", HeldInfo());
		return result;
	}

	void Remember(Memory &memory) override
	{
		Dealer::Remember(memory);
		memory("numbers", numbers)("basic", basic)("total", total)("heldTotal", heldTotal);
	}

	// Of each cell of the board.
	Cells numbers;
	int basic = 0, total = 0, heldTotal = 0;
	Json script;
	int scripted = 0;
};

namespace { const Dealer::Known<FortuneBowl> bowl("Viro"); }
}
