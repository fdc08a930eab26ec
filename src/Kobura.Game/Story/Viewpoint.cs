using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;

namespace Kobura.Game.Story;

/// <summary>Finds a place from which one sees what hangs too high to walk to, such as the clock of a tower, or stands where nobody can.</summary>
internal sealed class Viewpoint(World world)
{
    private static readonly Vector3 Eyes = new(0f, 1.2f, 0f);

    // Metres from below it, and directions, in which places are tried. Nobody has to look up steeply.
    private static readonly float[] Away = [2f, 3.5f, 5.5f, 9f, 14f, 20f, 27f];
    private const int Directions = 12;

    // Its own wall would hide it.
    private const float Before = 0.6f;

    private SceneObject? _seen;
    private Vector3? _from;

    public bool Sees(Vector3 from, Vector3 it) => world.IsInSight(from + Eyes, it + (Vector3.Normalize(from + Eyes - it) * Before));

    /// <summary>
    /// The place with the shortest way to it, or near what is hidden in the midst of others; null if there is none.
    /// It stays the same until something else is to be seen.
    /// </summary>
    public Vector3? For(SceneObject it, Vector3 from)
    {
        if (_seen != it)
        {
            (_seen, _from) = (it, Search(it.Transform.Position, from));
        }

        return _from;
    }

    private Vector3? Search(Vector3 it, Vector3 from)
    {
        var ways = world.Get<Navigation>();
        (float Metres, Vector3 Place)? best = null;
        Vector3? beside = null;
        foreach (float away in Away.Where(a => a > it.Y - from.Y))
        {
            for (int i = 0; i < Directions; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / Directions);
                var below = new Vector3(it.X + (away * sin), from.Y, it.Z + (away * cos));
                List<NavCorner> way = [];
                if (!ways.NearestPoint(below, out var place) || ways.FindPath(from, place, way) != NavPathState.Complete)
                {
                    continue;
                }

                // From within it only walls are in the way.
                beside ??= world.IsInSight(it, place + Eyes) ? place : null;
                if (Sees(place, it) && Wayfinder.Length(from, way) is var metres && (best is null || metres < best.Value.Metres))
                {
                    best = (metres, place);
                }
            }
        }

        return best?.Place ?? beside;
    }
}
