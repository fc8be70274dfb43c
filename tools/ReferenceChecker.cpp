#include "ReferenceChecker.h"

#include "ActivityUtils.h"
#include "Animator.h"
#include "ClipPlayer.h"
#include "ContentLoader.h"
#include "DockLua.h"
#include "Files.h"
#include "FishTables.h"
#include "FontFace.h"
#include "GameFishBook.h"
#include "GameRedDot.h"
#include "Items.h"
#include "LongList.h"
#include "LuaUtils.h"
#include "Mesh.h"
#include "Node.h"
#include "Pixels.h"
#include "PriceTag.h"
#include "Products.h"
#include "ScrollView.h"
#include "Skeleton.h"
#include "UILocalize.h"

#include <regex>

using namespace std;
namespace fs = std::filesystem;

namespace Rivu {
namespace {
	template <class F> void EachFile(const fs::path &folder, initializer_list<const char *> kinds, F check)
	{
		for(const auto &entry : fs::recursive_directory_iterator(folder)) {
			if(ranges::find(kinds, entry.path().extension()) != kinds.end())
				check(entry.path());
		}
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

	template <class F> void EachMatch(const Text &text, const regex &pattern, F check)
	{
		for(sregex_iterator match(text.begin(), text.end(), pattern), end; match != end; ++match)
			check(*match);
	}

	void AddWords(const Text &text, set<Text> &words)
	{
		static const regex WORD(R"(\w+)");
		words.insert(sregex_token_iterator(text.begin(), text.end(), WORD), sregex_token_iterator());
	}

	// Nobody has drawn these yet, and no screen shows them.
	const set<Text> UNDRAWN{"effect/boss_gold_explode", "slots_bag/bag_item", "slots_effect/coin_common_ui", "ui_achievement/sub_detail",
		"ui_competition_new/hand_click_2", "ui_effect/effect_artifact_level_baodian_1", "ui_effect/effect_artifact_text_1",
		"ui_effect/gxhd_eff_yanhua", "ui_effect/shop_item_biankuang", "ui_effect/sign_in_qiandao_liuguang",
		"vudozodidudu_effect/LightningTemplate", "vudozodidudu_effect/effect_shandianjizhong"};

	// Whether the literal is an argument by itself, and not a part of a text that is put together.
	bool IsWholeArgument(const SourceCode &code, size_t index)
	{
		const bool isLast = code.IsSign(index + 1, ")");
		return code.At(index).kind == SourceCode::Token::LITERAL && (isLast || code.IsSign(index + 1, ","));
	}

	// icon->sprite = isRead ? "letter-open" : "letter-closed";
	bool IsGivenToSprite(const SourceCode &code, size_t index)
	{
		const bool isCompared = code.IsSign(index - 1, "=") && code.IsSign(index - 2, "=");
		if(code.file.extension() == ".lua" || isCompared || !code.CallAround(index).function.empty())
			return false;
		for(size_t i = index; i-- > 0 && !code.IsSign(i, ";") && !code.IsSign(i, "{") && !code.IsSign(i, "}");) {
			const Text &variable = code.At(i - 1).text;
			const bool isSprite = variable == "sprite" || variable.ends_with("Sprite");
			if(isSprite && code.IsSign(i, "=") && !code.IsSign(i + 1, "="))
				return true;
		}
		return false;
	}

	// Whether a label or a button waits for a class: no text or call is given, and nothing of the game on its node sees to it.
	bool IsIdle(Component &part)
	{
		for(Ref<Component> beside : part.node->GetAll<Component>()) {
			if(!beside->Kind().Name().starts_with("Engine."))
				return false;
		}
		auto *label = dynamic_cast<LabelBase *>(&part);
		return label ? label->text.empty() : part.node->bindings.empty();
	}

	// A component with fields for labels, or for buttons, that have no part.
	struct Lack {
		Ref<Component> component;
		// That of labels or of buttons.
		const Class *kind;
		// The names of the fields, each after a blank.
		Text fields;
	};

	// Also adds the parts that fields have to `used`.
	vector<Lack> FindLacks(Node &root, set<Object *> &used)
	{
		vector<Lack> lacks;
		for(Ref<Component> component : root.FindAll<Component>(true)) {
			Lack labels{component, &ClassOf<LabelBase>(), ""}, buttons{component, &ClassOf<Button>(), ""};
			for(const Field *field : component->Kind().Fields()) {
				const bool isList = field->kind->tag == ValueKind::LIST && field->kind->item->tag == ValueKind::REFERENCE;
				if(!isList && field->kind->tag != ValueKind::REFERENCE)
					continue;
				const Variant value = field->Get(*component);
				for(const Variant &item : isList ? value.As<Args>() : Args{value})
					used.insert(item.As<Ref<Object>>().Get());
				for(Lack *lack : {&labels, &buttons}) {
					if(!isList && !value.As<Ref<Object>>() && field->kind->target().IsA(*lack->kind))
						lack->fields += " " + field->name;
				}
			}

			for(const Lack &lack : {labels, buttons}) {
				if(!lack.fields.empty())
					lacks.push_back(lack);
			}
		}
		return lacks;
	}

	// Whether scripts find the member in this class. Of an unknown class nothing can be said.
	bool HasMember(const Text &className, const Text &member)
	{
		const Class *kind = Class::ByName(className);
		return !kind || member == "node" || kind->FindField(member) || kind->FindMethod(member) || kind->FindProperty(member) ||
			kind->FindStatic(member);
	}

	// All names that a script gives: to values, functions and their parameters.
	set<Text> NamesOfScript(const SourceCode &code)
	{
		set<Text> names;
		for(size_t i = 0; i < code.tokens.size(); ++i) {
			const bool isAssigned = code.IsSign(i + 1, "=") && !code.IsSign(i + 2, "=");
			if(isAssigned || code.At(i - 1).text == "function")
				names.insert(code.tokens[i].text);

			// local a, b; for key, value in; function(page, text)
			const bool isList = code.tokens[i].text == "local" || code.tokens[i].text == "for";
			size_t name = i + 1;
			if(code.tokens[i].text == "function") {
				while(!code.IsSign(name, "("))
					++name;
				++name;
			}
			else if(!isList)
				continue;
			for(; code.At(name).kind == SourceCode::Token::WORD; name += 2) {
				names.insert(code.At(name).text);
				if(!code.IsSign(name + 1, ","))
					break;
			}
		}
		return names;
	}

	// The item that rewards name by a text, "user:chip", "item:13101", or by a number: 1 or 101 are coins.
	int32_t ItemOf(const Text &name)
	{
		constexpr int32_t FIRST_MONEY = 100, LAST_MONEY = 199;
		const optional<int32_t> number = Texts::ParseInt32(name);
		if(number && *number <= LAST_MONEY)
			return *number > FIRST_MONEY ? *number : *number + FIRST_MONEY;
		return Config::GetItemId(name);
	}

	Text ToUtf8(char32_t letter)
	{
		Text text;
		if(letter >= 0x10000)
			text += char(0xF0 | letter >> 18);
		if(letter >= 0x800)
			text += char(letter >= 0x10000 ? 0x80 | (letter >> 12 & 0x3F) : 0xE0 | letter >> 12);
		text += char(letter >= 0x800 ? 0x80 | (letter >> 6 & 0x3F) : 0xC0 | letter >> 6);
		return text + char(0x80 | (letter & 0x3F));
	}

	// The first letter that no typeface has, such as an emoji; empty when all can be drawn.
	Text FindUndrawnLetter(const Text &text)
	{
		static set<char32_t> drawn;
		for(char32_t letter : Texts::Characters(text)) {
			if(letter <= '~' || drawn.contains(letter))
				continue;
			if(!FontFace::HasGlyphsFor(ToUtf8(letter)))
				return ToUtf8(letter);
			drawn.insert(letter);
		}
		return "";
	}

	// Finds mistakes in a row of the language table: a key, the Chinese text, other languages, the English text.
	void CheckTexts(const Text &row, bool hasBothLanguages, const function<void(const Text &what)> &report)
	{
		// Chinese signs take three bytes, of which the first is one of these.
		static const regex CHINESE("[\xe4-\xe9][\x80-\xbf][\x80-\xbf]"), ENGLISH("[a-z]{4} [a-z]{3}");
		const size_t chinese = row.find('\t') + 1;
		const size_t english = row.rfind('\t') + 1;
		if(!hasBothLanguages && regex_search(row.substr(english), CHINESE))
			report("the English text, in the last column, is Chinese");
		const Text first = row.substr(chinese, row.find('\t', chinese) - chinese);
		if(regex_search(first, ENGLISH) && !regex_search(first, CHINESE))
			report("the Chinese text is English");

		if(const Text undrawn = FindUndrawnLetter(row); !undrawn.empty())
			report("no typeface has the letter " + undrawn + ": players would not see it");
		if(row.ends_with('\t') || row.find("\t\t") != Text::npos)
			report("it has no text in one of the languages");
		const Text key = row.substr(0, row.find('\t'));
		if(key != Texts::Trim(key))
			report("the key \"" + key + "\" begins or ends with a blank");
	}

	// The game fills in "{0}" and the like, which have to be the same in all languages.
	void CheckPlaceholders(const Text &row, const function<void(const Text &what)> &report)
	{
		static const regex PLACEHOLDER(R"(\{\d\})");
		istringstream cells(row);
		Text cell;
		getline(cells, cell, '\t');
		set<set<Text>> placeholders;
		while(getline(cells, cell, '\t'))
			placeholders.emplace(sregex_token_iterator(cell.begin(), cell.end(), PLACEHOLDER), sregex_token_iterator());

		if(ranges::count(row, '{') != ranges::count(row, '}'))
			report("a { has no }");
		if(placeholders.size() > 1)
			report("what the game fills in is not the same in all languages");

		static const regex PLURAL(R"(\{\d\|[^{}]*\})"), WHOLE_PLURAL(R"(\{\d\|[^|]+\|[^|]+\})"), WRONG_BREAK("[^\\s<]/n(?![a-z])");
		EachMatch(row, PLURAL, [&](const smatch &plural) {
			if(const Text form = plural.str(); !regex_match(form, WHOLE_PLURAL))
				report(form + " needs two forms, for one and for several: {0|day|days}");
		});
		if(regex_search(row, WRONG_BREAK))
			report("players would read /n: a new line is \\n");
	}

	// Whether two names differ by one letter, or by two that have changed places. A digit does not count, since parts are numbered, too.
	bool IsNearly(string_view a, string_view b)
	{
		constexpr size_t MIN_WORD_LENGTH = 4;
		if(min(a.size(), b.size()) < MIN_WORD_LENGTH)
			return false;

		const size_t sameStart = size_t(ranges::mismatch(a, b).in1 - a.begin());
		a.remove_prefix(sameStart);
		b.remove_prefix(sameStart);
		while(!a.empty() && !b.empty() && a.back() == b.back()) {
			a.remove_suffix(1);
			b.remove_suffix(1);
		}

		const bool isSwapped = a.size() == 2 && b.size() == 2 && a[0] == b[1] && a[1] == b[0] && !isdigit(a[0]);
		return isSwapped || (max(a.size(), b.size()) == 1 && !isdigit(a.empty() ? b[0] : a[0]));
	}
}

Text AtLine(const Text &mistake)
{
	static const regex LINE("(?: exception:|:|,) line (\\d+): ");
	return regex_replace(mistake, LINE, ":$1: ", regex_constants::format_first_only);
}

ReferenceChecker::ReferenceChecker(Text projectFolder) : project(std::move(projectFolder))
{
	ReadNames();
	auto isPicture = [](const Text &word) { return Sprites::Has(word); };
	auto isFont = [](const Text &word) { return ranges::count(array{"display", "text", "bold"}, word) || Sprites::Has(word + "_0"); };
	fieldMeanings = {
		{regex(R"(.*\.(sound|SoundName|music|audioType))"), "there is no sound ",
			[this](const Text &word) { return word == "none" || IsSound(word); }},
		{regex(R"(.*\.font|.*Fnt\.(normal|select))"), "there is no font ", isFont},
		{regex(R"(.*\.(simplified|traditional))"), "there is no picture ", isPicture},
		{regex(R"(.*\.(key|title|desc|question|itemName))"), "there is no text ", [this](const Text &word) { return HasTextKey(word); }},
		{regex(R"(.*\.prodId)"), "content/config/ct_store has no ", [](const Text &word) { return bool(Config::GetProduct(word)); }},
		{regex(R"(.*\.(bundle|\w+AB))"), "there is no bundle ", [this](const Text &word) { return bundles.contains(word); }},
		{regex(R"(.*\.mesh)"), "there is no mesh ", [](const Text &word) { return bool(Mesh::ByName(word)); }},
		{regex(R"(.*\.message)"), "nobody sends ", [this](const Text &word) { return IsQuotedAnywhere(word); }},
		{regex(R"(.*\.(EasingMode|btnName|event|over))"), "nobody knows ", [this](const Text &word) { return IsQuotedAnywhere(word); }},
		{regex(R"(.*\.videoName)"), "there is no film content/",
			[this](const Text &word) { return fs::exists(project + "content/" + word); }},
	};
}

void ReferenceChecker::CheckBundle(Bundle &bundle)
{
	const Text folder = "content/" + bundle.Name() + "/";
	for(const Text &name : bundle.Names(AssetKind::TEMPLATE)) {
		// Templates that nobody has drawn yet have no file.
		if(const Text file = folder + name + ".yaml"; fs::exists(project + file)) {
			CheckTemplateFile(file, name);
			if(Obj<Template> made = bundle.Load<Template>(name))
				CheckTemplate(file, *made->root);
		}
	}

	for(const Text &name : bundle.Names(AssetKind::ATLAS)) {
		if(const Text file = folder + name + ".atlas"; fs::exists(project + file)) {
			EachRow(project + file,
				[&](const Text &sprite, const Text &shown) { Expect(Sprites::Has(shown), file, sprite, "there is no picture " + shown); });
		}
	}
}

bool ReferenceChecker::HasTextKeyWith(const Text &beginning) const
{
	auto key = textKeys.lower_bound(beginning);
	return key != textKeys.end() && key->starts_with(beginning);
}

bool ReferenceChecker::IsTemplate(const Text &bundle, const Text &name) const
{
	return UNDRAWN.contains(bundle + "/" + name) || fs::exists(project + "content/" + bundle + "/" + name + ".yaml");
}

bool ReferenceChecker::IsSound(const Text &name) const
{
	return !soundRecipes || soundRecipes.Has(name) ||
		ranges::any_of(array{".ogg", ".wav"}, [&](const char *kind) { return fs::exists(project + "content/sounds/" + name + kind); });
}

bool ReferenceChecker::IsQuotedAnywhere(const Text &word) const
{
	return codeLiterals.contains(word) || scriptLiterals.contains(word) || sandboxWords.contains(word);
}

bool ReferenceChecker::IsInTemplates(const Text &beginning) const
{
	const auto word = templateWords.lower_bound(beginning);
	return word != templateWords.end() && word->starts_with(beginning);
}

Text ReferenceChecker::FileNaming(const Text &word, const Text &templateFile) const
{
	const auto places = mentions.find(word);
	const bool isOnlyInCode = places != mentions.end() && !Texts::Contains(Files::ReadBytes(project + templateFile), word);
	// Several sources may have the word for templates of their own.
	return isOnlyInCode && places->second.size() == 1 ? places->second[0].file.string().substr(project.size()) : templateFile;
}

void ReferenceChecker::Report(const Text &file, const Text &word, const Text &what)
{
	const Text text = fs::exists(project + file) ? Files::ReadBytes(project + file) : "";
	size_t position = text.find(word);
	if(const Text styles = "content/styles.yaml"; position == Text::npos && file.ends_with(".yaml") && file != styles) {
		// What a template has from a piece or a style is written there.
		if(Texts::Contains(Files::ReadBytes(project + styles), word))
			return Report(styles, word, what);
	}
	if(position == Text::npos)
		position = 0;
	else if(word.starts_with('\n')) {
		// A word that begins a line is looked for with the end of the line before it.
		++position;
	}

	Report(project + file, text, position, what);
}

void ReferenceChecker::ReadNames()
{
	const Text languageTable = project + "content/config/ct_language_key";
	// A key with a blank at its end is reported once, and not for each of its uses.
	EachRow(languageTable, [&](const Text &key, const Text &) { textKeys.insert(Texts::Trim(key)); });

	// The headings of the language columns are keys, too.
	ifstream table(languageTable);
	Text headings;
	getline(table, headings);
	istringstream columns(headings);
	for(Text column; columns >> column;)
		textKeys.insert(column);

	const Text known = "content/made/templates.tsv";
	EachRow(project + known, [&](const Text &bundle, const Text &name) {
		const Text file = "content/" + bundle + "/" + name + ".yaml";
		Expect(name == "name" || name.find(' ') != Text::npos || IsTemplate(bundle, name), known, RowOf(bundle) + name + "\t",
			"there is no " + file + ": players would see a plain placeholder");
		bundles.insert(bundle);
		fileNames.insert(name);
	});
	EachRow(project + "content/made/assets.tsv", [&](const Text &bundle, const Text &name) {
		bundles.insert(bundle);
		fileNames.insert(name);
	});

	AddWords(Files::ReadBytes(project + "content/styles.yaml"), templateWords);
	for(const char *folder : {"content", "sandbox"}) {
		for(const auto &entry : fs::recursive_directory_iterator(project + folder))
			fileNames.insert(entry.path().stem());
	}
	for(const auto &entry : fs::directory_iterator(project + "content")) {
		if(entry.is_directory())
			bundles.insert(entry.path().filename());
	}
}

void ReferenceChecker::CheckTemplateFile(const Text &file, const Text &name)
{
	try {
		const Text text = Files::ReadBytes(project + file);
		AddWords(text, templateWords);
		const Yaml yaml = Yaml::Parse(text);
		CheckRepeatedKeys(file, yaml);
		const Text firstKey = yaml.Entries().empty() ? "nothing" : yaml.Entries()[0].key;
		Expect(firstKey == name, file, "", "it begins with " + firstKey + ", not with " + name);
	}
	catch(const Error &) {
		// The template reader reports the mistake.
	}
}

// A copied line that was not renamed would be merged into the original. A second child of the same name is "/bg#2".
void ReferenceChecker::CheckRepeatedKeys(const Text &file, const Yaml &yaml)
{
	const vector<Yaml::Entry> &entries = yaml.Entries();
	for(size_t i = 0; i < entries.size(); ++i) {
		auto report = [&](const Text &what) { ReportLine(file, entries[i].line, what); };
		static const regex RANGE(R"(/(\d+)[^\w#]+(\d+))"), RIGHT_RANGE(R"(/\d+\.\.\d+)"), NUMBER(R"(\d+)");
		const Text &key = entries[i].key;
		if(smatch range; regex_match(key, range, RANGE)) {
			const bool isRising = stoi(range[1]) <= stoi(range[2]);
			if(!isRising || !regex_match(key, RIGHT_RANGE))
				report(key + " is no row of nodes, which is written /" + (isRising ? range.str(1) + ".." + range.str(2) : "1..5"));
		}
		// { 0: 0, 0,1: 0.4 }
		if(i + 1 < entries.size() && entries[i].value.IsNull() && regex_match(key, NUMBER) && regex_match(entries[i + 1].key, NUMBER))
			report("a number has a point, and here is a comma: " + key + "." + entries[i + 1].key);
		else if(ranges::count(span(entries).first(i), key, &Yaml::Entry::key))
			report(key + " stands there twice");
		CheckRepeatedKeys(file, entries[i].value);
	}
}

void ReferenceChecker::CheckTemplate(const Text &file, Node &root)
{
	CheckLabels(file, root);
	CheckWidgets(file, root);
	CheckCalls(file, root);
	CheckSiblings(file, root);
	CheckClips(file, root);
	CheckButtons(file, root);
	CheckNumbers(file, root);

	for(Ref<Component> part : root.FindAll<Component>(true)) {
		CheckFields(file, *part);
		CheckPartNames(file, *part);
	}
	CheckIdleParts(file, root);
	for(Ref<LuaComponent> page : root.FindAll<LuaComponent>(true))
		CheckPage(file, page->luafile, *page->node);
}

void ReferenceChecker::CheckLabels(const Text &file, Node &root)
{
	auto check = [&](bool isGood, const Text &word, const Text &what) { Expect(isGood, file, word, what); };

	for(Ref<LabelBase> text : root.FindAll<LabelBase>(true)) {
		const bool hasDigit = ranges::any_of(text->text, [](char c) { return isdigit(uint8_t(c)); });
		check(text->node->name != "price" || !hasDigit, text->text, "the price " + text->text + " is written by hand: a PriceTag reads it");
		const bool isKey = text->text.starts_with("string_") || (Texts::Contains(text->text, "_") && HasTextKey(text->text));
		check(!isKey || text->node->Get<AppWidgets::UILocalizeKey>(), text->text,
			"players would read " + text->text + " itself: UILocalizeKey: " + text->text + " shows its text");
	}

	for(Ref<LabelBase> text : root.FindAll<LabelBase>(true)) {
		const Text undrawn = FindUndrawnLetter(text->text);
		check(undrawn.empty(), undrawn, "no typeface has the letter " + undrawn + ": players would not see it");
	}
}

void ReferenceChecker::CheckClips(const Text &file, Node &root)
{
	auto check = [&](bool isGood, const Text &word, const Text &what) { Expect(isGood, file, word, what); };

	const auto checkClips = [&](const Clips &clips, Node &owner) {
		for(const Obj<Clip> &clip : clips) {
			for(const Curve &curve : clip->curves) {
				if(curve.path.empty() || owner.Find(curve.path))
					continue;
				const bool isOwn = Texts::Contains(Files::ReadBytes(project + file), curve.path + ".");
				Report(isOwn ? file : "content/styles.yaml", curve.path + ".",
					clip->name + " moves " + curve.path + ", which " + owner.name + " has not");
			}
		}
	};

	for(Ref<Animator> animator : root.FindAll<Animator>(true)) {
		checkClips(animator->clips, *animator->node);
		CheckStates(file, *animator);
	}
	for(Ref<ClipPlayer> player : root.FindAll<ClipPlayer>(true)) {
		checkClips(player->clips, *player->node);
		check(player->clip.empty() || FindClip(player->clips, player->clip), "clip: " + player->clip, "there is no clip " + player->clip);
	}

	for(Ref<Skeleton> body : root.FindAll<Skeleton>(true))
		check(body->start.empty() || body->Has(body->start), "start: " + body->start, "there is no clip " + body->start);
}

void ReferenceChecker::CheckButtons(const Text &file, Node &root)
{
	auto check = [&](bool isGood, const Text &word, const Text &what) { Expect(isGood, file, word, what); };

	for(Ref<Button> button : root.FindAll<Button>(true)) {
		for(const Binding &binding : button->node->bindings) {
			const Text type = binding.target ? binding.target->Kind().Name() : "";
			const Text name = binding.method ? binding.method->name : "";
			const bool isOrder = orders.contains(type.substr(type.rfind('.') + 1) + "::" + name);
			check(button->costs || !isOrder, name,
				name + " buys something, and its button does not say so: Button: { onClick: " + name + ", costs: true }");
		}
	}

	for(Ref<PopupButton> button : root.FindAll<PopupButton>(true)) {
		check(button->view.empty() || IsTemplate(button->bundle, button->view), button->view,
			"there is no window " + button->bundle + "/" + button->view);
		check(!button->node->bindings.empty() || !button->node->Get<Button>(),
			"PopupButton:", "a tap does nothing: Button: OnClick opens the window");
	}
}

void ReferenceChecker::CheckNumbers(const Text &file, Node &root)
{
	auto check = [&](bool isGood, const Text &word, const Text &what) { Expect(isGood, file, word, what); };

	for(Ref<PriceTag> tag : root.FindAll<PriceTag>(true)) {
		const Text id = tag->expression ? to_string(tag->expression) : tag->product;
		check(tag->Price(), id, "nothing has the price of " + id);
	}
	for(Ref<GameRedDot> dot : root.FindAll<GameRedDot>(true)) {
		for(string_view counted : Config::Split(dot->dotName, '|'))
			check(counted.empty() || redDots.contains(Text(counted)), dot->dotName, "nobody counts for the red dot " + Text(counted));
	}
	for(Ref<GameFishBookPage> page : root.FindAll<GameFishBookPage>(true)) {
		for(int32_t kind : page->kinds)
			check(bool(Config::GetFish(kind)), to_string(kind), "content/config/ct_fish has no row for " + to_string(kind));
	}
}

void ReferenceChecker::CheckWidgets(const Text &file, Node &root)
{
	auto placeOf = [](const Node &node) { return (node.Parent() ? "/" : "") + node.name + ":"; };
	for(Ref<LongList> list : root.FindAll<LongList>(true)) {
		Expect(list->node->ChildCount(), file, placeOf(*list->node),
			"a LongList copies its first child for each row, and " + list->node->name + " has none");
		Expect(bool(list->node->FindAbove<ScrollView>()), file, placeOf(*list->node),
			"a LongList shows its rows within a ScrollView, and none is above " + list->node->name);
	}

	// These do nothing without the part, which they find by its name.
	static const map<Text, Text> PARTS{{"Engine.ScrollView", "content"}, {"Engine.Slider", "fill"}, {"Engine.Toggle", "on"},
		{"Engine.InputField", "label"}, {"Engine.MeshInputField", "label"}};
	for(Ref<Component> widget : root.FindAll<Component>(true)) {
		const Text kind = widget->Kind().Name();
		const auto part = PARTS.find(kind);
		if(part != PARTS.end()) {
			Expect(bool(widget->Kind().FindField(part->second)->Get(*widget).As<Ref<Object>>()), file, placeOf(*widget->node),
				"a " + kind.substr(kind.find('.') + 1) + " needs its part /" + part->second + ", and " + widget->node->name +
					" has none of that name");
		}
	}
}

// A template changes a part of a piece by its name, and a misspelt one adds a part: /iocn beside the piece's icon.
void ReferenceChecker::CheckSiblings(const Text &file, Node &root)
{
	const Text text = Files::ReadBytes(project + file);
	auto isWrittenHere = [&](const Text &name) {
		return Texts::Contains(text, "/" + name + ":") || Texts::Contains(text, "/" + name + "#");
	};
	List<Ref<Node>> nodes = root.Descendants();
	nodes.Add(&root);
	for(Ref<Node> node : nodes) {
		for(Ref<Node> own : node->Children()) {
			for(Ref<Node> other : node->Children()) {
				// Several icons may well stand beside an icon.
				const bool isPlural = own->name + "s" == other->name || other->name + "s" == own->name;
				const bool isAlike = own->name != other->name && !isPlural &&
					(Texts::Lower(own->name) == Texts::Lower(other->name) || IsNearly(own->name, other->name));
				if(isAlike && isWrittenHere(own->name) && !isWrittenHere(other->name)) {
					Expect(false, file, "/" + own->name,
						own->name + " is one more part beside the piece's " + other->name + "; is /" + other->name + " meant?");
				}
			}
		}
	}
}

// A state plays when it is the first one, when another leads to it, or when somebody asks for it by its name.
void ReferenceChecker::CheckStates(const Text &file, Animator &animator)
{
	set<int> layers;
	for(const Obj<Clip> &state : animator.clips) {
		const bool isFirst = layers.insert(state->layer).second;
		auto leadsHere = [&](const Obj<Clip> &clip) { return ranges::count(clip->transitions, state->name, &ClipTransition::to) > 0; };
		const Text asked = state->name.substr(0, state->name.find_last_not_of("0123456789") + 1);
		Expect(isFirst || !state->startConditions.empty() || ranges::any_of(animator.clips, leadsHere) || IsQuotedAnywhere(state->name) ||
				IsQuotedAnywhere(asked),
			file, state->name + ":", "the state " + state->name + " never plays: no other leads to it, and nobody asks for it");

		// The code sets the parameters on which a state waits.
		vector<ClipTransition::Condition> conditions = state->startConditions;
		for(const ClipTransition &transition : state->transitions)
			ranges::copy(transition.conditions, back_inserter(conditions));
		for(const ClipTransition::Condition &condition : conditions) {
			Expect(IsQuotedAnywhere(condition.parameter), file, condition.parameter,
				state->name + " waits for " + condition.parameter + ", which nobody sets");
		}
	}
}

void ReferenceChecker::CheckCalls(const Text &file, Node &root)
{
	List<Ref<Node>> nodes = root.Descendants();
	nodes.Add(&root);
	for(Ref<Node> node : nodes) {
		for(const Binding &binding : node->bindings) {
			const Text given = binding.constant.Size() == 1 ? binding.constant.At(0).ToText() : "";
			if(!binding.target || given.find_first_not_of("0123456789.-") == Text::npos)
				continue;
			const Text type = binding.target->Kind().Name();
			const Text name = binding.method->name;
			const regex takesNumber("\\b" + name + "\\((?:int|int32_t|int64_t|size_t|float|double) ");
			EachFile(project + "client", {".h"}, [&](const fs::path &header) {
				if(header.stem() == type.substr(type.rfind('.') + 1)) {
					Expect(!regex_search(Files::ReadBytes(header), takesNumber), file, name + "(" + given + ")",
						name + " takes a number, and " + given + " is none");
				}
			});
		}
	}
}

// A class may have a name for each of its fields, so the field's own name tells what it names.
void ReferenceChecker::CheckFields(const Text &file, Component &part)
{
	for(const Field *field : part.Kind().Fields()) {
		const Text word = field->kind->tag == ValueKind::TEXT ? field->Get(part).As<Text>() : "";
		if(word.empty())
			continue;
		const auto [known, isNew] = meaningsOfFields.emplace(field, nullptr);
		if(isNew) {
			const auto found = ranges::find_if(fieldMeanings,
				[&](const FieldMeaning &meaning) { return regex_match(part.Kind().Name() + "." + field->name, meaning.pattern); });
			known->second = found == fieldMeanings.end() ? nullptr : &*found;
		}
		if(const FieldMeaning *meaning = known->second)
			Expect(meaning->isThere(word), file, word, meaning->lacking + word);
		else if(!dynamic_cast<LabelBase *>(&part))
			Expect(!word.starts_with("string_") || HasTextKey(word), file, word, "there is no text " + word);
	}
}

void ReferenceChecker::CheckPartNames(const Text &file, Component &part)
{
	// If the template itself names the part, the reader of templates reports mistakes there.
	auto isGiven = [&](const Text &field) { return Texts::Contains(Files::ReadBytes(project + file), " " + field + ": "); };
	for(const Field *field : part.Kind().Fields()) {
		const bool isMissing = field->kind->tag == ValueKind::REFERENCE && !field->Get(part).As<Ref<Object>>();
		if(!isMissing)
			continue;
		static const regex OUTER("^Engine\\.|Base$");
		const Text kind = field->kind->target().Name();
		for(Ref<Node> below : part.node->Descendants()) {
			const bool isOther = below->name == field->name && kind.starts_with("Engine.") && !isGiven(field->name);
			Expect(!isOther, file, "/" + field->name,
				part.Kind().Name() + " has a " + regex_replace(kind, OUTER, "") + " " + field->name + ", and here is none on it");
			Expect(!IsNearly(below->name, field->name) || part.Kind().FindField(below->name) || isGiven(field->name), file, below->name,
				part.Kind().Name() + " has a " + field->name + ", and no part of that name; is " + below->name + " meant?");
		}
	}
}

// An empty label is filled by a class, and an idle button heard by one, which has it as a field or looks for its name. When none does,
// and one of the classes above lacks such a part, the two were to have the same name.
void ReferenceChecker::CheckIdleParts(const Text &file, Node &root)
{
	set<Object *> used;
	const vector<Lack> lacks = FindLacks(root, used);
	const Text text = lacks.empty() ? "" : Files::ReadBytes(project + file);
	for(const auto &[component, kind, fields] : lacks) {
		vector<Text> idle;
		for(Ref<Component> below : component->node->FindAll<Component>(true)) {
			const Text &name = below->node->name;
			// The parts of a piece are not misspelt here.
			const bool isOwn = below->Kind().IsA(*kind) && text.find("/" + name + ":") != Text::npos;
			const bool isUsed = used.contains(below.Get()) || used.contains(below->node.Get());
			if(isOwn && !isUsed && IsIdle(*below) && !IsNamedByClasses(root, name))
				idle.push_back(name);
		}

		if(idle.size() == 1) {
			Report(file, "/" + idle[0], "nobody uses " + idle[0] + ", and " + component->Kind().Name() + " finds no part for its" + fields);
		}
	}
}

// Whether the source of any class on these nodes has the name in quotes, perhaps in a path.
bool ReferenceChecker::IsNamedByClasses(Node &root, const Text &name) const
{
	for(Ref<Component> part : root.FindAll<Component>(true)) {
		const Text &type = part->Kind().Name();
		const auto words = wordsOfClasses.find(type.substr(type.rfind('.') + 1));
		if(words != wordsOfClasses.end() && words->second.contains(name))
			return true;
	}
	return false;
}

bool ReferenceChecker::IsScript(const Text &name) const { return fs::exists(project + "content/lua_" + name + ".lua"); }

bool ReferenceChecker::IsKnownOutsideScripts(const Text &word) const
{
	return codeLiterals.contains(word) || HasTextKey(word) || fileNames.contains(word) || Sprites::Has(word) || Config::GetProduct(word);
}

void ReferenceChecker::Report(const fs::path &file, const Text &text, size_t position, const Text &what)
{
	const auto line = 1 + ranges::count(text.begin(), text.begin() + ptrdiff_t(min(position, text.size())), '\n');
	const Text mistake = file.string().substr(project.size()) + ":" + to_string(line) + ": " + what;
	// All templates that use a piece have its mistakes.
	if(!ranges::count(mistakes, mistake))
		mistakes.push_back(mistake);
}

void ReferenceChecker::Report(const SourceCode &code, size_t index, const Text &what)
{
	Report(code.file, code.text, code.At(index).position, what);
}

Json ReferenceChecker::ReadJson(const fs::path &file, const Text &text)
{
	try {
		return Json::Parse(text);
	}
	catch(const Error &e) {
		mistakes.push_back(AtLine(file.string().substr(project.size()) + ": " + e.message));
		return {};
	}
}

void ReferenceChecker::CheckPage(const Text &file, const Text &scriptName, Node &page)
{
	if(!Expect(IsScript(scriptName), file, scriptName, "there is no script " + scriptName))
		return;

	// The name that the script gives to its page, and the parts that it looks for there.
	static const regex PAGE(R"(function this\.(?:OnStart|Awake)\((\w+)\))");
	const Text script = "content/lua_" + scriptName + ".lua";
	const Text text = Files::ReadBytes(project + script);
	smatch pageName;
	if(!regex_search(text, pageName, PAGE))
		return;
	const regex inPage("FindPart\\((?:this\\.)?" + pageName.str(1) + ", \"([^\"]+)\"");
	EachMatch(text, inPage,
		[&](const smatch &part) { Expect(bool(page.Find(part.str(1))), script, part.str(), file + " has no " + part.str(1)); });

	// A part that a script looks for in a row or a card may be anywhere in the page.
	static const regex IN_ROW(R"-(FindPart\(\w+, "([^"]+)")-");
	auto hasPart = [&](const Text &path) {
		for(Ref<Node> row : page.Descendants()) {
			if(row->Find(path))
				return true;
		}
		return bool(page.Find(path));
	};
	EachMatch(text, IN_ROW, [&](const smatch &part) { Expect(hasPart(part.str(1)), script, part.str(), file + " has no " + part.str(1)); });
}

// Collects all words, and whether fields of that name are numbers:  int32_t seat = 0, level = 0;
void ReferenceChecker::ReadFields(const SourceCode &code)
{
	static const set<Text> NUMBERS{"int", "int32_t", "int64_t", "float", "double", "bool"}, OTHERS{"Text", "Json", "auto", "string_view"};
	static const set<Text> ENDS{";", "(", ")", "{", "}"};
	// The fields that are being declared.
	set<Text> *fields = nullptr;

	for(const SourceCode::Token &token : code.tokens) {
		if(token.kind == SourceCode::Token::LITERAL)
			AddWords(token.text, codeWords);
		else if(ENDS.contains(token.text))
			fields = nullptr;
		else if(NUMBERS.contains(token.text))
			fields = &numberFields;
		else if(OTHERS.contains(token.text))
			fields = &otherFields;
		else if(token.kind == SourceCode::Token::WORD) {
			codeWords.insert(token.text);
			if(fields && !isdigit(uint8_t(token.text[0])))
				fields->insert(token.text);
		}
	}
}

void ReferenceChecker::CheckCode(const fs::path &file)
{
	const SourceCode code(file);
	const bool isScript = file.extension() == ".lua";
	// Texts for other servers and the platform have hyphens, too.
	const bool showsPictures = isScript || (file.string().starts_with(project + "client/") && file.parent_path().filename() != "platform");
	ReadFields(code);
	ReadOrders(code);

	set<Text> words;
	for(const SourceCode::Token &token : code.tokens) {
		if(token.kind == SourceCode::Token::LITERAL)
			AddWords(token.text, words);
	}

	for(size_t i = 0; i < code.tokens.size(); ++i) {
		if(code.tokens[i].text == "REFLECT" && code.IsSign(i + 1, "("))
			wordsOfClasses[code.At(i + 2).text] = words;
		if(!isScript && code.tokens[i].kind == SourceCode::Token::WORD)
			identifiers.insert(code.tokens[i].text);
		if(code.tokens[i].kind != SourceCode::Token::LITERAL)
			continue;

		(isScript ? scriptLiterals : codeLiterals).insert(code.tokens[i].text);
		// Some dots stand for several others, which GameNotify lists.
		if(code.CallAround(i).function.ends_with("RED_DOT") || file.filename() == "GameNotify.cpp")
			redDots.insert(code.tokens[i].text);
		if(!isScript)
			AddMention(code, i);

		CheckTextKey(code, i);
		CheckWindow(code, i);
		if(showsPictures)
			CheckPicture(code, i);
		CheckPlayedSound(code, i);
		if(isScript)
			CheckScriptLiteral(code, i);
		else {
			CheckView(code, i);
			CheckProduct(code, i);
			CheckAtlasPicture(code, i);
			CheckAsset(code, i);
		}
	}
}

void ReferenceChecker::AddMention(const SourceCode &code, size_t index)
{
	static const set<Text> SENDERS{"SendFishMsg", "SendHallMsg", "SendSlotsMsg", "OnceOnly", "BestEffort"};
	const bool isWhole = IsWholeArgument(code, index);
	const bool isMember = (code.IsSign(index - 1, "(") && code.At(index - 2).text == "At") ||
		(isWhole && SENDERS.contains(code.CallAround(index).function));
	const bool isPart = isWhole && code.IsSign(index + 1, ")") && code.At(index - 2).text == "Find";
	mentions[code.At(index).text].push_back({code.file, code.At(index).position, isMember, isPart});
}

void ReferenceChecker::ReadOrders(const SourceCode &code)
{
	// A method that orders at once, without a question before it.
	static const regex ORDER(R"(\n\tNetSender::(\w*Buy\w*|OrderTransaction)\()"), METHOD(R"(\nvoid (\w+::\w+)\()");
	EachMatch(code.text, ORDER, [&](const smatch &order) {
		const size_t start = min(code.text.rfind("\nvoid ", size_t(order.position())), code.text.size());
		const Text function = code.text.substr(start, size_t(order.position()) - start);
		if(smatch method; !Texts::Contains(function, "\n}") && regex_search(function, method, METHOD))
			orders.insert(method[1]);
	});
}

// Str("string_day"), ShowText("string_" + name)
void ReferenceChecker::CheckTextKey(const SourceCode &code, size_t index)
{
	const Text &key = code.At(index).text;
	const Text function = code.IsSign(index - 1, "(") ? code.At(index - 2).text : Text();
	if(!function.ends_with("Str") && !key.starts_with("string_"))
		return;

	// In Text("string_") + name, the rest of the key follows after the bracket.
	const size_t next = function.ends_with("Text") && code.IsSign(index + 1, ")") ? index + 2 : index + 1;
	const bool isBeginning = code.IsSign(next, "+") || code.IsSign(next, ".") || key.ends_with('_');
	if(!(isBeginning ? HasTextKeyWith(key) : HasTextKey(key)))
		Report(code, index, "there is no text " + key);
}

// Popup::Show("ui_shop", "shop"), Popup::Show<Shop>(..), Dock("ui_shop", "btnShop", ..)
void ReferenceChecker::CheckWindow(const SourceCode &code, size_t index)
{
	if(!code.IsSign(index - 1, "(") || !IsWholeArgument(code, index) || !IsWholeArgument(code, index + 2))
		return;
	const auto [scope, function] = code.CallAround(index);
	const bool opensWindow = (function == "Show" && (scope == "Popup" || scope == "Middle")) || function == "Dock";
	const Text &bundle = code.At(index).text;
	const Text &name = code.At(index + 2).text;
	if(opensWindow && !bundle.empty() && !IsTemplate(bundle, name))
		Report(code, index, "there is no window " + bundle + "/" + name);
}

// "QX28SLOT00001" is one of ct_store; "QX28TEXGIFTSTORE" + id begins so. The sandbox also has goods that are free.
void ReferenceChecker::CheckProduct(const SourceCode &code, size_t index)
{
	static const regex PRODUCT("QX28\\w{4,}");
	const Text &id = code.At(index).text;
	const bool isClient = code.file.string().starts_with(project + "client/");
	if(isClient && regex_match(id, PRODUCT) && !code.IsSign(index + 1, "+") && !Config::GetProduct(id))
		Report(code, index, "content/config/ct_store has no " + id);
}

// A bundle of views stands before one of its templates: Add(.., "ui_gift", "gift_coming"), {.bundle = "ui_race", .name = RACE_TITLE}
void ReferenceChecker::CheckView(const SourceCode &code, size_t index)
{
	static const regex VIEWS("(ui|slots)_.*");
	const Text &bundle = code.At(index).text;
	const bool isMember = code.IsSign(index - 1, "=") && code.At(index - 2).text == "bundle" && code.IsSign(index - 3, ".");
	if(isMember && !bundles.contains(bundle))
		return Report(code, index, "there is no bundle " + bundle);
	if(!regex_match(bundle, VIEWS) || !bundles.contains(bundle) || !code.IsSign(index + 1, ","))
		return;

	size_t name = index + (isMember ? 5 : 2);
	// It may be a constant of the same file.
	for(size_t i = 0; isMember && code.At(name).kind == SourceCode::Token::WORD && i < code.tokens.size(); ++i) {
		if(code.tokens[i].text == code.At(name).text && code.IsSign(i + 1, "="))
			name = i + 2;
	}
	const bool isWhole = isMember || (IsWholeArgument(code, index) && IsWholeArgument(code, name));
	const SourceCode::Token &view = code.At(name);
	if(isWhole && view.kind == SourceCode::Token::LITERAL && !bundles.contains(view.text) && !IsTemplate(bundle, view.text))
		Report(code, name, "there is no template " + bundle + "/" + view.text);
}

// LoadPrefab(node, "slots_dice", "die"), Find("slots_dice", "die"), DOCK(DockShop, "lobby")
void ReferenceChecker::CheckAsset(const SourceCode &code, size_t index)
{
	static const set<Text> DOCK_PLACES{"lobby", "game", "slots_hall", "slots_game"};
	if(!IsWholeArgument(code, index) || code.At(index).text.empty())
		return;

	const Text function = code.CallAround(index).function;
	const Text &bundle = code.At(index).text;
	const Text &name = code.At(index + 2).text;
	if(function == "DOCK" && !DOCK_PLACES.contains(bundle))
		Report(code, index, "no docks stand on " + bundle);
	if((function != "LoadPrefab" && function != "Find") || code.At(index + 2).kind != SourceCode::Token::LITERAL)
		return;
	if(bundles.contains(bundle)) {
		if(IsWholeArgument(code, index + 2) && !IsTemplate(bundle, name))
			Report(code, index, "there is no template " + bundle + "/" + name);
	}
	else if(function == "LoadPrefab")
		Report(code, index, "there is no bundle " + bundle);
}

// Whether all other names in a list are pictures: {"fox", "owl", "bear", "coin"}
bool ReferenceChecker::IsAmongPictures(const SourceCode &code, size_t index) const
{
	constexpr int ENOUGH_PICTURES = 3;
	int count = 0;
	size_t i = index;
	while(code.At(i).kind == SourceCode::Token::LITERAL || code.IsSign(i, ","))
		--i;
	if(!code.IsSign(i, "{"))
		return false;

	for(++i; code.At(i).kind == SourceCode::Token::LITERAL || code.IsSign(i, ","); ++i) {
		if(i == index || code.IsSign(i, ","))
			continue;
		if(!Sprites::Has(code.At(i).text))
			return false;
		++count;
	}
	return code.IsSign(i, "}") && count >= ENOUGH_PICTURES;
}

// Only pictures have names with hyphens; and whatever is given to a sprite is one.
void ReferenceChecker::CheckPicture(const SourceCode &code, size_t index)
{
	static const regex HYPHENS("[a-z][a-z0-9]*(-[a-z0-9]+)+");
	const Text &name = code.At(index).text;
	const bool hasHyphen = regex_match(name, HYPHENS) && code.CallAround(index).function != "Report";
	if(name.empty() || (!hasHyphen && !IsGivenToSprite(code, index) && !IsAmongPictures(code, index)))
		return;
	// "die-" + to_string(eyes)
	const bool isBeginning = name.ends_with('-') || code.IsSign(index + 1, "+");
	const auto picture = pictures.lower_bound(name);
	if(isBeginning ? picture == pictures.end() || !picture->starts_with(name) : !Sprites::Has(name))
		Report(code, index, "there is no picture " + name);
}

// Asset::LoadSprite("atlas_gun", isUnlocked ? "gun_icon_select" : "gun_icon_locked")
void ReferenceChecker::CheckAtlasPicture(const SourceCode &code, size_t index)
{
	if(!code.IsSign(index - 1, "(") || !code.IsSign(index + 1, ",") || code.At(index - 2).text != "LoadSprite")
		return;

	const Text &atlas = code.At(index).text;
	const Obj<Bundle> bundle = Bundle::ByName(atlas);
	if(!bundle)
		return Report(code, index, "there is no atlas " + atlas);

	for(size_t i = index + 1; i < code.tokens.size() && code.CallAround(i).function == "LoadSprite"; ++i) {
		const Text &name = code.At(i).text;
		const bool isWhole = code.At(i).kind == SourceCode::Token::LITERAL && (code.IsSign(i + 1, ")") || code.IsSign(i + 1, ":"));
		if(isWhole && !name.empty() && !bundle->Load<SpriteAsset>(name))
			Report(code, i, "there is no picture " + atlas + "/" + name);
	}
}

// PlayEffect("coin"), PlayEffect(isGreat ? "great_reward" : "reward"), PlayMusic("waltz", "ui_game"); names that are put together are
// left out.
void ReferenceChecker::CheckPlayedSound(const SourceCode &code, size_t index)
{
	static const set<Text> PLAYERS{"PlayEffect", "PlayMusic", "PlayExMusic"};
	const Text &sound = code.At(index).text;
	const bool isChoice = (code.IsSign(index - 1, "?") && code.IsSign(index + 1, ":")) ||
		(code.IsSign(index - 1, ":") && code.IsSign(index + 1, ")"));
	if((!isChoice && !IsWholeArgument(code, index)) || sound.empty() || !PLAYERS.contains(code.CallAround(index).function))
		return;
	if((isChoice || code.IsSign(index - 1, "(")) && !IsSound(sound))
		Report(code, index, "there is no sound " + sound);
	if(const SourceCode::Token &bundle = code.At(index + 2);
		!isChoice && bundle.kind == SourceCode::Token::LITERAL && !bundles.contains(bundle.text))
		Report(code, index + 2, "there is no bundle " + bundle.text);
}

void ReferenceChecker::CheckScriptLiteral(const SourceCode &code, size_t index)
{
	const Text &word = code.At(index).text;
	if(word.starts_with("app/") && !IsScript(word))
		Report(code, index, "there is no script " + word);
	const SourceCode::Token &next = code.At(index + 2);
	const bool isInFindPart = code.CallAround(index).function == "FindPart";
	// FindPart(page, "anchor/btnTake", "Button")
	if(isInFindPart && code.IsSign(index - 1, ",") && code.At(index - 2).kind == SourceCode::Token::LITERAL && !Class::ByName(word))
		Report(code, index, "there is no class " + word);
	const bool isPair = !isInFindPart && code.IsSign(index + 1, ",") && next.kind == SourceCode::Token::LITERAL;
	if(isPair && bundles.contains(word) && !IsTemplate(word, next.text))
		Report(code, index, "there is no template " + word + "/" + next.text);

	// { "ui_regatta", "btnRegatta", "Right", 90, "app/RegattaDock" }
	const SourceCode::Token &column = code.At(index + 4);
	const Text columns = NamesOf(Dock::Left);
	const bool isDock = isPair && bundles.contains(word) && code.IsSign(index + 3, ",") && column.kind == SourceCode::Token::LITERAL;
	if(isDock && (" " + columns + " ").find(" " + column.text + " ") == Text::npos)
		Report(code, index + 4, "there is no column " + column.text + ", but these: " + columns);
}

// Looks up the game's names as the script does. Parts that scripts look for in templates are checked with the template.
void ReferenceChecker::CheckScript(const fs::path &file)
{
	// A name of several words in a script also has to exist elsewhere: as a sound, a picture or an event.
	static const regex SEVERAL_WORDS("[a-z]+(_[a-z0-9]+)+|[A-Z]+(_[A-Z0-9]+)+");
	// Scripts name a request without its service: "get_rank" for "activity_get_rank".
	auto isRequest = [this](const Text &name) {
		return ranges::any_of(codeLiterals, [&](const Text &word) { return word.ends_with("_" + name); });
	};

	const SourceCode code(file);
	set<Text> ownNames;
	for(size_t i = 0; i < code.tokens.size(); ++i) {
		if(code.IsSign(i + 1, "=") || code.At(i - 3).text == "function")
			ownNames.insert(code.tokens[i].text);
	}

	for(size_t i = 0; i < code.tokens.size(); ++i) {
		const Text &name = code.tokens[i].text;
		const bool isMember = (code.IsSign(i - 1, ":") || code.IsSign(i - 1, ".")) && !code.IsSign(i - 2, ".");
		const bool isKnown = identifiers.contains(name) || sandboxWords.contains(name) || ownNames.contains(name);
		if(isMember && code.tokens[i].kind == SourceCode::Token::WORD && !isKnown && !IsQuotedInCode(name))
			Report(code, i, "nothing has a " + name);

		// lobby = { .. }, a list for the screen of that name
		const bool isList = code.IsSign(i + 1, "=") && code.IsSign(i + 2, "{");
		if(isList && ranges::count(code.tokens, name, &SourceCode::Token::text) == 1 && !identifiers.contains(name) &&
			!IsQuotedAnywhere(name)) {
			const auto near = ranges::find_if(codeLiterals, [&](const Text &other) { return IsNearly(other, name); });
			if(near != codeLiterals.end())
				Report(code, i, "nobody reads " + name + "; is " + *near + " meant?");
		}

		if(code.tokens[i].kind != SourceCode::Token::LITERAL || !regex_match(name, SEVERAL_WORDS))
			continue;
		if(!IsKnownOutsideScripts(name) && !IsSound(name) && !sandboxWords.contains(name) && !isRequest(name))
			Report(code, i, "nobody knows " + name);
	}

	CheckScriptNames(code);
	CheckScriptCalls(code);
	CheckScriptFunctions(code);
}

void ReferenceChecker::CheckScriptCalls(const SourceCode &code)
{
	const fs::path &file = code.file;
	static const regex GAME_NAME(R"(\b(?:Rivu|NS_SLOTS)(?:\.\w+)+)");
	EachMatch(code.text, GAME_NAME, [&](const smatch &name) {
		try {
			LuaUtils::State().Run("local found = " + name.str(), "=");
		}
		catch(const Error &e) {
			Report(file, code.text, size_t(name.position()), e.message.substr(e.message.find(": ") + 2));
		}
	});

	static const regex REQUEST(R"-(Send\w+Msg\("(\w+)", (?:\w+ )?"(\w+)")-");
	EachMatch(code.text, REQUEST, [&](const smatch &request) {
		const Text name = request.str(1) + "_" + request.str(2);
		if(!codeLiterals.contains(name) && !fileNames.contains(name))
			Report(file, code.text, size_t(request.position(2)), "nobody answers " + name);
	});

	// Rivu.MessageTip.ShowText()
	static const regex EMPTY_CALL(R"(\bRivu\.(\w+)\.(\w+)\(\))");
	EachMatch(code.text, EMPTY_CALL, [&](const smatch &call) {
		const regex declaration("\\bstatic [^;()]*\\b(" + call.str(2) + "\\([^()=]+\\));");
		EachFile(project + "client", {".h"}, [&](const fs::path &header) {
			if(header.stem() != call.str(1))
				return;
			const Text declared = Files::ReadBytes(header);
			if(smatch function; regex_search(declared, function, declaration))
				Report(file, code.text, size_t(call.position()), call.str(2) + " needs a value: " + function.str(1));
		});
	});

	// FindPart(row, "name", "Label").text
	static const regex PART_MEMBER(R"-(FindPart\([^()]*"(\w+)"\)[.:](\w+))-");
	EachMatch(code.text, PART_MEMBER, [&](const smatch &part) {
		if(!HasMember(part[1], part[2]))
			Report(file, code.text, size_t(part.position(2)), "a " + part.str(1) + " has no " + part.str(2));
	});
}

void ReferenceChecker::CheckScriptFunctions(const SourceCode &code)
{
	const fs::path &file = code.file;
	// function OnStart(page), which belongs to all pages, and so to none.
	static const regex COMMON_FUNCTION(R"((?:^|\n)(?:local )?function (\w+)\()");
	EachMatch(code.text, COMMON_FUNCTION, [&](const smatch &function) {
		const Text name = function.str(1);
		if(ranges::count(code.tokens, name, &SourceCode::Token::text) == 1 && file.filename() != "Main.lua") {
			Report(file, code.text, size_t(function.position(1)),
				"nobody calls " + name + "; what the game calls belongs to the page: function this." + name);
		}
	});

	static const regex OWN_FUNCTION(R"(function this\.(\w+))");
	EachMatch(code.text, OWN_FUNCTION, [&](const smatch &function) {
		const regex mention("\\." + function.str(1) + "\\b");
		const auto mentions = distance(sregex_iterator(code.text.begin(), code.text.end(), mention), sregex_iterator());
		if(mentions == 1 && !IsQuotedAnywhere(function.str(1)))
			Report(file, code.text, size_t(function.position()), "nobody calls " + function.str(1));
	});
}

// In Lua a misspelt name is none, and fails only when its line runs.
void ReferenceChecker::CheckScriptNames(const SourceCode &code)
{
	static const set<Text> WORDS{"and", "break", "do", "else", "elseif", "end", "false", "for", "function", "goto", "if", "in", "local",
		"nil", "not", "or", "repeat", "return", "then", "true", "until", "while", "this", "self"};
	const set<Text> own = NamesOfScript(code);
	for(size_t i = 0; i < code.tokens.size(); ++i) {
		const Text &name = code.tokens[i].text;
		const bool isMember = code.IsSign(i - 1, ":") || (code.IsSign(i - 1, ".") && !code.IsSign(i - 2, "."));
		// dock.SetVisible(true)
		const Text owner = code.IsSign(i - 1, ".") && code.IsSign(i + 1, "(") && isupper(uint8_t(name[0])) ? code.At(i - 2).text : "";
		if(!owner.empty() && islower(uint8_t(owner[0])) && owner != "this" && !own.contains(name) &&
			ranges::any_of(Class::All(), [&](const Class *kind) { return kind->FindMethod(name); }) &&
			ranges::none_of(Class::All(), [&](const Class *kind) { return kind->FindStatic(name); }))
			Report(code, i, "an object's function is called with a colon: " + owner + ":" + name);
		if(code.tokens[i].kind != SourceCode::Token::WORD || isMember || isdigit(uint8_t(name[0])) || WORDS.contains(name) ||
			own.contains(name))
			continue;
		try {
			LuaUtils::State().Run("assert(" + name + " ~= nil)", "=");
		}
		catch(const Error &) {
			Report(code, i, "nothing is called " + name);
		}
	}
}

// Finds how many of this thing a message lists: {"itemId": 13101, "count": 2}
void ReferenceChecker::AddCounts(const Json &message, int32_t item, vector<int32_t> &counts)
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

// An example of a message says what it pays, which has to be what the message lists.
void ReferenceChecker::CheckPays(const SourceCode &code, const Json &example)
{
	const Json pays = example.IsObject() && example.Has("message") ? example.At("pays") : Json();
	if(!pays.IsObject())
		return;

	set<int32_t> paidItems;
	for(const auto &[thing, paid] : pays.Members()) {
		const size_t place = code.text.find("\"" + thing + "\": " + paid.ToText());
		if(!Texts::Contains(thing, ":"))
			Report(code.file, code.text, place, "the books know no " + thing + ", but user:chip or item:13101");
		paidItems.insert(ItemOf(thing));

		vector<int32_t> counts;
		AddCounts(example.At("message"), ItemOf(thing), counts);
		const optional<int32_t> count = Texts::ParseInt32(paid.ToText());
		const int32_t sum = accumulate(counts.begin(), counts.end(), 0);
		// Of coins a message may list several, which are not all paid at once.
		const bool isListed = counts.size() == 1 || (thing.starts_with("item:") && !counts.empty());
		if(count && isListed && *count != sum && !ranges::count(counts, *count)) {
			Report(code.file, code.text, place,
				"it pays " + to_string(*count) + " of " + thing + ", and the message gives " + to_string(sum));
		}
	}

	static const regex SHOWN(R"-("(?:itemId|name)": "?([\w:]+)"?, "count": [1-9])-");
	// In a list of messages some only tell what there is to win.
	if(example.At("message").IsObject()) {
		EachMatch(code.text, SHOWN, [&](const smatch &shown) {
			if(const int32_t item = ItemOf(shown.str(1)); item && !paidItems.contains(item))
				Report(code.file, code.text, size_t(shown.position()), "the message gives " + shown.str(1) + ", and \"pays\" has none");
		});
	}
}

// Of two members with one name the last counts: a copied line would hide the original.
void ReferenceChecker::CheckRepeatedMembers(const SourceCode &code)
{
	vector<set<Text>> open;
	for(size_t i = 0; i < code.tokens.size(); ++i) {
		if(code.IsSign(i, "{"))
			open.emplace_back();
		else if(code.IsSign(i, "}") && !open.empty())
			open.pop_back();
		else if(code.tokens[i].kind == SourceCode::Token::LITERAL && code.IsSign(i + 1, ":") && !open.empty() &&
			!open.back().insert(code.tokens[i].text).second)
			Report(code, i, "\"" + code.tokens[i].text + "\" stands there twice");
	}
}

// "changes": {"Me.weaponId": 2115, "Bag.Count(3101)": 2}
void ReferenceChecker::CheckChanges(const SourceCode &code, const Json &example)
{
	const Json changes = example.IsObject() ? example.At("changes") : Json();
	if(!changes.IsObject())
		return;

	for(const auto &[path, value] : changes.Members()) {
		const size_t dot = path.find('.');
		const Text owner = path.substr(0, dot);
		const Text name = dot == Text::npos ? "" : path.substr(dot + 1, path.find('(') - dot - 1);
		const Class *kind = Class::ByName(owner);
		const Text what = kind ? owner + " has no " + name : "there is no class " + owner;
		if(!kind || !kind->FindStatic(name))
			Report(code.file, code.text, code.text.find(Quoted(path)), what + ": a REFLECT names what can be tested, in STATICS");
	}
}

// Finds members that have another type in one row of a list than in all others.
void ReferenceChecker::CheckKinds(const SourceCode &code, const Json &value)
{
	constexpr size_t ENOUGH = 3;
	const List<Json> items = value.IsArray() ? value.Items() : List<Json>();
	map<Text, vector<const Json *>> texts, numbers;

	for(const Json &item : items) {
		CheckKinds(code, item);
		for(const auto &[name, inner] : item.IsObject() ? item.Members() : List<Json::Member>()) {
			const bool isNumber = inner.GetKind() == Json::INT || inner.GetKind() == Json::REAL;
			if(isNumber || (inner.IsText() && !inner.ToText().starts_with('$')))
				(isNumber ? numbers : texts)[name].push_back(item.Find(name));
		}
	}

	for(const auto &[name, inner] : value.IsObject() ? value.Members() : List<Json::Member>())
		CheckKinds(code, inner);

	auto compare = [&](auto &odd, auto &usual, const Text &kind) {
		for(const auto &[name, values] : odd) {
			if(values.size() == 1 && usual[name].size() >= ENOUGH) {
				const Text written = values[0]->Dump();
				const regex place("\"" + name + "\"\\s*:\\s*" + regex_replace(written, regex(R"([^\w ])"), "\\$&"));
				smatch found;
				Report(code.file, code.text, regex_search(code.text, found, place) ? size_t(found.position()) : 0,
					name + " is " + kind + " in all other rows, and here it is " + written);
			}
		}
	};

	compare(numbers, texts, "a text");
	compare(texts, numbers, "a number");
}

void ReferenceChecker::CheckSandbox(const fs::path &file)
{
	const SourceCode code(file);
	const Json read = ReadJson(file, code.text);
	if(!read) {
		// The file has a mistake. Its words still count, so that other files that refer to them are not blamed.
		for(const SourceCode::Token &token : code.tokens)
			AddWords(token.text, sandboxWords);
		return;
	}
	if(read.IsObject())
		CheckExample(code, read);
	CheckRepeatedMembers(code);
	CheckPays(code, read);
	CheckChanges(code, read);
	CheckKinds(code, read);

	static const regex ITEM(R"-("item:1(\d+)": )-");
	EachMatch(code.text, ITEM, [&](const smatch &item) {
		if(!Config::items.Get(stoi(item[1])))
			Report(file, code.text, size_t(item.position()), "content/config/ct_item has no " + item.str(1));
	});

	for(size_t i = 0; i < code.tokens.size(); ++i) {
		if(code.tokens[i].kind == SourceCode::Token::LITERAL)
			CheckSandboxLiteral(code, i);
	}
}

// An example of a message says where it comes, what it opens, pays and so on: sandbox/README.md
void ReferenceChecker::CheckExample(const SourceCode &code, const Json &example)
{
	const fs::path &file = code.file;
	const bool isMessage = file.parent_path().filename() == "messages";
	if(const Text scene = example.At("at").ToText(); !scene.empty() && isMessage) {
		Expect(fs::exists(project + "content/scenes/" + scene + ".yaml"), file.string().substr(project.size()), "\"at\"",
			"there is no scene " + scene + ": content/scenes has them");
	}

	if(const Json opens = example.At("opens")) {
		for(const Json &window : opens.IsArray() ? opens.Items() : List<Json>{opens}) {
			const Text name = window.ToText();
			if(ranges::none_of(bundles, [&](const Text &bundle) { return IsTemplate(bundle, name); }))
				Report(file, code.text, code.text.find(Quoted(name)), "there is no window " + name);
		}
	}

	static const set<Text> PARTS{
		"after", "answers", "asks", "at", "changes", "keeps", "message", "opens", "params", "pays", "raises", "shows"};
	for(const auto &[part, value] : example.Has("message") ? example.Members() : List<Json::Member>()) {
		if(!PARTS.contains(part)) {
			Report(file, code.text, code.text.find(Quoted(part)),
				"an example of a message has no " + part + ": sandbox/README.md lists its parts");
		}
		static const set<Text> LISTS{"after", "keeps"}, OBJECTS{"changes", "params", "pays"};
		if((LISTS.contains(part) && !value.IsArray()) || (OBJECTS.contains(part) && !value.IsObject())) {
			Report(file, code.text, code.text.find(Quoted(part)),
				"\"" + part + "\" is " + (LISTS.contains(part) ? "a list, in [ ]" : "an object, in { }"));
		}
	}

	if(const Json message = example.At("message"); message.IsObject() && isMessage) {
		const Json result = message.At("result");
		const Text action = result.IsObject() ? result.At("action").ToText() : "";
		const Text name = message.At("cmd").ToText() + (action.empty() ? "" : "_" + action);
		if(!file.stem().string().starts_with(name))
			Report(file, code.text, code.text.find("\"cmd\""), "the message is " + name + ", and its file " + file.filename().string());
	}
}

void ReferenceChecker::CheckSandboxLiteral(const SourceCode &code, size_t index)
{
	const Text &literal = code.At(index).text;
	AddWords(literal, sandboxWords);
	if(const Text undrawn = FindUndrawnLetter(literal); !undrawn.empty())
		Report(code, index, "no typeface has the letter " + undrawn + ": players would not see it");

	// A member may have a number, a tour's prefix ("tourHeld"), or a ? when it is there only for a while. Single letters are symbols.
	static const regex MEMBER(R"(((?:otherTour|tour)?([A-Za-z_]{2,}))\d*\??)");
	if(smatch member; code.IsSign(index + 1, ":") && regex_match(literal, member, MEMBER) && !codeWords.contains(member[1]) &&
		!codeWords.contains(member[2]))
		Report(code, index, "nobody reads " + literal);

	// "$name" is a parameter of some request, or a note about the player: the name has to stand somewhere else, too.
	const Text parameter = literal.substr(0, literal.find_first_of("+-"));
	if(parameter.size() < 2 || parameter[0] != '$' || parameter == "$now" || parameter == "$user")
		return;
	const Text name = parameter.substr(1);
	// The word after one of these kinds is checked by its meaning: $user:chip, $item:13101, $if:boss, $open:boss.
	static const set<Text> KINDS{"user", "item", "if", "open"};
	const size_t colon = name.find(':');
	if(colon != Text::npos ? !KINDS.contains(name.substr(0, colon)) : !codeLiterals.contains(name) && !code.HasLiteral(name))
		Report(code, index, "nobody knows $" + name);
}

void ReferenceChecker::CheckTextKeysInTables()
{
	static const regex KEY(R"(\bstring_\w+)");
	for(const auto &entry : fs::directory_iterator(project + "content/config")) {
		const Text name = entry.path().filename();
		if(!name.starts_with('c') || name.starts_with("ct_language_key"))
			continue;
		const Text text = Files::ReadBytes(entry.path());
		EachMatch(text, KEY, [&](const smatch &key) {
			if(!HasTextKey(key.str()))
				Report(entry.path(), text, size_t(key.position()), "there is no text " + key.str());
		});
	}
}

void ReferenceChecker::CheckLanguageTable()
{
	const fs::path file = project + "content/config/ct_language_key";
	const Text text = Files::ReadBytes(file);
	size_t position = 0;
	istringstream rows(text);
	for(Text row; getline(rows, row); position += row.size() + 1) {
		auto report = [&](const Text &what) { Report(file, text, position, what); };
		// The first row has the names of the languages. Each language calls the other one by its own name.
		const bool hasBothLanguages = !position || row.starts_with("string_login_language\t");
		CheckTexts(row, hasBothLanguages, report);
		CheckPlaceholders(row, report);
	}
}

void ReferenceChecker::CheckSoundRecipes()
{
	const fs::path file = project + "content/sounds/sounds.json";
	for(const auto &entry : fs::directory_iterator(project + "content/sounds")) {
		const Text name = entry.path().filename();
		const Text kind = entry.path().extension();
		Expect(kind == ".ogg" || kind == ".wav" || name == "sounds.json" || name.starts_with('.'), "content/sounds/" + name, "",
			"nobody plays it: a recording is an .ogg or a .wav");
	}
	const Text text = Files::ReadBytes(file);
	soundRecipes = ReadJson(file, text);
	CheckRepeatedMembers(SourceCode(file));

	static const set<Text> SETTINGS{"wave", "partials", "attack", "fade", "holds", "volume", "vibrato"};
	for(const auto &[name, recipe] : soundRecipes ? soundRecipes.Members() : List<Json::Member>()) {
		if(name != "instruments") {
			CheckSoundRecipe(file, text, name, recipe);
			continue;
		}
		for(const auto &[instrument, settings] : recipe.Members()) {
			for(const auto &[setting, value] : settings.Members()) {
				if(!SETTINGS.contains(setting))
					Report(file, text, text.find(Quoted(setting)), "an instrument has no " + setting);
			}
		}
	}
}

void ReferenceChecker::CheckSoundRecipe(const fs::path &file, const Text &text, const Text &name, const Json &recipe)
{
	// Also the longest note, in seconds.
	constexpr double LOUDEST = 3;
	auto report = [&](const Text &what) { Report(file, text, text.find("\"" + name + "\":"), name + what); };
	static const regex CATCH("catch_(\\d+)[a-z]?");
	if(smatch fish; regex_match(name, fish, CATCH) && !Config::GetFish(stoi(fish.str(1))))
		report(": content/config/ct_fish has no row for " + fish.str(1));

	Log::TakeLines();
	const bool isGood = bool(AudioClip::ByName(name));
	if(!isGood && recipe.IsText())
		report(" is to sound like " + recipe.ToText() + ", which does not exist");
	else if(!isGood) {
		// A line of the log: "error: coin exception: no note: H6"
		static const regex REASON(" exception(: [^\n]*)");
		for(const Text &line : Log::TakeLines()) {
			if(smatch reason; regex_search(line, reason, REASON))
				report(reason.str(1));
		}
	}

	// C5, A#4>E5, 400>2400+900, a rest, a note that is held.
	static const regex NOTE(R"(\.|-|\||([A-G][#b]?\d|\d+(\.\d+)?)([>+]([A-G][#b]?\d|\d+(\.\d+)?))*)");
	for(const auto &[part, notes] : recipe.IsObject() ? recipe.Members() : List<Json::Member>()) {
		const bool isSetting = part == "beat" || part == "volume" || part == "loop";
		if(isSetting == notes.IsText())
			report(": " + part + " is " + (isSetting ? "a number" : "a text of notes") + ", and here it is " + notes.Dump());
		else if(isSetting && notes.As<double>() > LOUDEST)
			report(": " + part + " is " + notes.Dump() + ", and " + (part == "beat" ? "a note lasts 0.1 seconds or so" : "1 is loud"));
		else if(notes.IsText()) {
			istringstream words(notes.ToText());
			for(Text note; words >> note;) {
				if(!regex_match(note, NOTE))
					report(": there is no note " + note);
			}
		}
		if(!isSetting && !soundRecipes.At("instruments").Has(part))
			report(": there is no instrument " + part);
	}
}

void ReferenceChecker::CheckCells(const fs::path &file)
{
	constexpr size_t ENOUGH = 5;
	struct Cell {
		Text text;
		size_t position;
	};

	struct Column {
		string_view title;
		// The cells that are no numbers.
		vector<Cell> words{};
		// How many cells are numbers.
		size_t numbers = 0;
	};

	// Rows of the list of made templates and of products may share their first cell.
	const bool hasNames = file.extension() == ".atlas" || file.filename() == "parts.tsv";
	set<Text> names;
	const Text text = Files::ReadBytes(file);
	vector<Column> columns;
	size_t position = 0;
	istringstream rows(text);
	for(Text row; getline(rows, row); position += row.size() + 1) {
		const vector<string_view> cells = Config::Split(row, '\t');
		if(hasNames && !names.emplace(cells[0]).second)
			Report(file, text, position, Text(cells[0]) + " stands there twice");
		if(columns.empty()) {
			for(string_view title : Config::Split(string_view(text).substr(0, row.size()), '\t'))
				columns.push_back({title});
		}
		else if(row.starts_with('#'))
			continue;
		else if(cells.size() < columns.size() && row.find("  ") != Text::npos)
			Report(file, text, position, "tabs separate the cells, and here are blanks");
		else if(cells.size() != columns.size() && file.has_extension()) {
			Report(file, text, position,
				to_string(cells.size()) + " cells in place of " + to_string(columns.size()) + ", from " + Text(columns.front().title) +
					" to " + Text(columns.back().title));
		}
		else {
			for(size_t i = 0; i < min(cells.size(), columns.size()); ++i) {
				if(!cells[i].empty() && cells[i].find_first_not_of("0123456789.-") == Text::npos)
					++columns[i].numbers;
				else
					columns[i].words.push_back({Text(cells[i]), position});
			}
		}
	}

	for(const auto &[title, words, numbers] : columns) {
		if(words.size() == 1 && numbers >= ENOUGH && !words[0].text.empty())
			Report(file, text, words[0].position, Text(title) + " is a number in all other rows, and here it is " + words[0].text);
	}
}

void ReferenceChecker::CheckSoundBank(const Text &file)
{
	static const set<Text> SETTINGS{"clips", "loop", "volume", "fade", "gap", "othersVolume", "pitch", "reach", "parameters"};
	constexpr double MAX_SETTING = 10;
	const Json bank = ReadJson(project + file, Files::ReadBytes(project + file));
	for(const Json &listed : bank &&bank.Has("sounds") ? bank.At("sounds").Items() : List<Json>()) {
		const Text name = listed.ToText();
		Expect(!listed.IsText() || name.ends_with('*') || IsSound(name), file, Quoted(name), "there is no sound " + name);
	}
	const Json events = bank ? bank.At("events") : Json();
	for(const auto &[event, settings] : events ? events.Members() : List<Json::Member>()) {
		for(const auto &[setting, value] : settings.Members()) {
			Expect(SETTINGS.contains(setting), file, Quoted(setting), "nobody reads " + setting);
			const Text kind = setting == "clips" ? "a list, in [ ]" : setting == "loop" ? "true or false" : "a number";
			const Text place = "\"" + setting + "\": " + value.Dump();
			Expect(!value.IsText(), file, place, setting + " is " + kind + ", without quotes, and not " + value.Dump());
			const bool isNumber = value.GetKind() == Json::INT || value.GetKind() == Json::REAL;
			Expect(!isNumber || value.As<double>() <= MAX_SETTING, file, place,
				setting + " is " + value.Dump() + ", and " + (setting.ends_with("olume") ? "1 is loud" : "it is counted in seconds"));
		}
		for(const Json &clip : settings.Has("clips") ? settings.At("clips").Items() : List<Json>())
			Expect(IsSound(clip.ToText()), file, Quoted(clip.ToText()), "there is no sound " + clip.ToText());
	}
}

// A misspelt attribute would be passed over in silence.
void ReferenceChecker::CheckAttributes(const fs::path &drawing)
{
	static const set<Text> KNOWN{"xmlns", "id", "class", "width", "height", "viewBox", "preserveAspectRatio", "version", "x", "y", "x1",
		"y1", "x2", "y2", "cx", "cy", "r", "rx", "ry", "fx", "fy", "d", "points", "pathLength", "dx", "dy", "rotate", "href", "offset",
		"transform", "gradientTransform", "gradientUnits", "spreadMethod", "patternUnits", "patternContentUnits", "patternTransform",
		"clipPathUnits", "maskUnits", "maskContentUnits", "filterUnits", "primitiveUnits", "in", "in2", "result", "type", "values", "mode",
		"operator", "style", "opacity", "visibility", "display", "color", "overflow", "filter", "mask", "clip-path", "clip-rule",
		"paint-order", "mix-blend-mode", "isolation", "letter-spacing", "text-anchor", "dominant-baseline", "stdDeviation", "baseFrequency",
		"numOctaves", "seed", "scale", "k1", "k2", "k3", "k4", "radius", "order", "kernelMatrix", "tableValues", "slope", "intercept",
		"amplitude", "exponent", "surfaceScale", "azimuth", "elevation", "z", "xChannelSelector", "yChannelSelector", "marker-start",
		"marker-mid", "marker-end", "orient", "refX", "refY", "markerWidth", "markerHeight", "markerUnits", "shape-rendering",
		"color-interpolation", "vector-effect"};
	static const regex COLOR(R"(#([\dA-Fa-f]{3}|[\dA-Fa-f]{6})|none|white|black|currentColor|url\(#[\w-]+\)|rgba?\(.*)");
	static const regex ATTRIBUTE(R"-(\s([A-Za-z][\w-]*)="([^"]*)")-"),
		FAMILY(
			"(fill|stroke|stop|flood|lighting|font|color-interpolation)(-(opacity|rule|color|width|linecap|linejoin|miterlimit|dasharray|"
			"dashoffset|size|family|weight|style|filters))?");

	const Text text = Files::ReadBytes(drawing);
	EachMatch(text, ATTRIBUTE, [&](const smatch &attribute) {
		const Text name = attribute.str(1);
		if(!KNOWN.contains(name) && !regex_match(name, FAMILY))
			Report(drawing, text, size_t(attribute.position(1)), "drawings have no " + name);
		const Text value = attribute[2];
		if(const bool isColor = name == "fill" || name == "stroke" || name.ends_with("-color"); isColor && !regex_match(value, COLOR))
			Report(drawing, text, size_t(attribute.position(1)), "there is no colour " + value + ": it is written as #FFCB30");
	});
}

bool ReferenceChecker::HasNoLostReference(const fs::path &drawing)
{
	static const regex REFERENCE(R"-((?:url\(|href=")#([\w-]+))-");
	const Text text = Files::ReadBytes(drawing);
	bool isGood = true;
	EachMatch(text, REFERENCE, [&](const smatch &reference) {
		const auto at = size_t(reference.position());
		if(text.rfind("id=\"" + reference.str(1) + "\"", at) == Text::npos) {
			isGood = false;
			Report(drawing, text, at, "nothing above has the id " + reference.str(1));
		}
	});
	return isGood;
}

void ReferenceChecker::CheckFiles()
{
	for(const char *folder : {"content/drawn/", "content/parts/"})
		CheckPictures(folder);
	EachFile(project + "content", {".tsv", ".atlas"}, [&](const fs::path &file) { CheckCells(file); });
	CheckCells(project + "content/config/ct_store");
	CheckSoundRecipes();

	for(const char *folder : {"client", "sandbox"})
		EachFile(project + folder, {".cpp", ".h"}, [&](const fs::path &file) { CheckCode(file); });
	EachFile(project + "engine", {".cpp", ".h"}, [&](const fs::path &file) { AddWords(Files::ReadBytes(file), identifiers); });
	for(const char *bank : {"EventMapConfig", "effects", "music"})
		CheckSoundBank(Text("content/audio_fmod/") + bank);
	for(const auto &entry : fs::directory_iterator(project + "content")) {
		if(entry.path().filename().string().starts_with("lua_"))
			EachFile(entry.path(), {".lua"}, [&](const fs::path &file) { CheckCode(file); });
	}

	// This test reads some members of sandbox/messages that the game does not.
	ReadFields(SourceCode(project + "tests/client/messages/GoodMessagesTest.cpp"));
	ContentLoader::LoadLua();
	const SourceCode player(project + "sandbox/player.json");
	for(const SourceCode::Token &token : player.tokens) {
		if(token.kind == SourceCode::Token::LITERAL)
			codeLiterals.insert(token.text);
	}

	EachFile(project + "sandbox", {".json"}, [&](const fs::path &file) { CheckSandbox(file); });
	EachFile(project + "content/lua_app", {".lua"}, [&](const fs::path &file) { CheckScript(file); });
	EachFile(project + "content", {".script"}, [&](const fs::path &file) { CheckTemplateScript(file); });
	for(const char *table : {"cj_activity", "cj_public"})
		CheckRepeatedMembers(SourceCode(project + "content/config/" + table));
	CheckTextKeysInTables();
	CheckLanguageTable();
}

// A name of several words, or of a message's member, that the code has once, and nothing else has at all, is misspelt when others have
// nearly such a name.
void ReferenceChecker::CheckLonelyNames()
{
	static const regex SEVERAL_WORDS("[A-Za-z]+(_[A-Za-z0-9]+)+");
	set<Text> known;
	for(const set<Text> *names : {&scriptLiterals, &sandboxWords, &templateWords, &textKeys, &fileNames})
		known.insert(names->begin(), names->end());
	for(const auto &[name, recipe] : soundRecipes ? soundRecipes.Members() : List<Json::Member>())
		known.insert(name);
	for(const auto &[name, places] : mentions) {
		if(places.size() > 1)
			known.insert(name);
	}

	const auto isSpeltAlike = [](const Text &a, const Text &b) {
		// Numbers, and words that are put together, are no misspelt ones.
		const auto letters = [](const Text &name) { return regex_replace(name, regex("\\d+|_$"), ""); };
		return IsNearly(a, b) && letters(a) != letters(b);
	};

	for(const auto &[name, places] : mentions) {
		const auto &[file, position, isMember, isPart] = places[0];
		const Text path = isPart ? name : "";
		for(string_view part : Config::Split(path, '/')) {
			const bool isThere = part.empty() || part == ".." || templateWords.contains(Text(part)) || identifiers.contains(Text(part));
			if(!isThere && (places.size() == 1 || part != name))
				Report(file, Files::ReadBytes(file), position, "no template has a part " + Text(part));
		}
		if(known.contains(name) || identifiers.contains(name) || IsSound(name) || file.parent_path().filename() == "names")
			continue;
		if(!isMember && !regex_match(name, SEVERAL_WORDS))
			continue;

		const auto near = ranges::find_if(known, [&](const Text &other) { return isSpeltAlike(other, name); });
		if(near != known.end())
			Report(file, Files::ReadBytes(file), position, "nobody else knows " + name + "; is " + *near + " meant?");
	}
}

void ReferenceChecker::BlameMisspeltKeys()
{
	static const regex NO_TEXT("(.*): there is no text (\\w+)");
	set<Text> tableWords;
	for(const vector<Text> told = mistakes; const Text &mistake : told) {
		smatch missing;
		if(!regex_match(mistake, missing, NO_TEXT))
			continue;
		if(tableWords.empty()) {
			for(const auto &entry : fs::directory_iterator(project + "content/config")) {
				if(const Text name = entry.path().filename(); !name.starts_with("ct_language_key"))
					AddWords(Files::ReadBytes(entry.path()), tableWords);
			}
		}

		const Text wanted = missing[2];
		for(const Text &key : textKeys) {
			const bool isUsed = tableWords.contains(key) || templateWords.contains(key) || IsQuotedAnywhere(key);
			if(isUsed || !IsNearly(key, wanted))
				continue;
			Expect(false, "content/config/ct_language_key", "\n" + key + "\t",
				"nobody shows the text " + key + "; is " + wanted + " meant, as in " + missing.str(1) + "?");
			erase_if(mistakes, [&](const Text &other) { return other.ends_with(": there is no text " + wanted); });
			break;
		}
	}
}

// btnNext.onClick = Next;
void ReferenceChecker::CheckTemplateScript(const fs::path &file)
{
	static const regex MEMBER(R"((?:^|\n)[\w/]+\.(\w+) = )");
	const Text text = Files::ReadBytes(file);
	EachMatch(text, MEMBER, [&](const smatch &member) {
		if(member.str(1) != "onClick")
			Report(file, text, size_t(member.position(1)), "a script hears the onClick of a button, and no " + member.str(1));
	});

	// CS_ObjectSetMember(CS_TemplateGetChild(Label, title), text, ..), or of a variable that was found so.
	static const regex USE(R"(CS_Object[GS]etMember\((?:CS_TemplateGetChild\((\w+),(?:[^()]|\([^()]*\))*\)|(\w+)), "?(\w+))");
	EachMatch(text, USE, [&](const smatch &use) {
		smatch found;
		const regex origin("\\b" + use.str(2) + " = CS_TemplateGetChild\\((\\w+),");
		const Text part = use[1].matched ? use.str(1) : regex_search(text, found, origin) ? found.str(1) : "";
		if(!HasMember(part, use[3]))
			Report(file, text, size_t(use.position(3)), "a " + part + " has no " + use.str(3));
	});

	static const regex FUNCTION(R"((?:^|\n)(?:\w+ )?(\w+)\([^;{}]*\)\s*\{)");
	static const set<Text> MOMENTS{"OnEnable", "OnStart", "OnDisable", "OnDestroy"};
	EachMatch(text, FUNCTION, [&](const smatch &function) {
		const regex name("\\b" + function.str(1) + "\\b");
		const auto mentions = distance(sregex_iterator(text.begin(), text.end(), name), sregex_iterator());
		if(mentions == 1 && !MOMENTS.contains(function[1]) && !IsQuotedAnywhere(function[1])) {
			Report(file, text, size_t(function.position(1)),
				"nobody calls " + function.str(1) + "; the game calls OnEnable, OnStart, OnDisable and OnDestroy");
		}
	});
}

void ReferenceChecker::CheckPictures(const Text &folder)
{
	const Text list = folder + "parts.tsv";
	set<Text> listed{"name"};
	EachRow(project + list, [&](const Text &row, const Text &) {
		// CheckCells reports rows with blanks in place of tabs.
		const Text name = row.substr(0, row.find(' '));
		const Text picture = folder + name + ".svg";
		if(listed.insert(name).second && pictures.insert(name).second)
			Expect(fs::exists(project + picture), list, RowOf(name), "there is no " + picture);
	});

	// The last cell tells what the picture's edge is like.
	static const set<Text> EDGES{"edge", "rim", "ground", "soft", "glow"};
	enum Cell { WIDTH = 1, HEIGHT, LEFT, RIGHT, TOP, BOTTOM };
	ifstream rows(project + list);
	for(Text row; getline(rows, row);) {
		const Text edge = row.substr(row.rfind('\t') + 1);
		const bool isWhole = ranges::count(row, '\t') == 12;
		Expect(!isWhole || EDGES.contains(edge), list, "\n" + row, "there is no edge " + edge + ", but these: rim ground soft glow");
		const vector<string_view> cells = Config::Split(row, '\t');
		auto number = [&](Cell cell) { return isWhole ? atoi(Text(cells[cell]).c_str()) : 0; };
		Expect(number(LEFT) + number(RIGHT) <= number(WIDTH) && number(TOP) + number(BOTTOM) <= number(HEIGHT), list, "\n" + row,
			"left and right, or top and bottom, are more than the whole picture: nothing is left to be stretched");
	}

	EachFile(project + folder, {".svg"}, [&](const fs::path &file) {
		const Text name = folder + file.filename().string();
		Expect(listed.contains(file.stem()), name, "", list + " has no line for it");
		CheckAttributes(file);

		try {
			Pixels::Paint(file, 1, 1, 0);
		}
		catch(const Error &e) {
			if(!HasNoLostReference(file))
				return;
			static const regex LINE(" on line (\\d+) .* of data(: .+)");
			smatch where;
			mistakes.push_back(name + ":" + (regex_search(e.message, where, LINE) ? where.str(1) + where.str(2) : "1: " + e.message));
		}
	});
}
}
