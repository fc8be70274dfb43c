#include "Relics.h"

#include "ReadNote.h"
#include "ServerDay.h"

namespace Rivu {
namespace {
	Text Note(int id) { return "artifact" + std::to_string(id); }
}

int Relics::Level(const Books &books, int id) { return ReadNote<int>(books, Note(id)); }

int Relics::Missing(const Books &books, int id)
{
	int missing = 0;
	for(int level = Level(books, id); level < HIGHEST; ++level)
		missing += NeededAt(level);
	return missing;
}

bool Relics::Raise(Books &books, int id)
{
	if(!ItemId::IsRelic(id) || Level(books, id) == HIGHEST || !books.Pay(Books::Item(id), Needed(books, id)))
		return false;
	books.notes.Set(Note(id), Level(books, id) + 1);
	return true;
}

void Relics::Earn(Books &books, Json &answer, const Text &rewards)
{
	Json all = Json::Array();
	bool hasMore = false;
	for(const Json &reward : answer.At(rewards).Items()) {
		Json raised = reward.Clone();
		const Text name = (reward.Has("name") ? reward.At("name") : reward.At("itemId")).ToText();
		int64_t count = reward.At("count").As<int64_t>(), more = name == Books::COINS ? Reward(books, count) - count : 0;
		hasMore |= more > 0;
		raised.Set("count", count + more);
		books.Add(name, count + more);
		all.Append(raised);
	}
	answer.Set(rewards, all);
	if(hasMore)
		Tell(books, answer);
}

void Relics::Tell(const Books &books, Json &answer)
{
	if(int share = Share(books, ItemId::RELIC_BASIN))
		answer.Set("artifact_addition", {{"itemId", Books::RELIC_BASIN}, {"ratio", share}});
}

int64_t Relics::Greet(Books &books, double now, int64_t shot)
{
	// For each level of the bell. The texts string_artifact_3554_1 and _2 say it, too.
	constexpr int64_t SHOTS_PER_LEVEL = 50;
	int64_t least = SHOTS_PER_LEVEL * Level(books, ItemId::RELIC_BELL) * shot;
	if(ServerDay::Has(books, now, "greeted"))
		return 0;
	books.notes.Set("greeted", ServerDay::Number(now));
	if(books.Coins() >= least)
		return 0;
	books.Set(Books::COINS, least);
	return least;
}
}
