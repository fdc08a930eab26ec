/*
 * Shows the pages where players meet: contest, clans and friendship in one stop, chat and
 * leaderboard in the other. Pages get a moment to fill before their picture and are closed with
 * Escape.
 */
using Kobura.Engine;

namespace Kobura.Tour;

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

        // A menu that has just appeared ignores clicks at the spot where the pointer rested.
        g.Watch(0.5f);
        g.Click("Clans");
        g.Watch(1f);
        g.Picture("clans");
        g.Press(Key.Escape);
        g.Click("Friendship");
        g.Watch(1f);
        g.Picture("friendship");
        g.Press(Key.Escape);
        // Closes the More menu, which stayed open beneath the three pages; that is why it was
        // clicked only once.
        g.Press(Key.Escape);
    }

    [Stop(37)]
    public static void TalkingToTheSchool(Guide g)
    {
        g.Click("School chat");
        g.Type("say-to-all", "Hello, everybody");
        g.Press(Key.Enter);
        g.Watch(1f);
        g.Click("chat-look");
        g.Picture("school-chat");
        g.Press(Key.Escape);
        g.Click("More");
        g.Click("Leaderboard");
        g.Watch(1f);
        g.Picture("leaderboard");
        g.Press(Key.Escape);
        g.Press(Key.Escape);
    }
}
