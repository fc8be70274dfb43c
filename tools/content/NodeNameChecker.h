#pragma once

#include "Mistakes.h"
#include "ProjectNames.h"

namespace Rivu {
// Finds nodes of a template whose names are only nearly those by which classes, scripts and styles look for them.
class NodeNameChecker {
public:
	NodeNameChecker(const ProjectNames &names, Mistakes &mistakes, Text file, Node &root);
	void Check();

private:
	// A template changes a part of a piece by its name, and a misspelt one adds a part: /iocn beside the piece's icon.
	void CheckSiblings();
	void CheckFields(Component &part);
	void CheckUnusedParts();
	void CheckForgottenParts();
	// Names that are nearly those for which the code looks by Find("..") in a family of templates.
	void CheckSoughtParts();
	bool HasFamilyWith(const Text &part) const;
	// Whether the source of any class on these nodes has the name in quotes, perhaps in a path.
	bool IsNamedByClasses(const Text &name) const;
	// Whether the template's own script has the name.
	bool IsNamedByScript(const Text &name) const;
	// Checks the names by which the script of a page looks for its parts.
	void CheckPage(const Text &scriptName, Node &page);
	bool Expect(bool isGood, const Text &word, const Text &what) { return mistakes.Expect(isGood, file, word, what); }

	const ProjectNames &names;
	Mistakes &mistakes;
	// Named from the project's root.
	const Text file;
	// As it is written.
	const Text text;
	// The template's own script, if it has one.
	Text script;
	Node &root;
};
}
