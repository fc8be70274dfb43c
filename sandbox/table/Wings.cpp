#include "Wings.h"

#include "Answer.h"
#include "ReadNote.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr int HOUR = 3600;
	constexpr double EVERY = 1;

	map<int, int64_t> Ends(const Account &account)
	{
		map<int, int64_t> ends;
		for(const auto &[wing, when] : account.notes.At("wings").Members())
			ends[stoi(wing)] = when.As<int64_t>();
		return ends;
	}
}

int Wings::WingsInBox(int box)
{
	static const map<int, int> boxes{{ItemId::WINGBOX_ICE, ItemId::WING_ICE}, {ItemId::WINGBOX_BUTTERFLY, ItemId::WING_BUTTERFLY},
		{ItemId::WINGBOX_DRAGON, ItemId::WING_DRAGON}, {ItemId::WINGBOX_ANGEL, ItemId::WING_ANGEL},
		{ItemId::WINGBOX_PHOENIX, ItemId::WING_PHOENIX}, {ItemId::WINGBOX_LIGHT, ItemId::WING_LIGHT}};
	auto wings = boxes.find(box);
	return wings == boxes.end() ? 0 : wings->second;
}

bool Wings::ArePermanent(const Account &account, int wings)
{
	constexpr int64_t A_LIFE = 4'000'000'000;
	return account.Count(Account::Item(wings)) >= PERMANENT_HOURS || Ends(account)[wings + ItemId::SERVER] > A_LIFE;
}

bool Wings::OwnsForever(const Account &account, int wingsOrBox)
{
	return account.Count(Account::Item(wingsOrBox)) || ArePermanent(account, WingsInBox(wingsOrBox) ? WingsInBox(wingsOrBox) : wingsOrBox);
}

bool Wings::HasWings(Sandbox &server, int wing)
{
	server.Feature<Wings>().ConvertHours();
	map<int, int64_t> ends = Ends(server.account);
	return ends.contains(wing) && double(ends[wing]) > server.Now();
}

Json Wings::SecondsLeft(Sandbox &server)
{
	server.Feature<Wings>().ConvertHours();
	Json left = Json::Object();
	for(auto [wing, end] : Ends(server.account))
		if(double(end) > server.Now())
			left.Set(to_string(wing), end - int64_t(server.Now()));
	return left;
}

void Wings::ConvertHours()
{
	map<int, int64_t> ends = Ends(server.account);
	bool isNew = false;
	for(int wing = ItemId::SERVER + ItemId::WING_TIME; wing <= ItemId::SERVER + ItemId::LAST_WING; ++wing)
		if(int64_t hours = server.account.Count("item:" + to_string(wing))) {
			ends[wing] = max(ends[wing], int64_t(server.Now())) + hours * HOUR;
			server.account.Set("item:" + to_string(wing), 0);
			isNew = true;
		}
	if(!isNew)
		return;
	Json noted = Json::Object();
	for(auto [wing, end] : ends)
		noted.Set(to_string(wing), end);
	server.account.notes.Set("wings", noted);
	server.Send("game",
		{{"action", "update_wing_info"}, {"userId", Account::USER}, {"code", 0}, {"udata", {{"wingsInfo", SecondsLeft(server)}}}});
}

void Wings::Update()
{
	double now = server.Now();
	if(now < next)
		return;
	next = now + EVERY;
	ConvertHours();
	if(int worn = ReadNote<int>(server.account, "dressWing"); worn && !HasWings(server, worn)) {
		server.account.notes.Set("dressWing", 0);
		server.Send("game", {{"action", "dressWing"}, {"code", 0}, {"userId", Account::USER}, {"wingID", 0}});
	}
}

PREPARE("user_info") { server.account.notes.Set("wingsLeft", Wings::SecondsLeft(server)); }
}
