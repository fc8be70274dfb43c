/*
 * Plays a slot machine by the rules in its JSON file. Requests to spin, turn a cell or choose run
 * through RunRequest, which decides whether their chances come from the running generator or from
 * the seed of a feature. A spin draws a board, charges the bet, judges lines or ways, pays, and
 * may open free games, a choice or the fortune game; special machines step in through the
 * overridable steps between. SitDown comes before StateAnswer, since it sets the bet and the board
 * that are shown.
 */
#include "Dealer.h"

#include "Bets.h"
#include "Files.h"
#include "Levels.h"

using namespace std;

namespace Rivu {
const Text Dealer::MACHINES_FOLDER = Paths::Root() + "sandbox/slots/machines/";

vector<Text> Dealer::MachineNames()
{
	vector<Text> names;
	for(const auto &file : filesystem::directory_iterator(MACHINES_FOLDER))
		names.push_back(file.path().stem());
	// The file system gives the files in no certain order.
	ranges::sort(names);
	return names;
}

Json Dealer::ReadRules(const Text &machine) { return Json::Parse(Files::ReadBytes(MACHINES_FOLDER + machine + ".json")); }

Obj<Dealer> Dealer::Create(const Text &machine, Account &account, unsigned seed)
{
	Json rules = ReadRules(machine);
	auto known = Factories().find(machine);
	// A machine that registered no class of its own is dealt by the plain rules.
	if(known == Factories().end())
		return New<Dealer>(std::move(rules), account, seed);
	return known->second(std::move(rules), account, seed);
}

Dealer::Dealer(Json machineRules, Account &account, unsigned seed) : rules(std::move(machineRules)), account(account), rng(seed)
{
	READ(rules, gameId, rows, lines, lineName);
	ReadMember(rules, "fortuneGame", fortuneRules);
	wild = Code('W');
	// 0 stands for a machine without scatters.
	scatter = rules.At("symbols").Has("S") ? Code('S') : 0;

	for(const auto &[letter, multiples] : rules.At("pays").Members())
		ReadValue(multiples, payouts[Code(letter[0])]);
	// Strips are written as letters, one for each cell, and kept as codes.
	for(const auto &[game, columns] : rules.At("strips").Members()) {
		for(const Json &letters : columns.Items()) {
			vector<int> &strip = strips[game].emplace_back();
			for(char letter : letters.ToText())
				strip.push_back(Code(letter));
		}
	}
}

// Writes or reads, as the archive says, so one list serves both. TakeSnapshot and Restore rely on
// it too: state that belongs to a round must be listed here, or trial spins would leave traces in
// it. The generator and the tour are left out.
void Dealer::Serialize(Archive &archive)
{
	fortune.Serialize(archive);
	archive("lastBet", lastBet);
	archive("freeWin", freeGames.win)("freeLeft", freeGames.left)("freeTotal", freeGames.total);
	archive("choiceIsOpen", freeGames.isChoiceOpen)("choice", freeGames.choice);
	archive("dealt", lastBoard)("unread", uncountedWin)("luck", featureSeed);
	archive("firstSpins", newcomer.spins)("firstStaked", newcomer.staked)("hasMetFeature", newcomer.hasMetFeature);
}

void Dealer::BeginTour(Tour chosen)
{
	// Without a second tour in the rules, the usual one is played.
	if(chosen == Tour::OTHER && rules.Has("otherTour"))
		tourName = "otherTour";
	for(const Json &board : rules.At(tourName).Items()) {
		Cells &cells = tour.emplace_back(strips["normal"].size());
		// The rules write a board row by row, while cells are kept by column; each row needs a
		// letter for every reel.
		for(const Json &row : board.Items()) {
			for(size_t column = 0; column < cells.size(); ++column)
				cells[column].push_back(Code(row.ToText()[column]));
		}
	}
}

void Dealer::SitDown()
{
	// A running feature pays by the bet that began it, so that bet must stay.
	if(!IsInFeature())
		lastBet = FirstBet(rules, account);
	EnsureBoard();
}

Json Dealer::StateAnswer() const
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

Json Dealer::Spin(int64_t bet)
{
	return RunRequest([&] { return DealSpin(bet); });
}

Json Dealer::SpinForPlayer(int64_t bet)
{
	if(newcomer.hasMetFeature || IsInFeature())
		return Spin(bet);
	// Counted before any snapshot is taken, so repeated spins count as one.
	CountFirstSpin(bet);
	Json result = DrawFirstFeature() && tour.empty() ? SpinFeature(bet) : Spin(bet);
	// Also true if the feature came by plain luck: the help for newcomers ends either way.
	newcomer.hasMetFeature = IsInFeature();
	return result;
}

Json Dealer::TurnCell(FortuneBoard::Cell cell)
{
	return RunRequest([&] { return DealCell(cell); });
}

Json Dealer::Choose(const Json &params)
{
	return RunRequest([&] { return DealChoice(params); });
}

// Empties the sum as it reads it, so that no win counts twice.
void Dealer::NoteGain() { account.CountAsGain(Account::COINS, exchange(uncountedWin, 0)); }

int64_t Dealer::FirstBet(const Json &rules, const Account &account)
{
	constexpr int COINS_PER_BET = 1000;

	// The part of the machine's note that is needed here.
	struct SavedBet {
		int64_t lastBet = 0;
		NOTED(lastBet);
	};

	// Reads the bet from the saved note, so no dealer is needed.
	int64_t lastBet = account.Read(Note<SavedBet>{StateNote(rules.At("gameId").As<int>()).name}).lastBet;
	// The last bet no longer holds for a player who has become much richer since.
	if(lastBet && account.Coins() / lastBet > COINS_PER_BET)
		lastBet = 0;
	vector<int64_t> bets = rules.At("bets").As<vector<int64_t>>();
	// Takes the highest bet within both limits: of 100, 200 and 500 with a limit of 300 it is 200.
	// Below the lowest bet, that one is used anyway. The bets must be in rising order.
	auto above = ranges::upper_bound(bets, min(Bets::Affordable(account, lastBet), Levels::HighestBet(account)));
	return above == bets.begin() ? bets[0] : *prev(above);
}

Json Dealer::DealSpin(int64_t bet)
{
	// A spin during the fortune game turns a cell instead, without naming one.
	if(fortune.IsOpen())
		return DealCell({});

	const bool isFree = freeGames.left > 0;
	// Settled before ChargeSpin takes a free game off: the last one still needs the free strips,
	// its rows and the old bet.
	Round round{.bet = isFree ? lastBet : bet, .game = isFree ? FREE : NORMAL, .cells = DrawBoard(), .wilds = {}};
	for(const vector<int> &column : round.cells)
		round.wilds.emplace_back(column.size());
	ChargeSpin(round);
	BeforeWins(round);

	Json wins = lines.empty() ? JudgeWays(round) : JudgeLines(round);
	const int newFreeGames = FreeGamesFor(CountCode(round.cells, scatter), round.game);
	if(newFreeGames && round.IsFree()) {
		freeGames.left += newFreeGames;
		freeGames.total += newFreeGames;
	}

	lastBoard = round.cells;
	// Comes before the payment, so a machine can still change the win of the round.
	AfterWins(round);
	PayWin(round.win);
	freeGames.win += round.IsFree() ? round.win : 0;
	Json result = SpinAnswer(round.cells, round.win, round.IsFree() ? freeGames.win : round.win);
	result.Set("win_lines", std::move(wins));

	const bool beginsFreeGames = newFreeGames && !round.IsFree();
	// The games begin only after the choice; until then their number is not set.
	if(beginsFreeGames && rules.Has("choices"))
		freeGames.isChoiceOpen = true;
	else if(beginsFreeGames)
		BeginFree(newFreeGames);
	// After the last free game none are left, but its answer still has to show the sum.
	if(round.IsFree() || freeGames.left)
		result.Set("free_game_info", FreeInfo());
	// Free games and another feature never begin in the same spin.
	if(!beginsFreeGames)
		BeginFeature(round);

	result.Merge(round.result);
	return result;
}

Json Dealer::DealChoice(const Json &params)
{
	const Json choices = rules.At("choices");
	if(!choices || !freeGames.isChoiceOpen)
		return {{"code", REFUSED}};

	// Hidden kinds are not offered: players get them only by surprise.
	vector<Text> offered;
	for(const auto &[name, games] : choices.Members()) {
		if(!games.Has("hidden"))
			offered.push_back(name);
	}

	// A player without a wish gets any of them.
	const Json wish = params.Has("fg_type") ? params.At("fg_type") : params.At("choice_idx");
	// A wish from the client must be one of the offered kinds, or it is refused and the choice
	// stays open.
	const Text choice = wish ? wish.ToText() : offered[rng() % offered.size()];
	if(!ranges::count(offered, choice))
		return {{"code", REFUSED}};

	freeGames.isChoiceOpen = false;
	freeGames.choice = choice;
	// A kind with "any" stands for a list, from which one is drawn; this may be a hidden one. The
	// rules are looked up anew below, because the choice has changed.
	if(Json surprises = ChosenRules().At("any"))
		freeGames.choice = surprises.At(int(rng() % unsigned(surprises.Size()))).ToText();
	BeginFree(ChosenRules().At("free").As<int>());
	return {{"free_game_info", FreeInfo()}};
}

void Dealer::BeginFeature(Round &round)
{
	if(fortuneRules.weights.empty())
		return;
	const Json tourPrize = TourValue("FortuneGame");
	// A function, so that no chance is rolled when the tour names the prize. While tour boards
	// remain, luck cannot begin the game.
	auto isLucky = [&] { return tour.empty() && CanWinFortuneGame(round) && RollChance(fortuneRules.chance); };
	if(!tourPrize && !isLucky())
		return;
	++totals.features;
	const Jackpot prize = tourPrize ? tourPrize.As<Jackpot>() : DrawJackpot(round);
	fortune.Begin({.prize = prize, .isOnTour = bool(tourPrize), .from = round.game}, rng);
	round.result.Set("fortune_game_info", fortune.Info(lastBet));
}

int Dealer::FreeGamesFor(int scatters, GameKind game) const
{
	const Json count = rules.At("freeGames").IsObject() ? rules.At("freeGames").At(to_string(scatters)) : Json();
	if(!count)
		return 0;
	// In free games a fixed number may replace the usual count, but only for scatter counts that
	// win games at all.
	return (game == FREE && rules.Has("moreFreeGames") ? rules.At("moreFreeGames") : count).As<int>();
}

Json Dealer::FreeInfo() const { return {{"count", freeGames.left}, {"fg_count_total", freeGames.total}, {"user_bet", lastBet}}; }

void Dealer::BeginFree(int count)
{
	// Overwrites what is left; more games won during free games are added in DealSpin instead.
	freeGames.left = freeGames.total = count;
	freeGames.win = 0;
	++totals.features;
}

Json Dealer::PayFeature(const Cells &cells, int64_t win, GameKind from)
{
	PayWin(win);
	// Wins of a feature inside free games join their running sum.
	freeGames.win += from == FREE ? win : 0;
	Json result = SpinAnswer(cells, win, from == FREE ? freeGames.win : win);
	if(from == FREE)
		result.Set("free_game_info", FreeInfo());
	return result;
}

Json Dealer::JudgeLines(Round &round) const
{
	Json wins = Json::Array();
	// Wilds by themselves pay as much as the best symbol. A line that begins with wilds pays whichever is more.
	const vector<int64_t> &bestMultiples = ranges::max_element(payouts, {}, [](const auto &payout) {
		// The best symbol is the one that pays most for its longest run.
		return payout.second.back();
	})->second;
	// The list begins with the shortest run that pays: with {5, 20, 100}, MIN_RUN cells pay 5 and
	// one more pays 20.
	auto payFor = [](const vector<int64_t> &multiples, size_t count) { return count < MIN_RUN ? 0 : multiples[count - MIN_RUN]; };

	for(size_t line = 0; line < lines.size(); ++line) {
		LineRun run = FindRun(round, lines[line]);
		if(run.cells.size() < MIN_RUN)
			continue;

		// A run of wilds alone has no symbol to look up and is paid by the next step.
		int64_t pay = run.symbol == wild ? 0 : payFor(payouts.at(run.symbol), run.cells.size());
		// If three wilds pay 50 and the four cells with the symbol behind them 10, the line pays
		// 50 and shows the three wilds only.
		if(int64_t payForWilds = payFor(bestMultiples, run.wilds); payForWilds > pay) {
			pay = payForWilds;
			run.cells.resize(run.wilds);
		}
		// The bet is spread over all lines: a pay of 5 at a bet of 200 on 20 lines gives 50.
		// Multiplying first rounds down only once.
		round.win += pay * round.bet / int64_t(lines.size());
		wins.Append({{Text(lineName), line + 1}, {"index_list", Json(run.cells)}});
	}
	return wins;
}

void Dealer::PayWin(int64_t win)
{
	totals.won += win;
	// Becomes a gain when the feature is over: until then the machine shows the sum.
	account.Set(Account::COINS, account.Coins() + win);
	uncountedWin += win;
}

// Counts the jackpot and returns its worth in bets; the caller pays it. So it must be called once
// for each jackpot won.
int64_t Dealer::WinJackpot(Jackpot jackpot)
{
	++totals.jackpots.at(size_t(jackpot));
	return rules.At("jackpots").At(Jackpots::NameOf(jackpot)).As<int64_t>();
}

// Needs a last bet above 0, as it divides by it; the multiple is rounded down to whole bets.
Json Dealer::SpinAnswer(const Cells &cells, int64_t win, int64_t sum) const
{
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

Json Dealer::TourValue(const char *what) const
{
	const Json written = rules.At(tourName + what);
	// DrawBoard has already taken the present board: with 5 boards and 3 left, index 1 belongs to
	// the second. Once the last board is taken the tour is empty and gives no value.
	return tour.empty() || !written ? Json() : written.At(to_string(rules.At(tourName).Size() - int(tour.size()) - 1));
}

// Each reel stops at a random place of its strip.
Dealer::Cells Dealer::SpinReels()
{
	Cells cells;
	for(const vector<int> &strip : strips[freeGames.left ? "free" : "normal"]) {
		const size_t from = rng() % strip.size();
		vector<int> &column = cells.emplace_back();
		// A strip is a ring: behind its last symbol comes the first again.
		for(size_t i = 0; i < size_t(Rows()); ++i)
			column.push_back(strip[(from + i) % strip.size()]);
	}
	FillOpenCells(cells);
	return cells;
}

const Dealer::Cells &Dealer::EnsureBoard()
{
	// The board is drawn anew when the reels have changed their height, as some kinds of free
	// games do.
	if(lastBoard.empty() || lastBoard[0].size() != size_t(Rows()))
		lastBoard = SpinReels();
	return lastBoard;
}

// Marks that many different cells. There must be at least as many cells as asked for, or the
// search would not end.
Dealer::Cells Dealer::RandomCells(int count)
{
	Cells marks(strips["normal"].size(), vector<int>(size_t(Rows())));
	while(count) {
		vector<int> &column = marks[rng() % marks.size()];
		// The count falls only if the cell was not marked before, so a cell drawn twice is drawn
		// again.
		count -= !exchange(column[rng() % column.size()], 1);
	}
	return marks;
}

int Dealer::CountCode(const Cells &cells, int code)
{
	return accumulate(cells.begin(), cells.end(), 0,
		[code](int sum, const vector<int> &column) { return sum + int(ranges::count(column, code)); });
}

// Weights are relative: with {1, 3} the second index comes three times out of four.
size_t Dealer::PickIndex(const vector<double> &weights) { return discrete_distribution<size_t>(weights.begin(), weights.end())(rng); }

// Machines register while the program starts, in no fixed order between files. A static inside the
// function exists as soon as the first of them asks.
map<Text, Dealer::Factory> &Dealer::Factories()
{
	static map<Text, Factory> factories;
	return factories;
}

// Coins and totals are kept beside the archive, since Serialize does not cover them. The archive
// is set to reading at once, so Restore can use it again and again.
Dealer::Snapshot Dealer::TakeSnapshot()
{
	Snapshot snapshot{.archive = {}, .coins = account.Coins(), .totals = totals};
	Serialize(snapshot.archive);
	snapshot.archive.isReading = true;
	return snapshot;
}

void Dealer::Restore(Snapshot &snapshot)
{
	Serialize(snapshot.archive);
	account.Set(Account::COINS, snapshot.coins);
	totals = snapshot.totals;
}

// Answers a request. In a feature all chances follow from a seed that was drawn at its beginning: who leaves and comes back gets the same
// results.
Json Dealer::RunRequest(const function<Json()> &deal)
{
	// A seed of 0 means that none is set, so the running generator deals.
	if(!featureSeed) {
		// Asked before dealing, so a seed is drawn only when this very request began the free
		// games. With an open choice it waits for the request that chooses. Tours keep their own
		// course.
		const bool mayBegin = tour.empty() && !FreeSpins();
		Json result = deal();
		if(mayBegin && FreeSpins() && !HasOpenChoice())
			DrawFeatureSeed();
		return result;
	}

	// The outer generator is set aside and continues afterwards as if the feature had drawn
	// nothing.
	const mt19937 outside = exchange(rng, mt19937(unsigned(featureSeed)));
	Json result = deal();
	rng = outside;

	if(!IsInFeature())
		featureSeed = 0;
	else if(!result.At("code").As<int>())
		++featureSeed;

	return result;
}

// Draws the seed of a feature. Features are rare, so none should disappoint: one that would pay less than MIN_BETS gets another seed. One
// above MAX_BETS does not take its place, so that such wins stay as rare as the rules make them.
void Dealer::DrawFeatureSeed()
{
	constexpr int64_t MIN_BETS = 5, MAX_BETS = 15;
	// Each request of a feature uses the next higher seed. Steps of 1000 keep the tries from
	// dealing the same spins, as long as features are shorter than that.
	constexpr int MAX_TRIES = 300, SEED_STEP = 1000;

	Snapshot begun = TakeSnapshot();
	// Plays the free games to their end and then undoes them. The seed is set, so these spins take
	// the seeded way through RunRequest and do not come back here.
	auto winWith = [&](int64_t seed) {
		featureSeed = seed;
		while(FreeSpins())
			Spin(lastBet);
		const int64_t won = totals.won - begun.totals.won;
		Restore(begun);
		return won;
	};

	// At least 1, as 0 means no seed.
	int64_t seed = 1 + int64_t(rng());
	int64_t win = winWith(seed);
	// At a bet of 100, a first win of 2,000 stays, while one of 400 is replaced by the first that
	// pays 500 to 1,500. If no try does, the last one is kept.
	if(win < MIN_BETS * lastBet) {
		for(int i = 0; i < MAX_TRIES && (win < MIN_BETS * lastBet || win > MAX_BETS * lastBet); ++i) {
			seed += SEED_STEP;
			win = winWith(seed);
		}
	}
	// Each trial ends with Restore, which also puts back the old seed, so the chosen one is set
	// here.
	featureSeed = seed;
}

// The count holds for the bets staked so far: with a higher one it begins anew.
void Dealer::CountFirstSpin(int64_t bet)
{
	// True for a bet above the average so far: after 4 spins of 100, a bet of 200 gives 800
	// against 400 and starts over, while 50 goes on counting.
	if(bet * newcomer.spins > newcomer.staked)
		newcomer = {};
	++newcomer.spins;
	newcomer.staked += bet;
}

bool Dealer::DrawFirstFeature()
{
	constexpr int FIRST_SPIN = 8, LAST_SPIN = 15;
	// The chance is 1/8 at spin 8, 1/7 at spin 9 and certain from spin 15 on, which spreads the
	// feature evenly over these eight spins.
	return newcomer.spins >= FIRST_SPIN && RollChance(1. / max(LAST_SPIN + 1 - newcomer.spins, 1));
}

// Repeats the spin until it begins a feature.
Json Dealer::SpinFeature(int64_t bet)
{
	// Undoes the bet and the win of each failed spin. The generator is not part of the snapshot
	// and runs on; otherwise the same spin would repeat forever.
	Snapshot before = TakeSnapshot();
	Json result = Spin(bet);
	while(!IsInFeature()) {
		Restore(before);
		result = Spin(bet);
	}
	return result;
}

Json Dealer::DealCell(optional<FortuneBoard::Cell> chosen)
{
	const optional<Jackpot> found = fortune.TurnCell(chosen, rng);
	if(!found)
		return {{"code", NO_CELL_LEFT}};

	// The last one that can be turned is the third of the prize.
	const int64_t win = fortune.IsOpen() ? 0 : lastBet * WinJackpot(*found);
	Json result = PayFeature(EnsureBoard(), win, fortune.From());
	Json info = fortune.Info(lastBet);
	info.Set("item", FortuneBoard::CodeOf(*found));
	result.Set("fortune_game_info", info);
	return result;
}

int Dealer::Rows() const
{
	const Json chosen = ChosenRules();
	// A chosen kind may have higher reels, but only while its free games last.
	return freeGames.left && chosen && chosen.Has("rows") ? chosen.At("rows").As<int>() : rows;
}

Dealer::Cells Dealer::DrawBoard()
{
	// Drawn even on a tour, since its rows may be needed below.
	Cells drawn = SpinReels();
	if(tour.empty())
		return drawn;

	Cells board = tour.front();
	tour.pop_front();
	// In free games with higher reels, the drawn rows fill the rest.
	for(size_t i = 0; i < drawn.size(); ++i) {
		if(vector<int> &column = board[i]; column.size() < drawn[i].size())
			column.insert(column.end(), drawn[i].begin() + ptrdiff_t(column.size()), drawn[i].end());
	}
	// Boards of a tour can hold open cells too, and have not been through SpinReels.
	FillOpenCells(board);
	return board;
}

void Dealer::ChargeSpin(const Round &round)
{
	if(round.IsFree()) {
		++totals.freeSpins;
		--freeGames.left;
		return;
	}
	++totals.spins;
	account.Add(Account::COINS, -round.bet);
	totals.paid += round.bet;
	// Set before wins are judged and paid, as the answer and the features reckon by it. Free games
	// return above and leave it alone.
	lastBet = round.bet;
	Bets::Remember(account, round.bet, LowestBet());
	freeGames.win = 0;
}

// Counts equal symbols from the left; a wild stands for any of them.
Dealer::LineRun Dealer::FindRun(const Round &round, const Text &line) const
{
	LineRun run{.symbol = wild};
	for(size_t column = 0; column < round.cells.size(); ++column) {
		// A line is a text with one digit for each reel, its row from the top as 0.
		const size_t row = size_t(line[column] - '0');
		int code = round.cells[column][row];
		// A marked cell counts as wild whatever its code, but a scatter stays a scatter.
		if(round.wilds[column][row] && code != scatter)
			code = wild;

		if(code != wild) {
			const bool fits = run.symbol == wild || run.symbol == code;
			// The first symbol after the wilds names the run; another one, or one without a
			// payout, ends it.
			if(!fits || !payouts.contains(code))
				break;
			run.symbol = code;
		}
		// Counts only the wilds before that symbol, which JudgeLines may pay by themselves.
		if(run.symbol == wild)
			++run.wilds;
		// Clients number cells from 1, row by row: on five reels, row 1 and column 2 give 8.
		run.cells.push_back(int(row * round.cells.size() + column) + 1);
	}

	return run;
}

// Finds symbols on three or more reels from the left. Each way through their cells pays hundredths of the bet. The first reel has no wilds,
// so no way consists of wilds alone.
Json Dealer::JudgeWays(Round &round) const
{
	Json wins = Json::Array();
	for(const auto &[symbol, pay] : payouts) {
		int64_t allWays = 1;
		size_t reels = 0;
		Json cellsOfWays = Json::Array();

		for(; reels < round.cells.size(); ++reels) {
			int waysHere = 0;
			for(size_t row = 0; row < round.cells[reels].size(); ++row) {
				if(const int ways = WaysOf(round.cells[reels][row], symbol, round.wilds[reels][row])) {
					waysHere += ways;
					cellsOfWays.Append(Json::Array({reels, row}));
				}
			}
			// A reel without the symbol ends its ways, so `reels` is the length of the run.
			if(!waysHere)
				break;
			// With 2, 1 and 3 ways on three reels there are 6. At a pay of 10 and a bet of 200
			// they win 10 * 6 * 200 / 100 = 120.
			allWays *= waysHere;
		}

		if(reels < MIN_RUN)
			continue;
		round.win += pay[reels - MIN_RUN] * allWays * round.bet / 100;
		wins.Append({{"symbol_item", symbol}, {"symbol_index", std::move(cellsOfWays)}});
	}
	return wins;
}
}
