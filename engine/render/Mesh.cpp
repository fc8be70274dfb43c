#include "Mesh.h"

using namespace std;

namespace Engine {
namespace {
	using Points = vector<Mesh::Point>;

	// The corners run clockwise, seen from the side that the normal points to.
	void Quad(Points &to, Vec3 corner, Vec3 right, Vec3 up, Vec3 normal)
	{
		Mesh::Point a{corner, normal, {0, 1}}, b{corner + up, normal, {0, 0}}, c{corner + up + right, normal, {1, 0}},
			d{corner + right, normal, {1, 1}};
		to.insert(to.end(), {a, b, c, a, c, d});
	}

	// A surface for each side: front 1, right 2, top 3, bottom 4, left 5, back 6; opposite ones make 7.
	Obj<Mesh> Cube()
	{
		Obj<Mesh> cube = New<Mesh>();
		cube->subMeshes.resize(6);
		float h = 0.5f;
		Quad(cube->subMeshes[0], {-h, -h, -h}, {1, 0, 0}, {0, 1, 0}, {0, 0, -1});
		Quad(cube->subMeshes[1], {h, -h, -h}, {0, 0, 1}, {0, 1, 0}, {1, 0, 0});
		Quad(cube->subMeshes[2], {-h, h, -h}, {1, 0, 0}, {0, 0, 1}, {0, 1, 0});
		Quad(cube->subMeshes[3], {-h, -h, h}, {1, 0, 0}, {0, 0, -1}, {0, -1, 0});
		Quad(cube->subMeshes[4], {-h, -h, h}, {0, 0, -1}, {0, 1, 0}, {-1, 0, 0});
		Quad(cube->subMeshes[5], {h, -h, h}, {-1, 0, 0}, {0, 1, 0}, {0, 0, 1});
		return cube;
	}

	Obj<Mesh> Plane()
	{
		Obj<Mesh> plane = New<Mesh>();
		Quad(plane->subMeshes.emplace_back(), {-5, 0, -5}, {10, 0, 0}, {0, 0, 10}, {0, 1, 0});
		return plane;
	}

	// Rotates a line in x and y about the y axis.
	Obj<Mesh> Turned(const vector<Vec2> &line, int steps)
	{
		Obj<Mesh> body = New<Mesh>();
		Points &to = body->subMeshes.emplace_back();
		auto point = [&](size_t i, int step) {
			float angle = 2 * numbers::pi_v<float> * float(step) / float(steps), s = sin(angle), c = cos(angle);
			Vec2 way = line[min(i + 1, line.size() - 1)] - line[i ? i - 1 : 0], out = Vec2{way.y, -way.x}.Unit();
			return Mesh::Point{{line[i].x * s, line[i].y, -line[i].x * c}, {out.x * s, out.y, -out.x * c},
				{float(step) / float(steps), 1 - float(i) / float(line.size() - 1)}};
		};
		for(size_t i = 0; i + 1 < line.size(); ++i)
			for(int k = 0; k < steps; ++k) {
				Mesh::Point a = point(i, k), b = point(i + 1, k), c = point(i + 1, k + 1), d = point(i, k + 1);
				to.insert(to.end(), {a, b, c, a, c, d});
			}
		return body;
	}

	Obj<Mesh> Ball()
	{
		vector<Vec2> line;
		for(int i = 0; i <= 12; ++i)
			line.push_back(Vec2{0, -0.5f}.Rotated(float(i) * 15));
		return Turned(line, 20);
	}

	// A disc that faces the viewer, and its rim.
	Obj<Mesh> Coin()
	{
		Obj<Mesh> coin = New<Mesh>();
		coin->subMeshes.resize(2);
		constexpr int STEPS = 28;
		for(int i = 0; i < STEPS; ++i) {
			Vec2 p = Vec2{0.5f, 0}.Rotated(360.f * float(i) / STEPS), q = Vec2{0.5f, 0}.Rotated(360.f * float(i + 1) / STEPS);
			for(float z : {-0.05f, 0.05f}) {
				Vec3 normal{0, 0, z < 0 ? -1.f : 1.f};
				Mesh::Point middle{{0, 0, z}, normal, {0.5f, 0.5f}}, a{{p.x, p.y, z}, normal, {0.5f + p.x, 0.5f - p.y}},
					b{{q.x, q.y, z}, normal, {0.5f + q.x, 0.5f - q.y}};
				coin->subMeshes[0].insert(coin->subMeshes[0].end(), {middle, z < 0 ? b : a, z < 0 ? a : b});
			}
			Vec3 np{p.x * 2, p.y * 2, 0}, nq{q.x * 2, q.y * 2, 0};
			Mesh::Point a{{p.x, p.y, -0.05f}, np, {0, 1}}, b{{q.x, q.y, -0.05f}, nq, {0, 0}}, c{{q.x, q.y, 0.05f}, nq, {1, 0}},
				d{{p.x, p.y, 0.05f}, np, {1, 1}};
			coin->subMeshes[1].insert(coin->subMeshes[1].end(), {a, b, c, a, c, d});
		}
		return coin;
	}
}

pair<Vec3, Vec3> Mesh::Bounds() const
{
	Vec3 least{1e9f, 1e9f, 1e9f}, most{-1e9f, -1e9f, -1e9f};
	for(const Points &surface : subMeshes)
		for(const Point &p : surface) {
			least = {min(least.x, p.at.x), min(least.y, p.at.y), min(least.z, p.at.z)};
			most = {max(most.x, p.at.x), max(most.y, p.at.y), max(most.z, p.at.z)};
		}
	return least.x > most.x ? pair<Vec3, Vec3>() : pair(least, most);
}

Obj<Mesh> Mesh::ByName(const Text &name)
{
	static const map<Text, Obj<Mesh>> &known = *new map<Text, Obj<Mesh>>{
		{"", nullptr}, {"cube", Cube()}, {"plane", Plane()}, {"ball", Ball()}, {"coin", Coin()}};
	auto it = known.find(name);
	if(it == known.end())
		Log::Warning("no model " + name);
	return it == known.end() ? nullptr : it->second;
}
}
