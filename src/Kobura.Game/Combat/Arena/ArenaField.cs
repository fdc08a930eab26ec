using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Stage;

namespace Kobura.Game.Combat;

/// <summary>The field of the paint arena. Players join the match by walking onto it.</summary>
public sealed class ArenaField : Component
{
    /// <summary>Number of the kind of ground on which games are played. Passers-by stay outside.</summary>
    public const int Ground = 1;

    /// <summary>One bit for each other kind of ground, for passers-by.</summary>
    public const int Elsewhere = ~(1 << Ground);

    /// <summary>Half the width of the field, and its height, in metres.</summary>
    private const float Half = 14.7f, Height = 6f;

    // Radius in metres of the field with the stands around it.
    private const float Whole = 22f;

    // Places where a beaten player returns: away from all blocks, facing the middle.
    private static readonly (float X, float Z)[] Corners = [(12.6f, 12.6f), (-12.6f, -12.6f), (12.6f, -12.6f), (-12.6f, 12.6f), (12.6f, 5f), (-12.6f, -5f)];

    public static void AddTo(SceneObject arena)
    {
        arena.Add<ArenaField>();

        // Players can't build here: a wall that other players don't see would protect its builder from shots.
        arena.Add<KeptFree>(static k => k.Radius = Whole);
        arena.Add<NavArea>(static a => (a.Size, a.Area) = (new Vector3(Half * 2f, Height, Half * 2f), Ground));
        foreach (var (x, z) in Corners)
        {
            arena.AddChild("PVPSpot", new Vector3(x, 0.05f, z), new Vector3(0f, float.RadiansToDegrees(MathF.Atan2(-x, -z)), 0f)).Tag = AllStaticMemberVariable.Tag.AI_PVP_SPOT;
        }
    }

    public bool Contains(Vector3 place)
    {
        var from = Vector3.Transform(place - Transform.Position, Quaternion.Inverse(Transform.Rotation));
        return MathF.Abs(from.X) < Half && MathF.Abs(from.Z) < Half && from.Y > -1f && from.Y < Height;
    }
}
