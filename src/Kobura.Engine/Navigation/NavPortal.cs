using System.Numerics;

namespace Kobura.Engine;

/// <summary>The edge between two neighbouring rectangles. Left and right are seen in the walking direction.</summary>
/// <param name="Jump">Whether the portal is a jump from <paramref name="Left"/> to <paramref name="Right"/> instead of an edge.</param>
internal readonly record struct NavPortal(int From, int To, Vector3 Left, Vector3 Right, bool Jump = false);
