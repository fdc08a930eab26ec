using System.Numerics;
using Kobura.Engine;
using Kobura.Protocol.Building;
using Kobura.Protocol.Rooms;

namespace Kobura.Game.Builder;

/// <summary>A grid of cubes, each a metre wide. A cell holds a <see cref="CubeKind"/> with its turn, or 0.</summary>
public sealed class CubeGrid
{
    public const int SideCubes = BuildingLimits.LandSideCubes, HeightCubes = BuildingLimits.LandHeightCubes;

    public static int MostCubes => DocumentKind.Cubes.MostEntries;

    private readonly byte[] _cells = new byte[SideCubes * SideCubes * HeightCubes];

    public int Count { get; private set; }

    public IEnumerable<(int Number, byte Cube)> All => _cells.Index().Where(static c => c.Item > 0);

    public byte this[int x, int y, int z] => IsInside(x, y, z) ? _cells[NumberOf(x, y, z)] : (byte)0;

    public byte this[long number] => number >= 0 && number < _cells.Length ? _cells[number] : (byte)0;

    public static bool IsInside(int x, int y, int z) => x is >= 0 and < SideCubes && y is >= 0 and < HeightCubes && z is >= 0 and < SideCubes;

    public static int NumberOf(int x, int y, int z) => (((y * SideCubes) + z) * SideCubes) + x;

    public static (int X, int Y, int Z) PlaceOf(int number) => (number % SideCubes, number / (SideCubes * SideCubes), number / SideCubes % SideCubes);

    public static bool IsOfLaterVersion(long number, byte cube) => number is >= 0 and < SideCubes * SideCubes * HeightCubes && cube > 0 && CubeKind.Of(cube) is null;

    /// <summary>Puts a cube, or removes one with 0. Gives false if that is impossible or changes nothing.</summary>
    public bool Set(long number, byte cube)
    {
        if (number < 0 || number >= _cells.Length || _cells[number] == cube || (cube > 0 && (CubeKind.Of(cube) is null || (_cells[number] == 0 && Count >= MostCubes))))
        {
            return false;
        }

        Count += (cube > 0 ? 1 : 0) - (_cells[number] > 0 ? 1 : 0);
        _cells[number] = cube;
        return true;
    }

    /// <summary>The first cube on a ray, and the free place before that cube or on the floor. Either is null if it doesn't exist.</summary>
    /// <param name="from">Start of the ray, relative to the corner of the grid, in cubes.</param>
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
