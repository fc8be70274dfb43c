/*
 * Checks that settings survive saving and loading, and what happens with too many, broken, secret
 * or unwritable ones. Values live in memory and reach settings.json on Save; Load replaces them by
 * the file's content, so Save followed by Load stands for a restart. Some tests write or change
 * the file directly between these steps. Secrets also depend on a key in a file of its own.
 */
#include "engine/system/Settings.h"
#include "engine/core/CpuBudget.h"
#include "engine/core/Log.h"
#include "engine/system/Paths.h"

#include "engine/system/Files.h"

#include <sys/stat.h>

using namespace std;

// tests/main.cpp removes all settings before each test.
TEST(Settings, OutliveTheProgramWithTheirTypes)
{
	// Too large for 32 bits, so a narrower number on the way would show.
	Settings::SetInt("2026/3/7_tips", 1ll << 40);
	Settings::SetFloat("music_volume", 1);
	Settings::SetText("昵称", "激光");
	Settings::Save();
	// Set after the save, so loading must drop it.
	Settings::SetInt("late", 1);
	Settings::Load();

	EXPECT_EQ(Settings::GetInt("2026/3/7_tips"), 1ll << 40);
	EXPECT_EQ(Settings::GetFloat("music_volume"), 1);
	EXPECT_EQ(Settings::GetText("昵称"), "激光");
	// A value of another type counts as absent: the float 1 isn't turned into a whole number.
	EXPECT_EQ(Settings::GetInt("music_volume", 7), 7);
	EXPECT_EQ(Settings::GetText("none", "absent"), "absent");
	EXPECT_FALSE(Settings::Has("late"));
	Settings::Remove("none");
}

TEST(Settings, ScriptsFillNoDisk)
{
	constexpr int COUNT = 20'000;
	const Obj<CpuBudget> script = New<CpuBudget>();
	Settings::SetText("own", "1");
	{
		// While this object lives, settings count as written by a script, which may add only so
		// much.
		const CpuBudget::ScriptCall call(*script);
		for(int i = 0; i < COUNT; ++i)
			Settings::SetText("tip/" + to_string(i), "1");
		Settings::SetText("long", Text(COUNT, 'x'));
		Settings::SetText("own", "2");
	}
	Settings::SetText("late", "1");
	Settings::Save();

	EXPECT_LT(Files::Size(Paths::PersistentFile("settings.json")), 1 << 20);
	// The early entry was kept, and a script may still change an existing value when new ones are
	// refused. The game itself can add "late" after the script's share is used up, so the three
	// values join to 121.
	EXPECT_EQ(Settings::GetText("tip/1") + Settings::GetText("own") + Settings::GetText("late"), "121");
	EXPECT_FALSE(Settings::Has("long"));
	Log::TakeLines();
}

TEST(Settings, ABrokenFileIsSetAside)
{
	const Text path = Paths::PersistentFile("settings.json");
	Files::WriteText(path, "{\"half\":");
	// Loading must not throw; the settings start empty and the damaged file is kept under another
	// name.
	Settings::Load();
	EXPECT_EQ(Settings::GetInt("half", 3), 3);
	EXPECT_TRUE(Files::Exists(path + ".broken"));
}

// Secrets are encrypted with a key of this device.
struct SecretsTest : testing::Test {
	~SecretsTest() override { Log::TakeLines(); }

	const Text file = Paths::PersistentFile("settings.json"), key = Paths::PersistentFile("key");
};

TEST_F(SecretsTest, CannotBeReadFromTheFile)
{
	Settings::SetSecret("code", "4711");
	Settings::Save();
	EXPECT_FALSE(Texts::Contains(Files::ReadText(file), "4711"));
	Settings::Load();
	EXPECT_EQ(Settings::GetSecret("code"), "4711");
	// Read as plain text, a secret counts as absent and gives the fallback.
	EXPECT_EQ(Settings::GetText("code", "hidden"), "hidden");

	struct stat keyFile;
	ASSERT_EQ(stat(key.c_str(), &keyFile), 0);
	// Only the owner may read or write the key.
	EXPECT_EQ(keyFile.st_mode & 0777, 0600u);
}

TEST_F(SecretsTest, FromOldFilesAreEncrypted)
{
	Files::WriteText(file, R"({"login_token": "from long ago"})");
	Settings::Load();
	// A secret that was stored as plain text is still readable before it is encrypted.
	EXPECT_EQ(Settings::GetSecret("login_token"), "from long ago");
	Settings::EncryptOldSecret("login_token");
	Settings::Save();
	EXPECT_FALSE(Texts::Contains(Files::ReadText(file), "long ago"));
	Settings::Load();
	EXPECT_EQ(Settings::GetSecret("login_token"), "from long ago");
}

TEST_F(SecretsTest, AreOnlyValidUnderTheirOwnName)
{
	Settings::SetSecret("code", "4711");
	Settings::Save();
	Json all = Json::Parse(Files::ReadText(file));
	// The encrypted value is copied unchanged, so only its name is wrong.
	all.Set("login_token", all.At("code"));
	Files::WriteText(file, all.Dump());
	Settings::Load();
	EXPECT_EQ(Settings::GetSecret("login_token"), "");
}

TEST_F(SecretsTest, AreLostWithTheirKey)
{
	Settings::SetSecret("code", "4711");
	Settings::Save();
	// Nothing is loaded again, so the secret depends on the key's file even while the settings are
	// in memory.
	Files::Remove(key);
	EXPECT_EQ(Settings::GetSecret("code"), "");
}

TEST(Settings, ValuesSurviveAFullDisk)
{
	Text before = Paths::Persistent();
	Settings::Load();
	// /dev/null is no folder, so nothing can be written below it, whoever runs the test.
	Paths::SetPersistent("/dev/null/full");
	Settings::SetText("lang", "TW");
	Settings::SetSecret("login_token", "t");
	Settings::Save();
	EXPECT_EQ(Settings::GetText("lang"), "TW");

	Paths::SetPersistent(before);
	// The failed save must not have marked the value as written, or this one would leave it out.
	Settings::Save();
	Settings::Load();
	EXPECT_EQ(Settings::GetText("lang"), "TW");
}
