/*
 * Plays the first morning and holds the steps that StoryChapterStops uses too. FirstMorning asks
 * the quest log for the next step and hands its target to Follow, until the last quest of the
 * morning has succeeded. Follow uses the target, closes menus, plays any talk to its end and waits
 * until the place is ready. UseTarget does the walking and presses the key.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Game.Start;
using Kobura.Game.Story;
using Kobura.Stage;

namespace Kobura.Tour;

/// <summary>The first morning of the story. The tour goes only where the quest log leads.</summary>
internal static class StoryStops
{
    private const int MostSteps = 60;

    private const float ArrivalMetres = 1.6f;

    [Stop(99)]
    public static void FirstMorning(Guide g)
    {
        EnterEdition();
        g.Play(1f);
        g.AwaitStart();
        g.Click("Story");
        g.Picture("story-days");
        g.Click("Story");
        AwaitPlace(g);
        string seen = "";
        for (int i = 0; QuestManager.Instance.getQuestState("GetReady/Place your possession") != QuestState.success; i++)
        {
            var next = QuestManager.Instance.NextStep;
            // Either the steps are used up or the log names no next one. The message quotes the
            // last text, if there is one.
            if (i == MostSteps || next is null)
            {
                throw new TimeoutException($"Nothing leads on from \"{next?.Text}\"");
            }

            // Takes a picture whenever the scene differs from that of the previous step.
            if (seen != GameState.World.ActiveScene.Name)
            {
                seen = GameState.World.ActiveScene.Name;
                g.Picture(seen);
            }

            Follow(g, next.Target);
        }

        g.Picture("everything-in-place");
        g.Leave();
    }

    internal static void EnterEdition() => EditionStart.Begin(GameState.World, AllStaticMemberVariable.GAME_SET.KX);

    /// <summary>
    /// A scene is ready once the story knows it, the avatar exists and paths can be found. Walking
    /// any earlier would have no avatar or no paths to work with.
    /// </summary>
    internal static void AwaitPlace(Guide g) => g.Until(
        static () => Tale.At(GameState.World.ActiveScene.Name) is not null && Avatar.Own(GameState.World) is not null && GameState.World.Get<Navigation>().IsReady,
        "a place of the story");

    internal static void Follow(Guide g, string target)
    {
        UseTarget(g, target);
        // Escape closes menus that the target opened, but a running conversation is spared, since
        // TalkToTheEnd has to play it.
        for (int i = 0; i < 3 && !DialogueManager.Instance.IsConversationActive && GameState.World.Interface.Top is not null; i++)
        {
            g.Press(Key.Escape);
            g.Play(0.5f);
        }

        TalkToTheEnd(g);
        g.Play(1.5f);
        AwaitPlace(g);
    }

    internal static void TalkToTheEnd(Guide g)
    {
        for (int i = 0; i < 100 && DialogueManager.Instance.IsConversationActive; i++)
        {
            // Takes the first answer when there are choices, and otherwise goes on to the next
            // line.
            g.Press(DialogueManager.Instance.Talk is { Choices.Count: > 0 } ? Key.Digit1 : Key.Space);
            g.Play(0.4f);
        }
    }

    internal static void UseTarget(Guide g, string target)
    {
        string scene = GameState.World.ActiveScene.Name;
        var there = StoryAtlas.Instance.Toward(target) ?? throw new TimeoutException($"Nothing leads to \"{target}\"");
        // The scene is compared first: after a change, the target belongs to the place left behind
        // and its distance means nothing. The walk aims 0.8 metres before the target, well within
        // the 1.6 that count as arrival.
        bool Arrived() => GameState.World.ActiveScene.Name != scene || Vector3.Distance(there.Transform.Position, Avatar.Own(GameState.World)!.Transform.Position) < ArrivalMetres;
        for (int i = 0; i < 3 && !Arrived(); i++)
        {
            g.WalkTo(there.Transform.Position + (there.Transform.Forward * 0.8f));
        }

        // If walking alone has led into another scene, the key isn't pressed, as it could set off
        // something there.
        if (GameState.World.ActiveScene.Name == scene)
        {
            g.Play(0.8f);
            g.Press(Key.E, 0.2f);
            g.Play(0.5f);
        }
    }
}
