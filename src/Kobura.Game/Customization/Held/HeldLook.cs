using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Saves;

namespace Kobura.Game.Customization;

/// <summary>Changes what the player's avatar holds, and small things that it wears, in the saved look.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class HeldLook : AvatarPart
{
    public void Change(Action<EquippedKobura> change)
    {
        var worn = AvatarStyle.Current.Clothes();
        change(worn);
        AvatarStyle.Current.Keep(worn);
        AudioManagerArchive.Instance.Play("gunHide");
        AvatarStyle.ShowMine(Object);
    }

    /// <param name="rows">Gives the things for a hand; true stands for the left one.</param>
    public static IReadOnlyList<ActionRow> Hands(Func<bool, IReadOnlyList<ActionRow>> rows) =>
        [ActionRow.To("Right hand", () => rows(false), "hand"), ActionRow.To("Left hand", () => rows(true), "hand")];
}
