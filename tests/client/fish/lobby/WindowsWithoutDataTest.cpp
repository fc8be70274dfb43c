#include "client/View.h"
#include "client/fish/activities/AllMagicData.h"
#include "client/fish/collection/ArtifactData.h"
#include "client/fish/gifts/GrowthGiftData.h"
#include "client/net/LocalServer.h"
#include "client/net/NetCenter.h"
#include "client/store/ShopGiftData.h"
#include "client/store/Store.h"
#include "client/ui/questions/MessageBox.h"
#include "client/ui/windows/Popup.h"
#include "client/ui/windows/WindowBase.h"
#include "engine/system/Paths.h"
#include "tests/stage/Arrange.h"
#include "tests/stage/Stage.h"

using namespace std;
using namespace Rivu;

// On a slow connection a window opens before its data arrives, and players press any button in it.
TEST(WindowsWithoutData, SurviveEveryPress)
{
	Stage stage;
	stage.SkipFrames();
	NetCenter::UseLocalServer(New<LocalServer>());
	stage.Enter("lobby");

	Arrange(GrowthGiftData::packs).clear();
	Arrange(ShopGiftData::packages).clear();
	Arrange(ArtifactData::items).clear();
	Arrange(AllMagicData::msgMagicBoxInfo) = {};

	int pressed = 0;
	// Opens the window anew for each of its buttons, since some buttons close it.
	auto pressOne = [&](const char *bundle, const Text &name, int which) {
		Ref<Node> window = Asset::LoadPrefab(Popup::Root(), bundle, name);
		App::Run(0.4f);

		Ref<Button> button;
		if(window && window->Get<WindowBase>()) {
			for(Ref<Button> candidate : window->FindAll<Button>()) {
				if(candidate->node->IsLive() && candidate->interactable && !which--)
					button = candidate;
			}
		}

		const bool isThere = bool(button);
		if(isThere) {
			++pressed;
			SCOPED_TRACE(Text(bundle) + "/" + name + ": " + button->node->name);
			Log::TakeLines();
			RunGuarded("press", [&] { button->Press(); });
			if(Ref<MessageBox> box = FindAny<MessageBox>())
				RunGuarded("yes", [&] { box->OnbtnOk(); });
			App::Run(0.2f);
			for(const Text &line : Log::TakeLines())
				EXPECT_FALSE(Log::IsError(line)) << line;
		}

		if(ActiveScene() != "lobby")
			stage.Enter("lobby");
		while(Popup::Root()->ChildCount())
			DestroyNow(Popup::Root()->Child(0));
		return isThere;
	};

	for(const char *bundle : {"ui_lobby", "ui_shop", "ui_growth_gift", "ui_artifact", "ui_achievement", "ui_activity",
			"ui_activity_magic_box", "slots_bag", "slots_mail"}) {
		for(const auto &file : filesystem::directory_iterator(Paths::Root() + "content/" + bundle))
			for(int which = 0; pressOne(bundle, file.path().stem(), which); ++which) {}
	}

	EXPECT_GT(pressed, 30);
}
