#include "Probation.h"

#include "DownloadNotes.h"
#include "client/core/EventCenter.h"
#include "client/core/Global.h"
#include "engine/system/Http.h"

namespace Rivu {
namespace {
	// A window that is closed sooner than this says nothing about the release.
	constexpr double NOTICED_SECONDS = 3;
	// A game that stands still for this long has failed with its release, and starts again without it.
	constexpr double STUCK_SECONDS = 10;
}

void Probation::Begin()
{
	if(!Manifest::inUse())
		return;
	DownloadNotes::Write(BEGUN, Manifest::inUse()->Md5());
	Global::PersistentNode()->GetOrAdd<Probation>()->idleSeconds = 0.;
}

void Probation::Suspend()
{
	if(!Manifest::inUse())
		return;
	if(Ref<Probation> probation = Global::PersistentNode()->Get<Probation>())
		probation->idleSeconds.reset();
	DownloadNotes::Write(BEGUN, "");
}

void Probation::JudgeLastStart(const Obj<Manifest> &newest, const Manifest &proven)
{
	Text begun = DownloadNotes::Read(BEGUN);
	Text failed = DownloadNotes::Read(FAILED);
	const bool isProven = begun == proven.Md5();
	if(!begun.empty())
		Log::Warning("the last start did not reach its end with the release " + begun);
	if(!begun.empty() && !isProven)
		failed = begun;
	if(newest && newest->Md5() != failed)
		failed.clear();
	DownloadNotes::Write(FAILED, failed);
	barredRelease = isProven ? begun : failed;
}

bool Probation::IsBarred(const Manifest &release) { return release.Md5() == barredRelease; }

void Probation::OnFrame()
{
	if(!Manifest::inUse())
		idleSeconds.reset();
	if(!idleSeconds || Http::IsBusy())
		return;
	*idleSeconds += double(Time::FrameTime());
	if(*idleSeconds < STUCK_SECONDS)
		return;
	Log::Error("the release " + Manifest::inUse()->Md5() + " leads nowhere");
	idleSeconds.reset();
	EventCenter::Trigger("evt_release_failed");
}

// A phone may end a paused game without a notice.
void Probation::OnAppPause(bool on)
{
	if(on)
		OnAppQuit();
}

void Probation::OnAppQuit()
{
	if(idleSeconds && *idleSeconds < NOTICED_SECONDS)
		Suspend();
}

REFLECT(Probation, Component) {}
}
