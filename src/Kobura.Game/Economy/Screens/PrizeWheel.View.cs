/*
 * Stacks the prize wheel's screen from top to bottom: a hint that depends on the edition, the
 * wheel, the result with the rank close below it, the spin button and a last caption.
 */
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Economy;

public sealed partial class PrizeWheel
{
    /// <summary>
    /// The minimum height keeps room for the line while it is empty, so that the widgets below
    /// don't move when a result appears.
    /// </summary>
    private readonly Label _result = new("", Roles.Heading) { Name = "result", TextAlign = Align.Center, MinHeight = 28f };
    private readonly Label _rank = new("", Roles.Caption) { Name = "rank", TextAlign = Align.Center, MinHeight = 18f };
    private readonly Label _left = new("", Roles.Caption) { Name = "left", TextAlign = Align.Center };
    private readonly Button _spin = new("Read a tip and spin", null, Roles.Primary, "play") { Name = "spin" };

    protected override Widget Content() => new Column
    {
        Gap = 12f,
        Children =
        {
            new Label(
                EditionHas.WheelOfFortune ? "You win spins for the wheel of fortune." : "You win loyalty points.",
                Roles.Caption) { TextSize = 14f },
            Wheel,
            new Column { Gap = 0f, Children = { _result, _rank } },
            _spin,
            _left,
        },
    };
}
