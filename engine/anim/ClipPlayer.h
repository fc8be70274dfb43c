#pragma once

#include "ClipHost.h"
#include "Playback.h"

namespace Engine {
// Plays clips by name, one after the other, without transitions.
class ClipPlayer : public Component, public ClipHost {
public:
	// Replaces the playing clip; queued ones still follow.
	void Play(const Text &name);
	void Queue(const Text &name);
	// Plays the clip, and clears the queue.
	void PlayOnly(const Text &name);
	void Stop();
	float Length(const Text &name) const;
	bool IsPlaying() const { return playing && !playing.IsOver(); }

	void OnEnable() override;
	void OnDisable() override;

	Clips clips;
	// Plays whenever the node is shown; empty for none.
	Text clip;

private:
	void Advance(int64_t micros) override;
	Obj<Clip> Find(const Text &name) const;
	void Start(Obj<Clip> next);

	Playback playing;
	std::deque<Obj<Clip>> waiting;
};
}
