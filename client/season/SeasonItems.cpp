#include "SeasonItems.h"

#include "client/models/HolidaySkinModel.h"
#include "client/tables/Config.h"
#include "engine/core/Format.h"

using namespace std;

namespace Rivu {
Text SeasonItems::Icon(Competitiondata::PropType type)
{
	switch(type) {
		case Competitiondata::TOMATO: return "season-tomato";
		case Competitiondata::CARAMBOLA: return "season-carambola";
		case Competitiondata::PEARL: break;
		default: return "season-bag";
	}

	switch(HolidaySkinModel::holiday) {
		case HolidaySkinModel::ALL_SAINTS_DAY: return "pumpkin";
		case HolidaySkinModel::CHRISTMAS: return "snow-bell";
		default: return "icon-pearl";
	}
}

Text SeasonItems::Name(Competitiondata::PropType type) { return Config::Str("string_prop_name" + TypeKey(type)); }

Text SeasonItems::WhereToFind(const Text &items)
{
	return Texts::Format(Config::Str(Competitiondata::CanCollectAtTables() ? "string_season_where" : "string_season_spins"), {items});
}

Text SeasonItems::TypeKey(Competitiondata::PropType type)
{
	return to_string(type) + (type == Competitiondata::PEARL ? HolidaySkinModel::CompetitionType() : "");
}
}
