/*
 * Reads a rectangular room from a plan line and draws its floor, ceiling, lamps and the solids
 * above and below it. Walls are left to RoomWalls, which takes the colours, height and trim from
 * here. The constructor settles most options at once, while the names of lamps and finish are kept
 * as text and checked only in Draw. LetMoonIn adds the night light of a single window and is
 * called apart from Draw. Positions on the ground are Vector2 values whose Y means Z.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places.School;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Story;

/// <summary>A room of a plan: <c>room = Library 0 0 14 8 floor:Wood dado:Teal lamps:tube</c>.</summary>
internal sealed class PlanRoom
{
    /// <summary>
    /// A floor in one of these colours gets the finish "Boards" unless the line names another.
    /// </summary>
    private static readonly Color[] Wooden = [Palette.Wood, Palette.WoodLight, Palette.WoodDark];

    private readonly string _lamps;
    private readonly string _finish;

    /// <summary>
    /// Point(1) takes values 1 and 2, Point(3) takes 3 and 4: "Library 0 0 14 8" gives Min (0, 0)
    /// and Max (14, 8).
    /// </summary>
    public PlanRoom(PlanLine line)
        : this(line[0], line.Point(1), line.Point(3), line)
    {
    }

    public PlanRoom(string name, Vector2 min, Vector2 max, PlanLine line)
    {
        (Name, Min, Max) = (name, min, max);
        Height = line.Number("height", SchoolPlan.Storey - 0.2f);
        Floor = line.Color("floor", Palette.WoodLight);
        Wall = line.Color("wall", Palette.Cream);
        Ceiling = line.Color("ceiling", Palette.White);
        Frame = line.Color("frame", Palette.White);
        // Only the word "none" removes the dado. Leaving the option out gives WoodLight, because
        // the first default merely has to differ from "none".
        Dado = line.Option("dado", "WoodLight") is "none" ? null : line.Color("dado", Palette.WoodLight);
        // Enum.Parse minds upper and lower case and throws an ArgumentException for an unknown
        // name, not the line's own fault.
        Trim = new WallTrim(
            Enum.Parse<WallPaper>(line.Option("paper", nameof(WallPaper.Plain))), Height, Enum.Parse<WallFoot>(line.Option("foot", nameof(WallFoot.Painted))));
        _lamps = line.Option("lamps", "tube");
        // Floor has to be set before this, since the default finish depends on it.
        _finish = line.Option("finish", Array.IndexOf(Wooden, Floor) < 0 ? "Linoleum" : "Boards");
        if (Max.X <= Min.X || Max.Y <= Min.Y)
        {
            throw line.Fault("is a room without ground");
        }
    }

    public string Name { get; }

    /// <summary>The room's south-western corner, as X and Z.</summary>
    public Vector2 Min { get; }

    public Vector2 Max { get; }

    public float Height { get; }

    public Color Floor { get; }

    public Color Wall { get; }

    public Color? Dado { get; }

    public Color Ceiling { get; }

    public Color Frame { get; }

    public WallTrim Trim { get; }

    /// <param name="hasCurtain">A curtain already includes the light on the floor.</param>
    public void LetMoonIn(Model m, Vector2 window, float width, bool hasCurtain, IEnumerable<Hole> holes)
    {
        // Moves the light at least 1.2 m away from the walls. In a room from (0, 0) to (14, 8), a
        // window at (0, 4) puts it at X 1.2, Z 4.
        var inside = Vector2.Clamp(window, Min + new Vector2(1.2f), Max - new Vector2(1.2f));
        m.Lamps.Add(new LampSpot(new Vector3(inside.X, 1.2f, inside.Y), Palette.Moonlight, 4.2f, 0.75f, IsNightOnly: true, Box));

        // Axis 0 means a wall of constant X. The comparison is exact, so the window has to carry
        // the very coordinate of the room's edge. A window at (14, 4) in a room 14 m wide gives
        // axis 0, way -1 and deep 14.
        int axis = window.X == Min.X || window.X == Max.X ? 0 : 1;
        float way = window[axis] == Min[axis] ? 1f : -1f, deep = Max[axis] - Min[axis];
        var inwards = axis == 0 ? Vector3.UnitX * way : Vector3.UnitZ * way;
        var foot = new Vector3(window.X, 0f, window.Y);
        if (!hasCurtain && deep > 3f)
        {
            Daylight.ShineOnFloor(m, foot + (inwards * 0.1f), inwards, width, Finish.Moonlight);
        }

        var across = window;
        across[axis] += way * deep;
        // The opposite wall is lit only if no hole there overlaps the strip of light. Make(0f) is
        // called just to learn the hole's width: with a window of 2 m and a hole of 1.2 m, their
        // middles must be at least 1.6 m apart.
        if (!holes.Any(h => MathF.Abs(h.At[axis] - across[axis]) < 0.05f && MathF.Abs(h.At[1 - axis] - across[1 - axis]) < (width + h.Make(0f).Width) / 2f))
        {
            Daylight.ShineOnWall(m, foot + (inwards * (deep - 0.12f)), inwards, width);
        }
    }

    /// <summary>
    /// Clamp leaves only points inside or on the edge unchanged, and one coordinate must then equal
    /// an edge exactly. For a room from (0, 0) to (14, 8), (14, 3) has a wall, while (7, 3) and
    /// (14.01, 3) have none.
    /// </summary>
    public bool HasWallAt(Vector2 place) =>
        Vector2.Clamp(place, Min, Max) == place && (place.X == Min.X || place.X == Max.X || place.Y == Min.Y || place.Y == Max.Y);

    /// <summary>The space above a hole in the ceiling, as in a tower; null for a closed ceiling.</summary>
    public Bounds? Shaft { get; set; }

    private Bounds Box => new(new Vector3(Min.X, 0f, Min.Y), new Vector3(Max.X, Height, Max.Y));

    public void Draw(Model m)
    {
        m.Paint(Floor, Enum.Parse<Finish>(_finish)).Floor(Min.X, Min.Y, Max.X, Max.Y, 0.005f, 0.8f);
        DrawCeiling(m);
        // Both solids lie outside the room's height, 0.4 m down from the floor and 0.15 m up from
        // the ceiling, and so take no space from it.
        m.Solid(new Vector3(Min.X, -0.4f, Min.Y), new Vector3(Max.X, 0f, Max.Y));
        m.Solid(new Vector3(Min.X, Height, Min.Y), new Vector3(Max.X, Height + 0.15f, Max.Y));
        var size = Max - Min;
        // Without lamps, the small night lights replace everything below, including the room-wide
        // lamp at the end.
        if (_lamps == "none")
        {
            AddNightLights(m, size);
            return;
        }

        // About one lamp for each 3.6 m, and at least one: 14 by 8 m gives 4 columns and 2 rows.
        var (columns, rows) = (Math.Max(1, (int)MathF.Round(size.X / 3.6f)), Math.Max(1, (int)MathF.Round(size.Y / 3.6f)));
        for (int i = 0; i < columns * rows; i++)
        {
            // Each lamp hangs in the middle of its cell. In that room the first is 1.75 m and 2 m
            // from the corner; the light added after the loop repeats this sum and has to change
            // with it.
            var at = new Vector3(Min.X + (size.X * ((i % columns) + 0.5f) / columns), Height, Min.Y + (size.Y * ((i / columns) + 0.5f) / rows));
            Lamp(m, at, i == 0);
        }

        // The light of the first lamp, which shines all night.
        m.Lamps.Add(new LampSpot(
            new Vector3(Min.X + (size.X * 0.5f / columns), MathF.Min(Height, 3.1f) - 1.4f, Min.Y + (size.Y * 0.5f / rows)), Palette.NightLight,
            Math.Clamp(MathF.Min(size.X, size.Y) * 0.6f, 3.6f, 6f), 1.5f, IsNightOnly: true, Box));

        m.Lamp(new Vector3((Min.X + Max.X) / 2f, Height - 0.6f, (Min.Y + Max.Y) / 2f), MathF.Max(size.X, size.Y) * 0.8f, 1f, room: Box);
    }

    private void DrawCeiling(Model m)
    {
        var ceiling = m.Paint(Ceiling, Finish.Inner);
        if (Shaft is not { } shaft)
        {
            ceiling.Ceiling(Min.X, Min.Y, Max.X, Max.Y, Height);
            return;
        }

        // Two strips run the room's full width on either side of the hole, and two short ones fill
        // the gaps beside it. The hole must lie within the room, or strips would turn inside out.
        var (low, high) = (shaft.Min, shaft.Max);
        ceiling.Ceiling(Min.X, Min.Y, Max.X, low.Z, Height);
        ceiling.Ceiling(Min.X, high.Z, Max.X, Max.Y, Height);
        ceiling.Ceiling(Min.X, low.Z, low.X, high.Z, Height);
        ceiling.Ceiling(high.X, low.Z, Max.X, high.Z, Height);
        // The shaft's walls start at the ceiling, so the shaft's own lower Y plays no part.
        var (up, along, deep) = (Vector3.UnitY * (high.Y - Height), Vector3.UnitX * (high.X - low.X), Vector3.UnitZ * (high.Z - low.Z));
        var foot = low with { Y = Height };
        // In all four sheets the cross product of the first edge and the second points into the
        // shaft. Swapping two edges would turn that sheet round.
        m.Paint(Wall.Shade(0.94f), Finish.Inner).FineSheet(foot, along, up);
        m.Paint(Wall.Shade(0.94f), Finish.Inner).FineSheet(foot + deep, up, along);
        m.Paint(Wall.Shade(0.86f), Finish.Inner).FineSheet(foot, up, deep);
        m.Paint(Wall.Shade(0.86f), Finish.Inner).FineSheet(foot + along, deep, up);
    }

    private void AddNightLights(Model m, Vector2 size)
    {
        const float Apart = 9f;
        // Lights stand in a row along the longer side, one for each full 9 m but at least one. A
        // side of 20 m gets two, at 5 m and 15 m.
        int axis = size.X > size.Y ? 0 : 1, count = Math.Max(1, (int)(size[axis] / Apart));
        for (int i = 0; i < count; i++)
        {
            var at = (Min + Max) / 2f;
            at[axis] = Min[axis] + (size[axis] * (i + 0.5f) / count);
            m.Rod(Palette.White, new Vector3(at.X, Height, at.Y), new Vector3(at.X, Height - 0.05f, at.Y), 0.13f, 16);
            m.Paint(Palette.Lamp, Finish.Glow).Ball(new Vector3(at.X, Height - 0.05f, at.Y), new Vector3(0.1f, 0.045f, 0.1f), 2);
            m.Lamps.Add(new LampSpot(new Vector3(at.X, MathF.Min(Height, 3f) - 1.2f, at.Y), Palette.NightLight, 4f, 1.3f, IsNightOnly: true, Box));
        }
    }

    private void Lamp(Model m, Vector3 at, bool burnsAllNight)
    {
        var bulb = burnsAllNight ? Finish.Glow : Finish.Bulb;
        switch (_lamps)
        {
            case "tube":
                Furnishings.TubeLamp(m, at, bulb);
                break;
            case "bowl":
                m.Rod(Palette.Navy, at, at - new Vector3(0f, 0.14f, 0f), 0.012f, 4);
                m.Paint(Palette.Mustard).Lathe(at - new Vector3(0f, 0.3f, 0f), [new(0.26f, 0f), new(0.18f, 0.12f), new(0.05f, 0.18f), new(0f, 0.18f)], 16);
                m.Paint(Palette.Lamp, bulb).Ball(at - new Vector3(0f, 0.28f, 0f), 0.1f, 2);
                break;
            case "bulb":
                m.Rod(Palette.MetalDark, at, at - new Vector3(0f, 0.16f, 0f), 0.012f, 4);
                m.Paint(Palette.Lamp, bulb).Ball(at - new Vector3(0f, 0.23f, 0f), 0.08f, 2);
                break;
            default:
                // "none" doesn't get this far, as Draw returns before it; any other unknown name
                // ends here while drawing.
                throw new FormatException($"\"{_lamps}\" are no lamps; there are tube, bowl, bulb and none");
        }
    }
}
