/*
 * Plays quests by a loop: take the next hint, find the person or thing it points to, go there and
 * talk, until two quests have succeeded. Hints, targets and quest states are read afresh from the
 * game's managers on each round, so the class keeps no progress of its own. Limits on hints and
 * lines stop a quest that leads nowhere from running for ever.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Game.Story;
using Kobura.Stage;

namespace Kobura.Tour;

/// <summary>The first two quests. The tour goes only where the game's hints lead.</summary>
internal static class QuestStops
{
    private const int MostFollowedHints = 40;

    private const int MostLinesPerTalk = 100;

    private const float TalkMetres = 1.6f;

    [Stop(45)]
    public static void Quests(Guide g)
    {
        g.Click("Play");
        g.Until(static () => GameState.World.Find("MainCamera") is not null, "the school");
        for (int i = 0; FinishedQuests() < 2; i++)
        {
            // Fails when 40 meetings haven't finished two quests, or at once when no hint has a
            // target.
            if (i == MostFollowedHints || NextHint() is not { } next)
            {
                throw new TimeoutException($"Nothing leads on from \"{QuestManager.Instance.NextStep?.Text}\"");
            }

            g.Until(() => Flag(next) is not null, next.Target);
            Meet(g, Flag(next)!);
        }

        g.Picture("two-quests");
    }

    private static int FinishedQuests() => QuestManager.Instance.Quests.Count(static q => QuestManager.Instance.getQuestState(q.questName) == QuestState.success);

    /// <summary>
    /// Hints of active quests come before offers of new ones, so a begun quest is carried on first.
    /// Hints with an empty target are skipped.
    /// </summary>
    private static QuestHint? NextHint() => QuestManager.Instance.Active.Select(static q => q.Hint(DialogueManager.Instance.Lua.Scripts))
        .Concat(QuestManager.Instance.Offers).FirstOrDefault(static h => h.Target.Length > 0);

    /// <summary>
    /// A hint for anybody is met by the nearest stranger. The result is null if there is none, or
    /// if no object has the target's name, and the caller waits on that.
    /// </summary>
    private static SceneObject? Flag(QuestHint hint) => hint.Target != QuestHint.Anybody ? GameState.World.Find(hint.Target)
        : GameState.World.FindAllTagged(AllStaticMemberVariable.Tag.RESPAWN).Where(DialogueManager.Instance.IsStranger).MinBy(DistanceTo);

    private static float DistanceTo(SceneObject who) => Vector3.Distance(who.Transform.Position, Avatar.Own(GameState.World)!.Transform.Position);

    private static void Meet(Guide g, SceneObject who)
    {
        // The person may move meanwhile, so the goal is worked out again for each of at most four
        // walks.
        for (int i = 0; i < 4 && DistanceTo(who) > TalkMetres; i++)
        {
            g.WalkTo(who.Transform.Position + (who.Transform.Forward * 1.1f));
        }

        g.Press(Key.E, 0.2f);
        g.Play(0.5f);
        if (!DialogueManager.Instance.IsConversationActive)
        {
            // The player may not face the person yet, so the second approach is straight from the front.
            var (place, way) = (who.Transform.Position, who.Transform.Forward);
            g.WalkTo(place + (way * 2.4f));
            g.WalkTo(place + (way * 1.1f));
            g.Press(Key.E, 0.2f);
            g.Play(0.5f);
        }

        for (int i = 0; i < MostLinesPerTalk && DialogueManager.Instance.IsConversationActive; i++)
        {
            // Where the talk offers choices the first is taken; otherwise Space goes on to the
            // next line.
            g.Press(DialogueManager.Instance.Talk is { Choices.Count: > 0 } ? Key.Digit1 : Key.Space);
            g.Play(0.4f);
        }

        if (GameState.World.Interface.Screen<IdentityCard>() is not null)
        {
            g.Press(Key.Escape);
        }
    }
}
