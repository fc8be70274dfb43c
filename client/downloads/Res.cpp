/*
 * Finds out which files a part of the game still lacks, and starts their download. Group or file
 * names are looked up in the manifest in use, rows with a valid copy drop out, and the rest go to
 * SyncMore as one batch. While the host's release is not known, SyncGroups first has SyncRelease
 * ask for it and then starts over. The state behind all this lies in Manifest, SyncRelease and the
 * download components, not here.
 */
#include "Res.h"

#include "DownloadFolder.h"
#include "SyncOne.h"
#include "SyncRelease.h"
#include "client/core/Global.h"
#include "engine/assets/Catalog.h"
#include "engine/core/Log.h"
#include "engine/core/RunGuarded.h"
#include "engine/scene/Time.h"
#include "engine/system/Files.h"
#include "engine/system/Paths.h"

using namespace std;

namespace Rivu {
namespace {
	// Files of these groups that have to be downloaded.
	SharedList<Obj<FileInfo>> MissingFiles(const vector<Text> &groupNames)
	{
		if(!Manifest::inUse())
			return {};
		return Manifest::inUse()->MissingFiles({groupNames.begin(), groupNames.end()});
	}

	int64_t SizeOf(const SharedList<Obj<FileInfo>> &files)
	{
		int64_t size = 0;
		for(const Obj<FileInfo> &row : files)
			size += row->size;
		return size;
	}

	int64_t StartDownload(const SharedList<Obj<FileInfo>> &missing, const Res::Progress &progress, const Res::Finish &finish)
	{
		const int64_t size = SizeOf(missing);
		// With nothing missing, finish runs before the size is returned, so a callback can't count
		// on the caller knowing the size yet.
		if(missing.Size())
			SyncMore::Sync(missing, progress, finish);
		else
			finish.CallIfAlive(true);
		return size;
	}
}

void Res::SyncManifest(const Finish &finish, const Progress &progress)
{
	if(SyncRelease::IsHostKnown() || !Global::download()) {
		Log::Warning("SyncManifest pass");
		return finish(true);
	}
	// Gives up at once only if the lobby lacks nothing but sounds and films; otherwise the host is
	// asked even while it counts as away.
	if(SyncRelease::IsHostAway() && CanPlayWithout({"lobby"}))
		return finish(false);
	SyncRelease::Sync(finish, progress);
}

void Res::ResetManifest() { SyncRelease::ForgetRelease(); }

void Res::SyncForLogin(const Finish &finish)
{
	constexpr double FRESH_SECONDS = 30;
	// A check 12 seconds ago is still fresh; one 45 seconds ago first allows a change of release.
	if(Time::RealTime() - SyncRelease::LastCheckTime() > FRESH_SECONDS)
		SyncRelease::AllowReleaseChange();
	SyncManifest(finish);
}

void Res::UsePackagedContent()
{
	for(Ref<SyncRelease> release : Global::PersistentNode()->GetAll<SyncRelease>())
		DestroyNow(release);
	for(Ref<SyncMore> batch : Global::PersistentNode()->GetAll<SyncMore>())
		DestroyNow(batch);
	for(Ref<SyncOne> file : Global::PersistentNode()->GetAll<SyncOne>())
		DestroyNow(file);
	SyncRelease::AllowReleaseChange();
	// The destroyed batches leave their rows in FILE_STATE_SYNC, where BeginDownload would refuse
	// them. Dropping the manifests lets the next start begin with new rows.
	Manifest::UsePackagedRelease();
}

int64_t Res::SyncAssetBundle(const Progress &progress, const Finish &finish, const vector<Text> &bundleNames)
{
	SharedList<Obj<FileInfo>> missing;
	// Without a release, or for names that it does not list, nothing counts as missing, and finish
	// reports success.
	if(Manifest::inUse()) {
		for(const Text &name : bundleNames) {
			Obj<FileInfo> row = Manifest::inUse()->rows.Get(name);
			if(!row)
				continue;
			row->LocateCopy();
			if(!row->IsReady())
				missing.Add(row);
		}
	}

	return StartDownload(missing, progress, finish);
}

int64_t Res::SyncGroups(const Progress &progress, const Finish &finish, const vector<Text> &groupNames)
{
	const SharedList<Obj<FileInfo>> missing = MissingFiles(groupNames);
	if(missing.Size() && !SyncRelease::IsHostKnown() && Global::download()) {
		// Captures copies, because the caller's arguments may be gone when the answer comes. After
		// a failed sync no file is tried.
		const Finish syncAgain = [=](bool success) {
			if(success)
				SyncGroups(progress, finish, groupNames);
			else
				finish.CallIfAlive(false);
		};
		SyncRelease::Sync(syncAgain, nullptr);
		// The size according to the release in use; the second pass may find other files once the
		// host has answered.
		return SizeOf(missing);
	}

	Text files;
	for(const Obj<FileInfo> &row : missing)
		files += " " + row->file;
	Log::Warning((missing.Size() ? "start to sync groups " : "sync groups pass ") + Texts::Join(groupNames, ",") + files);
	return StartDownload(missing, progress, finish);
}

int64_t Res::CheckGroups(const vector<Text> &groupNames) { return SizeOf(MissingFiles(groupNames)); }

bool Res::CanPlayWithout(const vector<Text> &groupNames)
{
	// Reads inUse without a check, so the condition below has to test for null before it uses
	// this.
	auto isRegistered = [](const Text &group) { return Manifest::inUse()->HasGroup(group); };
	if(!Manifest::inUse() || ranges::none_of(groupNames, isRegistered))
		return false;

	for(const Obj<FileInfo> &row : MissingFiles(groupNames)) {
		// With intro.mp4 and audio_main.ab missing the game can go on; a missing lobby.ab as well
		// makes the answer false.
		const bool isSoundOrFilm = Texts::Contains(row->file, "audio") || row->file.ends_with(".mp4");
		if(!isSoundOrFilm)
			return false;
	}
	return true;
}

Text Res::GetPersistentFilePath(const Text &file)
{
	Obj<FileInfo> row = Manifest::inUse() ? Manifest::inUse()->rows.Get(file) : nullptr;
	// A listed file lies in a folder named by its MD5, any other directly in the download folder.
	return row ? row->TargetPath() : DownloadFolder::PathOf(file);
}

Text Res::GetStreamingAssetsFilePath(const Text &file) { return Catalog::PackagedPath(file); }

Text Res::GetFileMD5FromStreamingAssets(const Text &file) { return Manifest::Packaged()->Md5Of(file); }

Text Res::GetFileMD5FromPersistentDataPath(const Text &file) { return DownloadFolder::Md5AtPath(GetPersistentFilePath(file)); }

Text Res::UpdateMD5ForPersistentDataPath(const Text &file)
{
	Text path = GetPersistentFilePath(file), md5;
	RunGuarded("md5", [&] {
		// Hashes the file anew instead of asking Md5AtPath, which may answer from its cache. The
		// result is set before the write, so it does not depend on the .md5 file.
		md5 = Files::Md5(path);
		Files::WriteText(path + ".md5", md5);
	});
	return md5;
}

void Res::CleanOldResource()
{
	for(const Text &version : Global::oldVersions) {
		// Each folder has a guard of its own, so one that can't be removed does not keep the
		// others. The current version stays even if it is listed.
		if(version != Global::cdnVer())
			RunGuarded("clean old resources", [&] { Files::RemoveFolder(Paths::Inside(Paths::Persistent(), version)); });
	}
}

REFLECT(Res, Shared)
{
	STATICS(ResetManifest, CleanOldResource, GetPersistentFilePath, GetStreamingAssetsFilePath, GetFileMD5FromPersistentDataPath,
		GetFileMD5FromStreamingAssets);
}
}
