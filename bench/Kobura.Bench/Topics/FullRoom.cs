using System.Diagnostics;
using System.Numerics;
using System.Runtime.CompilerServices;
using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Lobby;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;
using Kobura.Protocol.Rooms;
using Kobura.Protocol.Texts;
using Kobura.Stage;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Bench.Topics;

/// <summary>A room in the school town with all the players that it takes, who walk about round the gate.</summary>
internal sealed class FullRoom : ITopic
{
    private const int Players = 36;

    /// <summary>The last of them come one by one, while the others are watched.</summary>
    private const int Newcomers = 6;

    private readonly List<(RoomsClient Client, RoomObject Avatar)> _others = [];
    private byte[] _movement = [];

    public IEnumerable<Row> Measure()
    {
        string folder = Path.Combine(Path.GetTempPath(), "kobura-bench-" + Guid.NewGuid());
        using var game = new PlayedGame(folder);
        SaveGame.Instance.userAgreedToTermsAndPrivacy();
        game.World.Interface.Click("play-qz");
        Come(game);
        RoomVisit.Instance.EnterFromStart("Full", AllStaticMemberVariable.SCENE_GIRL_QZ);
        Until(game, () => Avatar.Own(game.World) is not null && RoomVisit.Instance.Client is { Paused: false });
        game.Play(3f);
        _movement = RoomVisit.Instance.Client!.Objects.Values.First(static o => o.Template == AvatarTemplate.Name).Latest.Extra.ToArray();
        while (_others.Count < Players - 1 - Newcomers)
        {
            Come(game);
        }

        var clock = Stopwatch.StartNew();
        Until(game, () => game.World.All<Avatar>().Count == Players - Newcomers && game.World.All<Avatar>().All(static a => a.Object.Get<Person>()!.IsReady));
        yield return new Row($"{Players - Newcomers - 1} players come at once and all are dressed", clock.Elapsed.TotalSeconds, "s", 15);

        var watch = new FrameWatch(game.Window);
        double longest = 0d;
        for (int i = 0; i < Newcomers; i++)
        {
            int before = game.World.All<Avatar>().Count;
            Come(game);
            longest = Math.Max(longest, watch.Until(
                () => Walk(game) && game.World.All<Avatar>().Count > before && game.World.All<Avatar>().All(static a => a.Object.Get<Person>()!.IsReady)));
        }

        yield return new Row("A newcomer holds a frame up", longest, "ms", 20);
        var until = Stopwatch.StartNew();
        watch.Until(() => Walk(game) && until.Elapsed.TotalSeconds > 10d);
        yield return new Row($"Frame with {Players} players who walk", watch.Usual, "ms", 50);
        _others.ForEach(static o => o.Client.Disconnect());
    }

    private static void Until(PlayedGame game, Func<bool> holds, [CallerArgumentExpression(nameof(holds))] string what = "") => Patience.Until(holds, () =>
    {
        game.Window.Step(1f / 30f);
        game.Window.Draw();
        Thread.Sleep(5);
    }, what);

    private void Come(PlayedGame game)
    {
        var looks = RecordTable.Read<SampleLook>(TextTable.Read("sample-looks"));
        var worn = new EquippedKobura();
        looks[_others.Count % looks.Count].PutOn(worn);
        var client = new RoomsClient(GameState.ServerAddress, game.TokenOf($"Player {_others.Count}"));
        client.Connect(LobbyVersion.Now);
        RoomRefusal? answer = null;
        Until(game, () => Polled().State == ConnectionState.Connected);
        if (_others.Count == 0)
        {
            client.Create(new RoomSettings("Full", Players) { Properties = new Dictionary<string, object?> { [RoomKeys.Map] = 1 } }, a => answer = a);
        }
        else
        {
            client.Join("Full", done: a => answer = a);
        }

        Until(game, () => Polled().Room is not null);
        _others.Add((client, client.CreateObject(AvatarTemplate.Name, Place(_others.Count, 0d), Quaternion.Identity, [Records.ToJson(EquippedKoburaTransfer.Of(worn))])!));

        RoomsClient Polled()
        {
            client.Poll();
            return answer is null or RoomRefusal.None ? client : throw new InvalidOperationException(answer.ToString());
        }
    }

    private bool Walk(PlayedGame game)
    {
        for (int i = 0; i < _others.Count; i++)
        {
            var (client, avatar) = _others[i];
            var place = Place(i, game.World.Time.RealNow);
            client.SetState(avatar, place, Angles.Look(Place(i, game.World.Time.RealNow + 0.1d) - place), _movement);
            client.Poll();
        }

        return true;
    }

    /// <summary>On circles that lie in view of who came first.</summary>
    private static Vector3 Place(int number, double time)
    {
        var (sin, cos) = Math.SinCos((time * 0.7d) + number);
        return new Vector3((number % 6 * 2.4f) - 6f + (float)sin, 0f, 9f + (number / 6 * 2.6f) + (float)cos);
    }
}
