/*
 * Starts with Ann and Ben in one room, sends a move to a point thirty metres from Ann, then uses
 * the one entry the EXAMINE menu lists and checks that three seconds later the two stand within
 * six metres.
 */
using System.Numerics;
using Kobura.Game.Player;
using Xunit;

namespace Kobura.GameTests.Multiplayer;

/// <summary>How players of one room find each other.</summary>
public sealed class MeetingInRoomTests(RoomsFixture rooms) : GameWithBen(rooms)
{
    [Fact]
    public async Task Who_finds_nobody_near_is_led_to_who_is_far_away()
    {
        await Meet(Meadow);
        Move(Ann.Transform.Position + new Vector3(0f, 0f, 30f));
        // The move takes effect only after some steps, and a menu opened before that would still
        // find somebody near.
        await Until(() => Vector3.Distance(Ben.Transform.Position, Ann.Transform.Position) > 25f);
        ActionMenu.Instance.Enter("EXAMINE");
        ActionMenu.Instance.Press("V1");
        Assert.Single(ActionMenu.Instance.Bar.List.Entries).Use();
        World.Run(3f);
        Assert.InRange(Vector3.Distance(Ben.Transform.Position, Ann.Transform.Position), 0f, 6f);
    }
}
