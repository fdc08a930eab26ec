using Kobura.Engine;

namespace Kobura.Tour;

/// <summary>Where players belong together.</summary>
internal static class SocialStops
{
    [Stop(36)]
    public static void BelongingTogether(Guide g)
    {
        g.Click("More");
        g.Click("Fashion contest");
        g.Watch(2f);
        g.Picture("fashion-contest");
        g.Press(Key.Escape);
        g.Click("Clans");
        g.Watch(1f);
        g.Picture("clans");
        g.Press(Key.Escape);
        g.Click("Friendship");
        g.Watch(1f);
        g.Picture("friendship");
        g.Press(Key.Escape);
        g.Press(Key.Escape);
    }
}
