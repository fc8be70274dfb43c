#include "Worth.h"

#include "ItemId.h"
#include "ReadNote.h"
#include "SpecialWeapons.h"

namespace Rivu {
int64_t Worth::Shot(const Books &books) { return ConfigTables::Cost(ReadNote<int>(books, "gunLevel")); }

double Worth::Of(const Books &books, int itemId, double count)
{
	if(itemId == Money::COINS)
		return count;
	int skill = ConfigTables::Cell("ct_item", "skill_id", itemId);
	TableServer::Shot shot{ReadNote<int>(books, "gunLevel"), 1};
	bool isCard = skill >= SpecialWeapons::LASER1 && skill <= SpecialWeapons::SUPER_NBOMB;
	return count * std::max(isCard ? SpecialWeapons::ShotsOf(skill, shot) * double(shot.Cost()) : 0, double(ConfigTables::Cell("ct_item", "value", itemId)));
}

int64_t Worth::Gift(const Books &books, double shots)
{
	double coins = std::max(shots * double(Shot(books)), 1.), digits = std::pow(10, std::max(std::floor(std::log10(coins)) - 1, 0.));
	return std::llround(coins / digits) * int64_t(digits);
}
}
