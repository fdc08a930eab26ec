/*
 * Ties the look of the player's avatar to the equipment in the save game: Clothes reads it, and
 * Keep replaces it and then saves. Whole turns the look into JSON, and Wear reads such text back.
 */
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Player;

internal sealed class SchoolAvatar : AvatarStyle
{
    [Listed(Order = 100)]
    private static readonly AvatarStyle It = new SchoolAvatar();

    protected override bool IsPlayed => true;

    public override EquippedKoburaTransfer MineToWear() => EquippedKoburaTransfer.Mine();

    public override EquippedKobura Clothes() => SaveGame.Instance.getKoburasEquipment();

    public override void Keep(EquippedKobura worn)
    {
        SaveGame.Instance.setKoburasEquipment(worn);
        SaveGame.Instance.autoSaveReturn();
    }

    protected override string Whole()
    {
        var mine = EquippedKoburaTransfer.Mine();
        // The size comes from OwnSize and must be in the record before it becomes text.
        mine.playerScale_KEY = OwnSize.Instance.Size;
        return Records.ToJson(mine);
    }

    protected override bool IsOfThis(string look) => true;

    protected override EquippedKoburaTransfer? Wear(string look) => EquippedKoburaTransfer.Read(look);
}
