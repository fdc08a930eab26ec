/*
 * Expands a single class line into a complete school room, with its walls, windows, curtains,
 * doors, signs and furniture, and names the floors beside a staircase. AddClass fills the same
 * lists that separate room, window and door lines would fill, and leaves the drawing to actions
 * that run later. NameStairs is itself such a drawing step, queued by AddStairs.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places.School;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Story;

public sealed partial class PlacePlan
{
    /// <summary>Adds a furnished school room: <c>class = 1-A -23.5 0 ClassRooms.FirstA curtain:Sky</c>.</summary>
    private void AddClass(PlanLine line)
    {
        var (x, z) = (line.Number(1), line.Number(2));
        float width = line.Number("width", SchoolPlan.RoomWidth);
        float depth = SchoolPlan.RoomDepth;
        _rooms.Add(new PlanRoom(line[0], new Vector2(x, z), new Vector2(x + width, z + depth), line));
        var curtain = line.Color("curtain", Palette.Sky);
        // One window for about each 2.75 of width: a width of 11 gives 4.
        int windows = (int)MathF.Round(width / 2.75f);
        for (int i = 0; i < windows; i++)
        {
            // Rooms narrower than 10 use fixed steps of 2.62 from 1.5 on. Wider ones put each
            // window in the middle of an equal share: for a width of 11 with 4 windows, at 1.375,
            // 4.125, 6.875 and 9.625.
            float at = width < 10f ? x + 1.5f + (i * 2.62f) : x + (width * (i + 0.5f) / windows);
            _holes.Add(new Hole(new Vector2(at, z), static along => Opening.Window(along, 2f)));
            LetMoonIn(new Vector2(at, z), 2f, hasCurtain: true);
            _currentThings.Add(m => Daylight.Draw(m, new Vector3(at, 0f, z + 0.1f), 2f, curtain));
        }

        float north = z + depth;
        // With "doors" set to none, the wall at the far end of the depth also loses the pane
        // between the doors and both room signs.
        if (line.Option("doors") != "none")
        {
            _holes.Add(new Hole(new Vector2(x + 1.3f, north), Opening.Sliding));
            _holes.Add(new Hole(new Vector2(x + width - 1.3f, north), Opening.Sliding));
            _holes.Add(new Hole(new Vector2(x + (width / 2f), north), at => new Opening(OpeningKind.ShopWindow, at, width - 5f, 1.1f, 2.3f)));
            string name = line.Words.Length > 0 ? line.Words : line[0];
            _currentThings.Add(m => SchoolSigns.Room(m, name, new Vector3(x + 2.2f, 0f, north), line.Color("tone", Palette.Teal)));
            _currentThings.Add(m => SchoolSigns.Room(m, name, new Vector3(x + width - 2.2f, 0f, north), line.Color("tone", Palette.Teal)));
        }

        // The fourth value names the furniture model. It is looked up while drawing, so a wrong
        // name fails only then.
        _currentThings.Add(m => m.Put(Kit.Find(line[3]) ?? throw line.Fault($"names \"{line[3]}\", which doesn't exist"), new Vector3(x, 0f, z + 0.15f)));
    }

    private static void NameStairs(Model m, PlanLine line, Vector3 at, float yaw)
    {
        var (higher, lower, tone) = (line.Option("higher"), line.Option("lower"), line.Color("tone", Palette.Teal));
        var turn = Angles.ToRotation(0f, yaw, 0f);
        foreach (var (floor, goesUp) in (ReadOnlySpan<(string, bool)>)[(higher, true), (lower, false)])
        {
            if (floor.Length > 0)
            {
                // The offsets are turned with the stairs, which puts the sign for going up on the
                // same side as the upward flight in AddStairs, and the other one opposite.
                m.Put(SchoolSigns.Flight(floor, goesUp, tone), at + Vector3.Transform(new Vector3(goesUp ? -1.05f : 1.05f, 2.5f, 0.05f), turn), yaw);
            }
        }

        // Stairs without any floor names get no common sign either.
        if (higher.Length + lower.Length > 0)
        {
            SchoolSigns.Stairs(m, higher, lower, at + Vector3.Transform(new Vector3((StairWell.Width / 2f) + 0.15f, 0f, 0f), turn), tone, yaw == 180f ? -1f : 1f);
        }
    }
}
