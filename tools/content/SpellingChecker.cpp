#include "SpellingChecker.h"

#include "ProjectFiles.h"
#include "WordSearch.h"
#include "client/tables/Table.h"
#include "engine/system/Files.h"
#include "engine/system/Paths.h"

using namespace std;
namespace fs = std::filesystem;

namespace Rivu {
// A name of several words, or of a message's member, that the code has once, and nothing else has at all, is misspelt when others have
// nearly such a name.
void SpellingChecker::CheckNamesUsedOnce()
{
	static const regex SEVERAL_WORDS("[A-Za-z]+(_[A-Za-z0-9]+)+");
	set<Text> known;
	for(const set<Text> *words : {&names.code.scriptLiterals, &names.sandboxWords, &names.templateWords, &names.textKeys, &names.files})
		known.insert(words->begin(), words->end());
	for(const auto &[name, recipe] : ProjectFiles::Members(names.soundRecipes))
		known.insert(name);
	for(const auto &[name, places] : names.code.mentions) {
		if(places.size() > 1)
			known.insert(name);
	}

	const auto isSpeltAlike = [](const Text &a, const Text &b) {
		// Numbers, and words that are put together, are no misspelt ones.
		const auto letters = [](const Text &name) { return regex_replace(name, regex("\\d+|_$"), ""); };
		return IsNearly(a, b) && letters(a) != letters(b);
	};

	for(const auto &[name, places] : names.code.mentions) {
		const auto &[file, position, isMember, isPart] = places[0];
		const Text path = isPart ? name : "";
		for(string_view part : Config::Split(path, '/')) {
			const bool isThere = part.empty() || part == ".." || names.templateWords.contains(Text(part)) ||
				names.code.identifiers.contains(Text(part));
			if(!isThere && (places.size() == 1 || part != name))
				mistakes.Report(file, Files::ReadBytes(file), position, "no template has a part " + Text(part));
		}
		if(known.contains(name) || names.code.identifiers.contains(name) || names.IsSound(name) || file.parent_path().filename() == "names")
			continue;
		if(!isMember && !regex_match(name, SEVERAL_WORDS))
			continue;

		const auto near = ranges::find_if(known, [&](const Text &other) { return isSpeltAlike(other, name); });
		if(near != known.end())
			mistakes.Report(file, Files::ReadBytes(file), position, "nobody else knows " + name + "; is " + *near + " meant?");
	}
}

void SpellingChecker::ReportMisspeltKeys()
{
	static const regex NO_TEXT("there is no text (\\w+)");
	set<Text> tableWords;
	for(const vector<Mistake> told = mistakes.All(); const Mistake &mistake : told) {
		smatch missing;
		if(!regex_match(mistake.what, missing, NO_TEXT))
			continue;
		if(tableWords.empty()) {
			for(const auto &entry : fs::directory_iterator(Paths::Root() + "content/config")) {
				if(const Text name = entry.path().filename(); !name.starts_with("ct_language_key"))
					AddWords(Files::ReadBytes(entry.path()), tableWords);
			}
		}

		const Text wanted = missing[1];
		for(const Text &key : names.textKeys) {
			const bool isUsed = tableWords.contains(key) || names.templateWords.contains(key) || names.IsQuotedAnywhere(key);
			if(isUsed || !IsNearly(key, wanted))
				continue;
			mistakes.Report("content/config/ct_language_key", RowOf(key),
				"nobody shows the text " + key + "; is " + wanted + " meant, as in " + mistake.Place() + "?");
			mistakes.Remove(mistake.what);
			break;
		}
	}
}
}
