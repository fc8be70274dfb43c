// The stall's music has two layers: the street is always there, the band joins in while somebody plays. One component for
// the normal game, one for the free games, which grow quicker; the game enables the one that is due.
#pragma once

#include "Component.h"
#include "Tween.h"

namespace NS_SLOTS {
class VudozOdiduduAudioControl : public Component {
public:
	void OnEnable() override;
	void OnDisable() override;
	void OnStartSpin(Args);
	void OnEventGameStatusChanged(Args);
	void OnShowGetFreeGameEffect(Args) { Fade(0, 0.2f); }
	void OnEventBigWinAudioEnd(Args);

private:
	void Fade(float to, float seconds);
	void LeaveOff() { Fade(0, 2); }

	Obj<Tween> fade;
	// One spin brings the band back once.
	bool _canChange = false;
};

class VudozOdiduduFreeAudioControl : public Component {
public:
	void OnEnable() override;
	void OnDisable() override;
	// Stars that bring more free games silence it, too, until these have been told.
	void OnEventBigWinEffect(Args) { Fade(0, 0.2f); }
	void OnEventBigWinAudioEnd(Args) { Fade(1, 1); }

private:
	void Fade(float to, float seconds);
	void ChangeBGMSpeed();

	Obj<Tween> fade;
	int _changeCount = 0;
};
}
