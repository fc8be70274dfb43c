// Fortune Bowl: purses carry numbers, in parts of the bet; the free games and the hold game collect them. The messages call them scatters.
#include "HoldGameLogic.h"
#include "Machines.h"
#include "client/core/MachineRules.h"

using namespace std;

namespace Rivu {
namespace {
	struct FortuneBowlLogic : HoldGameLogic {
		FortuneBowlLogic(Json machineRules, Account &account, unsigned seed) : HoldGameLogic(std::move(machineRules), account, seed)
		{
			READ(rules, numberWeights, catchWeights);
			purseNumbers = rules.At("numbers").As<vector<int>>();
		}

		enum { ADDED_SPIN = 1099, RED = 1501, GREEN, GOLDEN };
		static constexpr int PARTS_OF_BET = FortuneBowlRules::BET_PURSE_NUMBER;
		static constexpr int SPINS = 3;

		// A green purse in the free games is worth the sum of the red ones that have brought them.
		Cells NumbersFor(const Cells &cells)
		{
			auto numberFor = [&](int code) {
				if(code == RED)
					return purseNumbers[PickIndex(numberWeights)];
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

		// The sum of all numbers, or of those on the purses of the hold game with that code.
		int Sum(optional<int> code = {}) const
		{
			int sum = 0;
			for(size_t column = 0; column < numbers.size(); ++column) {
				for(size_t row = 0; row < numbers[column].size(); ++row)
					sum += !code || hold.board[column][row] == *code ? numbers[column][row] : 0;
			}
			return sum;
		}

		void BeforeWins(Round &round) override { numbers = NumbersFor(round.cells); }

		// Free games pay the sum of their purses at the end.
		void AfterWins(Round &round) override
		{
			round.result.Set("scatter_multiple_hash", Json(numbers));
			if(!round.IsFree())
				return;
			freeGamesSum += Sum();
			if(!freeGames.left)
				PayWin(lastBet * freeGamesSum / PARTS_OF_BET);
		}

		// Higher bets open higher jackpots, but the bowl bursts less often.
		static Jackpot HighestJackpot(const Round &round)
		{
			return Jackpot(ranges::upper_bound(FortuneBowlRules::JACKPOT_BETS, round.bet) - FortuneBowlRules::JACKPOT_BETS);
		}

		bool CanWinFortuneGame(const Round &round) override
		{
			const double chance = fortuneRules.shares.at(size_t(HighestJackpot(round)));
			return !round.IsFree() && CountCode(round.cells, wild) && RollChance(chance);
		}

		Jackpot DrawJackpot(const Round &round) override { return min(MachineLogic::DrawJackpot(round), HighestJackpot(round)); }

		Json FreeInfo() const override
		{
			Json info = MachineLogic::FreeInfo();
			info.Set("fg_basic_score", triggerSum);
			info.Set("fg_total_score", freeGamesSum);
			return info;
		}

		Json HoldGameInfo() const override
		{
			Json info = HoldGameLogic::HoldGameInfo();
			info.Set("total_count", hold.spinsTotal);
			return info;
		}

		void SitDown() override
		{
			HoldGameLogic::SitDown();
			if(numbers.empty())
				numbers = NumbersFor(lastBoard);
		}

		Json StateAnswer() const override
		{
			Json info = HoldGameLogic::StateAnswer();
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
			enum Choice { HOLD_GAME = 1, FREE_GAMES };
			const int chosen = params.Has("fg_type") ? params.At("fg_type").As<int>() : HOLD_GAME + int(rng() % 2);

			if(!choice.isOpen || chosen != HOLD_GAME) {
				Json result = MachineLogic::DealChoice({{"fg_type", chosen}});
				if(!result.Has("code")) {
					triggerSum = Sum();
					freeGamesSum = 0;
					result.Set("free_game_info", FreeInfo());
				}
				return result;
			}

			choice.isOpen = false;
			hold.board = EnsureBoard(NORMAL);
			BeginHoldGame(SPINS, NORMAL);
			return {{"bonus_game_info", FullHoldGameInfo()}};
		}

		Json DealSpin(int64_t bet) override { return hold.spinsLeft ? SpinPurses() : MachineLogic::DealSpin(bet); }

		void Land(size_t column, size_t row, int code)
		{
			hold.board[column][row] = code;
			if(code == ADDED_SPIN) {
				++hold.spinsLeft;
				++hold.spinsTotal;
			}
			else if(code >= RED)
				hold.newPositions.push_back({int(column), int(row)});
		}

		// Fills the cells that hold no purse.
		void SpinOpenCells()
		{
			constexpr int CATCHABLE[]{0, GREEN, GOLDEN, ADDED_SPIN}, FIRST_SYMBOL = 1001, SYMBOLS = 8;
			for(size_t column = 0; column < hold.board.size(); ++column) {
				for(size_t row = 0; row < hold.board[column].size(); ++row) {
					if(hold.board[column][row] < RED) {
						const int caught = hold.tourSpins ? 0 : CATCHABLE[PickIndex(catchWeights)];
						Land(column, row, caught ? caught : FIRST_SYMBOL + int(rng() % SYMBOLS));
					}
				}
			}

			if(hold.tourSpins) {
				for(const Json &cell : hold.tourSpins.Next().Items())
					Land(cell.At(0).As<size_t>(), cell.At(1).As<size_t>(), Code(cell.At(2).ToText()[0]));
			}
		}

		Json SpinPurses()
		{
			hold.newPositions.clear();
			--hold.spinsLeft;
			SpinOpenCells();

			// The green ones come first, so that the golden ones add them, too.
			for(int code : {GREEN, GOLDEN}) {
				for(const Position &position : hold.newPositions) {
					if(size_t column = size_t(position.column), row = size_t(position.row); hold.board[column][row] == code)
						numbers[column][row] = code == GREEN ? Sum(RED) : Sum();
				}
			}

			auto hasOpenCell = [](const vector<int> &column) { return ranges::any_of(column, [](int code) { return code < RED; }); };
			if(ranges::none_of(hold.board, hasOpenCell))
				hold.spinsLeft = 0;

			Json result = EndHoldSpin(hold.spinsLeft ? 0 : lastBet * Sum() / PARTS_OF_BET);
			result.Set("total_multiple", Sum());
			result.Set("scatter_multiple_hash", Json(numbers));
			return result;
		}

		void Serialize(Archive &archive) override
		{
			HoldGameLogic::Serialize(archive);
			archive("numbers", numbers)("triggerSum", triggerSum)("freeGamesSum", freeGamesSum);
		}

		// The numbers that purses may carry.
		vector<int> purseNumbers;
		// How often each of `purseNumbers` comes.
		vector<double> numberWeights;
		// How often each of CATCHABLE lands in an open cell.
		vector<double> catchWeights;
		// The number in each cell of the board.
		Cells numbers;
		// The sum of the purses that have brought the free games.
		int triggerSum = 0;
		// The sum of the purses in the free games so far.
		int freeGamesSum = 0;
	};

	const Machines::Registration<FortuneBowlLogic> fortuneBowl("Viro");
}
}
