/*
 * Runs the artifact window: the pictures stand in a ring of places, and currItem tells which one
 * is in front. OnSelect turns the ring and redraws the texts from ArtifactData, and the update
 * event redraws them when the data changes. Using an artifact goes through a question to the
 * player, then a request to the server.
 */
#include "Artifact.h"

#include "Items.h"
#include "MessageBox.h"
#include "Middle.h"
#include "NetSender.h"
#include "Particles.h"
#include "Popup.h"
#include "Tween.h"
#include "View.h"

using namespace std;

namespace Rivu {
void ArtifactBtn::OnBtnArtifact()
{
	// Must be set before the window opens, as OnStart reads it. This name is neither of the two
	// that OnStart looks for, so the window opens on the first artifact that can be activated or
	// raised.
	Artifact::initArtifact = "lianjinlu";
	Middle::Show("ui_artifact", "main");
}

void Artifact::OnStart()
{
	// The layout's own positions and scales become the places of the ring. They have to be read
	// before the first Arrange, which moves the pictures.
	for(Ref<Image> item : items) {
		places.push_back(item->node->localPos);
		scales.push_back(item->node->localScale.x);
	}
	const auto &known = ArtifactData::items;
	auto ready = ranges::find_if(known, [](const auto &item) { return item.state == 1 || (item.state == 2 && item.currCount >= item.needCount); });
	// The two names stand for fixed indices, which may lie beyond what the server has told so far;
	// Chosen() then gives null. With nothing ready, the first artifact is in front.
	currItem = initArtifact == "jubaopen" ? 1 : initArtifact == "fantianyin" ? 2 : ready == known.end() ? 0 : int(ready - known.begin());
	Arrange(0);
	OnEvtArtifactUpdate({});
	NetSender::SendFishMsg("game", "get_artifact_upgrade_conf");
	NetSender::SendFishMsg("game", "get_artifact_info");
}

const GetArtifactInfo::Item *Artifact::Chosen() const
{
	// The cast turns a negative index into a huge one, so a single comparison covers both ends.
	return size_t(currItem) < ArtifactData::items.size() ? &ArtifactData::items[size_t(currItem)] : nullptr;
}

// The chosen one comes to the front, and the others follow.
void Artifact::Arrange(float seconds)
{
	for(int i = 0; i < items.Size(); ++i) {
		// Adding the size keeps the remainder from going negative. With three pictures and
		// currItem 1, picture 1 gets place 0, the front, picture 2 gets place 1 and picture 0
		// place 2.
		size_t place = size_t((i - currItem + items.Size()) % items.Size());
		Ref<Node> item = items.At(i)->node;
		Tween::Move(item, places[place], seconds);
		Tween::Scale(item, scales[place], seconds);
		Tween::Alpha(item, place ? 0.55f : 1, seconds);
	}
}

void Artifact::OnSelect(int index)
{
	if(index == currItem || size_t(index) >= ArtifactData::items.size())
		return;
	currItem = index;
	Arrange(0.25f);
	OnEvtArtifactUpdate({});
}

void Artifact::OnEvtArtifactUpdate(Args)
{
	enum { CLOSED, READY, IN_USE, HIGHEST };
	for(int i = 0; i < items.Size() && size_t(i) < ArtifactData::items.size(); ++i)
		items.At(i)->sprite = Asset::LoadSprite("atlas_icon", ArtifactData::items[size_t(i)].itemIcon);
	// Without data for the chosen one the button is hidden and the texts stay as they are.
	btnUse->SetActive(Chosen());
	if(!Chosen())
		return;
	const GetArtifactInfo::Item &item = *Chosen();
	List<Text> levels = ArtifactData::Levels(item.itemId);
	auto privilege = [&](int level) { return level > 0 && level < levels.Size() ? Config::Str(levels.At(level)) : "???"; };
	title->text = Config::Str(item.itemName) + (item.level > 0 ? " Lv " + to_string(item.level) : "");
	descText->text = ArtifactData::desc.Has(item.itemId) ? Texts::Replace(Config::Str(ArtifactData::desc.At(item.itemId)), "|", "\n") : "";
	currPrivilege->SetActive(item.level > 0);
	currDesc->text = privilege(item.level);
	nextPrivilege->SetActive(item.state != HIGHEST);
	nextDesc->text = privilege(item.level + 1);
	// A first activation depends on the state alone; raising one in use also needs enough pieces,
	// so 10/10 shows the button and 9/10 hides it.
	btnUse->SetActive(item.state == READY || (item.state == IN_USE && item.currCount >= item.needCount));
	useText->text = Config::Str(item.state == READY ? "string_jihuo" : "string_shengji");
	count->node->SetActive(item.state != HIGHEST);
	count->text = Texts::Format("{0}/{1}", {item.currCount, item.needCount});
}

void Artifact::OnBtnUse()
{
	if(Chosen())
		MessageBox::Ask(Config::Str(Chosen()->level < 1 ? "string_querenjihuoshenqi" : "string_querenshengjishenqi"), {this, &Artifact::Use});
}

void Artifact::Use()
{
	// Checked again, because the data can change while the question is open.
	if(Chosen())
		NetSender::SendHallMsg("game", "use_artifact", {{"itemId", Config::GetServeId(Chosen()->itemId)}});
}

void Artifact::OnEvtArtifactUse(Args)
{
	useEffect->node->SetActive(true);
	useEffect->Play();
}

REFLECT(ArtifactBtn, Component) { METHODS(OnBtnArtifact); }
REFLECT(Artifact, WindowBase)
{
	FIELDS(items, title, descText, currDesc, nextDesc, count, useText, currPrivilege, nextPrivilege, btnUse, useEffect);
	METHODS(OnSelect, OnBtnUse);
	STATICS(initArtifact);
	HEARS("artifact_update", OnEvtArtifactUpdate);
	HEARS("artifact_use", OnEvtArtifactUse);
}
}
