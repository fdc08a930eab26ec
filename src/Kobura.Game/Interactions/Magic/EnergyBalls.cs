using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Game.Poses;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Saves;

namespace Kobura.Game.Interactions;

[PartOf(Home.Avatar)]
public sealed class EnergyBalls : AvatarPart, IShown
{
    private EnergyBall? _ball;
    private bool _isBallReported, _isThrown;

    int IShown.Length => 1;

    private EnergyBall? Ball => _ball is { IsDestroyed: false } ball ? ball : null;

    [MenuAction("UTIL_LVL4", "V1", Needs = Bars.Spells)]
    public void Gather()
    {
        if (Ball is null && IsPauseRunning(nameof(Throw)))
        {
            Tell("You need a moment before the next energy ball");
            return;
        }

        if (Ball is null)
        {
            Object.Get<Posing>()?.Strike("gather-power");
        }

        Show(Ball is null);
    }

    [MenuAction("UTIL_LVL4", "V3", Needs = Bars.Spells)]
    public void Throw()
    {
        if (Ball is null)
        {
            Tell("Gather energy first");
        }
        else if (StartPause(20f, "You can gather a new energy ball"))
        {
            StartRoutine(Cast());
        }

        IEnumerable<Wait> Cast()
        {
            Object.Get<Posing>()?.Strike("cast");
            yield return Wait.Seconds(0.5f);
            if (Ball is { } ball)
            {
                World.Do(new ThrowEnergyBall(ball.Aim()));
            }
        }
    }

    internal void Release(Vector3 way)
    {
        Show(true);
        _ball?.Throw(way);
        (_ball, _isThrown) = (null, _isBallReported);
    }

    void IShown.Note(Span<byte> into) => into[0] = (byte)(Ball is null ? 0 : 1);

    void IShown.Show(ReadOnlySpan<byte> told)
    {
        // States that were sent before the throw still report the ball, although it is already flying.
        _isBallReported = told[0] > 0;
        _isThrown &= _isBallReported;

        Show(_isBallReported && !_isThrown && !Disguise.IsInvisible(Object));
    }

    private void Show(bool hasBall)
    {
        if (hasBall && Ball is null)
        {
            AudioManagerArchive.Instance.PlayAt("MAGIC_SHORT", Transform.Position);
            _ball = ResourceContainer.Instance.Make("AIThrowItems", "ENERGY_BALL", Transform.Position + (Vector3.UnitY * 1.6f))?.Add<EnergyBall>(b => b.Maker = Object);
        }
        else if (!hasBall)
        {
            Ball?.Object.Destroy();
            _ball = null;
        }
    }
}
