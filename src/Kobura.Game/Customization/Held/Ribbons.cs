/*
 * Builds a menu for each hand from the ribbons in the equipment table and writes the choice into
 * the worn look through HeldLook. A null ribbon empties the hand.
 */
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Customization;

[PartOf(Home.OwnAvatar)]
public sealed class Ribbons : AvatarPart
{
    [MenuRows("UTIL_LVL5", "V3")]
    private IReadOnlyList<ActionRow> Rows() => HeldLook.Hands(left =>
    [
        new("Put away", () => Take(left, null), "close"),
        .. ActionOption.Read("equipment", "Ribbons").Select(o => new ActionRow(o.Text, () => Take(left, o), o.Icon)),
    ]);

    private void Take(bool left, ActionOption? ribbon)
    {
        Object.Get<HeldLook>()?.Change(worn => HeldThings.Hold(worn, left, null, ribbon));
        // The ribbon is held all the same; the player only learns why no trail appears.
        if (ribbon is not null && !SaveGame.Instance.newJSON.jsonConfig.SMOKE_TRAILS_ENABLED)
        {
            Tell("Trails are switched off in the settings");
        }
    }
}
