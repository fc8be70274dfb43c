// Bosses that come in a way of their own, in place of the common banner or after it.
#pragma once

#include "AnimationEvents.h"
#include "BossBanner.h"

namespace Rivu {
// The phoenix rises out of the fire.
class GameEffectEnter1501 : public GameEffectEnter {
protected:
	void _BossComingEffect() override;
};

// The mermaid sings on the waves.
class GameEffectEnter1502 : public GameEffectEnter {
protected:
	void _BossComingEffect() override;
};

// The angler has the plain banner.
class GameEffectEnter1505 : public GameEffectEnter {};

// The dragon turtle comes out of his shell, which whirls, and bursts when he has drawn himself in again. Freezing the table stops the
// shell, too.
class GameEffectEnter1506 : public GameEffectEnter {
public:
	// The shell has ceased to whirl.
	void OnMoment(const BossMoment &moment);
	void OnFreeze() { SetFrozen(true); }
	void UnFreeze() { SetFrozen(false); }

protected:
	// The shell stands still in the ice.
	bool IsHeldBack() const override { return false; }
	void _BossComingEffect() override;

private:
	// The frozen fish are in sight, whatever the shell does.
	void SetFrozen(bool isFrozen);
	// The shell bursts.
	void ExplodeEffect();

	Ref<Node> modelGo;
	Ref<Animator> modelAnimator;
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
	void OnCGEnd();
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
}
