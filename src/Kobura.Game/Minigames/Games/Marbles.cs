/*
 * Runs a round in which the player blows a marble off a drum and loses by leaving the drum first.
 * The player's own marble is a rigid body: Play pulls it to the middle and checks for the end, and
 * Blow, called by the tool, pushes it. Tell sends its place relative to the drum, and Show adds
 * the sender's drum to get a target in the world. Run then rolls the others' marbles towards those
 * targets without physics. Both Run and Begin call Build, which adds only the drums that are still
 * lacking.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Models;
using Kobura.Stage.Saves;

namespace Kobura.Game.Minigames;

public sealed class Marbles : GameRound
{
    private const float DrumRadius = 2.9f;
    private const float DrumHeight = 0.7f;
    private const float MarbleRadius = 0.42f;
    private const float WandReachMetres = 2.6f;

    private const float BlowImpulse = 24f;
    private const float RecoilMetresPerSecond = 1.1f;

    // The marble rolls as in a shallow bowl. Its acceleration towards the middle, in m/s² for each metre of distance.
    private const float BowlPull = 3.4f;

    // With many players, some drums float above the others.
    private const float DrumLayerSpacingMetres = 4f;

    [Listed(Order = 4)]
    private static readonly PartyGame Rules = new(
        4, "Marbles", "magic", "Blow the marble off your drum, and stay on it yourself.", 180f, DoStats.MARBLE, static () => new Marbles());

    private static readonly Mesh Drum = Shapes.Of(
        static d =>
        {
            d.Color = Palette.Coral;
            d.Lathe(Vector3.Zero, [new(DrumRadius, 0f), new(DrumRadius, DrumHeight)], 28);
            d.Color = Palette.Cream;
            d.Lathe(new Vector3(0f, DrumHeight, 0f), [new(DrumRadius, 0f), new(0f, 0f)], 28);
        },
        "drum");

    private static readonly Mesh Marble = Shapes.Of(
        static d =>
        {
            d.Color = Palette.Sky;
            d.Ball(Vector3.Zero, MarbleRadius, 3);
            foreach (var axis in (ReadOnlySpan<Vector3>)[Vector3.UnitX, Vector3.Normalize(new(0.3f, 1f, 0.4f))])
            {
                d.Color = Palette.Navy;
                d.Disc(axis * 0.01f, axis, MarbleRadius * 1.02f, 24);
                d.Disc(axis * -0.01f, -axis, MarbleRadius * 1.02f, 24);
            }
        },
        "marble");

    private const float LagSeconds = 0.12f, UpdateSeconds = 0.2f;

    private const float LeastMoveMetres = 0.02f;

    /// <summary>
    /// At is the place last received, and Marble is what is drawn, which trails behind it.
    /// </summary>
    private readonly Dictionary<int, (Transform Marble, Vector3 At)> _others = [];
    private RigidBody? _marble;
    /// <summary>
    /// Relative to the drum. It starts at zero, while a new marble is 1.17 m above the drum's
    /// place, so the first Tell sends at once.
    /// </summary>
    private Vector3 _sentPlace;
    private float _secondsToUpdate;
    private Vector3 _drumPlace;
    private int _drumCount;

    public override string Hint => "Blow as it rolls away, and keep stepping forward";

    protected internal override Vector3 StartOf(int place) => DrumOf(place) + Transform.Direction(new Vector3(0f, DrumHeight + 0.05f, -1.9f));

    protected override void Build() { }

    protected override void Run(float seconds)
    {
        Build(PlaceCount);
        foreach (var (marble, at) in _others.Values)
        {
            // The share of the way depends on the time passed, not on the frame rate: 0.12 s
            // covers 63% of it, whether in one frame or two.
            var way = (at - marble.Position) * (1f - MathF.Exp(-seconds / LagSeconds));
            marble.Position += way;
            // The axis lies level, at right angles to the movement, and its length is the level
            // distance. Divided by the radius, that gives the angle in radians: 0.21 m turns the
            // marble by 0.5. Hardly any movement would leave no axis to normalize, so it is left
            // out.
            var axis = Vector3.Cross(Vector3.UnitY, way);
            if (axis.Length() > 1e-5f)
            {
                marble.Rotation = Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), axis.Length() / MarbleRadius) * marble.Rotation;
            }
        }
    }

    protected override void RemoveThingsOf(int player)
    {
        if (_others.Remove(player, out var other))
        {
            other.Marble.Object.Destroy();
        }
    }

    internal void Show(Doer by, Vector3 at)
    {
        int number = by.Player?.Number ?? 0;
        if (!Has(number))
        {
            return;
        }

        at += DrumOf(PlaceOf(number));
        // A first message puts the marble right at its place. Later ones only move the target, and
        // Run does the rest.
        var marble = _others.TryGetValue(number, out var other) ? other.Marble : Put(Object, at).Transform;
        _others[number] = (marble, at);
    }

    protected override void Begin(SceneObject player, int place)
    {
        // Places count from 0, so place 3 needs four drums. They must stand before the marble is
        // put on top, and Run may not have built them yet.
        Build(place + 1);
        _drumPlace = DrumOf(place);
        var marble = Put(OwnThings, _drumPlace + new Vector3(0f, DrumHeight + MarbleRadius + 0.05f, 0f));
        marble.Add<SphereCollider>(static c => (c.Radius, c.BlocksPaths) = (MarbleRadius, false));
        _marble = marble.Add<RigidBody>(static b => (b.Mass, b.SpinDampingPerSecond, b.DampingPerSecond) = (4f, 0.4f, 0.3f));
        Lend(new GameTool("BLOWER", "Blow", Blow));
    }

    protected override void Play(SceneObject player, float seconds)
    {
        Tell(seconds);
        var off = _drumPlace - _marble!.Transform.Position;
        // Multiplying by the mass makes the acceleration independent of it: 1 m off the middle
        // gives 3.4 m/s². Without the height, the pull never lifts or presses the marble.
        _marble.AddForce(off with { Y = 0f } * (BowlPull * _marble.Mass));
        // On the drum, the marble's middle is a full radius above the top, so it has to drop by
        // 0.42 m to count. This check comes first: if both fall in the same frame, the player
        // wins.
        if (_marble.Transform.Position.Y < _drumPlace.Y + DrumHeight)
        {
            Win();
        }
        else if (IsOff(player.Transform.Position, _drumPlace))
        {
            Lose("Off the drum! Each blow of the wand pushes you back");
        }
    }

    private void Tell(float seconds)
    {
        _secondsToUpdate -= seconds;
        var at = _marble!.Transform.Position - _drumPlace;
        // The timer runs on below zero while the marble rests, so its next real movement is sent
        // without delay.
        if (_secondsToUpdate <= 0f && Vector3.Distance(at, _sentPlace) > LeastMoveMetres)
        {
            (_secondsToUpdate, _sentPlace) = (UpdateSeconds, at);
            World.Do(new RollMarble(Start, at));
        }
    }

    /// <summary>
    /// The limit is 0.42 m above the drum's base, so feet may sink 0.28 m below the top before the
    /// player is off.
    /// </summary>
    private static bool IsOff(Vector3 feet, Vector3 drum) => feet.Y < drum.Y + (DrumHeight * 0.6f);

    private static SceneObject Put(SceneObject below, Vector3 at)
    {
        var marble = below.AddChild("Marble");
        marble.Transform.Position = at;
        marble.Add<MeshRenderer>(static r => (r.Mesh, r.Material) = (Marble, Finish.Matte.Material()));
        return marble;
    }

    /// <summary>
    /// The division is of whole numbers: places below SpreadPlaces are on the ground layer, and the
    /// next as many are 4 m higher.
    /// </summary>
    private Vector3 DrumOf(int place) => Transform.Point(Spread(place) + new Vector3(0f, 0.02f + (place / SpreadPlaces * DrumLayerSpacingMetres), 0f));

    private void Build(int drums)
    {
        for (; _drumCount < drums; _drumCount++)
        {
            var drum = Object.AddChild("Drum");
            drum.Transform.Position = DrumOf(_drumCount);
            drum.Add<MeshRenderer>(static r => (r.Mesh, r.Material) = (Drum, Finish.Matte.Material()));
            drum.Add<MeshCollider>(static c => c.Mesh = Drum);
        }
    }

    private void Blow(Vector3 at)
    {
        if (Player is not { } player || _marble is null)
        {
            return;
        }

        AudioManagerArchive.Instance.PlayAt("MAGIC_SHORT", at);
        ResourceContainer.Instance.Make("AISplatterItem", "getStarSplatter", at + (Vector3.UnitY * 0.4f));
        // The recoil comes before the check of the reach, so a blow that misses the marble pushes
        // the player back too.
        player.Get<CharacterBody>()?.ExtraVelocity -= player.Transform.Forward * RecoilMetresPerSecond;
        var way = _marble.Transform.Position - player.Transform.Position;
        way.Y = 0f;
        float distance = way.Length();
        // The marble must be within about 53 degrees of straight ahead. At distance 0 the
        // direction is not a number, the comparison is false and there is no push.
        if (distance < WandReachMetres && Vector3.Dot(way / distance, player.Transform.Forward) > 0.6f)
        {
            _marble.WakeUp();
            // The push falls from full strength close by to half at the end of the reach. At 1.3 m
            // it is 24 × 0.75 = 18, which changes the speed of the 4 kg marble by 4.5 m/s.
            _marble.AddImpulse(way / distance * (BlowImpulse * (1f - (distance / WandReachMetres * 0.5f))));
        }
    }
}
