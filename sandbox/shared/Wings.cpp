/*
 * Keeps the time that the player's wings have left and takes worn ones off when it is over. Time
 * lies in two places, as saved end times and as hours in the bag, and EndTimes joins both, so the
 * questions here get the same answer before and after a conversion. ConvertHours moves the bag's
 * hours into the saved times and tells the client. Update does this once a second and then looks
 * at the worn pair.
 */
#include "Wings.h"

#include "engine/core/DateTime.h"
#include "sandbox/Answer.h"
#include "sandbox/DataFiller.h"

using namespace std;

namespace Rivu {
namespace {
	// With the hours that are still in the bag.
	map<int, optional<int64_t>> EndTimes(const Account &account, double now)
	{
		// An end without a value stands for permanent wings, and wings without an entry were never
		// owned.
		map<int, optional<int64_t>> endTimes = account.Read(Saved::OWNED_WINGS).endTimes;
		for(int id = ItemId::WING_TIME; id <= ItemId::LAST_WING; ++id) {
			const int64_t hours = account.Count(id);
			if(!hours)
				continue;
			// A new entry begins at moment 0, so max() below lets its hours run from now. Wings
			// that still run get the hours on top: with an end one hour ahead, two more hours make
			// it three. Permanent wings have no end and stay as they are.
			optional<int64_t> &end = endTimes.try_emplace(id, 0).first->second;
			if(hours >= Wings::PERMANENT_HOURS)
				end.reset();
			else if(end)
				end = max(*end, int64_t(now)) + hours * DateTime::HOUR_SECONDS;
		}
		return endTimes;
	}
}

void Wings::Update()
{
	constexpr double CHECK_SECONDS = 1;
	const double now = server.Now();
	if(now < nextCheckTime)
		return;
	nextCheckTime = now + CHECK_SECONDS;
	ConvertHours();

	const int worn = ItemId::FromServer(server.account.Read(Saved::WORN_WINGS));
	// Nothing worn gives 0, which ends the check here.
	if(!worn || HasWings(server.account, now, worn))
		return;
	server.account.Write(Saved::WORN_WINGS, {});
	server.Send("game",
		{
			{"action", "dressWing"},
			{"code", 0},
			{"userId", Account::USER_ID},
			{"wingID", 0},
		});
}

bool Wings::HasWings(const Account &account, double now, int wingsId)
{
	// Hours in the bag count already, so wings just won pass before they are converted.
	const map<int, optional<int64_t>> endTimes = EndTimes(account, now);
	const auto wings = endTimes.find(wingsId);
	return wings != endTimes.end() && (!wings->second || double(*wings->second) > now);
}

optional<int> Wings::WingsInBox(int boxId)
{
	static const map<int, int> boxes{
		{ItemId::WINGBOX_ICE, ItemId::WING_ICE},
		{ItemId::WINGBOX_BUTTERFLY, ItemId::WING_BUTTERFLY},
		{ItemId::WINGBOX_DRAGON, ItemId::WING_DRAGON},
		{ItemId::WINGBOX_ANGEL, ItemId::WING_ANGEL},
		{ItemId::WINGBOX_PHOENIX, ItemId::WING_PHOENIX},
		{ItemId::WINGBOX_LIGHT, ItemId::WING_LIGHT},
	};
	auto wings = boxes.find(boxId);
	return wings == boxes.end() ? nullopt : optional(wings->second);
}

bool Wings::ArePermanent(const Account &account, int wingsId)
{
	// The moment plays no part here, as only the missing end is asked for.
	const map<int, optional<int64_t>> endTimes = EndTimes(account, 0);
	const auto wings = endTimes.find(wingsId);
	return wings != endTimes.end() && !wings->second;
}

bool Wings::OwnsPermanently(const Account &account, int wingsOrBoxId)
{
	// An id that is no box stands for the wings themselves.
	return account.Count(wingsOrBoxId) || ArePermanent(account, WingsInBox(wingsOrBoxId).value_or(wingsOrBoxId));
}

Json Wings::SecondsLeft(const Account &account, double now)
{
	Json left = Json::Object();
	for(auto [id, end] : EndTimes(account, now)) {
		// Pairs whose time is over come out at zero or below and are left out.
		const int64_t seconds = end ? *end - int64_t(now) : PERMANENT_HOURS * DateTime::HOUR_SECONDS;
		if(seconds > 0)
			left.Set(ItemId::ServerText(id), seconds);
	}
	return left;
}

void Wings::ConvertHours()
{
	Account &account = server.account;
	// Must be worked out before the counts are cleared below, or the hours would be lost.
	const map<int, optional<int64_t>> endTimes = EndTimes(account, server.Now());
	bool hasHours = false;
	for(const auto &[id, end] : endTimes) {
		if(account.Count(id)) {
			account.Set(id, 0);
			hasHours = true;
		}
	}
	if(!hasHours)
		return;

	// SecondsLeft reads the saved times again, so they are written first.
	account.Write(Saved::OWNED_WINGS, {endTimes});

	const Json left = SecondsLeft(account, server.Now());
	server.Send("game",
		{
			{"action", "update_wing_info"},
			{"userId", Account::USER_ID},
			{"code", 0},
			{"udata", {{"wingsInfo", left}}},
		});
}

PREPARE("user_info", Sandbox &server) { server.Feature<Wings>().ConvertHours(); }
DATA_VALUE("wingsLeft", const Account &account, double now) { return Wings::SecondsLeft(account, now); }
}
