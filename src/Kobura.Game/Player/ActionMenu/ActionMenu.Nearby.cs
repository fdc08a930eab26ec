using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Npc;
using Kobura.Game.Story;

namespace Kobura.Game.Player;

/// <summary>Lists of who and what is near, with what the player can do there.</summary>
public sealed partial class ActionMenu
{
    /// <summary>The page that stands below the lists.</summary>
    private const string NearbyList = "EXAMINE/list";

    /// <summary>Metres at which somebody still hears the player.</summary>
    private const float Earshot = 5f;

    private static readonly (string Text, string Icon, Action<SceneObject> Act)[] ForStudents =
    [
        ("Talk", "chat", static girl => Reader?.AddressGirl(girl)),
        ("Come with me", "friend", static girl => Functions?.AIShouldFollowPlayerLogic(girl)),
        ("Stay here", "stop", static girl => Functions?.AIShouldStopFollowPlayerLogic(girl)),
        ("Sit down", "sit", static girl => Functions?.AIShouldSitDownLogic(girl)),
        ("Pose for a picture", "camera", static girl => girl.GetOrAdd<Poser>().Next()),
    ];

    private readonly List<(Prompt Prompt, SceneObject Thing)> _near = [];

    private static DialogueReader? Reader => UIOptions.Instance.mainCamera1?.Object.Get<DialogueReader>();

    private static MyLuaFunctions? Functions => DialogueManager.Instance.Object.Get<MyLuaFunctions>();

    /// <summary>Lists the students near the player.</summary>
    public void npcsInteraction() => ListNear(
        isStudents: true,
        "Students",
        "Nobody is near you",
        (_, girl, far) => new ActionRow(girl.Name, () => OnClick_NPCsInteraction(girl), "person", far) { Verbatim = true });

    /// <summary>Lists doors, seats and other things near the player, and lets the nearest light up.</summary>
    public void examine() => ListNear(
        isStudents: false,
        "Things",
        "There is nothing near you",
        (prompt, thing, far) => new ActionRow(prompt.Label(Reader!, thing), () => Use(thing, () => prompt.Act(Reader!, thing)), "hand", far));

    /// <summary>Everything in the player's reach, the nearest first. The list is used again by the next call.</summary>
    public IReadOnlyList<(Prompt Prompt, SceneObject Thing)> FindNear(SceneObject player)
    {
        var at = player.Transform.Position;
        PromptSearch.Gather(World, at, _near);
        _near.Sort((a, b) => getDistance(a.Thing, player).CompareTo(getDistance(b.Thing, player)));
        return _near;
    }

    private void OnClick_NPCsInteraction(SceneObject girl) => ShowList(
        girl.Name,
        [.. ForStudents.Select(a => new ActionRow(a.Text, () => Use(girl, () => a.Act(girl)), a.Icon))],
        npcsInteraction);

    private void ListNear(bool isStudents, string title, string nobody, Func<Prompt, SceneObject, string, ActionRow> row)
    {
        CloseList();
        if (UIOptions.Instance.targetPlayer is not { } player || Reader is not { } reader)
        {
            return;
        }

        var near = FindNear(player).Where(n => n.Prompt.Key == AllStaticMemberVariable.Tag.RESPAWN == isStudents && n.Thing.Active && n.Prompt.Label(reader, n.Thing).Length > 0).ToList();
        if (near.Count == 0)
        {
            Tell(nobody);
            makeExamine();
            return;
        }

        if (!isStudents)
        {
            Tint.Flash(near[0].Thing);
        }

        Enter(NearbyList);
        ShowList(title, [.. near.Select(n => row(n.Prompt, n.Thing, string.Create(CultureInfo.CurrentCulture, $"{getDistanceMagnitude(n.Thing, player):0.0} m")))]);
    }

    /// <summary>Does it unless whom or what it is about has gone in the meantime.</summary>
    private void Use(SceneObject target, Action act)
    {
        if (target.IsDestroyed || !target.Active || UIOptions.Instance.targetPlayer is not { } player || getDistanceMagnitude(target, player) > Earshot)
        {
            Tell(target.Tag == AllStaticMemberVariable.Tag.RESPAWN ? "They are too far away now" : "That is too far away now");
        }
        else
        {
            act();
        }

        hideSelectionManager();
    }
}
