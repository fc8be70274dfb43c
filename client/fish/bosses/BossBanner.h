// How special fish and bosses are announced before they swim in.
#pragma once

#include "client/fish/effects/FishShow.h"
#include "client/fish/effects/TableShow.h"
#include "client/fish/table/TableEvents.h"

namespace Rivu {
// A banner with the fish's name and picture, above everything at the table. The banner waits for shows and notices to end, and is
// dropped if the fish has gone by then.
class GameEffectEnter : public TableShow, public FishShow {
public:
	void Begin(const FishBorn &fish) override;
	// Removes the banner, which would cover the menu.
	void OnMenu(Args);

protected:
	// Waits until the table has room for the announcement.
	void AnnounceWhenFree();
	// Whether the fish is still to be announced.
	virtual bool IsDue() const;
	// Announces the fish: by a banner, or by an entrance of its own.
	virtual void _BossComingEffect();
	// Plays the boss's own entrance in place of the banner.
	Ref<Node> PlayEntrance(const char *name, float seconds);
	// Moves the boss's name in the entrance beside win panels. Great wins wait while it can be read.
	void KeepNameFree(Ref<Node> entrance);
	void ShowBanner(int kind);
	// The height at which the banner covers least of bosses and win panels.
	float FreeHeight() const;
	void PlayEnterSound();

private:
	Ref<Node> banner;
};

// The phoenix flies through the picture.
class GameEffectEnter1501 : public GameEffectEnter {
protected:
	void _BossComingEffect() override;
};

// The mermaid rises with a wave.
class GameEffectEnter1502 : public GameEffectEnter {
protected:
	void _BossComingEffect() override;
};

// The angler has the plain banner.
class GameEffectEnter1505 : public GameEffectEnter {};

// The shell of the dragon turtle whirls through the water until it bursts. Freezing the table stops the shell, too.
class GameEffectEnter1506 : public GameEffectEnter {
public:
	void OnFrame() override;
	void OnFreeze(Args);
	void UnFreeze(Args);

protected:
	void _BossComingEffect() override;

private:
	// The shell bursts.
	void ExplodeEffect();

	Ref<Node> modelGo;
	Ref<Animator> modelAnimator;
	// Seconds of whirling so far, until the shell bursts.
	float timer = 0;
};

// The storm dragon roars, and the table shakes.
class GameEffectEnter1508 : public GameEffectEnter {
protected:
	void _BossComingEffect() override;
};

// The Sea Beast has a scene that fills the screen.
class GameEffectEnter1601 : public GameEffectEnter {
public:
	// The scene is dropped if it cannot begin within these seconds, since it would cover the hunt.
	void PlayWithin(float seconds);
	void OnCGEnd(Args);
	void OnDisable() override;

protected:
	bool IsDue() const override { return Time::GameTime() < latestStartTime; }
	void _BossComingEffect() override;

private:
	void PlayScene();

	double latestStartTime = Time::NEVER;
	// Whether the scene has been announced: the music pauses from then on.
	bool hasBegun = false;
};

// An entrance scene that can be skipped.
class GameEffectMotion : public Component {
public:
	void OnClickSkip();
};

// The same "Boss coming" for all bosses.
class GameEffectBossComing : public Component {
public:
	void OnStart() override;

	Ref<Image> img;
};
}
