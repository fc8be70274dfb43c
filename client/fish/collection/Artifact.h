// The relics window. Pieces activate the relic in front, and upgrade it.
#pragma once

#include "ArtifactModels.h"
#include "client/core/PerPlayer.h"
#include "client/ui/windows/WindowBase.h"

namespace Rivu {
// The button that opens the window.
class ArtifactBtn : public Component {
public:
	void OnBtnArtifact();
};

// The window: the relic in front, what it does, and what its next level needs.
class Artifact : public WindowBase {
public:
	void OnStart() override;
	// Another relic has come to the front.
	void SelectItem();
	void OnEvtArtifactUpdate(Args) { ShowChosen(); }
	void OnEvtArtifactUse(Args);
	void OnBtnUse();
	void OnBtnDesc();
	void OnBtnDescClose() { desc->SetActive(false); }

	// Opens the window. "jubaopen" and "fantianyin" bring that relic to the front, other names the first one that can be upgraded.
	static void Open(const Text &relicName = "lianjinlu");

	// The relic that the window begins with, as Open names it.
	static inline PerPlayer<Text, Artifact> initArtifact = "lianjinlu";

	Ref<ArtifactModels> models;
	Ref<LabelBase> title, descText, currDesc, nextDesc, nextTitle, count, useText;
	Ref<Node> currPrivilege, nextPrivilege, btnUse, desc, useDot;
	// In its place while pieces are missing: the way to some. It hides by itself when there is none.
	Ref<Node> btnFind;
	Ref<ParticleSystem> useEffect;

private:
	void Use();
	void ShowChosen();
	// The relic in front; nullptr until the server has sent it.
	const RelicList::Item *ChosenRelic() const;
	void SetPrivilege(const RelicList::Item &item);
	// Shows the number in the words large, if the level has the column to itself.
	static void ShowGain(Ref<Node> privilege, const Text &words, bool isAlone);
	void PlaySelectEffect();
};
}
