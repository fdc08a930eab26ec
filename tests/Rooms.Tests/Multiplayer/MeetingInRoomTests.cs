using System.Numerics;
using System.Text;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Game.Social;
using Kobura.Protocol.Rooms;
using Kobura.Protocol.Social;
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
        await Until(() => Vector3.Distance(Ben.Transform.Position, Ann.Transform.Position) > 25f);
        ActionMenu.Instance.Enter("EXAMINE");
        ActionMenu.Instance.Press("V1");
        Assert.Single(ActionMenu.Instance.Bar.List.Entries).Use();
        World.Run(3f);
        Assert.InRange(Vector3.Distance(Ben.Transform.Position, Ann.Transform.Position), 0f, 6f);
    }

    [Fact]
    public async Task What_somebody_has_built_here_can_be_reported()
    {
        await Meet(Meadow);
        BensGame.Edit(DocumentKind.Things, [new DocumentEntry(1, 0, Encoding.UTF8.GetBytes($"{1:x12} bench at=0,0,0"))]);
        await Until(() => World.Room!.Document(DocumentKind.Things).Count > 0);
        PlayerDoor.Open(World, new ListedPlayer { Id = BensGame.Me!.Account, Name = "Ben" });
        World.Interface.Click("Report");
        World.Interface.Click("report " + ReportKind.Building);
        await Until(() => Web.Asked.Exists(static a => a["func"] == "flagUsername" && a["kind"] == $"{(int)ReportKind.Building}"));
    }
}
