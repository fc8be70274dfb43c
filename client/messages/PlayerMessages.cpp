#include "PlayerMessages.h"

#include "client/tables/Items.h"
#include "engine/core/Clock.h"

using namespace std;

namespace Rivu {
namespace {
	// Reads counts by item id, only of items whose names begin with that prefix.
	map<int, int64_t> ReadCounts(const Json &in, string_view prefix = "")
	{
		map<int, int64_t> counts;
		if(!in.IsObject())
			return counts;
		for(const auto &[name, count] : in.Members()) {
			const int id = name.starts_with(prefix) ? Config::GetItemId(name) : 0;
			if(id)
				ReadValue(count, counts[id]);
		}
		return counts;
	}
}

map<int, int64_t> WingExpiries(const Json &secondsLeft)
{
	map<int, int64_t> times;
	const int64_t now = Clock::UnixSeconds();
	for(const auto &[wing, left] : secondsLeft.Members()) {
		int64_t seconds = 0;
		if(left)
			ReadValue(left, seconds);
		times[ItemId::FromServer(Json(wing).As<ServerItemId>())] = now + seconds;
	}
	return times;
}

void UserRecord::UData::Read(const Json &in)
{
	READ(in, name, purl, email, phonenumber, signature, lang, country, chip, diamond, coin, coupon, conch, sex, charm, super_vip, payCount,
		set_name_sum, isbind);
	READ_REQUIRED(in, vipInfo, memberInfo, weekMemberInfo);
	wingsInfo = WingExpiries(in.At("wingsInfo"));
}

void UserRecord::Read(const Json &in)
{
	READ(in, gameId, loc);
	READ_REQUIRED(in, userId, udata);
	totalGains = ReadCounts(in.At("won"));
	// An invalid id would count as a change of the player, and clear all data of this one.
	if(userId < 1)
		throw CastError("nobody has the userId " + in.At("userId").ToText());
}

void PlayerChange::Read(const Json &in)
{
	READ(in, gameId, fish_catch, userId, ud, gd);
	itm = ReadCounts(in.At("itm"), "item:");
	totalGains = ReadCounts(in.At("won"));
}
}
