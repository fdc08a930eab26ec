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

/// <summary>Shows an avatar's feeling by a sign above its head and by a movement.</summary>
[PartOf(Home.Avatar)]
public sealed class Feelings : AvatarPart
{
    private const float AboveHead = 0.32f, AboveHat = 0.02f, SignHeight = 0.53f;

    private const float SignTime = 4f;

    private SceneObject? _sign;

    /// <summary>Measured from the head's bone; 0 without a sign.</summary>
    public float Top => _sign is { IsDestroyed: false } ? Foot + SignHeight : 0f;

    private float Foot => MathF.Max(AboveHead, (Object.Get<Worn>()?.OverHead ?? 0f) + AboveHat) * Transform.WorldScale.Y;

    [MenuRows("POSE", "V4")]
    private IReadOnlyList<ActionRow> Rows() =>
        [.. ActionOption.Read("feelings", "EMOS").Select(o => new ActionRow(o.Text, () => Choose(o), o.Icon))];

    protected override void OnLateFrame(float seconds)
    {
        if (Disguise.Conceals(Object))
        {
            _sign?.Destroy();
            _sign = null;
        }
    }

    private void Choose(ActionOption feeling)
    {
        if (Rest(20f, refusal: "Wait a moment before you show another feeling"))
        {
            ActionMenu.Instance.CloseList();
            World.Do(new ShowFeeling(feeling.Key));
        }
    }

    internal void Show(ActionOption feeling)
    {
        Object.Get<Posing>()?.Strike(feeling.More[1]);
        var sign = ResourceContainer.Instance.Make("AISplatterItem", feeling.More[0]);
        if (sign is not null && Object.Get<Skeleton>()?["Head"] is { } head)
        {
            _sign = sign;
            sign.Add<SignAbove>(s => (s.Head, s.Height) = (head, Foot));
            sign.Add<Passing>(static p => p.Seconds = SignTime);
        }
    }
}
