using System.Buffers.Binary;
using System.Globalization;
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Npc;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Things;

namespace Kobura.Game.Island;

/// <summary>A plush monster that stumbles after players and tries to tip them over. In a room only the master's game controls it.</summary>
public sealed partial class Monster : Component
{
    public const string Tag = "VW/Monster", Template = "VW_MONSTERS/MIMZU_MONSTER";

    private const float Notices = 28f, Forgets = 34f, Near = 1.3f;

    private const float Beside = 1f, Hidden = 0.75f;

    private const float UnseenSeconds = 2.5f;

    public const float Reach = 3.16f;

    private const float OffGround = 2f;

    private const float Heard = 10f;

    private const float LookEvery = 0.3f, Stays = 10f;

    // Updates are rare, because many monsters walk about.
    private const float TellsEvery = 0.6f;

    private const float Lands = 0.6f;

    private const double BetweenBursts = 0.15;

    private readonly byte[] _now = new byte[23];
    private Animator _animator = null!;
    private Animal _body = null!;
    private NetView? _view;
    private NavAgent _legs = null!;
    private ReadOnlyMemory<byte> _shown;
    private SceneObject? _target;
    private float _untilLook, _unseen, _untilStrike, _untilHeard, _actLeft;
    private int _waited;
    private byte _acts;
    private bool _hasMet, _isKnown;
    private double _nextBurst;

    public bool IsDecidedHere => _view is null or { IsMine: true };

    /// <summary>The monster's number in deeds.</summary>
    public int Number => _view?.Id ?? _number;

    public Life Life { get; private set; } = null!;

    /// <summary>0 until the monster is sent out or its state arrives.</summary>
    public int Level { get; private set; }

    public MonsterAct Act { get; private set; }

    public bool IsBeaten => Act == MonsterAct.Die;

    /// <summary>Also true before the master's game has sent the monster's state.</summary>
    internal bool IsOut => !IsBeaten && (Level > 0 || (_view is { IsMine: false } view && IsOfInvasion(view)));

    private int _number;

    internal static void AddTo(SceneObject it)
    {
        (it.Tag, it.Layer) = (Tag, AllStaticMemberVariable.Layer.NPCc);
        it.Add<CharacterBody>(static b => (b.Radius, b.Height, b.PassesPeople) = (0.28f, 1.2f, true));
        it.Add<NavAgent>(static a => a.StoppingDistance = 0.2f);
        it.Add<Monster>();
    }

    /// <summary>In a room, only the master may call it.</summary>
    /// <param name="number">Unique; used only without a room.</param>
    public static Monster Send(World world, Vector3 at, int number, MonsterStrength strength, bool hunts)
    {
        var turn = Angles.Look(new Vector3(-at.X, 0f, -at.Z - 0.01f));
        var it = world.Room is null ? world.Spawn(Template, at, turn) : world.First<RoomWorld>()!.Make(Template, at, turn, ofRoom: true)!.Object;
        var monster = it.Get<Monster>()!;
        (monster._number, monster.Level, monster.Life.Most, monster._isKnown) = (number, Math.Max(1, strength.Level), strength.Life, true);
        monster.Do(MonsterAct.GetUp);
        if (hunts && Players(world).ToArray() is { Length: > 0 } players)
        {
            monster._target = players[world.Random.Next(players.Length)];
        }

        return monster;
    }

    internal void Burst()
    {
        if (World.Time.Now >= _nextBurst)
        {
            _nextBurst = World.Time.Now + BetweenBursts;
            World.Spawn("Splatter Items/CONFETTI_SMALL", Transform.Position + (Transform.Up * 0.7f)).Destroy(2f);
            FightSounds.PlayAt(FightSounds.Meets(World.Random), Transform.Position);
        }
    }

    protected override void OnWake()
    {
        _view = Object.Get<NetView>();
        _view?.TellsEvery = TellsEvery;
        if (_view is not null && !IsOfInvasion(_view))
        {
            // A monster outside of an invasion would only stand there, so it is hidden.
            Object.ActiveSelf = false;
        }

        (_animator, _body, _legs) = (Object.Get<Animator>()!, Object.Get<Animal>()!, Object.Get<NavAgent>()!);
        Life = Object.GetOrAdd<Life>();
        Life.Taken += Feel;
        Life.RanOut += _ => Do(MonsterAct.Die);
        BuildSign();
    }

    protected override void OnFrame(float seconds)
    {
        if (Level == 0 && IsDecidedHere)
        {
            // A monster that wasn't sent out only stands there.
            return;
        }

        _body.IsIdle = false;
        _actLeft -= seconds;
        bool isLed = !IsDecidedHere;
        if (_animator.IsLed != isLed)
        {
            _animator.IsLed = isLed;
            Object.Get<CharacterBody>()!.IsSimple = isLed;
            _legs.Enabled = !isLed;
            if (!isLed)
            {
                StandOnGround();
            }
        }

        if (isLed)
        {
            ShowTold();
        }
        else if (IsBeaten)
        {
            _legs.Destination = null;
            if (_actLeft <= 0f)
            {
                Remove();
            }
        }
        else
        {
            Decide(seconds);
        }

        Mutter(seconds);
    }

    protected override void OnLateFrame(float seconds)
    {
        ShowSign();
        ShowUnwrapped();
        if (_view is { IsMine: true } view && Level > 0)
        {
            (_now[0], _now[1], _now[2]) = ((byte)Act, _acts, _gone);
            BinaryPrimitives.WriteInt32LittleEndian(_now.AsSpan(3), Level);
            BinaryPrimitives.WriteInt64LittleEndian(_now.AsSpan(7), Life.Left);
            BinaryPrimitives.WriteInt64LittleEndian(_now.AsSpan(15), Life.Most);
            if (!view.Extra.Span.SequenceEqual(_now))
            {
                view.Extra = _now.ToArray();
            }
        }
    }

    /// <summary>A monster out of the players' reach would keep the wave from ending.</summary>
    private void StandOnGround()
    {
        if (!World.Get<Navigation>().NearestPoint(Transform.Position, out _, OffGround) && World.Find("MONSTER_SPOT_0") is { } spot)
        {
            _legs.Warp(spot.Transform.Position);
        }
    }

    private static IEnumerable<SceneObject> Players(World world) =>
        world.Live<Avatar>().Select(static a => a.Object).Where(static a => a.Get<Life>() is { IsOut: false, Left: > 0 });

    private void Decide(float seconds)
    {
        if (Invasion.Rests(World))
        {
            _legs.Destination = null;
            return;
        }

        _untilStrike -= seconds;
        if (_actLeft > 0f)
        {
            _legs.Destination = null;
            return;
        }

        if (Act > MonsterAct.Run)
        {
            Act = MonsterAct.Idle;
            _body.Stand();
        }

        float pace = _legs.Velocity.Length();
        Act = pace > 1.8f ? MonsterAct.Run : pace > 0.05f ? MonsterAct.Walk : MonsterAct.Idle;
        _untilLook -= seconds;
        if (_untilLook > 0f)
        {
            return;
        }

        _untilLook = LookEvery;
        Choose();
        if (_target is null)
        {
            _legs.Destination = null;
            return;
        }

        var way = (_target.Transform.Position - Transform.Position) with { Y = 0f };
        var right = Acts.SeenRightOf(_target);
        bool isInEyes = World.First<FollowCamera>() is { View: CameraView.Eyes } && _target == Avatar.Own(World)?.Object;
        _unseen = !isInEyes && MathF.Abs(Vector3.Dot(way, right)) < Hidden ? _unseen + LookEvery : 0f;
        if (way.Length() > Near || _unseen is > 0f and < UnseenSeconds)
        {
            // Monsters spread out, and stand where their target doesn't hide them from the player.
            var ahead = Vector3.Cross(right, Vector3.UnitY);
            var beside = isInEyes ? (ahead * Beside) + (right * ((Number % 3) - 1f) * 0.6f)
                : (right * (Number % 2 == 0 ? -Beside : Beside)) + (ahead * ((Number / 2 % 3 * 0.5f) - 0.3f));
            _legs.Speed = _body.Kind.Clip(way.Length() > 4f ? "run" : "walk").GroundVelocity.Z;
            _legs.Destination = _target.Transform.Position + beside;
        }
        else
        {
            _legs.Destination = null;
            Transform.Rotation = Angles.Look(way + new Vector3(0f, 0f, 0.001f));
            if (_untilStrike <= 0f)
            {
                (_untilStrike, _unseen) = (Rests(), 0f);
                Do(AnyBlow());
            }
        }
    }

    private void Choose()
    {
        if (_target is { IsDestroyed: false } && _target.Get<Life>() is { IsOut: false, Left: > 0 })
        {
            float far = Vector3.Distance(_target.Transform.Position, Transform.Position);
            _hasMet |= far < Notices;
            if (!_hasMet || far < Forgets)
            {
                return;
            }
        }

        _target = Players(World).Where(p => Acts.IsNear(p.Transform.Position, Transform.Position, Notices))
            .MinBy(p => Vector3.DistanceSquared(p.Transform.Position, Transform.Position));
    }

    /// <summary>Starts an action here and, if this game controls the monster, in all other games.</summary>
    private void Do(MonsterAct act)
    {
        if (IsBeaten)
        {
            return;
        }

        Act = act;
        _acts++;
        string clip = act.ToString();
        _animator.Play(clip, blend: 0.12f);
        _actLeft = _body.Kind.Clip(clip).Length;
        switch (act)
        {
            case >= MonsterAct.Attack1 and <= MonsterAct.Attack3:
                StartRoutine(Strike(_actLeft * Lands, _acts));
                break;
            case MonsterAct.Damage1 or MonsterAct.Damage2:
                Say(MonsterSounds.Hurt(World.Random));
                break;
            case MonsterAct.Die:
                _actLeft += Stays;
                Fall();
                break;
        }
    }

    /// <summary>Each game checks whether the blow hits its own player.</summary>
    private IEnumerable<Wait> Strike(float after, byte act)
    {
        yield return Wait.Seconds(after);
        if (act != _acts || Invasion.Rests(World))
        {
            yield break;
        }

        Say(MonsterSounds.Attack);
        if (Avatar.Own(World)?.Object is { } player && Acts.IsNear(player.Transform.Position, Transform.Position, Reach))
        {
            player.Get<Life>()?.Take(new Hit(Level + 1, Object));
        }
    }

    private float Rests() => 2f + (World.Random.NextSingle() * 2f);

    private MonsterAct AnyBlow() => MonsterAct.Attack1 + World.Random.Next(3);

    private void Feel(Hit hit)
    {
        _target = hit.By?.Get<Avatar>() is null ? _target : hit.By;
        if (Life.Left > 0)
        {
            Unwrap(World.Random);
            if (Act is >= MonsterAct.Attack1 and <= MonsterAct.Attack3)
            {
                // A hit doesn't interrupt a blow that has begun.
                return;
            }

            // A monster that is hit sometimes strikes back, so that blocking stays useful.
            bool strikes = _untilStrike <= 0f && World.Random.Next(2) == 0;
            _untilStrike = _untilStrike <= 0f ? Rests() : _untilStrike;
            Do(strikes ? AnyBlow() : World.Random.Next(10) <= 5 ? MonsterAct.Damage2 : MonsterAct.Damage1);
        }
    }

    /// <summary>In a room, only the master may call it.</summary>
    public void Remove()
    {
        World.Spawn("Splatter Items/SMOKE_SPLATTER", Transform.Position + (Transform.Up * 0.2f)).Destroy(2f);
        if (_view is null)
        {
            Object.Destroy();
        }
        else
        {
            World.First<RoomWorld>()?.Remove(_view);
        }
    }

    /// <summary>Invalid states are ignored.</summary>
    private void ShowTold()
    {
        if (_view!.Extra.Equals(_shown) || _view.Extra.Length != _now.Length)
        {
            return;
        }

        _shown = _view.Extra;
        var told = _shown.Span;
        long left = BinaryPrimitives.ReadInt64LittleEndian(told[7..]), most = BinaryPrimitives.ReadInt64LittleEndian(told[15..]);
        if (told[0] > (byte)MonsterAct.Die || most <= 0 || left < 0 || left > most)
        {
            return;
        }

        Level = Math.Clamp(BinaryPrimitives.ReadInt32LittleEndian(told[3..]), 1, SmallAvatars.Islands.HighestDifficulty);
        (Life.Most, Life.Left) = (most, left);
        for (int part = 0; part < Wraps.Length; part++)
        {
            if ((told[2] & (1 << part)) != 0)
            {
                // Players who join later don't see the bandage fly off.
                Unwrap(part, isSeen: _isKnown);
            }
        }

        var act = (MonsterAct)told[0];
        if (act > MonsterAct.Run && (told[1] != _acts || act != Act))
        {
            // Several actions may have happened between two updates.
            _acts = (byte)(told[1] - 1);
            Do(act);
        }
        else if (act <= MonsterAct.Run && !IsBeaten)
        {
            if (Act > MonsterAct.Run)
            {
                _body.Stand();
            }

            (Act, _acts) = (act, told[1]);
        }

        _isKnown = true;
    }

    /// <summary>Monsters that players have created have an owner, unlike those of the invasion.</summary>
    private bool IsOfInvasion(NetView view) => view.Made.Owner == 0 && World.First<Invasion>() is not null;

    private void Mutter(float seconds)
    {
        _untilHeard -= seconds;
        if (Act > MonsterAct.Run || _untilHeard > 0f)
        {
            return;
        }

        _untilHeard = _body.Kind.Clip(Act switch { MonsterAct.Walk => "walk", MonsterAct.Run => "run", _ => "stand" }).Length;
        if (Act != MonsterAct.Idle)
        {
            Say(MonsterSounds.Walk);
        }
        else if (++_waited > 5 && World.Random.Next(10) >= 6)
        {
            _waited = 0;
            Say(MonsterSounds.Idle);
        }
    }

    private void Say(string sound)
    {
        if (Avatar.Own(World) is { } own && Acts.IsNear(own.Transform.Position, Transform.Position, Heard))
        {
            AudioManagerArchive.Instance.PlayAt(sound, Transform.Position);
        }
    }
}
