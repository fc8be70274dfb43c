/*
 * Copies shrunken pictures of the window into a grid, place by place, and saves the grid as a
 * numbered PNG file when it is full or ended.
 */
#include "ContactSheets.h"

#include "engine/scene/Time.h"
#include "tests/stage/Stage.h"

using namespace std;

namespace Rivu {
void ContactSheets::Begin(const Text &newFile, float newInterval)
{
	file = newFile;
	interval = newInterval;
}

void ContactSheets::Inspect(Stage &stage)
{
	if(interval <= 0 || !stage.window)
		return;
	secondsToNextPicture -= Time::WholeFrameTime();
	if(secondsToNextPicture > 0)
		return;
	// Adding the interval makes up for late frames: at -0.02 seconds and an interval of 0.5, the
	// next wait is 0.48.
	secondsToNextPicture += interval;
	Add(stage.TakePicture().Halved());
}

void ContactSheets::End()
{
	if(pictureCount == 0)
		return;
	sheet.Save(file + "-" + to_string(++sheetCount) + ".png");
	pictureCount = 0;
}

void ContactSheets::Add(const Pixels &picture)
{
	if(pictureCount == 0)
		sheet = Pixels((picture.width + GAP) * COLUMNS, (picture.height + GAP) * ROWS);
	// Picture 7 goes to column 1 of row 2, all counted from 0.
	const int left = pictureCount % COLUMNS * (picture.width + GAP), top = pictureCount / COLUMNS * (picture.height + GAP);
	for(int y = 0; y < picture.height; ++y) {
		ranges::copy_n(&picture.data[size_t(y) * size_t(picture.width)], picture.width,
			&sheet.data[size_t(top + y) * size_t(sheet.width) + size_t(left)]);
	}
	if(++pictureCount == COLUMNS * ROWS)
		End();
}
}
