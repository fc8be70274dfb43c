#include "Captain.h"

#include "ActivityList.h"
#include "FishKind.h"
#include "Random.h"
#include "RedDots.h"
#include "Relics.h"
#include "ServerDay.h"
#include "TableServer.h"
#include "Worth.h"

namespace Rivu {
namespace {
	int64_t Base(const Books &books) { return Relics::Reward(books, Worth::Gift(books, 5, 5000)); }
	constexpr int FACTORS[] = {1, 2, 2, 3, 3, 4, 5, 10};

	bool IsFree(const Books &books, double now, const Text &game) { return !ServerDay::Has(books, now, "captain_" + game); }

	// A remnant of these bosses buys another turn.
	struct Fragment {
		int boss, item;
	};
	constexpr Fragment FRAGMENTS[] = {{FishKind::NINE_TAILED_FOX, ItemId::FRAGMENT_ALI}, {FishKind::LOTUS_PRINCE, ItemId::FRAGMENT_NEZHA},
		{FishKind::PIG_MARSHAL, ItemId::FRAGMENT_ZHUBAJIE}, {FishKind::MONKEY_KING, ItemId::FRAGMENT_SUNWUKONG}};
	bool HasOne(const Books &books)
	{
		return std::ranges::any_of(FRAGMENTS, [&](const Fragment &one) { return books.Count(Books::Item(one.item)) > 0; });
	}
	bool PayOne(Books &books)
	{
		return std::ranges::any_of(FRAGMENTS, [&](const Fragment &one) { return books.Pay(Books::Item(one.item), 1); });
	}

	[[maybe_unused]] const bool isWitness = TableServer::Tells([](Sandbox &server, TableServer::Caught &caught) {
		auto left = std::ranges::find(FRAGMENTS, caught.kind, &Fragment::boss);
		if(left == std::end(FRAGMENTS) || !caught.isOwn ||
			!server.At<TableServer>().dice.IsOneIn(1 / Worth::Part(server.books, caught.shot.Cost())))
			return;
		server.books.Add(Books::Item(left->item), 1);
		caught.items.Append({{"itemId", left->item}, {"count", 1}});
	});
}

Json Captain::Page(const Books &books, double now, int64_t end)
{
	return {{"endTime", end}, {"name", "string_captain"}, {"bundle", "ui_warcraft"}, {"prefab", "captain"}, {"base", Base(books)},
		{"die", HasOne(books) || IsFree(books, now, "die")}, {"wheel", HasOne(books) || IsFree(books, now, "wheel")}};
}

RED_DOT("captain") { return IsFree(books, now, "die") + IsFree(books, now, "wheel"); }

ANSWER("activity_fish_captain")
{
	Text game = params.At("game").ToText();
	if((game != "die" && game != "wheel") || (!IsFree(books, Now(), game) && !PayOne(books)))
		return Reply({{"code", 1}});
	int factor = game == "die" ? Random::Range(1, 7) : FACTORS[Random::Range(0, int(std::size(FACTORS)))];
	books.notes.Set("captain_" + game, ServerDay::Number(Now()));
	int64_t base = Base(books);
	books.Add(Books::COINS, base * factor);
	Json answer{{"game", game}, {"base", base}, {"factor", factor}, {"reward", {{Books::COINS, base * factor}}}};
	Relics::Tell(books, answer);
	Reply(answer);
	ActivityList::TellAnew(server);
}
}
