using System.Numerics;

namespace Kobura.Engine;

/// <summary>The edge over which one goes from one rectangle to the next; left and right as seen on the way.</summary>
/// <param name="Jump">It isn't an edge: one leaves the ground at <paramref name="Left"/> and lands at <paramref name="Right"/>.</param>
internal readonly record struct NavPortal(int From, int To, Vector3 Left, Vector3 Right, bool Jump = false);
