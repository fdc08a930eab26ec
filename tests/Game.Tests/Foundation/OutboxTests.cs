/*
 * Checks that messages left unsent in several older forms of storage are moved to the Outbox and
 * sent under the account they belong to. The test writes the old files and save entries first,
 * then lets Play log in an account, move the messages and run the world until the Outbox is empty.
 * Play returns what was sent, so playing 5, 6 and 5 again shows both the sorting by account and
 * that nothing goes out twice.
 */
using Kobura.Game;
using Kobura.Game.Accounts;
using Kobura.Game.Mysteries;
using Kobura.Stage;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Foundation;

public sealed class OutboxTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Unsent_messages_of_earlier_versions_arrive_once_and_for_their_own_account()
    {
        _game.Storage.WriteText("untold", """
            [{"Server":"","Account":5,"Func":"incrementHug","Fields":[]},{"Server":"","Account":6,"Func":"incrementTalk","Fields":[]},
            {"Server":"ann.example@","Account":5,"Func":"incrementScans","Fields":[]}]
            """);
        // The number before the colon is the account. The entry ":3" has none and goes to whoever
        // plays first, here account 5.
        _game.Storage.WriteText("missions-won", "5:1 6:2 :3");
        _game.Storage.WriteText("unpaid-battles/5", """[{"key":"secretKey","value":"abc"}]""");
        _game.Storage.WriteText("mysteries/progress.json", """{"Account":"5","Solved":["1/notes"],"Unsent":["1/notes"]}""");
        SaveGame.Instance.newJSON.jsonPossession.earnedDragons.AddRange(["5:Gold", "ann.example@5:Red"]);
        Assert.Equal(["incrementHug", "postNewMissionScore 1", "postNewMissionScore 3", "unlockDragon Gold", "getRewards abc", "solveStoryQuests 1/notes"], Play(5));
        Assert.Equal(["incrementTalk", "postNewMissionScore 2"], Play(6));
        Assert.Empty(Play(5));
        // "5:Gold" has been sent and removed, while the entry that names another server stays in
        // the save.
        Assert.Equal(["ann.example@5:Red"], SaveGame.Instance.newJSON.jsonPossession.earnedDragons);
    }

    private string[] Play(long account)
    {
        foreach (string func in (string[])["incrementHug", "incrementTalk", "postNewMissionScore", "unlockDragon", "getRewards", "solveStoryQuests"])
        {
            // Replies also serves as the filter further down: requests for functions not listed
            // here are left out of the result.
            _game.Web.Replies[func] = "OK";
        }

        AllStaticMemberVariable.basicUser = new() { userName = "Ann", accountNumber = account };
        FormerMessages.Move();
        MysteryBook.Instance.LoadProgress(MysteryBook.Instance);
        _game.World.Run(3f);
        Assert.Empty(Outbox.Instance.Messages);
        // Each request becomes its function and whichever of the four fields it has, such as
        // "unlockDragon Gold". Missing fields add nothing, and Trim takes off the blank that is
        // then left.
        string[] told = [.. _game.Web.Requests.Where(a => _game.Web.Replies.ContainsKey(a["func"]))
            .Select(static a => $"{a["func"]} {string.Concat(new[] { "mission_id", "dragonKind", "secretKey", "quests" }.Select(a.GetValueOrDefault))}".Trim())];
        // Without this the next call would report these requests again.
        _game.Web.Requests.Clear();
        return told;
    }
}
