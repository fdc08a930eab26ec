/*
 * Spawns animals at random spots on the navigation ground and lets them alternate between
 * wandering near their starting point and walking up to a player in sight. Appear and Bring create
 * the object, through the room when there is one, and OnStart then starts Live, the endless loop
 * of pausing, walking and greeting. In a room, Live holds still in games that do not move the
 * animal, so a greeting reaches them as a changed counter byte, which OnFrame plays. Stroke runs a
 * routine on the player and holds up the next walk through _isStroked.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Npc;
using Kobura.Game.Player;
using Kobura.Stage.Interface;
using Kobura.Stage.People;
using Kobura.Stage.Saves;
using Kobura.Stage.Things;

namespace Kobura.Game.Rides;

/// <summary>Lets an animal roam about where it appeared. It comes to players nearby and greets them.</summary>
public sealed class StrayAnimal : Component
{
    private const float RoamMetres = 10f;

    private const float SightMetres = 6f;

    private const float GreetingMetres = 0.9f;

    private const float AnimalGapMetres = 0.7f;

    private const float MostWalkSeconds = 25f;

    private const string IdleText = "Stand still, and the little animal comes to greet you";

    private const float GreetingPauseSeconds = 8f, StrokingSeconds = 2.4f;

    private const float SendIntervalSeconds = 0.4f;

    // A host who enters the map again brings new animals, while the old ones stay.
    private const int MostAnimals = 24;

    private NavAgent? _legs;
    private Remark _remark = null!;
    private NetView? _view;
    private Vector3 _home;

    /// <summary>
    /// Receivers compare this for inequality and not for size, so the step from 255 back to 0 still
    /// counts as a new greeting.
    /// </summary>
    private byte _greetingCount;

    private bool _isStroked;

    /// <summary>
    /// Without a NetView the animal belongs to this game alone and counts as moved here.
    /// </summary>
    private bool IsMovedHere => _view is null or { IsMovedHere: true };

    public static IEnumerable<Wait> Appear(World world, Vector3 around, int count)
    {
        var ground = world.Get<Navigation>();
        yield return Wait.Until(() => ground.IsReady);
        var kinds = ResourceContainer.Instance.Find("Pets", "getRandomPet")!.Paths;
        // A random start and then one step per animal keeps kinds from repeating before the list
        // is used up: with 3 kinds and a start of 2, the order is 2, 0, 1, 2.
        int first = world.Random.Next(kinds.Count);
        for (int i = 0; i < count; i++)
        {
            if (ground.RandomPoint(around, RoamMetres * 1.5f, out var spot, ArenaField.PasserbyAreas))
            {
                Bring(world, kinds[(first + i) % kinds.Count], spot);
            }
        }
    }

    public static void Bring(World world, string template, Vector3 at)
    {
        var turn = Angles.ToRotation(0f, world.Random.NextSingle() * 360f, 0f);
        // Outside a room the component is added right here. In a room only the controlling game
        // makes the object, up to MostAnimals, and AddIfShared adds the component instead.
        if (world.Room is null)
        {
            world.Spawn(template, at, turn).Add<StrayAnimal>();
        }
        else if (world.IsControlledHere && world.Live<StrayAnimal>().Count < MostAnimals)
        {
            world.First<RoomWorld>()?.Make(template, at, turn, ofRoom: true);
        }
    }

    /// <summary>Gives a room's animal this component in every player's game.</summary>
    internal static void AddIfShared(SceneObject animal)
    {
        if (animal.Get<NetView>() is not null)
        {
            animal.Add<StrayAnimal>();
        }
    }

    protected override void OnStart()
    {
        _home = Transform.Position;
        _remark = Object.Add(new Remark { Text = IdleText });
        _view = Object.Get<NetView>();
        _view?.SendSeconds = SendIntervalSeconds;
        StartRoutine(Live());
    }

    protected override void OnFrame(float seconds)
    {
        // Checked each frame because control can pass to another game. The agent is null until
        // Live has prepared the animal's kind.
        _legs?.Enabled = IsMovedHere;
        if (_view is { IsMovedHere: false, Extra: { Length: 1 } told } && told.Span[0] != _greetingCount)
        {
            // Taking over the received count stops the greeting from repeating next frame, and
            // lets this game count on from there if it later moves the animal.
            _greetingCount = told.Span[0];
            Object.Get<Animal>()!.Do("greet");
        }
    }

    private IEnumerable<Wait> Live()
    {
        var kind = Object.Get<Animal>()!.Kind;
        // The walk clip has to be ready first, since its ground velocity sets the agent's speed
        // and so keeps the steps in time with the ground covered.
        yield return Wait.Until(() => kind.Prepare().IsCompleted);
        float pace = kind.Clip("walk").GroundVelocity.Z;
        _legs = Object.Add<NavAgent>(a => (a.Speed, a.Radius, a.TurnDegreesPerSecond, a.Areas) = (pace, 0.15f, 240f, ArenaField.PasserbyAreas));
        while (true)
        {
            yield return Wait.Seconds(4f + (World.Random.NextSingle() * 9f));
            yield return Wait.Until(() => IsMovedHere && !_isStroked);
            (_remark.Offer, _remark.Text) = (null, IdleText);
            var friend = NearestPlayer(SightMetres);
            World.Get<Navigation>().RandomPoint(_home, RoamMetres, out var spot, ArenaField.PasserbyAreas);
            _legs.Destination = friend is null ? spot : FreePlaceBeside(friend);
            // A limit on the walk, so that a destination which is never reached cannot hold up the
            // loop.
            double end = World.Time.Now + MostWalkSeconds;
            yield return Wait.Until(() => _legs.HasArrived || World.Time.Now > end);
            _legs.Destination = null;
            // The player may have left or walked on during the walk. Greeting needs the same
            // player to be still there, nearest and within 0.9 + 0.8 = 1.7 m.
            if (friend is { Object.IsDestroyed: false } && NearestPlayer(GreetingMetres + 0.8f) == friend)
            {
                Transform.Rotation = Angles.Look((friend.Position - Transform.Position) with { Y = 0f });
                Greet();
                _remark.Text = "It likes you and came to say hello";
                _remark.Offer = Avatar.IsMine(friend.Object) ? ("Stroke it", Stroke) : null;
                yield return Wait.Seconds(1f);
                Object.Get<DragonFlame>()?.Sneeze();
                yield return Wait.Seconds(GreetingPauseSeconds);
            }
        }
    }

    private void Greet()
    {
        Object.Get<Animal>()!.Do("greet");
        _view?.Extra = new[] { ++_greetingCount };
    }

    private void Stroke()
    {
        if (Avatar.Own(World)?.Object is { } player)
        {
            Handling.Begin(player, StrokedBy(player), stands: true);
        }
    }

    private IEnumerable<Wait> StrokedBy(SceneObject player)
    {
        _isStroked = true;
        var animator = player.Get<Animator>()!;
        player.Get<ThirdPersonCharacter>()!.TurnTo(Transform.Position);
        try
        {
            animator.Play("sit-kneel", blend: 0.3f);
            animator.Play("wipe", PersonController.ArmsLayer, blend: 0.4f);
            yield return Wait.Seconds(StrokingSeconds / 2f);
            Greet();
            yield return Wait.Seconds(StrokingSeconds / 2f);
            MotionTextManager.Instance.instentiateTextWithMotion2D("It likes that");
        }
        finally
        {
            // Standing in finally, this also runs when the routine is disposed early. Otherwise
            // Live would wait for the end of the stroking forever.
            _isStroked = false;
            animator.Play(PersonController.FreeArmsState, PersonController.ArmsLayer, blend: 0.3f);
            animator.Play(PersonController.MovingState, blend: 0.4f);
        }
    }

    private Vector3 FreePlaceBeside(Transform friend)
    {
        // The tiny push along X keeps the vector from being zero when both stand on the same
        // point, as normalizing zero gives NaN.
        var way = Vector3.Normalize(((Transform.Position - friend.Position) with { Y = 0f }) + (Vector3.UnitX * 0.001f)) * GreetingMetres;
        // The side facing the animal comes first, then places ever further round. Neighbours 50°
        // apart on the 0.9 m circle are about 0.76 m from each other, just over AnimalGapMetres.
        foreach (float degrees in (ReadOnlySpan<float>)[0f, 50f, -50f, 100f, -100f, 150f, -150f])
        {
            var at = friend.Position + Vector3.Transform(way, Quaternion.CreateFromAxisAngle(Vector3.UnitY, degrees * MathF.PI / 180f));
            if (World.Live<Animal>().All(a => a.Object == Object || Vector3.Distance(a.Transform.Position, at) > AnimalGapMetres))
            {
                return at;
            }
        }

        // With no free place around the player, the animal stays where it is.
        return Transform.Position;
    }

    private Transform? NearestPlayer(float reach)
    {
        // MinBy gives null when there are no avatars, so an empty world leads to null just like a
        // player out of reach.
        var nearest = World.Live<Avatar>().Select(static a => a.Transform).MinBy(t => Vector3.DistanceSquared(t.Position, Transform.Position));
        return nearest is not null && Vector3.Distance(nearest.Position, Transform.Position) < reach ? nearest : null;
    }
}
