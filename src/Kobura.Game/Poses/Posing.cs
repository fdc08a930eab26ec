/*
 * Plays named movements on an avatar and follows the last one, so that it can be repeated. Strike
 * begins a movement, and OnFrame watches it until it ends, gives way to another, or the avatar
 * walks. Both Strike and Stop release a pose held by PoseEditor first, since that pose keeps the
 * animator off. The menu rows also set the styles of standing, walking and running.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game.Poses;

/// <summary>Greetings, dances and other poses, and the avatar's styles of standing and walking.</summary>
[PartOf(Home.Avatar)]
public sealed class Posing : AvatarPart
{
    private const string PictureGroup = "For pictures";

    /// <summary>
    /// Empty when there is no movement to follow or repeat.
    /// </summary>
    private string _lastMovement = "";
    private bool _repeats;

    /// <param name="gesture">The name of a movement, or a short name that stands for one or more movements.</param>
    public void Strike(string gesture)
    {
        string movement = GestureNames.Movement(World, gesture);
        // Other players' avatars are moved by their own games.
        if (Body is { m_Animator: { IsLed: false } animator } body && StartPause(0.2f, refusal: ""))
        {
            LetGo();

            // An avatar that sits or walks plays the movement on the arms layer only. The limit is
            // a squared speed, so 0.1 means about 0.32 m/s. Without a capsule the comparison is
            // false, and the avatar counts as not free.
            bool isFree = !body.isSitting() && body.m_Capsule?.WalkVelocity.LengthSquared() < 0.1f;
            animator.Play(movement, isFree ? PersonController.Body : PersonController.ArmsLayer);
            // A movement of the arms alone isn't followed, so Repeat has no effect on it.
            _lastMovement = isFree ? movement : "";
        }
    }

    protected override void OnFrame(float seconds)
    {
        // While the animator is off, the movement is neither dropped nor repeated.
        if (_lastMovement.Length == 0 || Body.m_Animator is not { Enabled: true } animator)
        {
            return;
        }

        // Being back in the moving state means that the movement has ended.
        bool isDone = animator.StateName() == PersonController.MovingState;
        // Walking, a different movement, or an end without Repeat stops the following. What
        // remains is a movement that still runs, which is left alone, or one that ended with
        // Repeat on, which is played again.
        if (Body.m_Capsule?.WalkVelocity.LengthSquared() > 0.1f || (!isDone && animator.StateName() != _lastMovement) || (isDone && !_repeats))
        {
            _lastMovement = "";
        }
        else if (isDone)
        {
            animator.Play(_lastMovement);
        }
    }

    [MenuRows("POSE", "V3")]
    private IReadOnlyList<ActionRow> Rows() =>
    [
        new("Stand normally", Stop, "person"),
        new("Repeat", () => _repeats = !_repeats, "refresh") { IsTicked = () => _repeats },
        .. ActionOption.Groups("poses").Select(g => Group("poses", g, "pose", o =>
        {
            Strike(o.Key);
            // The name is empty after a movement of the arms alone, and then the camera stays as
            // it is.
            if (g == PictureGroup && _lastMovement.Length > 0)
            {
                World.First<FollowCamera>()?.ShowFace();
            }
        })),
        .. ActionOption.Groups("styles").Select((g, i) => Group("styles", g, "run", o => SetStyle(i, int.Parse(o.Key, CultureInfo.InvariantCulture)))),
    ];

    private void Stop()
    {
        _lastMovement = "";
        LetGo();
        Body.doSET_RESET_POSE();
    }

    private void LetGo() => Object.Get<PoseEditor>()?.Release();

    private static ActionRow Group(string table, string group, string icon, Action<ActionOption> use) =>
        ActionRow.To(group, () => [.. ActionOption.Read(table, group).Select(o => new ActionRow(o.Text, () => use(o)))], icon);

    /// <summary>
    /// The kind is the position of the group in the styles table: 0 sets standing, 1 walking, 2
    /// running, and the other two keep their values. The order of the groups in that table
    /// therefore matters.
    /// </summary>
    private void SetStyle(int kind, int style)
    {
        var config = SaveGame.Instance.newJSON.jsonConfig;
        (config.myIdle, config.myWalking, config.myRunning) =
            (kind == 0 ? style : config.myIdle, kind == 1 ? style : config.myWalking, kind == 2 ? style : config.myRunning);
        // The settings must hold the new style before the body applies them.
        Body.applySavedStyles();
        SaveGame.Instance.autoSaveReturn();
    }
}
