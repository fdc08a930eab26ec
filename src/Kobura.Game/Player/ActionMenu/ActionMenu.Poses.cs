using System.Globalization;
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Customization.Motions;
using Kobura.Game.Resources.Registry;
using Kobura.Game.Resources.Saves;

namespace Kobura.Game.Player;

/// <summary>Poses, feelings, and the avatar's own ways to stand and go.</summary>
public sealed partial class ActionMenu
{
    private const float AboveHead = 0.32f;
    private const float SignTime = 4f;

    /// <summary>Opens or closes the list of everything that the avatar can do.</summary>
    public void doPoses() => ToggleList("Poses", PoseGroups);

    /// <summary>Opens or closes the list of feelings.</summary>
    public void doEmo() => ToggleList("Feelings", () =>
        [.. ActionOption.Read("feelings", "EMOS").Select(o => new ActionRow(o.Text, () => OnClick_Emotion(o), o.Icon))]);

    private IReadOnlyList<ActionRow> PoseGroups() =>
    [
        new("Stand normally", static () => UIOptions.Instance.thirdPersonCharacter?.doSET_RESET_POSE(), "person"),
        .. ActionOption.Groups("poses").Select(g => Group("poses", g, "pose", o => Strike(o.Key))),
        .. ActionOption.Groups("styles").Select(static (g, i) => (g, i)).Select(s => Group("styles", s.g, "run", o => SetStyle(s.i, int.Parse(o.Key, CultureInfo.InvariantCulture)))),
    ];

    private ActionRow Group(string table, string group, string icon, Action<ActionOption> use) => new(
        group,
        () => ShowList(
            group,
            [.. ActionOption.Read(table, group).Select(o => new ActionRow(o.Text, () => use(o)))],
            () => ShowList("Poses", PoseGroups())),
        icon)
    { Opens = true };

    /// <summary>Lets the avatar do something until it is done, or until the player walks on.</summary>
    private void Strike(string movement)
    {
        if (UIOptions.Instance.thirdPersonCharacter is { m_Animator: { } animator } body && Cool(Cooldown.Pose, 0.2f, refusal: ""))
        {
            // Who sits or walks goes on with that; only the arms are free.
            bool isFree = !body.isSitting() && body.m_Capsule?.Walk.LengthSquared() < 0.1f;
            animator.Play(movement, isFree ? PersonController.Body : PersonController.Arms);
        }
    }

    private static void SetStyle(int kind, int style)
    {
        var config = SaveGame.Instance.newJSON.jsonConfig;
        (config.myIdle, config.myWalking, config.myRunning) =
            (kind == 0 ? style : config.myIdle, kind == 1 ? style : config.myWalking, kind == 2 ? style : config.myRunning);
        UIOptions.Instance.thirdPersonCharacter?.applySavedStyles();
        SaveGame.Instance.autoSaveReturn();
    }

    /// <summary>Shows a sign above the avatar's head for a while.</summary>
    private void OnClick_Emotion(ActionOption feeling)
    {
        if (UIOptions.Instance.targetPlayer is not { } player || !Cool(Cooldown.Emo, 20f, refusal: "Cooldown Emo"))
        {
            return;
        }

        CloseList();
        Strike(feeling.More[1]);
        var sign = ResourceContainer.Instance.Make("AISplatterItem", feeling.More[0]);
        if (sign is not null && player.Get<Skeleton>()?["Head"] is { } head)
        {
            sign.Add<SignAbove>(s => (s.Head, s.Height) = (head, AboveHead));
            sign.Add<Passing>(static p => p.Seconds = SignTime);
        }
    }
}
