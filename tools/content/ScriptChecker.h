#pragma once

#include "Mistakes.h"
#include "ProjectNames.h"

namespace Rivu {
// Finds what scripts call or name in vain: no compiler reads them. The names of parts that they look for are checked with the template.
class ScriptChecker {
public:
	ScriptChecker(const ProjectNames &names, Mistakes &mistakes) : names(names), mistakes(mistakes) {}
	// A page in Lua.
	void CheckScript(const SourceCode &code);
	// A template's own script.
	void CheckTemplateScript(const std::filesystem::path &file);

private:
	void CheckNames(const SourceCode &code);
	// Finds calls of what is not there: functions of the game, requests, members of parts.
	void CheckCalls(const SourceCode &code);
	// Finds functions that nobody calls.
	void CheckFunctions(const SourceCode &code);

	const ProjectNames &names;
	Mistakes &mistakes;
};
}
