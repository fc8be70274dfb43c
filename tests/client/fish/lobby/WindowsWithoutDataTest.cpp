/*
 * Opens the windows of several bundles while their models are empty, presses every usable button,
 * and fails when a press logs an error. PressAll loads a window afresh for each button, Press does
 * the pressing and reads the log, and ReturnToEmptyLobby clears up before the next one.
 */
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
struct WindowsWithoutDataTest : testing::Test {
	WindowsWithoutDataTest()
	{
		stage.SkipFrames();
		NetCenter::UseLocalServer(New<LocalServer>());
		stage.Enter("lobby");

		// Emptied after the lobby has been entered, so that data which arrived on the way there is
		// gone as well.
		Arrange(GrowthGiftData::packs).clear();
		Arrange(ShopGiftData::packages).clear();
		Arrange(ArtifactData::items).clear();
		Arrange(AllMagicData::msgMagicBoxInfo) = {};
	}

	static vector<Ref<Button>> ButtonsOf(Ref<Node> window)
	{
		vector<Ref<Button>> buttons;
		// A prefab without a WindowBase gives an empty list, so files that are no windows pass
		// through without a press.
		if(window && window->Get<WindowBase>()) {
			for(Ref<Button> button : window->FindAll<Button>()) {
				if(button->node->IsLive() && button->interactable)
					buttons.push_back(button);
			}
		}
		return buttons;
	}

	static void Press(Ref<Button> button)
	{
		// Throws away what was logged before, so that the lines read below belong to this press.
		Log::TakeLines();
		RunGuarded("press", [&] { button->Press(); });
		// A question that the press brings up is answered with yes, which also runs the action
		// behind it.
		if(Ref<MessageBox> box = FindAny<MessageBox>())
			RunGuarded("yes", [&] { box->OnbtnOk(); });
		App::Run(0.2f);
		for(const Text &line : Log::TakeLines())
			EXPECT_FALSE(Log::IsError(line)) << line;
	}

	void ReturnToEmptyLobby()
	{
		// A button may have led to another scene.
		if(ActiveScene() != "lobby")
			stage.Enter("lobby");
		// The child has to vanish at once, or this loop would not end.
		while(Popup::Root()->ChildCount())
			DestroyNow(Popup::Root()->Child(0));
	}

	// Presses each button of the window, which opens anew each time: some buttons close it. Returns how many there are.
	int PressAll(const char *bundle, const Text &name)
	{
		// The count serves as index into a fresh list each time, which relies on the buttons
		// coming in the same order at every load. A window with three buttons is loaded four
		// times: the last load finds none left to press, and 3 is returned.
		for(int pressed = 0;; ++pressed) {
			Ref<Node> window = Asset::LoadPrefab(Popup::Root(), bundle, name);
			App::Run(0.4f);
			const vector<Ref<Button>> buttons = ButtonsOf(window);
			if(pressed < int(buttons.size())) {
				SCOPED_TRACE(Text(bundle) + "/" + name + ": " + buttons[pressed]->node->name);
				Press(buttons[pressed]);
			}
			ReturnToEmptyLobby();
			if(pressed >= int(buttons.size()))
				return pressed;
		}
	}

	Stage stage;
};

TEST_F(WindowsWithoutDataTest, SurviveEveryPress)
{
	// Fewer would mean that the windows did not open.
	constexpr int LEAST_BUTTONS = 30;
	int pressed = 0;
	for(const char *bundle : {"ui_lobby", "ui_shop", "ui_growth_gift", "ui_artifact", "ui_achievement", "ui_activity",
			"ui_activity_magic_box", "slots_bag", "slots_mail"}) {
		// Each file in the bundle's folder is taken for a prefab named after its stem, so new
		// windows are covered without a change here.
		for(const auto &file : filesystem::directory_iterator(Paths::Root() + "content/" + bundle))
			pressed += PressAll(bundle, file.path().stem());
	}
	EXPECT_GT(pressed, LEAST_BUTTONS);
}
