#include "SeatInfo.h"

#include "client/core/SkinId.h"

using namespace std;

namespace Rivu {
namespace {
	// Skins and wings of robots, a row for each seat, a column for each VIP level from 0 on. No two at a table look alike. At the upper
	// seats, two barrels or wings would look like somebody who hangs from the edge.
	constexpr int VIP_LEVELS = 5;
	constexpr int SKINS[GameRules::SEATS][VIP_LEVELS] = {
		{SkinId::FIRST, SkinId::OfVip(1), SkinId::OfVip(1), SkinId::HORNET, SkinId::HORNET},
		{SkinId::VIOLET_WAVE, SkinId::VIOLET_WAVE, SkinId::OfVip(2), SkinId::OfVip(2), SkinId::GOD_OF_WEALTH},
		{SkinId::BLUE_TIDE, SkinId::BLUE_TIDE, SkinId::BLUE_TIDE, SkinId::OfVip(3), SkinId::OfVip(3)},
		{SkinId::FIRST, SkinId::SECOND, SkinId::SECOND, SkinId::SECOND, SkinId::OfVip(4)},
	};
	constexpr int WINGS[GameRules::SEATS][VIP_LEVELS] = {
		{0, ItemId::WING_LIGHT, ItemId::WING_LIGHT, ItemId::WING_DRAGON, ItemId::WING_DRAGON},
		{0, ItemId::WING_WIND, ItemId::WING_WIND, ItemId::WING_ANGEL, ItemId::WING_ANGEL},
		{},
		{},
	};

	struct Equipment {
		int skin;
		ServerItemId wings;
	};

	// A robot has the same sum at every meeting.
	int64_t DiamondsOfRobot(int64_t userId)
	{
		constexpr int64_t PRIME = 7919, MAX_DIAMONDS = 3000;
		return userId * PRIME % MAX_DIAMONDS;
	}

	Equipment EquipmentOfRobot(int seatId, int vip)
	{
		const size_t row = size_t(seatId - 1);
		const size_t level = size_t(min(vip, VIP_LEVELS - 1));
		return {SKINS[row][level], ItemId::ToServer(WINGS[row][level])};
	}
}

Json SeatInfo::ToJson(const Account &account, const TableSeats &seats, int seatId)
{
	const bool isOwn = seats.IsOwn(seatId);
	const int64_t userId = seats.UserIdOf(seatId);
	const TableSeats::Profile profile = seats.ProfileAt(seatId);
	const Equipment equipment = isOwn
		? Equipment{account.Read(Saved::SKIN), account.Read(Saved::WORN_WINGS)}
		: EquipmentOfRobot(seatId, profile.vip);

	return {
		{"uid", userId},
		{"sid", seatId},
		{"nm", profile.name},
		{"uLv", profile.level},
		{"gLv", seats.BestCannonOf(seatId)},
		{"gLvNow", seats.At(seatId).weaponId},
		{"chip", profile.coins},
		{"dmd", isOwn ? account.Count(CurrencyId::DIAMONDS) : DiamondsOfRobot(userId)},
		{"crgId", equipment.skin},
		{"vipLv", profile.vip},
		{"rareGunLevelInfo", isOwn ? account.Read(Saved::GROWN_CANNONS) : Json::Object()},
		{"wingInfo", {{"remain_seconds", Json::Object()}, {"dress", 0}}},
		{"dressWing", equipment.wings},
	};
}
}
