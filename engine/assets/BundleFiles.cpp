/*
 * Gives the files of a bundle one interface, whether they lie in a zip archive or a folder, and
 * packs such archives. Open chooses between Zip and Folder, which fill `names` when they are made;
 * Read and Unpack take an index into that list, so its order must not change afterwards. Unpack
 * puts packed and generated files below `cacheFolder`, which has to be set before a Zip is made,
 * since its constructor builds the path. Pack builds the archive in memory and writes it to the
 * disk at the end.
 */
#include "BundleFiles.h"

#include "engine/core/Error.h"
#include "engine/core/Limits.h"
#include "engine/core/Log.h"
#include "engine/core/RunGuarded.h"
#include "engine/system/Files.h"

#include <zip.h>

using namespace std;
namespace fs = std::filesystem;

namespace Engine {
namespace {
	// Bundles come from outside: what they unpack stays in their folder.
	bool IsInside(const Text &name)
	{
		// The length is given because the view would otherwise end before the zero character.
		constexpr string_view FORBIDDEN("\\\0", 2);
		if(name.empty() || name.starts_with('/') || name.ends_with('/') || name.find_first_of(FORBIDDEN) != Text::npos)
			return false;
		// Compares whole parts of the path: "a/../b" is refused, while "a..b" is an ordinary name.
		return ranges::none_of(fs::path(name), [](const fs::path &part) { return part == ".."; });
	}

	// Only archives with more files than any bundle has are written as Zip64, and to read millions of names takes gigabytes.
	bool IsZip64(const Text &path)
	{
		// The locator stands right before the end record, which has 22 bytes and a comment of at
		// most 65,535. Both therefore lie within the last 65,577 bytes.
		constexpr streamoff TAIL_BYTES = 66'000;
		constexpr size_t LOCATOR_BYTES = 20;
		constexpr string_view LOCATOR = "PK\6\7", END = "PK\5\6";
		ifstream in(path, ios::binary | ios::ate);
		in.seekg(max<streamoff>(in.tellg() - TAIL_BYTES, 0));
		const Text tail(istreambuf_iterator<char>(in), {});
		for(size_t at = 0; (at = tail.find(LOCATOR, at)) != Text::npos; ++at) {
			// The locator's signature may also occur by chance in packed data, so the end record
			// has to follow 20 bytes later. The minimum keeps substr from throwing when a match
			// lies close to the end.
			if(string_view(tail).substr(at).substr(min(LOCATOR_BYTES, tail.size() - at)).starts_with(END))
				return true;
		}
		return false;
	}

	class Folder : public BundleFiles {
	public:
		explicit Folder(const fs::path &path) : folder(path), bundle(path.filename())
		{
			if(fs::is_directory(folder)) {
				for(const auto &entry : fs::recursive_directory_iterator(folder)) {
					if(entry.is_regular_file() && entry.path().filename().string()[0] != '.')
						names.push_back(entry.path().lexically_relative(folder));
				}
			}

			ranges::sort(names);
			storedCount = names.size();
			if(generator) {
				for(const Text &name : generator->list(bundle)) {
					// Searches only the stored names, which stay sorted while generated ones are
					// appended. A file in the folder takes precedence over a generated one of the
					// same name.
					if(!ranges::binary_search(names.begin(), names.begin() + ptrdiff_t(storedCount), name))
						names.push_back(name);
				}
			}
		}

		Text Read(size_t file) override
		{
			if(file >= storedCount)
				return generator->make(bundle, names.at(file));
			return Files::ReadBytes(folder / names.at(file));
		}

		Text Unpack(size_t file) override
		{
			if(file < storedCount)
				return folder / names[file];
			fs::path path = fs::path(cacheFolder) / "made" / bundle / names.at(file);
			// Written on each call, because this path, unlike that of Zip, has no checksum that
			// changes with the content.
			Files::WriteBytes(path, Read(file));
			return path;
		}

	private:
		fs::path folder;
		Text bundle;
		// How many files the folder has. Generated ones follow them in `names`.
		size_t storedCount;
	};

	class Zip : public BundleFiles {
	public:
		// Owns the archive from here on, so it is released even when the checks below throw.
		Zip(zip_t *opened, const Text &bundle) : zip(opened, &zip_discard)
		{
			size_t checksum = 0;
			zip_uint64_t unpackedBytes = 0;
			for(zip_int64_t i = 0; i < zip_get_num_entries(zip.get(), 0); ++i) {
				zip_stat_t stat;
				// One bad entry rejects the whole archive. This includes entries for folders,
				// whose names end with a slash.
				if(zip_stat_index(zip.get(), zip_uint64_t(i), 0, &stat) || !IsInside(stat.name) || stat.size > Limits::FILE_BYTES)
					throw ParseError("a broken bundle " + bundle);
				// Each size was limited above, so a huge one cannot make the sum wrap around.
				unpackedBytes += stat.size;
				if(unpackedBytes > Limits::FILE_BYTES)
					throw ParseError("a broken bundle " + bundle);

				names.push_back(stat.name);
				// Names and contents both go into the folder's name. A changed bundle thus unpacks
				// into a new folder, and Unpack can reuse a file that exists.
				checksum = checksum * 31 + hash<Text>()(names.back()) + stat.crc;
			}
			folder = fs::path(cacheFolder) / "bundles" / (bundle + "-" + to_string(checksum));
		}

		Text Read(size_t file) override
		{
			zip_stat_t stat;
			unique_ptr<zip_file_t, int (*)(zip_file_t *)> in(zip_fopen_index(zip.get(), file, 0), &zip_fclose);
			Text bytes;
			if(in && !zip_stat_index(zip.get(), file, 0, &stat)) {
				bytes.resize(stat.size);
				// A short read counts as a failure, so callers get the whole file or an exception.
				if(zip_fread(in.get(), bytes.data(), stat.size) == zip_int64_t(stat.size))
					return bytes;
			}
			throw ParseError("cannot read " + names.at(file));
		}

		Text Unpack(size_t file) override
		{
			fs::path path = folder / names.at(file);
			if(!fs::exists(path))
				Files::WriteBytes(path, Read(file));
			return path;
		}

	private:
		unique_ptr<zip_t, void (*)(zip_t *)> zip;
		fs::path folder;
	};

	// False when the archive has a file of that name already.
	bool AddFile(zip_t *zip, const BundleFiles::Packed &file)
	{
		constexpr zip_uint32_t COMPRESSION_LEVEL = 6;
		// The first day that the format knows, so that the same files give the same archive on any day.
		constexpr zip_uint16_t JANUARY_1980 = 0x21;
		// The source only points to the bytes, which are read when the archive is closed, so the
		// caller's list must live until then.
		zip_source_t *bytes = zip_source_buffer(zip, file.bytes.data(), file.bytes.size(), 0);
		const zip_int64_t index = zip_file_add(zip, file.name.c_str(), bytes, ZIP_FL_ENC_UTF_8);
		// Adding fails for a name that exists. The source then still belongs to this function,
		// while after success it belongs to the archive.
		if(index < 0) {
			zip_source_free(bytes);
			return false;
		}

		// Files with these endings are compressed already.
		const bool isCompressed = ranges::any_of(array{".webp", ".png", ".woff", ".ogg", ".ttc"},
			[&](const char *ending) { return file.name.ends_with(ending); });
		zip_set_file_compression(zip, zip_uint64_t(index), isCompressed ? ZIP_CM_STORE : ZIP_CM_DEFLATE, COMPRESSION_LEVEL);

		zip_file_set_dostime(zip, zip_uint64_t(index), 0, JANUARY_1980, 0);
		return true;
	}

	Text ReadAll(zip_source_t *source)
	{
		zip_source_open(source);
		zip_source_seek(source, 0, SEEK_END);
		Text bytes(size_t(zip_source_tell(source)), 0);
		zip_source_seek(source, 0, SEEK_SET);
		zip_source_read(source, bytes.data(), bytes.size());
		zip_source_close(source);
		return bytes;
	}
}

unique_ptr<BundleFiles> BundleFiles::Open(const Text &path)
{
	const fs::path name = fs::path(path).filename();
	const bool isFile = fs::is_regular_file(path);
	// Tested before zip_open, which would already read all the names.
	if(isFile && IsZip64(path)) {
		Log::Error(path + " has too many files");
		return nullptr;
	}

	zip_t *zip = isFile ? zip_open(path.c_str(), ZIP_RDONLY, nullptr) : nullptr;
	if(zip) {
		unique_ptr<BundleFiles> store;
		RunGuarded(path.c_str(), [&] { store = make_unique<Zip>(zip, name); });
		return store;
	}
	// A path that does not exist goes on to Folder, since the generator may have files for it.
	// Without any names there is no bundle.
	if(fs::exists(path) && !fs::is_directory(path))
		return nullptr;
	auto folder = make_unique<Folder>(path);
	return folder->names.empty() ? nullptr : std::move(folder);
}

void BundleFiles::Pack(const Text &path, const vector<Packed> &files)
{
	zip_error_t error;
	zip_source_t *archive = zip_source_buffer_create(nullptr, 0, 0, &error);
	zip_t *zip = zip_open_from_source(archive, ZIP_TRUNCATE, &error);
	if(!zip)
		throw Error("cannot pack " + path);
	// zip_close gives up the archive's reference to the source. This second one keeps the finished
	// bytes readable for ReadAll, and zip_source_free below returns it.
	zip_source_keep(archive);

	for(const Packed &file : files) {
		// The first file of a name stays in the archive, and later ones are left out.
		if(!AddFile(zip, file))
			Log::Warning(path + " has two of " + file.name);
	}
	// Only closing writes the archive into the source, so ReadAll has to come after it.
	if(zip_close(zip))
		throw Error("cannot pack " + path);
	const Text bytes = ReadAll(archive);
	zip_source_free(archive);
	Files::WriteBytes(path, bytes);
}
}
