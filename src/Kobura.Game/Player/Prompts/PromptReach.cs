using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Stage;
using Kobura.Stage.People;

namespace Kobura.Game.Player;

internal static class PromptReach
{
    private const float LeanMetres = 0.7f;

    private static readonly Vector3 EyeOffset = new(0f, 1.2f, 0f), RiseOverFurniture = new(0f, 1.3f, 0f), RiseOverPiano = new(0f, 0.3f, 0f);

    private static readonly int Solid = Layers.AllBut(AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC, AllStaticMemberVariable.Layer.NPCc);

    public static bool IsReachable(SceneObject player, Prompt prompt, SceneObject thing)
    {
        var world = player.World;
        var (eyes, middle) = (player.Transform.Position + EyeOffset, prompt.MiddleOf(thing));

        // Things may stand in a wall, but people behind one are out of reach.
        return thing.Get<Person>() is null
            ? IsSeen(eyes, middle, 0.6f)
            : IsSeen(eyes, middle, 0.2f) || IsSeen(eyes + RiseOverPiano, middle + RiseOverPiano, 0.2f) || LeansPast(1f) || LeansPast(-1f);

        // People behind a trunk or a lamp post are in reach, too.
        bool LeansPast(float side)
        {
            var leaning = eyes + (Vector3.Normalize(Vector3.Cross(Vector3.UnitY, middle - eyes)) * side * LeanMetres);
            return IsFree(eyes, leaning, 0f) && IsSeen(leaning, middle, 0.2f);
        }

        bool IsSeen(Vector3 from, Vector3 to, float tolerated) => IsFree(from, to, tolerated, isToThing: true) && (!prompt.NeedsSameRoom || IsInSameRoom(from, to));

        bool IsInSameRoom(Vector3 from, Vector3 to)
        {
            var level = to with { Y = from.Y };
            return (IsFree(from, to, 0f) || IsFree(from + RiseOverFurniture, level + RiseOverFurniture, 0.1f))
                && !world.All<Door>().Any(d => d.Object != thing && d.BlocksView(from, level, out _));
        }

        // Obstacles within the tolerated metres before the end of the line don't count. On the way to the thing, its own parts don't count either.
        bool IsFree(Vector3 from, Vector3 to, float tolerated, bool isToThing = false)
        {
            float length = Vector3.Distance(from, to);
            return !world.Get<PhysicsWorld>().Raycast(from, to - from, out var hit, length, Solid)
                || hit.Distance > length - tolerated || (isToThing && IsPartOf(thing, hit.Collider.Object));
        }
    }

    private static bool IsPartOf(SceneObject thing, SceneObject? part) => part is not null && (part == thing || IsPartOf(thing, part.Parent));
}
