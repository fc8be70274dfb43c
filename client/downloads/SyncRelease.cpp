#include "SyncRelease.h"

#include "BI.h"
#include "Bytes.h"
#include "Files.h"
#include "Global.h"
#include "Listen.h"
#include "SyncOne.h"
#include "Time.h"

using namespace std;

namespace Rivu {
namespace {
	// MANIFEST: the latest release of the host. PROVEN: the last release that reached the lobby, below the digest of the application's own.
	// BEGUN: the digest of the release that the last start chose, until it reaches the lobby.
	const Text MANIFEST = "manifest.txt", PROVEN = "lobby.txt", BEGUN = "begun.txt";

	Text PathOf(const Text &file) { return Paths::Join(Manifest::Folder(), file); }
	Text ReadFile(const Text &file)
	{
		Text text;
		if(Files::Exists(PathOf(file)))
			Guarded("release", [&] { text = Files::ReadBytes(PathOf(file)); });
		return text;
	}
	void WriteFile(const Text &file, const Text &text)
	{
		if(ReadFile(file) != text)
			Guarded("release", [&] { Files::WriteBytes(PathOf(file), text, true); });
	}

	vector<Text> PackagedGroups()
	{
		vector<Text> groups;
		for(auto [name, row] : Manifest::Packaged()->rows)
			groups.push_back(row->group);
		return groups;
	}

	bool LeadsToLobby(const Manifest &release)
	{
		vector<Text> groups = PackagedGroups();
		groups.push_back("lobby");
		return release.Has("lobby") && !release.Missing(groups).Size();
	}

	// The last release that reached the lobby, if it is complete and the application is still the same; else the application's own.
	Obj<Manifest> Proven()
	{
		Text text = ReadFile(PROVEN), heading = Manifest::Packaged()->Md5() + "\n";
		if(text.starts_with(heading))
			if(Obj<Manifest> proven = New<Manifest>(text.substr(heading.size())); LeadsToLobby(*proven))
				return proven;
		return Manifest::Packaged();
	}

	// Files that the player lacks of a release: those of the packaged groups, and of all groups that are complete in the proven release.
	List<Obj<FileInfo>> Lacking(const Manifest &release)
	{
		vector<Text> groups = PackagedGroups();
		Obj<Manifest> proven = Proven();
		for(auto [name, row] : proven->rows)
			if(ranges::find(groups, row->group) == groups.end() && !proven->Missing({row->group}).Size())
				groups.push_back(row->group);
		return release.Missing(groups);
	}

	// Removes the downloads that belong to none of these releases.
	void Clean(initializer_list<Obj<Manifest>> releases)
	{
		set<Text> kept;
		for(const Obj<Manifest> &release : releases)
			for(auto [name, row] : release->rows)
				kept.insert(row->md5);
		Guarded("release", [&] {
			if(!Files::Exists(Manifest::Folder()))
				return;
			Files::Listing all = Files::List(Manifest::Folder());
			for(const Text &folder : all.folders)
				if(!kept.contains(folder))
					Files::RemoveFolder(PathOf(folder));
			for(const Text &file : all.files)
				if(file != MANIFEST && file != PROVEN && file != BEGUN)
					Files::Remove(PathOf(file));
		});
	}
}

void SyncRelease::Sync(const Callback<void(bool)> &onFinish, const Callback<void(float)> &onProgress)
{
	bool isNew = !running;
	if(isNew)
		running = Global::Holder()->Add<SyncRelease>();
	running->waiting.push_back(onFinish);
	running->begun = Time::RealTime();
	if(isNew) {
		SyncOne::isFull = false;
		running->onProgress = onProgress;
		running->isAtFallback = SyncOne::startsAtFallback;
		running->Ask();
	}
}

bool SyncRelease::IsHostAway()
{
	constexpr double HOST_RETRY_SECONDS = 600;
	return Time::RealTime() - away < HOST_RETRY_SECONDS;
}

void SyncRelease::Ask()
{
	Text url = SyncOne::Url(SyncOne::Host(isAtFallback), "status.txt") + SyncOne::Moment();
	Log::Warning("Res SyncManifest from " + url);
	Http::Get(url, 5, {this, &SyncRelease::OnStatus});
}

void SyncRelease::OnStatus(int code, Text text)
{
	if(running != Ref<SyncRelease>(this))
		return;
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
	md5 = Texts::Upper(Texts::Trim(text));
	if(md5.empty() || md5 == "0")
		return End(true);
	for(const Text &known : {Manifest::Packaged()->text, ReadFile(MANIFEST)})
		if(Bytes::Md5(known) == md5) {
			Log::Warning("manifest.txt is update-to-date");
			return Fetch(known);
		}
	Log::Warning("start to sync manifest.txt");
	SyncOne::Sync(MANIFEST, nullptr, {this, &SyncRelease::OnManifest}, PathOf(MANIFEST + ".new"), 60);
}

void SyncRelease::OnManifest(Text, bool success)
{
	Text text = success ? ReadFile(MANIFEST + ".new") : "";
	success = success && Bytes::Md5(text) == md5;
	Log::Warning(Text("sync manifest.txt return ") + (success ? "True" : "False"));
	if(!success)
		return End(false);
	WriteFile(MANIFEST, text);
	Fetch(text);
}

void SyncRelease::Fetch(const Text &text)
{
	newest = New<Manifest>(text);
	List<Obj<FileInfo>> missing;
	if(!Manifest::inForce)
		missing = Lacking(*newest);
	if(missing.Size())
		SyncMore::Sync(missing, onProgress, {this, &SyncRelease::OnFiles});
	else
		End(true);
}

// Content must not change during play: a new release comes into force only if it keeps all files that are already here.
void SyncRelease::Add()
{
	isOutdated = false;
	for(auto [name, row] : Manifest::inForce->rows)
		isOutdated |= row->IsReady() && (!newest->rows.Has(name) || newest->rows.At(name)->md5 != row->md5);
	if(!isOutdated)
		Manifest::Use(newest);
}

void SyncRelease::OnFiles(bool) { End(true); }

void SyncRelease::OnFrame()
{
	if(!waiting.empty() && Time::RealTime() - begun > patience && LeadsToLobby(Manifest::inForce ? *Manifest::inForce : *Proven()))
		Tell(false);
}

void SyncRelease::Tell(bool success)
{
	if(waiting.empty())
		return;
	if(!Manifest::inForce)
		Choose();
	else if(newest)
		Add();
	SyncMore::isHostKnown = success;
	away = success ? -1e9 : Time::RealTime();
	for(const auto &finish : exchange(waiting, {}))
		finish(success);
}

void SyncRelease::End(bool success)
{
	// A callback may start the next check at once.
	running = nullptr;
	Destroy(Ref<SyncRelease>(this));
	Tell(success);
}

void SyncRelease::OnDestroy()
{
	waiting.clear();
	onProgress = nullptr;
}

// Skips the release with which the last start did not reach the lobby.
void SyncRelease::Choose()
{
	Obj<Manifest> proven = Proven(), chosen;
	Text failed = ReadFile(BEGUN);
	for(const Obj<Manifest> &release : {newest, proven, Manifest::Packaged()})
		if(!chosen && release && release->Md5() != failed && LeadsToLobby(*release) && !Lacking(*release).Size())
			chosen = release;
	// If no release is complete, the latest known one of the host is used, and its files are downloaded.
	if(Text known = ReadFile(MANIFEST); !chosen)
		chosen = newest ? newest : known.empty() ? proven : New<Manifest>(known);
	isOutdated = false;
	Manifest::Use(chosen);
	WriteFile(BEGUN, chosen->Md5());
	if(newest)
		Clean({newest, proven, chosen});
}

void SyncRelease::Prove()
{
	if(!Manifest::inForce)
		return;
	Guarded("release", [] { Files::Remove(PathOf(BEGUN)); });
	WriteFile(PROVEN, Manifest::Packaged()->Md5() + "\n" + Manifest::inForce->text);
}
LISTEN("evt_lobby_arrival", Args) { SyncRelease::Prove(); }
// New players pass the lobby quickly, on their way to their first table.
LISTEN("evt_enter_scene", Args args)
{
	if(args.At(0).As<Text>() == "game")
		SyncRelease::Prove();
}

REFLECT(SyncRelease, Component) {}
}
