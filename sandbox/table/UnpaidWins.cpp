#include "UnpaidWins.h"

#include "Mailbox.h"
#include "ReadNote.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr const char *OWED = "owed";
	// The text of the letter. A prize that was shown at the table is called so, and a card that was not fired comes back.
	Text Cause(const Text &feature, const Text &thing)
	{
		return feature == "hunt" ? "string_beast_prize" : thing.starts_with("item:") ? "string_not_fired" : "string_left_at_table";
	}
	using All = map<Text, UnpaidWins::Things>;

	All Read(const Books &books)
	{
		All all;
		if(Json noted = books.notes.At(OWED))
			for(const auto &[feature, things] : noted.Members())
				for(const auto &[name, count] : things.Members())
					all[feature][name] = count.As<int64_t>();
		return all;
	}
	void Keep(Books &books, const All &all)
	{
		Json noted = Json::Object();
		for(const auto &[feature, things] : all) {
			Json list = Json::Object();
			for(const auto &[name, count] : things)
				list.Set(name, count);
			noted.Set(feature, list);
		}
		books.notes.Set(OWED, noted);
	}
}

UnpaidWins::Things UnpaidWins::Of(const Books &books, const Text &feature) { return Read(books)[feature]; }

void UnpaidWins::Set(Books &books, const Text &feature, const Things &things)
{
	All all = Read(books);
	if(all.contains(feature) || !things.empty()) {
		all[feature] = things;
		erase_if(all, [](const auto &one) { return one.second.empty(); });
		Keep(books, all);
	}
}

void UnpaidWins::Pay(Sandbox &server, const Text &feature)
{
	map<Text, Things> due;
	All all = Read(server.books);
	for(const auto &[name, things] : all)
		if(feature.empty() || name == feature)
			for(const auto &[thing, count] : things)
				due[Cause(name, thing)][thing] += count;
	if(due.empty())
		return;
	erase_if(all, [&](const auto &one) { return feature.empty() || one.first == feature; });
	Keep(server.books, all);
	for(const auto &[cause, things] : due)
		Mailbox::HandOver(server, "string_slots_fish_table", cause, Books::Rewards(things));
}
}
