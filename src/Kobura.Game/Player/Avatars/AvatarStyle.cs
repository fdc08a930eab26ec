using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Protocol.Looks;
using Kobura.Stage;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game.Player;

/// <summary>A kind of avatar, and the text form of its looks. Mark a static field of this type with [Listed].</summary>
public abstract class AvatarStyle
{
    public static AvatarStyle Current => Doors.All<AvatarStyle>().First(static s => s.IsPlayed);

    /// <summary>Factor for the pitch of the avatar's voice and steps.</summary>
    public virtual float Treble => 1f;

    /// <summary>Whether players of this edition have this kind of avatar. The first kind that returns true is used.</summary>
    protected abstract bool IsPlayed { get; }

    /// <summary>Null for a missing or invalid look, which another player's game may have sent.</summary>
    public static EquippedKoburaTransfer? Read(string? look) =>
        look is null ? null : Doors.All<AvatarStyle>().First(s => s.IsOfThis(look)).Wear(look);

    public string OwnLook() => LookRecord.Fit(Whole());

    public virtual EquippedKoburaTransfer MineToWear() => Wear(OwnLook())!;

    /// <summary>The player's saved clothes. Call <see cref="Keep"/> after a change.</summary>
    public abstract EquippedKobura Clothes();

    /// <summary>The clothes at the start of this edition for a player who comes from another edition.</summary>
    public virtual EquippedKobura Brought() => Clothes();

    public abstract void Keep(EquippedKobura worn);

    /// <summary>The avatar's size is sent separately.</summary>
    public static Person Show(SceneObject avatar, string? look)
    {
        var worn = Read(look) ?? Current.Usual;
        worn.playerScale_KEY = OwnSize.UsualPercent;
        return avatar.Dress(worn);
    }

    public static Person ShowMine(SceneObject avatar) => avatar.Dress(Current.MineToWear());

    protected virtual EquippedKoburaTransfer Usual => new();

    protected abstract string Whole();

    /// <summary>The first kind that returns true reads the look.</summary>
    protected abstract bool IsOfThis(string look);

    /// <summary>Null for an invalid look.</summary>
    protected abstract EquippedKoburaTransfer? Wear(string look);
}
