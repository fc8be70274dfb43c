#include "ReferenceChecker.h"

#include "ProjectFiles.h"
#include "WordSearch.h"
#include "client/session/ContentLoader.h"
#include "client/tables/Products.h"
#include "engine/render/Mesh.h"
#include "engine/system/Files.h"

using namespace std;
namespace fs = std::filesystem;

namespace Rivu {
namespace {
	// Nobody has drawn these yet, and no screen shows them.
	const set<Text> UNDRAWN{"effect/boss_gold_explode", "slots_bag/bag_item", "slots_effect/coin_common_ui", "ui_achievement/sub_detail",
		"ui_competition_new/hand_click_2", "ui_effect/effect_artifact_level_baodian_1", "ui_effect/effect_artifact_text_1",
		"ui_effect/gxhd_eff_yanhua", "ui_effect/shop_item_biankuang", "ui_effect/sign_in_qiandao_liuguang",
		"vudozodidudu_effect/LightningTemplate", "vudozodidudu_effect/effect_shandianjizhong"};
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
	for(const auto &[name, recipe] : ProjectFiles::Members(soundRecipes))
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

bool ReferenceChecker::IsScript(const Text &name) const { return fs::exists(project + "content/lua_" + name + ".lua"); }

bool ReferenceChecker::IsKnownOutsideScripts(const Text &word) const
{
	return codeLiterals.contains(word) || HasTextKey(word) || fileNames.contains(word) || Sprites::Has(word) || Config::GetProduct(word);
}
}
