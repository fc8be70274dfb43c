#include "BundlePacker.h"

#include "engine/assets/BundleFiles.h"
#include "engine/assets/SharedAssets.h"
#include "engine/core/Encodings.h"
#include "engine/system/Files.h"
#include "engine/system/Paths.h"

#include <fnmatch.h>

using namespace std;
namespace fs = std::filesystem;

namespace Rivu {
namespace {
	const Text SOURCE = Paths::Root() + "content/";

	vector<BundleFiles::Packed> ReadFiles(const Text &bundle)
	{
		vector<BundleFiles::Packed> files;
		if(bundle != "look") {
			unique_ptr<BundleFiles> store = BundleFiles::Open(SOURCE + bundle);
			for(size_t i = 0; i < store->names.size(); ++i)
				files.push_back({store->names[i], store->Read(i)});
			return files;
		}

		for(const char *folder : SharedAssets::FOLDERS) {
			if(fs::exists(SOURCE + folder)) {
				unique_ptr<BundleFiles> store = BundleFiles::Open(SOURCE + folder);
				for(size_t i = 0; store && i < store->names.size(); ++i)
					files.push_back({Text(folder) + "/" + store->names[i], store->Read(i)});
			}
		}
		files.push_back({"styles.yaml", Files::ReadBytes(SOURCE + "styles.yaml")});
		return files;
	}

	// A row of the list of packed files. `sourceMd5` stands for all that was packed.
	struct PackedBundle {
		Text name, sourceMd5, md5;
		size_t size = 0;
	};

	// The list of the last run, by names.
	map<Text, PackedBundle> ReadPackedList(const Text &file)
	{
		map<Text, PackedBundle> rows;
		ifstream in(file);
		for(PackedBundle row; in >> row.name >> row.sourceMd5 >> row.md5 >> row.size;)
			rows[row.name] = row;
		return rows;
	}

	Text MakeManifest(const vector<PackedBundle> &rows, span<const BundleGroup> groups)
	{
		Text manifest;
		set<Text> listed;
		for(const BundleGroup &group : groups) {
			Text lines;
			for(const PackedBundle &row : rows) {
				// The bundle "look" comes with the program only.
				if(row.name != "look" && group.Has(row.name) && listed.insert(row.name).second)
					lines += row.name + " " + to_string(row.size) + " " + row.md5 + "\n";
			}

			if(!lines.empty())
				manifest += group.name + "\n" + lines;
		}
		return manifest;
	}

	// An unchanged file is not written again, so that programs that watch it have nothing to do.
	void WriteFile(const Text &path, const Text &text)
	{
		if(!Files::Exists(path) || Files::ReadBytes(path) != text)
			Files::WriteBytes(path, text);
	}

	// Films are served as they are.
	void CopyFilms(const Text &target, vector<PackedBundle> &rows)
	{
		for(const auto &entry : fs::directory_iterator(SOURCE)) {
			if(entry.path().extension() == ".mp4") {
				const Text name = entry.path().filename();
				const Text film = Files::ReadBytes(entry.path());
				const Text md5 = Encodings::Md5(film);
				WriteFile(target + "/" + name, film);
				rows.push_back({name, md5, md5, film.size()});
			}
		}
	}

	// Packs what has changed since the last run, and removes what is no longer there.
	vector<PackedBundle> PackBundles(const Text &target, const set<Text> &bundles)
	{
		const map<Text, PackedBundle> packedBefore = ReadPackedList(target + "/.packed");
		vector<PackedBundle> rows;
		int newCount = 0;

		for(const Text &name : bundles) {
			const vector<BundleFiles::Packed> files = ReadFiles(name);
			Text contents;
			for(const BundleFiles::Packed &file : files)
				contents += file.name + " " + Encodings::Md5(file.bytes);
			const Text sourceMd5 = Encodings::Md5(contents);
			if(auto before = packedBefore.find(name);
				before != packedBefore.end() && before->second.sourceMd5 == sourceMd5 && fs::exists(target + "/" + name)) {
				rows.push_back(before->second);
				continue;
			}

			BundleFiles::Pack(target + "/" + name, files);
			const Text packed = Files::ReadBytes(target + "/" + name);
			rows.push_back({name, sourceMd5, Encodings::Md5(packed), packed.size()});
			++newCount;
		}

		CopyFilms(target, rows);
		for(const auto &[name, row] : packedBefore) {
			if(!ranges::count(rows, name, &PackedBundle::name))
				fs::remove(target + "/" + name);
		}

		ofstream list(target + "/.packed");
		for(const PackedBundle &row : rows)
			list << row.name << ' ' << row.sourceMd5 << ' ' << row.md5 << ' ' << row.size << '\n';
		printf("%zu bundles, %d of them new\n", rows.size(), newCount);
		return rows;
	}

	void WriteManifests(const Text &target, const vector<PackedBundle> &rows, const vector<BundleGroup> &groups)
	{
		const Text manifest = MakeManifest(rows, groups);
		WriteFile(target + "/manifest.txt", manifest);
		WriteFile(target + "/status.txt", Encodings::Md5(manifest));
		// The application brings at least the first group along, which need not be fetched.
		WriteFile(SOURCE + "manifest.txt", MakeManifest(rows, span(groups).first(1)));
	}
}

bool BundleGroup::Has(const Text &bundle) const
{
	return ranges::any_of(patterns, [&](const Text &pattern) { return Matches(bundle, pattern); });
}

bool BundleGroup::Matches(const Text &bundle, const Text &pattern) { return !fnmatch(pattern.c_str(), bundle.c_str(), 0); }

vector<BundleGroup> BundleGroup::ReadAll()
{
	vector<BundleGroup> groups;
	istringstream lines(Files::ReadBytes(SOURCE + "groups"));
	ptrdiff_t number = 0;
	for(Text line; getline(lines, line);) {
		++number;
		if(!line.empty() && line[0] != '#') {
			istringstream cells(line);
			BundleGroup &group = groups.emplace_back();
			group.line = number;
			cells >> group.name;
			for(Text pattern; cells >> pattern;)
				group.patterns.push_back(pattern);
		}
	}

	return groups;
}

void PackContent(const Text &target, const set<Text> &bundles, const vector<BundleGroup> &groups)
{
	WriteManifests(target, PackBundles(target, bundles), groups);
}
}
