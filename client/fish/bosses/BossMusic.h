#pragma once

#include "engine/core/Texts.h"

namespace Rivu {
// The music of one boss. The table plays the piece that announces it; from the catch on, its show plays one piece after the other.
class BossMusic {
public:
	// Some bosses have pieces of their own for the fight, whose names begin with `prefix`.
	explicit BossMusic(Text prefix = "") : prefix(std::move(prefix)) {}

	void SetAnnouncement(Text piece) { bgMusic = std::move(piece); }
	// Ends the announcement of a boss that gets no show.
	void EndAnnouncement() const;
	// The boss is caught: its announcement plays on until the fight begins.
	void TakeOver() { current = bgMusic; }
	bool IsAnnouncing() const { return current == bgMusic; }

	void BeginFight() { SwitchTo(fightMusic()); }
	void BeginFightAwake() { SwitchTo(fightMusicAwake()); }
	void EndFight(bool isAwake) { SwitchTo(isAwake ? fightEndMusicAwake() : fightEndMusic()); }
	void End();

private:
	Text fightMusic() const { return prefix + "boss_event_start"; }
	Text fightEndMusic() const { return prefix + "boss_event_end"; }
	Text fightMusicAwake() const { return fightMusic() + "_awake"; }
	Text fightEndMusicAwake() const { return fightEndMusic() + "_awake"; }
	void SwitchTo(const Text &next);

	Text prefix;
	// The piece that announces the boss. Some have none.
	Text bgMusic;
	// What the show plays now.
	Text current;
};
}
