/*
 * Lends the player the blaster chosen in the dialog and sees to it that the magazine isn't empty.
 */
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage.Audio;

namespace Kobura.Game.Combat;

[Screen("blaster-picker")]
public sealed partial class BlasterPicker : Screen
{
    public override ScreenKind Kind => ScreenKind.Dialog;

    private void Choose(CarriedTool kind)
    {
        Close();
        if (Avatar.Own(World)?.Object is { } player)
        {
            AudioManagerArchive.Instance.Play("audioPickUpObject");
            // Changes only an empty magazine, so choosing again gives no extra shots.
            player.Get<Magazine>()!.Refill();
            player.Get<ToolBelt>()!.Borrow(kind);
        }
    }
}
