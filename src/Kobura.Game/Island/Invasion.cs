/*
 * Takes an island through its rounds: waiting, sending a wave, beaten, and the offer of a new one.
 * MonstersSent holds the stage: -1 waits for the call, and from 0 on it counts the monsters sent.
 * OnFrame sends the next monster where the game is in control; elsewhere Read takes round, count
 * and difficulty from the room, where Share has put them. OnFrame then counts the monsters in
 * play, ends the wave and makes the checks that lead to Offer. A later change of round goes
 * through BeginRound, which clears what belonged to the old one.
 */
using System.Globalization;
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Lobby;
using Kobura.Game.Player;
using Kobura.Game.SmallAvatars;
using Kobura.Game.Story;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;

namespace Kobura.Game.Island;

/// <summary>Sends waves of monsters over the island. In a room its master does so, and stores the progress for the next master.</summary>
public sealed class Invasion : Component
{
    /// <summary>The room's property with two numbers: the round, and how many of its monsters were sent.</summary>
    private const string WaveKey = "wave";

    private const int MonstersPerSpot = 4;

    private const float LeastFlagMetres = 6f;

    private const float FlagSwitchMetres = 5f;

    private const float SendPauseSeconds = 7f, CountPauseSeconds = 2f;

    private const double ReturnPauseSeconds = 10;

    private const double QuietSeconds = 3;

    private const int ChecksBeforeOffer = 10;

    private const string LevelAction = "updateHighestLevel";

    [Listed]
    private static readonly OutboxAnswer LevelAnswer = new(LevelAction, static (world, _, _) => world.Get<Figure>().Refresh(Outbox.Instance));

    [Listed]
    private static readonly LeavingLoss FightLoss = new(
        static world => world.Room is null && world.First<Invasion>() is { HasFought: true, IsOn: true }, "Leave the monsters?",
        "When you come back, all of them do, too. What you have found stays yours.");

    [Listed(Order = -1)]
    private static readonly LeavingLoss ChestLoss = new(
        static world => world.First<Invasion>() is { HasChest: true }, "Leave the chest?", "It is still shut. When you come back, it is gone.")
    {
        SaveThings = static world =>
        {
            foreach (var loot in world.All<MonsterLoot>())
            {
                loot.TakeAlong();
            }
        },
    };

    private readonly List<Vector3> _spots = [];
    private float _secondsToNext, _secondsToCount;
    private double _nextReturn, _lastSeen;
    /// <summary>
    /// _emptyChecks counts looks at an empty island, 2 s apart. The tenth brings the offer, so
    /// after about 20 s.
    /// </summary>
    private int _emptyChecks, _lastNumber;
    private bool _isWaveOver, _isServerGone;
    private QuestionDialog? _question;

    public int Round { get; private set; }

    /// <summary>-1 before the monsters are called.</summary>
    public int MonstersSent { get; private set; } = -1;

    /// <summary>
    /// Five spots give 19. OnStart finds the spots, so the number has no meaning before that.
    /// </summary>
    public int MonstersPerWave => (MonstersPerSpot * _spots.Count) - 1;

    public int MonstersInPlay { get; private set; }

    /// <summary>
    /// With 19 in a wave, 7 sent and 3 in play, 15 are left. Before the wave is called, those in
    /// play count alone.
    /// </summary>
    public int MonstersLeft => MonstersInPlay + (MonstersSent < 0 ? 0 : MonstersPerWave - MonstersSent);

    public bool IsOn => MonstersInPlay > 0 || (MonstersSent >= 0 && MonstersSent < MonstersPerWave);

    /// <summary>
    /// A single monster called after the wave makes this false again until it falls.
    /// </summary>
    public bool IsBeaten => MonstersSent == MonstersPerWave && MonstersInPlay == 0;

    /// <summary>Whether no monster is left. In a room this takes a moment longer, as other players may see the last one fall later.</summary>
    public bool IsQuiet => MonstersInPlay == 0 && (World.Room is null || World.Time.RealNow > _lastSeen + QuietSeconds);

    /// <summary>The monster, chest or ring to which the flag leads the player; null if there is none or the player is near it already.</summary>
    public SceneObject? Goal
    {
        get
        {
            // The monster with the flag counts as nearer, so that the flag doesn't jump between two.
            var (here, led) = (Avatar.Own(World)?.Transform.Position ?? default, World.First<Wayfinder>()?.Target);
            // Monsters come before chests, and chests before rings. The monster with the flag has
            // 5 m taken off: at 12 m it still wins against another at 8 m.
            var goal = MonstersInPlay > 0
                ? World.All<Monster>().Where(static m => m is { IsBeaten: false, Level: > 0 })
                    .MinBy(m => Vector3.Distance(m.Transform.Position, here) - (m.Object == led ? FlagSwitchMetres : 0f))?.Object
                : Chest is { } chest ? chest.Object
                : !World.IsControlledHere ? null
                : MonstersSent < 0 ? Ring(RingKind.Waves)
                : _emptyChecks >= ChecksBeforeOffer ? Ring(RingKind.Reload)
                : null;
            return goal is not null && Vector3.Distance(goal.Transform.Position, here) > LeastFlagMetres ? goal : null;
        }
    }

    private SceneObject? Ring(RingKind kind) => World.All<IslandRing>().FirstOrDefault(r => r.Kind == kind)?.Object;

    /// <summary>0 if no new wave is about to be offered.</summary>
    public float SecondsToOffer => IsBeaten && _emptyChecks < ChecksBeforeOffer ? ((ChecksBeforeOffer - _emptyChecks - 1) * CountPauseSeconds) + _secondsToCount : 0f;

    public int NextDifficulty { get; private set; }

    /// <summary>
    /// Set when a blow of the own player hits a monster. OnFrame calls EndWave only for a player
    /// who has fought.
    /// </summary>
    public bool HasFought { get; set; }

    public bool HasChest => Chest is not null;

    private MonsterLoot? Chest
    {
        get
        {
            var here = Avatar.Own(World)?.Transform.Position ?? default;
            return World.All<MonsterLoot>().Where(static l => l is { Kind: LootKind.Chest, IsOpen: false })
                .MinBy(l => Vector3.DistanceSquared(l.Transform.Position, here));
        }
    }

    /// <summary>
    /// For a player without a room, an open screen holds back the wave; in a room the wave goes on.
    /// </summary>
    internal static bool IsPaused(World world) => world.Room is null && world.Interface.Top is not null;

    private Islands Islands => World.Get<Islands>();

    internal void Enter(RingKind kind)
    {
        if (!World.IsControlledHere)
        {
            World.Interface.Notice(kind == RingKind.Waves ? "Only the host can call monsters" : "Only the host can change the difficulty");
            return;
        }

        AudioManagerArchive.Instance.playAudioClickVW();
        switch (kind)
        {
            // With no time to wait, the first monster comes as soon as OnFrame runs, which also
            // disarms this ring.
            case RingKind.Waves:
                (MonstersSent, _secondsToNext) = (0, 0f);
                Tell("The monsters are coming!");
                break;
            case RingKind.Harder:
                // Changes the wish alone; Reload turns it into the difficulty. The two cases keep
                // it from 1 to HighestDifficulty.
                NextDifficulty = Math.Min(Islands.HighestDifficulty, NextDifficulty + 1);
                Tell($"Harder: {NextDifficulty}. Start anew for it");
                break;
            case RingKind.Easier:
                NextDifficulty = Math.Max(1, NextDifficulty - 1);
                Tell($"Easier: {NextDifficulty}. Start anew for it");
                break;
            case RingKind.Reload when NextDifficulty == Islands.Difficulty:
                Tell("The difficulty is the same");
                if (IsBeaten)
                {
                    Offer();
                }

                break;
            case RingKind.Reload:
                // Must come before Renew, whose BeginRound sets NextDifficulty back to the present
                // difficulty.
                ChangeDifficulty(NextDifficulty);
                Tell($"Difficulty: {NextDifficulty}");
                Renew();
                break;
        }

        Share();
    }

    /// <summary>
    /// Such a monster isn't counted in MonstersSent, so the wave keeps its full number. Once as
    /// many as a whole wave are in play, the call is refused.
    /// </summary>
    public void CallOne()
    {
        if (!World.IsControlledHere)
        {
            Tell("Only the host can call monsters");
        }
        else if (MonstersInPlay >= MonstersPerWave)
        {
            Tell("There are enough monsters");
        }
        else
        {
            Send(_spots[World.Random.Next(_spots.Count)]);
        }
    }

    /// <summary>In a room, only the master's game may use this method.</summary>
    public void Renew()
    {
        foreach (var monster in World.All<Monster>().ToArray())
        {
            monster.Remove();
        }

        (Round, MonstersSent) = (Round + 1, -1);
        BeginRound();
        // The higher round number, once shared, makes Read begin the round in the other games too.
        Share();
    }

    internal void TellTrouble(ApiReply reply)
    {
        // A reply without text is taken as a server that is gone. Three of these in a row give one
        // notice, while a reply with a text is shown each time.
        bool isGone = reply.Text.Length == 0;
        if (!isGone || !_isServerGone)
        {
            World.Interface.Notice(reply.Message, Roles.Failure);
        }

        _isServerGone = isGone;
    }

    protected override void OnStart()
    {
        // The spots must be numbered from 0 without a gap: with 0, 1 and 3, the last one is not
        // found.
        for (int i = 0; World.Find("MONSTER_SPOT_" + i) is { } spot; i++)
        {
            _spots.Add(spot.Transform.Position);
        }

        Object.Add<FightDrums>();
        NextDifficulty = Islands.Difficulty;
        // Comes after the search for the spots, as Read limits the count by MonstersPerWave. The
        // first reading takes over a running round without BeginRound, so it doesn't move the
        // player.
        Read(isFirst: true);
    }

    protected override void OnFrame(float seconds)
    {
        // The time to the next monster runs only during a wave without a pause, as the conditions
        // stop before the subtraction otherwise.
        if (!World.IsControlledHere)
        {
            Read(isFirst: false);
        }
        else if (MonstersSent >= 0 && MonstersSent < MonstersPerWave && !IsPaused(World) && (_secondsToNext -= seconds) <= 0f)
        {
            SendNext();
        }

        // Counted after the next monster has appeared, so that it is included.
        MonstersInPlay = World.Live<Monster>().Count(static m => m is Monster { IsInPlay: true });
        _lastSeen = MonstersInPlay > 0 ? World.Time.RealNow : _lastSeen;
        // _isWaveOver lets this happen once a round, even if single monsters are called and beaten
        // afterwards.
        if (IsBeaten && HasFought && !_isWaveOver)
        {
            EndWave();
        }

        foreach (var ring in World.Live<IslandRing>())
        {
            if (ring is IslandRing { Kind: RingKind.Waves } waves && waves.IsArmed != MonstersSent < 0)
            {
                waves.IsArmed = MonstersSent < 0;
            }
        }

        _secondsToCount -= seconds;
        if (_secondsToCount <= 0f)
        {
            _secondsToCount = CountPauseSeconds;
            // A monster in play sets the count back to 0, while a chest, the keyboard or an open
            // list just halts it. It goes on rising past 10, so the offer comes once.
            if (MonstersInPlay > 0 || MonstersSent < 0)
            {
                _emptyChecks = 0;
            }
            else if (!HasChest && !World.Interface.HasKeyboard && World.First<ActionMenu>() is not { IsListOpen: true } && ++_emptyChecks == ChecksBeforeOffer)
            {
                Offer();
            }
        }
    }

    private static void Tell(string text) => MotionTextManager.Instance.instentiateTextWithMotion2D(text);

    private void SendNext()
    {
        // Each round has its own order of the spots, which repeats within the round.
        int place = MonstersSent % _spots.Count;
        var spot = _spots.Index().OrderBy(s => HashCode(s.Index)).ElementAt(place).Item;
        Send(spot);
        (MonstersSent, _secondsToNext) = (MonstersSent + 1, SendPauseSeconds);
        Share();

        // Depends on the round and the spot alone, so a new master goes on in the same order. In
        // round 0, five spots get 85, 25, 66, 6 and 47, which gives the order 3, 1, 4, 2, 0.
        int HashCode(int spotNumber) => (((Round * 31) + spotNumber + 7) * 7919) % 101;
    }

    /// <summary>
    /// The draw is 7 to 12. With up to 6 monsters in play the new one doesn't hunt, with 9 it does
    /// in half of the cases, and from 12 on it surely does.
    /// </summary>
    private void Send(Vector3 spot) => Monster.Send(World, spot, ++_lastNumber, MonsterStrength.Draw(World), hunts: World.Random.Next(7, 13) < MonstersInPlay + 1);

    private void Share()
    {
        if (World.Room is { IsMaster: true } room)
        {
            room.ChangeRoom(new Dictionary<string, object?> { [WaveKey] = new[] { Round, MonstersSent }, [RoomPlan.DifficultyKey] = Islands.Difficulty });
        }
    }

    private void Read(bool isFirst)
    {
        if (World.Room?.Room?.Properties is not { } told)
        {
            return;
        }

        // The count is limited to what this island can have. Each reading sets the full pause
        // again, so that a player who becomes the master waits 7 s before the next monster.
        if (told.GetValueOrDefault(WaveKey) is int[] { Length: 2 } wave)
        {
            if (wave[0] != Round && !isFirst)
            {
                BeginRound();
            }

            (Round, MonstersSent, _secondsToNext) = (wave[0], Math.Clamp(wave[1], -1, MonstersPerWave), SendPauseSeconds);
        }

        if (told.GetValueOrDefault(RoomPlan.DifficultyKey) is int difficulty && difficulty != Islands.Difficulty)
        {
            // This player's loot stays, as only the master has chosen the new difficulty.
            Islands.Difficulty = difficulty;
            NextDifficulty = Islands.Difficulty;
        }
    }

    /// <summary>Removes all loot. The content of closed chests goes into the bag, as somebody may have pushed the player into the ring.</summary>
    private void ChangeDifficulty(int difficulty)
    {
        Islands.Difficulty = NextDifficulty = difficulty;
        foreach (var loot in World.All<MonsterLoot>().ToArray())
        {
            // The content must be taken before the object is destroyed.
            loot.TakeAlong();
            loot.Object.Destroy();
        }
    }

    private void BeginRound()
    {
        (_isWaveOver, HasFought, _emptyChecks) = (false, false, 0);
        NextDifficulty = Islands.Difficulty;
        _question?.Close();
        _question = null;
        // Within 10 s of the last return, the round still starts afresh, but without the message
        // and the way home.
        if (World.Time.RealNow < _nextReturn)
        {
            return;
        }

        _nextReturn = World.Time.RealNow + ReturnPauseSeconds;
        Tell("The island is quiet again");
        if (World.Find("SPAWNING_POINT_PLAYER") is { } home && Avatar.Own(World) is { } own && Engagements.OwnCan(Bars.Travelling))
        {
            own.Transform.Position = home.Transform.Position;
        }
    }

    private void EndWave()
    {
        _isWaveOver = true;
        Avatar.Own(World)?.Object.Get<Swordplay>()?.Win();
        AudioManagerArchive.Instance.playAudioSucess();
        Tell($"Wave beaten! Difficulty: {Islands.Difficulty}");
        Outbox.Instance.Send(
            LevelAction, new("map", Islands.Mushrooms.ToString(CultureInfo.InvariantCulture)), new("difficulty", Islands.Difficulty.ToString(CultureInfo.InvariantCulture)));
    }

    private void Offer()
    {
        AudioManagerArchive.Instance.playAudioClickVW();
        // Kept, so that BeginRound can close the question if a new round starts before the player
        // answers.
        _question = World.Interface.Ask("More monsters?", "You go back to the start, where the red ring calls a new wave.", "More Monsters", () => World.Do(new CallMonsters()));
        _question.IsUnasked = true;
    }
}
