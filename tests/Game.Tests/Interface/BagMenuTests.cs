/*
 * Drives the bag menu with a simulated pointer and checks what it saves, when it saves and which
 * version it sends. Open scripts a bag at version 5 and loads it; Drag moves a thing on the board
 * and runs the world briefly so that a save can go out. The server's "OK†6" gives the version that
 * the next save must carry. Saves can outlive the screen, and Errands.Finish completes those that
 * are still pending. The tests cover refused moves, conflicts, lost connections and slow replies.
 */
using System.Numerics;
using System.Text.Json;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Economy.Bag;
using Kobura.Protocol.Bag;
using Kobura.Stage;
using Xunit;

namespace Kobura.GameTests.Interface;

public sealed class BagMenuTests : IDisposable
{
    private static readonly GearRoll Plain = new(0, 0, 0, 0, 0, 0, 0);
    // Measured from the upper left corner of the bag's board.
    private static readonly Vector2 NewThing = new(30f, 30f), Hand = new(20f, 150f), OtherHand = new(75f, 120f), Outside = new(-200f, 50f);

    private readonly GameFixture _game = new(GameComposition.Catalogue());

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// The big sword cannot go into the hand while the shield is in the other one, and a drop
    /// outside the board changes nothing, so neither sends a save. Once the shield lies in the bag,
    /// the same drag succeeds.
    /// </summary>
    [Fact]
    public void Things_are_dragged_where_they_belong_and_only_their_place_is_sent()
    {
        Open(new(7, "BigSwords/1", BagPlace.New, 0, Plain), new(8, "Shields/1", BagPlace.OtherHand, 0, Plain));
        _game.Web.Replies["saveInventory"] = "OK†6";
        Drag(NewThing, Hand);
        Assert.DoesNotContain(_game.Web.Requests, static a => a["func"] == "saveInventory");
        Drag(NewThing, Outside);
        Assert.DoesNotContain(_game.Web.Requests, static a => a["func"] == "saveInventory");

        Drag(OtherHand, new Vector2(540f, 300f));
        Drag(NewThing, Hand);
        var sent = _game.Web.Requests.Where(static a => a["func"] == "saveInventory").ToList();
        // The first save names the loaded version 5, the second the 6 from the reply; without that
        // step the server could not tell a fresh change from an outdated one.
        Assert.Equal(("5", "6"), (sent[0]["bag_version"], sent[1]["bag_version"]));
        var spots = JsonSerializer.Deserialize<BagSpot[]>(sent[1]["payload"])!;
        Assert.Equal((BagPlace.Hand, BagPlace.Bag), (spots.First(static s => s.Id == 7).Place, spots.First(static s => s.Id == 8).Place));
    }

    [Fact]
    public void A_bag_that_another_window_changed_is_loaded_anew()
    {
        var screen = Open(new BagEntry(7, "Swords/1", BagPlace.New, 0, Plain));
        _game.Web.Replies["saveInventory"] = "CHANGED†Your bag was changed in another window";
        // The next load returns a ring in place of the sword, so the label below can read "Curtain
        // ring" only if the bag was fetched again.
        Reply(new BagEntry(9, "Rings/1", BagPlace.New, 0, Plain));
        Drag(NewThing, Hand);
        _game.World.Run(0.5f);
        // Pressing and releasing on the same spot selects the thing without moving it.
        Drag(NewThing, NewThing);
        Assert.Equal("Curtain ring", screen.Find<Label>("item").Text);
    }

    [Fact]
    public void A_change_made_offline_is_saved_once_the_connection_is_back()
    {
        var screen = Open(new BagEntry(7, "Swords/1", BagPlace.New, 0, Plain));
        Drag(NewThing, Hand);
        screen.Close();
        _game.Web.Replies["saveInventory"] = "OK†6";
        Errands.Finish();
        var sent = _game.Web.Requests.Where(static a => a["func"] == "saveInventory").Select(static a => (a["request"], a["payload"])).ToList();
        // The failed attempt and the later one make two requests with one distinct pair of request
        // and payload: a repeat must be recognisable as the same change.
        Assert.Equal((2, 1), (sent.Count, sent.Distinct().Count()));
    }

    [Fact]
    public void While_a_slow_server_saves_players_open_surprises_and_move_on()
    {
        BagEntry sword = new(7, "Swords/1", BagPlace.New, 0, Plain), ring = new(9, "Rings/1", BagPlace.New, 0, Plain);
        var screen = Open(sword);
        var saved = new TaskCompletionSource();
        // The save stays unanswered until the task is completed below, which keeps the menu in its
        // saving state.
        _game.Web.Delays["saveInventory"] = saved.Task;
        _game.Web.Replies["saveInventory"] = "OK†6";
        _game.Web.Replies["unlockItem"] = "OK†You found something";
        Drag(NewThing, Hand);
        _game.World.Run(0.5f);
        Assert.True(screen.Find<Label>("saving").Visible);

        // The bag loaded after the surprise still lists the sword as new, since the save is
        // pending. The player's own move to the hand must survive that load.
        Reply(sword, ring);
        _game.World.Interface.Click("surprise");
        _game.World.Run(0.2f);
        _game.World.Interface.Click("surprise");
        _game.World.Run(0.1f);
        Assert.Single(_game.Web.Requests, static a => a["func"] == "unlockItem");
        // The sword has left this spot, so the drag picks up the ring. Its save has to wait for
        // version 6 from the first one.
        Drag(NewThing, new Vector2(540f, 300f));
        saved.SetResult();
        Errands.Finish();
        var sent = _game.Web.Requests.Where(static a => a["func"] == "saveInventory").ToList();
        Assert.Equal(["5", "6"], sent.Select(static a => a["bag_version"]));
        Assert.Equal([(7, BagPlace.Hand), (9, BagPlace.Bag)], JsonSerializer.Deserialize<BagSpot[]>(sent[1]["payload"])!.Select(static s => (s.Id, s.Place)));
    }

    private BagMenu Open(params BagEntry[] items)
    {
        _game.Web.Replies["getBasicInformationV3"] = """{"userName":"Mika"}""";
        Reply(items);
        var screen = _game.World.Interface.Open<BagMenu>();
        _game.World.Run(1f);
        return screen;
    }

    /// <summary>
    /// The leading 5 is the bag version that the first save sends back.
    /// </summary>
    private void Reply(params BagEntry[] items) => _game.Web.Replies["loadInventory"] = JsonSerializer.Serialize(new BagState(5, 7, 1, items));

    /// <summary>
    /// The points are offsets from the board's corner, which is looked up on each call. The pointer
    /// moves before it is pressed, because the press takes hold of what lies under it.
    /// </summary>
    private void Drag(Vector2 from, Vector2 to)
    {
        var screens = _game.World.Interface;
        var board = screens.Find("board")!.Area;
        var corner = new Vector2(board.X, board.Y);
        screens.MovePointer(corner + from);
        screens.PressPointer();
        screens.MovePointer(corner + to);
        screens.ReleasePointer();
        _game.World.Run(0.3f);
    }
}
