/*
 * Answers a player's requests at one slot machine and moves the coins in the account. Spin,
 * TurnCell and Choose pass through RunRequest to DealSpin, DealCell and DealChoice. A spin draws a
 * board, takes the stake, judges and pays the wins, and then may open free games, a choice or the
 * fortune game. The state of those features decides what the next request does, and lastBet is
 * their stake while they last. Serialize stores that state, so that a feature can go on later or
 * be undone.
 */
#include "MachineLogic.h"

#include "sandbox/shared/Bets.h"
#include "sandbox/shared/Levels.h"

using namespace std;

namespace Rivu {
MachineLogic::MachineLogic(Json machineRules, Account &account, unsigned seed)
	: ReelMachine(std::move(machineRules), seed), account(account), gameId(rules.At("gameId").As<int>())
{
	ReadMember(rules, "fortuneGame", fortuneRules);
}

void MachineLogic::Serialize(Archive &archive)
{
	// SpinFeature and DrawFeatureSeed take their snapshots only after the tour is over, so the
	// tour need not be stored here.
	fortune.Serialize(archive);
	freeGames.Serialize(archive);
	choice.Serialize(archive);
	firstFeature.Serialize(archive);
	archive("lastBet", lastBet)("lastBoard", lastBoard)("uncountedWin", uncountedWin)("featureSeed", featureSeed);
}

void MachineLogic::BeginTour(Tour chosen)
{
	const Text name = chosen == Tour::OTHER && rules.Has("otherTour") ? "otherTour" : "tour";
	vector<Cells> boards;
	for(const Json &board : rules.At(name).Items()) {
		Cells &cells = boards.emplace_back(strips.at("normal").size());
		for(const Json &row : board.Items()) {
			// The rules write a board by rows, but Cells holds columns: the second character of
			// the first row lands in cells[1][0].
			for(size_t column = 0; column < cells.size(); ++column)
				cells[column].push_back(Code(row.ToText()[column]));
		}
	}
	tour = MachineTour(rules, name, std::move(boards));
}

void MachineLogic::SitDown()
{
	// Within a feature the old bet must stay, since its wins are multiplied by lastBet.
	if(!IsInFeature())
		lastBet = FirstBet(rules, account);
	EnsureBoard(freeGames.left ? FREE : NORMAL);
}

Json MachineLogic::StateAnswer() const
{
	Json info{
		{"action", "table_info"},
		{"code", 0},
		{"roomId", 1001},
		{"tableId", 1},
		{"seatId", 1},
		{"chip", account.Coins()},
		{"win_chip", FreeSpins() ? freeGames.win : 0},
		{"bet_groups", rules.At("bets")},
		{"user_bet", lastBet},
		{"roller_symbols", {{"normal", Json(strips.at("normal"))}, {"free", Json(strips.at("free"))}}},
		{"slot_item_list", Json(lastBoard)},
	};

	if(rules.Has("jackpots"))
		info.Set("jackpot_multiple", rules.At("jackpots"));
	if(HasOpenChoice())
		info.Set("show_fg_selector", 1);

	if(freeGames.left) {
		Json free = FreeInfo();
		// The player may have left before the free games were shown.
		free.Set("pop_wnd_flag", int(freeGames.left == freeGames.total));
		info.Set("free_game_info", free);
	}
	if(fortune.IsOpen())
		info.Set("fortune_game_info", fortune.Info(lastBet));
	return info;
}

Json MachineLogic::Spin(int64_t bet)
{
	return RunRequest([&] { return DealSpin(bet); });
}

Json MachineLogic::TurnCell(FortuneBoard::Cell cell)
{
	return RunRequest([&] { return DealCell(cell); });
}

Json MachineLogic::Choose(const Json &params)
{
	return RunRequest([&] { return DealChoice(params); });
}

// The coins are in the account since PayWin; setting the sum to 0 keeps them from being counted
// twice.
void MachineLogic::CountGain() { account.CountAsGain(CurrencyId::COINS, exchange(uncountedWin, 0)); }

int64_t MachineLogic::FirstBet(const Json &rules, const Account &account)
{
	constexpr int COINS_PER_BET = 1000;

	// The part of the machine's state that is needed here.
	struct SavedBet {
		int64_t lastBet = 0;
		SAVED(lastBet);
	};

	// A saved bet of 100 is dropped from 100,100 coins up, as 100,100 / 100 = 1001 exceeds
	// COINS_PER_BET.
	int64_t lastBet = account.Read(SavedValue<SavedBet>{SavedState(rules.At("gameId").As<int>()).name}).lastBet;
	// The last bet no longer holds for a player who has become much richer since.
	if(lastBet && account.Coins() / lastBet > COINS_PER_BET)
		lastBet = 0;
	vector<int64_t> bets = rules.At("bets").As<vector<int64_t>>();
	// Takes the highest bet within the limit: from 10, 50 and 100 with a limit of 70, `above`
	// points to 100 and the result is 50. If even the lowest bet is too high, it is returned all
	// the same. The bets must be in ascending order.
	auto above = ranges::upper_bound(bets, min(Bets::Affordable(account, lastBet), Levels::HighestBet(account)));
	return above == bets.begin() ? bets[0] : *prev(above);
}

Json MachineLogic::DealSpin(int64_t bet)
{
	// Spin alone can thus play a feature to its end, as DrawFeatureSeed does.
	if(fortune.IsOpen())
		return DealCell({});

	// Settled before ChargeSpin takes one off freeGames.left, so that the last free spin still
	// counts as free below.
	const GameKind game = freeGames.left ? FREE : NORMAL;
	Round round{.bet = game == FREE ? lastBet : bet, .game = game, .cells = DrawBoard(game), .wilds = {}};
	for(const vector<int> &column : round.cells)
		round.wilds.emplace_back(column.size());
	ChargeSpin(round);
	BeforeWins(round);

	Wins wins = JudgeWins(round);
	round.win = wins.coins;
	const int newFreeGames = FreeGamesFor(CountCode(round.cells, scatter), round.game);
	if(round.IsFree())
		freeGames.Add(newFreeGames);

	// Must be set before AfterWins, as PigLogic begins its pig game from lastBoard there. PayWin
	// comes later, so an override can still change round.win.
	lastBoard = round.cells;
	AfterWins(round);
	PayWin(round.win);
	freeGames.win += round.IsFree() ? round.win : 0;
	Json result = SpinAnswer(round.cells, round.win, round.IsFree() ? freeGames.win : round.win);
	result.Set("win_lines", std::move(wins.lines));

	const bool beginsFreeGames = newFreeGames && !round.IsFree();
	if(beginsFreeGames && rules.Has("choices"))
		choice.isOpen = true;
	else if(beginsFreeGames)
		BeginFree(newFreeGames);
	// After the last free spin none is left, yet its answer still carries the info.
	if(round.IsFree() || freeGames.left)
		result.Set("free_game_info", FreeInfo());
	if(!beginsFreeGames)
		BeginFeature(round);

	result.Merge(round.result);
	return result;
}

Json MachineLogic::DealChoice(const Json &params)
{
	const Json choices = rules.At("choices");
	if(!choices || !choice.isOpen)
		return {{"code", REFUSED}};

	// Hidden kinds are not offered: players get them only by surprise.
	vector<Text> offered;
	for(const auto &[name, games] : choices.Members()) {
		if(!games.Has("hidden"))
			offered.push_back(name);
	}

	// A player without a wish gets any of them.
	const Json chosen = params.Has("fg_type") ? params.At("fg_type") : params.At("choice_idx");
	const Text wish = chosen ? chosen.ToText() : offered[rng() % offered.size()];
	if(!ranges::count(offered, wish))
		return {{"code", REFUSED}};

	// ChosenRules goes by choice.kind, so the kind is first the wish itself. If the rules of that
	// wish list other kinds under "any", one of them replaces it, and the number of free games
	// then comes from the new kind. The wish is kept as it was.
	choice = {.isOpen = false, .wish = wish, .kind = wish};
	if(Json surprises = ChosenRules().At("any"))
		choice.kind = surprises.At(int(rng() % unsigned(surprises.Size()))).ToText();
	BeginFree(ChosenRules().At("free").As<int>());
	return {{"free_game_info", FreeInfo()}};
}

void MachineLogic::BeginFeature(Round &round)
{
	if(fortuneRules.weights.empty())
		return;
	const Json tourPrize = tour.RuleFor("FortuneGame");
	auto isLucky = [&] { return tour.IsOver() && CanWinFortuneGame(round) && RollChance(fortuneRules.chance); };
	if(!tourPrize && !isLucky())
		return;
	++totals.features;
	const Jackpot prize = tourPrize ? tourPrize.As<Jackpot>() : DrawJackpot(round);
	fortune.Begin({.prize = prize, .isOnTour = bool(tourPrize), .from = round.game}, rng);
	round.result.Set("fortune_game_info", fortune.Info(lastBet));
}

int MachineLogic::FreeGamesFor(int scatters, GameKind game) const
{
	// The rules map scatters to games: with {"3": 10}, three scatters bring 10 and two bring none.
	// In free games "moreFreeGames" replaces the 10, but three scatters are still needed.
	const Json count = rules.At("freeGames").IsObject() ? rules.At("freeGames").At(to_string(scatters)) : Json();
	if(!count)
		return 0;
	return (game == FREE && rules.Has("moreFreeGames") ? rules.At("moreFreeGames") : count).As<int>();
}

Json MachineLogic::FreeInfo() const { return {{"count", freeGames.left}, {"fg_count_total", freeGames.total}, {"user_bet", lastBet}}; }

int MachineLogic::RowsOf(GameKind game) const
{
	const Json chosen = game == FREE ? ChosenRules() : Json();
	return chosen && chosen.Has("rows") ? chosen.At("rows").As<int>() : rows;
}

void MachineLogic::BeginFree(int count)
{
	freeGames.Begin(count);
	++totals.features;
}

Json MachineLogic::PayFeature(const Cells &cells, int64_t win, GameKind from)
{
	PayWin(win);
	// `from` decides here, not freeGames.left, which is already 0 if the feature followed the last
	// free spin. The win is added first, so that the sum in the answer includes it.
	freeGames.win += from == FREE ? win : 0;
	Json result = SpinAnswer(cells, win, from == FREE ? freeGames.win : win);
	if(from == FREE)
		result.Set("free_game_info", FreeInfo());
	return result;
}

void MachineLogic::PayWin(int64_t win)
{
	totals.won += win;
	// Becomes a gain when the feature is over: until then the machine shows the sum.
	account.Set(CurrencyId::COINS, account.Coins() + win);
	uncountedWin += win;
}

int64_t MachineLogic::WinJackpot(Jackpot jackpot)
{
	++totals.jackpots.at(size_t(jackpot));
	return rules.At("jackpots").At(Jackpots::NameOf(jackpot)).As<int64_t>();
}

WheelWin MachineLogic::PayWheel(Jackpot jackpot)
{
	const WheelWin win{.jackpot = jackpot, .coins = WinJackpot(jackpot) * lastBet};
	++totals.features;
	PayWin(win.coins);
	return win;
}

Json MachineLogic::SpinAnswer(const Cells &cells, int64_t win, int64_t sum) const
{
	// The multiple is in whole bets: a win of 250 at a bet of 100 gives 2. lastBet must not be 0.
	return {
		{"action", "spin"},
		{"code", 0},
		{"item_list", Json(cells)},
		{"total_multiple", win / lastBet},
		{"total_win", win},
		{"win_chip", sum},
		{"win_lines", Json::Array()},
	};
}

const MachineLogic::Cells &MachineLogic::EnsureBoard(GameKind game)
{
	if(lastBoard.empty() || lastBoard[0].size() != size_t(RowsOf(game)))
		lastBoard = SpinReels(game);
	return lastBoard;
}

Json MachineLogic::DealCell(optional<FortuneBoard::Cell> chosen)
{
	const optional<Jackpot> found = fortune.TurnCell(chosen, rng);
	// A code other than 0 also keeps RunRequest from moving featureSeed on, so the next request
	// still gets the same chances.
	if(!found)
		return {{"code", NO_CELL_LEFT}};

	// The last one that can be turned is the third of the prize.
	const int64_t win = fortune.IsOpen() ? 0 : lastBet * WinJackpot(*found);
	Json result = PayFeature(EnsureBoard(fortune.From()), win, fortune.From());
	Json info = fortune.Info(lastBet);
	info.Set("item", FortuneBoard::CodeOf(*found));
	result.Set("fortune_game_info", info);
	return result;
}

MachineLogic::Cells MachineLogic::DrawBoard(GameKind game)
{
	Cells drawn = SpinReels(game);
	if(tour.IsOver())
		return drawn;

	Cells board = tour.DealBoard();
	// In free games with higher reels, the drawn rows fill the rest.
	for(size_t i = 0; i < drawn.size(); ++i) {
		// If the tour writes 3 rows and the reel has 5, the last two drawn rows are appended.
		if(vector<int> &column = board[i]; column.size() < drawn[i].size())
			column.insert(column.end(), drawn[i].begin() + ptrdiff_t(column.size()), drawn[i].end());
	}
	FillOpenCells(board);
	return board;
}

void MachineLogic::ChargeSpin(const Round &round)
{
	if(round.IsFree()) {
		++totals.freeSpins;
		--freeGames.left;
		return;
	}
	++totals.spins;
	account.Add(CurrencyId::COINS, -round.bet);
	totals.paid += round.bet;
	lastBet = round.bet;
	Bets::Remember(account, round.bet, LowestBet());
	// Cleared by a paid spin, not after the last free one: a feature that follows that one still
	// adds to the sum.
	freeGames.win = 0;
}
}
