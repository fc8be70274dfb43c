// Lays side by side the pictures that differ between two folders:  differences BEFORE AFTER FOLDER [AGAIN]
// AGAIN holds pictures of a second run of AFTER: those that differ there, too, differ by chance.
// Lists the pictures, the greatest differences first, and those that only one of the two folders has. See `./test --against`.
#include "engine/render/Pixels.h"

#include <png.h>

using namespace std;
using namespace Engine;
namespace fs = std::filesystem;

namespace {
// The tolerated share of a picture. A crowd of fish never swims quite the same; with AGAIN even a single changed word is reported.
constexpr double TOLERANCE = 0.05, TOLERANCE_WITH_AGAIN = 0.002;

Pixels Read(const fs::path &file)
{
	png_image image{};
	image.version = PNG_IMAGE_VERSION;
	Pixels picture;
	if(png_image_begin_read_from_file(&image, file.c_str())) {
		image.format = PNG_FORMAT_RGBA;
		picture = {int(image.width), int(image.height), vector<uint32_t>(size_t(image.width) * image.height)};
		png_image_finish_read(&image, nullptr, picture.data.data(), 0, nullptr);
	}
	return picture;
}

// The share of the picture whose colour differs. In smaller copies the finest differences vanish.
double Difference(const Pixels &before, const Pixels &after)
{
	constexpr int VISIBLE_DIFFERENCE = 32;
	if(before.width != after.width || before.height != after.height)
		return 1;

	Pixels a = before.Halved().Halved(), b = after.Halved().Halved();
	size_t count = 0;
	for(size_t i = 0; i < a.data.size(); ++i) {
		int greatest = 0;
		for(int shift = 0; shift < 24; shift += 8)
			greatest = max(greatest, abs(int(a.data[i] >> shift & 255) - int(b.data[i] >> shift & 255)));
		count += greatest > VISIBLE_DIFFERENCE;
	}

	return double(count) / double(max<size_t>(a.data.size(), 1));
}

Pixels Beside(const Pixels &left, const Pixels &right)
{
	Pixels sideBySide(left.width + right.width, max(left.height, right.height));
	for(auto [from, x] : {pair(&left, 0), pair(&right, left.width)}) {
		for(int y = 0; y < from->height; ++y)
			ranges::copy_n(&from->data[size_t(y) * from->width], from->width, &sideBySide.data[size_t(y) * sideBySide.width + x]);
	}
	return sideBySide;
}

set<Text> PicturesIn(const fs::path &folder)
{
	set<Text> names;
	for(const auto &entry : fs::directory_iterator(folder)) {
		if(entry.path().extension() == ".png")
			names.insert(entry.path().filename());
	}
	return names;
}
}

int main(int argc, char **argv)
{
	if(argc != 4 && argc != 5) {
		fprintf(stderr, "differences BEFORE AFTER FOLDER [AGAIN]\n");
		return 2;
	}

	const fs::path before = argv[1];
	const fs::path after = argv[2];
	const fs::path sheets = argv[3];
	const fs::path again = argv[argc - 1];
	const bool hasSecondRun = argc == 5;
	const double tolerance = hasSecondRun ? TOLERANCE_WITH_AGAIN : TOLERANCE;
	fs::create_directories(sheets);

	const set<Text> old = PicturesIn(before), now = PicturesIn(after);
	multimap<double, Text, greater<>> found;

	for(const Text &name : now) {
		if(!old.contains(name)) {
			printf("new    %s\n", name.c_str());
			continue;
		}
		const Pixels pictureBefore = Read(before / name), pictureAfter = Read(after / name);
		const double difference = Difference(pictureBefore, pictureAfter);
		if(difference <= tolerance)
			continue;

		const bool isByChance = hasSecondRun && fs::exists(again / name) && Difference(pictureAfter, Read(again / name)) > tolerance;
		if(isByChance)
			printf("chance %s\n", name.c_str());
		else {
			Beside(pictureBefore, pictureAfter).Save(sheets / name);
			found.emplace(difference, name);
		}
	}

	for(const Text &name : old) {
		if(!now.contains(name))
			printf("gone   %s\n", name.c_str());
	}
	for(const auto &[difference, name] : found)
		printf("%3.0f %%  %s\n", difference * 100, name.c_str());
	printf("%zu of %zu pictures differ: %s\n", found.size(), now.size(), argv[3]);
}
