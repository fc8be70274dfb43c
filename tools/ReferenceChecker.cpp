#include "ReferenceChecker.h"

#include "ActivityUtils.h"
#include "ContentLoader.h"
#include "DockLua.h"
#include "Files.h"
#include "FishTables.h"
#include "GameFishBook.h"
#include "GameRedDot.h"
#include "Items.h"
#include "LuaUtils.h"
#include "MessagePlaceholder.h"
#include "Node.h"
#include "Pixels.h"
#include "PriceTag.h"
#include "Products.h"
#include "UILocalize.h"

#include <regex>

using namespace std;
namespace fs = std::filesystem;

namespace Rivu {
namespace {
	template <class F> void EachFile(const fs::path &folder, initializer_list<const char *> kinds, F check)
	{
		for(const auto &entry : fs::recursive_directory_iterator(folder))
			if(ranges::find(kinds, entry.path().extension()) != kinds.end())
				check(entry.path());
	}

	// Reads the first two cells of each row.
	template <class F> void EachRow(const Text &file, F read)
	{
		ifstream in(file);
		for(Text line; getline(in, line);) {
			size_t end = line.find('\t');
			read(line.substr(0, end), end == Text::npos ? "" : line.substr(end + 1, line.find('\t', end + 1) - end - 1));
		}
	}

	// Whether two names differ by one letter, or by two that have changed places. A digit does not count, since parts are numbered, too.
	bool IsNearly(string_view a, string_view b)
	{
		constexpr size_t SHORTEST = 4;
		if(min(a.size(), b.size()) < SHORTEST)
			return false;
		const size_t sameStart = size_t(ranges::mismatch(a, b).in1 - a.begin());
		a.remove_prefix(sameStart);
		b.remove_prefix(sameStart);
		while(!a.empty() && !b.empty() && a.back() == b.back()) {
			a.remove_suffix(1);
			b.remove_suffix(1);
		}
		bool isSwapped = a.size() == 2 && b.size() == 2 && a[0] == b[1] && a[1] == b[0];
		return isSwapped || (max(a.size(), b.size()) == 1 && !isdigit(a.empty() ? b[0] : a[0]));
	}
}

Text AtLine(const Text &mistake)
{
	static const regex LINE("(?: exception:|:|,) line (\\d+): ");
	return regex_replace(mistake, LINE, ":$1: ", regex_constants::format_first_only);
}

ReferenceChecker::ReferenceChecker(Text p) : project(std::move(p))
{
	EachRow(project + "content/config/ct_language_key", [&](const Text &key, const Text &) { texts.insert(key); });

	// The headings of the language columns are keys, too.
	ifstream table(project + "content/config/ct_language_key");
	Text line;
	getline(table, line);
	istringstream columns(line);
	for(Text column; columns >> column;)
		texts.insert(column);

	// Templates that nobody has drawn yet are no mistake.
	EachRow(project + "content/made/templates.tsv", [&](const Text &bundle, const Text &name) {
		templates.insert(bundle + "/" + name);
		bundles.insert(bundle);
		files.insert(name);
	});
	EachRow(project + "content/made/assets.tsv", [&](const Text &bundle, const Text &name) {
		bundles.insert(bundle);
		files.insert(name);
	});

	for(const char *folder : {"content", "sandbox"})
		for(const auto &entry : fs::recursive_directory_iterator(project + folder))
			files.insert(entry.path().stem());
	for(const auto &entry : fs::directory_iterator(project + "content"))
		if(entry.is_directory())
			bundles.insert(entry.path().filename());
}

bool ReferenceChecker::IsText(const Text &key, bool isBeginning) const
{
	auto it = texts.lower_bound(key);
	return it != texts.end() && (isBeginning ? it->starts_with(key) : *it == key);
}

bool ReferenceChecker::IsTemplate(const Text &bundle, const Text &name) const
{
	return templates.contains(bundle + "/" + name) || fs::exists(project + "content/" + bundle + "/" + name + ".yaml");
}

bool ReferenceChecker::IsSound(const Text &name) const
{
	return !sounds || sounds.Has(name) ||
		ranges::any_of(array{".ogg", ".wav"}, [&](const char *kind) { return fs::exists(project + "content/sounds/" + name + kind); });
}

bool ReferenceChecker::IsNamed(const Text &word) const
{
	return words.contains(word) || IsText(word) || files.contains(word) || Sprites::Has(word) || Config::GetProduct(word);
}

bool ReferenceChecker::IsScript(const Text &name) const { return fs::exists(project + "content/lua_" + name + ".lua"); }

void ReferenceChecker::Report(const fs::path &file, const Text &text, size_t at, const Text &what)
{
	found.push_back(file.string().substr(project.size()) + ":" +
		to_string(1 + ranges::count(text.begin(), text.begin() + ptrdiff_t(min(at, text.size())), '\n')) + ": " + what);
}

bool ReferenceChecker::Expect(bool isGood, const Text &file, const Text &word, const Text &what)
{
	if(!isGood) {
		Text text = Files::ReadBytes(project + file);
		size_t at = text.find(word);
		Report(project + file, text, at == Text::npos ? 0 : at + word.starts_with('\n'), what);
	}
	return isGood;
}

Json ReferenceChecker::ReadJson(const fs::path &file, const Text &text)
{
	try {
		return Json::Parse(text);
	}
	catch(const Error &e) {
		found.push_back(AtLine(file.string().substr(project.size()) + ": " + e.message));
		return {};
	}
}

// A copied line that was not renamed would be merged into the original. A second child of the same name is "/bg#2".
void ReferenceChecker::CheckKeys(const Text &file, const Yaml &yaml)
{
	const vector<Yaml::Entry> &entries = yaml.Entries();
	for(size_t i = 0; i < entries.size(); ++i) {
		if(ranges::count(span(entries).first(i), entries[i].key, &Yaml::Entry::key))
			found.push_back(file + ":" + to_string(entries[i].line) + ": " + entries[i].key + " stands there twice");
		CheckKeys(file, entries[i].value);
	}
}

void ReferenceChecker::CheckBundle(Bundle &bundle)
{
	const Text folder = "content/" + bundle.Name() + "/";
	for(const Text &name : bundle.Names(AssetKind::TEMPLATE)) {
		// Templates that nobody has drawn yet have no file.
		if(Text file = folder + name + ".yaml"; fs::exists(project + file)) {
			CheckText(file, name);
			if(Obj<Template> made = bundle.Load<Template>(name))
				CheckTemplate(file, *made->root);
		}
	}
	for(const Text &name : bundle.Names(AssetKind::ATLAS))
		if(Text file = folder + name + ".atlas"; fs::exists(project + file))
			EachRow(project + file,
				[&](const Text &sprite, const Text &shown) { Expect(Sprites::Has(shown), file, sprite, "there is no picture " + shown); });
}

void ReferenceChecker::CheckText(const Text &file, const Text &name)
{
	try {
		Yaml yaml = Yaml::Parse(Files::ReadBytes(project + file));
		CheckKeys(file, yaml);
		Text begins = yaml.Entries().empty() ? "nothing" : yaml.Entries()[0].key;
		Expect(begins == name, file, "", "it begins with " + begins + ", not with " + name);
	}
	catch(const Error &) {
		// The template reader reports the mistake.
	}
}

void ReferenceChecker::CheckTemplate(const Text &file, Node &root)
{
	auto check = [&](bool isGood, const Text &word, const Text &what) { Expect(isGood, file, word, what); };

	for(Ref<AppWidgets::UILocalizeKey> text : root.FindAll<AppWidgets::UILocalizeKey>(true))
		check(text->key.empty() || IsText(text->key), text->key, "there is no text " + text->key);
	for(Ref<LabelBase> text : root.FindAll<LabelBase>(true))
		check(text->node->name != "price" || ranges::none_of(text->text, [](char c) { return isdigit(uint8_t(c)); }), text->text,
			"the price " + text->text + " is written by hand: a PriceTag reads it");
	for(Ref<PriceTag> tag : root.FindAll<PriceTag>(true))
		check(tag->Price(), tag->of, "nothing has the price of " + tag->of);
	for(Ref<PopupButton> button : root.FindAll<PopupButton>(true))
		check(button->view.empty() || IsTemplate(button->bundle, button->view), button->view,
			"there is no window " + button->bundle + "/" + button->view);
	for(Ref<MessagePlaceholder> waiting : root.FindAll<MessagePlaceholder>(true))
		check(IsSaid(waiting->message), waiting->message, "nobody sends " + waiting->message);
	for(Ref<GameRedDot> dot : root.FindAll<GameRedDot>(true))
		for(string_view counted : Config::Split(dot->dotName, '|'))
			check(counted.empty() || IsSaid(Text(counted)), dot->dotName, "nobody counts for the red dot " + Text(counted));
	for(Ref<GameFishBookPage> page : root.FindAll<GameFishBookPage>(true))
		for(int32_t kind : page->kinds)
			check(bool(Config::GetFish(kind)), to_string(kind), "content/config/ct_fish has no row for " + to_string(kind));

	CheckComponents(file, root);
	for(Ref<LuaComponent> page : root.FindAll<LuaComponent>(true))
		CheckPage(file, page->luafile, *page->node);
}

void ReferenceChecker::CheckComponents(const Text &file, Node &root)
{
	auto check = [&](bool isGood, const Text &word, const Text &what) { Expect(isGood, file, word, what); };

	for(Ref<Component> part : root.FindAll<Component>(true)) {
		for(const char *name : {"sound", "music", "SoundName"}) {
			if(const Field *field = part->Kind().FindField(name); field && field->kind->tag == ValueKind::TEXT) {
				Text sound = field->Get(*part).As<Text>();
				check(sound.empty() || sound == "none" || AudioClip::ByName(sound), sound, "there is no sound " + sound);
			}
		}
	}

	// Finds parts whose names are only nearly that of the field which looks for them.
	for(Ref<Component> part : root.FindAll<Component>(true)) {
		for(const Field *field : part->Kind().Fields()) {
			if(field->kind->tag == ValueKind::REFERENCE && !field->Get(*part).As<Ref<Object>>())
				for(Ref<Node> below : part->node->Descendants())
					check(!IsNearly(below->name, field->name) || part->Kind().FindField(below->name), below->name,
						part->Kind().Name() + " has a " + field->name + ", and no part of that name; is " + below->name + " meant?");
		}
	}

	for(Ref<Component> part : root.FindAll<Component>(true)) {
		if(const Field *field = part->Kind().FindField("prodId"); field && field->kind->tag == ValueKind::TEXT) {
			Text id = field->Get(*part).As<Text>();
			check(id.empty() || Config::GetProduct(id), id, "content/config/ct_store has no " + id);
		}
	}
}

void ReferenceChecker::CheckPage(const Text &file, const Text &scriptName, Node &page)
{
	static const regex PAGE(R"(function this\.(?:OnStart|Awake)\((\w+)\))");
	Expect(IsScript(scriptName), file, scriptName, "there is no script " + scriptName);
	if(!IsScript(scriptName))
		return;

	// The name that the script gives to its page, and the parts that it looks for there.
	const Text script = "content/lua_" + scriptName + ".lua";
	const Text text = Files::ReadBytes(project + script);
	smatch pageName;
	if(!regex_search(text, pageName, PAGE))
		return;
	const regex part("FindPart\\((?:this\\.)?" + pageName.str(1) + ", \"([^\"]+)\"");
	for(sregex_iterator found(text.begin(), text.end(), part), end; found != end; ++found)
		Expect(bool(page.Find(found->str(1))), script, found->str(), file + " has no " + found->str(1));

	// What it looks for in a row or a card, which is somewhere in the page.
	static const regex IN_ROW(R"-(FindPart\(\w+, "([^"]+)")-");
	auto hasPart = [&](const Text &path) {
		for(Ref<Node> row : page.Descendants())
			if(row->Find(path))
				return true;
		return bool(page.Find(path));
	};
	for(sregex_iterator found(text.begin(), text.end(), IN_ROW), end; found != end; ++found)
		Expect(hasPart(found->str(1)), script, found->str(), file + " has no " + found->str(1));
}

vector<ReferenceChecker::Literal> ReferenceChecker::Literals(const Text &text, bool isCode)
{
	vector<Literal> all;
	for(size_t at = 0; (at = text.find_first_of(isCode ? "\"'/" : "\"'-", at)) != Text::npos; ++at) {
		char c = text[at];
		if(c == '/' || c == '-') {
			if(text[at + 1] == c)
				at = min(text.find('\n', at), text.size());
			continue;
		}

		// This apostrophe separates digits, as in 2'000.
		if(c == '\'' && isCode && at && isalnum(text[at - 1]))
			continue;
		if(c == '"' && isCode && at && text[at - 1] == 'R') {
			at = min(text.find(")\"", at), text.size() - 2) + 1;
			continue;
		}

		size_t end = at + 1;
		while(end < text.size() && text[end] != c && text[end] != '\n')
			end += text[end] == '\\' ? 2 : 1;
		if(c == '"' || !isCode)
			all.push_back({text.substr(at + 1, end - at - 1), at, end + 1});
		at = end;
	}
	return all;
}

// The name of the called function, without its template argument: LoadPrefab for LoadPrefab<Die>(node, "slots_dice", "die").
Text ReferenceChecker::CallAround(const Text &text, size_t at)
{
	constexpr size_t LONGEST_CALL = 300;
	int depth = 1;
	size_t open = at;
	while(open && at - open < LONGEST_CALL && depth) {
		char c = text[--open];
		if(c == ')')
			++depth;
		else if(c == '(')
			--depth;
		if(c == ';' || c == '{')
			return "";
	}
	if(depth)
		return "";

	size_t end = open;
	if(end && text[end - 1] == '>')
		end = text.rfind('<', end);
	size_t begin = end;
	while(begin && isalnum(text[begin - 1]))
		--begin;
	return text.substr(begin, end - begin);
}

// Checks whole names of sounds and assets; names that are put together are left out.
void ReferenceChecker::CheckAssets(const fs::path &file, const Text &text, const Literal &literal, const Literal *next)
{
	Text call = CallAround(text, literal.from);
	char after = text[min(text.find_first_not_of(" \t\n", literal.to), text.size() - 1)];
	bool isPair = next && text.substr(literal.to, next->from - literal.to) == ", ",
		 plays = call == "PlayEffect" || call == "PlayMusic" || call == "PlayExMusic";
	if(literal.text.empty() || (after != ')' && after != ','))
		return;

	if(plays && text[literal.from - 1] == '(' && !AudioClip::ByName(literal.text))
		Report(file, text, literal.from, "there is no sound " + literal.text);
	if(plays && isPair && !bundles.contains(next->text))
		Report(file, text, next->from, "there is no bundle " + next->text);
	if((call == "LoadPrefab" || call == "Find") && isPair && (text[next->to] == ')' || text[next->to] == ',') &&
		bundles.contains(literal.text) && !IsTemplate(literal.text, next->text))
		Report(file, text, literal.from, "there is no template " + literal.text + "/" + next->text);
	if(call == "DOCK" && literal.text != "lobby" && literal.text != "game" && literal.text != "slots_hall" && literal.text != "slots_game")
		Report(file, text, literal.from, "no docks stand on " + literal.text);
	if(call == "LoadPrefab" && isPair && !bundles.contains(literal.text))
		Report(file, text, literal.from, "there is no bundle " + literal.text);
}

// All identifiers, and whether fields of that name are numbers:  int32_t seat = 0, level = 0;
void ReferenceChecker::ReadFields(const Text &code)
{
	static const set<string_view> NUMBERS{"int", "int32_t", "int64_t", "float", "double", "bool"},
		OTHERS{"Text", "Json", "auto", "string_view"};
	set<Text> *kind = nullptr;
	bool isQuoted = false;

	for(size_t from = 0, to; from < code.size(); from = max(to, from + 1)) {
		for(to = from; to < code.size() && (isalnum(code[to]) || code[to] == '_');)
			++to;
		string_view word(code.data() + from, to - from);

		if(code[from] == '"' && code[from - !!from] != '\\')
			isQuoted = !isQuoted;
		else if(!isQuoted && code.compare(from, 2, "//") == 0)
			to = min(code.find('\n', from), code.size());
		else if(!isQuoted && word.empty() && Text(";(){}").find(code[from]) != Text::npos)
			kind = nullptr;
		else if(!isQuoted && (NUMBERS.contains(word) || OTHERS.contains(word)))
			kind = NUMBERS.contains(word) ? &numbers : &others;
		else if(!word.empty()) {
			identifiers.emplace(word);
			if(kind && !isQuoted && !isdigit(word[0]))
				kind->emplace(word);
		}
	}
}

void ReferenceChecker::CheckCode(const fs::path &file)
{
	Text text = Files::ReadBytes(file);
	bool isCode = file.extension() != ".lua";
	ReadFields(text);
	vector<Literal> all = Literals(text, isCode);

	for(size_t i = 0; i < all.size(); ++i) {
		const auto &[word, from, to] = all[i];
		(isCode ? words : scriptWords).insert(word);
		if(isCode)
			CheckAssets(file, text, all[i], i + 1 < all.size() ? &all[i + 1] : nullptr);

		Text before = text.substr(from - min<size_t>(from, 40), min<size_t>(from, 40));
		size_t after = text.find_first_not_of(before.ends_with("Text(") ? ") \t\n" : " \t\n", to);
		char next = text[min(after, text.size() - 1)];
		if((before.ends_with("Str(") && next != '"') || word.starts_with("string_")) {
			bool isBeginning = next == '+' || next == '.' || word.ends_with('_');
			if(!IsText(word, isBeginning))
				Report(file, text, from, "there is no text " + word);
		}

		if(!isCode && word.starts_with("app/") && !IsScript(word))
			Report(file, text, from, "there is no script " + word);
		if(!isCode && bundles.contains(word) && i + 1 < all.size() && text.substr(to, all[i + 1].from - to) == ", " &&
			!IsTemplate(word, all[i + 1].text))
			Report(file, text, from, "there is no template " + word + "/" + all[i + 1].text);

		// Popup::Show("ui_shop", "shop"), Popup::Show<Shop>(..), Dock("ui_shop", "btnShop", ..)
		if(i + 1 == all.size() || !before.ends_with('(') || text.substr(to, all[i + 1].from - to).find_first_not_of(", ") != Text::npos)
			continue;
		char last = text[min(all[i + 1].to, text.size() - 1)];
		Text call = before.substr(0, before.size() - 1);
		if(call.ends_with('>'))
			call = call.substr(0, call.rfind('<'));
		bool opens = !word.empty() &&
			(call.ends_with("Popup::Show") || call.ends_with("Popup.Show") || call.ends_with("Middle::Show") || call.ends_with(" Dock"));
		if(opens && (last == ')' || last == ',') && !IsTemplate(word, all[i + 1].text))
			Report(file, text, from, "there is no window " + word + "/" + all[i + 1].text);
	}
}

// "$name" is a parameter of some request, or a note about the player: the name has to stand somewhere else, too.
void ReferenceChecker::CheckSandbox(const fs::path &file)
{
	Text text = Files::ReadBytes(file);
	Json read = ReadJson(file, text);
	if(!read)
		return;

	if(Json opens = read.IsObject() ? read.At("opens") : Json())
		for(const Json &window : opens.IsArray() ? opens.Items() : List<Json>{opens})
			if(ranges::none_of(bundles, [&](const Text &bundle) { return IsTemplate(bundle, window.ToText()); }))
				Report(file, text, text.find("\"" + window.ToText() + "\""), "there is no window " + window.ToText());

	static const regex ITEM(R"-("item:1(\d+)": )-");
	for(sregex_iterator item(text.begin(), text.end(), ITEM), end; item != end; ++item)
		if(!Config::items.Get(stoi((*item)[1])))
			Report(file, text, size_t(item->position()), "content/config/ct_item has no " + item->str(1));

	// A member may have a number, a tour's prefix ("tourHeld"), or a ? when it is there only for a while. Single letters are symbols.
	static const regex WORD(R"(\w+)"), MEMBER(R"(((?:otherTour|tour)?([A-Za-z_]{2,}))\d*\??)");
	vector<Literal> all = Literals(text, true);
	for(const Literal &literal : all) {
		data.insert(sregex_token_iterator(literal.text.begin(), literal.text.end(), WORD), sregex_token_iterator());
		if(smatch member; text[min(literal.to, text.size() - 1)] == ':' && regex_match(literal.text, member, MEMBER) &&
			!identifiers.contains(member[1]) && !identifiers.contains(member[2]))
			Report(file, text, literal.from, "nobody reads " + literal.text);

		Text name = literal.text.substr(0, literal.text.find_first_of("+-"));
		if(name.size() < 2 || name[0] != '$' || name == "$now" || name == "$user" || name.find(':') != Text::npos)
			continue;
		name.erase(0, 1);
		if(!words.contains(name) && ranges::find(all, name, &Literal::text) == all.end())
			Report(file, text, literal.from, "nobody knows $" + name);
	}
}

// Every key in any table needs a text, and all languages need the same placeholders.
void ReferenceChecker::CheckTexts()
{
	static const regex KEY(R"(\bstring_\w+)"), FILLED(R"(\{\d\})");
	const fs::path file = project + "content/config/ct_language_key";

	for(const auto &entry : fs::directory_iterator(project + "content/config")) {
		if(Text name = entry.path().filename(); name.starts_with('c') && !name.starts_with(file.filename().string())) {
			Text text = Files::ReadBytes(entry.path());
			for(sregex_iterator key(text.begin(), text.end(), KEY), end; key != end; ++key)
				if(!IsText(key->str()))
					Report(entry.path(), text, size_t(key->position()), "there is no text " + key->str());
		}
	}

	Text text = Files::ReadBytes(file);
	for(size_t from = 0, to; from < text.size(); from = to + 1) {
		to = min(text.find('\n', from), text.size());
		istringstream row(text.substr(from, to - from));
		Text cell;
		getline(row, cell, '\t');
		set<set<Text>> languages;
		while(getline(row, cell, '\t'))
			languages.emplace(sregex_token_iterator(cell.begin(), cell.end(), FILLED), sregex_token_iterator());

		if(ranges::count(text.begin() + ptrdiff_t(from), text.begin() + ptrdiff_t(to), '{') !=
			ranges::count(text.begin() + ptrdiff_t(from), text.begin() + ptrdiff_t(to), '}'))
			Report(file, text, from, "a { has no }");
		if(languages.size() > 1)
			Report(file, text, from, "what the game fills in is not the same in all languages");
	}
}

// Looks up the game's names as the script does. Parts that scripts look for in templates are checked with the template.
void ReferenceChecker::CheckScript(const fs::path &file)
{
	static const regex NAME(R"(\b(?:Rivu|NS_SLOTS)(?:\.\w+)+)"), OWN(R"(function this\.(\w+))");
	Text text = Files::ReadBytes(file);

	// What a script calls by a name of several words stands elsewhere, too: a sound, a picture, an event. A request lacks its service.
	static const regex SEVERAL_WORDS("[a-z]+(_[a-z0-9]+)+");
	auto isRequest = [this](const Text &name) {
		return ranges::any_of(words, [&](const Text &word) { return word.ends_with("_" + name); });
	};
	for(const Literal &literal : Literals(text, false))
		if(const Text &name = literal.text; regex_match(name, SEVERAL_WORDS))
			if(!IsNamed(name) && !IsSound(name) && !data.contains(name) && !isRequest(name))
				Report(file, text, literal.from, "nobody knows " + name);

	for(sregex_iterator name(text.begin(), text.end(), NAME), end; name != end; ++name) {
		try {
			LuaUtils::State().Run("local found = " + name->str(), "=");
		}
		catch(const Error &e) {
			Report(file, text, size_t(name->position()), e.message.substr(e.message.find(": ") + 2));
		}
	}

	for(sregex_iterator own(text.begin(), text.end(), OWN), end; own != end; ++own) {
		const regex used("\\." + own->str(1) + "\\b");
		if(distance(sregex_iterator(text.begin(), text.end(), used), end) == 1 && !IsSaid(own->str(1)))
			Report(file, text, size_t(own->position()), "nobody calls " + own->str(1));
	}
}

void ReferenceChecker::CheckSounds()
{
	fs::path file = project + "content/sounds/sounds.json";
	Text text = Files::ReadBytes(file);
	sounds = ReadJson(file, text);

	for(const auto &[name, recipe] : sounds ? sounds.Members() : List<Json::Member>()) {
		auto report = [&](const Text &what) { Report(file, text, text.find("\"" + name + "\":"), name + what); };
		if(name == "instruments")
			continue;
		Log::TakeLines();
		if(!AudioClip::ByName(name)) {
			if(recipe.IsText())
				report(" is to sound like " + recipe.ToText() + ", which does not exist");
			else {
				// A line of the log: "error: coin exception: no note: H6"
				for(const Text &why : Log::TakeLines())
					if(size_t at = why.find(" exception: "); at != Text::npos)
						report(why.substr(at + strlen(" exception"), why.find('\n') - at - strlen(" exception")));
			}
		}

		if(recipe.IsObject())
			for(const auto &[part, notes] : recipe.Members())
				if(part != "beat" && part != "volume" && part != "loop" && !sounds.At("instruments").Has(part))
					report(": there is no instrument " + part);
	}

	for(const Text bank : {"EventMapConfig", "effects", "music"}) {
		const Text name = "content/audio_fmod/" + bank;
		Json read = ReadJson(project + name, Files::ReadBytes(project + name)), events = read ? read.At("events") : Json();
		for(const auto &[event, how] : events ? events.Members() : List<Json::Member>())
			for(const Json &clip : how.Has("clips") ? how.At("clips").Items() : List<Json>())
				Expect(IsSound(clip.ToText()), name, "\"" + clip.ToText() + "\"", "there is no sound " + clip.ToText());
	}
}

void ReferenceChecker::CheckPictures()
{
	for(const Text &folder : {Text("content/drawn/"), Text("content/parts/")}) {
		set<Text> listed{"name"};
		EachRow(project + folder + "parts.tsv", [&](const Text &name, const Text &) {
			if(listed.insert(name).second)
				Expect(fs::exists(project + folder + name + ".svg"), folder + "parts.tsv", "\n" + name + "\t",
					"there is no " + folder + name + ".svg");
		});

		EachFile(project + folder, {".svg"}, [&](const fs::path &file) {
			const Text name = folder + file.filename().string();
			Expect(listed.contains(file.stem()), name, "", folder + "parts.tsv has no line for it");
			try {
				Pixels::Paint(file, 1, 1, 0);
			}
			catch(const Error &e) {
				static const regex LINE(" on line (\\d+) .* of data(: .+)");
				smatch where;
				found.push_back(name + ":" + (regex_search(e.message, where, LINE) ? where.str(1) + where.str(2) : "1: " + e.message));
			}
		});
	}
}

void ReferenceChecker::CheckFiles()
{
	CheckPictures();
	CheckSounds();
	for(const char *folder : {"client", "sandbox"})
		EachFile(project + folder, {".cpp", ".h"}, [&](const fs::path &file) { CheckCode(file); });
	for(const auto &entry : fs::directory_iterator(project + "content"))
		if(entry.path().filename().string().starts_with("lua_"))
			EachFile(entry.path(), {".lua"}, [&](const fs::path &file) { CheckCode(file); });
	// What a message says beside itself is for this test.
	ReadFields(Files::ReadBytes(project + "tests/client/messages/GoodMessagesTest.cpp"));
	ContentLoader::LoadLua();
	for(const Literal &known : Literals(Files::ReadBytes(project + "sandbox/player.json"), true))
		words.insert(known.text);
	EachFile(project + "sandbox", {".json"}, [&](const fs::path &file) { CheckSandbox(file); });
	EachFile(project + "content/lua_app", {".lua"}, [&](const fs::path &file) { CheckScript(file); });
	CheckTexts();
}
}
