/*
 * Decides which attacks an avatar withstands, through a shield raised for a while or a scepter in
 * either hand. KeepsOff joins both answers, and the guard added in OnStart uses it to cancel hits.
 * _shield holds the shield's scene object and is the only record of its state. RaiseShield sets it
 * directly, while the IShown methods pass it on as one byte.
 */
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Customization;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Saves;
using Kobura.Stage.Things;

namespace Kobura.Game.Interactions;

[PartOf(Home.Avatar)]
public sealed class Protection : AvatarPart, IShown
{
    private const float ShieldSeconds = 18f;

    private SceneObject? _shield;

    /// <summary>
    /// A shield whose time is up destroys itself but leaves the reference behind, so a null check
    /// alone wouldn't do.
    /// </summary>
    private bool IsShielded => _shield is { IsDestroyed: false };

    /// <summary>
    /// A shield keeps off everything, even Immune.None; scepters never keep off None.
    /// </summary>
    public bool KeepsOff(Immune kind) => IsShielded || (kind != Immune.None && (Protects("LeftHand", kind) || Protects("RightHand", kind)));

    public bool ScaresDragons => ProtectionIn("LeftHand") == Immune.TOTALITY_DRAGON || ProtectionIn("RightHand") == Immune.TOTALITY_DRAGON;

    [MenuAction("UTIL_LVL3_THROW", "V3", Needs = Bars.Spells)]
    public void RaiseShield()
    {
        // Starting the pause is also the test: if it fails, nothing below happens.
        if (!StartPause(22f, "You can raise a shield again"))
        {
            return;
        }

        if (FastTime.IsOn(World))
        {
            FastTime.SetSpeed(World, FastTime.UsualSpeed);
        }

        AudioManagerArchive.Instance.PlayAt("MAGIC_SHORT", Transform.Position);
        // A shield that still stands would vanish at its own time.
        Show(false);
        // Creates a shield only because the call before has removed the old one. The new one gets
        // the full 18 seconds.
        Show(true);
        _shield!.Add<Passing>(static p => p.LifeSeconds = ShieldSeconds);
    }

    int IShown.Length => 1;

    void IShown.Note(Span<byte> into) => into[0] = (byte)(IsShielded ? 1 : 0);

    /// <summary>
    /// Being told 1 again while the shield stands changes nothing, so the bytes may be repeated.
    /// </summary>
    void IShown.Show(ReadOnlySpan<byte> told) => Show(told[0] > 0);

    protected override void OnStart() => Object.Get<Life>()!.Guards.Add(hit =>
    {
        // In the arena, paint also hits protected players. Otherwise nobody could win.
        if (!KeepsOff(hit.Against) || (hit.Tickles && Object.Get<ArenaPlayer>() is { IsIn: true }))
        {
            return hit;
        }

        Tell("Protected!");
        // The default value takes the place of the hit.
        return default;
    });

    private void Show(bool isShielded)
    {
        if (isShielded && !IsShielded)
        {
            _shield = ResourceContainer.Instance.Make("AISpellCasts", "SHIELD_NATURE", parent: Transform);
            Tell("Nothing can hit you for a while");
            Onlookers.Tell(Object.Get<Avatar>(), "has raised a shield");
        }
        else if (!isShielded)
        {
            _shield?.Destroy();
            _shield = null;
        }
    }

    /// <summary>
    /// Either TOTALITY value matches each kind; other scepters match only their own.
    /// </summary>
    private bool Protects(string hand, Immune kind) => ProtectionIn(hand) is var has && (has == kind || has is Immune.TOTALITY or Immune.TOTALITY_DRAGON);

    /// <summary>
    /// An empty hand or missing Equipment counts as None.
    /// </summary>
    private Immune ProtectionIn(string hand) => Object.Get<Equipment>()?.At(hand) is { } held ? Scepters.ProtectionOf(held) : Immune.None;
}
