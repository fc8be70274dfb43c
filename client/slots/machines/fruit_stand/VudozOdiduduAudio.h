// The music of Fruit Stand has two layers: the street always plays, the band joins in while the player spins. One component is
// for the normal game, one for the free games, which speed up; the game enables the right one.
#pragma once

#include "engine/anim/Tween.h"
#include "engine/scene/Component.h"

namespace NS_SLOTS {
// The music of the normal game.
class VudozOdiduduAudioControl : public Component {
public:
	void OnEnable() override;
	void OnDisable() override;
	void OnStartSpin();
	void OnEventGameStatusChanged();
	void OnShowGetFreeGameEffect();
	void OnEventBigWinAudioEnd();

private:
	// Fades the music to this fraction of the player's volume.
	void FadeTo(float fraction, float seconds);
	void StopBand();

	Obj<Tween> fade;
	// The band may return once per spin.
	bool _canChange = false;
};

// The music of the free games.
class VudozOdiduduFreeAudioControl : public Component {
public:
	void OnEnable() override;
	void OnDisable() override;
	// More free games also silence the music, until their window has closed.
	void OnEventBigWinEffect();
	void OnEventBigWinAudioEnd();

private:
	void FadeTo(float fraction, float seconds);
	// The tune begins again, after some rounds a little faster.
	void ChangeBGMSpeed();

	Obj<Tween> fade;
	// How often the tune has begun.
	int _changeCount = 0;
};
}
