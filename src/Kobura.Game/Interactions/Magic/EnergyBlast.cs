using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game.Interactions;

/// <summary>Gathers energy for some seconds, with fire in the hand, then releases a ball that knocks people over. Another action cancels it.</summary>
[PartOf(Home.Avatar)]
public sealed class EnergyBlast : AvatarPart
{
    private const Bars All = Bars.Walking | Bars.Posture | Bars.Hands | Bars.Spells;

    private static readonly Engagement Kind = new("gathers energy", All, All | Bars.Travelling) { WayOut = "CANCEL", Refusal = "You are gathering energy" };

    private const string Gathers = "ai/EnergyBlast", Show = "EnergyBlast";

    private const int Step = 10, Weakest = 1, Strongest = 1000;

    private const float Time = 11f, Pause = 16f;

    // Other players can learn late that the gathering has begun.
    private const float Leeway = 3f;

    // Times in seconds from the start.
    private static readonly (float At, string[] Sounds)[] Stages =
    [
        (0f, ["EnergyBlast_Abnormal", "EnergyBlast_Stage1", "Effect_BREATH1"]),
        (4f, ["Effect_BREATH1", "EnergyBlast_Stage2", "EnergyBlast_Stage4", "EnergyBlast_GatheringPower"]),
        (10f, ["EnergyBlast_AvatarShout", "EnergyBlast_Stage3"]),
    ];

    private SceneObject? _fire;
    private float _since;
    private float _gathered;
    private int _stage;
    private Routine? _charge;

    public int Power { get; private set; } = 200;

    /// <summary>Whether this game has seen the player gather energy for long enough, and until now.</summary>
    internal bool IsFull => (_fire is not null ? _since : _since < Leeway ? _gathered : 0f) >= Time - Leeway;

    [MenuAction("U_LVL_3_ENERGY", "V1", Custom = Customs.Blasts, Repeats = true)]
    private void MakeStronger() => Change(Step);

    [MenuAction("U_LVL_3_ENERGY", "V2", Custom = Customs.Blasts, Repeats = true)]
    private void MakeWeaker() => Change(-Step);

    [MenuAction("U_LVL_3_ENERGY", "V4", Custom = Customs.Blasts)]
    public void Gather()
    {
        if (World.Get<HouseRules>().WhyNot(Customs.Blasts) is { } refusal)
        {
            Tell(refusal);
        }
        else if (Engagements.Does(Kind))
        {
            Tell("You are gathering energy");
        }
        else if (IsResting(nameof(Gather)))
        {
            Tell("Your energy needs a moment");
        }
        else
        {
            Engagements.Begin(Kind with { Begins = () => _charge = StartRoutine(Charge()), Ends = Stop });
        }
    }

    protected override void OnFrame(float seconds)
    {
        bool burns = Object.Get<Animator>()?.StateName(PersonController.Body) == Show;
        if (burns && _fire is null && Object.Get<Skeleton>()?["RightHand"] is { } hand)
        {
            _fire = ResourceContainer.Instance.Make("AISplatterItem", "getFireBlue", parent: hand);
            _fire?.Add<EnergyCharge>();
            ResourceContainer.Instance.Make("AISplatterItem", "getEnergySplatter", hand.Position);
            (_since, _stage) = (0f, 0);
        }
        else if (!burns && _fire is not null)
        {
            _fire.Destroy();
            (_fire, _gathered, _since) = (null, _since, 0f);
        }

        _since += seconds;
        if (_fire is not null && _stage < Stages.Length && _since >= Stages[_stage].At)
        {
            Array.ForEach(Stages[_stage++].Sounds, sound => AudioManagerArchive.Instance.PlayAt("music/EnergyBlast/" + sound, Transform.Position));
            if (_stage == Stages.Length)
            {
                ResourceContainer.Instance.Make("AISplatterItem", "getShockWaveSplatter", Transform.Position + (Vector3.UnitY * 0.3f));
            }
        }
    }

    private void Change(int by)
    {
        int wanted = Math.Max(Weakest, Power / Step * Step + by);
        Power = Possible(wanted);
        Tell($"Power: {Power}");
        if (by > 0 && Power < wanted)
        {
            Tell("No Limits in Single Player");
        }
    }

    /// <summary>In rooms the power is limited, so that a ball doesn't knock over all other players.</summary>
    private int Possible(int power) => World.Room is null ? power : Math.Min(power, Strongest);

    private IEnumerable<Wait> Charge()
    {
        Body.setAnimationBool(Gathers, true);
        Tell("You gather energy. Wait for it");
        yield return Wait.Seconds(Time);
        _charge = null;
        Rest(Pause, "You can gather energy again", what: nameof(Gather));
        Engagements.End(Kind);
        World.Do(new ReleaseBlast(Transform.Position, Transform.Forward, Possible(Power)));
    }

    private void Stop()
    {
        _charge?.Stop();
        Body.setAnimationBool(Gathers, false);
    }
}
