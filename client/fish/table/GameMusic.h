#pragma once

#include "TableEvents.h"
#include "client/sound/LobbyMusic.h"

namespace Rivu {
// The music of a fish table, where bosses bring their own.
class GameMusic : public LobbyMusic {
public:
	void OnTableInfo();
	void OnTrackComing(const Text &track);
	void OnFishNew(const FishBorn &fish);
	void OnFishGone(const FishGone &fish);

private:
	Text MusicName() const override;
	void EndBossMusic();

	// The fish ids of bosses with music, and the pieces that have announced them.
	std::set<int> bosses;
	std::set<Text> announcements;
};
}
