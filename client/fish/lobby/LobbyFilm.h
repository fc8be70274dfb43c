#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// The film that opens the lobby during a festival, until the player has signed in. Stands beside a PlayMoviePopup.
class LobbyFilm : public Component {
public:
	// Loads the film without showing it. Null if none is due.
	static Ref<LobbyFilm> Prepare();
	// Shows the film, but not a second time.
	void Show(const Callback<void()> &onEnd);

private:
	void ShowFrame();
	void Shrink();
};
}
