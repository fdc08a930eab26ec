/*
 * Plays invitations that put something into the player's hand and checks how long it stays there.
 * The helpers inherited from GameWithInvitations connect the own game with Ben's; the tests send
 * requests either way, answer them and poll with Until for a filled or an empty hand. Web takes
 * the server's part and gives out the replies that a test has set.
 */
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
        await Until(() => OwnInvitations.Question is not null);
        Agree();
        await Until(() => OwnInvitations.Together.Count == 1);
        await Until(() => OwnInvitations.Together.Count == 0);
        Assert.NotNull(Own.Get<Equipment>()!.At(Equipment.GiftPlace));
        World.Run(0.1f);
        World.Interface.Click("DROP");
        await Until(() => Own.Get<Equipment>()!.At(Equipment.GiftPlace) is null);

        OwnInvitations.Ask(Kind("GIVE-GIFT"), BensAvatar, "ROSE");
        await Until(() => CallsToBen.Exists(static c => c.Name == "invite") && Own.Get<Equipment>()!.At(Equipment.GiftPlace) is not null);
        // The answer must carry the number the game gave its invitation, which is the fourth
        // argument of "invite". The list still holds calls from the first half, so the call is
        // looked up by name.
        Answer(Reply.No, (int)CallsToBen.Find(static c => c.Name == "invite")!.Arguments[3]!);
        await Until(() => Own.Get<Equipment>()!.At(Equipment.GiftPlace) is null);
    }

    [Fact]
    public async Task The_game_reports_a_friendship_flower_until_the_server_has_heard_both_players()
    {
        await Meet();
        OwnInvitations.Ask(Kind("FRIENDSHIP"), BensAvatar);
        await Until(() => CallsToBen.Count == 1 && Own.Get<Equipment>()!.At(Equipment.GiftPlace) is not null);
        Assert.DoesNotContain(Web.Requests, static a => a["func"] == "insertNewPartner");
        // With nothing after the dagger the reply settles nothing, and the game reports again. The
        // reply with a text raises the rank to 2, and then the flower goes.
        Web.Replies["insertNewPartner"] = "OK†";
        Answer(Reply.Yes);
        await Until(() => Web.Requests.Count(static a => a["func"] == "insertNewPartner") == 2);
        Web.Replies["insertNewPartner"] = "OK†You two have a bond of friendship now";
        await Until(() => SaveGame.Instance.getKoburasEquipment().RINGS.HIGHEST_RANK == 2);
        await Until(() => OwnInvitations.Together.Count == 0 && Own.Get<Equipment>()!.At(Equipment.GiftPlace) is null);
        Assert.Equal($"{BensAvatar.Object.Get<NetView>()!.Owner!.Account}", Web.Requests.Last(static a => a["func"] == "insertNewPartner")["player"]);
    }
}
