using System.Globalization;
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;

namespace Kobura.Game.Player;

/// <summary>Lists of who and what is near the player. What to do with somebody comes from all that is marked for "STUDENT".</summary>
[PartOf(Home.OwnAvatar)]
public sealed class Nearby : AvatarPart
{
    private const string Page = "EXAMINE";

    /// <summary>The page that stands below the lists.</summary>
    private const string Below = "EXAMINE/list";

    /// <summary>Metres at which somebody still hears the player.</summary>
    private const float Earshot = 5f;

    private readonly List<(Prompt Prompt, SceneObject Thing)> _near = [];

    private static DialogueReader? Reader => UIOptions.Instance.mainCamera1?.Object.Get<DialogueReader>();

    /// <summary>Everything in the player's reach, the nearest first. The list is used again by the next call.</summary>
    public IReadOnlyList<(Prompt Prompt, SceneObject Thing)> Find()
    {
        PromptSearch.Gather(World, Transform.Position, _near);
        _near.Sort((a, b) => DistanceTo(a.Thing).CompareTo(DistanceTo(b.Thing)));
        return _near;
    }

    [MenuAction(Page, "V3")]
    private void ListStudents() => List(
        isStudents: true,
        "Students",
        "Nobody is near you",
        (_, girl, far) => ActionRow.To(girl.Name, () => [.. MenuMarks.RowsOf("STUDENT", girl).Select(r => r with { Use = () => Do(girl, r.Use) })], "person") with { Note = far, Verbatim = true });

    /// <summary>Lists doors, seats and other things, and lets the nearest light up.</summary>
    [MenuAction(Page, "V4")]
    private void ListThings() => List(
        isStudents: false,
        "Things",
        "There is nothing near you",
        (prompt, thing, far) => new ActionRow(prompt.Label(Reader!, thing), () => Do(thing, () => prompt.Act(Reader!, thing)), "hand", far));

    [MenuAction(Below, "V2")]
    private static void Leave()
    {
        ActionMenu.Instance.CloseList();
        ActionMenu.Instance.Enter(Page);
    }

    private void List(bool isStudents, string title, string nobody, Func<Prompt, SceneObject, string, ActionRow> row)
    {
        ActionMenu.Instance.CloseList();
        if (Reader is not { } reader)
        {
            return;
        }

        var near = Find().Where(n => n.Prompt.Key == AllStaticMemberVariable.Tag.RESPAWN == isStudents && n.Thing.Active && n.Prompt.Label(reader, n.Thing).Length > 0).ToList();
        if (near.Count == 0)
        {
            Tell(nobody);
            ActionMenu.Instance.Enter(Page);
            return;
        }

        if (!isStudents)
        {
            Tint.Flash(near[0].Thing);
        }

        ActionMenu.Instance.Enter(Below);
        ActionMenu.Instance.ShowList(title, () => [.. near.Select(n => row(n.Prompt, n.Thing, string.Create(CultureInfo.CurrentCulture, $"{DistanceTo(n.Thing):0.0} m")))]);
    }

    /// <summary>Does it unless whom or what it is about has gone in the meantime.</summary>
    private void Do(SceneObject target, Action act)
    {
        if (target.IsDestroyed || !target.Active || DistanceTo(target) > Earshot)
        {
            Tell(target.Tag == AllStaticMemberVariable.Tag.RESPAWN ? "They are too far away now" : "That is too far away now");
        }
        else
        {
            act();
        }

        Leave();
    }

    private float DistanceTo(SceneObject it) => Vector3.Distance(it.Transform.Position, Transform.Position);
}
