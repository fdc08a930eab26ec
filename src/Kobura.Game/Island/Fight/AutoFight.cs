using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Game.Island;

[PartOf(Home.OwnAvatar)]
public sealed class AutoFight : AvatarPart
{
    private const float Near = 1.8f, Speed = 2.6f;

    private const float LookEvery = 0.4f, MostIdle = 8f;

    private float _untilLook, _waited;
    private NavAgent? _legs;

    public bool IsOn => _legs is not null;

    public void Toggle()
    {
        if (IsOn)
        {
            Stop();
        }
        else if (Object.Get<Swordplay>() is { IsFighting: true } && Engagements.Can(Bars.Walking))
        {
            Object.Get<ThirdPersonUserControl>()?.Enabled = false;
            (_legs, _waited, _untilLook) = (Object.Add<NavAgent>(static a => (a.Speed, a.StoppingDistance) = (Speed, 0.3f)), 0f, 0f);
            Tell("Automatic fighting is on. Walk, and you fight yourself");
        }
    }

    public void Stop()
    {
        if (_legs is { } legs)
        {
            _legs = null;
            legs.Destroy();
            Object.Get<ThirdPersonUserControl>()?.Enabled = true;
            Tell("Automatic fighting is off. You strike yourself");
        }
    }

    protected override void OnFrame(float seconds)
    {
        if (_legs is not { } legs)
        {
            return;
        }

        var input = World.Input;
        if (input.Axis("Vertical") != 0f || input.Axis("Horizontal") != 0f || input.IsDown("Jump") || !Engagements.Can(Bars.Walking))
        {
            Stop();
            return;
        }

        _untilLook -= seconds;
        if (_untilLook > 0f)
        {
            return;
        }

        _untilLook = LookEvery;
        if (Invasion.Rests(World))
        {
            legs.Destination = null;
            return;
        }

        if (World.All<Monster>().Where(static m => m is { IsBeaten: false, Level: > 0 })
            .MinBy(m => Vector3.DistanceSquared(m.Transform.Position, Transform.Position)) is not { } monster)
        {
            legs.Destination = null;
            _waited += LookEvery;
            if (_waited > MostIdle)
            {
                Stop();
            }

            return;
        }

        _waited = 0f;
        var way = (monster.Transform.Position - Transform.Position) with { Y = 0f };
        legs.Destination = way.Length() > Near ? monster.Transform.Position : null;
        if (way.Length() <= Near + 0.4f)
        {
            Transform.Rotation = Angles.Look(way + new Vector3(0f, 0f, 0.001f));
            Object.Get<Swordplay>()!.Strike();
        }
    }
}
