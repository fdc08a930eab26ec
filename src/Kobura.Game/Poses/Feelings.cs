/*
 * Lets a player choose a feeling from the menu, which then appears as a sign above the avatar's
 * head together with a pose. Choose only sends the deed, and Show puts the sign up and gives it
 * four seconds to live. An avatar that becomes invisible loses its sign in the next late frame.
 */
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.People;
using Kobura.Stage.Saves;
using Kobura.Stage.Things;

namespace Kobura.Game.Poses;

[PartOf(Home.Avatar)]
public sealed class Feelings : AvatarPart
{
    private const float HeadToSignMetres = 0.32f, HatToSignMetres = 0.02f, SignHeightMetres = 0.53f;

    private const float SignSeconds = 4f;

    private SceneObject? _sign;

    /// <summary>Measured from the head's bone; 0 without a sign.</summary>
    public float SignTopMetres => _sign is { IsDestroyed: false } ? SignFootMetres + SignHeightMetres : 0f;

    /// <summary>
    /// The sign stands at least 0.32 metres above the head's bone, before scaling. With something
    /// worn that reaches 0.4, it moves up to 0.42.
    /// </summary>
    private float SignFootMetres => MathF.Max(HeadToSignMetres, (Object.Get<Worn>()?.MetresAboveHeadBone ?? 0f) + HatToSignMetres) * Transform.WorldScale.Y;

    [MenuRows("POSE", "V4")]
    private IReadOnlyList<ActionRow> Rows() =>
        [.. ActionOption.Read("feelings", "EMOS").Select(o => new ActionRow(o.Text, () => Choose(o), o.Icon))];

    protected override void OnLateFrame(float seconds)
    {
        if (Disguise.IsInvisible(Object))
        {
            _sign?.Destroy();
            _sign = null;
        }
    }

    private void Choose(ActionOption feeling)
    {
        if (StartPause(20f, refusal: "Wait a moment before you show another feeling"))
        {
            ActionMenu.Instance.CloseList();
            World.Do(new ShowFeeling(feeling.Key));
        }
    }

    internal void Show(ActionOption feeling)
    {
        // Each feeling needs two further values: the sign's name first, then the pose.
        Object.Get<Posing>()?.Strike(feeling.More[1]);
        var sign = ResourceContainer.Instance.Make("AISplatterItem", feeling.More[0]);
        if (sign is not null && Object.Get<Skeleton>()?["Head"] is { } head)
        {
            _sign = sign;
            sign.Add<SignAbove>(s => (s.Head, s.Height) = (head, SignFootMetres));
            sign.Add<Passing>(static p => p.LifeSeconds = SignSeconds);
        }
    }
}
