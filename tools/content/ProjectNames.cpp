#include "ProjectNames.h"

#include "ProjectFiles.h"
#include "WordSearch.h"
#include "client/tables/Products.h"
#include "engine/system/Files.h"
#include "engine/system/Paths.h"

using namespace std;
namespace fs = std::filesystem;

namespace Rivu {
namespace {
	// Nobody has drawn these yet, and no screen shows them.
	const set<Text> UNDRAWN{"effect/boss_gold_explode", "slots_bag/bag_item", "slots_effect/coin_common_ui", "ui_achievement/sub_detail",
		"ui_competition_new/hand_click_2", "ui_effect/effect_artifact_level_baodian_1", "ui_effect/effect_artifact_text_1",
		"ui_effect/gxhd_eff_yanhua", "ui_effect/shop_item_biankuang", "ui_effect/sign_in_qiandao_liuguang",
		"vudozodidudu_effect/LightningTemplate", "vudozodidudu_effect/effect_shandianjizhong"};

	bool HasWordWith(const set<Text> &words, const Text &beginning)
	{
		const auto word = words.lower_bound(beginning);
		return word != words.end() && word->starts_with(beginning);
	}
}

ProjectNames::ProjectNames() : soundRecipes(ProjectFiles::ReadJson("content/sounds/sounds.json"))
{
	ReadTextKeys();
	ReadFileNames();
	ReadWords();
}

void ProjectNames::ReadTextKeys()
{
	const Text table = Paths::Root() + "content/config/ct_language_key";
	// A key with a blank at its end is reported once, and not for each of its uses.
	EachRow(table, [&](const Text &key, const Text &) { textKeys.insert(Texts::Trim(key)); });

	// The headings of the language columns are keys, too.
	ifstream rows(table);
	Text headings;
	getline(rows, headings);
	istringstream columns(headings);
	for(Text column; columns >> column;)
		textKeys.insert(column);
}

void ProjectNames::ReadFileNames()
{
	for(const char *made : {"templates.tsv", "assets.tsv"}) {
		EachRow(Paths::Root() + "content/made/" + made, [&](const Text &bundle, const Text &name) {
			bundles.insert(bundle);
			files.insert(name);
		});
	}
	for(const char *folder : {"content", "sandbox"}) {
		for(const auto &entry : fs::recursive_directory_iterator(Paths::Root() + folder))
			files.insert(entry.path().stem());
	}
	for(const auto &entry : fs::directory_iterator(Paths::Root() + "content")) {
		if(entry.is_directory())
			bundles.insert(entry.path().filename());
	}
	for(const char *folder : {"drawn", "parts"}) {
		EachRow(Paths::Root() + "content/" + folder + "/parts.tsv",
			[&](const Text &name, const Text &) { pictures.insert(name.substr(0, name.find(' '))); });
	}
}

void ProjectNames::ReadWords()
{
	EachFile(Paths::Root() + "content", {".yaml"}, [&](const fs::path &file) { AddWords(Files::ReadBytes(file), templateWords); });
	EachFile(Paths::Root() + "sandbox", {".json"}, [&](const fs::path &file) {
		// Where a quote is missing, a name stands outside of quotes. It still counts, so that other files that have it are not blamed.
		for(const SourceCode data(file); const SourceCode::Token &token : data.tokens) {
			if(token.kind == SourceCode::Token::LITERAL || isalpha(uint8_t(token.text[0])))
				AddWords(token.text, sandboxWords);
		}
	});
}

bool ProjectNames::HasTextKeyWith(const Text &beginning) const { return HasWordWith(textKeys, beginning); }

bool ProjectNames::IsTemplate(const Text &bundle, const Text &name) const
{
	return UNDRAWN.contains(bundle + "/" + name) || ProjectFiles::HasTemplate(bundle + "/" + name);
}

bool ProjectNames::IsScript(const Text &name) const { return Files::Exists(Paths::Root() + "content/lua_" + name + ".lua"); }

bool ProjectNames::IsSound(const Text &name) const
{
	return !soundRecipes || soundRecipes.Has(name) || ranges::any_of(array{".ogg", ".wav"}, [&](const char *kind) {
		return fs::exists(Paths::Root() + "content/sounds/" + name + kind);
	});
}

bool ProjectNames::IsQuotedAnywhere(const Text &word) const
{
	return code.literals.contains(word) || code.scriptLiterals.contains(word) || sandboxWords.contains(word);
}

bool ProjectNames::IsInTemplates(const Text &beginning) const { return HasWordWith(templateWords, beginning); }

bool ProjectNames::IsKnownOutsideScripts(const Text &word) const
{
	return code.literals.contains(word) || HasTextKey(word) || files.contains(word) || Sprites::Has(word) || Config::GetProduct(word);
}

Text ProjectNames::FileNaming(const Text &word, const Text &templateFile) const
{
	const auto places = code.mentions.find(word);
	const bool isOnlyInCode = places != code.mentions.end() && !Texts::Contains(ProjectFiles::Read(templateFile), word);
	// Several sources may have the word for templates of their own.
	return isOnlyInCode && places->second.size() == 1 ? places->second[0].file.string().substr(Paths::Root().size()) : templateFile;
}
}
