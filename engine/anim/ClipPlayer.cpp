/*
 * Plays named clips through a single Playback and keeps a queue of those that follow. Each Advance
 * moves the playback on, poses the nodes, calls the due events and only then starts the next
 * queued clip.
 */
#include "ClipPlayer.h"

#include "engine/core/Log.h"

using namespace std;

namespace Engine {
void ClipPlayer::Play(const Text &name)
{
	if(Obj<Clip> next = Find(name))
		Start(next);
}

void ClipPlayer::Queue(const Text &name)
{
	Obj<Clip> next = Find(name);
	if(next && IsPlaying())
		waiting.push_back(next);
	else if(next)
		Start(next);
}

void ClipPlayer::PlayOnly(const Text &name)
{
	waiting.clear();
	Play(name);
}

void ClipPlayer::Stop()
{
	waiting.clear();
	playing = {};
}

float ClipPlayer::Length(const Text &name) const
{
	Obj<Clip> found = FindClip(clips, name);
	return found ? found->length : 0;
}

void ClipPlayer::OnEnable()
{
	StartAdvancing(*this);
	if(!clip.empty() && !playing)
		Play(clip);
}

void ClipPlayer::OnDisable()
{
	StopAdvancing();
	// While the node is live, the playback is kept and goes on when the player is enabled again.
	// Otherwise it is dropped, so that OnEnable starts the default clip anew.
	if(!node->IsLive())
		Stop();
}

void ClipPlayer::Advance(int64_t micros)
{
	if(!playing)
		return;

	// An event may start another clip or destroy the player; the later events are then dropped.
	Obj<Clip> heldClip = playing.GetClip();
	auto goesOn = [&, number = playing.Number()] { return !IsDestroyed() && playing.Number() == number; };

	vector<const ClipEvent *> dueEvents = playing.Advance(micros);
	playing.Pose();
	for(const ClipEvent *event : dueEvents) {
		if(goesOn())
			Playback::CallEventMethod(*node, *event);
	}

	// A clip that loops is never over, so the end of a round is what lets a queued clip follow it.
	if(goesOn() && playing.Rounds() > 0 && !waiting.empty()) {
		Obj<Clip> next = waiting.front();
		waiting.pop_front();
		Start(next);
	}
}

Obj<Clip> ClipPlayer::Find(const Text &name) const
{
	Obj<Clip> found = FindClip(clips, name);
	if(!found)
		Log::Warning(node->name + " has no clip " + name);
	return found;
}

void ClipPlayer::Start(Obj<Clip> next)
{
	playing = Playback(next, *node);
	playing.Pose();
}

REFLECT(ClipPlayer, Component) { FIELDS(clip, clips); }
}
