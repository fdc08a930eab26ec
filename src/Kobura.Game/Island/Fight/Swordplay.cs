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

/// <summary>Lets players fight on the mushroom island with a weapon from the bag, blow after blow as long as the key is held.</summary>
[PartOf(Home.Avatar)]
public sealed partial class Swordplay : AvatarPart, IInHands, IShown
{
    public const float Reach = 3f;

    public const int FullLife = 100;

    private const float Opponent = 7f;

    private const float RestTime = 7f;

    private const float Breath = 1.3f;

    private const float NextAfter = 0.85f;

    private const int MostSpeed = 10;

    private const string Page = "SWORD";

    private const string Fight = "Fight";

    private static readonly (string, string)[]
        Unarmed = [("Strike", "Get a sword")],
        AtRest = [("Strike", "Fight")],
        Fights = [("Strike", "Strike"), ("Block", "Block"), ("MenuDROP", "Stop")],
        FightsSpecially = [("Strike", "Strike"), ("Block", "Block"), ("MenuV1", "Special blow"), ("MenuDROP", "Stop")];

    private bool _isHere;
    private float _busy, _sinceBlow;
    private int _next;
    private int _beaten, _victoryAt = 10;

    public bool IsFighting
    {
        get;
        private set
        {
            bool isNew = field != value;
            field = value;
            if (!value)
            {
                IsBlocking = false;
            }

            if (isNew && IsOwn && ActionMenu.Exists)
            {
                ActionMenu.Instance.Enter(value ? Page : ActionMenu.First);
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

    public bool IsAtPeace => !IsFighting
        || !(Object.Get<AutoFight>() is { IsOn: true } ? World.All<Monster>().Any(static m => !m.IsBeaten) : IsMonsterWithin(Opponent));

    public bool IsSafe { get; private set; }

    public LimitGauge Limit { get; private set; } = new(new());

    public SkillQueue Skills { get; private set; } = new(new());

    private bool IsArmed => Object.Get<Presence>()?.IsArmed == true;

    internal string WayToSpecial => $"Hits to the special blow: {Limit.HitsLeft(BoughtSpeed)}";

    internal string SoonerSpecial => BoughtSpeed >= MostSpeed ? "What is charged stays until your next visit"
        : $"Only {Limit.HitsLeft(BoughtSpeed + 1)} with \"{TranslationManager.Instance.Say("Faster gauge")}\" from the shop. What is charged stays";

    private static int BoughtSpeed => Account?.vw_limit_faster ?? 0;

    private bool IsGaugeFull => Limit.IsReady;

    private bool IsBig => Object.Get<Presence>()?.HoldsBig == true;

    private static BasicUser? Account => AllStaticMemberVariable.basicUser;

    int IInHands.Rank => !_isHere ? 0 : IsArmed || IsFighting ? 6 : 2;

    IReadOnlyList<(string Action, string Text)> IInHands.Keys => !IsFighting ? IsArmed ? AtRest : Unarmed : Limit.IsReady ? FightsSpecially : Fights;

    bool IInHands.IsNew => _isHere && !Learned.Contains(Fight);

    private static List<string> Learned => SaveGame.Instance.newJSON.jsonConfig.learned.triedLater;

    bool IInHands.LooksAhead => IsFighting || (IsOwn && IsMonsterWithin(Opponent));

    string IInHands.Page => IsFighting ? Page : "";

    int IShown.Length => 1;

    void IShown.Note(Span<byte> into) => into[0] = (byte)((IsFighting ? 1 : 0) | (IsBlocking ? 2 : 0) | (IsSafe ? 4 : 0));

    void IShown.Show(ReadOnlySpan<byte> told) =>
        (IsFighting, IsBlocking, IsSafe) = ((told[0] & 1) != 0, (told[0] & 2) != 0, (told[0] & 4) != 0);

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
            // The server may not have sent the thing in the hand yet.
            AccountProfile.Ensure(this, _ => Presence.Renew(World));
            Tell("You need a weapon to fight. Open a surprise or take one from your bag");
            BagMenu.Show(World);

            // If the player closes the bag without a choice, a weapon is still missing.
            World.Interface.Screen<BagMenu>()?.Closed = () =>
            {
                if (!IsArmed)
                {
                    World.Interface.Screen<MapHud>()?.Teach("Strike");
                }
            };
        }
    }

    void IInHands.PutDown() => StopFighting();

    public void StopFighting()
    {
        if (IsOwn && IsFighting)
        {
            SaveGame.Instance.autoSaveReturn();
        }

        IsFighting = false;
        Object.Get<AutoFight>()?.Stop();
    }

    public void Strike()
    {
        if (CanStrike)
        {
            _next = _sinceBlow > Breath ? 0 : _next + 1;
            Begin(SwordBlow.Usual(IsBig, _next));
        }
        else if (Engagements.Does(Crawling.Kind))
        {
            Object.Get<Crawling>()?.Toggle();
        }
    }

    [MenuAction(Page, "V1", When = nameof(IsGaugeFull))]
    public void StrikeSpecially()
    {
        if (!Limit.IsReady)
        {
            Tell("Each hit charges the special blow. The shop has what makes it sooner");
        }
        else if (Skills.Waiting.Count == 0)
        {
            Tell("Choose a skill first");
        }
        else if (CanStrike)
        {
            Limit.Begin(Account?.vw_limit_duration ?? 0);
            StartRoutine(PlaySkills());
        }
    }

    internal void Win()
    {
        if (!Learned.Contains(Fight))
        {
            Learned.Add(Fight);
            SaveGame.Instance.autoSaveReturn();
        }
    }

    internal void Cheer()
    {
        if (++_beaten > _victoryAt && IsFighting && !World.All<Monster>().Any(m => !m.IsBeaten && Vector3.DistanceSquared(m.Transform.Position, Transform.Position) < 50f))
        {
            (_beaten, _victoryAt) = (0, World.Random.Next(10, 20));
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
        life.Guards.Add(hit => (IsBlocking || IsSafe) && hit.By?.Get<Monster>() is not null ? default : hit);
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
        (dizzy.RestTime, dizzy.ComesBackAt) = (RestTime, () => Acts.FreeSpot(World, World.Find("SPAWNING_POINT_PLAYER")!.Transform.Position, 5f));
    }

    protected override void OnFrame(float seconds)
    {
        if (!_isHere || !IsOwn)
        {
            return;
        }

        _busy -= seconds;
        _sinceBlow += seconds;
        Limit.Drain(seconds);
        IsSafe = World.Get<Boosts>().IsOn(Boost.Safety);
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

    private bool CanStrike => IsFighting && _busy <= 0f && !IsBlocking && !IsDrinking && Engagements.Can(Bars.Hands) && Object.Get<Life>() is { IsOut: false };

    private void Listen()
    {
        var input = World.Input;
        bool hears = Engagements.OwnCan(Bars.View) && World.Interface.Top is null;
        bool blocks = hears && input.IsDown("Block") && Engagements.Can(Bars.Hands);
        if (blocks && !IsBlocking)
        {
            FightSounds.Play(IsBig ? "Stab_1_1" : "Metal_Weapon_Hit_Metal_2_5");
        }

        IsBlocking = blocks;
        if (!hears)
        {
            return;
        }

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
        while (Skills.Waiting.Count > 0 && IsFighting)
        {
            foreach (int blow in Skills.Take(IsBig).ToArray())
            {
                Begin(blow);
                yield return Wait.Until(() => _busy <= 0f);
            }
        }
    }

    private void Begin(int number)
    {
        var blow = SwordBlow.All[number];
        Face();
        (_busy, _sinceBlow) = (Move(blow.Movement) * NextAfter, 0f);
        StartRoutine(Land());

        IEnumerable<Wait> Land()
        {
            yield return Wait.Seconds(blow.Lands);
            if (IsFighting && Object.Get<Life>() is { IsOut: false })
            {
                FightSounds.Call(blow.Voice.Role, blow.Voice.Take);
                Hit(number);
            }
        }
    }

    private void Face()
    {
        if (Object.Get<Animator>()!.GetFloat(PaceMeter.Pace) < 0.3f && Around.FirstOrDefault() is { } monster)
        {
            Transform.Rotation = Angles.Look((monster.Transform.Position - Transform.Position) with { Y = 0f } + new Vector3(0f, 0f, 0.001f));
        }
    }

    private IEnumerable<Monster> Around => World.All<Monster>().Where(m => m is { IsBeaten: false, Level: > 0 } && Acts.IsNear(m.Transform.Position, Transform.Position, Reach))
        .OrderBy(m => Vector3.DistanceSquared(m.Transform.Position, Transform.Position));

    private void Hit(int number)
    {
        var blow = Object.Get<Fighter>()!.Strike(SwordBlow.All[number].Special);
        List<int> hits = [];
        float divisor = 1f;
        foreach (var monster in Around)
        {
            Limit.Add(BoughtSpeed);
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
        animator.Play(movement, animator.GetFloat(PaceMeter.Pace) > 0.3f ? PersonController.Arms : PersonController.Body, 0.08f);
        return Movements.Get(movement)!.Length;
    }
}
