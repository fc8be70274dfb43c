#include "LuaUtils.h"

#include "Asset.h"
#include "Catalog.h"
#include "Files.h"
#include "NetCenter.h"
#include "Popup.h"
#include "View.h"

using namespace std;

namespace Rivu {
namespace {
	const Text BASE = "lua_tolua", APP = "lua_app";

	// A downloaded bundle counts only while its digest is the one that was written beside it; else the packaged bundle is used.
	Obj<Bundle> Checked(const Text &name)
	{
		Text file = Catalog::FindFile(name);
		if(!Files::Exists(file + ".md5") || Files::ReadText(file + ".md5") == Files::Md5(file))
			return Asset::LoadBundle(name);
		Log::Error("scripts of " + name + " are not what was downloaded");
		return OpenBundle(Catalog::PackagedPath(name));
	}
}

void LuaUtils::InitBundle(const Text &abName)
{
	for(const Text &name : {BASE, APP})
		if(abName.empty() || abName == name)
			bundles[name] = Checked(name);
}

// "app/pages/Regatta" is "Regatta.lua" in the APP bundle, all other paths are in the BASE bundle. Content hosts add ".bytes".
optional<Text> LuaUtils::Read(const Text &path)
{
	Obj<Bundle> bundle = bundles[path.starts_with("app/") ? APP : BASE];
	size_t slash = path.rfind('/');
	Text name = slash == Text::npos || slash == 0 ? path : path.substr(slash + 1);
	if(!name.ends_with(".lua"))
		name += ".lua";
	for(const Text &file : {name + ".bytes", name})
		if(Obj<TextAsset> found = bundle ? bundle->Load<TextAsset>(file) : nullptr)
			return found->text;
	return nullopt;
}

// Scripts can use this component only after the entry script has run.
void LuaUtils::OnCreate()
{
	if(!state) {
		state = New<LuaState>(&Read);
		for(const char *name : {"Rivu", "NS_SLOTS", "AppWidgets", "Rivu.MsgHighVipBackStatus", "Rivu.MsgHighVipBackReward"})
			state->AddNamespace(name);
	}
	RunForPage(shared, [] {
		state->RunFile("Start");
		state->Seal();
	});
	RunForPage(shared, [] {
		state->RunFile("app/Main.lua");
		state->Call("Main");
	});
	OnSceneLoaded().AddOnce({this, &LuaUtils::OnLoaded});
}

void LuaUtils::OnEnable()
{
	inst = this;
	RunForPage(shared, [] { state->Set("FishLua.isZW", true); });
	Component::Run(&LuaUtils::CallEachFrame);
	Component::Run(&LuaUtils::BeatFixed);
}

void LuaUtils::OnDestroy()
{
	OnSceneLoaded().Remove({this, &LuaUtils::OnLoaded});
	Reset();
	inst = nullptr;
}

void LuaUtils::OnLoaded(int index)
{
	RunForPage(shared, [&] { state->Call("OnSceneLoaded", {index}); });
}

// Runs after the OnFrame of all components.
Routine LuaUtils::CallEachFrame()
{
	for(;;) {
		co_await Frame();
		Deliver(beats, "frame", Time::FrameTime(), GOOD);
	}
}

Routine LuaUtils::BeatFixed()
{
	for(;;) {
		co_await FixedStep();
		Deliver(beats, "fixed", 0.02f, GOOD);
	}
}

void LuaUtils::OnLateFrame() { Deliver(beats, "late", Time::FrameTime(), GOOD); }

LuaUtils::Outcome LuaUtils::RunForPage(const Page &owner, FunctionRef step)
{
	Page page = owner, before = exchange(running, page);
	Obj<CpuBudget> payer = exchange(state->budget, page->budget);
	auto used = int64_t(state->Used());
	Outcome outcome = GOOD;
	bool isFull = false;
	RunGuarded("lua", [&] {
		try {
			step();
		}
		catch(const exception &e) {
			outcome = dynamic_cast<const LimitError *>(&e) ? ENDLESS : FAILED;
			isFull = dynamic_cast<const MemoryError *>(&e);
			throw;
		}
	});
	running = before;
	state->budget = payer;
	page->memory = max<int64_t>(page->memory + int64_t(state->Used()) - used, 0);
	if(outcome == ENDLESS)
		End(isFull ? LargestPage() : page);
	return outcome;
}

void LuaUtils::End(const Page &owner)
{
	if(owner == shared)
		return;
	Log::Error("lua: " + owner->tablePath + " is ended");
	for(auto [node, list] : tables)
		if(list.IndexOf(owner) >= 0)
			RemoveTable(node, owner->tablePath);
	for(Listeners *ears : {&_events, &_msgs, &beats})
		for(auto &[name, heard] : *ears)
			erase_if(heard, [&](const Listener &ear) { return ear.owner == owner; });
	owner->names = nullptr;
	owner->table = {};
	state->End(owner->budget);
}

LuaUtils::Page LuaUtils::LargestPage()
{
	Page greediest = running;
	for(auto [node, list] : tables)
		for(const Page &page : list)
			if(page->memory > greediest->memory)
				greediest = page;
	return greediest;
}

void LuaUtils::CountWindows()
{
	if(Popup::Root() && Popup::GetChildrenCount() >= Limits::SCRIPT_WINDOWS)
		throw RangeError("expected fewer windows");
}

LuaUtils::Page LuaUtils::PageAt(const Text &tablePath)
{
	for(auto [node, list] : tables)
		for(const Page &page : list)
			if(page->tablePath == tablePath)
				return page;
	return nullptr;
}

Text LuaUtils::DoFile(const Text &filePath, Ref<Node> obj)
{
	if(!inst || !state || !obj)
		return "";
	if(HasTable(obj, filePath)) {
		Log::Error("lua existed");
		return "";
	}
	Text name = "table" + to_string(tableIndex++), path = "FishLua.insts." + name;
	// Removes the tables of nodes that were destroyed without a call of RemoveTable.
	for(auto [node, list] : tables)
		if(!node)
			tables.Remove(node);
	Obj<TableComponent> made = New<TableComponent>();
	made->filePath = filePath;
	made->tablePath = path;
	if(!tables.Has(obj))
		tables.Add(obj, {});
	tables.At(obj).Add(made);
	// A page sees no table but its own.
	Text place = "FishLua.insts['" + name + "']";
	RunForPage(made, [&] {
		made->names = state->RunPage(filePath, place + " = {} local this = " + place + " ",
			{{"FishLua", {{"insts", Json::Object()}, {"isZW", true}}}});
		made->table = state->Get(path, made->names);
	});
	if(!made->table.IsNone())
		return path;
	RemoveTable(obj, path);
	return "";
}

bool LuaUtils::HasTable(Ref<Node> obj, const Text &filePath)
{
	if(tables.Has(obj))
		for(const Obj<TableComponent> &one : tables.At(obj))
			if(one->filePath == filePath)
				return true;
	return false;
}

Variant LuaUtils::GetTable(Ref<Node> obj, const Text &filePath)
{
	if(tables.Has(obj))
		for(const Obj<TableComponent> &one : tables.At(obj))
			if(Texts::Contains(one->filePath, filePath))
				return one->table;
	return {};
}

void LuaUtils::RemoveTable(Ref<Node> obj, const Text &className)
{
	if(!state || !tables.Has(obj))
		return;
	List<Obj<TableComponent>> list = tables.At(obj);
	for(int i = 0; i < list.Size(); ++i)
		if(list.At(i)->tablePath == className) {
			list.RemoveAt(i);
			break;
		}
	if(!list.Size())
		tables.Remove(obj);
}

// "FishLua.insts.table5.OnStart" runs for the page of table5.
void LuaUtils::Call(const Text &func, const Variant &arg)
{
	if(!inst || !state)
		return;
	Page page = func.starts_with("FishLua.insts.") ? PageAt(func.substr(0, func.rfind('.'))) : nullptr;
	RunForPage(page ? page : shared, [&] { state->Call(func, {arg}, page ? page->names : nullptr); });
}

function<void(const Args &)> LuaUtils::BoundCall(Obj<LuaRef> func)
{
	return [func, owner = running](const Args &args) { RunForPage(owner, [&] { func->Call(args); }); };
}

Callback<void()> LuaUtils::BindArgument(Obj<LuaRef> func, const Variant &arg)
{
	Args args;
	args.Add(arg);
	return {inst.Get(), [call = BoundCall(func), args] { call(args); }};
}

void LuaUtils::BindButton(Ref<Node> root, const Text &btnName, Obj<LuaRef> func, const Variant &arg)
{
	Ref<Node> node = Texts::Trim(btnName).empty() ? root : root->Find(btnName);
	if(Ref<Button> button = node ? node->Get<Button>() : nullptr; button && func)
		button->onClick.Add(BindArgument(func, arg));
}

void LuaUtils::Add(Listeners &ears, const Text &name, Obj<LuaRef> func)
{
	vector<Listener> &heard = ears[name];
	if(func && ranges::find(heard, func, &Listener::func) == heard.end())
		heard.push_back({func, running});
}

// A page takes away its own listeners only. True when none is left.
bool LuaUtils::Remove(Listeners &ears, const Text &name, Obj<LuaRef> func)
{
	auto heard = ears.find(name);
	if(heard == ears.end())
		return false;
	erase_if(heard->second, [&](const Listener &ear) { return func ? ear.func == func : IsOwner(ear.owner); });
	if(!heard->second.empty())
		return false;
	ears.erase(heard);
	return true;
}

void LuaUtils::ListenEvent(const Text &evt, Obj<LuaRef> func)
{
	if(!inst || !func)
		return;
	Add(_events, evt, func);
	EventCenter::ListenCS(evt, {inst.Get(), &LuaUtils::OnEvent});
}

void LuaUtils::IgnoreEvent(const Text &evt, Obj<LuaRef> func)
{
	if(inst && Remove(_events, evt, func))
		EventCenter::IgnoreCS(evt, {inst.Get(), &LuaUtils::OnEvent});
}

void LuaUtils::ListenMessage(const Text &key, Obj<LuaRef> func)
{
	if(!inst || !func)
		return;
	Add(_msgs, key, func);
	NetCenter::ListenCS(key, {inst.Get(), &LuaUtils::OnMessage});
}

void LuaUtils::IgnoreMessage(const Text &key, Obj<LuaRef> func)
{
	if(inst && Remove(_msgs, key, func))
		NetCenter::IgnoreCS(key, {inst.Get(), &LuaUtils::OnMessage});
}

void LuaUtils::AddBeat(const Text &beat, Obj<LuaRef> func) { Add(beats, beat, func); }
void LuaUtils::RemoveBeat(const Text &beat, Obj<LuaRef> func) { Remove(beats, beat, func); }

void LuaUtils::TriggerEvent(const Text &evt, const Variant &args) { EventCenter::Trigger(evt, args.Is<Args>() ? args.As<Args>() : Args()); }
void LuaUtils::OnEvent(Text evt, Args args) { Deliver(_events, evt, args); }

void LuaUtils::OnMessage(Text key, Text message)
{
	if(Deliver(_msgs, key, message) != GOOD)
		throw FormatError("a script could not read " + key);
}

// A listener that fails does not keep the others from the event.
LuaUtils::Outcome LuaUtils::Deliver(Listeners &ears, const Text &name, const Variant &what, Outcome worst)
{
	auto heard = ears.find(name);
	Outcome outcome = GOOD;
	if(heard == ears.end())
		return outcome;
	Args args;
	args.Add(what);
	for(const Listener &ear : vector(heard->second)) {
		Outcome now = RunForPage(ear.owner, [&] { ear.func->Call(args); });
		outcome = max(outcome, now);
		if(now > worst && (heard = ears.find(name)) != ears.end())
			erase(heard->second, ear);
	}
	return outcome;
}

void LuaUtils::Reset()
{
	if(state && IsOwner(shared))
		RunForPage(shared, [] { state->Forget("app."); });
	for(const auto &[name, heard] : map(_events))
		IgnoreEvent(name, nullptr);
	for(const auto &[name, heard] : map(_msgs))
		IgnoreMessage(name, nullptr);
}

// The game and the scripts that all share may do anything, a page or a template script has only what is its own.
bool LuaUtils::IsOwner(const Page &page)
{
	const CpuBudget *asks = CpuBudget::RunningBudget();
	return !asks || asks == shared->budget.Get() || asks == page->budget.Get();
}

REFLECT(LuaUtils, Component)
{
	STATICS(inst, tableIndex, isLuckyStrikeDraw, DoFile, HasTable, GetTable, RemoveTable, Call, BindButton, ListenEvent, IgnoreEvent,
		TriggerEvent, ListenMessage, IgnoreMessage, AddBeat, RemoveBeat, Reset);
	STATICS(GetItemCount, CurrentScene, WeaponLevel, SlotLevel, MoneyFormat, DecodeBase64, SetLayer, ShowReward, SendRequest, PopActivity,
		JumpToNewDice);
	STATICS(JumpToWarcraftFreeCoinRoulette, GetWarcraftTipSign, CalcCountdown, CalcWeekLeft, CalcDayLeft, CalcLeftTime, Buy, BuyFishCoin,
		BuySlotsDeal);
	STATICS(LuckyStrikeDraw, LuckyStrikeBox, ThemeGet, ThemeExchange, ThemeSetRemind, PopUpStoreWindow, CanToSlotGame, ToSlotGame);
}
}
