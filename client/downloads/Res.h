// The content of the game, and what has to be downloaded before the player can enter a place.
#pragma once

#include "SyncMore.h"

namespace Rivu {
// From one start to the next, one release of the content is in use: the host's when all files that this player needs are complete,
// else the last one that reached the lobby, else the application's own. Groups that the player has never had are downloaded
// on first use.
class Res : public Shared {
public:
	using FileInfo = Rivu::FileInfo;
	// Progress and Finish are skipped when their receiver was destroyed meanwhile.
	using Progress = Callback<void(float)>;
	using Finish = Callback<void(bool)>;

	// At the start, downloads the host's release and chooses the one in use; later it only looks for new content. After a success the
	// host is asked again only after ResetManifest. An unreachable host is left alone for a while if the lobby needs no download.
	static void SyncManifest(const Finish &finish, const Progress &progress = nullptr);
	static void ResetManifest();
	// Before a login: asks the host again unless it has just told its release, and uses that one. Servers may have been renewed
	// while the player was away.
	static void SyncForLogin(const Finish &finish);
	// Returns to the application's own content until the next start. Running downloads report to nobody.
	static void UsePackagedContent();

	// Both return the number of bytes to download, and end at once when there are none. After a failed download the manifest is fetched
	// first: the host may have new content.
	static int64_t SyncAssetBundle(const Progress &progress, const Finish &finish, const std::vector<Text> &bundleNames);
	static int64_t SyncGroups(const Progress &progress, const Finish &finish, const std::vector<Text> &groupNames);
	// Only adds up the bytes to download.
	static int64_t CheckGroups(const std::vector<Text> &groupNames);
	// Whether only sounds and films are missing. False when none of these groups is known.
	static bool CanPlayWithout(const std::vector<Text> &groupNames);

	// Path of a file's download in the release in use, whether it is complete or not.
	static Text GetPersistentFilePath(const Text &file);
	static Text GetStreamingAssetsFilePath(const Text &file);
	// The file's MD5; empty for a file that is not there.
	static Text GetFileMD5FromStreamingAssets(const Text &file);
	static Text GetFileMD5FromPersistentDataPath(const Text &file);
	static Text UpdateMD5ForPersistentDataPath(const Text &file);

	// Removes what older versions have downloaded.
	static void CleanOldResource();
};
}
