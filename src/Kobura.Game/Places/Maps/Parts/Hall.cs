/*
 * Builds a box-shaped house from a width, a depth and some colours, as two areas that callers
 * spread into a map part. One draw routine makes the shell, with walls, upper storeys, roof, sign
 * and planting; the other makes the ground-floor room. Both work from the same half sizes, so
 * floor, walls and roof meet at the same planes. Callers add detail through two callbacks: the
 * required one fills the room after the floor and before the lamps, and the optional one runs last
 * on the shell.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;
using Kobura.Stage.Things;

namespace Kobura.Game.Places.Maps;

/// <summary>A house with one large room. The origin is the middle of its floor, and its front faces forward (Z).</summary>
internal sealed class Hall(string name, float width, float depth)
{
    private readonly float _halfWidth = width / 2f;
    private readonly float _halfDepth = depth / 2f;

    public float Height { get; init; } = 3.4f;

    public Color Wall { get; init; } = Palette.Cream;

    public Color Inner { get; init; } = Palette.Cream;

    public Color Accent { get; init; } = Palette.Teal;

    public Color Roof { get; init; } = Palette.Roof;

    public Color Floor { get; init; } = Palette.WoodLight;

    public string Board { get; init; } = "";

    public int UpperStoreys { get; init; }

    public bool HasFlatRoof { get; init; }

    /// <summary>Leaves out the pipes and flowers on walls without openings. Set it if <see cref="Outside"/> decorates these walls.</summary>
    public bool HasBareWalls { get; init; }

    /// <summary>Openings by their distance from the wall's left end, as seen from outside.</summary>
    public Opening[] Front { get; init; } = [Opening.Double(width / 2f), Opening.Shop(width * 0.2f, width * 0.24f), Opening.Shop(width * 0.8f, width * 0.24f)];

    public Opening[] Side { get; init; } = [Opening.Window(depth * 0.3f), Opening.Window(depth * 0.7f)];

    /// <summary>
    /// An empty array does more than close the wall: it also makes the shell put flowers and pipes
    /// there, unless HasBareWalls is set.
    /// </summary>
    public Opening[] Back { get; init; } = [];

    public required Action<Model> Inside { get; init; }

    public Action<Model>? Outside { get; init; }

    /// <summary>
    /// Built anew on each read, with the draw methods passed as delegates and not run here. The
    /// bounds reach past the room by 9 at the sides and 18 in front, so a hall of 14 by 10 gets x
    /// from -16 to 16 and z from -6 to 23.
    /// </summary>
    public IReadOnlyList<Area> Areas =>
    [
        new(name, DrawOutside),
        new(name + "_Inside", DrawInside, [new Bounds(new Vector3(-_halfWidth - 9f, -1f, -_halfDepth - 1f), new Vector3(_halfWidth + 9f, Height + 1f, _halfDepth + 18f))]),
    ];

    private Model DrawOutside()
    {
        var m = new Model();
        m.Paint(Palette.StoneDark).Block(new Vector3(-_halfWidth - 0.25f, -0.8f, -_halfDepth - 0.25f), new Vector3(_halfWidth + 0.25f, 0.02f, _halfDepth + 0.25f), 0.03f);
        Walls(m, 0f, Height, Front, Side, Back);
        // Storeys stack from the top of the ground floor. The white band straddles each seam and
        // hides the joint between the walls: for a seam at 3.4 it runs from 3.3 to 3.48.
        for (int i = 0; i < UpperStoreys; i++)
        {
            var windows = Row(width);
            Walls(m, Height + (i * 2.8f), 2.8f, windows, Row(depth), windows);
            m.Paint(Palette.White).Block(
                new Vector3(-_halfWidth - 0.18f, Height + (i * 2.8f) - 0.1f, -_halfDepth - 0.18f),
                new Vector3(_halfWidth + 0.18f, Height + (i * 2.8f) + 0.08f, _halfDepth + 0.18f), 0.03f);
        }

        float top = Height + (UpperStoreys * 2.8f);
        foreach (var (x, z) in (ReadOnlySpan<(float, float)>)[(-_halfWidth, -_halfDepth), (_halfWidth, -_halfDepth), (-_halfWidth, _halfDepth), (_halfWidth, _halfDepth)])
        {
            m.Post(Palette.White, x + (0.07f * MathF.Sign(x)), 0f, z + (0.07f * MathF.Sign(z)), 0.33f, top, 0.33f, 0.03f);
        }

        var foot = m.Paint(Wall.Shade(0.82f));
        foot.Post(new Vector3(0f, 0f, -_halfDepth - 0.12f), width, 0.5f, 0.06f);
        foot.Post(new Vector3(-_halfWidth - 0.12f, 0f, 0f), 0.06f, 0.5f, depth);
        foot.Post(new Vector3(_halfWidth + 0.12f, 0f, 0f), 0.06f, 0.5f, depth);
        if (Back.Length == 0 && !HasBareWalls)
        {
            m.Put(Garden(width), new Vector3(0f, 0f, -_halfDepth - 0.1f), 180f).Put(Pipes(), new Vector3(0f, 0f, -_halfDepth - 0.1f), 180f);
        }

        if (Side.Length == 0 && !HasBareWalls)
        {
            m.Put(Garden(depth), new Vector3(-_halfWidth - 0.1f, 0f, 0f), -90f).Put(Garden(depth), new Vector3(_halfWidth + 0.1f, 0f, 0f), 90f);
        }

        Cover(m, top);
        if (Board.Length > 0)
        {
            // The board grows with the text: six letters give 0.5 + 1.44 = 1.94, so it is 3.88
            // wide. The lettering stands 0.005 in front of the board's face to stay visible.
            float half = 0.5f + (Board.Length * 0.24f);
            m.Paint(Accent).Block(new Vector3(-half, 2.5f, _halfDepth + 0.1f), new Vector3(half, 3.12f, _halfDepth + 0.24f), 0.05f);
            Lettering.Write(m, Board, new Vector3(0f, 2.81f, _halfDepth + 0.245f), 0.4f, Palette.White);
        }

        m.Lamp(new Vector3(0f, Height - 0.8f, _halfDepth + 1.4f), 7f);
        Outside?.Invoke(m);
        return m;
    }

    /// <summary>
    /// Draws a row of flowers centred on the local origin and facing Z, which the caller turns and
    /// moves to a wall. The length of the name picks the blossom and the first colour, so a house
    /// keeps its look each time it is drawn. A length of 10 gives four flowers at -3.75, -1.25,
    /// 1.25 and 3.75; below 2.1 the count is zero and nothing is drawn.
    /// </summary>
    private Model Garden(float length)
    {
        var m = new Model();
        var blossom = (name.Length % 3) switch { 0 => Emblem.Flower, 1 => Emblem.Snow, _ => Emblem.Disc };
        ReadOnlySpan<Color> colors = [Palette.Mustard, Palette.Rose, Palette.Sky, Palette.Coral];
        int count = (int)(length / 2.1f);
        for (int i = 0; i < count; i++)
        {
            var at = new Vector3(length * (((i + 0.5f) / count) - 0.5f), 1.75f + (0.28f * MathF.Sin(i * 1.9f)), 0f);
            m.Rod(Palette.Leaf, at with { Y = 0.5f }, at, 0.035f, 4);
            Emblem.Draw(m.Paint(colors[(i + name.Length) % colors.Length]), blossom, at, 0.5f + (0.12f * (i % 3)), 0.02f);
            m.Paint(Palette.Cream).Disc(at + new Vector3(0f, 0f, 0.03f), Vector3.UnitZ, 0.16f, 14);
        }

        return m;
    }

    private Model Pipes()
    {
        var m = new Model();
        float side = _halfWidth - 0.55f;
        m.Rod(Palette.White.Shade(0.9f), new Vector3(-side, 0f, 0.1f), new Vector3(-side, Height + (UpperStoreys * 2.8f), 0.1f), 0.055f, 8);
        m.Post(Palette.Stone, side - 0.3f, 0f, 0.22f, 0.9f, 0.7f, 0.4f, 0.04f).Paint(Palette.Navy).Disc(new Vector3(side - 0.3f, 0.36f, 0.425f), Vector3.UnitZ, 0.24f, 16);
        return m;
    }

    /// <summary>
    /// Draws floor, ceiling and lamps but no walls, since Walls already gives those of the shell
    /// their inner colour.
    /// </summary>
    private Model DrawInside()
    {
        var m = new Model();
        m.Paint(Floor, Finish.Boards).Floor(-_halfWidth, -_halfDepth, _halfWidth, _halfDepth, 0.03f, 0.9f);
        m.Paint(Palette.White, Finish.Inner).Ceiling(-_halfWidth, -_halfDepth, _halfWidth, _halfDepth, Height - 0.12f);
        m.Solid(new Vector3(-_halfWidth, -0.5f, -_halfDepth), new Vector3(_halfWidth, 0.03f, _halfDepth));
        Inside(m);
        int lamps = Math.Max(2, (int)(width / 4f));
        for (int i = 0; i < lamps; i++)
        {
            float x = -_halfWidth + (width * (i + 0.5f) / lamps);
            m.Rod(Palette.Navy, new Vector3(x, Height, 0f), new Vector3(x, Height - 0.8f, 0f), 0.015f, 4);
            m.Paint(Accent).Lathe(new Vector3(x, Height - 1f, 0f), [new(0.3f, 0f), new(0.12f, 0.22f), new(0f, 0.26f)], 14);
            m.Paint(Palette.Lamp, Finish.Glow).Ball(new Vector3(x, Height - 1f, 0f), 0.13f, 2);
        }

        m.Lamp(new Vector3(0f, Height - 1f, 0f), MathF.Max(width, depth) * 0.8f, 1.1f);
        return m;
    }

    /// <summary>
    /// Gives at least one window, each centred in an equal share of the length: 10 gives three, at
    /// 1.67, 5 and 8.33.
    /// </summary>
    private static Opening[] Row(float length)
    {
        int count = Math.Max(1, (int)(length / 2.6f));
        return [.. Enumerable.Range(0, count).Select(i => Opening.Window(length * (i + 0.5f) / count, 1.5f))];
    }

    /// <summary>
    /// The corners run back left, back right, front right, front left, so wall 0 is the back, wall
    /// 2 the front, and walls 1 and 3 both take the side openings. Another corner order would move
    /// the openings to other walls.
    /// </summary>
    private void Walls(Model m, float y, float height, Opening[] front, Opening[] side, Opening[] back)
    {
        Vector2[] corners = [new(-_halfWidth, -_halfDepth), new(_halfWidth, -_halfDepth), new(_halfWidth, _halfDepth), new(-_halfWidth, _halfDepth)];
        for (int i = 0; i < 4; i++)
        {
            new Wall(corners[i], corners[(i + 1) % 4])
            {
                Bottom = y,
                Height = height,
                Outside = Wall,
                Inside = Inner,
                Dado = Accent,
                DadoHeight = 0.5f,
                Openings = i == 2 ? front : i == 0 ? back : side,
                LitWindowsOfTen = 7,
            }.Draw(m);
        }
    }

    private void Cover(Model m, float top)
    {
        if (HasFlatRoof)
        {
            m.Paint(Roof).Block(new Vector3(-_halfWidth - 0.3f, top, -_halfDepth - 0.3f), new Vector3(_halfWidth + 0.3f, top + 0.3f, _halfDepth + 0.3f), 0.06f);
            m.Paint(Wall).Block(new Vector3(-_halfWidth + 0.2f, top + 0.3f, -_halfDepth + 0.2f), new Vector3(_halfWidth - 0.2f, top + 0.55f, _halfDepth - 0.2f), 0.05f);
            return;
        }

        float rise = MathF.Min(width, depth) * 0.3f;
        // The saddle roof is modelled with its ridge along X, so a house deeper than it is wide
        // swaps its half sizes here and turns the finished roof by 90 degrees.
        bool isLong = depth > width;
        var (along, across) = isLong ? (_halfDepth, _halfWidth) : (_halfWidth, _halfDepth);
        var roof = new Model();

        const float Eaves = 0.6f;
        // The eaves drop by the overhang times the slope, so the roof plane passes through the
        // wall top. For 14 by 10 the rise is 3 and the drop 0.6 * 3 / 5 = 0.36, which keeps the
        // slope of the gables.
        roof.SaddleRoof(Roof, new Vector3(-along - 0.4f, -Eaves * rise / across, -across - Eaves), new Vector3(along + 0.4f, rise, across + Eaves), 0.2f);
        roof.Paint(Roof.Shade(0.88f)).Block(new Vector3(-along - 0.42f, rise + 0.04f, -0.14f), new Vector3(along + 0.42f, rise + 0.28f, 0.14f), 0.06f);
        foreach (float x in (ReadOnlySpan<float>)[-along, along])
        {
            var n = new Vector3(MathF.Sign(x), 0f, 0f);
            var gable = roof.Paint(Wall);
            gable.Triangle(gable.Corner(new Vector3(x, 0f, -across), n), gable.Corner(new Vector3(x, 0f, across), n), gable.Corner(new Vector3(x, rise, 0f), n));
        }

        m.Put(roof, new Vector3(0f, top, 0f), isLong ? 90f : 0f);
    }
}
