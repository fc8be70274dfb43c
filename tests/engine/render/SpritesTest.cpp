#include "Files.h"
#include "Sprites.h"

using namespace std;
using namespace Engine;

TEST(SpritesTest, APictureThatWasKeptByHalvesIsPaintedAgain)
{
	Text folder = testing::TempDir() + "sprites/";
	filesystem::remove_all(folder);
	Sprites::Open(CONTENT, folder);
	Files::WriteText(folder + "square.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="8" height="8"><rect width="8" height="8" fill="red"/></svg>)");
	Sprites::Add("square", folder + "square.svg");
	const Sprite &square = *Sprites::Find("square");
	EXPECT_EQ(square.AlphaAt(0.5f, 0.3f), 1) << "and now it is kept";
	int damaged = 0;
	for(const auto &file : filesystem::directory_iterator(folder))
		if(file.path().extension() == ".rgba") {
			filesystem::resize_file(file, filesystem::file_size(file) / 2);
			filesystem::last_write_time(file, filesystem::file_time_type::clock::now() + 1h);
			++damaged;
		}
	EXPECT_EQ(damaged, 1);
	EXPECT_EQ(square.AlphaAt(0.5f, 0.3f), 1);
}
