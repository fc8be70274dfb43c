/*
 * Saves pixels uncompressed behind a header with their size, and reads them back. A cached file
 * counts only if it is newer than its source and exactly as long as its header says; otherwise
 * Read returns none, as for a missing file.
 */
#include "PictureCache.h"

#include "engine/core/RunGuarded.h"
#include "engine/system/Files.h"

using namespace std;
namespace fs = std::filesystem;

namespace Engine {
namespace {
	// Cached pictures begin with their width and height.
	using PictureHeader = array<int, 2>;
	constexpr size_t HEADER_BYTES = sizeof(PictureHeader);
}

optional<Pixels> PictureCache::Read(const fs::path &cacheFile, const Text &source)
{
	error_code ignored;
	ifstream in(cacheFile, ios::binary);
	// Equal times count as outdated, because the source may have changed just after the picture
	// was written.
	if(!in || fs::last_write_time(cacheFile, ignored) <= fs::last_write_time(source, ignored))
		return {};

	PictureHeader size{};
	in.read(reinterpret_cast<char *>(&size), HEADER_BYTES);
	const auto [width, height] = size;
	const size_t count = size_t(width) * size_t(height);
	// Checked before the memory is taken: a picture of 100 x 50 needs a file of 8 + 5000 * 4 =
	// 20008 bytes.
	if(!in || count == 0 || fs::file_size(cacheFile, ignored) != HEADER_BYTES + count * 4)
		return {};

	Pixels picture(width, height);
	in.read(reinterpret_cast<char *>(picture.data.data()), streamsize(count * 4));
	return in ? optional(std::move(picture)) : nullopt;
}

void PictureCache::Write(const fs::path &cacheFile, const Pixels &picture)
{
	const PictureHeader size{picture.width, picture.height};
	Text bytes(HEADER_BYTES + picture.data.size() * 4, 0);
	memcpy(bytes.data(), &size, HEADER_BYTES);
	memcpy(bytes.data() + HEADER_BYTES, picture.data.data(), bytes.size() - HEADER_BYTES);
	RunGuarded("pictures", [&] { Files::WriteBytes(cacheFile, bytes); });
}
}
