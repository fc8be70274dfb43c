#include "Dealer.h"

#include "Bets.h"
#include "Files.h"
#include "Levels.h"
#include "ReadNote.h"

using namespace std;

namespace Rivu {
const Text Dealer::MACHINES = Paths::Root() + "sandbox/slots/machines/";

map<Text, Dealer::PlaceholderMaker> &Dealer::Makers()
{
	static map<Text, PlaceholderMaker> makers;
	return makers;
}

Obj<Dealer> Dealer::For(const Text &machine, Books &books, unsigned seed)
{
	ifstream in(MACHINES + machine + ".json");
	Json odds = Json::Parse(Text(istreambuf_iterator<char>(in), {}));
	auto known = Makers().find(machine);
	return known == Makers().end() ? New<Dealer>(std::move(odds), books, seed) : known->second(std::move(odds), books, seed);
}

Dealer::Dealer(Json numbers, Books &books, unsigned seed) : odds(std::move(numbers)), books(books), dice(seed)
{
	READ(odds, gameId, rows, lines, lineName);
	wild = Code('W');
	scatter = odds.At("symbols").Has("S") ? Code('S') : 0;
	for(const auto &[letter, parts] : odds.At("pays").Members())
		ReadValue(parts, pays[Code(letter[0])]);
	for(const auto &[game, columns] : odds.At("strips").Members())
		for(const Json &strip : columns.Items())
			for(char letter : (strips[game].emplace_back(), strip.ToText()))
				strips[game].back().push_back(Code(letter));
	if(odds.Has("held"))
		for(const auto &[code, worth] : odds.At("held").At("worths").Members()) {
			coins.push_back(stoi(code));
			worths[coins.back()] = worth.As<int64_t>();
		}
}

void Dealer::BeginTour(bool isOther)
{
	if(isOther && odds.Has("otherTour"))
		tourName = "otherTour";
	for(const Json &picture : odds.At(tourName).Items()) {
		Cells &cells = tour.emplace_back(strips["normal"].size());
		for(const Json &row : picture.Items())
			for(size_t column = 0; column < cells.size(); ++column)
				cells[column].push_back(Code(row.ToText()[column]));
	}
}

Json Dealer::OnTour(const char *what) const
{
	const Json written = odds.At(tourName + what);
	return tour.empty() || !written ? Json() : written.At(to_string(odds.At(tourName).Size() - int(tour.size()) - 1));
}

void Dealer::EndRequest(bool isPaid)
{
	if(isPaid || (!FreeSpins() && !HasOpenChoice()))
		books.NoteWin(Books::COINS, exchange(unread, 0));
}

void Dealer::Remember(Memory &memory)
{
	memory("lastBet", lastBet)("freeWin", freeWin)("freeLeft", freeLeft)("freeTotal", freeTotal)("choiceIsOpen", choiceIsOpen)("choice", choice)("board", board)("fresh", fresh)("heldLeft", heldLeft)
		("isHeldFromFree", isHeldFromFree)("dealt", dealt)("turned", turned)("hidden", hidden)("unread", unread)("isPicking", isPicking)("isPickFromFree", isPickFromFree)
		("firstSpins", firstSpins)("firstStaked", firstStaked)("hasMetFeature", hasMetFeature)("luck", luck);
}

int64_t Dealer::FirstBet(const Json &odds, const Books &books)
{
	struct Kept {
		int64_t lastBet = 0;
		void Read(const Json &in) { READ(in, lastBet); }
	};
	int64_t lastBet = ReadNote<Kept>(books, NoteOf(odds.At("gameId").As<int>())).lastBet;
	// He has become much richer since.
	constexpr int OUTGROWN = 1000;
	if(lastBet && books.Coins() / lastBet > OUTGROWN)
		lastBet = 0;
	vector<int64_t> bets = odds.At("bets").As<vector<int64_t>>();
	auto above = ranges::upper_bound(bets, min(Bets::Bearable(books, lastBet), Levels::HighestBet(books)));
	return above == bets.begin() ? bets[0] : *prev(above);
}

Json Dealer::TableInfo()
{
	if(!FreeSpins() && !HasOpenChoice())
		lastBet = FirstBet(odds, books);
	Json info{{"action", "table_info"}, {"code", 0}, {"roomId", 1001}, {"tableId", 1}, {"seatId", 1}, {"chip", books.Coins()}, {"win_chip", FreeSpins() ? freeWin : 0}, {"bet_groups", odds.At("bets")}, {"user_bet", lastBet},
		{"roller_symbols", {{"normal", Json(strips["normal"])}, {"free", Json(strips["free"])}}}, {"slot_item_list", Json(Seen())}};
	if(odds.Has("jackpots"))
		info.Set("jackpot_multiple", odds.At("jackpots"));
	if(HasOpenChoice())
		info.Set("show_fg_selector", 1);
	if(freeLeft) {
		Json free = FreeInfo();
		// He may have left before he saw them begin.
		free.Set("pop_wnd_flag", int(freeLeft == freeTotal));
		info.Set("free_game_info", free);
	}
	if(heldLeft) {
		Json held = HeldInfo();
		held.Set("init_symbols", Json(board));
		info.Set("bonus_game_info", held);
	}
	if(isPicking)
		info.Set("fortune_game_info", PickInfo());
	return info;
}

Json Dealer::FreeInfo() const { return {{"count", freeLeft}, {"fg_count_total", freeTotal}, {"user_bet", lastBet}}; }

void Dealer::BeginFree(int count)
{
	freeLeft = freeTotal = count;
	freeWin = 0;
	++played.features;
}

void Dealer::Pay(int64_t win)
{
	books.Set(Books::COINS, books.Coins() + win);
	played.won += win;
	unread += win;
}

int64_t Dealer::Hit(const Text &jackpot)
{
	++played.jackpots.at(size_t(ranges::find(JACKPOTS, jackpot) - JACKPOTS));
	return odds.At("jackpots").At(jackpot).As<int64_t>();
}

int Dealer::Count(const Cells &cells, int code)
{
	return accumulate(cells.begin(), cells.end(), 0, [code](int sum, const vector<int> &column) { return sum + int(ranges::count(column, code)); });
}

size_t Dealer::Pick(const Json &weights)
{
	vector<double> of = weights.As<vector<double>>();
	return discrete_distribution<size_t>(of.begin(), of.end())(dice);
}

int Dealer::Rows() const
{
	const Json chosen = Chosen();
	return freeLeft && chosen && chosen.Has("rows") ? chosen.At("rows").As<int>() : rows;
}

Dealer::Cells Dealer::Marks(int count)
{
	Cells marks(strips["normal"].size(), vector<int>(size_t(Rows())));
	while(count) {
		vector<int> &column = marks[dice() % marks.size()];
		count -= !exchange(column[dice() % column.size()], 1);
	}
	return marks;
}

// Every reel stops anywhere.
Dealer::Cells Dealer::Draw()
{
	Cells cells;
	for(const vector<int> &strip : strips[freeLeft ? "free" : "normal"]) {
		size_t from = dice() % strip.size();
		vector<int> &column = cells.emplace_back();
		for(size_t i = 0; i < size_t(Rows()); ++i)
			column.push_back(strip[(from + i) % strip.size()]);
	}
	MintCoins(cells);
	return cells;
}

Dealer::Cells Dealer::Seen()
{
	if(dealt.empty() || dealt[0].size() != size_t(Rows()))
		dealt = Draw();
	return dealt;
}

// A strip only says that there is a coin.
void Dealer::MintCoins(Cells &cells)
{
	if(worths.empty())
		return;
	int blank = Code('C');
	for(vector<int> &column : cells)
		for(int &code : column)
			if(code == blank)
				code = DrawCoin();
}

// Equal symbols from the left, wilds for any. Wilds by themselves pay as the best symbol, and a line that begins with some pays
// the better of both.
Json Dealer::JudgeLines(Round &round) const
{
	Json won = Json::Array();
	const vector<int64_t> &best = ranges::max_element(pays, {}, [](const auto &of) { return of.second.back(); })->second;
	auto payFor = [](const vector<int64_t> &pay, size_t count) { return count < 3 ? 0 : pay[count - 3]; };
	for(size_t line = 0; line < lines.size(); ++line) {
		int symbol = wild;
		size_t wilds = 0;
		vector<int> cellsOfLine;
		for(size_t column = 0; column < round.cells.size(); ++column) {
			size_t row = size_t(lines[line][column] - '0');
			int code = round.cells[column][row];
			if(round.wilds[column][row] && code != scatter)
				code = wild;
			if((code != wild && !pays.contains(code)) || (symbol != wild && code != wild && code != symbol))
				break;
			if(code != wild)
				symbol = code;
			wilds += symbol == wild;
			cellsOfLine.push_back(int(row * round.cells.size() + column) + 1);
		}
		if(cellsOfLine.size() < 3)
			continue;
		int64_t pay = symbol == wild ? 0 : payFor(pays.at(symbol), cellsOfLine.size());
		if(int64_t ofWilds = payFor(best, wilds); ofWilds > pay) {
			pay = ofWilds;
			cellsOfLine.resize(wilds);
		}
		round.win += pay * round.bet / int64_t(lines.size());
		won.Append({{Text(lineName), line + 1}, {"index_list", Json(cellsOfLine)}});
	}
	return won;
}

// A symbol on three or more reels from the left, each way through its cells. They pay in hundredths of the bet; no way
// consists of wilds only, for the first reel has none.
Json Dealer::JudgeWays(Round &round) const
{
	Json won = Json::Array();
	for(const auto &[symbol, pay] : pays) {
		int64_t ways = 1;
		size_t reels = 0;
		Json cellsOfWays = Json::Array();
		for(; reels < round.cells.size(); ++reels) {
			int counts = 0;
			for(size_t row = 0; row < round.cells[reels].size(); ++row)
				if(int here = Counts(round.cells[reels][row], symbol, round.wilds[reels][row])) {
					counts += here;
					cellsOfWays.Append(Json::Array({reels, row}));
				}
			if(!counts)
				break;
			ways *= counts;
		}
		if(reels < 3)
			continue;
		round.win += pay[reels - 3] * ways * round.bet / 100;
		won.Append({{"symbol_item", symbol}, {"symbol_index", std::move(cellsOfWays)}});
	}
	return won;
}

int Dealer::FreeGamesFor(int scatters, bool isFree) const
{
	Json free = odds.At("freeGames").IsObject() ? odds.At("freeGames").At(to_string(scatters)) : Json();
	return !free ? 0 : isFree && odds.Has("moreFreeGames") ? odds.At("moreFreeGames").As<int>() : free.As<int>();
}

Json Dealer::Whole(const Cells &cells, int64_t win, int64_t sum) const
{
	return {{"action", "spin"}, {"code", 0}, {"item_list", Json(cells)}, {"total_multiple", win / lastBet}, {"total_win", win}, {"win_chip", sum}, {"win_lines", Json::Array()}};
}

Json Dealer::Spin(int64_t bet)
{
	return Answer([&] { return DealSpin(bet); });
}

Json Dealer::Choose(const Json &params)
{
	return Answer([&] { return DealChoice(params); });
}

Json Dealer::PickCell(int column, int row)
{
	return Answer([&] { return DealCell(column, row); });
}

// What a feature pays is settled when it begins, and stays so for who leaves and comes back. On a tour it is written.
Json Dealer::Answer(const function<Json()> &deal)
{
	if(!luck) {
		const bool mayBegin = tour.empty() && !FreeSpins();
		Json result = deal();
		if(mayBegin && FreeSpins() && !HasOpenChoice())
			DrawLuck();
		return result;
	}
	const mt19937 outside = exchange(dice, mt19937(unsigned(luck)));
	Json result = deal();
	dice = outside;
	if(!IsInFeature())
		luck = 0;
	else if(!result.At("code").As<int>())
		++luck;
	return result;
}

// He has waited long for it: a feature that would pay less than five bets is dealt anew as a whole. What pays more than fifteen
// stays as rare as it is, great jackpots too.
void Dealer::DrawLuck()
{
	constexpr int64_t LEAST = 5, ENOUGH = 15;
	constexpr int TRIES = 300, APART = 1000;
	Moment begun = Now();
	auto wins = [&](int64_t with) {
		luck = with;
		while(FreeSpins())
			Spin(lastBet);
		const int64_t won = played.won - begun.played.won;
		Return(begun);
		return won;
	};
	int64_t drawn = 1 + int64_t(dice());
	if(wins(drawn) < LEAST * lastBet)
		for(int i = 0; i < TRIES; ++i)
			if(int64_t won = wins(drawn += APART); won >= LEAST * lastBet && won <= ENOUGH * lastBet)
				break;
	luck = drawn;
}

Dealer::Moment Dealer::Now()
{
	Moment now{{Json::Object(), false}, books.Coins(), played};
	Remember(now.memory);
	now.memory.isReading = true;
	return now;
}

void Dealer::Return(Moment &moment)
{
	Remember(moment.memory);
	books.Set(Books::COINS, moment.coins);
	played = moment.played;
}

Json Dealer::DealSpin(int64_t bet)
{
	if(heldLeft)
		return SpinHeld();
	if(isPicking)
		return DealCell(-1, -1);
	Round round{freeLeft ? lastBet : bet, freeLeft > 0, Draw(), {}};
	if(!tour.empty()) {
		Cells drawn = exchange(round.cells, tour.front());
		tour.pop_front();
		// Higher reels show what they have drawn below it.
		for(size_t i = 0; i < drawn.size(); ++i)
			if(vector<int> &column = round.cells[i]; column.size() < drawn[i].size())
				column.insert(column.end(), drawn[i].begin() + ptrdiff_t(column.size()), drawn[i].end());
		MintCoins(round.cells);
	}
	for(const vector<int> &column : round.cells)
		round.wilds.emplace_back(column.size());
	if(round.isFree) {
		++played.freeSpins;
		--freeLeft;
	}
	else {
		++played.spins;
		books.Add(Books::COINS, -bet);
		played.paid += bet;
		lastBet = bet;
		Bets::Note(books, bet, LowestBet());
		freeWin = 0;
	}
	Deal(round);
	Json wins = lines.empty() ? JudgeWays(round) : JudgeLines(round);
	int more = FreeGamesFor(Count(round.cells, scatter), round.isFree);
	if(more && round.isFree) {
		freeLeft += more;
		freeTotal += more;
	}
	dealt = round.cells;
	Settle(round);
	Pay(round.win);
	freeWin += round.isFree ? round.win : 0;
	Json result = Whole(round.cells, round.win, round.isFree ? freeWin : round.win);
	result.Set("win_lines", std::move(wins));
	bool begins = more && !round.isFree;
	if(begins && odds.Has("choices"))
		choiceIsOpen = true;
	else if(begins)
		BeginFree(more);
	if(round.isFree || freeLeft)
		result.Set("free_game_info", FreeInfo());
	if(!begins)
		BeginHeld(round);
	if(!begins && !heldLeft)
		BeginPicks(round);
	result.Merge(round.result);
	return result;
}

// It comes at the bet that he has played so far: for a higher one he begins to count anew.
bool Dealer::IsFeatureDue(int64_t bet)
{
	constexpr int SOONEST = 8, LATEST = 15;
	if(bet * firstSpins > firstStaked)
		firstSpins = 0, firstStaked = 0;
	++firstSpins;
	firstStaked += bet;
	return firstSpins >= SOONEST && Chance(1. / max(LATEST + 1 - firstSpins, 1));
}

// Luck deals until there is one.
Json Dealer::SpinFeature(int64_t bet)
{
	Moment before = Now();
	Json result = Spin(bet);
	while(!IsInFeature()) {
		Return(before);
		result = Spin(bet);
	}
	return result;
}

Json Dealer::SpinForPlayer(int64_t bet)
{
	if(hasMetFeature || IsInFeature())
		return Spin(bet);
	Json result = IsFeatureDue(bet) && tour.empty() ? SpinFeature(bet) : Spin(bet);
	hasMetFeature = IsInFeature();
	return result;
}

Json Dealer::DealChoice(const Json &params)
{
	const Json choices = odds.At("choices");
	if(!choices)
		return {{"code", -1}};
	Json wanted = params.Has("fg_type") ? params.At("fg_type") : params.At("choice_idx");
	// Whoever does not mind gets any.
	// Some come only as a surprise.
	vector<Text> offered;
	for(const auto &[name, what] : choices.Members())
		if(!what.Has("hidden"))
			offered.push_back(name);
	Text which = wanted ? wanted.ToText() : choiceIsOpen ? offered[dice() % offered.size()] : "";
	if(ranges::find(offered, which) == offered.end() || !exchange(choiceIsOpen, false))
		return {{"code", -1}};
	choice = which;
	if(Json any = Chosen().At("any"))
		choice = any.At(int(dice() % unsigned(any.Size()))).ToText();
	BeginFree(Chosen().At("free").As<int>());
	return {{"free_game_info", FreeInfo()}};
}

// On a tour it is written what comes in each of its spins: [[column, row, "letter"], ...]
void Dealer::BeginHeld(Round &round)
{
	int there = 0;
	for(const vector<int> &column : round.cells)
		there += int(ranges::count_if(column, [&](int code) { return IsHeld(code); }));
	if(worths.empty() || there < odds.At("held").At("enough").As<int>())
		return;
	++played.features;
	board = round.cells;
	fresh.clear();
	isHeldFromFree = round.isFree;
	heldLeft = odds.At("held").At("spins").As<int>();
	heldScript = OnTour("Held");
	heldSpins = 0;
	Json info = HeldInfo();
	info.Set("init_symbols", Json(board));
	round.result.Set("bonus_game_info", info);
}

Json Dealer::HeldInfo() const
{
	return {{"count", heldLeft}, {"fg_count_total", isHeldFromFree ? freeTotal : odds.At("held").At("spins").As<int>()}, {"prev_game_type", int(isHeldFromFree)}, {"user_bet", lastBet},
		{"diff_symbol_list", Json(fresh)}};
}

int64_t Dealer::CollectHeld()
{
	constexpr int MINI = 1511;
	int64_t worth = 0;
	for(size_t column = 0; column < board.size(); ++column)
		for(size_t row = 0; row < board[column].size(); ++row)
			if(int code = board[column][row]; IsHeld(code) && IsPlace(column, row))
				worth += code < MINI ? worths.at(code) : Hit(JACKPOTS[code - MINI]);
	return worth;
}

Json Dealer::SpinHeld()
{
	const Json held = odds.At("held");
	Cells passing = Draw();
	fresh.clear();
	auto land = [&](size_t column, size_t row, int code) {
		board[column][row] = code;
		fresh.push_back({int(column), int(row)});
	};
	for(size_t column = 0; column < board.size(); ++column)
		for(size_t row = 0; row < board[column].size(); ++row) {
			if(IsHeld(board[column][row]) || !IsPlace(column, row))
				continue;
			if(!heldScript && Chance(held.At("catches").As<double>()))
				land(column, row, DrawCoin());
			else
				board[column][row] = IsHeld(passing[column][row]) ? next(pays.begin(), int(dice() % pays.size()))->first : passing[column][row];
		}
	if(heldScript)
		for(const Json &coin : heldScript.At(heldSpins++).Items())
			land(coin.At(0).As<size_t>(), coin.At(1).As<size_t>(), Code(coin.At(2).ToText()[0]));
	bool isFull = ranges::all_of(board, [&](const vector<int> &column) { return ranges::all_of(column, [&](int code) { return IsHeld(code); }); });
	heldLeft = isFull ? 0 : fresh.empty() ? heldLeft - 1 : held.At("spins").As<int>();
	dealt = board;
	int64_t win = heldLeft ? 0 : lastBet * (CollectHeld() + (isFull ? Hit("grand") : 0));
	Pay(win);
	freeWin += isHeldFromFree ? win : 0;
	Json result = Whole(board, win, isHeldFromFree ? freeWin : win);
	result.Set("bonus_game_info", HeldInfo());
	if(isHeldFromFree)
		result.Set("free_game_info", FreeInfo());
	return result;
}

// Three of a kind win its jackpot. Which one is drawn at once, and comes last: the others are there twice at most.
void Dealer::BeginPicks(Round &round)
{
	const Json picks = odds.At("picks");
	Json script = OnTour("Pick");
	if(!picks || !(script || (tour.empty() && MayPick(round) && Chance(picks.At("chance").As<double>()))))
		return;
	++played.features;
	isPicking = true;
	isPickFromFree = round.isFree;
	turned.assign(4, vector<int>(3));
	constexpr int FIRST = 101, KINDS = 4;
	int prize = FIRST + (script ? script.As<int>() : DrawJackpot(round));
	hidden = {prize, prize};
	for(int item = FIRST; item < FIRST + KINDS; ++item)
		if(item != prize)
			hidden.insert(hidden.end(), script ? 2 : dice() % 3, item);
	ranges::shuffle(hidden, dice);
	hidden.push_back(prize);
	round.result.Set("fortune_game_info", PickInfo());
}

Json Dealer::PickInfo() const { return {{"bg_matrix", Json(turned)}, {"item", 0}, {"prev_game_type", int(isPickFromFree)}, {"user_bet", lastBet}}; }

Json Dealer::DealCell(int column, int row)
{
	if(!isPicking)
		return {{"code", -3}};
	// Whoever does not mind gets the next one.
	for(int cell = 0; column < 0; ++cell)
		if(!turned.at(size_t(cell % 4)).at(size_t(cell / 4))) {
			column = cell % 4;
			row = cell / 4;
		}
	if(column > 3 || row < 0 || row > 2 || turned[size_t(column)][size_t(row)])
		return {{"code", -3}};
	int item = turned[size_t(column)][size_t(row)] = hidden.front();
	hidden.erase(hidden.begin());
	isPicking = !hidden.empty();
	int64_t win = 0;
	if(!isPicking) {
		win = lastBet * Hit(JACKPOTS[item - 101]);
		for(vector<int> &cells : turned)
			for(int &code : cells)
				if(!code)
					code = 101 + (item - 101 + 1 + int(dice() % 3)) % 4;
	}
	Pay(win);
	freeWin += isPickFromFree ? win : 0;
	Json result = Whole(Seen(), win, isPickFromFree ? freeWin : win), info = PickInfo();
	info.Set("item", item);
	result.Set("fortune_game_info", info);
	if(isPickFromFree)
		result.Set("free_game_info", FreeInfo());
	return result;
}
}
