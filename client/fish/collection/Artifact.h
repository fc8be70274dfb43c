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
	void OnEvtArtifactUpdate() { ShowChosen(); }
	void OnEvtArtifactUse();
	void OnBtnUse();
	void OnBtnDesc();
	void OnBtnDescClose() { desc->SetActive(false); }

	// The name of the relic that gives way to the first one that can be upgraded.
	static constexpr const char *USUAL_RELIC = "lianjinlu";
	// Opens the window with that relic in front.
	static void Open(const Text &relicName = USUAL_RELIC);

	// The relic that the window begins with, as Open names it.
	static inline PerPlayer<Text, Artifact> initArtifact = USUAL_RELIC;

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
	// Shows the number in the effect's text large, if the level has the column to itself.
	static void ShowGain(Ref<Node> privilege, const Text &effect, bool isAlone);
	void PlaySelectEffect();
};
}
