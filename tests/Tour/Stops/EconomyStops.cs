using Kobura.Engine;

namespace Kobura.Tour;

/// <summary>What is earned and what it buys.</summary>
internal static class EconomyStops
{
    [Stop(25)]
    public static void Earning(Guide g)
    {
        g.Click("More");
        g.Click("Welcome");
        g.Picture("welcome-points");
        g.Click("collect");
        g.Picture("collected");
        g.Click("to-wheel");
        g.Click("spin");
        g.Watch(2f);
        g.Picture("wheel-turns");
        g.Watch(4f);
        g.Picture("wheel-won");
        g.Press(Key.Escape);
        g.Press(Key.Escape);
        g.Click("More");
        g.Click("Prize wheel");
        g.Click("spin");
        g.Watch(12f);
        g.Picture("prize-wheel");
    }

    [Stop(26)]
    public static void RunesAndSigns(Guide g)
    {
        g.Click("More");
        g.Click("Runes");
        g.Picture("rune-tasks");
        g.Click("Signs");
        g.Click("sign-1");
        g.Picture("signs");
        g.Click("Colours");
        g.Picture("sign-colours");
    }
}
