/*
 * Draws one machine of the hall as a card: its picture or a notice that it opens later, a tag, the
 * jackpots and the progress of a download. SetGameInfo picks the machine first, and the other
 * methods then read it from `slot`. ShowSync can run again by itself while a download goes on, and
 * FadeTag follows each layout.
 */
#include "SlotsGameCell.h"

#include "SlotsJackpotRoll.h"
#include "client/View.h"

using namespace std;

namespace NS_SLOTS {
void SlotsGameCell::SetGameInfo(int position)
{
	SetMachine(SlotMachinesModel::Inst().slot_machines().at(position));
	const bool isOnline = slot.IsOnline();
	// Fruit Stand's picture needs no frame, and the machine has no jackpots.
	const bool isFruitStand = gameId() == Slots::FRUIT_STAND;
	if(Ref<Node> face = ShowFace(online))
		face->localPos = {0, isFruitStand ? 33.f : 10.f, 0};
	coming->SetActive(!isOnline);

	slot_jackpot_roll->node->SetActive(isOnline && !isFruitStand);
	node->Find("Frame")->SetActive(!isFruitStand);
	if(!isOnline) {
		slot_icon->sprite = Asset::LoadSprite("atlas_slot_entrance", "entrance_icon_" + Slots::LowerName(gameFolderName()));
		// With 0 there is no known number of days to put into the text, so a general one is shown.
		openingText->text = slot.opens_in
			? Texts::Format(Config::Str("string_Xtianhou"), {slot.opens_in})
			: Config::Str("string_machine_later");
	}
	ShowTag();
	ShowJackpots(slot);
	ShowSync();
}

void SlotsGameCell::ShowJackpots(const SlotMachine &machine) { slot_jackpot_roll->Show(machine.grand, machine.major); }

void SlotsGameCell::ShowPictureOnly()
{
	// The picture is larger than in the hall, the sign of a download is not, and lies within it.
	constexpr float SIGN_SCALE = 0.6f;
	constexpr Vec3 SIGN_PLACE{56, 172, 0};
	tag_sync->localScale = {SIGN_SCALE, SIGN_SCALE, 1};
	tag_sync->localPos = SIGN_PLACE;
	// SetGameInfo switches the frame, the jackpots and the tag by the machine's state, so this has
	// to be called after it.
	node->Find("Frame")->SetActive(false);
	slot_jackpot_roll->node->SetActive(false);
	tag_tips->node->SetActive(false);
}

void SlotsGameCell::ShowSync()
{
	// The sign and the bar exclude each other: the sign is for a download that is needed but not
	// running.
	tag_sync->SetActive(NeedSync() && !IsSyncing());
	slot_mask->node->SetActive(IsSyncing());
	loading_bar->node->SetActive(IsSyncing());
	if(IsSyncing()) {
		// The mask shrinks as the bar grows: at 0.25 it covers 0.75, and the label reads 25%. The
		// label rounds down, so 100% appears only at the end.
		slot_mask->fillAmount = 1 - syncInfo->percent();
		loading_bar->SetValue(syncInfo->percent());
		loading_percent->text = to_string(int(syncInfo->percent() * 100)) + "%";
	}
}

void SlotsGameCell::ShowTag()
{
	static const map<int, const char *> TAGS{{SlotMachine::NEW, "new"}, {SlotMachine::HOT, "hot"}, {SlotMachine::SOON, "soon"}};
	// A machine that is not open gets the "soon" tag, whatever tag the server gave it.
	auto tag = TAGS.find(slot.IsOnline() ? slot.slot_tag : int(SlotMachine::SOON));
	// A tag outside the table becomes "special". That includes NO_TAG, which the last line hides
	// on an open machine.
	Text name = tag == TAGS.end() ? "special" : tag->second;
	tag_tips->sprite = Asset::LoadSprite("atlas_slot_entrance", "entrance_tag_" + name);
	tag_tips->node->Find("text")->Get<Label>()->text = Config::Str("string_machine_" + name);
	tag_tips->node->SetActive(!slot.IsOnline() || slot.slot_tag != SlotMachine::NO_TAG);
}

// The tag sticks out above the card. It fades before the edge below which the machines pass would cut through its word.
void SlotsGameCell::FadeTag()
{
	constexpr float FADE_BEGIN = 42, FADE_END = 32;
	const Ref<RectMask> window = node->FindAbove<RectMask>();
	if(!window)
		return;
	const Node &tag = *tag_tips->node, &view = *window->node;
	// The distance of the tag's left end from the left edge of the view. In a view 1000 wide with
	// pivot 0.5, a tag 40 wide at -440 gives -440 - 20 + 500 = 40, hence an alpha of (40 - 32) /
	// 10 = 0.8.
	const float leftEnd = view.ToLocal(tag.WorldPos()).x - tag.size.x / 2 + view.WholeSize().x * view.pivot.x;
	tag.Get<CanvasGroup>()->alpha = clamp((leftEnd - FADE_END) / (FADE_BEGIN - FADE_END), 0.f, 1.f);
}

REFLECT(SlotsGameCell, MachineButton)
{
	FIELDS(online, coming, openingText, slot_icon, tag_tips, tag_sync, slot_mask, loading_bar, loading_percent, slot_jackpot_roll);
}
}
