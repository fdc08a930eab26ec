/*
 * Plays rounds in worlds that Furnish sets up alike: a floor, the player's own avatar at Home and
 * a game field. In the server test Enter gives each client a world of its own, and Until steps all
 * of them together while messages pass between them. The other two tests step the fixture's single
 * world by hand. A return to Home after the round is part of what is checked in each test.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Minigames;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Places.Building;
using Kobura.Game.Player;
using Kobura.GameTests.Multiplayer;
using Xunit;

namespace Kobura.GameTests.Minigames;

/// <summary>Ann and Ben, and Cleo who comes late, play on one real server.</summary>
public sealed class PartyGameTests(RoomsFixture rooms) : IClassFixture<RoomsFixture>, IDisposable
{
    private static readonly PartyGame GreenLight = PartyGame.Find(1)!;

    private readonly GameFixture _game = new(new Catalogue(typeof(Model).Assembly));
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
        // Two starts in a row must still lead to one round that both players share.
        bens.Start(GreenLight);
        await Until(() => anns.Round?.Time > 0f && bens.Round?.Time > 0f);
        Assert.Equal(anns.StartOf(ann.Me!.Number), PlaceOf(anns), new Near(0.3f));
        Assert.Equal(bens.StartOf(ben.Me!.Number), PlaceOf(bens), new Near(0.3f));

        var cleo = await rooms.Enter("Cleo", version);
        // Cleo's world is built when she has joined, because Enter needs her number. The handler
        // has to be there before Join is called.
        cleo.Joined += () => Enter(cleo);
        cleo.Join("Room");
        // Ann's and Ben's worlds were added first, so index 2 is Cleo's.
        await Until(() => _worlds.Count == 3 && _worlds[2].First<GameField>()?.Round?.Time > 0f);
        var watched = _worlds[2].First<GameField>()!;
        // Who comes during a round sees it but has no player in it.
        Assert.Null(watched.Round!.Player);

        await Until(() => anns.Round!.Hint == "Stand still!" && bens.Round!.Hint == "Stand still!");
        await Until(() => watched.Round!.Hint == "Stand still!");
        // Ben waits half a second of real time after the hint before he moves, so that his step
        // clearly falls into the look.
        var clock = System.Diagnostics.Stopwatch.StartNew();
        await Until(() => clock.Elapsed.TotalSeconds > 0.5);
        Avatar.Own(bens.World)!.Object.Get<CharacterBody>()!.Walk = new Vector3(0f, 0f, 2f);
        await Until(() => bens.Round!.Player is null);
        Assert.NotNull(anns.Round!.Player);

        // Ann is put 1 m past the far end, in the field's own space, which ends her part without
        // the long walk.
        Avatar.Own(anns.World)!.Transform.Position = anns.Transform.Point(new Vector3(0f, 0f, GameField.Half + 1f));
        await Until(() => anns.Round!.Player is null);
        // Ben gets more room than Ann because his Walk is still set and can carry him away from
        // Home.
        await Until(() => Vector3.Distance(PlaceOf(anns), Home) < 0.5f && Vector3.Distance(PlaceOf(bens), Home) < 2f);
        await Until(() => anns.Round is null && bens.Round is null && watched.Round is null);
    }

    [Fact]
    public void Alone_it_works_too_and_who_stops_is_back_where_they_were()
    {
        var field = Furnish(_game.World, 0);
        // Who doesn't take part can still start a round, but it has no player.
        field.TakePart(GreenLight, false);
        field.Start(GreenLight);
        _game.World.Run(0.1f);
        Assert.Null(field.Round!.Player);
        _game.World.Run(GameField.Pause);

        field.TakePart(GreenLight, true);
        field.Start(GreenLight);
        _game.World.Run(3f);
        // The start must have moved the avatar away, or being at Home afterwards would prove
        // nothing.
        Assert.True(Vector3.Distance(PlaceOf(field), Home) > 5f);
        Engagements.Of(Avatar.Own(_game.World)!.Object).TakeWayOut("CANCEL");
        Assert.Null(field.Round!.Player);
        Assert.Equal(Home, PlaceOf(field), new Near(0.1f));
        _game.World.Run(1f);
        Assert.Null(field.Round);
    }

    [Fact]
    public void Who_hides_is_found_once_the_seeker_has_them_in_sight()
    {
        var world = _game.World;
        var field = Furnish(world, player: 5, play: "Hide & Seek");
        // The wall is 20 m wide and stands at Z = 2, between the field's middle and the seeker at
        // Z = 3, who is turned towards it.
        var wall = world.Create("Wall").Add<BoxCollider>(static c => (c.Center, c.Size) = (new Vector3(0f, 1f, 2f), new Vector3(20f, 3f, 0.2f)));
        var seeker = world.Create("Seeker");
        seeker.Add<Avatar>();
        seeker.Transform.SetPositionAndRotation(new Vector3(0f, 0f, 3f), Angles.ToRotation(0f, 180f, 0f));
        Assert.True(world.Do(new StartGame(20, "01", 1, field.Now)));
        world.Run(10f);
        // During the first 20 s the seeker finds nobody, not even from 1 m away.
        seeker.Transform.Position = PlaceOf(field) + new Vector3(0f, 0f, 1f);
        world.Run(10f);
        Assert.NotNull(field.Round!.Player);

        // The seeker has opened the eyes, and a wall stands between.
        seeker.Transform.Position = new Vector3(0f, 0f, 3f);
        world.Run(20f);
        Assert.NotNull(field.Round!.Player);
        // The wall was all that hid the player: half a second without it is enough to be found,
        // which counts as lost.
        wall.Object.Destroy();
        world.Run(0.5f);
        Assert.False(field.Round!.HasWon);
        world.Run(4f);
        Assert.Equal(Home, PlaceOf(field), new Near(0.5f));
    }

    /// <summary>
    /// Home is 30 m from the field's middle, so a player who was not brought back is easy to tell.
    /// </summary>
    private static Vector3 Home => new(0f, 0f, 30f);

    private static Vector3 PlaceOf(GameField field) => Avatar.Own(field.World)!.Transform.Position;

    private static GameField Furnish(World world, int player, string play = "")
    {
        world.Create("Floor").Add<BoxCollider>(static c => (c.Center, c.Size) = (new Vector3(0f, -0.5f, 0f), new Vector3(100f, 1f, 100f)));
        var avatar = world.Create("Avatar");
        avatar.Transform.Position = Home;
        avatar.Layer = AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC;
        avatar.Add<CharacterBody>();
        avatar.Add<Avatar>(a => (a.Player, a.IsOwn) = (player, true));
        return world.Create("Field").Add(new GameField { Play = play });
    }

    /// <summary>
    /// The client must have joined, since its number becomes the avatar's player. It is shared with
    /// the world before the field exists, so the field has the connection from its first step.
    /// </summary>
    private GameField Enter(RoomsClient client)
    {
        var world = new World(new Catalogue(typeof(Model).Assembly));
        _worlds.Add(world);
        world.Get<RoomDeeds>().Share(client);
        return Furnish(world, client.Me!.Number);
    }

    private Task Until(Func<bool> holds) => rooms.Until(() =>
    {
        // Each check first moves all worlds on by 0.02 s. ForEach throws if the list changes under
        // it, so a step must not call Enter.
        _worlds.ForEach(static w => w.Step(0.02f));
        return holds();
    });

    /// <summary>
    /// Lets Assert.Equal accept places that are less than the given metres apart. Places that count
    /// as equal need the same hash, and with a tolerance only a constant can promise that.
    /// </summary>
    private sealed class Near(float metres) : IEqualityComparer<Vector3>
    {
        public bool Equals(Vector3 a, Vector3 b) => Vector3.Distance(a, b) < metres;

        public int GetHashCode(Vector3 place) => 0;
    }
}
