/*
 * Runs Lua scripts for nodes and carries events, messages, beats and button clicks to them.
 * OnCreate builds the shared state and runs the start scripts, and OnEnable publishes the
 * component through inst. DoFile then gives each script a page with a table of its own, and every
 * later call runs for the page that owns the function. Listeners are kept by name, and when a page
 * ends, its listeners go too. InitBundle has to load the bundles before a script is read, as Read
 * finds nothing without them.
 */
#include "LuaUtils.h"

#include "client/View.h"
#include "client/assets/Asset.h"
#include "client/core/Statics.h"
#include "client/net/NetCenter.h"
#include "client/ui/docks/ActivityUtils.h"
#include "client/ui/windows/Popup.h"
#include "engine/assets/Catalog.h"
#include "engine/system/Files.h"

using namespace std;

namespace Rivu {
namespace {
	const Text BASE = "lua_tolua", APP = "lua_app";
	// The beats that scripts may hear.
	const Text FRAME = "frame", LATE = "late", FIXED = "fixed";

	// A downloaded bundle counts only while its MD5 is the one that was written beside it; else the packaged bundle is used.
	Obj<Bundle> LoadVerified(const Text &name)
	{
		const Text file = Catalog::FindFile(name);
		if(!Files::Exists(file + ".md5") || Files::ReadText(file + ".md5") == Files::Md5(file))
			return Asset::LoadBundle(name);
		Log::Error("scripts of " + name + " are not what was downloaded");
		return Bundle::Open(Catalog::PackagedPath(name));
	}
}

void LuaUtils::InitBundle(const Text &abName)
{
	for(const Text &name : {BASE, APP}) {
		// An empty name matches both bundles, and an unknown name loads nothing.
		if(abName.empty() || abName == name)
			scripts.bundles[name] = LoadVerified(name);
	}
}

void LuaUtils::OnCreate()
{
	// The state belongs to a service, not to this component, so a component that is created later
	// finds it and does not build another.
	if(!pages.state) {
		pages.state = New<LuaState>(&Read);
		// This hook takes away the listeners of a page that ends, so that no event reaches a
		// function of a removed table.
		pages.onEnd = &RemoveListenersOf;
		for(const char *name : {"Rivu", "NS_SLOTS", "AppWidgets", "Rivu.MsgHighVipBackStatus", "Rivu.MsgHighVipBackReward"})
			pages.state->AddNamespace(name);
	}

	pages.Run(pages.shared, [] {
		// Only from here on scripts can use this component.
		pages.state->RunFile("Start");
		pages.state->Seal();
	});
	pages.Run(pages.shared, [] {
		pages.state->RunFile("app/Main.lua");
		pages.state->Call("Main");
	});
	OnSceneLoaded().AddOnce({this, &LuaUtils::OnLoaded});
}

void LuaUtils::OnEnable()
{
	// While inst is empty, DoFile, Call and the functions that add or remove listeners for events
	// and messages return without doing anything.
	inst = this;
	pages.Run(pages.shared, [] { pages.state->Set("FishLua.isZW", true); });
	Component::Run(&LuaUtils::CallEachFrame);
	Component::Run(&LuaUtils::CallEachStep);
}

void LuaUtils::OnLateFrame() { scripts.beats.Deliver(LATE, Time::StepTime(), ScriptPages::GOOD); }

void LuaUtils::OnDestroy()
{
	OnSceneLoaded().Remove({this, &LuaUtils::OnLoaded});
	// Reset must come before inst is cleared: IgnoreEvent and IgnoreMessage do nothing without it,
	// and the listeners would stay.
	Reset();
	inst = nullptr;
}

Text LuaUtils::DoFile(const Text &filePath, Ref<Node> obj)
{
	if(!inst || !pages.state || !obj)
		return "";
	// A node can run several scripts, but each file path only once at a time.
	if(HasTable(obj, filePath)) {
		Log::Error("lua existed");
		return "";
	}

	// Every run takes a new number, so a node that runs the same file again later gets another
	// table and old paths do not lead to it.
	const Text name = "table" + to_string(tableIndex++);
	Text path = "FishLua.insts." + name;

	ScriptPages::Page page = New<TableComponent>();
	page->filePath = filePath;
	page->tablePath = path;
	// The page is added before its script runs, so that calls made meanwhile can already find it
	// by its path, and HasTable already reports it.
	pages.Add(obj, page);

	// A page sees no table but its own.
	const Json visible{{"FishLua", {{"insts", Json::Object()}, {"isZW", true}}}};
	const Text table = "FishLua.insts['" + name + "']";
	// For table5 the prefix creates FishLua.insts['table5'] as an empty table and makes it the
	// local `this`, before the script's own text begins.
	const Text prefix = table + " = {} local this = " + table + " ";
	pages.Run(page, [&] {
		page->names = pages.state->RunPage(filePath, prefix, visible);
		page->table = pages.state->Get(path, page->names);
	});

	if(!page->table.IsNone())
		return path;
	// A failed script leaves the table empty. Its page has to go, or HasTable would refuse the
	// next try on this node.
	RemoveTable(obj, path);
	return "";
}

bool LuaUtils::HasTable(Ref<Node> obj, const Text &filePath)
{
	return pages.PagesOf(obj).HasAny([&](const ScriptPages::Page &page) { return page->filePath == filePath; });
}

Variant LuaUtils::GetTable(Ref<Node> obj, const Text &filePath)
{
	for(const ScriptPages::Page &page : pages.PagesOf(obj)) {
		// A part of the path is enough here, while HasTable compares the whole path: "Regatta"
		// finds "app/pages/Regatta", but also "app/RegattaShop" if that was added first.
		if(Texts::Contains(page->filePath, filePath))
			return page->table;
	}
	return {};
}

void LuaUtils::RemoveTable(Ref<Node> obj, const Text &className) { pages.Remove(obj, className); }

void LuaUtils::CountWindows()
{
	if(Popup::Root() && Popup::GetChildrenCount() >= Limits::SCRIPT_WINDOWS)
		throw RangeError("expected fewer windows");
}

// "FishLua.insts.table5.OnStart" runs for the page of table5.
void LuaUtils::Call(const Text &callback, const Variant &arg)
{
	if(!inst || !pages.state)
		return;
	// Cutting at the last dot leaves the table's path, which is the key of the page. A callback
	// without such a page runs for the shared one.
	const ScriptPages::Page page = callback.starts_with("FishLua.insts.") ? pages.Find(callback.substr(0, callback.rfind('.'))) : nullptr;
	if(page)
		pages.Run(page, [&] { pages.state->Call(callback, {arg}, page->names); });
	else
		pages.Run(pages.shared, [&] { pages.state->Call(callback, {arg}); });
}

function<void(const Args &)> LuaUtils::BoundCall(Obj<LuaRef> callback)
{
	// The owner is noted when the callback is made, not when it is called. A click or a reply
	// arrives later, when another page or none may be running.
	return [callback, owner = pages.Running()](const Args &args) { pages.Run(owner, [&] { callback->Call(args); }); };
}

Callback<void()> LuaUtils::CallbackFor(Obj<LuaRef> callback, const Variant &arg)
{
	if(!callback)
		return nullptr;
	Args args;
	args.Add(arg);
	return {inst.Get(), [call = BoundCall(callback), args] { call(args); }};
}

void LuaUtils::BindButton(Ref<Node> root, const Text &buttonName, Obj<LuaRef> callback, const Variant &arg)
{
	// A blank name means the root itself. A missing node, button or function ends the binding
	// silently.
	Ref<Node> node = Texts::Trim(buttonName).empty() ? root : root->Find(buttonName);
	if(!node || !callback)
		return;
	if(Ref<Button> button = node->Get<Button>())
		button->onClick.Add(CallbackFor(callback, arg));
}

void LuaUtils::ListenEvent(const Text &event, Obj<LuaRef> callback)
{
	if(!inst || !callback)
		return;
	scripts._events.Add(event, callback);
	EventCenter::ListenCS(event, {inst.Get(), &LuaUtils::OnEvent});
}

void LuaUtils::IgnoreEvent(const Text &event, Obj<LuaRef> callback)
{
	// All functions for an event share the one handler OnEvent, so it is taken off only when
	// Remove returns true, not after each removed function.
	if(inst && scripts._events.Remove(event, callback))
		EventCenter::IgnoreCS(event, {inst.Get(), &LuaUtils::OnEvent});
}

void LuaUtils::TriggerEvent(const Text &event, const Variant &args)
{
	// Only a list is passed on. Any other value is dropped, and the event is triggered without
	// arguments.
	EventCenter::Trigger(event, args.Is<Args>() ? args.As<Args>() : Args());
}

void LuaUtils::ListenMessage(const Text &key, Obj<LuaRef> callback)
{
	if(!inst || !callback)
		return;
	scripts._msgs.Add(key, callback);
	NetCenter::ListenCS(key, {inst.Get(), &LuaUtils::OnMessage});
}

void LuaUtils::IgnoreMessage(const Text &key, Obj<LuaRef> callback)
{
	if(inst && scripts._msgs.Remove(key, callback))
		NetCenter::IgnoreCS(key, {inst.Get(), &LuaUtils::OnMessage});
}

void LuaUtils::AddBeat(const Text &beat, Obj<LuaRef> callback)
{
	// Beats are delivered under these three names only, so a function under another name would
	// never be called.
	if(beat != FRAME && beat != LATE && beat != FIXED)
		throw KeyError("there is no beat " + beat);
	scripts.beats.Add(beat, callback);
}

void LuaUtils::RemoveBeat(const Text &beat, Obj<LuaRef> callback) { scripts.beats.Remove(beat, callback); }

void LuaUtils::Reset()
{
	// Only the shared owner makes the application's modules load anew. A page that calls Reset
	// must not do this to the others.
	if(pages.state && pages.IsOwner(pages.shared))
		pages.Run(pages.shared, [] { pages.state->Forget("app."); });
	for(const Text &name : scripts._events.Names())
		IgnoreEvent(name, nullptr);
	for(const Text &name : scripts._msgs.Names())
		IgnoreMessage(name, nullptr);
}

void LuaUtils::OnEvent(Text event, Args args) { scripts._events.Deliver(event, args); }

void LuaUtils::OnMessage(Text key, Text message)
{
	if(scripts._msgs.Deliver(key, message) != ScriptPages::GOOD)
		throw ParseError("a script could not read " + key);
}

// "app/pages/Regatta" is "Regatta.lua" in the APP bundle, all other paths are in the BASE bundle. Content hosts add ".bytes".
optional<Text> LuaUtils::Read(const Text &path)
{
	Obj<Bundle> bundle = scripts.bundles[path.starts_with("app/") ? APP : BASE];
	// Folders are not part of the name in the bundle, so two scripts with the same file name
	// cannot be told apart by their folders.
	size_t slash = path.rfind('/');
	Text name = slash == Text::npos || slash == 0 ? path : path.substr(slash + 1);
	if(!name.ends_with(".lua"))
		name += ".lua";
	if(!bundle)
		return nullopt;

	for(const Text &file : {name + ".bytes", name}) {
		if(Obj<TextAsset> script = bundle->Load<TextAsset>(file))
			return script->text;
	}
	return nullopt;
}

void LuaUtils::RemoveListenersOf(const ScriptPages::Page &page)
{
	for(ScriptListeners *listeners : {&scripts._events, &scripts._msgs, &scripts.beats})
		listeners->RemoveAllOf(page);
}

void LuaUtils::OnLoaded(int index)
{
	pages.Run(pages.shared, [&] { pages.state->Call("OnSceneLoaded", {index}); });
}

// Runs after the OnFrame of all components.
Routine LuaUtils::CallEachFrame()
{
	for(;;) {
		co_await Frame();
		scripts.beats.Deliver(FRAME, Time::StepTime(), ScriptPages::GOOD);
	}
}

Routine LuaUtils::CallEachStep()
{
	// Scripts get this constant on each fixed beat, not a measured time: 50 beats add up to one
	// second.
	constexpr float STEP_SECONDS = 0.02f;
	for(;;) {
		co_await FixedStep();
		scripts.beats.Deliver(FIXED, STEP_SECONDS, ScriptPages::GOOD);
	}
}

REFLECT(LuaUtils, Component)
{
	STATICS(inst, tableIndex, DoFile, HasTable, GetTable, RemoveTable, Call, BindButton, ListenEvent, IgnoreEvent, TriggerEvent,
		ListenMessage, IgnoreMessage, AddBeat, RemoveBeat, Reset);
	STATICS(GetItemCount, CurrentScene, WeaponLevel, SlotLevel, MoneyFormat, DecodeBase64, SetLayer, ShowReward, SendRequest, PopActivity,
		JumpToNewDice);
	STATICS(JumpToWarcraftFreeCoinRoulette, GetWarcraftTipSign, CalcCountdown, CalcWeekLeft, CalcDayLeft, CalcLeftTime, Buy, BuyFishCoin,
		BuySlotsDeal);
	STATICS(LuckyStrikeDraw, LuckyStrikeBox, ThemeGet, ThemeExchange, ThemeSetRemind, PopUpStoreWindow, CanToSlotGame, ToSlotGame);
	AddStatic("Hold", &LuaUtils::HoldReward);
	AddStatic("ShowHeld", &LuaUtils::ShowHeldReward);
	AddStatic("Log", &Log::Info);
	AddStatic("Warn", &Log::Warning);
	AddStatic("Fail", &Log::Error);
	// Scripts use this like a field: reading it asks the cooldown, and assigning to it starts or
	// ends a draw.
	AddStaticProperty("isLuckyStrikeDraw", &Self::isLuckyStrikeDraw, &Self::SetLuckyStrikeDraw);
}

// Pages also know these services under a second name.
#define SERVICES(...) EACH(AS_SERVICE, __VA_ARGS__)
// SERVICES(SetLayer) becomes this->AddStatic("SetLayer", &LuaUtils::SetLayer), so both names lead
// to the same function.
#define AS_SERVICE(s) this->AddStatic(#s, &LuaUtils::s);

REFLECT_STATICS(ActivityUtils)
{
	SERVICES(BindButton, GetItemCount, CurrentScene, ToSlotGame, CanToSlotGame, SlotLevel, WeaponLevel, CalcCountdown, CalcWeekLeft,
		CalcDayLeft, CalcLeftTime);
	SERVICES(SetLayer, PopActivity, DecodeBase64, GetWarcraftTipSign, PopUpStoreWindow, BuySlotsDeal, MoneyFormat);
}
}
