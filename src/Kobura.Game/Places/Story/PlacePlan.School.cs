using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places.Building;
using Kobura.Game.Places.School;

namespace Kobura.Game.Places.Story;

public sealed partial class PlacePlan
{
    /// <summary>
    /// A ready furnished room of a school floor: <c>class = 1-A -23.5 0 ClassRooms.FirstA curtain:Sky</c>. It has windows to
    /// the south and two sliding doors to the corridor in the north, with its name over them.
    /// </summary>
    private void AddClass(PlanLine line)
    {
        var (x, z) = (line.Number(1), line.Number(2));
        float width = line.Number("width", SchoolPlan.RoomWidth);
        float depth = SchoolPlan.RoomDepth;
        _rooms.Add(new PlanRoom(line[0], new Vector2(x, z), new Vector2(x + width, z + depth), line));
        var curtain = line.Color("curtain", Palette.Sky);
        int windows = (int)MathF.Round(width / 2.75f);
        for (int i = 0; i < windows; i++)
        {
            float at = width < 10f ? x + 1.5f + (i * 2.62f) : x + (width * (i + 0.5f) / windows);
            _holes.Add(new Hole(new Vector2(at, z), static along => Opening.Window(along, 2f)));
            LetMoonIn(new Vector2(at, z));
            _furniture.Add(m => Daylight.Draw(m, new Vector3(at, 0f, z + 0.1f), 2f, curtain));
        }

        float north = z + depth;
        if (line.Option("doors") != "none")
        {
            _holes.Add(new Hole(new Vector2(x + 1.3f, north), Opening.Sliding));
            _holes.Add(new Hole(new Vector2(x + width - 1.3f, north), Opening.Sliding));
            _holes.Add(new Hole(new Vector2(x + (width / 2f), north), at => new Opening(OpeningKind.ShopWindow, at, width - 5f, 1.1f, 2.3f)));
            string name = line.Words.Length > 0 ? line.Words : line[0];
            _furniture.Add(m => NameDoors(m, name, new Vector3(x + 2.2f, 0f, north), line.Color("tone", Palette.Teal)));
            _furniture.Add(m => NameDoors(m, name, new Vector3(x + width - 2.2f, 0f, north), line.Color("tone", Palette.Teal)));
        }

        _furniture.Add(m => m.Put(Kit.Find(line[3]) ?? throw line.Fault($"names \"{line[3]}\", which doesn't exist"), new Vector3(x, 0f, z + 0.15f)));
    }

    /// <summary>A board that stands out over a door, so that one reads it from far along the corridor.</summary>
    private static void NameDoors(Model m, string name, Vector3 door, Color tone)
    {
        float width = Lettering.Width(name, 0.2f) + 0.24f;
        var at = door + new Vector3(0f, 2.3f, 0.12f + (width / 2f));
        m.Post(tone, at.X, at.Y, at.Z, 0.05f, 0.36f, width, 0.01f).Post(Palette.White, at.X, at.Y + 0.035f, at.Z, 0.06f, 0.29f, width - 0.07f);
        foreach (float side in (ReadOnlySpan<float>)[-90f, 90f])
        {
            var text = new Model();
            Lettering.Write(text, name, new Vector3(0f, 0.18f, 0.032f), 0.2f, Palette.Navy);
            m.Put(text, at, side);
        }
    }
}
