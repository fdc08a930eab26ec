/*
 * Builds the page of avatar slots: a list of picture cards above the two buttons that act on the
 * chosen slot. Pressing a card goes to Press, and Describe then brings the buttons and cards in
 * line with _chosen, where 0 means that no slot is chosen.
 */
using Kobura.Engine;
using Kobura.Protocol.SmallAvatars;
using Kobura.Stage.Interface;

namespace Kobura.Game.Customization.Dressing;

public sealed partial class AvatarSlotManager
{
    private readonly ScrollList _list = new() { Name = "avatar-slots", Grow = 1f };
    private readonly Row _actions = new() { Gap = 10f, Visible = false };
    private readonly Button _wear = new("Wear it", null, Roles.Primary) { Name = "wear-slot", Grow = 1f };
    private readonly Button _keep = new("Keep my look here", null, Roles.Button, "save") { Name = "keep-in-slot", Grow = 1f };

    private void Build()
    {
        Gap = 14f;
        PictureCard.SetCellSize(_list, hasCaptions: false);
        // The list counts rows from 0 and slots count from 1, so row 0 shows slot 1.
        _list.MakeRow = i => Card(i + 1);
        (_wear.Clicked, _keep.Clicked) = (Wear, Keep);
        _actions.Children.Add(_wear);
        _actions.Children.Add(_keep);
        Children.Add(new Label("Others see these looks on your page.", Roles.Caption));
        Children.Add(_list);
        Children.Add(_actions);
    }

    private PictureCard Card(int slot)
    {
        string picture = PictureIn(slot);
        // The hash puts the picture's content into the source's name, so a new picture in the same
        // slot gets another name. String hashes in .NET differ from run to run, so the name holds
        // only within one.
        var source = picture.Length == 0 ? null
            : new PictureSource(
                $"avatar-slot-{slot}-{picture.GetHashCode(StringComparison.Ordinal):x}", () => Task.FromResult<byte[]?>(Convert.FromBase64String(picture)))
            {
                IsLocal = true,
            };
        // The lock is tested first, so a locked slot shows what it takes to open it even if it is
        // empty.
        string title = IsLocked(slot) ? GoesByLevel ? $"Needs level {Levels.FullAccessLevel}" : $"With {RunesToOpen} runes" : picture.Length == 0 ? "Empty" : $"Look {slot}";
        return new PictureCard(source, IsLocked(slot) ? "lock" : "plus", title, "", () => Press(slot))
        {
            Name = "slot-" + slot, Selected = slot == _chosen, Opacity = IsLocked(slot) ? 0.5f : 1f,
        };
    }

    private void Describe()
    {
        (_actions.Visible, _wear.Visible) = (_chosen > 0, _chosen > 0 && PictureIn(_chosen).Length > 0);
        _list.Refresh();
    }
}
