/*
 * Deals a machine whose pigs stay where they land and are paid by the rectangles that they form.
 * An ordinary round leaves its board in `board`; from there either AfterWins begins the pigs'
 * game, or DealChoice does once the player has chosen. DealSpin then goes to SpinPigs until the
 * held spins run out, and the last one splits the pigs into blocks and draws a prize for each.
 */
#include "Dazurizur.h"

using namespace std;

namespace Rivu {
namespace {
	const Dealer::Registration<PigDealer> pigs("Dazurizur");
	// Symbols. Strips write a big wild from its foot up.
	constexpr int BIG_WILD = 1102;
	constexpr int BIG_WILD_TOP = 1103;
	constexpr int PIG = 1501;
	// How many of them begin free games.
	constexpr int SCATTERS = 3;
}

PigDealer::PigDealer(Json machineRules, Account &account, unsigned seed) : HoldingDealer(std::move(machineRules), account, seed)
{
	const Json written = rules.At("pigs");
	pigRules.pigsToBegin = written.At("pigsToBegin").As<int>();
	pigRules.pigChance = written.At("pigChance").As<double>();
	for(const auto &[banks, spins] : written.At("spins").Members())
		pigRules.spinsByBanks[stoi(banks)] = spins.As<int>();
	// Names and weights are filled side by side, since DrawPrize picks a weight's index and reads
	// the name at it.
	for(const auto &[size, weights] : written.At("prizes").Members()) {
		Prizes &prizes = pigRules.prizesBySize[stoi(size)];
		for(const auto &[name, weight] : weights.Members()) {
			prizes.names.push_back(name);
			prizes.weights.push_back(weight.As<double>());
		}
	}
}

// Takes the best full rectangle, clears its marks and searches again, so no cell is paid twice.
// The marks are a copy for that reason. All columns must be as high as the first.
vector<PigDealer::Block> PigDealer::Blocks(Cells marked)
{
	vector<Block> found;
	int columns = int(marked.size()), rows = columns ? int(marked[0].size()) : 0;

	auto isFull = [&](const Block &block) {
		for(int column = block.column; column < block.column + block.width; ++column) {
			for(int row = block.row; row < block.row + block.height; ++row) {
				if(!marked[size_t(column)][size_t(row)])
					return false;
			}
		}
		return true;
	};

	// Compares area, then height, then the column: of 3 by 2 and 2 by 3 cells, both six, the one
	// three high wins. If all are equal, max() keeps the first found, which is the upper one.
	auto isSmaller = [](const Block &a, const Block &b) {
		return tuple(a.width * a.height, a.height, -a.column) < tuple(b.width * b.height, b.height, -b.column);
	};

	auto take = [&](const Block &block) {
		found.push_back(block);
		for(int column = block.column; column < block.column + block.width; ++column) {
			for(int row = block.row; row < block.row + block.height; ++row)
				marked[size_t(column)][size_t(row)] = 0;
		}
	};

	auto fullBlocks = [&] {
		vector<Block> blocks;
		for(int column = 0; column < columns; ++column) {
			for(int row = 0; row < rows; ++row) {
				for(int width = 1; column + width <= columns; ++width) {
					// Blocks begin at two rows, so three marks side by side in one row end as
					// three single cells.
					for(int height = 2; row + height <= rows; ++height) {
						if(Block block{column, row, width, height}; isFull(block))
							blocks.push_back(block);
					}
				}
			}
		}
		return blocks;
	};

	// Each block taken clears at least two marks, so the search ends; max() is never asked about
	// an empty list.
	for(vector<Block> blocks; !(blocks = fullBlocks()).empty();)
		take(ranges::max(blocks, isSmaller));
	for(int column = 0; column < columns; ++column) {
		for(int row = 0; row < rows; ++row) {
			if(marked[size_t(column)][size_t(row)])
				take({column, row, 1, 1});
		}
	}
	return found;
}

// Replaces the rows that a big wild covers by the codes that clients know for its parts.
Json PigDealer::TableInfo() const
{
	Json info = HoldingDealer::TableInfo();
	for(const char *game : {"normal", "free"}) {
		Cells strips = info.At("roller_symbols").At(game).As<Cells>();
		for(vector<int> &strip : strips) {
			// A wild of three rows, 1102 1102 1102, becomes 1102, 0, 1103. The index moves past
			// the rows it has rewritten, so they are not taken for the foot of another wild.
			for(size_t i = 0; i + 2 < strip.size(); ++i) {
				if(strip[i] == BIG_WILD) {
					strip[++i] = 0;
					strip[++i] = BIG_WILD_TOP;
				}
			}
		}
		info.At("roller_symbols").Set(game, Json(strips));
	}
	return info;
}

// While pigs are held the bet of the request is ignored; the last bet pays.
Json PigDealer::DealSpin(int64_t bet) { return heldSpinsLeft ? SpinPigs() : Dealer::DealSpin(bet); }

Json PigDealer::DealChoice(const Json &params)
{
	// What the player may choose, by the numbers that clients send.
	enum Choice : unsigned { PIGS, FREE_GAMES, CHOICES };
	const unsigned wanted = params.Has("fg_type") ? params.At("fg_type").As<unsigned>() : rng() % CHOICES;
	if(wanted >= CHOICES || !freeGames.isChoiceOpen)
		return {{"code", REFUSED}};
	freeGames.isChoiceOpen = false;
	// Counted before BeginPigs turns the scatters into pigs. The limits keep the number between 3
	// and 5, so the rules need spins for each of these.
	int banks = clamp(CountCode(board, scatter), SCATTERS, 5);
	if(wanted == FREE_GAMES) {
		BeginFree(FreeGamesFor(banks, false));
		return {{"free_game_info", FreeInfo()}};
	}
	// BeginFree clears this sum for free games; the pigs' game has to do it here.
	freeGames.win = 0;
	BeginPigs(pigRules.spinsByBanks.at(banks), false);

	return {{"bonus_game_info", WholeHeldInfo()}};
}

void PigDealer::BeforeWins(Round &round)
{
	for(size_t column = 0; column < round.cells.size(); ++column) {
		// In free games one row of a big wild makes its whole reel wild. The cells keep their
		// codes and only the marks change, which the judging of wins reads next.
		const bool isWhole = round.isFree && ranges::count(round.cells[column], BIG_WILD);
		for(size_t row = 0; row < round.cells[column].size(); ++row)
			round.wilds[column][row] = isWhole || round.cells[column][row] == BIG_WILD;
	}
}

// Six pigs begin their game; with three banks the player may choose it.
void PigDealer::AfterWins(Round &round)
{
	// Kept for every round, as a later choice counts its scatters here.
	board = round.cells;
	// With enough scatters the pigs wait for the player's choice, however many there are.
	if(CountCode(board, scatter) >= SCATTERS || CountCode(board, PIG) < pigRules.pigsToBegin)
		return;
	BeginPigs(pigRules.spinsByBanks.at(SCATTERS), round.isFree);
	round.result.Set("bonus_game_info", HeldInfo());
}

void PigDealer::BeginPigs(int spins, bool isFromFree)
{
	// The banks that opened the game count as pigs from the start.
	for(vector<int> &column : board)
		ranges::replace(column, scatter, PIG);
	BeginHeld(spins, isFromFree);
	tourPrizes = TourValue("Prizes");
}

Json PigDealer::SpinPigs()
{
	newPositions.clear();
	vector<Position> landing;
	if(tourSpins)
		ReadValue(tourSpins.At(nextTourSpin++), landing);

	for(size_t column = 0; column < board.size(); ++column) {
		for(size_t row = 0; row < board[column].size(); ++row) {
			int &code = board[column][row];
			if(code == PIG)
				continue;
			const Position position{int(column), int(row)};
			// On a tour only the listed cells get a pig, and no chance is rolled.
			const bool lands = tourSpins ? ranges::count(landing, position) > 0 : RollChance(pigRules.pigChance);
			// A cell without a pig shows any symbol that has a payout, each equally likely.
			code = lands ? PIG : next(payouts.begin(), int(rng() % payouts.size()))->first;
			if(lands)
				newPositions.push_back(position);
		}
	}

	// New pigs bring no spins back: each spin takes one, and a full board ends the game at once.
	heldSpinsLeft = CountCode(board, PIG) == int(board.size()) * rows ? 0 : heldSpinsLeft - 1;
	int64_t wonBets = 0;
	// Prizes are drawn in the last spin only; until then nothing is won.
	const Json paid = heldSpinsLeft ? Json() : PayPigs(wonBets);
	Json result = EndHeldSpin(wonBets * lastBet);
	if(paid)
		result.Set("bonus_win_lines", paid);
	return result;
}

Json PigDealer::PayPigs(int64_t &wonBets)
{
	Cells marked = board;
	for(vector<int> &column : marked) {
		for(int &code : column)
			code = code == PIG;
	}

	Json wins = Json::Array();
	for(const Block &block : Blocks(marked)) {
		const int size = block.width * block.height;
		const Text prize = DrawPrize(size);
		const Text jackpot = Texts::Lower(prize);
		// A prize that is no jackpot must be a number: "10" adds ten bets.
		wonBets += rules.At("jackpots").Has(jackpot) ? WinJackpot(jackpot) : stoll(prize);

		Json cells = Json::Array();
		for(int row = block.row; row < block.row + block.height; ++row) {
			for(int column = block.column; column < block.column + block.width; ++column)
				cells.Append(Json::Array({column, row}));
		}
		wins.Append({{"bonus_index", std::move(cells)}, {"bonus_count", size}, {"bonus_multiple", prize}});
	}
	return wins;
}

// The multiple that such a block pays, or the name of a jackpot.
Text PigDealer::DrawPrize(int blockSize)
{
	// A tour may fix the prize for a block size; other sizes are drawn by weight.
	if(Json prize = tourPrizes ? tourPrizes.At(to_string(blockSize)) : Json())
		return prize.ToText();
	// Throws for a size that the rules do not list, so they need prizes for every size that a
	// block can have.
	const Prizes &prizes = pigRules.prizesBySize.at(blockSize);
	return prizes.names[PickIndex(prizes.weights)];
}
}
