/*
 * Adds a game of pigs to a slot machine: pigs stay where they land while the other cells are drawn
 * again, and at the end each block of pigs wins a prize. The game begins from enough pigs in
 * AfterWins, or from three banks if the player picks it in DealChoice; both go through BeginPigs.
 * From then on DealSpin leads to SpinPigs until no spins are left, when JudgePigs splits the board
 * into blocks and adds up their prizes.
 */
#include "PigLogic.h"

#include "Machines.h"

using namespace std;

namespace Rivu {
namespace {
	const Machines::Registration<PigLogic> piggyVault("Dazurizur");
	// Symbols. Strips write a big wild from its foot up.
	constexpr int BIG_WILD = 1102;
	constexpr int BIG_WILD_TOP = 1103;
	constexpr int PIG = 1501;
	// How many scatters begin free games.
	constexpr int SCATTERS = 3;

	template <class F> void ForEachCell(MachineLogic::Cells &cells, const PigLogic::Block &block, F visit)
	{
		for(int column = block.column; column < block.column + block.width; ++column) {
			for(int row = block.row; row < block.row + block.height; ++row)
				visit(cells[column][row]);
		}
	}

	// All blocks of marked cells that are at least two cells high. They may overlap.
	vector<PigLogic::Block> FullBlocks(MachineLogic::Marks &marked)
	{
		vector<PigLogic::Block> blocks;
		const int columns = int(marked.size());
		const int rows = columns ? int(marked[0].size()) : 0;

		for(int column = 0; column < columns; ++column) {
			for(int row = 0; row < rows; ++row) {
				for(int width = 1; column + width <= columns; ++width) {
					// Starts at two rows, as Blocks takes the cells that remain one by one.
					for(int height = 2; row + height <= rows; ++height) {
						const PigLogic::Block block{column, row, width, height};
						bool isFull = true;
						ForEachCell(marked, block, [&](int mark) { isFull &= mark != 0; });
						if(isFull)
							blocks.push_back(block);
					}
				}
			}
		}
		return blocks;
	}
}

PigLogic::PigLogic(Json machineRules, Account &account, unsigned seed) : HoldGameLogic(std::move(machineRules), account, seed)
{
	const Json written = rules.At("pigs");
	pigRules.pigsToBegin = written.At("pigsToBegin").As<int>();
	pigRules.pigChance = written.At("pigChance").As<double>();
	for(const auto &[banks, spins] : written.At("spins").Members())
		pigRules.spinsByBanks[stoi(banks)] = spins.As<int>();

	// A block size that Blocks can return needs prizes here, unless the tour names them: DrawPrize
	// looks it up with at(), which throws if there is none.
	for(const auto &[size, weights] : written.At("prizes").Members()) {
		for(const auto &[name, weight] : weights.Members())
			pigRules.prizesBySize[stoi(size)].push_back({name, weight.As<double>()});
	}
}

// Takes the largest full block, clears its marks and searches again, so the blocks found never
// overlap. The marks are a copy for that reason. Cells that fit in no block of two rows or more
// become blocks of one.
vector<PigLogic::Block> PigLogic::Blocks(Marks marked)
{
	vector<Block> found;
	auto moveToFound = [&](const Block &block) {
		found.push_back(block);
		ForEachCell(marked, block, [](int &mark) { mark = 0; });
	};
	auto isSmaller = [](const Block &a, const Block &b) {
		// The larger area wins, then the greater height, then the column further left: of two
		// blocks with 6 cells, one 2 wide and 3 high goes before one 3 wide and 2 high.
		return tuple(a.width * a.height, a.height, -a.column) < tuple(b.width * b.height, b.height, -b.column);
	};

	for(vector<Block> blocks; !(blocks = FullBlocks(marked)).empty();)
		moveToFound(ranges::max(blocks, isSmaller));
	for(size_t column = 0; column < marked.size(); ++column) {
		for(size_t row = 0; row < marked[column].size(); ++row) {
			if(marked[column][row])
				moveToFound({int(column), int(row), 1, 1});
		}
	}
	return found;
}

// Replaces the rows that a big wild covers by the codes that clients know for its parts.
Json PigLogic::StateAnswer() const
{
	Json info = HoldGameLogic::StateAnswer();
	for(const char *game : {"normal", "free"}) {
		// A copy, so the codes change only in the answer and not on the strips of the machine.
		Cells strips = info.At("roller_symbols").At(game).As<Cells>();
		for(vector<int> &strip : strips) {
			for(size_t i = 0; i + 2 < strip.size(); ++i) {
				// Turns 1102, 1102, 1102 into 1102, 0, 1103. Moving `i` along keeps the upper
				// parts from being taken for the foot of another wild.
				if(strip[i] == BIG_WILD) {
					strip[++i] = 0;
					strip[++i] = BIG_WILD_TOP;
				}
			}
		}
		info["roller_symbols"].Set(game, strips);
	}

	return info;
}

Json PigLogic::DealSpin(int64_t bet) { return hold.spinsLeft ? SpinPigs() : MachineLogic::DealSpin(bet); }

Json PigLogic::DealChoice(const Json &params)
{
	// The player's choices, by the numbers that clients send.
	enum Choice : unsigned { PIGS, FREE_GAMES, CHOICES };
	const unsigned chosen = params.Has("fg_type") ? params.At("fg_type").As<unsigned>() : rng() % CHOICES;
	if(chosen >= CHOICES || !choice.isOpen)
		return {{"code", REFUSED}};

	choice.isOpen = false;
	// Keeps the number between 3 and 5 for the lookup in spinsByBanks: six banks count as five.
	const int banks = clamp(CountCode(lastBoard, scatter), SCATTERS, 5);
	if(chosen == FREE_GAMES) {
		BeginFree(FreeGamesFor(banks, NORMAL));
		return {{"free_game_info", FreeInfo()}};
	}

	freeGames.win = 0;
	BeginPigs(pigRules.spinsByBanks.at(banks), NORMAL);

	return {{"bonus_game_info", FullHoldGameInfo()}};
}

void PigLogic::BeforeWins(Round &round)
{
	for(size_t column = 0; column < round.cells.size(); ++column) {
		// In free games one big wild cell makes its whole reel wild; otherwise only the cells it
		// covers are. JudgeWins reads these marks afterwards.
		const bool isWhole = round.IsFree() && ranges::count(round.cells[column], BIG_WILD);
		for(size_t row = 0; row < round.cells[column].size(); ++row)
			round.wilds[column][row] = isWhole || round.cells[column][row] == BIG_WILD;
	}
}

// Enough pigs begin their game, unless there are three banks: then the player may choose it.
void PigLogic::AfterWins(Round &round)
{
	if(CountCode(round.cells, scatter) >= SCATTERS || CountCode(round.cells, PIG) < pigRules.pigsToBegin)
		return;
	// A game begun by pigs gets as many spins as one from three banks.
	BeginPigs(pigRules.spinsByBanks.at(SCATTERS), round.game);
	round.result.Set("bonus_game_info", HoldGameInfo());
}

void PigLogic::BeginPigs(int spins, GameKind from)
{
	hold.board = lastBoard;
	// The banks turn into pigs, so they stay on the board and count in its blocks. lastBoard keeps
	// them as they were.
	for(vector<int> &column : hold.board)
		ranges::replace(column, scatter, PIG);
	BeginHoldGame(spins, from);
	// Read now, while the board dealt last is the one that began the game. Without a rule this is
	// empty, and DrawPrize goes by the weights.
	tourPrizes = tour.RuleFor("Prizes");
}

Json PigLogic::SpinPigs()
{
	hold.newPositions.clear();
	vector<Position> landing;
	if(hold.tourSpins)
		ReadValue(hold.tourSpins.Next(), landing);

	for(size_t column = 0; column < hold.board.size(); ++column) {
		for(size_t row = 0; row < hold.board[column].size(); ++row) {
			int &code = hold.board[column][row];
			if(code == PIG)
				continue;

			const Position position{int(column), int(row)};
			// On a tour the rules list where pigs land in this spin; otherwise each open cell has
			// its own chance.
			const bool lands = hold.tourSpins ? ranges::count(landing, position) > 0 : RollChance(pigRules.pigChance);
			code = lands ? PIG : RandomSymbol();
			if(lands)
				hold.newPositions.push_back(position);
		}
	}

	// A full board ends the game at once: with 5 reels of 3 rows, that is 15 pigs. New pigs do not
	// bring back spins.
	hold.spinsLeft = CountCode(hold.board, PIG) == int(hold.board.size()) * rows ? 0 : hold.spinsLeft - 1;
	if(hold.spinsLeft)
		return EndHoldSpin(0);
	// Called only once, at the end, because it draws the prizes and counts the jackpots.
	const PigWins wins = JudgePigs();
	Json result = EndHoldSpin(wins.bets * lastBet);
	result.Set("bonus_win_lines", wins.lines);
	return result;
}

PigLogic::PigWins PigLogic::JudgePigs()
{
	Marks marked = hold.board;
	for(vector<int> &column : marked) {
		for(int &code : column)
			code = code == PIG;
	}

	PigWins wins;
	for(const Block &block : Blocks(marked)) {
		const int size = block.width * block.height;
		const Text prize = DrawPrize(size);
		const optional<Jackpot> jackpot = Jackpots::Find(prize);
		// A prize is the name of a jackpot or a number, both in bets: blocks with "10" and "25"
		// make 35 bets, or 7000 coins at a bet of 200.
		wins.bets += jackpot ? WinJackpot(*jackpot) : stoll(prize);

		Json cells = Json::Array();
		for(int row = block.row; row < block.row + block.height; ++row) {
			for(int column = block.column; column < block.column + block.width; ++column)
				cells.Append(Json::Array({column, row}));
		}
		wins.lines.Append({{"bonus_index", std::move(cells)}, {"bonus_count", size}, {"bonus_multiple", prize}});
	}
	return wins;
}

Text PigLogic::DrawPrize(int blockSize)
{
	if(Json prize = tourPrizes ? tourPrizes.At(to_string(blockSize)) : Json())
		return prize.ToText();
	const vector<Prize> &prizes = pigRules.prizesBySize.at(blockSize);
	// The weights keep the order of the prizes, so the index picked fits both lists.
	vector<double> weights;
	for(const Prize &prize : prizes)
		weights.push_back(prize.weight);
	return prizes[PickIndex(weights)].name;
}
}
