/*
 * Fits a win to the seat it belongs to: the player's own keeps its full size, colours and volume,
 * while another player's is shrunk, silvered and laid in the water. PlaceWin ties the steps
 * together: it recolours the win, wraps it in a scaled frame where needed, sets position and
 * depth, and hands the result to WinPanelPlaces.
 */
#include "WinPresentation.h"

#include "client/View.h"
#include "client/fish/fishes/FishView.h"
#include "client/fish/places/WinPanelPlaces.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"
#include "client/ui/windows/UI.h"

using namespace std;

namespace Rivu {
// A frame that makes a win smaller, and is removed with it.
class WinFrame : public Component {
public:
	void OnFrame() override
	{
		// The frame is the win's parent, so it would outlive a win that is destroyed by itself;
		// hence the check in each frame.
		if(!win)
			Destroy(node);
	}

	Ref<Node> win;
};

namespace {
	// What wins stand on, and the same for other players.
	const map<Text, Text> OTHERS_GROUNDS{
		{"plaque", "others-plaque"},
		{"plaque-slim", "others-plaque-slim"},
		{"plaque-tall", "others-plaque-tall"},
		{"machine-frame", "others-machine-frame"},
		{"turntable", "others-turntable"},
	};

	// The win's own scale belongs to its animation, so a frame makes it smaller.
	Ref<Node> PutInFrame(Ref<Node> win, float scale)
	{
		Ref<Node> frame = NewNode("frame", win->Parent());
		// Taken while the win is still a child of the same parent, so that the frame keeps the
		// win's place among its siblings.
		frame->SetSiblingIndex(win->SiblingIndex());
		frame->localScale = {scale, scale, 1};
		frame->Add<WinFrame>()->win = win;
		win->AttachTo(frame);
		// From here on the frame alone carries the position, which PlaceWin sets on it.
		win->localPos = {};
		return frame;
	}
}

float WinPresentation::ScaleFor(int seatId) { return Game::IsOthersSeat(seatId) ? OTHERS_SCALE : 1; }

void WinPresentation::PlaySound(const Text &name, int seatId)
{
	if(Game::IsOthersSeat(seatId))
		Audio::PlaySoftly(name);
	else
		Audio::PlayEffect(name);
}

void WinPresentation::PlayOwnSound(const Text &name, int seatId)
{
	if(Game::IsOwnSeat(seatId))
		Audio::PlayEffect(name);
}

void WinPresentation::MakeSilver(Ref<LabelBase> sum)
{
	sum->shades = {Color{1, 1, 1, 1}, Color{0.95f, 0.97f, 1, 1}, Color{0.84f, 0.9f, 0.98f, 1}};
	sum->outlineColor = {0.07f, 0.14f, 0.36f, 1};
	sum->color.a = 1;
}

void WinPresentation::MakeOthersSilver(Ref<Node> win, int seatId)
{
	if(Game::IsOthersSeat(seatId)) {
		for(Ref<LabelBase> text : win->FindAll<LabelBase>(WITH_HIDDEN))
			MakeSilver(text);
		for(Ref<Image> ground : win->FindAll<Image>(WITH_HIDDEN)) {
			// Looked up by `sprite`, while only `overrideSprite` changes: a second call finds the
			// same entry. Pictures that are not in the table stay as they are.
			if(auto quiet = OTHERS_GROUNDS.find(ground->sprite); quiet != OTHERS_GROUNDS.end())
				ground->overrideSprite = quiet->second;
		}
	}
}

void WinPresentation::LayInWater(Ref<Node> effect, float depth)
{
	Ref<Canvas> canvas = effect->GetOrAdd<Canvas>();
	canvas->overrideSorting = true;
	canvas->order = 0;
	const Vec3 at = effect->WorldPos();
	effect->SetWorldPos({at.x, at.y, depth});
}

void WinPresentation::LayBelowBosses(Ref<Node> win) { LayInWater(win, FishView::DEPTH_BELOW_BOSSES); }
void WinPresentation::LayBelowWords(Ref<Node> flying) { LayInWater(flying, FishView::DEPTH_BELOW_BOSSES + 0.6f); }

Ref<Node> WinPresentation::ShowWinnersName(Ref<Node> win, int seatId, float distance)
{
	// Between the win's rim and the letters.
	constexpr float GAP = 10;
	// Null for the player's own seat and for a seat without a player: then nothing is loaded.
	const PlayerInfo *winner = Game::IsOthersSeat(seatId) ? Game::players.Get(seatId) : nullptr;
	Ref<Node> name = winner ? Asset::LoadPrefab(win, "effect", "winner") : nullptr;
	if(!name)
		return nullptr;
	name->FindFirst<LabelBase>()->ShowPlain(winner->name);
	name->localPos = Position::Inward(Position::GetRelativeSeat(seatId)) * (distance + GAP);
	return name;
}

void WinPresentation::PlaceWin(Ref<Node> win, int seatId, Vec2 at, Ref<Node> placeOwner)
{
	if(Game::IsOthersSeat(seatId)) {
		for(const char *light : {"glow", "rays"}) {
			if(Ref<Node> part = win->Find(light))
				part->SetActive(false);
		}
		MakeOthersSilver(win, seatId);
	}

	// However small the show is to which it belongs.
	const float scale = ScaleFor(seatId) * UI::canvas()->WorldScale().x / win->Parent()->WorldScale().x;
	// Under a parent at half the canvas's scale, another player's win gets 0.6 / 0.5 = 1.2 and so
	// appears at 0.6. The player's own gets 2 there.
	Ref<Node> placed = scale == 1 ? win : PutInFrame(win, scale);
	placed->localPos = at;
	if(Game::IsOthersSeat(seatId))
		LayBelowBosses(placed);
	WinPanelPlaces::LetStepAside(placeOwner ? placeOwner : win, placed);
}

REFLECT(WinFrame, Component) {}
}
