#include "RulesChecker.h"

#include "ProjectFiles.h"
#include "WordSearch.h"
#include "client/core/Jackpot.h"
#include "engine/system/Files.h"
#include "engine/system/Paths.h"
#include "sandbox/shared/Bets.h"
#include "sandbox/shared/Levels.h"

using namespace std;
namespace fs = std::filesystem;

namespace Rivu {
using namespace ProjectFiles;

namespace {
	// The names of all rules that machines read.
	set<Text> AskedRules()
	{
		// rules.At("wheel"), or tour.RuleFor("HoldGame") for "tourHoldGame"
		static const regex ONE(R"-((?:rules\.(?:At|Has)\(|tour\.RuleFor\(|ReadMember\(rules, )"(\w+)")-");
		static const regex SEVERAL(R"(READ\(rules, ([\w, ]+))");

		set<Text> asked;
		EachFile(Paths::Root() + "sandbox/slots", {".h", ".cpp"}, [&](const fs::path &file) {
			const Text code = Files::ReadBytes(file);
			EachMatch(code, ONE, [&](const smatch &match) { asked.insert(match[1]); });
			EachMatch(code, SEVERAL, [&](const smatch &match) { AddWords(match[1], asked); });
		});
		return asked;
	}
}

void RulesChecker::Check()
{
	CheckNumbers(rules);
	CheckBets();
	CheckNames();
	CheckPays();
	CheckChoices();
	CheckJackpots();
	CheckReels();
	CheckTours();
	CheckLines();
}

// "freeGames": {"3": "8"}
void RulesChecker::CheckNumbers(const Json &value)
{
	static const regex NUMBER(R"(-?\d+(\.\d+)?)");
	for(const auto &[name, member] : Members(value)) {
		// What a tour adds to its pictures may be a few letters, or digits.
		if(name.starts_with("tour") || name.starts_with("otherTour"))
			continue;
		const Text place = Quoted(name) + ": " + member.Dump();
		Expect(!member.IsText() || !regex_match(member.ToText(), NUMBER), place,
			"a number has no quotes: " + Quoted(name) + ": " + member.ToText());
		CheckNumbers(member);
	}
}

void RulesChecker::CheckNames()
{
	static const set<Text> asked = AskedRules();
	static const regex TOUR("^(otherTour|tour)");
	for(const auto &[name, value] : Members(rules)) {
		// The members that a tour adds to its pictures are listed by the pictures' numbers.
		if(regex_search(name, TOUR)) {
			const int pictures = rules.At(name.starts_with("other") ? "otherTour" : "tour").Size();
			for(const auto &[number, added] : Members(value)) {
				Expect(atoi(number.c_str()) < pictures, Quoted(name),
					"the tour has no picture " + number + ", but 0 to " + to_string(pictures - 1));
			}
		}

		// "numberWeights" are those of "numbers".
		if(name.ends_with("Weights")) {
			const Json values = rules.At(name.substr(0, name.rfind("Weights")) + "s");
			if(values && values.Size() != value.Size())
				Report(Quoted(name), to_string(value.Size()) + " weights for " + to_string(values.Size()) + " values");
		}

		const Text ofTour = regex_replace(name, TOUR, "");
		Expect(ofTour.empty() || asked.contains(name) || asked.contains(ofTour), Quoted(name), "no machine has " + name);
	}
}

void RulesChecker::CheckPays()
{
	const size_t reels = rules.At("strips").At("normal").Size();
	for(const auto &[letter, pays] : Members(rules.At("pays"))) {
		CheckSymbols(letter);
		// The pays are those for three of a kind, four, and so on.
		Expect(size_t(pays.Size()) + 2 == reels, Quoted(letter) + ": [",
			letter + " pays " + to_string(pays.Size()) + " ways on " + to_string(reels) + " reels");
		for(int i = 1; i < pays.Size(); ++i) {
			Expect(pays.At(i - 1).As<double>() <= pays.At(i).As<double>(), Quoted(letter) + ": [",
				letter + " pays less for " + to_string(i + 3) + " than for " + to_string(i + 2));
		}
	}

	// The numbers of symbols that begin free games: 3, 4, 5.
	for(const char *games : {"freeGames", "moreFreeGames"}) {
		int needed = 0, fewer = 0;
		for(const auto &[symbols, count] : Members(rules.At(games))) {
			if(!Expect(atoi(symbols.c_str()), Quoted(symbols),
				   "\"" + Text(games) + "\" are listed by the number of their symbols, and " + symbols + " is none"))
				break;
			Expect(!needed || atoi(symbols.c_str()) == needed + 1, Quoted(symbols) + ": " + count.ToText(),
				symbols + " symbols begin free games, and " + to_string(needed + 1) + " begin none");
			needed = atoi(symbols.c_str());
			const int won = atoi(count.ToText().c_str());
			Expect(won >= fewer, Quoted(symbols) + ": " + count.ToText(),
				symbols + " symbols begin " + to_string(won) + " free games, and " + to_string(needed - 1) + " begin " + to_string(fewer));
			fewer = won;
		}
		Expect(!needed || needed >= int(reels), Quoted(Text(games)),
			to_string(needed) + " symbols begin free games, and " + to_string(needed + 1) + " begin none");
	}
}

// The player chooses among games by their numbers; "any" is one of several.
void RulesChecker::CheckChoices()
{
	const Json choices = rules.At("choices");
	for(const auto &[number, games] : Members(choices)) {
		for(const Json &other : Items(games.IsObject() ? games.At("any") : Json())) {
			Expect(choices.Has(other.ToText()), Quoted(other.ToText()),
				"choice " + number + " leads to " + other.ToText() + ", which is none of the \"choices\"");
		}
	}
}

// Wheels and tours name jackpots, or free games: ["mini", "free 8"], {"8": "grand"}.
void RulesChecker::CheckJackpots()
{
	const Json jackpots = rules.At("jackpots");
	for(const auto &[name, worth] : Members(jackpots)) {
		const bool isKnown = ranges::find(Jackpots::ALL, name, &Jackpots::NameOf) != end(Jackpots::ALL);
		Expect(isKnown, Quoted(name), "there is no jackpot " + name + ", but mini, minor, major and grand");
	}

	vector<Text> named;
	for(const Json &prize : Items(rules.At("wheel")))
		named.push_back(prize.ToText());
	for(const auto &[picture, prize] : Members(rules.At("tourJackpots")))
		named.push_back(prize.ToText());
	for(const Text &name : named) {
		Expect(jackpots.Has(name) || regex_match(name, regex("free \\d+")), Quoted(name),
			"\"jackpots\" has no " + name + ", and free games are written as \"free 8\"");
	}
}

void RulesChecker::CheckBets()
{
	int64_t lower = 0;
	for(const Json &bet : Items(rules.At("bets"))) {
		Expect(bet.As<int64_t>() > lower, Quoted("bets"), "the bet " + bet.ToText() + " follows " + to_string(lower));
		lower = bet.As<int64_t>();
	}

	// Each step of the levels promises a higher bet at every machine.
	int64_t before = 0;
	for(const Levels::BetStep &step : Levels::BET_STEPS) {
		const int64_t highest = step.multiple * Bets::LOWEST;
		bool hasBet = false;
		for(const Json &bet : Items(rules.At("bets")))
			hasBet |= bet.As<int64_t>() > before && bet.As<int64_t>() <= highest;
		Expect(hasBet, Quoted("bets"),
			"\"bets\" has none above " + to_string(before) + " and up to " + to_string(highest) + ", which a new level promises");
		before = highest;
	}
}

void RulesChecker::CheckReels()
{
	constexpr int FIRST_SPECIAL = 1100;
	set<char> dealt;
	const int reels = rules.At("strips").At("normal").Size();
	for(const auto &[game, strips] : Members(rules.At("strips"))) {
		Expect(strips.Size() == reels, Quoted(game) + ": [",
			"\"" + game + "\" has " + to_string(strips.Size()) + " reels, and \"normal\" has " + to_string(reels));
		for(const Json &strip : Items(strips)) {
			const Text letters = strip.ToText();
			CheckSymbols(letters);
			dealt.insert(letters.begin(), letters.end());
		}
	}

	// Wild symbols, and those that begin games, have higher numbers.
	map<int, Text> lettersOfNumbers;
	for(const auto &[letter, code] : Members(rules.At("symbols"))) {
		const auto [known, isNew] = lettersOfNumbers.emplace(code.As<int>(), letter);
		Expect(isNew, Quoted(letter) + ": " + code.ToText(),
			letter + " has the number " + code.ToText() + ", which " + known->second + " has, too");
		Expect(!dealt.contains(letter[0]) || code.As<int>() >= FIRST_SPECIAL || rules.At("pays").Has(letter), "\"pays\"",
			letter + " is on the reels, and \"pays\" has no " + letter);
	}
}

void RulesChecker::CheckTours()
{
	const int rows = rules.At("rows").As<int>();
	for(const char *tour : {"tour", "otherTour"}) {
		bool isAnyGood = false;
		for(const Json &picture : Items(rules.At(tour)))
			isAnyGood |= picture.Size() == rows;
		for(const Json &picture : Items(rules.At(tour))) {
			Text written;
			for(const Json &row : Items(picture))
				written += (written.empty() ? "[\"" : ", \"") + row.ToText() + "\"";
			Expect(picture.Size() == rows, isAnyGood ? written + "]" : "\"rows\"",
				"there are " + to_string(rows) + " rows, and a picture of \"" + tour + "\" has " + to_string(picture.Size()));
			for(const Json &row : Items(picture)) {
				CheckSymbols(row.ToText());
				CheckLength(row.ToText());
			}
		}
	}
}

// A line has the number of its row on each reel.
void RulesChecker::CheckLines()
{
	const int rows = rules.At("rows").As<int>();
	for(const Json &line : Items(rules.At("lines"))) {
		CheckLength(line.ToText());
		for(char row : line.ToText())
			Expect(row >= '0' && row < '0' + rows, Quoted(line.ToText()), Text("there is no row ") + row);
	}
}

void RulesChecker::CheckLength(const Text &cells)
{
	const size_t reels = rules.At("strips").At("normal").Size();
	Expect(cells.size() == reels, Quoted(cells), to_string(cells.size()) + " reels in place of " + to_string(reels));
}

void RulesChecker::CheckSymbols(const Text &letters)
{
	for(char letter : letters)
		Expect(rules.At("symbols").Has(Text(1, letter)), Quoted(letters), "\"symbols\" has no " + Text(1, letter));
}
}
