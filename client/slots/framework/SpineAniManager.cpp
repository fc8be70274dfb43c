/*
 * Starts skeleton animations and acts on their end. PlayAnim sets one animation on cleared tracks
 * and wraps a callback in Once, which unsubscribes at the first end. The pause effect replays its
 * animation a while after each end; the two-part effect queues a loop behind its entrance.
 */
#include "SpineAniManager.h"

namespace NS_SLOTS {
namespace {
	// Forwards only the first end of an animation.
	struct Once : Shared {
		Once(Ref<Skeleton> skeleton, Callback<void()> func) : skeleton(skeleton), func(std::move(func)) {}

		void OnComplete(int, Text)
		{
			// Removed before the call, so that another end caused by func does not run it again.
			skeleton->onComplete.Remove({this, &Once::OnComplete});
			func();
		}

		Ref<Skeleton> skeleton;
		Callback<void()> func;
	};
}

void SpineAniManager::PlayAnim(Ref<Skeleton> skeleton, int trackIndex, const Text &animName, bool loop, Callback<void()> func)
{
	if(!skeleton)
		return;
	skeleton->ClearTracks();
	// The tracks are already cleared here: an unknown name leaves nothing playing, and func is
	// never called.
	if(!skeleton->Has(animName))
		return;
	skeleton->Set(trackIndex, animName, loop);
	if(func)
		skeleton->onComplete.Add({New<Once>(skeleton, func).Get(), &Once::OnComplete});
}

void SpineAnimPauseEffect::OnStart()
{
	// Only listens. The cycle begins when something that the skeleton already plays comes to its
	// end.
	if(Ref<Skeleton> skeleton = node->Get<Skeleton>())
		skeleton->onComplete.Add({this, &SpineAnimPauseEffect::OnComplete});
}

void SpineAnimPauseEffect::PlaySpineAnimLoop() { SpineAniManager::PlayAnim(node->Get<Skeleton>(), 0, animName, false); }

void SpineTwoAnimEffect::OnStart()
{
	constexpr float FRAMES_PER_SECOND = 30;
	node->SetActive(false);
	// Frames become seconds: a delayTime of 45 waits 1.5 seconds.
	CallIn(&SpineTwoAnimEffect::PlaySpineAnimOne, delayTime / FRAMES_PER_SECOND);
}

void SpineTwoAnimEffect::PlaySpineAnimOne()
{
	Ref<Skeleton> skeleton = node->Get<Skeleton>();
	if(!skeleton)
		return;
	node->SetActive(true);
	SpineAniManager::PlayAnim(skeleton, 0, animName1, false);
	// Queued on the same track, so it follows the entrance. If either animation is missing, no
	// loop is added.
	if(skeleton->Has(animName1) && skeleton->Has(animName2))
		skeleton->Add(0, animName2, true);
}

REFLECT(SpineAnimPauseEffect, Component) { FIELDS(pTime, animName); }
REFLECT(SpineTwoAnimEffect, Component) { FIELDS(animName1, animName2, delayTime); }
}
