/*
 * Builds test scenes that show a row of seats with people on them, seen from different angles and
 * with different things worn. Each template calls one of the private Build methods; the shorter
 * one fills in the standard list of seats, and the longer one does the work. That one spawns each
 * prop, creates people in front of its seats, dresses them and lets a Sitter seat them.
 */
using Kobura.Engine;
using Kobura.Stage.Models;
using Kobura.Stage.People;

namespace Kobura.Game.Places;

/// <summary>Shows people on seats, to check that nobody floats above a seat or sinks into it.</summary>
internal static class SeatGallery
{
    private static readonly string[] Seats = ["props/chair", "props/bench", "props/sofa", "props/swing", "props/cafe-table", "props/piano", "props/low-table"];

    [Template("gallery-seats")]
    public static void Build(SceneObject it) => Build(it, 40f);

    [Template("gallery-seats-side")]
    public static void BuildFromAside(SceneObject it) => Build(it, 88f);

    [Template("gallery-seats-tables")]
    public static void BuildTables(SceneObject it) => Build(it, 60f, ["props/cafe-table", "props/low-table"], []);

    [Template("gallery-seats-worn")]
    public static void BuildWorn(SceneObject it) => Build(it, 88f, "backpack", "tail-cat", "wing-angel-small");

    [Template("gallery-seats-tails")]
    public static void BuildTails(SceneObject it) => Build(it, 215f, "tail-fox");

    private static void Build(SceneObject it, float turn, params string[] pieces) => Build(it, turn, Seats, pieces);

    private static void Build(SceneObject it, float turn, string[] seats, params string[] pieces)
    {
        float x = 0f;
        foreach (string name in seats)
        {
            var holder = it.AddChild(name, new(x, 0f, 0f), new(0f, turn, 0f));
            var thing = it.World.Spawn(name);
            // The prop keeps its local placement, so it takes over the holder's position and turn.
            thing.Transform.SetParent(holder.Transform, keepWorld: false);
            x -= 1.9f;
            int number = 0;
            // At most two seats of a prop are filled.
            foreach (var seat in thing.AllBelow<Seat>().Take(2))
            {
                var person = it.AddChild("sitter", (seat.Transform.Position + (seat.Transform.Forward * 0.45f)) with { Y = 0f });
                // The counter goes up inside this call, so the style below uses the new value: 0
                // for the first person and 0.1 for the second.
                var built = PersonBuilder.Build(person, Students.Look((number++ * 7) + (int)(-x * 2f)));
                foreach (string piece in pieces)
                {
                    person.GetOrAdd<Worn>().PutOn(piece, piece);
                }

                built.Finish();
                person.Get<Animator>()!.SetFloat(PersonController.SittingStyleParameter, number * 0.1f - 0.1f);
                // Comes last, because sitting reads the worn things' depth and the sitting style.
                person.Add<Sitter>().SitDown(seat);
            }
        }
    }
}
