using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;
using Kobura.GameTests.Multiplayer;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Interactions;

public sealed class GiftsTests(RoomsFixture rooms) : GameWithInvitations(rooms)
{
    [Fact]
    public async Task A_gift_goes_from_hand_to_hand_and_its_owner_puts_it_away()
    {
        await Meet();
        Ask("GIVE-GIFT", "TEDDY_BEAR", 1);
        await Until(() => Asking.Question is not null);
        Agree();
        await Until(() => Asking.Together.Count == 1);
        await Until(() => Asking.Together.Count == 0);
        Assert.NotNull(Own.Get<Equipment>()!.At(Equipment.Gift));
        World.Run(0.1f);
        World.Interface.Click("DROP");
        await Until(() => Own.Get<Equipment>()!.At(Equipment.Gift) is null);

        Asking.Ask(Kind("GIVE-GIFT"), Bens, "ROSE");
        await Until(() => Heard.Exists(static c => c.Name == "invite") && Own.Get<Equipment>()!.At(Equipment.Gift) is not null);
        Answer(Reply.No, (int)Heard.Find(static c => c.Name == "invite")!.Arguments[3]!);
        await Until(() => Own.Get<Equipment>()!.At(Equipment.Gift) is null);
    }

    [Fact]
    public async Task The_game_reports_a_friendship_flower_until_the_server_has_heard_both_players()
    {
        await Meet();
        Asking.Ask(Kind("FRIENDSHIP"), Bens);
        await Until(() => Heard.Count == 1 && Own.Get<Equipment>()!.At(Equipment.Gift) is not null);
        Assert.DoesNotContain(Web.Asked, static a => a["func"] == "insertNewPartner");
        Web.Replies["insertNewPartner"] = "OK†";
        Answer(Reply.Yes);
        await Until(() => Web.Asked.Count(static a => a["func"] == "insertNewPartner") == 2);
        Web.Replies["insertNewPartner"] = "OK†You two have a bond of friendship now";
        await Until(() => SaveGame.Instance.getKoburasEquipment().RINGS.HIGHEST_RANK == 2);
        await Until(() => Asking.Together.Count == 0 && Own.Get<Equipment>()!.At(Equipment.Gift) is null);
        Assert.Equal($"{Bens.Object.Get<NetView>()!.Owner!.Account}", Web.Asked.Last(static a => a["func"] == "insertNewPartner")["player"]);
    }
}
