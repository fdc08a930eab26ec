using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Stage;

namespace Kobura.Game.Combat;

/// <summary>The field of the paint arena: players inside its gate play along, until they leave it.</summary>
public sealed class ArenaField : Component
{
    /// <summary>The kind of ground on which games are played: passers-by stay outside.</summary>
    public const int Ground = 1;

    /// <summary>All other ground, for passers-by.</summary>
    public const int Elsewhere = ~(1 << Ground);

    /// <summary>Metres: half the width of the field, and its height.</summary>
    private const float Half = 14.7f, Height = 6f;

    // Metres from the middle, with the stands for watchers.
    private const float Whole = 22f;

    // Where a returning player stands, away from all blocks, and looks to the middle.
    private static readonly (float X, float Z)[] Corners = [(12.6f, 12.6f), (-12.6f, -12.6f), (12.6f, -12.6f), (-12.6f, 12.6f), (12.6f, 5f), (-12.6f, -5f)];

    public static void AddTo(SceneObject arena)
    {
        arena.Add<ArenaField>();

        // Behind a wall of their own, which others don't see, a player couldn't be hit.
        arena.Add<KeptFree>(static k => k.Radius = Whole);
        arena.Add<NavArea>(static a => (a.Size, a.Area) = (new Vector3(Half * 2f, Height, Half * 2f), Ground));
        foreach (var (x, z) in Corners)
        {
            arena.AddChild("PVPSpot", new Vector3(x, 0.05f, z), new Vector3(0f, float.RadiansToDegrees(MathF.Atan2(-x, -z)), 0f)).Tag = AllStaticMemberVariable.Tag.AI_PVP_SPOT;
        }
    }

    /// <param name="place">Where somebody stands.</param>
    public bool Contains(Vector3 place)
    {
        var from = Vector3.Transform(place - Transform.Position, Quaternion.Inverse(Transform.Rotation));
        return MathF.Abs(from.X) < Half && MathF.Abs(from.Z) < Half && from.Y > -1f && from.Y < Height;
    }
}
