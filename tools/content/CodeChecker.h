#pragma once

#include "Mistakes.h"
#include "ProjectNames.h"

namespace Rivu {
// Checks what the literals of a source name, in C++ or Lua: texts, windows, pictures, sounds.
class CodeChecker {
public:
	CodeChecker(const ProjectNames &names, Mistakes &mistakes, const SourceCode &code) : names(names), mistakes(mistakes), code(code) {}
	void Check();

private:
	// Each checks the literal at that place of the list of tokens.
	void CheckTextKey(size_t index);
	bool IsShownAsItIs(size_t index) const;
	void CheckGivenValues(size_t index);
	void CheckWindow(size_t index);
	void CheckProduct(size_t index);
	void CheckTableWord(size_t index);
	void CheckGivenMember(size_t index);
	void CheckView(size_t index);
	void CheckAsset(size_t index);
	void CheckMachineView(size_t index);
	void CheckPicture(size_t index);
	bool IsGivenToSprite(size_t index) const;
	bool IsAmongPictures(size_t index) const;
	void CheckAtlasPicture(size_t index);
	void CheckPlayedSound(size_t index);
	void CheckScriptLiteral(size_t index);
	size_t ListAround(size_t index) const;

	const ProjectNames &names;
	Mistakes &mistakes;
	const SourceCode &code;
};
}
