#include "SyncMore.h"

#include "SyncOne.h"
#include "client/core/EventCenter.h"
#include "client/core/Global.h"
#include "engine/core/Limits.h"
#include "engine/core/Log.h"
#include "engine/core/RunGuarded.h"
#include "engine/system/Files.h"

using namespace std;

namespace Rivu {
void SyncMore::Sync(const List<Obj<FileInfo>> &rows, const Callback<void(float)> &onProgress, const Callback<void(bool)> &onFinish)
{
	if(!Global::download)
		return onFinish.CallIfAlive(true);

	SyncOne::ForgetDiskFull();
	Ref<SyncMore> batch = Global::PersistentNode()->Add<SyncMore>();
	batch->onProgress = onProgress;
	batch->onFinish = onFinish;
	batch->rows = rows;

	for(const Obj<FileInfo> &row : rows) {
		if(row->BeginDownload()) {
			batch->fileHashSet[row->file] = row;
			batch->fileProgress[row->file] = 0;
			batch->pendingList.push_back(row->file);
		}
	}

	for(int i = 0; i < MAX_CONCURRENCY && !batch->pendingList.empty(); ++i)
		batch->BeginNext();
}

void SyncMore::BeginNext()
{
	constexpr int64_t MIN_BYTES_PER_SECOND = 10'000;
	const Text file = pendingList.front();
	pendingList.pop_front();

	// Large files may take longer on a slow connection; a silent connection times out anyway.
	const int64_t size = fileHashSet.at(file)->size;
	const int timeout = SyncOne::TIME_OUT + int(clamp<int64_t>(size, 0, INT32_MAX) / MIN_BYTES_PER_SECOND);
	const Text path = fileHashSet.at(file)->TargetPath();
	SyncOne::Sync(file, {this, &SyncMore::OnFileProgress}, {this, &SyncMore::OnFileFinish}, path, timeout,
		size > 0 ? size : Limits::FILE_BYTES);
}

void SyncMore::OnFileProgress(Text file, float fraction)
{
	fileProgress[file] = fraction;
	float sum = 0;
	for(const Obj<FileInfo> &row : rows)
		sum += row->IsReady() ? 1 : fileProgress[row->file];
	onProgress.CallIfAlive(sum / float(rows.Size()));
}

void SyncMore::OnFileFinish(Text file, bool success)
{
	Obj<FileInfo> row = fileHashSet.at(file);
	fileHashSet.erase(file);
	if(row->EndDownload(success))
		AcceptFile(file, row);
	else
		RejectFile(file, row);

	if(pendingList.empty())
		EndWhenComplete();
	else
		BeginNext();
}

void SyncMore::EndWhenComplete()
{
	auto isComing = [](const Obj<FileInfo> &row) { return row->state == FileInfo::FILE_STATE_SYNC; };
	auto isMissing = [](const Obj<FileInfo> &row) { return !row->IsReady(); };
	if(!fileHashSet.empty() || rows.HasAny(isComing))
		return;

	SetEnabled(false);
	Destroy(Ref<SyncMore>(this));
	onProgress = nullptr;
	exchange(onFinish, nullptr).CallIfAlive(!rows.HasAny(isMissing));
}

void SyncMore::AcceptFile(const Text &file, Obj<FileInfo> row)
{
	// Scripts of a downloaded bundle run only while the bundle has this MD5.
	RunGuarded("md5", [&] { Files::WriteText(row->path() + ".md5", row->md5); });
	if(Manifest::inUse() && Manifest::inUse()->rows.Get(file) == row)
		Manifest::AnnounceDownloads();
}

void SyncMore::RejectFile(const Text &file, Obj<FileInfo> row)
{
	RunGuarded("download", [&] { Files::Remove(row->TargetPath()); });
	Log::Warning("not synced: " + file + " " + row->md5);
	RunGuarded("sync", [&] { EventCenter::Trigger("res_sync_failed", {file}); });
}

REFLECT(SyncMore, Component) {}
}
