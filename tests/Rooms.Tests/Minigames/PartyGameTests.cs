/*
 * Plays party games for one player or several, with a World for each player who enters. Enter
 * builds such a world through Furnish and ties it to a RoomsClient, so that what is done in one
 * world reaches the others over the connection. Until steps the entered worlds together until a
 * condition holds, while tests without a connection use the world of _game and advance it with
 * Run. Furnish creates the own avatar and no other, so a test that needs to see somebody else adds
 * that avatar itself.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Minigames;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;
using Kobura.Game.Poses;
using Kobura.GameTests.Multiplayer;
using Kobura.Protocol.Rooms;
using Kobura.Stage;
using Xunit;

namespace Kobura.GameTests.Minigames;

public sealed class PartyGameTests(RoomsFixture rooms) : IClassFixture<RoomsFixture>, IDisposable
{
    private static readonly PartyGame GreenLight = PartyGame.Find(1)!;
    private static readonly PartyGame Bridge = PartyGame.Find(5)!;

    /// <summary>
    /// xUnit makes a new instance of the class for each test case, so this game and the list start
    /// out fresh, while rooms is shared. A new Guid as version keeps the players of one test apart
    /// from those of another.
    /// </summary>
    private readonly GameFixture _game = new(GameComposition.Catalogue());
    private readonly List<World> _worlds = [];

    public void Dispose()
    {
        _worlds.ForEach(static w => w.Dispose());
        _game.Dispose();
    }

    [Fact]
    public async Task All_play_with_the_same_dice_and_each_wins_or_loses_alone()
    {
        string version = Guid.NewGuid().ToString();
        var (ann, ben) = await rooms.Meet(version);
        var (anns, bens) = (Enter(ann), Enter(ben));
        bens.Start(GreenLight);
        // Starting twice in a row must give one round: the pattern for Cleo's world below matches
        // a list with exactly one entry.
        bens.Start(GreenLight);
        await Until(() => anns.OwnRound?.Time > 0f && bens.OwnRound?.Time > 0f);
        // The players wait at Home, where z is 30, and the first ground lies at zero. A Z below
        // the negative half ground shows that both have been moved across it.
        await Until(() => PlaceOf(anns).Z < -GameField.HalfGroundMetres && PlaceOf(bens).Z < -GameField.HalfGroundMetres);
        Assert.True(Vector3.Distance(PlaceOf(anns), PlaceOf(bens)) > 0.4f);
        var (annsRound, bensRound) = (anns.OwnRound!, bens.OwnRound!);

        var cleo = await rooms.Enter("Cleo", version);
        // Enter reads the player number from Me, so Cleo's world is built when she has joined. The
        // handler must be in place before Join.
        cleo.Joined += () => Enter(cleo);
        cleo.Join("Room");
        await Until(() => _worlds.Count == 3 && _worlds[2].First<GameField>()?.Rounds is [{ Time: > 0f }]);
        var watched = _worlds[2].First<GameField>()!;
        var seen = watched.Rounds[0];
        Assert.Null(watched.OwnRound);

        await Until(() => annsRound.Hint == "Stand still!" && bensRound.Hint == "Stand still!" && seen.Hint == "Stand still!");
        // Half a second of real time passes after the hint while Until keeps the worlds running.
        // Then Ben walks although he should stand still, and loses; Ann stays in the round.
        var clock = System.Diagnostics.Stopwatch.StartNew();
        await Until(() => clock.Elapsed.TotalSeconds > 0.5);
        Avatar.Own(bens.World)!.Object.Get<CharacterBody>()!.WalkVelocity = new Vector3(0f, 0f, 2f);
        await Until(() => bensRound.HasWon == false);
        Avatar.Own(bens.World)!.Object.Get<CharacterBody>()!.WalkVelocity = Vector3.Zero;
        Assert.NotNull(annsRound.Player);

        // Cleo has only watched so far and starts a second game. Ann keeps the very round she is
        // in and merely lists the new one, whereas Ben has lost and is free to join.
        watched.Start(Bridge);
        await Until(() => watched.OwnRound?.Time > 0f);
        Assert.Same(annsRound, anns.OwnRound);
        Assert.Equal(2, anns.Rounds.Count);
        Assert.Single(bens.World.FindAll("Garden"));
        await Until(() => bens.OwnRound is { Time: > 0f } next && next.Game == Bridge);

        await Until(() => PlaceOf(bens).Y > 2f);
        var pane = FirstBreakingPane(bens.World).Transform.Position + new Vector3(0f, 0.1f, 0f);
        // Ben's avatar is missing in the other worlds, so it is put on the pane there under his
        // player number before his own avatar steps on it. The pane must break in all three worlds
        // and leave 19.
        foreach (var other in _worlds.Where(w => w != bens.World))
        {
            var seenThere = other.Create("Ben");
            seenThere.Transform.Position = pane;
            seenThere.Add<Avatar>(a => a.PlayerNumber = ben.Me!.Number);
        }

        Avatar.Own(bens.World)!.Transform.Position = pane;
        await Until(() => bens.OwnRound?.HasWon == false);
        await Until(() => _worlds.TrueForAll(static w => w.FindAll("Pane").Count() == 19));
        Assert.NotNull(annsRound.Player);

        Engagements.Of(Avatar.Own(anns.World)!.Object).PressEndButton("CANCEL");
        Assert.True(anns.IsInLobby);
        Engagements.Of(Avatar.Own(watched.World)!.Object).PressEndButton("CANCEL");
        // Counts can't be negative, so a sum of zero means that none of the three worlds holds a
        // round.
        await Until(() => anns.Rounds.Count + bens.Rounds.Count + watched.Rounds.Count == 0);
    }

    [Fact]
    public async Task Two_games_started_at_once_both_run_and_a_busy_player_joins_when_free()
    {
        string version = Guid.NewGuid().ToString();
        var (ann, ben) = await rooms.Meet(version);
        var (anns, bens) = (Enter(ann), Enter(ben));
        var cleo = await rooms.Enter("Cleo", version);
        cleo.Joined += () => Enter(cleo);
        cleo.Join("Room");
        await Until(() => _worlds.Count == 3 && _worlds[2].First<GameField>() is not null && ann.Players.Count == 3);
        var cleos = _worlds[2].First<GameField>()!;
        // Reading keeps Cleo out of both games until it ends further down. Her world lists the two
        // rounds all the same.
        Engagements.Of(Avatar.Own(cleos.World)!.Object).Begin(Engagements.Reading);
        anns.Start(GreenLight);
        bens.Start(Bridge);
        await Until(() => anns.OwnRound is not null && bens.OwnRound is not null && _worlds.TrueForAll(static w => w.First<GameField>()!.Rounds.Count == 2));
        Assert.NotEqual(anns.OwnRound!.Game, bens.OwnRound!.Game);
        Assert.Null(cleos.OwnRound);
        // Furnish lays out two grounds, so two rounds at once need both. Sharing one would put two
        // games in the same place.
        Assert.All(_worlds, static w => Assert.Equal(2, w.First<GameField>()!.Rounds.Select(static r => r.Ground).Distinct().Count()));
        Engagements.Of(Avatar.Own(cleos.World)!.Object).End(Engagements.Reading);
        await Until(() => cleos.OwnRound is { Player: not null });
    }

    [Fact]
    public async Task A_player_who_joins_late_has_the_same_place_in_every_game()
    {
        var (ann, ben) = await rooms.Meet(Guid.NewGuid().ToString());
        var (anns, bens) = (Enter(ann), Enter(ben));
        var busy = Engagements.Of(Avatar.Own(bens.World)!.Object);
        busy.Begin(Engagements.Reading);
        anns.World.Do(new StartGame(4, "01", 1, anns.Now, 0));
        // The round runs for more than two seconds without Ben. The marble with a RigidBody is the
        // own player's, so its appearance shows that he has joined.
        await Until(() => bens.Rounds is [{ Time: > 2f }]);
        busy.End(Engagements.Reading);
        await Until(() => bens.World.FindAll("Marble").Any(static m => m.Get<RigidBody>() is not null));

        // Ann has the first drum and Ben the second one, although he joins late.
        Assert.Equal(2, bens.World.FindAll("Drum").Count());
    }

    [Fact]
    public void A_game_works_alone_and_stopping_leads_back_to_the_lobby()
    {
        var field = Furnish(_game.World, 0);
        // Somebody who takes no part can press Start but gets no round of their own.
        field.TakePart(GreenLight, false);
        field.Start(GreenLight);
        _game.World.Run(0.1f);
        Assert.Null(field.OwnRound);
        _game.World.Run(1f);

        field.TakePart(GreenLight, true);
        field.Start(GreenLight);
        _game.World.Run(3f);
        Assert.True(Vector3.Distance(PlaceOf(field), Home) > 5f);
        Engagements.Of(Avatar.Own(_game.World)!.Object).PressEndButton("CANCEL");
        Assert.True(field.IsInLobby);
        _game.World.Run(1f);
        Assert.Empty(field.Rounds);

        // The rest after stopping still holds here, so Start leaves OwnRound null. It works once
        // RestSeconds more have passed.
        field.Start(GreenLight);
        Assert.Null(field.OwnRound);
        _game.World.Run(GameField.RestSeconds);
        field.Start(GreenLight);
        Assert.NotNull(field.OwnRound);
    }

    [Fact]
    public void A_hidden_player_is_found_when_the_seeker_sees_them()
    {
        var world = _game.World;
        var field = Furnish(world, player: 5, play: "Hide & Seek");
        // The wall fills z from 1.9 to 2.1 and x from -10 to 10, so it hides the player from a
        // seeker standing at z = 3.
        var wall = world.Create("Wall").Add<BoxCollider>(static c => (c.Center, c.Size) = (new Vector3(0f, 1f, 2f), new Vector3(20f, 3f, 0.2f)));
        var seeker = world.Create("Seeker");
        seeker.Add<Avatar>();
        seeker.Transform.SetPositionAndRotation(new Vector3(0f, 0f, 3f), Angles.ToRotation(0f, 180f, 0f));
        Assert.True(world.Do(new StartGame(20, "01", 1, field.Now, 0)));
        world.Run(10f);
        // The seeker stands one metre away and still finds nobody, because the eyes stay closed
        // during the counting.
        seeker.Transform.Position = PlaceOf(field) + new Vector3(0f, 0f, 1f);
        world.Run(10f);
        Assert.NotNull(field.OwnRound!.Player);

        // The seeker's eyes are open, but a wall stands between the players.
        seeker.Transform.Position = new Vector3(0f, 0f, 3f);
        world.Run(20f);
        Assert.NotNull(field.OwnRound!.Player);
        // About 40 seconds into the game nothing stands between the two any more. The player is
        // found within half a second, and four more seconds lead back to the lobby.
        wall.Object.Destroy();
        world.Run(0.5f);
        Assert.False(field.OwnRound!.HasWon);
        world.Run(4f);
        Assert.True(field.IsInLobby);
    }

    [Fact]
    public void The_counting_seeker_sees_nothing_even_with_the_phone_open()
    {
        var world = _game.World;
        // With the number 0 the own player is the seeker; with 5, as in the test above, they hide.
        var field = Furnish(world, player: 0, play: "Hide & Seek");
        world.Interface.Open<GameStatus>();
        Assert.True(world.Do(new StartGame(20, "01", 1, field.Now, 0)));
        world.Run(4f);
        Assert.True(world.Interface.Screen<GameStatus>()!.Find<Widget>("closed-eyes").Visible);

        var read = new List<string>();
        world.Interface.Noticed += read.Add;
        PhoneCameraManager.Instance.TakePicture(world.Create("Eye").Add<Camera>());
        world.Run(0.1f);
        Assert.Contains("No picture could be taken", read);
    }

    [Fact]
    public async Task Players_hide_until_the_seeker_stops()
    {
        var (ann, ben) = await rooms.Meet(Guid.NewGuid().ToString());
        var (anns, bens) = (Enter(ann, "Hide & Seek"), Enter(ben, "Hide & Seek"));
        anns.Start(PartyGame.Find(20)!);
        await Until(() => Avatar.Own(bens.World)!.Object.Get<Hiding>() is not null);
        Assert.Null(Avatar.Own(anns.World)!.Object.Get<Hiding>());
        Engagements.Of(Avatar.Own(anns.World)!.Object).PressEndButton("CANCEL");
        await Until(() => bens.IsInLobby && bens.OwnRound is null && Avatar.Own(bens.World)!.Object.Get<Hiding>() is null);

        await Until(() => anns.Rounds.Count + bens.Rounds.Count == 0);
        // The rest after stopping keeps Ann from starting a game, not from joining one. Ben can
        // start at once, and she is taken in.
        Assert.True(anns.RestSecondsLeft > 0f);
        Assert.True(bens.Start(PartyGame.Find(20)!));
        await Until(() => anns.OwnRound is { Player: not null });
    }

    [Fact]
    public async Task Games_that_never_end_give_their_grounds_back()
    {
        var (ann, ben, cleo) = await rooms.MeetInThrees();
        var anns = Enter(ann);
        foreach (var (player, ground) in new[] { ben, cleo }.Select(static (p, i) => (p, i)))
        {
            // Occupies both grounds with games that began 590 and 591 seconds ago. They are sent
            // as bare calls by clients that have no world here, so nobody plays them to an end,
            // and the early start keeps the wait for a ground short.
            player.Call(CallTarget.All, "play game", [10, "01", 1, anns.Now - 590d - ground, ground, player.Me!.Number, true]);
        }

        await Until(() => anns.NextToEnd is not null);
        // No ground is free, so Start refuses. NextToEnd becomes null when one has been given
        // back.
        Assert.False(anns.Start(GreenLight));
        await Until(() => anns.NextToEnd is null);
        Assert.True(anns.Start(GreenLight));
        await Until(() => anns.OwnRound is { Player: not null });
    }

    [Fact]
    public async Task Cells_chipped_off_a_plate_are_gone_for_all_and_the_plate_leaves_with_its_player()
    {
        var (anns, bens, start) = await Begin(2);
        await Until(() => _worlds.TrueForAll(static w => w.FindAll("Plate").Count() == 2));
        int cells = bens.World.FindAll("Cell").Count();
        // 0b101 has two bits set, so two cells disappear. Until repeats the deed until it is
        // accepted, and start tells which round is meant.
        await Until(() => anns.World.Do(new ShowPlate(start, 0, 0b101)));
        await Until(() => bens.World.FindAll("Cell").Count() == cells - 2);

        Engagements.Of(Avatar.Own(anns.World)!.Object).PressEndButton("CANCEL");
        await Until(() => bens.World.FindAll("Plate").Count() == 1);
    }

    [Fact]
    public async Task All_players_see_where_one_of_them_has_blown_the_marble()
    {
        var (anns, bens, start) = await Begin(4);
        await Until(() => _worlds.TrueForAll(static w => w.FindAll("Marble").Count() == 2));
        var marble = anns.World.FindAll("Marble").First(static m => m.Get<RigidBody>() is not null).Transform;
        marble.Position += new Vector3(0.9f, 0f, 0f);
        // In Ben's world Ann's marble has no RigidBody, which tells it from his own. Both
        // positions are read again at each step, since the marble may roll on.
        await Until(() => bens.World.FindAll("Marble").Any(m => m.Get<RigidBody>() is null && Vector3.Distance(m.Transform.Position, marble.Position) < 0.1f));
    }

    [Theory]
    [InlineData(3)]
    [InlineData(4)]
    public async Task The_others_read_who_has_won_with_a_figure_or_a_marble(int game)
    {
        var (anns, bens, start) = await Begin(game);
        var read = new List<string>();
        bens.World.Interface.Noticed += read.Add;
        var seen = bens.World.Create("Ann");
        // Ben's world has no avatar for Ann until this one gets her player number. The steps below
        // keep it where she stands in her own world.
        seen.Add<Avatar>(a => a.PlayerNumber = Avatar.Own(anns.World)!.PlayerNumber);
        await Until(() => anns.OwnRound is { Time: > 0.5f });
        if (game == 4)
        {
            var marble = anns.World.FindAll("Marble").First(static m => m.Get<RigidBody>() is not null).Transform;
            marble.Position += new Vector3(0f, 0f, 4f);
        }

        // Dice throws that lead from the first field of the board over three escalators to its last field.
        var throws = new Queue<(int From, int Eyes)>(game == 3 ? [(0, 3), (11, 4), (15, 3), (25, 2), (37, 6), (43, 3)] : []);
        // Each throw starts where the one before led: 0 + 3 = 3 goes up to 11, 11 + 4 = 15, 15 + 3
        // = 18 goes up to 25, 25 + 2 = 27 goes up to 37, 37 + 6 = 43, and 43 + 3 = 46 ends the
        // board. For the marble the queue is empty, and the loop just waits for the notice.
        await Until(() =>
        {
            seen.Transform.Position = PlaceOf(anns);
            if (throws.TryPeek(out var next) && anns.World.First<GameFigure>() is { IsMoving: false } && anns.World.Do(new MoveFigure(start, next.From, next.Eyes)))
            {
                // A throw leaves the queue when the figure stands still and Do has accepted it. A
                // refused one is tried again at the next step.
                throws.Dequeue();
            }

            return read.Contains("\"Ann\" has won");
        });
    }

    /// <summary>
    /// Starts the game on the first ground and returns its start time too, because ShowPlate and
    /// MoveFigure name the round by that value.
    /// </summary>
    private async Task<(GameField Anns, GameField Bens, double Start)> Begin(int game)
    {
        var (ann, ben) = await rooms.Meet(Guid.NewGuid().ToString());
        var (anns, bens) = (Enter(ann), Enter(ben));
        double start = anns.Now;
        anns.World.Do(new StartGame(game, "01", 1, start, 0));
        return (anns, bens, start);
    }

    private static Vector3 Home => new(0f, 0f, 30f);

    private static Vector3 PlaceOf(GameField field) => Avatar.Own(field.World)!.Transform.Position;

    /// <summary>
    /// Builds the little that a game needs. The floor has its centre at -0.5 and a height of 1, so
    /// its top lies at y = 0; it reaches from -50 to 50 and thus under both grounds, at x = 0 and x
    /// = -40. The text in play becomes the purpose of the room.
    /// </summary>
    private static GameField Furnish(World world, int player, string play = "")
    {
        world.Create("Floor").Add<BoxCollider>(static c => (c.Center, c.Size) = (new Vector3(0f, -0.5f, 0f), new Vector3(100f, 1f, 100f)));
        var avatar = world.Create("Avatar");
        avatar.Transform.Position = Home;
        avatar.Layer = AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC;
        avatar.Add<CharacterBody>();
        avatar.Add<Avatar>(a => (a.PlayerNumber, a.IsOwn) = (player, true));
        return world.Create("Field").Add(new GameField { RoomPurpose = play, Grounds = [(Vector3.Zero, 0f), (new Vector3(-40f, 0f, 0f), 180f)] });
    }

    /// <summary>
    /// The client must have joined, since its number is read from Me. Worlds are listed in the
    /// order of entering, so a third player's world is _worlds[2].
    /// </summary>
    private GameField Enter(RoomsClient client, string play = "")
    {
        var world = new World(GameComposition.Catalogue());
        _worlds.Add(world);
        world.Get<RoomDeeds>().Share(client);
        return Furnish(world, client.Me!.Number, play);
    }

    /// <summary>
    /// Before each check the entered worlds advance by one step of 0.02 seconds, so they stay level
    /// in game time. The world of _game is not among them.
    /// </summary>
    private Task Until(Func<bool> holds) => rooms.Until(() =>
    {
        _worlds.ForEach(static w => w.Step(0.02f));
        return holds();
    });

    /// <summary>
    /// Works out from the round's own Bits which of the first two panes will break. The world must
    /// have an own round at that moment.
    /// </summary>
    private static SceneObject FirstBreakingPane(World world)
    {
        var dice = new SharedDice(world.First<GameField>()!.OwnRound!.Bits);
        // The first result is discarded and the second decides: true means pane 0, false means
        // pane 1. Without this call the choice would rest on the wrong result of the sequence.
        dice.Next();
        return world.FindAll("Pane").ElementAt(dice.Next() ? 0 : 1);
    }
}
