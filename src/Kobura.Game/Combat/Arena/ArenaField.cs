/*
 * Marks out the arena, with its nav area and the spots where players return, and tells whether a
 * point lies inside the playing box, which ArenaPlayer asks for the own avatar each frame.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Stage;

namespace Kobura.Game.Combat;

/// <summary>Players join the match of the paint arena by walking onto this field.</summary>
public sealed class ArenaField : Component
{
    public const int GameAreaNumber = 1;

    /// <summary>
    /// A mask of every bit but that of the game area: ~(1 &lt;&lt; 1) is -3.
    /// </summary>
    public const int PasserbyAreas = ~(1 << GameAreaNumber);

    private const float HalfWidthMetres = 14.7f, HeightMetres = 6f;

    private const float RadiusWithStandsMetres = 22f;

    private static readonly (float X, float Z)[] ReturnPlaces = [(12.6f, 12.6f), (-12.6f, -12.6f), (12.6f, -12.6f), (-12.6f, 12.6f), (12.6f, 5f), (-12.6f, -5f)];

    public static void AddTo(SceneObject arena)
    {
        arena.Add<ArenaField>();

        arena.Add<KeptFree>(static k => k.Radius = RadiusWithStandsMetres);
        arena.Add<NavArea>(static a => (a.Size, a.Area) = (new Vector3(HalfWidthMetres * 2f, HeightMetres, HalfWidthMetres * 2f), GameAreaNumber));
        foreach (var (x, z) in ReturnPlaces)
        {
            // Turns each spot towards the centre: at (12.6, 12.6) the yaw is -135 degrees.
            arena.AddChild("PVPSpot", new Vector3(x, 0.05f, z), new Vector3(0f, float.RadiansToDegrees(MathF.Atan2(-x, -z)), 0f)).Tag = AllStaticMemberVariable.Tag.AI_PVP_SPOT;
        }
    }

    public bool Contains(Vector3 place)
    {
        // Undoes the field's position and rotation first, so the box test also holds for an arena
        // that is moved or turned.
        var from = Vector3.Transform(place - Transform.Position, Quaternion.Inverse(Transform.Rotation));
        return MathF.Abs(from.X) < HalfWidthMetres && MathF.Abs(from.Z) < HalfWidthMetres && from.Y > -1f && from.Y < HeightMetres;
    }
}
