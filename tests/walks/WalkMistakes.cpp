// The mistakes in a walk that can be found without playing it.
#include "Walk.h"
#include "client/tables/Items.h"
#include "client/tables/Products.h"
#include "client/tables/SlotMachines.h"
#include "client/tables/Weapons.h"
#include "sandbox/table/TableRoom.h"

using namespace std;

namespace Rivu {
namespace {
	// Gives a test that owns its words as Texts, since the array behind an initializer_list is
	// gone once the call is over.
	auto IsOneOf(initializer_list<const char *> words)
	{
		return [words = vector<Text>(words.begin(), words.end())](const Text &value) { return ranges::count(words, value) > 0; };
	}

	// What `given NOTE VALUE` can arrange, where few values do anything. TestSettings describes them.
	Text MistakeInSetting(const Text &name, const Text &value)
	{
		// The number of the machine is part of the name, so it cannot stand in the table below:
		// machine12 looks for a row whose slotMachineId is 12. The value itself is not judged
		// here.
		if(smatch machine; regex_match(name, machine, regex("machine(\\d+)"))) {
			const int id = stoi(machine[1]);
			const bool isThere = bool(Config::localSlotsMachines.FindIf([=](const auto &row) { return row.slotMachineId == id; }));
			return isThere ? "" : "content/config/ct_slots_machines has no machine " + machine.str(1);
		}

		const int number = atoi(value.c_str());
		const auto isCannon = [=](const Text &) { return bool(Config::GetWeapon(number)); };
		const struct {
			const char *name;
			function<bool(const Text &)> isKnown;
			const char *told;
		} settings[] = {
			{"dice", [](const Text &dice) { return regex_match(dice, regex("[1-6]{3}")); },
				"each of the three dice shows 1 to 6: given dice 256"},
			{"room", [=](const Text &) { return TableRoom::ForRoom(number).id == number; },
				"client/core/RoomKind.h has the numbers of the rooms: given room 28001"},
			{"seat", IsOneOf({"1", "2", "3", "4"}), "there are the seats 1 to 4"},
			{"bestCannon", isCannon, "content/config/ct_weapon has the numbers of the cannons: given bestCannon 2127"},
			{"lastCannon", isCannon, "content/config/ct_weapon has the numbers of the cannons: given lastCannon 2127"},
			{"drops", IsOneOf({"season", "pearls"}), "there are season and pearls"},
			{"racePrize", IsOneOf({"chip", "dmd", "items"}), "the prizes of a race are chip, dmd and items"},
			{"cardGame", IsOneOf({"8101", "8201"}), "the card games are 8101, the mermaid's, and 8201, with chests"},
			{"holiday", IsOneOf({"0", "1", "2"}), "the holidays are 1, the pumpkin days, and 2, Christmas; 0 is none"},
			{"tour", IsOneOf({"yes", "other"}), "a tour is yes, or other, which takes the other way at each choice"},
		};
		const auto setting = ranges::find(settings, name, [](const auto &known) { return known.name; });
		// A name that is not in the table is no mistake here, and neither is a value that begins
		// with a brace, as it is filled in when the step is played. For dice 267 the test fails at
		// the 7, and the text about the dice comes back.
		return setting == end(settings) || setting->isKnown(value) || value.starts_with('{') ? "" : setting->told;
	}

	// Whether JSON can be read.
	bool IsReadable(const Text &json)
	{
		try {
			Json::Parse(json);
			return true;
		}
		catch(const exception &) {
			return false;
		}
	}

	// A number, a list or members in place of each other: nobody would read them.
	Text MistakeInForm(const Text &name, const Text &value)
	{
		// {price:..} is filled in when the step is played.
		static const regex NUMBER(R"(-?\d+(\.\d+)?|\{.*)"), TRUTH("yes|no|true|false|[01]");
		// The example stands for the type of the saved value: 1 for a number, yes for a truth, a
		// bracket for a list, a brace for members. An empty one, for an unknown name or type, lets
		// every form pass except unreadable JSON.
		const Text example = WalkWords::ExampleOf(name);
		const Text right = ": given " + name + " ";
		if((value[0] == '{' || value[0] == '[') && !value.starts_with("{price:") && !IsReadable(value))
			return "members and texts stand in quotes, yes is true: given " + name + " {\"isDone\": true}";
		// The digits that were given are kept for the advice: 1,000 becomes 1000, while a word
		// without digits gets the example 1.
		if(example == "1" && !regex_match(value, NUMBER)) {
			const Text digits = regex_replace(value, regex("\\D"), "");
			return name + " is a number" + right + (digits.empty() ? example : digits);
		}
		if(example == "yes" && !regex_match(value, TRUTH))
			return name + " is yes or no" + right + example;
		if(example.starts_with('[') && !value.starts_with('['))
			return name + " is a list" + right + example;
		return example.starts_with('{') && !value.starts_with('{') ? name + " has members" + right + example : "";
	}

	// Steps that mean something else than they say, and what was probably meant.
	Text MistakeInWords(const Text &step)
	{
		// A form has to match the whole step, and the first one that does wins, so a narrow form
		// must stand before a wider one. $1, $2 and $3 are the groups of the form: tap btnBuy for
		// 2s is told to be hold btnBuy for 2s.
		static const pair<regex, const char *> SLIPS[] = {
			{regex("tap (.+) for ([0-9.]+s)"), "a tap is short: hold $1 for $2"},
			{regex("(tap|wait text|hold) \"(.+)\""), "words stand without quotes: $1 $2"},
			{regex("(?:click|press|touch) (?:on )?(.+)"), "a finger taps: tap $1"},
			{regex("(wait .+ within \\d+)"), "a number has its unit: $1s"},
			{regex("(wait|expect) (view|scene|fish) no (.+)"), "no comes first: $1 no $2 $3"},
			{regex("(picture|beside) (.+)\\.png"), "the name of a picture has no ending: $1 $2"},
			{regex("(?:wait|expect) .*(\\{\\w+\\}).*"),
				"nobody fills in $1: {user:chip} is what the player has, {price:..} what a product costs"},
			{regex("//.*|--.*"), "a remark begins with #"},
			{regex("(wait|expect) (?:for|until|till) (.+)"), "the state follows at once: $1 $2"},
			{regex("(wait|expect) (no )?(?:window|popup) (.+)"), "a window is a view here: $1 $2view $3"},
			{regex("(wait|expect) (?!text )(?:no )?(\\w+) (?:is )?(?:gone|hidden|away|closed|not there)"),
				"what is not there has a no before it: $1 no $2"},
			{regex("(.* )?(\\d+),(\\d{1,2}[smhd])( .*)?"), "a number has a point: $2.$3"},
			{regex("(\\w+) 0th (.+)"), "the first one is the 1st: $1 1st $2"},
			{regex("seat ([05-9]|\\d\\d+) catches .*"), "there are the seats 1 to 4, not $1"},
			{regex("given day 0"), "the first day is 1: given day 1"},
			{regex("(?:drag|hold) (?:.* to )?(?:[0-9.]+ )?([2-9]|[1-9]\\d+)(?:\\.\\d+)?(?: [0-9.]+)? (?:to|for|in) .*"),
				"places are parts of the screen, from 0 to 1, and $1 is beyond it"},
		};
		for(const auto &[form, told] : SLIPS) {
			if(smatch words; regex_match(step, words, form))
				return words.format(told);
		}

		// {user:chip} is what the player has, {price:..}, {coins:..} and the like tell of a product.
		static const regex FILLED_IN(R"(\{(\w+):(\w+)\})");
		for(sregex_iterator part(step.begin(), step.end(), FILLED_IN), end; part != end; ++part) {
			const Text kind = (*part)[1], name = (*part)[2];
			// Kinds other than user and item are looked up as products, so {price:x} and {coins:x}
			// both need x in ct_store, while {user:chip} needs an item user:chip.
			const bool isProduct = kind != "user" && kind != "item";
			if(isProduct ? !Config::GetProduct(name) : !Config::GetItem(Config::GetItemId(kind + ":" + name)))
				return isProduct ? "content/config/ct_store has no " + name : "there is no " + kind + ":" + name;
		}
		return "";
	}
}

// Goes through the steps once, in order, and keeps what has happened by then: whether the game has
// begun, whether a machine was entered and which pictures were taken. One step can add more than
// one message. The number in a message counts from 1 in the list that ReadSteps gives.
vector<Text> Walk::FindMistakes(const Text &file)
{
	vector<Text> found;
	ifstream in(filesystem::path(Paths::Root()) / file);
	const vector<Text> steps = ReadSteps(in);
	set<Text> pictures;
	static const regex BEGINNING("(start|enter|open|ends over)\\b.*"), PLAY("(tap|wait|expect|hold|drag|picture)\\b.*");
	static const regex MACHINE("given (?:machine\\d+|tour) .*");
	bool hasBegun = false, wasAtMachine = false;
	for(size_t i = 0; i < steps.size(); ++i) {
		hasBegun |= regex_match(steps[i], BEGINNING);
		// exchange hands back the old state and marks the game as begun, so of several steps
		// before a beginning only the first is told: tap a, tap b gives one message, for tap a.
		if(!exchange(hasBegun, hasBegun || regex_match(steps[i], PLAY)) && regex_match(steps[i], PLAY))
			found.push_back(file + ":" + to_string(i + 1) + ": the game has not begun: start, or enter lobby, comes before this");
		const auto entersMachine = [](const Text &step) { return step == "wait scene slotsGame"; };
		wasAtMachine |= entersMachine(steps[i]);
		// A later entry would read the setting, so the step is wrong only when no step from here
		// on enters the machine again.
		if(wasAtMachine && regex_match(steps[i], MACHINE) && ranges::none_of(span(steps).subspan(i), entersMachine))
			found.push_back(file + ":" + to_string(i + 1) + ": the machine has read this when it was entered: this step comes before that");
		if(steps[i].starts_with("picture ") && !pictures.insert(steps[i]).second)
			found.push_back(file + ":" + to_string(i + 1) + ": an earlier picture has this name, too, and would be lost");
		// Words that the walk itself brings in are learnt before the step is judged, or a typed
		// name could count as misspelt here and in later steps.
		if(ranges::any_of(array{"type ", "given ", "tell ", "ask "}, [&](const char *how) { return steps[i].starts_with(how); }))
			WalkWords::Learn(steps[i]);
		if(Text mistake = MistakeIn(steps[i], WalkWords::Extent::ALL_WORDS); !mistake.empty())
			found.push_back(file + ":" + to_string(i + 1) + ": " + mistake);
	}
	return found;
}

// Gives the first mistake of a step, or an empty text. Slips come before the search for a command,
// because some of them fit a command, too, with another meaning, such as "wait 5".
Text Walk::MistakeIn(const Text &step, WalkWords::Extent extent)
{
	if(step.empty())
		return "";
	for(const Text &mistake : {MistakeInTime(step), MistakeInWords(step)}) {
		if(!mistake.empty())
			return mistake;
	}
	smatch values;
	const Command *command = CommandOf(step, values);
	if(!command)
		return "no such step" + StepsLike(step);

	const Text pattern = command->pattern;
	// With this pattern, day was taken for the name of a saved value, as in given day five.
	if(step.starts_with("given day ") && pattern == "given NOTE VALUE")
		return "a day is a number: given day 5";
	if(pattern == "given NOTE VALUE") {
		for(const Text &mistake : {MistakeInForm(values[1], values[2]), MistakeInSetting(values[1], values[2])}) {
			if(!mistake.empty())
				return mistake;
		}
	}

	for(const auto &[kind, value] : KindsAndValuesIn(pattern, values)) {
		if(Text mistake = WalkWords::FindMistake(kind, value, extent); !mistake.empty())
			return mistake;
	}
	return "";
}

// Pairs each placeholder of a pattern with the group that matched it, by counting both from left
// to right: given dice 256 yields NOTE with dice and VALUE with 256. It holds only while CommandOf
// makes one group for each placeholder, in the same order.
vector<pair<Text, Text>> Walk::KindsAndValuesIn(const Text &pattern, const smatch &match)
{
	// A placeholder is a run of capitals or a choice of small words with bars between them, so
	// TIMEm|h|d is two of them, TIME and m|h|d.
	static const regex VALUE("[a-z]+(?:\\|[a-z]+)+|[A-Z]+");
	vector<pair<Text, Text>> all;
	size_t i = 0;
	for(sregex_iterator kind(pattern.begin(), pattern.end(), VALUE), end; kind != end; ++kind) {
		// The count goes on for an empty group as well; otherwise the values after an optional
		// part that was left out would go to the wrong kinds.
		if(const Text value = match[++i]; !value.empty())
			all.emplace_back(kind->str(), value);
	}
	return all;
}

// A time that is written in another way may be taken for something else: "wait 5" waits for a node of that name.
Text Walk::MistakeInTime(const Text &step)
{
	static const regex APART("([0-9.]+) +([smhd])(?= |$)"), WITHOUT_UNIT("wait ([0-9.]+)");
	static const regex
		OTHER_UNIT("(?:wait|hold|drag|lag|wander) (?:.* (?:for|in|within) )?[0-9.]+ ?(?:ms|sec\\w*|m|min\\w*|h|hours?)\\b.*");
	static const regex LATER("later [0-9.]+ ?[a-z]+");
	smatch values, part;
	const Command *command = CommandOf(step, values);

	const Text joined = regex_replace(step, APART, "$1$2");
	// Joining matters only when it leads to another command. Where a number and a letter are two
	// words of the same command, the step stays as it is.
	if(joined != step && CommandOf(joined, values) != command && regex_search(step, part, APART))
		return "no blank stands between a number and its unit: " + part.str(1) + part.str(2);
	// s is tried before h, so seconds win when both would give a step. Only whether a command is
	// found counts, since values may refer to the joined text, which is gone after the condition.
	for(const char *unit : {"s", "h"}) {
		if(!command && CommandOf(step + unit, values))
			return "a number has its unit: " + step + unit;
	}
	// Asked even when a command was found, since "wait 500ms" can be taken for a node of that
	// name.
	if(regex_match(step, OTHER_UNIT))
		return "a time is written in seconds: wait 0.5s";
	if(!command && regex_match(step, LATER))
		return "minutes, hours and days are written as later 30m, later 2h and later 7d";
	if(regex_match(step, part, WITHOUT_UNIT))
		return "a number of seconds ends with an s: " + part.str(1) + "s";
	return "";
}

// Lists the steps that begin with the same word, for a message.
Text Walk::StepsLike(const Text &step)
{
	Text forms;
	for(const Command &other : COMMANDS) {
		// The first word only has to begin a pattern, so half a word lists steps as well. Without
		// a blank, substr gives the whole step.
		if(Text(other.pattern).starts_with(step.substr(0, step.find(' ')))) {
			forms += (forms.empty() ? "" : "; ") +
				Texts::Replace(Texts::Replace(other.pattern, "SECONDSs", "0.5s"), "TIMEm|h|d", "30m|2h|7d");
		}
	}
	return forms.empty() ? ": tests/walks/Walk.h lists them" : ", but these: " + forms;
}
}
