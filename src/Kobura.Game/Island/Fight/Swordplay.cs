/*
 * Runs a player's sword fight on an island with an Invasion; without one, OnStart leaves the part
 * idle. For the own player, OnFrame moves the timers and Listen turns input into blocks and blows.
 * A blow goes from Strike or PlaySkills to Begin, which starts the movement, and after a delay to
 * Hit, which shares the damage among the monsters nearby and sends it as a deed. _busySeconds
 * spaces the blows on both paths. Avatars of other players get three flags through IShown instead.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Game.Combat;
using Kobura.Game.Economy;
using Kobura.Game.Economy.Bag;
using Kobura.Game.Multiplayer;
using Kobura.Game.Npc;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game.Island;

[PartOf(Home.Avatar)]
public sealed partial class Swordplay : AvatarPart, IInHands, IShown
{
    public const float ReachMetres = 3f;

    public const int FullLife = 100;

    private const float OpponentMetres = 7f;

    private const float DizzySeconds = 7f;

    private const float ComboBreakSeconds = 1.3f;

    /// <summary>
    /// A blow may follow once 85% of the movement before it has played: a movement of 1.2 s blocks
    /// for 1.02 s.
    /// </summary>
    private const float NextBlowShare = 0.85f;

    private const int MostGaugeLevels = 10;

    private const string Page = "SWORD";

    private const string FightLesson = "Fight";

    private static readonly (string, string)[]
        UnarmedKeys = [("Strike", "Get a sword")],
        RestKeys = [("Strike", "Fight")],
        FightKeys = [("Strike", "Strike"), ("Block", "Block"), ("MenuDROP", "Stop")],
        SpecialFightKeys = [("Strike", "Strike"), ("Block", "Block"), ("MenuV1", "Special blow"), ("MenuDROP", "Stop")];

    private bool _isHere;
    /// <summary>
    /// _busySeconds goes on falling below zero, so it is compared with &lt;= 0. _secondsSinceBlow
    /// starts again when a blow begins, not when it lands.
    /// </summary>
    private float _busySeconds, _secondsSinceBlow;
    private int _comboStep;
    private int _beatenSinceCheer, _cheerAfter = 10;
    private Routine? _specialBlow;

    public bool IsFighting
    {
        get;
        private set
        {
            // Noted before the write, as the menu switches pages on a change alone, while the
            // block is lowered whenever false is written.
            bool isNew = field != value;
            field = value;
            if (!value)
            {
                IsBlocking = false;
            }

            if (isNew && IsOwn && ActionMenu.Exists)
            {
                ActionMenu.Instance.Enter(value ? Page : ActionMenu.UsualPage);
            }
        }
    }

    public bool IsBlocking
    {
        get;
        private set
        {
            if (field != value)
            {
                field = value;
                Body.setAnimationBool("vw/block", value);
            }
        }
    }

    /// <summary>
    /// With AutoFight on, an unbeaten monster anywhere breaks the peace; otherwise it must be
    /// within 7 m.
    /// </summary>
    public bool IsAtPeace => !IsFighting
        || !(Object.Get<AutoFight>() is { IsOn: true } ? World.All<Monster>().Any(static m => !m.IsBeaten) : IsMonsterWithin(OpponentMetres));

    public bool IsSafeFromMonsters { get; private set; }

    /// <summary>
    /// Starts blank and stays so for other avatars. OnStart replaces it and Skills with the saved
    /// state of the own player.
    /// </summary>
    public LimitGauge Limit { get; private set; } = new(new());

    public SkillQueue Skills { get; private set; } = new(new());

    private bool IsArmed => Object.Get<Presence>()?.IsArmed == true;

    internal string SpecialProgressText => $"Hits to the special blow: {Limit.HitsLeft(BoughtGaugeLevels)}";

    internal string SpecialHintText => BoughtGaugeLevels >= MostGaugeLevels ? "What is charged stays until your next visit"
        : $"Only {Limit.HitsLeft(BoughtGaugeLevels + 1)} with \"{TranslationManager.Instance.Translate("Faster gauge")}\" from the shop. What is charged stays";

    private static int BoughtGaugeLevels => Account?.vw_limit_faster ?? 0;

    private bool IsGaugeFull => Limit.IsReady;

    private bool IsBig => Object.Get<Presence>()?.HoldsBigWeapon == true;

    private static BasicUser? Account => AllStaticMemberVariable.basicUser;

    int IInHands.Rank => !_isHere ? 0 : IsArmed || IsFighting ? 6 : 2;

    IReadOnlyList<(string Action, string Text)> IInHands.Keys => !IsFighting ? IsArmed ? RestKeys : UnarmedKeys : Limit.IsReady ? SpecialFightKeys : FightKeys;

    bool IInHands.IsNew => _isHere && !Learned.Contains(FightLesson);

    private static List<string> Learned => SaveGame.Instance.newJSON.jsonConfig.learned.triedLater;

    bool IInHands.LooksAhead => IsFighting || (IsOwn && IsMonsterWithin(OpponentMetres));

    string IInHands.Page => IsFighting ? Page : "";

    int IShown.Length => 1;

    /// <summary>
    /// Three flags in one byte: fighting is 1, blocking 2 and safety 4, so fighting while blocking
    /// gives 3. Show must read the same bits.
    /// </summary>
    void IShown.Note(Span<byte> into) => into[0] = (byte)((IsFighting ? 1 : 0) | (IsBlocking ? 2 : 0) | (IsSafeFromMonsters ? 4 : 0));

    /// <summary>
    /// IsFighting is set first, since writing false to it lowers the block; the flag for blocking
    /// then has the last word.
    /// </summary>
    void IShown.Show(ReadOnlySpan<byte> told) =>
        (IsFighting, IsBlocking, IsSafeFromMonsters) = ((told[0] & 1) != 0, (told[0] & 2) != 0, (told[0] & 4) != 0);

    void IInHands.Use()
    {
        if (Body.isSitting())
        {
            return;
        }

        if (IsFighting)
        {
            Strike();
        }
        else if (IsArmed)
        {
            IsFighting = true;
        }
        else
        {
            // The server may not have sent yet which weapon the player holds.
            AccountProfile.Ensure(this, _ => Presence.UpdateForAll(World));
            Tell("You need a weapon to fight. Open a surprise or take one from your bag");
            BagMenu.Show(World);

            World.Interface.Screen<BagMenu>()?.Closed = () =>
            {
                if (!IsArmed)
                {
                    World.Interface.Screen<MapHud>()?.ShowHintAgain("Strike");
                }
            };
        }
    }

    void IInHands.PutDown() => StopFighting();

    public void StopFighting()
    {
        // Must come before IsFighting is cleared, so that the game is saved when a fight ends and
        // not on later calls.
        if (IsOwn && IsFighting)
        {
            SaveGame.Instance.autoSaveReturn();
        }

        IsFighting = false;
        Object.Get<AutoFight>()?.Stop();
    }

    public void Strike()
    {
        if (CanStrike && _busySeconds <= 0f && !IsStrikingSpecially)
        {
            // A blow within 1.3 s of the last one's start continues the combo: step 2 becomes 3.
            // After a longer break it begins again at 0.
            _comboStep = _secondsSinceBlow > ComboBreakSeconds ? 0 : _comboStep + 1;
            Begin(SwordBlow.UsualIndex(IsBig, _comboStep));
        }
        else if (Engagements.Does(Crawling.Kind))
        {
            Object.Get<Crawling>()?.Toggle();
        }
    }

    [MenuAction(Page, "V1", When = nameof(IsGaugeFull))]
    public void StrikeSpecially()
    {
        // A full gauge is asked for first, then a skill, so the player hears of the first thing
        // missing. A blow that still plays is no obstacle, as PlaySkills waits for it.
        if (!Limit.IsReady)
        {
            Tell("Each hit charges the special blow. The shop has what makes it sooner");
        }
        else if (Skills.Waiting.Count == 0)
        {
            Tell("Choose a skill first");
        }
        else if (CanStrike && !IsStrikingSpecially)
        {
            Limit.Begin(Account?.vw_limit_duration ?? 0);
            _specialBlow = StartRoutine(PlaySkills());
        }
    }

    internal void Win()
    {
        if (!Learned.Contains(FightLesson))
        {
            Learned.Add(FightLesson);
            SaveGame.Instance.autoSaveReturn();
        }
    }

    internal void Cheer()
    {
        // Each call counts, even if no cheer follows. With the first limit of 10, the eleventh
        // call is the earliest that can cheer, and an unbeaten monster within about 7 m puts it
        // off to a later call. The next limit is 10 to 19.
        if (++_beatenSinceCheer > _cheerAfter && IsFighting && !World.All<Monster>().Any(m => !m.IsBeaten && Vector3.DistanceSquared(m.Transform.Position, Transform.Position) < 50f))
        {
            (_beatenSinceCheer, _cheerAfter) = (0, World.Random.Next(10, 20));
            FightSounds.Call("victory", 1 + World.Random.Next(2));
            Move("cheer");
        }
    }

    protected override void OnStart()
    {
        _isHere = World.First<Invasion>() is not null;
        if (!_isHere)
        {
            return;
        }

        if (IsOwn)
        {
            var kept = SaveGame.Instance.newJSON.jsonConfig.fighting;
            (Limit, Skills) = (new LimitGauge(kept), new SkillQueue(kept));
        }

        var life = Object.Get<Life>()!;
        life.Most = FullLife;
        // A monster's hit becomes an empty one while the player blocks or has the safety boost;
        // other hits pass unchanged.
        life.Guards.Add(hit => (IsBlocking || IsSafeFromMonsters) && hit.By?.Get<Monster>() is not null ? default : hit);
        life.Met += hit =>
        {
            if (IsOwn && IsBlocking && hit.By?.Get<Monster>() is not null)
            {
                FightSounds.Play("Impact_09");
                FightSounds.Call("joy");
            }
        };
        life.Taken += _ =>
        {
            if (IsOwn)
            {
                FightSounds.Call("damage", 1 + World.Random.Next(5));
            }
        };
        life.RanOut += _ =>
        {
            if (IsOwn)
            {
                FightSounds.Call("defeatUnableToFight", 2);
                StopFighting();
            }
        };
        var dizzy = Object.Get<Dizziness>()!;
        (dizzy.RestSeconds, dizzy.ReturnPlace) = (DizzySeconds, () => Acts.FreeSpot(World, World.Find("SPAWNING_POINT_PLAYER")!.Transform.Position, 5f));
    }

    protected override void OnFrame(float seconds)
    {
        if (!_isHere || !IsOwn)
        {
            return;
        }

        _busySeconds -= seconds;
        _secondsSinceBlow += seconds;
        Limit.Drain(seconds);
        IsSafeFromMonsters = World.Get<Boosts>().IsOn(Boost.Safety);
        // While drinking, the player may be without the sword, which mustn't end the fight.
        if (IsFighting && !IsArmed && !IsDrinking)
        {
            StopFighting();
        }

        if (IsFighting)
        {
            Listen();
        }
    }

    private bool IsMonsterWithin(float metres) =>
        World.Live<Monster>().Any(m => m is Monster { IsBeaten: false } && Vector3.Distance(m.Transform.Position, Transform.Position) < metres);

    private bool CanStrike => IsFighting && !IsBlocking && !IsDrinking && Engagements.Can(Bars.Hands) && Object.Get<Life>() is { IsOut: false };

    private bool IsStrikingSpecially => _specialBlow is { IsDone: false };

    private void Listen()
    {
        var input = World.Input;
        bool hears = Engagements.OwnCan(Bars.View) && World.Interface.Top is null;
        bool blocks = hears && input.IsDown("Block") && Engagements.Can(Bars.Hands);
        if (blocks && !IsBlocking)
        {
            FightSounds.Play(IsBig ? "Stab_1_1" : "Metal_Weapon_Hit_Metal_2_5");
        }

        // An open screen makes this false too, so it must be written before the return below, or
        // the block would stay up. Strike then sees the value of this frame.
        IsBlocking = blocks;
        if (!hears)
        {
            return;
        }

        // Holding the key is enough for blow after blow, as Strike refuses while _busySeconds
        // runs.
        if (input.IsDown("Strike") && !input.IsPointerTaken)
        {
            Strike();
        }

        if (input.WasPressed("Special"))
        {
            StrikeSpecially();
        }
    }

    private IEnumerable<Wait> PlaySkills()
    {
        yield return Wait.Until(() => _busySeconds <= 0f);
        while (Skills.Waiting.Count > 0 && IsFighting)
        {
            // The blows of one skill are copied, as the queue can change during the waits between
            // them.
            foreach (int blow in Skills.Take(IsBig).ToArray())
            {
                Begin(blow);
                yield return Wait.Until(() => _busySeconds <= 0f);
            }
        }
    }

    private void Begin(int number)
    {
        var blow = SwordBlow.All[number];
        Face();
        (_busySeconds, _secondsSinceBlow) = (Move(blow.Movement) * NextBlowShare, 0f);
        StartRoutine(Land());

        IEnumerable<Wait> Land()
        {
            yield return Wait.Seconds(blow.Lands);
            // The player may have stopped or fallen since the blow began; then it hits nothing.
            if (IsFighting && Object.Get<Life>() is { IsOut: false })
            {
                FightSounds.Call(blow.Voice.Role, blow.Voice.Take);
                Hit(number);
            }
        }
    }

    private void Face()
    {
        // A player on the move keeps the direction; one who stands or is slow turns to the nearest
        // monster.
        if (Object.Get<Animator>()!.GetFloat(PaceMeter.Pace) < 0.3f && Around.FirstOrDefault() is { } monster)
        {
            // Leaving out the height keeps the player upright, and the millimetre along Z gives a
            // direction even if both stand on the same spot.
            Transform.Rotation = Angles.Look((monster.Transform.Position - Transform.Position) with { Y = 0f } + new Vector3(0f, 0f, 0.001f));
        }
    }

    /// <summary>
    /// Nearest first, which Face and Hit rely on. The search runs anew at each use.
    /// </summary>
    private IEnumerable<Monster> Around => World.All<Monster>().Where(m => m is { IsBeaten: false, Level: > 0 } && Acts.IsNear(m.Transform.Position, Transform.Position, ReachMetres))
        .OrderBy(m => Vector3.DistanceSquared(m.Transform.Position, Transform.Position));

    private void Hit(int number)
    {
        // One Strike gives the damage for the whole blow, and the nearest monster gets it in full.
        // After each monster the divisor grows by 0.25 with a chance of 7 in 11, so 100 can become
        // 100, 80 and 66.
        var blow = Object.Get<Fighter>()!.Strike(SwordBlow.All[number].Special);
        List<int> hits = [];
        float divisor = 1f;
        foreach (var monster in Around)
        {
            Limit.Add(BoughtGaugeLevels);
            // The list holds pairs of monster number and damage. The cap of half the int range
            // keeps the cast from overflowing.
            hits.AddRange([monster.Number, (int)Math.Min(int.MaxValue / 2, blow.Damage / divisor)]);
            divisor += World.Random.Next(11) <= 6 ? 0.25f : 0f;
        }

        if (hits.Count > 0)
        {
            World.First<Invasion>()!.HasFought = true;
        }

        World.Do(new StrikeBlow(number, [.. hits], (int)blow.Color, blow.Size));
    }

    /// <summary>Gives the movement's length in seconds.</summary>
    private float Move(string movement)
    {
        var animator = Object.Get<Animator>()!;
        // On the move, the movement goes to the arms layer alone, which leaves the legs to the
        // walk.
        animator.Play(movement, animator.GetFloat(PaceMeter.Pace) > 0.3f ? PersonController.ArmsLayer : PersonController.Body, 0.08f);
        return Movements.Get(movement)!.Length;
    }
}
