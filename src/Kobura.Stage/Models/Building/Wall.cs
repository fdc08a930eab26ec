/*
 * Builds the mesh and the collision boxes of one straight wall from its settings. Draw walks from
 * the start of the wall to its end through the openings, puts panels between, below and above
 * them, and lines the cut edges. A face that belongs to a room goes through DrawRoomSide, which
 * stacks the lower colour, ledges and wallpaper with the help of PaperedWall. Distances run along
 * the wall from its start and heights from Bottom; Place turns both into a point of the model.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

/// <summary>A straight wall with openings. Seen from its start, the outside is on the right.</summary>
public sealed class Wall(Vector2 from, Vector2 to)
{
    private readonly Vector3 _along = Vector3.Normalize(new Vector3(to.X - from.X, 0f, to.Y - from.Y));
    private readonly float _length = Vector2.Distance(from, to);

    public float Bottom { get; init; }

    public float Height { get; init; } = 3f;

    public float Thickness { get; init; } = 0.2f;

    public Color Outside { get; init; } = Palette.Cream;

    public Color Inside { get; init; } = Palette.Cream;

    /// <summary>Colour of the lower part of the inside; null for a plain wall.</summary>
    public Color? Dado { get; init; }

    /// <summary>
    /// Only counts for the Painted foot; the other styles bring their own height from
    /// EvenColorHeight.
    /// </summary>
    public float DadoHeight { get; init; } = 0.9f;

    /// <summary>Other colours of the lower part, for several rooms along the wall. Each ends at a distance in metres from the start.</summary>
    public IReadOnlyList<(float Until, Color Dado)> Dados { get; init; } = [];

    /// <summary>Whether there is a room on the wall's outside too.</summary>
    public bool IsIndoors { get; init; }

    /// <summary>For indoor walls only.</summary>
    public Color? OutsideDado { get; init; }

    public WallTrim? InsideTrim { get; init; }

    /// <summary>For indoor walls only.</summary>
    public WallTrim? OutsideTrim { get; init; }

    public Color Frame { get; init; } = Palette.White;

    public int LitWindowsOfTen { get; init; } = 6;

    public IReadOnlyList<Opening> Openings { get; init; } = [];

    internal float Length => _length;

    /// <summary>
    /// For a wall along +X this is -Z. The order of the two edges of a sheet depends on it: their
    /// cross product has to point away from the wall.
    /// </summary>
    private Vector3 Out => new(_along.Z, 0f, -_along.X);

    public void Draw(Model model)
    {
        float at = 0f;
        float solidFrom = 0f;
        // The position at only moves forward, so the openings must come by distance, whatever
        // their order in the list.
        foreach (var o in Openings.OrderBy(static o => o.Middle))
        {
            var (left, right) = (o.Middle - (o.Width / 2f), o.Middle + (o.Width / 2f));
            Panel(model, at, left, 0f, Height);
            Panel(model, left, right, 0f, o.Sill);
            Panel(model, left, right, o.Top, Height);
            Reveals(model, left, right, o);
            OpeningFill.Draw(model, this, o, Place(left, o.Sill), _along, Out);
            // An opening that isn't walkable stays inside the collision box. In a wall of 8 m, a
            // window from 1 to 2 m and a door from 4 to 5 m give boxes from 0 to 4 m and from 5 to
            // 8 m.
            if (o.IsWalkable)
            {
                AddSolid(model, solidFrom, left);
                solidFrom = right;
            }

            at = right;
        }

        Panel(model, at, _length, 0f, Height);
        AddSolid(model, solidFrom, _length);
        // The top is longer by half a thickness at both ends, like the outer faces, so that it
        // also covers the corners.
        model.Paint(Outside).Sheet(Place(-Thickness / 2f, Height) - (Out * Thickness / 2f), _along * (_length + Thickness), Out * Thickness);
    }

    /// <summary>A point in the middle of the wall's thickness.</summary>
    internal Vector3 Place(float along, float up) => new Vector3(from.X, Bottom + up, from.Y) + (_along * along);

    private void Panel(Model model, float left, float right, float low, float high)
    {
        if (right - left < 0.01f || high - low < 0.01f)
        {
            return;
        }

        // Outside, the walls at a corner must cover each other's ends.
        var half = Out * (Thickness / 2f);
        float start = left < 0.01f ? -Thickness / 2f : left;
        float end = right > _length - 0.01f ? _length + (Thickness / 2f) : right;
        if (IsIndoors)
        {
            // Runs from end to start, because DrawRoomSide takes the side it faces from the
            // direction of the width.
            DrawRoomSide(model, Place(end, low) + half, _along * (start - end), low, high, Outside, OutsideDado, OutsideTrim);
        }
        else
        {
            model.Paint(Outside).FineSheet(Place(start, low) + half, Vector3.UnitY * (high - low), _along * (end - start));
        }

        // The list must be in ascending order, because left moves on with each part drawn. With
        // ends at 2 and 5 m, a panel from 1 to 6 m gets the first colour up to 2, the second up to
        // 5 and Dado for the rest.
        foreach (var (until, dado) in Dados)
        {
            float middle = MathF.Min(until, right);
            if (middle - left > 0.01f)
            {
                DrawRoomSide(model, Place(left, low) - half, _along * (middle - left), low, high, Inside, dado, InsideTrim);
                left = middle;
            }
        }

        if (right - left > 0.01f)
        {
            DrawRoomSide(model, Place(left, low) - half, _along * (right - left), low, high, Inside, Dado, InsideTrim);
        }
    }

    private void DrawRoomSide(Model model, Vector3 corner, Vector3 width, float low, float high, Color color, Color? dado, WallTrim? trim)
    {
        // Walls of different directions get different tones, so that the corners of a room are visible.
        var along = Vector3.Normalize(width);
        // Gives 0.98 along +X, 0.86 along -X, 0.95 along +Z and 0.89 along -Z.
        float tone = 0.92f + (0.06f * along.X) + (0.03f * along.Z);
        var foot = trim?.Foot ?? WallFoot.Painted;
        // Clamping fits the wall's common colour height to this panel. With Boards (1.16 m), a
        // panel above a door of 2.1 m gets no lower colour, and one below a sill of 0.9 m is
        // coloured entirely. Panel has already made sure that low is less than high.
        float edge = dado is null ? low : Math.Clamp(PaperedWall.EvenColorHeight(foot, DadoHeight), low, high);
        if (edge - low > 0.01f)
        {
            model.Paint(dado!.Value.Shade(tone), Finish.Inner).FineSheet(corner, width, Vector3.UnitY * (edge - low));
            new PaperedWall(model, corner, width, low, edge, dado.Value.Shade(tone)).DrawFoot(foot);
        }

        if ((dado ?? (trim is null ? null : Palette.White)) is { } wood && low < 0.01f)
        {
            Ledge(model, corner, width, 0.09f, wood.Shade(tone * (dado is null ? 0.92f : 0.72f)));
        }

        // Below a window sill that cuts off the coloured part, high equals edge and there is no
        // rail.
        if (dado is { } rail && PaperedWall.HasRail(foot) && edge - low > 0.01f && high > edge)
        {
            Ledge(model, corner + (Vector3.UnitY * (edge - low - 0.05f)), width, 0.05f, rail.Shade(tone * 0.8f));
        }

        if (high - edge > 0.01f)
        {
            var above = corner + (Vector3.UnitY * (edge - low));
            model.Paint(color.Shade(tone), Finish.Inner).FineSheet(above, width, Vector3.UnitY * (high - edge));
            if (trim is { } finish)
            {
                var papered = new PaperedWall(model, above, width, edge, MathF.Min(high, finish.CeilingMetres), color.Shade(tone));
                papered.Cover(finish.Paper);
                if (dado is { } paint)
                {
                    papered.Crown(foot, paint.Shade(tone));
                }

                if (high > finish.CeilingMetres - 0.01f)
                {
                    Ledge(model, corner + (Vector3.UnitY * (finish.CeilingMetres - 0.1f - low)), width, 0.1f, Palette.White.Shade(tone * 0.97f));
                }
            }
        }
    }

    private static void Ledge(Model model, Vector3 corner, Vector3 width, float height, Color color)
    {
        var (up, off) = (Vector3.UnitY * height, Vector3.Normalize(Vector3.Cross(width, Vector3.UnitY)) * 0.025f);
        model.Paint(color, Finish.Inner).Sheet(corner + off, width, up);
        model.Paint(color.Shade(1.2f), Finish.Inner).Sheet(corner + up + off, width, -off);
    }

    private void Reveals(Model model, float left, float right, Opening o)
    {
        var up = Vector3.UnitY * (o.Top - o.Sill);
        for (int half = 0; half < 2; half++)
        {
            // The first half goes from the inner face to the middle of the wall, the second from
            // there to the outer face, so only the second can have the outdoor finish.
            var finish = half == 0 || IsIndoors ? Finish.Inner : Finish.Matte;
            var (deep, start) = (Out * Thickness / 2f, Out * (half - 1) * Thickness / 2f);
            var draft = model.Paint(Frame.Shade(finish == Finish.Inner ? 0.9f : 1f), finish);
            draft.Sheet(Place(left, o.Sill) + start, deep, up);
            draft.Sheet(Place(right, o.Sill) + start, up, deep);
            draft.Sheet(Place(left, o.Top) + start, deep, _along * o.Width);
            if (o.Sill > 0.01f)
            {
                draft.Sheet(Place(left, o.Sill) + start, _along * o.Width, deep);
            }
        }
    }

    private void AddSolid(Model model, float left, float right)
    {
        if (right - left > 0.02f)
        {
            model.Solids.Add(new Solid(
                Place((left + right) / 2f, Height / 2f), new Vector3(Thickness, Height, right - left), Angles.Look(_along), HasFootShade: true));
        }
    }
}
