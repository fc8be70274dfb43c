/*
 * Plays films that end by themselves or by a skip button, and tells the listeners of `finishMovie`
 * afterwards. The subclasses choose the address before the shared OnCreate connects the player's
 * events and hides the picture; StartD shows it again. Both ways of ending meet in EndReached.
 * PlayMovie also slides a skip bar, while PlayMoviePopup can load its film unseen and show it at a
 * later start.
 */
#include "PlayMovie.h"

#include "client/View.h"
#include "engine/assets/Catalog.h"
#include "engine/core/DateTime.h"
#include "engine/video/VideoPlayer.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr float SLIDE_DISTANCE = 128;

	// The time in the address bypasses caches.
	Text WithTime(const Text &url, const char *format) { return url + "?t=" + DateTime::Now().Format(format); }

	void ShowChild(Ref<Component> picture, const char *name)
	{
		if(Ref<Node> child = picture->node->Find(name))
			child->SetActive(true);
	}
}

void SkippableFilm::OnCreate()
{
	// A pointer to a virtual method calls the override, so these reach the subclass's EndReached
	// and StartD.
	vp->onEnded.Add({this, &SkippableFilm::EndReached});
	vp->onStarted.Add({this, &SkippableFilm::StartD});
	if(btn_skip)
		btn_skip->onClick.Add({this, &SkippableFilm::StopFunc});

	// The picture shows when the film starts.
	vp->target = targetUI;
	targetUI->node->SetActive(true);
	targetUI->SetEnabled(false);
}

void SkippableFilm::EndReached()
{
	if(!vp)
		return;
	// Removed before Stop, so that an end reported by Stop can't lead back here.
	vp->onEnded.Remove({this, &SkippableFilm::EndReached});
	vp->Stop();
}

void PlayMovie::OnCreate()
{
	if(!Texts::Trim(url).empty())
		vp->url = WithTime(url, "yyyyMMddHHmmss");
	SkippableFilm::OnCreate();
	AdapterMovieImage();
}

void PlayMovie::OnFrame()
{
	if(moveTime <= 0)
		return;
	moveTime = max(moveTime - Time::StepTime(), 0.f);
	// Goes from 1 to 0 while opening and from 0 to 1 while closing. With 0.125 s of 0.25 s left it
	// is 0.5, which puts the halves at y = 64 and -64.
	float slideFraction = needOpenSkip ? moveTime / targetTime : 1 - moveTime / targetTime;
	for(auto [side, y] : {pair{topSide, slideFraction * SLIDE_DISTANCE}, {bottomSide, -slideFraction * SLIDE_DISTANCE}}) {
		if(side)
			side->localPos = {0, y, side->localPos.z};
	}
}

void PlayMovie::PlayFunc() { vp->Play(); }

void PlayMovie::OpenSkipBtn()
{
	needOpenSkip = !needOpenSkip;
	moveTime = targetTime;
	// Closing leaves the parent active, or the slide out would not be seen.
	if(needOpenSkip && topSide)
		topSide->Parent()->SetActive(true);
}

void PlayMovie::StartD()
{
	Log::Info("a film of " + to_string(vp->Length()) + " s");
	targetUI->SetEnabled(true);
	for(const char *side : {"img_left", "img_right"})
		ShowChild(targetUI, side);
}

void PlayMovie::EndReached()
{
	Finish();
	SkippableFilm::EndReached();
	if(topSide && topSide->Parent())
		topSide->Parent()->SetActive(false);
}

void PlayMovie::AdapterMovieImage()
{
	constexpr float FILM_ASPECT = 1.777778f;
	targetUI->node->localPos = {targetUI->node->WholeSize().y * FILM_ASPECT, 0, targetUI->node->localPos.z};
}

void PlayMoviePopup::OnCreate()
{
	vp->url = Catalog::FindFile(videoName);
	// An empty address stays empty, as WithTime would turn it into a mere time stamp.
	if(vp->url.empty())
		vp->url = backupUrl.empty() ? "" : WithTime(backupUrl, "yyyyMMddHHmm");
	SkippableFilm::OnCreate();
}

// The scene may change while the film plays.
void PlayMoviePopup::OnDestroy() { Audio::ContinueMusic(); }

void PlayMoviePopup::PlayFunc()
{
	vp->Play();
	if(Ref<Node> skip = node->Find("anchor/side/topUI/btn_skip"); skip && hasPrepareVideo)
		skip->SetActive(true);
}

void PlayMoviePopup::Preload()
{
	hasPrepareVideo = false;
	PlayFunc();
}

void PlayMoviePopup::StartD()
{
	// A film started by Preload stops here, before the picture, the loading sign or the music
	// change. After AllowShowingOnce the next start passes.
	if(!hasPrepareVideo)
		return vp->Stop();

	targetUI->SetEnabled(true);
	if(Ref<Node> loading = node->Find("anchor/side/img_bg/img_loading"))
		loading->SetActive(false);
	Audio::PauseMusic();
	if(needWaitTime) {
		vp->Pause();
		CallIn(&PlayMoviePopup::Continue, waitTime);
	}
}

void PlayMoviePopup::EndReached()
{
	Audio::ContinueMusic();
	if(needWaitTime)
		CallIn(&PlayMoviePopup::Finish, waitTime);
	else
		Finish();
	SkippableFilm::EndReached();
}

void PlayMoviePopup::Continue() { vp->Play(); }

REFLECT(SkippableFilm, Component)
{
	FIELDS(vp, targetUI, btn_skip, finishMovie);
	METHODS(StopFunc);
}

REFLECT(PlayMovie, SkippableFilm)
{
	FIELDS(topSide, bottomSide, url, targetTime);
	METHODS(PlayFunc, OpenSkipBtn);
}

REFLECT(PlayMoviePopup, SkippableFilm)
{
	FIELDS(videoName, backupUrl, needWaitTime, waitTime);
	METHODS(PlayFunc);
	STATICS(hasPrepareVideo);
}
}
