/*
 * Draws the stairs of one storey as a single model, with a flight up, a flight down, both or
 * neither. Draw first fixes the lowest and highest point from the two flags, then adds the walls,
 * the ceiling and the strip of floor at the entrance, and then the flights with their landings.
 * DrawFloor closes whatever part of the floor no flight needs. Painted shapes and solid boxes are
 * added separately, so a change to one has to be repeated in the other.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places.School;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Story;

/// <summary>The origin is the middle of the gap in the wall; players come from positive Z.</summary>
internal static class StairWell
{
    public const float Width = 4.2f;

    /// <summary>
    /// Each point lies where the first flight from the entrance floor reaches its landing: the way
    /// up runs on the left and the way down on the right. Z -4.4 is halfway between the landing's
    /// edge at -3.7 and the back wall at -5.1.
    /// </summary>
    public static readonly Vector3 UpperLanding = new(-1f, LandingHeight, -4.4f);
    public static readonly Vector3 LowerLanding = new(1f, -LandingHeight, -4.4f);

    private const float LandingHeight = SchoolPlan.Storey / 2f;

    private const float HalfWidth = Width / 2f;

    private const float FloorEdgeZ = -0.4f;

    private const float LandingEdgeZ = -3.7f;

    private const float BackWallZ = -5.1f;

    public static Model Draw(bool up, bool down, Color wall, Color dado)
    {
        var m = new Model();
        float low = down ? -SchoolPlan.Storey : 0f;
        // With a flight up, the shaft ends at the height of the next landing, half a storey above
        // the upper floor.
        float top = up ? SchoolPlan.Storey + LandingHeight : SchoolPlan.Storey - 0.2f;
        Walls(m, low, top, wall, dado, up || down);
        m.Paint(Palette.White, Finish.Inner).Ceiling(-HalfWidth, BackWallZ, HalfWidth, 0f, top);
        m.Paint(Palette.Cream, Finish.Linoleum).Floor(-HalfWidth, FloorEdgeZ, HalfWidth, 0f, 0.005f);
        m.Solid(new Vector3(-HalfWidth, -0.3f, FloorEdgeZ), new Vector3(HalfWidth, 0f, 0f));
        if (up)
        {
            Staircase.Flight(m, -HalfWidth, -0.06f, FloorEdgeZ, LandingEdgeZ, 0f, LandingHeight);
            Staircase.Flight(m, 0.06f, HalfWidth, LandingEdgeZ, FloorEdgeZ, LandingHeight, SchoolPlan.Storey);
            Landing(m, LandingHeight);

            // Closes the front above the gap in the wall, from 0.2 below the upper floor up to the
            // ceiling.
            m.Paint(wall.Shade(0.93f), Finish.Inner).Sheet(new Vector3(-HalfWidth, SchoolPlan.Storey - 0.2f, -0.02f), Vector3.UnitY * (LandingHeight + 0.2f), Vector3.UnitX * Width);
        }

        if (down)
        {
            Staircase.Flight(m, 0.06f, HalfWidth, LandingEdgeZ, FloorEdgeZ, -LandingHeight, 0f);
            Staircase.Flight(m, -HalfWidth, -0.06f, FloorEdgeZ, LandingEdgeZ, -SchoolPlan.Storey, -LandingHeight);
            Landing(m, -LandingHeight);
            m.Paint(Palette.StoneDark, Finish.Airy).Floor(-HalfWidth, BackWallZ, HalfWidth, 0f, low + 0.01f);
        }

        if (!down)
        {
            DrawFloor(m, -HalfWidth, HalfWidth);
        }
        else if (!up)
        {
            // With a flight down and none up, the left half gets a floor, and the right half stays
            // open because the flight down starts there.
            DrawFloor(m, -HalfWidth, 0f);
        }

        m.Lamp(new Vector3(0f, 2.4f, -2.4f), 7f, 0.8f, room: new Bounds(new Vector3(-HalfWidth, low, BackWallZ), new Vector3(HalfWidth, top, 0f)));
        return m;
    }

    private static void Walls(Model m, float low, float top, Color wall, Color dado, bool hasWindow)
    {
        // The corners run from the left front around the back to the right front, so wall 1 is the
        // back wall and the entrance side gets none.
        Vector2[] corners = [new(-HalfWidth, 0f), new(-HalfWidth, BackWallZ), new(HalfWidth, BackWallZ), new(HalfWidth, 0f)];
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
                Openings = i == 1 && hasWindow && top > SchoolPlan.Storey ? [new Opening(OpeningKind.Window, HalfWidth, 2f, LandingHeight + 1f - low, LandingHeight + 2.5f - low)] : [],
            }.Draw(m);
        }
    }

    private static void Landing(Model m, float y)
    {
        m.Paint(Palette.Cream, Finish.Airy).Block(new Vector3(-HalfWidth, y - 0.18f, BackWallZ), new Vector3(HalfWidth, y, LandingEdgeZ));
        m.Solid(new Vector3(-HalfWidth, y - 0.18f, BackWallZ), new Vector3(HalfWidth, y, LandingEdgeZ));
    }

    private static void DrawFloor(Model m, float minX, float maxX)
    {
        m.Paint(Palette.Cream, Finish.Linoleum).Floor(minX, BackWallZ, maxX, FloorEdgeZ, 0.005f);
        m.Solid(new Vector3(minX, -0.3f, BackWallZ), new Vector3(maxX, 0f, FloorEdgeZ));
    }
}
