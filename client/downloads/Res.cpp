#include "Res.h"

#include "Asset.h"
#include "BI.h"
#include "Bytes.h"
#include "EventCenter.h"
#include "Files.h"
#include "Global.h"
#include "SDKInterface.h"
#include "SyncOne.h"
#include "Time.h"

using namespace std;

namespace Rivu {
namespace {
	const Text MANIFEST = "manifest.txt";

	bool IsSame(const Text &md5, const Text &other) { return !md5.empty() && Texts::Lower(md5) == Texts::Lower(other); }

	Text Joined(const vector<Text> &names)
	{
		List<Text> all;
		for(const Text &name : names)
			all.Add(name);
		return Texts::Join(all, ",");
	}
}

// The way to a new manifest: what the host says of it, then the manifest itself.
struct Res::ManifestSync : Shared {
	explicit ManifestSync(Finish f) : finish(std::move(f)) {}

	void Ask()
	{
		Text url = SyncOne::Url(SyncOne::Host(isAtFallback), "status.txt") + SyncOne::Moment();
		Log::Warning("Res SyncManifest from " + url);
		Http::Get(url, 5, {this, &ManifestSync::OnStatus});
	}

	void OnStatus(int code, Text text)
	{
		if(code) {
			BI::ReportBi(CDN_DOWNLOAD_FAILED, {"cdnFileName", "status.txt", "errorCode", to_string(code)});
			Log::Warning(code == Http::REFUSED ? "sync status.txt return HttpError" : "sync status.txt return NetworkError");
			isAtFallback = !isAtFallback;
			if(!exchange(isAsked, true) && Global::cdnUrl1 != Global::cdnUrl2)
				return Ask();
			return End(code == Http::REFUSED);
		}
		Log::Warning("sync status.txt return " + text);
		SyncOne::startsAtFallback = isAtFallback;
		md5 = Texts::Trim(text);
		Text local = GetFileMD5FromPersistentDataPath(MANIFEST);
		if(md5.empty() || md5 == "0" || IsSame(md5, local.empty() ? Bytes::Md5(SDKInterface::Inst().readAssetFile(MANIFEST)) : local)) {
			Log::Warning("manifest.txt is update-to-date");
			if(!local.empty() && IsSame(md5, local))
				Confirm();
			return End(true);
		}
		Log::Warning("start to sync manifest.txt");
		SyncOne::Sync(MANIFEST, nullptr, {this, &ManifestSync::OnManifest}, TemporaryName(MANIFEST), 60);
	}

	void OnManifest(Text, bool success)
	{
		success = success && Accept(MANIFEST, md5);
		if(success)
			Confirm();
		Log::Warning(Text("sync manifest.txt return ") + (success ? "True" : "False"));
		End(success);
	}

	void End(bool success)
	{
		// Without a host the last one holds.
		if(success || !localManifest)
			LoadManifest();
		if(success)
			DropUnknown();
		syncManifestFlag = success;
		away = success ? -1e9 : Time::RealTime();
		finish(success);
	}

	Finish finish;
	bool isAtFallback = SyncOne::startsAtFallback, isAsked = false;
	Text md5;
};

void Res::SyncManifest(const Finish &finish)
{
	if(syncManifestFlag || !Global::download) {
		Log::Warning("SyncManifest pass");
		return finish(true);
	}
	constexpr double MOMENT = 60;
	if(Time::RealTime() - away < MOMENT && CanPlayWithout({"lobby"}))
		return finish(false);
	SyncOne::isFull = false;
	New<ManifestSync>(finish)->Ask();
}

// The digest beside the old file goes first and the new one comes last: whenever this is cut short, the next start
// reckons anew.
bool Res::Accept(const Text &file, const Text &md5)
{
	Text path = GetPersistentFilePath(file), fresh = GetPersistentFilePath(TemporaryName(file));
	// A film that was still on its way at the last start comes twice: the first to be there has put it in its place.
	bool isWhole = !Files::Exists(fresh);
	Guarded("download", [&] {
		if(isWhole)
			return;
		if((isWhole = IsSame(md5, Files::Md5(fresh)))) {
			Files::Remove(path + ".md5");
			Files::Rename(fresh, path);
		}
		else {
			Log::Warning(file + " on the host is not the one that its manifest or status.txt names");
			Files::Remove(fresh);
		}
	});
	return isWhole && IsSame(md5, UpdateMD5ForPersistentDataPath(file));
}

void Res::Confirm()
{
	Guarded("manifest", [] { Files::WriteText(Beside(), Bytes::Md5(SDKInterface::Inst().readAssetFile(MANIFEST))); });
}

void Res::LoadManifest()
{
	Text path = GetPersistentFilePath(MANIFEST);
	Manifest before = localManifest;
	bool isConfirmed = Files::Exists(path) && Files::Exists(Beside()) && Files::ReadText(Beside()) == Bytes::Md5(SDKInterface::Inst().readAssetFile(MANIFEST));
	if(isConfirmed && Guarded("manifest", [&] { localManifest = ParseManifest(Files::ReadText(path)); })) {
		// What is on its way is not fetched twice.
		if(before)
			for(auto [name, row] : before)
				if(row->state == FILE_STATE_SYNC && localManifest.Has(name) && localManifest.At(name)->md5 == row->md5)
					localManifest.Set(name, row);
		return Log::Warning("load manifest from " + path);
	}
	Log::Warning("load manifest from the package");
	localManifest = AssetManifest();
}

void Res::Forget()
{
	for(Ref<SyncMore> batch : Global::Holder()->GetAll<SyncMore>())
		DestroyNow(batch);
	for(Ref<SyncOne> file : Global::Holder()->GetAll<SyncOne>())
		DestroyNow(file);
	ResetManifest();
	localManifest = assetManifest = nullptr;
}

// A word alone begins a group; a file has a name, a size and a digest.
Res::Manifest Res::ParseManifest(const Text &text)
{
	// No disk takes longer ones, with what is written beside them.
	constexpr size_t LONGEST = 200;
	Manifest manifest;
	Text group;
	istringstream lines(text);
	for(Text line; getline(lines, line); ) {
		istringstream in(line);
		Text name, size, md5;
		in >> name >> size >> md5;
		if(size.empty())
			group = name.empty() ? group : name;
		else if(md5.empty() || name.size() > LONGEST || name.find_first_of(string_view("/\\:\0", 4)) != Text::npos || name.starts_with("."))
			Log::Warning("no file of the manifest: " + line);
		else {
			Obj<FileInfo> row = New<FileInfo>();
			row->file = name;
			row->group = group;
			Texts::TryInt64(size, row->size);
			row->md5 = md5;
			manifest.Set(name, row);
		}
	}
	Log::Info("ParseManifest OK");
	return manifest;
}

const Res::Manifest &Res::AssetManifest()
{
	if(!assetManifest)
		assetManifest = ParseManifest(SDKInterface::Inst().readAssetFile(MANIFEST));
	return assetManifest;
}

void Res::Drop(const Text &file)
{
	Text path = GetPersistentFilePath(file);
	if(!Files::Exists(path))
		return;
	Guarded("download", [&] {
		Files::Remove(path);
		Files::Remove(path + ".md5");
	});
	Asset::Release(file);
	Guarded("sync", [&] { EventCenter::Trigger("res_sync_success", {file}); });
}

void Res::DropUnknown()
{
	Text folder = filesystem::path(GetPersistentFilePath(MANIFEST)).parent_path();
	if(Files::Exists(folder))
		Guarded("download", [&] {
			for(const Text &file : Files::List(folder).files)
				if(file != MANIFEST && file.find('.') == Text::npos && !localManifest.Has(file))
					Drop(file);
		});
}

bool Res::IsReady(FileInfo &row)
{
	if(row.state != FILE_STATE_READY) {
		bool isPackaged = IsSame(row.md5, GetFileMD5FromStreamingAssets(row.file));
		if(isPackaged || IsSame(row.md5, GetFileMD5FromPersistentDataPath(row.file))) {
			row.path = isPackaged ? GetStreamingAssetsFilePath(row.file) : GetPersistentFilePath(row.file);
			row.state = FILE_STATE_READY;
			if(isPackaged)
				Drop(row.file);
			// Whoever was stopped while he wrote it down.
			if(!isPackaged && !Files::Exists(row.path + ".md5"))
				UpdateMD5ForPersistentDataPath(row.file);
		}
	}
	return row.state == FILE_STATE_READY;
}

int64_t Res::CheckGroups(List<Obj<FileInfo>> missing, const vector<Text> &groupNames)
{
	int64_t size = 0;
	if(localManifest)
		for(auto [name, row] : localManifest)
			if(ranges::find(groupNames, row->group) != groupNames.end() && !IsReady(*row)) {
				size += row->size;
				if(missing)
					missing.Add(row);
			}
	return size;
}

int64_t Res::Start(const List<Obj<FileInfo>> &missing, int64_t size, const Progress &progress, const Finish &finish)
{
	if(missing.Size())
		SyncMore::Sync(missing, progress, finish);
	else
		finish(true);
	return size;
}

struct Res::GroupSync : Shared {
	GroupSync(Progress p, Finish f, vector<Text> names) : progress(std::move(p)), finish(std::move(f)), groupNames(std::move(names)) {}
	void OnManifest(bool success)
	{
		if(success)
			SyncGroups(progress, finish, groupNames);
		else
			finish(false);
	}

	Progress progress;
	Finish finish;
	vector<Text> groupNames;
};

int64_t Res::SyncGroups(const Progress &progress, const Finish &finish, const vector<Text> &groupNames)
{
	List<Obj<FileInfo>> missing;
	int64_t size = CheckGroups(missing, groupNames);
	if(missing.Size() && !syncManifestFlag && Global::download) {
		SyncManifest({New<GroupSync>(progress, finish, groupNames).Get(), &GroupSync::OnManifest});
		return size;
	}
	Text files;
	for(const Obj<FileInfo> &row : missing)
		files += " " + row->file;
	Log::Warning((missing.Size() ? "start to sync groups " : "sync groups pass ") + Joined(groupNames) + files);
	return Start(missing, size, progress, finish);
}

int64_t Res::SyncAssetBundle(const Progress &progress, const Finish &finish, const vector<Text> &bundleNames)
{
	List<Obj<FileInfo>> missing;
	int64_t size = 0;
	for(const Text &name : bundleNames)
		if(localManifest && localManifest.Has(name) && !IsReady(*localManifest.At(name))) {
			missing.Add(localManifest.At(name));
			size += localManifest.At(name)->size;
		}
	return Start(missing, size, progress, finish);
}

// What the program brought has whole groups: a file that has come to one of these since then is missed where it shows only.
bool Res::IsAddition(const FileInfo &row)
{
	if(AssetManifest().Has(row.file))
		return false;
	for(auto [name, known] : AssetManifest())
		if(known->group == row.group)
			return true;
	return false;
}

bool Res::CanPlayWithout(const vector<Text> &groupNames, Missing most)
{
	bool isKnown = false;
	if(localManifest)
		for(auto [name, row] : localManifest)
			isKnown = isKnown || ranges::find(groupNames, row->group) != groupNames.end();
	if(!isKnown)
		return false;
	List<Obj<FileInfo>> missing;
	CheckGroups(missing, groupNames);
	for(const Obj<FileInfo> &row : missing) {
		const Text &file = row->file;
		bool isForEarsOrFilm = file.find("audio") != Text::npos || file.ends_with(".mp4");
		if(!isForEarsOrFilm && (most == MEDIA || (!IsAddition(*row) && !Files::Exists(GetPersistentFilePath(file)) && !Files::Exists(GetStreamingAssetsFilePath(file)))))
			return false;
	}
	return true;
}

Text Res::GetPersistentFilePath(const Text &file) { return Asset::CachedPath(file); }
Text Res::GetStreamingAssetsFilePath(const Text &file) { return Asset::PackagedPath(file); }
Text Res::GetFileMD5FromStreamingAssets(const Text &file) { return AssetManifest().Has(file) ? AssetManifest().At(file)->md5 : ""; }

Text Res::GetFileMD5FromPersistentDataPath(const Text &file)
{
	// What was written down in another run may no longer be true; a file that has not changed in this one is still the same.
	static map<Text, pair<filesystem::file_time_type, Text>> reckoned;
	Text path = GetPersistentFilePath(file);
	error_code isMissing;
	filesystem::file_time_type time = filesystem::last_write_time(path, isMissing);
	if(isMissing)
		return "";
	auto &[when, md5] = reckoned[path];
	if(md5.empty() || when != time)
		Guarded("digest", [&] { md5 = Files::Md5(path); });
	when = time;
	return md5;
}

Text Res::UpdateMD5ForPersistentDataPath(const Text &file)
{
	Text path = GetPersistentFilePath(file), md5;
	Guarded("digest", [&] {
		Files::Remove(path + ".md5");
		md5 = Files::Md5(path);
		// On a full disk it is reckoned again next time.
		Files::WriteText(path + ".md5", md5);
	});
	return md5;
}

void Res::CleanOldResource()
{
	for(const Text &version : Global::oldVersions)
		if(version != Global::cdnVer)
			Guarded("clean old resources", [&] { Files::RemoveFolder(Paths::Inside(Paths::Persistent(), version)); });
}

void SyncMore::Sync(const List<Obj<Res::FileInfo>> &rows, const Res::Progress &onProgress, const Res::Finish &onFinish)
{
	if(!Global::download)
		return onFinish ? onFinish(true) : void();
	SyncOne::isFull = false;
	Ref<SyncMore> batch = Global::Holder()->Add<SyncMore>();
	batch->onProgress = onProgress;
	batch->onFinish = onFinish;
	for(const Obj<Res::FileInfo> &row : rows)
		if(row->state == Res::FILE_STATE_INIT) {
			row->state = Res::FILE_STATE_SYNC;
			batch->fileHashSet[row->file] = row;
			batch->fileProgress[row->file] = 0;
			batch->pendingList.push_back(row->file);
		}
	if(batch->pendingList.empty()) {
		Destroy(batch);
		return onFinish ? onFinish(false) : void();
	}
	for(int i = 0; i < MAX_CONCURRENCY && !batch->pendingList.empty(); ++i)
		batch->Begin(Text(batch->pendingList.front()));
}

void SyncMore::Begin(const Text &file)
{
	pendingList.pop_front();
	// A slow connection may take its time; one that is silent times out.
	constexpr int64_t SLOWEST = 10'000;
	int64_t size = fileHashSet.at(file)->size;
	SyncOne::Sync(file, {this, &SyncMore::OnFileProgress}, {this, &SyncMore::OnFileFinish}, Res::TemporaryName(file),
		SyncOne::TIME_OUT + int(clamp<int64_t>(size, 0, INT32_MAX) / SLOWEST), size > 0 ? size : INT64_MAX);
}

void SyncMore::OnFileProgress(Text file, float fraction)
{
	fileProgress[file] = fraction;
	float sum = 0;
	for(const auto &[name, progress] : fileProgress)
		sum += progress;
	if(onProgress)
		onProgress(sum / float(fileProgress.size()));
}

void SyncMore::OnFileFinish(Text file, bool success)
{
	Obj<Res::FileInfo> row = fileHashSet.at(file);
	fileHashSet.erase(file);
	success = success && Res::Accept(file, row->md5);
	if(success) {
		row->state = Res::FILE_STATE_READY;
		row->path = Res::GetPersistentFilePath(file);
		row->modify = true;
		Asset::Release(file);
	}
	else {
		Res::ResetManifest();
		Log::Warning("not synced: " + file + " " + row->md5);
		row->state = Res::FILE_STATE_INIT;
		++row->retry;
		failedFiles.push_back(file);
	}
	// Whoever fails over this file does not hold up the others.
	Guarded("sync", [&] { EventCenter::Trigger(success ? "res_sync_success" : "res_sync_failed", {file}); });

	if(!pendingList.empty())
		return Begin(Text(pendingList.front()));
	if(!fileHashSet.empty())
		return;
	Destroy(Ref<SyncMore>(this));
	onProgress = nullptr;
	if(Res::Finish finish = exchange(onFinish, nullptr))
		finish(failedFiles.empty());
}

REFLECT(Res, Shared) { STATICS(ResetManifest, GetPersistentFilePath, GetStreamingAssetsFilePath, GetFileMD5FromPersistentDataPath, GetFileMD5FromStreamingAssets); }
REFLECT(SyncMore, Component) {}
}
