using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game.Interactions;

/// <summary>
/// Gathers energy for some seconds, with fire in the hand, then releases a ball that knocks people over. Another action cancels the gathering.
/// </summary>
[PartOf(Home.Avatar)]
public sealed class EnergyBlast : AvatarPart
{
    private const Bars All = Bars.Walking | Bars.Posture | Bars.Hands | Bars.Spells;

    private static readonly Engagement Kind = new("gathers energy", All, All | Bars.Travelling) { EndButton = "CANCEL", Refusal = "You are gathering energy" };

    private const string GatherParameter = "ai/EnergyBlast", GatherState = "EnergyBlast";

    private const int PowerStep = 10, LeastPower = 1, MostRoomPower = 1000;

    private const float GatherSeconds = 11f, PauseSeconds = 16f;

    // Other players can learn late that the gathering has begun.
    private const float MostLateSeconds = 3f;

    // Times count in seconds since the fire appeared in the hand.
    private static readonly (float At, string[] Sounds)[] Stages =
    [
        (0f, ["EnergyBlast_Abnormal", "EnergyBlast_Stage1", "Effect_BREATH1"]),
        (4f, ["Effect_BREATH1", "EnergyBlast_Stage2", "EnergyBlast_Stage4", "EnergyBlast_GatheringPower"]),
        (10f, ["EnergyBlast_AvatarShout", "EnergyBlast_Stage3"]),
    ];

    private SceneObject? _fire;
    private float _secondsSinceChange;
    private float _gatheredSeconds;
    private int _stage;
    private Routine? _charge;

    public int Power { get; private set; } = 200;

    /// <summary>Whether this game has seen the player gather energy for long enough, until now or until a moment ago.</summary>
    internal bool HasGatheredEnough => (_fire is not null ? _secondsSinceChange : _secondsSinceChange < MostLateSeconds ? _gatheredSeconds : 0f) >= GatherSeconds - MostLateSeconds;

    [MenuAction("U_LVL_3_ENERGY", "V1", Custom = Customs.Blasts, Repeats = true)]
    private void MakeStronger() => Change(PowerStep);

    [MenuAction("U_LVL_3_ENERGY", "V2", Custom = Customs.Blasts, Repeats = true)]
    private void MakeWeaker() => Change(-PowerStep);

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
        else if (IsPauseRunning(nameof(Gather)))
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
        bool burns = Object.Get<Animator>()?.StateName(PersonController.Body) == GatherState;
        if (burns && _fire is null && Object.Get<Skeleton>()?["RightHand"] is { } hand)
        {
            _fire = ResourceContainer.Instance.Make("AISplatterItem", "getFireBlue", parent: hand);
            _fire?.Add<EnergyCharge>();
            ResourceContainer.Instance.Make("AISplatterItem", "getEnergySplatter", hand.Position);
            (_secondsSinceChange, _stage) = (0f, 0);
        }
        else if (!burns && _fire is not null)
        {
            _fire.Destroy();
            (_fire, _gatheredSeconds, _secondsSinceChange) = (null, _secondsSinceChange, 0f);
        }

        _secondsSinceChange += seconds;
        if (_fire is not null && _stage < Stages.Length && _secondsSinceChange >= Stages[_stage].At)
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
        int wanted = Math.Max(LeastPower, Power / PowerStep * PowerStep + by);
        Power = AllowedPower(World, wanted);
        Tell($"Power: {Power}");
        if (by > 0 && Power < wanted)
        {
            Tell("No Limits in Single Player");
        }
    }

    internal static int AllowedPower(World world, int power) => world.Room is null ? power : Math.Min(power, MostRoomPower);

    private IEnumerable<Wait> Charge()
    {
        Body.setAnimationBool(GatherParameter, true);
        Tell("You gather energy. Wait for it");
        yield return Wait.Seconds(GatherSeconds);
        _charge = null;
        StartPause(PauseSeconds, "You can gather energy again", what: nameof(Gather));
        Engagements.End(Kind);
        World.Do(new ReleaseBlast(Transform.Position, Transform.Forward, Power));
    }

    private void Stop()
    {
        _charge?.Stop();
        Body.setAnimationBool(GatherParameter, false);
    }
}
