#pragma once

#include "Playback.h"

namespace Engine {
// Plays clips by their names, one after the other, without states that lead to each other.
class ClipPlayer : public Component, public ClipHost {
public:
	// In place of the one that plays; those that wait still come after it.
	void Play(const Text &name);
	// After all that plays and waits.
	void Queue(const Text &name);
	// And nothing after it.
	void PlayOnly(const Text &name);
	void Stop();
	float Length(const Text &name) const;
	bool IsPlaying() const { return playing && !playing.IsOver(); }

	void OnEnable() override;
	void OnDisable() override;

	Clips clips;
	// What it plays whenever it is shown, if anything.
	Text clip;

private:
	void Advance(int64_t micros) override;
	Obj<Clip> Find(const Text &name) const;
	void Start(Obj<Clip> next);

	Playback playing;
	std::deque<Obj<Clip>> waiting;
	uint32_t plays = 0;
};
}
