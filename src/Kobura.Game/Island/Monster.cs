/*
 * Runs one monster of the invasion, either by its own decisions or as a copy of what another game
 * sends. Send creates and equips it, and OnWake ties its Life to Feel and Do. In the controlling
 * game, OnFrame calls Decide, which picks a target, walks and strikes; elsewhere it calls
 * ShowReceivedState. Both ways start actions through Do, whose _actCount tells one action from the
 * next. OnLateFrame then packs act, bandages, level and life into _state for the other games.
 */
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

    /// <summary>
    /// A target is noticed within 28 m but dropped only from 34 m, so one at the edge isn't gained
    /// and lost in turn.
    /// </summary>
    private const float NoticeMetres = 28f, ForgetMetres = 34f, StrikeMetres = 1.3f;

    private const float StandoffMetres = 1f, HiddenSideMetres = 0.75f;

    /// <summary>
    /// Limits how long a monster close to its target sidesteps for a visible place before it
    /// strikes anyway.
    /// </summary>
    private const float MostHiddenSeconds = 2.5f;

    /// <summary>
    /// Longer than StrikeMetres: a blow starts within 1.3 m, but still lands if the player has
    /// backed off to less than this.
    /// </summary>
    public const float ReachMetres = 3.16f;

    private const float MostOffGroundMetres = 2f;

    private const float HearingMetres = 10f;

    private const float SearchPauseSeconds = 0.3f, FallenSeconds = 10f;

    private const float UpdateSeconds = 0.6f;

    /// <summary>
    /// The share of the attack clip that passes before the blow lands: 1.2 s into a clip of 2 s.
    /// </summary>
    private const float ImpactShare = 0.6f;

    private const double BurstPauseSeconds = 0.15;

    /// <summary>
    /// Layout: act at 0, act count at 1, bandage bits at 2, level at 3 to 6, life left at 7 to 14
    /// and most life at 15 to 22, little-endian. OnLateFrame and ShowReceivedState must agree on
    /// it.
    /// </summary>
    private readonly byte[] _state = new byte[23];
    private Animator _animator = null!;
    private Animal _body = null!;
    private NetView? _view;
    private NavAgent _legs = null!;
    private ReadOnlyMemory<byte> _shownState;
    private SceneObject? _target;
    private float _secondsToSearch, _hiddenSeconds, _secondsToStrike, _secondsToSound, _actSecondsLeft;
    private int _silentClips;
    /// <summary>
    /// Wraps from 255 to 0, so it is only compared for equality.
    /// </summary>
    private byte _actCount;
    /// <summary>
    /// _hasNoticed stays true once set. _hasState is set by Send, or after the first valid state
    /// has been shown.
    /// </summary>
    private bool _hasNoticed, _hasState;
    private double _nextBurst;

    public bool IsControlledHere => _view is null or { IsMovedHere: true };

    public int Number => _view?.Id ?? _number;

    public Life Life { get; private set; } = null!;

    /// <summary>0 until the monster is sent out or its state arrives.</summary>
    public int Level { get; private set; }

    /// <summary>
    /// The order of the enum matters: values up to Run are ways of moving, higher ones are single
    /// actions with a clip, the three attacks are adjacent, and a received value above Die is
    /// refused.
    /// </summary>
    public MonsterAct Act { get; private set; }

    public bool IsBeaten => Act == MonsterAct.Die;

    /// <summary>Also true before the master's game has sent the monster's state.</summary>
    internal bool IsInPlay => !IsBeaten && (Level > 0 || (_view is { IsMovedHere: false } view && IsOfInvasion(view)));

    private int _number;

    /// <summary>
    /// OnWake also fetches an Animator and an Animal, which must be on the object already.
    /// </summary>
    internal static void AddTo(SceneObject it)
    {
        (it.Tag, it.Layer) = (Tag, AllStaticMemberVariable.Layer.NPCc);
        it.Add<CharacterBody>(static b => (b.Radius, b.Height, b.PassesPeople) = (0.28f, 1.2f, true));
        it.Add<NavAgent>(static a => a.StoppingDistance = 0.2f);
        it.Add<Monster>();
    }

    /// <summary>In a room, only the master's game may use this method.</summary>
    /// <param name="number">Unique; used only without a room.</param>
    public static Monster Send(World world, Vector3 at, int number, MonsterStrength strength, bool hunts)
    {
        // Faces the middle of the world. The small offset leaves a direction to look in for a
        // monster sent out at the very centre.
        var turn = Angles.Look(new Vector3(-at.X, 0f, -at.Z - 0.01f));
        var it = world.Room is null ? world.Spawn(Template, at, turn) : world.First<RoomWorld>()!.Make(Template, at, turn, ofRoom: true)!.Object;
        // These values come before the first Do. The level is at least 1, because 0 means not yet
        // sent out.
        var monster = it.Get<Monster>()!;
        (monster._number, monster.Level, monster.Life.Most, monster._hasState) = (number, Math.Max(1, strength.Level), strength.Life, true);
        monster.Do(MonsterAct.GetUp);
        if (hunts && Players(world).ToArray() is { Length: > 0 } players)
        {
            // This target may be far away: ChooseTarget keeps it at any distance until the monster
            // has once come within 28 m.
            monster._target = players[world.Random.Next(players.Length)];
        }

        return monster;
    }

    internal void Burst()
    {
        // Bursts that come within 0.15 s of the last one are dropped, not delayed.
        if (World.Time.Now >= _nextBurst)
        {
            _nextBurst = World.Time.Now + BurstPauseSeconds;
            World.Spawn("Splatter Items/CONFETTI_SMALL", Transform.Position + (Transform.Up * 0.7f));
            FightSounds.PlayAt(FightSounds.RandomImpact(World.Random), Transform.Position);
        }
    }

    protected override void OnWake()
    {
        _view = Object.Get<NetView>();
        _view?.SendSeconds = UpdateSeconds;
        // Switches off networked monsters that aren't part of an invasion here; the set-up below
        // still runs.
        if (_view is not null && !IsOfInvasion(_view))
        {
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
        // Waits for Send. A monster led by another game goes on, since its level arrives with the
        // state.
        if (Level == 0 && IsControlledHere)
        {
            return;
        }

        _body.CanIdle = false;
        _actSecondsLeft -= seconds;
        bool isLed = !IsControlledHere;
        // Runs when control changes hands. A led monster must not be moved by its own agent or
        // physics as well.
        if (_animator.IsLed != isLed)
        {
            _animator.IsLed = isLed;
            Object.Get<CharacterBody>()!.IsKinematic = isLed;
            _legs.Enabled = !isLed;
            if (!isLed)
            {
                ReturnToGround();
            }
        }

        if (isLed)
        {
            ShowReceivedState();
        }
        else if (IsBeaten)
        {
            _legs.Destination = null;
            if (_actSecondsLeft <= 0f)
            {
                // Reached when the death clip and FallenSeconds are over, and only in the
                // controlling game.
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
        // Both run in every game, led or not, once OnFrame has settled the act.
        ShowSign();
        ShowUnwrapped();
        if (_view is { IsMovedHere: true } view && Level > 0)
        {
            (_state[0], _state[1], _state[2]) = ((byte)Act, _actCount, _unwrappedBits);
            BinaryPrimitives.WriteInt32LittleEndian(_state.AsSpan(3), Level);
            BinaryPrimitives.WriteInt64LittleEndian(_state.AsSpan(7), Life.Left);
            BinaryPrimitives.WriteInt64LittleEndian(_state.AsSpan(15), Life.Most);
            if (!view.Extra.Span.SequenceEqual(_state))
            {
                // Hands over a copy, since _state is overwritten in the next frame. An unchanged
                // state isn't assigned again.
                view.Extra = _state.ToArray();
            }
        }
    }

    private void ReturnToGround()
    {
        // A monster taken over from another game may stand where its agent can't walk. Without
        // walkable ground within 2 m it moves to the first spot, if there is one.
        if (!World.Get<Navigation>().NearestPoint(Transform.Position, out _, MostOffGroundMetres) && World.Find("MONSTER_SPOT_0") is { } spot)
        {
            _legs.Warp(spot.Transform.Position);
        }
    }

    private static IEnumerable<SceneObject> Players(World world) =>
        world.Live<Avatar>().Select(static a => a.Object).Where(static a => a.Get<Life>() is { IsOut: false, Left: > 0 });

    private void Decide(float seconds)
    {
        if (Invasion.IsPaused(World))
        {
            _legs.Destination = null;
            return;
        }

        // The pause between blows also runs down during an action, but not while the invasion is
        // paused.
        _secondsToStrike -= seconds;
        if (_actSecondsLeft > 0f)
        {
            _legs.Destination = null;
            return;
        }

        // The action's clip is over, so the body must be told to stand before walking shows again.
        if (Act > MonsterAct.Run)
        {
            Act = MonsterAct.Idle;
            _body.Stand();
        }

        // Act follows the real speed, not the wish to move, so a blocked monster shows as idle.
        float pace = _legs.Velocity.Length();
        Act = pace > 1.8f ? MonsterAct.Run : pace > 0.05f ? MonsterAct.Walk : MonsterAct.Idle;
        // What follows runs about three times a second, which spares a search and a new path in
        // every frame.
        _secondsToSearch -= seconds;
        if (_secondsToSearch > 0f)
        {
            return;
        }

        _secondsToSearch = SearchPauseSeconds;
        ChooseTarget();
        if (_target is null)
        {
            _legs.Destination = null;
            return;
        }

        var way = (_target.Transform.Position - Transform.Position) with { Y = 0f };
        var right = Acts.SeenRightOf(_target);
        bool isInEyes = World.First<FollowCamera>() is { View: CameraView.Eyes } && _target == Avatar.Own(World)?.Object;
        // Less than 0.75 m to the side as the player sees it counts as hidden. Each search adds
        // 0.3 s: after eight in a row (2.4 s) the monster still sidesteps, after nine (2.7 s) it
        // may strike.
        _hiddenSeconds = !isInEyes && MathF.Abs(Vector3.Dot(way, right)) < HiddenSideMetres ? _hiddenSeconds + SearchPauseSeconds : 0f;
        if (way.Length() > StrikeMetres || _hiddenSeconds is > 0f and < MostHiddenSeconds)
        {
            // Monsters spread out, and stand where their target doesn't hide them from the player.
            var ahead = Vector3.Cross(right, Vector3.UnitY);
            // Number gives each monster a place. Number 5 is odd, so it goes 1 m to the right and,
            // as 5 / 2 % 3 is 2, 0.7 m along ahead. In the view through the eyes it stands 1 m
            // along ahead and 0.6 m to the right.
            var beside = isInEyes ? (ahead * StandoffMetres) + (right * ((Number % 3) - 1f) * 0.6f)
                : (right * (Number % 2 == 0 ? -StandoffMetres : StandoffMetres)) + (ahead * ((Number / 2 % 3 * 0.5f) - 0.3f));
            // Takes the speed from the clip itself, so that the feet match the ground covered.
            _legs.Speed = _body.Kind.Clip(way.Length() > 4f ? "run" : "walk").GroundVelocity.Z;
            _legs.Destination = _target.Transform.Position + beside;
        }
        else
        {
            _legs.Destination = null;
            // The tiny offset gives a direction even when the monster stands exactly on its
            // target.
            Transform.Rotation = Angles.Look(way + new Vector3(0f, 0f, 0.001f));
            if (_secondsToStrike <= 0f)
            {
                (_secondsToStrike, _hiddenSeconds) = (StrikePauseSeconds(), 0f);
                Do(AnyBlow());
            }
        }
    }

    private void ChooseTarget()
    {
        // A target that is gone or out of life is given up at once, whatever the distance.
        if (_target is { IsDestroyed: false } && _target.Get<Life>() is { IsOut: false, Left: > 0 })
        {
            float far = Vector3.Distance(_target.Transform.Position, Transform.Position);
            _hasNoticed |= far < NoticeMetres;
            if (!_hasNoticed || far < ForgetMetres)
            {
                return;
            }
        }

        // Gives null if nobody is near, and Decide then stops the monster.
        _target = Players(World).Where(p => Acts.IsNear(p.Transform.Position, Transform.Position, NoticeMetres))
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
        // Lets other games notice the same act twice in a row, and cancels a Strike still waiting.
        _actCount++;
        // The name of the enum value is the name of the clip, so renaming one breaks the other.
        string clip = act.ToString();
        _animator.Play(clip, blend: 0.12f);
        _actSecondsLeft = _body.Kind.Clip(clip).Length;
        switch (act)
        {
            case >= MonsterAct.Attack1 and <= MonsterAct.Attack3:
                StartRoutine(Strike(_actSecondsLeft * ImpactShare, _actCount));
                break;
            case MonsterAct.Damage1 or MonsterAct.Damage2:
                Say(MonsterSounds.Hurt(World.Random));
                break;
            case MonsterAct.Die:
                _actSecondsLeft += FallenSeconds;
                Fall();
                break;
        }
    }

    /// <summary>Each game checks whether the blow hits its own player.</summary>
    private IEnumerable<Wait> Strike(float after, byte act)
    {
        yield return Wait.Seconds(after);
        // A newer act, such as Die, has begun since, so this blow no longer lands.
        if (act != _actCount || Invasion.IsPaused(World))
        {
            yield break;
        }

        Say(MonsterSounds.Attack);
        if (Avatar.Own(World)?.Object is { } player && Acts.IsNear(player.Transform.Position, Transform.Position, ReachMetres))
        {
            // The hit grows with the level: 4 at level 3.
            player.Get<Life>()?.Take(new Hit(Level + 1, Object));
        }
    }

    private float StrikePauseSeconds() => 2f + (World.Random.NextSingle() * 2f);

    /// <summary>
    /// Adds 0, 1 or 2, so the three attacks must stay adjacent in the enum.
    /// </summary>
    private MonsterAct AnyBlow() => MonsterAct.Attack1 + World.Random.Next(3);

    private void Feel(Hit hit)
    {
        // Turns on the player who hit it; a hit from anything else leaves the target as it was.
        _target = hit.By?.Get<Avatar>() is null ? _target : hit.By;
        // The last hit is left to RanOut, so no hurt clip competes with Die.
        if (Life.Left > 0)
        {
            Unwrap(World.Random);
            // A hit doesn't interrupt a blow that has begun.
            if (Act is >= MonsterAct.Attack1 and <= MonsterAct.Attack3)
            {
                return;
            }

            bool strikes = _secondsToStrike <= 0f && World.Random.Next(2) == 0;
            // The pause starts again even if the coin toss went against striking back, so quick
            // hits don't each get a new toss.
            _secondsToStrike = _secondsToStrike <= 0f ? StrikePauseSeconds() : _secondsToStrike;
            // Of the ten draws, 0 to 5 give Damage2, which is six in ten.
            Do(strikes ? AnyBlow() : World.Random.Next(10) <= 5 ? MonsterAct.Damage2 : MonsterAct.Damage1);
        }
    }

    /// <summary>In a room, only the master's game may use this method.</summary>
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

    private void ShowReceivedState()
    {
        // Compares which memory it is, not its bytes, which is cheap in every frame.
        if (_view!.Extra.Equals(_shownState) || _view.Extra.Length != _state.Length)
        {
            return;
        }

        _shownState = _view.Extra;
        var told = _shownState.Span;
        long left = BinaryPrimitives.ReadInt64LittleEndian(told[7..]), most = BinaryPrimitives.ReadInt64LittleEndian(told[15..]);
        // Checks everything before anything changes, so a bad state leaves the monster as it was.
        if (told[0] > (byte)MonsterAct.Die || most <= 0 || left < 0 || left > most)
        {
            return;
        }

        Level = Math.Clamp(BinaryPrimitives.ReadInt32LittleEndian(told[3..]), 1, SmallAvatars.Islands.HighestDifficulty);
        (Life.Most, Life.Left) = (most, left);
        for (int part = 0; part < WrappedBones.Length; part++)
        {
            if ((told[2] & (1 << part)) != 0)
            {
                // Players who join later don't see the bandage fly off.
                Unwrap(part, isSeen: _hasState);
            }
        }

        var act = (MonsterAct)told[0];
        if (act > MonsterAct.Run && (told[1] != _actCount || act != Act))
        {
            // Takes over the master's count, as several actions may have happened between two updates.
            _actCount = (byte)(told[1] - 1);
            // Do adds the one back: a count of 7 is set to 6 and ends at 7, and 0 goes through
            // 255.
            Do(act);
        }
        else if (act <= MonsterAct.Run && !IsBeaten)
        {
            if (Act > MonsterAct.Run)
            {
                _body.Stand();
            }

            (Act, _actCount) = (act, told[1]);
        }

        // Comes last, so that Unwrap and Fall above can still tell a first state from a later one.
        _hasState = true;
    }

    /// <summary>Monsters that players have created have an owner, unlike those of the invasion.</summary>
    private bool IsOfInvasion(NetView view) => view.NetObject.OwnerNumber == 0 && World.First<Invasion>() is not null;

    private void Mutter(float seconds)
    {
        _secondsToSound -= seconds;
        if (Act > MonsterAct.Run || _secondsToSound > 0f)
        {
            return;
        }

        // Waits for the length of the current clip, so sounds keep time with the steps.
        _secondsToSound = _body.Kind.Clip(Act switch { MonsterAct.Walk => "walk", MonsterAct.Run => "run", _ => "stand" }).Length;
        if (Act != MonsterAct.Idle)
        {
            Say(MonsterSounds.Walk);
        }
        else if (++_silentClips > 5 && World.Random.Next(10) >= 6)
        {
            // Reached from the sixth silent idle clip on, with a chance of four in ten each time.
            _silentClips = 0;
            Say(MonsterSounds.Idle);
        }
    }

    private void Say(string sound)
    {
        // Without an own avatar within 10 m, nothing is played.
        if (Avatar.Own(World) is { } own && Acts.IsNear(own.Transform.Position, Transform.Position, HearingMetres))
        {
            AudioManagerArchive.Instance.PlayAt(sound, Transform.Position);
        }
    }
}
