/*
 * Decides by level whether a player still gets hints at the table, and puts their texts into the
 * notice queue with a time limit and a check whether they are needed.
 */
#include "TableHints.h"

#include "client/View.h"
#include "client/player/Me.h"
#include "client/player/TableSeat.h"
#include "engine/system/Settings.h"

using namespace std;

namespace Rivu {
bool TableHints::AreForPlayer()
{
	constexpr int LEVEL_WITHOUT_HINTS = 7;
	return Me::level() < LEVEL_WITHOUT_HINTS;
}

bool TableHints::IsNewcomer()
{
	constexpr int LEVEL_OF_TRAINED = 3;
	return TableSeat::IsForNewcomers() && Me::level() < LEVEL_OF_TRAINED;
}

void TableHints::Show(const char *textKey, function<bool()> isNeeded, function<void(Ref<Node>)> onShown)
{
	constexpr float WITHIN_SECONDS = 10;
	NoticeQueue::AddText(NoticeQueue::HINT, WITHIN_SECONDS, Config::Str(textKey), std::move(isNeeded), std::move(onShown));
}

void TableHints::ShowOnce(const char *textKey, function<bool()> isNeeded, NoticeQueue::Rank rank)
{
	// The boss's banner comes first.
	constexpr float WITHIN_SECONDS = 30;
	if(!AreForPlayer() || Settings::GetInt(textKey))
		return;
	// The key is captured as a pointer, so it must outlive the notice, as a string literal does.
	auto isStillNeeded = [=] {
		if(isNeeded && !isNeeded())
			return false;
		// Written only when the check passes, not when the hint is queued, so a hint that was
		// never needed can come again.
		Settings::SetInt(textKey, 1);
		return true;
	};
	NoticeQueue::AddText(rank, WITHIN_SECONDS, Config::Str(textKey), isStillNeeded);
}
}
