/*
 * Checks that a damaged cached picture is painted again, and that Pixels::Decode refuses large
 * pictures and unknown formats. The first test lets AlphaAt fill the cache, cuts the file in half
 * and asks again.
 */
#include "Files.h"
#include "Pixels.h"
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
	// The drawing lies in the same folder, so the extension picks out the cached copy.
	for(const auto &file : filesystem::directory_iterator(folder))
		if(file.path().extension() == ".rgba") {
			filesystem::resize_file(file, filesystem::file_size(file) / 2);
			// A time one hour ahead makes the copy newer than its drawing, so its age cannot be
			// the reason to paint again.
			filesystem::last_write_time(file, filesystem::file_time_type::clock::now() + 1h);
			++damaged;
		}
	EXPECT_EQ(damaged, 1);
	EXPECT_EQ(square.AlphaAt(0.5f, 0.3f), 1);
}

// Players send them to each other.
TEST(Pixels, FromOutsideAreSmallAndOfThreeKinds)
{
	auto picture = [](int width, int height) { return Pixels{width, height, vector<uint32_t>(size_t(width * height), 0xFF00FF00)}; };
	EXPECT_EQ(Pixels::Decode(picture(1, 2048).ToPng()).height, 2048);
	Text lossless("RIFF\x1A\0\0\0WEBPVP8L\x0D\0\0\0\x2F\xFF\xFF\xFF\x0F\0\0\0\0\0\0\0\0\0", 34);
	for(const Text &bytes : {picture(1, 2100).ToPng(), lossless, Text("GIF89a"), Text(R"(<svg xmlns="http://www.w3.org/2000/svg" width="8" height="8"/>)")})
		EXPECT_THROW(Pixels::Decode(bytes), Error);
	Pixels line = picture(1, 5).Halved();
	// Checks both sides at once: 1 * 10 + 2 is 12.
	EXPECT_EQ(line.width * 10 + line.height, 12);
	EXPECT_EQ(line.data, vector<uint32_t>(2, 0xFF00FF00));
}
