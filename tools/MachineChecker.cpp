#include "MachineChecker.h"

#include "Bets.h"
#include "Dealer.h"
#include "Files.h"
#include "Levels.h"
#include "MachineView.h"
#include "ProjectFiles.h"
#include "ReelSymbol.h"
#include "SlotsActionWindow.h"

using namespace std;
namespace fs = std::filesystem;

namespace Rivu {
using namespace ProjectFiles;

namespace {
	const Text MACHINES = "content/config/ct_slots_machines";
	const Text HALL = "sandbox/slots/hall.json";
	const Text RULES = "sandbox/slots/machines/";

	// Adds the letters of the symbols that these reels have a picture for.
	void AddDrawnSymbols(Node &reels, const List<Json::Member> &symbols, set<Text> &drawn)
	{
		for(Ref<NS_SLOTS::ReelSymbol> cell : reels.FindAll<NS_SLOTS::ReelSymbol>(WITH_HIDDEN)) {
			for(Ref<Node> art : cell->arts) {
				for(const auto &[letter, code] : symbols) {
					if(art->name == to_string(cell->PictureCode(code.As<int>())))
						drawn.insert(letter);
				}
			}
		}
	}

	// The names of rules that the dealers read: rules.At("wheel"), READ(rules, rows, lines), TourValue("HoldGame") for "tourHoldGame".
	set<Text> AskedRules()
	{
		static const regex ASKED(R"-((?:rules\.(?:At|Has)\(|TourValue\(|ReadMember\(rules, )"(\w+)"|READ\(rules, ([\w, ]+))-"),
			WORD(R"(\w+)");

		set<Text> asked;
		for(const auto &entry : fs::directory_iterator(Paths::Root() + "sandbox/slots")) {
			if(entry.is_regular_file()) {
				Text code = Files::ReadBytes(entry.path());
				for(sregex_iterator found(code.begin(), code.end(), ASKED), end; found != end; ++found) {
					Text names = found->str(1) + found->str(2);
					asked.insert(sregex_token_iterator(names.begin(), names.end(), WORD), sregex_token_iterator());
				}
			}
		}
		return asked;
	}
}

void MachineChecker::CheckMachines()
{
	map<Text, Text> idsInHall;
	for(const Json &machine : Items(ReadJson(HALL)))
		idsInHall[machine.At("slot_folder_name").ToText()] = machine.At("slot_id").ToText();

	for(const auto &entry : fs::directory_iterator(Paths::Root() + RULES)) {
		const Text name = entry.path().stem();
		CheckRules(name, idsInHall[name]);
	}
	for(const Json &machine : Items(ReadJson(HALL)))
		CheckHallEntry(machine);
	for(const Text &name : Config::localSlotsMachines.rows.Keys())
		CheckMachineRow(name);
}

void MachineChecker::CheckRules(const Text &name, const Text &idInHall)
{
	const Text file = RULES + name + ".json";
	const Obj<Config::SlotMachineLocalCfg> row = Config::localSlotsMachines.Get(name);
	const Json rules = ReadJson(file);
	if(!references.Expect(bool(row), file, "", MACHINES + " has no row for " + name) || !rules)
		return;

	const size_t knownMistakes = references.mistakes.size();
	// Of three places the one that differs from both others is wrong.
	const Text id = rules.At("gameId").ToText();
	if(idInHall == id) {
		references.Expect(row->slotId == id, MACHINES, RowOf(name),
			"slot_id is " + row->slotId + ", and " + file + " and " + HALL + " say " + id);
	}
	else
		references.Expect(row->slotId == id, file, "gameId", MACHINES + " says " + row->slotId);

	try {
		CheckBets(file, rules);
		CheckRuleNames(file, rules);
		CheckPays(file, rules);
		CheckChoices(file, rules);
		CheckJackpots(file, rules);
		CheckReels(file, rules);
		CheckTours(file, rules);
		CheckLines(file, rules);
	}
	catch(const Error &e) {
		// "three" read as a whole number
		return references.Report(file, e.message.substr(0, e.message.find(" read as ")), e.message);
	}

	if(IsBundleNameRight(name, *row))
		CheckView(file, rules, row->slotNameLower + "_prefab");
	// Wrong rules cannot be played.
	if(references.mistakes.size() == knownMistakes)
		CheckPayback(file, name);
}

void MachineChecker::CheckHallEntry(const Json &machine)
{
	const Text name = machine.At("slot_folder_name").ToText();
	const Text id = machine.At("slot_id").ToText();
	const Obj<Config::SlotMachineLocalCfg> row = Config::localSlotsMachines.Get(name);
	if(!references.Expect(bool(row), HALL, Quoted(name), MACHINES + " has no row for " + name))
		return;
	// If the rules have this id, too, the row is wrong, which CheckRules reports.
	const bool isInRules = ReadJson(RULES + name + ".json").At("gameId").ToText() == id;
	references.Expect(row->slotId == id || isInRules, HALL, Quoted(id), MACHINES + " says " + row->slotId + " for " + name + ", not " + id);
}

void MachineChecker::CheckMachineRow(const Text &name)
{
	const Obj<Config::SlotMachineLocalCfg> row = Config::localSlotsMachines.Get(name);
	if(!IsBundleNameRight(name, *row))
		return;
	auto expect = [&](bool isThere, const Text &what) { references.Expect(isThere, MACHINES, name + "\t", name + " has no " + what); };
	auto expectIn = [&](const Text &file, const Text &word, const Text &what) {
		expect(Read(file).find(word) != Text::npos, what + " in " + file);
	};
	expectIn(HALL, Quoted(name), "place");
	const Text groups = Read("content/groups");
	const Text bundles = row->slotNameLower + "_*";
	const bool hasGroup = Texts::Contains(groups, RowOf(name)) || Texts::Contains(groups, "\n" + name + " ");
	if(!hasGroup && Texts::Contains(groups, bundles))
		references.Report("content/groups", bundles, "the bundles of " + name + " are fetched by its name: this line begins with it");
	else
		expect(hasGroup, "line, by which it is fetched, in content/groups");
	expectIn("content/atlas_banner/banner.atlas", "Marquee_icon_" + row->slotId + "\t", "Marquee_icon_" + row->slotId);
	expect(references.HasTextKey("game_type_" + row->slotId), "name: game_type_" + row->slotId + " in content/config/ct_language_key");

	const Text folder = row->slotNameLower + "_prefab";
	set<Text> templates{"slots_entrance/" + row->slotNameLower, folder + "/GameView", folder + "/Rule"};
	// The game would replace known templates that nobody has drawn by plain placeholders.
	if(Obj<Bundle> bundle = Bundle::ByName(folder)) {
		for(const Text &known : bundle->Names(AssetKind::TEMPLATE))
			templates.insert(folder + "/" + known);
	}
	for(const Text &file : templates)
		expect(IsDrawn(file), "content/" + file + ".yaml");
}

// All of a machine's bundles begin with this name.
bool MachineChecker::IsBundleNameRight(const Text &name, const Config::SlotMachineLocalCfg &row)
{
	const Text folder = "content/" + row.slotNameLower + "_prefab";
	return references.Expect(Files::Exists(Paths::Root() + folder), MACHINES, RowOf(name),
		"there is no " + folder + ", which slot_name_lower names");
}

void MachineChecker::CheckRuleNames(const Text &file, const Json &rules)
{
	static const set<Text> asked = AskedRules();
	static const regex TOUR("^(otherTour|tour)");
	for(const auto &[name, value] : Members(rules)) {
		// The members that a tour adds to its pictures are listed by the pictures' numbers.
		if(regex_search(name, TOUR)) {
			const int pictures = rules.At(name.starts_with("other") ? "otherTour" : "tour").Size();
			for(const auto &[number, added] : Members(value)) {
				references.Expect(atoi(number.c_str()) < pictures, file, Quoted(name),
					"the tour has no picture " + number + ", but 0 to " + to_string(pictures - 1));
			}
		}

		// "numberWeights" are those of "numbers".
		if(name.ends_with("Weights")) {
			const Json values = rules.At(name.substr(0, name.rfind("Weights")) + "s");
			if(values && values.Size() != value.Size())
				references.Report(file, Quoted(name), to_string(value.Size()) + " weights for " + to_string(values.Size()) + " values");
		}

		const Text ofTour = regex_replace(name, TOUR, "");
		references.Expect(ofTour.empty() || asked.contains(name) || asked.contains(ofTour), file, Quoted(name), "no machine has " + name);
	}
}

void MachineChecker::CheckPays(const Text &file, const Json &rules)
{
	const size_t reels = rules.At("strips").At("normal").Size();
	for(const auto &[letter, pays] : Members(rules.At("pays"))) {
		CheckSymbols(file, rules, letter);
		// The pays are those for three of a kind, four, and so on.
		references.Expect(size_t(pays.Size()) + 2 == reels, file, Quoted(letter) + ": [",
			letter + " pays " + to_string(pays.Size()) + " ways on " + to_string(reels) + " reels");
	}

	// The numbers of symbols that begin free games: 3, 4, 5.
	for(const char *games : {"freeGames", "moreFreeGames"}) {
		int needed = 0;
		for(const auto &[symbols, count] : Members(rules.At(games))) {
			if(!references.Expect(atoi(symbols.c_str()), file, Quoted(symbols),
				   "\"" + Text(games) + "\" are listed by the number of their symbols, and " + symbols + " is none"))
				break;
			references.Expect(!needed || atoi(symbols.c_str()) == needed + 1, file, Quoted(symbols) + ": " + count.ToText(),
				symbols + " symbols begin free games, and " + to_string(needed + 1) + " begin none");
			needed = atoi(symbols.c_str());
		}
		references.Expect(!needed || needed >= int(reels), file, Quoted(Text(games)),
			to_string(needed) + " symbols begin free games, and " + to_string(needed + 1) + " begin none");
	}
}

// The player chooses among games by their numbers; "any" is one of several.
void MachineChecker::CheckChoices(const Text &file, const Json &rules)
{
	const Json choices = rules.At("choices");
	for(const auto &[number, games] : Members(choices)) {
		for(const Json &other : Items(games.IsObject() ? games.At("any") : Json())) {
			references.Expect(choices.Has(other.ToText()), file, Quoted(other.ToText()),
				"choice " + number + " leads to " + other.ToText() + ", which is none of the \"choices\"");
		}
	}
}

// Wheels and tours name jackpots, or free games: ["mini", "free 8"], {"8": "grand"}.
void MachineChecker::CheckJackpots(const Text &file, const Json &rules)
{
	static const set<Text> KNOWN{"mini", "minor", "major", "grand"};
	const Json jackpots = rules.At("jackpots");
	for(const auto &[name, worth] : Members(jackpots)) {
		references.Expect(KNOWN.contains(name), file, Quoted(name), "there is no jackpot " + name + ", but mini, minor, major and grand");
	}
	vector<Text> named;
	for(const Json &prize : Items(rules.At("wheel")))
		named.push_back(prize.ToText());
	for(const auto &[picture, prize] : Members(rules.At("tourJackpots")))
		named.push_back(prize.ToText());
	for(const Text &name : named) {
		references.Expect(jackpots.Has(name) || regex_match(name, regex("free \\d+")), file, Quoted(name),
			"\"jackpots\" has no " + name + ", and free games are written as \"free 8\"");
	}
}

void MachineChecker::CheckBets(const Text &file, const Json &rules)
{
	int64_t lower = 0;
	for(const Json &bet : Items(rules.At("bets"))) {
		references.Expect(bet.As<int64_t>() > lower, file, Quoted("bets"), "the bet " + bet.ToText() + " follows " + to_string(lower));
		lower = bet.As<int64_t>();
	}

	// Each step of the levels promises a higher bet at every machine.
	int64_t before = 0;
	for(const Levels::BetStep &step : Levels::BET_STEPS) {
		const int64_t highest = step.multiple * Bets::LOWEST;
		bool hasBet = false;
		for(const Json &bet : Items(rules.At("bets")))
			hasBet |= bet.As<int64_t>() > before && bet.As<int64_t>() <= highest;
		references.Expect(hasBet, file, Quoted("bets"),
			"\"bets\" has none above " + to_string(before) + " and up to " + to_string(highest) + ", which a new level promises");
		before = highest;
	}
}

void MachineChecker::CheckReels(const Text &file, const Json &rules)
{
	constexpr int FIRST_SPECIAL = 1100;
	set<char> dealt;
	const int reels = rules.At("strips").At("normal").Size();
	for(const auto &[game, strips] : Members(rules.At("strips"))) {
		references.Expect(strips.Size() == reels, file, Quoted(game) + ": [",
			"\"" + game + "\" has " + to_string(strips.Size()) + " reels, and \"normal\" has " + to_string(reels));
		for(const Json &strip : Items(strips)) {
			const Text letters = strip.ToText();
			CheckSymbols(file, rules, letters);
			dealt.insert(letters.begin(), letters.end());
		}
	}

	// Wild symbols, and those that begin games, have higher numbers.
	map<int, Text> lettersOfNumbers;
	for(const auto &[letter, code] : Members(rules.At("symbols"))) {
		const auto [known, isNew] = lettersOfNumbers.emplace(code.As<int>(), letter);
		references.Expect(isNew, file, Quoted(letter) + ": " + code.ToText(),
			letter + " has the number " + code.ToText() + ", which " + known->second + " has, too");
		references.Expect(!dealt.contains(letter[0]) || code.As<int>() >= FIRST_SPECIAL || rules.At("pays").Has(letter), file, "\"pays\"",
			letter + " is on the reels, and \"pays\" has no " + letter);
	}
}

void MachineChecker::CheckTours(const Text &file, const Json &rules)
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
			references.Expect(picture.Size() == rows, file, isAnyGood ? written + "]" : "\"rows\"",
				"there are " + to_string(rows) + " rows, and a picture of \"" + tour + "\" has " + to_string(picture.Size()));
			for(const Json &row : Items(picture)) {
				CheckSymbols(file, rules, row.ToText());
				CheckLength(file, rules, row.ToText());
			}
		}
	}
}

// A line has the number of its row on each reel.
void MachineChecker::CheckLines(const Text &file, const Json &rules)
{
	const int rows = rules.At("rows").As<int>();
	for(const Json &line : Items(rules.At("lines"))) {
		CheckLength(file, rules, line.ToText());
		for(char row : line.ToText())
			references.Expect(row >= '0' && row < '0' + rows, file, Quoted(line.ToText()), Text("there is no row ") + row);
	}
}

void MachineChecker::CheckLength(const Text &file, const Json &rules, const Text &cells)
{
	const size_t reels = rules.At("strips").At("normal").Size();
	references.Expect(cells.size() == reels, file, Quoted(cells), to_string(cells.size()) + " reels in place of " + to_string(reels));
}

void MachineChecker::CheckSymbols(const Text &file, const Json &rules, const Text &letters)
{
	for(char letter : letters)
		references.Expect(rules.At("symbols").Has(Text(1, letter)), file, Quoted(letters), "\"symbols\" has no " + Text(1, letter));
}

// Finds only what is far off: `build/fast/reels` tells the exact payback.
void MachineChecker::CheckPayback(const Text &file, const Text &machine)
{
	constexpr int SPINS = 5000, MAX_FREE_GAMES = 10'000;
	constexpr int64_t BET = 10'000;
	Account account;
	Obj<Dealer> dealer = Dealer::Create(machine, account);

	try {
		for(int i = 0; i < SPINS; ++i) {
			dealer->Spin(BET);
			for(int more = 0; dealer->FreeSpins() || dealer->HasOpenChoice(); ++more) {
				if(more == MAX_FREE_GAMES)
					throw Error("its free games never end");
				if(dealer->HasOpenChoice())
					dealer->Choose(Json::Object());
				else
					dealer->Spin(BET);
			}
		}
	}
	catch(const exception &e) {
		references.Report(file, "", "it cannot be played: " + Text(e.what()));
		return;
	}

	const int64_t percent = 100 * dealer->GetTotals().won / max<int64_t>(dealer->GetTotals().paid, 1);
	references.Expect(percent > 60 && percent < 150, file, "\"pays\"",
		"it gives back some " + to_string(percent) + " % of what is staked, and 95 are right");
}

void MachineChecker::CheckView(const Text &file, const Json &rules, const Text &bundleName)
{
	const List<Json::Member> symbols = Members(rules.At("symbols"));
	set<Text> drawn;
	Obj<Bundle> bundle = Bundle::ByName(bundleName);
	for(const Text &name : bundle ? bundle->Names(AssetKind::TEMPLATE) : vector<Text>()) {
		if(Obj<Template> made = bundle->Load<Template>(name)) {
			CheckWindows(bundleName, name, *made->root, rules);
			AddDrawnSymbols(*made->root, symbols, drawn);
		}
	}

	for(const auto &[letter, code] : symbols) {
		// With held coins the letter C stands for any of them, and has no picture of its own.
		if(letter != "C" || !rules.Has("holdGame")) {
			references.Expect(drawn.contains(letter), file, Quoted(letter) + ": " + code.ToText(),
				"content/" + bundleName + " has no picture for " + code.ToText() + ", " + letter);
		}
	}
}

void MachineChecker::CheckWindows(const Text &bundle, const Text &name, Node &root, const Json &rules)
{
	using enum NS_SLOTS::SLOTS_SWITCH_GAME_TYPE;
	auto expect = [&](const Text &window) {
		references.Expect(window.empty() || IsDrawn(bundle + "/" + window),
			references.FileNaming(window, "content/" + bundle + "/" + name + ".yaml"), window,
			"there is no content/" + bundle + "/" + window + ".yaml");
	};

	for(Ref<NS_SLOTS::SlotsActionWindow> window : root.FindAll<NS_SLOTS::SlotsActionWindow>(WITH_HIDDEN))
		expect(window->next);
	Ref<NS_SLOTS::MachineView> view = root.Get<NS_SLOTS::MachineView>();
	if(!view)
		return;
	expect(view->freeGame);
	expect(view->chooser);
	for(auto gameSwitch : {NORMAL_TO_FREE, FREE_TO_NORMAL, FREE_TO_FREE}) {
		if(rules.Has(gameSwitch == FREE_TO_FREE ? "moreFreeGames" : "freeGames"))
			expect(view->WindowFor(gameSwitch));
	}

	// Not every machine has these games, but a game that has one of its parts needs them all.
	const vector<Text> bonusGame{view->bonusGame, view->WindowFor(NORMAL_TO_BONUS), view->WindowFor(BONUS_TO_NORMAL)};
	const vector<Text> fortuneGame{view->fortuneGame, view->WindowFor(NORMAL_TO_FORTUNE), view->WindowFor(FORTUNE_TO_NORMAL)};
	for(const vector<Text> &parts : {bonusGame, fortuneGame}) {
		if(ranges::any_of(parts, [&](const Text &part) { return !part.empty() && IsDrawn(bundle + "/" + part); }))
			ranges::for_each(parts, expect);
	}
}
}
