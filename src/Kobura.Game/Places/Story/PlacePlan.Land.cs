/*
 * Reads the outdoor side of a plan and turns it into ground, sea, planting and colliders. Lines
 * for land, hills, levels, ways, sea and border are gathered first; MakeLand then joins them into
 * one Land, which stays null if there is no land line. Planting lines become drawing actions that
 * run when an area is modelled, so they can stand on the finished ground through GroundHeight.
 * DrawLand later gives the visible ground, and AddLandColliders the surface to walk on, the
 * swimming trigger and the invisible walls.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places.Maps;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Story;

public sealed partial class PlacePlan
{
    private readonly List<(Vector2 Middle, float Wide, float High)> _hills = [];
    private readonly List<Level> _levels = [];
    private readonly List<Way> _ways = [];
    private readonly List<Vector2> _border = [];
    /// <summary>
    /// Kept as a whole line since DrawLand reads its options again after MakeLand. If a plan has
    /// several land lines, the last one counts.
    /// </summary>
    private PlanLine? _landLine;

    private float? _seaHeight;
    private Land? _land;

    public bool IsOutside => _land is not null;

    /// <summary>
    /// Returns false for a field that isn't about the ground, and the constructor passes exactly
    /// those lines on to the later readers.
    /// </summary>
    private bool TryReadLand(PlanLine line)
    {
        switch (line.Field)
        {
            case "land":
                _landLine = line;
                return true;
            case "hill":
                _hills.Add((line.Point(0), line.Number(2), line.Number(3)));
                return true;
            case "level":
                _levels.Add(new Level(line.Point(0), line.Number(2), line.Number(3), line.Number("slope", 6f)));
                return true;
            case "way":
                // The first number stands alone and the rest are taken in pairs: a Count of 7
                // gives (7 - 1) / 2 = 3 points, read from 1, 3 and 5. A last value without a
                // partner is dropped.
                _ways.Add(new Way(line.Number(0), [.. Enumerable.Range(0, (line.Count - 1) / 2).Select(i => line.Point(1 + (i * 2)))])
                {
                    Color = line.Color("color", Palette.Sand),
                    EdgeColor = line.Option("edge") == "none" ? null : line.Color("edge", Palette.Stone),
                    DrawingOrder = line.Number("lift", 0.03f),
                    Finish = Enum.Parse<Finish>(line.Option("finish", nameof(Finish.Airy))),
                });
                return true;
            case "sea":
                _seaHeight = line.Number(0);
                return true;
            case "border":
                // Several border lines add up to one outline, in the order of the text.
                _border.AddRange(Enumerable.Range(0, line.Count / 2).Select(i => line.Point(i * 2)));
                return true;
            default:
                return false;
        }
    }

    /// <summary>
    /// Needs all lines to have gone through TryReadLand, so hills and ways may stand before or
    /// after the land line in the text.
    /// </summary>
    private Land? MakeLand()
    {
        if (_landLine is not { } line)
        {
            return null;
        }

        float height = line.Number("height", 1f);
        float rough = line.Number("rough", 0.4f);
        var (low, high) = (line.Color("low", Palette.GrassDeep), line.Color("high", Palette.Grass));
        // The natural height is the base height, a wave of at most "rough" up or down, and a bell
        // for each hill. A hill adds its full High at its middle and about 37 % of it (1/e) at the
        // distance Wide.
        return new Land(line.Number(0), line.Number(1), line.Number(2), line.Number(3), line.Number("cell", 2.2f))
        {
            NaturalHeight = (x, z) => height + (rough * MathF.Sin(x * 0.13f) * MathF.Cos(z * 0.11f))
                + _hills.Sum(h => h.High * MathF.Exp(-Vector2.DistanceSquared(new Vector2(x, z), h.Middle) / (h.Wide * h.Wide))),
            Colors = (at, up) =>
            {
                float tone = 0.5f + (0.5f * MathF.Sin((at.X * 0.11f) + (1.7f * MathF.Sin(at.Z * 0.07f))));
                var green = Color.Lerp(low, high, tone);
                // Near the sea the ground is sand up to 0.7 above the water and fully green from
                // 1.05 on. With the sea at 0, a height of 0.875 gives (0.875 - 0.7) / 0.35 = 0.5,
                // an even mix.
                var dry = _seaHeight is { } sea ? Color.Lerp(Palette.Sand, green, Math.Clamp((at.Y - sea - 0.7f) / 0.35f, 0f, 1f)) : green;
                // Steep ground shows stone: all stone where up.Y is 0.66 or less, half at 0.72,
                // none from 0.78 on.
                return Color.Lerp(Palette.StoneDark, dry, Math.Clamp((up.Y - 0.66f) / 0.12f, 0f, 1f));
            },
            Levels = _levels,
            Ways = _ways,
        };
    }

    /// <summary>
    /// Gives 0 when there is no land, which makes 0 the floor of indoor plans. It also gives 0
    /// until MakeLand has run.
    /// </summary>
    private float GroundHeight(float x, float z) => _land?.GroundAt(x, z).Y ?? 0f;

    private bool TryReadPlanting(PlanLine line)
    {
        switch (line.Field)
        {
            case "trees":
                // Trees need ground more than 1 above the sea. Without a sea the limit is -9 + 1 =
                // -8.
                _currentThings.Add(m => new Planting(_land!, m).PlantTrees(
                    line.Words.Split(' '), line.Point(0), line.Point(2), (int)line.Number(4), (int)line.Number(5, 1f), at => at.Y > (_seaHeight ?? -9f) + 1f, line.Number("size", 1f)));
                return true;
            case "tufts":
                _currentThings.Add(m => new Planting(_land!, m).Tufts(line.Point(0), line.Point(2), (int)line.Number(4), (int)line.Number(5, 1f), at => at.Y > (_seaHeight ?? -9f) + 1f));
                return true;
            case "row":
                _currentThings.Add(m => DrawRow(m, line));
                return true;
            case "sign":
                // Each part between commas is cut at its last blank, so "Old Mill 2.5" becomes the
                // name "Old Mill" and the number 2.5. A part without a blank makes the slicing
                // throw.
                _currentThings.Add(m => Town.Signpost.Draw(m, At(line, 0), [.. line.Words.Split(',', StringSplitOptions.TrimEntries)
                    .Select(static w => (w[..w.LastIndexOf(' ')], float.Parse(w[w.LastIndexOf(' ')..], System.Globalization.CultureInfo.InvariantCulture)))]));
                return true;
            case "round":
                _currentThings.Add(m => new Planting(_land!, m).PutRoundPlace(line.Number(0), line.Number(1), line.Number(2), line.Has("color") ? line.Color("color", Palette.Sand) : null));
                return true;
            case "fence":
                _currentThings.Add(m => DrawFence(m, line.Point(0), line.Point(2)));
                return true;
            default:
                return false;
        }
    }

    private void DrawFence(Model m, Vector2 from, Vector2 to)
    {
        const float Step = 10f;
        // Rounding down makes pieces of 10 up to just under 20 long: a fence of 47 gets 4 pieces
        // of 11.75. A fence shorter than 10 is a single piece.
        int steps = Math.Max(1, (int)(Vector2.Distance(from, to) / Step));
        for (int i = 0; i < steps; i++)
        {
            var (a, b) = (Vector2.Lerp(from, to, (float)i / steps), Vector2.Lerp(from, to, (i + 1f) / steps));
            var piece = new Model();
            School.SchoolFence.Draw(piece, a, b);
            // Each piece stays level at the height of its lower end, so that on a slope it doesn't
            // hover there.
            m.Put(piece, new Vector3(0f, MathF.Min(GroundHeight(a.X, a.Y), GroundHeight(b.X, b.Y)), 0f));
        }
    }

    private void DrawRow(Model m, PlanLine line)
    {
        var (from, to) = (line.Point(1), line.Point(3));
        int count = Math.Max(1, (int)line.Number(5));
        for (int i = 0; i < count; i++)
        {
            // The first and last things stand exactly on the two ends: 5 things are at 0, 0.25,
            // 0.5, 0.75 and 1. A single one goes to the middle, which also avoids dividing by
            // zero.
            var at = Vector2.Lerp(from, to, count == 1 ? 0.5f : (float)i / (count - 1));
            var place = new Vector3(at.X, GroundHeight(at.X, at.Y) + line.Number("up"), at.Y);
            // A name with a slash is drawn through Thing; other names must be known to Kit. Either
            // way "turn" adds up along the row, so a start of 90 with a turn of 15 gives 90, 105,
            // 120.
            if (line[0].Contains('/'))
            {
                m.Thing(line[0], place, line.Number(6, 0f) + (i * line.Number("turn")), line.Number("size", 1f));
            }
            else
            {
                m.Put(FindModel(line), place, line.Number(6, 0f) + (i * line.Number("turn")), line.Number("size", 1f));
            }
        }
    }

    /// <summary>
    /// Called from drawing actions, so a wrong name throws when the model is drawn and not when the
    /// plan is read.
    /// </summary>
    private static Model FindModel(PlanLine line) => Kit.Find(line[0]) ?? throw line.Fault($"names \"{line[0]}\", which doesn't exist");

    private Model DrawLand()
    {
        var m = _land!.Draw();
        if (_seaHeight is { } sea)
        {
            m.Paint(Palette.Sky, Finish.Water).Floor(-420f, -420f, 420f, 420f, sea, 60f);
        }
        else
        {
            // Without a sea, a wide floor in the land's low colour goes on beyond its edges. It
            // lies 0.3 below the deepest wave, by default at 1 - 0.4 - 0.3 = 0.3, so the waves
            // don't dip under it.
            m.Paint(_landLine!.Color("low", Palette.GrassDeep)).Floor(-420f, -420f, 420f, 420f, _landLine.Number("height", 1f) - _landLine.Number("rough", 0.4f) - 0.3f, 60f);
        }

        return m;
    }

    private void AddLandColliders(Scene scene)
    {
        scene.Add("Ground").Add<MeshCollider>(c => c.Mesh = _land!.Surface());
        if (_seaHeight is { } sea)
        {
            Player.TriggerSwimming.AddTo(scene, new Vector3(_land!.Min.X, sea - 9f, _land.Min.Y), new Vector3(_land.Max.X, sea, _land.Max.Y));
        }

        var (low, high) = (_land!.Min + new Vector2(4f), _land.Max - new Vector2(4f));
        // Fewer than three border points enclose nothing, so a rectangle 4 inside the land's edges
        // takes their place.
        Vector2[] line = _border.Count > 2 ? [.. _border] : [low, new(high.X, low.Y), high, new(low.X, high.Y)];
        var border = scene.Add(Places.Spots.BorderName);
        for (int i = 0; i < line.Length; i++)
        {
            // The remainder leads the last point back to the first and closes the outline.
            var (a, b) = (line[i], line[(i + 1) % line.Length]);
            var way = new Vector3(b.X - a.X, 0f, b.Y - a.Y);
            // Halving gives the middle between both ends and also turns the 20 into 10, so the box
            // of height 60 reaches from -20 to 40.
            var piece = border.AddChild("Piece", new Vector3(a.X + b.X, 20f, a.Y + b.Y) / 2f);
            piece.Transform.LocalRotation = Angles.Look(way);
            // The long side lies along Z, which Look turns towards the next point. The extra 0.4
            // lets each piece reach 0.2 past both ends, leaving no gap at the corners.
            piece.Add<BoxCollider>(c => c.Size = new Vector3(0.4f, 60f, way.Length() + 0.4f));
        }
    }
}
