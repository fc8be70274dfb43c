// Finds broken references: names that lead from one file to another, and that no compiler checks. They are keys of texts,
// windows, Lua files, bundles and sounds, links between these, and what the sandbox fills in.
#pragma once

#include "Bundle.h"

namespace Rivu {
class ReferenceChecker {
public:
	explicit ReferenceChecker(Text project);
	// Those of a bundle's templates.
	void CheckTemplates(Bundle &bundle);
	// Those of the code, the scripts, the sounds and the sandbox's files.
	void CheckFiles();

	// A line each, with file and line.
	std::vector<Text> found;

private:
	struct Literal { Text text; size_t from, to; };

	static std::vector<Literal> Literals(const Text &file, bool isCode);
	static Text CallAround(const Text &text, size_t at);
	void CheckAssets(const std::filesystem::path &file, const Text &text, const Literal &literal, const Literal *next);
	void CheckCode(const std::filesystem::path &file);
	void CheckSandbox(const std::filesystem::path &file);
	// One that is only the beginning of a key is good while any key begins so.
	bool IsText(const Text &key, bool isBeginning = false) const;
	bool IsTemplate(const Text &bundle, const Text &name) const;
	bool IsScript(const Text &name) const;
	void Tell(const std::filesystem::path &file, const Text &text, size_t at, const Text &what);

	Text project;
	std::set<Text> texts, templates, bundles, words;
};
}
