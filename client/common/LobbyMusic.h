#pragma once

#include "Component.h"

namespace Rivu {
// The music of a place, and above it that of what happens there, for as long as it does.
class LobbyMusic : public Component {
public:
	void OnEnable() override;
	void OnSpecialBegin(Args args);
	void OnSpecialEnd(Args args);

protected:
	virtual Text Own() const { return "bg_lobby"; }
	void Play();

	// The first one is heard.
	std::deque<Text> musics;

private:
	Text currMusic;
};
}
