// Finds broken references: names that lead from one file to another, and that no compiler checks. They are keys of texts,
// windows, Lua files, bundles, sounds and red dots, links between these, and what the sandbox fills in.
#pragma once

#include "Bundle.h"
#include "Yaml.h"

namespace Rivu {
// "styles.yaml: line 7: .." becomes "styles.yaml:7: ..", as editors know it.
Text AtLine(const Text &mistake);

class ReferenceChecker {
public:
	explicit ReferenceChecker(Text project);
	// Those of its templates and atlases.
	void CheckBundle(Bundle &bundle);
	// Those of the tables, the sounds and the sandbox's files.
	void CheckFiles();

	// One that is only the beginning of a key is good while any key begins so.
	bool IsText(const Text &key, bool isBeginning = false) const;
	bool IsTemplate(const Text &bundle, const Text &name) const;
	// Whether the code, a script or the sandbox's data has it in quotes.
	bool IsSaid(const Text &word) const { return words.contains(word) || data.contains(word); }
	// Unless it is good, tells what is wrong where the file has that word. Returns whether it is.
	bool Expect(bool isGood, const Text &file, const Text &word, const Text &what);

	// A line each, with file and line.
	std::vector<Text> found;

private:
	struct Literal { Text text; size_t from, to; };

	static std::vector<Literal> Literals(const Text &file, bool isCode);
	static Text CallAround(const Text &text, size_t at);
	void CheckAssets(const std::filesystem::path &file, const Text &text, const Literal &literal, const Literal *next);
	void CheckCode(const std::filesystem::path &file);
	void CheckScript(const std::filesystem::path &file);
	void CheckText(const Text &file, const Text &name);
	void CheckKeys(const Text &file, const Yaml &yaml);
	void CheckTemplate(const Text &file, Node &root);
	void CheckTexts();
	void CheckPictures();
	void CheckSounds();
	void CheckSandbox(const std::filesystem::path &file);
	bool IsScript(const Text &name) const;
	void Tell(const std::filesystem::path &file, const Text &text, size_t at, const Text &what);
	// None when it cannot be read, which is told.
	Json ReadJson(const std::filesystem::path &file, const Text &text);

	Text project;
	std::set<Text> texts, templates, bundles, words, data, identifiers;
};
}
