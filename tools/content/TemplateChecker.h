#pragma once

#include "Mistakes.h"
#include "ProjectNames.h"
#include "engine/assets/Yaml.h"

namespace Rivu {
// Checks what a template shows and does.
class TemplateChecker {
public:
	// The file is named from the project's root.
	TemplateChecker(const ProjectNames &names, Mistakes &mistakes, Text file) : names(names), mistakes(mistakes), file(std::move(file)) {}
	// Checks the file as it is written. It begins with the template's name.
	void CheckText(const Text &name);
	// Checks what the game makes of it.
	void CheckNodes(Node &root);

private:
	void CheckRepeatedKeys(const Yaml &yaml);
	void CheckCopiedNumbers(const Text &name, const Text &text);
	void CheckShownAmount(const Text &text);
	// Finds milliseconds in place of seconds, and the reverse.
	void CheckUnits(const Text &text);
	void CheckLabels(Node &root);
	// Finds widgets that lack a part: lists without the row that they copy, views without what they scroll.
	void CheckWidgets(Node &root);
	void CheckFilledPictures(Node &root);
	void CheckCountdowns(Node &root);
	void CheckOffers(Node &root);
	void CheckWindow(Node &root);
	void CheckBelowFrame(Node &frame);
	// Finds words given to methods that take numbers: onChanged: OnTagChange(private)
	void CheckCalls(Node &root);
	void CheckClips(Node &root);
	void CheckStates(Animator &animator);
	void CheckButtons(Node &root);
	// Finds prices, red dots and fish that nobody knows.
	void CheckNumbers(Node &root);
	bool Expect(bool isGood, const Text &word, const Text &what) { return mistakes.Expect(isGood, file, word, what); }

	const ProjectNames &names;
	Mistakes &mistakes;
	const Text file;
};
}
