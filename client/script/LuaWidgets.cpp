// Functions of widgets for scripts, besides the widgets' fields. Each function takes its widget first, so that it reads like
// a method:  animator:Play("show")  list:Fill(20, function(number, row) ... end)
#include "AddStatic.h"
#include "LuaUtils.h"
#include "client/View.h"
#include "client/luck/LoopFlash.h"
#include "client/luck/SlotsRotateController.h"
#include "client/ui/widgets/UIScrollView.h"
#include "engine/anim/ClipPlayer.h"
#include "engine/anim/ParticleSystem.h"
#include "engine/audio/AudioSource.h"

using namespace std;

namespace Rivu {
namespace {
	// Fills the list with count rows and lets the script draw each of them. BoundCall ties the
	// function to the page that is running now, so rows that are shown later still run for that
	// page.
	void FillList(Ref<LongList> list, int count, Obj<LuaRef> show)
	{
		// The list keeps the callback for rows that scroll into view later.
		list->Fill(count, LongList::ShowEntry(LuaUtils::inst().Get(), [call = LuaUtils::BoundCall(show)](int entry, Ref<Node> row) {
			// The list counts its entries from 0 and Lua counts from 1, so entry 0 reaches the
			// script as number 1, and the last of 20 rows as 20.
			call({entry + 1, row});
		}));
	}

	// light:Run({ 3, 7 }, function() ... end) stops on these cells, counted from 0. light:Run(1, 5, 4, 4, false) is a single run.
	void RunLight(Ref<LoopFlash> light, Variant orderOrFrom, Variant endOrTo, Variant loops, Variant seconds, Variant isContinued)
	{
		// The type of the first argument decides what the others mean. After a list, the second is
		// the function to call at the end, and the rest are ignored. After a number, all are read
		// as values: (1, 5, 4, 4, false) runs from 1 to 5 with 4 loops and 4 seconds, and is not
		// continued.
		if(orderOrFrom.Is<Args>())
			light->Run(orderOrFrom.As<SharedList<int>>(), LuaUtils::CallbackFor(endOrTo.As<Obj<LuaRef>>()));
		else
			light->Run(orderOrFrom.As<int>(), endOrTo.As<int>(), loops.As<int>(), seconds.As<float>(), isContinued.As<bool>());
	}

	// wheel:CreateRotateController(atFullSpeed, slowsDown, stands)
	void CreateRotateController(Ref<NS_SLOTS::SlotsRotateController> wheel, Obj<LuaRef> atFullSpeed, Obj<LuaRef> slowsDown,
		Obj<LuaRef> stands)
	{
		// The pairs hold the addresses of the wheel's events, so the loop changes the wheel itself
		// and not copies.
		for(auto [event, function] :
			{pair(&wheel->onAccelerateFinish, atFullSpeed), {&wheel->onConstantFinish, slowsDown}, {&wheel->onRotateFinish, stands}}) {
			// Clearing first lets a script call this again for the next spin: the new functions
			// replace the old ones, which would otherwise run as well. It also removes listeners
			// that others have added to these three events.
			event->Clear();
			event->Add(LuaUtils::CallbackFor(function));
		}
	}
}

// Each function is registered under the class of its first parameter, so the same name, such as
// Play or Stop, can serve several widgets. Functions from scripts are wrapped by LuaUtils before a
// widget keeps them, so that they run for their own page.
AT_START
{
	AddStatic<LoopFlash>("Run", &RunLight);
	AddStatic<NS_SLOTS::SlotsRotateController>("CreateRotateController", &CreateRotateController);
	// Nothing to calculate: the wheel reads its fields whenever it needs them.
	AddStatic<NS_SLOTS::SlotsRotateController>("CalculateRotateParams", [](Ref<NS_SLOTS::SlotsRotateController>) {});

	AddStatic<Animator>("Play", [](Ref<Animator> a, Text state) { a->Play(state); });
	AddStatic<Animator>("CrossFade", [](Ref<Animator> a, Text state, float seconds) { a->CrossFade(state, seconds); });
	AddStatic<Animator>("ClipLength", [](Ref<Animator> a, Text name) { return a->ClipLength(name); });
	AddStatic<Animator>("SetInt", [](Ref<Animator> a, Text name, int value) { a->SetInt(name, value); });
	AddStatic<Animator>("SetBool", [](Ref<Animator> a, Text name, bool on) { a->SetBool(name, on); });
	AddStatic<Animator>("SetTrigger", [](Ref<Animator> a, Text name) { a->SetTrigger(name); });

	AddStatic<ClipPlayer>("Play", [](Ref<ClipPlayer> p, Text name) { p->Play(name); });
	AddStatic<ClipPlayer>("Stop", [](Ref<ClipPlayer> p) { p->Stop(); });
	AddStatic<ParticleSystem>("Play", [](Ref<ParticleSystem> p) { p->Play(); });
	AddStatic<ParticleSystem>("Stop", [](Ref<ParticleSystem> p) { p->Stop(); });
	AddStatic<AudioSource>("Play", [](Ref<AudioSource> a) { a->Play(); });
	AddStatic<AudioSource>("Stop", [](Ref<AudioSource> a) { a->Stop(); });

	AddStatic<Button>("Press", [](Ref<Button> b) { b->Press(); });
	AddStatic<Toggle>("SetOn", [](Ref<Toggle> t, bool on) { t->SetOn(on); });
	AddStatic<Slider>("SetValue", [](Ref<Slider> s, float value) { s->SetValue(value); });
	AddStatic<InputField>("SetText", [](Ref<InputField> f, Text text) { f->SetText(text); });

	AddStatic<ScrollView>("SetPosition", [](Ref<ScrollView> s, Vec2 part) { s->SetPosition(part); });
	AddStatic<UIScrollRect>("ListenScroll",
		[](Ref<UIScrollRect> r, Obj<LuaRef> onScroll) { r->ListenScroll(LuaUtils::CallbackFor(onScroll)); });
	AddStatic<UIScrollView>("ListenScroll",
		[](Ref<UIScrollView> v, Obj<LuaRef> onScroll) { v->ListenScroll(LuaUtils::CallbackFor(onScroll)); });
	AddStatic<LongList>("Refresh", [](Ref<LongList> l) { l->Refresh(); });
	AddStatic<LongList>("Fill", [](Ref<LongList> l, int count, Obj<LuaRef> show) { FillList(l, count, show); });
}
}
