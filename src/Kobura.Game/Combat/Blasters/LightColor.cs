/*
 * Lets the player choose the colour of the laser. Two menus lead to Ask, which opens the dialog
 * only for those who have won the light on a wheel. The picker starts with the saved colour, and
 * only Keep writes a new one to the save.
 */
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Game.Player;
using Kobura.Protocol.Economy;
using Kobura.Stage.Saves;

namespace Kobura.Game.Combat;

[Screen("light-color")]
public sealed partial class LightColor : Screen
{
    public override ScreenKind Kind => ScreenKind.Dialog;

    protected override void OnBuilt()
    {
        _picker.Value = Color.FromHex(SaveGame.Instance.newJSON.jsonConfig.LASER_COLOR_HEX);
        _keep.Clicked = Keep;
    }

    [MenuRows("BLASTER", "V1", Order = 3)]
    [MenuRows("UTIL_LVL2_FIGHT", "V1", Order = 4)]
    private static IReadOnlyList<ActionRow> Rows() => [new("Colour of the light", static () => Ask(GameWorld), "target")];

    /// <summary>
    /// The menu rows are static and have no screen whose world they could use.
    /// </summary>
    private static World GameWorld => Stage.GameState.World;

    private static void Ask(World world)
    {
        ActionMenu.Instance.CloseList();
        // One won slot with this prize is enough, whichever it is.
        if (WheelSlot.All.Any(static s => s.Prize == WheelPrize.Light && Wheels.Has(s.Number)))
        {
            world.Interface.Open<LightColor>();
        }
        else
        {
            world.Interface.Notice("You can win this with the wheel of fortune");
        }
    }

    private void Keep()
    {
        SaveGame.Instance.newJSON.jsonConfig.LASER_COLOR_HEX = _picker.Value.ToHex();
        SaveGame.Instance.autoSaveReturn();
        Close();
    }
}
