#include "SyncRelease.h"

#include "BI.h"
#include "Bytes.h"
#include "Files.h"
#include "Global.h"
#include "Limits.h"
#include "Listen.h"
#include "Probation.h"
#include "SyncOne.h"
#include "Time.h"

using namespace std;

namespace Rivu {
namespace {
	// The latest release of the host, and the last release that reached the lobby.
	const Text MANIFEST = "manifest.txt", PROVEN = "lobby.txt";

	// The bundle that has all prices.
	const Text TABLES = "config";

	Text DigestOf(const Manifest &release, const Text &file) { return release.rows.Has(file) ? release.rows.At(file)->md5 : ""; }

	Text PathOf(const Text &file) { return Paths::Inside(Manifest::Folder(), file); }

	Text ReadManifest(const Text &file = MANIFEST)
	{
		Text text;
		if(Files::Exists(PathOf(file)))
			RunGuarded("release", [&] { text = Files::ReadBytes(PathOf(file)); });
		return text;
	}

	bool LeadsToLobby(const Manifest &release)
	{
		set<Text> groups = Manifest::Packaged()->Groups();
		groups.insert("lobby");
		return release.HasGroup("lobby") && !release.MissingFiles(groups).Size();
	}

	// The last release that reached the lobby, if it is complete; else the application's own.
	Obj<Manifest> ProvenRelease()
	{
		if(Text text = Manifest::ReadNote(PROVEN); !text.empty()) {
			if(Obj<Manifest> proven = New<Manifest>(text); LeadsToLobby(*proven))
				return proven;
		}
		return Manifest::Packaged();
	}

	// Files that the player lacks of a release: those of the packaged groups, and of all groups that are complete in the proven release.
	List<Obj<FileInfo>> FilesToDownload(const Manifest &release)
	{
		set<Text> groups = Manifest::Packaged()->Groups();
		groups.merge(ProvenRelease()->CompleteGroups());
		return release.MissingFiles(groups);
	}

	// Removes the downloads that belong to none of these releases.
	void RemoveUnusedDownloads(initializer_list<Obj<Manifest>> releases)
	{
		set<Text> kept;
		for(const Obj<Manifest> &release : releases) {
			for(auto [name, row] : release->rows)
				kept.insert(row->md5);
		}

		RunGuarded("release", [&] {
			if(!Files::Exists(Manifest::Folder()))
				return;
			Files::Listing listing = Files::List(Manifest::Folder());

			for(const Text &folder : listing.folders) {
				if(!kept.contains(folder))
					Files::RemoveFolder(PathOf(folder));
			}
			for(const Text &file : listing.files) {
				if(file != MANIFEST && file != PROVEN && file != Probation::BEGUN && file != Probation::FAILED)
					Files::Remove(PathOf(file));
			}
		});
	}
}

void SyncRelease::Sync(const Callback<void(bool)> &onFinish, const Callback<void(float)> &onProgress)
{
	const bool isNew = !running;
	if(isNew)
		running = Global::PersistentNode()->Add<SyncRelease>();
	running->waiting.push_back(onFinish);
	running->startTime = Time::RealTime();
	if(isNew) {
		SyncOne::ForgetDiskFull();
		running->onProgress = onProgress;
		running->host = SyncOne::FirstHost();
		running->SendRequest();
	}
}

bool SyncRelease::IsHostAway()
{
	constexpr double HOST_RETRY_SECONDS = 600;
	return Time::RealTime() - hostFailureTime < HOST_RETRY_SECONDS;
}

void SyncRelease::MarkProven()
{
	if(!Manifest::inForce)
		return;
	Probation::Suspend();
	Manifest::WriteNote(PROVEN, Manifest::inForce->text);
}

void SyncRelease::OnFrame()
{
	if(!waiting.empty() && Time::RealTime() - startTime > maxWaitSeconds &&
		LeadsToLobby(Manifest::inForce ? *Manifest::inForce : *ProvenRelease()))
		AnswerWaiting(false);
}

void SyncRelease::OnDestroy()
{
	waiting.clear();
	onProgress = nullptr;
}

void SyncRelease::SendRequest()
{
	Text url = SyncOne::Url(SyncOne::AddressOf(host), "status.txt") + SyncOne::UniqueSuffix();
	Log::Warning("Res SyncManifest from " + url);
	constexpr int TIMEOUT_SECONDS = 5;
	Http::Get(url, TIMEOUT_SECONDS, {this, &SyncRelease::OnStatus});
}

void SyncRelease::OnStatus(int code, Text text)
{
	if(running != Ref<SyncRelease>(this))
		return;
	if(code) {
		BI::ReportBi(CDN_DOWNLOAD_FAILED, {"cdnFileName", "status.txt", "errorCode", to_string(code)});
		Log::Warning(code == Http::REFUSED ? "sync status.txt return HttpError" : "sync status.txt return NetworkError");
		host = SyncOne::OtherHost(host);
		const bool isFirstFailure = !exchange(hasFailed, true);
		if(isFirstFailure && Global::cdnUrl1 != Global::cdnUrl2)
			return SendRequest();
		return End(code == Http::REFUSED);
	}

	Log::Warning("sync status.txt return " + text);
	SyncOne::SetFirstHost(host);
	md5 = Texts::Upper(Texts::Trim(text));
	if(md5.empty() || md5 == "0")
		return End(true);

	for(const Text &manifest : {Manifest::Packaged()->text, ReadManifest()}) {
		if(Bytes::Md5(manifest) == md5) {
			Log::Warning("manifest.txt is update-to-date");
			return DownloadMissing(manifest);
		}
	}

	Log::Warning("start to sync manifest.txt");
	constexpr int TIMEOUT_SECONDS = 60;
	SyncOne::Sync(MANIFEST, nullptr, {this, &SyncRelease::OnManifest}, PathOf(MANIFEST + ".new"), TIMEOUT_SECONDS, Limits::MANIFEST_BYTES);
}

void SyncRelease::OnManifest(Text, bool success)
{
	Text text = success ? ReadManifest(MANIFEST + ".new") : "";
	success = success && Bytes::Md5(text) == md5;
	Log::Warning(Text("sync manifest.txt return ") + (success ? "True" : "False"));
	if(!success)
		return End(false);
	RunGuarded("release", [&] { Files::WriteBytes(PathOf(MANIFEST), text, true); });
	DownloadMissing(text);
}

void SyncRelease::DownloadMissing(const Text &text)
{
	newest = New<Manifest>(text);
	List<Obj<FileInfo>> missing;
	if(mayChangeRelease)
		missing = FilesToDownload(*newest);
	if(missing.Size())
		SyncMore::Sync(missing, onProgress, {this, &SyncRelease::OnFiles});
	else
		End(true);
}

// Content must not change during play: a new release comes into force only if it keeps all files that are already here.
void SyncRelease::AddNewFiles()
{
	isOutdated = false;
	for(auto [name, row] : Manifest::inForce->rows)
		isOutdated |= row->LocateCopy() && (!newest->rows.Has(name) || newest->rows.At(name)->md5 != row->md5);
	if(!isOutdated)
		Manifest::PutInForce(newest);
}

void SyncRelease::OnFiles(bool) { End(true); }

void SyncRelease::AnswerWaiting(bool success)
{
	if(waiting.empty())
		return;
	if(mayChangeRelease)
		ChooseRelease();
	else if(newest)
		AddNewFiles();

	if(newest)
		arePricesOld = DigestOf(*newest, TABLES) != DigestOf(*Manifest::inForce, TABLES);
	SyncMore::SetHostKnown(success);
	lastCheckTime = Time::RealTime();
	hostFailureTime = success ? Time::NEVER : lastCheckTime;

	for(const auto &finish : exchange(waiting, {}))
		finish(success);
}

void SyncRelease::End(bool success)
{
	// A callback may start the next check at once.
	running = nullptr;
	Destroy(Ref<SyncRelease>(this));
	AnswerWaiting(success);
}

void SyncRelease::ChooseRelease()
{
	Obj<Manifest> proven = ProvenRelease(), chosen;
	Probation::JudgeLastStart(newest, *proven);
	for(const Obj<Manifest> &release : {newest, proven, Manifest::Packaged()}) {
		if(!chosen && release && !Probation::IsBarred(*release) && LeadsToLobby(*release) && !FilesToDownload(*release).Size())
			chosen = release;
	}

	// If no release is complete, the latest known one of the host is used, and its files are downloaded.
	if(!chosen)
		chosen = newest;
	if(!chosen) {
		Text manifest = ReadManifest();
		chosen = manifest.empty() ? proven : New<Manifest>(manifest);
	}

	isOutdated = mayChangeRelease = false;
	Manifest::PutInForce(chosen);
	Probation::Begin();
	if(newest)
		RemoveUnusedDownloads({newest, proven, chosen});
}

LISTEN("evt_lobby_arrival", Args) { SyncRelease::MarkProven(); }

// New players pass the lobby quickly, on their way to their first table.
LISTEN("evt_enter_scene", Args args)
{
	if(args.At(0).As<Text>() == "game")
		SyncRelease::MarkProven();
}

REFLECT(SyncRelease, Component) {}
}
