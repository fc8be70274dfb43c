#include "Wings.h"

#include "Answer.h"
#include "ReadNote.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr int HOUR = 3600;
	constexpr double EVERY = 1;

	map<int, int64_t> Ends(const Books &books)
	{
		map<int, int64_t> ends;
		for(const auto &[wing, when] : books.notes.At("wings").Members())
			ends[stoi(wing)] = when.As<int64_t>();
		return ends;
	}
}

int Wings::In(int box)
{
	static const map<int, int> boxes{{ItemId::WINGBOX_ICE, ItemId::WING_ICE}, {ItemId::WINGBOX_BUTTERFLY, ItemId::WING_BUTTERFLY},
		{ItemId::WINGBOX_DRAGON, ItemId::WING_DRAGON}, {ItemId::WINGBOX_ANGEL, ItemId::WING_ANGEL},
		{ItemId::WINGBOX_PHOENIX, ItemId::WING_PHOENIX}, {ItemId::WINGBOX_LIGHT, ItemId::WING_LIGHT}};
	auto wings = boxes.find(box);
	return wings == boxes.end() ? 0 : wings->second;
}

bool Wings::AreForGood(const Books &books, int wings)
{
	constexpr int64_t A_LIFE = 4'000'000'000;
	return books.Count(Books::Item(wings)) >= FOR_EVER || Ends(books)[wings + ItemId::SERVER] > A_LIFE;
}

bool Wings::IsHis(const Books &books, int wingsOrBox)
{
	return books.Count(Books::Item(wingsOrBox)) || AreForGood(books, In(wingsOrBox) ? In(wingsOrBox) : wingsOrBox);
}

bool Wings::Has(Sandbox &server, int wing)
{
	server.At<Wings>().Take();
	map<int, int64_t> ends = Ends(server.books);
	return ends.contains(wing) && double(ends[wing]) > server.Now();
}

Json Wings::Left(Sandbox &server)
{
	server.At<Wings>().Take();
	Json left = Json::Object();
	for(auto [wing, end] : Ends(server.books))
		if(double(end) > server.Now())
			left.Set(to_string(wing), end - int64_t(server.Now()));
	return left;
}

void Wings::Take()
{
	map<int, int64_t> ends = Ends(server.books);
	bool isNew = false;
	for(int wing = ItemId::SERVER + ItemId::WING_TIME; wing <= ItemId::SERVER + ItemId::LAST_WING; ++wing)
		if(int64_t hours = server.books.Count("item:" + to_string(wing))) {
			ends[wing] = max(ends[wing], int64_t(server.Now())) + hours * HOUR;
			server.books.Set("item:" + to_string(wing), 0);
			isNew = true;
		}
	if(!isNew)
		return;
	Json noted = Json::Object();
	for(auto [wing, end] : ends)
		noted.Set(to_string(wing), end);
	server.books.notes.Set("wings", noted);
	server.Say("game", {{"action", "update_wing_info"}, {"userId", Books::USER}, {"code", 0}, {"udata", {{"wingsInfo", Left(server)}}}});
}

void Wings::Update()
{
	double now = server.Now();
	if(now < next)
		return;
	next = now + EVERY;
	Take();
	if(int worn = ReadNote<int>(server.books, "dressWing"); worn && !Has(server, worn)) {
		server.books.notes.Set("dressWing", 0);
		server.Say("game", {{"action", "dressWing"}, {"code", 0}, {"userId", Books::USER}, {"wingID", 0}});
	}
}

PREPARE("user_info") { server.books.notes.Set("wingsLeft", Wings::Left(server)); }
}
