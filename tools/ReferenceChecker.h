// Finds broken references between files, which no compiler checks: keys of texts, windows, Lua files, bundles, sounds, red dots, and what
// the sandbox fills in.
#pragma once

#include "Bundle.h"
#include "Yaml.h"

namespace Rivu {
// "styles.yaml: line 7: .." becomes "styles.yaml:7: ..", which editors can open.
Text AtLine(const Text &mistake);

class ReferenceChecker {
public:
	explicit ReferenceChecker(Text project);
	// Checks the references in the bundle's templates and atlases.
	void CheckBundle(Bundle &bundle);
	// Checks the references in tables, sounds and the sandbox's files.
	void CheckFiles();

	// With `isBeginning` any key that begins so is enough.
	bool IsText(const Text &key, bool isBeginning = false) const;
	bool IsTemplate(const Text &bundle, const Text &name) const;
	// Whether the code, a script or the sandbox's data has it in quotes.
	bool IsSaid(const Text &word) const { return words.contains(word) || scriptWords.contains(word) || data.contains(word); }
	bool IsInCode(const Text &word) const { return words.contains(word); }
	// A pattern such as "fire*" has a sound for every name that begins so, even a misspelt one. Only exact names count here.
	bool IsSound(const Text &name) const;
	// Whether it is the name of anything: in the code, of a text, a picture, a template, a product, or a file of the sandbox.
	bool IsKnown(const Text &word) const { return IsNamed(word) || scriptWords.contains(word); }
	// Whether all fields of that name are numbers.
	bool IsNumber(const Text &field) const { return numbers.contains(field) && !others.contains(field); }
	// Reports `what` at the place of the word in the file, unless `isGood`. Returns `isGood`.
	bool Expect(bool isGood, const Text &file, const Text &word, const Text &what);

	// The mistakes so far, a line each, with file and line.
	std::vector<Text> found;

private:
	struct Literal {
		Text text;
		size_t from, to;
	};

	static std::vector<Literal> Literals(const Text &file, bool isCode);
	static Text CallAround(const Text &text, size_t at);
	void CheckAssets(const std::filesystem::path &file, const Text &text, const Literal &literal, const Literal *next);
	void CheckCode(const std::filesystem::path &file);
	void ReadFields(const Text &code);
	void CheckScript(const std::filesystem::path &file);
	void CheckText(const Text &file, const Text &name);
	void CheckKeys(const Text &file, const Yaml &yaml);
	void CheckTemplate(const Text &file, Node &root);
	// Checks the fields of all its components.
	void CheckComponents(const Text &file, Node &root);
	// Checks the names by which the script of a page looks for its parts.
	void CheckPage(const Text &file, const Text &scriptName, Node &page);
	void CheckTexts();
	void CheckPictures();
	void CheckSounds();
	void CheckSandbox(const std::filesystem::path &file);
	bool IsScript(const Text &name) const;
	// As IsKnown, but without words that only scripts say.
	bool IsNamed(const Text &word) const;
	void Report(const std::filesystem::path &file, const Text &text, size_t at, const Text &what);
	// Returns none when the file cannot be read, and reports the mistake.
	Json ReadJson(const std::filesystem::path &file, const Text &text);

	Text project;
	std::set<Text> texts, templates, bundles, words, scriptWords, data, identifiers, numbers, others, files;
	Json sounds;
};
}
