using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places.Building;

namespace Kobura.Game.Builder;

/// <summary>Places for cubes of a metre, side by side and one on the other. Each holds the number of a colour, or 0.</summary>
public sealed class CubeGrid
{
    /// <summary>Cubes along each side of the floor, and upwards.</summary>
    public const int Side = 34, High = 20;

    /// <summary>What a cube can look like. The places in this list stand in saved maps.</summary>
    public static readonly IReadOnlyList<Color> Colors =
    [
        Color.FromHex("#8FD068"), Color.FromHex("#B98252"), Color.FromHex("#A9B0C4"), Palette.Plaster, Palette.Red, Palette.Coral, Palette.Mustard,
        Palette.Leaf, Palette.Teal, Palette.Sky, Palette.RoofBlue, Color.FromHex("#A98BD6"), Palette.Rose, Palette.WoodLight, Palette.White, Palette.MetalDark,
    ];

    private readonly byte[] _cells = new byte[Side * Side * High];

    public int Count { get; private set; }

    /// <summary>All cubes by their numbers.</summary>
    public IEnumerable<(int Number, byte Color)> All => _cells.Index().Where(static c => c.Item > 0);

    /// <summary>The colour's number at a place; 0 where no cube is, and outside.</summary>
    public byte this[int x, int y, int z] => IsInside(x, y, z) ? _cells[NumberOf(x, y, z)] : (byte)0;

    public static bool IsInside(int x, int y, int z) => x is >= 0 and < Side && y is >= 0 and < High && z is >= 0 and < Side;

    public static int NumberOf(int x, int y, int z) => (((y * Side) + z) * Side) + x;

    public static (int X, int Y, int Z) PlaceOf(int number) => (number % Side, number / (Side * Side), number / Side % Side);

    /// <summary>Sets a colour, or takes a cube away with 0; false if that changes nothing or can't be.</summary>
    public bool Set(long number, byte color)
    {
        if (number < 0 || number >= _cells.Length || color > Colors.Count || _cells[number] == color)
        {
            return false;
        }

        Count += (color > 0 ? 1 : 0) - (_cells[number] > 0 ? 1 : 0);
        _cells[number] = color;
        return true;
    }

    /// <summary>The first cube or piece of floor that a ray meets, and the free place before it; null for a place that isn't there.</summary>
    /// <param name="from">Seen from the corner of the grid, in cubes.</param>
    public (int? Cube, int? Before) Meet(Vector3 from, Vector3 way, float farthest)
    {
        int? before = null;
        Span<int> at = [(int)MathF.Floor(from.X), (int)MathF.Floor(from.Y), (int)MathF.Floor(from.Z)];
        Span<float> next = stackalloc float[3], every = stackalloc float[3];
        for (int i = 0; i < 3; i++)
        {
            every[i] = way[i] == 0f ? float.PositiveInfinity : MathF.Abs(1f / way[i]);
            next[i] = way[i] == 0f ? float.PositiveInfinity : (way[i] > 0f ? at[i] + 1 - from[i] : from[i] - at[i]) * every[i];
        }

        while (true)
        {
            int axis = next[0] < next[1] ? (next[0] < next[2] ? 0 : 2) : next[1] < next[2] ? 1 : 2;
            if (this[at[0], at[1], at[2]] > 0)
            {
                return (NumberOf(at[0], at[1], at[2]), before);
            }

            before = IsInside(at[0], at[1], at[2]) ? NumberOf(at[0], at[1], at[2]) : null;
            if (next[axis] > farthest)
            {
                return default;
            }

            at[axis] += MathF.Sign(way[axis]);
            next[axis] += every[axis];
            if (at[1] < 0)
            {
                return (null, before);
            }
        }
    }
}
