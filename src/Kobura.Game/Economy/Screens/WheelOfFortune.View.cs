/*
 * Builds the screen of the wheel of fortune: counts and next goal, the wheel, the result line, the
 * spin controls and the list of prizes. Content puts them into _content, which can be hidden as a
 * whole while _state shows a spinner or a failure. PrizeRow turns one slot into a row and is
 * handed to the prize list when the data has come.
 */
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Protocol.Economy;
using Kobura.Stage.Interface;

namespace Kobura.Game.Economy;

public sealed partial class WheelOfFortune
{
    private readonly Label _spins = new() { Name = "spins", Bold = true, Grow = 1f };
    private readonly Label _unlocked = new() { Name = "unlocked", Bold = true };
    private readonly Label _goalAt = new("", Roles.Caption);
    private readonly Label _goal = new("", Roles.Caption) { Name = "goal" };
    private readonly Label _result = new("", Roles.Heading) { Name = "result", TextAlign = Align.Center, MinHeight = 28f };
    /// <summary>
    /// Visible only after a spin that lands on a picture frame; the next spin hides it again.
    /// </summary>
    private readonly FramedAvatar _frame = new(44f) { Name = "won-frame", Visible = false };
    private readonly Button _spin = new("Spin", null, Roles.Primary, "refresh") { Name = "spin", Grow = 1f };
    /// <summary>
    /// Read when the wheel stops and once more after a short pause, so switching it off in between
    /// still prevents the next spin.
    /// </summary>
    private readonly Toggle _keep = new("Keep spinning") { Name = "keep-spinning" };
    private readonly ScrollList _prizes = new() { Name = "prizes", Grow = 1f, RowHeight = 52f };
    private readonly Widget _state = new();
    private readonly Column _content = new() { Gap = 10f };

    protected override Widget Content()
    {
        _content.Children.Add(new Column { Gap = 0f, Children = { new Row { Children = { _spins, _unlocked } }, new Row { Gap = 5f, Children = { _goalAt, _goal } } } });
        _content.Children.Add(Wheel);
        _content.Children.Add(new Row { Gap = 12f, Anchor = Anchor.Top, Across = Align.Center, Children = { _frame, _result } });
        _content.Children.Add(new Row { Gap = 16f, Children = { _spin, _keep } });
        _content.Children.Add(_prizes);
        return new Widget { Children = { _content, _state } };
    }

    /// <summary>
    /// Wheels.Has is read only while the row is built, so the list needs a refresh after a win
    /// before the lock turns into a tick.
    /// </summary>
    private Widget PrizeRow(WheelSlot slot) => new Panel
    {
        Role = Roles.Card,
        Padding = new Edges(14f, 4f),
        Children =
        {
            new Row
            {
                // For a frame, Amount is the frame's number and not a quantity: 7 means frame 7.
                // Other prizes put their icon in a box as wide as the framed avatar, so that the
                // names line up. The button to the picture screen appears only for frames already
                // won.
                Gap = 14f,
                Children =
                {
                    slot.Prize == WheelPrize.Frame
                        ? new FramedAvatar(42f) { Frame = slot.Amount }
                        : new Widget { Width = 42f, Children = { new Icon(IconOf(slot), 26f) { Anchor = Anchor.Center } } },
                    new Label(NameOf(slot)) { Grow = 1f, Wrap = false, LeastTextScale = 0.75f },
                    Wheels.Has(slot.Number) && slot.Prize == WheelPrize.Frame
                        ? new Button("Your picture", () => Open(World, MenuDoor.FindMoreMenuEntry("picture"), this), Roles.Button)
                        {
                            Name = "use-frame", IsSecondary = true, MinHeight = 0f, Padding = new Edges(12f, 6f),
                        } : null,
                    new Icon(Wheels.Has(slot.Number) ? "check" : "lock", 20f),
                },
            },
        },
    };
}
