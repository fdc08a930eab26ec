using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Customization;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Player;
using Kobura.Game.Resources.Registry;
using Kobura.Game.Things;

namespace Kobura.Game.Interactions;

/// <summary>What keeps off an avatar what others throw: a shield of leaves for a while, and the scepters in its hands.</summary>
[PartOf(Home.Avatar)]
public sealed class Protection : AvatarPart
{
    private const float ShieldTime = 18f;

    private bool _isShielded;

    /// <summary>Whether something of that kind does nothing to the avatar.</summary>
    public bool KeepsOff(Immune kind) => _isShielded || (kind != Immune.None && (Protects("LeftHand", kind) || Protects("RightHand", kind)));

    [MenuAction("UTIL_LVL3_THROW", "V3", IsSeen = true)]
    public void RaiseShield()
    {
        if (!Rest(22f, "You can raise a shield again"))
        {
            return;
        }

        if (IsOwn)
        {
            AllStaticMemberVariable.normalizeTime();
        }

        AudioManagerArchive.Instance.PlayAt("MAGIC_SHORT", Transform.Position);
        var shield = ResourceContainer.Instance.Make("AISpellCasts", "SHIELD_NATURE");
        shield?.Transform.SetParent(Transform, keepWorld: false);
        shield?.Add<Passing>(static p => p.Seconds = ShieldTime);
        StartRoutine(Fade());

        IEnumerable<Wait> Fade()
        {
            _isShielded = true;
            yield return Wait.Seconds(ShieldTime);
            _isShielded = false;
        }
    }

    protected override void OnStart() => Object.GetOrAdd<Life>().Guards.Add(hit => KeepsOff(hit.Against) ? default : hit);

    private bool Protects(string hand, Immune kind) =>
        Object.Get<Equipment>()?.At(hand) is { } held && Scepters.ProtectionOf(held) is var has && (has == kind || has is Immune.TOTALITY or Immune.TOTALITY_DRAGON);
}
