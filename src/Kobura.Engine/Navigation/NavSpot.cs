/*
 * Ties a point on the ground to its rectangle's index in NavMesh.Rects.
 */
using System.Numerics;

namespace Kobura.Engine;

internal readonly record struct NavSpot(int Rect, Vector3 Position);
