/*
 * Downloads a batch of files side by side and reports once at the end. Sync claims the rows that
 * nobody else is fetching and starts the first few; each file that ends makes room for the next
 * pending one. The row itself checks what has arrived, after which the file is announced or
 * removed. The batch ends when its own files are done and no row is still being fetched elsewhere,
 * which OnFrame keeps checking.
 */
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
void SyncMore::Sync(const SharedList<Obj<FileInfo>> &rows, const Callback<void(float)> &onProgress, const Callback<void(bool)> &onFinish)
{
	if(!Global::download())
		return onFinish.CallIfAlive(true);

	SyncOne::ForgetDiskFull();
	Ref<SyncMore> batch = Global::PersistentNode()->Add<SyncMore>();
	batch->onProgress = onProgress;
	batch->onFinish = onFinish;
	batch->rows = rows;

	for(const Obj<FileInfo> &row : rows) {
		// Rows that are ready or claimed elsewhere are not fetched here, but they stay in rows and
		// count for the progress and the result.
		if(row->BeginDownload()) {
			batch->fileHashSet[row->file] = row;
			batch->pendingList.push_back(row->file);
		}
	}

	for(int i = 0; i < MAX_CONCURRENCY && !batch->pendingList.empty(); ++i)
		batch->BeginNext();
}

void SyncMore::BeginNext()
{
	// A file of 5,000,000 bytes gets 500 seconds on top of TIME_OUT.
	constexpr int64_t MIN_BYTES_PER_SECOND = 10'000;
	const Obj<FileInfo> row = fileHashSet.at(pendingList.front());
	pendingList.pop_front();

	// Large files may take longer on a slow connection; a silent connection times out anyway.
	const int timeout = SyncOne::TIME_OUT + int(clamp<int64_t>(row->size, 0, INT32_MAX) / MIN_BYTES_PER_SECOND);
	SyncOne::Sync(row->file, {this, &SyncMore::OnFileProgress}, {this, &SyncMore::OnFileFinish}, row->TargetPath(), timeout,
		row->size > 0 ? row->size : Limits::FILE_BYTES);
}

void SyncMore::OnFileProgress(Text file, float fraction)
{
	fileProgress[file] = fraction;
	float sum = 0;
	// Averages files, not bytes: of four files, two ready, one half done and one not begun give
	// 2.5 / 4 = 0.625. A file that another batch fetches counts as 0 until it is ready.
	for(const Obj<FileInfo> &row : rows)
		sum += row->IsReady() ? 1 : fileProgress[row->file];
	onProgress.CallIfAlive(sum / float(rows.Size()));
}

void SyncMore::OnFileFinish(Text file, bool success)
{
	// The name has to be in the set still, so a file may report its end only once. It is taken out
	// before EndWhenComplete, which waits for an empty set.
	const Obj<FileInfo> row = fileHashSet.extract(file).mapped();
	if(row->EndDownload(success))
		AcceptFile(row);
	else
		RejectFile(row);

	if(pendingList.empty())
		EndWhenComplete();
	else
		BeginNext();
}

void SyncMore::EndWhenComplete()
{
	auto isComing = [](const Obj<FileInfo> &row) { return row->state() == FileInfo::FILE_STATE_SYNC; };
	auto isMissing = [](const Obj<FileInfo> &row) { return !row->IsReady(); };
	if(!fileHashSet.empty() || rows.HasAny(isComing))
		return;

	SetEnabled(false);
	Destroy(Ref<SyncMore>(this));
	onProgress = nullptr;
	// The callback is emptied before it runs, so this batch can't report twice even if the call
	// leads back here.
	exchange(onFinish, nullptr).CallIfAlive(!rows.HasAny(isMissing));
}

void SyncMore::AcceptFile(const Obj<FileInfo> &row)
{
	// Scripts of a downloaded bundle run only while the bundle has this MD5.
	RunGuarded("md5", [&] { Files::WriteText(row->path() + ".md5", row->md5); });
	// A row that the release in use did not take over keeps its file on disk, but is not
	// announced.
	if(Manifest::inUse() && Manifest::inUse()->rows.Get(row->file) == row)
		Manifest::AnnounceDownloads();
}

void SyncMore::RejectFile(const Obj<FileInfo> &row)
{
	RunGuarded("download", [&] { Files::Remove(row->TargetPath()); });
	Log::Warning("not synced: " + row->file + " " + row->md5);
	RunGuarded("sync", [&] { EventCenter::Trigger("res_sync_failed", {row->file}); });
}

REFLECT(SyncMore, Component) {}
}
