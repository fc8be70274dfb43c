/*
 * Checks how names become paths and how files are written, listed and removed, on real files in
 * the persistent folder. Failures are expected as IoError. Each test that writes files works in a
 * folder of its own and removes it at the end.
 */
#include "engine/system/Files.h"
#include "engine/system/Paths.h"

#include <sys/stat.h>
#include <unistd.h>

using namespace std;

TEST(Paths, NamesFromOutsideStayInTheirFolder)
{
	EXPECT_EQ(Paths::Inside("/a", "b/c.txt"), "/a/b/c.txt");
	// Besides climbing out with .., names that are empty, absolute, or hold a backslash, a colon,
	// a doubled slash or a leading ./ are refused.
	for(const char *name : {"", "..", "../x", "a/../../x", "/etc/passwd", "a//b", "a\\..\\b", "C:x", "./a"})
		EXPECT_THROW(Paths::Inside("/a", name), IoError) << name;
}

TEST(Files, AreReplacedWhole)
{
	Text folder = Paths::PersistentFile("files");
	Files::WriteText(folder + "/sub/b", "激光\r\n");
	// Written before a1, so that the list below shows the order of names and not of writing.
	Files::WriteText(folder + "/a2", "");
	Files::WriteText(folder + "/a1", "one");
	Files::Append(folder + "/a1", "two");

	EXPECT_EQ(Files::ReadText(folder + "/sub/b"), "激光\r\n");
	EXPECT_EQ(Files::ReadText(folder + "/a2"), "");
	EXPECT_EQ(Files::ReadText(folder + "/a1"), "onetwo");
	EXPECT_EQ(Texts::Join(Files::List(folder).files, ","), "a1,a2");
	EXPECT_EQ(Texts::Join(Files::List(folder).folders, ","), "sub");

	EXPECT_THROW(Files::ReadText(folder), IoError);
	EXPECT_THROW(Files::ReadText(folder + "/none"), IoError);
	EXPECT_THROW(Files::List(folder + "/none"), IoError);
	EXPECT_THROW(Files::WriteText(folder, "a folder is in the way"), IoError);

	// Removing a file that isn't there must not throw.
	Files::Remove(folder + "/none");
	Files::RemoveFolder(folder);
	EXPECT_FALSE(Files::Exists(folder));
}

// After a run as root the file is unreadable, but still holds the player's data.
TEST(Files, UnreadableFilesDoNotCountAsBroken)
{
	constexpr uid_t NOBODY = 65534;
	Text folder = Paths::PersistentFile("shared");
	Text file = folder + "/books.json";
	Files::WriteText(file, "{}");
	chmod(Paths::Persistent().c_str(), 0755);
	// Any user may rename files in this folder, so the file is still there below because it was
	// left alone, not because moving it was forbidden.
	chmod(folder.c_str(), 0777);
	chmod(file.c_str(), 0);

	const bool isRoot = !geteuid();
	// Root could read the file whatever its mode, so the read is done as another user.
	ASSERT_TRUE(!isRoot || !seteuid(NOBODY));
	EXPECT_THROW(Files::ReadWithBackup(file, [](const Text &) {}), IoError);
	ASSERT_TRUE(!isRoot || !seteuid(0));

	EXPECT_TRUE(Files::Exists(file));
	Files::RemoveFolder(folder);
}
