#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// Opens the pinball when the server announces balls. Placed in every scene where this can happen.
class BallinkoView : public Component {
public:
	void OnShow(const Text &board);
	// Golden balls were bought. Their game begins in its own window, from any scene; the windows of the normal game and of the offer close.
	void OnShowPro();
	void OnBought();

	// Resumes a game that was interrupted by a lost connection.
	void OnConnected()
	{
		constexpr float RESUME_DELAY_SECONDS = 1;
		CallIn(&BallinkoView::Resume, RESUME_DELAY_SECONDS);
	}

private:
	void Resume();
	void Open(const char *windowTemplate);
};
}
