// Keeps the bundles on this device the same as those on the content host.
#pragma once

#include "Component.h"
#include "Map.h"

namespace Rivu {
// Downloads and updates the bundles. The host's manifest lists all of them, with their groups and digests. Whatever is cached
// with the right digest, or came with the application, is ready; SyncMore downloads the rest. Nothing that works is given up
// before what replaces it is known to be whole.
class Res : public Shared {
public:
	enum { FILE_STATE_INIT, FILE_STATE_SYNC, FILE_STATE_READY };
	struct FileInfo : Shared {
		Text file, group, md5;
		int64_t size = 0;
		// Where the ready copy lies.
		Text path;
		int state = FILE_STATE_INIT;
		// Whether it was replaced in this run, and how often it could not be.
		bool modify = false;
		int retry = 0;
	};
	using Manifest = Map<Text, Obj<FileInfo>>;
	using Progress = Callback<void(float)>;
	using Finish = Callback<void(bool)>;

	// Once it went well, the host is asked again only after ResetManifest.
	// One that was away a moment ago is not asked again where all is here that the lobby needs.
	static void SyncManifest(const Finish &finish);
	static void ResetManifest() { syncManifestFlag = false; }
	// All that counts is what came with the application, until a host is asked anew. Nobody hears of what was on its way.
	static void Forget();

	// Both tell how many bytes are to come, and end at once when there are none. After something could not be fetched
	// the manifest comes first: the host may have new content by now.
	static int64_t SyncAssetBundle(const Progress &progress, const Finish &finish, const std::vector<Text> &bundleNames);
	static int64_t SyncGroups(const Progress &progress, const Finish &finish, const std::vector<Text> &groupNames);
	// Only reckons; lists what is missing when it is given a list.
	static int64_t CheckGroups(List<Obj<FileInfo>> missing, const std::vector<Text> &groupNames);
	// Whether the game can do without what is missing: sounds and films, and whatever lies here in an older copy. Not where
	// nothing is known of any of these groups.
	enum Missing { MEDIA, UPDATES };
	static bool CanPlayWithout(const std::vector<Text> &groupNames, Missing most = UPDATES);

	static Text GetPersistentFilePath(const Text &file);
	static Text GetStreamingAssetsFilePath(const Text &file);
	// Empty for a file that is not there.
	static Text GetFileMD5FromStreamingAssets(const Text &file);
	static Text GetFileMD5FromPersistentDataPath(const Text &file);
	static Text UpdateMD5ForPersistentDataPath(const Text &file);

	// Removes what older versions have downloaded.
	static void CleanOldResource();

private:
	friend class SyncMore;
	struct ManifestSync;
	struct GroupSync;

	// Files come under this name, and take the old one's place when their digest is right.
	static Text TemporaryName(const Text &file) { return file + ".new"; }
	static bool Accept(const Text &file, const Text &md5);

	static void LoadManifest();
	// A manifest holds as long as the program beside which it came: a newer one brings newer content, until the host is asked.
	static Text Beside() { return GetPersistentFilePath("manifest.txt") + ".package"; }
	static void Confirm();
	static Manifest ParseManifest(const Text &text);
	static const Manifest &AssetManifest();
	static bool IsReady(FileInfo &row);
	static bool IsAddition(const FileInfo &row);
	// Of a file that was fetched, when another one holds: whoever reads it opens that one then.
	static void Drop(const Text &file);
	// What was fetched for another release, and is in none any more.
	static void DropUnknown();
	static int64_t Start(const List<Obj<FileInfo>> &missing, int64_t size, const Progress &progress, const Finish &finish);

	static inline bool syncManifestFlag = false;
	// When the host was last found to be away.
	static inline double away = -1e9;
	static inline Manifest localManifest = nullptr, assetManifest = nullptr;
};

// Fetches a batch of files, five at a time, and tells of each by "res_sync_success" or "res_sync_failed".
class SyncMore : public Component {
public:
	static constexpr int MAX_CONCURRENCY = 5;
	// Tells at the end whether all came. Files that another batch is fetching are left to that one.
	static void Sync(const List<Obj<Res::FileInfo>> &rows, const Res::Progress &onProgress, const Res::Finish &onFinish);

private:
	void Begin(const Text &file);
	void OnFileProgress(Text file, float fraction);
	void OnFileFinish(Text file, bool success);

	Res::Progress onProgress;
	Res::Finish onFinish;
	std::deque<Text> pendingList;
	std::map<Text, Obj<Res::FileInfo>> fileHashSet;
	std::map<Text, float> fileProgress;
	std::vector<Text> failedFiles;
};
}
