using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Protocol.Looks;
using Kobura.Stage;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game.Player;

/// <summary>
/// A kind of avatar: how its look is sent to others, and how a received look is shown. Mark a static one with [Listed]. Rooms, menus, contests and kept
/// looks only know the text, and the server cleans it by <c>Closet</c>.
/// </summary>
public abstract class AvatarStyle
{
    /// <summary>The kind that players of this edition have.</summary>
    public static AvatarStyle Played => Doors.All<AvatarStyle>().First(static s => s.IsPlayed);

    /// <summary>How much higher than usual its voice and steps are.</summary>
    public virtual float Treble => 1f;

    /// <summary>Whether players of this edition have it. The first that says yes is taken.</summary>
    protected abstract bool IsPlayed { get; }

    /// <summary>What somebody wears by a look of any kind; null if the text holds none. It may come from another game.</summary>
    public static EquippedKoburaTransfer? Read(string? look) =>
        look is null ? null : Doors.All<AvatarStyle>().First(s => s.IsOfThis(look)).Wear(look);

    /// <summary>The own look, as others read it.</summary>
    public string Mine() => LookRecord.Fit(Whole());

    /// <summary>The same, to dress somebody in.</summary>
    public virtual EquippedKoburaTransfer MineToWear() => Wear(Mine())!;

    /// <summary>The own clothes, as the wardrobe has them. Change them, then <see cref="Keep"/> them.</summary>
    public abstract EquippedKobura Clothes();

    /// <summary>The clothes to begin in after another edition.</summary>
    public virtual EquippedKobura Brought() => Clothes();

    /// <summary>Has the player wear this from now on, also after the game.</summary>
    public abstract void Keep(EquippedKobura worn);

    /// <summary>Shows a look on somebody in the room; the usual one if it can't be read. How tall they are now is told apart from it.</summary>
    public static Person Show(SceneObject avatar, string? look)
    {
        var worn = Read(look) ?? Played.Usual;
        worn.playerScale_KEY = OwnSize.Usual;
        return avatar.Dress(worn);
    }

    /// <summary>Shows the own look.</summary>
    public static Person ShowMine(SceneObject avatar) => avatar.Dress(Played.MineToWear());

    /// <summary>Worn where nothing else is known.</summary>
    protected virtual EquippedKoburaTransfer Usual => new();

    /// <summary>All of the own look.</summary>
    protected abstract string Whole();

    /// <summary>Tells a look of this kind from others. The first that says yes reads it.</summary>
    protected abstract bool IsOfThis(string look);

    /// <summary>What somebody wears by a look of this kind; null if the text holds none.</summary>
    protected abstract EquippedKoburaTransfer? Wear(string look);
}
