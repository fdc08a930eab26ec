using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Kobura.Engine;

/// <summary>The light of all lamps around the viewer in a coarse grid, so that their number doesn't slow down the drawing of surfaces.</summary>
internal sealed unsafe class LampLight : IDisposable
{
    // SurfaceShader contains these five numbers too.
    public const int Side = 64;

    public const int Floors = 8;

    public const float Cell = 1.5f;

    public const float FloorHeight = 2f;

    public const float Brightest = 2f;

    /// <summary>So far away that the grid reaches no surface.</summary>
    private static readonly Vector3 FarAway = new(1e6f);

    private readonly Vector3[] _light = new Vector3[Side * Side * Floors], _standing = new Vector3[Side * Side * Floors];
    private readonly byte[] _pixels = new byte[Side * Side * Floors * 4];

    /// <summary>Summed-area table of the grid's columns that have light.</summary>
    private readonly int[] _lit = new int[(Side + 1) * (Side + 1)];

    private uint _texture;
    private (int Standing, int Carried) _state;
    private Vector3 _corner;

    public bool IsOn { get; private set; }

    public void Update(World world, Vector3 eye, float night)
    {
        var lamps = world.Live<PointLight>();
        var corner = new Vector3(
            MathF.Round((eye.X / Cell) / 8f) * 8f * Cell - (Side * Cell / 2f),
            MathF.Round(eye.Y / FloorHeight / 2f) * 2f * FloorHeight - (Floors * FloorHeight / 2f),
            MathF.Round((eye.Z / Cell) / 8f) * 8f * Cell - (Side * Cell / 2f));
        var size = new Vector3(Side * Cell, Floors * FloorHeight, Side * Cell);
        var (standing, carried) = (new HashCode(), new HashCode());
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
                state.Add(lamp.Range);
                state.Add(lamp.Room);
            }
        }

        if (any && (standing.ToHashCode(), carried.ToHashCode()) is var now && now != _state)
        {
            _corner = corner;
            if (now.Item1 != _state.Standing)
            {
                Array.Clear(_standing);
                Gather(_standing, areCarried: false);
            }

            _standing.CopyTo(_light, 0);
            Gather(_light, areCarried: true);
            _state = now;
            Upload();
            FindLit();
        }

        IsOn = any;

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

    public bool ShinesOn(in Bounds box)
    {
        // The light of a cell reaches into the neighbouring cells.
        var from = (box.Min - _corner) / Cell;
        var to = (box.Max - _corner) / Cell;
        var (left, right) = (Math.Clamp((int)from.X - 1, 0, Side), Math.Clamp((int)to.X + 2, 0, Side));
        var (near, far) = (Math.Clamp((int)from.Z - 1, 0, Side), Math.Clamp((int)to.Z + 2, 0, Side));
        return Before(right, far) - Before(left, far) - Before(right, near) + Before(left, near) > 0;
    }

    public void SetTo(GlslProgram program)
    {
        if (_texture == 0)
        {
            Upload();
        }

        program.Set("lampCorner", IsOn ? _corner : FarAway);
        program.Set("lamps", 3);
        Rlgl.ActiveTextureSlot(3);
        Rlgl.EnableTexture(_texture);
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

    private static bool Reaches(PointLight lamp, Vector3 corner, Vector3 size)
    {
        var at = lamp.Transform.Position;
        return Vector3.Distance(at, Vector3.Clamp(at, corner, corner + size)) < lamp.Range;
    }

    private void Add(Vector3[] light, PointLight lamp, float strength)
    {
        var cell = new Vector3(Cell, FloorHeight, Cell);
        var at = lamp.Transform.Position;
        var from = Vector3.Clamp((at - _corner - new Vector3(lamp.Range)) / cell, Vector3.Zero, new Vector3(Side, Floors, Side));
        var to = Vector3.Clamp(((at - _corner + new Vector3(lamp.Range)) / cell) + Vector3.One, Vector3.Zero, new Vector3(Side, Floors, Side));
        var color = lamp.Color.ToVector().AsVector3() * strength;

        // Moving lamps need this loop in nearly each frame, so it contains only what it must.
        var (room, first, reach) = (lamp.Room, _corner + (cell / 2f) - at, 1f / (lamp.Range * lamp.Range));
        for (int y = (int)from.Y; y < (int)to.Y; y++)
        {
            float up = first.Y + (y * FloorHeight);
            for (int z = (int)from.Z; z < (int)to.Z; z++)
            {
                float ahead = first.Z + (z * Cell);
                float left = 1f - (((up * up) + (ahead * ahead)) * reach);
                var row = light.AsSpan(((y * Side) + z) * Side, Side);
                for (int x = (int)from.X; x < (int)to.X && left > 0f; x++)
                {
                    float across = first.X + (x * Cell);
                    float near = left - (across * across * reach);
                    if (near > 0f && (room is null || IsOnThisSideOfTheWalls(room, at + new Vector3(across, up, ahead))))
                    {
                        row[x] += color * (near * near);
                    }
                }
            }
        }
    }

    /// <summary>Cells too near to a wall count as outside, because they would carry light through it.</summary>
    private static bool IsOnThisSideOfTheWalls(Bounds? room, Vector3 middle)
    {
        const float Margin = Cell / 3f;
        return room is not { } r || (middle.X > r.Min.X + Margin && middle.X < r.Max.X - Margin && middle.Z > r.Min.Z + Margin && middle.Z < r.Max.Z - Margin);
    }

    private int Before(int x, int z) => _lit[(z * (Side + 1)) + x];

    private void FindLit()
    {
        var pixels = MemoryMarshal.Cast<byte, uint>(_pixels);
        for (int z = 0; z < Side; z++)
        {
            for (int x = 0; x < Side; x++)
            {
                bool isLit = false;
                for (int y = 0; y < Floors; y++)
                {
                    isLit |= pixels[(((y * Side) + z) * Side) + x] != 0;
                }

                _lit[((z + 1) * (Side + 1)) + x + 1] = Before(x, z + 1) + Before(x + 1, z) - Before(x, z) + (isLit ? 1 : 0);
            }
        }
    }

    private void Upload()
    {
        for (int i = 0; i < _light.Length; i++)
        {
            var value = Vector3.Clamp(_light[i] / Brightest, Vector3.Zero, Vector3.One) * 255f;
            (_pixels[i * 4], _pixels[(i * 4) + 1], _pixels[(i * 4) + 2]) = ((byte)value.X, (byte)value.Y, (byte)value.Z);
        }

        fixed (byte* pixels = _pixels)
        {
            if (_texture == 0)
            {
                _texture = Rlgl.LoadTexture(pixels, Side, Side * Floors, PixelFormat.UncompressedR8G8B8A8, 1);
                Rlgl.TextureParameters(_texture, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
                Rlgl.TextureParameters(_texture, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
                Rlgl.TextureParameters(_texture, Rlgl.TEXTURE_WRAP_S, Rlgl.TEXTURE_WRAP_CLAMP);
                Rlgl.TextureParameters(_texture, Rlgl.TEXTURE_WRAP_T, Rlgl.TEXTURE_WRAP_CLAMP);
            }
            else
            {
                Gl.Update(_texture, 0, Side, Side * Floors, PixelFormat.UncompressedR8G8B8A8, pixels);
            }
        }
    }
}
