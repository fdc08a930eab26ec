/*
 * Checks the rules that RoomDeeds applies to deeds shared between games: how often, how far, by
 * whom, in which order, for latecomers and with signatures. Enter gives each client a World of its
 * own, and the small Deed records at the end each switch on one rule or two. When a deed happens,
 * Noted.Happen writes it to SeenDeeds, where DeedsIn finds what a given world saw. Besides Do, the
 * tests send raw calls that skip the sender's own checks, so the receiver has to refuse them
 * itself.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;
using Kobura.Protocol.Rooms;
using Kobura.Server.Accounts;
using Xunit;

namespace Kobura.GameTests.Multiplayer;

/// <summary>In each test Ann is the master of the room.</summary>
public sealed class RoomDeedsTests(RoomsFixture rooms) : IClassFixture<RoomsFixture>, IDisposable
{
    private readonly List<World> _worlds = [];

    /// <summary>
    /// Static, because the records that write to it know nothing of the test instance. xUnit runs
    /// the tests of a class one after another, so clearing it in Dispose is enough to keep them
    /// apart.
    /// </summary>
    private static List<(World World, string Who, string What)> SeenDeeds { get; } = [];

    public void Dispose()
    {
        _worlds.ForEach(static w => w.Dispose());
        SeenDeeds.Clear();
    }

    [Fact]
    public async Task A_deed_happens_everywhere_once_and_only_as_often_and_as_far_as_allowed()
    {
        var (ann, ben) = await rooms.Meet(Guid.NewGuid().ToString());
        var (anns, bens) = (Enter(ann), Enter(ben));
        // Only the first wave is allowed: the second comes within the one-second pause, and Ben's,
        // at 7, is beyond the reach of 5. Ben may not ring either, as he is not the master.
        Assert.True(anns.Do(new Wave(new Vector3(5f, 0f, 0f))));
        Assert.False(anns.Do(new Wave(Vector3.Zero)));
        Assert.False(bens.Do(new Wave(new Vector3(7f, 0f, 0f))));
        Assert.False(bens.Do(new Ring("not as master")));
        // These go round Do: a wave too far off, one with a number in place of a vector, and a
        // ring from somebody who is not the master.
        ben.Call(CallTarget.Others, "test wave", [new Vector3(99f, 0f, 0f)]);
        ben.Call(CallTarget.Others, "test wave", [1]);
        ben.Call(CallTarget.Others, "test ring", ["forged"]);
        anns.Do(new Ring("end"));
        bens.Do(new Grab("Ben's"));
        anns.Do(new Grab("Ann's"));
        // One wave, one ring and two grabs, seen in two worlds, make eight.
        await Until(static () => SeenDeeds.Count == 8);
        Assert.Equal(["Ann wave", "Ann ring end"], DeedsIn(anns).Where(static s => !s.Contains("grab", StringComparison.Ordinal)));
        Assert.Equal(DeedsIn(anns).Order(), DeedsIn(bens).Order());
        // Compared without sorting: deeds done in turn must come in the same order in both worlds,
        // whoever is first.
        Assert.Equal(Grabs(anns), Grabs(bens));
        Assert.Equal(2, Grabs(anns).Count());
    }

    [Fact]
    public async Task Latecomers_get_the_last_lasting_deed_of_each_player()
    {
        string version = Guid.NewGuid().ToString();
        var (ann, ben) = await rooms.Meet(version);
        var (anns, bens) = (Enter(ann), Enter(ben));
        anns.Do(new Hat("red"));
        anns.Do(new Hat("blue"));
        bens.Do(new Hat("green"));
        // All three hats must have arrived before Cleo comes, or she might see them live and not
        // as a latecomer.
        await Until(() => DeedsIn(bens).Count() == 3 && DeedsIn(anns).Count() == 3);
        var cleo = await rooms.Enter("Cleo", version);
        // Set before Join, so that her world is there as soon as she is in the room. The count in
        // the wait below guards _worlds[2] until then.
        cleo.Joined += () => Enter(cleo);
        cleo.Join("Room");
        await Until(() => _worlds.Count == 3 && DeedsIn(_worlds[2]).Count() == 2);
        // Red is gone, since blue replaced it as Ann's last hat.
        Assert.Equal(["Ann hat blue", "Ben hat green"], DeedsIn(_worlds[2]).Order());
    }

    [Fact]
    public async Task A_signature_counts_once_for_one_deed_of_its_sender()
    {
        var (ann, ben) = await rooms.Meet(Guid.NewGuid().ToString());
        var key = rooms.Service<SigningKey>();
        string Sign(string who, string deed, string target)
        {
            var token = SignedToken.Issue(key, new TokenData(who, deed, target, oneTimeToken: true));
            return token.jwtData + "." + token.jwtSignature;
        }

        string? used = null;
        DeedSignatures Signer(string who) => new()
        {
            Ask = (deed, target) => Task.FromResult<string?>(used = Sign(who, deed, target)),
            FetchPublicKey = () => Task.FromResult<string?>(key.PublicKey),
        };
        var (anns, bens) = (Enter(ann), Enter(ben));
        (anns.Get<RoomDeeds>().Signatures, bens.Get<RoomDeeds>().Signatures) = (Signer("Ann"), Signer("Ben"));
        anns.Do(new Vow(ben.Me!.Number));
        // The first vow has to arrive before its signature is used again; by then `used` is set
        // too.
        await Until(() => DeedsIn(bens).Any());
        // Four vows that must be refused: a signature already used, one for another target, one
        // issued to Ben but sent by Ann, and one whose last eight characters were changed.
        ann.Call(CallTarget.Others, "test vow", [ben.Me.Number, used]);
        ann.Call(CallTarget.Others, "test vow", [ben.Me.Number, Sign("Ann", "test vow", "77")]);
        ann.Call(CallTarget.Others, "test vow", [ben.Me.Number, Sign("Ben", "test vow", $"{ben.Me.Number}")]);
        ann.Call(CallTarget.Others, "test vow", [ben.Me.Number, Sign("Ann", "test vow", $"{ben.Me.Number}")[..^8] + "AAAAAAA="]);
        // The ring marks the end: it is sent after the four, so a vow that was let through would
        // stand before it in Ben's list.
        anns.Do(new Ring("end"));
        await Until(() => DeedsIn(bens).Contains("Ann ring end"));
        Assert.Equal(["Ann vow", "Ann ring end"], DeedsIn(bens));
    }

    [Fact]
    public async Task Some_deeds_work_only_on_the_players_own_things()
    {
        var (ann, ben) = await rooms.Meet(Guid.NewGuid().ToString());
        var (anns, bens) = (Enter(ann), Enter(ben));
        int kite = ann.CreateObject("kite", Vector3.Zero, Quaternion.Identity)!.Id;
        // Ben has to know the kite first, so that he is refused for not owning it and not for
        // naming an unknown object.
        await Until(() => ben.Objects.ContainsKey(kite));
        Assert.False(bens.Do(new Reel(kite)));
        ben.Call(CallTarget.Others, "test reel", [kite]);
        // Sent after the forged reel, so once the hat is seen, the reel has been dealt with as
        // well.
        bens.Do(new Hat("end"));
        await Until(() => DeedsIn(anns).Any());
        Assert.True(anns.Do(new Reel(kite)));
        await Until(() => DeedsIn(bens).Contains("Ann reel"));
        Assert.Equal(["Ben hat end", "Ann reel"], DeedsIn(anns));
    }

    /// <summary>
    /// Evaluated anew at each use, so a wait sees deeds that were added in the meantime.
    /// </summary>
    private static IEnumerable<string> DeedsIn(World world) => SeenDeeds.Where(s => s.World == world).Select(static s => $"{s.Who} {s.What}");

    private static IEnumerable<string> Grabs(World world) => DeedsIn(world).Where(static s => s.Contains("grab", StringComparison.Ordinal));

    private World Enter(RoomsClient client)
    {
        var world = new World(new Catalogue());
        _worlds.Add(world);
        world.Get<RoomDeeds>().Share(client);
        // Only players already in the room get an avatar; somebody who joins later gets none in
        // this world.
        foreach (var player in client.Players)
        {
            world.Create(player.Name).Add<Avatar>(a => (a.PlayerNumber, a.IsOwn) = (player.Number, player == client.Me));
        }

        return world;
    }

    /// <summary>
    /// Each world is stepped before each check, since nothing else runs them here.
    /// </summary>
    private Task Until(Func<bool> holds) => rooms.Until(() =>
    {
        _worlds.ForEach(static w => w.Step(0.02f));
        return holds();
    });

    [Deed("test wave", PauseSeconds = 1f, ReachMetres = 5f)]
    private sealed record Wave(Vector3 At) : Noted
    {
        public override Vector3? Where(World world) => At;
    }

    [Deed("test ring", MasterOnly = true)]
    private sealed record Ring(string What) : Noted;

    [Deed("test grab", InTurn = true)]
    private sealed record Grab(string What) : Noted;

    [Deed("test hat", Stays = true)]
    private sealed record Hat(string What) : Noted;

    [Deed("test reel", OwnThing = true)]
    private sealed record Reel(int Kite) : Noted
    {
        public override int Thing => Kite;
    }

    [Deed("test vow", Signed = true)]
    private sealed record Vow(int Whom) : Noted;

    private abstract record Noted : RoomDeed
    {
        public override void Happen(Doer by)
        {
            // The type's name, plus the text of a What property if there is one: Hat("red") gives
            // "hat red", and Wave gives just "wave". The expected strings above depend on this
            // form.
            string what = GetType().Name.ToLowerInvariant();
            SeenDeeds.Add((by.World, by.Player?.Name ?? "", GetType().GetProperty("What")?.GetValue(this) is string text ? $"{what} {text}" : what));
        }
    }
}
