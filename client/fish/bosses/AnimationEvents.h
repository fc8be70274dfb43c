#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// A boss's clip has come to a moment that is shown in slow motion.
struct BossSlowMotion {
	static constexpr const char *EVENT = "boss_bullet_time";
	// The clip's own name for the moment.
	Text moment;
	// Plays the clip.
	Ref<Animator> animator;
};

// A boss's clip has come to a moment that its show waits for.
struct BossMoment {
	static constexpr const char *EVENT = "boss_event";
	// The clip's own name for the moment.
	Text moment;
	// Plays the clip.
	Ref<Node> model;
};

// The methods that animation clips of boss models call: sounds, shakes, slow motion, and events for the show.
class AnimationEvents : public Component {
public:
	void PlayBulletTimeEffect(float speed);
	void PlayBulletTimeEffectEvent(Text moment);
	void PlayBossEvent(Text moment);
	void DestroySelf() { Destroy(node); }
	void playAudioEffect(Text clip) { PlaySound(clip); }

	void Boss_1504_Move();
	void Boss_1505_Scream();
	void Boss_1506_Move();
	// One jolt: up for 1, to the right for 2, down for 3.
	void Boss_1506_Shake1(int index);
	void Boss_1506_Shake2();
	void Boss_1508_Scream() { PlaySound("boss_1508_scream_1"); }
	void Boss_1508_Shout() { PlaySound("boss_1508_shout"); }
	void Boss_1510_shout();
	void Boss_1512_ScatterCoins();

private:
	// Whether this is a boss on his way over the table, and no picture in a book.
	bool IsSwimming() const;
	void PlaySound(const Text &name);
};
}
