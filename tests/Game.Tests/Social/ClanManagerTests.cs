/*
 * Opens the clan page on a prepared ClanHome and checks what a member and the president can see
 * and do there. Each test sets the player's name and the replies first, then opens ClanManager and
 * lets 0.3 seconds pass so that the answer arrives. Shows reads the screen and Asked the latest
 * request of a kind.
 */
using System.Text.Json;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Social.Clans;
using Kobura.Protocol.Social;
using Kobura.Stage;
using Xunit;

namespace Kobura.GameTests.Social;

public sealed class ClanManagerTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    private UserInterface Screens => _game.World.Interface;

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Only_the_president_answers_and_honours_others(bool isMine)
    {
        AllStaticMemberVariable.MP_PLAYERS_USER_NAME = "Mika";
        _game.Web.Replies["checkFlagAmount"] = """{"jsonFlags":[{"FlagID":"1","FlagName":"Sunrise","FlagDate":""}]}""";
        _game.Web.Replies["retrieveClanInformation"] = JsonSerializer.Serialize(new ClanHome
        {
            Name = "Night Owls",
            ShortName = "OWL",
            Flag = 1,
            IsMine = isMine,
            Members = [Mate(1, "Mika", 0, true), Mate(2, "Ann Lee", 2, true), Mate(3, "Ben", 5, false)],
        });
        Screens.Open<ClanManager>();
        _game.World.Run(0.3f);
        Screens.Layout();
        // Leaving is open to both, while ranks, approvals and the flag follow IsMine.
        Assert.Equal((true, isMine, isMine, isMine), (Shows("leave Mika"), Shows("rank of Ann Lee"), Shows("approve Ben"), Shows("clan-flag")));
        if (isMine)
        {
            // The list counts from 0 and ranks here from 1: Ann Lee's rank 2 is index 1, and
            // choosing index 3 sends new_rank 4.
            Screens.Find<DropDown>("rank of Ann Lee")!.Index = 3;
            Assert.Equal(("2", "4"), (Asked("updateRank")["player"], Asked("updateRank")["new_rank"]));

            // No reply came, so she keeps her rank.
            _game.World.Run(0.3f);
            Assert.Equal(1, Screens.Find<DropDown>("rank of Ann Lee")!.Index);
        }
    }

    [Theory]
    [InlineData(true, "You are the only one in it, so it ends then.")]
    [InlineData(false, "Another member leads it then, and decides whether you can come back.")]
    public void A_president_reads_what_leaving_costs(bool isAlone, string told)
    {
        AllStaticMemberVariable.MP_PLAYERS_USER_NAME = "Mika";
        _game.Web.Replies["retrieveClanInformation"] = JsonSerializer.Serialize(new ClanHome
        {
            Name = "Night Owls", ShortName = "OWL", Flag = 1, IsMine = true, Members = [Mate(1, "Mika", 0, true), Mate(2, "Ann Lee", 2, !isAlone)],
        });
        Screens.Open<ClanManager>();
        _game.World.Run(0.3f);
        Screens.Click("leave Mika");
        Assert.Equal(told, Screens.Screen<QuestionDialog>()!.Text);
    }

    private static ClanMate Mate(long id, string name, int rank, bool isApproved) => new() { Player = new() { Id = id, Name = name }, Rank = rank, IsApproved = isApproved };

    /// <summary>
    /// Find alone is not enough, because a widget can exist without being shown. A missing one
    /// counts as not shown.
    /// </summary>
    private bool Shows(string name) => Screens.Find(name) is { IsShown: true };

    /// <summary>
    /// Takes the latest request and throws if there was none, so it also proves that one was sent.
    /// </summary>
    private Dictionary<string, string> Asked(string func) => _game.Web.Requests.Last(a => a["func"] == func);
}
