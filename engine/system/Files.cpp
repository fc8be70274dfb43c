#include "Files.h"

#include "Paths.h"
#include "engine/core/Encodings.h"
#include "engine/core/RunGuarded.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

using namespace std;
namespace fs = std::filesystem;

namespace Engine {
namespace {
	// Turns errors of the library into IoErrors.
	template <class F> auto CheckErrors(const Text &path, F step)
	{
		error_code error;
		auto result = step(error);
		if(error)
			throw IoError(path + ": " + error.message());
		return result;
	}

	// Writes the folder itself to the disk, so that the names of new files survive a crash.
	void SyncFolder(const Text &path)
	{
		Text folder = fs::path(path).parent_path();
		if(int opened = open(folder.empty() ? "." : folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC); opened >= 0) {
			fsync(opened);
			close(opened);
		}
	}

	// Whether the system writes a file when it likes, or has written it before the call returns.
	enum class Sync { LATER, NOW };

	void WriteTo(const Text &path, string_view bytes, int flags, Sync sync)
	{
		Paths::RequireWritable(path);
		fs::path folder = fs::path(path).parent_path();
		if(!folder.empty())
			Files::MakeFolder(folder);

		const int file = open(path.c_str(), O_WRONLY | O_CREAT | O_CLOEXEC | flags, 0666);
		if(file < 0)
			throw IoError::FromErrno(path);

		while(!bytes.empty()) {
			ssize_t n = write(file, bytes.data(), bytes.size());
			if(n < 0 && errno == EINTR)
				continue;
			if(n <= 0)
				break;
			bytes.remove_prefix(size_t(n));
		}

		bool isWritten = bytes.empty();
		// Cuts off the rest of a longer old file.
		if(isWritten && !(flags & O_APPEND))
			isWritten = !ftruncate(file, lseek(file, 0, SEEK_CUR));
		if(isWritten && sync == Sync::NOW)
			isWritten = !fsync(file);

		if(close(file) || !isWritten)
			throw IoError::FromErrno(path);
	}

	// The file is replaced as a whole, so that nobody ever reads half of it.
	void Replace(const Text &path, string_view bytes, Sync sync)
	{
		// Another program may write the same file at this moment.
		const Text unfinished = path + "." + to_string(getpid()) + ".part";

		try {
			WriteTo(unfinished, bytes, O_TRUNC, sync);
			Files::Rename(unfinished, path);
			if(sync == Sync::NOW)
				SyncFolder(path);
		}
		catch(const IoError &) {
			Files::Remove(unfinished);
			throw;
		}
	}
}

bool Files::Exists(const Text &path)
{
	error_code error;
	return fs::exists(path, error);
}

int64_t Files::Size(const Text &path)
{
	return CheckErrors(path, [&](error_code &e) { return int64_t(fs::file_size(path, e)); });
}

Text Files::ReadBytes(const Text &path)
{
	int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
	if(file < 0)
		throw IoError::FromErrno(path);

	struct stat about;
	// One byte more than the size, to notice the end of the file. Some special files report no size.
	Text bytes(fstat(file, &about) ? 1 : size_t(about.st_size) + 1, 0);
	size_t length = 0;
	ssize_t n;

	do {
		if(length == bytes.size())
			bytes.resize(length * 2);
		n = read(file, bytes.data() + length, bytes.size() - length);
		length += size_t(max<ssize_t>(n, 0));
	} while(n > 0 || (n < 0 && errno == EINTR));

	close(file);
	if(n < 0)
		throw IoError::FromErrno(path);
	bytes.resize(length);
	return bytes;
}

Text Files::ReadText(const Text &path) { return Encodings::ToValidUtf8(ReadBytes(path)); }

void Files::WriteBytes(const Text &path, string_view bytes) { Replace(path, bytes, Sync::LATER); }
void Files::WriteLasting(const Text &path, string_view bytes) { Replace(path, bytes, Sync::NOW); }

void Files::WriteWithBackup(const Text &path, const Text &text)
{
	// Whole blocks leave room for the text to grow in place.
	constexpr size_t BLOCK_BYTES = 1 << 14;
	const Text backup = BackupOf(path);
	Text padded = text;

	// The file may belong to another user who has played here.
	if(Exists(backup) && access(backup.c_str(), W_OK))
		Remove(backup);

	padded.resize((text.size() / BLOCK_BYTES + 1) * BLOCK_BYTES, ' ');
	padded.back() = '\n';
	WriteTo(backup, padded, 0, Sync::NOW);

	// Some file systems cannot exchange two files.
	if(renameat2(AT_FDCWD, backup.c_str(), AT_FDCWD, path.c_str(), RENAME_EXCHANGE)) {
		Rename(backup, path);
		WriteTo(backup, padded, 0, Sync::NOW);
	}
	SyncFolder(path);
}

bool Files::ReadWithBackup(const Text &path, const function<void(const Text &)> &read)
{
	auto tryToRead = [&] { return RunGuarded(path.c_str(), [&] { read(ReadBytes(path)); }); };

	if(!Exists(path))
		return false;
	Paths::RequireReadable(path);
	if(tryToRead())
		return true;

	const Text backup = BackupOf(path);
	RunGuarded(path.c_str(), [&] {
		Rename(path, path + ".broken");
		if(Exists(backup))
			Rename(backup, path);
	});
	return Exists(path) && tryToRead();
}

void Files::Append(const Text &path, string_view bytes) { WriteTo(path, bytes, O_APPEND, Sync::LATER); }

void Files::Rename(const Text &from, const Text &to)
{
	Paths::RequireWritable(from);
	Paths::RequireWritable(to);
	CheckErrors(to, [&](error_code &e) {
		fs::rename(from, to, e);
		return 0;
	});
}

void Files::Remove(const Text &path)
{
	Paths::RequireWritable(path);
	CheckErrors(path, [&](error_code &e) { return fs::remove(path, e); });
}

void Files::RemoveFolder(const Text &path)
{
	Paths::RequireWritable(path);
	CheckErrors(path, [&](error_code &e) { return fs::remove_all(path, e); });
}

void Files::MakeFolder(const Text &path)
{
	CheckErrors(path, [&](error_code &e) { return fs::create_directories(path, e); });
}

Files::Listing Files::List(const Text &folder)
{
	Listing all;
	auto open = [&](error_code &e) { return fs::directory_iterator(folder, e); };
	for(const fs::directory_entry &entry : CheckErrors(folder, open)) {
		error_code error;
		(entry.is_directory(error) ? all.folders : all.files).Add(entry.path().filename());
	}
	all.files.Sort();
	all.folders.Sort();
	return all;
}

Text Files::Md5(const Text &path) { return Encodings::Md5(ReadBytes(path)); }
}
