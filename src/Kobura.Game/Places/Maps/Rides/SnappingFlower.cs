/*
 * Runs a plant that watches and bites avatars near it, and that can be put to sleep with food.
 * Each frame looks for food first, then picks the nearest avatar, bites if it is close enough, and
 * finally eases head and jaws towards their pose. Eating runs as a routine beside the frames, and
 * the two share _isAsleep and _size. A larger plant bites harder, and its size is kept in a room
 * property, from which it is read at the start.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Stage.Audio;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Maps;

public sealed class SnappingFlower : Component
{
    private const float SightMetres = 6f, BiteMetres = 2.9f, BitePauseSeconds = 2.5f;

    /// <summary>
    /// Nip is used below size 1; Gulp is the same prank with a person's full points as strength and
    /// a 10 second knock-out.
    /// </summary>
    private static readonly Prank Nip = new("flower", Immune.None, 1, 5f, "", ""), Gulp = Nip with { Strength = Life.PersonPoints, KnockOutSeconds = 10f };

    /// <summary>
    /// A meal adds 3 * 0.033, about 0.1. From 0.85 the first meal gives 0.949 and the second step
    /// of the next one 1.015, which is full grown.
    /// </summary>
    private const float StartSize = 0.85f, FullGrownSize = 1f, MostSize = 1.3f, GrowthPerStep = 0.033f, SecondsPerGrowthStep = 2f;

    private const int GrowthStepsPerMeal = 3;

    private const string SizeProperty = "plant";

    private const float SleepSeconds = 10f, SnapSeconds = 0.4f;

    private static readonly Prop Stem = new(static m =>
    {
        var at = Vector3.Zero;
        for (int i = 0; i < 7; i++)
        {
            // The last joint is 2.94 high, just below the head at 3.
            var next = new Vector3(0.35f * MathF.Sin(i * 0.9f), (i + 1) * 0.42f, 0.25f * MathF.Sin((i * 0.7f) + 1f));
            m.Rod(Palette.Leaf, at, next, 0.24f - (i * 0.015f), 9);
            at = next;
        }

        for (int i = 0; i < 6; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 6f);
            m.Paint(Palette.LeafDeep.Vary(i, 0.1f))
                .Ball(new Vector3(sin * 1.1f, 0.28f, cos * 1.1f), new Vector3(0.35f + (0.55f * MathF.Abs(sin)), 0.1f, 0.35f + (0.55f * MathF.Abs(cos))), 1);
        }
    });

    private static readonly Prop Upper = new(static m => Jaw(m, 1f));
    private static readonly Prop Lower = new(static m => Jaw(m, -1f));

    private Transform _head = null!;
    private Transform _upper = null!;
    private Transform _lower = null!;
    private float _mouthDegrees = 20f;
    private float _time;
    private float _nextBiteTime;
    private float _nextHintTime;
    private float _size = StartSize;
    private bool _isAsleep;

    public static void AddTo(SceneObject place, Vector3 at) => place.AddChild("SnappingFlower", at).Add<SnappingFlower>();

    protected override void OnWake()
    {
        Stem.Build(Object.AddChild("Stem"));
        // Both jaws hang below the head, so turning or moving the head carries them along.
        _head = Object.AddChild("Head", new Vector3(0f, 3f, 0f)).Transform;
        _upper = _head.Object.AddChild("Upper").Transform;
        _lower = _head.Object.AddChild("Lower").Transform;
        Upper.Build(_upper.Object);
        Lower.Build(_lower.Object);
    }

    protected override void OnFrame(float seconds)
    {
        _time += seconds;
        if (!_isAsleep && FoodNear() is { } food)
        {
            // Set before the routine starts and cleared at its end, so no second meal can begin
            // meanwhile.
            _isAsleep = true;
            StartRoutine(Eat(food));
        }

        // Just the local player's own blasts bring up the hint, and at most one in 10 seconds.
        if (_time > _nextHintTime && World.Live<BlastWave>().Any(b => Avatar.IsMine(((BlastWave)b).Caster) && Vector3.Distance(b.Transform.Position, Transform.Position) < SightMetres))
        {
            _nextHintTime = _time + SleepSeconds;
            World.Interface.Notice("Energy only tickles the plant. Feed it, and it sleeps.");
        }

        // With no guest while asleep, way is zero and sees is false, which stops both bites and
        // staring.
        var guest = _isAsleep ? null : Nearest();
        var way = guest is null ? Vector3.Zero : (guest.Transform.Position - Transform.Position) with { Y = 0f };
        // Closer than 0.1 m on the ground there is no usable direction to look or push in.
        bool sees = guest is not null && way.Length() is > 0.1f and < SightMetres;
        if (sees && way.Length() < BiteMetres && _time > _nextBiteTime)
        {
            _nextBiteTime = _time + BitePauseSeconds;
            AudioManagerArchive.Instance.PlayAt("PlantBites1", _head.Position);
            (_size < FullGrownSize ? Nip : Gulp).Apply(guest!.Object, Object, way);
        }

        // Without a guest the head sways 25 degrees to either side of the plant's own rotation.
        var look = sees ? Angles.Look(way) : Angles.ToRotation(0f, 25f * MathF.Sin(_time * 0.5f), 0f) * Transform.Rotation;
        _head.Rotation = Quaternion.Slerp(_head.Rotation, look, MathF.Min(1f, seconds * 3f));
        float beat = MathF.Sin(_time * (sees ? 9f : 1.3f));
        // The jaw aims at 1 degree asleep, 4 to 48 with a guest in sight and 11 to 21 otherwise.
        // The cap of 1 keeps a long frame from overshooting.
        _mouthDegrees += ((_isAsleep ? 1f : sees ? 26f + (22f * beat) : 16f + (5f * beat)) - _mouthDegrees) * MathF.Min(1f, seconds * 12f);
        _upper.LocalAngles = new Vector3(-_mouthDegrees, 0f, 0f);
        // The lower jaw opens 60% as far: 20 degrees above go with 12 below.
        _lower.LocalAngles = new Vector3(_mouthDegrees * 0.6f, 0f, 0f);
        _head.LocalPosition = new Vector3(0.2f * MathF.Sin(_time * 0.9f), 3f + (0.08f * MathF.Sin(_time * 1.7f)), sees ? 0.35f : 0f);
    }

    protected override void OnStart()
    {
        // A missing property, another type or a number that is not finite leaves the starting
        // size; other values are held between 0.85 and 1.3.
        if (World.Room?.Room?.Properties.GetValueOrDefault(SizeProperty) is float size && float.IsFinite(size))
        {
            Grow(Math.Clamp(size, StartSize, MostSize));
        }
    }

    private void Grow(float size)
    {
        _size = size;
        // The scale is relative to the starting size, so 0.85 gives 1 and 1.3 gives about 1.53.
        Transform.LocalScale = new Vector3(_size / StartSize);
    }

    private PlantFood? FoodNear()
    {
        foreach (var food in World.Live<PlantFood>())
        {
            // Height is ignored. Food in somebody's hands does not count, but food without a Loose
            // part does.
            if (Vector3.Distance(food.Transform.Position with { Y = 0f }, Transform.Position with { Y = 0f }) < BiteMetres && food.Object.Get<Loose>()?.IsCarried != true)
            {
                return (PlantFood)food;
            }
        }

        return null;
    }

    private IEnumerable<Wait> Eat(PlantFood food)
    {
        // The tiny offset leaves a direction to look in when the food lies exactly at the plant's
        // centre.
        _head.Rotation = Angles.Look((food.Transform.Position - Transform.Position) with { Y = 0f } + new Vector3(0f, 0f, 0.001f));
        yield return Wait.Seconds(SnapSeconds);
        AudioManagerArchive.Instance.PlayAt("PlantBites1", _head.Position);
        food.BeEaten();
        for (int i = 0; i < GrowthStepsPerMeal; i++)
        {
            yield return Wait.Seconds(SecondsPerGrowthStep);
            Grow(MathF.Min(MostSize, _size + GrowthPerStep));
            // Everyone's plant grows by itself, but just the room's master writes the size, so one
            // client stores it.
            if (World.Room is { IsMaster: true } room)
            {
                room.ChangeRoom(new Dictionary<string, object?> { [SizeProperty] = _size });
            }
        }

        // Growing already took 6 of the 10 seconds asleep, so 4 remain.
        yield return Wait.Seconds(SleepSeconds - (GrowthStepsPerMeal * SecondsPerGrowthStep));
        _isAsleep = false;
    }

    private Avatar? Nearest()
    {
        Avatar? nearest = null;
        // Starting at the sight range means an avatar 6 m away or further is never returned.
        float least = SightMetres;
        foreach (Avatar it in World.Live<Avatar>())
        {
            if (Vector3.Distance(it.Transform.Position, Transform.Position) is var far && far < least)
            {
                (nearest, least) = (it, far);
            }
        }

        return nearest;
    }

    /// <summary>
    /// The side is 1 for the upper jaw and -1 for the lower, which mirrors heights and turns the
    /// teeth towards each other.
    /// </summary>
    private static void Jaw(Model m, float side)
    {
        var color = side > 0f ? Palette.Coral : Palette.Coral.Shade(0.9f);
        m.Paint(color).Ball(new Vector3(0f, side * 0.28f, 0.55f), new Vector3(0.95f, 0.46f, 0.95f), 3);
        m.Paint(Palette.Rose).Ball(new Vector3(0f, side * 0.03f, 0.62f), new Vector3(0.8f, 0.09f, 0.8f), 2);
        for (int i = 0; i < 9; i++)
        {
            // Nine teeth spread from -1.44 to 1.44 radians, with the fifth at the very front.
            var (sin, cos) = MathF.SinCos((i - 4) * 0.36f);
            m.Paint(Palette.White).Rod(
                new Vector3(sin * 0.86f, side * 0.1f, 0.55f + (cos * 0.86f)), new Vector3(sin * 0.84f, side * -0.14f, 0.55f + (cos * 0.84f)), 0.09f, 6, 0.01f);
        }

        // Spots, and the eyes after them, go on the upper jaw alone.
        for (int i = 0; side > 0f && i < 6; i++)
        {
            m.Paint(Palette.White).Ball(
                new Vector3((Palette.Chance(i) - 0.5f) * 1.1f, 0.63f - (0.06f * (i % 3)), 0.2f + (Palette.Chance(i + 9) * 0.7f)),
                new Vector3(0.13f, 0.06f, 0.13f), 1);
        }

        for (int i = 0; side > 0f && i < 2; i++)
        {
            var eye = new Vector3(i == 0 ? -0.36f : 0.36f, 0.72f, 0.95f);
            m.Paint(Palette.White).Ball(eye, 0.2f, 2);
            m.Paint(Palette.Navy).Ball(eye + new Vector3(0f, 0.02f, 0.13f), 0.11f, 2);
        }
    }
}
