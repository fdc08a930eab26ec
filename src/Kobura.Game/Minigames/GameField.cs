using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Game.Combat;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;
using Kobura.Game.Social;
using Kobura.Protocol.Rooms;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;

namespace Kobura.Game.Minigames;

/// <summary>
/// Where a map's party games are played: grounds for one round each, and the lobby, where all wait between two games. Each round is
/// the same for all; everybody's own game decides about its own player.
/// </summary>
public sealed class GameField : Component
{
    /// <summary>Seconds between a player's return to the lobby and the next game that they start.</summary>
    public const float Pause = 20f;

    /// <summary>Metres from the middle of a ground to the start and to the finish.</summary>
    public const float Half = 14f;

    // Later than this a start can only be watched.
    private const double Punctual = 2;

    // Players who were busy at the start join in if they are free so many seconds later.
    private const int SecondsToJoin = 15;

    private const float LobbyRadius = 7f;

    private readonly HashSet<PartyGame> _refused = [];
    private readonly List<GameRound> _rounds = [];

    // When the own player has come back from a game.
    private double _back = double.MinValue;
    private GameRound? _missed;
    private bool _isStarting;
    private bool _rests;

    /// <summary>The one that leaves a ground free next; null while there is a free one.</summary>
    public GameRound? InTheWay => FreeGround(0) is null ? _rounds.Where(static r => !r.IsOver).MinBy(static r => r.Game.IsEndless ? int.MaxValue : r.SecondsLeft) : null;

    /// <summary>What the room is for; empty at the evening fair.</summary>
    public string Play { get; init; } = "";

    /// <summary>What else the room is for, at the fair.</summary>
    internal string Besides { get; set; } = "";

    /// <summary>Middle of each ground, and where one looks from its start: degrees from the field's own direction.</summary>
    public IReadOnlyList<(Vector3 At, float Yaw)> Grounds { get; init; } = [(Vector3.Zero, 0f)];

    /// <summary>Middle of the lobby, and where one looks from there.</summary>
    public (Vector3 At, float Yaw) Lobby { get; init; } = (new(Half + 8f, 0f, 0f), -90f);

    /// <summary>What can be played here.</summary>
    public IReadOnlyList<PartyGame> Games => [.. PartyGame.All.Where(IsPlayed)];

    /// <summary>All that go on now.</summary>
    public IReadOnlyList<GameRound> Rounds => _rounds;

    /// <summary>The one that the own player is in.</summary>
    public GameRound? Round => _rounds.Find(static r => r.HasGuest);

    /// <summary>The clock that all players share, in seconds.</summary>
    public double Now => World.Get<RoomDeeds>().Now;

    /// <summary>Seconds until the own player can start a game.</summary>
    public float Rest => AllStaticMemberVariable.IS_ADMIN ? 0f : (float)Math.Max(0d, _back + Pause - Now);

    /// <summary>Tells how long that is, and why somebody else here needn't wait.</summary>
    public string Resting => World.Room?.Players.FirstOrDefault(static p => p.IsAdmin) is { } admin
        ? $"You can start a game in {MathF.Ceiling(Rest)} s, \"{admin.Name}\" at once"
        : $"You can start another game in {MathF.Ceiling(Rest)} s";

    /// <summary>Whether the own player waits in the lobby.</summary>
    public bool IsInLobby => Round is null && Avatar.Own(World) is { } avatar && Vector3.Distance(avatar.Transform.Position, Transform.Point(Lobby.At)) < LobbyRadius;

    private RoomPlayer? Me => World.Room is { } room ? room.Me : null;

    public bool TakesPart(PartyGame game) => !_refused.Contains(game);

    /// <summary>Whether the own player joins when somebody starts such a game.</summary>
    public void TakePart(PartyGame game, bool joins) => _ = joins ? _refused.Remove(game) : _refused.Add(game);

    /// <summary>Starts a game for everybody, or tells why that can't be; says whether it did.</summary>
    public bool Start(PartyGame game)
    {
        string refusal = Round is not null ? "You are still playing"
            : Avatar.Own(World)?.Object.Get<ArenaPlayer>() is { IsIn: true } ? "Leave the paint arena first"
            : Avatar.Own(World) is { } avatar && IsBusy(avatar) ? "First stop what you are doing"
            : (World.Room?.Players.Count ?? 1) < game.FewestPlayers ? "Somebody else has to be in the room"
            : Rest > 0f ? Resting
            : FreeGround(0) is null ? "Others play on all grounds. Watch them until one is free" : "";
        if (refusal.Length > 0)
        {
            World.Interface.Notice(refusal, Roles.Failure);
            return false;
        }

        _isStarting = true;
        bool starts = World.Do(new StartGame(game.Number, SharedDice.Choose(World.Random), World.Random.Next(99, 9999), Now, FreeGround(0)!.Value));
        _isStarting &= starts;
        return starts;
    }

    /// <summary>Makes what the games look and sound like, before the first one.</summary>
    internal void Prepare()
    {
        var games = Games;
        var sounds = World.Get<Speaker>().IsHeard ? AudioManagerArchive.Instance.Sounds : null;
        _ = Task.Run(() =>
        {
            foreach (var game in games)
            {
                game.Ahead?.Invoke();
            }

            sounds?.Make(sounds.Names.Where(static n => n.Contains("/PartySounds/", StringComparison.Ordinal)));
        });
    }

    /// <summary>The round that began at a moment; no two begin at the same. Null for one that isn't built.</summary>
    internal GameRound? Find(double start) => Known(start) is { IsHidden: false } round ? round : null;

    private GameRound? Known(double start) => _rounds.Find(r => r.Start == start);

    /// <summary>The room hasn't heard of the own start.</summary>
    internal void Fail(RoomRefusal why)
    {
        _isStarting = false;
        World.Interface.Notice(Reasons.Of(why), Roles.Failure);
    }

    internal void Hear(StartGame start, Doer by)
    {
        _isStarting &= !by.IsMe;
        double late = Now - start.At;
        if (by.IsMe && late > Punctual)
        {
            World.Interface.Notice("The server can't be reached. Try it again", Roles.Failure);
        }

        if (PartyGame.Find(start.Game) is not { } game || !IsSound(game, start.Bits, start.Ground) || !(Math.Abs(late) <= Punctual) || Known(start.At) is not null)
        {
            return;
        }

        // Of two rounds that start at once on the same ground, the second one gets the next.
        if (FreeGround(start.Ground) is not { } ground)
        {
            if (by.IsMe)
            {
                World.Interface.Notice("Somebody was faster");
            }

            return;
        }

        var round = Open(game, ground, start.Bits, start.Seed, start.At, by.Player?.Number ?? 0, IsHidden(by));
        Invite(round, by);
        if (Round != round && _missed != round)
        {
            MakeRoom(round);
        }
    }

    private void Invite(GameRound round, Doer by)
    {
        var game = round.Game;
        if (IsHidden(by))
        {
            return;
        }

        // Winners and losers go along, instead of being led back.
        if (!by.IsMe && TakesPart(game) && Round is { Player: null } done)
        {
            done.EndPlaying();
        }

        // The player's own round comes first.
        if (Round is not null || _isStarting || Avatar.Own(World) is not { } avatar)
        {
            return;
        }

        if (!TakesPart(game))
        {
            Announce(game, by, "You have switched it off, so you stay here");
        }
        else if (!by.IsMe && HasNoTime(avatar))
        {
            _missed = round;
            Announce(game, by, avatar.Object.Get<ArenaPlayer>() is { IsIn: true }
                ? $"Leave the paint arena within {SecondsToJoin} s, and you play along"
                : $"Stop what you are doing within {SecondsToJoin} s, and you play along");
        }
        else
        {
            World.Interface.Screen<GameChooser>()?.Close();
            if (!by.IsMe || by.Player is not null)
            {
                Announce(game, by);
            }

            round.Join(avatar.Object);
        }
    }

    /// <summary>A player is in a round or has left it. Latecomers learn of the round by this.</summary>
    internal void Hear(PlayGame word, Doer by)
    {
        int player = by.Player?.Number ?? 0;
        var round = Known(word.Start);
        double late = Now - word.Start;
        if (word.IsIn && round is null && PartyGame.Find(word.Game) is { } game && IsSound(game, word.Bits, word.Ground)
            && late > -Punctual && late < game.Prelude + game.Seconds && FreeGround(word.Ground) == word.Ground)
        {
            round = Open(game, word.Ground, word.Bits, word.Seed, word.Start, word.Starter, IsHidden(by));
            if (!IsHidden(by))
            {
                Announce(game, $"\"{by.Player?.Name}\" is playing it. You can join the next game");
            }
        }

        if (!word.IsIn && !by.IsMe && round is { Player: not null } && round.Plays(player) && !IsHidden(by))
        {
            World.Interface.Notice($"\"{by.Player?.Name}\" has stopped playing");
        }

        // Nobody plays on two grounds.
        foreach (var other in _rounds.Where(r => word.IsIn && r != round))
        {
            other.Note(player, isIn: false);
        }

        round?.Note(player, word.IsIn);
    }

    /// <summary>The own player has come back from a game and mostly needs a rest. A loser reads how to try again as soon as they can.</summary>
    internal void ComeBack(bool hasLost, bool needsRest)
    {
        if (needsRest)
        {
            _back = Now;
        }

        _rests = Rest > 0f || hasLost;
    }

    /// <summary>Whether a player is still in the room; alone always.</summary>
    internal bool IsHere(int player) => World.Room is not { Room: not null } room || room.Players.Any(p => p.Number == player);

    /// <summary>Clears the ground of a round.</summary>
    internal void End(GameRound round)
    {
        _rounds.Remove(round);
        round.Object.Destroy();
    }

    /// <summary>One of the places where players come back to, if possible a free one.</summary>
    internal (Vector3 At, Quaternion Turn) LobbyPlace()
    {
        const int Columns = 6, Rows = 3;
        var turn = Angles.ToRotation(0f, Lobby.Yaw, 0f);
        var others = World.All<Avatar>();
        var (best, most) = (Vector3.Zero, float.MinValue);

        // Two who come back in the same moment don't see each other there yet: each has another place that comes first.
        int first = (Me?.Number ?? 0) * 5;
        for (int i = first; i < first + (Columns * Rows); i++)
        {
            var at = Transform.Point(Lobby.At + Vector3.Transform(new Vector3(((i / Rows % Columns) - 2.5f) * 0.8f, 0.05f, ((i % Rows) - 1f) * 0.8f), turn));
            float room = 1f;
            foreach (var other in others)
            {
                room = other.IsOwn ? room : MathF.Min(room, Vector3.Distance(other.Transform.Position, at));
            }

            (best, most) = room > most ? (at, room) : (best, most);
        }

        return (best, Transform.Rotation * turn);
    }

    /// <summary>
    /// A plank would make the bridges easy, and a stroll over a ground would end in what a game builds there. Rooms that are for one game have no ground
    /// of its own to keep free.
    /// </summary>
    protected override void OnWake()
    {
        foreach (var (at, _) in Play.Length == 0 ? Grounds : [])
        {
            var ground = Object.AddChild("KeptFree", at);
            ground.Add<KeptFree>(static k => k.Radius = Half + 4f);
            ground.Add<NavArea>(static a => (a.Size, a.Area) = (new Vector3((Half - 1f) * 2f, 6f, (Half - 1f) * 2f), ArenaField.Ground));
        }
    }

    protected override void OnFrame(float seconds)
    {
        JoinLate();
        if (_rests && Rest <= 0f)
        {
            _rests = false;
            if (IsInLobby)
            {
                World.Interface.Notice(Controls.Hint(World.Input, "Games") is { Length: > 0 } key ? $"To play again, press \"{key}\"" : "You can start a game again");
            }
        }
    }

    private void JoinLate()
    {
        if (_missed is not { } missed || Avatar.Own(World) is not { } avatar)
        {
            return;
        }

        bool isTooLate = missed.IsDestroyed || Round is not null || Now - missed.Start > SecondsToJoin;
        if (isTooLate || !HasNoTime(avatar))
        {
            _missed = null;
        }

        if (isTooLate)
        {
            MakeRoom(missed);
        }
        else if (!HasNoTime(avatar))
        {
            missed.Join(avatar.Object);
        }
    }

    /// <summary>Watchers who stand on the ground would stand in what the game builds: they watch from the lobby.</summary>
    internal void MakeRoom(GameRound round)
    {
        if (Play.Length == 0 && round is { IsDestroyed: false, IsHidden: false } && Round is null && Avatar.Own(World) is { } avatar
            && Vector3.Distance(avatar.Transform.Position, round.Transform.Position) < Half)
        {
            round.LeadOut(avatar.Object);
        }
    }

    /// <summary>Builders start a game by themselves and aren't taken away by others.</summary>
    private static bool HasNoTime(Avatar avatar) => IsBusy(avatar) || avatar.World.Interface.Screen<BuildScreen>() is not null;

    private static bool IsBusy(Avatar avatar)
    {
        var engagements = Engagements.Of(avatar.Object);
        return !engagements.Can(Bars.Talking) || engagements.HasWayOut("CANCEL") || avatar.Object.Get<ArenaPlayer>() is { IsIn: true }
            || avatar.World.Interface.Top is { } top and not GameChooser && top.Kind != ScreenKind.Hud;
    }

    /// <summary>Whether the player doesn't see them: they hold their ground, and take nobody along.</summary>
    internal static bool IsHidden(Doer by) => by.Player is { IsHidden: true };

    /// <inheritdoc cref="IsHidden(Doer)"/>
    internal bool IsHidden(int player) => World.Room?.Players.FirstOrDefault(p => p.Number == player) is { IsHidden: true };

    private bool IsPlayed(PartyGame game) => game.Play == Play || (game.Play.Length > 0 && game.Play == Besides);

    private bool IsSound(PartyGame game, string bits, int ground) => IsPlayed(game) && SharedDice.IsValid(bits) && ground >= 0 && ground < Grounds.Count;

    /// <summary>The first free ground from a wanted one on; null for none.</summary>
    private int? FreeGround(int wanted)
    {
        for (int i = 0; i < Grounds.Count; i++)
        {
            int ground = (wanted + i) % Grounds.Count;
            if (_rounds.TrueForAll(r => r.Ground != ground || r.IsOver))
            {
                return ground;
            }
        }

        return null;
    }

    private GameRound Open(PartyGame game, int ground, string bits, int seed, double start, int starter, bool isHidden)
    {
        foreach (var old in _rounds.Where(r => r.Ground == ground).ToArray())
        {
            End(old);
        }

        var round = game.Make();
        (round.Game, round.Field, round.Ground, round.Dice, round.Seed, round.Start, round.Starter) = (game, this, ground, new SharedDice(bits), seed, start, starter);
        round.IsHidden = isHidden;
        _rounds.Add(round);
        var (at, yaw) = Grounds[ground];
        Object.AddChild("Round", at, new Vector3(0f, yaw, 0f)).Add(round);
        return round;
    }

    private void Announce(PartyGame game, Doer by, string more = "") =>
        Announce(game, $"\"{by.Player?.Name ?? AllStaticMemberVariable.MP_PLAYERS_USER_NAME}\" has started it", more);

    private void Announce(PartyGame game, string who, string more = "") => World.Interface.Notice(game.Message(
        new Label(who, Roles.Caption),
        new Label(game.About, Roles.Caption) { Wrap = true, Width = 380f },
        new Label(more, Roles.Caption) { Visible = more.Length > 0 }));
}
