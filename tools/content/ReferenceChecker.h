#pragma once

#include "SourceCode.h"
#include "engine/assets/Bundle.h"
#include "engine/assets/Yaml.h"

#include <regex>

namespace Rivu {
// "styles.yaml: line 7: .." becomes "styles.yaml:7: ..", which editors can open.
Text AtLine(const Text &mistake);

// How a word stands in code and JSON, and how the row of a table begins: ReferenceChecker finds the line of a mistake by these.
inline Text Quoted(const Text &word) { return "\"" + word + "\""; }
inline Text RowOf(const Text &key) { return "\n" + key + "\t"; }

// Finds broken references between files, which no compiler checks: keys of texts, windows, Lua files, bundles, sounds, red dots, and what
// the sandbox fills in.
class ReferenceChecker {
public:
	explicit ReferenceChecker(Text projectFolder);
	// Checks the references in the bundle's templates and atlases.
	void CheckBundle(Bundle &bundle);
	// Checks the references in tables, sounds, code, scripts and the sandbox's files.
	void CheckFiles();
	// Finds misspelt names in the code, when all else has been checked.
	void CheckLonelyNames();
	// Names the key in the table of texts that was misspelt, in place of the texts that are missing for it.
	void BlameMisspeltKeys();

	// Whether the language table has a text with this key.
	bool HasTextKey(const Text &key) const { return textKeys.contains(key); }
	bool HasTextKeyWith(const Text &beginning) const;
	bool IsTemplate(const Text &bundle, const Text &name) const;
	// A pattern such as "fire*" has a sound for every name that begins so, even a misspelt one. Only exact names count here.
	bool IsSound(const Text &name) const;
	bool IsQuotedInCode(const Text &word) const { return codeLiterals.contains(word); }
	// Whether the code, a script or the sandbox's data has it in quotes.
	bool IsQuotedAnywhere(const Text &word) const;
	// Whether a template has a part whose name begins so.
	bool IsInTemplates(const Text &beginning) const;
	// Whether it is the name of anything: in the code, of a text, a picture, a template, a product, or a file of the sandbox.
	bool IsKnownName(const Text &word) const { return IsKnownOutsideScripts(word) || scriptLiterals.contains(word); }
	// Whether all fields of that name are numbers.
	bool IsNumberField(const Text &name) const { return numberFields.contains(name) && !otherFields.contains(name); }
	// The only source that has the word in quotes, or else the template.
	Text FileNaming(const Text &word, const Text &templateFile) const;
	// Reports `what` at the place of the word in the file.
	void Report(const Text &file, const Text &word, const Text &what);

	void ReportLine(const Text &file, ptrdiff_t line, const Text &what)
	{
		mistakes.push_back(file + ":" + std::to_string(line) + ": " + what);
	}

	// Reports it unless `isGood`. Returns `isGood`.
	bool Expect(bool isGood, const Text &file, const Text &word, const Text &what)
	{
		if(!isGood)
			Report(file, word, what);
		return isGood;
	}

	// The mistakes so far, a line each, with file and line.
	std::vector<Text> mistakes;

private:
	void ReadNames();
	bool IsScript(const Text &name) const;
	// Like IsKnownName, but without words that only scripts have in quotes.
	bool IsKnownOutsideScripts(const Text &word) const;
	void Report(const std::filesystem::path &file, const Text &text, size_t position, const Text &what);
	void Report(const SourceCode &code, size_t index, const Text &what);
	// Returns none when the file cannot be read, and reports the mistake.
	Json ReadJson(const std::filesystem::path &file, const Text &text);

	// ReferencesInTemplates.cpp
	void CheckTemplateFile(const Text &file, const Text &name);
	void CheckRepeatedKeys(const Text &file, const Yaml &yaml);
	void CheckTemplate(const Text &file, Node &root);
	void CheckLabels(const Text &file, Node &root);
	// Finds widgets that lack a part: lists without the row that they copy, views without what they scroll.
	void CheckWidgets(const Text &file, Node &root);
	// Finds words given to methods that take numbers: onChanged: OnTagChange(private)
	void CheckCalls(const Text &file, Node &root);
	void CheckSiblings(const Text &file, Node &root);
	void CheckClips(const Text &file, Node &root);
	void CheckStates(const Text &file, Animator &animator);
	void CheckButtons(const Text &file, Node &root);
	// Finds prices, red dots and fish that nobody knows.
	void CheckNumbers(const Text &file, Node &root);
	void CheckFields(const Text &file, Component &part);
	// Finds parts whose names are only nearly that of the field which looks for them.
	void CheckPartNames(const Text &file, Component &part);
	void CheckIdleParts(const Text &file, Node &root);
	bool IsNamedByClasses(Node &root, const Text &name) const;
	// Checks the names by which the script of a page looks for its parts.
	void CheckPage(const Text &file, const Text &scriptName, Node &page);

	// ReferencesInCode.cpp, for C++ and Lua
	void CheckCode(const std::filesystem::path &file);
	void ReadFields(const SourceCode &code);
	void ReadOrders(const SourceCode &code);
	// From here on they check the literal at that place of the list of tokens.
	void AddMention(const SourceCode &code, size_t index);
	void CheckTextKey(const SourceCode &code, size_t index);
	void CheckWindow(const SourceCode &code, size_t index);
	void CheckProduct(const SourceCode &code, size_t index);
	void CheckView(const SourceCode &code, size_t index);
	void CheckAsset(const SourceCode &code, size_t index);
	void CheckPicture(const SourceCode &code, size_t index);
	bool IsAmongPictures(const SourceCode &code, size_t index) const;
	void CheckAtlasPicture(const SourceCode &code, size_t index);
	void CheckPlayedSound(const SourceCode &code, size_t index);
	void CheckScriptLiteral(const SourceCode &code, size_t index);

	// ReferencesInScripts.cpp
	void CheckScript(const std::filesystem::path &file);
	void CheckScriptNames(const SourceCode &code);
	// Finds calls of what is not there: functions of the game, requests, members of parts.
	void CheckScriptCalls(const SourceCode &code);
	// Finds functions that nobody calls.
	void CheckScriptFunctions(const SourceCode &code);
	void CheckTemplateScript(const std::filesystem::path &file);

	// ReferencesInSandbox.cpp
	void CheckSandbox(const std::filesystem::path &file);
	// An example of a message says what it opens, where it comes, what it pays and so on: sandbox/README.md
	void CheckOpenedWindows(const SourceCode &code, const Json &example);
	void CheckParts(const SourceCode &code, const Json &example);
	void CheckScene(const SourceCode &code, const Json &example);
	void CheckMessageName(const SourceCode &code, const Json &example);
	void CheckPays(const SourceCode &code, const Json &example);
	void CheckChanges(const SourceCode &code, const Json &example);
	void CheckColumnTypes(const SourceCode &code, const Json &value);
	void CheckRepeatedMembers(const SourceCode &code);
	void CheckSandboxLiteral(const SourceCode &code, size_t index);

	// ReferencesInData.cpp, for tables, pictures and sounds
	void CheckLanguageTable();
	void CheckTextKeysInTables();
	// Finds blanks in place of tabs and words among numbers.
	void CheckCells(const std::filesystem::path &file);
	void CheckPictures(const Text &folder);
	void CheckAttributes(const std::filesystem::path &drawing);
	// Returns false when it has found one: fill="url(#golden)"
	bool HasNoLostReference(const std::filesystem::path &drawing);
	void CheckSoundRecipes();
	void CheckSoundRecipe(const std::filesystem::path &file, const Text &text, const Text &name, const Json &recipe);
	void CheckSoundBank(const Text &file);

	// What the words in a component's field name.
	struct FieldMeaning {
		// "Class.field"
		std::regex pattern;
		// "there is no sound ", which the word follows.
		Text lacking;
		std::function<bool(const Text &)> isThere;
	};

	Text project;
	std::vector<FieldMeaning> fieldMeanings;
	std::map<const Field *, const FieldMeaning *> meaningsOfFields;
	std::set<Text> textKeys;
	std::set<Text> bundles;
	std::set<Text> pictures;
	// The names of all files, without their endings.
	std::set<Text> fileNames;
	// All literals in the client's and the sandbox's code.
	std::set<Text> codeLiterals;
	// All literals in scripts.
	std::set<Text> scriptLiterals;
	// The names of the red dots for which the sandbox or the client counts what waits.
	std::set<Text> redDots;
	struct Mention {
		std::filesystem::path file;
		size_t position;
		// Whether it names a member of a message, At("count"), or a request.
		bool isMember;
		// Whether it names a part of a template: Find("bg/title")
		bool isPart;
	};

	// The places of each literal in the code.
	std::map<Text, std::vector<Mention>> mentions;
	std::set<Text> templateWords;
	// The words in the sandbox's JSON files.
	std::set<Text> sandboxWords;
	// All words of code and scripts, in quotes or not.
	std::set<Text> codeWords;
	// Those that are not in quotes.
	std::set<Text> identifiers;
	// The literals in the source of each class.
	std::map<Text, std::set<Text>> wordsOfClasses;
	// The methods that buy something: "BagBuyItem::OnBtnOK"
	std::set<Text> orders;
	std::set<Text> numberFields;
	std::set<Text> otherFields;
	Json soundRecipes;
};
}
