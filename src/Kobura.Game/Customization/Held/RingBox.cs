/*
 * Leads the player through menus from finger to ring to colour, and the last step writes the
 * choice into the worn look through HeldLook. Rows come from the equipment table, and each step
 * hands its choice on to the next, so nothing is stored here in between.
 */
using System.Globalization;
using Kobura.Game.Player;
using Kobura.Game.Social.Friendship;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Customization;

[PartOf(Home.OwnAvatar)]
public sealed class RingBox : AvatarPart
{
    private const string Table = "equipment";

    [MenuRows("UTIL_LVL6", "V1")]
    private IReadOnlyList<ActionRow> Fingers() =>
        [
            new("Your bonds", () => FriendshipPanelManager.Open(World), "flower"),
            .. ActionOption.Read(Table, "Fingers").Select(f => ActionRow.To(f.Text, () => RingsFor(f), f.Icon)),
        ];

    private IReadOnlyList<ActionRow> RingsFor(ActionOption finger)
    {
        // A ring whose second extra column is above this rank is shown locked: at rank 2, a ring
        // of 3 only gives a message.
        int rank = SaveGame.Instance.getKoburasEquipment().RINGS.HIGHEST_RANK;
        return
        [
            new("Take off", () => PutOn(finger, null, 0), "close"),
            .. ActionOption.Read(Table, "Rings").Select(ring =>
                int.Parse(ring.More[1], CultureInfo.InvariantCulture) > rank
                    ? new ActionRow(ring.Text, () => Tell("You aren't close enough friends with anybody for this ring"), "lock")
                    : ActionRow.To(ring.Text, () => ColorsFor(finger, ring), ring.Icon)),
        ];
    }

    /// <summary>
    /// The colour is passed on as its position in the table, counted from 0.
    /// </summary>
    private IReadOnlyList<ActionRow> ColorsFor(ActionOption finger, ActionOption ring) =>
        [.. ActionOption.Read(Table, "Colours").Select((c, i) => new ActionRow(c.Text, () => PutOn(finger, ring, i), c.Icon))];

    private void PutOn(ActionOption finger, ActionOption? ring, int color) => Object.Get<HeldLook>()?.Change(worn => HeldThings.PutOn(worn, finger.Key, ring, color));
}
