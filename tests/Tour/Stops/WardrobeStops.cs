/*
 * Shows the wardrobe in two stops, one for the player's own looks and one for the classmates. Both
 * click a shelf, then a thing on it, and wait for the figure to change before a picture.
 */
using Kobura.Engine;

namespace Kobura.Tour;

internal static class WardrobeStops
{
    [Stop(25)]
    public static void Wardrobe(Guide g)
    {
        g.Click("Looks");
        g.Click("shelf-star");
        g.Watch(3f);
        g.Picture("wardrobe-whole-looks");
        foreach (var (shelf, thing) in new[]
        {
            ("hat", "Straw hat"), ("scarf", "Scarf"), ("wing", "Feather wings, tiny"), ("tail", "Cat tail"), ("hair", ""), ("smile", ""), ("glasses", ""),
            ("hand", ""), ("shoe", "Loose sock"), ("shirt", ""),
        })
        {
            // For the hat, this clicks shelf-hat, then Straw hat, and saves wardrobe-hat. A shelf
            // without a named thing is only shown.
            g.Click("shelf-" + shelf);
            if (thing.Length > 0)
            {
                g.Click(thing);
            }

            g.Watch(3f);
            g.Picture("wardrobe-" + shelf);
        }

        // The loop ended at the shirts, so the hair shelf is opened again for its colours.
        g.Click("shelf-hair");
        g.Click("more-colours");
        g.Picture("wardrobe-colours");
        g.Press(Key.Escape);
    }

    [Stop(26)]
    public static void Girls(Guide g)
    {
        g.Click("More");
        g.Click("Classmates");
        g.Watch(3f);
        g.Picture("wardrobe-girls");
        g.Click("shelf-hat");
        g.Click("Beret");
        g.Click("for-all");
        g.Picture("wardrobe-for-all");
        g.Click("yes");
        g.Press(Key.Escape);
        g.Press(Key.Escape);
    }
}
