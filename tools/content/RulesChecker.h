#pragma once

#include "ReferenceChecker.h"

namespace Rivu {
// Finds mistakes in the rules of a slot machine, by which the sandbox deals: a file of sandbox/slots/machines.
class RulesChecker {
public:
	RulesChecker(ReferenceChecker &references, Text file, Json rules)
		: references(references), file(std::move(file)), rules(std::move(rules))
	{}
	// Throws an error when a value is of the wrong kind.
	void Check();

private:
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
	void Report(const Text &word, const Text &what) { references.Report(file, word, what); }
	bool Expect(bool isGood, const Text &word, const Text &what) { return references.Expect(isGood, file, word, what); }

	ReferenceChecker &references;
	const Text file;
	const Json rules;
};
}
