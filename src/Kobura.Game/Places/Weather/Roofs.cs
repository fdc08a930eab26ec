using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Places;

internal sealed class Roofs(World world)
{
    private const float CellMetres = 0.5f;

    private const float HighestRoofMetres = 60f;

    private const int AllButPeople = ~((1 << AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC) | (1 << AllStaticMemberVariable.Layer.NPCc));

    private readonly Dictionary<(int X, int Z), float> _tops = [];
    private int _groundVersion;

    /// <summary>Also true for positions below the ground.</summary>
    public bool IsCovered(Vector3 place)
    {
        if (_groundVersion != world.Get<Navigation>().Version)
        {
            _groundVersion = world.Get<Navigation>().Version;
            _tops.Clear();
        }

        var cell = ((int)MathF.Floor(place.X / CellMetres), (int)MathF.Floor(place.Z / CellMetres));
        if (!_tops.TryGetValue(cell, out float top))
        {
            var above = new Vector3((cell.Item1 + 0.5f) * CellMetres, HighestRoofMetres, (cell.Item2 + 0.5f) * CellMetres);
            top = world.Get<PhysicsWorld>().Raycast(above, -Vector3.UnitY, out var hit, layers: AllButPeople) ? hit.Point.Y : float.MinValue;
            _tops[cell] = top;
        }

        return place.Y < top;
    }
}
