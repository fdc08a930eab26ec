using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Protocol.Looks;
using Kobura.Stage;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game.Player;

/// <summary>
/// A kind of avatar. It defines how looks are sent to other players and shown. Mark a static field of this type with [Listed].
/// Rooms, menus and contests only know a look as text, which the server cleans by <c>Closet</c>.
/// </summary>
public abstract class AvatarStyle
{
    public static AvatarStyle Played => Doors.All<AvatarStyle>().First(static s => s.IsPlayed);

    /// <summary>Factor for the pitch of the avatar's voice and steps.</summary>
    public virtual float Treble => 1f;

    /// <summary>Whether players of this edition have this kind of avatar. The first kind that returns true is used.</summary>
    protected abstract bool IsPlayed { get; }

    /// <summary>The clothes in a look of any kind; null if the text holds none. The text may come from another player's game.</summary>
    public static EquippedKoburaTransfer? Read(string? look) =>
        look is null ? null : Doors.All<AvatarStyle>().First(s => s.IsOfThis(look)).Wear(look);

    /// <summary>The player's own look as text, for other players.</summary>
    public string Mine() => LookRecord.Fit(Whole());

    public virtual EquippedKoburaTransfer MineToWear() => Wear(Mine())!;

    /// <summary>The player's own clothes in the wardrobe. Call <see cref="Keep"/> after a change.</summary>
    public abstract EquippedKobura Clothes();

    /// <summary>The clothes at the start of this edition for a player who comes from another edition.</summary>
    public virtual EquippedKobura Brought() => Clothes();

    public abstract void Keep(EquippedKobura worn);

    /// <summary>Shows a look on an avatar in the room, or the usual look for an invalid text. The avatar's size is sent separately.</summary>
    public static Person Show(SceneObject avatar, string? look)
    {
        var worn = Read(look) ?? Played.Usual;
        worn.playerScale_KEY = OwnSize.Usual;
        return avatar.Dress(worn);
    }

    public static Person ShowMine(SceneObject avatar) => avatar.Dress(Played.MineToWear());

    /// <summary>The clothes for an unknown look.</summary>
    protected virtual EquippedKoburaTransfer Usual => new();

    protected abstract string Whole();

    /// <summary>Whether a text is a look of this kind. The first kind that returns true reads the text.</summary>
    protected abstract bool IsOfThis(string look);

    /// <summary>The clothes in a look of this kind; null if the text holds none.</summary>
    protected abstract EquippedKoburaTransfer? Wear(string look);
}
