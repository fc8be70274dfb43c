#pragma once

#include "Component.h"

namespace Rivu {
// The music of a scene. Events in the scene can play their own music above it until they end.
class LobbyMusic : public Component {
public:
	void OnEnable() override;
	void OnSpecialBegin(Args args);
	void OnSpecialEnd(Args args);

protected:
	virtual Text Own() const { return "bg_lobby"; }
	void Play();

	// The first one plays.
	std::deque<Text> musics;

private:
	Text currMusic;
};
}
