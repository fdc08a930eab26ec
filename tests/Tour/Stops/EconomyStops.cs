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
        g.Press(Key.Escape);
    }
}
