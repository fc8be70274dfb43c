/*
 * Fetches one file to a given path, with retries, and reports the end through onFinish. A good
 * answer ends it at once in OnDone; a failure is noticed in the next OnFrame, which tries the same
 * host again and then the other one. A full disk, or a request that could not be made, ends it
 * without a retry. Destroying the component cancels the request and reports nothing.
 */
#include "SyncOne.h"

#include "client/core/Global.h"
#include "engine/core/Log.h"
#include "engine/core/RunGuarded.h"

using namespace std;

namespace Rivu {
void SyncOne::Sync(const Text &fileName, const Progress &onProgress, const Finish &onFinish, const Text &savePath, int timeOut,
	int64_t size)
{
	// SyncMore tests the same switch before it starts a file, so it never gets this empty name.
	if(!Global::download())
		return onFinish("", true);

	Ref<SyncOne> download = Global::PersistentNode()->Add<SyncOne>();
	download->fileName = fileName;
	download->filePath = savePath;
	download->onProgress = onProgress;
	download->onFinish = onFinish;
	download->timeOut = timeOut;
	download->size = size;
	download->StartDownload();
}

void SyncOne::OnFrame()
{
	if(request && !request->IsDone()) {
		if(onProgress)
			onProgress(fileName, request->Progress());
		return;
	}
	if(request && request->IsGood())
		return End(ARRIVED);

	Log::Warning(fileName + ": " + (request ? request->Error() : "no place for it"));
	// The disk is full: another host would not help.
	if(!request || request->GetState() == HttpRequest::DISK_FULL)
		End(FAILED);
	else
		OnFailed();
}

void SyncOne::OnDestroy()
{
	// The request still refers to this component.
	if(Obj<HttpRequest> left = exchange(request, nullptr))
		left->Cancel();
	onProgress = nullptr;
	onFinish = nullptr;
}

void SyncOne::StartDownload()
{
	// Emptied first, so that after a failure to create the request OnFrame finds none and ends the
	// download.
	request = nullptr;
	RunGuarded("download", [&] {
		request = Http::GetToFile(ContentHosts::UrlOf(host, fileName), filePath, timeOut, size);
		request->onDone = {this, &SyncOne::OnDone};
	});
}

// After a success the next file starts at once; a retry waits for the next frame.
void SyncOne::OnDone(const HttpRequest &answer)
{
	// An answer of a request that is no longer the current one is passed over; OnDestroy empties
	// the member before it cancels.
	if(answer.IsGood() && request.Get() == &answer)
		End(ARRIVED);
}

void SyncOne::OnFailed()
{
	// A count of 2 allows two more tries; the third failure finds -1 and goes on to the other
	// host.
	if(--retryCount >= 0) {
		Log::Warning("SYNC RETRY  " + fileName);
		return StartDownload();
	}

	if(--serverCount >= 0 && ContentHosts::AreTwo()) {
		host = ContentHosts::Other(host);
		Log::Warning("SYNC SWITCH CDN " + fileName + " " + ContentHosts::AddressOf(host));
		// The other host gets the full number of retries after its first try.
		retryCount = RETRY_COUNT;
		return StartDownload();
	}

	Log::Warning("SYNC FAILED: " + fileName);
	End(FAILED);
}

void SyncOne::End(Result result)
{
	const bool hasArrived = result == ARRIVED;
	// Has to be read before the request is dropped below. The flag outlives this download, and a
	// later success does not clear it.
	isDiskFull |= !hasArrived && (!request || request->GetState() == HttpRequest::DISK_FULL);
	if(hasArrived)
		ContentHosts::BeginWith(host);
	request = nullptr;
	SetEnabled(false);
	Destroy(Ref<SyncOne>(this));
	if(hasArrived && onProgress)
		onProgress(fileName, 1);
	// Comes last, with the member already emptied, because the receiver may start the next file
	// from within this call.
	if(Finish finish = exchange(onFinish, nullptr))
		finish(fileName, hasArrived);
}

REFLECT(SyncOne, Component) {}
}
