#include "GameFishBook.h"

#include "client/View.h"
#include "client/core/Language.h"
#include "client/core/RoomKind.h"
#include "client/fish/fishes/FishView.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"
#include "client/tables/FishTables.h"
#include "client/ui/widgets/ToggleGroups.h"
#include "engine/render/Sprites.h"

using namespace std;

namespace Rivu {
namespace {
	bool IsLastRoom() { return Game::RoomKind() >= RoomKind::ABYSS; }

	// Adds what a fish carries to the box around it: a weapon, a lid, but no smoke. Light may shine above and below the fish, but not
	// into the next cell.
	void IncludeParts(Ref<Node> parent, const Transform &place, Rect &box)
	{
		for(Ref<Node> part : parent->Children()) {
			if(!part->IsActive())
				continue;

			const Transform partPlace = place * part->PlaceIn(parent->AsLayoutRect());
			Ref<SpriteRenderer> picture = part->Get<SpriteRenderer>();
			if(picture && (picture->additive || picture->color.a == 1)) {
				const Rect bounds = partPlace.BoundsOf(part->Box());
				box.Include(bounds.left, picture->additive ? 0 : bounds.bottom);
				box.Include(bounds.right, picture->additive ? 0 : bounds.top);
			}
			IncludeParts(part, partPlace, box);
		}
	}

	// The fish's picture with all that it carries, in its own units.
	Rect WholeFish(const FishView &view)
	{
		const Sprite *picture = Sprites::Find(view.sprite);
		const float width = max(view.size, 0.01f);
		const float height = picture ? width * picture->size.y / picture->size.x : width;
		Rect box{-width / 2, view.lift - height / 2, width / 2, view.lift + height / 2};
		if(view.bone)
			IncludeParts(view.bone, {.at = {0, view.lift, 0}}, box);
		return box;
	}
}

void GameFishBook::OpenAt(Ref<Node> parent, Page page)
{
	if(Ref<GameFishBook> book = Asset::LoadPrefab<GameFishBook>(parent, "ui_game", "fish_book"))
		book->firstPage = page;
}

void GameFishBook::OnStart()
{
	group->Refresh();
	for(int i = 0; i < group->node->ChildCount(); ++i) {
		OnSelectTab(i, false);
		if(Ref<Toggle> tab = group->node->Child(i)->Get<Toggle>())
			tab->onChanged.Add(Callback<void(bool)>(this, [this, i](bool isOn) { OnSelectTab(i, isOn); }));
	}
	SelectTab(firstPage);
	InitFrame();
}

void GameFishBook::SelectTab(int index)
{
	if(index < group->node->ChildCount())
		group->node->Child(index)->Get<Toggle>()->SetOn(true);
}

void GameFishBook::OnSelectTab(int index, bool isOn)
{
	if(index >= elements.Size())
		return;
	Ref<Node> page = elements.At(index);
	page->SetActive(isOn);
	if(index == COMMON) {
		page->Child(0)->SetActive(IsLastRoom());
		page->Child(1)->SetActive(!IsLastRoom());
	}
}

void GameFishBook::InitFrame()
{
	constexpr float LAST_ROOM_HEIGHT = 555, OTHER_ROOMS_HEIGHT = 530;
	if(!Language::IsEnglish())
		frameTran->size.y = IsLastRoom() ? LAST_ROOM_HEIGHT : OTHER_ROOMS_HEIGHT;
}

void GameFishBookPage::OnStart() { list->Fill(kinds.Size(), {this, &GameFishBookPage::ShowFish}); }

void GameFishBookPage::ShowFish(int i, Ref<Node> row)
{
	const int kind = kinds.At(i);
	Obj<Config::Fish> fish = Config::GetFish(kind);
	if(!fish)
		return;

	row->Find("name")->Get<Label>()->text = Config::Str(fish->fishName);
	SharedList<int> scores = fish->scoreMultiples;
	Text score = "x" + to_string(scores.Size() ? scores.At(0) : fish->score);
	if(scores.Size() > 1)
		score += " - " + to_string(scores.At(scores.Size() - 1));
	row->Find("score")->Get<Label>()->text = score;
	LetSwim(kind, row->Find("water"));
}

void GameFishBookPage::LetSwim(int kind, Ref<Node> water)
{
	DestroyChildren(water);
	Ref<Node> model = Asset::LoadPrefab(water, "fish", to_string(kind));
	Ref<FishView> view = model ? model->FindFirst<FishView>(WITH_HIDDEN) : nullptr;
	if(!view)
		return;

	// A window has no depth: parts behind the body would cover it.
	if(view->bone && !view->body) {
		for(Ref<Node> part : view->bone->Children()) {
			if(part->localPos.z > 0)
				part->SetActive(false);
		}
	}

	// It would be as large as the cell, and the boss small in it.
	if(view->halo)
		view->halo->SetActive(false);

	// The poses of a boss need the room of a table.
	if(view->animatorBone)
		view->animatorBone->speed = 0;

	const Rect fishBox = WholeFish(*view);
	const float scale = min(water->size.x / fishBox.Width(), water->size.y / fishBox.Height());
	model->localScale = {scale, scale, scale};
	// Fish that hang in the water turn over at a turned table. This cancels that out.
	const bool isTurned = Position::IsTurned();
	water->localEuler.z = isTurned ? 180 : 0;
	model->localPos = fishBox.Centre() * (isTurned ? scale : -scale);
}

REFLECT(GameFishBook, WindowBase) { FIELDS(group, elements, frameTran); }
REFLECT(GameFishBookPage, Component) { FIELDS(list, kinds); }
}
