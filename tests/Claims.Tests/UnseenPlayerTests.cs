using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Customization;
using Kobura.Game.Interactions;
using Kobura.Game.Island;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Multiplayer.Students;
using Kobura.Game.Npc;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Game.Poses;
using Kobura.Game.Rides;
using Kobura.Protocol.Rooms;
using Kobura.Stage.Interface;
using Kobura.Stage.Models;
using Kobura.Stage.People;
using Xunit;

namespace Kobura.GameTests.Multiplayer;

/// <summary>Somebody whom Ann has blocked or hidden does whatever others feel in the same room.</summary>
public sealed class UnseenPlayerTests(RoomsFixture rooms) : GreedyGame(rooms)
{
    private const int School = 1, MushroomIsland = 21;

    // Degrees in which a blaster points at the ground.
    private const byte Down = 80;

    /// <summary>Whatever comes to the game is a line more.</summary>
    [Fact]
    public async Task Whom_the_player_hides_changes_nothing_of_what_she_plays_with()
    {
        await Meet(School, () => BensGame.ChangeRoom(new Dictionary<string, object?> { [RoomKeys.School] = "0 OFF BED_TIME" }));
        string room = BensGame.Room!.Name;
        BensGame.Leave();
        await Until(() => World.IsOurs);
        var cara = await Another("Cara");
        cara.Join(room);
        await Until(() => cara.Room is not null);
        var body = cara.CreateObject(AvatarTemplate.Name, Ann.Transform.Position, Quaternion.Identity)!;
        await Until(() => World.All<Avatar>().Count == 2);
        var (home, ahead) = (Ann.Transform.Position, Ann.Transform.Forward);
        int made = 0;
        byte[] rests = Ann.Get<NetView>()!.Extra.ToArray();
        byte[] shoots = Shooting(3);

        Assert.Equal(
            ["a puppet is hit", "a puppet is ended", "litter is gone", "a machine is emptied", "a door opens",
             "a ball is drawn", "an animal is drawn", "paint is left", "a dummy is taken"],
            await Felt());
        World.Get<HiddenPlayers>().Toggle(World.Room!.Players.First(static p => p.Name == "Cara"));
        Assert.Empty(await Felt());

        async Task<List<string>> Felt()
        {
            var (ground, supply) = (World.First<RoomWorld>()!, World.All<Supply>().MaxBy(static s => s.Stock)!);
            await Stand(home + (ahead * 3f));
            var (first, second) = (Puppet(1.2f), Puppet(-1.2f));
            int hits = 0;
            first.Object.Get<Life>()!.Met += _ => hits++;
            int litter = 1000 + ++made;
            World.Do(new DropLitter(litter, 0, home, ""));
            await For(3f, () =>
            {
                Does("swing toy");
                Does("end puppet", second.Object.Get<NetView>()!.Id, 4);
                Does("clear litter", litter);
            });
            (string What, bool IsFelt)[] felt =
            [
                ("a puppet is hit", hits > 0),
                ("a puppet is ended", second.IsEnding || second.IsDestroyed),
                ("litter is gone", Litter.Find(World, litter) is null),
                ("a machine is emptied", await IsEmptied(supply)),
                ("a door opens", await IsOpened(World.All<Door>().MaxBy(d => Vector3.Distance(d.Transform.Position, home))!)),
                ("a ball is drawn", await IsDrawn()),
                ("an animal is drawn", await IsGreeted()),
                ("paint is left", await IsPainted()),
                ("a dummy is taken", await IsPulled(World.First<PracticeDummy>()!)),
            ];
            return [.. felt.Where(static f => f.IsFelt).Select(static f => f.What)];

            Puppet Puppet(float aside) =>
                ground.Make(PuppetTemplate.Name, home + (ahead * 3f) + (Ann.Transform.Right * aside), Quaternion.Identity, ofRoom: true)!.Object.Get<Puppet>()!;
        }

        async Task<bool> IsEmptied(Supply supply)
        {
            await Stand(supply.Transform.Position + Vector3.UnitX);
            int stock = supply.Stock;
            await For(1f, () => Does("take goods", supply.Number));
            return supply.Stock < stock;
        }

        async Task<bool> IsOpened(Door door)
        {
            await Stand(door.Transform.Position);
            await For(1f);
            return door.IsOpen;
        }

        async Task<bool> IsDrawn()
        {
            foreach (var puppet in World.All<Puppet>())
            {
                puppet.Object.Destroy();
            }

            Ann.Transform.SetPositionAndRotation(home, Angles.Look(ahead));
            var place = home + (ahead * 3f) + (Ann.Transform.Right * 0.7f);
            await Stand(place);
            var ball = World.Create("Ball").Add<EnergyBall>(b => b.Maker = Ann);
            ball.Transform.Position = home + Vector3.UnitY;
            bool isDrawn = Vector3.Dot(ball.Aim(), Ann.Transform.Right) > 0.1f;
            ball.Object.Destroy();
            return isDrawn;
        }

        async Task<bool> IsGreeted()
        {
            await Stand(home + (ahead * 5f));
            var dog = World.First<RoomWorld>()!.Make("pets/DOG", home + (ahead * 4f), Quaternion.Identity, ofRoom: true)!.Object;

            // What it tells the room is that it greets somebody.
            bool greets = World.RunUntil(() => dog.Get<NetView>()!.Extra.Length > 0, 40f, 0.1f);
            bool isWithAnn = greets && Vector3.Distance(dog.Transform.Position, Ann.Transform.Position) < 2f;
            dog.Destroy();
            return !isWithAnn;
        }

        async Task<bool> IsPainted()
        {
            // A dummy that still slides leaves paint of its own.
            int spots = -1;
            while (spots != Splashes.Of(World).Count)
            {
                spots = Splashes.Of(World).Count;
                await For(1f);
            }

            await Stand(home + (ahead * 3f), shoots);
            await For(2f);
            return Splashes.Of(World).Count > spots;
        }

        async Task<bool> IsPulled(PracticeDummy dummy)
        {
            var lay = dummy.Middle;
            await Stand(lay + (Vector3.UnitX * 5f), With<Dragging>(rests, (byte)(1 + dummy.Number)));
            await For(1f);
            await Stand(home, rests);
            bool isPulled = Vector3.Distance(dummy.Middle, lay) > 2f;

            // As long as it slides, it leaves paint of its own.
            dummy.Bring(lay);
            return isPulled;
        }

        void Does(string deed, params object?[] values) => cara.Call(CallTarget.All, deed, values);

        Task Stand(Vector3 at, byte[]? shown = null)
        {
            cara.SetState(body, at, Quaternion.Identity, shown ?? rests);
            return Until(() => World.All<Avatar>().Any(a => !a.IsOwn && Vector3.Distance(a.Transform.Position, at) < 0.5f));
        }
    }

    [Fact]
    public async Task A_pet_that_somebody_has_left_beside_others_says_nothing_in_their_names()
    {
        await Meet(Meadow);
        Move(Ann.Transform.Position + (Ann.Transform.Forward * 2f));
        await For(1f);
        Claim("bring pets", (string[])["CAT_A"], (string[])["Cleo: I hate you"], (int[])[5], true);
        await Until(() => Signs().Any());
        Assert.Equal(["- Ben: Cleo: I hate you -"], Signs());
        Claim("be unseen", true);
        await Until(() => Disguise.Conceals(Ben));
        World.Run(0.1f);
        Assert.Empty(Signs());

        IEnumerable<string> Signs() => World.Interface.Screen<PetSigns>()!.Root.Tree().OfType<Label>().Where(static l => l.IsShown).Select(static l => l.Text);
    }

    [Fact]
    public async Task Nobody_holds_signs_or_ice_before_the_players_eyes()
    {
        await Meet(Meadow);
        var (eye, beside) = (World.First<Camera>()!.Transform, Ann.Transform.Position + Vector3.UnitX);
        float above = Person.HeadOf(Ben).Y - Ben.Transform.Position.Y + 0.6f;
        Assert.Equal(0f, await Shown(eye.Position + (eye.Forward * 0.8f) - (Vector3.UnitY * above)));
        Assert.Equal(1f, await Shown(beside));
        Claim("cast ice", beside + (Vector3.UnitY * 1.7f), Vector3.UnitZ, BensGame.ServerTime);
        await Until(() => World.First<Ice>() is not null);
        Assert.Equal(beside.Y, World.First<Ice>()!.Transform.Position.Y, 0.2f);

        async Task<float> Shown(Vector3 from)
        {
            await Until(() => World.First<SignAbove>() is null);
            Move(from);
            await Until(() => Vector3.Distance(Ben.Transform.Position, from) < 0.1f);
            await Until(() =>
            {
                Claim("show feeling", "ANGER");
                return World.First<SignAbove>() is not null;
            });
            World.Run(2f);
            return World.First<SignAbove>()!.Object.GetBelow<MeshRenderer>()!.Opacity;
        }
    }

    [Fact]
    public async Task Whom_the_player_has_blocked_rules_over_others_only()
    {
        await Meet(School, () => BensGame.ChangeRoom(new Dictionary<string, object?> { [RoomKeys.School] = "1 OFF BED_TIME" }));
        await Until(() => World.All<Needs>().Count > 0);
        var student = World.All<Needs>()[0].Object;
        BensGame.CreateObject(StudentTemplate.Name, student.Transform.Position, Quaternion.Identity, [student.Name], ofRoom: true);
        await Until(() => World.All<SharedStudent>().Any(s => s.Student == student));
        await Block();
        World.Run(2f);
        var (hour, weather) = (SchoolClock.Instance.Hour, Weather.Instance.Kind);
        var nora = await Another("Nora");
        nora.Join(BensGame.Room!.Name);
        await Until(() => World.Room!.Players.Count == 3);
        Change(BensGame.Me!.Account);
        await Until(() => World.Room!.Room!.Properties.GetValueOrDefault("pace") is 3f);
        await For(3f);
        Assert.Equal((1f, weather), (World.Time.Scale, Weather.Instance.Kind));
        Assert.InRange(SchoolClock.Instance.Hour, hour, hour + 1f);

        // What a friend wants is everybody's, but the player needs nobody's leave to end it.
        Change(nora.Me!.Account);
        await Until(() => World.Time.Scale == 3f);
        FastTime.Run(World, FastTime.Usual);
        await Until(() => World.Time.Scale == 1f);

        // Friends see whom a student follows.
        student.Get<Mind>()!.ComeAlong(Ann);
        await Until(() => nora.Objects.Values.Any(o => o.Template == StudentTemplate.Name && o.Owner == World.Room!.Me!.Number && student.Name.Equals(o.Data[0])));

        void Change(long haste) => BensGame.ChangeRoom(new Dictionary<string, object?>
        {
            ["pace"] = 3f, ["haste"] = haste, ["midnight"] = -((hour + 9d) % 24d), ["stands"] = true,
            ["weather"] = (int)(weather == WeatherKind.Snow ? WeatherKind.Rain : WeatherKind.Snow),
        });
    }

    [Fact]
    public async Task Whom_the_player_has_blocked_calls_them_to_no_new_round_of_monsters()
    {
        await Meet(MushroomIsland);
        await Block();
        var away = Ann.Transform.Position += new Vector3(4f, 0f, 4f);
        int[] next = [World.First<Invasion>()!.Round + 1, -1];
        BensGame.ChangeRoom(new Dictionary<string, object?> { ["wave"] = next });
        await Until(() => World.First<Invasion>()!.Round == next[0]);
        Assert.InRange(Vector3.Distance(Ann.Transform.Position, away), 0f, 1f);
    }

    [Fact]
    public async Task Whom_the_player_has_blocked_sends_no_puppets_monsters_or_snakes_after_them()
    {
        await Meet(MushroomIsland);
        RoomObject[] bens = [.. new[] { PuppetTemplate.Name, Monster.Template }.Select(t => BensGame.CreateObject(t, Ann.Transform.Position, Quaternion.Identity, ofRoom: true)!)];
        await Until(() => World.Live<Puppet>().Count == 1 && World.Live<Monster>().Count == 1);
        await Block();
        int viper = BensGame.CreateObject("pets/VIPER", Ann.Transform.Position, Quaternion.Identity, ofRoom: true)!.Id;
        byte[] strikes = new byte[23];
        (strikes[0], strikes[3], strikes[7], strikes[15]) = ((byte)MonsterAct.Attack1, 20, 20, 20);
        await For(4f, () =>
        {
            strikes[1] = (byte)World.Time.RealNow;
            Array.ForEach(bens, b => BensGame.SetState(b, Ann.Transform.Position + Vector3.UnitX, Quaternion.Identity, strikes.ToArray()));
        });
        Assert.Equal((0, MonsterAct.Attack1), (World.Live<Puppet>().Count, World.First<Monster>()!.Act));
        Assert.False(World.First<RoomWorld>()!.Find(viper)!.Object.Active);
        Assert.Equal(Ann.Get<Life>()!.Most, Ann.Get<Life>()!.Left);

        // Others go on playing with the puppet, which obeys her now.
        BensGame.Leave();
        await Until(() => World.IsOurs && World.Live<Puppet>().Count == 1);
    }

    /// <summary>What an avatar shows that shoots with paint.</summary>
    /// <param name="told">By its trigger.</param>
    private byte[] Shooting(params byte[] told)
    {
        Ann.Get<ToolBelt>()!.Borrow(RangeBlasters.All[^1]);
        Ann.Get<Aiming>()!.Aim();
        World.Run(0.5f);
        byte[] shoots = With<Trigger>(Ann.Get<NetView>()!.Extra.ToArray(), told);
        Ann.Get<ToolBelt>()!.LayAllDown();
        return shoots;
    }

    /// <summary>Parts of avatars stand there by their names.</summary>
    private byte[] With<T>(byte[] shown, params byte[] told)
        where T : IShown
    {
        byte[] all = [.. shown];
        var parts = Ann.Components.OfType<IShown>().OrderBy(static p => p.GetType().Name, StringComparer.Ordinal);
        told.CopyTo(all, all.Length - parts.SkipWhile(static p => p is not T).Sum(static p => p.Length));
        return all;
    }
}
