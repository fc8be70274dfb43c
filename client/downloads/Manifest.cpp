#include "Manifest.h"

#include "Asset.h"
#include "Bytes.h"
#include "Catalog.h"
#include "EventCenter.h"
#include "Files.h"
#include "Global.h"
#include "SDKInterface.h"

using namespace std;

namespace Rivu {
bool FileInfo::IsReady()
{
	if(state != FILE_STATE_READY) {
		const auto &own = Manifest::Packaged()->rows;
		bool isPackaged = own.Has(file) && own.At(file)->md5 == md5;
		if(isPackaged || Manifest::Digest(Place()) == md5) {
			path = isPackaged ? Catalog::Packaged(file) : Place();
			state = FILE_STATE_READY;
		}
	}
	return state == FILE_STATE_READY;
}

Text FileInfo::Place() const { return Paths::Join(Paths::Join(Manifest::Folder(), md5), file); }

Manifest::Manifest(const Text &text) : text(text)
{
	// File systems limit the length of names, and companion files add a suffix.
	constexpr size_t MAX_NAME_BYTES = 200;
	auto isPlain = [](const Text &name) {
		return name.size() <= MAX_NAME_BYTES && name.find_first_of(string_view("/\\:\0", 4)) == Text::npos && !name.starts_with(".");
	};
	Text group;
	istringstream lines(text);
	for(Text line; getline(lines, line);) {
		istringstream in(line);
		Text name, size, md5;
		in >> name >> size >> md5;
		if(size.empty())
			group = name.empty() ? group : name;
		else if(md5.empty() || !ranges::all_of(md5, [](char c) { return isxdigit(c); }) || !isPlain(name))
			Log::Warning("no file of the manifest: " + line);
		else {
			Obj<FileInfo> row = New<FileInfo>();
			row->file = name;
			row->group = group;
			Texts::TryInt64(size, row->size);
			row->md5 = Texts::Upper(md5);
			rows.Set(name, row);
		}
	}
	Log::Info("ParseManifest OK");
}

const Obj<Manifest> &Manifest::Packaged()
{
	if(!packaged)
		packaged = New<Manifest>(SDKInterface::Inst().readAssetFile("manifest.txt"));
	return packaged;
}

void Manifest::Use(const Obj<Manifest> &manifest)
{
	// Keeps the rows of running downloads, so that no file is fetched twice.
	if(inForce)
		for(auto [name, row] : inForce->rows)
			if(row->state == FileInfo::FILE_STATE_SYNC && manifest->rows.Has(name) && manifest->rows.At(name)->md5 == row->md5)
				manifest->rows.Set(name, row);
	inForce = manifest;
	for(auto [name, row] : inForce->rows)
		row->IsReady();
	Publish();
}

void Manifest::Publish()
{
	map<Text, Text> fetched;
	for(auto [name, row] : inForce->rows)
		if(row->state == FileInfo::FILE_STATE_READY && row->path == row->Place())
			fetched[name] = row->path;
	// Code that caches content of these files reloads it on this event.
	for(const Text &name : Catalog::Use(std::move(fetched))) {
		Asset::Release(name);
		Guarded("sync", [&] { EventCenter::Trigger("res_sync_success", {name}); });
	}
}

void Manifest::Forget()
{
	inForce = packaged = nullptr;
	for(const Text &name : Catalog::Use({}))
		Asset::Release(name);
}

bool Manifest::Has(const Text &group) const
{
	for(auto [name, row] : rows)
		if(row->group == group)
			return true;
	return false;
}

List<Obj<FileInfo>> Manifest::Missing(const vector<Text> &groups) const
{
	List<Obj<FileInfo>> missing;
	for(auto [name, row] : rows)
		if(ranges::find(groups, row->group) != groups.end() && !row->IsReady())
			missing.Add(row);
	return missing;
}

Text Manifest::Md5() const { return Bytes::Md5(text); }

Text Manifest::Folder() { return Paths::Join(Paths::Join(Paths::Persistent(), Global::cdnVer), Global::lang); }

// A digest from an earlier run may be outdated; within this run an unchanged file keeps its digest.
Text Manifest::Digest(const Text &path)
{
	static map<Text, pair<filesystem::file_time_type, Text>> reckoned;
	error_code isMissing;
	filesystem::file_time_type time = filesystem::last_write_time(path, isMissing);
	if(isMissing)
		return "";
	auto &[when, md5] = reckoned[path];
	if(md5.empty() || when != time)
		Guarded("digest", [&] { md5 = Files::Md5(path); });
	when = time;
	return md5;
}
}
