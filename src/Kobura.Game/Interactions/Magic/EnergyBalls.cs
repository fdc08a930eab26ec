using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Player;
using Kobura.Game.Poses;
using Kobura.Game.Resources.Registry;

namespace Kobura.Game.Interactions;

/// <summary>Gathers balls of energy and throws them.</summary>
[PartOf(Home.Avatar)]
public sealed class EnergyBalls : AvatarPart
{
    private EnergyBall? _ball;

    /// <summary>Gathers one, or lets the one that there is fade.</summary>
    [MenuAction("UTIL_LVL4", "V1", Needs = Bars.Spells, IsSeen = true)]
    public void Gather()
    {
        if (_ball is { IsDestroyed: false } ball)
        {
            ball.Object.Destroy();
        }
        else if (IsResting(nameof(Throw)))
        {
            Tell("You need a moment before the next energy ball");
        }
        else
        {
            Object.Get<Posing>()?.Strike("gather-power");
            AudioManagerArchive.Instance.PlayAt("MAGIC_SHORT", Transform.Position);
            var at = Transform.Position + (Vector3.UnitY * 1.6f);
            _ball = ResourceContainer.Instance.Make("AIThrowItems", "ENERGY_BALL", at)?.Add<EnergyBall>(b => b.Maker = Object);
        }
    }

    [MenuAction("UTIL_LVL4", "V3", Needs = Bars.Spells, IsSeen = true)]
    public void Throw()
    {
        if (_ball is { IsDestroyed: false } ball && Rest(20f, "You can gather a new energy ball"))
        {
            StartRoutine(Cast());
        }

        IEnumerable<Wait> Cast()
        {
            Object.Get<Posing>()?.Strike("cast");
            yield return Wait.Seconds(0.5f);
            AudioManagerArchive.Instance.PlayAt("Whoosh1", Transform.Position);
            ball.Throw();
        }
    }
}
