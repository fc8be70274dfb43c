#pragma once

#include "engine/render/Pixels.h"

namespace Rivu {
class Stage;

// Takes a picture of the game every so many seconds, and lays them side by side on sheets. They show what happens between the moments of
// which a walk takes pictures.
class ContactSheets {
public:
	// The sheets are saved as FILE-1.png and so on.
	void Begin(const Text &newFile, float newInterval);
	// Call this in each frame.
	void Inspect(Stage &stage);
	// Saves the last sheet, which may have empty places.
	void End();

private:
	static constexpr int COLUMNS = 3, ROWS = 4, GAP = 6;

	void Add(const Pixels &picture);

	Text file;
	// In seconds; 0 takes no pictures.
	float interval = 0;
	float secondsToNextPicture = 0;
	Pixels sheet;
	int pictureCount = 0, sheetCount = 0;
};
}
