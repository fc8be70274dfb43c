/*
 * Switches a boss's music by events, ending the current piece before the next begins.
 */
#include "BossMusic.h"

#include "client/View.h"

using namespace std;

namespace Rivu {
void BossMusic::EndAnnouncement() const
{
	if(!bgMusic.empty())
		EventCenter::Trigger("special_game_music_end", {bgMusic});
}

void BossMusic::End()
{
	// The exchange clears the current piece, so a second call sends nothing.
	if(!current.empty())
		EventCenter::Trigger("special_game_music_end", {exchange(current, "")});
}

void BossMusic::SwitchTo(const Text &next)
{
	// Tells the table's music not to start between the two pieces.
	constexpr bool IS_FOLLOWED = true;
	if(!current.empty())
		EventCenter::Trigger("special_game_music_end", {current, IS_FOLLOWED});
	// Stored before the event, so End later names the right piece.
	current = next;
	EventCenter::Trigger("special_game_music_begin", {current});
}
}
