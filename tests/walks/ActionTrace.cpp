/*
 * Records what follows from the player's last press, and turns it into a few lines for the report
 * of a failed step. BeginPress clears the record and notes the methods bound to the pressed node;
 * after that the callbacks add requests, answers and events, and Inspect adds windows as frames
 * pass. Describe joins the record with the places that SourceSearch finds, and leaves it
 * unchanged.
 */
#include "ActionTrace.h"

#include "client/ui/windows/Popup.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"

using namespace std;

namespace Rivu {
namespace {
	// "client.store.Gift" gives "Gift". Without a dot the whole name stays, because npos + 1 wraps
	// around to 0.
	Text ShortName(const Class &type) { return type.Name().substr(type.Name().rfind('.') + 1); }

	// ": client/store/Gift.cpp:12"
	Text At(const Text &place) { return place.empty() ? "" : ": " + place; }
	Text At(const vector<Text> &places) { return places.empty() ? "" : At(places.front()); }

	// "client/store/Gift.cpp:12" gives "client/store/Gift.cpp".
	Text FileOf(const Text &place) { return place.substr(0, place.find(':')); }
}

ActionTrace::~ActionTrace()
{
	// A newer trace may have taken this place already, and has to keep it.
	if(current == this)
		current = nullptr;
}

bool ActionTrace::IsDeaf(Ref<Node> pressed)
{
	const Ref<Button> button = pressed ? pressed->Get<Button>() : nullptr;
	return button && !button->onClick.Size() && pressed->bindings.empty();
}

void ActionTrace::BeginPress(Ref<Node> pressed)
{
	// A button that waits for its answer takes no further taps, so that the press before still counts.
	if(Ref<Button> button = pressed ? pressed->Get<Button>() : nullptr; button && button->isPending)
		return;
	called.clear();
	wasPressed = true;
	// Settled at the moment of the press, since a handler may be added before the trace is told.
	deaf = IsDeaf(pressed) ? pressed->name : "";
	requests.clear();
	answers.clear();
	events.clear();
	windows.clear();
	windowsBefore.clear();
	for(int i = 0; i < Popup::GetListViewCount(); ++i)
		windowsBefore.insert(Popup::GetViewName(i));
	if(!pressed)
		return;
	for(const Binding &binding : pressed->bindings) {
		if(binding.target && binding.method)
			called.emplace_back(ShortName(Class::Of(*binding.target)), binding.method->name);
	}
}

void ActionTrace::Inspect()
{
	constexpr int MAX_TEXTS = 5;
	const Ref<Node> view = wasPressed ? Popup::TopView() : nullptr;
	if(!view || windowsBefore.contains(view->name))
		return;
	Text words;
	int count = 0;
	for(Ref<LabelBase> label : view->FindAll<LabelBase>()) {
		if(!label->text.empty() && ++count <= MAX_TEXTS)
			words += (words.empty() ? "\"" : ", \"") + label->text + "\"";
	}
	// Later words replace earlier ones, but a window whose texts have gone keeps the last that
	// were seen.
	if(!words.empty())
		windows[view->name] = words;
}

void ActionTrace::OnRequest(const Text &request)
{
	// Requests that the game sends by itself, outside a tap, are left out. A repeated one is
	// listed once.
	if(Button::IsTapped() && !ranges::count(requests, request))
		requests.push_back(request);
}

void ActionTrace::OnMessage(const Text &key, const Json &document)
{
	// Answers are kept whether or not the tap has asked for them, and a later one replaces an
	// earlier one with the same key. A result that is not an object counts as having no code.
	const Json result = document.At("result");
	answers[key] = result.IsObject() ? result.At("code").ToText() : "";
}

void ActionTrace::OnEvent(const Text &event, const Shared *receiver)
{
	auto found = ranges::find(events, event, &Event::name);
	if(found == events.end())
		found = events.insert(events.end(), {.name = event});
	// A receiver that is not a component counts as a model. Null still leaves the event in the
	// list, as one that was raised and not heard.
	if(dynamic_cast<const Component *>(receiver))
		found->receivers.insert(&Class::Of(*receiver));
	else if(receiver)
		found->isHeardByModels = true;
}

bool ActionTrace::Event::IsHeardBy(const SourceSearch::Listener &listener) const
{
	// Without a known owner class only a model can match. IsA lets an object of a derived class
	// count for a listener that its base class has registered.
	const Class *owner = listener.owner.empty() ? nullptr : Class::ByName(listener.owner);
	return owner ? ranges::any_of(receivers, [&](const Class *receiver) { return receiver->IsA(*owner); }) : isHeardByModels;
}

Text ActionTrace::DescribeRequest(const Text &request) const
{
	const auto answer = answers.find(request);
	if(answer == answers.end())
		return request + " was requested, and not answered" + At(SourceSearch::AnswerTo(request));

	const bool isGood = answer->second.empty() || answer->second == "0";
	const vector<SourceSearch::Listener> listeners = SourceSearch::ListenersOf(request);
	// Scripts are searched only when no listener is found.
	const Text listener = listeners.empty() ? SourceSearch::ScriptNaming(request) : listeners.front().place;
	return request + " was requested, and " + (isGood ? "answered" : "refused with code " + answer->second) +
		At(SourceSearch::AnswerTo(request)) + (listener.empty() ? "; nobody hears the answer" : "; heard" + At(listener));
}

vector<ActionTrace::Line> ActionTrace::DescribeEvent(const Event &event, const Text &before)
{
	// The colon makes the whole file name match, not just the beginning of a longer one.
	auto isTold = [&](const Text &place) { return Texts::Contains(before, FileOf(place) + ":"); };
	const vector<Text> raisers = SourceSearch::RaisersOf(event.name);
	const bool isClose = ranges::any_of(raisers, isTold);
	if(!event.IsHeard())
		return {{event.name + " was raised, and nobody has heard it" + At(raisers), isClose}};

	vector<Line> lines;
	for(const SourceSearch::Listener &listener : SourceSearch::ListenersOf(event.name)) {
		const Text method = listener.owner.empty() ? "" : " by " + listener.owner + "::" + listener.method;
		if(event.IsHeardBy(listener))
			lines.push_back({event.name + " was heard" + method + At(listener.place), isClose});
	}
	// May be empty for an event that was heard, when none of the listeners found fits its
	// receivers.
	return lines;
}

Text ActionTrace::Describe() const
{
	constexpr size_t MAX_LINES = 4;
	if(!wasPressed)
		return "";
	vector<Text> lines;
	if(!deaf.empty())
		lines.push_back(deaf + " was tapped, and nobody has heard it: its class or script had given it no onClick yet");
	for(const auto &[owner, method] : called) {
		lines.push_back(owner + "::" + method + (requests.empty() ? " was called, and requested nothing" : " was called") +
			At(SourceSearch::MethodOf(owner, method)));
	}
	for(const Text &request : requests)
		lines.push_back(DescribeRequest(request));

	// Taken before any event is added, so that one event's line cannot make the next event count
	// as close.
	Text before;
	for(const Text &line : lines)
		before += line + "\n";
	for(const Event &event : events) {
		for(const Line &line : DescribeEvent(event, before)) {
			if(line.isClose)
				lines.push_back(line.text);
		}
	}

	// The limit falls before the windows are added, so it never cuts them. One method, two
	// requests and three event lines make six, of which the last two events are dropped.
	lines.resize(min(lines.size(), MAX_LINES));
	for(const auto &[window, words] : windows) {
		if(!Popup::IsOpen(window))
			lines.push_back(window + " has opened, and closed again: " + words);
	}
	Text description = lines.empty() ? "" : "\nsince the last press:";
	for(const Text &line : lines)
		description += "\n    " + line;
	return description;
}
}
