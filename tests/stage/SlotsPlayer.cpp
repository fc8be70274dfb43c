/*
 * Drives a slot machine as a player would, through scenes, named buttons and frames, against a
 * server that runs inside the sandbox. The constructor connects the game to that server and enters
 * the machine; afterwards presses take turns with frames, which carry the game on. Leaving,
 * reconnecting and restarting follow one pattern: cut or swap the server, load another scene, run
 * a few frames, then connect and enter again.
 */
#include "SlotsPlayer.h"

#include "client/View.h"
#include "client/net/NetCenter.h"
#include "client/net/RequestTracker.h"
#include "client/player/Me.h"
#include "client/session/GameStart.h"
#include "client/slots/framework/SceneSlotsLoading.h"
#include "client/slots/framework/SlotsModel.h"
#include "client/ui/widgets/CountUpLabel.h"
#include "client/ui/windows/Popup.h"
#include "client/wallet/HandlerPlayerProperty.h"
#include "sandbox/slots/Machines.h"

using namespace std;
using namespace NS_SLOTS;

namespace Rivu {
namespace {
	constexpr unsigned SEED = 1;

	// The scene takes no taps for a moment after a window has closed by itself.
	bool IsResting()
	{
		Ref<CanvasGroup> scene = Popup::Root()->Parent()->Get<CanvasGroup>();
		return scene && !scene->interactable;
	}
}

// The sandbox is declared before the server, so it exists when the server is started from it. The
// machine made here serves only to look up its game id.
SlotsPlayer::SlotsPlayer(const Text &machine, SlotsServer::Spins spins)
	: server(&sandbox->StartAnew<SlotsServer>(SEED, spins)), machine(machine), gameId(Machines::Create(machine, sandbox->account)->GameId())
{
	GameStart::Run();
	// The game has yet to notice that the previous server is gone.
	App::Run(0.1f);
	NetCenter::UseLocalServer(sandbox);
	Enter();
}

SlotsPlayer::~SlotsPlayer()
{
	// The game lets go of the sandbox before the members of this object are destroyed.
	NetCenter::UseLocalServer(nullptr);
	LoadScene("lobby");
	App::Run(0.1f);
}

void SlotsPlayer::Enter()
{
	SceneSlotsLoading::EnterMachine(machine, gameId);
	App::Run(1.8f);
}

void SlotsPlayer::ReplaceServer()
{
	server = &sandbox->StartAnew<SlotsServer>();
	Enter();
}

void SlotsPlayer::Reconnect()
{
	NetCenter::UseLocalServer(nullptr);
	// The empty receiver swallows what the server sends during the ten frames below, one second in
	// all; the former connection is kept to be put back.
	const ClientLine::Connection before = sandbox->line.Connect({.receive = [](const Json &) {}});
	for(int i = 0; i < 10; ++i) {
		App::RunFrame(0.1f);
		sandbox->Update();
	}

	sandbox->line.Connect(before);
	RequestTracker::ForgetRequests();
	LoadScene("slotsHall");
	App::Run(0.1f);
	NetCenter::UseLocalServer(sandbox);
	Enter();
}

void SlotsPlayer::Restart()
{
	Obj<Sandbox> next = New<Sandbox>();
	for(const auto &[itemName, count] : sandbox->account.ItemCounts())
		next->account.Set(itemName, count);
	// Item counts and saved values are all that passes to the new sandbox.
	next->account.ReplaceSavedValues(sandbox->account.SavedValues());
	sandbox = next;
	server = &sandbox->StartAnew<SlotsServer>(SEED);

	EventCenter::Trigger("evt_other_player");
	LoadScene("lobby");
	App::Run(0.1f);
	NetCenter::UseLocalServer(sandbox);
	Enter();
}

bool SlotsPlayer::Press(const Text &buttonName)
{
	Ref<Node> node = FindByName(buttonName);
	Ref<Button> button = node && node->IsLive() ? node->Get<Button>() : nullptr;
	if(!button || !button->IsInteractable())
		return false;
	button->Press();
	return true;
}

void SlotsPlayer::PressAll()
{
	// One search for all: most of them are not there.
	set<Text> shown;
	// Press looks each button up again, since an earlier press may have changed the scene. The
	// order is that of the list, not of the screen.
	for(const Node *top : {&SceneRoots::Scene(), &SceneRoots::Kept()}) {
		for(const Ref<Button> &button : top->FindAll<Button>())
			shown.insert(button->node->name);
	}
	for(const Text &button : buttons) {
		if(shown.contains(button))
			Press(button);
	}
}

bool SlotsPlayer::WaitUntil(const function<bool()> &condition, const vector<Text> &pressed)
{
	// The condition comes first, so nothing is pressed when it already holds. The limit is 1000
	// frames of 0.1 seconds, 100 seconds of the game's time.
	for(int i = 0; !condition(); ++i) {
		if(i == 1000)
			return false;
		for(const Text &button : pressed)
			Press(button);
		App::RunFrame(0.1f);
	}
	return true;
}

bool SlotsPlayer::PlayUntilReady(float frameSeconds, float patienceSeconds)
{
	const SlotsModel &model = SlotsModel::Inst();
	auto isReady = [&] {
		// A spin can begin only when the two amounts of gold agree as well.
		const bool canSpin = model.GetGameStatus() == READY && model.GetGameType() == NORMAL_GAME;
		return canSpin && !Popup::IsAnyOpen() && HandlerPlayerProperty::gold() == Me::gold() && !IsResting();
	};
	// With the default values this gives up after about 200 / 0.025 = 8000 frames.
	for(float waited = 0; !isReady(); waited += frameSeconds) {
		if(waited > patienceSeconds)
			return false;
		PressAll();
		App::RunFrame(frameSeconds);
	}
	return true;
}

Text SlotsPlayer::Obstacles()
{
	const SlotsModel &model = SlotsModel::Inst();
	Text obstacles = "in " + ActiveScene() + ", status " + to_string(int(model.GetGameStatus())) + ", game " +
		to_string(int(model.GetGameType()));
	for(Ref<Node> window : Popup::Root()->Children())
		obstacles += ", " + window->name;
	return obstacles;
}

int64_t SlotsPlayer::ShownCoins() { return FindByName("coins")->Find("text")->Get<CountUpLabel>()->Amount(); }
}
