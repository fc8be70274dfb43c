// The music has two layers: the street always plays, the band joins in while the player spins. One component is for
// the normal game, one for the free games, which speed up; the game enables the right one.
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
	// The band may return once per spin.
	bool _canChange = false;
};

class VudozOdiduduFreeAudioControl : public Component {
public:
	void OnEnable() override;
	void OnDisable() override;
	// More free games also silence the music, until their window has closed.
	void OnEventBigWinEffect(Args) { Fade(0, 0.2f); }
	void OnEventBigWinAudioEnd(Args) { Fade(1, 1); }

private:
	void Fade(float to, float seconds);
	void ChangeBGMSpeed();

	Obj<Tween> fade;
	int _changeCount = 0;
};
}
