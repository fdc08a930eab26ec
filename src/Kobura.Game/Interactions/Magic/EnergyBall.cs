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

public sealed class EnergyBall : Component
{
    [Listed]
    private static readonly Prank Lifting = new("energy ball", Immune.Throw, 1, 0f, "lifts you up with an energy ball", "floats on an energy ball");

    private const float PersonMetres = 1.5f, AboveHeadMetres = 0.3f, GatherMetres = 6f;

    private const float HoverMetresPerSecond = 1.3f;

    private const float FirstScale = 0.5f, LeastScale = 0.3f, MostScale = 3.1f;

    private const float GrowthPerSecond = 0.075f, ShrinkagePerSecond = 0.06f;

    private const float LeastWalkMetresPerSecond = 0.1f;

    private const float RingPauseSeconds = 5f;

    private const float FirstMetresPerSecond = 3f, SinkMetresPerSecond = 0.55f;

    private const float SpeedGrowthPerSecond = 0.3f;

    private const float MostFlightSeconds = 15f;

    private const float AimMetres = 12.5f;

    private const float FirstVolume = 0.5f, VolumeLossPerSecond = 0.15f;

    private const float TouchMetres = 0.75f;

    private const float LeastAimCosine = 0.93f;

    private const float ShareOfLongestLift = 0.5f;

    private static readonly int Solid = Layers.AllBut(AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC, AllStaticMemberVariable.Layer.NPCc);

    private Vector3? _way;
    private float _flownSeconds, _secondsUntilRing, _speed = FirstMetresPerSecond, _loudness = FirstVolume;
    private Voice? _hum;
    private string _humName = "";

    public SceneObject Maker { get; set; } = null!;

    public void Throw(Vector3 way) => _way ??= Vector3.Normalize(way);

    protected override void OnStart() => Transform.LocalScale = new Vector3(FirstScale);

    protected override void OnFrame(float seconds)
    {
        if (_way is not { } way)
        {
            Hover(seconds);
            return;
        }

        _flownSeconds += seconds;
        _speed += _speed * SpeedGrowthPerSecond * seconds;
        _loudness = MathF.Max(0f, _loudness - (VolumeLossPerSecond * seconds));
        Hum(_loudness > 0f ? "energyBallIdle" : "");
        var step = ((way * _speed) - (Vector3.UnitY * SinkMetresPerSecond)) * seconds;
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

        if (hits || _flownSeconds > MostFlightSeconds)
        {
            ResourceContainer.Instance.Make("AISplatterItem", "getStarSplatter", Transform.Position);
            Object.Destroy();
            return;
        }

        Transform.Position += step;
    }

    public Vector3 Aim()
    {
        var ahead = Maker.Transform.Forward;
        var way = ahead;
        float nearest = AimMetres;
        foreach (var (it, middle) in Prank.Targets(World))
        {
            var to = middle - Transform.Position;
            var flat = it.Transform.Position - Maker.Transform.Position;
            if (it != Maker && flat.Length() < nearest && Vector3.Dot(Vector3.Normalize(flat), ahead) > LeastAimCosine)
            {
                float takes = MathF.Log(1f + (to.Length() * SpeedGrowthPerSecond / FirstMetresPerSecond)) / SpeedGrowthPerSecond;
                (nearest, way) = (flat.Length(), to + (Vector3.UnitY * (SinkMetresPerSecond * takes)));
            }
        }

        return Vector3.Normalize(way);
    }

    private SceneObject? Touched() =>
        Prank.Targets(World).FirstOrDefault(t => t.It != Maker && Vector3.Distance(t.Middle, Transform.Position) < TouchMetres).It;

    private void Lift(SceneObject whom)
    {
        if (whom.Get<Avatar>() is { IsOwn: true } && Runes.Total == 0)
        {
            return;
        }

        if (Lifting.Apply(whom, Maker, whom.Transform.Position - Transform.Position))
        {
            whom.Get<ThirdPersonCharacter>()?.getEnergyHit(ShareOfLongestLift);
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

        if (Maker.Get<Animator>()?.GetFloat(PaceMeter.Pace) > LeastWalkMetresPerSecond)
        {
            Hum("");
            return;
        }

        float size = Transform.LocalScale.X;
        var place = Maker.Transform.Position + (Maker.Transform.Up * ((PersonMetres * Maker.Transform.WorldScale.Y) + (size * 0.13f) + AboveHeadMetres));
        var way = place - Transform.Position;
        float step = HoverMetresPerSecond * seconds;
        Transform.Position = way.Length() <= step ? place : Transform.Position + (Vector3.Normalize(way) * step);
        bool gathers = Vector3.Distance(Transform.Position, Maker.Transform.Position) < GatherMetres;
        Transform.LocalScale = new Vector3(gathers ? MathF.Min(MostScale, size + (GrowthPerSecond * seconds)) : MathF.Max(LeastScale, size - (ShrinkagePerSecond * seconds)));
        Hum(gathers ? "energyBallGathering" : "energyBallIdle");
        _secondsUntilRing -= seconds;
        if (_secondsUntilRing <= 0f)
        {
            _secondsUntilRing = RingPauseSeconds;
            ResourceContainer.Instance.Make("AISplatterItem", "getRingSplatter", Maker.Transform.Position);
        }
    }

    private void Hum(string sound)
    {
        if (_humName != sound || _hum is { IsDone: true })
        {
            _humName = sound;
            _hum?.Stop();
            _hum = sound.Length == 0 ? null : World.Get<Speaker>().PlayAt(Transform.Position, AudioManagerArchive.Instance.Sounds[sound], _loudness);
        }

        _hum?.Place = Transform.Position;
        _hum?.Volume = _loudness;
    }

    protected override void OnDestroy() => _hum?.Stop();
}
