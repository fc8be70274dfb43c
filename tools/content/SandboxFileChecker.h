#pragma once

#include "Mistakes.h"
#include "ProjectNames.h"

namespace Rivu {
// Checks a file of the sandbox's data. An example of a message says what it opens, where it comes, what it pays and so on:
// sandbox/README.md
class SandboxFileChecker {
public:
	SandboxFileChecker(const ProjectNames &names, Mistakes &mistakes, const std::filesystem::path &file)
		: names(names), mistakes(mistakes), code(file), example(mistakes.ReadJson(code))
	{}
	void Check();

private:
	// An answer lies where the sandbox looks for it, and holds the members of "result".
	void CheckAnswer();
	// Finds values that the client cannot read as what it expects.
	void CheckMessage(const Json &message);
	// What a player begins with: things are counted, and notes are all else.
	void CheckAccount();
	void CheckOpenedWindows();
	// Finds misspelt parts of an example, and lists that should be objects.
	void CheckParts();
	void CheckScene();
	// The file has the name of its message, which may go on: crystalResolve-too_few.json
	void CheckMessageName();
	void CheckPays();
	void CheckChanges();
	// Finds members that have another type in one row of a list than in all others.
	void CheckColumnTypes(const Json &value);
	void CheckLiteral(size_t index);

	const ProjectNames &names;
	Mistakes &mistakes;
	const SourceCode code;
	// What the file holds; none when it cannot be read.
	const Json example;
};
}
