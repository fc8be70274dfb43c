#include "Wings.h"

#include "engine/core/DateTime.h"
#include "sandbox/Answer.h"
#include "sandbox/Placeholders.h"

using namespace std;

namespace Rivu {
namespace {
	// The name under which the account counts the hours of a pair.
	Text HoursOf(int serverId) { return "item:" + to_string(serverId); }

	// When each pair of wings ends. Hours that are still in the bag count, too.
	map<int, int64_t> EndTimes(const Account &account, double now)
	{
		map<int, int64_t> endTimes = account.Read(Wings::ENDS).endTimes;
		for(int serverId = ItemId::ToServer(ItemId::WING_TIME); serverId <= ItemId::ToServer(ItemId::LAST_WING); ++serverId) {
			if(int64_t hours = account.Count(HoursOf(serverId)))
				endTimes[serverId] = max(endTimes[serverId], int64_t(now)) + hours * DateTime::HOUR_SECONDS;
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

	const int wornServerId = server.account.Read(Notes::WORN_WINGS);
	if(!wornServerId || HasWings(server.account, now, ItemId::FromServer(wornServerId)))
		return;
	server.account.Write(Notes::WORN_WINGS, 0);
	server.Send("game",
		{
			{"action", "dressWing"},
			{"code", 0},
			{"userId", Account::USER_ID},
			{"wingID", 0},
		});
}

bool Wings::HasWings(const Account &account, double now, int itemId)
{
	const map<int, int64_t> endTimes = EndTimes(account, now);
	auto end = endTimes.find(ItemId::ToServer(itemId));
	return end != endTimes.end() && double(end->second) > now;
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

bool Wings::ArePermanent(const Account &account, int itemId)
{
	// A moment in about a hundred years, in seconds since 1970.
	constexpr int64_t FOR_EVER = 4'000'000'000;

	const bool hasAllHours = account.Count(Account::Item(itemId)) >= PERMANENT_HOURS;
	return hasAllHours || account.Read(Wings::ENDS).endTimes[ItemId::ToServer(itemId)] > FOR_EVER;
}

bool Wings::OwnsForever(const Account &account, int wingsOrBoxId)
{
	return account.Count(Account::Item(wingsOrBoxId)) || ArePermanent(account, WingsInBox(wingsOrBoxId).value_or(wingsOrBoxId));
}

Json Wings::SecondsLeft(const Account &account, double now)
{
	Json left = Json::Object();
	for(auto [serverId, end] : EndTimes(account, now)) {
		if(double(end) > now)
			left.Set(to_string(serverId), end - int64_t(now));
	}
	return left;
}

void Wings::ConvertHours()
{
	Account &account = server.account;
	const map<int, int64_t> endTimes = EndTimes(account, server.Now());
	if(endTimes == account.Read(Wings::ENDS).endTimes)
		return;

	account.Write(Wings::ENDS, {endTimes});
	for(const auto &[serverId, end] : endTimes) {
		if(account.Count(HoursOf(serverId)))
			account.Set(HoursOf(serverId), 0);
	}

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
PLACEHOLDER("wingsLeft", const Account &account, double now) { return Wings::SecondsLeft(account, now); }
}
