#pragma once

#include "Mistakes.h"
#include "ProjectNames.h"

namespace Rivu {
// Finds missing parts of events, products, cannons, tasks and the like. Each of these is spread over tables, templates, texts and code,
// which no other check compares.
class FeatureChecker {
public:
	FeatureChecker(const ProjectNames &names, Mistakes &mistakes) : names(names), mistakes(mistakes) {}
	void CheckEvents();
	void CheckGoods();
	void CheckNumberedTemplates();
	void CheckShownSkins();
	void CheckSettings();
	void CheckNewcomerTasks();
	void CheckRaces();

private:
	const ProjectNames &names;
	Mistakes &mistakes;
};
}
