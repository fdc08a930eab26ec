/*
 * Builds menu lists of the students, players or things around the avatar and runs the action the
 * player picks. The menu actions go through List, which asks Find for the prompts in range,
 * filters them by tag and hands rows to ActionMenu. Picking an action ends in DoIfInReach, which
 * leaves the list page and measures the distance again, since player and target may have moved
 * since the list was made. List and ListFor show their rows on a page of its own, from which Leave
 * returns.
 */
using System.Globalization;
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Npc;
using Kobura.Game.Places;
using Kobura.Game.Story;
using Kobura.Stage;
using Kobura.Stage.Audio;

namespace Kobura.Game.Player;

/// <summary>Lists people and things near the player. Methods with [MenuRows("STUDENT")] or [MenuRows("PLAYER")] add actions for people.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class Nearby : AvatarPart
{
    private const string Page = "EXAMINE";

    private const string ListPage = "EXAMINE/list";

    private const float ReachMetres = 5f;

    /// <summary>
    /// Passed to Find as the least range: a prompt with a range of 2 m is listed up to 3.5 m away,
    /// while one with a longer range keeps it.
    /// </summary>
    private const float ThingListMetres = 3.5f;

    private readonly List<(Prompt Prompt, SceneObject Thing)> _near = [];

    private static DialogueReader? Reader => UIOptions.Instance.mainCamera1?.Object.Get<DialogueReader>();

    /// <summary>The nearest come first. The next call reuses the list.</summary>
    /// <param name="least">Metres within which everything is in reach, even things that usually need a shorter distance.</param>
    public IReadOnlyList<(Prompt Prompt, SceneObject Thing)> Find(float least = 0f)
    {
        PromptSearch.Gather(Object, _near, least);
        _near.Sort((a, b) => DistanceTo(a.Thing).CompareTo(DistanceTo(b.Thing)));
        return _near;
    }

    public void ListFor(Avatar other)
    {
        ActionMenu.Instance.CloseList();
        ActionMenu.Instance.Enter(ListPage);
        ActionMenu.Instance.ShowList(other.Name, () => RowsFor("PLAYER", other.Object));
    }

    [MenuAction(Page, "V1")]
    private void ListPlayers()
    {
        List(
            AllStaticMemberVariable.Tag.PLAYER,
            "Players",
            "No other player is near you",
            (_, other, far) => ActionRow.To(other.Get<Avatar>()!.Name, () => RowsFor("PLAYER", other), "people") with { Note = far, Verbatim = true });
        // List closes any open list at its start, so none is open here if it found nobody. The
        // rows of Teleport are then offered instead, if the avatar has that part.
        if (!ActionMenu.Instance.IsListOpen && Object.Get<Teleport>() is { } way)
        {
            ActionMenu.Instance.ShowList(Teleport.ListTitle, way.ToPlayers);
        }
    }

    [MenuAction(Page, "V3")]
    private void ListStudents() => List(
        AllStaticMemberVariable.Tag.RESPAWN,
        "Students",
        $"Nobody is within {ReachMetres} m. Go nearer to somebody",
        (_, girl, far) =>
            ActionRow.To(TranslationManager.Instance.Translate(IdentityCard.KnownName(girl.Name)) + (FallingOver.IsDown(girl) ? " K.O." : ""), () => RowsFor("STUDENT", girl), "person") with
            {
                Note = far,
                Verbatim = true,
            });

    [MenuAction(Page, "V4")]
    private void ListThings() => List(
        "",
        "Things",
        "There is nothing to use near you",
        (prompt, thing, far) => new ActionRow(NameOf(prompt, thing), () => DoIfInReach(thing, () => prompt.Act(Reader!, thing)), "hand", far) { Verbatim = true });

    /// <summary>
    /// A label "Take" with the second line "Broom" gives "Take: Broom"; without a second line, the
    /// label stands alone.
    /// </summary>
    private static string NameOf(Prompt prompt, SceneObject thing)
    {
        string label = TranslationManager.Instance.Translate(prompt.Label(Reader!, thing));
        return prompt.SecondLine(thing) is { Length: > 0 } extra ? $"{label}: {extra}" : label;
    }

    [MenuAction(ListPage, "V2")]
    private static void Leave()
    {
        ActionMenu.Instance.CloseList();
        ActionMenu.Instance.Enter(Page);
    }

    /// <summary>
    /// Puts the distance check in front of each row's action. The copy made by "with" calls the Use
    /// of the old row, so the new action doesn't call itself.
    /// </summary>
    private IReadOnlyList<ActionRow> RowsFor(string list, SceneObject who) => [.. MenuMarks.RowsOf(list, who).Select(r => r with { Use = () => DoIfInReach(who, r.Use) })];

    /// <param name="people">The tag of the people to list; empty for things.</param>
    private void List(string people, string title, string nobody, Func<Prompt, SceneObject, string, ActionRow> row)
    {
        ActionMenu.Instance.CloseList();
        if (Reader is not { } reader)
        {
            return;
        }

        // Things count as having an empty tag here, so one comparison serves both people and
        // things. Only things must also have an action, a label and a free way to them; people are
        // listed even behind a wall. A target with several prompts gets one row, from the first
        // that passes.
        var near = Find(people.Length == 0 ? ThingListMetres : ReachOf(people))
            .Where(n => (IsPerson(n.Thing) ? n.Thing.Tag : "") == people && n.Thing.Active && n.Thing != Object && n.Thing.Get<Hiding>() is null
                && (people.Length > 0 || (n.Prompt.HasAction(n.Thing) && n.Prompt.Label(reader, n.Thing).Length > 0 && PromptReach.IsReachable(Object, n.Prompt, n.Thing))))
            .DistinctBy(static n => n.Thing).ToList();
        if (near.Count == 0)
        {
            Tell(nobody);
            ActionMenu.Instance.Enter(Page);
            return;
        }

        if (people.Length == 0)
        {
            Tint.Flash(near[0].Thing);
        }

        ActionMenu.Instance.Enter(ListPage);
        // The distances are measured when this function runs, but who is listed stays fixed. That
        // needs the copy made by ToList, since the next Find refills _near.
        ActionMenu.Instance.ShowList(title, () => [.. near.Select(n => row(n.Prompt, n.Thing, string.Create(CultureInfo.CurrentCulture, $"{DistanceTo(n.Thing):0.0} m")))]);
    }

    private void DoIfInReach(SceneObject target, Action act)
    {
        // The action may open a page or a list of its own.
        Leave();
        if (target.IsDestroyed || !target.Active || DistanceTo(target) > ReachOf(target.Tag))
        {
            Tell(IsPerson(target) ? "They are too far away now" : "That is too far away now");
        }
        else
        {
            act();
        }
    }

    private static bool IsPerson(SceneObject it) => it.Tag is AllStaticMemberVariable.Tag.RESPAWN or AllStaticMemberVariable.Tag.PLAYER;

    private static float ReachOf(string tag) => tag == AllStaticMemberVariable.Tag.PLAYER ? Invitations.ReachMetres : ReachMetres;

    /// <summary>
    /// Counts the height in full, unlike PromptSearch.Gather, which forgives up to 1.2 m upwards.
    /// </summary>
    private float DistanceTo(SceneObject it) => Vector3.Distance(it.Transform.Position, Transform.Position);
}
