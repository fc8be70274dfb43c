#include "Manifest.h"

#include "Asset.h"
#include "Bytes.h"
#include "Catalog.h"
#include "EventCenter.h"
#include "Files.h"
#include "Global.h"
#include "Limits.h"
#include "SDKInterface.h"

using namespace std;

namespace Rivu {
bool FileInfo::LocateCopy()
{
	if(state == FILE_STATE_READY)
		return true;
	const auto &packaged = Manifest::Packaged()->rows;
	if(packaged.Has(file) && packaged.At(file)->md5 == md5)
		path = Catalog::PackagedPath(file);
	else if(Manifest::Digest(TargetPath()) == md5)
		path = TargetPath();
	else
		return false;
	state = FILE_STATE_READY;
	return true;
}

Text FileInfo::TargetPath() const { return Paths::Inside(Manifest::Folder(), md5 + "/" + file); }

namespace {
	// The host may promise anything.
	bool IsValidFile(const Text &name, int64_t size, const Text &md5)
	{
		constexpr size_t MD5_DIGITS = 32;
		const bool isPlain = !name.empty() && name.size() <= Limits::NAME_BYTES &&
			name.find_first_of(string_view("/\\:\0", 4)) == Text::npos && !name.starts_with(".");
		const bool isDigest = !md5.empty() && md5.size() <= MD5_DIGITS && ranges::all_of(md5, [](char c) { return isxdigit(c); });
		return isPlain && isDigest && size >= 0 && size <= Limits::FILE_BYTES;
	}
}

Manifest::Manifest(const Text &text) : text(text)
{
	Text group;
	int64_t sum = 0;
	istringstream lines(text);
	for(Text line; getline(lines, line);) {
		istringstream in(line);
		Text name, bytes, md5;
		in >> name >> bytes >> md5;
		int64_t size = 0;
		Texts::TryInt64(bytes, size);

		if(bytes.empty()) {
			if(!name.empty())
				group = name;
		}
		else if(!IsValidFile(name, size, md5) || sum + size > Limits::RELEASE_BYTES || rows.Size() >= Limits::RELEASE_FILES)
			Log::Warning("no file of the manifest: " + line.substr(0, Limits::NAME_BYTES));
		else {
			Obj<FileInfo> row = New<FileInfo>();
			row->file = name;
			row->group = group;
			row->size = size;
			row->md5 = Texts::Upper(md5);
			rows.Set(name, row);
			sum += size;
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

void Manifest::PutInForce(const Obj<Manifest> &manifest)
{
	// Keeps the rows of running downloads, so that no file is fetched twice.
	if(inForce) {
		for(auto [name, row] : inForce->rows) {
			if(row->state == FileInfo::FILE_STATE_SYNC && manifest->rows.Has(name) && manifest->rows.At(name)->md5 == row->md5)
				manifest->rows.Set(name, row);
		}
	}
	inForce = manifest;
	for(auto [name, row] : inForce->rows)
		row->LocateCopy();
	AnnounceDownloads();
}

void Manifest::AnnounceDownloads()
{
	map<Text, Text> fetched;
	for(auto [name, row] : inForce->rows) {
		if(row->state == FileInfo::FILE_STATE_READY && row->path == row->TargetPath())
			fetched[name] = row->path;
	}
	// Code that caches content of these files reloads it on this event.
	for(const Text &name : Catalog::SetFiles(std::move(fetched))) {
		Asset::Release(name);
		RunGuarded("sync", [&] { EventCenter::Trigger("res_sync_success", {name}); });
	}
}

void Manifest::UsePackagedRelease()
{
	inForce = packaged = nullptr;
	for(const Text &name : Catalog::SetFiles({}))
		Asset::Release(name);
}

bool Manifest::HasGroup(const Text &group) const
{
	for(auto [name, row] : rows) {
		if(row->group == group)
			return true;
	}
	return false;
}

set<Text> Manifest::Groups() const
{
	set<Text> groups;
	for(auto [name, row] : rows)
		groups.insert(row->group);
	return groups;
}

set<Text> Manifest::CompleteGroups() const
{
	set<Text> groups = Groups();
	for(auto [name, row] : rows) {
		if(!row->LocateCopy())
			groups.erase(row->group);
	}
	return groups;
}

List<Obj<FileInfo>> Manifest::MissingFiles(const set<Text> &groups) const
{
	List<Obj<FileInfo>> missing;
	for(auto [name, row] : rows) {
		if(groups.contains(row->group) && !row->LocateCopy())
			missing.Add(row);
	}
	return missing;
}

Text Manifest::Md5() const { return Bytes::Md5(text); }

// The first line is the digest of the program's packaged release.
Text Manifest::ReadNote(const Text &name)
{
	Text path = Paths::Inside(Folder(), name);
	Text text;
	Text heading = Packaged()->Md5() + "\n";
	if(Files::Exists(path))
		RunGuarded("release", [&] { text = Files::ReadBytes(path); });
	return text.starts_with(heading) ? text.substr(heading.size()) : "";
}

void Manifest::WriteNote(const Text &name, const Text &text)
{
	Text path = Paths::Inside(Folder(), name);
	if(ReadNote(name) == text && !(text.empty() && Files::Exists(path)))
		return;
	RunGuarded("release", [&] {
		if(text.empty())
			Files::Remove(path);
		else
			Files::WriteBytes(path, Packaged()->Md5() + "\n" + text, true);
	});
}

Text Manifest::Folder() { return Paths::Inside(Paths::Persistent(), Global::cdnVer + "/" + Global::lang); }

// A digest from an earlier run may be outdated; within this run an unchanged file keeps its digest.
Text Manifest::Digest(const Text &path)
{
	static map<Text, pair<filesystem::file_time_type, Text>> digests;
	error_code isMissing;
	filesystem::file_time_type time = filesystem::last_write_time(path, isMissing);
	if(isMissing)
		return "";
	auto &[digestTime, md5] = digests[path];
	if(md5.empty() || digestTime != time)
		RunGuarded("digest", [&] { md5 = Files::Md5(path); });
	digestTime = time;
	return md5;
}
}
