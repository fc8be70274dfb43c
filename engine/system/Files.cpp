#include "Files.h"

#include "engine/core/Bytes.h"

#include <SDL.h>
#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

using namespace std;
namespace fs = std::filesystem;

namespace Engine {
namespace {
	Text persistent;
	Text packaged;
	vector<Text> addedFolders;

	// Resolves links and ".." in a path that need not exist.
	fs::path ResolvePath(const fs::path &path)
	{
		error_code error;
		fs::path real = fs::weakly_canonical(fs::absolute(path, error), error);
		return error ? fs::path() : real;
	}

	bool IsWithin(const fs::path &real, const Text &folder)
	{
		fs::path top = ResolvePath(folder);
		// A folder's name may end with a slash, after which comes an empty part.
		if(!top.has_filename())
			top = top.parent_path();
		return real != top && ranges::mismatch(top, real).in1 == top.end();
	}

	[[noreturn]] void ThrowErrno(const Text &path) { throw IoError(path + ": " + (errno ? strerror(errno) : "not read")); }

	// An unreadable file is not a broken one: the game must not replace it.
	void DemandReadable(const Text &path)
	{
		if(euidaccess(path.c_str(), R_OK) && errno == EACCES)
			throw IoError(path + " belongs to another user, and may not be read. Nothing has been changed.");
	}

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
			ThrowErrno(path);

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
			ThrowErrno(path);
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

Text Paths::Persistent()
{
	if(persistent.empty()) {
		Text name = (fs::temp_directory_path() / "rivu-XXXXXX").string();
		if(!mkdtemp(name.data()))
			ThrowErrno(name);
		persistent = name;

		static const Text temporary = name;
		atexit([] {
			error_code error;
			fs::remove_all(temporary, error);
		});
	}
	return persistent;
}

Text Paths::Packaged() { return packaged.empty() ? Root() + "content/" : packaged; }
void Paths::SetPersistent(const Text &folder) { persistent = folder; }
void Paths::SetPackaged(const Text &folder) { packaged = folder; }

void Paths::UseHome()
{
	char *folder = SDL_GetPrefPath("", "rivu");
	if(!folder)
		throw IoError("There is no place to keep what the player has: " + Text(SDL_GetError()));
	persistent = folder;
	SDL_free(folder);
	if(access(persistent.c_str(), W_OK))
		ThrowErrno(persistent);

	// If root has run the game, the player may be unable to read its files.
	for(const fs::directory_entry &entry : fs::directory_iterator(persistent))
		DemandReadable(entry.path());

	// Earlier versions used another folder name. This fails when there is none, or when the new one holds something.
	error_code ignored;
	fs::rename(fs::path(persistent).parent_path().replace_filename("house"), persistent, ignored);
}

const Text &Paths::Root()
{
	static const Text root = [] {
		fs::path folder = fs::read_symlink("/proc/self/exe").parent_path();
		for(fs::path above = folder; above.has_relative_path(); above = above.parent_path()) {
			if(fs::exists(above / "deployment.yaml"))
				return (above / "").string();
		}
		return (folder / "").string();
	}();
	return root;
}

bool Paths::IsProject()
{
	static const bool isProject = Files::Exists(Root() + "CMakeLists.txt");
	return isProject;
}

Text Paths::Join(const Text &folder, const Text &name)
{
	return folder.empty() || folder.ends_with('/') ? folder + name : folder + "/" + name;
}

Text Paths::Inside(const Text &folder, const Text &name)
{
	bool isPlain = !name.empty() && name.find_first_of(string_view("\\:\0", 3)) == Text::npos;
	for(const Text &part : Texts::Split(name, "/"))
		isPlain = isPlain && !part.empty() && part != "." && part != "..";
	if(!isPlain)
		throw IoError("a name that leads out of its folder: " + name);
	return Join(folder, name);
}

void Paths::AddWritable(const Text &folder) { addedFolders.push_back(folder); }

void Paths::RequireWritable(const Text &path)
{
	const fs::path real = ResolvePath(path);
	auto isIn = [&](const Text &folder) { return IsWithin(real, folder); };
	const bool isOwn = isIn(Persistent()) || ranges::any_of(addedFolders, isIn) || (IsProject() && isIn(Root()));
	if(real.empty() || !isOwn)
		throw IoError(path + " lies out of the game's own folders. Nothing has been changed.");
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
		ThrowErrno(path);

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
		ThrowErrno(path);
	bytes.resize(length);
	return bytes;
}

Text Files::ReadText(const Text &path) { return Bytes::ToValidUtf8(ReadBytes(path)); }

void Files::WriteBytes(const Text &path, string_view bytes) { Replace(path, bytes, Sync::LATER); }
void Files::WriteLasting(const Text &path, string_view bytes) { Replace(path, bytes, Sync::NOW); }

void Files::WriteWithBackup(const Text &path, const Text &text)
{
	// Whole blocks leave room for the text to grow in place.
	constexpr size_t BLOCK_BYTES = 1 << 14;
	const Text backup = path + ".before";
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
	DemandReadable(path);
	if(tryToRead())
		return true;

	const Text backup = path + ".before";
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

Text Files::Md5(const Text &path) { return Bytes::Md5(ReadBytes(path)); }

FileLock::FileLock(const Text &path, double timeoutSeconds) : file(open(path.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0666))
{
	if(file < 0)
		return;
	const auto end = chrono::steady_clock::now() + chrono::duration<double>(timeoutSeconds);
	isMine = !flock(file, LOCK_EX | LOCK_NB);
	while(!isMine && chrono::steady_clock::now() < end) {
		this_thread::sleep_for(20ms);
		isMine = !flock(file, LOCK_EX | LOCK_NB);
	}
}

FileLock::~FileLock()
{
	if(file >= 0)
		close(file);
}
}
