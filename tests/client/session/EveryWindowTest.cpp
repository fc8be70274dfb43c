#include "client/View.h"
#include "client/assets/Asset.h"
#include "client/core/CannonLevel.h"
#include "client/ui/windows/Popup.h"
#include "client/ui/windows/WindowBase.h"
#include "engine/scene/App.h"
#include "engine/system/Input.h"
#include "engine/system/Paths.h"
#include "engine/system/Screen.h"
#include "sandbox/Sandbox.h"
#include "sandbox/account/Saved.h"
#include "sandbox/shared/Economy.h"
#include "tests/stage/Stage.h"
#include "tests/walks/LegibilityReport.h"

#include <filesystem>
#include <regex>

using namespace std;
using namespace Rivu;

namespace {
// Bundles with windows that open over any screen. The windows of machines open only there.
vector<string> Bundles()
{
	vector<string> names;
	for(const auto &folder : filesystem::directory_iterator(Paths::Root() + "content/")) {
		if(string name = folder.path().filename(); folder.is_directory() && (name.starts_with("ui_") || name.starts_with("slots_")))
			names.push_back(name);
	}
	ranges::sort(names);
	return names;
}

bool HasButton(Ref<Node> node)
{
	if(!node->IsActive())
		return false;
	if(Ref<Button> button = node->Get<Button>(); button && button->interactable)
		return true;
	for(Ref<Node> child : node->Children()) {
		if(HasButton(child))
			return true;
	}
	return false;
}
}

struct EveryWindow : testing::TestWithParam<string> {
	void SetUp() override { stage.SkipFrames(); }

	// Reports texts that are too small for a phone, and buttons without room for a finger.
	Text LegibilityFaults()
	{
		LegibilityReport reader;
		stage.PaintFrames();
		App::Run(1);
		Text faults = reader.TakeFaults() + LegibilityReport::FindCramped(stage.painter);
		stage.SkipFrames();
		// A window without its data may have no text.
		static const regex EMPTY("[^\n]*: no words, [^\n]*\n");
		return regex_replace(faults, EMPTY, "");
	}

	Stage stage;
};

// Windows open without any data, on screens of any shape, and close by the back key, or by a button if they ask a question.
TEST_P(EveryWindow, LetsThePlayerOut)
{
	vector<string> names;
	for(const auto &file : filesystem::directory_iterator(Paths::Root() + "content/" + GetParam())) {
		if(file.path().extension() == ".yaml")
			names.push_back(file.path().stem());
	}
	ranges::sort(names);

	for(const string &name : names) {
		SCOPED_TRACE(name);
		// The balances are as long as after years of play, and so are prices and gifts, which follow the cannon.
		Obj<Sandbox> server = New<Sandbox>();
		for(auto [purse, count] :
			{pair{CurrencyId::COINS, 12'345'678'900}, {CurrencyId::DIAMONDS, 1'234'567}, {CurrencyId::COUPONS, 1'234'567}})
			server->account.Set(purse, count);
		server->account.Write(Saved::BEST_CANNON, CannonLevel::LAST);
		server->account.Write(Economy::GIFT_COINS_PER_SHOT, 100'000);

		stage.Enter("lobby", server);
		App::Run(0.2f);
		Log::TakeLines();

		Ref<Node> view = Popup::Show(GetParam(), name);
		if(!view || !view->Get<WindowBase>())
			continue;
		App::Run(1);
		EXPECT_EQ(LegibilityFaults(), "") << "on a phone";

		for(Vec2 size : {Vec2{1600, 680}, Vec2{1024, 768}, Vec2{1136, 640}}) {
			Screen::Resize(int(size.x), int(size.y));
			App::Run(0.1f);
		}
		for(int i = 0; i < 3 && view; ++i) {
			Input::PressBack();
			App::Run(1.5f);
		}
		EXPECT_TRUE(!view || HasButton(view)) << "there is no way out";

		for(const Text &line : Log::TakeLines()) {
			if(Log::IsError(line))
				ADD_FAILURE() << line;
		}
	}
}

INSTANTIATE_TEST_SUITE_P(Bundle, EveryWindow, testing::ValuesIn(Bundles()), [](const auto &info) { return info.param; });
