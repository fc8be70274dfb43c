#include "RowChecker.h"

#include "ProjectFiles.h"
#include "client/tables/Items.h"

using namespace std;

namespace Rivu {
namespace {
	// Fewer rows show no rule.
	constexpr size_t ENOUGH_ROWS = 4;
	// More rows that break a rule show that there is none.
	constexpr size_t MOST_ODD_ROWS = 2;

	bool IsPlainNumber(const Text &word) { return word.find_first_not_of("0123456789.-") == Text::npos; }

	// The last digits of the word: 3905 for "wing_3905_large".
	Text NumberIn(const Text &word)
	{
		const size_t last = word.find_last_of("0123456789") + 1;
		const size_t before = word.substr(0, last).find_last_not_of("0123456789") + 1;
		return word.substr(before, last - before);
	}

	bool IsClimbing(span<const double> numbers) { return ranges::adjacent_find(numbers, greater_equal()) == numbers.end(); }

	// Whether the last number is so far above the others that it has a zero too many.
	bool LeapsAtEnd(span<const double> numbers)
	{
		constexpr double LEAP = 10, USUAL = 2;
		double highest = 1;
		for(size_t i = 1; i + 1 < numbers.size(); ++i)
			highest = max(highest, numbers[i - 1] ? abs(numbers[i] / numbers[i - 1]) : 1);
		const double last = abs(numbers.back() / numbers[numbers.size() - 2]);
		return last > LEAP && last > USUAL * highest;
	}

	// The only number without which all others climb; none when all do, or when there are several such numbers.
	optional<size_t> FindOddStep(const vector<double> &numbers)
	{
		optional<size_t> odd;
		for(size_t i = 0; i < numbers.size() && !IsClimbing(numbers); ++i) {
			vector<double> others = numbers;
			others.erase(others.begin() + ptrdiff_t(i));
			// Of two neighbours that could both be wrong, the one that leaves its other neighbours behind is.
			if(IsClimbing(others) && (!odd || i + 1 < numbers.size()))
				odd = i;
		}
		return odd;
	}
}

void RowChecker::Check()
{
	if(rows.empty())
		return;
	const vector<string_view> &titles = rows[0].ColumnNames();
	for(size_t i = 1; i < titles.size(); ++i) {
		const Text title(titles[i]);
		const Column column = ColumnAt(i);
		if(CheckNumbers(title, column))
			CheckCopies(title, column);
		CheckOrder(title, column);
		CheckFlags(title, i);
		CheckChances(title, column);
		for(size_t other = 1; other < i; ++other) {
			CheckTwins(other, i);
			CheckPairs(other, i);
			CheckNets(other, i);
			CheckStems(other, i);
			CheckStems(i, other);
		}
	}
	CheckIcons();
	CheckGoals();
}

RowChecker::Column RowChecker::ColumnAt(size_t index) const
{
	Column column;
	for(const Config::RowReader &row : rows) {
		if(const Text word(row.Cells()[index]); !IsNone(word))
			column.push_back({word, Text(row.Cells()[0])});
	}
	return column;
}

// "weapon_14" belongs to row 14, "icon_wing_04" to row 3904.
bool RowChecker::CheckNumbers(const Text &title, const Column &column)
{
	size_t ownCount = 0;
	Column odd;
	for(const Cell &cell : column) {
		// "string_jiguang1miaoshu" in row 3106 counts lasers.
		const Text number = IsPlainNumber(cell.word) ? "" : NumberIn(cell.word);
		if(!number.empty() && cell.row.ends_with(number))
			++ownCount;
		else if(number.size() + 2 >= cell.row.size())
			odd.push_back(cell);
	}
	if(odd.size() > MOST_ODD_ROWS || ownCount < ENOUGH_ROWS * odd.size())
		return true;
	for(const auto &[word, row] : odd)
		Report(row, title + " has the row's own number everywhere else, and here it is " + word);
	return odd.empty();
}

// What each row has for itself: a name, a thing, a show.
void RowChecker::CheckCopies(const Text &title, const Column &column)
{
	static const regex THING("(item|skill|slot|slot_machine)_id"), SHARED(".*icon.*|rank.*|product");
	map<Text, Text> rowsOfWords;
	vector<pair<Cell, Text>> copies;
	for(const Cell &cell : column) {
		// Several rows may well give coins or diamonds.
		const bool isThing = regex_match(title, THING) && cell.word.size() > Text("102").size();
		if(regex_match(title, SHARED) || Texts::Contains(cell.word, ",") || (IsPlainNumber(cell.word) && !isThing))
			continue;
		if(const auto [first, isNew] = rowsOfWords.emplace(cell.word, cell.row); !isNew)
			copies.emplace_back(cell, first->second);
	}
	if(copies.size() > MOST_ODD_ROWS || rowsOfWords.size() < ENOUGH_ROWS * copies.size())
		return;
	for(const auto &[cell, first] : copies)
		Report(cell.row, "row " + first + " has the " + title + " " + cell.word + ", too, and each row needs its own");
}

// Steps of prizes, and what has to be reached for them.
void RowChecker::CheckOrder(const Text &title, const Column &column)
{
	static const regex STEP(R"(threshold_value|active_value|accumulative_amount|[Mm]in_\w+|prize\d_number|reward_number(_\d)?)");
	if(column.size() <= ENOUGH_ROWS || !regex_match(title, STEP) || !ranges::all_of(column, IsPlainNumber, &Cell::word))
		return;
	vector<double> numbers;
	for(const Cell &cell : column)
		numbers.push_back(atof(cell.word.c_str()));
	const bool isFalling = numbers.front() > numbers.back();
	if(isFalling)
		ranges::reverse(numbers);
	optional<size_t> odd = FindOddStep(numbers);
	if(!odd && IsClimbing(numbers) && LeapsAtEnd(numbers))
		odd = numbers.size() - 1;
	if(odd) {
		const Cell &cell = column[isFalling ? column.size() - 1 - *odd : *odd];
		Report(cell.row, title + (isFalling ? " falls" : " climbs") + " from row to row, and " + cell.word + " does not fit in");
	}
}

// target1 and target2, or the pictures of a boss's ball and of what he carries in it.
void RowChecker::CheckTwins(size_t first, size_t second)
{
	static const regex NUMBERED(R"((target|prize|reward)\d(_type)?)");
	const Text title(rows[0].ColumnNames()[first]), other(rows[0].ColumnNames()[second]);
	const bool areNumbered = regex_match(title, NUMBERED) && regex_match(other, NUMBERED);
	Column same;
	for(const Config::RowReader &row : rows) {
		const Text word(row.Cells()[first]);
		if(word == row.Cells()[second] && !IsNone(word) && (areNumbered || Texts::Contains(word, "_")))
			same.push_back({word, Text(row.Cells()[0])});
	}
	if(same.size() == 1 && rows.size() > ENOUGH_ROWS)
		Report(same[0].row, title + " and " + other + " are both " + same[0].word + ", and differ in all other rows");
}

// icon and big_icon, target1 and target1_icon, slot_machine_id and slot_id
void RowChecker::CheckPairs(size_t first, size_t second)
{
	static const regex PAIRED(".*(icon|slot_id)");
	vector<const Config::RowReader *> odd;
	for(const Config::RowReader &row : rows) {
		if(row.Cells()[first] != row.Cells()[second])
			odd.push_back(&row);
	}
	const Text title(rows[0].ColumnNames()[first]), other(rows[0].ColumnNames()[second]);
	if(odd.size() > MOST_ODD_ROWS || rows.size() < ENOUGH_ROWS * odd.size() + 1 || !regex_match(other, PAIRED))
		return;
	for(const Config::RowReader *row : odd) {
		Report(Text(row->Cells()[0]),
			title + " is " + Text(row->Cells()[first]) + ", and " + other + " " + Text(row->Cells()[second]) +
				": they are the same in all other rows");
	}
}

// A shot and its net are drawn alike: bullet_gold and net_gold.
void RowChecker::CheckNets(size_t shot, size_t net)
{
	if(Text(rows[0].ColumnNames()[shot]) + "_node" != rows[0].ColumnNames()[net])
		return;
	for(const Config::RowReader &row : rows) {
		const Text bullet(row.Cells()[shot]), around(row.Cells()[net]);
		if(!Texts::Contains(around, bullet.substr(bullet.find('_') + 1)))
			Report(Text(row.Cells()[0]), "a cannon's shot and its net are alike, and here are " + bullet + " and " + around);
	}
}

// "effect_explode_tg" among names like "effect_prefab_fh", when another column has those that explode.
void RowChecker::CheckStems(size_t own, size_t other)
{
	const auto stemOf = [](const Cell &cell) { return cell.word.substr(0, cell.word.rfind('_') + 1); };
	const Column column = ColumnAt(own), others = ColumnAt(other);
	for(const Cell &cell : column) {
		const Text stem = stemOf(cell);
		// Texts of all kinds begin alike.
		if(stem.empty() || stem == "string_" || ranges::count(column, stem, stemOf) > 1)
			continue;
		if(ranges::count(others, stem, stemOf) >= ptrdiff_t(ENOUGH_ROWS)) {
			const vector<string_view> &titles = rows[0].ColumnNames();
			Report(cell.row, cell.word + " stands in " + Text(titles[own]) + ", and all others like it in " + Text(titles[other]));
		}
	}
}

// What is true (1) or not (0).
void RowChecker::CheckFlags(const Text &title, size_t index)
{
	static const regex AMOUNT(".*(number|price|value|level|multiple|show).*");
	Column odd;
	for(const Config::RowReader &row : rows) {
		if(const Text word(row.Cells()[index]); word != "0" && word != "1")
			odd.push_back({word, Text(row.Cells()[0])});
	}
	constexpr int GREATEST_SCALE = 5;
	for(const Cell &cell : ColumnAt(index)) {
		if(title.ends_with("scale") && atof(cell.word.c_str()) > GREATEST_SCALE)
			Report(cell.row, title + " is " + cell.word + " times as large, which would fill the screen");
	}
	const bool isOdd = odd.size() == 1 && IsPlainNumber(odd[0].word) && atoi(odd[0].word.c_str()) > 1;
	if(isOdd && rows.size() > ENOUGH_ROWS && !regex_match(title, AMOUNT))
		Report(odd[0].row, title + " is 0 or 1 in all other rows, and here it is " + odd[0].word);
}

// Chances are parts of ten thousand.
void RowChecker::CheckChances(const Text &title, const Column &column)
{
	constexpr int ALL = 10'000;
	if(title != "probability")
		return;
	int64_t sum = 0;
	for(const Cell &cell : column)
		sum += atoi(cell.word.c_str());
	if(sum == ALL)
		return;
	// The one that lacks a zero, or has one too many.
	const auto odd = ranges::find_if(column, [&](const Cell &cell) {
		const int chance = atoi(cell.word.c_str());
		return sum + 9 * chance == ALL || sum - chance + chance / 10 == ALL;
	});
	Report((odd == column.end() ? column.front() : *odd).row, "the chances add up to " + to_string(sum) + ", and not to " + to_string(ALL));
}

// The picture beside a thing is its own, or a greater heap of it: icon_gold3.
void RowChecker::CheckIcons()
{
	// reward1_type and reward1_icon, prize1 and prize1_icon, item_id and icon
	static const regex KIND("_?(type|icon|item_id|number)");
	const vector<string_view> &titles = rows[0].ColumnNames();
	map<Text, size_t> things;
	for(size_t i = 0; i < titles.size(); ++i) {
		const Text title(titles[i]), stem = regex_replace(title, KIND, "");
		if(Texts::Contains(title, "number"))
			CheckAmounts(things.contains(stem) ? things[stem] : i, i);
		else if(!Texts::Contains(title, "icon"))
			things[stem] = i;
		else if(const auto thing = things.find(stem); thing != things.end()) {
			for(const Config::RowReader &row : rows) {
				const Text item(row.Cells()[thing->second]), icon(row.Cells()[i]);
				const Text own = Config::GetItemIcon(atoi(item.c_str()));
				const bool isHeap = icon.starts_with(own) && IsPlainNumber(icon.substr(own.size()));
				if(!own.empty() && !isHeap)
					Report(Text(row.Cells()[0]), title + " is " + icon + ", and " + item + " has the picture " + own);
			}
		}
	}
}

// Coins are given by the thousand, diamonds by the dozen.
void RowChecker::CheckAmounts(size_t thing, size_t number)
{
	constexpr int FEWEST_COINS = 500, MOST_DIAMONDS = 10'000;
	for(const Config::RowReader &row : rows) {
		const int item = atoi(Text(row.Cells()[thing]).c_str()), count = atoi(Text(row.Cells()[number]).c_str());
		const bool isTooFew = item == CurrencyId::COINS && count < FEWEST_COINS;
		const bool isTooMuch = item == CurrencyId::DIAMONDS && count > MOST_DIAMONDS;
		if(thing != number && (isTooFew || isTooMuch)) {
			Report(Text(row.Cells()[0]),
				to_string(count) + (isTooFew ? " coins are less than a shot" : " diamonds are a fortune") +
					": are coins (101) and diamonds (102) mixed up?");
		}
	}
}

// The text of a task says how much it asks for: "Catch 10 fish".
void RowChecker::CheckGoals()
{
	static const regex GOAL("number|.*_goal"), TEXT("target|.*_description"), NUMBER("\\d+");
	const vector<string_view> &titles = rows[0].ColumnNames();
	const auto find = [&](const regex &title) {
		return size_t(ranges::find_if(titles, [&](string_view name) { return regex_match(Text(name), title); }) - titles.begin());
	};
	const size_t goal = find(GOAL), description = find(TEXT);
	for(const Config::RowReader &row : rows) {
		if(max(goal, description) >= titles.size())
			return;
		const Text asked(row.Cells()[goal]), words = ProjectFiles::TextOf(Text(row.Cells()[description]), ProjectFiles::ENGLISH);
		const Text digits = Texts::Replace(words, ",", "");
		smatch number;
		// "Catch a golden fish" asks for one.
		if(!words.empty() && asked != (regex_search(digits, number, NUMBER) ? number.str() : "1"))
			Report(Text(row.Cells()[0]), Text(titles[goal]) + " is " + asked + ", and players read \"" + words + "\"");
	}
}
}
