/*
 * Runs small scripts in an Engine component and checks what they do to the scene, to events and to
 * the server. Each test wakes a host with a source of its own, lets frames, presses or messages
 * reach it, and reads the script's variables back as text. Failures while a script wakes end up in
 * the log, so the tests look there for the error they expect, or for none.
 */
#include "tests/stage/RequestRecorder.h"
#include "tests/stage/StageFixture.h"

#include "client/core/EventCenter.h"
#include "client/net/NetCenter.h"
#include "client/script/Engine.h"
#include "client/ui/widgets/UIScrollView.h"
#include "engine/assets/Bundle.h"
#include "engine/core/Tap.h"

using namespace std;

using Host = Rivu::CS::Engine;

namespace {
struct EngineTest : StageFixture {
	// Shows a scene with some parts, and a script at its root.
	Ref<Host> Wake(const Text &source)
	{
		// The page starts inactive, so the script cannot run before its config is set.
		// SetActive(true) below sets it off.
		Ref<Node> top = Show(R"(  /page: { active: false, Engine,
    /btn: { Image: white, Button, size: 50, /label: { Label: Hello } },
    /list: { UIScrollView, size: 100, /row: { size: [90, 30] } } }
)");
		Ref<Node> page = top->Find("page");
		Ref<Host> host = page->Get<Host>();
		host->config = New<TextAsset>();
		// Errors give their place as node, this name and line, as in page/page.script:2.
		host->config->name = "page.script";
		host->config->text = source;
		page->SetActive(true);
		return host;
	}

	Text Get(Ref<Host> host, const Text &name) { return host->GetObject(name).ToText(); }

	Text LastError()
	{
		Text error;
		for(const Text &line : Log::TakeLines()) {
			// A later error replaces an earlier one, and an empty result means there was none. The
			// text starts after 7 characters of prefix and ends at the first line break.
			if(Log::IsError(line))
				error = line.substr(7, line.find('\n') - 7);
		}
		return error;
	}
};
}

TEST_F(EngineTest, HostsCallTheirFunctionsInTheirMoments)
{
	Ref<Host> host = Wake(R"(
told = "read ";
btn.onClick = Pressed;
CS_ListenEvent(rain, OnRain);
OnEnable() { told = told + "on "; }
OnStart() { told = told + "start "; }
OnDisable() { told = told + "off "; }
OnDestroy() { CS_TriggerEvent(page_gone, told); }
Pressed() { told = told + "press "; }
OnRain(a, b) { told = told + CS_Str(a) + CS_Str(b) + " "; }
)");

	App::RunFrame(0.01f);
	host->node->Find("btn")->Get<Button>()->Press();
	host->node->SetActive(false);
	// The node is inactive by now but still hears the event. 3 and 0.5 are joined to 30.5, and the
	// third argument is dropped because OnRain takes two.
	Rivu::EventCenter::Trigger("rain", {3, 0.5f, "more"});
	EXPECT_EQ(Get(host, "told"), "read on start press off 30.5 ");

	struct Listener : Shared {
		void Hear(Args args) { heard = args.At(0).As<Text>(); }
		Text heard;
	};
	Obj<Listener> listener = New<Listener>();
	Rivu::EventCenter::Listen("page_gone", {listener.Get(), &Listener::Hear});

	// The script tells its story through an event, as the host cannot be asked once it is gone. No
	// second "off" follows, since the page was already disabled.
	DestroyNow(host->node);
	EXPECT_EQ(listener->heard, "read on start press off 30.5 ");
	Rivu::EventCenter::Ignore("page_gone", {listener.Get(), &Listener::Hear});
	// Nobody may answer for the destroyed host; an error here would show up in the log.
	Rivu::EventCenter::Trigger("rain");
	EXPECT_EQ(LastError(), "");
}

TEST_F(EngineTest, HostsReachPartsOfTheirTemplate)
{
	Ref<Host> host = Wake(R"(
label = CS_TemplateGetChild(Label, btn/label);
before = CS_ObjectGetMember(label, text);
CS_ObjectSetMember(label, "text", CS_Format("{0} of {1:D2}", 3, 7));
CS_ObjectSetMember(CS_TemplateGetChild(Button, btn), interactable, false);
CS_SetColorGray(CS_TemplateGetChild(Image, btn));
OnStart() { list = CS_TemplateGetChild(UIScrollView, list); for (i = 0; i < 3; i = i + 1) { CS_CopyScrollViewItem(list, i); } }
none = CS_TemplateGetChild(Slider, btn);
sum = 0;
for (i = 0; i < 50; i = i + 1) { r = CS_Rand(1, 3); if (r < 1 || r > 2) { sum = -1000; } sum = sum + r; }
)");

	App::RunFrame(0.01f);
	EXPECT_EQ(LastError(), "");
	EXPECT_EQ(host->node->Find("btn/label")->Get<Label>()->text, "3 of 07");
	EXPECT_EQ(Get(host, "before"), "Hello");
	EXPECT_FALSE(host->node->Find("btn")->Get<Button>()->interactable);
	EXPECT_TRUE(host->node->Find("btn")->Get<Image>()->grey);
	// Three copies leave three children, not four, so the template row is no extra child.
	EXPECT_EQ(host->node->Find("list")->ChildCount(), 3);
	EXPECT_TRUE(host->GetObject("none").IsNone());
	// Draws must lie from 1 to 2, so fifty of them add up to at least 50. A draw outside that
	// range throws the sum back to -1000.
	EXPECT_GT(host->GetObject("sum").As<int>(), 49);
}

TEST_F(EngineTest, ErrorsNameTheirPlaceAndWhatWasExpected)
{
	Wake("x = 1;\nCS_SetColorGray(x);");
	EXPECT_EQ(LastError(), "OnCreate exception: page/page.script:2: CS_SetColorGray expected an image or a text as argument 1, got 1");
	// The bare name txt has no value and is read as its own text, which is why the error can quote
	// it.
	Wake("x = CS_ObjectGetMember(CS_TemplateGetChild(Label, btn/label), txt);");
	EXPECT_EQ(LastError(), "OnCreate exception: page/page.script:1: CS_ObjectGetMember expected a member of Engine.Label, got txt");
	Wake("other.onClick = F;");
	EXPECT_EQ(LastError(), "OnCreate exception: page/page.script:1: expected a button at other");
}

TEST_F(EngineTest, HostsTalkToTheServer)
{
	Obj<Rivu::RequestRecorder> server = New<Rivu::RequestRecorder>();
	Rivu::NetCenter::UseLocalServer(server);

	Ref<Host> host = Wake(R"(
told = "nothing yet";
count = 0;
CS_ListenMessage("shells_take", OnTaken);
OnTaken(text) { told = text; count = CS_JObjectGetValue(text, "result/count"); }
Ask() { request = CS_JObjectFishMsg(shells, take); CS_JObjectSetParam(request, "count", 3);
CS_JObjectSetParam(request, "none", nothing()); CS_NetSendMsg(request); return request; }
Twice() { request = Ask(); CS_JObjectSetParam(request, "count", 4); }
)");

	const Tap tap;
	host->CallFunction("Ask", {});
	const Json params = server->latest.At("params");
	EXPECT_EQ(params.At("count").As<int>(), 3);
	EXPECT_EQ(params.At("gameId").As<int>(), 28);
	// A param that is set to no value is left out of the request.
	EXPECT_FALSE(params.Has("none"));
	// Ask has already sent the request, so setting a param afterwards fails. Here the error
	// reaches the caller.
	EXPECT_THROW(host->CallFunction("Twice", {}), Error);

	// The script listens to shells_take, which is made of cmd and the action in the result.
	Rivu::NetCenter::Deliver({{"cmd", "shells"}, {"result", {{"action", "take"}, {"count", 3}}}});
	EXPECT_EQ(Get(host, "told"), R"({"cmd":"shells","result":{"action":"take","count":3}})");
	EXPECT_EQ(Get(host, "count"), "3");
}
