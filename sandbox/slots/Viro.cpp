// The bowl's machine. Its scatters carry numbers, in parts of the bet; the free games and the game that holds scatters collect them.
#include "HoldingDealer.h"
#include "MachineRules.h"

using namespace std;

namespace Rivu {
namespace {
	struct FortuneBowl : HoldingDealer {
		FortuneBowl(Json machineRules, Account &account, unsigned seed) : HoldingDealer(std::move(machineRules), account, seed)
		{
			READ(rules, numberWeights, catchWeights);
			scatterNumbers = rules.At("numbers").As<vector<int>>();
		}

		enum { ADDED_SPIN = 1099, RED = 1501, GREEN, GOLDEN };
		static constexpr int PARTS_OF_BET = MachineRules::BET_PURSE_NUMBER;
		static constexpr int SPINS = 3;

		// A green scatter in the free games is worth the sum of the scatters that have brought them.
		Cells NumbersFor(const Cells &cells)
		{
			auto numberFor = [&](int code) {
				if(code == RED)
					return scatterNumbers[PickIndex(numberWeights)];
				return code == GREEN ? triggerSum : 0;
			};

			Cells drawn;
			for(const vector<int> &column : cells) {
				vector<int> &numbersOfColumn = drawn.emplace_back();
				for(int code : column)
					numbersOfColumn.push_back(numberFor(code));
			}
			return drawn;
		}

		// The sum of all numbers, or of those on scatters with that code.
		int Sum(optional<int> code = {}) const
		{
			int sum = 0;
			for(size_t column = 0; column < numbers.size(); ++column) {
				for(size_t row = 0; row < numbers[column].size(); ++row)
					sum += !code || board[column][row] == *code ? numbers[column][row] : 0;
			}
			return sum;
		}

		void BeforeWins(Round &round) override
		{
			board = round.cells;
			numbers = NumbersFor(board);
		}

		// Free games pay the sum of their scatters at the end.
		void AfterWins(Round &round) override
		{
			round.result.Set("scatter_multiple_hash", Json(numbers));
			if(!round.isFree)
				return;
			freeGamesSum += Sum();
			if(!freeGames.left)
				PayWin(lastBet * freeGamesSum / PARTS_OF_BET);
		}

		// Higher bets open higher jackpots, but the bowl bursts less often.
		static int HighestJackpot(const Round &round)
		{
			return int(ranges::upper_bound(MachineRules::BOWL_JACKPOT_BETS, round.bet) - MachineRules::BOWL_JACKPOT_BETS);
		}

		bool MayPick(const Round &round) override
		{
			const double chance = pickRules.shares.at(size_t(HighestJackpot(round)));
			return !round.isFree && CountCode(round.cells, wild) && RollChance(chance);
		}

		int DrawJackpot(const Round &round) override { return min(Dealer::DrawJackpot(round), HighestJackpot(round)); }

		Json FreeInfo() const override
		{
			Json info = Dealer::FreeInfo();
			info.Set("fg_basic_score", triggerSum);
			info.Set("fg_total_score", freeGamesSum);
			return info;
		}

		Json RespinInfo() const override
		{
			Json info = HoldingDealer::RespinInfo();
			info.Set("total_count", respinsTotal);
			return info;
		}

		void SitDown() override
		{
			HoldingDealer::SitDown();
			if(numbers.empty())
				numbers = NumbersFor(lastBoard);
		}

		Json TableInfo() const override
		{
			Json info = HoldingDealer::TableInfo();
			Json types = Json::Object();
			for(const Json &bet : rules.At("bets").Items())
				types.Set(bet.ToText(), rules.At("numbers"));
			info.Set("scatter_type_hash", types);
			info.Set("scatter_multiple_hash", Json(numbers));
			return info;
		}

		Json DealChoice(const Json &params) override
		{
			// The player's choices, by the numbers that clients send.
			enum Choice { HELD_SCATTERS = 1, FREE_GAMES };
			const int choice = params.Has("fg_type") ? params.At("fg_type").As<int>() : HELD_SCATTERS + int(rng() % 2);

			if(!freeGames.isChoiceOpen || choice != HELD_SCATTERS) {
				Json result = Dealer::DealChoice({{"fg_type", choice}});
				if(!result.Has("code")) {
					triggerSum = Sum();
					freeGamesSum = 0;
					result.Set("free_game_info", FreeInfo());
				}
				return result;
			}

			freeGames.isChoiceOpen = false;
			BeginRespins(SPINS, false);
			return {{"bonus_game_info", FullRespinInfo()}};
		}

		Json DealSpin(int64_t bet) override { return respinsLeft ? SpinPurses() : Dealer::DealSpin(bet); }

		void Land(size_t column, size_t row, int code)
		{
			board[column][row] = code;
			if(code == ADDED_SPIN) {
				++respinsLeft;
				++respinsTotal;
			}
			else if(code >= RED)
				newPositions.push_back({int(column), int(row)});
		}

		// Fills the cells that hold no scatter.
		void SpinOpenCells()
		{
			constexpr int CATCHABLE[]{0, GREEN, GOLDEN, ADDED_SPIN}, FIRST_SYMBOL = 1001, SYMBOLS = 8;
			for(size_t column = 0; column < board.size(); ++column) {
				for(size_t row = 0; row < board[column].size(); ++row) {
					if(board[column][row] < RED) {
						const int caught = tourSpins ? 0 : CATCHABLE[PickIndex(catchWeights)];
						Land(column, row, caught ? caught : FIRST_SYMBOL + int(rng() % SYMBOLS));
					}
				}
			}

			if(tourSpins) {
				for(const Json &cell : tourSpins.At(nextTourSpin++).Items())
					Land(cell.At(0).As<size_t>(), cell.At(1).As<size_t>(), Code(cell.At(2).ToText()[0]));
			}
		}

		Json SpinPurses()
		{
			newPositions.clear();
			--respinsLeft;
			SpinOpenCells();

			// The green ones come first, so that the golden ones add them, too.
			for(int code : {GREEN, GOLDEN}) {
				for(const Position &position : newPositions) {
					if(size_t column = size_t(position.column), row = size_t(position.row); board[column][row] == code)
						numbers[column][row] = code == GREEN ? Sum(RED) : Sum();
				}
			}

			auto hasOpenCell = [](const vector<int> &column) { return ranges::any_of(column, [](int code) { return code < RED; }); };
			if(ranges::none_of(board, hasOpenCell))
				respinsLeft = 0;

			Json result = EndRespin(respinsLeft ? 0 : lastBet * Sum() / PARTS_OF_BET);
			result.Set("total_multiple", Sum());
			result.Set("scatter_multiple_hash", Json(numbers));
			return result;
		}

		void Serialize(Archive &archive) override
		{
			HoldingDealer::Serialize(archive);
			archive("numbers", numbers)("basic", triggerSum)("total", freeGamesSum);
		}

		// The numbers that scatters may carry.
		vector<int> scatterNumbers;
		// How often each of `scatterNumbers` comes.
		vector<double> numberWeights;
		// How often each of CATCHABLE lands in an open cell.
		vector<double> catchWeights;
		// The number in each cell of the board.
		Cells numbers;
		// The sum of the scatters that have brought the free games.
		int triggerSum = 0;
		// The sum of the scatters in the free games so far.
		int freeGamesSum = 0;
	};

	const Dealer::Registration<FortuneBowl> bowl("Viro");
}
}
