/*
 * Fills the relics window from the stored relic list and keeps it in step with the relic at the
 * front of the stage. A change at the front and a fresh list from the server both end in
 * ShowChosen, which looks the relic up again instead of keeping a copy. An activation or upgrade
 * passes through a question to the server, and the panels change once new data arrives with the
 * artifact_update event. Open leaves the wanted name in a static, which the window reads when it
 * starts.
 */
#include "Artifact.h"

#include "CollectionSender.h"
#include "client/View.h"
#include "client/net/CommonSender.h"
#include "client/tables/Items.h"
#include "client/tables/Readable.h"
#include "client/ui/questions/MessageBox.h"
#include "client/ui/windows/Middle.h"
#include "client/ui/windows/Popup.h"
#include "engine/anim/ParticleSystem.h"

using namespace std;

namespace Rivu {
void ArtifactBtn::OnBtnArtifact() { Artifact::Open(); }

void Artifact::OnStart()
{
	// The front has to be settled first, because ShowChosen reads its index. Both work with the
	// list of an earlier answer, if there is one; the request then brings a new one.
	models->BringToFront(initArtifact);
	ShowChosen();
	NetSender::RequestRelics();
}

void Artifact::SelectItem()
{
	ShowChosen();
	PlaySelectEffect();
}

void Artifact::OnEvtArtifactUse()
{
	constexpr float LIGHT_SECONDS = 3;
	PlaySelectEffect();
	if(Ref<Node> light = Asset::LoadPrefab(node, "ui_effect", "effect_artifact_level_1"))
		Destroy(light, LIGHT_SECONDS);
}

void Artifact::OnBtnUse()
{
	if(!ChosenRelic())
		return;
	const bool isNew = ChosenRelic()->level < 1;
	const char *question = isNew ? "string_querenjihuoshenqi" : "string_querenshengjishenqi";
	const char *buttonText = isNew ? "string_jihuo" : "string_shengji";
	// Nothing is sent yet. Use runs when the player agrees.
	MessageBox::AskAbout({.itemId = ChosenRelic()->itemId}, Config::Str(question), buttonText, {this, &Artifact::Use});
}

void Artifact::OnBtnDesc()
{
	if(!ChosenRelic())
		return;
	const int id = ChosenRelic()->itemId;
	desc->SetActive(true);
	// A "|" in the text stands for a line break. A relic without a description clears the text of
	// the one shown before.
	descText->text = ArtifactData::desc().Has(id) ? Texts::Replace(Config::Str(ArtifactData::desc().At(id)), "|", "\n") : "";
}

void Artifact::Open(const Text &relicName)
{
	initArtifact = relicName;
	Middle::Show("ui_artifact", "main");
}

void Artifact::Use()
{
	// The relic is looked up anew, since the list may have been replaced while the question was
	// open.
	if(ChosenRelic())
		NetSender::UseRelic(Config::GetServeId(ChosenRelic()->itemId));
}

void Artifact::ShowChosen()
{
	// Stops at the shorter of the two lists. Init returns at once for an unchanged id, so
	// repeating this at each update costs little.
	for(int i = 0; i < models->items.Size() && i < ssize(ArtifactData::items()); ++i)
		models->items.At(i)->Init(ArtifactData::items()[i].itemId);

	btnUse->SetActive(ChosenRelic());
	btnFind->SetActive(false);
	if(!ChosenRelic())
		return;

	const RelicList::Item &item = *ChosenRelic();
	SetPrivilege(item);
	const bool isHighest = item.state == RelicList::HIGHEST;
	const bool canUpgrade = item.CanUpgrade();

	title->text = Config::Str(item.itemName) + (item.level > 0 ? " " + Readable::Level(item.level) : "");
	btnFind->SetActive(!isHighest && !canUpgrade);
	// Asks the node and not the condition above, because btnFind can hide itself again. Then the
	// use button takes its place, grey and without a reaction.
	btnUse->SetActive(!isHighest && !btnFind->IsActive());
	btnUse->Get<Button>()->interactable = canUpgrade;
	btnUse->Get<Image>()->grey = useText->grey = !canUpgrade;
	useDot->SetActive(canUpgrade);
	useText->text = Config::Str(item.level < 1 ? "string_jihuo" : "string_shengji");
	count->node->Parent()->SetActive(!isHighest);
	count->text = Texts::Format("{0}/{1}", {item.currCount, item.needCount});
}

const RelicList::Item *Artifact::ChosenRelic() const
{
	// The cast turns a negative index into a huge one, so a single comparison guards both ends.
	// The pointer leads into the list and must not be kept beyond the next Apply.
	const size_t chosen = size_t(models->FrontIndex());
	return chosen < ArtifactData::items().size() ? &ArtifactData::items()[chosen] : nullptr;
}

// The relic's effect at its current level, and at the next one.
void Artifact::SetPrivilege(const RelicList::Item &item)
{
	SharedList<Text> levels = ArtifactData::LevelTexts(item.itemId);
	auto privilege = [&](int level) { return level > 0 && level < levels.Size() ? Config::Str(levels.At(level)) : "???"; };
	const bool isActivated = item.level > 0, hasNext = item.state != RelicList::HIGHEST;
	currPrivilege->SetActive(isActivated);
	currDesc->text = privilege(item.level);
	nextPrivilege->SetActive(hasNext);
	nextTitle->text = Config::Str(isActivated ? "string_artifact_next" : "string_artifact_first");
	nextDesc->text = privilege(item.level + 1);

	const bool isAlone = !isActivated || !hasNext;
	ShowGain(currPrivilege, currDesc->text, isAlone);
	ShowGain(nextPrivilege, nextDesc->text, isAlone);
}

void Artifact::ShowGain(Ref<Node> privilege, const Text &effect, bool isAlone)
{
	constexpr const char *DIGITS = "0123456789";
	const size_t begin = effect.find_first_of(DIGITS);
	Ref<Node> gain = privilege->Find("gain");
	// Without a digit `begin` is npos, and the return below keeps it away from substr.
	gain->SetActive(isAlone && begin != Text::npos);
	if(!gain->IsActive())
		return;

	// A number that ends the text gives npos here. Limited to the size, `end` remains a valid
	// start for the substr that looks for "%". "Win 15% more" gives begin 4, end 6 and "+15%";
	// "200 shots" gives "x200".
	const size_t end = min(effect.find_first_not_of(DIGITS, begin), effect.size());
	const Text number = effect.substr(begin, end - begin);
	// A bonus on coins, or coins for so many shots.
	const bool isBonus = effect.substr(end, 1) == "%";
	gain->Find("coins")->SetActive(isBonus);
	gain->Find("shots")->SetActive(!isBonus);
	gain->Find("amount")->Get<LabelBase>()->text = isBonus ? "+" + number + "%" : "x" + number;
}

void Artifact::PlaySelectEffect()
{
	useEffect->node->SetActive(true);
	useEffect->Play();
}

REFLECT(ArtifactBtn, Component) { METHODS(OnBtnArtifact); }

REFLECT(Artifact, WindowBase)
{
	FIELDS(models, title, descText, currDesc, nextDesc, nextTitle, count, useText, currPrivilege, nextPrivilege, btnUse, btnFind, desc,
		useDot, useEffect);
	METHODS(SelectItem, OnBtnUse, OnBtnDesc, OnBtnDescClose);
	STATICS(initArtifact);
	ON_EVENT("artifact_update", OnEvtArtifactUpdate);
	ON_EVENT("artifact_use", OnEvtArtifactUse);
}
}
