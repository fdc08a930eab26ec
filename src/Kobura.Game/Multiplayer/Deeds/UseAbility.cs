using Kobura.Game.Player;

namespace Kobura.Game.Multiplayer;

/// <summary>A player used a button of the action menu whose work others see too. Who did it already sees it.</summary>
/// <param name="Button">Such as "PAGE/V1".</param>
[Deed("use ability", Every = 0.3f, OutsideRange = true)]
public sealed record UseAbility(string Button) : RoomDeed
{
    public override void Happen(Doer by)
    {
        if (!by.IsMe && by.Avatar is { } avatar)
        {
            MenuMarks.Repeat(Button, avatar.Object);
        }
    }
}
