/*
 * Maps a season's item type to a sprite name and a display name, and words the hint on where to
 * find such items. Both texts come from the configured strings, and TypeKey forms the end of the
 * key that Name looks up.
 */
#include "SeasonItems.h"

#include "Competitiondata.h"
#include "client/models/HolidaySkinModel.h"
#include "client/tables/Config.h"
#include "engine/core/Format.h"

using namespace std;

namespace Rivu {
Text SeasonItems::Icon(SeasonItem type)
{
	switch(type) {
		case SeasonItem::TOMATO: return "season-tomato";
		case SeasonItem::CARAMBOLA: return "season-carambola";
		case SeasonItem::PEARL: break;
		default: return "season-bag";
	}

	switch(HolidaySkinModel::holiday) {
		case Holiday::ALL_SAINTS_DAY: return "pumpkin";
		case Holiday::CHRISTMAS: return "snow-bell";
		default: return "icon-pearl";
	}
}

Text SeasonItems::Name(SeasonItem type) { return Config::Str("string_prop_name" + TypeKey(type)); }

Text SeasonItems::WhereToFind(const Text &items)
{
	return Texts::Format(Config::Str(Competitiondata::CanCollectAtTables() ? "string_season_where" : "string_season_spins"), {items});
}

Text SeasonItems::TypeKey(SeasonItem type)
{
	// CARAMBOLA gives "3", so Name reads "string_prop_name3". The numbers of the enum are thus
	// part of the text keys and cannot be reordered alone.
	return to_string(int32_t(type)) + (type == SeasonItem::PEARL ? HolidaySkinModel::CompetitionType() : "");
}
}
