/*
 * Checks bundles of assets, packed into one file or lying in a folder, and the templates in them.
 * Each test writes its own files into a temporary folder, opens them as bundles and looks at what
 * they load. The later tests turn to bundles that can't be opened, to the messages for faulty
 * templates, and to the real content, which must have no mistakes.
 */
#include "engine/assets/BundleFiles.h"
#include "engine/assets/TemplateCheck.h"
#include "engine/render/Sprites.h"
#include "engine/system/Paths.h"
#include "tests/stage/StageFixture.h"

using namespace std;

class Bundles : public StageFixture {
protected:
	void SetUp() override
	{
		StageFixture::SetUp();
		// The process id keeps test processes that run at the same time out of each other's files.
		folder = testing::TempDir() + "bundles" + to_string(getpid());
		filesystem::create_directories(folder);
	}

	void TearDown() override
	{
		filesystem::remove_all(folder);
		StageFixture::TearDown();
	}

	Text folder;
};

TEST_F(Bundles, GiveTheSamePackedAndAsAFolder)
{
	vector<BundleFiles::Packed> files{{"app/Main.lua", "return 1"}, {"icons.atlas", "gold\tcoin\nred one\tdot\n"}, {"note.txt", "hello"},
		{"window.yaml", "window: { /icon: { Image: icons/gold }, /other: { Image: coin } }"}};
	BundleFiles::Pack(folder + "/icons", files);
	for(const BundleFiles::Packed &file : files) {
		Text path = folder + "/plain/icons/" + file.name;
		// A name such as app/Main.lua has a folder of its own, which ofstream would not create.
		filesystem::create_directories(filesystem::path(path).parent_path());
		ofstream(path) << file.bytes;
	}

	// Both paths end in icons, because the names of the sprites begin with the name of their
	// bundle.
	for(const Text &path : {folder + "/icons", folder + "/plain/icons"}) {
		Obj<Bundle> bundle = Bundle::Open(path);
		ASSERT_TRUE(bundle);
		EXPECT_EQ(bundle->Load<TextAsset>("app/Main.lua")->text, "return 1");
		EXPECT_EQ(bundle->Load<TextAsset>("note")->text, "hello");
		EXPECT_EQ(bundle->Load<SpriteAsset>("red one")->name, "icons/red one");
		EXPECT_FALSE(bundle->Load<SpriteAsset>("blue"));
		// The name exists, but as a text: an asset is found only under its own type.
		EXPECT_FALSE(bundle->Load<Template>("note"));

		Obj<Template> window = bundle->Load<Template>("window");
		EXPECT_EQ(window, bundle->Load<Template>("window"));
		// The template is used after this reference is gone, so it must not depend on it.
		bundle = nullptr;
		EXPECT_EQ(Instantiate(*window)->Find("icon")->Get<Image>()->sprite, "icons/gold");
		// The atlas line maps gold to coin, so both names lead to the same sprite.
		EXPECT_EQ(Sprites::Find("icons/gold"), Sprites::Find("coin"));
	}
}

TEST_F(Bundles, ATemplateIsAPieceOfOthers)
{
	for(const auto &[bundle, text] : {pair("reels", "reels: { /left: { use: drum }, /right: { use: parts/drum, size: 9 } }"),
			pair("parts", "drum: { size: 5, /lamp: { use: bulb } }\nbulb: { Image: dot }")}) {
		filesystem::create_directories(folder + "/" + bundle);
		ofstream(folder + "/" + bundle + (bundle == Text("parts") ? "/drum.yaml" : "/reels.yaml")) << text;
	}
	// A plain drum means this one, of size 3. The right one names the bundle parts, and its own
	// size of 9 replaces the 5 given there.
	ofstream(folder + "/reels/drum.yaml") << "drum: { size: 3 }";

	Paths::SetPackaged(folder);
	Ref<Node> reels = Instantiate(*Bundle::ByName("reels")->Load<Template>("reels"));
	Bundle::CloseAll();

	EXPECT_EQ(reels->Find("left")->size.x, 3);
	EXPECT_EQ(reels->Find("right")->size.x, 9);
	// The bulb is the second piece in the file of parts, and is found there although reels uses
	// the drum.
	EXPECT_EQ(reels->Find("right/lamp")->Get<Image>()->sprite, "dot");
}

TEST_F(Bundles, ABrokenOneIsNone)
{
	EXPECT_FALSE(Bundle::Open(folder + "/missing"));
	ofstream(folder + "/broken") << "PK no zip at all";
	EXPECT_FALSE(Bundle::Open(folder + "/broken"));
	// Each of these names leads out of the bundle's folder, the last one by going up twice after
	// one step down.
	for(const char *name : {"../outside", "/outside", "a/../../outside"}) {
		BundleFiles::Pack(folder + "/evil", {{name, "x"}});
		EXPECT_FALSE(Bundle::Open(folder + "/evil")) << name;
	}
}

TEST_F(Bundles, TellEachMistakeInATemplateWithItsLine)
{
	// Drops older lines, so that the log below holds only what this bundle causes.
	Log::TakeLines();
	BundleFiles::Pack(folder + "/wrong",
		{{"a.yaml",
			 R"(a:
  Buton:
  /b: { Image: nosuch, Button: OnFoo, siz: 3 }
  /c: { use: nopiece }
  /d: { Label: { fontSize: big, fontStyle: bolt, colr: 3 } }
  MessageBox: { tips: nowhere }
)"},
			{"b.yaml", "b: [\n  c: {"}});

	Obj<Bundle> bundle = Bundle::Open(folder + "/wrong");
	// Wrong names and values are logged and still leave a template, but a file that can't be
	// parsed gives none.
	EXPECT_TRUE(bundle->Load<Template>("a"));
	EXPECT_FALSE(bundle->Load<Template>("b"));

	Text log;
	for(const Text &line : Log::TakeLines())
		log += line + "\n";
	for(const char *mistake : {"a.yaml:2: no class Buton", "a.yaml:3: a node has no siz", "a.yaml:3: no sprite nosuch",
			"onClick: nothing above has a method OnFoo", "a.yaml:4: no piece nopiece",
			"a.yaml:5: Engine.Label.fontSize: no such number: big", "Label.fontStyle: none of these: normal bold italic bold_italic",
			"a.yaml:5: Engine.Label has no colr", "a.yaml:6: Rivu.MessageBox.tips", "b.yaml exception: line 2"})
		EXPECT_NE(log.find(mistake), Text::npos) << mistake << "\n" << log;
}

TEST_F(Bundles, TheContentHasNoMistakes)
{
	for(const auto &entry : filesystem::directory_iterator(Paths::Root() + "content/")) {
		if(Obj<Bundle> bundle = entry.is_directory() ? Bundle::Open(entry.path()) : nullptr) {
			// The text up to the first colon of a mistake is taken as the path of its file.
			for(const Text &mistake : FindMistakes(*bundle, Paths::Root() + "content/")) {
				// Generated templates have no file, and don't count here.
				if(filesystem::exists(mistake.substr(0, mistake.find(':'))))
					ADD_FAILURE() << mistake;
			}
		}
	}
}
