using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Stage;

namespace Kobura.Game.Interactions;

/// <summary>
/// The player, whom another game takes along: by the hand, on somebody's back, on a ride. It may lead its own player anywhere, so nobody goes
/// along faster than anything goes, or stays where nobody gets out.
/// </summary>
/// <param name="who">Stands where the way begins.</param>
internal sealed class Passenger(SceneObject who)
{
    /// <summary>Metres in a frame that nobody goes: another game has put its player elsewhere, and takes nobody along.</summary>
    internal const float Leap = 25f;

    // Metres a second beyond which nothing goes, and metres by which it may seem to, after a time in which nothing was told.
    private const float Fastest = 25f, Lead = 60f;

    /// <summary>Metres from the feet to the middle of a body.</summary>
    internal const float Chest = 0.8f;

    // How large that middle is.
    private const float Middle = 0.1f;

    // Metres from who leads within which they go.
    private const float Near = 2f;

    // Metres up to a ceiling. A friend may take them from the ground to a roof, from where no way leads back, too.
    private const float Ceiling = 20f;

    // Metres that they come back for it to be a swing, the seconds of a short one, and the metres a second on it that neither legs nor rides reach.
    private const float Back = 0.6f, Wild = 6f;
    private const double Short = 0.4d;

    private readonly Ration _shakes = new(pause: 3, atOnce: 3);
    private Sway _sway = new(who.Transform.Position);
    private double _turned;

    private Vector3 _last = who.Transform.Position + (Vector3.UnitY * Chest);
    private double _seen = who.World.Get<RoomDeeds>().Now;
    private float _lead;
    private bool _isUnderWay, _wentThroughWall;

    /// <summary>Where the way began.</summary>
    public Vector3 Start { get; } = who.Transform.Position;

    /// <summary>Whether they go along to where the middle of who or what leads them is now.</summary>
    public bool Follows(Vector3 to)
    {
        double now = who.World.Get<RoomDeeds>().Now;
        float gone = Vector3.Distance(_last, to);
        _lead = MathF.Max(-Lead, _lead + gone - (Fastest * (float)(now - _seen)));
        _wentThroughWall |= IsWallBefore(to) && (_isUnderWay || IsIndoors(to));
        (_last, _seen, _isUnderWay) = (to, now, true);

        // After a while in which nothing was heard, all that they went meanwhile is seen at once.
        return (gone < Leap || _lead < 0f) && _lead < Lead;
    }

    /// <summary>Whether they are shaken to and fro, which would make anybody sick.</summary>
    /// <param name="at">Where they are taken now.</param>
    public bool IsShaken(Vector3 at)
    {
        if (_sway.Ends(at, Back) is not { } wide)
        {
            return false;
        }

        double now = who.World.Get<RoomDeeds>().Now, took = now - _turned;
        _turned = now;
        return took < Short && wide > Wild * took && !_shakes.Take(now);
    }

    /// <summary>That place, or the one of who led them if it is in a wall: somebody in a corner has no room at their side.</summary>
    public Vector3 OutOfWall(Vector3 place)
    {
        var leader = _last - (Vector3.UnitY * Chest);
        return Vector3.Distance(place, leader) < Near && IsInWall(place) && !IsInWall(leader) ? leader : place;
    }

    /// <summary>Whether they were led through a wall to that place, and don't get back from there. Who is in the air comes down first.</summary>
    public bool IsShutIn(Vector3 place)
    {
        // The last seat of something long may be behind a wall.
        var chest = place + (Vector3.UnitY * Chest);
        if (!_wentThroughWall && !(IsWallBefore(chest) && IsIndoors(chest)))
        {
            return false;
        }

        // Who stands in a wall may come out of it at either side.
        if (IsInWall(place))
        {
            return true;
        }

        bool hasGround = who.World.Get<PhysicsWorld>().Raycast(place + (Vector3.UnitY * 0.5f), -Vector3.UnitY, out var ground, layers: Surroundings.Solid);
        return who.World.Get<Navigation>().FindPath(hasGround ? ground.Point : place, Start, []) != NavPathState.Complete;
    }

    private bool IsInWall(Vector3 place) => who.World.Get<PhysicsWorld>().OverlapSphere(place + (Vector3.UnitY * Chest), Middle, [], Surroundings.Solid) > 0;

    private bool IsWallBefore(Vector3 place) => !who.World.Get<PhysicsWorld>().CanSee(_last, place, Surroundings.Solid);

    private bool IsIndoors(Vector3 place) => who.World.Get<PhysicsWorld>().Raycast(place, Vector3.UnitY, Ceiling, Surroundings.Solid);
}
