#include "ClipPlayer.h"

using namespace std;

namespace Engine {
Obj<Clip> ClipPlayer::Find(const Text &name) const
{
	Obj<Clip> found = FindClip(clips, name);
	if(!found)
		Log::Warning(node->name + " has no clip " + name);
	return found;
}

float ClipPlayer::Length(const Text &name) const
{
	Obj<Clip> found = FindClip(clips, name);
	return found ? found->length : 0;
}

void ClipPlayer::Start(Obj<Clip> next)
{
	++plays;
	(playing = Playback(next, *node)).Pose();
}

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
	++plays;
	waiting.clear();
	playing = {};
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
	if(!node->IsLive())
		Stop();
}

void ClipPlayer::Advance(int64_t micros)
{
	if(!playing)
		return;
	Obj<Clip> now = playing.clip;
	uint32_t play = plays;
	vector<const ClipEvent *> due = playing.Advance(micros);
	playing.Pose();
	for(const ClipEvent *event : due)
		if(!IsGone() && plays == play)
			Playback::CallEventMethod(*node, *event);
	if(!IsGone() && plays == play && playing.Rounds() > 0 && !waiting.empty()) {
		Obj<Clip> next = waiting.front();
		waiting.pop_front();
		Start(next);
	}
}

REFLECT(ClipPlayer, Component) { FIELDS(clip, clips); }
}
