// The functions that template scripts can call. A missing argument, or one of another type, ends the script's run.
#include "Arguments.h"
#include "Engine.h"
#include "LuaUtils.h"
#include "client/View.h"
#include "client/core/AtStart.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/net/NetCenter.h"
#include "client/net/NetSender.h"
#include "client/platform/Utils.h"
#include "client/rewards/GameReward.h"
#include "client/tables/Readable.h"
#include "client/ui/widgets/UIScrollView.h"
#include "client/ui/windows/Popup.h"
#include "engine/core/Random.h"
#include "engine/scene/Lifecycle.h"
#include "engine/script/Evaluator.h"

using namespace std;

namespace Rivu::CS {
namespace {
	// Engine::OnCreate sets `self` before the script's text runs, so each built-in function
	// reaches the engine, and the node, of the script that calls it.
	Engine &EngineOf(const Script &script) { return *script.self.As<Ref<Engine>>(); }

	// Events and messages
	Value CallListenEvent(Script &script, const Call &call)
	{
		// The second argument is only the name of a function. Engine looks the function up when
		// the event arrives, so it may be defined after this call.
		Arguments args(script, call);
		EngineOf(script).ListenEvent(args.TextAt(0), args.TextAt(1));
		return {};
	}

	Value CallListenMessage(Script &script, const Call &call)
	{
		Arguments args(script, call);
		EngineOf(script).ListenMessage(args.TextAt(0), args.TextAt(1));
		return {};
	}

	// The whole argument list is evaluated as one expression.
	Value CallIgnoreEvent(Script &script, const Call &call)
	{
		// ToText accepts a value of any type here, where Arguments would insist on a text.
		EngineOf(script).IgnoreEvent(Evaluator::Eval(script, call.arguments).ToText());
		return {};
	}

	Value CallIgnoreMessage(Script &script, const Call &call)
	{
		EngineOf(script).IgnoreMessage(Evaluator::Eval(script, call.arguments).ToText());
		return {};
	}

	Value CallPostEvent(Script &script, const Call &call)
	{
		// The events that all scripts have posted in one frame.
		static struct {
			int frame = 0, count = 0;
		} posted;
		Arguments args(script, call);
		// The first post in a new frame starts the count again.
		if(posted.frame != Time::FrameCount())
			posted = {.frame = Time::FrameCount(), .count = 0};
		// Counted before the comparison: with a limit of 3, the first three posts of a frame pass
		// and the fourth throws. Refused posts count as well.
		++posted.count;
		if(posted.count > Limits::EVENTS_PER_FRAME)
			throw RangeError("CS_PostEvent expected fewer events at once");

		// The first argument names the event, and the rest become its arguments. The origin tells
		// the event center that a script has posted it.
		EventCenter::Post(args.TextAt(0), args.ArgsFrom(1), EventCenter::Origin::SCRIPT);
		return {};
	}

	Value CallTriggerEvent(Script &script, const Call &call)
	{
		Arguments args(script, call);
		// Unlike CS_PostEvent, this neither counts towards the limit per frame nor passes an
		// origin.
		EventCenter::Trigger(args.TextAt(0), args.ArgsFrom(1));
		return {};
	}

	// A request that a script fills and sends.
	struct Request : Shared {
		// Shared, so that the script's variable, CS_JObjectSetParam and CS_NetSendMsg all work on
		// the same request.
		explicit Request(Json jobj) : jobj(std::move(jobj)) {}
		Json jobj;
	};

	// WRAP is a template parameter and not an argument, so each way of wrapping becomes a plain
	// function of its own that fits Call::BuiltIn.
	template <NetSender::JObjectWrapper (*WRAP)(string_view, NetSender::Action)> Value BeginRequest(Script &script, const Call &call)
	{
		Arguments args(script, call);
		// The action is optional: without it, WRAP gets a null action. One that is given must be a
		// text.
		const bool hasAction = !args.OptionalAt(1).IsNothing();
		return Value(Variant(New<Request>(WRAP(args.TextAt(0), hasAction ? args.TextAt(1).c_str() : nullptr).jobj)));
	}

	// Calls WrapTableMsg with just the command and the action, in the exact signature that WRAP
	// demands.
	NetSender::JObjectWrapper WrapForOwnSeat(string_view cmd, NetSender::Action action) { return NetSender::WrapTableMsg(cmd, action); }
	constexpr Call::BuiltIn CallJObjectHallMsg = &BeginRequest<&NetSender::WrapHallMsg>;
	constexpr Call::BuiltIn CallJObjectFishMsg = &BeginRequest<&NetSender::WrapFishMsg>;
	constexpr Call::BuiltIn CallJObjectTableMsg = &BeginRequest<&WrapForOwnSeat>;

	// A parameter without a value is left out of the request.
	Value CallJObjectSetParam(Script &script, const Call &call)
	{
		Arguments args(script, call);
		const Obj<Request> request = args.ObjectAt<Obj<Request>>(0, "a request");
		const Value value = args.OptionalAt(2);
		if(value.IsPlain())
			request->jobj["params"].Add(args.TextAt(1), Json::FromValue(value.ToVariant()));
		return {};
	}

	Value CallNetSendMsg(Script &script, const Call &call)
	{
		Arguments args(script, call);
		// Only the word "once" asks for ONCE_ONLY; any other text means QUERY, as does leaving it
		// out.
		const bool isOnceOnly = args.Size() > 1 && args.TextAt(1) == "once";
		const Json request = args.ObjectAt<Obj<Request>>(0, "a request")->jobj;
		// The script's choice is passed on together with the request, and what KindForScript
		// returns decides how it is sent.
		NetCenter::Send(request, NetSender::KindForScript(request, isOnceOnly ? RequestKind::ONCE_ONLY : RequestKind::QUERY));
		return {};
	}

	// Windows, pictures and sounds
	Value CallPopup(Script &script, const Call &call)
	{
		Arguments args(script, call);
		LuaUtils::CountWindows();
		Popup::Show(args.TextAt(0), args.TextAt(1));
		return {};
	}

	Value CallShowReward(Script &script, const Call &call)
	{
		Rewards rewards;
		// Each key is an id written as text, and its value is the count: {"7": 20} stands for 20
		// of id 7. All entries are gathered first and then shown as one reward.
		for(const auto &[id, count] : Arguments(script, call).ObjectAt<Json>(0, "ids and counts").Members())
			rewards.Add(BookForOwnShow(Texts::ToInt32(id), count.As<int>()));
		GameReward::ShowReward(rewards);
		return {};
	}

	Value CallCopyScrollViewItem(Script &script, const Call &call)
	{
		Arguments args(script, call);
		// Any component on the list's node will do, as the list is looked up from the node.
		Ref<UIScrollView> list = args.ObjectAt<Ref<Component>>(0, "a component of a list")->node->Get<UIScrollView>();
		if(!list)
			throw NoneError("CS_CopyScrollViewItem expected a list there");
		// Written at each call, so leaving out the third argument sets it to false, even if an
		// earlier call had set it to true.
		list->horizontal = args.Size() > 2 && args.BoolAt(2);
		return Value(Variant(list->Copy(args.IntegerAt(1))));
	}

	Value CallAssetLoadSprite(Script &script, const Call &call)
	{
		Arguments args(script, call);
		// An empty name becomes nothing, which the script can test for.
		const Text sprite = Asset::LoadSprite(args.TextAt(0), args.TextAt(1));
		return sprite.empty() ? Value() : Value(sprite);
	}

	Value CallTemplateGetChild(Script &script, const Call &call)
	{
		Arguments args(script, call);
		const Text &kind = args.TextAt(0);
		Ref<Node> child = EngineOf(script).node->Find(args.TextAt(1));
		// A child outside the scene is treated as if it had not been found, whatever kind was
		// asked for.
		if(child && !child->BelongsToScene())
			return {};
		if(!child || kind == "Node")
			return child ? Value(Variant(child)) : Value();

		// Any other kind is the name of a class. An unknown class gives nothing, just as a
		// component that the child lacks, and does not end the script's run.
		const Class *type = Class::ByName(kind);
		const Ref<Component> component = type ? FindComponent(*child, *type) : nullptr;
		return component ? Value(Variant(component)) : Value();
	}

	Value CallSetColorGray(Script &script, const Call &call)
	{
		Utils::SetGray(Arguments(script, call).ObjectAt<Ref<Graphic>>(0, "an image or a text"));
		return {};
	}

	Value CallSetColorNormal(Script &script, const Call &call)
	{
		Utils::SetNormal(Arguments(script, call).ObjectAt<Ref<Graphic>>(0, "an image or a text"));
		return {};
	}

	// Scripts may call it with any number of arguments, but only one or two have an effect.
	Value CallDestroy(Script &script, const Call &call)
	{
		Arguments args(script, call);
		if(args.Size() != 1 && args.Size() != 2)
			return {};
		const Ref<Object> object = args.ObjectAt<Ref<Object>>(0, "a node or a component");
		// For a component the cast gives null, so the test below concerns only nodes. The scene's
		// own nodes are refused, while nodes added later can be destroyed.
		auto *node = dynamic_cast<Node *>(object.Get());
		if(node && Lifecycle::IsScenesOwn(*node))
			throw KeyError("CS_Destroy expected no part of the scene, got " + node->name);
		Destroy(object, args.Size() == 2 ? args.At(1).ToFloat() : 0);
		return {};
	}

	// Objects and documents
	Value CallObjectGetMember(Script &script, const Call &call)
	{
		Arguments args(script, call);
		const Text &name = args.TextAt(1);
		// A text names a class, whose static members are read further down. Anything else is taken
		// as the object itself.
		if(!args.At(0).IsText()) {
			// When the value's text names a known class, the member must be one of its properties,
			// fields or statics, so a misspelt name throws with the class in the message. Other
			// values go to GetMember without this test.
			const Class *type = Class::ByName(args.At(0).ToText());
			if(type && !type->FindProperty(name) && !type->FindField(name) && !type->FindStatic(name))
				throw KeyError("CS_ObjectGetMember expected a member of " + type->Name() + ", got " + name);
			return Value(GetMember(args.At(0).ToVariant(), name));
		}

		Class *type = Class::ByName(args.TextAt(0));
		if(!type)
			throw NoneError("CS_ObjectGetMember expected an object or a class, got " + args.TextAt(0));
		// Here an unknown member gives nothing and does not throw, and so does a static member
		// that has no getter.
		const StaticMember *member = type->FindStatic(name);
		return member && member->get ? Value(member->get()) : Value();
	}

	Value CallObjectSetMember(Script &script, const Call &call)
	{
		Arguments args(script, call);
		// A value that is left out reaches SetMember as nothing and is not refused.
		SetMember(args.ObjectAt<Variant>(0, "an object"), args.TextAt(1), args.OptionalAt(2).ToVariant());
		return {};
	}

	// The method's name is not evaluated.
	Value CallObjectInvokeMethod(Script &script, const Call &call)
	{
		// Tested on the unevaluated list, because the name is read from it directly by its index.
		if(call.argumentList.size() < 2)
			throw RangeError("CS_ObjectInvokeMethod expected an object and the name of a method");

		// Evaluated in two parts to skip the name between them. In CS_ObjectInvokeMethod(list,
		// Copy, 3), argument 0 gives the object, the values from index 2 on are {3}, and Copy
		// stays plain text.
		Variant object = call.EvalArgument(script, 0).ToVariant();
		Args values = Arguments(script, call, 2).ArgsFrom();
		const Text &name = call.argumentList[1].text;
		// Only a handle can lead to an object of the engine. For other values, or when Find
		// returns null, `type` stays null and CallMethod takes over.
		Shared *target = object.Is<Handle>() ? Object::Find(object.As<Handle>()) : nullptr;
		const Class *type = target ? &Class::Of(*target) : nullptr;

		// A method goes before a static function of the same name, so the statics are searched
		// only when the class has no such method.
		const StaticMember *member = type && !type->FindMethod(name) ? type->FindStatic(name) : nullptr;
		if(!member || !member->call)
			return Value(CallMethod(object, name, values));
		// Static functions of widgets take the widget as their first argument.
		if(!type->Name().starts_with("Rivu") && !type->Name().starts_with("NS_"))
			values.Insert(0, object);
		// For a widget w and the values {3}, the function gets {w, 3}; for classes whose names
		// start with Rivu or NS_, it gets {3}.
		return Value(member->call(values));
	}

	Value CallJObjectGetValue(Script &script, const Call &call)
	{
		Arguments args(script, call);
		// Scripts get messages as text.
		const bool isText = args.At(0, "a document").GetType() == Value::String;
		Json object = isText ? Json::ParseObject(args.TextAt(0)) : args.ObjectAt<Json>(0, "a document");
		SharedList<Text> path = Texts::Split(args.TextAt(1), "/");
		// Stops before the last part, since only the parts above it must be objects. For "a/b/c"
		// the loop goes down through a and b, and c is read below, where it may be a plain value.
		for(int i = 0; i < path.Size() - 1; ++i) {
			object = object.At(path.At(i));
			if(!object.IsObject())
				throw KeyError("CS_JObjectGetValue expected more below " + path.At(i));
		}
		return Value::FromJson(object.At(path.At(path.Size() - 1)));
	}

	// Texts and numbers
	Value CallLog(Script &script, const Call &call)
	{
		Arguments args(script, call);
		// At refuses nothing, so a line needs at least one argument, and each of them must have a
		// value.
		Text line = args.At(0).ToText();
		for(size_t i = 1; i < args.Size(); ++i)
			line += ", " + args.At(i).ToText();
		Log::Info(line);
		return {};
	}

	Value CallStr(Script &script, const Call &call) { return Arguments(script, call).At(0).ToText(); }

	Value CallFormat(Script &script, const Call &call)
	{
		Arguments args(script, call);
		Args values;
		// Objects are replaced by their text, while other values keep their type for Format.
		for(size_t i = 1; i < args.Size(); ++i)
			values.Add(args.At(i).GetType() == Value::Object ? Variant(args.At(i).ToText()) : args.At(i).ToVariant());
		return Texts::Format(args.TextAt(0), values);
	}

	Value CallFormatDate(Script &script, const Call &call)
	{
		constexpr size_t MOMENT_LENGTH = 16;
		Arguments args(script, call);
		// The shorter of the two texts decides. A moment down to the minute, like 2026-01-31
		// 10:00, has exactly 16 characters; longer ones, such as those with seconds, pass too.
		if(min(args.TextAt(0).size(), args.TextAt(1).size()) < MOMENT_LENGTH)
			throw ParseError("CS_FormatDate expected two moments like 2026-01-31 10:00");
		return Readable::FormatDate(args.TextAt(0), args.TextAt(1));
	}

	Value CallRand(Script &script, const Call &call)
	{
		Arguments args(script, call);
		const Value &from = args.At(0);
		const Value &to = args.At(1);
		// Whole numbers are drawn only when both bounds are whole: 1 and 6 use the integer range,
		// but 1 and 2.5 use the one for fractions.
		if(from.GetType() == Value::Integer && to.GetType() == Value::Integer)
			return Random::Range(from.ToInteger(), to.ToInteger());
		return Random::Range(from.ToFloat(), to.ToFloat());
	}
}

// The functions above are local to this namespace, so a new one can be called from scripts only
// after it has its name in this table.
AT_START
{
	Call::Register({
		{"CS_ListenEvent", CallListenEvent},
		{"CS_IgnoreEvent", CallIgnoreEvent},
		{"CS_ListenMessage", CallListenMessage},
		{"CS_IgnoreMessage", CallIgnoreMessage},
		{"CS_PostEvent", CallPostEvent},
		{"CS_TriggerEvent", CallTriggerEvent},

		{"CS_JObjectHallMsg", CallJObjectHallMsg},
		{"CS_JObjectFishMsg", CallJObjectFishMsg},
		{"CS_JObjectTableMsg", CallJObjectTableMsg},
		{"CS_JObjectSetParam", CallJObjectSetParam},
		{"CS_NetSendMsg", CallNetSendMsg},

		{"CS_Popup", CallPopup},
		{"CS_ShowReward", CallShowReward},
		{"CS_CopyScrollViewItem", CallCopyScrollViewItem},
		{"CS_AssetLoadSprite", CallAssetLoadSprite},
		{"CS_TemplateGetChild", CallTemplateGetChild},
		{"CS_SetColorGray", CallSetColorGray},
		{"CS_SetColorNormal", CallSetColorNormal},
		{"CS_Destroy", CallDestroy},

		{"CS_ObjectGetMember", CallObjectGetMember},
		{"CS_ObjectSetMember", CallObjectSetMember},
		{"CS_ObjectInvokeMethod", CallObjectInvokeMethod},
		{"CS_JObjectGetValue", CallJObjectGetValue},

		{"CS_Log", CallLog},
		{"CS_Str", CallStr},
		{"CS_Format", CallFormat},
		{"CS_FormatDate", CallFormatDate},
		{"CS_Rand", CallRand},
	});
}
}
