#include "MessageTip.h"

#include "FreePlace.h"
#include "NoticePlace.h"
#include "TextOrRefusal.h"
#include "client/View.h"
#include "client/net/RequestTracker.h"
#include "client/player/Where.h"
#include "client/ui/windows/Middle.h"
#include "client/ui/windows/Popup.h"
#include "client/ui/windows/UI.h"
#include "engine/system/Input.h"
#include "engine/system/Screen.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr float MAX_LINE_WIDTH = 504;
	// On the lower edge of the screen there is room for a long line.
	constexpr float MAX_LINE_WIDTH_ON_EDGE = 960;
	// The toast's place in its template.
	constexpr Vec2 REST_POSITION{0, 96};

	// The picture before a text, by its key: what there is not enough of, or that the line is weak.
	constexpr pair<const char *, const char *> PICTURES[] = {
		{"string_jinbibuzu", "coin"},
		{"string_fail_goldnotenough", "coin"},
		{"string_private_mail_code_spend", "coin"},
		{"string_zuanshibuzu", "diamond"},
		{"string_fail_dianquannotenough", "ticket"},
		{"string_shuijingbuzu", "crystal"},
		{"string_networkconnfail", "signal"},
		{MessageTip::WEAK_NETWORK, "signal"},
	};

	Ref<Node> TopWindow()
	{
		if(Popup::IsAnyOpen())
			return Popup::TopView();
		const List<Ref<Node>> panels = Middle::Panels();
		return panels.Size() ? panels.At(panels.Size() - 1) : nullptr;
	}

	// Survives the change of scenes, until the next scene can show the toast.
	class NextScreenTip : public Component {
	public:
		void OnFrame() override
		{
			if(ActiveScene() == from || Where::IsBetweenScenes() || !UI::popup())
				return;
			MessageTip::ShowText(key);
			Destroy(node);
		}

		Text key, from = ActiveScene();
	};

	REFLECT(NextScreenTip, Component) {}

	// Shows "loading" after a moment, until the answer arrives.
	class SlowAnswerTip : public Component {
	public:
		void OnStart() override
		{
			constexpr float DELAY_SECONDS = 1;
			CallIn(&SlowAnswerTip::Show, DELAY_SECONDS);
		}

		void Show() { MessageTip::ShowText(LOADING); }

		void OnFrame() override
		{
			if(RequestTracker::HasOpenQuery(answer))
				return;
			MessageTip::Withdraw(LOADING);
			Destroy(node);
		}

		static constexpr const char *LOADING = "string_ziyuanjiazaizhong";
		Text answer;
	};

	REFLECT(SlowAnswerTip, Component) {}
}

Ref<MessageTip> MessageTip::Inst()
{
	if(!obj)
		obj = Asset::LoadPrefab<MessageTip>(UI::popup(), "ui_base", "message_tips");
	if(!obj)
		return nullptr;
	// Keeps the toast above views that opened after the last one.
	obj->node->ToLast();
	return obj;
}

void MessageTip::ShowText(const Text &key)
{
	ShowPlain(TextOrRefusal(key));
	if(obj)
		obj->SetKey(key);
}

void MessageTip::ShowPlain(const Text &text, float seconds)
{
	if(Ref<MessageTip> tip = Inst())
		tip->Show(text, seconds);
}

void MessageTip::ShowOnNextScreen(const Text &key)
{
	Ref<Node> traveller = NewNode("NextScreenTip");
	KeepAcrossScenes(traveller);
	traveller->Add<NextScreenTip>()->key = key;
}

void MessageTip::ShowWhenSlow(const Text &answer) { NewNode("SlowAnswerTip")->Add<SlowAnswerTip>()->answer = answer; }

void MessageTip::Withdraw(const Text &key)
{
	if(obj && obj->key == key)
		obj->Close();
}

void MessageTip::Show(const Text &text, float seconds) { Show(text, seconds, nullptr); }

void MessageTip::Show(const Text &text, float seconds, const Callback<void()> &callback)
{
	constexpr double SETTLING_SECONDS = 0.5;
	SetKey("");
	topWindow = TopWindow();
	WriteText(text);
	nextMoveTime = Time::GameTime();
	settleTime = nextMoveTime + SETTLING_SECONDS;
	isPlaced = false;
	if(callback)
		onClose.Add(callback);
	CallOnceIn(&MessageTip::Close, seconds);
}

void MessageTip::OnFrame()
{
	if(Ref<Node> top = TopWindow(); top != topWindow) {
		if(Time::GameTime() > settleTime)
			return Close();
		topWindow = top;
		isPlaced = false;
		WriteText(textTips->text);
	}
	// The next tap asks for something else.
	if(Input::WasPressed())
		settleTime = min(settleTime, Time::GameTime());
	if(node->SiblingIndex() < node->Parent()->ChildCount() - 1)
		node->ToLast();
}

void MessageTip::OnLayout()
{
	constexpr double MOVE_INTERVAL_SECONDS = 0.15;
	// Windows still fill with what the server answers. At a table everything moves, so there the toast stays where it is.
	if((!topWindow && Time::GameTime() > settleTime) || Time::GameTime() < nextMoveTime)
		return;
	nextMoveTime = Time::GameTime() + MOVE_INTERVAL_SECONDS;
	MakeRoom();
	FindPlace();
}

void MessageTip::SetKey(const Text &textKey)
{
	key = textKey;
	const auto picture = ranges::find_if(PICTURES, [&](const auto &row) { return row.first == key; });
	icon->node->SetActive(picture != end(PICTURES));
	if(picture != end(PICTURES))
		icon->sprite = picture->second;
}

void MessageTip::WriteText(const Text &text)
{
	textTips->text = text;
	textTips->wrap = false;
	textTips->node->size = {textTips->PreferredWidth(), textTips->PreferredHeight()};
	if(textTips->node->size.x > (topWindow ? MAX_LINE_WIDTH_ON_EDGE : MAX_LINE_WIDTH))
		BreakLine();
}

void MessageTip::BreakLine()
{
	// A line ends with a whole word.
	constexpr float SHARE_OF_LINE = 0.6f;
	textTips->node->size.x = min(textTips->PreferredWidth() * SHARE_OF_LINE, MAX_LINE_WIDTH);
	textTips->wrap = true;
	textTips->node->size.y = textTips->PreferredHeight();
}

// The toast belongs near the place that the scene names for it. A window that has no room on its own lower edge leaves that of the screen:
// all windows keep their title, and end above it.
Vec2 MessageTip::WantedPlace() const
{
	constexpr float GAP_BELOW = 1;
	const Vec2 middle = Touch::ToScreen(*node->Parent(), REST_POSITION);
	if(topWindow)
		return {middle.x, (bg->node->WholeSize().y / 2 + GAP_BELOW) * Screen::PixelsPerUnit()};
	Ref<Node> mark = FindByTag("Toast");
	return mark ? Touch::ToScreen(*mark) : middle;
}

optional<Vec2> MessageTip::PlaceOnWindow(float height) const
{
	// How much of the window's frame stays free at both sides of the toast.
	constexpr float MIN_SIDES = 80;
	// A window may end with the screen, where the toast stays whole.
	constexpr float MIN_SPACE_BELOW = 1;
	const Ref<Node> frame = topWindow ? topWindow->Find("anchor/bg") : nullptr;
	const Vec2 size = bg->node->WholeSize();
	if(!frame || size.x + MIN_SIDES > frame->WholeSize().x)
		return {};
	// A window that is still opening counts as large as it will be.
	const Vec3 middle = frame->Parent()->PosFromPivot() + frame->PosFromPivot();
	const float lowerEdge = middle.y - frame->pivot.y * frame->WholeSize().y;
	const Vec2 place = Touch::ToScreen(*topWindow, {middle.x, lowerEdge + height});
	return Vec2{place.x, max(place.y, (size.y / 2 + MIN_SPACE_BELOW) * Screen::PixelsPerUnit())};
}

// Finds the nearest free place, with some space around the toast if possible: a toast that touches a button looks like a part of it.
Vec2 MessageTip::NearestPlace(const FreePlace &screen) const
{
	constexpr Vec2 AIR_AROUND{8, 20};
	// Best in the middle of the window's rim, else a little lower, to keep clear of its last buttons.
	constexpr float HEIGHTS_ON_WINDOW[] = {7, 2, -3};
	// How far from its wanted place a toast may stand over a window: further up it would cross the window's pictures.
	constexpr float MAX_WAY_OVER_WINDOW = 60;
	// By this much the space around the toast may move it in any case.
	constexpr float MAX_WAY_FOR_AIR = 16;

	const float unit = Screen::PixelsPerUnit();
	const Vec2 wanted = WantedPlace();
	const Vec2 size = bg->node->WholeSize() * unit;
	for(float height : HEIGHTS_ON_WINDOW) {
		if(const optional<Vec2> onWindow = PlaceOnWindow(height); onWindow && screen.CoverCost(*onWindow, size) == 0)
			return *onWindow;
	}
	// In its own place a toast needs no air: it would only rise onto a page or the reels.
	if(screen.CoverCost(wanted, size) == 0)
		return wanted;

	const Vec2 airySize = size + AIR_AROUND * unit;
	const Vec2 airy = screen.Nearest(wanted, airySize);
	const Vec2 airless = screen.Nearest(wanted, size);

	const bool isLifted = (airy - airless).Length() > MAX_WAY_FOR_AIR * unit;
	const bool isFar = topWindow && isLifted && (airy - wanted).Length() > MAX_WAY_OVER_WINDOW * unit;
	const bool isCovering = screen.CoverCost(airy, airySize) > 0;
	return isFar || isCovering ? airless : airy;
}

void MessageTip::FindPlace()
{
	// The toast moves only for a place that is much better.
	constexpr float MUCH_BETTER = 0.5f;
	const Node &layer = *node->Parent();
	const FreePlace screen(*node);
	auto size = [this] { return bg->node->WholeSize() * Screen::PixelsPerUnit(); };
	const Vec2 place = Touch::ToScreen(layer, Vec2{node->localPos.x, node->localPos.y} + REST_POSITION);
	const float cost = screen.CoverCost(place, size());
	if(isPlaced && cost == 0)
		return;

	Vec2 found = NearestPlace(screen);
	// Two short lines may find room where a long one has none.
	if(!textTips->wrap && screen.CoverCost(found, size()) > 0) {
		BreakLine();
		RebuildLayout(bg->node);
		found = NearestPlace(screen);
	}

	if(isPlaced && screen.CoverCost(found, size()) > cost * MUCH_BETTER)
		return;
	isPlaced = true;
	const Vec2 position = Touch::ToLocal(layer, found) - REST_POSITION;
	node->localPos = {position.x, position.y, node->localPos.z};
}

void MessageTip::MakeRoom()
{
	ShowHidden();
	const Ref<Node> place = topWindow ? nullptr : FindByTag("Toast");
	const Ref<NoticePlace> ticker = NoticePlace::ByName(NoticePlace::TICKER);
	if(!place || !ticker || ticker->node->Parent() != place->Parent())
		return;
	hidden = ticker->node->GetOrAdd<CanvasGroup>();
	hidden->alpha = 0;
}

void MessageTip::ShowHidden()
{
	if(hidden)
		hidden->alpha = 1;
}

void MessageTip::Close()
{
	// Later messages get a toast of their own.
	obj = nullptr;
	Destroy(node);
	ShowHidden();
	onClose.Call();
}

REFLECT(MessageTip, Component)
{
	FIELDS(bg, textTips, icon);
	STATICS(Inst, ShowText);
	AddMethod("Show", Taking<const Text &, float>(&MessageTip::Show));
}
}
