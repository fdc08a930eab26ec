/*
 * Times the interface of a crowded example screen without a window: a complete layout, an idle
 * step with its picture, and scrolling through a long list. Median runs each action 500 times. The
 * list is added to the same screen after the first two measurements, so it doesn't weigh on them.
 */
using System.Diagnostics;
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Stage.Interface;

namespace Kobura.Bench.Topics;

internal sealed class Screens : ITopic
{
    public IEnumerable<Row> Measure()
    {
        using var world = new World(GameComposition.Catalogue());
        var screens = world.Interface;
        var shop = screens.Open<ExampleCrowded>();
        var theme = screens.Theme;
        int count = 0;
        double layout = Median(500, () =>
        {
            // Setting the theme makes the whole layout invalid.
            screens.Theme = theme;
            screens.Layout();
            count = shop.Root.Tree().Count();
        });
        // The count is filled in by the measured action, so this text must be built after the
        // median has been taken.
        yield return new Row($"Layout of {count} widgets, all anew", layout, "ms", 2d);
        yield return new Row("Step and picture of an idle screen", Median(500, () =>
        {
            world.Step(1f / 60f);
            screens.Paint();
        }), "ms", 0.05d);

        var list = new ScrollList { Height = 640f };
        shop.Root.Children.Add(list);
        list.Show(Enumerable.Range(0, 10_000).ToArray(), static i => new ListRow("person", $"Name {i}", "In the library"));
        screens.Layout();
        // The pointer has to be over the list for the scrolling to reach it, and its area is known
        // only after the layout.
        screens.MovePointer(list.Area.Center);
        yield return new Row("Scroll a list of 10,000 rows by a notch", Median(500, () =>
        {
            screens.ScrollPointer(new Vector2(0f, -60f));
            screens.Paint();
        }), "ms", 2d);
    }

    private static double Median(int times, Action act)
    {
        double[] all = new double[times];
        for (int i = 0; i < times; i++)
        {
            long began = Stopwatch.GetTimestamp();
            act();
            all[i] = Stopwatch.GetElapsedTime(began).TotalMilliseconds;
        }

        // Sorting makes the few slow first runs harmless: they end up at the top, far from index
        // 250.
        Array.Sort(all);
        return all[times / 2];
    }
}
