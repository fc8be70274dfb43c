// The content of the game: what has to be fetched of it before a place can be entered.
#pragma once

#include "SyncMore.h"

namespace Rivu {
// One release of the content is in force, for all who open anything, from one start to the next: the host's when all that this
// player has of it is whole, else the last one that has led him to the lobby, else the application's own. Groups that he has
// never had are fetched when he first needs them.
class Res : public Shared {
public:
	using FileInfo = Rivu::FileInfo;
	using Progress = Callback<void(float)>;
	using Finish = Callback<void(bool)>;

	// At the start it brings the host's release and decides which one holds; later it only asks for what is new. Once it went
	// well, the host is asked again only after ResetManifest. One that was away is left alone for a while where all is here
	// that the lobby needs.
	static void SyncManifest(const Finish &finish, const Progress &progress = nullptr);
	static void ResetManifest() { SyncMore::isHostKnown = false; }
	// All that counts is what came with the application, until the next start. Nobody hears of what was on its way.
	static void Forget();

	// Both tell how many bytes are to come, and end at once when there are none. After something could not be fetched
	// the manifest comes first: the host may have new content by now.
	static int64_t SyncAssetBundle(const Progress &progress, const Finish &finish, const std::vector<Text> &bundleNames);
	static int64_t SyncGroups(const Progress &progress, const Finish &finish, const std::vector<Text> &groupNames);
	// Only reckons; lists what is missing when it is given a list.
	static int64_t CheckGroups(List<Obj<FileInfo>> missing, const std::vector<Text> &groupNames);
	// Whether nothing but sounds and films is missing. Not where nothing is known of any of these groups.
	static bool CanPlayWithout(const std::vector<Text> &groupNames);

	// Of the release in force: where its copy lies that was fetched, or would.
	static Text GetPersistentFilePath(const Text &file);
	static Text GetStreamingAssetsFilePath(const Text &file);
	// Empty for a file that is not there.
	static Text GetFileMD5FromStreamingAssets(const Text &file);
	static Text GetFileMD5FromPersistentDataPath(const Text &file);
	static Text UpdateMD5ForPersistentDataPath(const Text &file);

	// Removes what older versions have downloaded.
	static void CleanOldResource();

private:
	struct GroupSync;
};
}
