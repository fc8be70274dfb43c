#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
class LobbyFilm;

// Greets a player who comes to the lobby: with the film of a festival, then with the windows that LobbyPopNotice has in their order. After
// midnight daily rewards are due again, so a player who is still there is greeted like a new arrival.
class LobbyGreeting : public Component {
public:
	void OnStart() override;
	void OnReciveNoticeInit();
	void OnNextDay();

private:
	// Requests what the windows depend on.
	void Begin();
	void OpenWindows();

	// Shown before the windows.
	Ref<LobbyFilm> movie;
	// Whether the windows have begun to open, on this visit or since midnight.
	bool isGreeted = false;
};
}
