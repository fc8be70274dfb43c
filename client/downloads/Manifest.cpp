/*
 * Parses the file list of a release and tracks which files have a valid copy here. A row goes from
 * INIT to SYNC when a download claims it, and to READY when LocateCopy finds a copy with the right
 * MD5; a failed download takes it back to INIT. Use makes one manifest current, and
 * AnnounceDownloads hands the paths of its downloaded files to the Catalog. Whoever completes a
 * file of the release in use has to call AnnounceDownloads afterwards.
 */
#include "Manifest.h"

#include "DownloadFolder.h"
#include "client/assets/Asset.h"
#include "client/core/EventCenter.h"
#include "client/platform/SDKInterface.h"
#include "engine/assets/Catalog.h"
#include "engine/core/Encodings.h"
#include "engine/core/Limits.h"
#include "engine/core/Log.h"
#include "engine/core/RunGuarded.h"

using namespace std;

namespace Rivu {
void FileInfo::LocateCopy()
{
	if(IsReady())
		return;
	// A file that was not packaged gives an empty MD5 here, which matches no parsed row, since
	// IsValidFile refuses empty ones.
	if(Manifest::Packaged()->Md5Of(file) == md5)
		path = Catalog::PackagedPath(file);
	else if(DownloadFolder::Md5AtPath(TargetPath()) == md5)
		path = TargetPath();
	else
		return;
	state = FILE_STATE_READY;
}

bool FileInfo::BeginDownload()
{
	if(state != FILE_STATE_INIT)
		return false;
	state = FILE_STATE_SYNC;
	return true;
}

bool FileInfo::EndDownload(bool hasArrived)
{
	if(hasArrived)
		LocateCopy();
	modify = hasArrived && IsReady();
	if(!modify) {
		state = FILE_STATE_INIT;
		path = "";
		++retry;
	}
	return modify;
}

Text FileInfo::TargetPath() const { return DownloadFolder::PathOf(md5 + "/" + file); }

namespace {
	// Checks an entry of the host's list, which may contain anything.
	bool IsValidFile(const Text &name, int64_t size, const Text &md5)
	{
		constexpr size_t MD5_DIGITS = 32;
		// The length of 4 includes the zero byte, at which the literal would otherwise end. The
		// name is checked this strictly because it becomes part of TargetPath, as does the MD5.
		const bool isPlain = !name.empty() && name.size() <= Limits::NAME_BYTES &&
			name.find_first_of(string_view("/\\:\0", 4)) == Text::npos && !name.starts_with(".");
		const bool isMd5 = !md5.empty() && md5.size() <= MD5_DIGITS && ranges::all_of(md5, [](char c) { return isxdigit(c); });
		return isPlain && isMd5 && size >= 0 && size <= Limits::FILE_BYTES;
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
		// A size that is no number becomes 0 and is accepted; SyncMore then limits the download by
		// Limits::FILE_BYTES instead.
		const int64_t size = Texts::ParseInt64(bytes).value_or(0);

		// After the line "lobby", a line with "a.ab", "120" and an MD5 gives a row of 120 bytes in
		// the group lobby. A blank line leaves the group as it is.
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

void Manifest::Use(const Obj<Manifest> &manifest)
{
	// Keeps the rows of running downloads, so that no file is fetched twice.
	if(inUse) {
		for(auto [name, row] : inUse->rows) {
			// Both manifests then share the row object, so the end of the download shows in the
			// new one too. With another MD5 it is other content and has to be fetched anew.
			if(row->state() == FileInfo::FILE_STATE_SYNC && manifest->Md5Of(name) == row->md5)
				manifest->rows.Set(name, row);
		}
	}
	inUse = manifest;
	// Copies are located first, because AnnounceDownloads passes over rows that are not ready.
	for(auto [name, row] : inUse->rows)
		row->LocateCopy();
	AnnounceDownloads();
}

void Manifest::AnnounceDownloads()
{
	// Holds the full set of downloaded files each time, not just the new ones; the names that
	// SetFiles returns are released and announced.
	map<Text, Text> fetched;
	for(auto [name, row] : inUse->rows) {
		if(row->IsReady() && row->path() == row->TargetPath())
			fetched[name] = row->path();
	}
	// Code that caches content of these files reloads it on this event.
	for(const Text &name : Catalog::SetFiles(std::move(fetched))) {
		Asset::Release(name);
		RunGuarded("sync", [&] { EventCenter::Trigger("res_sync_success", {name}); });
	}
}

void Manifest::UsePackagedRelease()
{
	inUse = packaged = nullptr;
	for(const Text &name : Catalog::SetFiles({}))
		Asset::Release(name);
}

bool Manifest::HasGroup(const Text &group) const { return Groups().contains(group); }

set<Text> Manifest::Groups() const
{
	set<Text> groups;
	for(auto [name, row] : rows)
		groups.insert(row->group);
	return groups;
}

SharedList<Obj<FileInfo>> Manifest::MissingFiles(const set<Text> &groups) const
{
	SharedList<Obj<FileInfo>> missing;
	for(auto [name, row] : rows) {
		if(!groups.contains(row->group))
			continue;
		// Changes the rows although the method is const: a file whose copy has turned up since
		// becomes ready here.
		row->LocateCopy();
		if(!row->IsReady())
			missing.Add(row);
	}
	return missing;
}

set<Text> Manifest::CompleteGroups() const
{
	set<Text> groups = Groups();
	for(const Obj<FileInfo> &row : MissingFiles(groups))
		groups.erase(row->group);
	return groups;
}

Text Manifest::Md5() const { return Encodings::Md5(text); }

Text Manifest::Md5Of(const Text &file) const { return rows.Has(file) ? rows.At(file)->md5 : ""; }
}
