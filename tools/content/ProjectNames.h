#pragma once

#include "CodeNames.h"
#include "engine/core/Json.h"

namespace Rivu {
// All that references between files can name. It is read before anything is checked, and checkers only look names up.
struct ProjectNames {
	ProjectNames();

	// Whether the language table has a text with this key, or one that begins so.
	bool HasTextKey(const Text &key) const { return textKeys.contains(key); }
	bool HasTextKeyWith(const Text &beginning) const;
	bool IsTemplate(const Text &bundle, const Text &name) const;
	bool IsScript(const Text &name) const;
	// A pattern such as "fire*" has a sound for every name that begins so, even a misspelt one. Only exact names count here.
	bool IsSound(const Text &name) const;
	bool IsQuotedInCode(const Text &word) const { return code.literals.contains(word); }
	// Whether the code, a script or the sandbox's data has it in quotes.
	bool IsQuotedAnywhere(const Text &word) const;
	// Whether a template has a part whose name begins so.
	bool IsInTemplates(const Text &beginning) const;
	// Whether it is the name of anything: in the code, of a text, a picture, a template, a product, or a file of the sandbox.
	bool IsKnown(const Text &word) const { return IsKnownOutsideScripts(word) || code.scriptLiterals.contains(word); }
	// Like IsKnown, but without words that only scripts have in quotes.
	bool IsKnownOutsideScripts(const Text &word) const;
	// Whether all fields of that name are numbers.
	bool IsNumberField(const Text &name) const { return code.numberFields.contains(name) && !code.otherFields.contains(name); }
	// The only source that has the word in quotes, or else the template.
	Text FileNaming(const Text &word, const Text &templateFile) const;

	const CodeNames code;
	std::set<Text> textKeys, bundles, pictures;
	// The names of all files, without their endings.
	std::set<Text> files;
	std::set<Text> templateWords;
	// The words in the sandbox's JSON files.
	std::set<Text> sandboxWords;
	// None when the file cannot be read.
	Json soundRecipes;

private:
	void ReadTextKeys();
	void ReadFileNames();
	void ReadWords();
};
}
