/*
 * Brings pets and rides into view one after the other and measures how far each arrival holds up a
 * frame.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Rides;
using Kobura.Stage.Things;

namespace Kobura.Bench.Topics;

internal sealed class NewPetsAndRides : ITopic
{
    private const double GoalMilliseconds = 20d;

    public IEnumerable<Row> Measure()
    {
        using var game = new PlayedGame(Path.Combine(Path.GetTempPath(), "kobura-bench-pets"));
        var frames = new FrameWatch(game.Window);
        // One below and five along z from the first camera, in the camera's own directions.
        var place = game.World.Live<Camera>()[0].Transform.Point(new Vector3(0f, -1f, 5f));
        foreach (var (what, template) in new[]
        {
            ("first pet", PetKind.All[0].Template), ("other pet", PetKind.All[40].Template),
            ("first horse", "Car Items/HORSE_PLUS_AI"), ("first dragon", "Car Items/DRAGON_AI"), ("first centipede", "Car Items/CENTIPEDE_AI"),
            ("first car", "Car Items/SPORT_CAR"),
        })
        {
            // Two quiet seconds keep the work for the last arrival out of the next one.
            frames.For(2d);
            SceneObject? it = null;
            // The first check spawns the thing and later checks reuse it. Without an Animal below
            // it, All is true at once and the wait does not last for a body.
            double held = frames.Until(() => (it ??= game.World.Spawn(template, place)).AllBelow<Animal>().All(static a => a.HasBody));
            yield return new Row($"The {what} holds up a frame by", held, "ms", GoalMilliseconds);
            it!.Destroy();
        }
    }
}
