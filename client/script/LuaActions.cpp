// Timed changes for scripts. A list may hold functions among its actions:
//
//     Rivu.GAction.Run(node, Rivu.GAction.Sequence { Rivu.GAction.ScaleTo(0.2, 1.2, 1.2, 1), function() ... end })
#include "LuaUtils.h"
#include "client/actions/GActionManager.h"

using namespace std;

namespace Rivu {
namespace {
	Obj<GAction> ActionOf(const Variant &value)
	{
		// A negative duration would let a repeated action run all its rounds at once.
		constexpr float MAX_SECONDS = 1e9f;
		Obj<Shared> object = value.As<Obj<Shared>>();
		if(auto *function = dynamic_cast<LuaRef *>(object.Get()))
			return GAction::CallFunc(LuaUtils::CallbackFor(Obj<LuaRef>(function)));
		auto action = value.As<Obj<GAction>>();
		if(!action || !(action->duration >= 0 && action->duration <= MAX_SECONDS))
			throw RangeError("expected an action that ends");
		return action;
	}

	Actions ActionsOf(const Args &list)
	{
		Actions actions;
		for(const Variant &value : list)
			actions.push_back(ActionOf(value));
		return actions;
	}

	Obj<GAction> SequenceOf(Args actions) { return GAction::Sequence(ActionsOf(actions)); }
	Obj<GAction> SpawnOf(Args actions) { return GAction::Spawn(ActionsOf(actions)); }

	Obj<GAction> WithEase(Obj<GAction> action, int type) { return action->Ease(EaseType(clamp(type, 0, int(EaseType::BounceInOut)))); }

	// All rounds of a very short action can run in one frame.
	Obj<GAction> Repeat(Variant repeated, uint32_t times)
	{
		constexpr uint32_t MAX_INSTANT_ROUNDS = 1000;
		constexpr float INSTANT_SECONDS = 0.001f;
		Obj<GAction> action = ActionOf(repeated);
		if(action->duration < INSTANT_SECONDS && times > MAX_INSTANT_ROUNDS)
			throw RangeError("expected fewer rounds of a moment");
		return GAction::Repeat(action, times);
	}

	// Shows pictures of an atlas in turn, given by their numbers or by their count.
	Obj<GAction> Frames(Text name, Text atlas, Text prefix, Variant frames, float interval)
	{
		constexpr int MAX_PICTURES = 1000;
		if(!frames.Is<Args>() && frames.As<int>() > MAX_PICTURES)
			throw RangeError("expected fewer pictures");
		if(!frames.Is<Args>())
			return GAction::Animate(name, atlas, prefix, frames.As<int>(), interval);
		vector<int> ids;
		for(const Variant &id : frames.As<Args>())
			ids.push_back(id.As<int>());
		return GAction::Animate(name, atlas, prefix, ids, interval);
	}

	void StartAction(Ref<Node> node, Variant action) { RunAction(node, ActionOf(action)); }
}

REFLECT(GAction, Shared)
{
	STATICS(DelayTime, RepeatForever, MoveBy, MoveTo, BezierTo, RotateBy, RotateTo, ScaleTo, ScaleBy, FadeTo, CanvasGroupAlphaFadeTo,
		TintTo, Show, Hide, RemoveSelf, FlipX, FlipY, BlendTo, Flash);
	AddStatic("Sequence", &SequenceOf);
	AddStatic("Spawn", &SpawnOf);
	AddStatic("Repeat", &Repeat);
	AddStatic("Ease", &WithEase);
	AddStatic("Animate", &Frames);
	AddStatic("CallFunc", &ActionOf);
	AddStatic("Run", &StartAction);
	AddStatic("Stop", &GActionManager::Stop);
	AddStatic("StopAll", &GActionManager::StopAll);
}
}
