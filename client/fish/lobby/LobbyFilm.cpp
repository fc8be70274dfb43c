/*
 * Loads a festival film early and hidden, so that it is in place before the lobby greets the
 * player. Prepare puts a LobbyFilm on the popup's own node, Show plays the movie there, and Shrink
 * takes the film away when the movie ends.
 */
#include "LobbyFilm.h"

#include "client/View.h"
#include "client/fish/gifts/Sign.h"
#include "client/player/Me.h"
#include "client/ui/scenes/PlayMovie.h"
#include "client/ui/windows/Popup.h"

namespace Rivu {
namespace {
	constexpr float FILM_SCALE_SECONDS = 0.2f;
	constexpr float SMALL_FILM_SCALE = 0.1f;
}

Ref<LobbyFilm> LobbyFilm::Prepare()
{
	if(!Sign::showStartVideo() || !Me::exp() || !Sign::festivalCheckIn() || !Sign::canSign())
		return nullptr;
	Ref<PlayMoviePopup> movie = Asset::LoadPrefab<PlayMoviePopup>(Popup::Root(), "ui_lobby", "play_movie_popup");
	if(!movie)
		return nullptr;
	// Plays once while hidden, to be loaded when it is shown.
	movie->Preload();
	return movie->node->Add<LobbyFilm>();
}

void LobbyFilm::Show(const Callback<void()> &onEnd)
{
	constexpr float DELAY_SECONDS = 0.3f;
	Ref<PlayMoviePopup> movie = node->Get<PlayMoviePopup>();
	// On this return onEnd is not called, so the caller needs another way to go on. LobbyGreeting
	// has its timer.
	if(!movie->AllowShowingOnce())
		return;
	Popup::PushView(node);
	movie->finishMovie.Add({this, &LobbyFilm::Shrink});
	movie->finishMovie.Add(onEnd);
	node->localScale = {SMALL_FILM_SCALE, SMALL_FILM_SCALE, SMALL_FILM_SCALE};
	movie->PlayFunc();
	// The film reaches full size after about 0.3 + 0.2 = 0.5 seconds.
	RunAction(node, Sequence({DelayTime(DELAY_SECONDS), CallFunc(this, &LobbyFilm::ShowFrame), ScaleTo(FILM_SCALE_SECONDS, 1)}));
}

void LobbyFilm::ShowFrame()
{
	for(const char *part : {"mask", "anchor/side/img_bg"})
		node->Find(part)->SetActive(true);
}

void LobbyFilm::Shrink()
{
	auto shrink = ScaleTo(FILM_SCALE_SECONDS, SMALL_FILM_SCALE, SMALL_FILM_SCALE, SMALL_FILM_SCALE);
	RunAction(node, Sequence({shrink, RemoveSelf()}));
}

REFLECT(LobbyFilm, Component) {}
}
