#include "CrashGuard.h"

#include "ReleaseState.h"
#include "client/core/EventCenter.h"
#include "client/core/Global.h"
#include "engine/core/Log.h"
#include "engine/system/Http.h"

namespace Rivu {
namespace {
	// A window that is closed sooner than this says nothing about the release.
	constexpr double NOTICED_SECONDS = 3;
	// A game that stands still for this long has failed with its release, and starts again without it.
	constexpr double STUCK_SECONDS = 10;
}

void CrashGuard::Begin()
{
	if(!Manifest::inUse())
		return;
	ReleaseState::Write(ReleaseState::BEGUN, Manifest::inUse()->Md5());
	Global::PersistentNode()->GetOrAdd<CrashGuard>()->idleSeconds = 0.;
}

void CrashGuard::Suspend()
{
	if(!Manifest::inUse())
		return;
	if(Ref<CrashGuard> guard = Global::PersistentNode()->Get<CrashGuard>())
		guard->idleSeconds.reset();
	ReleaseState::Write(ReleaseState::BEGUN, "");
}

void CrashGuard::CheckLastStart(const Obj<Manifest> &newest, const Manifest &proven)
{
	Text begun = ReleaseState::Read(ReleaseState::BEGUN);
	Text failed = ReleaseState::Read(ReleaseState::FAILED);
	const bool isProven = begun == proven.Md5();
	if(!begun.empty())
		Log::Warning("the last start did not reach its end with the release " + begun);
	if(!begun.empty() && !isProven)
		failed = begun;
	if(newest && newest->Md5() != failed)
		failed.clear();
	ReleaseState::Write(ReleaseState::FAILED, failed);
	blockedRelease = isProven ? begun : failed;
}

bool CrashGuard::IsBlocked(const Manifest &release) { return release.Md5() == blockedRelease; }

void CrashGuard::OnFrame()
{
	if(!Manifest::inUse())
		idleSeconds.reset();
	if(!idleSeconds || Http::IsBusy())
		return;
	*idleSeconds += double(Time::StepTime());
	if(*idleSeconds < STUCK_SECONDS)
		return;
	Log::Error("the release " + Manifest::inUse()->Md5() + " leads nowhere");
	idleSeconds.reset();
	EventCenter::Trigger("evt_release_failed");
}

// A phone may end a paused game without a notice.
void CrashGuard::OnAppPause(bool on)
{
	if(on)
		OnAppQuit();
}

void CrashGuard::OnAppQuit()
{
	if(idleSeconds && *idleSeconds < NOTICED_SECONDS)
		Suspend();
}

REFLECT(CrashGuard, Component) {}
}
