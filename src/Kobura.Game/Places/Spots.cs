/*
 * Adds the invisible points and walls that other code looks up in a scene: places to travel to,
 * starting points, routes and a border. The tag, the object names and the numbered children are
 * what can be searched for, so a changed name must change wherever it is looked up. The methods
 * build on the given scene and keep no state of their own.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Places;

internal static class Spots
{
    /// <param name="sights">The point that a player faces on arrival, by the place's name.</param>
    public static void AddPlaces(
        Scene scene, IEnumerable<(string Name, string Kind, Vector3 At)> places, IReadOnlyDictionary<string, Vector3>? sights = null)
    {
        foreach (var (name, kind, at) in places)
        {
            // Null when there are no sights or none under this name; the comparison with true
            // covers both cases.
            AddPlace(scene, name, kind, at).Get<Place>()!.Landmark = sights?.TryGetValue(name, out var sight) == true ? sight : null;
        }
    }

    public static SceneObject AddPlace(Scene scene, string name, string kind, Vector3 at)
    {
        var o = scene.Add(name, at);
        o.Tag = AllStaticMemberVariable.Tag.TELEPORT_SPOT;
        o.Add<Place>(p => p.Kind = kind);
        return o;
    }

    /// <param name="all">Starting points for several players who arrive at once.</param>
    public static void AddStarts(Scene scene, Vector3 player, float yaw, IReadOnlyList<Vector3> all)
    {
        scene.Add("SPAWNING_POINT_PLAYER", player, new Vector3(0f, yaw, 0f));
        AddPoints(scene.Add("PlayerStarts"), "Start", all);
    }

    public const string BorderName = "Border";

    public static void AddInvisibleFence(Scene scene, float radius)
    {
        // The 32 pieces stand 11.25 degrees apart.
        const int Pieces = 32;
        var border = scene.Add(BorderName);
        for (int i = 0; i < Pieces; i++)
        {
            float turn = i * 360f / Pieces;
            // The middle lies 10 m up and the box is 20 m high, so each wall reaches from the
            // ground to 20 m.
            var piece = border.AddChild("Piece", Vector3.Transform(new Vector3(0f, 10f, radius), Angles.ToRotation(0f, turn, 0f)), new Vector3(0f, turn, 0f));
            // The added 0.7 m makes neighbours overlap at the corners. At a radius of 50 m a piece
            // is 9.95 m long where 9.85 m would just close the ring.
            piece.Add<BoxCollider>(c => c.Size = new Vector3(MathF.Tau * (radius + 0.7f) / Pieces, 20f, 0.4f));
        }
    }

    /// <summary>Adds a closed route: the first point follows the last.</summary>
    public static void AddPath(Scene scene, string name, IReadOnlyList<Vector3> points) => AddPoints(scene.Add("Waypoints_" + name), "Waypoint", points);

    public static void AddPoints(SceneObject parent, string name, IReadOnlyList<Vector3> points)
    {
        for (int i = 0; i < points.Count; i++)
        {
            // Numbers start at 0 and follow the list, so the order of the points survives in the
            // names.
            parent.AddChild($"{name}_{i}", points[i]);
        }
    }
}
