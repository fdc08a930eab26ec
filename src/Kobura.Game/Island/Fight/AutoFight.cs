/*
 * Walks the player's avatar to the nearest unbeaten monster and strikes it for as long as the mode
 * is on. A NavAgent that exists only during the mode does the walking, and the field that holds it
 * is also the on/off state. Toggle adds it and switches the manual control off; Stop undoes both,
 * whether called by Toggle, by the player's own movement, by a bar on walking or after some
 * seconds without a monster.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Game.Island;

[PartOf(Home.OwnAvatar)]
public sealed class AutoFight : AvatarPart
{
    private const float StopMetres = 1.8f, WalkMetresPerSecond = 2.6f;

    private const float SearchPauseSeconds = 0.4f, MostIdleSeconds = 8f;

    private float _secondsUntilSearch, _idleSeconds;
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
            (_legs, _idleSeconds, _secondsUntilSearch) = (Object.Add<NavAgent>(static a => (a.Speed, a.StoppingDistance) = (WalkMetresPerSecond, 0.3f)), 0f, 0f);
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
        // Checked in each frame, ahead of the search pause, so that the player gets control back
        // at once.
        if (input.Axis("Vertical") != 0f || input.Axis("Horizontal") != 0f || input.IsDown("Jump") || !Engagements.Can(Bars.Walking))
        {
            Stop();
            return;
        }

        _secondsUntilSearch -= seconds;
        if (_secondsUntilSearch > 0f)
        {
            return;
        }

        _secondsUntilSearch = SearchPauseSeconds;
        // A pause only halts the walk. It returns before the idle time is counted, so a long pause
        // doesn't end the mode.
        if (Invasion.IsPaused(World))
        {
            legs.Destination = null;
            return;
        }

        if (World.All<Monster>().Where(static m => m is { IsBeaten: false, Level: > 0 })
            .MinBy(m => Vector3.DistanceSquared(m.Transform.Position, Transform.Position)) is not { } monster)
        {
            legs.Destination = null;
            // Adds the whole search pause, as this step is reached once per search: about 20
            // searches in a row without a monster make 8 seconds.
            _idleSeconds += SearchPauseSeconds;
            if (_idleSeconds > MostIdleSeconds)
            {
                Stop();
            }

            return;
        }

        _idleSeconds = 0f;
        var way = (monster.Transform.Position - Transform.Position) with { Y = 0f };
        // The ranges overlap: at 2 m the avatar still walks closer and already strikes, at 1.8 m
        // or less it stands and strikes, beyond 2.2 m it only walks.
        legs.Destination = way.Length() > StopMetres ? monster.Transform.Position : null;
        if (way.Length() <= StopMetres + 0.4f)
        {
            // The small addition keeps the direction from being zero when both stand on the same
            // spot.
            Transform.Rotation = Angles.Look(way + new Vector3(0f, 0f, 0.001f));
            Object.Get<Swordplay>()!.Strike();
        }
    }
}
