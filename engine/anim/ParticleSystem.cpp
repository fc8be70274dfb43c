/*
 * Emits particles from a node's rectangle, then moves and draws them. Play starts the emission
 * with a burst; after that OnLateFrame gathers frame time until a step is due, moves the living
 * particles, emits new ones and handles the end. EmitDuring runs only while `emittedSeconds` has a
 * value. OnDraw changes no particle.
 */
#include "ParticleSystem.h"

#include "engine/core/Random.h"
#include "engine/render/Painter.h"
#include "engine/render/Sprites.h"

using namespace std;

namespace Engine {
void ParticleSystem::Play()
{
	emittedSeconds = 0;
	unemitted = 0;
	// KeepInPlace measures the node's movement from here, so the first step must not see an older
	// place.
	lastPlace = node->World();
	Emit(burst);
}

void ParticleSystem::OnLateFrame()
{
	secondsSinceStep += Time::StepTime();
	// At 30 steps per second, frames of 1/60 s reach 0.5 and then about 1, so every second frame
	// makes a step. The 0.99 allows for rounding.
	if(stepsPerSecond > 0 && secondsSinceStep * float(stepsPerSecond) < 0.99f)
		return;

	const float step = exchange(secondsSinceStep, 0);
	if(inWorldSpace)
		KeepInPlace();
	// Moving comes before emitting, so new particles are first drawn at age 0 where they started.
	Move(step);
	if(emittedSeconds)
		EmitDuring(step);

	if(!IsPlaying() && onEnd == DISABLE)
		node->SetActive(false);
	else if(!IsPlaying() && onEnd == DESTROY)
		Destroy(node);
}

void ParticleSystem::OnDraw(Painter &painter)
{
	const Sprite *picture = Sprites::Find(sprite);
	if(!picture || particles.empty())
		return;
	const Painter::SavedState saved(painter);
	ApplyLook(painter);
	if(!isMasked)
		painter.Current().mask = Painter::State().mask;
	const Region &region = picture->RegionFor(max(particleSize.from, particleSize.to) * painter.Scale());
	for(const Particle &p : particles)
		DrawParticle(painter, region, p);
}

void ParticleSystem::Emit(int count)
{
	// The most particles that live at a time.
	constexpr size_t MAX_PARTICLES = 2000;
	const Vec2 size = node->WholeSize();

	for(int i = 0; i < count && particles.size() < MAX_PARTICLES; ++i) {
		const float direction = Random::Pick(heading) * RADIANS;
		const float velocity = Random::Pick(speed);
		const float x = Random::Range(0.f, 1.f);
		const float y = Random::Range(0.f, 1.f);
		const float angle = Random::Range(0.f, 360.f);
		// Each starts anywhere in the node's rectangle.
		particles.push_back({
			.at = {(x - node->pivot.x) * size.x, (y - node->pivot.y) * size.y},
			.velocity = {cos(direction) * velocity, sin(direction) * velocity},
			.angle = spin == Range() ? 0 : angle,
			.spin = Random::Pick(spin),
			.life = max(Random::Pick(life), 0.01f),
		});
	}
}

void ParticleSystem::KeepInPlace()
{
	Transform place = node->World();
	for(Particle &p : particles) {
		// Goes to the world through the old transform and back through the new one, so the
		// particle stays put while the node moves.
		const Vec3 at = place.UnapplyBasis(lastPlace * Vec3{p.at.x, p.at.y, 0} - place.at);
		p.at = {at.x, at.y};
	}
	lastPlace = place;
}

void ParticleSystem::Move(float seconds)
{
	// Exponential decay makes drag independent of the step: with drag 2, one step of 0.5 s or two
	// of 0.25 s both keep about 37% of the speed.
	const float keptSpeed = exp(-drag * seconds);
	for(Particle &p : particles) {
		p.age += seconds;
		p.velocity = p.velocity * keptSpeed + acceleration * seconds;
		p.at = p.at + p.velocity * seconds;
		p.angle += p.spin * seconds;
	}
	erase_if(particles, [](const Particle &p) { return p.age >= p.life; });
}

void ParticleSystem::EmitDuring(float seconds)
{
	constexpr float MAX_NEW = 1000;
	if(float count = emissionRate * seconds; count > 0)
		unemitted += min(count, MAX_NEW);
	// The fraction is carried over. At 20 per second and steps of 0.02 s, 0.4 is added each time;
	// the third step reaches 1.2, emits one and keeps 0.2.
	Emit(int(unemitted));
	unemitted -= floor(unemitted);
	*emittedSeconds += seconds;
	// Without a duration, emission goes on as long as there is a rate; a mere burst ends after its
	// first step.
	if(duration <= 0 ? emissionRate <= 0 : *emittedSeconds >= duration)
		Stop();
}

Color ParticleSystem::TintAt(float lifePart) const
{
	const int count = tints.Size();
	if(!count)
		return color;
	const float place = lifePart * float(count - 1);
	// With three tints, a life part of 0.75 gives place 1.5, halfway between the second and third.
	// The limits keep the index valid at the very end of life and with a single tint.
	const int i = min(int(place), max(count - 2, 0));
	return color * Color::Mix(tints.At(i), tints.At(min(i + 1, count - 1)), place - float(i));
}

void ParticleSystem::DrawParticle(Painter &painter, const Region &region, const Particle &p) const
{
	const float lifePart = p.age / p.life;
	const float half = particleSize.Lerp(lifePart) / 2;

	float angle = p.angle * RADIANS, tail = half;
	if(trail > 0) {
		// The picture is drawn from where the particle was to where it is, its head first.
		angle = atan2(p.velocity.y, p.velocity.x);
		// The age limits the trail, so it does not reach back behind the start. With size 10,
		// speed 200, trail 0.1 and age 0.2 the picture is 20 long: 5 ahead of the particle and 15
		// behind.
		tail = max(2 * half, p.velocity.Length() * min(trail, p.age)) - half;
	}

	const Vec2 ahead{cos(angle), sin(angle)}, aside{-ahead.y * half, ahead.x * half};
	const Vec2 front = p.at + ahead * half, back = p.at - ahead * tail;
	const Color tint = TintAt(lifePart);
	const Painter::Corner corners[] = {
		{back.x - aside.x, back.y - aside.y, 0, 1, tint},
		{back.x + aside.x, back.y + aside.y, 0, 0, tint},
		{front.x + aside.x, front.y + aside.y, 1, 0, tint},
		{front.x - aside.x, front.y - aside.y, 1, 1, tint},
	};
	painter.DrawShape(region, corners, 4);
}

REFLECT(ParticleSystem, Renderer)
{
	FIELDS(sprite, emissionRate, burst, duration, life, speed, heading, spin, acceleration, drag, particleSize, trail, tints);
	FIELDS(stepsPerSecond, inWorldSpace, isMasked, onEnd);
}
}
