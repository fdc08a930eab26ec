using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.People;
using Kobura.Stage.Saves;
using Kobura.Stage.Things;

namespace Kobura.Game.Interactions;

/// <summary>A ball of energy that hovers above its maker. When thrown, it flies ahead and bursts into stars.</summary>
public sealed class EnergyBall : Component
{
    [Listed]
    private static readonly Prank Lifting = new("energy ball", Immune.Throw, 1, 0f, "lifts you up with an energy ball", "floats on an energy ball");

    private const float Tall = 1.5f, AboveHead = 0.3f, Gathers = 6f;

    private const float Glides = 1.3f;

    private const float First = 0.5f, Smallest = 0.3f, Largest = 3.1f;

    private const float Grows = 0.075f, Shrinks = 0.06f;

    private const float Walks = 0.1f;

    private const float RingEvery = 5f;

    private const float FirstSpeed = 3f, Sinks = 0.55f;

    private const float Hastens = 0.3f;

    private const float Lasts = 15f;

    private const float Aims = 12.5f;

    private const float Loud = 0.5f, Fades = 0.15f;

    private const float Reach = 0.75f;

    private const float Narrow = 0.93f;

    private const float Strength = 0.5f;

    private static readonly int Solid = Layers.AllBut(AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC, AllStaticMemberVariable.Layer.NPCc);

    private Vector3? _way;
    private float _flown, _untilRing, _speed = FirstSpeed, _loudness = Loud;
    private Voice? _hum;
    private string _hums = "";

    public SceneObject Maker { get; set; } = null!;

    public void Throw(Vector3 way) => _way ??= Vector3.Normalize(way);

    protected override void OnStart() => Transform.LocalScale = new Vector3(First);

    protected override void OnFrame(float seconds)
    {
        if (_way is not { } way)
        {
            Hover(seconds);
            return;
        }

        _flown += seconds;
        _speed += _speed * Hastens * seconds;
        _loudness = MathF.Max(0f, _loudness - (Fades * seconds));
        Hum(_loudness > 0f ? "energyBallIdle" : "");
        var step = ((way * _speed) - (Vector3.UnitY * Sinks)) * seconds;
        bool hits = World.Get<PhysicsWorld>().Raycast(Transform.Position, Vector3.Normalize(step), out var hit, step.Length() + 0.15f, Solid);
        if (hits && Maker == Avatar.Own(World)?.Object)
        {
            QuessaStatistics.Instance.postStat(DoStats.ENERGY_COLLISION);
        }

        if (hits)
        {
            hit.Collider.Object.GetAbove<LooseBrick>()?.KnockOut(way);
        }

        if (Touched() is { } whom)
        {
            Lift(whom);
            hits = true;
        }

        if (hits || _flown > Lasts)
        {
            ResourceContainer.Instance.Make("AISplatterItem", "getStarSplatter", Transform.Position);
            Object.Destroy();
            return;
        }

        Transform.Position += step;
    }

    /// <summary>The direction to the nearest target ahead, raised as the ball sinks; without a target straight ahead.</summary>
    public Vector3 Aim()
    {
        var ahead = Maker.Transform.Forward;
        var way = ahead;
        float nearest = Aims;
        foreach (var (it, middle) in Prank.Targets(World))
        {
            var to = middle - Transform.Position;
            var flat = it.Transform.Position - Maker.Transform.Position;
            if (it != Maker && flat.Length() < nearest && Vector3.Dot(Vector3.Normalize(flat), ahead) > Narrow)
            {
                float takes = MathF.Log(1f + (to.Length() * Hastens / FirstSpeed)) / Hastens;
                (nearest, way) = (flat.Length(), to + (Vector3.UnitY * (Sinks * takes)));
            }
        }

        return Vector3.Normalize(way);
    }

    private SceneObject? Touched() =>
        Prank.Targets(World).FirstOrDefault(t => t.It != Maker && Vector3.Distance(t.Middle, Transform.Position) < Reach).It;

    private void Lift(SceneObject whom)
    {
        if (whom.Get<Avatar>() is { IsOwn: true } && Runes.Total == 0)
        {
            return;
        }

        if (Lifting.Meet(whom, Maker, whom.Transform.Position - Transform.Position))
        {
            whom.Get<ThirdPersonCharacter>()?.getEnergyHit(Strength);
            whom.Get<Respite>()?.Begin();
        }
    }

    private void Hover(float seconds)
    {
        if (Maker.IsDestroyed)
        {
            Object.Destroy();
            return;
        }

        if (Maker.Get<Animator>()?.GetFloat(PaceMeter.Pace) > Walks)
        {
            Hum("");
            return;
        }

        float size = Transform.LocalScale.X;
        var place = Maker.Transform.Position + (Maker.Transform.Up * ((Tall * Maker.Transform.WorldScale.Y) + (size * 0.13f) + AboveHead));
        var way = place - Transform.Position;
        float step = Glides * seconds;
        Transform.Position = way.Length() <= step ? place : Transform.Position + (Vector3.Normalize(way) * step);
        bool gathers = Vector3.Distance(Transform.Position, Maker.Transform.Position) < Gathers;
        Transform.LocalScale = new Vector3(gathers ? MathF.Min(Largest, size + (Grows * seconds)) : MathF.Max(Smallest, size - (Shrinks * seconds)));
        Hum(gathers ? "energyBallGathering" : "energyBallIdle");
        _untilRing -= seconds;
        if (_untilRing <= 0f)
        {
            _untilRing = RingEvery;
            ResourceContainer.Instance.Make("AISplatterItem", "getRingSplatter", Maker.Transform.Position);
        }
    }

    /// <summary>An empty name stops the sound.</summary>
    private void Hum(string sound)
    {
        if (_hums != sound || _hum is { IsDone: true })
        {
            _hums = sound;
            _hum?.Stop();
            _hum = sound.Length == 0 ? null : World.Get<Speaker>().PlayAt(Transform.Position, AudioManagerArchive.Instance.Sounds[sound], _loudness);
        }

        _hum?.Place = Transform.Position;
        _hum?.Volume = _loudness;
    }

    protected override void OnDestroy() => _hum?.Stop();
}
