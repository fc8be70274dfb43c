/*
 * Feeds pictures of several formats to PictureReader and checks what it accepts, what it refuses
 * and how long it takes. The helpers build valid PNG and JPEG bytes, which the tests then enlarge
 * or change. Other tests halve and blur small Pixels whose results can be worked out by hand.
 */
#include "engine/render/PictureReader.h"
#include "engine/system/Paths.h"
#include "tests/stage/Threads.h"

#include <gdk-pixbuf/gdk-pixbuf.h>
#include <gtest/gtest.h>
#include <zlib.h>

using namespace std;
using namespace Engine;

namespace {
Pixels GreenPicture(int width, int height) { return {width, height, vector<uint32_t>(size_t(width * height), 0xFF00FF00)}; }

Text GreyJpeg(int width, int height)
{
	// gdk_pixbuf_new does not clear its memory, so just the size of this picture can be relied on.
	unique_ptr<GdkPixbuf, void (*)(void *)> grey(gdk_pixbuf_new(GDK_COLORSPACE_RGB, false, 8, width, height), &g_object_unref);
	char *buffer = nullptr;
	gsize size = 0;
	EXPECT_TRUE(gdk_pixbuf_save_to_buffer(grey.get(), &buffer, &size, "jpeg", nullptr, nullptr));
	Text bytes(buffer, size);
	// The buffer belongs to GLib and is released with g_free once its bytes are copied.
	g_free(buffer);
	return bytes;
}

// Promises a picture of 16384 x 16384.
const Text HUGE_WEBP("RIFF\x1A\0\0\0WEBPVP8L\x0D\0\0\0\x2F\xFF\xFF\xFF\x0F\0\0\0\0\0\0\0\0\0", 34);
}

// Players send each other pictures.
TEST(Pixels, FromOutsideAreSmallAndOfThreeKinds)
{
	constexpr int MAX_HEIGHT = 2048;
	EXPECT_EQ(PictureReader::Decode(GreenPicture(1, MAX_HEIGHT).ToPng()).height, MAX_HEIGHT);
	EXPECT_EQ(PictureReader::Decode(GreyJpeg(20, 10)).width, 20);

	// Offset 2 lies behind the two bytes that begin a JPEG. FF DA starts a scan, so the file now
	// announces 30 more of them.
	Text jpegOfManyScans = GreyJpeg(20, 10);
	for(int i = 0; i < 30; ++i)
		jpegOfManyScans.insert(2, "\xFF\xDA");
	for(const Text &bytes : {GreenPicture(1, MAX_HEIGHT + 1).ToPng(), HUGE_WEBP, jpegOfManyScans, Text("GIF89a"),
			Text(R"(<svg xmlns="http://www.w3.org/2000/svg" width="8" height="8"/>)")})
		EXPECT_THROW(PictureReader::Decode(bytes), Error);
}

// Bundles come from the network, too.
TEST(Pixels, InBundlesAreNoLargerThanOthers)
{
	const Text bundled = testing::TempDir() + "bundled.webp";
	ofstream(bundled, ios::binary) << HUGE_WEBP;
	EXPECT_THROW(PictureReader::Read(bundled), Error);
}

TEST(Pixels, OfOneColumnStayThatWideWhenTheyAreHalved)
{
	// Half of 1 would be 0 columns, so the width stays 1. Of the 5 rows, 2 remain.
	const Pixels half = GreenPicture(1, 5).Halved();
	EXPECT_EQ(half.width, 1);
	EXPECT_EQ(half.height, 2);
	EXPECT_EQ(half.data, vector<uint32_t>(2, 0xFF00FF00));
}

TEST(Pixels, ThatRushByFadeAtBothEnds)
{
	// Blurring over 2 rows adds 2 to the height of 3. Each result is the mean of three neighbours,
	// with nothing beyond the ends: one red row of three gives 255 / 3 = 0x55, two give 0xAA.
	// Alpha fades together with the colour.
	const Pixels blurred = Pixels{1, 3, vector<uint32_t>(3, 0xFF0000FF)}.MotionBlurred(2);
	EXPECT_EQ(blurred.data, (vector<uint32_t>{0x55000055, 0xAA0000AA, 0xFF0000FF, 0xAA0000AA, 0x55000055}));
}

TEST(Pixels, ADrawingThatTakesForEverIsRefused)
{
	Text file = testing::TempDir() + "clouds.svg";
	ofstream(file) << R"svg(<svg xmlns="http://www.w3.org/2000/svg" width="64" height="64">
	<filter id="f"><feTurbulence baseFrequency="1" numOctaves="2000000000"/></filter>
	<rect width="64" height="64" filter="url(#f)"/>
</svg>)svg";
	EXPECT_THROW(PictureReader::Rasterize(file, 64, 64, 0), Error);
	// An ordinary drawing with a filter must still be painted, so filters cannot simply be
	// refused.
	EXPECT_GT(ranges::max(PictureReader::Rasterize(Paths::Root() + "content/drawn/tide-bolt.svg", 64, 18, 0).data), 0u) << "it only blurs";
}

TEST(Pixels, TextsPackedBesideThemAreNotUnpacked)
{
	Text png = Pixels{1, 1, {0xFF00FF00}}.ToPng(), nothing(7'000'000, 0), packed(nothing.size(), 0);
	uLongf size = packed.size();
	ASSERT_EQ(compress(reinterpret_cast<Bytef *>(packed.data()), &size, reinterpret_cast<const Bytef *>(nothing.data()), nothing.size()),
		Z_OK);

	// The chunk's type, the keyword "a", the zero that ends it, and compression method 0 make 7
	// bytes, followed by the packed text.
	Text chunk = Text("zTXta\0\0", 7) + packed.substr(0, size);
	auto number = [](uint32_t n) { return Text{char(n >> 24), char(n >> 16), char(n >> 8), char(n)}; };
	// PNG counts the data without the 4 bytes of the type, but its checksum covers both. Both
	// numbers are stored with the highest byte first.
	chunk = number(uint32_t(chunk.size() - 4)) + chunk +
		number(uint32_t(crc32(0, reinterpret_cast<const Bytef *>(chunk.data()), uInt(chunk.size()))));

	// The signature takes 8 bytes and the IHDR chunk 4 + 4 + 13 + 4 = 25.
	constexpr size_t BEHIND_HEAD = 33;
	// Unpacked, the hundred texts would fill 700 MB, which the time limit below would reveal.
	for(int i = 0; i < 100; ++i)
		png.insert(BEHIND_HEAD, chunk);

	const double begun = Rivu::Threads::ProcessorSeconds();
	EXPECT_EQ(PictureReader::Decode(png).data, vector<uint32_t>{0xFF00FF00});
	EXPECT_LT(Rivu::Threads::ProcessorSeconds() - begun, 0.3);
}
