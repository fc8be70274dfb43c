#include "MessageTip.h"

#include "FreePlace.h"
#include "NoticePlace.h"
#include "TextOrRefusal.h"
#include "ToastPlace.h"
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
		const SharedList<Ref<Node>> panels = Middle::Panels();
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
	Ref<Node> holder = NewNode("NextScreenTip");
	KeepAcrossScenes(holder);
	holder->Add<NextScreenTip>()->key = key;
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
	HideTicker();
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

void MessageTip::FindPlace()
{
	// The toast moves only for a place that is much better.
	constexpr float MUCH_BETTER = 0.5f;
	const Node &layer = *node->Parent();
	const FreePlace screen(*node);
	auto costOf = [&](Vec2 place) { return screen.CoverCost(place, bg->node->WholeSize() * Screen::PixelsPerUnit()); };
	auto nearestPlace = [&] {
		return ToastPlace{.sizeUnits = bg->node->WholeSize(), .usualPixel = Touch::ToScreen(layer, REST_POSITION), .window = topWindow}
			.Nearest(screen);
	};

	const float cost = costOf(Touch::ToScreen(layer, Vec2{node->localPos.x, node->localPos.y} + REST_POSITION));
	if(isPlaced && cost == 0)
		return;

	Vec2 found = nearestPlace();
	// Two short lines may find room where a long one has none.
	if(!textTips->wrap && costOf(found) > 0) {
		BreakLine();
		RebuildLayout(bg->node);
		found = nearestPlace();
	}

	if(isPlaced && costOf(found) > cost * MUCH_BETTER)
		return;
	isPlaced = true;
	const Vec2 position = Touch::ToLocal(layer, found) - REST_POSITION;
	node->localPos = {position.x, position.y, node->localPos.z};
}

void MessageTip::HideTicker()
{
	ShowTicker();
	const Ref<Node> place = topWindow ? nullptr : FindByTag("Toast");
	const Ref<NoticePlace> ticker = NoticePlace::ByName(NoticePlace::TICKER);
	if(!place || !ticker || ticker->node->Parent() != place->Parent())
		return;
	hiddenTicker = ticker->node->GetOrAdd<CanvasGroup>();
	hiddenTicker->alpha = 0;
}

void MessageTip::ShowTicker()
{
	if(hiddenTicker)
		hiddenTicker->alpha = 1;
}

void MessageTip::Close()
{
	// Later messages get a toast of their own.
	obj = nullptr;
	Destroy(node);
	ShowTicker();
	onClose.Call();
}

REFLECT(MessageTip, Component)
{
	FIELDS(bg, textTips, icon);
	STATICS(Inst, ShowText);
	AddMethod("Show", Taking<const Text &, float>(&MessageTip::Show));
}
}
