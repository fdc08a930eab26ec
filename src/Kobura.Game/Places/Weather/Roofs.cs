using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Places;

/// <summary>Finds out what is under a roof. Roofs are measured again after the ground has changed.</summary>
internal sealed class Roofs(World world)
{
    private const float Cell = 0.5f;

    private const float Highest = 60f;

    private const int Scenery = ~((1 << AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC) | (1 << AllStaticMemberVariable.Layer.NPCc));

    private readonly Dictionary<(int X, int Z), float> _tops = [];
    private int _version;

    /// <summary>Also true for positions below the ground.</summary>
    public bool Cover(Vector3 place)
    {
        if (_version != world.Get<Navigation>().Version)
        {
            _version = world.Get<Navigation>().Version;
            _tops.Clear();
        }

        var cell = ((int)MathF.Floor(place.X / Cell), (int)MathF.Floor(place.Z / Cell));
        if (!_tops.TryGetValue(cell, out float top))
        {
            var above = new Vector3((cell.Item1 + 0.5f) * Cell, Highest, (cell.Item2 + 0.5f) * Cell);
            top = world.Get<PhysicsWorld>().Raycast(above, -Vector3.UnitY, out var hit, layers: Scenery) ? hit.Point.Y : float.MinValue;
            _tops[cell] = top;
        }

        return place.Y < top;
    }
}
