#include "engine/system/Settings.h"
#include "engine/system/Files.h"

#include <sys/stat.h>
#include <unistd.h>

using namespace std;

TEST(Paths, NamesFromOutsideStayInTheirFolder)
{
	EXPECT_EQ(Paths::Inside("/a", "b/c.txt"), "/a/b/c.txt");
	for(const char *name : {"", "..", "../x", "a/../../x", "/etc/passwd", "a//b", "a\\..\\b", "C:x", "./a"})
		EXPECT_THROW(Paths::Inside("/a", name), IoError) << name;
}

TEST(Files, AreReplacedWhole)
{
	Text folder = Paths::Join(Paths::Persistent(), "files");
	Files::WriteText(folder + "/sub/b", "激光\r\n");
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

	Files::Remove(folder + "/none");
	Files::RemoveFolder(folder);
	EXPECT_FALSE(Files::Exists(folder));
}

// After a run as root the file is unreadable, but still holds the player's data.
TEST(Files, UnreadableFilesDoNotCountAsBroken)
{
	constexpr uid_t NOBODY = 65534;
	Text folder = Paths::Join(Paths::Persistent(), "shared");
	Text file = folder + "/books.json";
	Files::WriteText(file, "{}");
	chmod(Paths::Persistent().c_str(), 0755);
	chmod(folder.c_str(), 0777);
	chmod(file.c_str(), 0);

	const bool isRoot = !geteuid();
	ASSERT_TRUE(!isRoot || !seteuid(NOBODY));
	EXPECT_THROW(Files::ReadWithBackup(file, [](const Text &) {}), IoError);
	ASSERT_TRUE(!isRoot || !seteuid(0));

	EXPECT_TRUE(Files::Exists(file));
	Files::RemoveFolder(folder);
}

TEST(Settings, OutliveTheProgramWithTheirTypes)
{
	Settings::SetInt("2026/3/7_tips", 1ll << 40);
	Settings::SetFloat("music_volume", 1);
	Settings::SetText("昵称", "激光");
	Settings::Save();
	Settings::SetInt("late", 1);
	Settings::Load();

	EXPECT_EQ(Settings::GetInt("2026/3/7_tips"), 1ll << 40);
	EXPECT_EQ(Settings::GetFloat("music_volume"), 1);
	EXPECT_EQ(Settings::GetText("昵称"), "激光");
	EXPECT_EQ(Settings::GetInt("music_volume", 7), 7);
	EXPECT_EQ(Settings::GetText("none", "absent"), "absent");
	EXPECT_FALSE(Settings::Has("late"));
	Settings::Remove("none");

	Text path = Paths::Join(Paths::Persistent(), "settings.json");
	Files::WriteText(path, "{\"half\":");
	Settings::Load();
	EXPECT_EQ(Settings::GetInt("half", 3), 3);
	EXPECT_TRUE(Files::Exists(path + ".broken"));
	Log::TakeLines();
}

TEST(Settings, SecretsCannotBeReadFromTheFile)
{
	Text folder = Paths::Persistent();
	Text path = Paths::Join(folder, "settings.json");
	Files::WriteText(path, R"({"login_token": "from long ago"})");
	Settings::Load();
	EXPECT_EQ(Settings::GetSecret("login_token"), "from long ago");
	Settings::EncryptOldSecret("login_token");
	Settings::SetSecret("code", "4711");
	Settings::Save();

	Text file = Files::ReadText(path);
	EXPECT_EQ(file.find("long ago"), Text::npos);
	EXPECT_EQ(file.find("4711"), Text::npos);

	Settings::Load();
	EXPECT_EQ(Settings::GetSecret("login_token"), "from long ago");
	EXPECT_EQ(Settings::GetText("login_token", "hidden"), "hidden");

	struct stat key;
	ASSERT_EQ(stat(Paths::Join(folder, "key").c_str(), &key), 0);
	EXPECT_EQ(key.st_mode & 0777, 0600u);

	// An encrypted value is valid only with our key and under its own name.
	Json all = Json::Parse(file);
	all.Set("code", all.At("login_token"));
	Files::WriteText(path, all.Dump());
	Settings::Load();
	EXPECT_EQ(Settings::GetSecret("code"), "");

	Files::Remove(Paths::Join(folder, "key"));
	EXPECT_EQ(Settings::GetSecret("login_token"), "");
	Log::TakeLines();
}

TEST(Settings, ValuesSurviveAFullDisk)
{
	Text before = Paths::Persistent();
	Settings::Load();
	Paths::SetPersistent("/dev/null/full");
	Settings::SetText("lang", "TW");
	Settings::SetSecret("login_token", "t");
	Settings::Save();
	EXPECT_EQ(Settings::GetText("lang"), "TW");

	Paths::SetPersistent(before);
	Settings::Save();
	Settings::Load();
	EXPECT_EQ(Settings::GetText("lang"), "TW");
	Settings::Remove("lang");
	Settings::Save();
	Log::TakeLines();
}
