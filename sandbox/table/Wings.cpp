/*
 * Turns hours of wings in the bag into moments when each pair ends, and takes worn wings off when
 * their time is over. EndTimes works out the moments without changing the account; ConvertHours
 * saves them, empties the bag and tells the client. Update does this about once a second and then
 * checks the worn pair. The saved moments go by the wings' numbers in messages, not by item
 * numbers.
 */
#include "Wings.h"

#include "Answer.h"
#include "DateTime.h"

using namespace std;

namespace Rivu {
namespace {
	// When each pair of wings ends, by its number in messages.
	struct WingEnds {
		map<int, int64_t> endTimes;

		void Read(const Json &in)
		{
			for(const auto &[wings, end] : in.Members())
				endTimes[stoi(wings)] = end.As<int64_t>();
		}

		Json Write() const
		{
			Json out = Json::Object();
			for(auto [wings, end] : endTimes)
				out.Set(to_string(wings), end);
			return out;
		}
	};
	const Note<WingEnds> WING_ENDS{"wings"};
	// What is left of them, for clients.
	const Note<Json> WING_SECONDS_LEFT{"wingsLeft", Json::Object()};

	Text HoursOf(int wings) { return "item:" + to_string(wings); }

	// When each pair ends, with the hours that still lie in the bag.
	map<int, int64_t> EndTimes(const Account &account, double now)
	{
		map<int, int64_t> endTimes = account.Read(WING_ENDS).endTimes;
		for(int wings = ItemId::ToServer(ItemId::WING_TIME); wings <= ItemId::ToServer(ItemId::LAST_WING); ++wings) {
			// Hours are added to time that is still running, or start now if it is over. A pair
			// with 2 hours left and 24 in the bag ends in 26 hours; one that ended yesterday, or
			// was never there, in 24.
			if(int64_t hours = account.Count(HoursOf(wings)))
				endTimes[wings] = max(endTimes[wings], int64_t(now)) + hours * DateTime::HOUR_SECONDS;
		}
		return endTimes;
	}
}

optional<int> Wings::WingsInBox(int box)
{
	static const map<int, int> boxes{
		{ItemId::WINGBOX_ICE, ItemId::WING_ICE},
		{ItemId::WINGBOX_BUTTERFLY, ItemId::WING_BUTTERFLY},
		{ItemId::WINGBOX_DRAGON, ItemId::WING_DRAGON},
		{ItemId::WINGBOX_ANGEL, ItemId::WING_ANGEL},
		{ItemId::WINGBOX_PHOENIX, ItemId::WING_PHOENIX},
		{ItemId::WINGBOX_LIGHT, ItemId::WING_LIGHT},
	};
	auto wings = boxes.find(box);
	return wings == boxes.end() ? nullopt : optional(wings->second);
}

// Takes an item number. The hours may still lie in the bag or may already be part of an end time,
// so both places are checked.
bool Wings::ArePermanent(const Account &account, int wings)
{
	// A moment in about a hundred years, in seconds since 1970.
	constexpr int64_t FOR_EVER = 4'000'000'000;
	return account.Count(Account::Item(wings)) >= PERMANENT_HOURS || account.Read(WING_ENDS).endTimes[ItemId::ToServer(wings)] > FOR_EVER;
}

bool Wings::OwnsForever(const Account &account, int wingsOrBox)
{
	// A box is looked up as the wings in it; any other number is taken as the wings themselves.
	return account.Count(Account::Item(wingsOrBox)) || ArePermanent(account, WingsInBox(wingsOrBox).value_or(wingsOrBox));
}

// Unlike ArePermanent, this takes the number used in messages. Hours that are still in the bag
// count, too.
bool Wings::HasWings(const Account &account, double now, int wings)
{
	const map<int, int64_t> endTimes = EndTimes(account, now);
	return endTimes.contains(wings) && double(endTimes.at(wings)) > now;
}

Json Wings::SecondsLeft(const Account &account, double now)
{
	Json left = Json::Object();
	for(auto [wings, end] : EndTimes(account, now)) {
		// Pairs whose time is over stay in the saved map, so they are left out here.
		if(double(end) > now)
			left.Set(to_string(wings), end - int64_t(now));
	}
	return left;
}

void Wings::ConvertHours()
{
	Account &account = server.account;
	const map<int, int64_t> endTimes = EndTimes(account, server.Now());
	// Without hours in the bag EndTimes returns the saved map unchanged, so nothing is written or
	// sent.
	if(endTimes == account.Read(WING_ENDS).endTimes)
		return;

	account.Write(WING_ENDS, {endTimes});
	// The bag has to be empty before SecondsLeft runs, as that adds hours in the bag to the saved
	// end: 24 hours would show as 48.
	for(const auto &[wings, end] : endTimes) {
		if(account.Count(HoursOf(wings)))
			account.Set(HoursOf(wings), 0);
	}

	const Json left = SecondsLeft(account, server.Now());
	server.Send("game",
		{
			{"action", "update_wing_info"},
			{"userId", Account::USER},
			{"code", 0},
			{"udata", {{"wingsInfo", left}}},
		});
}

void Wings::Update()
{
	constexpr double CHECK_SECONDS = 1;
	const double now = server.Now();
	if(now < nextCheckTime)
		return;
	nextCheckTime = now + CHECK_SECONDS;
	ConvertHours();

	const int worn = server.account.Read(Notes::WORN_WINGS);
	// 0 means that no wings are worn.
	if(!worn || HasWings(server.account, now, worn))
		return;
	server.account.Write(Notes::WORN_WINGS, 0);
	server.Send("game",
		{
			{"action", "dressWing"},
			{"code", 0},
			{"userId", Account::USER},
			{"wingID", 0},
		});
}

PREPARE("user_info")
{
	server.Feature<Wings>().ConvertHours();
	// These seconds are a snapshot of this moment; the end times in the other note remain what
	// counts.
	server.account.Write(WING_SECONDS_LEFT, Wings::SecondsLeft(server.account, server.Now()));
}
}
