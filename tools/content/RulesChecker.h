#pragma once

#include "Mistakes.h"

namespace Rivu {
// Finds mistakes in the rules of a slot machine, by which the sandbox deals: a file of sandbox/slots/machines.
class RulesChecker {
public:
	RulesChecker(Mistakes &mistakes, Text file, Json rules) : mistakes(mistakes), file(std::move(file)), rules(std::move(rules)) {}
	// Throws an error when a value is of the wrong kind.
	void Check();

private:
	void CheckNumbers(const Json &value);
	void CheckNames();
	void CheckPays();
	void CheckChoices();
	void CheckJackpots();
	void CheckBets();
	void CheckReels();
	void CheckTours();
	void CheckLines();
	// Whether there is a cell for each reel.
	void CheckLength(const Text &cells);
	void CheckSymbols(const Text &letters);
	void Report(const Text &word, const Text &what) { mistakes.Report(file, word, what); }
	bool Expect(bool isGood, const Text &word, const Text &what) { return mistakes.Expect(isGood, file, word, what); }

	Mistakes &mistakes;
	const Text file;
	const Json rules;
};
}
