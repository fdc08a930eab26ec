using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Customization.Motions;
using Kobura.Game.Foundation;
using Kobura.Game.Player;
using Kobura.Game.Resources.Saves;

namespace Kobura.Game.Poses;

/// <summary>Greetings, dances and other poses, and the avatar's own ways to stand and go.</summary>
[PartOf(Home.Avatar)]
public sealed class Posing : AvatarPart
{
    /// <summary>Lets the avatar do something until it is done, or until it walks on.</summary>
    public void Strike(string movement)
    {
        // Others' avatars are led by their own games.
        if (Body is { m_Animator: { IsLed: false } animator } body && Rest(0.2f, refusal: ""))
        {
            // Who sits or walks goes on with that; only the arms are free.
            bool isFree = !body.isSitting() && body.m_Capsule?.Walk.LengthSquared() < 0.1f;
            animator.Play(movement, isFree ? PersonController.Body : PersonController.Arms);
        }
    }

    [MenuRows("POSE", "V3")]
    private IReadOnlyList<ActionRow> Rows() =>
    [
        new("Stand normally", Body.doSET_RESET_POSE, "person"),
        .. ActionOption.Groups("poses").Select(g => Group("poses", g, "pose", o => Strike(o.Key))),
        .. ActionOption.Groups("styles").Select((g, i) => Group("styles", g, "run", o => SetStyle(i, int.Parse(o.Key, CultureInfo.InvariantCulture)))),
    ];

    private static ActionRow Group(string table, string group, string icon, Action<ActionOption> use) =>
        ActionRow.To(group, () => [.. ActionOption.Read(table, group).Select(o => new ActionRow(o.Text, () => use(o)))], icon);

    private void SetStyle(int kind, int style)
    {
        var config = SaveGame.Instance.newJSON.jsonConfig;
        (config.myIdle, config.myWalking, config.myRunning) =
            (kind == 0 ? style : config.myIdle, kind == 1 ? style : config.myWalking, kind == 2 ? style : config.myRunning);
        Body.applySavedStyles();
        SaveGame.Instance.autoSaveReturn();
    }
}
