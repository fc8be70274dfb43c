#pragma once

#include "Mistakes.h"
#include "ProjectNames.h"
#include "client/tables/FishTables.h"

namespace Rivu {
// Finds what fish lack: a row in the tables, a template, a track on which they come.
class FishChecker {
public:
	FishChecker(const ProjectNames &names, Mistakes &mistakes) : names(names), mistakes(mistakes) {}
	void CheckFish();

private:
	void CheckRoom(int id);
	void CheckRoomTrack(const Text &track);
	void CheckFishTypes();
	void CheckBook();
	void CheckBossTracks();
	// Returns the kinds of fish that swim on any track.
	std::set<Text> CheckTracks();
	// Whether a room or a boss's visit names the track.
	void CheckIsBrought(const Text &track);
	void CheckFishWithoutTrack(const std::set<Text> &swimming);
	void ReportFishWithoutTrack(const Text &kind);
	void CheckFishKind(const Text &kind);
	void CheckPicture(const Config::Fish &fish, const Text &sprite);
	void CheckPriorities();
	void CheckWeapons();
	void CheckConstants();
	void CheckPayouts(const Config::Fish &fish);
	void CheckNames(const std::set<Text> &swimming);

	const ProjectNames &names;
	Mistakes &mistakes;
};
}
