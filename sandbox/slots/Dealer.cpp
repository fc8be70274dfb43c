#include "Dealer.h"

using namespace std;

namespace Rivu {
const Text Dealer::MACHINES = CONTENT "../sandbox/slots/machines/";

map<Text, Dealer::Maker> &Dealer::Makers()
{
	static map<Text, Maker> makers;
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
	READ(odds, gameId, rows, lines);
	wild = Code('W');
	scatter = odds.At("symbols").Has("S") ? Code('S') : 0;
	for(const auto &[letter, parts] : odds.At("pays").Members())
		ReadValue(parts, pays[Code(letter[0])]);
	for(const auto &[game, columns] : odds.At("strips").Members())
		for(const Json &strip : columns.Items())
			for(char letter : (strips[game].emplace_back(), strip.ToText()))
				strips[game].back().push_back(Code(letter));
}

void Dealer::BeginTour()
{
	for(const Json &picture : odds.At("tour").Items()) {
		Cells &cells = tour.emplace_back(strips["normal"].size());
		for(const Json &row : picture.Items())
			for(size_t column = 0; column < cells.size(); ++column)
				cells[column].push_back(Code(row.ToText()[column]));
	}
}

Json Dealer::OnTour(const char *what) const
{
	return tour.empty() ? Json() : odds.At(what).At(to_string(odds.At("tour").Size() - int(tour.size()) - 1));
}

Json Dealer::TableInfo()
{
	if(!lastBet)
		lastBet = odds.At("bets").At(3).As<int64_t>();
	Json info{{"action", "table_info"}, {"code", 0}, {"roomId", 1001}, {"tableId", 1}, {"seatId", 1}, {"chip", books.Coins()}, {"win_chip", freeWin}, {"bet_groups", odds.At("bets")}, {"user_bet", lastBet},
		{"roller_symbols", {{"normal", Json(strips["normal"])}, {"free", Json(strips["free"])}}}, {"slot_item_list", Json(Draw())}};
	if(odds.Has("jackpots"))
		info.Set("jackpot_multiple", odds.At("jackpots"));
	if(HasOpenChoice())
		info.Set("show_fg_selector", 1);
	if(freeLeft)
		info.Set("free_game_info", FreeInfo());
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
	books.Add(Books::COINS, win);
	played.won += win;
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

Dealer::Cells Dealer::Marks(int count)
{
	Cells marks(strips["normal"].size(), vector<int>(size_t(rows)));
	while(count) {
		int &cell = marks[dice() % marks.size()][dice() % size_t(rows)];
		count -= !exchange(cell, 1);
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
		for(size_t i = 0; i < size_t(rows); ++i)
			column.push_back(strip[(from + i) % strip.size()]);
	}
	return cells;
}

// Equal symbols from the left, wilds for any; a line of nothing but wilds pays as the best symbol.
Json Dealer::Judge(Round &round) const
{
	Json won = Json::Array();
	for(size_t line = 0; line < lines.size(); ++line) {
		int symbol = wild;
		Json cellsOfLine = Json::Array();
		for(size_t column = 0; column < round.cells.size(); ++column) {
			size_t row = size_t(lines[line][column] - '0');
			int code = round.cells[column][row];
			if(round.wilds[column][row] && code != scatter)
				code = wild;
			if((code != wild && !pays.contains(code)) || (symbol != wild && code != wild && code != symbol))
				break;
			if(code != wild)
				symbol = code;
			cellsOfLine.Append(int(row * round.cells.size() + column) + 1);
		}
		if(cellsOfLine.Size() < 3)
			continue;
		const vector<int64_t> &pay = symbol == wild ? ranges::max_element(pays, {}, [](const auto &of) { return of.second.back(); })->second : pays.at(symbol);
		round.win += pay[size_t(cellsOfLine.Size()) - 3] * round.bet / int64_t(lines.size());
		won.Append({{"line_id", line + 1}, {"index_list", std::move(cellsOfLine)}});
	}
	return won;
}

int Dealer::FreeGamesFor(int scatters, bool isFree) const
{
	Json free = odds.At("freeGames").IsObject() ? odds.At("freeGames").At(to_string(scatters)) : Json();
	return !free ? 0 : isFree && odds.Has("moreFreeGames") ? odds.At("moreFreeGames").As<int>() : free.As<int>();
}

Json Dealer::Spin(int64_t bet)
{
	Round round{freeLeft ? lastBet : bet, freeLeft > 0, Draw(), Marks(0)};
	if(!tour.empty()) {
		round.cells = tour.front();
		tour.pop_front();
	}
	if(round.isFree) {
		++played.freeSpins;
		--freeLeft;
	}
	else {
		++played.spins;
		books.Add(Books::COINS, -bet);
		played.paid += bet;
		lastBet = bet;
		freeWin = 0;
	}
	Deal(round);
	Json lines = Judge(round);
	int more = FreeGamesFor(Count(round.cells, scatter), round.isFree);
	if(more && round.isFree) {
		freeLeft += more;
		freeTotal += more;
	}
	Settle(round);
	Pay(round.win);
	freeWin += round.isFree ? round.win : 0;
	Json result{{"action", "spin"}, {"code", 0}, {"item_list", Json(round.cells)}, {"total_multiple", round.win / round.bet}, {"total_win", round.win},
		{"win_chip", round.isFree ? freeWin : round.win}, {"win_lines", std::move(lines)}};
	if(more && !round.isFree)
		BeginFree(more);
	if(round.isFree || more)
		result.Set("free_game_info", FreeInfo());
	for(const auto &[name, value] : round.result.Members())
		result.Set(name, value);
	return result;
}
}
