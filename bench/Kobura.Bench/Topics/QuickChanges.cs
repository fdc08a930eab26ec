/*
 * Gives one person up to 20 uniforms in quick succession and reports what the frame watch measures
 * until the last look is visible. The first look is awaited beforehand, so that it isn't part of
 * the result.
 */
using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Stage.People;

namespace Kobura.Bench.Topics;

internal sealed class QuickChanges : ITopic
{
    private const int Changes = 20;

    public IEnumerable<Row> Measure()
    {
        using var game = new PlayedGame(Path.Combine(Path.GetTempPath(), "kobura-bench"));
        var person = game.World.All<Person>().First();
        person.Look = person.Look.With("doll");
        var uniforms = Wearables.All.Where(static w => w.key.StartsWith("MIMZU_", StringComparison.Ordinal))
            .Select(static w => w.textureLink.Split('/')[^1]).Take(Changes).ToArray();
        var frames = new FrameWatch(game.Window);
        frames.Until(() => person.IsLookVisible);
        int change = 0;
        // Each call sets one uniform and answers false, even if a look is visible already.
        // Visibility counts after the last change.
        double held = frames.Until(() =>
        {
            if (change < uniforms.Length)
            {
                person.Look = person.Look with { Outfit = uniforms[change++] };
                return false;
            }

            return person.IsLookVisible;
        });
        yield return new Row($"{Changes} quick changes of uniform hold up a frame by", held, "ms", 20);
    }
}
