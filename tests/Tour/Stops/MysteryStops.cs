/*
 * Plays the mystery edition from its start menu through the prologue and the first day, then
 * returns to the QZ edition. The long stop is one fixed sequence: each part relies on the clues,
 * screens and position that the part before has left. Helpers find furniture and people through
 * the loaded story document, walk the player up to them and turn the avatar to face them. Talks
 * are handed to StoryStops.TalkToTheEnd. An extra part that edits the story runs only for an
 * admin.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Mysteries;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Game.Start;
using Kobura.Stage;

namespace Kobura.Tour;

internal static class MysteryStops
{
    [Stop(98)]
    public static void Mysteries(Guide g)
    {
        EditionStart.Begin(GameState.World, AllStaticMemberVariable.GAME_SET.QVR);
        g.Play(1f);
        g.Until(static () => GameState.World.Interface.Screen<MimzuFooterNavigationManager>() is not null, "the start menu");
        g.Play(1f);
        g.Picture("mysteries-start");
        g.Click("Play");
        // The pattern also fails while the scene object is null, so this covers both loading the
        // scene and filling it with people.
        g.Until(static () => GameState.World.First<QVR_MovieLikeScene>() is { HasAllPeople: true }, "people on the square");
        g.Play(3f);
        g.Picture("mysteries-days");
        g.Click("day-0");
        g.Until(static () => GameState.World.First<QVR_MovieLikeScene>() is { HasAllPeople: true, HasPlace: true }, "people of the prologue");
        // The number of prologue pages isn't fixed here: Space turns the page until the screen is
        // gone, and i only numbers the pictures.
        for (int i = 0; GameState.World.Interface.Screen<PrologueScreen>() is not null; i++)
        {
            g.Play(4f);
            g.Picture($"mysteries-prologue-{i}");
            g.Press(Key.Space);
            g.Play(0.2f);
        }

        // The story, the avatar and the navigation become ready separately, and the steps below
        // need all three: the avatar is moved at once, and walking needs the navigation.
        g.Until(static () => GameState.World.First<InitStuffForStoryModeQVR>() is { IsReady: true }
            && Avatar.Own(GameState.World) is not null && GameState.World.Get<Navigation>().IsReady, "Monday");
        g.Play(1f);
        g.Picture("mysteries-yard");

        // A talk begins when the player is in the corridor.
        Avatar.Own(GameState.World)!.Transform.Position = new(0f, 0f, 9.4f);
        g.Play(1f);
        StoryStops.TalkToTheEnd(g);
        GoTo(g, "list");
        g.Play(0.6f);
        g.Picture("mysteries-desk-prompt");
        g.Press(Key.E);
        g.Play(1f);
        g.Click("OPEN-0");
        g.Play(1.2f);
        g.Picture("mysteries-desk-open");
        g.Click("thing-bookmark");
        g.Play(0.6f);
        g.Picture("mysteries-in-hand");
        g.Press(Key.D, 0.1f);
        // With the short press above, D is pressed twelve times in all to turn the thing in hand.
        for (int i = 0; i < 11; i++)
        {
            g.Press(Key.D);
        }

        g.Play(0.3f);
        g.Picture("mysteries-turned");
        g.Press(Key.Escape);
        g.Play(0.3f);
        g.Click("thing-book");
        g.Play(0.3f);
        g.Click("investigate");
        g.Play(1.5f);
        g.Picture("mysteries-thinking");
        StoryStops.TalkToTheEnd(g);
        g.Play(0.5f);
        g.Picture("mysteries-solved");
        g.Press(Key.Escape);
        g.Press(Key.Escape);
        g.Play(1f);
        GoTo(g, "ear");
        g.Play(0.6f);
        g.Picture("mysteries-ran");
        g.Press(Key.E);
        g.Play(2.5f);
        g.Picture("mysteries-talk");
        StoryStops.TalkToTheEnd(g);
        g.Play(1f);

        Search(g, "Cabinet for what nobody fetches", "OPEN-1", "thing-key");
        g.Click("collect");
        // Collecting the key shows in the book as lock "1" no longer being locked. The picture
        // waits for that, not for a fixed time.
        g.Until(static () => !MysteryBook.Instance.itsLockedForMe("1"), "the key in the bag");
        g.Picture("mysteries-key");
        g.Press(Key.Escape);
        Search(g, "Library counter", "OPEN-4", "thing-verse");
        g.Picture("mysteries-verse");
        g.Press(Key.Escape);
        g.Press(Key.Escape);

        g.WalkTo(new(9f, 0f, -14f));
        g.Press(Key.P);
        g.Watch(1f);
        // A fixed point in the world, high above the ground, so it only fits the spot walked to
        // above.
        g.LookAt(static () => new(13f, 10.1f, 12.9f));
        g.Watch(0.5f);
        g.Picture("mysteries-phone");
        g.Press(Key.T);
        g.Watch(1.5f);
        g.Picture("mysteries-clock");
        StoryStops.TalkToTheEnd(g);
        g.Press(Key.P);
        g.Play(0.5f);
        // The editing steps click admin entries in the pause menu, so they are left out for other
        // players.
        if (AllStaticMemberVariable.IS_ADMIN)
        {
            ChangeStory(g);
        }

        g.Pause();
        // The question about the next day is opened for its picture and answered with no; the stop
        // leaves by the other button.
        g.Click("next-day");
        g.Play(0.3f);
        g.Picture("mysteries-left-open");
        g.Click("no");
        g.Click("leave");
        g.Until(static () => GameState.World.Interface.Screen<MimzuFooterNavigationManager>() is not null, "the start menu");
        g.Play(1f);
        g.Click("Play");
        g.Until(static () => GameState.World.First<QVR_MovieLikeScene>() is { HasAllPeople: true }, "people of Tuesday");
        g.Play(2f);
        g.Picture("mysteries-monday-solved");
        g.Press(Key.Escape);
        EditionStart.Begin(GameState.World, AllStaticMemberVariable.GAME_SET.QZ);
        g.AwaitStart();
    }

    /// <summary>
    /// Begins by pausing and ends with two Escapes, so the caller can pause again afterwards. The
    /// edits it saves act on the loaded story.
    /// </summary>
    private static void ChangeStory(Guide g)
    {
        g.Pause();
        g.Click("write-story");
        g.Play(1.5f);
        g.Picture("mysteries-write");
        // Opens the first story item directly on the writing screen, so that screen must already
        // be open and the document must have at least one item.
        GameState.World.Interface.Screen<QVR_PlotCreatorManager>()!.Edit(GameState.World.First<InitStuffForStoryModeQVR>()!.Document!.qvrJSONStoryModeItems[0]);
        g.Click("my-place");
        g.Play(0.4f);
        g.Picture("mysteries-form");
        g.Click("code");
        g.Play(0.4f);
        g.Picture("mysteries-code");
        g.Press(Key.Escape);
        g.Click("save");
        g.Play(2f);
        g.Picture("mysteries-moved");

        g.Click("story-clothes");
        g.Play(1f);
        g.Click("person-2");
        g.Play(0.5f);
        g.Click("upload");
        g.Watch(3f);
        g.Picture("mysteries-clothes");
        g.Press(Key.Escape);
        g.Press(Key.Escape);
        g.Play(1f);
        g.Picture("mysteries-dressed");
        g.Click("story-showcase");
        g.Play(1f);
        g.Click("add-all");
        g.Play(2f);
        g.Picture("mysteries-showcase");
        g.Press(Key.Escape);
        g.Press(Key.Escape);
    }

    /// <summary>
    /// Walks to a piece of furniture, opens a part of it, and investigates a thing inside. The
    /// thing's screen stays open on return, so the caller can still collect it and must press
    /// Escape itself.
    /// </summary>
    private static void Search(Guide g, string furniture, string action, string thing)
    {
        var world = GameState.World;
        // The name must match the story document exactly; otherwise Find gives null and the line
        // throws. The id leads to the scene object, so id 7 stands in the world as "Mystery 7".
        int id = world.First<InitStuffForStoryModeQVR>()!.Document!.qvrJSONStoryModeItems.Find(i => i.name == furniture)!.id;
        GoTo(g, world.Find($"Mystery {id}")!.Transform);
        g.Play(0.6f);
        g.Press(Key.E);
        g.Play(1f);
        g.Click(action);
        g.Play(1f);
        g.Click(thing);
        g.Picture("mysteries-" + thing);
        g.Click("investigate");
        StoryStops.TalkToTheEnd(g);
        g.Play(0.3f);
    }

    /// <summary>
    /// The story turns the quest name into the name of a scene object, so the tour needn't know
    /// where the target is.
    /// </summary>
    private static void GoTo(Guide g, string quest)
    {
        var world = GameState.World;
        GoTo(g, world.Find(world.First<InitStuffForStoryModeQVR>()!.TargetOf(quest))!.Transform);
    }

    /// <summary>
    /// Both offsets are local to the target: 1.3 in front of it as a rule, 1.2 to its side for
    /// someone seated.
    /// </summary>
    private static void GoTo(Guide g, Transform there)
    {
        // A seated pianist has the piano in front, so the player comes from the side.
        g.WalkTo(there.Point(there.Object.Get<Sitter>() is { IsSeated: true } ? new(1.2f, 0f, 0f) : new(0f, 0f, 1.3f)));
        // The look point takes the avatar's own height, so the avatar turns without tilting
        // towards something higher or lower.
        Avatar.Own(GameState.World)!.Transform.LookAt(there.Position with { Y = Avatar.Own(GameState.World)!.Object.Transform.Position.Y });
    }
}
