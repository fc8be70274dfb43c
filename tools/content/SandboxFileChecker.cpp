#include "SandboxFileChecker.h"

#include "WordSearch.h"
#include "client/net/MsgBase.h"
#include "client/platform/Utils.h"
#include "client/tables/Items.h"
#include "engine/core/Log.h"
#include "engine/system/Paths.h"
#include "sandbox/account/Account.h"

using namespace std;
namespace fs = std::filesystem;

namespace Rivu {
namespace {
	// The item that rewards name by a text, "user:chip", "item:13101", or by a number: 1 or 101 are coins.
	int32_t ItemOf(const Text &name)
	{
		constexpr int32_t FIRST_MONEY = 100, LAST_MONEY = 199;
		const optional<int32_t> number = Texts::ParseInt32(name);
		if(number && *number <= LAST_MONEY)
			return *number > FIRST_MONEY ? *number : *number + FIRST_MONEY;
		return Config::GetItemId(name);
	}

	// What "$now" and the like stand for is not known here.
	Json WithoutPlaceholders(const Json &value)
	{
		Json known = value;
		if(value.IsArray()) {
			known = Json::Array();
			for(const Json &item : value.Items())
				known.Append(WithoutPlaceholders(item));
		}
		if(value.IsObject()) {
			known = Json::Object();
			for(const auto &[name, member] : value.Members()) {
				if(!member.ToText().starts_with('$'))
					known.Set(name.substr(0, name.find('?')), WithoutPlaceholders(member));
			}
		}
		return known;
	}

	// Finds how many of this thing a message lists: {"itemId": 13101, "count": 2}
	void AddCounts(const Json &message, int32_t item, vector<int32_t> &counts)
	{
		if(message.IsArray()) {
			for(const Json &listed : message.Items())
				AddCounts(listed, item, counts);
		}
		if(!message.IsObject())
			return;

		const Text name = (message.Has("itemId") ? message.At("itemId") : message.At("name")).ToText();
		if(item && ItemOf(name) == item) {
			if(const optional<int32_t> count = Texts::ParseInt32(message.At("count").ToText()))
				counts.push_back(*count);
		}

		for(const auto &[member, inner] : message.Members())
			AddCounts(inner, item, counts);
	}
}

void SandboxFileChecker::Check()
{
	if(!example)
		return;
	if(Texts::Contains(code.file.string(), "/sandbox/answers/"))
		CheckAnswer();
	if(example.IsObject()) {
		CheckAccount();
		CheckOpenedWindows();
		CheckParts();
		for(const Json &message : example.At("message").ItemsOrSelf())
			CheckMessage(message);
		CheckPays();
		CheckChanges();
		if(code.file.parent_path().filename() == "messages") {
			CheckScene();
			CheckMessageName();
		}
	}
	CheckColumnTypes(example);

	static const regex ITEM(R"-("item:1(\d+)": )-");
	EachMatch(code.text, ITEM, [&](const smatch &item) {
		if(!Config::items.Get(stoi(item[1])))
			mistakes.Report(code.file, code.text, size_t(item.position()), "content/config/ct_item has no " + item.str(1));
	});

	for(size_t i = 0; i < code.tokens.size(); ++i) {
		if(code.tokens[i].kind == SourceCode::Token::LITERAL)
			CheckLiteral(i);
	}
}

void SandboxFileChecker::CheckAnswer()
{
	if(code.file.parent_path().filename() != "answers")
		mistakes.Report(code.file, code.text, 0, "the sandbox finds data files only in sandbox/answers itself, and not in its folders");
	if(!example.IsObject()) {
		for(const Json &message : example.Items())
			CheckMessage(message);
		return;
	}
	if(example.At("result").IsObject()) {
		return mistakes.Report(code.file, code.text, code.text.find("\"result\""),
			"an object holds the members of \"result\": they stand without it");
	}

	// "game_data@28" is for one game.
	const Text name = code.file.stem(), request = name.substr(0, name.find('@'));
	CheckMessage({{"cmd", request}, {"result", example}});
}

void SandboxFileChecker::CheckMessage(const Json &message)
{
	static const regex TEXT(R"-(warning: (".*") is no number)-"), KIND(R"-(error: (\w+) exception: (.* read as .*))-");
	Log::TakeLines();
	try {
		MsgBase::Convert(Utils::GetCmdAction(message), WithoutPlaceholders(message));
	}
	catch(const Error &) {
		// What it needs may be among the placeholders.
	}
	for(const Text &line : Log::TakeLines()) {
		const Text first = line.substr(0, line.find('\n'));
		if(smatch told; regex_match(first, told, TEXT)) {
			mistakes.Report(code.file, code.text, code.text.find(told[1]),
				"the client reads a number here, and " + told.str(1) + " is none");
		}
		else if(regex_match(first, told, KIND))
			mistakes.Report(code.file, code.text, code.text.find(Quoted(told[1])), told.str(1) + ": " + told.str(2));
	}
}

// "things": {"user:chip": 500}, "notes": {"firstPackSold": 0}
void SandboxFileChecker::CheckAccount()
{
	const Json things = example.At("things"), notes = example.At("notes");
	if(!things.IsObject() || !notes.IsObject())
		return;
	for(const auto &[name, count] : things.Members()) {
		if(!Texts::Contains(name, ":") && Config::GetItemId(name) != ItemId::GANGZHU) {
			mistakes.Report(code.file, code.text, code.text.find(Quoted(name)),
				name + " is no thing that is counted: it belongs to \"notes\"");
		}
	}
	for(const auto &[name, value] : notes.Members()) {
		if(Texts::Contains(name, ":"))
			mistakes.Report(code.file, code.text, code.text.find(Quoted(name)), name + " belongs to \"things\", where the player has it");
	}
}

// "opens": ["reward_5"]
void SandboxFileChecker::CheckOpenedWindows()
{
	for(const Json &window : example.At("opens").ItemsOrSelf()) {
		const Text name = window.ToText();
		if(ranges::none_of(names.bundles, [&](const Text &bundle) { return names.IsTemplate(bundle, name); }))
			mistakes.Report(code.file, code.text, code.text.find(Quoted(name)), "there is no window " + name);
	}
}

void SandboxFileChecker::CheckParts()
{
	static const set<Text> PARTS{
		"after", "answers", "asks", "at", "changes", "keeps", "message", "opens", "params", "pays", "raises", "shows"};
	static const set<Text> LISTS{"after", "keeps"}, OBJECTS{"changes", "params", "pays"};
	if(!example.Has("message"))
		return;

	for(const auto &[part, value] : example.Members()) {
		const size_t place = code.text.find(Quoted(part));
		if(!PARTS.contains(part))
			mistakes.Report(code.file, code.text, place, "an example of a message has no " + part + ": sandbox/README.md lists its parts");
		if(LISTS.contains(part) && !value.IsArray())
			mistakes.Report(code.file, code.text, place, Quoted(part) + " is a list, in [ ]");
		if(OBJECTS.contains(part) && !value.IsObject())
			mistakes.Report(code.file, code.text, place, Quoted(part) + " is an object, in { }");
	}
}

// "at": "lobby"
void SandboxFileChecker::CheckScene()
{
	const Text scene = example.At("at").ToText();
	if(scene.empty())
		return;
	mistakes.Expect(fs::exists(Paths::Root() + "content/scenes/" + scene + ".yaml"), code.file.string().substr(Paths::Root().size()),
		"\"at\"", "there is no scene " + scene + ": content/scenes has them");
}

void SandboxFileChecker::CheckMessageName()
{
	const Json message = example.At("message");
	if(!message.IsObject())
		return;
	const Json result = message.At("result");
	const Text action = result.IsObject() ? result.At("action").ToText() : "";
	const Text name = message.At("cmd").ToText() + (action.empty() ? "" : "_" + action);
	if(!code.file.stem().string().starts_with(name)) {
		mistakes.Report(code.file, code.text, code.text.find("\"cmd\""),
			"the message is " + name + ", and its file " + code.file.filename().string());
	}
}

// An example of a message says what it pays, which has to be what the message lists.
void SandboxFileChecker::CheckPays()
{
	const Json pays = example.Has("message") ? example.At("pays") : Json();
	if(!pays.IsObject())
		return;

	set<int32_t> paidItems;
	for(const auto &[thing, paid] : pays.Members()) {
		const size_t place = code.text.find("\"" + thing + "\": " + paid.ToText());
		if(!Texts::Contains(thing, ":"))
			mistakes.Report(code.file, code.text, place, "the books know no " + thing + ", but user:chip or item:13101");
		paidItems.insert(ItemOf(thing));

		vector<int32_t> counts;
		AddCounts(example.At("message"), ItemOf(thing), counts);
		const optional<int32_t> count = Texts::ParseInt32(paid.ToText());
		const int32_t sum = accumulate(counts.begin(), counts.end(), 0);
		// Of coins a message may list several, which are not all paid at once.
		const bool isListed = counts.size() == 1 || (thing.starts_with("item:") && !counts.empty());
		if(count && isListed && *count != sum && !ranges::count(counts, *count)) {
			mistakes.Report(code.file, code.text, place,
				"it pays " + to_string(*count) + " of " + thing + ", and the message gives " + to_string(sum));
		}
	}

	static const regex SHOWN(R"-("(?:itemId|name)": "?([\w:]+)"?, "count": [1-9])-");
	// In a list of messages some only tell what there is to win.
	if(example.At("message").IsObject()) {
		EachMatch(code.text, SHOWN, [&](const smatch &shown) {
			if(const int32_t item = ItemOf(shown.str(1)); item && !paidItems.contains(item)) {
				mistakes.Report(code.file, code.text, size_t(shown.position()),
					"the message gives " + shown.str(1) + ", and \"pays\" has none");
			}
		});
	}
}

// "changes": {"Me.weaponId": 2115, "Bag.Count(3101)": 2}
void SandboxFileChecker::CheckChanges()
{
	const Json changes = example.At("changes");
	if(!changes.IsObject())
		return;

	for(const auto &[path, value] : changes.Members()) {
		const size_t dot = path.find('.');
		const Text owner = path.substr(0, dot);
		const Text name = dot == Text::npos ? "" : path.substr(dot + 1, path.find('(') - dot - 1);
		const Class *kind = Class::ByName(owner);
		const Text what = kind ? owner + " has no " + name : "there is no class " + owner;
		if(!kind || !kind->FindStatic(name))
			mistakes.Report(code.file, code.text, code.text.find(Quoted(path)), what + ": a REFLECT names what can be tested, in STATICS");
	}
}

void SandboxFileChecker::CheckColumnTypes(const Json &value)
{
	if(value.IsObject()) {
		for(const auto &[name, inner] : value.Members())
			CheckColumnTypes(inner);
	}
	if(!value.IsArray())
		return;

	// The values of each member in all rows.
	map<Text, vector<Json>> texts, numbers;
	for(const Json &row : value.Items()) {
		CheckColumnTypes(row);
		if(!row.IsObject())
			continue;
		for(const auto &[name, inner] : row.Members()) {
			if(inner.GetKind() == Json::INT || inner.GetKind() == Json::REAL)
				numbers[name].push_back(inner);
			else if(inner.IsText() && !inner.ToText().starts_with('$'))
				texts[name].push_back(inner);
		}
	}

	auto reportOdd = [&](const auto &odd, auto &usual, const Text &usualType) {
		constexpr size_t ENOUGH = 3;
		for(const auto &[name, values] : odd) {
			if(values.size() != 1 || usual[name].size() < ENOUGH)
				continue;
			const Text written = values[0].Dump();
			const regex place("\"" + name + "\"\\s*:\\s*" + regex_replace(written, regex(R"([^\w ])"), "\\$&"));
			smatch found;
			mistakes.Report(code.file, code.text, regex_search(code.text, found, place) ? size_t(found.position()) : 0,
				name + " is " + usualType + " in all other rows, and here it is " + written);
		}
	};
	reportOdd(numbers, texts, "a text");
	reportOdd(texts, numbers, "a number");
}

void SandboxFileChecker::CheckLiteral(size_t index)
{
	const Text &literal = code.At(index).text;
	if(const Text undrawn = FindUndrawnLetter(literal); !undrawn.empty())
		mistakes.Report(code, index, "no typeface has the letter " + undrawn + ": players would not see it");

	// A member may have a number, a tour's prefix ("tourHoldGame"), or a ? when it is there only for a while. Single letters are symbols.
	static const regex MEMBER(R"(((?:otherTour|tour)?([A-Za-z_]{2,}))\d*\??)");
	if(smatch member; code.IsSign(index + 1, ":") && regex_match(literal, member, MEMBER) && !names.code.words.contains(member[1]) &&
		!names.code.words.contains(member[2]))
		mistakes.Report(code, index, "nobody reads " + literal);

	// "$name" is a parameter of some request, or a saved value of the player: the name has to stand somewhere else, too.
	const Text parameter = literal.substr(0, literal.find_first_of("+-"));
	if(parameter.size() < 2 || parameter[0] != '$' || parameter == "$now" || parameter == "$user")
		return;
	const Text name = parameter.substr(1);
	// The word after one of these kinds is checked as a reference: $user:chip, $item:13101, $if:boss, $open:boss.
	static const set<Text> KINDS{"user", "item", "if", "open"};
	const size_t colon = name.find(':');
	if(colon != Text::npos ? !KINDS.contains(name.substr(0, colon)) : !names.code.literals.contains(name) && !code.HasLiteral(name))
		mistakes.Report(code, index, "nobody knows $" + name);
}
}
