#pragma once

#include "ReferenceChecker.h"

namespace Rivu {
// Finds missing parts of events, products, cannons, tasks and the like. Each of these is spread over tables, templates, texts and code,
// which no other check compares.
class PartsChecker {
public:
	explicit PartsChecker(ReferenceChecker &checker) : references(checker) {}
	void CheckEvents();
	void CheckGoods();
	void CheckNumberedTemplates();
	void CheckShownSkins();
	void CheckSettings();
	void CheckNewbieTasks();
	void CheckRaces();

private:
	ReferenceChecker &references;
};
}
