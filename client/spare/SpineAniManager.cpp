/*
 * Plays skeleton animations and chains them by their end events or by timed calls. PlayAnim is the
 * common entry; the two components add a pause or a second animation around it.
 */
#include "SpineAniManager.h"

namespace NS_SLOTS {
namespace {
	// Forwards only the first end of an animation.
	struct Once : Shared {
		Once(Ref<Skeleton> skeleton, Callback<void()> callback) : skeleton(skeleton), callback(std::move(callback)) {}

		void OnComplete(Text)
		{
			// Removed before the call, because the callback may play another animation on this
			// skeleton, whose end must not arrive here.
			skeleton->onComplete.Remove({this, &Once::OnComplete});
			callback();
		}

		Ref<Skeleton> skeleton;
		Callback<void()> callback;
	};
}

void SpineAniManager::PlayAnim(Ref<Skeleton> skeleton, const Text &animName, Skeleton::Repeat repeat, Callback<void()> callback)
{
	if(!skeleton)
		return;
	skeleton->Stop();
	// The skeleton has already been stopped at this point, so a missing animation leaves it
	// without one, and the callback is not called.
	if(!skeleton->Has(animName))
		return;
	skeleton->Play(animName, repeat);
	if(callback)
		skeleton->onComplete.Add({New<Once>(skeleton, callback).Get(), &Once::OnComplete});
}

void SpineAnimPauseEffect::OnStart()
{
	// This listener stays registered: each end arms a call after pTime, which plays the animation
	// once and so leads to the next end. The first animation has to be started elsewhere.
	if(Ref<Skeleton> skeleton = node->Get<Skeleton>())
		skeleton->onComplete.Add({this, &SpineAnimPauseEffect::OnComplete});
}

void SpineAnimPauseEffect::PlaySpineAnimLoop() { SpineAniManager::PlayAnim(node->Get<Skeleton>(), animName, Skeleton::ONCE); }

void SpineTwoAnimEffect::OnStart()
{
	// A delayTime of 45 means 1.5 seconds.
	constexpr float FRAMES_PER_SECOND = 30;
	node->SetActive(false);
	CallIn(&SpineTwoAnimEffect::PlaySpineAnimOne, delayTime / FRAMES_PER_SECOND);
}

void SpineTwoAnimEffect::PlaySpineAnimOne()
{
	Ref<Skeleton> skeleton = node->Get<Skeleton>();
	if(!skeleton)
		return;
	node->SetActive(true);
	SpineAniManager::PlayAnim(skeleton, animName1, Skeleton::ONCE);
	// The second animation is queued only behind a first one that really plays.
	if(skeleton->Has(animName1) && skeleton->Has(animName2))
		skeleton->PlayNext(animName2, Skeleton::LOOP);
}

REFLECT(SpineAnimPauseEffect, Component) { FIELDS(pTime, animName); }
REFLECT(SpineTwoAnimEffect, Component) { FIELDS(animName1, animName2, delayTime); }
}
