// Functions of widgets for scripts, besides the widgets' fields. Each function takes its widget first, so that it reads like
// a method:  animator:Play("show")  list:Fill(20, function(number, row) ... end)
#include "LuaUtils.h"
#include "client/View.h"
#include "client/core/AtStart.h"
#include "client/core/WrappedValue.h"
#include "client/downloads/Res.h"
#include "client/luck/RunningLight.h"
#include "client/luck/SlotsRotateController.h"
#include "client/messages/PaidRewards.h"
#include "client/models/HolidaySkinModel.h"
#include "client/net/NetCenter.h"
#include "client/net/NetSender.h"
#include "client/platform/Utils.h"
#include "client/rewards/GameReward.h"
#include "client/ui/MessageBox.h"
#include "client/ui/Middle.h"
#include "client/ui/Popup.h"
#include "client/ui/UIPopup.h"
#include "client/ui/UIScrollView.h"
#include "engine/anim/ClipPlayer.h"
#include "engine/anim/Particles.h"
#include "engine/audio/AudioSource.h"

using namespace std;

namespace Rivu {
namespace {
	// Adds a static function to a class that is described elsewhere.
	template <class T, class F> void Add(const char *name, F function) { Description<T>{ClassOf<T>()}.AddStatic(name, +function); }

	void FillList(Ref<LongList> list, int32_t count, Obj<LuaRef> show)
	{
		// The list keeps the callback for rows that scroll into view later.
		list->Fill(count, LongList::ShowEntry(LuaUtils::inst.Get(), [call = LuaUtils::BoundCall(show)](int entry, Ref<Node> row) {
			call({entry + 1, row});
		}));
	}

	// Holds a paid reward back while a show brings it:  local won = Rivu.LuaUtils.Hold(page, result.reward)  and later  ShowHeld(won)
	Variant Hold(Ref<Node> show, Variant rewards)
	{
		Rewards paid = ReadAndBookRewards(Json::FromValue(rewards));
		GameReward::ShowAfter(show, paid);
		return Wrap(paid);
	}

	void ShowHeld(Variant paid) { GameReward::ShowReward(Unwrap<Rewards>(paid)); }

	// light:Run({ 3, 7 }, function() ... end) stops on these cells, counted from 0. light:Run(1, 5, 4, 4, false) is a single run.
	void RunLight(Ref<LoopFlash> light, Variant cells, Variant end, Variant loops, Variant seconds, Variant again)
	{
		if(cells.Is<Args>())
			light->Run(cells.As<List<int32_t>>(), end.IsNone() ? nullptr : LuaUtils::BindArgument(end.As<Obj<LuaRef>>()));
		else
			light->Run(cells.As<int32_t>(), end.As<int32_t>(), loops.As<int32_t>(), seconds.As<float>(), again.As<bool>());
	}

	Callback<void()> CallbackFor(const Variant &function)
	{
		return function.IsNone() ? nullptr : LuaUtils::BindArgument(function.As<Obj<LuaRef>>());
	}

	Ref<MessageBox> NewBox()
	{
		LuaUtils::CountWindows();
		return MessageBox::Inst();
	}

	// wheel:CreateRotateController(atFullSpeed, slowsDown, stands)
	void ListenToWheel(Ref<NS_SLOTS::SlotsRotateController> wheel, Variant accelerated, Variant constant, Variant stands)
	{
		for(auto [event, function] :
			{pair(&wheel->onAccelerateFinish, accelerated), {&wheel->onConstantFinish, constant}, {&wheel->onRotateFinish, stands}}) {
			event->Clear();
			event->Add(CallbackFor(function));
		}
	}

	// Rivu.MessageBox.Inst():Show("Well done"), Show(agreed, "Really?"), Show(agreed, refused, "Really?")
	void ShowBox(Ref<MessageBox> box, Variant first, Variant second, Variant third)
	{
		if(second.IsNone())
			box->Show(first.ToText());
		else if(third.IsNone())
			box->Show(CallbackFor(first), second.ToText());
		else
			box->Show(CallbackFor(first), CallbackFor(second), third.ToText());
	}

	// Rivu.MessageBox.Ask("Well done", function() ... end), or a question with two buttons, and the key of the verb that agrees:
	// Ask("Delete it?", function() ... end, function() end, "string_slots_mail_delete")
	void Ask(Text question, Variant ok, Variant cancel, Variant answer)
	{
		if(!cancel.IsNone() && !answer.IsNone()) {
			LuaUtils::CountWindows();
			return MessageBox::Ask(question, answer.ToText().c_str(), CallbackFor(ok), CallbackFor(cancel));
		}

		Ref<MessageBox> box = NewBox();
		if(!box)
			return;
		if(cancel.IsNone())
			return box->Show(CallbackFor(ok), question);
		Log::Error("\"" + question + "\" names no answer");
		box->Show(CallbackFor(ok), CallbackFor(cancel), question);
	}

	// Rivu.MessageBox.AskAbout("item:13101", 3, "Buy three?", function() ... end, "string_exchange"): the same, and shows what it is about.
	void AskAbout(Text thing, int64_t count, Text question, Variant ok, Text answer)
	{
		LuaUtils::CountWindows();
		MessageBox::AskAbout({.itemId = Config::GetItemId(thing), .count = count}, question, answer.c_str(), CallbackFor(ok));
	}

	Ref<Node> OpenPopup(Text bundle, Text name)
	{
		LuaUtils::CountWindows();
		return Popup::Show(bundle, name);
	}

	Ref<Node> LoadPopup(Text bundle, Text name, bool isSingle)
	{
		LuaUtils::CountWindows();
		return UIPopup::Load(bundle, name, isSingle);
	}

	// The frame of a request, for Start.lua. `from` is "Hall", "Fish", "Table" for the player's seat, or empty.
	Json Envelope(Text from, Text cmd, Variant action)
	{
		if(from.empty()) {
			Json params = Json::Object();
			if(!action.IsNone())
				params.Set("action", action.ToText());
			return {{"cmd", cmd}, {"params", params}};
		}
		NetSender::ScriptAction given(action);
		if(from == "Table")
			return NetSender::WrapTableMsg(cmd, given).jobj;
		if(from == "Hall")
			return NetSender::WrapHallMsg(cmd, given).jobj;
		if(from == "Fish")
			return NetSender::WrapFishMsg(cmd, given).jobj;
		throw KeyError("no requests come from " + from);
	}

	vector<Text> ToVector(const List<Text> &names)
	{
		vector<Text> copied;
		for(const Text &name : names)
			copied.push_back(name);
		return copied;
	}

	// Passes the arguments of a callback to a Lua function.
	template <class... A> Callback<void(A...)> PassTo(Obj<LuaRef> function)
	{
		if(!function)
			return nullptr;
		return {LuaUtils::inst.Get(), [call = LuaUtils::BoundCall(function)](A... a) { call({a...}); }};
	}

	// Rivu.Res.SyncGroups({ "activity" }, function(success) ... end); the others work alike. All but SyncManifest return the number of
	// bytes to download.
	void SyncManifest(Obj<LuaRef> done) { Res::SyncManifest(PassTo<bool>(done)); }
	int64_t SyncGroups(List<Text> names, Obj<LuaRef> done) { return Res::SyncGroups(nullptr, PassTo<bool>(done), ToVector(names)); }

	int64_t SyncAssetBundle(List<Text> names, Obj<LuaRef> done)
	{
		return Res::SyncAssetBundle(nullptr, PassTo<bool>(done), ToVector(names));
	}

	int64_t CheckGroups(List<Text> names) { return Res::CheckGroups(ToVector(names)); }

	// Rivu.Utils.HttpGet(url, 5, function(code, text) ... end)
	void HttpGet(Text url, int32_t timeout, Obj<LuaRef> done) { Utils::HttpGet(url, timeout, PassTo<int, Text>(done)); }
	void HttpGet2(Text url, int32_t timeout, Obj<LuaRef> done) { Utils::HttpGet2(url, timeout, PassTo<int, Text>(done)); }
	void HttpPost(Text url, Text data, int32_t timeout, Obj<LuaRef> done) { Utils::HttpPost(url, data, timeout, PassTo<int, Text>(done)); }
}

AT_START
{
	Add<LuaUtils>("Envelope", &Envelope);
	Add<LuaUtils>("SendDocument",
		[](Json request, bool isOnceOnly) { NetCenter::Send(request, isOnceOnly ? RequestKind::ONCE_ONLY : RequestKind::QUERY); });
	Add<LuaUtils>("Hold", &Hold);
	Add<LuaUtils>("ShowHeld", &ShowHeld);

	Add<MessageBox>("Ask", &Ask);
	Add<MessageBox>("AskAbout", &AskAbout);
	Add<MessageBox>("Inst", &NewBox);
	Add<MessageBox>("Show", &ShowBox);
	Add<MessageBox>("ShowWithDestroy", [](Ref<MessageBox> box, Variant ok, Text detail, Variant onDestroy) {
		box->ShowWithDestroy(CallbackFor(ok), detail, CallbackFor(onDestroy));
	});
	Add<MessageBox>("ShowWithChangeBtnText", [](Ref<MessageBox> box, Variant ok, Variant cancel, Text detail, Text text) {
		box->ShowWithChangeBtnText(CallbackFor(ok), CallbackFor(cancel), detail, text);
	});

	Add<Middle>("GetChildrenCount", &Middle::GetChildrenCount);
	Add<Popup>("Show", &OpenPopup);
	Add<UIPopup>("Load", &LoadPopup);
	Add<Middle>("Show", [](Text bundle, Text name) { return Middle::Show(bundle, name); });

	Add<LuaUtils>("Log", [](Text line) { Log::Info(line); });
	Add<LuaUtils>("Warn", [](Text line) { Log::Warning(line); });
	Add<LuaUtils>("Fail", [](Text line) { Log::Error(line); });

	Add<Res>("SyncManifest", &SyncManifest);
	Add<Res>("SyncGroups", &SyncGroups);
	Add<Res>("SyncAssetBundle", &SyncAssetBundle);
	Add<Res>("CheckGroups", &CheckGroups);

	Add<Utils>("HttpGet", &HttpGet);
	Add<Utils>("HttpGet2", &HttpGet2);
	Add<Utils>("HttpPost", &HttpPost);
	Add<Utils>("CompetitionSkinType", &HolidaySkinModel::CompetitionType);
	Add<Utils>("NextTriggerType", [] { return CallStatic("NS_SLOTS.SlotFortuneQuestModel", "NextTriggerType", {}).ToText(); });
	Add<Utils>("ClearTriggerType", [] { CallStatic("NS_SLOTS.SlotFortuneQuestModel", "ClearTriggerType", {}); });

	Add<LoopFlash>("Run", &RunLight);
	Add<NS_SLOTS::SlotsRotateController>("CreateRotateController", &ListenToWheel);
	// Nothing to calculate: the wheel reads its fields whenever it needs them.
	Add<NS_SLOTS::SlotsRotateController>("CalculateRotateParams", [](Ref<NS_SLOTS::SlotsRotateController>) {});

	Add<Animator>("Play", [](Ref<Animator> a, Text state) { a->Play(state); });
	Add<Animator>("CrossFade", [](Ref<Animator> a, Text state, float seconds) { a->CrossFade(state, seconds); });
	Add<Animator>("ClipLength", [](Ref<Animator> a, Text name) { return a->ClipLength(name); });
	Add<Animator>("SetInt", [](Ref<Animator> a, Text name, int32_t value) { a->SetInt(name, value); });
	Add<Animator>("SetBool", [](Ref<Animator> a, Text name, bool on) { a->SetBool(name, on); });
	Add<Animator>("SetTrigger", [](Ref<Animator> a, Text name) { a->SetTrigger(name); });

	Add<ClipPlayer>("Play", [](Ref<ClipPlayer> p, Text name) { p->Play(name); });
	Add<ClipPlayer>("Stop", [](Ref<ClipPlayer> p) { p->Stop(); });
	Add<ParticleSystem>("Play", [](Ref<ParticleSystem> p) { p->Play(); });
	Add<ParticleSystem>("Stop", [](Ref<ParticleSystem> p) { p->Stop(); });
	Add<AudioSource>("Play", [](Ref<AudioSource> a) { a->Play(); });
	Add<AudioSource>("Stop", [](Ref<AudioSource> a) { a->Stop(); });

	Add<Button>("Press", [](Ref<Button> b) { b->Press(); });
	Add<Toggle>("SetOn", [](Ref<Toggle> t, bool on) { t->SetOn(on); });
	Add<Slider>("SetValue", [](Ref<Slider> s, float value) { s->SetValue(value); });
	Add<InputField>("SetText", [](Ref<InputField> f, Text text) { f->SetText(text); });

	Add<ScrollView>("SetPosition", [](Ref<ScrollView> s, Vec2 part) { s->SetPosition(part); });
	Add<UIScrollRect>("ListenScroll", [](Ref<UIScrollRect> r, Obj<LuaRef> onScroll) { r->ListenScroll(LuaUtils::BindArgument(onScroll)); });
	Add<UIScrollView>("ListenScroll", [](Ref<UIScrollView> v, Obj<LuaRef> onScroll) { v->ListenScroll(LuaUtils::BindArgument(onScroll)); });
	Add<LongList>("Refresh", [](Ref<LongList> l) { l->Refresh(); });
	Add<LongList>("Fill", [](Ref<LongList> l, int32_t count, Obj<LuaRef> show) { FillList(l, count, show); });
}
}
