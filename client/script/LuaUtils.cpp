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
		return OpenBundle(Catalog::PackagedPath(name));
	}
}

Callback<void()> LuaUtils::CallbackFor(Obj<LuaRef> func, const Variant &arg)
{
	if(!func)
		return nullptr;
	Args args;
	args.Add(arg);
	return {inst.Get(), [call = BoundCall(func), args] { call(args); }};
}

function<void(const Args &)> LuaUtils::BoundCall(Obj<LuaRef> func)
{
	return [func, owner = scripts.runningPage](const Args &args) { RunForPage(owner, [&] { func->Call(args); }); };
}

void LuaUtils::InitBundle(const Text &abName)
{
	for(const Text &name : {BASE, APP}) {
		if(abName.empty() || abName == name)
			scripts.bundles[name] = LoadVerified(name);
	}
}

void LuaUtils::OnCreate()
{
	if(!scripts.state) {
		scripts.state = New<LuaState>(&Read);
		for(const char *name : {"Rivu", "NS_SLOTS", "AppWidgets", "Rivu.MsgHighVipBackStatus", "Rivu.MsgHighVipBackReward"})
			scripts.state->AddNamespace(name);
	}

	RunForPage(scripts.sharedPage, [] {
		// Only from here on scripts can use this component.
		scripts.state->RunFile("Start");
		scripts.state->Seal();
	});
	RunForPage(scripts.sharedPage, [] {
		scripts.state->RunFile("app/Main.lua");
		scripts.state->Call("Main");
	});
	OnSceneLoaded().AddOnce({this, &LuaUtils::OnLoaded});
}

void LuaUtils::OnEnable()
{
	inst = this;
	RunForPage(scripts.sharedPage, [] { scripts.state->Set("FishLua.isZW", true); });
	Component::Run(&LuaUtils::CallEachFrame);
	Component::Run(&LuaUtils::CallEachStep);
}

void LuaUtils::OnLateFrame() { Deliver(scripts.beats, LATE, Time::StepTime(), GOOD); }

void LuaUtils::OnDestroy()
{
	OnSceneLoaded().Remove({this, &LuaUtils::OnLoaded});
	Reset();
	inst = nullptr;
}

Text LuaUtils::DoFile(const Text &filePath, Ref<Node> obj)
{
	if(!inst || !scripts.state || !obj)
		return "";
	if(HasTable(obj, filePath)) {
		Log::Error("lua existed");
		return "";
	}

	const Text name = "table" + to_string(tableIndex++);
	Text path = "FishLua.insts." + name;

	// Removes the tables of nodes that were destroyed without a call of RemoveTable.
	for(auto [node, list] : scripts.tables) {
		if(!node)
			scripts.tables.Remove(node);
	}

	Page page = New<TableComponent>();
	page->filePath = filePath;
	page->tablePath = path;
	if(!scripts.tables.Has(obj))
		scripts.tables.Add(obj, {});
	scripts.tables.At(obj).Add(page);

	// A page sees no table but its own.
	const Json visible{{"FishLua", {{"insts", Json::Object()}, {"isZW", true}}}};
	const Text table = "FishLua.insts['" + name + "']";
	const Text prefix = table + " = {} local this = " + table + " ";
	RunForPage(page, [&] {
		page->names = scripts.state->RunPage(filePath, prefix, visible);
		page->table = scripts.state->Get(path, page->names);
	});

	if(!page->table.IsNone())
		return path;
	RemoveTable(obj, path);
	return "";
}

bool LuaUtils::HasTable(Ref<Node> obj, const Text &filePath)
{
	if(scripts.tables.Has(obj)) {
		for(const Page &page : scripts.tables.At(obj)) {
			if(page->filePath == filePath)
				return true;
		}
	}
	return false;
}

Variant LuaUtils::GetTable(Ref<Node> obj, const Text &filePath)
{
	if(scripts.tables.Has(obj)) {
		for(const Page &page : scripts.tables.At(obj)) {
			if(Texts::Contains(page->filePath, filePath))
				return page->table;
		}
	}
	return {};
}

void LuaUtils::RemoveTable(Ref<Node> obj, const Text &className)
{
	if(!scripts.state || !scripts.tables.Has(obj))
		return;

	List<Obj<TableComponent>> list = scripts.tables.At(obj);
	for(int i = 0; i < list.Size(); ++i) {
		if(list.At(i)->tablePath == className) {
			list.RemoveAt(i);
			break;
		}
	}
	if(list.IsEmpty())
		scripts.tables.Remove(obj);
}

void LuaUtils::CountWindows()
{
	if(Popup::Root() && Popup::GetChildrenCount() >= Limits::SCRIPT_WINDOWS)
		throw RangeError("expected fewer windows");
}

// "FishLua.insts.table5.OnStart" runs for the page of table5.
void LuaUtils::Call(const Text &func, const Variant &arg)
{
	if(!inst || !scripts.state)
		return;
	const Page page = func.starts_with("FishLua.insts.") ? PageAt(func.substr(0, func.rfind('.'))) : nullptr;
	if(page)
		RunForPage(page, [&] { scripts.state->Call(func, {arg}, page->names); });
	else
		RunForPage(scripts.sharedPage, [&] { scripts.state->Call(func, {arg}); });
}

void LuaUtils::BindButton(Ref<Node> root, const Text &btnName, Obj<LuaRef> func, const Variant &arg)
{
	Ref<Node> node = Texts::Trim(btnName).empty() ? root : root->Find(btnName);
	if(!node || !func)
		return;
	if(Ref<Button> button = node->Get<Button>())
		button->onClick.Add(CallbackFor(func, arg));
}

void LuaUtils::ListenEvent(const Text &evt, Obj<LuaRef> func)
{
	if(!inst || !func)
		return;
	Add(scripts._events, evt, func);
	EventCenter::ListenCS(evt, {inst.Get(), &LuaUtils::OnEvent});
}

void LuaUtils::IgnoreEvent(const Text &evt, Obj<LuaRef> func)
{
	if(inst && Remove(scripts._events, evt, func))
		EventCenter::IgnoreCS(evt, {inst.Get(), &LuaUtils::OnEvent});
}

void LuaUtils::TriggerEvent(const Text &evt, const Variant &args) { EventCenter::Trigger(evt, args.Is<Args>() ? args.As<Args>() : Args()); }

void LuaUtils::ListenMessage(const Text &key, Obj<LuaRef> func)
{
	if(!inst || !func)
		return;
	Add(scripts._msgs, key, func);
	NetCenter::ListenCS(key, {inst.Get(), &LuaUtils::OnMessage});
}

void LuaUtils::IgnoreMessage(const Text &key, Obj<LuaRef> func)
{
	if(inst && Remove(scripts._msgs, key, func))
		NetCenter::IgnoreCS(key, {inst.Get(), &LuaUtils::OnMessage});
}

void LuaUtils::AddBeat(const Text &beat, Obj<LuaRef> func)
{
	if(beat != FRAME && beat != LATE && beat != FIXED)
		throw KeyError("there is no beat " + beat);
	Add(scripts.beats, beat, func);
}

void LuaUtils::RemoveBeat(const Text &beat, Obj<LuaRef> func) { Remove(scripts.beats, beat, func); }

void LuaUtils::Reset()
{
	if(scripts.state && IsOwner(scripts.sharedPage))
		RunForPage(scripts.sharedPage, [] { scripts.state->Forget("app."); });
	for(const auto &[name, listeners] : map(scripts._events))
		IgnoreEvent(name, nullptr);
	for(const auto &[name, listeners] : map(scripts._msgs))
		IgnoreMessage(name, nullptr);
}

void LuaUtils::OnEvent(Text evt, Args args) { Deliver(scripts._events, evt, args); }

void LuaUtils::OnMessage(Text key, Text message)
{
	if(Deliver(scripts._msgs, key, message) != GOOD)
		throw FormatError("a script could not read " + key);
}

// "app/pages/Regatta" is "Regatta.lua" in the APP bundle, all other paths are in the BASE bundle. Content hosts add ".bytes".
optional<Text> LuaUtils::Read(const Text &path)
{
	Obj<Bundle> bundle = scripts.bundles[path.starts_with("app/") ? APP : BASE];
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

LuaUtils::Page LuaUtils::PageAt(const Text &tablePath)
{
	for(auto [node, list] : scripts.tables) {
		for(const Page &page : list) {
			if(page->tablePath == tablePath)
				return page;
		}
	}
	return nullptr;
}

LuaUtils::Page LuaUtils::LargestPage()
{
	Page largest = scripts.runningPage;
	for(auto [node, list] : scripts.tables) {
		for(const Page &page : list) {
			if(page->memory > largest->memory)
				largest = page;
		}
	}
	return largest;
}

LuaUtils::Page LuaUtils::SwitchTo(const Page &next)
{
	const auto usedBytes = int64_t(scripts.state->UsedBytes());
	const int64_t taken = usedBytes - exchange(scripts.usedBytes, usedBytes);
	Page last = exchange(scripts.runningPage, next);
	last->memory = max<int64_t>(last->memory + taken, 0);
	return last;
}

LuaUtils::Outcome LuaUtils::RunForPage(const Page &owner, FunctionRef step)
{
	const Page page = owner, callingPage = SwitchTo(page);
	Obj<CpuBudget> callingBudget = exchange(scripts.state->budget, page->budget);

	Outcome outcome = GOOD;
	bool isFull = false;
	RunGuarded("lua", [&] {
		try {
			step();
		}
		catch(const exception &e) {
			outcome = dynamic_cast<const LimitError *>(&e) ? OVER_LIMIT : FAILED;
			isFull = dynamic_cast<const MemoryError *>(&e);
			throw;
		}
	});

	scripts.state->budget = callingBudget;
	SwitchTo(callingPage);

	if(outcome == OVER_LIMIT)
		EndPage(isFull ? LargestPage() : page);
	return outcome;
}

void LuaUtils::EndPage(const Page &owner)
{
	if(owner == scripts.sharedPage)
		return;

	Log::Error("lua: " + owner->tablePath + " is ended");

	for(auto [node, list] : scripts.tables) {
		if(list.Has(owner))
			RemoveTable(node, owner->tablePath);
	}
	for(Listeners *byName : {&scripts._events, &scripts._msgs, &scripts.beats}) {
		for(auto &[name, listeners] : *byName)
			erase_if(listeners, [&](const Listener &listener) { return listener.owner == owner; });
	}
	owner->names = nullptr;
	owner->table = {};
	scripts.state->End(owner->budget);
}

// The game and the scripts that all share may do anything, a page or a template script has only what is its own.
bool LuaUtils::IsOwner(const Page &page)
{
	const CpuBudget *caller = CpuBudget::RunningBudget();
	return !caller || caller == scripts.sharedPage->budget.Get() || caller == page->budget.Get();
}

void LuaUtils::Add(Listeners &byName, const Text &name, Obj<LuaRef> func)
{
	vector<Listener> &listeners = byName[name];
	if(func && ranges::find(listeners, func, &Listener::func) == listeners.end())
		listeners.push_back({func, scripts.runningPage});
}

// A page takes away its own listeners only. True when none is left.
bool LuaUtils::Remove(Listeners &byName, const Text &name, Obj<LuaRef> func)
{
	auto found = byName.find(name);
	if(found == byName.end())
		return false;
	vector<Listener> &listeners = found->second;
	erase_if(listeners, [&](const Listener &listener) { return func ? listener.func == func : IsOwner(listener.owner); });
	if(!listeners.empty())
		return false;
	byName.erase(found);
	return true;
}

LuaUtils::Outcome LuaUtils::Deliver(Listeners &byName, const Text &name, const Variant &arg, Outcome tolerated)
{
	auto found = byName.find(name);
	if(found == byName.end())
		return GOOD;

	Args args;
	args.Add(arg);
	Outcome worst = GOOD;

	for(const Listener &listener : vector(found->second)) {
		// A listener that fails does not keep the others from the event.
		Outcome outcome = RunForPage(listener.owner, [&] { listener.func->Call(args); });
		worst = max(worst, outcome);
		if(outcome <= tolerated)
			continue;
		// The listener may have removed all others of that name.
		if(found = byName.find(name); found != byName.end())
			erase(found->second, listener);
	}
	return worst;
}

void LuaUtils::OnLoaded(int index)
{
	RunForPage(scripts.sharedPage, [&] { scripts.state->Call("OnSceneLoaded", {index}); });
}

// Runs after the OnFrame of all components.
Routine LuaUtils::CallEachFrame()
{
	for(;;) {
		co_await Frame();
		Deliver(scripts.beats, FRAME, Time::StepTime(), GOOD);
	}
}

Routine LuaUtils::CallEachStep()
{
	constexpr float STEP_SECONDS = 0.02f;
	for(;;) {
		co_await FixedStep();
		Deliver(scripts.beats, FIXED, STEP_SECONDS, GOOD);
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
	c.AddStatic({
		.name = "isLuckyStrikeDraw",
		.get = [](void *) { return Variant(Self::isLuckyStrikeDraw()); },
		.set = [](void *, const Variant &value) { Self::SetLuckyStrikeDraw(value.As<bool>()); },
	});
}

// Pages also know these services under a second name.
#define SERVICES(...) EACH(AS_SERVICE, __VA_ARGS__)
#define AS_SERVICE(s) this->AddStatic(#s, &LuaUtils::s);

REFLECT_STATICS(ActivityUtils)
{
	SERVICES(BindButton, GetItemCount, CurrentScene, ToSlotGame, CanToSlotGame, SlotLevel, WeaponLevel, CalcCountdown, CalcWeekLeft,
		CalcDayLeft, CalcLeftTime);
	SERVICES(SetLayer, PopActivity, DecodeBase64, GetWarcraftTipSign, PopUpStoreWindow, BuySlotsDeal, MoneyFormat);
}
}
