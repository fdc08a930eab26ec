/*
 * Sends Ann's game malformed requests, objects and building documents from Ben's client and checks
 * that it goes on undisturbed. One test walks through the deed types by reflection, the other
 * through the shared templates and two kinds of document. Both meet on a map and record its
 * traces, call PlaysOn after each batch and end with NothingIsLeft. The log and Ann's last place
 * are kept in fields across batches, so an error or a shift also shows in a later check.
 */
using System.Numerics;
using System.Reflection;
using System.Text;
using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;
using Kobura.Protocol.Rooms;
using Kobura.Server.Accounts;
using Kobura.Stage.People;
using Xunit;

namespace Kobura.GameTests.Multiplayer;

public sealed class SpoiltDeedsTests : GameWithBen
{
    private const int Repetitions = 20;

    /// <summary>
    /// Found by reflection, so a new deed joins the test by itself. It needs a DeedAttribute and a
    /// public constructor, whose parameters tell what to spoil.
    /// </summary>
    private static readonly Type[] Deeds = [.. typeof(RoomDeed).Assembly.GetTypes().Where(static t => t.IsSubclassOf(typeof(RoomDeed)) && !t.IsAbstract)];

    // If an entry has no value of a parameter's type, null is sent.
    private static readonly Dictionary<string, object?[]> SpoiltValues = new()
    {
        ["null"] = [],
        ["empty"] = ["", 0, 0L, 0f, 0.0, false, Vector3.Zero, Array.Empty<byte>(), Array.Empty<string>(), Array.Empty<int>()],
        ["endless"] =
        [
            new string('∞', 5000), int.MaxValue, long.MaxValue, float.PositiveInfinity, double.NaN, true, new Vector3(float.NaN), new byte[40_000],
            Many("∞", 10_000), Many(-1, 10_000),
        ],
        ["huge"] =
        [
            new string('9', 300), int.MaxValue, long.MaxValue, 999_999f, 1e300, true, new Vector3(999_999f), Many((byte)255, 9000), Many("9", 300),
            Many(int.MaxValue, 300),
        ],
        ["least"] = ["\0{", int.MinValue, long.MinValue, -999_999f, -1e300, true, new Vector3(-999_999f), new byte[1], new[] { "" }, new[] { int.MinValue }],
    };

    private readonly SigningKey _key;
    private readonly List<string> _log = [];

    /// <summary>
    /// Null until the first PlaysOn, which then compares Ann's place with itself and so accepts any
    /// starting point.
    /// </summary>
    private Vector3? _annsLastPlace;

    public SpoiltDeedsTests(RoomsFixture rooms)
        : base(rooms)
    {
        _key = rooms.Service<SigningKey>();
        // Each deed is called 20 times in a row, so the limit is lifted far above that and the
        // calls meet the deeds' own checks.
        rooms.Options.RequestsPerSecond = 1_000_000;
        World.Log.Write = _log.Add;
    }

    [Theory]
    [InlineData(MeadowMap)]
    [InlineData(FairMap)]
    public async Task Spoilt_deeds_neither_end_nor_change_other_players_games(int map)
    {
        await Meet(map, () => World.Get<RoomDeeds>().Signatures = new DeedSignatures { FetchPublicKey = () => Task.FromResult<string?>(_key.PublicKey) });
        string[] before = TracesInMap();
        var refused = new HashSet<string>();
        foreach (string way in SpoiltValues.Keys.Append("wrong"))
        {
            int answers = 0;
            foreach (var deed in Deeds)
            {
                var rule = deed.GetCustomAttribute<DeedAttribute>()!;
                // Values are picked by parameter type: in the way "least", a constructor taking a
                // string and an int gets "\0{" and int.MinValue.
                object?[] values = [.. deed.GetConstructors()[0].GetParameters().Select(p => Spoil(p.ParameterType, way))];
                for (int i = 0; i < Repetitions; i++)
                {
                    // The token goes last and is made for the first value as text, so a signed
                    // deed must have at least one parameter. A null first value counts as "".
                    object?[] sent = rule.Signed ? [.. values, DeedToken("Ben", rule.Name, $"{values[0]}")] : values;
                    BensGame.Call(CallTarget.Others, rule.Name, sent, done: answer =>
                    {
                        answers++;
                        if (answer != RoomRefusal.None)
                        {
                            refused.Add(rule.Name);
                        }
                    });
                }
            }

            // Refused calls are answered too, so the count must reach the full number. Waiting for
            // it keeps late answers out of the next way's check.
            await Until(() => answers == Deeds.Length * Repetitions);
            World.Run(15f, 0.1f);
            await PlaysOn(way);
        }

        // A deed with parameters must have been refused at least once or be logged as done.
        // Otherwise its calls vanished unnoticed and the test proved nothing about it.
        Assert.All(Deeds.Where(static d => d.GetConstructors()[0].GetParameters().Length > 0).Select(static d => d.GetCustomAttribute<DeedAttribute>()!.Name).Except(refused),
            name => Assert.Contains(_log, line => line.Contains($"Ben did \"{name}\"", StringComparison.Ordinal)));
        await NothingIsLeft(before);
    }

    [Fact]
    public async Task Spoilt_objects_and_buildings_neither_end_nor_change_other_players_games()
    {
        await Meet(MeadowMap);
        World.Create("Cubes").Add<CubeGround>();
        Assert.NotNull(World.First<BuildingGround>());
        string[] before = TracesInMap();
        // The fixed seed repeats the same junk in each run, so a failure can be reproduced.
        var random = new Random(1);
        string[] shared = [.. World.Catalogue.TemplateNames.Where(World.Catalogue.IsShared)];
        foreach (string way in SpoiltValues.Keys)
        {
            var made = new List<RoomObject>();
            foreach (string template in shared.Where(static t => t != AvatarTemplate.Name))
            {
                // The first seven values are the single ones, from string to Vector3; the arrays
                // after them are left out. The list for "null" is empty, so three nulls stand in
                // for it.
                made.Add(BensGame.CreateObject(template, Vector3.Zero, Quaternion.Identity, way == "null" ? [null, null, null] : [.. SpoiltValues[way].Take(7)])!);
            }

            for (int i = 0; i < Repetitions; i++)
            {
                foreach (var thing in made.Append(BensAvatar))
                {
                    byte[] extra = new byte[random.Next(ObjectState.MostExtraBytes)];
                    random.NextBytes(extra);
                    // 1e38 is still finite, but its square overflows a float, so distances
                    // computed from it become infinite. The all-zero quaternion has no length and
                    // is no valid rotation.
                    BensGame.SetState(
                        thing, way switch { "endless" => new Vector3(float.NaN), "huge" => new Vector3(1e38f), _ => Vector3.Zero },
                        new Quaternion(0f, 0f, 0f, 0f), extra);
                }

                World.Run(0.2f);
                BensGame.Poll();
            }

            await PlaysOn(way);
            made.ForEach(BensGame.DestroyObject);
        }

        foreach (var kind in new[] { DocumentKind.Things, DocumentKind.Cubes })
        {
            // Ben is the host, who may place so many things at once.
            string[] words = ["", "\0", "NaN", "1e39", "99999999999999", "-", "{}", "1,1"];
            // The numbers run from -100 to 299, with 0 replaced by long.MaxValue. Cubes get a
            // single byte from 200 to 250, things a line of text in which every third entry has a
            // junk word instead of "wall".
            DocumentEntry[] junk = [.. Enumerable.Range(-100, 400).Select(i => new DocumentEntry(i == 0 ? long.MaxValue : i, 0, kind == DocumentKind.Cubes
                ? [(byte)(200 + (i & 50))]
                : Encoding.UTF8.GetBytes($"{i:x12} {(i % 3 == 0 ? Word() : "wall")} at={Word()},{Word()},1 turn={Word()} size={Word()} {Word()}")))];
            string Word() => words[random.Next(words.Length)];
            RoomRefusal? answer = null;
            BensGame.Edit(kind, junk, a => answer = a);
            await Until(() => answer is not null);
            await PlaysOn(kind.Name);
        }

        await NothingIsLeft(before);
    }

    /// <summary>
    /// The traces in before were taken while Ben was there, so his avatar's name is added to the
    /// new ones before comparing. It has to be read before he leaves.
    /// </summary>
    private async Task NothingIsLeft(string[] before)
    {
        string ben = Ben.Name;
        BensGame.Leave();
        await Until(() => World.All<Avatar>().Count == 1);
        World.Run(60f, 0.1f);
        Assert.Equal(before, TracesInMap().Append(ben).Order());
    }

    private static T[] Many<T>(T one, int count) => [.. Enumerable.Repeat(one, count)];

    /// <summary>
    /// Types must match exactly. In the way "wrong" a string becomes 7 and anything else "seven",
    /// so no parameter gets its own type.
    /// </summary>
    private static object? Spoil(Type type, string way) => way == "wrong"
        ? type == typeof(string) ? 7 : "seven"
        : SpoiltValues[way].FirstOrDefault(v => v!.GetType() == type);

    /// <summary>
    /// Ann's look and scale count as a trace, so a deed that changes her is noticed as well as one
    /// that leaves objects behind.
    /// </summary>
    private string[] TracesInMap() =>
    [
        .. World.ActiveScene.Objects.Select(static o => o.Name).Where(static n => n.EndsWith("(Clone)", StringComparison.Ordinal))
            .Append($"{Ann.Get<Person>()!.Look} {Ann.Transform.WorldScale}").Order(),
    ];

    private async Task PlaysOn(string way)
    {
        Assert.True(
            !_log.Any(static l => l.StartsWith("error", StringComparison.Ordinal)),
            $"{way}: {string.Join('\n', _log.Where(static l => l.StartsWith("error", StringComparison.Ordinal)))}");
        Assert.InRange(Vector3.Distance(_annsLastPlace ?? Ann.Transform.Position, Ann.Transform.Position), 0f, 0.1f);
        var to = Ann.Transform.Position + new Vector3(0.4f, 0f, 0f);
        Ann.Transform.Position = to;
        _annsLastPlace = to;
        // Ann has just moved by 0.4, so her old place can't pass the limit of 0.05: Ben must have
        // received a new state.
        await Until(() => BensGame.Objects.Values.Any(o => o != BensAvatar && o.Template == AvatarTemplate.Name && Vector3.Distance(o.LatestState.Position, Ann.Transform.Position) < 0.05f));
    }
}
