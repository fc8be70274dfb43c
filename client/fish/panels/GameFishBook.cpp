#include "GameFishBook.h"

#include "FishTables.h"
#include "FishView.h"
#include "Game.h"
#include "Language.h"
#include "Position.h"
#include "RoomId.h"
#include "Sprites.h"
#include "TabGroups.h"
#include "Utils.h"
#include "View.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr Vec2 FISH_ROOM{92, 96};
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
		const bool isLast = Game::RoomKind() >= RoomId::ABYSS;
		page->Child(0)->SetActive(isLast);
		page->Child(1)->SetActive(!isLast);
	}
}

void GameFishBook::InitFrame()
{
	if(!Language::IsEnglish())
		frameTran->size.y = Game::RoomKind() >= RoomId::ABYSS ? 555 : 530;
}

void GameFishBookPage::OnStart() { list->Fill(kinds.Size(), {this, &GameFishBookPage::ShowFish}); }

void GameFishBookPage::ShowFish(int i, Ref<Node> row)
{
	int kind = kinds.At(i);
	Obj<Config::Fish> fish = Config::GetFish(kind);
	if(!fish)
		return;

	row->Find("name")->Get<Label>()->text = Config::Str(fish->fishName);
	List<int32_t> scores = fish->scoreMultiples;
	Text score = to_string(scores.Size() ? scores.At(0) : fish->score);
	row->Find("score")->Get<Label>()->text = "x" + score + (scores.Size() > 1 ? " - " + to_string(scores.At(scores.Size() - 1)) : "");

	Ref<Node> water = row->Find("water");
	DestroyChildren(water);
	Ref<Node> model = Asset::LoadPrefab(water, "fish", to_string(kind));
	Ref<FishView> view = model ? model->FindFirst<FishView>(true) : nullptr;
	if(!view)
		return;

	// A window has no depth: parts behind the body would cover it.
	for(int k = 0; view->bone && !view->body && k < view->bone->ChildCount(); ++k) {
		if(view->bone->Child(k)->localPos.z > 0)
			view->bone->Child(k)->SetActive(false);
	}

	const Sprite *picture = Sprites::Find(view->sprite);
	const float height = picture ? picture->size.y / picture->size.x : 1;
	const float scale = min(FISH_ROOM.x, FISH_ROOM.y / height) / max(view->size, 0.01f);
	model->localScale = {scale, scale, scale};
	// Fish that hang in the water turn over at a turned table. This cancels that out.
	water->localEuler.z = Position::IsTurned() ? 180 : 0;
}

REFLECT(GameFishBook, WindowBase) { FIELDS(group, elements, frameTran); }
REFLECT(GameFishBookPage, Component) { FIELDS(list, kinds); }
}
