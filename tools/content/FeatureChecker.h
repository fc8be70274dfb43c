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
	// Finds what a page in Lua reads of its event, and the sandbox does not send.
	void CheckEventPages();
	void CheckGoods();
	void CheckShelves();
	void CheckDollars();
	// Finds products that nobody sells, and prices that are not their sellers'.
	void CheckSellers();
	void CheckNumberedTemplates();
	// Finds fish, cannons, skins and skills that have a name in the code, and no row in their table.
	void CheckNamedNumbers();
	void CheckShownSkins();
	void CheckOffers();
	void CheckSettings();
	void CheckNewcomerTasks();
	void CheckRaces();
	void CheckDailyChests();
	void CheckBosses();

private:
	// Whether a shelf or the source of a seller names it.
	bool HasSeller(const Text &id) const;
	// Finds a label of an offer that stands beside the picture of another thing.
	void CheckAmounts(const std::filesystem::path &file, const Text &place, const std::vector<std::string_view> &labels,
		const Json &things);

	const ProjectNames &names;
	Mistakes &mistakes;
};
}
