#include "engine/system/Settings.h"
#include "engine/system/Paths.h"

#include "engine/system/Files.h"

#include <sys/stat.h>

using namespace std;

// tests/main.cpp removes all settings before each test.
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
}

TEST(Settings, ABrokenFileIsSetAside)
{
	const Text path = Paths::PersistentFile("settings.json");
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
	Log::TakeLines();
}
