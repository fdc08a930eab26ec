using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places.School;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Story;

/// <summary>
/// Stairs behind a gap in a wall, up, down or both. The origin is the middle of the gap; the floor from which players come is ahead (Z).
/// </summary>
internal static class StairWell
{
    public const float Width = 4.2f;

    public static readonly Vector3 Above = new(-1f, Half, -4.4f);
    public static readonly Vector3 Below = new(1f, -Half, -4.4f);

    private const float Half = SchoolPlan.Storey / 2f;

    private const float Wide = Width / 2f;

    private const float First = -0.4f;

    private const float Last = -3.7f;

    private const float Back = -5.1f;

    public static Model Draw(bool up, bool down, Color wall, Color dado)
    {
        var m = new Model();
        float low = down ? -SchoolPlan.Storey : 0f;
        float top = up ? SchoolPlan.Storey + Half : SchoolPlan.Storey - 0.2f;
        Walls(m, low, top, wall, dado, up || down);
        m.Paint(Palette.White, Finish.Inner).Ceiling(-Wide, Back, Wide, 0f, top);
        m.Paint(Palette.Cream, Finish.Linoleum).Floor(-Wide, First, Wide, 0f, 0.005f);
        m.Solid(new Vector3(-Wide, -0.3f, First), new Vector3(Wide, 0f, 0f));
        if (up)
        {
            Staircase.Flight(m, -Wide, -0.06f, First, Last, 0f, Half);
            Staircase.Flight(m, 0.06f, Wide, Last, First, Half, SchoolPlan.Storey);
            Landing(m, Half);

            // The wall of the next floor is visible above the gap.
            m.Paint(wall.Shade(0.93f), Finish.Inner).Sheet(new Vector3(-Wide, SchoolPlan.Storey - 0.2f, -0.02f), Vector3.UnitY * (Half + 0.2f), Vector3.UnitX * Width);
        }

        if (down)
        {
            Staircase.Flight(m, 0.06f, Wide, Last, First, -Half, 0f);
            Staircase.Flight(m, -Wide, -0.06f, First, Last, -SchoolPlan.Storey, -Half);
            Landing(m, -Half);
            m.Paint(Palette.StoneDark, Finish.Airy).Floor(-Wide, Back, Wide, 0f, low + 0.01f);
        }

        if (!down)
        {
            Ground(m, -Wide, Wide);
        }
        else if (!up)
        {
            Ground(m, -Wide, 0f);
        }

        m.Lamp(new Vector3(0f, 2.4f, -2.4f), 7f, 0.8f, room: new Bounds(new Vector3(-Wide, low, Back), new Vector3(Wide, top, 0f)));
        return m;
    }

    private static void Walls(Model m, float low, float top, Color wall, Color dado, bool hasWindow)
    {
        Vector2[] corners = [new(-Wide, 0f), new(-Wide, Back), new(Wide, Back), new(Wide, 0f)];
        for (int i = 0; i < 3; i++)
        {
            new Wall(corners[i], corners[i + 1])
            {
                Bottom = low,
                Height = top - low,
                Thickness = 0.12f,
                Inside = wall,
                Dado = dado,
                DadoHeight = 0.9f,
                Openings = i == 1 && hasWindow && top > SchoolPlan.Storey ? [new Opening(OpeningKind.Window, Wide, 2f, Half + 1f - low, Half + 2.5f - low)] : [],
            }.Draw(m);
        }
    }

    private static void Landing(Model m, float y)
    {
        m.Paint(Palette.Cream, Finish.Airy).Block(new Vector3(-Wide, y - 0.18f, Back), new Vector3(Wide, y, Last));
        m.Solid(new Vector3(-Wide, y - 0.18f, Back), new Vector3(Wide, y, Last));
    }

    private static void Ground(Model m, float minX, float maxX)
    {
        m.Paint(Palette.Cream, Finish.Linoleum).Floor(minX, Back, maxX, First, 0.005f);
        m.Solid(new Vector3(minX, -0.3f, Back), new Vector3(maxX, 0f, First));
    }
}
