using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Player;
using Kobura.Game.Resources.Saves;

namespace Kobura.Game.Customization;

/// <summary>What the player's avatar holds and wears beside its clothes: what its saved look says, or for a while something else.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class HeldLook : AvatarPart
{
    private Equipment Worn => Object.GetOrAdd<Equipment>();

    /// <summary>Changes the saved look, and shows it.</summary>
    public void Change(Action<EquippedKobura> change)
    {
        change(SaveGame.Instance.getKoburasEquipment());
        SaveGame.Instance.autoSaveReturn();
        Show();
    }

    /// <summary>Takes what the saved look says in the hands again, in place of an instrument or a tool.</summary>
    public void Show()
    {
        AudioManagerArchive.Instance.Play("gunHide");
        Worn.Put("Lap", null);
        Worn.Put("Shoulder", null);
        Worn.ForgetLook();
        Object.Dress(EquippedKoburaTransfer.Mine());
    }

    /// <summary>Takes something for a while, in place of what the hands hold otherwise.</summary>
    public void Take(params ReadOnlySpan<(string Place, SceneObject? Thing)> things)
    {
        foreach (string free in (string[])["RightHand", "LeftHand", "Lap", "Shoulder"])
        {
            Worn.Put(free, null);
        }

        foreach (var (place, thing) in things)
        {
            Worn.Put(place, thing);
        }
    }

    /// <summary>A list in which the player chooses first a hand, then what to take in it.</summary>
    public static IReadOnlyList<ActionRow> Hands(Func<bool, IReadOnlyList<ActionRow>> rows) =>
        [ActionRow.To("Right hand", () => rows(false), "hand"), ActionRow.To("Left hand", () => rows(true), "hand")];

    protected override void OnFrame(float seconds) => Worn.HasRoom = Body.HeldThing is null && Object.Get<ToolBelt>()?.InHand is null;
}
