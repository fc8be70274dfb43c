#include "LedView.h"

#include "client/View.h"
#include "client/core/Numbers.h"
#include "client/core/Raise.h"
#include "client/ui/notices/NoticeQueue.h"
#include "engine/anim/Tween.h"
#include "engine/core/Regex.h"
#include "engine/core/Texts.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr float PADDING = 16;
	// How much of the bar the picture soft-ends fades at each end.
	constexpr float FADING_SHARE = 0.06f;
	constexpr float UNITS_PER_SECOND = 100;
	constexpr float SMALLEST_SCALE = 0.88f;
	constexpr float FINDING_SECONDS = 0.8f, READING_SECONDS = 2.5f;

	// A bar that is high enough shows two lines, and of longer news the next two when these are read. Returns how long that takes.
	optional<float> StandInLines(Label &label, Vec2 room)
	{
		constexpr float MIN_HEIGHT = 44, TEXT_SIZE = 18, SMALLEST_SIZE = 17;
		constexpr float RIM = 4, CAPITAL_HEIGHT = 0.7f;
		constexpr int LINES = 2;
		if(room.y < MIN_HEIGHT)
			return nullopt;
		label.fontSize = TEXT_SIZE;
		label.wrap = true;
		label.align.x = 0.5f;
		label.node->size = room;
		auto countLines = [&] { return int(label.LayOut(room.x).widths.size()); };
		if(countLines() > LINES)
			label.fontSize = SMALLEST_SIZE;
		const int pages = (countLines() + LINES - 1) / LINES;
		if(pages <= 1)
			return 0;
		// Two lines fill the bar inside its rim. Capitals stand in the middle of each: Chinese characters are taller.
		const float pageHeight = room.y - 2 * RIM, lineHeight = pageHeight / LINES;
		label.lineSpacing = lineHeight / label.fontSize;
		const float overCapitals = (lineHeight - CAPITAL_HEIGHT * label.fontSize) / 2;
		label.align.y = 1;
		label.node->size.y = pageHeight * float(pages) - overCapitals;
		label.node->Parent()->size.y = -2 * RIM;
		label.node->localPos.y = (pageHeight * float(1 - pages) - overCapitals) / 2;
		vector<Obj<GAction>> turns;
		for(int page = 1; page < pages; ++page) {
			turns.push_back(DelayTime(READING_SECONDS));
			turns.push_back(CallFunc([text = label.node, pageHeight] { text->localPos.y += pageHeight; }));
		}
		RunAction(label.node, Sequence(turns));
		return READING_SECONDS * float(pages - 1);
	}

	// Translates news that the server sends as Chinese sentences.
	Text TranslateLedText(const Text &text)
	{
		static const Regex RELIC("玩家(.*)，解锁了(.*)级神器(.*)，一瞬间风起云涌，天地变色！");
		static const Regex JACKPOT("财神来敲门！(.*)捕获金猪后抽中奖池大奖，瓜分了奖池(\\d+)金币");

		if(auto found = RELIC.First(text)) {
			return Texts::Format(Config::Str("玩家{0}，解锁了{1}级神器{2}，一瞬间风起云涌，天地变色！"),
				{found->groups.At(1), found->groups.At(2), Config::Str(found->groups.At(3))});
		}
		if(auto found = JACKPOT.First(text)) {
			if(const optional<int64_t> coins = Texts::ParseInt64(found->groups.At(2))) {
				return Texts::Format(Config::Str("财神来敲门！{0}捕获金猪后抽中奖池大奖，瓜分了奖池{1}金币"),
					{found->groups.At(1), Numbers::Format(*coins)});
			}
		}
		return Config::Str(text);
	}
}

void LedView::OnEventLed(const TickerLine &news)
{
	constexpr float MAX_WAIT_SECONDS = 60, URGENT_MAX_WAIT_SECONDS = 300;
	auto show = [text = news.text](Ref<Node> parent) { return Show(parent, text); };
	if(news.isUrgent)
		NoticeQueue::Add(NoticePlace::TICKER, NoticeQueue::RESULT, URGENT_MAX_WAIT_SECONDS, show);
	else
		NoticeQueue::Add(NoticePlace::TICKER, NoticeQueue::NEWS, MAX_WAIT_SECONDS, show);
}

Ref<Node> LedView::Show(Ref<Node> parent, const Text &text)
{
	Ref<Node> led = Asset::LoadPrefab(parent, "ui_base", "led");
	if(!led)
		return nullptr;

	Ref<Label> label = led->Find("bg/mask/label")->Get<Label>();
	// Player names may contain markup.
	label->ShowPlain(TranslateLedText(text));
	// A line that is almost short enough shrinks. Only one that scrolls fades towards the ends of the bar.
	const Ref<Node> mask = label->node->Parent();
	if(const optional<float> seconds = StandInLines(*label, mask->WholeSize())) {
		mask->Get<ShapeMask>()->SetEnabled(false);
		Destroy(led, FINDING_SECONDS + *seconds + READING_SECONDS);
		return led;
	}
	const float room = mask->WholeSize().x;
	const float scale = clamp((room - 2 * PADDING) / label->PreferredWidth(), SMALLEST_SCALE, 1.f);
	const float width = label->PreferredWidth() * scale;
	const bool scrolls = width > room - PADDING;
	mask->Get<ShapeMask>()->SetEnabled(scrolls);
	label->node->localScale = {scale, scale, 1};
	label->node->localPos = {-width / 2, 0, 0};

	float seconds = 0;
	if(scrolls) {
		// The beginning of the line stands still until it is found, and its end until it is read, both where nothing fades.
		const float edge = room * (0.5f - FADING_SHARE);
		seconds = (width - 2 * edge) / UNITS_PER_SECOND;
		label->node->localPos.x = -edge;
		Tween::MoveX(label->node, edge - width, seconds)->Ease(EaseType::Linear)->Delay(FINDING_SECONDS);
	}
	Destroy(led, FINDING_SECONDS + seconds + READING_SECONDS);
	return led;
}

REFLECT(LedView, Component) { HEARS(TickerLine, OnEventLed); }
}
