// What both `drawing` and `measure` put on the screen, so that their figures can be compared.
#pragma once

#include "engine/assets/Templates.h"
#include "engine/scene/Time.h"
#include "engine/ui/AllWidgets.h"

class Spinner : public Component {
public:
	void OnFrame() override { node->localEuler.z += 90 * Time::StepTime(); }
};

REFLECT(Spinner, Component) {}

// 2,000 sprites all over the table, each with a component that turns it.
inline Ref<Node> ShowTurningSprites()
{
	constexpr int SPRITES = 2000, SPRITES_PER_ROW = 50;
	Ref<Node> table = NewNode("sprites");
	for(int i = 0; i < SPRITES; ++i) {
		Ref<Node> sprite = NewNode("sprite", table);
		sprite->localPos = {float(i % SPRITES_PER_ROW) * 0.22f - 5.4f, float(i / SPRITES_PER_ROW) * 0.15f - 3, 0};
		sprite->size = {0.64f, 0.64f};
		sprite->Add<SpriteRenderer>()->sprite = "clownfish";
		sprite->Add<Spinner>();
	}
	return table;
}

// A window with 200 nodes.
inline constexpr const char *WINDOW_OF_BUTTONS = R"(
window:
  /list:
    Column:
    /1..49: { use: side_button, /icon: { Image: clownfish }, /text: { Label: Name }, /dot: { use: dot } }
)";

// A list of so many players, of which some six are in view.
class PlayerList {
public:
	PlayerList(int players, Ref<Node> parent) : top(Instantiate(*Templates::Parse(LIST, "list"), parent))
	{
		list = top->Find("content")->Get<LongList>();
		list->Fill(players,
			{list.Get(), [](int i, Ref<Node> row) { row->Find("name")->Get<Label>()->text = "Player " + std::to_string(i); }});
		height = float(players) * 80;
	}

	~PlayerList() { DestroyNow(top); }
	PlayerList(const PlayerList &) = delete;

	// Scrolls on by a part of a row, and begins anew behind the last one.
	void Scroll() { list->node->localPos.y = std::fmod(list->node->localPos.y + 30, height); }

private:
	static constexpr const char *LIST = R"(
list:
  ScrollView:
  RectMask:
  size: [500, 500]
  /content: { LongList: { spacing: 6 }, size: [500, 0], pin: top, pivot: top,
    /row: { Image: row, Button, size: [500, 84],
      /icon: { Image: clownfish, size: 64, at: [-200, 0] },
      /name: { Label: Name },
      /buy: { Image: button-go-s, Button, size: [120, 56], at: [170, 0], /text: { Label.button: Buy } } } }
)";

	Ref<Node> top;
	Ref<LongList> list;
	float height;
};
