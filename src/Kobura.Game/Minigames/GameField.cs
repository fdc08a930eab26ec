/*
 * Runs the rounds of party games on a map's grounds, driven by messages that the players' machines
 * share. Start only sends a StartGame; hearing it opens the round, and Invite decides whether this
 * machine's player joins, may join later or stays out. PlayGame messages then record who is in,
 * and open the round on machines that don't know it yet. OnFrame lets late players in and tells
 * them when their rest is over. A round calls End when it is over, and ComeBack when its guest
 * leaves.
 */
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
/// The place of a map's party games: grounds for one round each, and a lobby where players wait
/// between two games. All machines have the same rounds, and each decides about its own player.
/// </summary>
public sealed class GameField : Component
{
    public const float RestSeconds = 20f;

    public const float HalfGroundMetres = 14f;

    /// <summary>
    /// Furthest that a start may lie before or after this machine's Now. A StartGame outside that
    /// span opens no round.
    /// </summary>
    private const double MostDelaySeconds = 2;

    private const int LateJoinSeconds = 15;

    private const float LobbyRadiusMetres = 7f;

    /// <summary>
    /// Holds refusals rather than consents, so a player takes part in every game that hasn't been
    /// switched off.
    /// </summary>
    private readonly HashSet<PartyGame> _refused = [];
    private readonly List<GameRound> _rounds = [];

    /// <summary>
    /// The initial value lies so far back that RestSecondsLeft is 0 until the first return.
    /// </summary>
    private double _cameBackAt = double.MinValue;
    /// <summary>
    /// The round that a busy player may still join. JoinLate clears it, and a newer invitation
    /// replaces it.
    /// </summary>
    private GameRound? _missed;
    /// <summary>
    /// True from this player's own Start until its message is heard or refused. Meanwhile Invite
    /// ignores other rounds, which could otherwise take the player away from their own.
    /// </summary>
    private bool _isStarting;
    private bool _isResting;

    /// <summary>Null while a ground is free.</summary>
    public GameRound? NextToEnd => FreeGround(0) is null ? _rounds.Where(static r => !r.IsOver).MinBy(static r => r.Game.IsEndless ? int.MaxValue : r.SecondsLeft) : null;

    /// <summary>Title of the activity that the room is for; empty at the evening fair.</summary>
    public string RoomPurpose { get; init; } = "";

    /// <summary>At the evening fair, the title of the room's activity; its game can be played besides those of the fair. Empty for none.</summary>
    internal string FairRoomPurpose { get; set; } = "";

    /// <summary>Middle of each ground, and the direction from its start to its finish in degrees, relative to the field.</summary>
    public IReadOnlyList<(Vector3 At, float Yaw)> Grounds { get; init; } = [(Vector3.Zero, 0f)];

    /// <summary>Middle of the lobby, and the direction of the view from there in degrees, relative to the field.</summary>
    public (Vector3 At, float Yaw) Lobby { get; init; } = (new(HalfGroundMetres + 8f, 0f, 0f), -90f);

    public IReadOnlyList<PartyGame> Games => [.. PartyGame.All.Where(IsPlayed)];

    public IReadOnlyList<GameRound> Rounds => _rounds;

    /// <summary>
    /// Also finds a round that the player has won or lost but not yet left; its Player is null
    /// then.
    /// </summary>
    public GameRound? OwnRound => _rounds.Find(static r => r.HasGuest);

    /// <summary>The clock that all players share, in seconds.</summary>
    public double Now => World.Get<RoomDeeds>().Now;

    /// <summary>
    /// Someone who came back 5 s ago still has 15 s to wait; an admin has none.
    /// </summary>
    public float RestSecondsLeft => AllStaticMemberVariable.IS_ADMIN ? 0f : (float)Math.Max(0d, _cameBackAt + RestSeconds - Now);

    public string RestText => World.Room?.Players.FirstOrDefault(static p => p.IsAdmin) is { } admin
        ? $"You can start a game in {MathF.Ceiling(RestSecondsLeft)} s, \"{admin.Name}\" at once"
        : $"You can start another game in {MathF.Ceiling(RestSecondsLeft)} s";

    public bool IsInLobby => OwnRound is null && Avatar.Own(World) is { } avatar && Vector3.Distance(avatar.Transform.Position, Transform.Point(Lobby.At)) < LobbyRadiusMetres;

    private RoomPlayer? Me => World.Room is { } room ? room.Me : null;

    public bool TakesPart(PartyGame game) => !_refused.Contains(game);

    public void TakePart(PartyGame game, bool joins) => _ = joins ? _refused.Remove(game) : _refused.Add(game);

    /// <summary>
    /// Returns whether the start was sent, not whether the round opens. That is decided on hearing
    /// the message, when another player may have been faster.
    /// </summary>
    public bool Start(PartyGame game)
    {
        // The first reason that applies is shown. Outside a room the player counts as one, so
        // games for a single player can start. The last test ensures that FreeGround isn't null
        // when the message is made.
        string refusal = OwnRound is not null ? "You are still playing"
            : Avatar.Own(World)?.Object.Get<ArenaPlayer>() is { IsIn: true } ? "Leave the paint arena first"
            : Avatar.Own(World) is { } avatar && IsBusy(avatar) ? "First stop what you are doing"
            : (World.Room?.Players.Count ?? 1) < game.FewestPlayers ? "Somebody else has to be in the room"
            : RestSecondsLeft > 0f ? RestText
            : FreeGround(0) is null ? "Others play on all grounds. Watch them until one is free" : "";
        if (refusal.Length > 0)
        {
            World.Interface.Notice(refusal, Roles.Failure);
            return false;
        }

        // Set before World.Do, so that a Hear or Fail during that call can clear it. The &= below
        // keeps such a false, where a plain assignment would set it again.
        _isStarting = true;
        // Dice, seed and time are chosen once here and travel with the message, so that all
        // machines play the same round.
        bool starts = World.Do(new StartGame(game.Number, SharedDice.Choose(World.Random), World.Random.Next(99, 9999), Now, FreeGround(0)!.Value));
        _isStarting &= starts;
        return starts;
    }

    internal void Prepare()
    {
        // Games and sounds are gathered before the worker starts. Nothing waits for the task, so a
        // round may begin before it is done.
        var games = Games;
        var sounds = World.Get<Speaker>().IsHeard ? AudioManagerArchive.Instance.Sounds : null;
        _ = Task.Run(() =>
        {
            foreach (var game in games)
            {
                game.PrepareModels?.Invoke();
            }

            sounds?.Make(sounds.Names.Where(static n => n.Contains("/PartySounds/", StringComparison.Ordinal)));
        });
    }

    /// <summary>Null also for a hidden round, since it isn't built.</summary>
    internal GameRound? Find(double start) => Known(start) is { IsHidden: false } round ? round : null;

    /// <summary>
    /// Finds hidden rounds too, so that a repeated start is noticed. Comparing for equality works
    /// because the time is copied from the messages, never recalculated.
    /// </summary>
    private GameRound? Known(double start) => _rounds.Find(r => r.Start == start);

    internal void Fail(RoomRefusal why)
    {
        _isStarting = false;
        World.Interface.Notice(Reasons.Of(why), Roles.Failure);
    }

    internal void Hear(StartGame start, Doer by)
    {
        _isStarting &= !by.IsMe;
        double late = Now - start.At;
        if (by.IsMe && late > MostDelaySeconds)
        {
            World.Interface.Notice("The server can't be reached. Try it again", Roles.Failure);
        }

        // The negated comparison also turns away a time that is NaN, for which every comparison is
        // false. A start that is already known is ignored, as its time identifies the round.
        if (PartyGame.Find(start.Game) is not { } game || !IsValidRound(game, start.Bits, start.Ground) || !(Math.Abs(late) <= MostDelaySeconds) || Known(start.At) is not null)
        {
            return;
        }

        // The wanted ground may have been taken since the message was sent; then the next free one
        // serves.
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
        // Whoever doesn't play is led off the ground. A player who may still join stays until
        // JoinLate decides.
        if (OwnRound != round && _missed != round)
        {
            ClearGround(round);
        }
    }

    private void Invite(GameRound round, Doer by)
    {
        var game = round.Game;
        if (IsHidden(by))
        {
            return;
        }

        // Winners and losers join the next round at once instead of returning to the lobby.
        if (!by.IsMe && TakesPart(game) && OwnRound is { Player: null } done)
        {
            // Leaving clears the old round's guest, so OwnRound no longer stops the invitation
            // below.
            done.EndPlaying();
        }

        if (OwnRound is not null || _isStarting || Avatar.Own(World) is not { } avatar)
        {
            return;
        }

        if (!TakesPart(game))
        {
            Announce(game, by, "You have switched it off, so you stay here");
        }
        else if (!by.IsMe && IsBusyOrBuilding(avatar))
        {
            // JoinLate lets the player in once nothing occupies them. Whoever started the game
            // isn't tested here, since Start refuses a busy player.
            _missed = round;
            Announce(game, by, avatar.Object.Get<ArenaPlayer>() is { IsIn: true }
                ? $"Leave the paint arena within {LateJoinSeconds} s, and you play along"
                : $"Stop what you are doing within {LateJoinSeconds} s, and you play along");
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

    /// <summary>Players who enter the room later learn of the round by this message.</summary>
    internal void Hear(PlayGame word, Doer by)
    {
        int player = by.Player?.Number ?? 0;
        var round = Known(word.Start);
        double late = Now - word.Start;
        // Rebuilds a running round for a machine that missed its start. With a prelude of 5 s and
        // a game of 60 s, that works until 65 s after the start. Only the very ground in the
        // message will do, because the others already play there.
        if (word.IsIn && round is null && PartyGame.Find(word.Game) is { } game && IsValidRound(game, word.Bits, word.Ground)
            && late > -MostDelaySeconds && late < game.PreludeSeconds + game.Seconds && FreeGround(word.Ground) == word.Ground)
        {
            round = Open(game, word.Ground, word.Bits, word.Seed, word.Start, word.Starter, IsHidden(by));
            if (!IsHidden(by))
            {
                Announce(game, $"\"{by.Player?.Name}\" is playing it. You can join the next game");
            }
        }

        // Must come before Note, which frees the place and so makes Plays false. Those who already
        // have a result leave without this notice, as Plays is false for them too.
        if (!word.IsIn && !by.IsMe && round is { Player: not null } && round.Plays(player) && !IsHidden(by))
        {
            World.Interface.Notice($"\"{by.Player?.Name}\" has stopped playing");
        }

        // A player is in one round at a time, so joining one takes them out of the others, and out
        // of all if this round is unknown here.
        foreach (var other in _rounds.Where(r => word.IsIn && r != round))
        {
            other.Note(player, isIn: false);
        }

        round?.Note(player, word.IsIn);
    }

    internal void ComeBack(bool hasLost, bool needsRest)
    {
        if (needsRest)
        {
            _cameBackAt = Now;
        }

        // An admin has no rest, but after a loss still gets the hint from OnFrame if they are in
        // the lobby.
        _isResting = RestSecondsLeft > 0f || hasLost;
    }

    /// <summary>
    /// Without a room there is no list to look in, so everyone counts as here and keeps their
    /// place.
    /// </summary>
    internal bool IsHere(int player) => World.Room is not { Room: not null } room || room.Players.Any(p => p.Number == player);

    internal void End(GameRound round)
    {
        _rounds.Remove(round);
        // Destroying the object also ends the playing of a guest, through the round's OnDestroy.
        round.Object.Destroy();
    }

    /// <summary>
    /// Picks the lobby place with the most distance to other avatars and returns it in world
    /// coordinates.
    /// </summary>
    internal (Vector3 At, Quaternion Turn) LobbyPlace()
    {
        const int Columns = 6, Rows = 3;
        var turn = Angles.ToRotation(0f, Lobby.Yaw, 0f);
        var others = World.All<Avatar>();
        var (best, most) = (Vector3.Zero, float.MinValue);

        // Players who return at the same moment don't see each other yet. So each player's search begins at another place.
        int first = (Me?.Number ?? 0) * 5;
        // Eighteen successive numbers cover each place once. Player 2 begins at i = 10: column 3
        // and row 1, which is 0.4 m beside the lobby's middle.
        for (int i = first; i < first + (Columns * Rows); i++)
        {
            var at = Transform.Point(Lobby.At + Vector3.Transform(new Vector3(((i / Rows % Columns) - 2.5f) * 0.8f, 0.05f, ((i % Rows) - 1f) * 0.8f), turn));
            // Distances count only up to 1 m, so the first place with that much room wins over
            // later, emptier ones.
            float room = 1f;
            foreach (var other in others)
            {
                room = other.IsOwn ? room : MathF.Min(room, Vector3.Distance(other.Transform.Position, at));
            }

            (best, most) = room > most ? (at, room) : (best, most);
        }

        return (best, Transform.Rotation * turn);
    }

    protected override void OnWake()
    {
        foreach (var (at, _) in RoomPurpose.Length == 0 ? Grounds : [])
        {
            var ground = Object.AddChild("KeptFree", at);
            ground.Add<KeptFree>(static k => k.Radius = HalfGroundMetres + 4f);
            ground.Add<NavArea>(static a => (a.Size, a.Area) = (new Vector3((HalfGroundMetres - 1f) * 2f, 6f, (HalfGroundMetres - 1f) * 2f), ArenaField.GameAreaNumber));
        }
    }

    protected override void OnFrame(float seconds)
    {
        JoinLate();
        if (_isResting && RestSecondsLeft <= 0f)
        {
            // Cleared outside the lobby as well, so a player who has walked away isn't told later.
            _isResting = false;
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

        bool isTooLate = missed.IsDestroyed || OwnRound is not null || Now - missed.Start > LateJoinSeconds;
        if (isTooLate || !IsBusyOrBuilding(avatar))
        {
            // Forgotten before joining or clearing the ground, so that either happens once.
            _missed = null;
        }

        if (isTooLate)
        {
            ClearGround(missed);
        }
        else if (!IsBusyOrBuilding(avatar))
        {
            missed.Join(avatar.Object);
        }
    }

    internal void ClearGround(GameRound round)
    {
        // A hidden round isn't built, so nobody has to make way for it; Note calls this again when
        // a visible player joins.
        if (RoomPurpose.Length == 0 && round is { IsDestroyed: false, IsHidden: false } && OwnRound is null && Avatar.Own(World) is { } avatar
            && Vector3.Distance(avatar.Transform.Position, round.Transform.Position) < HalfGroundMetres)
        {
            round.LeadOut(avatar.Object);
        }
    }

    private static bool IsBusyOrBuilding(Avatar avatar) => IsBusy(avatar) || avatar.World.Interface.Screen<BuildScreen>() is not null;

    private static bool IsBusy(Avatar avatar)
    {
        var engagements = Engagements.Of(avatar.Object);
        // The game chooser doesn't count as an occupation, since games are started from it. Any
        // other top screen does, unless it is part of the HUD.
        return !engagements.Can(Bars.Talking) || engagements.HasEndButton("CANCEL") || avatar.Object.Get<ArenaPlayer>() is { IsIn: true }
            || avatar.World.Interface.Top is { } top and not GameChooser && top.Kind != ScreenKind.Hud;
    }

    /// <summary>
    /// Whether this machine's player has blocked or hidden the sender. A round that such a sender starts occupies a ground, but this machine's player
    /// isn't invited.
    /// </summary>
    internal static bool IsHidden(Doer by) => by.Player is { IsHidden: true };

    internal bool IsHidden(int player) => World.Room?.Players.FirstOrDefault(p => p.Number == player) is { IsHidden: true };

    /// <summary>
    /// The length test matters in a room with a purpose: there FairRoomPurpose may be empty and
    /// would otherwise match the fair's games, whose purpose is empty too.
    /// </summary>
    private bool IsPlayed(PartyGame game) => game.RoomPurpose == RoomPurpose || (game.RoomPurpose.Length > 0 && game.RoomPurpose == FairRoomPurpose);

    private bool IsValidRound(PartyGame game, string bits, int ground) => IsPlayed(game) && SharedDice.IsValid(bits) && ground >= 0 && ground < Grounds.Count;

    /// <summary>
    /// Searches from the wanted ground onwards and wraps around: with three grounds, 2 leads to 2,
    /// 0, 1. A finished round doesn't block its ground, even if it is still listed. Null if all are
    /// taken.
    /// </summary>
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
        // Callers pass a ground that FreeGround found, so only finished rounds are removed here.
        // The copy is needed because End changes the list.
        foreach (var old in _rounds.Where(r => r.Ground == ground).ToArray())
        {
            End(old);
        }

        // All values must be set before the round is added to its object, because it builds itself
        // on waking and draws on them.
        var round = game.Make();
        (round.Game, round.Field, round.Ground, round.Dice, round.Seed, round.Start, round.StarterNumber) = (game, this, ground, new SharedDice(bits), seed, start, starter);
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
