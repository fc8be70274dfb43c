/*
 * Decides where files are kept and guards which paths may be changed. SetPersistent or UseHome
 * chooses the folder for writing; without them, the first call of Persistent makes a temporary
 * one. RequireWritable resolves a path and compares it with that folder, the added ones and, in a
 * project, the root. The chosen folders are plain shared variables, so they belong at the start of
 * the program.
 */
#include "Paths.h"

#include "engine/core/Error.h"
#include "engine/core/Texts.h"

#include <SDL.h>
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
		// Compares whole parts, so "/a/bc" is not within "/a/b". The folder itself does not count,
		// which keeps it from being removed or renamed.
		return real != top && ranges::mismatch(top, real).in1 == top.end();
	}
}

Text Paths::Persistent()
{
	if(persistent.empty()) {
		Text name = (fs::temp_directory_path() / "rivu-XXXXXX").string();
		if(!mkdtemp(name.data()))
			throw IoError::FromErrno(name);
		persistent = name;

		// A copy of its own, so that the temporary folder is deleted even if another one is set
		// later. It is made before atexit is called and therefore outlives the handler.
		static const Text temporary = name;
		atexit([] {
			error_code error;
			fs::remove_all(temporary, error);
		});
	}
	return persistent;
}

Text Paths::PersistentFile(const Text &name) { return Join(Persistent(), name); }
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
		throw IoError::FromErrno(persistent);

	// If root has run the game, the player may be unable to read its files.
	for(const fs::directory_entry &entry : fs::directory_iterator(persistent))
		RequireReadable(entry.path());

	// Earlier versions used another folder name. This fails when there is none, or when the new one holds something.
	error_code ignored;
	// The path ends with a slash, which parent_path drops: "/x/rivu/" leads to "/x/house".
	fs::rename(fs::path(persistent).parent_path().replace_filename("house"), persistent, ignored);
}

const Text &Paths::Root()
{
	static const Text root = [] {
		// Starts from the program's own file, so the folder it is started in does not matter.
		fs::path folder = fs::read_symlink("/proc/self/exe").parent_path();
		for(fs::path above = folder; above.has_relative_path(); above = above.parent_path()) {
			if(fs::exists(above / "deployment.yaml"))
				return (above / "").string();
		}
		// Joining an empty name adds the slash that callers of Root rely on.
		return (folder / "").string();
	}();
	return root;
}

bool Paths::IsProject()
{
	static const bool isProject = fs::exists(Root() + "CMakeLists.txt");
	return isProject;
}

Text Paths::Join(const Text &folder, const Text &name)
{
	return folder.empty() || folder.ends_with('/') ? folder + name : folder + "/" + name;
}

Text Paths::Inside(const Text &folder, const Text &name)
{
	// The length is given because the last of the three characters is a zero, which would
	// otherwise end the string.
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
	// Resolved first, so that a link or ".." inside an own folder cannot lead elsewhere. A path
	// that cannot be resolved comes out empty and is refused.
	const fs::path real = ResolvePath(path);
	auto isIn = [&](const Text &folder) { return IsWithin(real, folder); };
	const bool isOwn = isIn(Persistent()) || ranges::any_of(addedFolders, isIn) || (IsProject() && isIn(Root()));
	if(real.empty() || !isOwn)
		throw IoError(path + " lies out of the game's own folders. Nothing has been changed.");
}

void Paths::RequireReadable(const Text &path)
{
	// Asks for the effective user, whose rights count when a file is opened. A missing file
	// passes, as only denied access is an error here.
	if(euidaccess(path.c_str(), R_OK) && errno == EACCES)
		throw IoError(path + " belongs to another user, and may not be read. Nothing has been changed.");
}
}
