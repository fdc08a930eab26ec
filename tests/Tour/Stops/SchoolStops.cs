/*
 * Plays through a school visit from the start of the game to the night. School is the stop itself
 * and runs the helpers in a fixed order: a talk, the action menu, the school life page and a class
 * room. Each helper closes what it opened or toggles it back, because the next one walks about or
 * opens something else.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Npc;
using Kobura.Game.Places.Town;
using Kobura.Game.Story;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Tour;

internal static class SchoolStops
{
    [Stop(40)]
    public static void School(Guide g)
    {
        g.Click("Play");
        g.Until(static () => GameState.World.Find("MainCamera") is not null, "the school");
        g.Picture("school");
        TalkToKimi(g);
        g.WalkTo(TownPlaces.All.First(static p => p.Name == "Place_Gate").At);
        g.WalkTo(new(0f, 0f, 22f));
        g.Picture("school-walk");
        g.Press(Key.V);
        g.Picture("first-person");
        g.Press(Key.V);
        ActionMenu(g);
        SchoolLife(g);
        ClassRoom(g);
        g.Pause();
        // Gives the player the flashlight by flag instead of a search. This comes before the night
        // begins and F is pressed.
        DialogueManager.Instance.Lua["MiyaneHas/Flashlight"] = true;
        g.Click("Night");
        g.Click("continue");
        g.Press(Key.F);
        g.Picture("school-night");
        g.Pause();
        g.Picture("pause");
        g.Leave();
    }

    private static void ActionMenu(Guide g)
    {
        g.Press(Key.Digit3);
        g.Press(Key.Digit3);
        g.Picture("action-menu");
        g.Click("For pictures");
        g.Click("Peace");
        g.Picture("pose");
        g.Press(Key.Escape);
        g.Press(Key.Escape);
    }

    private static void SchoolLife(Guide g)
    {
        g.Press(Key.K);
        g.Click("Aiko Koe");
        g.Watch(1f);
        g.Picture("school-life");
        g.Press(Key.Escape);
    }

    private static void TalkToKimi(Guide g)
    {
        g.Until(static () => GameState.World.Find("Kimi Nakano") is not null, "Kimi");
        var kimi = GameState.World.Find("Kimi Nakano")!.Transform;
        // The girl's position is read again on each try, so the tour keeps up with her if she
        // moves. The loop ends as soon as the talk is with her, or after 15 tries.
        for (int i = 0; i < 15 && DialogueManager.Instance.Conversant != kimi.Object; i++)
        {
            // Pressing E can start a talk with somebody else. It has to end before the tour can
            // walk on.
            if (DialogueManager.Instance.IsConversationActive)
            {
                g.Press(Key.Escape);
            }

            // The last steps go towards the girl, so that the player looks at her.
            g.WalkTo(kimi.Position + (kimi.Forward * 2.6f));
            g.WalkTo(kimi.Position + (kimi.Forward * 1.2f));
            g.Press(Key.E, 0.2f);
        }

        g.Watch(6f);
        g.Picture("talk");
        g.Click("continue");
        g.Watch(6f);
        g.Click("choice-1");
        g.Watch(3f);
        g.Picture("talk-answer");
        g.Press(Key.Escape);
    }

    private static void ClassRoom(Guide g)
    {
        var world = GameState.World;
        var room = TownPlaces.All.First(static p => p.Name == "Place_Classroom_3A").At;
        g.WalkTo(room);
        g.Picture("class-room");

        // Beside a student, the key for sitting down would start a talk.
        bool IsQuiet(Seat seat) => world.All<Mind>().All(s => Vector3.Distance(s.Transform.Position, seat.Transform.Position) > 3f);
        // Takes the free seat nearest to the middle of the place, leaving out seats with a student
        // within three metres. At least one seat must remain, since the next line uses it.
        var chair = world.All<Seat>().Where(s => s.IsFree && IsQuiet(s)).MinBy(s => Vector3.Distance(s.Transform.Position, room))!;
        g.WalkTo(chair.Transform.Position + (chair.Transform.Forward * 0.5f));
        g.Press(Key.E);
        g.Watch(1.5f);
        g.Picture("sitting");
        g.Press(Key.P);
        g.Picture("phone");
        g.Press(Key.V);
        g.Watch(1f);
        g.Press(Key.T);
        g.Picture("selfie");
        // The same keys as before, in reverse order: P puts the phone away, then E gets up from
        // the chair.
        g.Press(Key.P);
        g.Press(Key.E);
        g.Watch(1.5f);
    }
}
