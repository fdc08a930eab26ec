/*
 * Adds up the light of the world's point lamps in a grid of cells around the viewer and hands it
 * to shaders as one texture. Update has to run before the others have current results: it chooses
 * the grid's corner, gathers the lamps, writes the pixels and then counts which columns are lit.
 * Lamps that stand and lamps that are carried are hashed separately, so a moving carried lamp
 * doesn't force the standing ones to be added again. ShinesOn answers from the counted columns
 * whether a box can get lamp light, and SetTo binds the texture for a program.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Kobura.Engine;

/// <summary>The light of all lamps around the viewer in a coarse grid, so that their number doesn't slow down the drawing of surfaces.</summary>
internal sealed unsafe class LampLight : IDisposable
{
    // The code of SurfaceShader is written for exactly these five numbers.
    public const int CellsWide = 64;

    public const int CellsHigh = 8;

    /// <summary>
    /// With 64 cells the grid is 96 m wide in X and Z, and its 8 layers of 2 m make it 16 m high.
    /// </summary>
    public const float CellWidthMetres = 1.5f;

    public const float CellHeightMetres = 2f;

    /// <summary>
    /// Sums of light above this are cut off, because a byte of the texture spans 0 to this value.
    /// </summary>
    public const float MostBrightness = 2f;

    /// <summary>So far away that the grid reaches no surface.</summary>
    private static readonly Vector3 UnlitCorner = new(1e6f);

    /// <summary>
    /// The index is (y * 64 + z) * 64 + x. The fixed array holds only lamps that aren't carried,
    /// the other one holds these plus the carried ones.
    /// </summary>
    private readonly Vector3[] _allLight = new Vector3[CellsWide * CellsWide * CellsHigh], _fixedLight = new Vector3[CellsWide * CellsWide * CellsHigh];
    /// <summary>
    /// Four bytes for each cell. The fourth is never written and stays 0, which CountLitColumns
    /// needs.
    /// </summary>
    private readonly byte[] _pixels = new byte[CellsWide * CellsWide * CellsHigh * 4];

    /// <summary>Summed-area table of the grid's columns that have light.</summary>
    private readonly int[] _litColumnSums = new int[(CellsWide + 1) * (CellsWide + 1)];

    private uint _texture;
    /// <summary>
    /// Hashes of the lamps whose light is in the arrays now. They stay as they are while no lamp
    /// reaches the grid.
    /// </summary>
    private (int Standing, int Carried) _lampHashes;
    private Vector3 _corner;

    public bool HasLight { get; private set; }

    public void Update(World world, Vector3 eye, float night)
    {
        var lamps = world.Live<PointLight>();
        // The corner moves in steps of 8 cells (12 m) sideways and 2 cells (4 m) in height, so
        // small movements of the viewer keep the gathered light valid. For eye.X = 10, 10 / 1.5 /
        // 8 = 0.83 rounds to 1, and the corner is at 12 - 48 = -36. The viewer stays within 6 m of
        // the middle in X and Z.
        var corner = new Vector3(
            MathF.Round((eye.X / CellWidthMetres) / 8f) * 8f * CellWidthMetres - (CellsWide * CellWidthMetres / 2f),
            MathF.Round(eye.Y / CellHeightMetres / 2f) * 2f * CellHeightMetres - (CellsHigh * CellHeightMetres / 2f),
            MathF.Round((eye.Z / CellWidthMetres) / 8f) * 8f * CellWidthMetres - (CellsWide * CellWidthMetres / 2f));
        var size = new Vector3(CellsWide * CellWidthMetres, CellsHigh * CellHeightMetres, CellsWide * CellWidthMetres);
        var (standing, carried) = (new HashCode(), new HashCode());
        // A moved grid makes the standing light stale even if no lamp changed, so the corner is
        // part of that hash.
        standing.Add(corner);
        bool any = false;
        foreach (var component in lamps)
        {
            var lamp = (PointLight)component;
            if (StrengthOf(lamp, night) > 0f && Reaches(lamp, corner, size))
            {
                any = true;
                ref var state = ref lamp.IsCarried ? ref carried : ref standing;
                state.Add(lamp.Transform.Position);
                state.Add(StrengthOf(lamp, night));
                state.Add(lamp.Color);
                state.Add(lamp.ReachMetres);
                state.Add(lamp.Room);
            }
        }

        // If no lamp reaches the grid, nothing is gathered or uploaded. HasLight alone then
        // switches the light off in SetTo.
        if (any && (standing.ToHashCode(), carried.ToHashCode()) is var now && now != _lampHashes)
        {
            // Must come before Gather, because Add reads the field and not the local variable.
            _corner = corner;
            if (now.Item1 != _lampHashes.Standing)
            {
                Array.Clear(_fixedLight);
                Gather(_fixedLight, areCarried: false);
            }

            // Starting again from the fixed light removes what the carried lamps added at their
            // former places.
            _fixedLight.CopyTo(_allLight, 0);
            Gather(_allLight, areCarried: true);
            _lampHashes = now;
            Upload();
            // Has to follow Upload, since it reads the pixels written there.
            CountLitColumns();
        }

        HasLight = any;

        void Gather(Vector3[] light, bool areCarried)
        {
            foreach (var component in lamps)
            {
                var lamp = (PointLight)component;
                if (lamp.IsCarried == areCarried && StrengthOf(lamp, night) is > 0f and var strength && Reaches(lamp, corner, size))
                {
                    Add(light, lamp, strength);
                }
            }
        }
    }

    /// <summary>
    /// Looks only at columns, so the height of the box doesn't matter. It uses the corner and the
    /// counts from the last gathering.
    /// </summary>
    public bool ShinesOn(in Bounds box)
    {
        // The light of a cell reaches into the neighbouring cells.
        var from = (box.Min - _corner) / CellWidthMetres;
        var to = (box.Max - _corner) / CellWidthMetres;
        // The right and far ends are exclusive. A box from 3.2 to 4.9 cells gives 2 and 6, hence
        // columns 2 to 5. A box beyond the grid is clamped to an empty range and gets 0 lit
        // columns.
        var (left, right) = (Math.Clamp((int)from.X - 1, 0, CellsWide), Math.Clamp((int)to.X + 2, 0, CellsWide));
        var (near, far) = (Math.Clamp((int)from.Z - 1, 0, CellsWide), Math.Clamp((int)to.Z + 2, 0, CellsWide));
        return LitColumnsBefore(right, far) - LitColumnsBefore(left, far) - LitColumnsBefore(right, near) + LitColumnsBefore(left, near) > 0;
    }

    public void SetTo(GlslProgram program)
    {
        // No lamp may have been gathered yet. The sampler still needs a texture, so the array is
        // uploaded as it is.
        if (_texture == 0)
        {
            Upload();
        }

        program.Set("lampCorner", HasLight ? _corner : UnlitCorner);
        program.Set("lamps", 3);
        Rlgl.ActiveTextureSlot(3);
        Rlgl.EnableTexture(_texture);
        // Slot 0 is made active again so that later texture bindings don't replace the lamps in
        // slot 3.
        Rlgl.ActiveTextureSlot(0);
    }

    public void Dispose()
    {
        if (_texture != 0)
        {
            Rlgl.UnloadTexture(_texture);
        }
    }

    private static float StrengthOf(PointLight lamp, float night) => lamp.Strength * (lamp.NightOnly ? night : 1f);

    /// <summary>
    /// Measures from the lamp to the nearest point of the grid, which is 0 for a lamp inside. A
    /// reach of 0 never passes, so Add doesn't divide by zero.
    /// </summary>
    private static bool Reaches(PointLight lamp, Vector3 corner, Vector3 size)
    {
        var at = lamp.Transform.Position;
        return Vector3.Distance(at, Vector3.Clamp(at, corner, corner + size)) < lamp.ReachMetres;
    }

    private void Add(Vector3[] light, PointLight lamp, float strength)
    {
        var cell = new Vector3(CellWidthMetres, CellHeightMetres, CellWidthMetres);
        var at = lamp.Transform.Position;
        // Limits the loops to cells the lamp can touch; the upper end is exclusive. A lamp 10 m
        // from the corner with a reach of 3 m gives 7 / 1.5 = 4.67 and 13 / 1.5 + 1 = 9.67, hence
        // cells 4 to 8.
        var from = Vector3.Clamp((at - _corner - new Vector3(lamp.ReachMetres)) / cell, Vector3.Zero, new Vector3(CellsWide, CellsHigh, CellsWide));
        var to = Vector3.Clamp(((at - _corner + new Vector3(lamp.ReachMetres)) / cell) + Vector3.One, Vector3.Zero, new Vector3(CellsWide, CellsHigh, CellsWide));
        var color = lamp.Color.ToVector().AsVector3() * strength;

        // The offset from the lamp to the middle of cell 0, from which the loops step to the other
        // cells.
        var (room, first, reach) = (lamp.Room, _corner + (cell / 2f) - at, 1f / (lamp.ReachMetres * lamp.ReachMetres));
        for (int y = (int)from.Y; y < (int)to.Y; y++)
        {
            float up = first.Y + (y * CellHeightMetres);
            for (int z = (int)from.Z; z < (int)to.Z; z++)
            {
                float ahead = first.Z + (z * CellWidthMetres);
                // What remains of 1 - distance² / reach² before X is counted. At 0 or less the
                // whole row is out of reach and is skipped.
                float left = 1f - (((up * up) + (ahead * ahead)) * reach);
                var row = light.AsSpan(((y * CellsWide) + z) * CellsWide, CellsWide);
                for (int x = (int)from.X; x < (int)to.X && left > 0f; x++)
                {
                    float across = first.X + (x * CellWidthMetres);
                    float near = left - (across * across * reach);
                    if (near > 0f && (room is null || IsInsideRoom(room, at + new Vector3(across, up, ahead))))
                    {
                        // The squared falloff ends smoothly at the reach. At half the reach it is
                        // (1 - 0.25)² = 0.56. Lamps add up, so the order of lamps hardly matters.
                        row[x] += color * (near * near);
                    }
                }
            }
        }
    }

    /// <summary>Cells too near to a wall count as outside, because they would carry light through it.</summary>
    private static bool IsInsideRoom(Bounds? room, Vector3 middle)
    {
        const float Margin = CellWidthMetres / 3f;
        // Without a room each place counts as inside. The margin is 0.5 m, and height isn't
        // checked.
        return room is not { } r || (middle.X > r.Min.X + Margin && middle.X < r.Max.X - Margin && middle.Z > r.Min.Z + Margin && middle.Z < r.Max.Z - Margin);
    }

    private int LitColumnsBefore(int x, int z) => _litColumnSums[(z * (CellsWide + 1)) + x];

    private void CountLitColumns()
    {
        var pixels = MemoryMarshal.Cast<byte, uint>(_pixels);
        for (int z = 0; z < CellsWide; z++)
        {
            for (int x = 0; x < CellsWide; x++)
            {
                bool isLit = false;
                for (int y = 0; y < CellsHigh; y++)
                {
                    // A whole pixel can be compared with 0 because its fourth byte is 0. Light too
                    // weak for one step of a byte counts as unlit.
                    isLit |= pixels[(((y * CellsWide) + z) * CellsWide) + x] != 0;
                }

                // Entry (x, z) counts the lit columns with smaller X and Z. Row 0 and column 0
                // stay 0, so the sums need no special case at the edge.
                _litColumnSums[((z + 1) * (CellsWide + 1)) + x + 1] = LitColumnsBefore(x, z + 1) + LitColumnsBefore(x + 1, z) - LitColumnsBefore(x, z) + (isLit ? 1 : 0);
            }
        }
    }

    private void Upload()
    {
        for (int i = 0; i < _allLight.Length; i++)
        {
            // Maps 0 to 2 onto 0 to 255 and drops the fraction, so a light of 1 becomes 127.
            var value = Vector3.Clamp(_allLight[i] / MostBrightness, Vector3.Zero, Vector3.One) * 255f;
            (_pixels[i * 4], _pixels[(i * 4) + 1], _pixels[(i * 4) + 2]) = ((byte)value.X, (byte)value.Y, (byte)value.Z);
        }

        fixed (byte* pixels = _pixels)
        {
            if (_texture == 0)
            {
                // The layers lie below each other: layer y takes the 64 rows from y * 64 on. Later
                // uploads overwrite this texture in place.
                _texture = Rlgl.LoadTexture(pixels, CellsWide, CellsWide * CellsHigh, PixelFormat.UncompressedR8G8B8A8, 1);
                Rlgl.TextureParameters(_texture, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
                Rlgl.TextureParameters(_texture, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
                Rlgl.TextureParameters(_texture, Rlgl.TEXTURE_WRAP_S, Rlgl.TEXTURE_WRAP_CLAMP);
                Rlgl.TextureParameters(_texture, Rlgl.TEXTURE_WRAP_T, Rlgl.TEXTURE_WRAP_CLAMP);
            }
            else
            {
                Gl.UpdateRows(_texture, 0, CellsWide, CellsWide * CellsHigh, PixelFormat.UncompressedR8G8B8A8, pixels);
            }
        }
    }
}
