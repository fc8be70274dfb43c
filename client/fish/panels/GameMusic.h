#pragma once

#include "Component.h"

namespace Rivu {
// The room's music, and above it that of what happens there, for as long as it does.
class GameMusic : public Component {
public:
	void OnEnable() override;
	void OnTableInfo(Args);
	void OnTrackComing(Args args);
	void OnFishNew(Args args);
	void OnFishDie(Args args);
	void OnSpecialBegin(Args args);
	void OnSpecialEnd(Args args);

private:
	void Play();
	void Calm();

	// The first one is heard.
	std::deque<Text> musics;
	Text currMusic;
	// Those on the table.
	std::set<int> bosses;
};
}
