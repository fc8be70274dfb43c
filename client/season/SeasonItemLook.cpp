/*
 * Picks the picture and the text keys for a season's item type. Pearls alone depend on the
 * holiday: Icon asks for it, and KeySuffix, on which Name builds, appends the competition type.
 */
#include "SeasonItemLook.h"

#include "Competitiondata.h"
#include "client/models/HolidaySkinModel.h"
#include "client/tables/Config.h"
#include "engine/core/Format.h"

using namespace std;

namespace Rivu {
Text SeasonItemLook::Icon(SeasonItem type)
{
	switch(type) {
		case SeasonItem::TOMATO: return "season-tomato";
		case SeasonItem::CARAMBOLA: return "season-carambola";
		// Pearls go on to the holiday switch below. Unknown types share the bag with LUCKY_BAG.
		case SeasonItem::PEARL: break;
		default: return "season-bag";
	}

	switch(HolidaySkinModel::holiday()) {
		case Holiday::ALL_SAINTS_DAY: return "pumpkin";
		case Holiday::CHRISTMAS: return "snow-bell";
		default: return "icon-pearl";
	}
}

Text SeasonItemLook::Name(SeasonItem type) { return Config::Str("string_prop_name" + KeySuffix(type)); }

Text SeasonItemLook::WhereToFind(const Text &items)
{
	return Texts::Format(Config::Str(Competitiondata::CanCollectAtTables() ? "string_season_where" : "string_season_spins"), {items});
}

Text SeasonItemLook::KeySuffix(SeasonItem type)
{
	// TOMATO gives "2", a pearl "4" followed by the competition type.
	return to_string(int(type)) + (type == SeasonItem::PEARL ? HolidaySkinModel::CompetitionType() : "");
}
}
