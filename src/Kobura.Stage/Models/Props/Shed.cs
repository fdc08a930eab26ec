/*
 * Draws a wooden shed with a doorway, a sloping roof, a shelf with flower pots, a lamp and two
 * things placed by template name. Draw derives the walls from the size constants. They go through
 * Board, which pairs each visible box with a solid of the same size, and the front is split in two
 * so that the doorway stays free of wall solids.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

public static class Shed
{
    private const float Width = 3.4f, Depth = 2.8f, Height = 2.35f, WallThickness = 0.1f, DoorwayWidth = 1.2f;

    public static readonly Prop Prop = new(Draw);

    [Template("props/shed")]
    public static void Build(SceneObject it) => Prop.Build(it);

    private static void Draw(Model m)
    {
        var (half, front) = (Width / 2f, Depth / 2f);
        // Two pieces of (3.4 - 1.2) / 2 = 1.1 fill the front beside the doorway, each centred 1.15
        // from the middle.
        float side = (Width - DoorwayWidth) / 2f;
        m.Post(Palette.Stone, 0f, 0f, 0f, Width + 0.2f, 0.06f, Depth + 0.2f);
        foreach (float way in (ReadOnlySpan<float>)[-1f, 1f])
        {
            Board(m, new Vector3(way * (half - (WallThickness / 2f)), 0f, 0f), WallThickness, Depth, Height);
            Board(m, new Vector3(way * ((DoorwayWidth + side) / 2f), 0f, front - (WallThickness / 2f)), side, WallThickness, Height);
            m.Post(Palette.White, way * (DoorwayWidth / 2f + 0.04f), 0.06f, front, 0.1f, 2.1f, 0.14f);
        }

        Board(m, new Vector3(0f, 0f, (WallThickness / 2f) - front), Width, WallThickness, Height);
        m.Post(Palette.Wood, 0f, 2.14f, front - (WallThickness / 2f), DoorwayWidth, Height - 2.14f, WallThickness);
        m.Post(Palette.White, 0f, 2.12f, front, DoorwayWidth + 0.26f, 0.1f, 0.14f);

        // The roof starts at 2.3 behind the back wall and climbs 0.45 over a depth of 3.5. Above
        // the front at z 1.4 it has reached about 2.69, which is Height + Rise, so the slope and
        // Rise must change together.
        m.Paint(Palette.RoofBlue).Plate(
            new Vector3(-half - 0.25f, Height - 0.05f, -front - 0.25f), Vector3.UnitX * (Width + 0.5f),
            new Vector3(0f, 0.45f, Depth + 0.7f), Vector3.UnitY * 0.08f);
        // Metres by which the front wall is higher than the back wall.
        const float Rise = 0.34f;
        m.Post(Palette.Wood, 0f, Height, front - (WallThickness / 2f), Width, Rise, WallThickness);
        foreach (float x in (ReadOnlySpan<float>)[-half, -half + WallThickness, half - WallThickness, half])
        {
            // The outer sheets face away from the shed and the inner ones into it, so the sloping
            // part looks as thick as the wall below.
            var n = Vector3.UnitX * (MathF.Abs(x) < half ? -MathF.Sign(x) : MathF.Sign(x));
            var wall = m.Paint(Palette.Wood);
            wall.Triangle(wall.Corner(new Vector3(x, Height, -front), n), wall.Corner(new Vector3(x, Height, front), n), wall.Corner(new Vector3(x, Height + Rise, front), n));
        }

        m.Post(Palette.WoodLight, -half + 0.35f, 0.9f, -0.2f, 0.5f, 0.04f, Depth - 0.9f);
        m.Put(FlowerPot.Prop, new Vector3(-half + 0.35f, 0.94f, -0.7f));
        m.Put(FlowerPot.Prop, new Vector3(-half + 0.35f, 0.94f, 0.1f), 40f, 0.8f);
        m.Lamp(new Vector3(0f, 2f, 0f), 4f, 0.6f);
        m.Thing("places/locked-door", new Vector3(0f, 0.03f, front - (WallThickness / 2f)));
        m.Thing("props/robot", new Vector3(0.75f, 0.06f, -0.7f), 20f);
    }

    /// <summary>
    /// Takes depth before height, while Post and SolidPost take height before depth.
    /// </summary>
    private static void Board(Model m, Vector3 foot, float width, float depth, float height)
    {
        m.Post(Palette.Wood, foot.X, foot.Y, foot.Z, width, height, depth);
        m.SolidPost(foot, width, height, depth);
    }
}
