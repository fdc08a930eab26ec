using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Stage;

namespace Kobura.Game.Combat;

/// <summary>The field of the paint arena: who comes through its gate plays along, until they leave it.</summary>
public sealed class ArenaField : Component
{
    /// <summary>The kind of ground on which games are played: whoever strolls past stays outside, or would get between those who play.</summary>
    public const int Ground = 1;

    /// <summary>All other ground, for those who stroll past.</summary>
    public const int Elsewhere = ~(1 << Ground);

    private const float Half = 14.7f, Height = 6f;

    // Metres from the middle, with the stands for those who watch.
    private const float Whole = 22f;

    // Where somebody stands who is back in play, away from all blocks, and looks to the middle.
    private static readonly (float X, float Z)[] Corners = [(12.6f, 12.6f), (-12.6f, -12.6f), (12.6f, -12.6f), (-12.6f, 12.6f), (12.6f, 5f), (-12.6f, -5f)];

    public static void AddTo(SceneObject arena)
    {
        arena.Add<ArenaField>();

        // Behind a wall of their own, which others don't see, nobody could be hit.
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
