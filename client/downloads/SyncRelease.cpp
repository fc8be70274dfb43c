/*
 * Asks a content host for the MD5 of its manifest, fetches the manifest and missing files where
 * needed, and puts a release in use. Control runs from Sync through RequestStatus, OnStatus,
 * OnManifest, DownloadMissing and OnFiles to End, and earlier steps jump to End when there is
 * nothing more to fetch or a request has failed. AnswerWaiters then updates the release before it
 * calls back. OnFrame can answer the waiters sooner, while the check itself goes on. The static
 * `running` lets callers share one check, and `mayChangeRelease` decides whether files in use may
 * be replaced.
 */
#include "SyncRelease.h"

#include "CrashGuard.h"
#include "DownloadFolder.h"
#include "ReleaseState.h"
#include "SyncOne.h"
#include "client/core/EventCenter.h"
#include "client/core/Global.h"
#include "client/core/Listen.h"
#include "client/platform/BI.h"
#include "client/player/Where.h"
#include "engine/core/Encodings.h"
#include "engine/core/Limits.h"
#include "engine/core/Log.h"
#include "engine/core/RunGuarded.h"
#include "engine/scene/Time.h"
#include "engine/system/Files.h"

using namespace std;

namespace Rivu {
namespace {
	// The latest release of the host.
	const Text MANIFEST = "manifest.txt";
	// The bundle that has all prices.
	const Text TABLES = "config";

	// The groups come from the application's own manifest, not from the release under test, so a
	// release that lacks files of a packaged group fails even if its lobby is complete.
	bool LeadsToLobby(const Manifest &release)
	{
		set<Text> groups = Manifest::Packaged()->Groups();
		groups.insert("lobby");
		return release.HasGroup("lobby") && !release.MissingFiles(groups).Size();
	}

	// The last release that reached the lobby, if it is complete; else the application's own.
	Obj<Manifest> ReadProvenRelease()
	{
		if(Text text = ReleaseState::Read(ReleaseState::PROVEN); !text.empty()) {
			if(Obj<Manifest> proven = New<Manifest>(text); LeadsToLobby(*proven))
				return proven;
		}
		return Manifest::Packaged();
	}

	// Files that the player lacks of a release: those of the packaged groups, and of all groups that are complete in the proven release.
	SharedList<Obj<FileInfo>> FilesToDownload(const Manifest &release, const Manifest &proven)
	{
		set<Text> groups = Manifest::Packaged()->Groups();
		// A group that was once completed, such as a room, is thus kept up to date, while a group
		// that the player has only in part does not hold up the check.
		groups.merge(proven.CompleteGroups());
		return release.MissingFiles(groups);
	}

	// Removes the downloads that belong to none of these releases.
	void RemoveUnusedDownloads(initializer_list<Obj<Manifest>> releases)
	{
		// Downloads lie in folders named by the MD5 of their content, so a file that several
		// releases share is kept once. None of the releases passed in may be null.
		set<Text> usedFiles;
		for(const Obj<Manifest> &release : releases) {
			for(auto [name, row] : release->rows)
				usedFiles.insert(row->md5);
		}

		RunGuarded("release", [&] {
			if(!Files::Exists(DownloadFolder::Path()))
				return;
			Files::Listing listing = Files::List(DownloadFolder::Path());

			for(const Text &folder : listing.folders) {
				if(!usedFiles.contains(folder))
					Files::RemoveFolder(DownloadFolder::PathOf(folder));
			}
			for(const Text &file : listing.files) {
				if(file != MANIFEST && !ReleaseState::IsFile(file))
					Files::Remove(DownloadFolder::PathOf(file));
			}
		});
	}
}

void SyncRelease::Sync(const Callback<void(bool)> &onFinish, const Callback<void(float)> &onProgress)
{
	const bool isNew = !running;
	if(isNew)
		running = Global::PersistentNode()->Add<SyncRelease>();
	running->waiting.push_back({onFinish, onProgress});
	// A caller who joins a running check restarts the waiting time for all who wait.
	running->waitStartTime = Time::RealTime();
	if(isNew) {
		SyncOne::ForgetDiskFull();
		running->host = ContentHosts::First();
		running->RequestStatus();
	}
}

bool SyncRelease::IsHostAway()
{
	constexpr double HOST_RETRY_SECONDS = 600;
	// The finding expires: after a failed check at second 100 this is true until just before
	// second 700, and then a new attempt is worthwhile.
	return findings.host == AWAY && Time::RealTime() - findings.lastCheckTime < HOST_RETRY_SECONDS;
}

void SyncRelease::MarkProven()
{
	if(!Manifest::inUse())
		return;
	CrashGuard::Suspend();
	ReleaseState::Write(ReleaseState::PROVEN, Manifest::inUse()->text);
}

void SyncRelease::TellOfFullDisk()
{
	// The order of the two tests matters: the flag is set only when the disk is full, so the one
	// message of this run is not used up earlier.
	if(SyncOne::IsDiskFull() && !exchange(findings.isFullDiskTold, true))
		EventCenter::Trigger("evt_show_error", {"string_devicefull"});
}

void SyncRelease::OnFrame()
{
	if(waiting.empty() || Time::RealTime() - waitStartTime <= maxWaitSeconds)
		return;
	// Waiters are sent on only if there is a complete release to play with; otherwise their time
	// starts anew. The check keeps running after the answer, and its result then goes through
	// UseReleaseIfItOnlyAdds unless a release change is allowed again and somebody waits.
	if(LeadsToLobby(Manifest::inUse() ? *Manifest::inUse() : *ReadProvenRelease()))
		AnswerWaiters(AWAY);
	else
		waitStartTime = Time::RealTime();
}

void SyncRelease::OnDestroy()
{
	waiting.clear();
	// End has already cleared `running`, and a callback may have started another check since.
	// Without this comparison, the old component would cut that new check off.
	if(running == Ref<SyncRelease>(this))
		running = nullptr;
}

void SyncRelease::RequestStatus()
{
	constexpr int STATUS_TIMEOUT_SECONDS = 5;
	const Text url = ContentHosts::UrlOf(host, "status.txt");
	Log::Warning("Res SyncManifest from " + url);
	Http::Get(url, STATUS_TIMEOUT_SECONDS, {this, &SyncRelease::OnStatus});
}

void SyncRelease::OnStatus(int code, Text text)
{
	constexpr int MANIFEST_TIMEOUT_SECONDS = 60;
	if(code)
		return OnStatusFailed(code);

	Log::Warning("sync status.txt return " + text);
	ContentHosts::BeginWith(host);
	md5 = Texts::Upper(Texts::Trim(text));
	// The host names no release. `newest` stays null, and the choice falls on what is already
	// here.
	if(md5.empty() || md5 == "0")
		return End(KNOWN);

	// If the packaged or the saved manifest has the host's MD5, its text is used and the manifest
	// need not be downloaded.
	for(const Text &manifest : {Manifest::Packaged()->text, DownloadFolder::Read(MANIFEST)}) {
		if(Encodings::Md5(manifest) == md5) {
			Log::Warning("manifest.txt is update-to-date");
			return DownloadMissing(manifest);
		}
	}

	Log::Warning("start to sync manifest.txt");
	// The download goes to a separate file, so a broken or partial one never overwrites the saved
	// manifest. OnManifest copies it over after comparing the MD5.
	SyncOne::Sync(MANIFEST, nullptr, {this, &SyncRelease::OnManifest}, DownloadFolder::PathOf(MANIFEST + ".new"), MANIFEST_TIMEOUT_SECONDS,
		Limits::MANIFEST_BYTES);
}

// Asks the other host once.
void SyncRelease::OnStatusFailed(int code)
{
	BI::Report(CDN_DOWNLOAD_FAILED, {{"cdnFileName", "status.txt"}, {"errorCode", to_string(code)}});
	Log::Warning(code == Http::REFUSED ? "sync status.txt return HttpError" : "sync status.txt return NetworkError");
	host = ContentHosts::Other(host);
	// `exchange` returns the old value, so this is true for the first failure alone. With two
	// hosts, the second failure decides the result: a timeout followed by a refusal ends as KNOWN,
	// because a host did answer.
	const bool isFirstFailure = !exchange(hasFailed, true);
	if(isFirstFailure && ContentHosts::AreTwo())
		RequestStatus();
	else
		End(code == Http::REFUSED ? KNOWN : AWAY);
}

void SyncRelease::OnManifest(Text, bool success)
{
	const Text text = success ? DownloadFolder::Read(MANIFEST + ".new") : "";
	success = success && Encodings::Md5(text) == md5;
	Log::Warning(Text("sync manifest.txt return ") + (success ? "True" : "False"));
	if(!success)
		return End(AWAY);
	RunGuarded("release", [&] { Files::WriteLasting(DownloadFolder::PathOf(MANIFEST), text); });
	DownloadMissing(text);
}

void SyncRelease::DownloadMissing(const Text &text)
{
	newest = New<Manifest>(text);
	SharedList<Obj<FileInfo>> missing;
	// Once the release is fixed, nothing is downloaded here, and the new manifest is only compared
	// with the one in use.
	if(mayChangeRelease)
		missing = FilesToDownload(*newest, *ReadProvenRelease());
	if(missing.Size())
		SyncMore::Sync(missing, {this, &SyncRelease::OnProgress}, {this, &SyncRelease::OnFiles});
	else
		End(KNOWN);
}

// Content must not change during play: a new release comes into force only if it keeps all files that are already here.
void SyncRelease::UseReleaseIfItOnlyAdds()
{
	// Only files that are ready on this device count. If a file is here with MD5 A and the new
	// release lists B, the release has to wait; if the file is not here yet, nothing in use
	// changes.
	auto isReplaced = [this](const Text &name) {
		const Obj<FileInfo> row = Manifest::inUse()->rows.At(name);
		row->LocateCopy();
		return row->IsReady() && newest->Md5Of(name) != row->md5;
	};
	findings.isOutdated = Manifest::inUse()->rows.Keys().HasAny(isReplaced);
	if(!findings.isOutdated)
		Manifest::Use(newest);
}

void SyncRelease::OnProgress(float fraction)
{
	for(const Waiter &waiter : waiting)
		waiter.onProgress.CallIfAlive(fraction);
}

void SyncRelease::OnFiles(bool) { End(KNOWN); }

void SyncRelease::AnswerWaiters(ReleaseFindings::Host found)
{
	// This must come before the list is emptied, because UpdateRelease chooses freely only while
	// somebody waits.
	UpdateRelease();
	findings.host = found;
	findings.lastCheckTime = Time::RealTime();
	// The list is emptied before the calls, so a callback that calls Sync again adds to a fresh
	// list and not to the one being walked.
	for(const Waiter &waiter : exchange(waiting, {}))
		waiter.onFinish.CallIfAlive(found == KNOWN);
}

void SyncRelease::End(ReleaseFindings::Host found)
{
	// A callback may start the next check at once.
	running = nullptr;
	Destroy(Ref<SyncRelease>(this));
	AnswerWaiters(found);
}

void SyncRelease::UpdateRelease()
{
	// Who no longer waits may be playing.
	if(mayChangeRelease && !waiting.empty())
		ChooseRelease();
	else if(newest)
		UseReleaseIfItOnlyAdds();

	if(newest)
		findings.arePricesOld = newest->Md5Of(TABLES) != Manifest::inUse()->Md5Of(TABLES);
}

void SyncRelease::ChooseRelease()
{
	const Obj<Manifest> proven = ReadProvenRelease();
	// CrashGuard looks at the last start first, since BestRelease asks it which releases are
	// blocked.
	CrashGuard::CheckLastStart(newest, *proven);
	const Obj<Manifest> chosen = BestRelease(proven);
	// From here on releases can only add files, until AllowReleaseChange is called.
	findings.isOutdated = mayChangeRelease = false;
	Manifest::Use(chosen);
	CrashGuard::Begin();
	// The newest release keeps its files even if another one was chosen, as its download may still
	// be running. Without a known newest release nothing is removed.
	if(newest)
		RemoveUnusedDownloads({newest, proven, chosen});
}

// The newest release that is complete and has not failed. If there is none, the host's latest known one: its files are downloaded
// on the way.
Obj<Manifest> SyncRelease::BestRelease(const Obj<Manifest> &proven) const
{
	// Tried in order of preference. If the newest lacks a single needed file, the proven one is
	// next, then the packaged one. `newest` may be null here.
	for(const Obj<Manifest> &release : {newest, proven, Manifest::Packaged()}) {
		const bool isUsable = release && !CrashGuard::IsBlocked(*release) && LeadsToLobby(*release);
		if(isUsable && !FilesToDownload(*release, *proven).Size())
			return release;
	}
	if(newest)
		return newest;
	const Text manifest = DownloadFolder::Read(MANIFEST);
	return manifest.empty() ? proven : New<Manifest>(manifest);
}

// Only KNOWN falls back to UNKNOWN; a host found AWAY stays so.
LISTEN("res_sync_failed") { SyncRelease::ForgetRelease(); }

LISTEN("evt_lobby_arrival")
{
	SyncRelease::MarkProven();
	SyncRelease::TellOfFullDisk();
}

// New players pass the lobby quickly, on their way to their first table.
LISTEN("evt_enter_scene", const Text &scene)
{
	if(Where::PlaceOf(scene) == Place::TABLE)
		SyncRelease::MarkProven();
}

REFLECT(SyncRelease, Component) {}
}
