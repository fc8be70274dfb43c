/*
 * Judges whether the words of a step name something that the game has: a file, a row of a table, a
 * saved value, an event or a plain word. FindMistake picks the test by the kind of a value and
 * hands states, nodes and objects on to FindInState, FindInNode and FindInObject; an empty text
 * means that nothing was found wrong. The bigger lists of names are read from the folders of the
 * game when first needed and kept in statics, so files changed later in the run are not seen.
 * Learn adds to the vocabulary and has to come before the steps with those words are judged.
 */
#include "WalkWords.h"

#include "BadConnection.h"
#include "client/net/NetSender.h"
#include "client/tables/FishTables.h"
#include "client/tables/Items.h"
#include "client/tables/Products.h"
#include "engine/system/Files.h"
#include "sandbox/servers/HttpServer.h"

#include <ranges>
#include <regex>

using namespace std;
namespace fs = std::filesystem;

namespace Rivu {
namespace {
	constexpr const char *LETTERS = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz_";
	constexpr const char *DIGITS = "0123456789";

	// lamp12 becomes lamp. For digits alone npos + 1 is 0, and an empty text is left.
	Text WithoutNumber(const Text &word) { return word.substr(0, word.find_last_not_of(DIGITS) + 1); }

	// The folder is put right behind Paths::Root(), which has to end with a slash for it. A folder
	// that is missing makes the iterator throw.
	template <class F> void EachFile(initializer_list<const char *> folders, F read)
	{
		for(const char *folder : folders) {
			for(const auto &entry : fs::recursive_directory_iterator(Paths::Root() + folder)) {
				if(entry.is_regular_file())
					read(entry.path());
			}
		}
	}

	// The members of all structs that are saved, by the structs' names: {"Card", "endDay, giftDay"}
	map<Text, Text> ReadSavedStructs()
	{
		map<Text, Text> structs;
		EachFile({"sandbox"}, [&](const fs::path &file) {
			static const regex HEAD("^(\\t*)struct (\\w+)"), MEMBERS("^(\\t*).*\\bSAVED\\(([^)]*)\\)");
			// By their tabs, since a struct may stand in another one.
			map<size_t, Text> open;
			ifstream code(file);
			smatch part;
			for(Text line; getline(code, line);) {
				const bool isHead = regex_search(line, part, HEAD);
				// A struct replaces the one that was open at the same depth before it.
				if(isHead)
					open[size_t(part.length(1))] = part[2];
				// SAVED stands one tab deeper than its struct, or on the same line as the head.
				// With two tabs and no head, 2 - 1 finds the struct that was opened at one tab; on
				// the line of the head nothing is subtracted.
				if(line.find("SAVED(") != Text::npos && regex_search(line, part, MEMBERS))
					structs[open[size_t(part.length(1)) - !isHead]] = part[2];
			}
		});
		return structs;
	}

	// What `given` takes for a saved value of this type, as an example; empty for anything.
	Text ExampleFor(const Text &type)
	{
		static const map<Text, Text> STRUCTS = ReadSavedStructs();
		if(type.starts_with("int") || type == "double")
			return "1";
		if(type == "bool")
			return "yes";
		if(Texts::Contains(type, "vector<"))
			return Texts::Contains(type, "<int") ? "[1, 2]" : "[]";
		const auto known = STRUCTS.find(type);
		// The members "endDay, giftDay" become {"endDay": .., "giftDay": ..}, which shows the
		// names and leaves the values open. An unknown type gives an empty text, so that the form
		// of its value is not judged.
		return known == STRUCTS.end() ? "" : "{\"" + Texts::Replace(known->second, ", ", "\": .., \"") + "\": ..}";
	}

	// The saved values of both beginnings, and those that the sandbox declares, with examples.
	map<Text, Text> ReadSavedNames()
	{
		map<Text, Text> names;
		for(const char *file : {"sandbox/player.json", "sandbox/newcomer.json"}) {
			for(const auto &[name, value] : Json::Parse(Files::ReadBytes(Paths::Root() + file)).At("notes").Members())
				names.emplace(name, "");
		}

		EachFile({"sandbox"}, [&](const fs::path &file) {
			if(file.extension() != ".cpp" && file.extension() != ".h")
				return;
			ifstream code(file);
			for(Text line; getline(code, line);) {
				auto isInLine = [&](const char *declares) { return line.find(declares) != Text::npos; };
				if(ranges::none_of(array{"SavedValue<", "Find<", "values."}, isInLine))
					continue;
				static const regex TYPE("SavedValue<([\\w:]+(?:<.*?>)?)> [A-Z]");
				smatch type;
				const Text example = regex_search(line, type, TYPE) ? ExampleFor(type[1]) : "";
				// from and to are the opening and the closing quote, and the next round starts
				// behind the closing one. In a line without quotes from + 1 wraps to 0, find gives
				// npos again and the loop does not run.
				for(size_t from = line.find('"'), to; (to = line.find('"', from + 1)) < line.size(); from = line.find('"', to + 1)) {
					// A name is kept even without an example, and the first example that is not
					// empty stays.
					if(Text &known = names[line.substr(from + 1, to - from - 1)]; known.empty())
						known = example;
				}
			}
		});
		return names;
	}

	const map<Text, Text> &SavedNames()
	{
		static const map<Text, Text> names = ReadSavedNames();
		return names;
	}

	// How many letters differ, whether small or capital.
	size_t Distance(const Text &a, const Text &b)
	{
		// The edit distance with a single row: row[j] is the cost of turning the letters of a read
		// so far into the first j letters of b. At the beginning that is j, for j letters added.
		vector<size_t> row(b.size() + 1);
		iota(begin(row), end(row), 0);
		for(size_t i = 0; i < a.size(); ++i) {
			size_t before = exchange(row[0], i + 1);
			for(size_t j = 0; j < b.size(); ++j) {
				const bool differs = tolower(a[i]) != tolower(b[j]);
				// row[j] is already new, row[j + 1] still old, and before is the old value of
				// row[j], for a letter that is replaced or the same. exchange hands on the old
				// row[j + 1] as before for the next letter. tap and tab end at 1.
				before = exchange(row[j + 1], min({row[j] + 1, row[j + 1] + 1, before + differs}));
			}
		}
		return row.back();
	}

	// "; is litLanterns meant?", or nothing when no name is like the word.
	template <class Names> Text Guess(const Text &word, const Names &names)
	{
		// Up to 3 letters nothing but capitals may differ, from 4 to 7 one letter, from 8 on two.
		const size_t mostDifferent = min<size_t>(word.size() / 4, 2);
		Text nearest;
		size_t least = Text::npos;
		for(const Text &name : names) {
			size_t distance = Distance(word, name);
			if(distance > mostDifferent) {
				// turtles for evt_turtles
				if(!name.ends_with("_" + word))
					continue;
				// The length of the name is more than the differences allowed above, so a misspelt
				// name wins over an ending, and among endings the shortest wins.
				distance = name.size();
			}
			if(distance < least) {
				least = distance;
				nearest = name;
			}
		}
		return nearest.empty() ? "" : "; is " + nearest + " meant?";
	}

	vector<Text> FilesIn(const Text &folder)
	{
		vector<Text> names;
		for(const auto &file : fs::directory_iterator(Paths::Root() + folder))
			names.push_back(file.path().stem());
		return names;
	}

	template <class F> void EachWord(const Text &text, F read)
	{
		for(size_t from = text.find_first_of(LETTERS), to; from != Text::npos; from = text.find_first_of(LETTERS, to)) {
			to = min(text.find_first_not_of(LETTERS, from), text.size());
			// The letters after a digit are no word: "2nd".
			if(!from || !isdigit(text[from - 1]))
				read(text.substr(from, to - from));
		}
	}

	// All words of the game: of its texts, templates, tables and code, and the names of its files.
	set<Text> ReadVocabulary(initializer_list<const char *> folders = {"content", "client", "engine", "sandbox"})
	{
		set<Text> words;
		auto add = [&](const Text &word) { words.insert(word); };
		EachFile(folders, [&](const fs::path &file) {
			EachWord(file.filename(), add);
			// Files without an ending are read, too, such as the table ct_language_key.
			if(ranges::count(array{"", ".yaml", ".cpp", ".h", ".lua", ".json"}, file.extension()))
				EachWord(Files::ReadBytes(file), add);
		});
		EachWord(Files::ReadBytes(Paths::Root() + "walks/phrases.tsv"), add);
		return words;
	}

	set<Text> &Vocabulary()
	{
		static set<Text> words = ReadVocabulary();
		return words;
	}

	// The names of all parts of templates, by their small letters: {"btntake", {"btnTake"}}
	map<Text, set<Text>> ReadPartNames()
	{
		map<Text, set<Text>> names;
		EachFile({"content"}, [&](const fs::path &file) {
			const Text text = file.extension() == ".yaml" ? Files::ReadBytes(file) : "";
			for(size_t end = text.find(':'); end != Text::npos; end = text.find(':', end + 1)) {
				size_t begin = end;
				while(begin && (isalnum(uint8_t(text[begin - 1])) || text[begin - 1] == '_'))
					--begin;
				const Text name = text.substr(begin, end - begin);
				// The name of a part stands at the beginning of a line or behind a slash:
				// "gift/btnTake:" gives btnTake, while an indented "active:" has a blank before it
				// and is left out.
				if(!begin || text[begin - 1] == '/' || text[begin - 1] == '\n')
					names[Texts::Lower(name)].insert(name);
			}
		});
		return names;
	}

	// The names of events and messages: what stands in quotes as a constant, or in a call that raises, sends or hears it.
	set<Text> ReadEventNames()
	{
		set<Text> names;
		for(const Text &message : FilesIn("sandbox/messages"))
			names.insert(message);
		for(const Text &answer : FilesIn("sandbox/answers"))
			names.insert(answer);
		EachFile({"client", "sandbox"}, [&](const fs::path &file) {
			const Text code = Files::ReadBytes(file);
			for(size_t from = code.find('"'); from != Text::npos; from = code.find('"', from + 1)) {
				const size_t to = code.find_first_not_of(LETTERS + Text(DIGITS), from + 1);
				if(!from || to == from + 1 || to == Text::npos || code[to] != '"')
					continue;
				// Reads the word before the bracket backwards: in Raise("giftTaken") the caller is
				// Raise. min keeps from - 2 from wrapping at the start of a file.
				const size_t call = code.find_last_not_of(LETTERS, from - min<size_t>(from, 2)) + 1;
				const Text caller = code[from - 1] == '(' ? code.substr(call, from - 1 - call) : "";
				const bool isRequest = ranges::count(array{"SendFishMsg", "SendHallMsg", "SendSlotsMsg", "OnceOnly", "BestEffort",
														 "RED_DOT"},
					caller);
				// A name counts when it is the first argument of a call other than those listed
				// above, or when a blank stands before its quote, as in a constant.
				if((!caller.empty() && !isRequest) || code[from - 1] == ' ')
					names.insert(code.substr(from + 1, to - from - 1));
			}
		});
		return names;
	}

	// All that players can read, in all languages, and the words by which walks know texts that are worded otherwise by now.
	set<Text> ReadTexts()
	{
		set<Text> texts;
		for(const char *file : {"content/config/ct_language_key", "walks/phrases.tsv"}) {
			istringstream table(Files::ReadBytes(Paths::Root() + file));
			for(Text row; getline(table, row);) {
				for(string_view cell : Config::Split(row, '\t'))
					texts.emplace(cell);
			}
		}
		return texts;
	}

	const map<Text, set<Text>> &PartNames()
	{
		static const map<Text, set<Text>> names = ReadPartNames();
		return names;
	}

	const set<Text> &TextsOfPlayers()
	{
		static const set<Text> texts = ReadTexts();
		return texts;
	}

	bool IsThing(const Text &name) { return bool(Config::GetItem(Config::GetItemId(name))); }
	bool IsFile(const Text &name) { return Files::Exists(Paths::Root() + name); }
}

Text WalkWords::FindMistake(const Text &kind, const Text &value, Extent extent)
{
	// known is called only when the thing is missing, so the names for a guess are not gathered as
	// long as all is well.
	auto unless = [&](bool isThere, auto known) {
		return isThere ? "" : "there is no " + (kind == "NOTE" ? "saved value" : Texts::Lower(kind)) + " " + value + Guess(value, known());
	};
	auto none = [] { return vector<Text>(); };

	if(kind == "SCENE")
		return unless(IsFile("content/scenes/" + value + ".yaml"), [] { return FilesIn("content/scenes"); });
	if(kind == "MESSAGE")
		return unless(IsFile("sandbox/messages/" + value + ".json"), [] { return FilesIn("sandbox/messages"); });
	if(kind == "TRACK") {
		return unless(IsFile("content/config/" + value) || IsFile("content/config/" + value + "_1"),
			[] { return FilesIn("content/config"); });
	}
	if(kind == "FILE" && !IsFile(value) && !Files::Exists(value))
		return "there is no file " + value + ": build/fast/week books 30 " + value + " writes it";
	if(kind == "BUNDLE")
		return unless(IsFile("content/" + value), [] { return FilesIn("content"); });
	if(kind == "WINDOW") {
		// The window has to be a template right inside one of the folders of content, while the
		// guess is taken from templates at every depth.
		return unless(ranges::any_of(fs::directory_iterator(Paths::Root() + "content"),
						  [&](const auto &bundle) { return fs::exists(bundle.path() / (value + ".yaml")); }),
			[] {
				vector<Text> templates;
				EachFile({"content"}, [&](const fs::path &file) {
					if(file.extension() == ".yaml")
						templates.push_back(file.stem());
				});
				return templates;
			});
	}
	if(kind == "REQUEST")
		return unless(ranges::count(NetSender::RequestNames(), value), [] { return NetSender::RequestNames(); });
	if(kind == "FISH")
		return unless(bool(Config::GetFish(atoi(value.c_str()))), none);
	if(kind == "ITEM")
		return unless(IsThing(value), none);
	if(kind == "FAULT")
		return unless(HttpServer::IsFault(value), none);

	if(kind == "NOTE") {
		// A thing whose count the walk fills in later counts as a saved value, too.
		return unless(SavedNames().contains(value) || SavedNames().contains(WithoutNumber(value)) || IsThing(value),
			[] { return SavedNames() | views::keys; });
	}
	if(kind == "ITEMS") {
		istringstream words(value);
		int64_t count;
		// Names and counts take turns, as in chip 100 dmd 5. A name without a number behind it is
		// a mistake, too, and is the one told.
		for(Text name; words >> name;) {
			if(!IsThing(name) || !(words >> count))
				return "no thing and its number: " + name;
		}
	}
	if(kind == "NUMBERS" && value.find_first_not_of("0123456789.- ") != Text::npos)
		return "only numbers stand there, and not " + value;
	if(kind == "CONNECTIONS") {
		istringstream words(value);
		for(Text name; words >> name;) {
			if(!BadConnection::KindByName(name))
				return "there is no connection " + name;
		}
	}

	// Comes before the test of the extent, since FindInState judges scenes, fish and windows at
	// every extent and stops by itself before the rest.
	if(kind == "STATE")
		return FindInState(value, extent);
	if(kind == "VALUE")
		return FindInObject(value);
	if(extent != Extent::ALL_WORDS)
		return "";
	if(kind == "NODE" || kind == "PLACE")
		return FindInNode(value);
	return ranges::count(array{"PATH", "WORDS", "PART"}, kind) ? FindMisspelt(value) : "";
}

Text WalkWords::ExampleOf(const Text &name)
{
	const auto found = SavedNames().find(name);
	// For a thing the value is its count, so a number is expected even when no saved value has
	// that name.
	return IsThing(name) ? "1" : found == SavedNames().end() ? "" : found->second;
}

void WalkWords::Learn(const Text &words)
{
	EachWord(words, [](const Text &word) { Vocabulary().insert(word); });
}

// The words mean the same as in Walk::Holds.
Text WalkWords::FindInState(const Text &state, Extent extent)
{
	const size_t space = min(state.find(' '), state.size());
	const Text kind = state.substr(0, space);
	const Text rest = state.substr(min(space + 1, state.size()));
	// no and able stand before another state or a node, so the rest is judged again from the
	// beginning: no scene lobby checks the scene lobby.
	if(kind == "no" || kind == "able")
		return FindInState(rest, extent);
	if(kind == "scene")
		return FindMistake("SCENE", rest, extent);
	if(kind == "fish" && !rest.empty())
		return FindMistake("FISH", rest, extent);
	if(kind == "view")
		return FindMistake("WINDOW", rest, extent);

	if(extent != Extent::ALL_WORDS)
		return "";
	if(kind == "event") {
		static const set<Text> EVENTS = ReadEventNames();
		return EVENTS.contains(rest) ? "" : "nobody raises " + rest + Guess(rest, EVENTS);
	}
	if(kind == "text" || kind == "value")
		return FindMisspelt(rest);
	// expect opened 3 parcels
	const auto part = PartNames().find(Texts::Lower(kind));
	const bool isPart = isalpha(uint8_t(kind[0])) && part != PartNames().end() && part->second.contains(kind);
	// When time is a part, time 01:00:00 is told to be text time 01:00:00. It passes only when the
	// whole state is a text that players can read.
	if(isPart && !rest.empty() && !TextsOfPlayers().contains(state))
		return "a part and its words have text before them: text " + state;
	return FindInNode(state);
}

// "wait no Gift" would never see the window gift.
Text WalkWords::FindInNode(const Text &node)
{
	for(const Text &name : Texts::Split(node, "/")) {
		const auto parts = PartNames().find(Texts::Lower(name));
		// Reported only when the name is known with other capitals and not as written, neither as
		// a part nor as a text. A name that is no part at all goes on to FindMisspelt.
		if(parts != PartNames().end() && !parts->second.contains(name) && !TextsOfPlayers().contains(name))
			return "nothing is called " + name + "; is " + *parts->second.begin() + " meant?";
	}
	return FindMisspelt(node);
}

Text WalkWords::FindInObject(const Text &value)
{
	// Any word from the sandbox or the phrases counts as a member, so a name that stands there for
	// something else passes.
	static const set<Text> MEMBERS = ReadVocabulary({"sandbox"});
	static const regex MEMBER(R"-("([A-Za-z_]+)"\s*:)-");
	for(sregex_iterator member(value.begin(), value.end(), MEMBER), end; member != end; ++member) {
		if(!MEMBERS.contains(member->str(1)))
			return "the sandbox saves no " + member->str(1);
	}
	return "";
}

Text WalkWords::FindMisspelt(const Text &words)
{
	// Some steps look for a part of a word, which has at least this many letters.
	constexpr size_t PART_LETTERS = 6;
	const set<Text> &all = Vocabulary();
	Text mistake;
	EachWord(words, [&](const Text &word) {
		auto endsWithIt = [&](const Text &known) { return known.ends_with(word); };
		// Lanterns passes where litLanterns is known, as it has 8 letters; Lit has too few and
		// must be a word of its own.
		const bool isPart = word.size() >= PART_LETTERS && ranges::any_of(all, endsWithIt);
		// Of several unknown words the last one is told, since each overwrites the one before.
		if(!isPart && !all.contains(word))
			mistake = "the game has no word " + word + Guess(word, all);
	});
	return mistake;
}
}
